// The owner's weekly quest: a week's gifts climb a ladder, and the owner and chosen partners share the reward.
import { GENIE_BOUNTY_TIERS as TIERS } from '@/shared/genie-bounty-tiers';
import type { GeniesBounty } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { weekStart } from './calendar';
import type { Person, Room } from './records';
import { giftedSince } from './room-gifts';
import { onRoom } from './room-happenings';
import { personById } from './room-roles';
import { pay } from './wallets';
import { type World, worldState } from './world';

const partners = worldState(() => new Map<string, string[]>());
/** "room:week:user" of every payout. */
const paid = worldState(() => new Set<string>());

const partnersOf = (world: World, room: Room) =>
  (partners(world).get(room.id) ?? []).filter((userId) => world.people.has(userId));
const levelFor = (turnover: number) =>
  TIERS.filter(({ targetTurnover }) => targetTurnover <= turnover).length;

/** What this user may still be paid for last week; null for who had no part in it. */
function payoutOf(world: World, room: Room, user: Person) {
  const thisWeek = weekStart(world.now());
  const lastWeek = weekStart(thisWeek - 1);
  const turnover = giftedSince(world, room, lastWeek) - giftedSince(world, room, thisWeek);
  const settledLevel = levelFor(turnover);
  const tier = TIERS[settledLevel - 1];
  const isOwner = room.ownerId === user.id;
  if (!tier || (!isOwner && !partnersOf(world, room).includes(user.id))) return null;
  return {
    role: isOwner ? 'owner' : 'partner',
    settledLevel,
    rewardCoins: isOwner ? tier.ownerCoinReward : tier.partnerCoinReward,
    claimed: paid(world).has(`${room.id}:${thisWeek}:${user.id}`),
  };
}

export function bountyOf(world: World, room: Room, user: Person): GeniesBounty {
  const turnoverCoins = giftedSince(world, room, weekStart(world.now()));
  const achievedLevel = levelFor(turnoverCoins);
  const nextTier = TIERS[achievedLevel] ?? null;
  return {
    ownerId: room.ownerId,
    isOwner: room.ownerId === user.id,
    turnoverCoins,
    achievedLevel,
    nextTier,
    progressPercent: nextTier ? Math.floor((turnoverCoins / nextTier.targetTurnover) * 100) : 100,
    tiers: TIERS,
    partners: partnersOf(world, room).map((userId) => {
      const { displayName, avatarUrl } = personById(world, userId);
      return { userId, userName: displayName, avatarUrl };
    }),
    maxPartnersAllowed: TIERS[Math.max(0, achievedLevel - 1)]!.maxPartners,
    claimEligibility: payoutOf(world, room, user),
  };
}

export function addPartner(world: World, room: Room, owner: Person, userId: string): void {
  const partner = personById(world, userId);
  const held = partnersOf(world, room);
  if (partner === owner || held.includes(userId))
    throw refuse(409, 'ALREADY_PARTNER', 'This person is already in your squad.');
  if (held.length >= (bountyOf(world, room, owner).maxPartnersAllowed ?? 2))
    throw refuse(409, 'SQUAD_FULL', 'Your squad is full. The next level opens more places.');
  partners(world).set(room.id, [...held, userId]);
}

export function removePartner(world: World, room: Room, userId: string): void {
  partners(world).set(
    room.id,
    partnersOf(world, room).filter((held) => held !== userId),
  );
}

export function claimBounty(world: World, room: Room, user: Person) {
  const payout = payoutOf(world, room, user);
  if (!payout) throw refuse(409, 'NOTHING_TO_CLAIM', 'There is no reward for you from last week.');
  if (payout.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  paid(world).add(`${room.id}:${weekStart(world.now())}:${user.id}`);
  pay(world, user.id, 'goldCoins', payout.rewardCoins, 'bounty_reward');
  return { success: true, rewardCoins: payout.rewardCoins };
}

onRoom('gifted', (world, room, { coins }) => {
  const turnover = giftedSince(world, room, weekStart(world.now()));
  const level = levelFor(turnover);
  if (level > levelFor(turnover - coins))
    world.broadcast(room.id, 'GENIE_BOUNTY_LEVEL_UP', { level }, { numbered: false });
});
