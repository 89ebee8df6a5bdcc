// Bonds besides couples: up to six close friends, and kin with roles.
import type { KinshipRole } from '@/shared/wire/social';
import { refuse } from '../http/refusal';
import { bondEnded, notify } from './notifications';
import { STAYS, whenParting } from './partings';
import { findPerson } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { pay, walletOf } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/** What each place for a close friend costs, in super coins. It is paid for every new bond in that place. */
export const PLACE_COSTS = [0, 0, 0, 2_000, 8_000, 16_000];
const FIRST_KIN_PLACES = 3;
const MAX_KIN_PLACES = 12;
/** This price is low enough for people of the demo world. */
export const KIN_PLACE_PRICE = 10_000;

interface FriendBond {
  id: string;
  /** By user: the place that the bond takes. */
  places: Map<string, number>;
  since: number;
}

interface KinBond {
  id: string;
  role: KinshipRole;
  members: [string, string];
  since: number;
}

const byName = (world: World, name: string) => findPerson(world, ({ username }) => username === name)?.id;

/** The pairs that exist when the demo world begins. */
function pairsOfDemo<Extra>(world: World, rows: [one: string, other: string, days: number, extra: Extra][]) {
  return rows.flatMap(([one, other, days, extra]) => {
    const [a, b] = [byName(world, one), byName(world, other)];
    if (!a || !b) return [];
    return [{ a, b, extra, id: stableId(`bond:${one}:${other}`), since: world.now() - days * DAY_MS }];
  });
}

export const friendBonds = worldState((world): FriendBond[] =>
  // The last number is the place that the bond takes for the first person.
  pairsOfDemo(world, [
    ['asha', 'gurleen', 64, 0],
    ['ananya_b', 'kavya', 31, 0],
    ['ananya_b', 'sanjay.m', 12, 1],
  ]).map(({ a, b, extra, ...bond }) => ({
    ...bond,
    places: new Map([
      [a, extra],
      [b, 0],
    ]),
  })),
);

const kinBonds = worldState((world): KinBond[] =>
  pairsOfDemo<KinshipRole>(world, [
    ['asha', 'ananya_b', 128, 'bestie'],
    ['asha', 'arjun.reddy', 45, 'brother'],
    ['ananya_b', 'gurleen', 77, 'sister'],
    ['ravi', 'sanjay.m', 9, 'buddy'],
  ]).map(({ a, b, extra, ...bond }) => ({ ...bond, role: extra, members: [a, b] })),
);

const kinPlaces = worldState(() => new Map<string, number>());
export const kinPlacesOf = (world: World, userId: string) => kinPlaces(world).get(userId) ?? FIRST_KIN_PLACES;
export const canUnlockKinPlace = (world: World, userId: string) =>
  kinPlacesOf(world, userId) < MAX_KIN_PLACES;

export const kinOf = (world: World, userId: string) =>
  kinBonds(world).filter(({ members }) => members.includes(userId));

const friendBondsOf = (world: World, userId: string) =>
  friendBonds(world).filter(({ places }) => places.has(userId));

export const friendIn = (world: World, userId: string, place: number) =>
  friendBondsOf(world, userId).find(({ places }) => places.get(userId) === place);

/** The cheapest free place; throws if all are taken. */
function freePlace(world: World, { id, displayName }: Person): number {
  const place = PLACE_COSTS.findIndex((_, index) => !friendIn(world, id, index));
  if (place < 0) throw refuse(409, 'NO_FREE_SLOT', `${displayName} has six closest friends already.`);
  return place;
}

export const nextPlaceCost = (world: World, person: Person): number =>
  PLACE_COSTS[freePlace(world, person)] ?? 0;

export function refuseBondedFriends(world: World, one: Person, other: Person): void {
  if (friendBondsOf(world, one.id).some(({ places }) => places.has(other.id)))
    throw refuse(409, 'ALREADY_BONDED', `${other.displayName} is among your closest friends already.`);
}

/** Makes two people close friends. Each pays for their own place. */
export function befriendClosely(world: World, inviter: Person, guest: Person): void {
  refuseBondedFriends(world, guest, inviter);
  const places = [inviter, guest].map((person) => ({ person, place: freePlace(world, person) }));
  for (const { person, place } of places) {
    const cost = PLACE_COSTS[place] ?? 0;
    if (walletOf(world, person.id).superCoins >= cost) continue;
    if (person === guest) throw refuse(402, 'INSUFFICIENT_SUPER_COINS', `Your next place costs ${cost} SC.`);
    const payload = { partnerName: guest.displayName, cost };
    world.pushToUser(inviter.id, { type: 'FRIEND_CP_INVITER_NEEDS_SC', payload });
    throw refuse(409, 'INVITER_NEEDS_SC', `${inviter.displayName} needs more super coins for this bond.`);
  }
  for (const { person, place } of places) {
    const cost = PLACE_COSTS[place] ?? 0;
    if (cost > 0) pay(world, person.id, 'superCoins', -cost, 'friend_cp_slot', `Slot ${place + 1}`);
  }
  friendBonds(world).push({
    id: stableId(`friends:${inviter.id}:${guest.id}:${world.now()}`),
    places: new Map(places.map(({ person, place }) => [person.id, place])),
    since: world.now(),
  });
}

