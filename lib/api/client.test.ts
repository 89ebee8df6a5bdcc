import { accessToken, type Call, fakeBackend, later, type Reply, type Routes } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useDialogStore } from '../alert';
import { getForcedLogoutReason, resetForcedLogoutReason } from '../google-credential-state';
import { secureStore } from '../platform/secure-store';
import { signOutSteps } from '../sign-out';
import { ApiError, apiFetch, apiPath, noteServerChange, refreshAccessToken } from './client';
import { renewSocketToken } from './session-refresh';

const OLD = accessToken(3600, 'old');
const NEW = accessToken(3600, 'new');

const signIn = (userId = 'asha') =>
  useAuthStore.getState().setSession({
    userId,
    accessToken: userId === 'asha' ? OLD : accessToken(3600, userId),
    refreshToken: `refresh-${userId}`,
  });
const signedInUser = () => useAuthStore.getState().userId;
const bearer = (call: Call) => call.headers.Authorization;

/** Responds with a 401 unless the request has the refreshed token. */
const expired = (call: Call): Reply =>
  bearer(call) === `Bearer ${NEW}` ? { body: { ok: true } } : { status: 401, body: { message: 'Expired' } };
const refreshed = { body: { userId: 'asha', accessToken: NEW, refreshToken: 'refresh-2' } };

beforeEach(async () => {
  fakeBackend({});
  await useAuthStore.getState().logout();
  resetForcedLogoutReason();
});

describe('an expired access token', () => {
  test('five requests at once cause one refresh, and each is repeated once', async () => {
    const paths = ['/a', '/b', '/c', '/d', '/e'];
    const routes: Routes = { 'POST /auth/refresh': () => refreshed };
    for (const path of paths) routes[`GET ${path}`] = expired;
    const backend = fakeBackend(routes);
    await signIn();

    const answers = await Promise.all(paths.map((path) => apiFetch(path)));

    expect(answers).toEqual(paths.map(() => ({ ok: true })));
    expect(backend.callsOf('POST /auth/refresh')).toHaveLength(1);
    expect(backend.calls).toHaveLength(11);
    expect(await secureStore.get('tavrio.refreshToken')).toBe('refresh-2');
  });

  test('repeats a request without a refresh if another one has refreshed the token meanwhile', async () => {
    const slow = later<Reply>();
    const backend = fakeBackend({
      'GET /slow': (call) => (bearer(call) === `Bearer ${OLD}` ? slow.promise : expired(call)),
      'GET /quick': expired,
      'POST /auth/refresh': () => refreshed,
    });
    await signIn();
    const request = apiFetch('/slow');
    await apiFetch('/quick');
    slow.give({ status: 401 });
    expect(await request).toEqual({ ok: true });
    expect(await renewSocketToken(`wss://backend/ws/me?token=${OLD}&build=1`)).toBe(true);
    expect(backend.callsOf('POST /auth/refresh')).toHaveLength(1);
  });

  test.each([
    ['refused', { status: 403 }, null, 'session_revoked@/me'],
    ['answered with null', { body: null }, null, 'session_revoked@/me'],
    ['answered without a session', { body: {} }, 'asha', null],
    ['failing with a server error', { status: 503 }, 'asha', null],
  ])('ends the session only if the refresh is refused: %s', async (_, reply, user, reason) => {
    fakeBackend({ 'GET /me': expired, 'POST /auth/refresh': () => reply });
    await signIn();
    const error = await apiFetch('/me').catch((e) => e);
    expect(error).toMatchObject(user ? { name: 'ApiError' } : { status: 401, message: 'Expired' });
    expect(signedInUser()).toBe(user);
    expect(getForcedLogoutReason()).toBe(reason);
  });

  test('ignores the result of a refresh after a sign-out', async () => {
    const answer = later<Reply>();
    fakeBackend({ 'GET /me': expired, 'POST /auth/refresh': () => answer.promise });
    await signIn();
    const request = apiFetch('/me').catch((e) => e);
    const refresh = refreshAccessToken();
    await useAuthStore.getState().logout();
    answer.give(refreshed);

    expect(await refresh).toBe(false);
    expect(await request).toMatchObject({ status: 401 });
    expect(useAuthStore.getState()).toMatchObject({ userId: null, accessToken: null });
    expect(await secureStore.get('tavrio.refreshToken')).toBeNull();
    // A socket that is still closing requests another refresh.
    expect(await refreshAccessToken()).toBe(false);
    expect(getForcedLogoutReason()).toBeNull();
  });

  test.each([{ unauthenticated: true }, { noAuthSideEffects: true }])(
    'a 401 is an ordinary refusal with %o',
    async (options) => {
      const backend = fakeBackend({ 'GET /me': expired });
      await signIn();
      await expect(apiFetch('/me', options)).rejects.toMatchObject({ status: 401, message: 'Expired' });
      expect(backend.calls).toHaveLength(1);
      expect(bearer(backend.calls[0]!)).toBe(options.unauthenticated ? undefined : `Bearer ${OLD}`);
      expect(signedInUser()).toBe('asha');
    },
  );
});

