// The agency's figures: what its members have earned and given, and this month's top earners.

import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { across, diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AgencyFace } from '../parts/agency-face';
import { GOLD, GREEN } from '../targets/colors';
import { topEarners } from './earners';
import { PANEL_FRESH_MS, useAgencyDashboard } from './use-dashboard';

/**
 * Indexed by place from zero. Places beyond the third have no medal and fall back to a number, so
 * index 3 shows "#4".
 */
const MEDALS = ['🥇', '🥈', '🥉'];

interface AgencyAnalyticsProps {
  agencyId: string;
  /** Not used yet. */
  myUserId?: string | null;
}

/**
 * Takes everything it draws from one dashboard response: the header and tiles read totals
 * directly, while the chart goes through topEarners. The small components below only lay out
 * values and hold no state.
 */
export function AgencyAnalytics({ agencyId }: AgencyAnalyticsProps) {
  const { data, isLoading } = useAgencyDashboard(agencyId, { staleTime: PANEL_FRESH_MS });
  if (isLoading) return <ActivityIndicator color={GOLD} style={styles.spinner} />;
  // Once loading is over, missing data leaves the panel empty, without a message. The
  // destructuring below relies on this check.
  if (!data) return null;
  // The default of 0 covers only an undefined sdContribution. The month may be missing as a whole,
  // which is why each later use of it has its own fallback: 'this month' for the key and 0 for the
  // total.
  const { agency, members, rank, totalAgencies, sdContribution = 0, monthlyPerformance: month } = data;
  // Members who earned nothing are dropped and at most five remain, so an empty list means nobody
  // has earned yet and the note is shown. Earnings of 500, 200 and 10 give bars of 100, 40 and 4
  // percent: the last would be 2, but is raised to the minimum of 4.
  const earners = topEarners(month?.memberProgress);
  // The rank badge is left out for a rank of 0 as well as for a missing one. If only the number of
  // agencies is missing, the badge stays and shows a dash.
  return (
    <View style={styles.panel}>
      <View style={styles.hero}>
        <View style={styles.ring}>
          <AgencyFace agency={agency} size={52} />
        </View>
        <View style={styles.grow}>
          <Text numberOfLines={1} style={styles.name}>
            {agency.name}
          </Text>
          <Text style={styles.note}>{`Agency analytics · ${month?.monthKey || 'this month'}`}</Text>
        </View>
        {!!rank && (
          <View style={styles.rank}>
            <Text style={styles.rankNumber}>{`#${rank}`}</Text>
            <Text style={styles.rankOf}>{`of ${totalAgencies ?? '—'}`}</Text>
          </View>
        )}
      </View>
      <View style={styles.grid}>
        <StatTile icon="diamond-outline" label="Members earned this month">
          <Amount type="superDiamond" amount={month?.monthlyTotalSd ?? 0} />
        </StatTile>
        <StatTile icon="stats-chart-outline" label="All-time gifting volume">
          <Amount type="gold" amount={agency.totalContribution ?? 0} />
        </StatTile>
        <StatTile icon="people-outline" label="Members">
          <Text style={styles.value}>{members.length}</Text>
        </StatTile>
        <StatTile icon="cash-outline" label="Agency Super Diamonds (total)">
          <Amount type="superDiamond" amount={sdContribution} color={GREEN} />
        </StatTile>
      </View>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Top earners this month
        </Text>
        {earners.length === 0 && (
          <Text style={styles.note}>No gifts received by members yet this month.</Text>
        )}
        {earners.map(({ userId, displayName, username, sdThisMonth, percent }, index) => {
          // The picture and frame are taken from the member list, matched by id as strings so that
          // a difference in type doesn't matter. An earner who isn't in that list keeps the row,
          // with the name and amount from the progress entry but no picture.
          const member = members.find(({ _id }) => String(_id) === String(userId));
          // An empty display name also falls back to the username. The result labels the avatar
          // too.
          const name = displayName || username;
          // The bar's width is a percentage of its track, so it compares earners with the top one,
          // not with the agency's total. The exact amount is printed beside it, because the
          // minimum width can overstate small earnings.
          return (
            <View key={userId} style={styles.earner}>
              <Text style={styles.place}>{MEDALS[index] ?? `#${index + 1}`}</Text>
              <Avatar size={32} uri={member?.avatarUrl} avatarFrame={member?.avatarFrame} label={name} />
              <View style={styles.grow}>
                <Text numberOfLines={1} style={styles.earnerName}>
                  {name}
                </Text>
                <View style={styles.track}>
                  <View style={[styles.bar, { width: `${percent}%` }]} />
                </View>
              </View>
              <CurrencyIcon type="superDiamond" amount={sdThisMonth} size={12} />
              <Text style={styles.earned}>{formatNumber(sdThisMonth)}</Text>
            </View>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The value comes in as children, so a tile can hold a plain count, as for members, or an Amount
 * with its currency icon.
 */
const StatTile = ({ icon, label, children }: { icon: IconName; label: string; children: ReactNode }) => (
  <View style={styles.tile}>
    <View style={styles.tileHead}>
      <Icon name={icon} size={14} color={hues.violet[300]} />
      <Text style={styles.tileLabel}>{label}</Text>
    </View>
    {children}
  </View>
);

/**
 * A long number shrinks to stay on one line instead of wrapping. The colour comes after the shared
 * value style in the array, so it overrides the white set there.
 */
const Amount = ({ type, amount, color = hues.white }: { type: string; amount: number; color?: string }) => (
  <View style={styles.amount}>
    <CurrencyIcon type={type} amount={amount} size={14} />
    <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.value, { color }]}>
      {formatNumber(amount)}
    </Text>
  </View>
);

/**
 * Two tiles fit in a row because each starts at 46% of the width and a third would exceed 100%;
 * they then grow to fill the rest. The ring is 60 wide with a border of 2, which leaves a gap of 2
 * around the face of 52. In "grow", minWidth 0 lets long names be cut off instead of pushing their
 * neighbours out. The fixed width of "place" makes all bars start at the same point.
 */
const styles = StyleSheet.create({
  spinner: { marginVertical: 30 },
  panel: { gap: 10 },
  hero: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.28)',
    ...gradient(diagonal([hues.violet[900], '#14092e'])),
  },
  ring: {
    width: 60,
    height: 60,
    borderRadius: 30,
    borderWidth: 2,
    borderColor: GOLD,
    alignItems: 'center',
    justifyContent: 'center',
  },
  grow: { flex: 1, minWidth: 0 },
  name: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25 },
  note: { color: hues.lilac[500], fontSize: 12, lineHeight: 17 },
  rank: {
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 14,
    ...gradient(diagonal([hues.gold[400], hues.gold[800]])),
  },
  rankNumber: { color: hues.brown[800], fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 24 },
  rankOf: { color: '#5a3a00', fontSize: 10.5, lineHeight: 14, fontWeight: '800' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    justifyContent: 'space-between',
    gap: 5,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  tileHead: { flexDirection: 'row', gap: 6 },
  tileLabel: {
    flex: 1,
    color: 'rgba(255, 255, 255, 0.65)',
    fontSize: 11.5,
    lineHeight: 15,
    fontWeight: '700',
  },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  value: { flexShrink: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23 },
  card: { gap: 10, padding: 14, borderRadius: 20, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 15.5, lineHeight: 22 },
  // Leaves room for avatar frames, which extend beyond the pictures.
  earner: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 40 },
  place: {
    width: 26,
    color: hues.violet[400],
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '800',
    textAlign: 'center',
  },
  earnerName: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  track: { height: 5, marginTop: 3, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  bar: { height: 5, borderRadius: 3, ...gradient(across([hues.violet[600], '#d9b8ff'])) },
  earned: { color: hues.sky[300], fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
});
