// Rings that people give to friends, and who gave which.
import type { CpRing } from '@/shared/wire/social';
import { refuse } from '../http/refusal';
import { bonds, type Couple, coupleOf, growCloser, partnerOf, rewardCouple } from './bonds';
import { sendMessage } from './chat-delivery';
import { directChat } from './chats';
import { areApart, findPerson } from './people';
import type { Person } from './records';
import { pay } from './wallets';
import { showAnew } from './wardrobe';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

type Row = [key: string, name: string, superCoins: number];

const ROWS: Row[] = [
  ['silver_promise', 'Silver Promise', 5_000],
  ['rose_gold_vow', 'Rose Gold Vow', 12_000],
  ['pink_heart', 'Pink Heart', 30_000],
  ['sapphire_tide', 'Sapphire Tide', 60_000],
  ['emerald_oath', 'Emerald Oath', 99_000],
  ['ruby_flame', 'Ruby Flame', 160_000],
  ['amethyst_night', 'Amethyst Night', 280_000],
  ['eternal_diamond', 'Eternal Diamond', 520_000],
];

export const rings = ROWS.map(([key, name, coinCost], index) => ({
  _id: key,
  name,
  coinCost,
  iconUrl: `cp_couple/rings/${key}.webp`,
  animationAssetUrl: `cp_couple/rings_animated/${key}.webp`,
  sortOrder: index + 1,
})) satisfies CpRing[];

export interface GivenRing {
  id: string;
  ringId: string;
  senderId: string;
  receiverId: string;
  sentAt: number;
}

/** Rings that couples of the demo world have given each other. */
const EXCHANGED: [giver: string, receiver: string, ringId: string, days: number][] = [
  ['arjun.reddy', 'ananya_b', 'ruby_flame', 19],
  ['ananya_b', 'arjun.reddy', 'sapphire_tide', 14],
  ['harpreet', 'gurleen', 'rose_gold_vow', 30],
  ['omar', 'layla', 'eternal_diamond', 41],
];

export const givenRings = worldState((world) =>
  EXCHANGED.flatMap(([giver, receiver, ringId, days], index): GivenRing[] => {
    const [from, to] = [giver, receiver].map((name) =>
      findPerson(world, ({ username }) => username === name),
    );
    if (!from || !to) return [];
    const sentAt = world.now() - days * DAY_MS;
    return [{ id: `ring-gift-${index + 1}`, ringId, senderId: from.id, receiverId: to.id, sentAt }];
  }),
);

/** By user: the ring on the profile. In the demo world, one of the given rings is not shown. */
const shownRings = worldState(
  (world) =>
    new Map(
      givenRings(world)
        .filter(({ ringId }) => ringId !== 'sapphire_tide')
        .map(({ id, receiverId }) => [receiverId, id]),
    ),
);

export const shownRingOf = (world: World, userId: string) => {
  const id = shownRings(world).get(userId);
  const given = givenRings(world).find((candidate) => candidate.id === id);
  const ring = rings.find(({ _id }) => _id === given?.ringId);
  return given && ring ? { given, ring } : null;
};

/** Shows a ring on the user's profile, or none if `givenId` is null. Updates their couple's ring, too. */
export function showRing(world: World, userId: string, givenId: string | null): void {
  const isOwn = givenRings(world).some(
    ({ id, senderId, receiverId }) => id === givenId && [senderId, receiverId].includes(userId),
  );
  if (givenId === null) shownRings(world).delete(userId);
  else if (isOwn) shownRings(world).set(userId, givenId);
  else throw refuse(404, 'RING_NOT_FOUND', 'This ring is not yours.');
  const couple = coupleOf(world, userId);
  if (couple) wearRing(world, couple);
  showAnew(world, couple ? [couple.userIdA, couple.userIdB] : [userId]);
}

/** Gives the couple the ring that one of them shows on the profile, if it was a gift between the two. */
export function wearRing(world: World, couple: Couple): void {
  const both = [couple.userIdA, couple.userIdB];
  const shown = both
    .map((id) => shownRingOf(world, id))
    .find((ring) => ring && both.includes(ring.given.senderId) && both.includes(ring.given.receiverId));
  couple.ringAssetId = shown?.ring.iconUrl ?? null;
  couple.ringAnimationId = shown?.ring.animationAssetUrl ?? null;
}

/** Gives the couples of the demo world their rings and rewards. */
export function beginCouples(world: World): void {
  for (const couple of bonds(world)) {
    wearRing(world, couple);
    rewardCouple(world, couple, 0);
  }
}

/** The sender pays for the ring. Afterwards both can show it on their profiles. */
export function giveRing(world: World, sender: Person, receiver: Person, ringId: string): void {
  const ring = rings.find(({ _id }) => _id === ringId);
  if (!ring) throw refuse(404, 'RING_NOT_FOUND', 'This ring is no longer on sale.');
  if (!sender.friends.has(receiver.id) || areApart(sender, receiver))
    throw refuse(403, 'NOT_FRIENDS', 'Rings can only be given to friends.');
  pay(world, sender.id, 'superCoins', -ring.coinCost, 'cp_ring', ring.name);
  growCloser(world, sender, receiver, ring.coinCost);
  const given = givenRings(world);
  const id = `ring-gift-${given.length + 1}`;
  given.push({ id, ringId, senderId: sender.id, receiverId: receiver.id, sentAt: world.now() });
  // The first ring from one's partner is shown at once. All others have to be chosen.
  if (partnerOf(world, receiver.id) === sender.id && !shownRingOf(world, receiver.id))
    showRing(world, receiver.id, id);
  sendMessage(world, directChat(world, sender.id, receiver.id), sender, {
    type: 'ring',
    content: `💍 ${ring.name}`,
    ringId,
    ringName: ring.name,
    ringCost: ring.coinCost,
    ringIconUrl: ring.iconUrl,
    ringAnimationUrl: ring.animationAssetUrl,
  });
}
