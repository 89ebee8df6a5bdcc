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

// A refusal may hold until the application starts anew: each test is such a start.
beforeEach(() => {
  Object.assign(mockSystem, SYSTEM);
  jest.resetModules();
  permissions = require('./permissions');
  alert = require('./alert');
});

test('a refusal is explained, unless the caller wants silence', async () => {
  expect(await permissions.ensureMicrophonePermission(true)).toBe(false);
  expect(dialog()).toBeNull();
  expect(await permissions.ensureMicrophonePermission()).toBe(false);
  expect(dialog()?.title).toBe('Microphone Permission Required');
  expect(await permissions.ensureBluetoothPermission()).toBe(false);
  expect(dialog()?.title).toBe('Bluetooth Permission Required');
});

test('who has refused Bluetooth is not asked again at each new connection', async () => {
  await permissions.ensureBluetoothPermission();
  alert.useDialogStore.getState().dismissDialog();
  expect(await permissions.ensureBluetoothPermission()).toBe(false);
  expect([mockSystem.requests, dialog()]).toEqual([1, null]);
  mockSystem.isGranted = true;
  expect(await permissions.ensureBluetoothPermission()).toBe(true);
});

test('who has refused Bluetooth for good reads of it no more; a silent microphone stays worth a word', async () => {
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
])('the last question of the system is kept for who %s', async (_, act, requests) => {
  Object.assign(mockSystem, { isLastQuestion: true, answer: async () => 'granted' });
  const isAllowed = permissions.ensureMicrophonePermission();
  await settle();
  expect([dialog()?.title, mockSystem.requests]).toEqual(['Microphone Access Required', 0]);
  act();
  expect([await isAllowed, mockSystem.requests]).toEqual([requests === 1, requests]);
  expect(dialog()?.title).not.toBe('Microphone Permission Required');
});

test('two who ask at once share the one dialog of the system', async () => {
  mockSystem.answer = async () => 'granted';
  const { ensureMicrophonePermission: ensure } = permissions;
  expect(await Promise.all([ensure(), ensure()])).toEqual([true, true]);
  expect(mockSystem.requests).toBe(1);
});

test('a system that fails is a refusal without a dialog, and old phones need no Bluetooth permission', async () => {
  mockSystem.answer = async () => {
    throw new Error('no activity');
  };
  expect(await permissions.ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBeNull();
  mockSystem.apiLevel = 30;
  expect(await permissions.ensureBluetoothPermission()).toBe(true);
});
