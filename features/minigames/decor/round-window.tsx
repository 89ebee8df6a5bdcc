// Shared parts of the lucky games' windows.

import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { MAX_FONT_SCALE_MULTIPLIER } from '../game-scale';

/** Background of a whole game: violet, darker at the edges. */
export const GreedyStyleBackdrop = memo(() => (
  <View style={[StyleSheet.absoluteFill, styles.backdrop]}>
    <LinearGradient colors={['#140e3c', '#221866', '#33257f']} style={StyleSheet.absoluteFill} />
    <LinearGradient
      colors={['rgba(0,0,0,0.22)', 'rgba(0,0,0,0)', 'rgba(0,0,0,0.28)']}
      locations={[0, 0.45, 1]}
      style={StyleSheet.absoluteFill}
    />
  </View>
));

export interface ResultItem {
  key: string;
  content: ReactNode;
  /** Colour of the ring around `content`. */
  ring?: string;
}

interface ResultCapsuleProps {
  /** Newest first. */
  items: readonly ResultItem[];
  label?: string;
  max?: number;
  emptyText?: string;
}

/** Shows the winners of the latest rounds. */
export const ResultCapsule = memo(
  ({ items, label = 'RESULT', max = 14, emptyText = 'Results appear here' }: ResultCapsuleProps) => (
    <LinearGradient colors={['rgba(255,255,255,0.2)', 'rgba(255,255,255,0.06)']} style={styles.capsule}>
      <Text maxFontSizeMultiplier={MAX_FONT_SCALE_MULTIPLIER} style={styles.label}>
        {label}
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.row}
      >
        {items.length === 0 && (
          <Text maxFontSizeMultiplier={MAX_FONT_SCALE_MULTIPLIER} style={styles.empty}>
            {emptyText}
          </Text>
        )}
        {items.slice(0, max).map(({ key, content, ring }, place) => (
          <View key={`${key}-${place}`} style={styles.slot}>
            <View
              style={[
                place === 0 ? styles.latest : styles.earlier,
                ring && { borderWidth: 2, borderColor: ring },
              ]}
            >
              {content}
            </View>
            {place === 0 ? (
              <View style={styles.pill}>
                <Text allowFontScaling={false} style={styles.pillText}>
                  LATEST
                </Text>
              </View>
            ) : (
              <View style={styles.blank} />
            )}
          </View>
        ))}
      </ScrollView>
    </LinearGradient>
  ),
);

const circle = {
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: 'rgba(16, 10, 50, 0.55)',
  overflow: 'hidden',
} as const;

const styles = StyleSheet.create({
  backdrop: { pointerEvents: 'none' },
  capsule: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 62,
    paddingHorizontal: 16,
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.28)',
    overflow: 'hidden',
  },
  label: { fontSize: 13, fontWeight: '900', letterSpacing: 0.5, color: hues.amber[200] },
  scroll: { flex: 1 },
  row: { alignItems: 'center', gap: 8 },
  empty: { fontSize: 12, color: 'rgba(255, 255, 255, 0.7)' },
  slot: { alignItems: 'center', gap: 2 },
  latest: { ...circle, width: 36, height: 36, borderRadius: 18 },
  earlier: { ...circle, width: 30, height: 30, borderRadius: 15 },
  pill: {
    height: 15,
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: 8,
    backgroundColor: hues.amber[400],
  },
  pillText: { fontSize: 8, lineHeight: 10, fontWeight: '900', color: hues.brown[700] },
  blank: { height: 15 },
});
