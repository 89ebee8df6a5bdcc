// The staff's consoles: the rights of each tier, and the effects of bans.
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const DAY_MS = 86_400_000;

// The status codes for requesting a ban, muting, banning, and opening the console for a country.
it.each([
  ['an ordinary user', 'ravi', [403, 403, 403, 403]],
  ['a trial official', 'rohan.d', [403, 403, 403, 403]],
  ['an organizer', 'nandini', [403, 403, 403, 403]],
  ['a helper', 'manoj.y', [200, 403, 403, 403]],
  ['a BD', 'naveen', [200, 403, 403, 403]],
  ['a supervisor', 'deepak.c', [200, 200, 200, 200]],
  ['a manager', 'vikram_s', [200, 200, 200, 200]],
  ['an administrator', 'meera', [200, 200, 200, 200]],
])('answers the calls of %s (%s) with %j', async (_role, name, statuses) => {
  const world = `tier-${name.replace(/[^a-z]/g, '')}`;
  const official = await signedIn(sandbox, name, world);
  const target = (await signedIn(sandbox, 'imran_k', world)).userId;
  const body = { targetUserId: target, reason: 'Loud music', durationDays: 1, durationMinutes: 1_440 };
  const answers = [
    await official.call('POST', '/moderation/ban-requests', body),
    await official.call('POST', '/moderation/temp-mute', body),
    await official.call('POST', '/moderation/temp-ban', body),
    await official.call('GET', '/power-console/meta'),
  ];
  expect(answers.map(({ status }) => status)).toEqual(statuses);
});

it('removes a banned person at once, records the ban, and admits them again when it ends', async () => {
  const [deepak, ravi] = [await signedIn(sandbox, 'deepak.c', 'day'), await signedIn(sandbox, 'ravi', 'day')];
  const socket = await ravi.socket('/ws/me');
  const ban = { banType: 'temporary', reason: 'Insults', durationDays: 1 };
  const answer = await deepak.call('POST', `/power-console/users/${ravi.userId}/ban`, ban);
  expect(answer.body).toMatchObject({ remainingToday: 4 });
  expect((await socket.closed).code).toBe(4403);
  expect((await ravi.call('GET', '/me')).body.code).toBe('ACCOUNT_BANNED');
  const { body: lookup } = await deepak.call('GET', '/moderation/users/lookup?q=ravi');
  expect(lookup.banStatus).toMatchObject({ isBanned: true, banType: 'temporary' });
  const { body: record } = await deepak.call('GET', `/moderation/users/${ravi.userId}/warnings`);
  expect(record[0].reason).toBe('Banned for 1 day · Insults');

  const { clock } = sandbox.world('day');
  clock.set(clock.now() + DAY_MS + 1_000);
  expect((await ravi.call('GET', '/me')).status).toBe(200);
});

it('keeps the longest of several bans until it ends', async () => {
  const [meera, deepak, ravi] = [
    await signedIn(sandbox, 'meera', 'second'),
    await signedIn(sandbox, 'deepak.c', 'second'),
    await signedIn(sandbox, 'ravi', 'second'),
  ];
  const target = { targetUserId: ravi.userId, reason: 'Insults' };
  const days = (count: number) => ({ ...target, durationMinutes: count * 1_440 });
  const { clock } = sandbox.world('second');
  const afterDays = async (count: number) => {
    clock.set(clock.now() + count * DAY_MS + 1_000);
    return (await ravi.call('GET', '/me')).body.code ?? 'free';
  };
  expect((await meera.call('POST', '/moderation/temp-ban', days(3))).status).toBe(200);
  expect((await deepak.call('POST', '/moderation/temp-ban', days(1))).body.code).toBe('BANNED_FOR_LONGER');
  // Two requests for the same ban are listed as one.
  const request = { reason: 'Fraud', durationDays: 1, deviceBan: true };
  for (const _ of [1, 2])
    await deepak.call('POST', `/power-console/users/${ravi.userId}/request-ban`, request);
  const asked = (await meera.call('GET', '/admin/official-requests?status=pending')).body.filter(
    ({ targetUserId }: { targetUserId: string }) => targetUserId === ravi.userId,
  );
  expect(asked).toHaveLength(1);
  await meera.call('POST', `/admin/official-requests/${asked[0]._id}/review`, { action: 'approve' });
  const deviceBans = async () => (await meera.call('GET', '/admin/devices/banned')).body.bannedDevices;
  const raviDeviceBan = async () =>
    (await deviceBans()).find(({ username }: { username: string }) => username === 'ravi');
  expect(await raviDeviceBan()).toBeDefined();
  expect(await afterDays(1)).toBe('ACCOUNT_BANNED');
  expect(await raviDeviceBan()).toBeUndefined();
  expect(await afterDays(2)).toBe('free');

  // An administrator's device ban is for good.
  await meera.call('POST', '/moderation/temp-ban', days(1));
  await meera.call('POST', `/admin/users/${ravi.userId}/device-ban`, { reason: 'Fraud' });
  expect(await afterDays(1)).toMatch(/_BANNED$/);
  // After the phone has been unbanned, the account still has a ban of its own.
  await meera.call('POST', '/moderation/temp-ban', days(5_000));
  await meera.call('POST', `/admin/devices/${(await raviDeviceBan())._id}/unban`);
  expect(await afterDays(30)).toBe('ACCOUNT_BANNED');
});

