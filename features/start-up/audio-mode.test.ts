import { setAudioModeAsync } from 'expo-audio';
import { dateMicrophone } from '@/features/voice/date-microphone';
import { useRoomStore } from '@/store/room.store';
import { setSafeAudioModeAsync } from './audio-mode';

jest.mock('expo-audio', () => ({ setAudioModeAsync: jest.fn(async () => {}) }));

test.each([
  ['leaves the call mode of a room as it is', 'lounge', 'none', 0],
  ['leaves the call mode of a blind date as it is', null, 'muted', 0],
  ['prepares the phone for playback otherwise', null, 'none', 1],
] as const)('%s', async (_, activeRoomId, state, count) => {
  jest.spyOn(console, 'warn').mockReturnValue();
  useRoomStore.setState({ activeRoomId });
  dateMicrophone.state = state;
  await setSafeAudioModeAsync();
  expect(setAudioModeAsync).toHaveBeenCalledTimes(count);
});
