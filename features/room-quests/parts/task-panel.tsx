/*
 * Hands a load state to `Loaded` and puts what the caller renders from the data into a scrolling
 * list inside a frame. The frame surrounds the spinner too, so it stays in place while the content
 * changes.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { useBottomInset } from '@/ui/safe-insets';
import { hues } from '@/ui/theme';

/**
 * `Data` is inferred from `of`, which types the argument of the render function.
 */
interface TaskPanelProps<Data> {
  of: Load<Data>;
  /** Minimum space below the last row. */
  bottomGap: number;
  children: (data: Data) => ReactNode;
}

/** The framed list of tasks. */
export function TaskPanel<Data>({ of, bottomGap, children }: TaskPanelProps<Data>) {
  // Applied to the scrolled content and not to the frame, so rows pass through the space at the
  // bottom while the last one can still be scrolled clear of it.
  const paddingBottom = useBottomInset(bottomGap);
  return (
    <View style={styles.panel}>
      <Loaded
        of={of}
        waiting={<ActivityIndicator size="large" color={hues.amber[400]} style={styles.middle} />}
        style={styles.middle}
      >
        {(data) => (
          <ScrollView contentContainerStyle={[styles.list, { paddingBottom }]}>
            {children(data as Data)}
          </ScrollView>
        )}
      </Loaded>
    </View>
  );
}

/**
 * Without a lower border or lower rounding, the frame appears to run on past the screen's edge.
 */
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
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { gap: 8, paddingHorizontal: 10, paddingTop: 10 },
});
