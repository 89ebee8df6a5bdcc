/*
 * Shows a small card with the top earners of one round. It has no state and makes no requests: the
 * parent passes in the entries and the user's id. The first three entries are taken in the order
 * given, without sorting, and `rank` only sets the number and colour of the badge.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { TopEarner } from '@/shared/wire/minigames';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

const SHOWN = 3;
/**
 * Keyed by rank from 1. Other ranks, including the default 0, get the fallback colour where the
 * badge is drawn.
 */
const MEDALS: Record<number, string> = { 1: '#ffd24a', 2: '#cfd6e4', 3: '#d9904f' };

interface RoundLeaderboardProps {
  entries?: readonly TopEarner[] | null;
  /**
   * If it is missing, no row is marked as the user's own.
   */
  myUserId?: string | null;
  /** Uses smaller pictures. */
  compact?: boolean;
}

/** The users who have won the most in one round. */
export const RoundLeaderboard = memo(({ entries, myUserId, compact = false }: RoundLeaderboardProps) => {
  // Covers undefined, null and an empty array, so a parent can render this before a round has
  // results.
  if (!entries?.length) return null;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Icon name="trophy" size={16} color={MEDALS[1]} />
        <Text style={styles.title}>TOP EARNERS</Text>
      </View>
      {entries.slice(0, SHOWN).map(({ rank = 0, userId, displayName, avatarUrl, anonymous, profit }) => {
        // The check for `myUserId` comes first because two missing ids would be equal, which would
        // label an entry without an id as "You".
        const isOwn = !!myUserId && userId === myUserId;
        // An anonymous entry gets no picture even if it carries an address for one.
        // `Number.isFinite` does not convert its argument, so a missing profit gives false and the
        // amount is left out.
        return (
          <View key={`${rank}-${displayName}`} style={[styles.row, styles.earner, isOwn && styles.own]}>
            <View style={[styles.rank, { backgroundColor: MEDALS[rank] ?? '#8f98f0' }]}>
              <Text style={styles.rankText}>{rank}</Text>
            </View>
            <Avatar
              uri={anonymous ? null : avatarUrl}
              label={displayName}
              isAnonymous={anonymous}
              size={compact ? 26 : 32}
            />
            <Text numberOfLines={1} style={styles.name}>
              {isOwn ? 'You' : displayName}
            </Text>
            {Number.isFinite(profit) && <Text style={styles.profit}>{`+${formatNumber(profit!)}`}</Text>}
          </View>
        );
      })}
    </View>
  );
});

/**
 * `rank` has a radius of 10, half its side of 20, which makes the badge a circle.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    gap: 6,
    marginTop: 12,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.sunken,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { fontSize: 12, fontWeight: '900', letterSpacing: 0.6, color: colors.text.gold },
  earner: { paddingHorizontal: 6, paddingVertical: 4, borderRadius: 12 },
  own: { backgroundColor: colors.surface.gold },
  rank: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  rankText: { fontSize: 11, lineHeight: 14, fontWeight: '900', color: colors.onGold },
  name: { flex: 1, fontSize: 13, fontWeight: '700', color: colors.text.bright },
  profit: { fontSize: 13, fontWeight: '900', color: colors.status.successText },
});
