/*
 * Draws the card about a person's partnership on their profile, in one form for couples and
 * another for people without a partner. The data arrives through props and nothing is fetched
 * here; the couple's level progress and days are worked out on each render by the helpers in
 * intimacy. Most presses go back to the parent through callbacks. Two are handled here: opening
 * the partner's profile, and ending the couple, which hands over to the dialog in couple-actions.
 * In both forms isOwner decides which controls appear, so visitors can't start a proposal or a
 * break-up from here.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { CpLink } from '@/ui/identity/cp-link';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { nameInColor } from '@/ui/identity/plain-color';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, tint, ZefaTokens } from '@/ui/theme';
import { nameOf } from '../parts/person-row';
import { ShowcasedRingBadge } from '../showcased-ring';
import { offerToPart } from './couple-actions';
import { coupleProgress, daysTogether } from './intimacy';
import { Meter } from './meter';
import type { PersonOnShow } from './person-on-show';
import type { Couple, ProfileModel } from './use-profile';

/**
 * Drawn at 34 in the prompt to showcase a ring and at 74 on the card without a partner. Exported,
 * so check other imports before changing the path.
 */
export const RING_BOX = 'gifts/icons/gift_golden_ring_box';

/**
 * The profile and person props describe the same user, drawn on the left. The partner on the right
 * comes from couple.
 */
interface CoupleCardProps {
  profile: PublicUserProfile;
  person: PersonOnShow;
  couple: Couple;
  /**
   * Turns on the exact XP, the rewards button, the meter, the prompt for a ring and the button
   * that ends the couple. Visitors see the level in the pill where the owner sees the XP.
   */
  isOwner: boolean;
  /**
   * Called from the badge of a showcased ring and from the owner's dashed prompt. A visitor can
   * reach it only through the badge, so with no ring on show there is nothing for them to press.
   */
  onRings: () => void;
  onRewards: () => void;
}

export function CoupleCard({ profile, person, couple, isOwner, onRings, onRewards }: CoupleCardProps) {
  const { t } = useTranslation('profile');
  const { partner, cpLevel, intimacyXp = 0, confirmedAt, showcasedRing } = couple;
  // The span is the XP between the two ends of the current level. With 1,500 XP in all, 500 of
  // them in this level, and the next level at 3,000, it is 3,000 - (1,500 - 500) = 2,000, so the
  // meter stands at 25 percent. A span of 0 means there is no further level: the meter is full and
  // its texts change to say so.
  const { level, progress, span, percent } = coupleProgress(couple);
  const partnerName = nameOf(partner);
  // Null if no date is known, which leaves out the line at the bottom. Otherwise full days are
  // counted, with a minimum of 1: two and a half days give 2, and one hour gives 1.
  const days = confirmedAt ? daysTogether(confirmedAt) : null;
  // Pushes a new screen, so going back returns to this profile. If the partner has no userId there
  // is nothing to open and the press does nothing.
  const openPartner = () => {
    if (partner.userId) router.push({ pathname: '/user/[id]', params: { id: partner.userId } });
  };
  // The link between the two pictures is wider than its place in the row: margins of -42 on both
  // sides make its 144 take up only 60. It is raised with zIndex to lie over the sides, and its
  // pointerEvents of none let presses through to whatever it covers, such as the partner's
  // picture.
  return (
    <View style={[styles.card, rose]}>
      <Text style={styles.badge}>{`💖 COUPLE PARTNERS • CP Lv.${cpLevel || 1}`}</Text>
      <View style={styles.pair}>
        <View style={styles.side}>
          <Avatar
            uri={profile.avatarUrl}
            label={person.name}
            userId={profile.userId}
            frame={profile.avatarFrame ?? null}
            size={64}
            animated
          />
          <Text numberOfLines={1} style={[styles.name, nameInColor(person.nameColor)]}>
            {person.name}
          </Text>
        </View>
        <View style={styles.middle}>
          <View style={styles.link}>
            <CpLink
              level={cpLevel}
              ringAssetId={couple.linkRingAssetId}
              ringAnimationId={couple.linkRingAnimationId}
              width={144}
              height={52}
            />
          </View>
          <Text numberOfLines={1} style={styles.pill}>
            {isOwner ? `💖 ${formatNumber(intimacyXp)} XP` : `💖 Lv.${cpLevel || 1}`}
          </Text>
          {isOwner && (
            <Pressable hitSlop={8} onPress={onRewards} style={styles.rewards}>
              <Text numberOfLines={1} style={styles.rewardsText}>
                🎁 Rewards
              </Text>
            </Pressable>
          )}
        </View>
        <Pressable
          accessibilityLabel={`Open profile of ${partnerName}`}
          onPress={openPartner}
          style={styles.side}
        >
          <Avatar
            uri={partner.avatarUrl}
            label={partnerName}
            userId={partner.userId}
            frame={partner.avatarFrame ?? null}
            size={64}
            animated
          />
          <Text numberOfLines={1} style={styles.name}>
            {partnerName}
          </Text>
          <Text numberOfLines={1} style={styles.view}>
            {t('viewProfile')}
          </Text>
        </Pressable>
      </View>
      {isOwner && (
        <Meter
          percent={percent}
          start={`Lv.${level}`}
          middle={
            span > 0
              ? `${formatNumber(progress)} / ${formatNumber(span)} XP to Lv.${level + 1}`
              : 'Highest level reached'
          }
          end={span > 0 ? `Lv.${level + 1}` : '💖'}
        />
      )}
      {showcasedRing ? (
        <ShowcasedRingBadge ring={showcasedRing} onPress={onRings} />
      ) : (
        isOwner && (
          <Pressable accessibilityLabel="Showcase a Ring" onPress={onRings} style={styles.prompt}>
            <AssetImage uri={RING_BOX} width={34} height={34} animated={false} />
            <Text style={styles.promptText}>Showcase a Couple Ring</Text>
            <Icon name="sparkles" size={17} color={colors.accent.gold} />
          </Pressable>
        )
      )}
      {days !== null && (
        <View style={styles.since}>
          <Icon name="time-outline" size={14} color={colors.text.pink} />
          <Text style={styles.sinceText}>{`${days} days together`}</Text>
        </View>
      )}
      {isOwner && (
        <Pressable
          hitSlop={6}
          onPress={() => offerToPart(partner.displayName || partner.username || 'your partner')}
          style={styles.part}
        >
          <Text style={styles.partText}>{`💔 ${t('EndCpPartnership')}`}</Text>
        </Pressable>
      )}
    </View>
  );
}

