import { mediaClient } from '@/features/voice/media-client';
import { dateMicrophone } from '@/features/voice/recording';
import { fakeBackend, later } from '@/scripts/jest/backend';
import { DateVoice } from './date-voice';

jest.mock('@/lib/permissions', () => ({
  ensureMicrophonePermission: async () => true,
  ensureBluetoothPermission: async () => true,
}));

test('mutes a microphone that is still opening, and mutes during a reconnect', async () => {
  fakeBackend({ 'POST /blind-date/d1/token': () => ({ body: { wsUrl: 'ws://voice', token: 'd1' } }) });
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
  await opening.promise;
  voice.setMuted(true);
  opened.give();
  await connected;
  expect(isHeard).toBe(false);

  voice.setMuted(false);
  expect(dateMicrophone.state).toBe('live');
  isHeard = true;
  room.state = 'reconnecting';
  voice.setMuted(true);
  expect(isHeard).toBe(false);
});
