import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { CanvasLayout } from '@/features/minigames/round-game-parts';
import { formatMultiplier } from '@/shared/crash-curve';
import { perScale } from '@/ui/per-scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { burstColor } from '../scene/tiers';

interface BurstHistoryProps {
  layout: CanvasLayout;
  multipliers: number[];
}

/** The multipliers of the last bursts, newest first. */
export const BurstHistory = memo(({ layout, multipliers }: BurstHistoryProps) => {
  const styles = stylesFor(layout.modalScale);
  return (
    <View style={styles.strip}>
      <Text allowFontScaling={false} style={styles.label}>
        HISTORY
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {multipliers.map((multiplier, place) => {
          const color = burstColor(multiplier);
          const isNewest = place === 0;
          return (
            <View
              key={`${multipliers.length - place}:${multiplier}`}
              style={[
                styles.capsule,
                isNewest && styles.newest,
                { borderColor: color, backgroundColor: `${color}22` },
              ]}
            >
              <Text allowFontScaling={false} style={[styles.burst, isNewest && styles.large, { color }]}>
                {formatMultiplier(multiplier)}
              </Text>
              {isNewest && (
                <Text allowFontScaling={false} style={[styles.now, { backgroundColor: color }]}>
                  NOW
                </Text>
              )}
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
});

const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    strip: {
      position: 'absolute',
      left: px(16),
      top: px(106),
      width: px(544),
      height: px(44),
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(10),
      paddingLeft: px(16),
      borderRadius: px(22),
      overflow: 'hidden',
      backgroundColor: 'rgba(8, 3, 32, 0.55)',
    },
    label: { fontSize: font(11), fontWeight: '900', letterSpacing: 0.6, color: hues.violet[300] },
    row: { alignItems: 'center', gap: px(7), paddingRight: px(16) },
    capsule: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(5),
      paddingHorizontal: px(8),
      paddingVertical: px(3),
      borderRadius: px(14),
      borderWidth: 1,
    },
    newest: { paddingHorizontal: px(10), paddingVertical: px(4) },
    burst: { fontSize: font(11), fontWeight: '800', fontVariant: ['tabular-nums'] },
    large: { fontSize: font(13, 12) },
    now: {
      paddingHorizontal: px(4),
      borderRadius: px(4),
      overflow: 'hidden',
      fontSize: font(9, 8),
      fontWeight: '900',
      color: hues.black,
    },
  }),
);
