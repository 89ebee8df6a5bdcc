import { useDialogStore } from './alert';
import { ensureBluetoothPermission, ensureMicrophonePermission } from './permissions';

const mockSystem = { isGranted: false, apiLevel: 31, answer: async () => 'denied', requests: 0 };

jest.mock('./platform/runtime-permissions', () => ({
  androidApiLevel: () => mockSystem.apiLevel,
  runtimePermissions: {
    exists: () => true,
    check: async () => mockSystem.isGranted,
    request: () => {
      mockSystem.requests += 1;
      return mockSystem.answer();
    },
  },
}));

const dialog = () => useDialogStore.getState().currentDialog?.title;

beforeEach(() => {
  useDialogStore.getState().dismissDialog();
  Object.assign(mockSystem, { isGranted: false, apiLevel: 31, answer: async () => 'denied', requests: 0 });
});

test('a refusal is explained, unless the caller wants silence', async () => {
  expect(await ensureMicrophonePermission(true)).toBe(false);
  expect(dialog()).toBeUndefined();
  expect(await ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBe('Microphone Permission Required');
  expect(await ensureBluetoothPermission()).toBe(false);
  expect(dialog()).toBe('Bluetooth Permission Required');
});

test('who has refused Bluetooth for good reads of it no more; a silent microphone stays worth a word', async () => {
  mockSystem.answer = async () => 'never_ask_again';
  expect(await ensureBluetoothPermission()).toBe(false);
  expect(dialog()).toBeUndefined();
  expect(await ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBe('Microphone Permission Required');
});

test('two who ask at once share the one dialog of the system', async () => {
  mockSystem.answer = async () => 'granted';
  expect(await Promise.all([ensureMicrophonePermission(), ensureMicrophonePermission()])).toEqual([
    true,
    true,
  ]);
  expect(mockSystem.requests).toBe(1);
});

test('a system that fails is a refusal without a dialog, and old phones need no Bluetooth permission', async () => {
  mockSystem.answer = async () => {
    throw new Error('no activity');
  };
  expect(await ensureMicrophonePermission()).toBe(false);
  expect(dialog()).toBeUndefined();
  mockSystem.apiLevel = 30;
  expect(await ensureBluetoothPermission()).toBe(true);
});
