// The administrators' console: others have no access, and its changes apply to users at once.
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { routes } from './index';
import { FOR_GOOD_MINUTES } from './moderation';

/**
 * Each test below signs in to a world with a name of its own, so that bans, payments and pins from
 * one test don't change the figures that another one compares.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

type Caller = Awaited<ReturnType<typeof signedIn>>;
/** Signs in Meera, who is an administrator, and another user. */
const both = async (world: string, other = 'asha'): Promise<[Caller, Caller]> => [
  await signedIn(sandbox, 'meera', world),
  await signedIn(sandbox, other, world),
];
/**
 * Reads the balance through the person's own session, so it is the amount that the user sees and
 * not the one that the console reports.
 */
const goldOf = async (person: Caller) => (await person.call('GET', '/me/wallet')).body.goldCoins as number;

it('refuses all calls of users who are no administrators', async () => {
  const deepak = await signedIn(sandbox, 'deepak.c', 'closed');
  // The calls are taken from the route table, so a new console route is tested here without any
  // change to this test.
  const calls = routes.filter(({ path }) => path.startsWith('/admin/'));
  // Without this, a filter that finds nothing would let the test pass with no call made.
  expect(calls.length).toBeGreaterThan(60);
  const body = { enabled: false, reason: 'x' };
  // Placeholders become 'x', as in /admin/rooms/x/pin. Nothing has that ID, so an answer of 403
  // instead of 404 shows that the rights are checked before anything is looked up.
  const answers = await Promise.all(
    calls.map(({ method, path }) =>
      deepak.call(method, path.replaceAll(/:\w+/g, 'x'), method === 'GET' ? undefined : body),
    ),
  );
  // Comparing the list of routes, not a number, makes a failure name the routes that let Deepak
  // in.
  expect(calls.filter((_, index) => answers[index]?.status !== 403)).toEqual([]);
});

it('publishes an event, pays its winners once, and then locks its prizes', async () => {
  const [meera, asha] = await both('event');
  // Looks at the events as an ordinary user gets them. The result is undefined as long as the
  // event isn't offered.
  const running = async () =>
    (await asha.call('GET', '/events/active')).body.events.find(
      ({ title }: { title: string }) => title === 'Holi Fest',
    );
  const now = sandbox.world('event').now();
  const tier = { fromRank: 1, toRank: 1, goldCoins: 5_000, frameKey: 'frame_pink_roses', frameDays: 7 };
  const event = {
    title: 'Holi Fest',
    startsAt: new Date(now + 3_600_000).toISOString(),
    endsAt: new Date(now + 7_200_000).toISOString(),
    bannerUrl: null,
    rewards: { gifter: [tier], host: [] },
  };
  // An end equal to the start is refused, too, since the end has to be later.
  expect((await meera.call('POST', '/admin/events', { ...event, endsAt: event.startsAt })).status).toBe(400);
  await meera.call('POST', '/admin/events', event);
  const { id } = (await meera.call('GET', '/admin/events')).body.events[0];
  // A draft must be hidden in both ways: it isn't in the list, and its direct address gives 404.
  expect(await running()).toBeUndefined();
  expect((await asha.call('GET', `/events/${id}`)).status).toBe(404);
  // The event was to begin in an hour. startNow moves its start to the present, so it is active at
  // once and can be ended below.
  await meera.call('POST', `/admin/events/${id}/start`, { startNow: true });
  expect(await running()).toMatchObject({ id, phase: 'active' });

  const { top } = (await asha.call('GET', `/events/${id}`)).body.boards.gifter;
  const { userId } = top[0];
  const winner = sandbox.world('event').people.get(userId)!;
  const wealth = async () =>
    (await meera.call('GET', `/admin/users?q=${winner.username}`)).body[0].wallet.goldCoins;
  const before = await wealth();
  // Both calls are sent together, as with a double click. One ends the event and the other gets
  // 409. Sorting the two statuses makes it unimportant which call came first.
  const ends = await Promise.all([1, 2].map(() => meera.call('POST', `/admin/events/${id}/end`)));
  expect(ends.map(({ status }) => status).sort()).toEqual([204, 409]);
  // Rank 1 wins 5,000 gold. If both calls had paid, the difference would be 10,000.
  expect((await wealth()) - before).toBe(5_000);
  // Once the winners have been paid, only the title and the banner can be changed.
  await meera.call('PUT', `/admin/events/${id}`, { ...event, title: 'Holi', rewards: {} });
  const [locked] = (await meera.call('GET', '/admin/events')).body.events;
  expect(locked).toMatchObject({ title: 'Holi', locked: true, rewards: { gifter: [tier] } });
});

