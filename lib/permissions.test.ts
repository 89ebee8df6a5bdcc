import { settle } from '@/scripts/jest/waiting';

const SYSTEM = {
  isGranted: false,
  apiLevel: 31,
  isLastQuestion: false,
  answer: async () => 'denied',
  requests: 0,
};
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

let permissions: typeof import('./permissions');
let alert: typeof import('./alert');
const dialog = () => alert.useDialogStore.getState().currentDialog;

// Refusals are remembered until the next start, so each test loads the module again.
beforeEach(() => {
  Object.assign(mockSystem, SYSTEM);
  jest.resetModules();
  permissions = require('./permissions');
  alert = require('./alert');
});

test('explains a refusal, unless it is called with `silent`', async () => {
  expect(await permissions.ensureMicrophonePermission(true)).toBe(false);
  expect(dialog()).toBeNull();
  expect(await permissions.ensureMicrophonePermission()).toBe(false);
  expect(dialog()?.title).toBe('Microphone Permission Required');
  expect(await permissions.ensureBluetoothPermission()).toBe(false);
  expect(dialog()?.title).toBe('Bluetooth Permission Required');
});

test("does not send users of a browser to a phone's settings", async () => {
  jest.resetModules();
  const { Linking } = require('react-native');
  Linking.openSettings = undefined;
  await require('./permissions').ensureMicrophonePermission();
  const { currentDialog } = require('./alert').useDialogStore.getState();
  expect(currentDialog.message).toMatch(/browser/);
  expect(currentDialog.buttons).toHaveLength(1);
});

test('does not ask for Bluetooth again at every reconnect after a refusal', async () => {
  await permissions.ensureBluetoothPermission();
  alert.useDialogStore.getState().dismissDialog();
  expect(await permissions.ensureBluetoothPermission()).toBe(false);
  expect([mockSystem.requests, dialog()]).toEqual([1, null]);
  mockSystem.isGranted = true;
  expect(await permissions.ensureBluetoothPermission()).toBe(true);
});

test('gives no hint after a permanent refusal of Bluetooth, but still one for the microphone', async () => {
  mockSystem.answer = async () => 'never_ask_again';
  expect(await permissions.ensureBluetoothPermission()).toBe(false);
  expect(dialog()).toBeNull();
  expect(await permissions.ensureMicrophonePermission()).toBe(false);
  expect(dialog()?.title).toBe('Microphone Permission Required');
});

const press = (button: number) => () => {
  const pressed = dialog()?.buttons[button];
  alert.useDialogStore.getState().dismissDialog();
  pressed?.onPress?.();
};

test.each([
  ['allows it', press(1), 1],
  ['denies it', press(0), 0],
  ['closes the explanation', () => alert.useDialogStore.getState().dismissDialog(), 0],
  ['sees another dialog in its place', () => alert.showAppAlert('A gift!'), 0],
])("shows Android's last dialog only after consent to our own: the user %s", async (_, act, requests) => {
  Object.assign(mockSystem, { isLastQuestion: true, answer: async () => 'granted' });
  const isAllowed = permissions.ensureMicrophonePermission();
  await settle();
  expect([dialog()?.title, mockSystem.requests]).toEqual(['Microphone Access Required', 0]);
  act();
  expect([await isAllowed, mockSystem.requests]).toEqual([requests === 1, requests]);
  expect(dialog()?.title).not.toBe('Microphone Permission Required');
});

test('shares one system dialog between simultaneous requests', async () => {
  mockSystem.answer = async () => 'granted';
  const { ensureMicrophonePermission: ensure } = permissions;
  expect(await Promise.all([ensure(), ensure()])).toEqual([true, true]);
  expect(mockSystem.requests).toBe(1);
});

test('explains one permission after the other, as rooms may need both at once', async () => {
  Object.assign(mockSystem, { isLastQuestion: true, answer: async () => 'granted' });
  const isHeard = permissions.ensureMicrophonePermission();
  const hasHeadset = permissions.ensureBluetoothPermission();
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
  expect(await permissions.ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBeNull();
  mockSystem.apiLevel = 30;
  expect(await permissions.ensureBluetoothPermission()).toBe(true);
});
