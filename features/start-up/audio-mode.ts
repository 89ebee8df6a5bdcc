import { type AudioMode, setAudioModeAsync } from 'expo-audio';
import { useRoomStore } from '@/store/room.store';

const PLAYBACK: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: false,
  interruptionMode: 'mixWithOthers',
  allowsRecording: false,
  shouldRouteThroughEarpiece: false,
};

/** Asks the phone for ordinary playback. In a voice room the voice connection owns the audio, and nothing changes. */
export async function setSafeAudioModeAsync(settings: Partial<AudioMode> = {}): Promise<void> {
  const { activeRoomId, room } = useRoomStore.getState();
  const roomId = activeRoomId ?? room?._id;
  if (roomId) {
    console.warn(`[AudioMode] Room ${roomId} is active: its audio mode and routing stay as they are.`);
    return;
  }
  try {
    await setAudioModeAsync({ ...PLAYBACK, ...settings });
  } catch (error) {
    console.warn('[AudioMode] setSafeAudioModeAsync warning:', error);
  }
}

export const configureAppAudioMode = () => setSafeAudioModeAsync({ shouldPlayInBackground: true });
