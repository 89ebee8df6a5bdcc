// The badges below a user's name, and the list of their achievements.

import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { Image, type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { getUserBadges, type UserBadge } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import { useListedAsset } from '@/lib/assets';
import { formatNumber } from '@/lib/formatters';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { down, gradient } from '@/ui/identity/gradient';
import { GenderBadge } from '@/ui/identity/identity-chips';
import { LevelBadge } from '@/ui/identity/level-badges';
import { PrestigeBadgeView } from '@/ui/identity/prestige-badge-view';
import { PRESTIGE_BADGES } from '@/ui/identity/prestige-badges';
import { TierBadge } from '@/ui/identity/tier-badge';
import { AssetImage } from '@/ui/media/asset-image';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { isNewUser, NewLabel } from './new-label';
import { SPECIAL_BADGE_IMAGES } from './special-badges';

/**
 * Null, undefined and 0 mean that there is no badge to show. As a type guard it also lets the
 * markup pass the level on as a number.
 */
const isReached = (level: unknown): level is number => typeof level === 'number' && level > 0;

/**
 * All fields are optional, so a partly known user can be passed. What is missing leaves out its
 * badge.
 */
interface BadgeRowProps {
  gender?: string | null;
  age?: number | string | null;
  blueLevel?: number | null;
  pinkLevel?: number | null;
  vipTier?: number | null;
  svipTier?: number | null;
  clanTag?: string | null;
  /**
   * The family badge needs this and `clanTag`. One without the other shows nothing.
   */
  clanTier?: string | null;
  createdAt?: string | number | null;
  /** Overrides `createdAt`. */
  isNew?: boolean;
  surface?: 'longProfile' | 'shortProfile';
  /**
   * Without it the family badge is still drawn, but can't be pressed and isn't announced as a
   * button.
   */
  onFamilyPress?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The default of `isNew` is worked out only if the prop is undefined, so passing false hides the
 * label even for an account created yesterday. The badges keep a fixed order, with `children`
 * last, and wrap onto further lines.
 */
export function BadgeRow({
  gender,
  age,
  blueLevel,
  pinkLevel,
  vipTier,
  svipTier,
  clanTag,
  clanTier,
  createdAt,
  isNew = isNewUser(createdAt),
  surface = 'longProfile',
  onFamilyPress,
  style,
  children,
}: BadgeRowProps) {
  // The badges name their sizes differently: tier badges take small or medium, gender and family
  // badges take sm or md, and level badges take the surface itself. All of them follow from this
  // one flag.
  const isShort = surface === 'shortProfile';
  const tierSize = isShort ? 'small' : 'medium';
  return (
    <View style={[styles.row, style]}>
      {isNew && <NewLabel />}
      {!!gender && <GenderBadge gender={gender} age={age} size={isShort ? 'sm' : 'md'} />}
      {isReached(blueLevel) && (
        <LevelBadge variant="gifter" level={blueLevel} surface={surface} animated={false} />
      )}
      {isReached(pinkLevel) && (
        <LevelBadge variant="performer" level={pinkLevel} surface={surface} animated={false} />
      )}
      {isReached(vipTier) && <TierBadge kind="vip" tier={vipTier} size={tierSize} />}
      {isReached(svipTier) && <TierBadge kind="svip" tier={svipTier} size={tierSize} />}
      {!!clanTag && !!clanTier && (
        <Pressable
          accessibilityRole={onFamilyPress && 'button'}
          accessibilityLabel={`Family ${clanTag}`}
          disabled={!onFamilyPress}
          hitSlop={8}
          onPress={onFamilyPress}
          pressedOpacity={0.8}
        >
          <FamilyTierBadge tag={clanTag} tier={clanTier} size={isShort ? 'sm' : 'md'} />
        </Pressable>
      )}
      {children}
    </View>
  );
}

/** Prestige badges are up to five times as wide as high. Higher ones would not fit into the card. */
const MAX_PLATE_HEIGHT = 46;
/**
 * Matches the folder at the start or the extension at the end. The g flag lets one `replace`
 * remove both: 'badges/special/star.png' becomes 'star', but would stay 'star.png' without it. A
 * shared g pattern is fine with `replace`, which starts at 0 each time, but `test` would remember
 * its position between calls.
 */
const BADGE_PATH = /^badges\/special\/|\.(?:mp4|webp|png)$/g;

/**
 * Tries three sources in turn: a special image under the shortened name, a prestige badge, and
 * finally the key as the address of an asset.
 */
export function BadgeIcon({ assetKey = '', size }: { assetKey?: string; size: number }) {
  const name = assetKey.replace(BADGE_PATH, '');
  const picture = SPECIAL_BADGE_IMAGES[name];
  if (picture) return <Image source={picture} style={{ width: size, height: size }} resizeMode="contain" />;
  // `hasOwn` keeps inherited names such as 'constructor' from passing as badges. The key may be
  // listed in its short or its full form, and the view gets the full one. A size of 150 is cut to
  // 46, so the widest plate is 230, while a size of 28 stays as it is.
  if (Object.hasOwn(PRESTIGE_BADGES, name) || Object.hasOwn(PRESTIGE_BADGES, assetKey))
    return <PrestigeBadgeView badgeKey={assetKey} size={Math.min(size, MAX_PLATE_HEIGHT)} />;
  return <AssetImage uri={assetKey} width={size} height={size} animated={false} />;
}

/** A user's achievements. Renders nothing if there are none. */
export function ProfileBadgesSection({ userId }: { userId: string }) {
  const { width } = useWindowDimensions();
  // Also decides whether the card exists: it is mounted when a badge is pressed and removed on
  // closing.
  const [selected, setSelected] = useState<UserBadge | null>(null);
  const { data } = useQuery({
    queryKey: ['user-badges', userId],
    queryFn: () => getUserBadges(userId),
    enabled: userId !== '',
  });
  // The length is tested because an empty `allEarnedBadges` must also fall back to
  // `achievementBadges`, which `??` wouldn't do.
  const badges = data?.allEarnedBadges?.length ? data.allEarnedBadges : listOf(data?.achievementBadges);
  // Has to stay below the hooks, since React needs the same hooks to run on each render.
  if (badges.length === 0) return null;
  return (
    <View style={styles.section}>
      <View style={[styles.row, { maxWidth: width - 48 }]}>
        {badges.map((badge) => (
          <Pressable
            key={badge.id}
            accessibilityLabel={badge.title}
            onPress={() => setSelected(badge)}
            pressedOpacity={0.8}
            style={styles.cell}
          >
            <BadgeIcon assetKey={badge.assetKey} size={28} />
          </Pressable>
        ))}
      </View>
      {selected && <BadgeCard badge={selected} onClose={() => setSelected(null)} />}
    </View>
  );
}

/**
 * Looked up with the tier exactly as it arrives. A tier that isn't listed gets the slate colour
 * given at the lookup.
 */
const TIER_COLORS: Record<string, string> = {
  bronze: hues.amber[700],
  silver: hues.slate[400],
  gold: hues.yellow[500],
  legend: hues.purple[500],
};

/**
 * Mounted only while a badge is selected, so the modal is permanently visible and closing means
 * that the parent removes it. Tier, description and target are each left out if empty, and so is a
 * target of 0.
 */
function BadgeCard({ badge, onClose }: { badge: UserBadge; onClose: () => void }) {
  const { title, tier, description, target, assetKey } = badge;
  // Only the vap format is played here. It fills the stage of 180 and lies over the icon, which
  // comes earlier in the markup.
  const animation = useListedAsset(assetKey);
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      <View style={styles.screen}>
        <View style={[styles.card, violetToSlate]}>
          <CloseButton onPress={onClose} style={styles.close} />
          <View style={styles.stage}>
            {/* Shown until the animation plays, or if there is none. */}
            <BadgeIcon assetKey={assetKey} size={150} />
            {animation?.format === 'vap' && (
              <ZefaAnimation asset={animation} autoPlay loop style={StyleSheet.absoluteFill} />
            )}
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {!!tier && (
            <Text style={[styles.tier, { backgroundColor: TIER_COLORS[tier] ?? hues.slate[500] }]}>
              {tier.toUpperCase()}
            </Text>
          )}
          {!!description && <Text style={styles.description}>{description}</Text>}
          {!!target && <Text style={styles.target}>{`Target: ${formatNumber(target)}`}</Text>}
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * Stands below the component that uses it, which works because it is read only on rendering, when
 * the whole module has run.
 */
const violetToSlate = gradient(down([hues.violet[950], hues.slate[900]]));

/**
 * `row` serves both the badge row and the achievements. A cell is 42 wide for an icon of 28, with
 * 6 of padding and 1 of border on each side, which makes it a circle. It has only a minimum width,
 * so a prestige badge five times as wide as high stretches it to 154.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
  section: { alignSelf: 'stretch', alignItems: 'center', marginTop: 6, marginBottom: 8 },
  cell: {
    minWidth: 42,
    height: 42,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.soft,
  },
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  card: {
    width: '100%',
    maxWidth: 320,
    alignItems: 'center',
    gap: 10,
    padding: 22,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.plain,
  },
  close: { position: 'absolute', top: 12, end: 12, zIndex: 1 },
  stage: { width: 180, height: 180, alignItems: 'center', justifyContent: 'center' },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  tier: {
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 8,
    fontSize: 11,
    lineHeight: 17,
    fontWeight: '900',
    letterSpacing: 0.6,
    color: colors.text.bright,
    overflow: 'hidden',
  },
  description: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: colors.text.soft },
  target: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.accent.brightGold },
});
