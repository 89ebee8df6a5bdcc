/*
 * Runs the real route manager and the real room store against a made-up phone. Tests change
 * `mockPhone` and `outputs` between reconciliations, and the fake session records each selected
 * output in `selected`. The assertions compare that record, or the decision returned, with what
 * the phone offered. Fake timers drive both the watchdog's rhythm and the limit per minute.
 */
import { useRoomStore } from '@/store/room.store';
import { AudioRouteManagerService } from './audio-route-manager';
import type { AudioSession } from './media/types';

/**
 * Jest moves the mock factories above the imports and lets them use outer variables only if the
 * name starts with "mock". The functions read the fields when called, so a test can change them at
 * any time.
 */
const mockPhone = {
  info: '',
  hasBluetooth: false,
  hasWired: false,
  isWiredRouted: true,
  apiLevel: 30,
  isBluetoothAllowed: true,
};

jest.mock('@/modules/tavrio-voice-service', () => ({
  getRouteInfo: () => mockPhone.info,
  hasBluetoothOutput: () => mockPhone.hasBluetooth,
  hasWiredOutput: () => mockPhone.hasWired,
  routeToWiredOutput: () => mockPhone.isWiredRouted,
  routeToBluetoothOutput: () => true,
  routeToSpeakerOutput: () => true,
  releaseToSystemRouting: () => false,
  logVoice: () => {},
}));
jest.mock('@/lib/platform/runtime-permissions', () => ({
  androidApiLevel: () => mockPhone.apiLevel,
  runtimePermissions: { exists: () => true, check: async () => mockPhone.isBluetoothAllowed },
}));
// The module creates its shared instance on import, but the constructor only stores the session,
// so an empty object will do.
jest.mock('./media/audio-session', () => ({ audioSession: {} }));

let outputs: string[];
let selected: string[];
let manager: AudioRouteManagerService;

beforeEach(() => {
  jest.useFakeTimers();
  Object.assign(mockPhone, {
    info: '',
    hasBluetooth: false,
    hasWired: false,
    apiLevel: 30,
    isBluetoothAllowed: true,
  });
  outputs = ['speaker'];
  selected = [];
  const session = {
    getOutputs: async () => outputs,
    // Looks up `selected` on each call, so it records into the array of the current test.
    selectOutput: async (name: string) => void selected.push(name),
  };
  manager = new AudioRouteManagerService(session as unknown as AudioSession);
  // The store outlives a test, and the last test mutes and leaves the room.
  useRoomStore.setState({ room: { _id: 'lounge', seatsArray: [] } as never, isSpeakerMuted: false });
});
afterEach(() => jest.useRealTimers());

/** Reconciles every five seconds, like the watchdog of a connected room. */
async function watch(times: number) {
  for (let i = 0; i < times; i += 1) {
    // This moves Date.now() too, which the limit on repeated selections depends on.
    jest.advanceTimersByTime(5000);
    await manager.reconcileRoute('watchdog');
  }
}

test.each([
  ['bluetooth', ['speaker', 'headset', 'bluetooth'], {}],
  ['bluetooth', ['speaker'], { hasBluetooth: true }],
  ['headset', ['speaker', 'headset', 'bluetooth'], { apiLevel: 31, isBluetoothAllowed: false }],
  ['speaker', ['speaker', 'bluetooth'], { apiLevel: 31, isBluetoothAllowed: false }],
  ['headset', ['speaker'], { hasWired: true }],
  ['speaker', ['speaker', 'earpiece'], {}],
])('sends the sound to %s when the phone lists %j and has %j', async (target, listed, phone) => {
  outputs = listed;
  Object.assign(mockPhone, phone);
  expect((await manager.reconcileRoute('room-connect')).targetOutput).toBe(target);
  expect(manager.getLastAppliedTarget()).toBe(target);
});

test('keeps the output picked by the user until that device is gone or a Bluetooth device connects', async () => {
  outputs = ['speaker', 'headset'];
  // The setter starts a reconciliation of its own without waiting for it, so the next one overlaps
  // with it.
  manager.setUserSelectedOutput('speaker');
  expect((await manager.reconcileRoute('watchdog')).targetOutput).toBe('speaker');
  manager.reset();
  expect(manager.getUserSelectedOutput()).toBe('speaker');
  outputs = ['speaker', 'headset', 'bluetooth'];
  expect((await manager.reconcileRoute('audio-device-change')).targetOutput).toBe('bluetooth');
  expect(manager.getUserSelectedOutput()).toBeNull();
});

test('corrects a phone that moves the sound to the earpiece, on every check', async () => {
  await manager.reconcileRoute('room-connect');
  // The first watchdog check brings the counter to 1, and the loudspeaker is due only on even
  // counts.
  await watch(1);
  expect(selected).toHaveLength(1);
  mockPhone.info = 'commDeviceType=EARPIECE';
  // Drift bypasses the counter and the limit per minute: 1 selection before plus 8 now makes 9.
  await watch(8);
  expect(selected).toHaveLength(9);
});

test('does not select a headset again if the phone cannot tell the current route', async () => {
  outputs = ['speaker', 'headset'];
  mockPhone.info = 'native module unavailable (old build)';
  // The first check selects the headset because the target is new. The other three do nothing: a
  // headset has no periodic turn, and the unreadable route must not count as drift.
  await watch(4);
  expect(selected).toEqual(['headset']);
});

test('selects the loudspeaker again every ten seconds, and gives up after three failures', async () => {
  await manager.reconcileRoute('room-connect');
  // Checks 2, 4, 6, 8, 10 and 12 select again: 6 plus the first selection makes 7.
  await watch(12);
  expect(selected).toHaveLength(7);
  // The session pushes inside an async function, so this error reaches the manager as a rejected
  // promise.
  selected.push = () => {
    throw new Error('busy');
  };
  // Ten of these checks are due, but after the third failure the manager stops trying, so the
  // count stays at 3.
  await watch(20);
  expect(manager.getConsecutiveFailures()).toBe(3);
});

test('turns the loudspeaker of an older Android on again after a phone call', async () => {
  await manager.reconcileRoute('room-connect');
  await manager.reconcileRoute('app-resume');
  expect(selected).toEqual(['speaker', 'earpiece', 'speaker']);
  // From level 31 on there is no detour through the earpiece, so this resume adds one selection
  // instead of two.
  mockPhone.apiLevel = 31;
  await manager.reconcileRoute('app-resume');
  expect(selected).toHaveLength(4);
});

test('selects no output while the room is muted, or outside rooms', async () => {
  useRoomStore.setState({ isSpeakerMuted: true });
  expect((await manager.reconcileRoute('speaker-mute')).targetOutput).toBeNull();
  useRoomStore.setState({ isSpeakerMuted: false, room: null });
  expect((await manager.reconcileRoute('blind-date-connect')).targetOutput).toBeNull();
  expect(selected).toEqual([]);
});
