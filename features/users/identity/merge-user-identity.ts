import { isAnonymousId } from '@/shared/anonymous-id';
import type { CustomTitle, IdentityBadges, UserIdentity } from '@/shared/wire/identity';

type Fields = Record<string, unknown>;

const LEVELS = ['vipTier', 'svipTier', 'blueLevel', 'pinkLevel'] as const;

/** Copies all fields of `from` that aren't undefined. */
function layOver(onto: Fields, from: object | null | undefined): Fields {
  for (const name in from) {
    const value = (from as Fields)[name];
    if (value !== undefined) onto[name] = value;
  }
  return onto;
}

function mergeTitle(held: CustomTitle | null | undefined, next: CustomTitle | null | undefined) {
  if (next === null) return held?.text ? held : null;
  if (next === undefined) return held ?? null;
  const title = layOver({ ...held }, next) as unknown as CustomTitle;
  if (next.nicknameColor !== undefined) title.nicknameColor = next.nicknameColor || null;
  return title;
}

/**
 * Merges a newer record into the known one. Fields that are missing in a short record, such as that of a seat
 * event, keep their value. An explicitly empty frame or chat bubble is removed.
 */
export function mergeUserIdentity(held: UserIdentity | null | undefined, next: UserIdentity): UserIdentity {
  const { userId, avatarMode, avatarFrame, chatBubble } = next;
  const customTitle = mergeTitle(held?.customTitle, next.customTitle);

  const badges = layOver({ ...held?.identity }, next.identity) as IdentityBadges;
  for (const name of LEVELS) if (next[name] !== undefined) badges[name] = next[name];
  if (customTitle) badges.customTitle = customTitle;
  // Updates the badges, too. Otherwise, an item that was taken off would still be found there.
  if (avatarFrame !== undefined) badges.avatarFrame = next.identity?.avatarFrame;
  if (chatBubble !== undefined) badges.chatBubble = next.identity?.chatBubble;

  const merged = layOver({ ...held }, next) as unknown as UserIdentity;
  return Object.assign(merged, {
    username: next.username?.trim() ? next.username : held?.username || 'user',
    displayName: next.displayName || held?.displayName || 'User',
    avatarUrl: next.avatarUrl || held?.avatarUrl || null,
    avatarAnimatedUrl: next.avatarAnimatedUrl || held?.avatarAnimatedUrl || null,
    avatarPosterUrl: next.avatarPosterUrl || held?.avatarPosterUrl || null,
    avatarMode:
      avatarMode === 'static' || avatarMode === 'animated' ? avatarMode : held?.avatarMode || 'static',
    avatarFrame:
      avatarFrame === undefined
        ? held?.avatarFrame
        : avatarFrame && avatarFrame !== 'none'
          ? avatarFrame
          : undefined,
    customTitle,
    customFrame: next.customFrame ?? held?.customFrame ?? null,
    chatBubble: chatBubble === undefined ? held?.chatBubble : chatBubble || undefined,
    micWave: next.micWave || held?.micWave || null,
    isAnonymous: isAnonymousId(userId) || Boolean(next.isAnonymous ?? held?.isAnonymous),
    vipTier: next.vipTier === undefined ? (held?.vipTier ?? 0) : next.vipTier,
    svipTier: next.svipTier === undefined ? (held?.svipTier ?? 0) : next.svipTier,
    identity: badges,
  } satisfies Partial<UserIdentity>);
}
