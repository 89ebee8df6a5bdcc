import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { fs, s } from '../scale';
import { Text } from '../text';
import { colors, typography } from '../theme';
import { PrimaryButton } from './primary-button';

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
export function EmptyState({
  icon = '✨',
  title,
  description,
  actionLabel,
  onAction,
  style,
}: EmptyStateProps) {
  return (
    <View style={[styles.block, style]}>
      <View style={styles.circle}>
        {typeof icon === 'string' ? <Text style={styles.emoji}>{icon}</Text> : icon}
      </View>
      <Text style={styles.title}>{title}</Text>
      {description ? <Text style={styles.description}>{description}</Text> : null}
      {actionLabel && onAction ? (
        <View style={styles.action}>
          <PrimaryButton label={actionLabel} onPress={onAction} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: s(32),
    paddingHorizontal: s(24),
  },
  circle: {
    width: s(68),
    height: s(68),
    borderRadius: s(68) / 2,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: s(16),
    backgroundColor: 'rgba(255, 200, 77, 0.08)',
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.25)',
  },
  emoji: { fontSize: fs(32) },
  title: {
    ...typography.title,
    fontSize: fs(18, undefined, 16),
    color: colors.text.primary,
    textAlign: 'center',
    marginBottom: s(4),
  },
  description: {
    ...typography.body,
    fontSize: fs(14, undefined, 13),
    lineHeight: Math.max(s(20), 19),
    color: colors.text.secondary,
    textAlign: 'center',
    maxWidth: s(280),
  },
  action: { marginTop: s(20), minWidth: s(160) },
});
