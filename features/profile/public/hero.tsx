// The top of a profile: pictures, name, id, badges, bio, voice greeting and counts.

import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { copyText } from '@/lib/platform/copy-text';
import { tapLightly } from '@/lib/platform/haptics';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { CpLink } from '@/ui/identity/cp-link';
import { CustomTitle } from '@/ui/identity/custom-title';
import { CountryChip, CustomIdBadge, formatLastSeen } from '@/ui/identity/identity-chips';
import { MerchantBadge } from '@/ui/identity/merchant-badge';
import { OfficialBadge } from '@/ui/identity/official-badge';
import { nameInColor } from '@/ui/identity/plain-color';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { isNewUser, NewLabel } from '../new-label';
import { nameOf } from '../parts/person-row';
import { BadgeRow, ProfileBadgesSection } from '../profile-badges';
import type { PersonOnShow } from './person-on-show';
import type { Couple, ProfileModel } from './use-profile';

/**
 * The parent supplies both the data and the reactions to presses on the picture and the family
 * badge. Copying the id and opening the partner's profile are handled in this component.
 */
interface HeroProps {
  profile: PublicUserProfile;
  person: PersonOnShow;
  model: ProfileModel;
  /**
   * Runs for the owner and for visitors alike, although the accessibility label speaks of editing
   * for one and viewing for the other. The callback has to tell the two cases apart itself.
   */
  onPicture: () => void;
  onFamily: () => void;
  /** The room where the person is, shown above the pictures. */
  room?: ReactNode;
  /**
   * Placed between the bio and the counts. Left out, it takes up no space.
   */
  voice?: ReactNode;
}

/**
 * Lays out the top of the profile from top to bottom, and switches between two arrangements of the
 * pictures: both partners side by side if there is a couple, or one larger picture. The label for
 * new users is shown only without a couple.
 */
export function Hero({ profile, person, model, onPicture, onFamily, room, voice }: HeroProps) {
  const { t } = useTranslation('profile');
  const { isOwner, isBlockedEitherWay, couple } = model;
  // Owners count as online on their own profile, whatever the profile data says. The result sets
  // the dot, the text colour and the wording, so these three agree.
  const isOnline = !!profile.isOnline || isOwner;
  // A function and not a component, because the size depends on the arrangement: 88 beside a
  // partner, 92 alone. A component defined here would be a new type on each render, and React
  // would mount the picture afresh every time.
  const face = (size: number) => (
    <Pressable accessibilityLabel={isOwner ? 'Edit Avatar' : 'View Avatar'} onPress={onPicture}>
      <Avatar
        uri={profile.avatarUrl}
        label={person.name}
        userId={profile.userId}
        isAnonymous={person.isAnonymous}
        frame={profile.avatarFrame ?? null}
        customFrame={profile.customFrame}
        avatarMode={profile.avatarMode}
        avatarAnimatedUrl={profile.avatarAnimatedUrl}
        avatarPosterUrl={profile.avatarPosterUrl}
        size={size}
        animated
        priority
      />
    </Pressable>
  );
  // The count of friends falls back from the profile to the model's own count and then to 0. With
  // no friendsCount and an ownFriendCount of 12 it shows 12, but a friendsCount of 0 stays 0,
  // since ?? passes over only null and undefined. Moments have no last default: until their data
  // is there the value is undefined and a dash is drawn, while an empty list shows 0. The labels
  // serve as React keys, so they have to differ.
  const stats = [
    [profile.followingCount ?? 0, t('following')],
    [profile.followerCount ?? 0, t('followers')],
    [profile.friendsCount ?? model.ownFriendCount ?? 0, t('friends')],
    [model.moments.data?.length, t('moments')],
  ] as const;

  // The empty View stands in for a missing room. The row spreads its children apart, and with the
  // status as its only child it would move to the left edge. The status is left out if either side
  // has blocked the other. Further down, the id that is copied can differ from the one shown, and
  // the message names the shown one. The official badge gets null for a hidden country, because it
  // would otherwise receive the very country that the chip is told to hide.
  return (
    <View style={styles.hero}>
      <View style={styles.top}>
        {room ?? <View />}
        {!isBlockedEitherWay && (
          <View style={styles.status}>
            <View style={[styles.dot, isOnline && styles.dotOn]} />
            <Text numberOfLines={1} style={[styles.statusText, isOnline && styles.statusOn]}>
              {formatLastSeen(isOnline, profile.lastSeenAt)}
            </Text>
          </View>
        )}
      </View>
      {couple ? <CoupleFaces own={face(88)} couple={couple} /> : <View style={styles.alone}>{face(92)}</View>}
      <View style={styles.nameLine}>
        <Text numberOfLines={2} style={[styles.name, nameInColor(person.nameColor)]}>
          {person.name}
        </Text>
        {!couple && isNewUser(profile.createdAt) && <NewLabel />}
      </View>
      <View style={styles.chips}>
        <Pressable
          accessibilityLabel={`ID: ${person.shownId}. Tap to copy.`}
          hitSlop={8}
          onPress={() => void copyText(person.copiedId, `ID ${person.shownId} copied`, tapLightly)}
          style={styles.id}
        >
          {person.hasCustomId ? (
            <CustomIdBadge id={person.shownId} size="small" />
          ) : (
            <Text style={styles.idText}>{`ID: ${person.shownId}`}</Text>
          )}
          <Icon name="copy" size={12} color={colors.text.soft} />
        </Pressable>
        <CountryChip country={person.country} hidden={person.isCountryHidden} tone="glass" />
      </View>
      <BadgeRow
        gender={person.gender}
        age={profile.age}
        blueLevel={person.blueLevel}
        pinkLevel={person.pinkLevel}
        vipTier={person.vipTier}
        svipTier={person.svipTier}
        clanTag={person.clanTag}
        clanTier={person.clanTier}
        createdAt={profile.createdAt}
        surface="longProfile"
        onFamilyPress={onFamily}
      >
        {person.officialTier && (
          <OfficialBadge
            tier={person.officialTier}
            country={person.isCountryHidden ? null : person.country}
            size="medium"
          />
        )}
        {profile.customTitle && <CustomTitle customTitle={profile.customTitle} size="md" />}
        {person.isMerchant && <MerchantBadge mode="profile" height={26} />}
      </BadgeRow>
      <Text style={styles.bio}>{person.bio}</Text>
      {voice}
      <View style={styles.stats}>
        {stats.map(([value, label]) => (
          <View key={label} style={styles.stat}>
            <Text style={styles.number}>{value ?? '—'}</Text>
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
          </View>
        ))}
      </View>
      <ProfileBadgesSection userId={profile.userId} />
    </View>
  );
}

