import { renderHook } from '@testing-library/react-native';
import {
  canAutoSignInWithGoogle,
  getForcedLogoutReason,
  getSessionCancelCount,
  resetAttemptedSilentSignInThisLaunch,
  resetSessionCancelCount,
  setForcedLogoutReason,
  setGoogleNoAutoSignIn,
} from '@/lib/google-credential-state';
import { openAuthBrowser } from '@/lib/platform/auth-browser';
import { logInToFacebook } from '@/lib/platform/facebook-login';
import { hasGoogleServices, lastGoogleAccount, pickGoogleAccount } from '@/lib/platform/google-sign-in';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useFacebookSignIn, useGoogleSignIn } from './social-sign-in';

jest.mock('@/lib/platform/google-sign-in');
jest.mock('@/lib/platform/facebook-login');
jest.mock('@/lib/platform/auth-browser');

const session = { userId: 'asha', accessToken: 'a', refreshToken: 'r' };
const picked = (idToken: string | null) => async () => ({ isCancelled: false, idToken });
const fails = (error: object) => async () => {
  throw Object.assign(new Error(), error);
};
const BACK = 'tavrio://oauth-callback';

async function googleButton(answer: Reply = { body: session }) {
  fakeBackend({ 'POST /auth/google': () => answer, 'POST /auth/google/exchange': () => answer });
  const onSession = jest.fn();
  const onError = jest.fn();
  const { result } = await renderHook(() => useGoogleSignIn(onSession, onError));
  return { button: result.current, onSession, onError };
}

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.mocked(hasGoogleServices).mockResolvedValue(true);
  jest.mocked(openAuthBrowser).mockResolvedValue(null);
  setGoogleNoAutoSignIn(false);
  setForcedLogoutReason(null);
  resetSessionCancelCount();
  resetAttemptedSilentSignInThisLaunch();
});

const refused = (status: number, body: object = {}): Reply => ({ status, body });
const tokens = new URLSearchParams(session).toString();

test.each<
  [string, () => Promise<{ isCancelled: boolean; idToken: string | null }>, string | null, Reply, unknown]
>([
  ['signs in with an account of the phone', picked('id'), null, { body: session }, session],
  [
    'reports nothing if the user closes the web page that replaces a missing token',
    picked(null),
    null,
    { body: session },
    undefined,
  ],
  [
    'uses the web page if the account picker fails',
    fails({ code: '10' }),
    `${BACK}?code=c`,
    { body: session },
    session,
  ],
  [
    'shows why the server refuses the code of the web page',
    fails({ code: '10' }),
    `${BACK}?code=c`,
    refused(403, { message: 'Banned.' }),
    'Banned.',
  ],
  [
    'uses the tokens of the web page if its code is refused',
    fails({ code: '10' }),
    `${BACK}?code=c&${tokens}`,
    refused(401),
    session,
  ],
  [
    'reports a cancelled sign-in',
    async () => ({ isCancelled: true, idToken: null }),
    null,
    {},
    'Google sign-in was cancelled.',
  ],
  [
    'recognises a cancellation that the phone reports as an error',
    fails({ message: 'User cancelled' }),
    null,
    {},
    'Google sign-in was cancelled.',
  ],
  ['reports a server error', picked('id'), null, refused(502), 'Server error. Please try again later.'],
  [
    'shows the message of a refusal',
    picked('id'),
    null,
    refused(403, { message: 'Not today.' }),
    'Not today.',
  ],
  [
    'has a message for a refusal without one',
    picked('id'),
    null,
    refused(400),
    'Google sign-in could not be completed. Please try again.',
  ],
])('Google: %s', async (_, pick, address, answer, expected) => {
  jest.mocked(pickGoogleAccount).mockImplementation(pick);
  jest.mocked(openAuthBrowser).mockResolvedValue(address);
  const { button, onSession, onError } = await googleButton(answer);
  await button.promptAsync();
  const outcome = [...onSession.mock.calls, ...onError.mock.calls].flat();
  expect(outcome).toEqual(expected === undefined ? [] : [expected]);
  expect(onError).toHaveBeenCalledTimes(typeof expected === 'string' ? 1 : 0);
});

test('reports a banned account, and stops signing it in silently', async () => {
  jest.mocked(pickGoogleAccount).mockImplementation(picked('id'));
  jest.mocked(lastGoogleAccount).mockImplementation(picked('id'));
  const { button, onError } = await googleButton(
    refused(403, { code: 'ACCOUNT_BANNED', message: 'Banned.' }),
  );
  await button.promptAsync();
  expect(onError).toHaveBeenCalledWith('Banned.');
  expect([getForcedLogoutReason(), canAutoSignInWithGoogle()]).toEqual([
    expect.stringContaining('ACCOUNT_BANNED'),
    false,
  ]);
  expect(await button.tryOneTap()).toBe(false);
  expect(lastGoogleAccount).not.toHaveBeenCalled();
});

test('tries the silent sign-in once, and not after two cancellations', async () => {
  jest.mocked(lastGoogleAccount).mockImplementation(picked('id'));
  const { button, onSession } = await googleButton();
  expect(await button.tryOneTap()).toBe(true);
  expect(await button.tryOneTap()).toBe(false);
  expect(onSession).toHaveBeenCalledTimes(1);

  resetAttemptedSilentSignInThisLaunch();
  jest.mocked(pickGoogleAccount).mockImplementation(async () => ({ isCancelled: true, idToken: null }));
  await button.promptAsync();
  await button.promptAsync();
  expect(getSessionCancelCount()).toBe(2);
  expect(await button.tryOneTap()).toBe(false);
});

test('Facebook: shows one prompt at a time, a text for a failure, and nothing after a cancellation', async () => {
  const onToken = jest.fn();
  const onError = jest.fn();
  const { result } = await renderHook(() => useFacebookSignIn(onToken, onError));
  const answer = later<string>();
  jest.mocked(logInToFacebook).mockReturnValueOnce(answer.promise);
  const prompts = [result.current.promptAsync(), result.current.promptAsync()];
  answer.give('token');
  await Promise.all(prompts);
  expect(onToken.mock.calls).toEqual([['token']]);

  for (const outcome of [null, undefined]) {
    jest.mocked(logInToFacebook).mockResolvedValueOnce(outcome);
    await result.current.promptAsync();
  }
  jest.mocked(logInToFacebook).mockRejectedValueOnce(new Error('No network'));
  await result.current.promptAsync();
  expect(onError.mock.calls.flat()).toEqual(['Facebook sign-in failed', 'No network']);
});
