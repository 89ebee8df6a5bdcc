// The ranking of agencies: the best three on a podium, the others below.

import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGrowingList } from '@/hooks/use-growing-list';
import { formatNumber } from '@/lib/formatters';
import type { Agency } from '@/shared/wire/agency';
import { CurrencyIcon } from '@/ui/currency-icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AgencyFace } from '../parts/agency-face';
import { GOLD } from '../targets/colors';
import { podiumAmount } from './podium-amount';

/**
 * In order of rank, so the index is the place: 0 is first. The face must fit within its ring,
 * whose border is 3 wide on both sides: 84 - 6 leaves 78 for a face of 74, and 68 - 6 leaves 62
 * for one of 58, a gap of 2 all round. The height is a minimum for the base, which makes the steps
 * of the podium.
 */
const PLACES = [
  {
    medal: '🥇',
    color: GOLD,
    base: ['rgba(255,215,0,0.28)', 'rgba(255,170,0,0.06)'],
    ring: 84,
    face: 74,
    height: 92,
  },
  {
    medal: '🥈',
    color: hues.slate[300],
    base: ['rgba(203,213,225,0.22)', 'rgba(148,163,184,0.05)'],
    ring: 68,
    face: 58,
    height: 74,
  },
  {
    medal: '🥉',
    color: hues.orange[500],
    base: ['rgba(249,115,22,0.22)', 'rgba(180,83,9,0.05)'],
    ring: 68,
    face: 58,
    height: 62,
  },
] as const;
/**
 * An index into PLACES, counted from zero. It has to change together with the number of entries
 * there.
 */
type Place = 0 | 1 | 2;

/**
 * The presence of onJoin selects between two layouts: a plain ranking whose rows start after the
 * podium, or one with apply buttons whose rows start at first place.
 */
export interface AgencyLeaderboardProps {
  /** First place first. */
  agencies: readonly Agency[];
  /**
   * If it is null, missing or empty, no agency is marked as the user's own.
   */
  myAgencyId?: string | null;
  /** Without it, users can't apply here. */
  onJoin?: (agencyId: string, name: string) => void;
  /**
   * If it is missing, no agency counts as applied to, and the rows offer the button.
   */
  isApplied?: (agencyId: string) => boolean;
}

/**
 * The memo compares props by identity. A parent that passes a new array or new callbacks at every
 * render makes it useless.
 */
export const AgencyLeaderboard = memo(function AgencyLeaderboard({
  agencies,
  myAgencyId,
  onJoin,
  isApplied,
}: AgencyLeaderboardProps) {
  // This hook has to run before the early return, because React needs the same hooks in the same
  // order at every render. Its result feeds the rows alone; the podium reads the full array.
  const shown = useGrowingList(agencies);
  if (agencies.length === 0) return null;
  // Accepts undefined because the podium asks about places that may be empty: with two agencies,
  // agencies[2] is undefined and the answer is false. Both IDs are turned into strings, so a
  // difference in type doesn't hide a match.
  const isMine = (agency?: Agency) => !!agency && !!myAgencyId && String(agency._id) === String(myAgencyId);
  // The order 1, 0, 2 puts second place on the left, the winner in the middle and third place on
  // the right. Without onJoin, the indexes 0 to 2 produce no row, so the list below starts at
  // "#4".
  return (
    <View style={styles.board}>
      <View style={styles.podium}>
        {([1, 0, 2] as const).map((place) => (
          <PodiumSpot key={place} place={place} agency={agencies[place]} mine={isMine(agencies[place])} />
        ))}
      </View>
      {/* The podium has no buttons. So if users can apply, the best three also get rows. */}
      {shown.map(
        (agency, index) =>
          (index >= PLACES.length || onJoin) && (
            <Row
              key={agency._id}
              agency={agency}
              index={index}
              isMine={isMine(agency)}
              isApplied={isApplied?.(agency._id) ?? false}
              onJoin={onJoin}
            />
          ),
      )}
    </View>
  );
});

interface PodiumSpotProps {
  /**
   * Undefined if the ranking has fewer agencies than the podium has places.
   */
  agency?: Agency;
  place: Place;
  /**
   * Gives the base a gold border. The board works it out, so the spot needs no knowledge of the
   * user.
   */
  mine: boolean;
}

export const PodiumSpot = memo(function PodiumSpot({ agency, place, mine }: PodiumSpotProps) {
  // The empty view still takes its share of the width. Without it, a single agency would lose its
  // place in the middle.
  if (!agency) return <View style={styles.spot} />;
  const { medal, color, base, ring, face, height } = PLACES[place];
  // A missing contribution counts as 0, for the text as well as for the icon.
  const amount = agency.totalContribution ?? 0;
  // The winner stands higher for two reasons: a taller base, and a bottom margin in a podium that
  // aligns its spots at the bottom. The glow adds "66" to the colour as alpha, 40% opacity, so the
  // place's colour must be six-digit hex.
  return (
    <View style={[styles.spot, place === 0 && styles.first]}>
      {place === 0 && <Text style={styles.crown}>👑</Text>}
      <View
        style={[
          styles.ring,
          {
            width: ring,
            height: ring,
            borderRadius: ring / 2,
            borderColor: color,
            boxShadow: `0px 0px 18px ${color}66`,
          },
        ]}
      >
        <AgencyFace agency={agency} size={face} />
      </View>
      <View style={[styles.base, gradient(down(base)), { minHeight: height }, mine && styles.mineBase]}>
        <Text style={styles.medal}>{medal}</Text>
        <Text numberOfLines={1} style={styles.spotName}>
          {agency.name}
        </Text>
        <View style={styles.amount}>
          <CurrencyIcon type="gold" amount={amount} size={11} />
          <Text style={styles.spotAmount}>{podiumAmount(amount)}</Text>
        </View>
      </View>
    </View>
  );
});