it('offers a custom gift to everybody, in the chosen order, until it is switched off', async () => {
  const [meera, dhruv] = await both('gift', 'dhruv_p');
  const offered = async () =>
    (await dhruv.call('GET', '/gifts?category=customization')).body.map(({ name }: { name: string }) => name);
  const gift = {
    name: 'Ravi Rocks',
    displayName: 'Ravi Rocks',
    profileId: 'RAVI01',
    coinCost: 250_000,
    isActive: true,
  };
  const whole = {
    ...gift,
    userId: dhruv.userId,
    animationAssetUrl: '/cdn/levels/level_up/level_up_lv100.mp4',
  };
  // The first body has neither a user nor a video. The second has both, but its video isn't an
  // address.
  for (const part of [{}, { userId: dhruv.userId, animationAssetUrl: 'not a video' }])
    expect((await meera.call('POST', '/admin/customization-gifts', { ...gift, ...part })).status).toBe(400);
  await meera.call('POST', '/admin/customization-gifts', whole);
  // New gifts go to the end of the list, so the reordering below has something to change.
  expect((await offered()).at(-1)).toBe('Ravi Rocks');
  const all = (await meera.call('GET', '/admin/customization-gifts')).body as { _id: string }[];
  // Numbers the reversed list from 1. With three gifts the newest, which was third, gets place 1,
  // and the oldest gets place 3.
  const order = all.toReversed().map(({ _id }, place) => ({ giftId: _id, sortOrder: place + 1 }));
  await meera.call('PATCH', '/admin/customization-gifts/reorder', { order });
  expect((await offered())[0]).toBe('Ravi Rocks');

  // The list was loaded before the reordering, and toReversed made a copy, so the new gift is
  // still its last entry.
  const giftId = all.at(-1)!._id;
  const asha = await signedIn(sandbox, 'asha', 'gift');
  const send = async () =>
    (await dhruv.call('POST', '/messages/gifts', { giftId, receiverId: asha.userId })).status;
  expect(await send()).toBe(200);
  // Hiding the gift isn't enough. Somebody who still has its ID from before must be unable to send
  // it, which is why both are checked.
  await meera.call('PATCH', `/admin/customization-gifts/${giftId}/toggle`, { isActive: false });
  expect(await send()).toBe(404);
  expect(await offered()).not.toContain('Ravi Rocks');
});

