/*
 * Drives the password reset screen through its labels and buttons, against a fake backend, and
 * checks the requests, the visible texts and the stored session. Each test supplies its own
 * routes, while one shared object decides how the phone's screen lock behaves. That object is
 * reset before each test, and the trusted device and the session are cleared after it, so that no
 * test inherits another's state. Cases that hold for both e-mail and phone run once for each.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import * as cooldown from '@/lib/time/cooldown';
import { accessToken, fakeBackend, later, type Reply, type Routes } from '@/scripts/jest/backend';
import {
  clearTrustedDevice,
  getStoredDeviceToken,
  setTrustedDeviceData,
  useAuthStore,
} from '@/store/auth.store';
import { backLayerRegistry } from '@/ui/back-layers';
import { ForgotPasswordScreen } from './forgot-password-screen';

// The library's own mock supplies insets without a provider around the screen.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/**
 * The name has to start with "mock": Jest moves jest.mock calls to the top and rejects factories
 * that use other outside variables.
 */
const mockPhone = { hasHardware: true, isEnrolled: true, prompt: async () => ({ success: true }) };
// The functions read mockPhone only when called, so a test can change the phone's behaviour after
// the module has been mocked.
jest.mock('expo-local-authentication', () => ({
  hasHardwareAsync: async () => mockPhone.hasHardware,
  isEnrolledAsync: async () => mockPhone.isEnrolled,
  authenticateAsync: () => mockPhone.prompt(),
}));

const START = 'POST /auth/phone/reset/start';
const PHONE = '+91 98765 43210';
const session = { userId: 'asha', accessToken: accessToken(), refreshToken: 'refresh' };
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (text: string) => fireEvent.press(screen.getByText(text));

/**
 * The backend is in place before the first render, so that requests made on mount would meet it
 * too.
 */
async function open(routes: Routes) {
  const backend = fakeBackend(routes);
  await render(<ForgotPasswordScreen />);
  return backend;
}

async function submitNewPassword() {
  await type('New Password', 'a new secret');
  await type('Confirm New Password', 'a new secret');
  await press('Reset Password & Log In');
}

// Changes the object in place, because the mocked module keeps referring to this one.
beforeEach(() => {
  Object.assign(mockPhone, { hasHardware: true, isEnrolled: true, prompt: async () => ({ success: true }) });
});
afterEach(async () => {
  await clearTrustedDevice();
  await useAuthStore.getState().logout();
});

test('resets the password with the screen lock on a trusted phone', async () => {
  // Stored before the screen opens. The test types no number, so the one in the requests can only
  // come from here.
  await setTrustedDeviceData('old token', PHONE);
  const backend = await open({
    [START]: () => ({ body: { method: 'trusted' } }),
    'POST /auth/phone/reset/trusted': () => ({ body: { session, deviceToken: 'new token' } }),
  });
  await press('Send Recovery Code');
  expect(screen.queryByLabelText('Enter 6-Digit Code')).toBeNull();
  await submitNewPassword();

  // Compares only the first two requests, the start and the reset, and leaves aside whatever
  // follows the sign-in. Both must carry the old token, since the new one arrives with the second
  // response.
  expect(backend.calls.slice(0, 2).map(({ body }) => body)).toEqual([
    { phone: PHONE, deviceToken: 'old token' },
    { phone: PHONE, deviceToken: 'old token', newPassword: 'a new secret', confirmPassword: 'a new secret' },
  ]);
  expect(useAuthStore.getState().userId).toBe('asha');
  expect(await getStoredDeviceToken()).toBe('new token');
});

test.each([
  ['has no fingerprint reader', { hasHardware: false }],
  ['has no registered fingerprint', { isEnrolled: false }],
  ['does not recognise the user', { prompt: async () => ({ success: false }) }],
  ['fails to show its unlock dialog', { prompt: () => Promise.reject(new Error('Activity is gone')) }],
])('a trusted phone that %s gets a mailed code instead', async (_case, phone) => {
  // Overrides one property and keeps the working defaults of the others, so each case has a single
  // cause of failure.
  Object.assign(mockPhone, phone);
  await setTrustedDeviceData('token', PHONE);
  const backend = await open({
    // Answers by what is sent: a request with a token is told "trusted", one without is told that
    // a code was mailed. The screen only gets its code by asking again without the token.
    [START]: ({ body }) => ({
      body:
        'deviceToken' in (body as object) ? { method: 'trusted' } : { method: 'email', maskedEmail: 'as***' },
    }),
  });
  await press('Send Recovery Code');
  expect(screen.getByText(/Authentication was cancelled or unavailable/)).toBeVisible();
  expect(screen.getByText('A 6-digit code has been sent to your recovery email (as***).')).toBeVisible();
  expect(screen.getByText('Resend (60s)')).toBeVisible();
  // One request for the trusted attempt, one for the mailed code.
  expect(backend.callsOf(START)).toHaveLength(2);
});