/**
 * Takes the type of onJoin from the board's props, so the two can't drift apart.
 */
interface RowProps extends Pick<AgencyLeaderboardProps, 'onJoin'> {
  agency: Agency;
  /**
   * Counted from zero. It decides between a medal and a number, so it must be the position in the
   * whole ranking.
   */
  index: number;
  isMine: boolean;
  isApplied: boolean;
}

function Row({ agency, index, isMine, isApplied, onJoin }: RowProps) {
  const { t } = useTranslation('agencies');
  // Undefined from index 3 on. Index 0 shows the gold medal and a gold ring, while index 3 shows
  // "#4" and keeps the neutral ring.
  const place = PLACES[index];
  const amount = agency.totalContribution ?? 0;
  // A member count of 0 or none is shown as 1. The right end stays empty without onJoin and for
  // the user's own agency; after an application it holds a plain text that can't be pressed,
  // otherwise the button.
  return (
    <View style={[styles.row, isMine && styles.mine]}>
      <Text style={[styles.rank, !!place && styles.rankMedal]}>{place?.medal ?? `#${index + 1}`}</Text>
      <View style={[styles.ring, styles.rowRing, place && { borderColor: place.color }]}>
        <AgencyFace agency={agency} size={42} />
      </View>
      <View style={styles.grow}>
        <View style={styles.names}>
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
            {agency.name}
          </Text>
          {isMine && <Text style={styles.yours}>YOUR AGENCY</Text>}
        </View>
        <View style={styles.amount}>
          <Text style={styles.detail}>{`👥 ${agency.memberCount || 1}`}</Text>
          <CurrencyIcon type="gold" amount={amount} size={11} />
          <Text numberOfLines={1} style={[styles.detail, styles.grow]}>
            {formatNumber(amount)}
          </Text>
        </View>
      </View>
      {onJoin &&
        !isMine &&
        (isApplied ? (
          <Text style={[styles.apply, styles.applied]}>{t('applied')}</Text>
        ) : (
          <Pressable
            accessibilityLabel={`Join ${agency.name}`}
            hitSlop={8}
            onPress={() => onJoin(agency._id, agency.name)}
          >
            <Text style={styles.apply}>{t('apply')}</Text>
          </Pressable>
        ))}
    </View>
  );
}

/**
 * The base has a transparent border of full width from the start, so mineBase changes a colour and
 * doesn't move the layout. In a row, rowRing has to follow ring to replace its border width of 3
 * with 2.
 */
const styles = StyleSheet.create({
  board: { gap: 8 },
  podium: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: 8,
    paddingTop: 26,
    marginBottom: 6,
  },
  spot: { flex: 1, minWidth: 0, alignItems: 'center' },
  first: { marginBottom: 14 },
  crown: { marginBottom: -9, zIndex: 2, fontSize: 25, lineHeight: 33 },
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 3, backgroundColor: '#140828' },
  base: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    paddingVertical: 6,
    paddingHorizontal: 6,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  mineBase: { borderColor: GOLD },
  medal: { fontSize: 17, lineHeight: 23 },
  spotName: { maxWidth: '100%', color: hues.white, fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  spotAmount: { color: hues.gold[400], fontSize: 12, lineHeight: 17, fontWeight: '800' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 9,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  mine: { borderColor: 'rgba(255, 215, 0, 0.6)', backgroundColor: 'rgba(255, 215, 0, 0.1)' },
  rank: {
    width: 30,
    color: hues.violet[400],
    fontFamily: fonts.displayBold,
    fontSize: 15,
    lineHeight: 21,
    textAlign: 'center',
  },
  rankMedal: { fontSize: 20, lineHeight: 27 },
  rowRing: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.16)',
  },
  grow: { flex: 1, minWidth: 0 },
  names: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  yours: {
    paddingHorizontal: 6,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.brown[800],
    backgroundColor: GOLD,
    fontSize: 9,
    lineHeight: 15,
    fontWeight: '900',
  },
  detail: { color: hues.lilac[500], fontSize: 12, lineHeight: 17, fontWeight: '600' },
  apply: {
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 99,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.6)',
    color: hues.lilac[100],
    backgroundColor: 'rgba(139, 92, 246, 0.3)',
    fontSize: 12.5,
    lineHeight: 17,
    fontWeight: '800',
  },
  applied: { borderColor: 'rgba(255, 215, 0, 0.5)', color: GOLD, backgroundColor: 'rgba(255, 215, 0, 0.12)' },
});
