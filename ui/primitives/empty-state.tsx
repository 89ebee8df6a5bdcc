import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { PrimaryButton } from './primary-button';
import { StateBlock } from './state-block';

interface EmptyStateProps {
  /** An emoji, or an element that is placed as it is. */
  icon?: ReactNode;
  title: string;
  description?: string | null;
  actionLabel?: string;
  onAction?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** What a list shows when it has nothing to show. */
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