interface SingleCardProps {
  isOwner: boolean;
  /**
   * Typed after the model's own field, so the two can't drift apart. If it is empty the badge is
   * left out, and unlike on the couple's card the owner gets no prompt in its place.
   */
  ring: ProfileModel['showcasedRing'];
  onRings: () => void;
  /**
   * Reached only through the owner's button. Visitors see the same title and hint without it.
   */
  onPropose: () => void;
}

/** For profiles without a partner. */
export function SingleCard({ isOwner, ring, onRings, onPropose }: SingleCardProps) {
  const { t } = useTranslation('profile');
  return (
    <View style={[styles.card, dusk]}>
      <AssetImage uri={RING_BOX} width={74} height={74} animated={false} style={styles.box} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('noActiveCpFormed')}
      </Text>
      <Text style={styles.hint}>{t('proposeCpEligibilityHint')}</Text>
      {isOwner && (
        <Pressable onPress={onPropose} style={[styles.propose, pink]}>
          <Icon name="heart" size={18} />
          <Text style={styles.proposeText}>Propose CP</Text>
        </Pressable>
      )}
      {ring && <ShowcasedRingBadge ring={ring} onPress={onRings} />}
    </View>
  );
}

/**
 * These are built once, when the module loads. They can stand below the components because those
 * read them only while rendering; code that runs at load time above this line couldn't use them
 * yet.
 */
const rose = gradient(diagonal(['#9d174d', '#701a75', '#3b0f63']));
const dusk = gradient(diagonal(['#581c5e', '#3b1478', '#1f0c40']));
const pink = gradient(diagonal(ZefaTokens.colors.pinkGradient));

/**
 * Both cards share the card style and put their own gradient after it in the style array. The
 * styles from box down to proposeText belong to the card without a partner.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: tint(colors.accent.pink, 0.45),
  },
  badge: {
    paddingHorizontal: 14,
    paddingVertical: 3,
    borderRadius: 99,
    fontSize: 11.5,
    lineHeight: 18,
    fontWeight: '900',
    letterSpacing: 0.4,
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
    overflow: 'hidden',
  },
  pair: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'flex-start', paddingTop: 8 },
  side: { width: 90, alignItems: 'center', gap: 2 },
  name: {
    maxWidth: '100%',
    marginTop: 8,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '800',
    color: colors.text.bright,
  },
  view: { fontSize: 11.5, lineHeight: 17, fontWeight: '600', color: colors.text.pink },
  middle: { flex: 1, zIndex: 1, alignItems: 'center', gap: 7 },
  link: { marginHorizontal: -42, pointerEvents: 'none' },
  pill: {
    paddingHorizontal: 11,
    borderRadius: 99,
    fontSize: 12.5,
    lineHeight: 22,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
    overflow: 'hidden',
  },
  rewards: {
    minHeight: 30,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 15,
    backgroundColor: colors.surface.gold,
  },
  rewardsText: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', color: colors.text.gold },
  prompt: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 54,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.border.gold,
  },
  promptText: { flex: 1, fontSize: 14.5, lineHeight: 21, fontWeight: '700', color: colors.text.gold },
  since: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  sinceText: { fontSize: 13, lineHeight: 19, fontWeight: '600', color: colors.text.pink },
  part: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 14 },
  partText: { fontSize: 13, lineHeight: 19, fontWeight: '600', color: colors.text.quiet },
  box: { marginTop: 2 },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 19,
    lineHeight: 28,
    textAlign: 'center',
    color: colors.text.bright,
  },
  hint: { maxWidth: 290, fontSize: 13.5, lineHeight: 20, textAlign: 'center', color: colors.text.soft },
  propose: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 30,
    borderRadius: 24,
    boxShadow: `0px 4px 16px ${tint(colors.accent.pink, 0.45)}`,
  },
  proposeText: { fontSize: 16, lineHeight: 23, fontWeight: '800', color: colors.text.bright },
});
