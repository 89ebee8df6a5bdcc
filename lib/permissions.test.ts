/*
 * Runs the permission requests against a simulated system, whose answers each test sets in
 * `mockSystem`, and reads the outcome from the real dialog store. Where our own dialog comes
 * first, the request stays pending until the test presses a button or closes the dialog, so these
 * tests start it without awaiting it.
 */
import { settle } from '@/scripts/jest/waiting';
import { showAppAlert, useDialogStore } from './alert';
import { ensureBluetoothPermission, ensureMicrophonePermission } from './permissions';

const SYSTEM = {
  isGranted: false,
  apiLevel: 31,
  isLastQuestion: false,
  answer: async () => 'denied',
  requests: 0,
};
/**
 * Jest moves `jest.mock` above the imports and lets its factory use outside variables only if
 * their names begin with `mock`. The functions read it when called, so tests can change it at any
 * time.
 */
const mockSystem = { ...SYSTEM };

jest.mock('./platform/runtime-permissions', () => ({
  androidApiLevel: () => mockSystem.apiLevel,
  runtimePermissions: {
    exists: () => true,
    check: async () => mockSystem.isGranted,
    isLastQuestion: async () => mockSystem.isLastQuestion,
    request: () => {
      mockSystem.requests += 1;
      return mockSystem.answer();
    },
  },
}));

const dialog = () => useDialogStore.getState().currentDialog;
const dismiss = () => useDialogStore.getState().dismissDialog();

beforeEach(() => {
  // Also restores `answer` and the request count. `SYSTEM` itself is never changed, as
  // `mockSystem` is a copy.
  Object.assign(mockSystem, SYSTEM);
  dismiss();
});

test('explains a refusal, unless it is called with `silent`', async () => {
  expect(await ensureMicrophonePermission(true)).toBe(false);
  expect(dialog()).toBeNull();
  expect(await ensureMicrophonePermission()).toBe(false);
  expect(dialog()?.title).toBe('Microphone Permission Required');
  expect(await ensureBluetoothPermission()).toBe(false);
  expect(dialog()?.title).toBe('Bluetooth Permission Required');
});

test("does not send users of a browser to a phone's settings", async () => {
  // The modules are loaded anew after the change to `Linking`. The store has to be required again
  // as well: the one imported above belongs to the old modules and would not see this dialog.
  jest.resetModules();
  const { Linking } = require('react-native');
  Linking.openSettings = undefined;
  await require('./permissions').ensureMicrophonePermission();
  const { currentDialog } = require('./alert').useDialogStore.getState();
  expect(currentDialog.message).toMatch(/browser/);
});

test('explains a permanent refusal each time', async () => {
  mockSystem.answer = async () => 'never_ask_again';
  for (const _visit of ['first', 'second']) {
    expect(await ensureBluetoothPermission()).toBe(false);
    expect(dialog()?.title).toBe('Bluetooth Permission Required');
    dismiss();
  }
});

/**
 * Closes the dialog before it runs `onPress`, the order that `agreesTo` has to cope with: its
 * refusal is delayed by a microtask, so the consent comes first. The button is read beforehand,
 * because closing clears the dialog.
 */
const press = (button: number) => () => {
  const pressed = dialog()?.buttons[button];
  dismiss();
  pressed?.onPress?.();
};

// The number is how often the system may be asked. Whatever isn't consent, even a foreign dialog
// taking the place of ours, counts as declining.
test.each([
  ['allows it', press(1), 1],
  ['denies it', press(0), 0],
  ['closes the explanation', dismiss, 0],
  ['sees another dialog in its place', () => showAppAlert('A gift!'), 0],
])("shows Android's last dialog only after consent to our own: the user %s", async (_, act, requests) => {
  Object.assign(mockSystem, { isLastQuestion: true, answer: async () => 'granted' });
  const isAllowed = ensureMicrophonePermission();
  await settle();
  expect([dialog()?.title, mockSystem.requests]).toEqual(['Microphone Access Required', 0]);
  act();
  expect([await isAllowed, mockSystem.requests]).toEqual([requests === 1, requests]);
  // Someone who has just declined our own dialog isn't shown the help on top.
  expect(dialog()?.title).not.toBe('Microphone Permission Required');
});

test('shares one system dialog between simultaneous requests', async () => {
  mockSystem.answer = async () => 'granted';
  // Both calls find the permission missing; the second then gets the promise that the first has
  // stored.
  const answers = [ensureMicrophonePermission(), ensureMicrophonePermission()];
  expect(await Promise.all(answers)).toEqual([true, true]);
  expect(mockSystem.requests).toBe(1);
});

test('explains one permission after the other, as rooms may need both at once', async () => {
  Object.assign(mockSystem, { isLastQuestion: true, answer: async () => 'granted' });
  const isHeard = ensureMicrophonePermission();
  const hasHeadset = ensureBluetoothPermission();
  // The Bluetooth request waits for the microphone's answer. Shown at once, its dialog would
  // replace the first one, which counts as declining.
  for (const title of ['Microphone Access Required', 'Bluetooth Access']) {
    await settle();
    expect(dialog()?.title).toBe(title);
    press(1)();
  }
  expect(await Promise.all([isHeard, hasHeadset])).toEqual([true, true]);
});

test('treats a failing system dialog as a refusal, and asks old phones for no Bluetooth', async () => {
  mockSystem.answer = async () => {
    throw new Error('no activity');
  };
  expect(await ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBeNull();
  // One level below 31, where the answer is true although `isGranted` is still false.
  mockSystem.apiLevel = 30;
  expect(await ensureBluetoothPermission()).toBe(true);
});
