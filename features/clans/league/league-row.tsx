/*
 * Draws one family of the league list as a row with rank, avatar, name, spend and gold. The result
 * of listGold chooses the right-hand side: a text appears above the "Gold Pool" caption, while
 * null shows "Below Gate".
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { LeagueEntry } from '@/shared/wire/family';
import { Avatar } from '@/ui/identity/avatar';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { listGold } from './gold-texts';

/**
 * memo compares `item` by reference, so a parent that renders again with the same entry objects
 * doesn't redraw the rows. An entry must be replaced, not changed in place, for its row to update.
 */
export const LeagueBoardRow = memo(function LeagueBoardRow({ item }: { item: LeagueEntry }) {
  // A qualifying family whose pool is still 0 gives 'Eligible' and not null, so it keeps the gold
  // column.
  const gold = listGold(item);
  return (
    <View style={styles.row}>
      <Text style={styles.rank}>{`#${item.rank}`}</Text>
      <Avatar uri={item.avatarUrl} label={item.clanName} size={40} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {item.clanName}
          </Text>
          {!!item.clanTag && <FamilyTierBadge tag={item.clanTag} tier={item.clanTier} size="sm" />}
        </View>
        <Text style={styles.spend}>{`${formatNumber(item.spend)} SC`}</Text>
      </View>
      {gold === null ? (
        <Text style={styles.below}>Below Gate</Text>
      ) : (
        <View style={styles.end}>
          <Text style={styles.gold}>{gold}</Text>
          <Text style={styles.pool}>Gold Pool</Text>
        </View>
      )}
    </View>
  );
});

/**
 * `texts` takes the free width and `name` may shrink, so a long name is cut off before it can push
 * the gold out of the row. The rank has a minimum width, which lines up short ranks yet lets
 * longer ones grow.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    marginBottom: 8,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.14)',
    backgroundColor: 'rgba(88, 52, 160, 0.2)',
  },
  rank: {
    minWidth: 26,
    color: hues.violet[300],
    fontSize: 13.5,
    lineHeight: 19,
    fontWeight: '900',
    textAlign: 'center',
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14.5, lineHeight: 21, fontWeight: '700' },
  spend: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  end: { alignItems: 'flex-end' },
  gold: { color: hues.gold.pure, fontSize: 13.5, lineHeight: 19, fontWeight: '900' },
  pool: { color: '#9a8cc0', fontSize: 10.5, lineHeight: 15 },
  below: { color: colors.text.faint, fontSize: 12, lineHeight: 17, fontStyle: 'italic' },
});