it('can stop a coin seller in three ways, and reverses a transfer', async () => {
  const [meera, mitali] = await both('merchant', 'mitali');
  const buyer = await signedIn(sandbox, 'asha', 'merchant');
  const [pack] = (await mitali.call('GET', '/merchant/packages')).body;
  const [{ displayId }] = (await meera.call('GET', `/admin/users?q=${mitali.userId}`)).body;
  // The console accepts any name or number that it shows for a seller. Each call uses the next one.
  const names = [displayId, 'mitali', 'mitali@example.com', mitali.userId.slice(-6).toUpperCase()];
  // Moves the first name to the end and uses the one that is then in front. The first call sends
  // 'mitali', the next one the email address, then the end of the ID, then the display ID, and so
  // on.
  const control = (name: string, body: object) => {
    names.push(names.shift());
    return meera.call('POST', `/admin/merchant/${name}`, { sellerId: names[0], ...body });
  };
  let count = 0;
  // Sells one package as the app does it: the preview gives a quote token, and the transfer has to
  // send it back. Each sale gets a key of its own, so that none is taken for a repetition of an
  // earlier one.
  const sell = async () => {
    const order = { targetUserId: buyer.userId, packId: pack.id };
    const { quoteToken } = (await mitali.call('POST', '/merchant/transfer-preview', order)).body;
    const whole = { ...order, quoteToken, idempotencyKey: `sale-${count++}` };
    return (await mitali.call('POST', '/merchant/transfer-package', whole)).body;
  };
  // In each row: the call, the body that stops sales, the body that allows them again, and the
  // code that a sale gets in between. A cap of null means no cap.
  const stops: [string, object, object, string][] = [
    ['kill-switch', { enabled: false }, { enabled: true }, 'TRANSFERS_DISABLED'],
    ['freeze', { frozen: true }, { frozen: false }, 'SELLER_FROZEN'],
    ['daily-cap', { dailyCapInr: 0.5 }, { dailyCapInr: null }, 'DAILY_CAP_EXCEEDED'],
  ];
  // Each stop is lifted before the next one is tried. Otherwise a sale could fail with the code of
  // an earlier stop.
  for (const [name, stop, go, code] of stops) {
    await control(name, stop);
    expect((await sell()).code).toBe(code);
    await control(name, go);
  }
  const audit = async () => (await control('reconcile', {})).body.mismatches.length;
  const before = await goldOf(mitali);
  const { transferId } = await sell();
  expect(await audit()).toBe(0);
  // Takes away all but 100 of the buyer's gold, as if the rest had been spent. From 1,600 it would
  // take 1,500.
  const spent = (await goldOf(buyer)) - 100;
  const adjust = { coins: -spent, idempotencyKey: 'k', reason: 'Leave only 100' };
  await meera.call('POST', `/admin/users/${buyer.userId}/wallet-adjustment`, adjust);
  // Only what the buyer still has can be taken back. For a package of 1,000 gold that would be
  // 100, with a shortfall of 900.
  const { clawedBack, shortfall } = (await control('reverse', { transferId })).body;
  expect([clawedBack.gold, shortfall.gold]).toEqual([100, pack.totalGold - 100]);
  expect((await control('reverse', { transferId })).status).toBe(409);
  // The sale cost the seller the whole package, and the reversal returned 100 of it. What she is
  // still missing equals the shortfall.
  expect(before - (await goldOf(mitali))).toBe(shortfall.gold);
  // The books must agree after a partial reversal as well as after a plain sale.
  expect(await audit()).toBe(0);
});

it('bans a phone for all accounts, and a user from all room chats', async () => {
  const [meera, asha] = await both('bans');
  const socket = await asha.socket('/ws/me');
  const ban = (deviceId: string) => meera.call('POST', '/admin/devices/ban', { deviceId, reason: 'Fraud' });
  // An administrator's own phone can't be banned. The call is refused before the ban that is meant
  // to work.
  expect((await ban('test-meera')).body.code).toBe('TARGET_IS_ADMIN');
  await ban('test-asha');
  expect((await socket.closed).code).toBe(4403);
  await expect(signedIn(sandbox, 'asha', 'bans')).rejects.toThrow('DEVICE_BANNED');
  const { bannedDevices } = (await meera.call('GET', '/admin/devices/banned')).body;
  expect(bannedDevices[0]).toMatchObject({ deviceId: 'test-asha', reason: 'Fraud' });
  await meera.call('POST', `/admin/devices/${bannedDevices[0]._id}/unban`);
  // Uses the session from before the ban. It works again once the phone is unbanned, without a new
  // sign-in.
  expect((await asha.call('GET', '/me')).status).toBe(200);

  const room = [...sandbox.world('bans').rooms.values()].find(({ ownerId }) => ownerId === asha.userId)!;
  const say = async () => (await asha.call('POST', `/rooms/${room.id}/chat`, { text: 'Hello' })).body.code;
  const listed = async (scope: string) =>
    (await meera.call('GET', `/admin/chat-bans?scope=${scope}`)).body.bans;
  // The length FOR_GOOD_MINUTES stands for a ban without end, which the list below shows as an
  // expiresAt of null. The user is given by name here and by ID when the ban is lifted.
  await meera.call('POST', '/admin/users/asha/chat-ban', { durationMinutes: FOR_GOOD_MINUTES });
  expect(await listed('room')).toEqual([]);
  expect(await listed('global')).toMatchObject([
    { userId: asha.userId, expiresAt: null, bannedBy: meera.userId },
  ]);
  expect(await say()).toBe('CHAT_BANNED');
  await meera.call('DELETE', `/admin/users/${asha.userId}/chat-ban`);
  expect(await say()).toBeUndefined();
});

