// Collects what the card shows of a user. Anonymous users stay unknown, whatever the records contain.
import { isCountryHidden } from '@/lib/countries';
import { shortId } from '@/lib/short-id';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import type { AvatarProps } from '@/ui/identity/avatar';

export interface Viewing {
  /** Missing until it has loaded. */
  profile?: PublicUserProfile | null;
  isSelf: boolean;
  /** The room where the card was opened, and whether the user sits there. */
  roomId?: string;
  isSeated?: boolean;
  friendsOfViewer?: number;
}

export const isAnonymousUser = ({ userId, isAnonymous, displayName, username }: UserIdentity): boolean =>
  !!isAnonymous || isAnonymousId(userId) || displayName === 'Anonymous' || username === 'Anonymous';

export type PersonFacts = ReturnType<typeof personOf>;

export function factsOf(user: UserIdentity, viewing: Viewing) {
  if (isAnonymousUser(user))
    return { name: 'Anonymous', avatar: {} satisfies AvatarProps, isOnline: undefined, person: null };
  const { profile, isSelf, roomId, isSeated } = viewing;
  const isHere = isSeated || (!!roomId && profile?.currentRoom?.id === roomId);
  return {
    name: user.displayName || user.username || 'User',
    nameColor: user.customTitle?.nicknameColor,
    avatar: {
      uri: profile?.avatarUrl ?? user.avatarUrl,
      frame: profile?.avatarFrame ?? user.avatarFrame ?? user.identity?.avatarFrame ?? null,
      customFrame: user.customFrame,
      avatarMode: user.avatarMode,
      avatarAnimatedUrl: user.avatarAnimatedUrl,
      avatarPosterUrl: user.avatarPosterUrl,
    } satisfies AvatarProps,
    /** Undefined while it is unknown. */
    isOnline: isSelf || isHere || (profile ? profile.isOnline === true : user.isOnline),
    lastSeenAt: profile ? profile.lastSeenAt : user.lastSeenAt,
    person: personOf(user, viewing),
  };
}

/** Servers send this city for everybody who has not entered one. */
const ASSUMED_CITY = 'Mumbai';

function personOf(user: UserIdentity, { profile, isSelf, friendsOfViewer }: Viewing) {
  const identity = user.identity ?? {};
  const reached = (track: 'blueLevel' | 'pinkLevel' | 'vipTier' | 'svipTier') =>
    profile?.[track] ?? identity[track] ?? user[track];
  // Servers may leave out the family of users without one. What the room knows is then out of date.
  const hasNoFamily = !!profile && !profile.clanId && !profile.identity?.clanId;
  const isOfficial = user.isAdmin || identity.isAdmin || user.isGlobalModerator || identity.isGlobalModerator;
  const isHidden = isCountryHidden(profile, profile?.identity, user, identity);
  const city = profile?.location?.split(',')[0]?.trim();
  // Use the end of the account's id only once the profile shows that there is no public one.
  const chosenId = user.displayId || profile?.displayId || profile?.customId;
  return {
    id: chosenId || (profile ? shortId(user.userId) : undefined),
    idToCopy: String(chosenId || profile?.numericId || user.userId),
    isCustomId: !!profile?.isCustomId && !!profile.customId,
    bio: user.bio || profile?.bio,
    gender: user.gender ?? profile?.gender,
    age: profile?.age,
    country: user.country ?? profile?.country,
    isCountryHidden: isHidden,
    city: isHidden || city === ASSUMED_CITY ? undefined : city,
    gifterLevel: reached('blueLevel') ?? 1,
    performerLevel: reached('pinkLevel') ?? 1,
    vipTier: reached('vipTier') ?? 0,
    svipTier: reached('svipTier') ?? 0,
    clanId: hasNoFamily ? null : (user.clanId ?? identity.clanId ?? profile?.clanId),
    clanName: user.clanName ?? identity.clanName ?? profile?.clanName,
    clanTag: hasNoFamily ? null : (user.clanTag ?? identity.clanTag ?? profile?.clanTag),
    clanTier: user.clanTier ?? identity.clanTier ?? profile?.clanTier,
    customTitle: user.customTitle,
    officialTier: user.officialTier || identity.officialTier || (isOfficial ? 'manager' : null),
    isMerchant: !!(user.isCoinSeller || identity.isCoinSeller || profile?.isCoinSeller),
    counts: profile && {
      following: profile.followingCount ?? 0,
      followers: profile.followerCount ?? 0,
      // On anybody else's card, the viewer's own number would be wrong.
      friends: profile.friendsCount ?? (isSelf ? friendsOfViewer : 0) ?? 0,
    },
  };
}