it('lets nobody lift the ban of a higher rank', async () => {
  const [meera, deepak, ravi] = [
    await signedIn(sandbox, 'meera', 'ranks'),
    await signedIn(sandbox, 'deepak.c', 'ranks'),
    await signedIn(sandbox, 'ravi', 'ranks'),
  ];
  const unban = () => deepak.call('POST', '/moderation/unban', { targetUserId: ravi.userId });
  await meera.call('POST', `/admin/users/${ravi.userId}/device-ban`, { reason: 'Fraud' });
  expect(await unban()).toMatchObject({ status: 403, body: { code: 'BANNED_BY_HIGHER_RANK' } });
  expect((await ravi.call('GET', '/me')).status).toBe(403);
  await meera.call('POST', `/admin/users/${ravi.userId}/unban`);
  const ban = { targetUserId: ravi.userId, durationMinutes: 5, reason: 'Insults' };
  await deepak.call('POST', '/moderation/temp-ban', ban);
  expect((await unban()).status).toBe(200);
});

it('closes the socket of a banned user even if the reason is very long', async () => {
  const [meera, ravi] = [await signedIn(sandbox, 'meera', 'long'), await signedIn(sandbox, 'ravi', 'long')];
  const ban = { targetUserId: ravi.userId, durationMinutes: 5, reason: 'लगातार गाली देना '.repeat(9) };
  await meera.call('POST', '/moderation/temp-ban', ban);
  expect((await (await ravi.socket('/ws/me')).closed).code).toBe(4403);
});

it('allows five bans a day and refuses the sixth', async () => {
  const deepak = await signedIn(sandbox, 'deepak.c', 'quota');
  const { people } = sandbox.world('quota');
  const targets = [...people.values()].filter(
    ({ country, officialTier, isAdmin }) => country === 'IN' && !officialTier && !isAdmin,
  );
  const statuses = [];
  for (const { id } of targets.slice(0, 6))
    statuses.push(
      (await deepak.call('POST', `/power-console/users/${id}/device-ban`, { reason: 'Fraud' })).status,
    );
  expect(statuses).toEqual([200, 200, 200, 200, 200, 403]);
  expect((await deepak.call('GET', '/moderation/my-ban-quota')).body).toMatchObject({
    canBanDirectly: false,
    remainingToday: 0,
  });
});

it('limits the staff of a country to its people and to lower tiers', async () => {
  const deepak = await signedIn(sandbox, 'deepak.c', 'reach');
  const id = (name: string) =>
    [...sandbox.world('reach').people.values()].find(({ username }) => username === name)!.id;
  const post = async (name: string, path: string, body: object) =>
    (await deepak.call('POST', `/power-console/users/${id(name)}/${path}`, body)).body.code ?? 'done';
  expect(await post('hina', 'role', { tier: 'helper' })).toBe('OTHER_COUNTRY');
  expect(await post('ravi', 'role', { tier: 'manager' })).toBe('TIER_TOO_HIGH');
  expect(await post('zoya', 'role', { tier: null })).toBe('TARGET_IS_OFFICIAL');
  expect(await post('meera', 'ban', { reason: 'x', durationDays: 1 })).toBe('TARGET_IS_ADMIN');
  expect(await post('manoj.y', 'role', { tier: null })).toBe('done');
  expect((await deepak.call('GET', '/power-console/stats?country=PK')).status).toBe(403);
  for (const path of ['temp-ban', 'temp-mute', 'kick-from-room', 'unban', 'unmute', 'ban-requests']) {
    const body = { targetUserId: id('hina'), durationMinutes: 5, reason: 'x' };
    expect((await deepak.call('POST', `/moderation/${path}`, body)).body.code).toBe('OTHER_COUNTRY');
  }
  const rooms = [...sandbox.world('reach').rooms.values()];
  for (const [country, status] of Object.entries({ PK: 403, IN: 200 })) {
    const room = rooms.find((one) => one.country === country)!;
    expect((await deepak.call('POST', `/rooms/${room.id}/clear-chat`)).status).toBe(status);
  }
});