test('does not share a request that started before a change', async () => {
  const answers = [later<Reply>(), later<Reply>(), later<Reply>()];
  let asked = 0;
  fakeBackend({
    'GET /wallet': () => answers[asked++]!.promise,
    'POST /gifts': () => ({ status: 204 }),
  });
  await signIn();
  const before = apiFetch('/wallet');
  await apiFetch('/gifts', { method: 'POST' });
  const afterGift = apiFetch('/wallet');
  noteServerChange();
  const afterEvent = apiFetch('/wallet');
  for (const [coins, answer] of answers.entries()) answer.give({ body: { coins } });
  expect(await Promise.all([before, afterGift, afterEvent])).toEqual([
    { coins: 0 },
    { coins: 1 },
    { coins: 2 },
  ]);
});

describe('two users of one phone', () => {
  test('never share a running request; requests of the same user are shared only if they are GETs', async () => {
    const answers = [later<Reply>(), later<Reply>()];
    let asked = 0;
    const backend = fakeBackend({
      'GET /wallet': () => answers[asked++]!.promise,
      'POST /wallet': () => ({ status: 204 }),
    });
    await signIn('asha');
    const ashas = [apiFetch('/wallet'), apiFetch('/wallet')];
    await useAuthStore.getState().logout();
    await signIn('ravi');
    const ravis = apiFetch('/wallet');
    answers[0]!.give({ body: { coins: 1 } });
    answers[1]!.give({ body: { coins: 2 } });

    expect(await Promise.all([...ashas, ravis])).toEqual([{ coins: 1 }, { coins: 1 }, { coins: 2 }]);
    expect(backend.callsOf('GET /wallet')).toHaveLength(2);
    await Promise.all([1, 2].map(() => apiFetch('/wallet', { method: 'POST' })));
    expect(backend.callsOf('POST /wallet')).toHaveLength(2);
  });

  test.each([
    ['an expired token', { status: 401 }],
    ['a ban', { status: 403, body: { code: 'ACCOUNT_BANNED' } }],
  ])('%s of the previous user does not affect the next one', async (_, reply) => {
    const answer = later<Reply>();
    const backend = fakeBackend({ 'POST /gifts': () => answer.promise });
    await signIn('asha');
    const gift = apiFetch('/gifts', { method: 'POST', body: { coins: 100 } });
    await useAuthStore.getState().logout();
    await signIn('ravi');
    const signOut = jest.fn();
    signOutSteps.register('unregisterPushToken', signOut);
    answer.give(reply);
    await expect(gift).rejects.toMatchObject({ status: reply.status });
    expect(backend.callsOf('POST /gifts')).toHaveLength(1);
    expect(signOut).not.toHaveBeenCalled();
  });

  test('a refused refresh of the previous user does not end the session of the next one', async () => {
    const answer = later<Reply>();
    fakeBackend({ 'POST /auth/refresh': () => answer.promise });
    await signIn('asha');
    const ashas = refreshAccessToken();
    await useAuthStore.getState().logout();
    await signIn('ravi');
    const ravis = refreshAccessToken();
    answer.give({ status: 401 });
    expect(await Promise.all([ashas, ravis])).toEqual([false, false]);
    expect(signedInUser()).toBe('ravi');
  });
});

test('signs out after a ban, and passes on its code, path and reason', async () => {
  fakeBackend({
    'GET /rooms/42': () => ({ status: 403, body: { code: 'DEVICE_BANNED', message: 'Banned' } }),
  });
  await signIn();
  await expect(apiFetch('/rooms/42')).rejects.toMatchObject({ status: 403, message: 'Banned' });
  await new Promise<void>((done) => {
    if (!signedInUser()) done();
    useAuthStore.subscribe((state) => !state.userId && done());
  });
  expect(getForcedLogoutReason()).toBe('DEVICE_BANNED@/rooms/42: Banned');
});

