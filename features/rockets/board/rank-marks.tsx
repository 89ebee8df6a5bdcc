/*
 * Holds the colours of the top three places and draws a rank as a round badge, with a neutral look
 * for lower ranks.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/** Gold, silver and bronze. */
export const MEDALS = [
  { color: hues.gold[600], ring: '#fff1b0' },
  { color: '#cfd6e4', ring: '#f4f7ff' },
  { color: '#d08a4a', ring: '#f0c096' },
] as const;

/**
 * Stands in for a metal from rank 4 on.
 */
const NEUTRAL = { color: '#3d2a66', ring: '#5b4390' };

interface MedalProps {
  rank: number;
  size?: number;
}

/** A round badge with the rank. The first three are gold, silver and bronze. */
export function Medal({ rank, size = 28 }: MedalProps) {
  // Rank 1 reads index 0. The raw lookup is kept apart from the fallback because a missing metal
  // also switches the number to a light colour that suits the dark neutral badge.
  const metal = MEDALS[rank - 1];
  const { color, ring } = metal ?? NEUTRAL;
  return (
    <View
      style={[
        styles.medal,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: color, borderColor: ring },
      ]}
    >
      <Text style={[styles.number, rank > 99 && styles.long, !metal && styles.plain]}>{rank}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  medal: { alignItems: 'center', justifyContent: 'center', borderWidth: 2 },
  number: { fontSize: 13, lineHeight: 17, fontWeight: '900', color: colors.onGold },
  long: { fontSize: 10 },
  plain: { color: hues.lilac[100] },
});