test('shows how long to wait for the next code, and sends one request for two presses', async () => {
  // Held back so that the second submit happens while the first request is still under way.
  const answer = later<Reply>();
  const backend = await open({ [START]: () => answer.promise });
  await press('Phone');
  await type('Phone Number', PHONE);
  // Both calls use the handler of the same render, with no render in between. Blocking the second
  // one therefore can't depend on the screen having been redrawn.
  await act(async () => {
    const { onSubmitEditing } = screen.getByLabelText('Phone Number').props;
    onSubmitEditing();
    onSubmitEditing();
  });
  // The 45 in the server's message must reappear in the text on the screen.
  await act(async () => answer.give({ status: 429, body: { message: 'Wait 45 seconds' } }));
  expect(screen.getByText('Please wait 45 seconds before requesting another code.')).toBeVisible();
  expect(backend.callsOf(START)).toHaveLength(1);
  expect(screen.getByLabelText('Phone Number').props.value).toBe(PHONE);
});

/**
 * The send route is part of each row, as the two tabs request their codes from different
 * endpoints.
 */
const WAYS: [tab: string, label: string, text: string, send: string][] = [
  ['Email', 'Registered Email', 'asha@example.com', 'POST /auth/send-forgot-otp'],
  ['Phone', 'Phone Number', PHONE, START],
];

test.each(WAYS)(
  '%s: returns to the sent code after the user has gone back to the form',
  async (tab, label, text, send) => {
    // Differs from the number typed below, so the later check of the field shows that the typed
    // text was kept and not replaced by the remembered number.
    await setTrustedDeviceData("another account's token", '+91 11111 11111');
    const backend = await open({ [send]: () => ({ body: { method: 'email' } }) });
    await press(tab);
    await type(label, text);
    await press('Send Recovery Code');
    // An unfinished code, which should still be there when the user returns to this step.
    await type('Enter 6-Digit Code', '123');
    await act(async () => void backLayerRegistry.handleBack());
    expect(screen.getByLabelText(label).props.value).toBe(text);
    await press('Send Recovery Code');
    expect(screen.getByLabelText('Enter 6-Digit Code').props.value).toBe('123');
    // The second press of the button only reopened the code step; it sent nothing.
    expect(backend.callsOf(send)).toHaveLength(1);
  },
);

test.each(WAYS)(
  '%s: stays on the form if the user goes back while another code is being sent',
  async (tab, label, text, send) => {
    // Without a waiting time the resend button can be pressed at once, instead of showing a
    // countdown.
    jest.replaceProperty(cooldown, 'RESEND_SECONDS', 0 as never);
    // Each request takes the first entry. The second is added only after the first has been used,
    // as a promise that the test settles later.
    const answers: (Reply | Promise<Reply>)[] = [{ body: { method: 'email' } }];
    await open({ [send]: () => answers.shift()! });
    await press(tab);
    await type(label, text);
    await press('Send Recovery Code');
    const second = later<Reply>();
    answers.push(second.promise);
    await act(async () => void press('Resend Code'));
    await act(async () => void backLayerRegistry.handleBack());
    await act(async () => second.give({ body: { method: 'email' } }));
    // An empty list proves that the resend really went out. Without this check the test would also
    // pass if the button had done nothing.
    expect(answers).toEqual([]);
    expect(screen.getByLabelText(label)).toBeVisible();
    // Also puts the replaced waiting time back for the tests that follow.
    jest.restoreAllMocks();
  },
);

test.each(WAYS)(
  '%s: asks for the code if a request with a lost response turns out to have sent one',
  async (tab, label, text, send) => {
    // The 504 leaves open whether a code was mailed, so the recipient is noted as a lost request.
    // The 429 then shows that one was, and the api call resolves instead of rejecting, which opens
    // the code step.
    const replies: Reply[] = [{ status: 504 }, { status: 429, body: { message: 'Wait 48 seconds' } }];
    await open({ [send]: () => replies.shift()! });
    await press(tab);
    await type(label, text);
    await press('Send Recovery Code');
    await press('Send Recovery Code');
    expect(screen.getByLabelText('Enter 6-Digit Code')).toBeVisible();
  },
);

test('keeps the new password after a wrong code, and opens the sign-in screen if no session is returned', async () => {
  // Replaced by an empty function, so the call is recorded without any navigation.
  const dismissTo = jest.spyOn(router, 'dismissTo').mockImplementation(() => {});
  // The route reads this variable at each request, so assigning a new reply changes the next
  // answer.
  let reset: Reply = { status: 400, body: { message: 'The code is not correct.' } };
  await open({
    'POST /auth/send-forgot-otp': () => ({}),
    'POST /auth/reset-password-otp': () => reset,
  });
  await press('Email');
  await type('Registered Email', 'asha@example.com');
  await press('Send Recovery Code');
  await type('Enter 6-Digit Code', '123456');
  await submitNewPassword();
  expect(screen.getByText('The code is not correct.')).toBeVisible();
  expect(screen.getByLabelText('New Password').props.value).toBe('a new secret');

  // A success without a session: the user can't be signed in directly and has to be sent to the
  // login screen. The second press types nothing again, relying on the fields having kept their
  // values.
  reset = { body: {} };
  await press('Reset Password & Log In');
  expect(dismissTo).toHaveBeenCalledWith('/(auth)/login');
});
