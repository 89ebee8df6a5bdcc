/** @jest-environment node */
import type { ServerMessage } from '@/shared/wire/chat';
import type { CpBondStatus, FriendCpSlot, KinshipProfile, RingGift } from '@/shared/wire/social';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { formCouple } from '../world/bonds';
import { befriendClosely, partFriends } from '../world/close-friends';
import { walletOf } from '../world/wallets';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

async function begin(name: string) {
  const world = sandbox.world(name);
  const person = (username: string) => [...world.people.values()].find((one) => one.username === username)!;
  /** Signs somebody in on a phone, and returns the function that calls the server from it. */
  const phone = async (username: string) => (await signedIn(sandbox, username, name)).call;
  /** The id of the latest request in the chat with somebody. */
  const requestFrom = async (
    call: Awaited<ReturnType<typeof phone>>,
    sender: string,
    status = 'pending',
    kind = 'cp_request',
  ) => {
    const { body: messages } = await call<ServerMessage[]>('GET', `/messages/${person(sender).id}`);
    return messages.findLast(({ type, requestStatus }) => type === kind && requestStatus === status)?.bondId;
  };
  return { world, person, phone, requestFrom };
}

it('joins two people as a couple, shows the ring that one of them wears, and parts them for a fee', async () => {
  const { world, person, phone, requestFrom } = await begin('couple');
  const [asha, ravi] = [await phone('asha'), await phone('ravi')];
  const [ashaId, raviId] = [person('asha').id, person('ravi').id];
  const coupleOf = async (id: string) => (await ravi<CpBondStatus>('GET', `/social/cp/profile/${id}`)).body;

  expect((await asha('POST', '/cp/requests', { targetId: person('ananya_b').id })).body.code).toBe(
    'ALREADY_CP',
  );
  expect((await asha('POST', '/cp/requests', { targetId: raviId })).status).toBe(200);
  expect((await asha('POST', '/cp/requests', { targetId: raviId })).body.code).toBe('ALREADY_REQUESTED');
  const bondId = await requestFrom(ravi, 'asha');
  expect((await asha('POST', '/social/cp/confirm', { bondId })).status).toBe(404);
  expect((await ravi('POST', '/social/cp/confirm', { bondId })).status).toBe(200);
  expect(await coupleOf(ashaId)).toMatchObject({
    hasCp: true,
    partner: { userId: raviId },
    linkRingAssetId: null,
  });

  await asha('POST', '/cp/rings/send', { ringId: 'silver_promise', targetId: raviId });
  expect((await coupleOf(raviId)).showcasedRing).toMatchObject({ ringName: 'Silver Promise' });
  await ravi('POST', '/cp/showcase/select', { ringGiftId: null });
  expect((await coupleOf(raviId)).linkRingAssetId).toBeNull();
  const { body: chat } = await ravi<ServerMessage[]>('GET', `/messages/${ashaId}`);
  expect(chat.at(-1)).toMatchObject({ type: 'ring', ringName: 'Silver Promise', ringCost: 5_000 });
  const { body: rings } = await ravi<RingGift[]>('GET', `/cp/showcase/${ashaId}`);
  expect(
    (await phone('meera').then((meera) => meera('POST', '/cp/showcase/select', { ringGiftId: rings[0]?.id })))
      .status,
  ).toBe(404);
  await ravi('POST', '/cp/showcase/select', { ringGiftId: rings[0]?.id });
  for (const id of [ashaId, raviId])
    expect((await coupleOf(id)).linkRingAssetId).toBe('cp_couple/rings/silver_promise.webp');

  const gold = walletOf(world, ashaId).goldCoins;
  await asha('POST', '/cp/unbind/pay');
  expect(walletOf(world, ashaId).goldCoins).toBe(gold - 1_000_000);
  expect((await coupleOf(raviId)).hasCp).toBe(false);
});

it('keeps a new couple when an old request to part is accepted, and shows how each request was settled', async () => {
  const { world, person, phone, requestFrom } = await begin('parting');
  const [asha, ravi, meera] = [await phone('asha'), await phone('ravi'), await phone('meera')];
  const [ashaId, raviId, meeraId] = ['asha', 'ravi', 'meera'].map((name) => person(name).id) as [
    string,
    string,
    string,
  ];
  const push = jest.spyOn(world, 'pushToUser');
  const partingRequestId = (status: string) => requestFrom(ravi, 'asha', status, 'cp_break_request');
  formCouple(world, ashaId, raviId);

  await asha('POST', '/cp/unbind/request');
  // In the chat, the ids of requests to part begin with "break:".
  const first = await partingRequestId('pending');
  await ravi('POST', '/cp/unbind/respond', { bondId: first?.replace('break:', ''), accept: false });
  expect(push).toHaveBeenCalledWith(ashaId, { type: 'CP_REQUEST_DECLINED', payload: { bondId: first } });

  await asha('POST', '/cp/unbind/request');
  const bondId = (await partingRequestId('pending'))?.replace('break:', '');
  await asha('POST', '/cp/unbind/pay');
  expect(push).toHaveBeenCalledWith(ashaId, { type: 'CP_BOND_BROKEN', payload: { bondId } });
  // Paying has ended the couple without an answer, so the request counts as accepted.
  expect(await partingRequestId('accepted')).toBe(`break:${bondId}`);

  formCouple(world, raviId, meeraId);
  expect((await ravi('POST', '/cp/unbind/respond', { bondId, accept: true })).status).toBe(404);
  expect((await meera<CpBondStatus>('GET', `/social/cp/profile/${raviId}`)).body.hasCp).toBe(true);
});

