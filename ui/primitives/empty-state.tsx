/*
 * Fills a `StateBlock` with the texts for an empty list and adds a primary button if there is
 * something to do.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { PrimaryButton } from './primary-button';
import { StateBlock } from './state-block';

interface EmptyStateProps {
  /** An emoji, or any other element. */
  icon?: ReactNode;
  title: string;
  description?: string | null;
  /**
   * Needs `onAction` as well. An empty label counts as none, so no button without text appears.
   */
  actionLabel?: string;
  onAction?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Shown by a list without items. */
export const EmptyState = ({
  icon = '✨',
  title,
  description,
  actionLabel,
  onAction,
  style,
}: EmptyStateProps) => (
  <StateBlock icon={icon} title={title} text={description} style={style}>
    {actionLabel && onAction ? <PrimaryButton label={actionLabel} onPress={onAction} /> : null}
  </StateBlock>
);
