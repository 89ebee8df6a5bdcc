/*
 * Drives `DateVoice`, directly in two tests and through `useBlindDateVoice` in two, against a fake
 * backend and hand-made rooms instead of a real voice connection. Stubs of `mediaClient.load` and
 * `createRoom` let `connect` run its whole course, from the permission over the token to the
 * microphone. The tests then change a room's state, the token's status or the mute state, and
 * check what the user would notice. Promises and timers are released by hand, because the cases
 * depend on what happens while something else is still pending.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { dateMicrophone } from '@/features/voice/date-microphone';
import { mediaClient } from '@/features/voice/media-client';
import { fakeBackend, later } from '@/scripts/jest/backend';
import { useBlindDateVoice } from '../use-blind-date-voice';
import { DateVoice } from './date-voice';

/**
 * The factory below reads this inside the function, at each call, so a test can change the answer
 * midway. Jest lifts `jest.mock` above the imports and lets its factory use outer variables only
 * if their names begin with `mock`.
 */
const mockPhone = { isMicrophoneAllowed: true };
jest.mock('@/lib/permissions', () => ({
  ensureMicrophonePermission: async () => mockPhone.isMicrophoneAllowed,
  ensureBluetoothPermission: async () => true,
}));

test('mutes a microphone that is still opening, and mutes during a reconnect', async () => {
  fakeBackend({ 'POST /blind-date/d1/token': () => ({ body: { wsUrl: 'ws://voice', token: 'd1' } }) });
  // `opening` tells the test that `enable` has begun; `opened` keeps `enable` from finishing until
  // the test lets it.
  const [opening, opened] = [later<void>(), later<void>()];
  let isHeard = false;
  const microphone = {
    enable: async () => {
      opening.give();
      await opened.promise;
      isHeard = true;
    },
    mute: async () => {
      isHeard = false;
    },
  };
  const room = { state: 'connected', remoteUsers: [], connect: async () => {}, microphone };
  jest.spyOn(mediaClient, 'load').mockResolvedValue();
  jest.spyOn(mediaClient, 'createRoom').mockReturnValue(room as never);

  const voice = new DateVoice('d1', false, () => {});
  const connected = voice.connect();
  // From here `connect` hangs inside `enable`. Muting now sets `isHeard` to false, but the
  // released `enable` sets it to true afterwards. Only the second pass of `applyMute`, which sees
  // that the wish has changed meanwhile, makes it false again.
  await opening.promise;
  voice.setMuted(true);
  opened.give();
  await connected;
  expect(isHeard).toBe(false);

  voice.setMuted(false);
  expect(dateMicrophone.state).toBe('live');
  // Set by hand, because nothing is awaited after the unmuting. The check below therefore also
  // shows that `mute` is called at once, without waiting for the room to be connected again.
  isHeard = true;
  room.state = 'reconnecting';
  voice.setMuted(true);
  expect(isHeard).toBe(false);
});

test('says when the line is broken, and connects again after a long loss of network, until the date has ended or moves to another phone', async () => {
  jest.useFakeTimers();
  // The backend reads this variable at each request, so both a changed field and a replaced object
  // take effect.
  let token = { status: 200, body: { wsUrl: 'ws://voice', token: 'd2' } };
  fakeBackend({ 'POST /blind-date/d2/token': () => token });
  const rooms: { state: string; tell: (event: never) => void; lose: (reason?: number) => void }[] = [];
  jest.spyOn(mediaClient, 'load').mockResolvedValue();
  jest.spyOn(mediaClient, 'createRoom').mockImplementation((tell) => {
    const room = {
      state: 'connected',
      remoteUsers: [],
      connect: async () => {},
      disconnect: async () => {},
      microphone: { enable: async () => {} },
      tell,
      lose(reason?: number) {
        // The state has to change before the event is told: `restore` looks at it at once and
        // would stop without a new attempt if the room still seemed connected.
        room.state = 'disconnected';
        tell({ type: 'disconnected', reason, reasonName: 'UNKNOWN' });
      },
    };
    rooms.push(room);
    return room as never;
  });
  const states: (string | null | undefined)[] = [];
  const voice = new DateVoice('d2', false, ({ connected, error }) =>
    states.push(connected ? 'connected' : (error ?? 'connecting')),
  );
  await voice.connect();
  for (const type of ['reconnecting', 'reconnected']) rooms[0]?.tell({ type } as never);
  rooms[0]?.lose();
  // Losing the room has only begun a pause of 2 to 4 seconds, so the request falls within the next
  // 10 seconds and meets this status.
  token.status = 503;
  await jest.advanceTimersByTimeAsync(10_000);
  expect(rooms).toHaveLength(1);
  token.status = 200;
  await jest.advanceTimersByTimeAsync(30_000);
  // 'UNKNOWN' appears once, although requests failed meanwhile: `restore` asks for the token
  // outside `connect` and reports nothing until a connection stands.
  expect(states).toEqual(['connected', 'connecting', 'connected', 'UNKNOWN', 'connected']);

  const DUPLICATE_IDENTITY = 2;
  // For this reason `restore` isn't even started, which also leaves it free to start for the next
  // loss below.
  rooms[1]?.lose(DUPLICATE_IDENTITY);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(rooms).toHaveLength(2);

  // A refused token leaves `isRunning` false in `restore`, so the loop ends without another
  // `connect`.
  token = { ...token, status: 409 };
  rooms[1]?.lose();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(rooms).toHaveLength(2);
  voice.end();
  jest.useRealTimers();
});

