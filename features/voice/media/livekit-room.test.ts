/** @jest-environment node */
// Runs the voice library itself.
import { ParticipantInfo } from '@livekit/protocol';
import { EngineEvent, RemoteParticipant, type Room, RoomEvent } from 'livekit-client';
import WebSocket from 'ws';
import { resumeSoundOnTouch } from './library.web';
import { createLiveKitRoom, loadLiveKit } from './livekit-room';

// Replaces the phone's loader, which would need native code. `playRemoteSound` is left out, as no
// test here emits `TrackSubscribed`.
jest.mock('./library', () => ({
  importLiveKit: () => import('livekit-client'),
  resumeSoundOnTouch: () => {},
  stopRemoteSound: () => {},
}));

beforeAll(async () => {
  // The library leaves some timers behind, which would keep the process alive.
  jest.useFakeTimers({ advanceTimers: true });
  // `createLiveKitRoom` reads the library from a module variable that this call fills, so it must
  // finish before the first test.
  await loadLiveKit();
});

// The socket can't connect, and the stubbed `fetch` answers 404, upon which the library calls
// `join` from within `join`. The guard in `connect` then throws "The voice server was not found",
// which contains the expected text.
test('connecting fails at an unknown address, instead of trying again without a pause', async () => {
  // Node has no WebRTC, so the library gets just enough of a class to begin joining.
  class RTCPeerConnection {
    addTransceiver() {}
  }
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const fetch = async () => new Response('', { status: 404 });
  Object.assign(globalThis, { WebSocket, RTCPeerConnection, fetch });
  Object.defineProperty(globalThis, 'navigator', { value: { userAgent: '' }, configurable: true });
  const room = createLiveKitRoom(() => {});
  await expect(room.connect('ws://127.0.0.1:1', 'token', 'all')).rejects.toThrow('not found');
});

test('somebody whose audio no longer arrives is not listed as speaking', () => {
  const tell = jest.fn();
  const voices = createLiveKitRoom(tell);
  // The cast reaches the private library room, so that the tests can set its state and emit its
  // events without a server.
  const { room } = voices as unknown as { room: Room };
  const ravi = new RemoteParticipant({} as never, 'PA_1', 'ravi');
  ravi.setIsSpeaking(true);
  room.remoteParticipants.set('ravi', ravi);
  room.activeSpeakers = [ravi];
  expect(voices.activeSpeakers).toHaveLength(1);

  // The handler reads only `kind` and `trackSid` from these stubs. It then takes ravi off the
  // list, clears his speaking flag and tells the listener.
  room.emit(RoomEvent.TrackUnsubscribed, { kind: 'audio' } as never, { trackSid: 'TR_1' } as never, ravi);
  expect(voices.activeSpeakers).toEqual([]);
  expect(voices.remoteUsers[0]?.isSpeaking).toBe(false);
  expect(tell).toHaveBeenCalledWith({ type: 'activeSpeakersChanged' });
});

test('somebody who may have fallen silent during a reconnect is not listed as speaking until the server says so', () => {
  const voices = createLiveKitRoom(() => {});
  const { room } = voices as unknown as { room: Room };
  const [asha, ravi] = ['asha', 'ravi'].map((name) => new RemoteParticipant({} as never, name, name));
  for (const one of [asha!, ravi!]) one.setIsSpeaking(true);
  room.activeSpeakers = [asha!, ravi!];
  // Sets both audio levels to 0, which marks the two speakers as doubtful.
  room.emit(RoomEvent.SignalReconnecting);
  // Plays the part of a new report from the server. On `Reconnected`, asha is still at 0 and is
  // dropped, while ravi at 0.5 stays.
  ravi!.audioLevel = 0.5;
  room.emit(RoomEvent.Reconnected);
  expect(voices.activeSpeakers).toEqual([{ userId: 'ravi', audioLevel: 0.5 }]);
});

test('whoever left during a break of the signalling is no longer listed', () => {
  const voices = createLiveKitRoom(() => {});
  const { engine, localParticipant } = (voices as unknown as { room: Room }).room;
  // Each call makes new record objects, as a real report does. The room compares records by
  // identity, so equal contents don't count as the same record.
  const serverNames = (...names: string[]) =>
    engine.emit(
      EngineEvent.ParticipantUpdate,
      names.map((identity) => new ParticipantInfo({ identity, sid: `PA_${identity}` })),
    );
  // Reports made between the two engine events arrive during the break. The result is the list of
  // remote users afterwards.
  const breakOff = (report: () => void) => {
    engine.emit(EngineEvent.Resuming);
    report();
    engine.emit(EngineEvent.Resumed);
    return voices.remoteUsers.map(({ userId }) => userId);
  };
  // Lets the room match the record named "me" to the local user, instead of adding a remote one.
  localParticipant.identity = 'me';
  serverNames('me', 'asha', 'ravi');
  // Without a report, the local user's record is still the old one, so nobody is taken to have
  // left.
  expect(breakOff(() => {})).toEqual(['asha', 'ravi']);
  // "me" and ravi get new records, but asha keeps her old one and is removed.
  expect(breakOff(() => serverNames('me', 'ravi'))).toEqual(['ravi']);
});

test('a microphone that opens after the room was left is closed at once', async () => {
  const stop = jest.fn();
  // An `EventTarget`, because the library and `watch` add listeners to the media track.
  const track = Object.assign(new EventTarget(), {
    kind: 'audio',
    readyState: 'live',
    getConstraints: () => ({}),
    getSettings: () => ({}),
    stop,
  });
  const getUserMedia = async () => ({ getTracks: () => [track], getAudioTracks: () => [track] });
  const value = { userAgent: '', mediaDevices: { getUserMedia } };
  Object.defineProperty(globalThis, 'navigator', { value, configurable: true });
  Object.assign(globalThis, { MediaStream: class {}, MediaStreamTrack: class {} });
  // This room was never joined, so its state is `disconnected` and the wrapped `createTracks`
  // stops the track as soon as it opens.
  void createLiveKitRoom(() => {}).microphone.enable();
  await jest.advanceTimersByTimeAsync(1000);
  expect(stop).toHaveBeenCalled();
});

test('a browser that has refused to play is asked again at each touch, until it plays', async () => {
  const page = new EventTarget();
  Object.assign(globalThis, { document: page });
  const play = jest.fn().mockRejectedValueOnce(new Error('NotAllowedError')).mockResolvedValue(null);
  resumeSoundOnTouch(play);
  for (let touch = 0; touch < 3; touch += 1) {
    page.dispatchEvent(new Event('pointerup'));
    // Lets the rejected promise settle, so that the listener is registered again before the next
    // touch.
    await jest.advanceTimersByTimeAsync(0);
  }
  // The first touch is refused and registers a new listener. The second succeeds and registers
  // none, so the third calls nothing.
  expect(play).toHaveBeenCalledTimes(2);
});
