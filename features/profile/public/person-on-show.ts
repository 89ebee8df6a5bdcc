// Prepares a profile for display. Fields of the record may be missing, or nested in `identity`.
import { isAnonymousUser } from '@/features/social/relations';
import { isCountryHidden } from '@/lib/countries';
import { shortId } from '@/lib/short-id';
import type { PublicUserProfile } from '@/shared/wire/identity';

/**
 * Takes the place of an empty bio as well as a missing one, because `||` treats both alike.
 */
const NO_BIO = 'Enjoying voice rooms & moments on Tavrio! ✨';

export type PersonOnShow = ReturnType<typeof personOnShow>;

/** Only its owner can open an anonymous profile. */
export const isAnonymousTo = (profile: PublicUserProfile, viewerId: string | null): boolean =>
  (!!profile.isAnonymous || profile.username === 'Anonymous') && profile.userId !== viewerId;

/**
 * Flattens the record into values with defaults, so that screens needn't know where a field was
 * stored. `wornTheme` counts for the owner alone, and only if the record has no theme.
 */
export function personOnShow(profile: PublicUserProfile, isOwner: boolean, wornTheme?: string | null) {
  const identity = profile.identity ?? {};
  // Covers more than the record's flag: a display name of 'Anonymous' counts too, as the tests
  // show. It masks the name, its color and both IDs.
  const isAnonymous = isAnonymousUser(profile);
  // A custom ID wins over a display ID, for showing and for copying. After those, the shown ID is
  // the short one, while the copied ID tries the numeric one and then the full user ID. With just
  // `numericId` 77, the screen shows the short ID and copies '77'.
  const { customId, displayId, numericId, userId, customTitle } = profile;
  // Staff rank is the last resort for `officialTier`: a global moderator with the tier 'bd' keeps
  // 'bd', and one without a tier becomes 'manager'.
  const isStaff =
    identity.isAdmin || profile.isAdmin || identity.isGlobalModerator || profile.isGlobalModerator || false;
  const isHidden = isCountryHidden(profile, identity);
  const clanTag = profile.clanTag || identity.clanTag;
  const clanTier = profile.clanTier || identity.clanTier;
  return {
    userId,
    isAnonymous,
    name: isAnonymous ? 'Anonymous' : profile.displayName || profile.username || 'User',
    nameColor: isAnonymous ? undefined : (customTitle?.nicknameColor ?? undefined),
    shownId: isAnonymous ? 'ANON' : customId || displayId || shortId(userId),
    copiedId: isAnonymous ? 'ANON' : String(customId || displayId || numericId || userId),
    hasCustomId: !isAnonymous && !!customId,
    blueLevel: identity.blueLevel || 1,
    pinkLevel: identity.pinkLevel || 1,
    vipTier: identity.vipTier || 0,
    svipTier: identity.svipTier || 0,
    isMerchant: !!(identity.isCoinSeller || profile.isCoinSeller),
    officialTier: profile.officialTier || identity.officialTier || (isStaff ? 'manager' : null),
    gender: profile.gender || 'male',
    bio: profile.bio || NO_BIO,
    theme: profile.profileTheme || (isOwner ? wornTheme : null) || null,
    country: profile.country || identity.country,
    isCountryHidden: isHidden,
    clanId: profile.clanId || identity.clanId,
    clanName: identity.clanName || clanTag || 'Family',
    clanTag: profile.isAnonymous ? null : clanTag,
    clanTier: profile.isAnonymous || !clanTier ? null : String(clanTier),
  };
}
