/*
 * Checks how a session is restored, renewed and ended, with the real store running against a fake
 * backend. Tests put a session into secure storage or sign in through the store, let `hydrate`,
 * `logout` or a refresh run, and then compare the state in memory, the stored values and the
 * requests that were sent. Store, storage, query cache and registered steps are shared by the
 * whole file, so each test relies on the reset that runs before it.
 */
import { AppAlert, showAppToast, useDialogStore, useInAppToastStore } from '@/lib/alert';
import { apiFetch, refreshStoredSession } from '@/lib/api/client';
import {
  canAutoSignInWithGoogle,
  getForcedLogoutReason,
  setForcedLogoutReason,
} from '@/lib/google-credential-state';
import { secureStore } from '@/lib/platform/secure-store';
import { queryClient } from '@/lib/query-client';
import { signInSteps } from '@/lib/sign-in';
import { signOutSteps } from '@/lib/sign-out';
import { accessToken, fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import {
  clearTrustedDevice,
  getFreshAccessToken,
  getSessionEpoch,
  getStoredDeviceToken,
  getStoredRefreshToken,
  isJwtExpired,
  useAuthStore,
} from './auth.store';

const auth = () => useAuthStore.getState();
/**
 * The token can be replaced while the user stays the same, which is how a renewed session for the
 * same person is made.
 */
const sessionOf = (userId: string, token = accessToken(3600, userId)) => ({
  userId,
  accessToken: token,
  refreshToken: `refresh-${userId}`,
});
/**
 * Reads storage itself and not the store, because the two can differ: a sign-out must empty both.
 */
const stored = async () => ({
  userId: await secureStore.get('tavrio.userId'),
  refreshToken: await secureStore.get('tavrio.refreshToken'),
});
const nothing = { userId: null, refreshToken: null };

beforeEach(async () => {
  // Comes before the logout below, which would otherwise run the step that an earlier test
  // registered.
  signOutSteps.register('unregisterPushToken', () => {});
  fakeBackend({});
  await auth().logout();
  // Needed in addition to the logout, which keeps the trusted device.
  await clearTrustedDevice();
  useAuthStore.setState({ isHydrated: false });
});
// A test that fails halfway would otherwise leave its fake clock to the following ones.
afterEach(() => jest.useRealTimers());

describe('at start-up', () => {
  // Writes to storage without `setSession`, so that the store in memory knows nothing of the user,
  // as when the application has just started.
  const store = async (userId: string, token: string) => {
    await secureStore.set('tavrio.userId', userId);
    await secureStore.set('tavrio.accessToken', token);
    await secureStore.set('tavrio.refreshToken', 'refresh-asha');
  };
  const renewed = accessToken(3600, 'renewed');
  const expired = accessToken(-10);

  // Columns: title, stored access token, answer to the refresh (null if none may be requested),
  // and the user who remains. The limit for "about to expire" lies between the rows with 30 and 90
  // seconds.
  test.each<[string, string, Reply | null, string | null]>([
    ['uses a token that is still valid', accessToken(90), null, 'asha'],
    ['uses a token without an expiry time', `head.${btoa('{}')}.signature`, null, 'asha'],
    [
      'refreshes a token that is about to expire',
      accessToken(30),
      { body: sessionOf('asha', renewed) },
      'asha',
    ],
    ['refreshes a token that cannot be read', 'opaque', { body: sessionOf('asha', renewed) }, 'asha'],
    ['signs out if the session has ended', accessToken(-10), { status: 401 }, null],
    ['keeps the user signed in after a server error', accessToken(-10), { status: 502 }, 'asha'],
  ])('%s', async (_, token, reply, user) => {
    const backend = fakeBackend({ 'POST /auth/refresh': () => reply ?? { status: 500 } });
    await store('asha', token);
    // The epoch isn't reset between tests, so only its difference counts.
    const epoch = getSessionEpoch();

    await auth().hydrate(refreshStoredSession);

    const isRenewed = Boolean(reply?.body);
    // Without a renewal, `user && token` gives null after the 401, and the old token after the
    // 502, although it has expired.
    expect(auth()).toMatchObject({
      isHydrated: true,
      userId: user,
      accessToken: isRenewed ? renewed : user && token,
    });
    expect(backend.calls).toHaveLength(reply ? 1 : 0);
    // A renewal raises the epoch by one. Keeping the old session, or losing it to a 401, leaves it
    // as it was.
    expect(getSessionEpoch() - epoch).toBe(isRenewed ? 1 : 0);
    expect((await stored()).userId).toBe(user);
  });

  test.each<[string, Reply, string | null, string | null]>([
    ['then uses the new token', { body: sessionOf('asha', renewed) }, 'asha', renewed],
    ['then signs out if the session has ended', { status: 401 }, null, null],
    ['keeps the user signed in after a server error', { status: 502 }, 'asha', expired],
  ])('does not wait for a slow refresh, and %s', async (_, reply, user, token) => {
    jest.useFakeTimers();
    const slow = later<Reply>();
    fakeBackend({ 'POST /auth/refresh': () => slow.promise, 'POST /auth/logout': () => ({}) });
    await store('asha', expired);
    const hydrated = auth().hydrate(refreshStoredSession);
    // The two steps add up to 2.9 and 3.1 seconds, so the longest wait for a refresh must end
    // between them.
    await jest.advanceTimersByTimeAsync(2_900);
    expect(auth().isHydrated).toBe(false);
    await jest.advanceTimersByTimeAsync(200);
    expect(auth()).toMatchObject({ isHydrated: true, userId: 'asha' });

    // The answer comes after the start-up has gone on with the old token. `hydrated` is still
    // pending then, and settles once the answer has been applied.
    slow.give(reply);
    await hydrated;
    expect(auth()).toMatchObject({ userId: user, accessToken: token });
    expect((await stored()).userId).toBe(user);
  });

  // The first requests would be refused without a token, and not be repeated.
  test('waits for a slow refresh if the old access token is missing', async () => {
    jest.useFakeTimers();
    const slow = later<Reply>();
    fakeBackend({ 'POST /auth/refresh': () => slow.promise });
    await store('asha', '');
    const hydrated = auth().hydrate(refreshStoredSession);
    // Far beyond the three seconds after which a start-up with an old token goes on.
    await jest.advanceTimersByTimeAsync(10_000);
    expect(auth()).toMatchObject({ isHydrated: false, userId: null });
    slow.give({ body: sessionOf('asha', renewed) });
    await hydrated;
    expect(auth()).toMatchObject({ isHydrated: true, accessToken: renewed });
  });

  test('keeps the session if another tab of the browser refreshes it at the same time', async () => {
    const backend = fakeBackend({
      'POST /auth/refresh': async () => {
        if (backend.calls.length > 1)
          return { body: { ...sessionOf('asha', renewed), refreshToken: 'refresh-3' } };
        // Plays the other tab: it has used up the first refresh token and stored the next one
        // before this tab gets its 401. The session survives only if the refusal leads to another
        // attempt with the token now in storage.
        await secureStore.set('tavrio.refreshToken', 'refresh-2');
        return { status: 401 };
      },
    });
    await store('asha', expired);
    await auth().hydrate(refreshStoredSession);
    expect(auth()).toMatchObject({ isHydrated: true, userId: 'asha', accessToken: renewed });
    expect(await stored()).toEqual({ userId: 'asha', refreshToken: 'refresh-3' });
  });

  test('without a stored session nobody is signed in', async () => {
    await auth().hydrate(refreshStoredSession);
    expect(auth()).toMatchObject({ isHydrated: true, userId: null });
  });
});

describe('signing out', () => {
  test('leaves nothing of the user on the phone but the trusted device', async () => {
    const backend = fakeBackend({});
    await auth().setSession({ ...sessionOf('asha'), deviceToken: 'trusted', phone: '+911234567890' });
    const done: string[] = [];
    const steps = [
      'clearLocalChatStore',
      'stopVoiceService',
      'clearPrewarmedMediaToken',
      'emptyWardrobe',
      'forgetGames',
      'resetLatestBalanceVersion',
    ] as const;
    for (const step of ['teardownRoom', ...steps] as const) {
      signOutSteps.register(step, () => {
        // The label records whether the server had already been told of the sign-out when the step
        // ran.
        done.push(backend.callsOf('POST /auth/logout').length === 0 ? `${step}, still signed in` : step);
        // A screen that is still open fetches again.
        queryClient.setQueryData(['wallet'], { coins: 5 });
        // A step that fails must not keep the later ones from running.
        throw new Error('Ignored');
      });
    }
    setForcedLogoutReason('an earlier one');
    AppAlert.alert('Unfollow Ravi?');
    showAppToast('Ravi', 'See you tomorrow');

    await auth().logout();

    expect(auth()).toMatchObject({ userId: null, accessToken: null });
    expect(await stored()).toEqual(nothing);
    expect(await getStoredDeviceToken()).toBe('trusted');
    // Each step writes this entry, even the last one, so it is missing only if the cache is
    // emptied after them all.
    expect(queryClient.getQueryData(['wallet'])).toBeUndefined();
    expect(useDialogStore.getState().currentDialog).toBeNull();
    expect(useInAppToastStore.getState().currentToast).toBeNull();
    // The room is torn down twice: before the request to the server, and again after the other
    // steps.
    expect(done).toEqual(['teardownRoom, still signed in', ...steps, 'teardownRoom']);
    expect(backend.callsOf('POST /auth/logout').map((call) => call.body)).toEqual([
      { refreshToken: 'refresh-asha' },
    ]);
    expect(getForcedLogoutReason()).toBeNull();
    expect(canAutoSignInWithGoogle()).toBe(false);
  });

  test('completes even if unregistering from push refreshes the session', async () => {
    const renewed = accessToken(3600, 'renewed');
    // The first DELETE gets a 401, which causes a refresh in the middle of the sign-out; the
    // second one carries the renewed token and succeeds.
    const backend = fakeBackend({
      'DELETE /me/push-token': (call) => ({
        status: call.headers.Authorization === `Bearer ${renewed}` ? 204 : 401,
      }),
      'POST /auth/refresh': () => ({ body: { ...sessionOf('asha', renewed), refreshToken: 'refresh-2' } }),
    });
    await auth().setSession(sessionOf('asha'));
    signOutSteps.register('unregisterPushToken', () => apiFetch('/me/push-token', { method: 'DELETE' }));
    const registerPush = jest.fn();
    // Registered after the sign-in above, so a call could only come from the refresh during the
    // sign-out.
    signInSteps.register('setupPushNotifications', registerPush);

    await auth().logout();

    expect(auth().userId).toBeNull();
    expect(await stored()).toEqual(nothing);
    expect(backend.callsOf('DELETE /me/push-token')).toHaveLength(2);
    // The refresh replaced the token, so the sign-out has to read it after the first step, not
    // before.
    expect(backend.callsOf('POST /auth/logout')[0]?.body).toEqual({ refreshToken: 'refresh-2' });
    expect(registerPush).not.toHaveBeenCalled();
  });

  test('stops if somebody signs in during its first step, and ignores a second call', async () => {
    const unregistered = later<void>();
    const unregister = jest.fn(() => unregistered.promise);
    signOutSteps.register('unregisterPushToken', unregister);
    await auth().setSession(sessionOf('asha'));

    const signOut = auth().logout();
    // Returns although the first call is still held up in its first step. If it waited for that
    // one, the test would hang here.
    await auth().logout();
    await auth().setSession(sessionOf('ravi'));
    // The first sign-out goes on only now, finds Ravi's session instead of Asha's, and must leave
    // it alone.
    unregistered.give();
    await signOut;

    expect(unregister).toHaveBeenCalledTimes(1);
    expect(auth().userId).toBe('ravi');
    expect(await stored()).toEqual({ userId: 'ravi', refreshToken: 'refresh-ravi' });
  });
});

test('keeps the user signed in until the application ends if the phone cannot store the session', async () => {
  const renewed = accessToken(3600, 'renewed');
  // Each answer appends a plus sign to the token it received, so the requests show which token was
  // used: "refresh-asha", then "refresh-asha+".
  const refreshes = fakeBackend({
    'POST /auth/refresh': ({ body }) => ({
      body: {
        ...sessionOf('asha', renewed),
        refreshToken: `${(body as { refreshToken: string }).refreshToken}+`,
      },
    }),
  });
  const full = jest.spyOn(secureStore, 'set').mockRejectedValue(new Error('full'));
  await auth().setSession(sessionOf('asha'));
  expect(auth().userId).toBe('asha');
  // Each refresh token works only once.
  await refreshStoredSession();
  await refreshStoredSession();
  full.mockRestore();
  expect(auth().accessToken).toBe(renewed);
  // Since nothing could be written, the second token can only have come from memory.
  expect(refreshes.calls.map(({ body }) => body)).toEqual([
    { refreshToken: 'refresh-asha' },
    { refreshToken: 'refresh-asha+' },
  ]);
  await auth().logout();
  // Covers the copy in memory as well, which would otherwise outlive the sign-out.
  expect(await getStoredRefreshToken()).toBeNull();
});

test('gives sockets a token that is valid for at least two more minutes', async () => {
  const renewed = accessToken(3600, 'renewed');
  fakeBackend({ 'POST /auth/refresh': () => ({ body: sessionOf('asha', renewed) }) });
  const lasting = accessToken(180);
  await auth().setSession(sessionOf('asha', lasting));
  expect(await getFreshAccessToken()).toBe(lasting);
  // 90 seconds are enough at start-up, but below the 120 that a socket needs, so this token is
  // renewed while the one with 180 is returned unchanged.
  await auth().setSession(sessionOf('asha', accessToken(90)));
  expect(await getFreshAccessToken()).toBe(renewed);
});

// Names of zero, one and two characters shift the payload's length through the three cases of
// base64 padding, which tokens leave out.
test('reads the expiry of a token whatever the length and characters of its payload', () => {
  // Question marks and angle brackets encode to the two characters in which base64url differs from base64.
  for (const name of ['', 'a', 'ab', '?????>>>>>']) expect(isJwtExpired(accessToken(3600, name))).toBe(false);
});
