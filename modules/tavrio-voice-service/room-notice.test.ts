// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has no such service
import { AppState, PermissionsAndroid, TurboModuleRegistry } from 'react-native';
import notices, { AndroidForegroundServiceType, EventType } from 'react-native-notify-kit';
import { settle } from '@/scripts/jest/waiting';

jest.mock('react-native-notify-kit', () => jest.requireActual('react-native-notify-kit/jest-mock'));

const { FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK: sound, FOREGROUND_SERVICE_TYPE_MICROPHONE: microphone } =
  AndroidForegroundServiceType;

const phone = { hasMicrophone: true, state: 'active' };
let comeToFront: () => void;

jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue({} as never);
jest.spyOn(PermissionsAndroid, 'check').mockImplementation(async () => phone.hasMicrophone);
Object.defineProperty(AppState, 'currentState', { get: () => phone.state });
jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
  comeToFront = () => {
    phone.state = 'active';
    listener('active');
  };
  return { remove: () => {} } as never;
});

const { roomNotice } = require('./room-notice') as typeof import('./room-notice');
const [runTask] = jest.mocked(notices.registerForegroundService).mock.calls[0] ?? [];
const [hear] = jest.mocked(notices.onForegroundEvent).mock.calls[0] ?? [];
const show = jest.mocked(notices.displayNotification);
const shown = () =>
  show.mock.calls.map(([{ body, android }]) => [
    body,
    android?.asForegroundService ? android.foregroundServiceTypes : 'texts',
  ]);

beforeAll(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
beforeEach(async () => {
  Object.assign(phone, { hasMicrophone: true, state: 'active' });
  roomNotice?.stop();
  await settle();
  jest.runAllTimers();
  await settle();
  jest.clearAllMocks();
});

test('uses the microphone type only while the user allows the microphone', async () => {
  phone.hasMicrophone = false;
  expect(roomNotice?.start('Lounge', 'Connected')).toBe(true);
  await settle();
  phone.hasMicrophone = true;
  comeToFront();
  await settle();
  expect(shown()).toEqual([
    ['Connected', [sound]],
    ['Connected', [microphone, sound]],
  ]);
});

test('does not start the service in the background, but updates its texts', async () => {
  phone.state = 'background';
  roomNotice?.start('Lounge', 'Connected');
  await settle();
  expect(shown()).toEqual([]);
  comeToFront();
  await settle();
  phone.state = 'background';
  roomNotice?.start('Lounge', 'Muted');
  await settle();
  expect(shown()).toEqual([
    ['Connected', [microphone, sound]],
    ['Muted', 'texts'],
  ]);
});

test('does not ask a phone again for this room after it has refused the service', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  show.mockRejectedValueOnce(new Error('ForegroundServiceStartNotAllowedException'));
  expect(roomNotice?.start('Lounge', 'Connected')).toBe(true);
  await settle();
  expect(roomNotice?.start('Lounge', 'Connected')).toBe(false);
  roomNotice?.stop();
  expect(roomNotice?.start('Garden', 'Connected')).toBe(true);
});

test('does not start the service for a room that is left at once', async () => {
  roomNotice?.start('Lounge', 'Connected');
  roomNotice?.stop();
  await settle();
  expect(shown()).toEqual([]);
});

test('keeps the service running while the user changes rooms, and stops it after the last one', async () => {
  roomNotice?.start('Lounge', 'Connected');
  await settle();
  roomNotice?.stop();
  roomNotice?.start('Garden', 'Connected');
  await settle();
  expect(notices.stopForegroundService).not.toHaveBeenCalled();
  roomNotice?.stop();
  await settle();
  expect(notices.stopForegroundService).toHaveBeenCalledTimes(1);
});

test('ends the tasks of the service when the room is left', async () => {
  const ended: string[] = [];
  const run = (name: string) => runTask?.({}).then(() => void ended.push(name));
  roomNotice?.start('Lounge', 'Connected');
  await settle();
  run('in time');
  await settle();
  expect(ended).toEqual([]);
  roomNotice?.stop();
  run('late');
  await settle();
  expect(ended.sort()).toEqual(['in time', 'late']);
});

test('reports only taps on its own notification', async () => {
  const onTap = jest.fn();
  roomNotice?.onTap(onTap);
  roomNotice?.start('Lounge', 'Connected');
  await settle();
  const notification = show.mock.calls[0]?.[0];
  hear?.({ type: EventType.PRESS, detail: { notification: { ...notification, id: 'another' } } });
  hear?.({ type: EventType.DELIVERED, detail: { notification } });
  expect(onTap).not.toHaveBeenCalled();
  hear?.({ type: EventType.PRESS, detail: { notification } });
  expect(onTap).toHaveBeenCalledTimes(1);
});
