/*
 * Lays out the season's tiers as rows, with the free reward on the left, the tier's pillar in the
 * middle and the premium reward on the right. TierTrack compares the user's progress with each
 * tier and turns it into the flags that RewardCard needs. Pillar draws its piece of the rail from
 * the same tier number. The code keeps no state: claims and previews are passed up, and a new
 * progress object redraws the track.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { groupAmounts } from '@/lib/amounts';
import { listOf } from '@/lib/api/json';
import type { Season, SeasonProgress, SeasonReward, SeasonTier, SeasonTrack } from '@/shared/wire/season';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { EmptyCard, RewardCard } from './reward-card';

const CYAN = '#00f0ff';

/** Tiers of the first season whose premium reward has a translated name. */
const NAMED = [1, 3, 4, 11, 12, 13, 15] as const;
/**
 * Restricts the translation key built in card to the listed tiers, so a number added to NAMED
 * needs a matching rewardTier text.
 */
type Named = (typeof NAMED)[number];
/**
 * The list is widened to plain numbers because includes on the literal tuple would not accept just
 * any number.
 */
const isNamed = (tier: number): tier is Named => (NAMED as readonly number[]).includes(tier);

interface TierTrackProps {
  season: Season;
  /**
   * Undefined until it has loaded. The cards then show their rewards without any status.
   */
  progress?: SeasonProgress;
  avatarUrl?: string | null;
  isBusy: boolean;
  onClaim: (tier: number, track: SeasonTrack) => void;
  /**
   * Gets the tier for resolving, which is 0 outside the first season, whereas onClaim gets the
   * real one.
   */
  onPreview: (reward: SeasonReward, tier: number, track: SeasonTrack) => void;
}

/** The rewards of both tracks, tier by tier. The rail between them is lit up to the user's tier. */
export function TierTrack({ season, progress, avatarUrl, isBusy, onClaim, onPreview }: TierTrackProps) {
  const { t } = useTranslation('season');
  // Without progress the user counts as being at tier 0 without the pass, so no tier from 1 up is
  // lit.
  const { tier: myTier = 0, premium = false } = progress ?? {};
  const claims = listOf(progress?.claims);
  const tiers = listOf(season.tiers);
  const isFirstSeason = season.number === 1;

  // Builds one side of a row. It is called as a function and not used as a component: it is
  // created anew on each render, and as a component type that would remount every card each time.
  const card = ({ tier, freeReward, premiumReward }: SeasonTier, track: SeasonTrack) => {
    const isFree = track === 'free';
    const reward = isFree ? freeReward : premiumReward;
    if (!reward) return <EmptyCard note={isFree ? 'Free ends at T10' : undefined} />;
    // Tier 7 stays 7 in the first season and becomes 0 in the second.
    const resolverTier = isFirstSeason ? tier : 0;
    // In the first season the premium reward of tier 4 gets its translated name. Tier 5 isn't
    // listed, so it shows the name that came with the reward, as do all free rewards.
    const ownName = !isFree && isFirstSeason && isNamed(tier) ? t(`rewardTier${tier}`) : null;
    return (
      <RewardCard
        track={track}
        tier={tier}
        resolverTier={resolverTier}
        reward={reward}
        name={ownName ?? groupAmounts(reward.name ?? '')}
        isReached={myTier >= tier}
        isClaimed={claims.some((claim) => claim.tier === tier && claim.track === track)}
        isOpen={isFree || premium}
        isKnown={progress !== undefined}
        isBusy={isBusy}
        avatarUrl={avatarUrl}
        onClaim={() => onClaim(tier, track)}
        onPreview={() => onPreview(reward, resolverTier, track)}
      />
    );
  };

  // The head's middle column and the pillars are both 60 wide, which keeps the labels above their
  // tracks. The band comes before the rows so that it lies behind them. The tier is the key of a
  // row and so must be unique.
  return (
    <View style={styles.track}>
      <View style={styles.head}>
        <Text style={[styles.label, { color: CYAN }]}>{'FREE\nTRACK'}</Text>
        <Text style={[styles.label, styles.middle]}>TIER</Text>
        <Text style={[styles.label, { color: hues.gold.pure }]}>{'PREMIUM\nPASS'}</Text>
      </View>
      <View>
        <View style={styles.band} />
        {tiers.map((row, index) => (
          <View key={row.tier} style={styles.row}>
            {card(row, 'free')}
            <Pillar row={row} mine={myTier} isLast={index === tiers.length - 1} />
            {card(row, 'premium')}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Draws the rail in two halves, above and below the circle. With the user at tier 3, both halves
 * are lit at tier 2, only the upper one at tier 3 and none at tier 4, so the light ends at the
 * circle of the reached tier.
 */
function Pillar({
  row: { tier, xpRequired },
  mine,
  isLast,
}: {
  row: SeasonTier;
  /** The tier that the user has reached. */
  mine: number;
  isLast: boolean;
}) {
  const isReached = mine >= tier;
  // The last tier keeps its lower half but makes it transparent, because both halves share the
  // free height and the circle would slip down without it. Screen readers get the pillar as one
  // element.
  return (
    <View accessible accessibilityLabel={`Tier ${tier}, ${xpRequired} XP`} style={styles.pillar}>
      <View style={[styles.rail, isReached && styles.lit]} />
      <View style={[styles.circle, isReached && styles.full]}>
        <Text style={[styles.number, isReached && styles.dark]}>{tier}</Text>
      </View>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.xp, isReached && { color: CYAN }]}
      >{`${xpRequired} XP`}</Text>
      <View style={[styles.rail, isLast ? styles.none : mine > tier && styles.lit]} />
    </View>
  );
}

/**
 * The pillar's vertical margin of -5 cancels the row's padding of 5, so the rails of neighbouring
 * rows meet without a gap.
 */
const styles = StyleSheet.create({
  track: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center' },
  label: {
    flex: 1,
    textAlign: 'center',
    fontFamily: fonts.displayExtraBold,
    fontSize: 13,
    lineHeight: 17,
    letterSpacing: 0.8,
  },
  middle: { flex: 0, width: 60, color: hues.lilac[700] },
  band: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: '50%',
    width: 40,
    marginLeft: -20,
    backgroundColor: 'rgba(0, 240, 255, 0.06)',
    pointerEvents: 'none',
  },
  row: { flexDirection: 'row', alignItems: 'stretch', paddingVertical: 5 },
  pillar: { width: 60, alignItems: 'center', marginVertical: -5 },
  rail: { flex: 1, width: 4, backgroundColor: 'rgba(255, 255, 255, 0.16)' },
  lit: { backgroundColor: CYAN, boxShadow: '0px 0px 8px rgba(0, 240, 255, 0.8)' },
  none: { backgroundColor: 'transparent' },
  circle: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    backgroundColor: '#150c30',
  },
  full: {
    borderColor: '#c5fbff',
    backgroundColor: CYAN,
    boxShadow: '0px 0px 14px rgba(0, 240, 255, 0.7)',
  },
  number: { color: '#d6d0ea', fontFamily: fonts.displayExtraBold, fontSize: 17, lineHeight: 25 },
  dark: { color: '#04202a' },
  xp: {
    paddingVertical: 2,
    color: hues.lilac[700],
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '700',
    textAlign: 'center',
  },
});
