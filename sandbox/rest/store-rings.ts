// Rings for couples, and the friends who may be given one.
import type { IntimacyEntry } from '@/shared/wire/social';
import { text } from '../http/input';
import { get, post } from '../http/route';
import { shownTo } from '../world/anonymity';
import { partnerOf } from '../world/bonds';
import { givenRings, giveRing, rings } from '../world/couple-rings';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import type { World } from '../world/world';

const COINS_PER_XP = 100;

/** Friends of the demo world have given each other something before. */
function intimacyXp(world: World, user: Person, friend: Person): number {
  const [one, other] = [user.username, friend.username].sort();
  const before = world.random(`intimacy:${one}:${other}`).int(0, 40) * 45;
  const coins = givenRings(world)
    .filter(({ senderId, receiverId }) =>
      [senderId, receiverId].every((id) => [user.id, friend.id].includes(id)),
    )
    .reduce((sum, { ringId }) => sum + (rings.find(({ _id }) => _id === ringId)?.coinCost ?? 0), 0);
  return before + Math.floor(coins / COINS_PER_XP);
}

export const routes = [
  get('/cp/rings', () => rings),

  post('/cp/rings/send', ({ world, user, body }) => {
    giveRing(world, user, personById(world, text(body.targetId)), text(body.ringId));
    return {};
  }),

  get('/social/intimacy/list', ({ world, user }): IntimacyEntry[] => {
    const partner = partnerOf(world, user.id);
    return [...user.friends]
      .map((id) => personById(world, id))
      .filter((friend) => !friend.isAnonymous && !friend.blocked.has(user.id) && !user.blocked.has(friend.id))
      .map((friend) => {
        const { id, username, displayName, avatarUrl, avatarFrame } = shownTo(friend, user);
        const xp = intimacyXp(world, user, friend);
        return {
          friendId: id,
          userId: id,
          username,
          displayName,
          avatarUrl,
          avatarFrame,
          intimacyXp: xp,
          friendshipLevel: Math.floor(xp / 100),
          hasActiveCpWithUser: partner === id,
          isCp: partner === id,
        };
      });
  }),
];