export function refuseFullKin(world: World, { id, displayName }: Person): void {
  if (kinOf(world, id).length >= kinPlacesOf(world, id))
    throw refuse(409, 'NO_FREE_SLOT', `${displayName} has no free place for another bond.`);
}

export function becomeKin(world: World, inviter: Person, guest: Person, role: KinshipRole): void {
  for (const person of [inviter, guest]) refuseFullKin(world, person);
  const id = stableId(`kin:${inviter.id}:${guest.id}:${role}:${world.now()}`);
  kinBonds(world).push({ id, role, members: [inviter.id, guest.id], since: world.now() });
}

/** Buys a place. `expected` is the number that the user saw, so that two taps buy only one. */
export function unlockKinPlace(world: World, { id }: Person, expected: unknown): number {
  const places = kinPlacesOf(world, id);
  if (expected !== places) throw refuse(409, 'SLOTS_CHANGED', 'Your places have changed. Look again.');
  if (!canUnlockKinPlace(world, id)) throw refuse(409, 'MAX_SLOTS', 'You have every place there is.');
  pay(world, id, 'superCoins', -KIN_PLACE_PRICE, 'kinship_slot', 'Kinship slot');
  kinPlaces(world).set(id, places + 1);
  return places + 1;
}

/** By pair: when they ended their last bond as close friends. */
const partedAt = worldState(() => new Map<string, number>());
const pairOf = (one: string, other: string) => [one, other].sort().join(':');

/** Close friends who parted have to wait a day before they can bond again. */
export function refuseFreshParting(world: World, one: Person, other: Person): void {
  if ((partedAt(world).get(pairOf(one.id, other.id)) ?? Number.NEGATIVE_INFINITY) + DAY_MS > world.now())
    throw refuse(409, 'BOND_COOLDOWN', 'You two parted a short while ago. Try again tomorrow.');
}

/** Updates both people's screens, and notifies the one who did not end the bond. */
function tellEnd(
  world: World,
  both: string[],
  type: string,
  name: string,
  by: Person,
  isAccountDeleted: boolean,
) {
  for (const id of both) {
    world.pushToUser(id, { type, payload: {} });
    const doer = isAccountDeleted ? undefined : by;
    if (id !== by.id) notify(world, id, bondEnded(name, doer), doer);
  }
}

/** Ends the bonds of `by` that `isMeant` picks; false if there were none. */
export function partFriends(
  world: World,
  by: Person,
  isMeant: (bond: FriendBond) => boolean,
  isAccountDeleted = false,
): boolean {
  const all = friendBonds(world);
  const ending = friendBondsOf(world, by.id).filter(isMeant);
  for (const bond of ending) {
    all.splice(all.indexOf(bond), 1);
    const [one = '', other = ''] = bond.places.keys();
    partedAt(world).set(pairOf(one, other), world.now());
    tellEnd(world, [one, other], 'FRIEND_CP_DISSOLVED', 'Your Friends CP', by, isAccountDeleted);
  }
  return ending.length > 0;
}

export function partKin(
  world: World,
  by: Person,
  isMeant: (bond: KinBond) => boolean,
  isAccountDeleted = false,
): boolean {
  const all = kinBonds(world);
  const ending = kinOf(world, by.id).filter(isMeant);
  for (const bond of ending) {
    all.splice(all.indexOf(bond), 1);
    tellEnd(world, bond.members, 'KINSHIP_ENDED', 'Your kinship', by, isAccountDeleted);
  }
  return ending.length > 0;
}

whenParting('closest friends and kin', {
  blocked(world, by, { id }) {
    partFriends(world, by, ({ places }) => places.has(id));
    partKin(world, by, ({ members }) => members.includes(id));
    // After a block, nobody has to wait.
    partedAt(world).delete(pairOf(by.id, id));
  },
  putOut: STAYS,
  banned: STAYS,
  deleted(world, person) {
    const isAccountDeleted = true;
    partFriends(world, person, () => true, isAccountDeleted);
    partKin(world, person, () => true, isAccountDeleted);
  },
  ended: STAYS,
});
