/*
 * Tests the login screen by typing and pressing as a user would, against a fake backend that
 * answers by route and records the calls. Results are read from the visible text, the auth store
 * and the stored phone number. The store is shared by the tests, so those that need a signed-out
 * start log out first.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { setForcedLogoutReason } from '@/lib/google-credential-state';
import { accessToken, fakeBackend, later, type Reply, type Routes } from '@/scripts/jest/backend';
import { getStoredPhoneNumber, useAuthStore } from '@/store/auth.store';
import { LoginScreen } from './login-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

// The account choice succeeds at once, so in a Google sign-in only the backend's answer is left to
// wait for.
jest.mock('@/lib/platform/google-sign-in', () => ({
  hasGoogleServices: async () => true,
  pickGoogleAccount: async () => ({ isCancelled: false, idToken: 'id' }),
  signOutOfGoogle: async () => {},
}));

const session = { userId: 'asha', accessToken: accessToken(), refreshToken: 'refresh' };
const refusal: Reply = { status: 401, body: { message: 'Wrong e-mail or password.' } };

const identifier = () => screen.getByLabelText('Email or Phone');
const password = () => screen.getByLabelText('Password');

/** Shows the screen with both fields filled in. */
async function open(name: string, routes: Routes) {
  const backend = fakeBackend(routes);
  await render(<LoginScreen />);
  await fireEvent.changeText(identifier(), name);
  // The spaces matter: a password must be sent exactly as typed.
  await fireEvent.changeText(password(), ' secret ');
  return backend;
}

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});
// The reason is kept outside the screen, so one left behind could show up in the next test.
afterEach(() => setForcedLogoutReason(null));

test("shows the server's message for a refusal, and keeps what was typed", async () => {
  await open('asha@example.com', { 'POST /auth/login': () => refusal });
  await fireEvent.press(screen.getByText('Log In'));

  expect(await screen.findByText('Wrong e-mail or password.')).toBeVisible();
  expect(identifier().props.value).toBe('asha@example.com');
  expect(password().props.value).toBe(' secret ');

  // Editing a field is enough to remove the old message; no new request is needed.
  await fireEvent.changeText(password(), 'secret');
  expect(screen.queryByText('Wrong e-mail or password.')).toBeNull();
});

test('sends one request when both the button and the keyboard submit the form', async () => {
  // Holds the answer back until `give`, so that the first request is still running during the
  // later presses.
  const answer = later<Reply>();
  const backend = await open(' asha@example.com ', { 'POST /auth/login': () => answer.promise });
  // Both calls happen while the rendered `busy` is still false, so a check of that state alone
  // would let the second one through.
  await act(async () => {
    // The keyboard submits twice before the next render.
    password().props.onSubmitEditing();
    password().props.onSubmitEditing();
  });
  await fireEvent.press(screen.getByText('Log In'));
  // Checks two things at once: there is a single request, and the identifier is trimmed while the
  // password is not.
  expect(backend.calls.map(({ body }) => body)).toEqual([
    { identifier: 'asha@example.com', password: ' secret ' },
  ]);
  await act(async () => answer.give({ body: session }));
  expect(useAuthStore.getState().userId).toBe('asha');
});

test('a late answer about a Google account does not replace the account that has signed in meanwhile', async () => {
  // With a user still signed in from an earlier test, the last check could pass without this
  // login.
  await useAuthStore.getState().logout();
  const google = later<Reply>();
  await open('asha@example.com', {
    'POST /auth/google': () => google.promise,
    'POST /auth/login': () => ({ body: session }),
  });
  // The order is the point: Google is asked first, the password login finishes, and only then does
  // Google's answer arrive with another user.
  await fireEvent.press(screen.getByText('Continue with Google'));
  await fireEvent.press(screen.getByText('Log In'));
  await act(async () => google.give({ body: { ...session, userId: 'other' } }));
  expect(useAuthStore.getState().userId).toBe('asha');
});

test('reports a network error', async () => {
  await open('asha@example.com', {
    'POST /auth/login': () => {
      throw new Error('Network request failed');
    },
  });
  await fireEvent.press(screen.getByText('Log In'));
  expect(
    await screen.findByText("Couldn't log in: Network error. Please check your connection."),
  ).toBeVisible();
});

// The first row's reason is shown in brackets as it is. In the second, the part up to the first
// colon and space is dropped, the later colon stays, and a way to object follows.
test.each([
  ['session_revoked@/me/levels', /signed out automatically \(session_revoked@\/me\/levels\)/],
  [
    'ACCOUNT_BANNED@/me: Suspended for good: Insults',
    /^Suspended for good: Insults\sIs this a mistake\? Write to \S+@/,
  ],
])('explains a forced sign-out until the user types: %s', async (reason, notice) => {
  setForcedLogoutReason(reason);
  fakeBackend({});
  await render(<LoginScreen />);
  expect(screen.getByText(notice)).toBeVisible();
  await fireEvent.changeText(identifier(), 'a');
  expect(screen.queryByText(notice)).toBeNull();
});

// A phone number is stored as typed, punctuation included. Ten digits count as one, nine don't,
// and a plus sign within an e-mail address doesn't make it one.
test.each([
  ['+91 98765 43210', '+91 98765 43210'],
  ['98765-43210', '98765-43210'],
  ['asha+party@example.com', null],
  ['987654321', null],
])('signing in as %s stores the phone number %s', async (name, phone) => {
  await useAuthStore.getState().logout();
  const { secureStore } = require('@/lib/platform/secure-store');
  // A number left by an earlier row could pass for the result of this one.
  await secureStore.remove('tavrio.lastPhoneNumber');
  await open(name, { 'POST /auth/login': () => ({ body: session }) });
  await fireEvent.press(screen.getByText('Log In'));
  // Lets pending promises settle before the stored number is read.
  await act(async () => {});
  expect(await getStoredPhoneNumber()).toBe(phone);
});
