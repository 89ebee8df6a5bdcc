/** @jest-environment node */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { SessionRecord } from '@/shared/wire/account';
import type { RoomSnapshot } from '@/shared/wire/room';
import { createSandbox, type Sandbox } from './server';
import { caller, signedIn } from './test-client';
import { httpFetch } from './test-fetch';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const roomId = async (name: string, world = 'main') => {
  const { body } = await caller(sandbox, world).call('GET', '/sandbox/world');
  return body.rooms[name] as string;
};

describe('sessions', () => {
  const login = (identifier: string, password = 'tavrio-demo') =>
    caller(sandbox).call<SessionRecord & { message: string }>('POST', '/auth/login', {
      identifier,
      password,
    });

  it('signs in by e-mail, phone or user name, and explains a wrong password', async () => {
    const ids = await Promise.all(
      ['asha@example.com', '098765 43210', 'Asha'].map(async (name) => (await login(name)).body.userId),
    );
    expect(new Set(ids).size).toBe(1);
    expect(ids[0]).toMatch(/^[0-9a-f]{24}$/);
    const refused = await login('asha@example.com', 'tavrio-dem0');
    expect([refused.status, refused.body.message]).toEqual([
      401,
      'Wrong email, phone, username or password.',
    ]);
  });

  it('expires access tokens, and accepts a refresh token until the new session is used', async () => {
    const ravi = await signedIn(sandbox, 'ravi');
    expect((await ravi.call('GET', '/me')).body.displayName).toBe('Ravi');
    await caller(sandbox).call('POST', '/sandbox/tokens', { expire: true, user: 'ravi' });
    expect((await ravi.call('GET', '/me')).status).toBe(401);

    const refresh = () =>
      ravi.call<SessionRecord>('POST', '/auth/refresh', { refreshToken: ravi.session.refreshToken });
    // The first response was lost.
    await refresh();
    const renewed = await refresh();
    const headers = { authorization: `Bearer ${renewed.body.accessToken}` };
    expect((await ravi.call('GET', '/me', undefined, headers)).status).toBe(200);
    expect((await refresh()).status).toBe(401);

    await ravi.call('POST', '/auth/logout', { refreshToken: renewed.body.refreshToken });
    expect((await ravi.call('GET', '/me', undefined, headers)).status).toBe(401);
  });

  it('lets no cache keep answers, which are different for each user', async () => {
    const asha = await signedIn(sandbox, 'asha');
    expect((await asha.call('GET', '/me/wallet')).headers.get('cache-control')).toBe('no-store');
  });

  it('refuses a token with changed claims', async () => {
    const { session, call } = await signedIn(sandbox, 'ravi');
    const meera = (await login('meera@example.com')).body.userId;
    const [header, payload = '', signature] = session.accessToken.split('.');
    const claims = { ...JSON.parse(Buffer.from(payload, 'base64url').toString()), sub: meera };
    const forged = [header, Buffer.from(JSON.stringify(claims)).toString('base64url'), signature].join('.');
    expect((await call('GET', '/me', undefined, { authorization: `Bearer ${forged}` })).status).toBe(401);
  });
});

it('registers a user with the mailed code, and enforces the rules for new accounts', async () => {
  const { call } = caller(sandbox, 'register');
  const email = 'new.person@example.com';
  const code = async () => (await call('GET', `/sandbox/mails?to=${email}`)).body[0].code as string;
  await call('POST', '/auth/send-register-otp', { email });
  const again = await call('POST', '/auth/send-register-otp', { email });
  expect([again.status, again.body.code]).toEqual([429, 'OTP_COOLDOWN']);

  const form = {
    email,
    username: 'asha',
    password: 'long enough',
    acceptedTerms: true,
    dateOfBirth: '1999-02-03',
    country: 'IN',
    otp: await code(),
  };
  const register = (changes: object) => call('POST', '/auth/register', { ...form, ...changes });
  const taken = await register({});
  expect([taken.body.code, taken.body.suggestions.length]).toEqual(['USERNAME_TAKEN', 3]);
  const cases = [
    [{ username: 'newcomer', dateOfBirth: `${new Date().getFullYear() - 17}-01-01` }, 'UNDER_AGE'],
    [{ username: 'newcomer', otp: '12345' }, 'OTP_INVALID'],
    [{ username: 'newcomer', password: 'short' }, 'WEAK_PASSWORD'],
  ] as const;
  for (const [changes, refusal] of cases) expect((await register(changes)).body.code).toBe(refusal);

  const session = (await register({ username: taken.body.suggestions[0] })).body as SessionRecord;
  const headers = { authorization: `Bearer ${session.accessToken}` };
  const onboarding = await call('GET', '/me/onboarding', undefined, headers);
  expect(onboarding.body).toMatchObject({ needsLanguage: true, needsDateOfBirth: false, needsProfile: true });
});

describe('controls', () => {
  it('gives a planned answer once, then the usual ones, and counts the calls', async () => {
    const asha = await signedIn(sandbox, 'asha', 'controls');
    await asha.call('DELETE', '/sandbox/requests');
    const answer = { method: 'GET', path: '/rooms/*', status: 503, body: { code: 'BUSY' } };
    await asha.call('POST', '/sandbox/answers', answer);
    const [first, second] = [await asha.call('GET', '/rooms/mine'), await asha.call('GET', '/rooms/mine')];
    expect([first.status, first.body.code, second.status]).toEqual([503, 'BUSY', 200]);
    expect((await asha.call('GET', '/sandbox/requests')).body.counts).toEqual({ 'GET /rooms/mine': 2 });
  });

  it('moves the clock of one world only', async () => {
    const email = 'asha@example.com';
    const send = (world: string) => caller(sandbox, world).call('POST', '/auth/send-forgot-otp', { email });
    await Promise.all([send('clock-a'), send('clock-b')]);
    await caller(sandbox, 'clock-a').call('POST', '/sandbox/clock', { advanceMs: 61_000 });
    expect([(await send('clock-a')).status, (await send('clock-b')).status]).toEqual([200, 429]);
  });
});

