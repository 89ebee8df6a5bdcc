// Decides between which neighbours hearts are drawn.
import type { CpLink } from '@/shared/wire/room-administration';
import type { CpBondStatus } from '@/shared/wire/social';
import { CP_LINK_MIN_LEVEL } from '@/ui/identity/cp-link';

/** What is drawn between two people. If both ids are null, it is the beating hearts. */
export interface CoupleRing {
  iconId: string | null;
  animationId: string | null;
}

const ringOf = (level: number | undefined, iconId?: string | null, animationId?: string | null) =>
  (level ?? 0) >= CP_LINK_MIN_LEVEL ? { iconId: iconId ?? null, animationId: animationId ?? null } : null;

/** The ring between two users, or null. `mine` is the user's own bond, and counts only if `links` lacks the pair. */
export function coupleRing(
  userA: string,
  userB: string,
  links: CpLink[],
  myUserId: string | null,
  mine?: CpBondStatus | null,
): CoupleRing | null {
  if (!userA || !userB) return null;
  const isPair = (one: string, other: string) =>
    (one === userA && other === userB) || (one === userB && other === userA);
  const link = links.find(({ userIdA, userIdB }) => isPair(userIdA, userIdB));
  if (link) return ringOf(link.level, link.ringAssetId, link.ringAnimationId);
  const partnerId = mine?.hasCp ? mine.partner?.userId : undefined;
  if (!myUserId || !partnerId || !isPair(myUserId, partnerId)) return null;
  return ringOf(
    mine?.cpLevel,
    mine?.linkRingAssetId || mine?.showcasedRing?.iconUrl,
    mine?.linkRingAnimationId || mine?.showcasedRing?.animationAssetUrl,
  );
}
