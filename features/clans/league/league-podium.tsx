/*
 * Draws the top three league families as a podium, with second place on the left, first in the
 * middle and third on the right. STEPS holds the sizes and colours, LeaguePodium pairs each step
 * with an entry, and Column draws the pair. Entries are picked by their position in the array and
 * not by their rank field, so they must arrive sorted.
 */
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { LeagueEntry } from '@/shared/wire/family';
import { Avatar } from '@/ui/identity/avatar';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { podiumGold } from './gold-texts';

interface Step {
  /**
   * Counts from 1 and is both the digit shown and the way to the entry: place 2 reads entries[1].
   */
  place: number;
  avatar: number;
  /**
   * Height of the pedestal's front alone; the slanted top adds 13 above it. The columns are
   * aligned at the bottom, so these heights form the steps.
   */
  height: number;
  /**
   * The ring uses all three shades, the badge the first two, the slanted top the light one, and
   * the front's upper edge and the glow the middle one. The middle shade must be a six-digit hex
   * colour, because Column appends an alpha to it: '#A0B2C6' becomes '#A0B2C68c', about 55%
   * opaque.
   */
  metal: [light: string, middle: string, dark: string];
  /** The colour of the digit. */
  ink: string;
  /**
   * Gradient stops for the pedestal's front.
   */
  face: string[];
}

/** From left to right. */
const STEPS: Step[] = [
  {
    place: 2,
    avatar: 48,
    height: 112,
    metal: ['#f1f5f9', '#A0B2C6', hues.slate[500]],
    ink: '#1d123f',
    face: ['#5b6b86', '#33335f', '#1d123f'],
  },
  {
    place: 1,
    avatar: 56,
    height: 138,
    metal: ['#fff6c8', hues.gold.pure, hues.amber[700]],
    ink: hues.brown[800],
    face: ['#a8700f', '#5f3312', '#2b1240'],
  },
  {
    place: 3,
    avatar: 44,
    height: 98,
    metal: ['#ffd9b0', '#CD7F32', '#7c3f12'],
    ink: '#1d123f',
    face: ['#8a4f22', '#48264a', '#1d123f'],
  },
];

export const LeaguePodium = ({ entries }: { entries: LeagueEntry[] }) => (
  <View style={[styles.podium, leftToRight]}>
    {STEPS.map((step) => (
      <Column key={step.place} step={step} entry={entries[step.place - 1]} />
    ))}
  </View>
);

/**
 * Without an entry an empty column still takes its third of the width. A single family therefore
 * stands in the middle, between two gaps, and isn't stretched over the whole podium.
 */
function Column({ step, entry }: { step: Step; entry?: LeagueEntry }) {
  if (!entry) return <View style={styles.column} />;
  const { place, avatar, height, metal, ink, face } = step;
  // First place alone gets the crown and the larger, stronger text.
  const isFirst = place === 1;
  return (
    <View style={styles.column}>
      {isFirst && (
        <Text allowFontScaling={false} style={styles.crown}>
          👑
        </Text>
      )}
      <View style={[styles.ring, gradient(diagonal(metal)), { boxShadow: `0px 0px 20px ${metal[1]}8c` }]}>
        <Avatar uri={entry.avatarUrl} label={entry.clanName} size={avatar} />
      </View>
      <View style={[styles.badge, gradient(diagonal([metal[0], metal[1]]))]}>
        <Text allowFontScaling={false} style={[styles.digit, { color: ink }]}>
          {place}
        </Text>
      </View>
      {/* The top of the pedestal, seen from a little above. */}
      <View style={[styles.top, { borderBottomColor: metal[0] }]} />
      <View style={[styles.face, { height, borderTopColor: metal[1] }, gradient(down(face))]}>
        <Text numberOfLines={1} style={[styles.name, isFirst && styles.firstName]}>
          {entry.clanName}
        </Text>
        {!!entry.clanTag && <FamilyTierBadge tag={entry.clanTag} tier={entry.clanTier} size="sm" />}
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.spend}>
          {`${formatNumber(entry.spend)} SC`}
        </Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.gold, isFirst && styles.firstGold]}>
          {podiumGold(entry)}
        </Text>
      </View>
    </View>
  );
}

/**
 * `top` has no height of its own: its 13 thick bottom border between two transparent side borders
 * of 11 appears as a trapezoid, narrower at the back. The negative margins let the crown overlap
 * the ring and the badge overlap the ring's lower edge. The badge is a fixed 24 square, which is
 * why its digit ignores the system's font scaling.
 */
const styles = StyleSheet.create({
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 3, paddingHorizontal: 8, paddingTop: 12 },
  column: { flex: 1, alignItems: 'center' },
  crown: { fontSize: 30, lineHeight: 38, marginBottom: -7, zIndex: 1 },
  ring: { padding: 3, borderRadius: 40 },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    marginTop: -13,
    marginBottom: 4,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: '#1d0d3d',
  },
  digit: { fontSize: 12.5, lineHeight: 17, fontWeight: '900' },
  top: {
    alignSelf: 'stretch',
    height: 0,
    borderBottomWidth: 13,
    borderLeftWidth: 11,
    borderRightWidth: 11,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    opacity: 0.92,
  },
  face: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 5,
    paddingTop: 9,
    borderTopWidth: 3,
    overflow: 'hidden',
  },
  name: { maxWidth: '100%', color: hues.white, fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  firstName: { fontSize: 13.5, lineHeight: 19 },
  spend: { maxWidth: '100%', color: hues.lilac[100], fontSize: 11.5, lineHeight: 16, fontWeight: '700' },
  gold: { maxWidth: '100%', color: '#ffe3a0', fontSize: 11, lineHeight: 15 },
  firstGold: { color: hues.gold.pure, fontWeight: '900' },
});