it('fills a place for close friends, and sells a place for kin once', async () => {
  const { person, phone, requestFrom } = await begin('friends');
  const [asha, ravi] = [await phone('asha'), await phone('ravi')];
  const ashaId = person('asha').id;
  await asha('POST', '/social/cp/friends/request', { targetId: person('ravi').id });
  const bondId = await requestFrom(ravi, 'asha');
  expect((await ravi('POST', '/social/cp/friends/confirm', { bondId })).status).toBe(200);
  const { body } = await asha<{ slots: FriendCpSlot[] }>('GET', `/social/cp/friends/${ashaId}`);
  expect(body.slots.map(({ status }) => status)).toEqual([
    'occupied',
    'occupied',
    'unlocked_empty',
    'locked',
    'locked',
    'locked',
  ]);

  // Becoming kin takes none of these places, and costs nothing.
  await asha('POST', '/social/kinship/request', { targetId: person('ravi').id, role: 'brother' });
  const kinId = await requestFrom(ravi, 'asha');
  expect((await ravi('POST', '/social/cp/friends/confirm', { bondId: kinId })).status).toBe(404);
  expect((await ravi('POST', '/social/kinship/confirm', { bondId: kinId })).status).toBe(200);
  const { body: places } = await ravi<{ slots: FriendCpSlot[] }>(
    'GET',
    `/social/cp/friends/${person('ravi').id}`,
  );
  expect(places.slots.filter(({ status }) => status === 'occupied')).toHaveLength(1);

  const unlock = () => asha('POST', '/social/kinship/slots/unlock', { expectedSlots: 3 });
  const answers = await Promise.all([unlock(), unlock()]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
  const { body: kin } = await asha<KinshipProfile>('GET', `/social/kinship/${ashaId}`);
  expect(kin).toMatchObject({ unlockedSlots: 4, freeSlots: 1 });
});

it('makes close friends who parted wait a day, except after a block', async () => {
  const { world, person, phone } = await begin('parted');
  const [asha, ravi] = [await phone('asha'), await phone('ravi')];
  const [ashaId, raviId] = [person('asha').id, person('ravi').id];
  const ask = async () =>
    (await asha('POST', '/social/cp/friends/request', { targetId: raviId })).body.code ?? 'sent';
  befriendClosely(world, person('asha'), person('ravi'));
  partFriends(world, person('asha'), ({ places }) => places.has(raviId));
  expect(await ask()).toBe('BOND_COOLDOWN');

  await asha('POST', `/me/blocked/${raviId}`);
  await asha('DELETE', `/me/blocked/${raviId}`);
  await asha('POST', `/follows/${raviId}`);
  await ravi('POST', `/follows/${ashaId}`);
  expect(await ask()).toBe('sent');
});

it('charges the inviter no more than the price shown, however many people accept', async () => {
  const { world, person, phone } = await begin('price');
  const asha = await phone('asha');
  const coins = () => walletOf(world, person('asha').id).superCoins;
  const before = coins();
  const { body } = await asha<{ items: { userId: string; username: string }[] }>(
    'GET',
    '/social/cp/eligible?kind=friends',
  );
  const guests = body.items.slice(0, 3);
  const invite = ({ userId }: { userId: string }) =>
    asha('POST', '/social/cp/friends/request', { targetId: userId });
  const agree = async ({ username }: { username: string }) => {
    const call = await phone(username);
    const { body: said } = await call<ServerMessage[]>('GET', `/messages/${person('asha').id}`);
    const card = said.findLast(({ requestStatus }) => requestStatus === 'pending');
    return (await call('POST', '/social/cp/friends/confirm', { bondId: card?.bondId })).status;
  };
  // Asha has only two free places for the three people she invites.
  for (const guest of guests) expect((await invite(guest)).status).toBe(200);
  const answers: number[] = [];
  for (const guest of guests) answers.push(await agree(guest));
  expect([answers, coins()]).toEqual([[200, 200, 404], before]);

  // A new request has the price of the next place.
  expect((await invite(guests[2]!)).status).toBe(200);
  expect([await agree(guests[2]!), coins()]).toEqual([200, before - 2_000]);
});

it('reveals nothing about an anonymous person', async () => {
  const { person, phone } = await begin('unseen');
  const ananya = person('ananya_b');
  ananya.isAnonymous = true;
  const ravi = await phone('ravi');
  const paths = [
    `/users/${ananya.id}`,
    ...['badges', 'avatar-stage', 'gift-wall', 'gift-wall/summary'].map(
      (what) => `/users/${ananya.id}/${what}`,
    ),
    ...['cp/profile', 'kinship', 'cp/friends', 'intimacy/with'].map((what) => `/social/${what}/${ananya.id}`),
    `/cp/showcase?ownerId=${ananya.id}`,
    // Pages of people with a bond to her must not show her either.
    ...['cp/profile', 'kinship', 'cp/friends'].map((what) => `/social/${what}/${person('arjun.reddy').id}`),
    `/social/kinship/${person('asha').id}`,
    `/cp/showcase?ownerId=${person('arjun.reddy').id}`,
  ];
  // Names and pictures of hers, her family, and the ring that she has got.
  const secrets = [
    ananya.displayName,
    ananya.username,
    ananya.avatarUrl!,
    ananya.avatarFrame ?? ananya.username,
    'Sunset Parivaar',
    'Ruby Flame',
  ];
  const { body } = await ravi('POST', '/users/batch', { ids: [ananya.id] });
  const answers = [body, ...(await Promise.all(paths.map(async (path) => (await ravi('GET', path)).body)))];
  for (const secret of secrets) expect(JSON.stringify(answers)).not.toContain(secret);
});