describe('sockets', () => {
  it('pushes events to a user, answers heartbeats, goes silent and closes with a code', async () => {
    const asha = await signedIn(sandbox, 'asha', 'sockets');
    const socket = await asha.socket('/ws/me');
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    const push = (title: string) =>
      asha.call('POST', '/sandbox/push', {
        user: 'asha',
        event: { type: 'NOTIFICATION_CREATED', payload: { title } },
      });

    await asha.call('POST', '/sandbox/silence', { user: 'asha' });
    await push('unheard');
    await asha.call('POST', '/sandbox/silence', { user: 'asha', on: false });
    await push('heard');
    const event = await socket.next('NOTIFICATION_CREATED');
    expect(event).toMatchObject({
      payload: { title: 'heard' },
      id: expect.any(String),
      ts: expect.any(Number),
    });

    await asha.call('POST', '/sandbox/close', { user: 'asha', code: 4401 });
    expect((await socket.closed).code).toBe(4401);
    expect((await (await caller(sandbox, 'sockets').socket('/ws/me', 'nonsense')).closed).code).toBe(4401);
  });

  it('numbers the events of a room without gaps, unless a test makes it skip or repeat some', async () => {
    const asha = await signedIn(sandbox, 'asha', 'rooms');
    const ravi = await signedIn(sandbox, 'ravi', 'rooms');
    const id = await roomId('Sunset Lounge', 'rooms');
    const socket = await asha.socket(`/ws/rooms/${id}`);
    const own = await socket.next('ROOM_OCCUPANTS_CHANGED');
    const { body: room } = await asha.call<RoomSnapshot>('GET', `/rooms/${id}`);
    expect(own).toMatchObject({ roomId: id, version: room.version });

    await ravi.call('POST', `/rooms/${id}/join`, {});
    const joined = await socket.next<{ occupantIds: string[] }>('ROOM_OCCUPANTS_CHANGED');
    expect(joined.version).toBe(room.version! + 1);
    expect(joined.payload?.occupantIds).toContain(ravi.userId);

    await asha.call('POST', '/sandbox/sequence', { room: 'Sunset Lounge', skip: 2 });
    await asha.call('POST', '/sandbox/push', {
      room: 'Sunset Lounge',
      event: { type: 'ROOM_STATS', payload: {} },
    });
    await asha.call('POST', '/sandbox/sequence', { room: 'Sunset Lounge', repeat: true });
    const [afterGap, repeated] = [await socket.next('ROOM_STATS'), await socket.next('ROOM_STATS')];
    expect([afterGap.version, repeated]).toEqual([room.version! + 4, afterGap]);
    socket.close();
  });

  it('refuses entry to locked, banned and unknown rooms, and keeps a user in one room at a time', async () => {
    const ravi = await signedIn(sandbox, 'ravi', 'doors');
    const [quiet, locked, banned] = await Promise.all(
      ['Quiet Corner', 'Locked Den', 'Velvet Rope'].map((name) => roomId(name, 'doors')),
    );
    const first = await ravi.socket(`/ws/rooms/${quiet}`);
    expect((await (await ravi.socket(`/ws/rooms/${locked}?password=0000`)).closed).code).toBe(4403);
    expect((await (await ravi.socket(`/ws/rooms/${banned}`)).closed).code).toBe(4403);
    expect((await (await ravi.socket('/ws/rooms/nowhere')).closed).code).toBe(4404);
    expect((await ravi.call('GET', `/rooms/${locked}`)).body.code).toBe('INVALID_PASSWORD');

    const second = await ravi.socket(`/ws/rooms/${locked}?password=1234`);
    expect((await first.closed).code).toBe(4409);
    const { body } = await ravi.call('POST', '/users/room-presence', { ids: [ravi.userId] });
    expect(body[ravi.userId].roomId).toBe(locked);
    second.close();
  });
});

describe('files', () => {
  it('serves nothing outside its folder', async () => {
    const { status, body } = await caller(sandbox).call('GET', '/cdn/..%2f..%2fserver.ts');
    expect([status, body.code]).toEqual([404, 'NOT_FOUND']);
  });

  it('answers HEAD and byte ranges', async () => {
    const folder = `${sandbox.url}/m/public/media/defaults/`;
    const [file = ''] = readdirSync(join(__dirname, '../assets/avatars/defaults'));
    const head = await httpFetch(folder + file, { method: 'HEAD' });
    expect(head.status).toBe(200);
    expect(Number(head.headers.get('content-length'))).toBeGreaterThan(4);
    expect((await httpFetch(`${folder}nobody.png`, { method: 'HEAD' })).status).toBe(404);
    const part = await httpFetch(folder + file, { headers: { range: 'bytes=0-3' } });
    expect([part.status, part.headers.get('content-length')]).toEqual([206, '4']);
  });

  it('shows the front page to any caller', async () => {
    for (const method of ['GET', 'HEAD']) {
      expect((await caller(sandbox).call(method, '/')).headers.get('content-type')).toContain('text/html');
    }
  });

  it('gives the web client to a browser that loads a path of the API', async () => {
    const page = await caller(sandbox).call('GET', '/rooms/mine', undefined, {
      'sec-fetch-mode': 'navigate',
    });
    expect(page.headers.get('content-type')).toContain('text/html');
    expect((await caller(sandbox).call('GET', '/rooms/mine')).status).toBe(401);
  });
});
