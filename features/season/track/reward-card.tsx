/*
 * Draws one reward as a card that can be tapped for a preview and, when it is due, claimed.
 * RewardCard lays out the icon and the name and leaves the bottom line to Status, which picks
 * between a claimed badge, a claim button and a lock. Nothing is stored here: the flags come from
 * the parent, and taps go back through onPreview and onClaim. EmptyCard reuses the same card
 * style, so a side without a reward keeps the same minimum height.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SeasonReward, SeasonTrack } from '@/shared/wire/season';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { SeasonRewardIcon } from '../rewards/season-reward-icon';

/**
 * Two hex digits for the opacity are appended to color further down, so it has to be a hex colour
 * with six digits: #00f0ff becomes #00f0ff55, a third opaque. The two button colours form the
 * gradient of the claim button, and ink is its text colour.
 */
const LOOKS = {
  free: { color: '#00f0ff', ink: '#001c22', button: ['#7af7ff', '#00d5ea'] },
  premium: { color: hues.gold.pure, ink: hues.brown[700], button: [hues.yellow[200], '#f5a800'] },
};

interface RewardCardProps {
  track: SeasonTrack;
  tier: number;
  /** For `resolveSeasonCosmetic`: 0 in all but the first season. */
  resolverTier: number;
  reward: SeasonReward;
  name: string;
  /**
   * Says nothing about the track: a premium reward can be reached while isOpen is false.
   */
  isReached: boolean;
  isClaimed: boolean;
  /** The user may claim rewards of this track: always if it is free, otherwise only with the premium pass. */
  isOpen: boolean;
  /** The user's progress has loaded. */
  isKnown: boolean;
  /**
   * TierTrack passes the same flag to each card, so one running claim disables all claim buttons.
   */
  isBusy: boolean;
  avatarUrl?: string | null;
  onClaim: () => void;
  /**
   * Called for a tap on the card in any state, also if the reward is locked or already claimed.
   */
  onPreview: () => void;
}

/** One reward of a tier: free on the left, premium on the right. */
export function RewardCard(props: RewardCardProps) {
  const { track, tier, resolverTier, reward, name, isReached, isOpen, avatarUrl, onPreview } = props;
  const { color } = LOOKS[track];
  const isPremium = track === 'premium';
  // Stays true after claiming, so a claimed card keeps its glow. A premium reward at a reached
  // tier remains dark without the pass.
  const isLit = isReached && isOpen;
  // The touch layer comes first and so lies beneath the rest. The icon, the name and the badges
  // ignore touches and let them fall through to it, while the claim button takes its own. In the
  // style list the lit border comes last because it has to override the premium one.
  return (
    <View
      style={[
        styles.card,
        isPremium && styles.premium,
        isLit && { borderColor: color, boxShadow: `0px 0px 14px ${color}55` },
      ]}
    >
      {/* Beside the claim button and not around it, because a button can't contain another one. */}
      <Pressable
        accessibilityLabel={`${name || 'Reward'}, tier ${tier}`}
        onPress={onPreview}
        style={({ pressed }) => [styles.touch, pressed && styles.pressed]}
      />
      {isPremium && (
        <View style={styles.star}>
          <Icon name="star" size={10} color={hues.brown[700]} />
        </View>
      )}
      <View style={styles.stage}>
        <SeasonRewardIcon reward={reward} color={color} userAvatarUri={avatarUrl} tier={resolverTier} />
      </View>
      {/* On Android, only a view can let touches through to the button, not a text. */}
      <View style={styles.untouchable}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
      </View>
      {props.isKnown && <Status {...props} />}
    </View>
  );
}

/**
 * Rendered only once the progress is known, otherwise every reward would first appear locked. The
 * claimed check has to come first: a claimed reward is normally reached and open as well and would
 * get its button back.
 */
function Status({ track, tier, isReached, isClaimed, isOpen, isBusy, onClaim }: RewardCardProps) {
  const { t } = useTranslation('season');
  const { color, ink, button } = LOOKS[track];
  if (isClaimed)
    return (
      <View style={[styles.badge, styles.claimed]}>
        <Icon name="checkmark-circle" size={13} color={hues.green[400]} />
        <Text numberOfLines={1} style={[styles.badgeText, { color: hues.green[400] }]}>
          {t('claimed')}
        </Text>
      </View>
    );
  // At a reached tier 5 without the pass, the free reward gets this button and the premium one
  // falls through to the lock.
  if (isReached && isOpen)
    return (
      <Pressable
        accessibilityLabel={t(track === 'free' ? 'claimFree' : 'claimPremium', { tier })}
        disabled={isBusy}
        hitSlop={8}
        onPress={onClaim}
        style={[styles.claim, gradient(diagonal(button))]}
      >
        <Text style={[styles.claimText, { color: ink }]}>{t('claim')}</Text>
      </Pressable>
    );
  // Only locked rewards get here. If the track is open, the tier is what's missing and the label
  // says locked. Otherwise the label names the premium track, even if the tier has been reached.
  const grey = track === 'free' ? hues.lilac[800] : `${color}cc`;
  return (
    <View style={styles.badge}>
      <Icon name="lock-closed" size={12} color={grey} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.badgeText, { color: grey }]}>
        {t(isOpen ? 'locked' : 'premiumTrack')}
      </Text>
    </View>
  );
}

/** Replaces the reward if a tier has none on a track. */
export const EmptyCard = ({ note }: { note?: string }) => (
  <View style={[styles.card, styles.empty]}>
    <Text style={styles.dash}>—</Text>
    {!!note && <Text style={styles.note}>{note}</Text>}
  </View>
);

/**
 * Some sizes belong together. The claim button is 28 high and its hitSlop adds 8 above and below,
 * which makes 44 to touch. The name reserves 32, two lines of 16, so short and long names take the
 * same room. The touch layer repeats the card's radius of 16 to keep the pressed tint inside the
 * corners.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    minHeight: 142,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    paddingTop: 8,
    paddingBottom: 9,
    paddingHorizontal: 7,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(0, 240, 255, 0.2)',
    backgroundColor: 'rgba(12, 8, 34, 0.82)',
  },
  premium: { borderColor: 'rgba(255, 215, 0, 0.36)', backgroundColor: 'rgba(42, 22, 16, 0.86)' },
  touch: { ...StyleSheet.absoluteFill, borderRadius: 16 },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  star: {
    position: 'absolute',
    top: 6,
    end: 6,
    width: 17,
    height: 17,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: hues.gold.pure,
  },
  stage: { height: 56, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  name: {
    minHeight: 32,
    color: hues.white,
    fontSize: 11.5,
    lineHeight: 16,
    fontWeight: '700',
    textAlign: 'center',
  },
  untouchable: { pointerEvents: 'none' },
  badge: {
    pointerEvents: 'none',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 26,
    maxWidth: '100%',
    paddingHorizontal: 8,
  },
  claimed: { borderRadius: 13, backgroundColor: 'rgba(74, 222, 128, 0.15)' },
  badgeText: { flexShrink: 1, fontSize: 11, lineHeight: 16, fontWeight: '700' },
  claim: {
    alignSelf: 'stretch',
    minHeight: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
  claimText: { fontSize: 13, lineHeight: 18, fontWeight: '900' },
  empty: {
    justifyContent: 'center',
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(12, 8, 34, 0.45)',
    opacity: 0.75,
  },
  dash: { color: hues.lilac[800], fontSize: 20, lineHeight: 26 },
  note: { color: hues.lilac[800], fontSize: 11, lineHeight: 15, textAlign: 'center' },
});
