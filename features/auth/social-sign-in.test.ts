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
const REDIRECT = 'tavrio://oauth-callback';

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

interface GoogleCase {
  title: string;
  /** What the phone's account picker does. */
  pick: () => Promise<{ isCancelled: boolean; idToken: string | null }>;
  /** Where Google's web page leads back to. Null if the user closes it, or if it isn't opened. */
  returnUrl?: string | null;
  answer?: Reply;
  /** The session, or the text for the user. */
  outcome?: unknown;
}

test.each<GoogleCase>([
  { title: 'signs in with an account of the phone', pick: picked('id'), outcome: session },
  {
    title: 'opens the web page if the phone has no token, and reports nothing if the user closes it',
    pick: picked(null),
  },
  {
    title: 'uses the web page if the account picker fails',
    pick: fails({ code: '10' }),
    returnUrl: `${REDIRECT}?code=c`,
    outcome: session,
  },
  {
    title: 'shows why the server refuses the code of the web page',
    pick: fails({ code: '10' }),
    returnUrl: `${REDIRECT}?code=c`,
    answer: refused(403, { message: 'Banned.' }),
    outcome: 'Banned.',
  },
  {
    title: 'uses the tokens of the web page if its code is refused',
    pick: fails({ code: '10' }),
    returnUrl: `${REDIRECT}?code=c&${tokens}`,
    answer: refused(401),
    outcome: session,
  },
  {
    title: 'reports a cancelled sign-in',
    pick: async () => ({ isCancelled: true, idToken: null }),
    outcome: 'Google sign-in was cancelled.',
  },
  {
    title: 'recognises a cancellation that the phone reports as an error',
    pick: fails({ message: 'User cancelled' }),
    outcome: 'Google sign-in was cancelled.',
  },
  {
    title: 'reports a server error',
    pick: picked('id'),
    answer: refused(502),
    outcome: 'Server error. Please try again later.',
  },
  {
    title: 'shows the message of a refusal',
    pick: picked('id'),
    answer: refused(403, { message: 'Not today.' }),
    outcome: 'Not today.',
  },
  {
    title: 'has a message for a refusal without one',
    pick: picked('id'),
    answer: refused(400),
    outcome: 'Google sign-in could not be completed. Please try again.',
  },
])('Google: $title', async ({ pick, returnUrl = null, answer, outcome }) => {
  jest.mocked(pickGoogleAccount).mockImplementation(pick);
  jest.mocked(openAuthBrowser).mockResolvedValue(returnUrl);
  const { button, onSession, onError } = await googleButton(answer);
  await button.promptAsync();
  const calls = [...onSession.mock.calls, ...onError.mock.calls].flat();
  expect(calls).toEqual(outcome === undefined ? [] : [outcome]);
  expect(onError).toHaveBeenCalledTimes(typeof outcome === 'string' ? 1 : 0);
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

test('Google: shows one list of accounts at a time', async () => {
  const answer = later<{ isCancelled: boolean; idToken: string | null }>();
  jest.mocked(pickGoogleAccount).mockClear().mockReturnValue(answer.promise);
  const { button, onSession } = await googleButton();
  const prompts = [button.promptAsync(), button.promptAsync()];
  answer.give({ isCancelled: false, idToken: 'id' });
  await Promise.all(prompts);
  expect(pickGoogleAccount).toHaveBeenCalledTimes(1);
  expect(onSession).toHaveBeenCalledTimes(1);
});

test('Facebook: shows one prompt at a time', async () => {
  const onToken = jest.fn();
  const { result } = await renderHook(() => useFacebookSignIn(onToken));
  const answer = later<string>();
  jest.mocked(logInToFacebook).mockReturnValueOnce(answer.promise);
  const prompts = [result.current.promptAsync(), result.current.promptAsync()];
  answer.give('token');
  await Promise.all(prompts);
  expect(onToken.mock.calls).toEqual([['token']]);
});

test('Facebook: reports failures, but no cancellation', async () => {
  const onError = jest.fn();
  const { result } = await renderHook(() => useFacebookSignIn(jest.fn(), onError));
  const cancellation = null;
  const failureWithoutReason = undefined;
  for (const outcome of [cancellation, failureWithoutReason]) {
    jest.mocked(logInToFacebook).mockResolvedValueOnce(outcome);
    await result.current.promptAsync();
  }
  jest.mocked(logInToFacebook).mockRejectedValueOnce(new Error('No network'));
  await result.current.promptAsync();
  expect(onError.mock.calls.flat()).toEqual(['Facebook sign-in failed', 'No network']);
});
