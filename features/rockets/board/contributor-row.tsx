/*
 * Draws one contributor's row in a ranking: a rank mark, the avatar, the name and the coins sent.
 * The rank alone selects the tint, the mark and the extra label of first place, while everything
 * else comes from the contributor record. The same coin total feeds both the line under the name
 * and the badge at the end, so the two cannot differ.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RocketContributor } from '@/shared/wire/room-activity';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { nameOfGiver } from './board-rules';
import { Coins } from './coins';

/**
 * Read with rank - 1, so the order here is the order of the places. Rank 4 reads index 3, finds
 * nothing and falls back to the text "#4".
 */
const MARKS = ['👑', '🥈', '🥉'];
/**
 * Must stay in step with the marks above, because both are read with the same index. Past rank 3
 * the lookup gives undefined, which a style array ignores, and the plain row colours remain.
 */
const TINTS = [
  { backgroundColor: 'rgba(255, 211, 78, 0.14)', borderColor: 'rgba(255, 211, 78, 0.5)' },
  { backgroundColor: 'rgba(207, 214, 228, 0.1)', borderColor: 'rgba(207, 214, 228, 0.34)' },
  { backgroundColor: 'rgba(208, 138, 74, 0.12)', borderColor: 'rgba(208, 138, 74, 0.4)' },
];

interface ContributorRowProps {
  giver: RocketContributor;
  /**
   * Counts from 1, not 0.
   */
  rank: number;
}

/**
 * The memo compares props by identity, so a contributor changed in place would not be redrawn;
 * pass a new object instead.
 */
export const ContributorRow = memo(function ContributorRow({ giver, rank }: ContributorRowProps) {
  // The default covers a missing total, so the row shows a zero amount rather than formatting
  // undefined.
  const { userId, userName, avatarUrl, avatarFrame, coinsSpent = 0 } = giver;
  return (
    <View style={[styles.row, TINTS[rank - 1]]}>
      <Text style={[styles.rank, rank <= 3 && styles.mark]}>{MARKS[rank - 1] ?? `#${rank}`}</Text>
      <Avatar uri={avatarUrl} userId={userId} label={userName} frame={avatarFrame} size={42} />
      <View style={styles.person}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={styles.name}>
            {nameOfGiver(giver)}
          </Text>
          {rank === 1 && (
            <View style={styles.king}>
              <Text style={styles.kingText}>ROCKET KING</Text>
            </View>
          )}
        </View>
        <View style={styles.sent}>
          <Text style={styles.small}>Total Sent Today:</Text>
          <Coins amount={coinsSpent} size={11} style={styles.small} />
        </View>
      </View>
      <View style={styles.badge}>
        <Coins amount={coinsSpent} size={11} style={styles.badgeText} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  rank: { width: 30, fontSize: 13, fontWeight: '800', color: '#a99ac9', textAlign: 'center' },
  mark: { fontSize: 20, lineHeight: 26 },
  person: { flex: 1, gap: 2, marginStart: 6 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 14, fontWeight: '700', color: hues.white },
  king: { paddingHorizontal: 6, paddingVertical: 1, borderRadius: 8, backgroundColor: hues.gold[600] },
  kingText: { fontSize: 8.5, lineHeight: 12, fontWeight: '900', letterSpacing: 0.3, color: colors.onGold },
  sent: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 5 },
  small: { fontSize: 11.5, lineHeight: 16, color: hues.lilac[600] },
  badge: {
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.4)',
    backgroundColor: 'rgba(255, 211, 78, 0.14)',
  },
  badgeText: { fontSize: 12, lineHeight: 16, fontWeight: '800', color: hues.gold[400] },
});
