import { type AudioMode, setAudioModeAsync } from 'expo-audio';
import { dateMicrophone } from '@/features/voice/date-microphone';
import { useRoomStore } from '@/store/room.store';

const PLAYBACK: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: false,
  interruptionMode: 'mixWithOthers',
  allowsRecording: false,
  shouldRouteThroughEarpiece: false,
};

/**
 * Prepares the phone for ordinary playback. Does nothing in a room or on a date, where the voice connection is in charge.
 */
export async function setSafeAudioModeAsync(settings: Partial<AudioMode> = {}): Promise<void> {
  const { activeRoomId, room } = useRoomStore.getState();
  const roomId = activeRoomId ?? room?._id;
  if (roomId) {
    console.warn(`[AudioMode] Room ${roomId} is active: its audio mode and routing stay as they are.`);
    return;
  }
  if (dateMicrophone.state !== 'none') return;
  try {
    await setAudioModeAsync({ ...PLAYBACK, ...settings });
  } catch (error) {
    console.warn('[AudioMode] setSafeAudioModeAsync warning:', error);
  }
}

export const configureAppAudioMode = () => setSafeAudioModeAsync({ shouldPlayInBackground: true });