test('stays signed in if the receiver of a gift is banned', async () => {
  fakeBackend({ 'POST /messages/gifts': () => ({ status: 403, body: { code: 'ACCOUNT_BANNED' } }) });
  await signIn();
  const signOut = jest.fn();
  signOutSteps.register('unregisterPushToken', signOut);
  await expect(apiFetch('/messages/gifts', { method: 'POST' })).rejects.toMatchObject({ status: 403 });
  expect(signOut).not.toHaveBeenCalled();
});

test('shows the update dialog at most once in five minutes', async () => {
  const now = jest.spyOn(Date, 'now');
  const start = Date.now();
  fakeBackend({ 'POST /old': () => ({ status: 426, body: { message: 'Too old' } }) });
  const shown: boolean[] = [];
  for (const passed of [0, 300_000, 300_001]) {
    now.mockReturnValue(start + passed);
    useDialogStore.getState().dismissDialog();
    await expect(apiFetch('/old', { method: 'POST' })).rejects.toMatchObject({ status: 426 });
    shown.push(useDialogStore.getState().currentDialog?.message === 'Too old');
  }
  now.mockRestore();
  expect(shown).toEqual([true, false, true]);
});

describe('a request without a response', () => {
  test('ends after its timeout', async () => {
    fakeBackend({});
    await expect(apiFetch('/stalled', { timeoutMs: 5 })).rejects.toMatchObject({
      message: 'Request timeout after 5ms',
      status: 408,
      code: 'TIMEOUT',
    });
  });

  test('ends when its caller cancels, and is not sent if that has happened before', async () => {
    const backend = fakeBackend({});
    const controller = new AbortController();
    const cancelled = { message: 'Request cancelled', status: 0, code: 'CANCELLED' };
    const request = apiFetch('/stalled', { signal: controller.signal });
    controller.abort();
    await expect(request).rejects.toMatchObject(cancelled);
    await expect(apiFetch('/stalled', { signal: controller.signal })).rejects.toMatchObject(cancelled);
    expect(backend.calls).toHaveLength(1);
  });

  test('keeps the error of a lost connection', async () => {
    const lost = new TypeError('Network request failed');
    fakeBackend({ 'GET /me': () => Promise.reject(lost) });
    await expect(apiFetch('/me')).rejects.toBe(lost);
  });

  test('replaces the technical error of a phone with one that users understand', async () => {
    const lost = new Error('fetch failed: Unable to resolve host "api"');
    fakeBackend({ 'GET /me': () => Promise.reject(lost) });
    const error = await apiFetch('/me').catch((caught) => caught);
    expect(error).toBeInstanceOf(TypeError);
    expect(error).toMatchObject({ message: 'Network request failed', cause: lost });
  });
});

test.each([
  [
    { status: 200, body: 'plain' },
    { message: 'Failed to parse response JSON', code: 'INVALID_JSON' },
  ],
  [
    { status: 500, body: '<html>' },
    { message: 'Request failed: 500', code: undefined, data: undefined },
  ],
  [
    { status: 404, body: null },
    { message: 'Request failed: 404', code: undefined, data: null },
  ],
  [
    { status: 409, body: { message: 'Taken', code: 'NAME', suggestions: ['asha2'], daysRemaining: 3 } },
    { message: 'Taken', code: 'NAME', suggestions: ['asha2'], daysRemaining: 3 },
  ],
  [
    { status: 429, body: { message: 'Wait', code: 4429 } },
    { message: 'Wait', code: '4429' },
  ],
])('rejects the response %j with an ApiError', async (reply, expected) => {
  fakeBackend({ 'GET /x': () => reply });
  const error = await apiFetch('/x').catch((e) => e);
  expect(error).toBeInstanceOf(ApiError);
  expect(error).toMatchObject({ status: reply.status, ...expected });
});

test('escapes ids in a path, and rejects those that would lead to another path', () => {
  expect(apiPath`/rooms/${'a/../b?c#d'}/info?page=${2}`).toBe('/rooms/a%2F..%2Fb%3Fc%23d/info?page=2');
  for (const value of ['', '.', '..']) expect(() => apiPath`/rooms/${value}`).toThrow();
});
