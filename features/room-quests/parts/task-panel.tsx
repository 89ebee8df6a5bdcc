import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { useBottomInset } from '@/ui/safe-insets';

interface TaskPanelProps {
  isLoading: boolean;
  /** Kept free below the last row, at least. */
  bottomGap: number;
  children: ReactNode;
}

/** The framed list of a sheet of tasks. */
export function TaskPanel({ isLoading, bottomGap, children }: TaskPanelProps) {
  const paddingBottom = useBottomInset(bottomGap);
  return (
    <View style={styles.panel}>
      {isLoading ? (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color="#fbbf24" />
        </View>
      ) : (
        <ScrollView contentContainerStyle={[styles.list, { paddingBottom }]}>{children}</ScrollView>
      )}
    </View>
  );
}

/** Where a list could not be had: the places of its rows, and the way to ask again. */
export const MissingRows = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.missing}>
    <SkeletonList count={3} avatarSize={44} />
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Try Again"
      onPress={onRetry}
      style={({ pressed }) => [styles.retry, pressed && { opacity: 0.7 }]}
    >
      <Icon name="refresh" size={24} color="#fde68a" />
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  panel: {
    flex: 1,
    marginTop: 10,
    marginHorizontal: 10,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    borderWidth: 1.5,
    borderBottomWidth: 0,
    borderColor: 'rgba(196, 181, 253, 0.4)',
    backgroundColor: 'rgba(22, 8, 48, 0.72)',
    overflow: 'hidden',
  },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { gap: 8, paddingHorizontal: 10, paddingTop: 10 },
  missing: { alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
  retry: {
    position: 'absolute',
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.7)',
    backgroundColor: '#2e1065',
  },
});
