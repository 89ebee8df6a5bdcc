// Close friends ("friends CP") and kin (chosen brothers, sisters, buddies): the places for them on a profile,
// invitations, and the answers from the chat.
import type { BondPartner, FriendCpSlot, KinBond, KinshipProfile, KinshipRole } from '@/shared/wire/social';
import { text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { ask, type BondRequest, expireRequests, requestTo, settle } from '../world/bond-requests';
import { xpBetween } from '../world/bonds';
import {
  becomeKin,
  befriendClosely,
  canUnlockKinPlace,
  friendIn,
  KIN_PLACE_PRICE,
  kinOf,
  kinPlacesOf,
  nextPlaceCost,
  PLACE_COSTS,
  partFriends,
  partKin,
  refuseBondedFriends,
  refuseFreshParting,
  refuseFullKin,
  unlockKinPlace,
} from '../world/close-friends';
import { notify } from '../world/notifications';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import type { World } from '../world/world';
import { eligibleFor, isHiddenFrom, summaryOf } from './couples';

const DAY_MS = 86_400_000;
const XP_PER_LEVEL = 100;
const MAX_LEVEL = 99;
const ROLES: KinshipRole[] = ['bestie', 'soulmate', 'brother', 'sister', 'buddy', 'friend'];

const daysSince = (world: World, since: number) => Math.max(1, Math.floor((world.now() - since) / DAY_MS));

/** Null if the viewer must not learn who is in the bond. */
function partnerFor(world: World, viewer: Person, ownerId: string, id: string): BondPartner | null {
  const partner = world.people.get(id);
  if (!partner || isHiddenFrom(viewer, partner)) return null;
  const intimacyLevel = Math.min(MAX_LEVEL, Math.floor(xpBetween(world, ownerId, id) / XP_PER_LEVEL));
  return { ...summaryOf(partner), id, intimacyLevel };
}

/** Throws unless the user has given this friend enough gifts for a bond. */
function eligibleTarget(world: World, user: Person, targetId: string): Person {
  if (!eligibleFor(world, user).some(({ userId }) => userId === targetId))
    throw refuse(403, 'NOT_ELIGIBLE', 'Gift 100,000 coins to this friend first.');
  return personById(world, targetId);
}

function tellBoth(world: World, { id: bondId, from, to }: BondRequest, type: string): void {
  world.pushToUser(from, { type, payload: { bondId, partnerId: to } });
  world.pushToUser(to, { type, payload: { bondId, partnerId: from } });
}

function tellAsker(world: World, { from }: BondRequest, user: Person, body: string): void {
  const title = `${user.displayName} said yes`;
  notify(world, from, { category: 'bond', title, body, deepLink: 'tavrio://profile/cp' }, user);
}

export const routes = [
  get('/social/cp/friends/:id', ({ world, user, params }): { slots: FriendCpSlot[] } => {
    if (isHiddenFrom(user, world.people.get(params.id))) return { slots: [] };
    return {
      slots: PLACE_COSTS.map((cost, slotIndex) => {
        const bond = friendIn(world, params.id, slotIndex);
        if (!bond) return { slotIndex, cost, status: cost > 0 ? 'locked' : 'unlocked_empty' };
        const partnerId = [...bond.places.keys()].find((id) => id !== params.id) ?? '';
        return {
          slotIndex,
          cost,
          status: 'occupied',
          bondId: bond.id,
          daysActive: daysSince(world, bond.since),
          partner: partnerFor(world, user, params.id, partnerId),
        };
      }),
    };
  }),

  post('/social/cp/friends/request', ({ world, user, body }) => {
    const target = eligibleTarget(world, user, text(body.targetId));
    refuseBondedFriends(world, user, target);
    refuseFreshParting(world, user, target);
    const price = nextPlaceCost(world, user);
    const words = 'Friends CP: will you be one of my closest friends? 💜';
    ask(world, user, target.id, { kind: 'friends', price }, words);
    const payload = { inviterId: user.id, inviterName: user.displayName };
    world.pushToUser(target.id, { type: 'FRIEND_CP_INVITE_RECEIVED', payload });
    return {};
  }),

  post('/social/cp/friends/confirm', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'friends');
    const inviter = personById(world, request.from);
    const cost = nextPlaceCost(world, inviter);
    if (request.kind === 'friends' && cost > request.price) {
      // Another bond has taken the cheaper place since. The inviter must not pay a price they haven't seen.
      expireRequests(world, (one) => one === request, user.id);
      const price = `${cost.toLocaleString('en-IN')} SC`;
      tellAsker(
        world,
        request,
        user,
        `But your free places are taken. Ask again: the next one costs ${price}.`,
      );
      throw refuse(
        404,
        'PRICE_CHANGED',
        `${inviter.displayName} has to ask again: the free places are taken.`,
      );
    }
    befriendClosely(world, inviter, user);
    settle(world, request, 'accepted');
    tellBoth(world, request, 'FRIEND_CP_BOND_FORMED');
    tellAsker(world, request, user, 'You are closest friends now.');
    return {};
  }),

  post('/social/cp/friends/decline', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'friends');
    settle(world, request, 'declined');
    world.pushToUser(request.from, { type: 'FRIEND_CP_INVITE_DECLINED', payload: { bondId: request.id } });
    return {};
  }),

  post('/social/cp/friends/dissolve', ({ world, user, body }) => {
    if (!partFriends(world, user, ({ id }) => id === body.bondId))
      throw refuse(404, 'BOND_NOT_FOUND', 'This bond has ended already.');
    return {};
  }),

  get('/social/kinship/eligible', ({ world, user }) => ({ items: eligibleFor(world, user) })),

  get('/social/kinship/:id', ({ world, user, params }): KinshipProfile => {
    if (isHiddenFrom(user, world.people.get(params.id))) return { bonds: [], freeSlots: 0, canUnlock: false };
    const all = kinOf(world, params.id);
    const unlockedSlots = kinPlacesOf(world, params.id);
    return {
      bonds: all.flatMap(({ id, role, members, since }, index): KinBond[] => {
        const partnerId = members.find((member) => member !== params.id) ?? '';
        const partner = partnerFor(world, user, params.id, partnerId);
        if (!partner) return [];
        const earlier = all.slice(0, index).filter((bond) => bond.role === role).length;
        return [{ bondId: id, role, roleNumber: earlier + 1, daysActive: daysSince(world, since), partner }];
      }),
      unlockedSlots,
      freeSlots: Math.max(0, unlockedSlots - all.length),
      unlockPriceSc: KIN_PLACE_PRICE,
      canUnlock: canUnlockKinPlace(world, params.id),
    };
  }),

  post('/social/kinship/request', ({ world, user, body }) => {
    const role = ROLES.find((known) => known === body.role);
    if (!role) throw refuse(400, 'INVALID_INPUT', 'Choose a role first.');
    const target = eligibleTarget(world, user, text(body.targetId));
    refuseFullKin(world, user);
    const name = role[0]!.toUpperCase() + role.slice(1);
    ask(world, user, target.id, { kind: 'kin', role }, `🤝 Will you be my ${name}?`);
    return {};
  }),

  post('/social/kinship/confirm', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'kin');
    if (request.kind === 'kin') becomeKin(world, personById(world, request.from), user, request.role);
    settle(world, request, 'accepted');
    tellBoth(world, request, 'KINSHIP_FORMED');
    tellAsker(world, request, user, 'You are kin now.');
    return {};
  }),

  post('/social/kinship/decline', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'kin');
    settle(world, request, 'declined');
    world.pushToUser(request.from, { type: 'KINSHIP_DECLINED', payload: { bondId: request.id } });
    return {};
  }),

  post('/social/kinship/slots/unlock', ({ world, user, body }) => ({
    unlockedKinshipSlots: unlockKinPlace(world, user, body.expectedSlots),
  })),

  post('/social/kinship/dissolve', ({ world, user, body }) => {
    if (!partKin(world, user, ({ id }) => id === body.bondId))
      throw refuse(404, 'BOND_NOT_FOUND', 'This bond has ended already.');
    return {};
  }),
];