it("bans on an official's request, which is decided only once, and unbans after an appeal", async () => {
  const [meera, deepak] = await both('requests', 'deepak.c');
  const [request] = (await meera.call('GET', '/admin/official-requests?status=pending')).body;
  const review = async (path: string, body: object) =>
    (await meera.call('POST', `${path}/review`, body)).status;
  const path = `/admin/official-requests/${request._id}`;
  expect(await review(path, { action: 'approve' })).toBe(204);
  // A request that was decided once can't be decided the other way afterwards.
  expect(await review(path, { action: 'reject' })).toBe(409);
  expect(sandbox.world('requests').people.get(request.targetUserId)?.banned).toBeTruthy();
  const [own] = (await deepak.call('GET', '/power-console/requests')).body.requests;
  expect(own.status).toBe('approved');
  // Exactly one entry shows that the approval was logged and that the refused second decision
  // added no other ban.
  const log = (await meera.call('GET', `/admin/audit-log?actorId=${meera.userId}&action=ban`)).body;
  expect(log).toMatchObject({ total: 1, entries: [{ action: 'ban', targetId: request.targetUserId }] });

  const [appeal] = (await meera.call('GET', '/admin/ban-appeals?status=pending')).body;
  await review(`/admin/ban-appeals/${appeal._id}`, { approve: true });
  expect(sandbox.world('requests').people.get(appeal.userId)?.banned).toBeNull();
});

it("pays agencies' hosts for past months only once", async () => {
  const [meera, ravi] = await both('settle', 'ravi');
  const settle = async () => (await meera.call('POST', '/admin/agency-targets/settle')).body;
  const diamonds = async () => (await ravi.call('GET', '/me/wallet')).body.superDiamonds;
  const before = await diamonds();
  const first = await settle();
  expect(first.paid).toBeGreaterThan(0);
  // Some months are settled without any payment, so the two numbers differ.
  expect(first.settled).toBeGreaterThan(first.paid);
  const after = await diamonds();
  expect(after).toBeGreaterThan(before);
  // A second run finds nothing left to settle. The balance is compared, too, in case the answer
  // and the wallet disagree.
  expect(await settle()).toEqual({ settled: 0, paid: 0 });
  expect(await diamonds()).toBe(after);
});

it('notifies the leader, too, when a family is disbanded', async () => {
  const [meera, asha] = await both('disband');
  const { body: clans } = await meera.call('GET', '/admin/clans');
  const own = (await asha.call('GET', '/clans/my')).body.clan;
  expect(clans.map(({ _id }: { _id: string }) => _id)).toContain(own._id);
  await meera.call('POST', `/admin/clans/${own._id}/disband`);
  // The newest notification comes first. Asha reads it herself, although Meera disbanded the
  // family.
  const [notice] = (await asha.call('GET', '/notifications')).body.items;
  expect(notice).toMatchObject({ title: own.name, body: 'The family was disbanded.' });
});

it('shows a pinned room first in Explore, and removes everybody from a closed one', async () => {
  const [meera, asha] = await both('rooms');
  const first = async () => (await asha.call('GET', '/discovery/rooms')).body.rooms[0].roomName;
  const quiet = [...sandbox.world('rooms').rooms.values()].find(({ name }) => name === 'Quiet Corner')!;
  await meera.call('PUT', `/admin/rooms/${quiet.id}/pin`, { rank: 1 });
  expect(await first()).toBe('Quiet Corner');
  // The socket puts Asha into the room, so there is somebody to remove when it closes.
  const socket = await asha.socket(`/ws/rooms/${quiet.id}`);
  await meera.call('POST', `/admin/rooms/${quiet.id}/force-close`);
  // Waits for the message before the occupants are counted, so the test also fails if people are
  // removed without being told.
  await socket.next('MODERATION_FORCE_DISCONNECT');
  expect(quiet.occupants.size).toBe(0);
  expect(await first()).not.toBe('Quiet Corner');
});
