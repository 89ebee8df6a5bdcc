// Decides how a user is shown, for all parts of a room.
import { resolveGoldNameKey } from '@/features/cosmetics/gold-name';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { CustomFrame, CustomTitle, IdentityBadges, UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';

/**
 * Every field is present, with null, 0 or false where nothing is known, so that the parts of a
 * room need no defaults of their own.
 */
export interface RoomIdentity {
  userId: string;
  displayName: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  avatarMode: 'static' | 'animated';
  avatarAnimatedUrl: string | null;
  avatarPosterUrl: string | null;
  customTitle: CustomTitle | null;
  customFrame: CustomFrame | null;
  micWave: string | null;
  chatBubble: string | null;
  nicknameColor: string | null;
  goldNameKey: string | null;
  isAnonymous: boolean;
  vipTier: number;
  svipTier: number;
  blueLevel: number;
  pinkLevel: number;
  isAdmin: boolean;
  isGlobalModerator: boolean;
  isCoinSeller: boolean;
  displayedBadge: unknown;
}

/**
 * Keyed by user id in both forms.
 */
export type IdentityLookup = ReadonlyMap<string, UserIdentity> | Record<string, UserIdentity | undefined>;

/**
 * Keeps nothing of the user but the id. The levels are 0 here, whereas a user who is merely
 * unknown gets 1.
 */
const anonymous = (userId: string): RoomIdentity => ({
  userId,
  displayName: 'Anonymous',
  avatarUrl: null,
  avatarFrame: null,
  avatarMode: 'static',
  avatarAnimatedUrl: null,
  avatarPosterUrl: null,
  customTitle: null,
  customFrame: null,
  micWave: null,
  chatBubble: null,
  nicknameColor: null,
  goldNameKey: null,
  isAnonymous: true,
  vipTier: 0,
  svipTier: 0,
  blueLevel: 0,
  pinkLevel: 0,
  isAdmin: false,
  isGlobalModerator: false,
  isCoinSeller: false,
  displayedBadge: null,
});

/**
 * `Object.hasOwn` keeps an id such as `constructor` from finding an inherited member. The cast is
 * needed because `instanceof Map` doesn't rule out a `ReadonlyMap` for the type checker.
 */
function lookUp(lookup: IdentityLookup | null | undefined, userId: string): UserIdentity | undefined {
  if (!lookup || typeof lookup !== 'object') return undefined;
  if (lookup instanceof Map) return lookup.get(userId);
  return Object.hasOwn(lookup, userId) ? (lookup as Record<string, UserIdentity>)[userId] : undefined;
}

/** What the user of this phone wears. Null for other users. */
type Worn = Record<'activeAvatarFrame' | 'activeMicWave' | 'activeChatBubble', string | null>;

interface Known {
  /** The preferred record. */
  user?: UserIdentity | null;
  /**
   * Passed separately, since `user` may come from a lookup or a caller. It serves only as a second
   * source for the name's colour.
   */
  cached?: UserIdentity;
  /**
   * If set, it also marks the user as the one of this phone, which permits the use of `cached`.
   */
  worn: Worn | null;
}

/** Reads the current state of the stores. It neither fetches nor subscribes. */
export function resolveRoomIdentity(
  userId: unknown,
  seat?: Pick<WireSeat, 'occupant'> | null,
  lookup?: IdentityLookup | null,
): RoomIdentity {
  // Numbers become strings to match the keys of the cache. Null, undefined and 0 become an empty
  // id, which ends in the anonymous identity.
  const id = userId ? String(userId) : '';
  const cached = useIdentityCacheStore.getState().usersById[id];
  const isMe = useAuthStore.getState().userId === id;
  // The first record found is used whole; its gaps aren't filled from the next source.
  return roomIdentityOf(id, {
    user: lookUp(lookup, id) ?? cached ?? seat?.occupant,
    cached,
    worn: isMe ? useInventoryStore.getState() : null,
  });
}

/**
 * Names, pictures and items use `||`, so an empty string counts as missing. Tiers, levels and
 * rights use `??`, so 0 and false count as answers. Tiers read the nested identity first, rights
 * the record first. An inventory without a frame means no frame, but one without a wave or bubble
 * falls back to the record.
 */
export function roomIdentityOf(id: string, { user: record, cached, worn }: Known): RoomIdentity {
  // Comes before any other field is read, so a hidden user's name, items and rights can't get into
  // the result.
  if (!id || isAnonymousId(id) || record?.isAnonymous) return anonymous(id);
  // Without a record, the empty object lets each field below reach its default.
  const user: Partial<UserIdentity> = record ?? {};
  const nested = user.identity ?? {};
  return {
    userId: id,
    displayName: user.displayName || user.username || 'User',
    avatarUrl: user.avatarUrl || null,
    // For the user of this phone, the inventory decides, so that a new frame shows at once.
    avatarFrame: (worn ? worn.activeAvatarFrame : user.avatarFrame || nested.avatarFrame) || null,
    avatarMode: user.avatarMode || 'static',
    avatarAnimatedUrl: user.avatarAnimatedUrl || null,
    avatarPosterUrl: user.avatarPosterUrl || null,
    customTitle: user.customTitle || null,
    customFrame: user.customFrame || null,
    micWave: worn?.activeMicWave || user.micWave || nested.micWave || null,
    chatBubble: worn?.activeChatBubble || user.chatBubble || nested.chatBubble || null,
    nicknameColor: nameColorOf(user) || (worn && nameColorOf(cached)) || null,
    goldNameKey: resolveGoldNameKey(record),
    isAnonymous: false,
    vipTier: nested.vipTier ?? user.vipTier ?? 0,
    svipTier: nested.svipTier ?? user.svipTier ?? 0,
    blueLevel: nested.blueLevel ?? 1,
    pinkLevel: nested.pinkLevel ?? 1,
    isAdmin: Boolean(user.isAdmin ?? nested.isAdmin),
    isGlobalModerator: Boolean(user.isGlobalModerator ?? nested.isGlobalModerator),
    isCoinSeller: Boolean(user.isCoinSeller ?? nested.isCoinSeller),
    displayedBadge: (user as IdentityBadges).displayedBadge || nested.displayedBadge || null,
  };
}

/**
 * The record's own title comes first, then the nested one; an empty colour counts as missing.
 */
const nameColorOf = (user?: Partial<UserIdentity>) =>
  user?.customTitle?.nicknameColor || user?.identity?.customTitle?.nicknameColor;