test('mutes a microphone that the phone refuses, and opens a new one when the user unmutes', async () => {
  fakeBackend({ 'POST /blind-date/d3/token': () => ({ body: { wsUrl: 'ws://voice', token: 'd3' } }) });
  const calls: string[] = [];
  const note = (call: string) => async () => void calls.push(call);
  const microphone = { enable: note('enable'), mute: note('mute'), unpublish: note('unpublish') };
  const room = { state: 'connected', remoteUsers: [], connect: async () => {}, disconnect: async () => {} };
  jest.spyOn(mediaClient, 'load').mockResolvedValue();
  jest.spyOn(mediaClient, 'createRoom').mockReturnValue({ ...room, microphone } as never);
  const { result, unmount } = await renderHook(() => {
    const [isMuted, setMuted] = useState(false);
    const { connected } = useBlindDateVoice('d3', true, isMuted, () => setMuted(true));
    return { isMuted, setMuted, connected };
  });
  await waitFor(() => expect(result.current.connected).toBe(true));

  await act(async () => DeviceEventEmitter.emit('microphoneRefused'));
  expect(result.current.isMuted).toBe(true);
  await act(async () => result.current.setMuted(false));
  // The first 'enable' comes from connecting, 'mute' from the refusal. Unmuting then removes the
  // silent track before it opens another; a plain 'enable' would keep the old one.
  expect(calls).toEqual(['enable', 'mute', 'unpublish', 'enable']);
  await unmount();
});

test('connects as soon as the user allows the microphone, even if the first request fails', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const token = { status: 503, body: { wsUrl: 'ws://voice', token: 'd4' } };
  const backend = fakeBackend({ 'POST /blind-date/d4/token': () => token });
  const microphone = { enable: async () => {}, mute: async () => {} };
  const room = { state: 'connected', remoteUsers: [], connect: async () => {}, disconnect: async () => {} };
  jest.spyOn(mediaClient, 'load').mockResolvedValue();
  jest.spyOn(mediaClient, 'createRoom').mockReturnValue({ ...room, microphone } as never);
  mockPhone.isMicrophoneAllowed = false;
  const { result, unmount } = await renderHook(() => {
    const [isMuted, setMuted] = useState(false);
    return { isMuted, setMuted, ...useBlindDateVoice('d4', true, isMuted, () => setMuted(true)) };
  });
  // Without the permission, `connect` returns before it asks for a token, hence no request.
  expect([result.current.isMuted, backend.calls.length]).toEqual([true, 0]);

  mockPhone.isMicrophoneAllowed = true;
  await act(async () => result.current.setMuted(false));
  // One second is shorter than the shortest pause of `restore`, 2 seconds, so only the request
  // made by the unmuting itself is counted.
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  expect([result.current.connected, backend.calls.length]).toEqual([false, 1]);
  token.status = 200;
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(result.current).toMatchObject({ isMuted: false, connected: true, error: null });
  await unmount();
  jest.useRealTimers();
});