/**
 * The person's own picture comes in as a finished element, so it keeps the press handling that
 * Hero gave it. The partner's picture is built here and opens the partner's profile instead. A
 * missing level counts as 0, which hides the small level label but still draws the link.
 */
function CoupleFaces({ own, couple }: { own: ReactNode; couple: Couple }) {
  const { partner, cpLevel = 0, linkRingAssetId, linkRingAnimationId } = couple;
  // Does nothing if the partner has no userId, since the route can't be built without one.
  const open = () => {
    if (partner.userId) router.push({ pathname: '/user/[id]', params: { id: partner.userId } });
  };
  // The link is 154 wide, but its margins of -22 on each side make it take up only 110 of the row.
  // Because it ignores presses, the parts of the pictures beneath it can still be pressed.
  return (
    <View style={styles.couple}>
      {own}
      <View style={styles.link}>
        <CpLink
          level={cpLevel}
          ringAssetId={linkRingAssetId}
          ringAnimationId={linkRingAnimationId}
          width={154}
          height={56}
        />
        {cpLevel > 0 && <Text style={styles.cpLevel}>{`💖 Lv.${cpLevel}`}</Text>}
      </View>
      <Pressable accessibilityLabel={`Open profile of ${nameOf(partner)}`} onPress={open}>
        <Avatar
          uri={partner.avatarUrl}
          label={nameOf(partner)}
          userId={partner.userId}
          frame={partner.avatarFrame ?? null}
          size={88}
          animated
        />
      </Pressable>
    </View>
  );
}

/**
 * The styles dotOn and statusOn hold just the colours that change. They come second in their style
 * arrays and so win over the base style, while a false entry there is ignored. The name can
 * shrink, which lets a long one wrap to a second line and leave room for the label beside it.
 */
const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 9 },
  top: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 30,
  },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 99,
    backgroundColor: colors.surface.sunken,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.text.faint },
  dotOn: { backgroundColor: colors.status.success },
  statusText: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '600', color: colors.text.quiet },
  statusOn: { color: colors.status.successText },
  alone: { paddingVertical: 14 },
  couple: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingVertical: 14 },
  // Overlaps the frames of both partners, even in a narrow window.
  link: { zIndex: 1, alignItems: 'center', marginHorizontal: -22, pointerEvents: 'none' },
  cpLevel: {
    marginTop: -4,
    paddingHorizontal: 10,
    borderRadius: 99,
    fontSize: 11.5,
    lineHeight: 19,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.accent.deepPink,
    overflow: 'hidden',
  },
  nameLine: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 25,
    lineHeight: 36,
    textAlign: 'center',
    color: colors.text.bright,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 8 },
  id: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 26,
    paddingHorizontal: 11,
    borderRadius: 99,
    backgroundColor: colors.surface.strong,
  },
  idText: { fontSize: 12.5, lineHeight: 18, fontWeight: '600', color: colors.text.pale },
  bio: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: colors.text.pale },
  stats: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    paddingVertical: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.subtle,
    backgroundColor: colors.surface.faint,
  },
  stat: { flex: 1, alignItems: 'center' },
  number: { fontSize: 18, lineHeight: 25, fontWeight: '800', color: colors.text.bright },
  label: { fontSize: 11.5, lineHeight: 17, color: colors.text.quiet },
});