it('gives officials their frame, and takes it back when they lose their tier', async () => {
  const [meera, ravi] = [await signedIn(sandbox, 'meera', 'frame'), await signedIn(sandbox, 'ravi', 'frame')];
  const appoint = (tier: string | null) =>
    meera.call('POST', `/admin/users/${ravi.userId}/official-tier`, { tier });
  const frames = async () => {
    const { body } = await ravi.call('GET', '/store/inventory');
    const owned = body.frames.some(({ assetKey }: { assetKey: string }) => assetKey === 'official_frame');
    return [(await ravi.call('GET', '/me')).body.avatarFrame, owned];
  };
  const [before] = await frames();
  await appoint('organizer');
  expect([before, await frames()]).toEqual([expect.not.stringMatching('official'), ['official_frame', true]]);
  await appoint(null);
  expect(await frames()).toEqual([null, false]);
});

it('shows the total of all recharges, also of past months', async () => {
  const [meera, deepak, ravi] = [
    await signedIn(sandbox, 'meera', 'told'),
    await signedIn(sandbox, 'deepak.c', 'told'),
    await signedIn(sandbox, 'ravi', 'told'),
  ];
  const finances = async () =>
    (await deepak.call('GET', `/power-console/users/${ravi.userId}`)).body.finances;
  const { lifetimeRechargedInr: before, rechargeCount } = await finances();
  const recharge = { rechargeInr: 500, reason: 'Paid in cash', idempotencyKey: 'a' };
  await meera.call('POST', `/admin/users/${ravi.userId}/wallet-adjustment`, recharge);
  const { clock } = sandbox.world('told');
  clock.set(clock.now() + 40 * DAY_MS);
  expect(await finances()).toMatchObject({
    lifetimeRechargedInr: before + 500,
    rechargeCount: rechargeCount + 1,
    monthlyRechargeExp: 0,
  });
});

it('shows the official who requests a ban, and the administrator who decides, that it includes the phone', async () => {
  const [meera, deepak, ravi] = [
    await signedIn(sandbox, 'meera', 'phone-ban'),
    await signedIn(sandbox, 'deepak.c', 'phone-ban'),
    await signedIn(sandbox, 'ravi', 'phone-ban'),
  ];
  const request = { reason: 'Fraud', durationDays: 1, deviceBan: true };
  await deepak.call('POST', `/power-console/users/${ravi.userId}/request-ban`, request);
  const [asked] = (await meera.call('GET', '/admin/official-requests?status=pending')).body;
  const [own] = (await deepak.call('GET', '/power-console/requests')).body.requests;
  expect([asked.deviceBan, own.deviceBan]).toEqual([true, true]);
});

it('mutes a person on every seat, and nobody else who sits there', async () => {
  const [meera, asha, ravi] = [
    await signedIn(sandbox, 'meera', 'silent'),
    await signedIn(sandbox, 'asha', 'silent'),
    await signedIn(sandbox, 'ravi', 'silent'),
  ];
  const room = [...sandbox.world('silent').rooms.values()].find(({ name }) => name === 'Sunset Lounge')!;
  const take = async (person: typeof ravi, seat: number) => {
    const { body } = await person.call('POST', `/rooms/${room.id}/seats/${seat}/take`);
    return body.seatsArray.find(({ seatIndex }: { seatIndex: number }) => seatIndex === seat).isMuted;
  };
  for (const person of [asha, ravi]) await person.call('POST', `/rooms/${room.id}/join`);
  const socket = await ravi.socket(`/ws/rooms/${room.id}`);
  expect(await take(ravi, 6)).toBe(false);
  await meera.call('POST', '/moderation/temp-mute', { targetUserId: ravi.userId, durationMinutes: 5 });
  expect((await socket.next('CHAT_BAN_CHANGED')).payload).toMatchObject({ banned: true, scope: 'global' });
  expect(await take(ravi, 7)).toBe(true);
  expect(await take(asha, 6)).toBe(false);
  const unmute = await asha.call('POST', `/rooms/${room.id}/seats/7/mute`, { muted: false });
  expect(unmute.body.code).toBe('MUTED_BY_STAFF');
  await meera.call('POST', '/moderation/unmute', { targetUserId: ravi.userId });
  expect((await socket.next('CHAT_BAN_CHANGED')).payload).toMatchObject({ banned: false });
  expect(await take(ravi, 8)).toBe(false);
});

it('lets the staff of a country approve a new agency only once', async () => {
  const deepak = await signedIn(sandbox, 'deepak.c', 'agency');
  const list = async () => (await deepak.call('GET', '/power-console/agency-requests')).body.requests;
  const [request] = await list();
  const review = () =>
    deepak.call('POST', `/power-console/agency-requests/${request.id}/review`, { approve: true });
  expect((await Promise.all([review(), review()])).map(({ status }) => status).sort()).toEqual([200, 409]);
  expect((await list())[0]).toMatchObject({ name: request.name, status: 'approved' });
});
