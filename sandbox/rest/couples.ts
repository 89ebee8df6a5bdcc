// Couples ("CP"): who can be asked, what others see, their rings, and how a couple ends. Some calls are missing because
// no screen uses them: /cp/propose, /social/cp/perks and /cp/wedding/start.
import { COUPLE_REWARDS } from '@/shared/couple-rewards';
import type {
  CpBondStatus,
  CpParting,
  CpPerk,
  EligiblePerson,
  IntimacyEntry,
  RingGift,
} from '@/shared/wire/social';
import { flag, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { shownTo } from '../world/anonymity';
import { ask, canAnswer, openRequest, requestTo, settle } from '../world/bond-requests';
import {
  type Couple,
  coinsGiven,
  coupleOf,
  endCouple,
  formCouple,
  partnerOf,
  progressOf,
  xpBetween,
} from '../world/bonds';
import { givenRings, rings, shownRingOf, showRing, wearRing } from '../world/couple-rings';
import { giftById } from '../world/gift-catalogue';
import { notify } from '../world/notifications';
import { areApart } from '../world/people';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { pay } from '../world/wallets';
import { showAnew } from '../world/wardrobe';
import type { World } from '../world/world';

const MIN_XP = 100;
const MIN_COINS = 100_000;
const PARTING_FEE = 1_000_000;
const XP_PER_LEVEL = 100;

/** Pictures for rewards that have no cosmetic of their own. */
const PICTURES: Record<string, { kind: string; id: string }> = {
  cp_link: { kind: 'link', id: 'cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4' },
  cp_emojis: { kind: 'emoji', id: 'emojis/cp/love-birds' },
};

const PERKS = COUPLE_REWARDS.map(
  ({ level, title, description, perk, gives = [], gifts = [] }): CpPerk => ({
    level,
    title,
    description,
    perks: [perk],
    previews: [
      ...[PICTURES[perk] ?? []].flat(),
      ...gives.flatMap(({ category, key }) => (category === 'frame' ? { kind: category, id: key } : [])),
      ...gifts.map((id) => ({ kind: 'gift', id: giftById(id)?.iconUrl ?? '' })),
    ],
  }),
);

/** The fields of a person in lists. */
export const summaryOf = ({ id, username, displayName, avatarUrl, avatarFrame }: Person) => ({
  userId: id,
  username,
  displayName,
  avatarUrl,
  avatarFrame,
});

/** True if the person is anonymous. Others must not see their bonds. */
export const isHiddenFrom = (viewer: Person, person?: Person) => !!person?.isAnonymous && person !== viewer;

/** Friends to whom the user has given enough gifts for a bond, the highest sum first. */
export const eligibleFor = (world: World, user: Person): EligiblePerson[] =>
  [...user.friends]
    .map((id) => personById(world, id))
    .filter((friend) => !friend.isAnonymous && !areApart(friend, user))
    .map((friend) => ({ ...summaryOf(friend), giftedCoins: coinsGiven(world, user.id, friend.id) }))
    .filter(({ giftedCoins }) => giftedCoins >= MIN_COINS)
    .sort((a, b) => b.giftedCoins - a.giftedCoins);

function intimacyOf(world: World, user: Person, other: Person): IntimacyEntry {
  const xp = xpBetween(world, user.id, other.id);
  const isCp = partnerOf(world, user.id) === other.id;
  const isPendingOutgoing = !!openRequest(world, user.id, other.id, 'couple');
  const isPending = isPendingOutgoing || !!openRequest(world, other.id, user.id, 'couple');
  const areFree = !coupleOf(world, user.id) && !coupleOf(world, other.id);
  const { userId, ...person } = summaryOf(shownTo(other, user));
  return {
    ...person,
    friendId: userId,
    userId,
    intimacyXp: xp,
    friendshipLevel: Math.floor(xp / XP_PER_LEVEL),
    progressXp: xp % XP_PER_LEVEL,
    canRequestCp: areFree && !isPending && xp >= MIN_XP,
    isPending,
    isPendingOutgoing,
    hasActiveCpWithUser: isCp,
    isCp,
  };
}

function ownCouple(world: World, user: Person): Couple {
  const couple = coupleOf(world, user.id);
  if (!couple) throw refuse(409, 'NO_CP', 'You have no couple partner.');
  return couple;
}

function refuseTaken(world: World, ...people: Person[]): void {
  const taken = people.find(({ id }) => coupleOf(world, id));
  if (taken) throw refuse(409, 'ALREADY_CP', `${taken.displayName} has a couple partner already.`);
}

export const routes = [
  get('/social/cp/profile/:id', ({ world, user, params }): CpBondStatus => {
    const person = world.people.get(params.id);
    const shown = isHiddenFrom(user, person) ? null : shownRingOf(world, params.id);
    const showcasedRing = shown && {
      ringName: shown.ring.name,
      iconUrl: shown.ring.iconUrl,
      animationAssetUrl: shown.ring.animationAssetUrl,
    };
    const couple = coupleOf(world, params.id);
    const partner = world.people.get(partnerOf(world, params.id) ?? '');
    if (!couple || !partner || isHiddenFrom(user, person) || isHiddenFrom(user, partner))
      return { hasCp: false, partner: null, cpLevel: 0, showcasedRing };
    const xp = xpBetween(world, params.id, partner.id);
    return {
      hasCp: true,
      partner: { ...summaryOf(partner), id: partner.id },
      cpLevel: couple.level,
      intimacyXp: xp,
      ...progressOf(xp),
      confirmedAt: new Date(couple.since).toISOString(),
      linkRingAssetId: couple.ringAssetId,
      linkRingAnimationId: couple.ringAnimationId,
      showcasedRing,
      perks: PERKS,
    };
  }),

  get('/social/intimacy/list', ({ world, user }) =>
    [...user.friends]
      .map((id) => personById(world, id))
      .filter((friend) => !friend.isAnonymous && !areApart(friend, user))
      .map((friend) => intimacyOf(world, user, friend)),
  ),

  get('/social/intimacy/with/:id', ({ world, user, params }) => {
    const other = personById(world, params.id);
    return { item: isHiddenFrom(user, other) ? null : intimacyOf(world, user, other) };
  }),

  get('/social/cp/eligible', ({ world, user, query }) => ({
    items: eligibleFor(world, user).filter(({ userId }) =>
      query.kind === 'cp' ? !coupleOf(world, userId) : partnerOf(world, user.id) !== userId,
    ),
  })),

  post('/cp/requests', ({ world, user, body }) => {
    const target = personById(world, text(body.targetId));
    refuseTaken(world, user, target);
    if (xpBetween(world, user.id, target.id) < MIN_XP)
      throw refuse(403, 'NOT_CLOSE_ENOUGH', 'Send each other some more gifts first.');
    ask(world, user, target.id, { kind: 'couple' }, 'Would you like to bind as CP with me? 💕');
    return {};
  }),

  post('/social/cp/confirm', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'couple');
    const asker = personById(world, request.from);
    refuseTaken(world, asker, user);
    settle(world, request, 'accepted');
    wearRing(world, formCouple(world, asker.id, user.id));
    for (const [id, partnerId] of [
      [asker.id, user.id],
      [user.id, asker.id],
    ] as const)
      world.pushToUser(id, { type: 'CP_BOND_FORMED', payload: { bondId: request.id, partnerId } });
    const payload = { accepted: true, fromName: user.displayName };
    notify(world, asker.id, { category: 'cp_proposal', payload, deepLink: 'tavrio://profile/cp' }, user);
    showAnew(world, [asker.id, user.id]);
    return {};
  }),

  post('/social/cp/decline', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'couple');
    settle(world, request, 'declined');
    world.pushToUser(request.from, { type: 'CP_REQUEST_DECLINED', payload: { bondId: request.id } });
    return {};
  }),

  post('/cp/unbind/request', ({ world, user }): CpParting => {
    const couple = ownCouple(world, user);
    const partner = personById(world, partnerOf(world, user.id)!);
    // The partner's consent isn't needed after they have blocked the user, or while they are banned for long.
    const hasEnded = !canAnswer(world, partner, user);
    if (hasEnded) endCouple(world, couple, user);
    else ask(world, user, partner.id, { kind: 'parting' }, 'Request to end CP');
    return { hasEnded };
  }),

  post('/cp/unbind/respond', ({ world, user, body }) => {
    const request = requestTo(world, user, text(body.bondId), 'parting');
    if (flag(body.accept)) {
      const couple = ownCouple(world, user);
      if (partnerOf(world, user.id) !== request.from)
        throw refuse(409, 'NO_CP', 'You are no couple any more.');
      endCouple(world, couple, user);
      return {};
    }
    settle(world, request, 'declined');
    const bondId = `break:${request.id}`;
    world.pushToUser(request.from, { type: 'CP_REQUEST_DECLINED', payload: { bondId } });
    return {};
  }),

  post('/cp/unbind/pay', ({ world, user }) => {
    const couple = ownCouple(world, user);
    if (canAnswer(world, personById(world, partnerOf(world, user.id)!), user))
      pay(world, user.id, 'goldCoins', -PARTING_FEE, 'cp_unbind', 'CP partnership');
    endCouple(world, couple, user);
    return {};
  }),

  ...(['/cp/showcase', '/cp/showcase/:partnerId'] as const).map((path) =>
    get(path, ({ world, user, params, query }): RingGift[] => {
      const ownerId = query.ownerId || user.id;
      const { partnerId } = params as { partnerId?: string };
      if (isHiddenFrom(user, world.people.get(ownerId))) return [];
      return givenRings(world)
        .filter(({ senderId, receiverId }) => {
          const other = senderId === ownerId ? receiverId : senderId;
          const isOwn = [senderId, receiverId].includes(ownerId);
          return isOwn && (!partnerId || other === partnerId) && !isHiddenFrom(user, world.people.get(other));
        })
        .flatMap(({ id, ringId, senderId, receiverId, sentAt }) => {
          const ring = rings.find(({ _id }) => _id === ringId);
          if (!ring) return [];
          return {
            id,
            senderId,
            receiverId,
            ringName: ring.name,
            iconUrl: ring.iconUrl,
            ringCost: ring.coinCost,
            sentAt: new Date(sentAt).toISOString(),
            isShowcased: shownRingOf(world, ownerId)?.given.id === id,
          };
        })
        .reverse();
    }),
  ),

  post('/cp/showcase/select', ({ world, user, body }) => {
    showRing(world, user.id, text(body.ringGiftId) || null);
    return {};
  }),
];
