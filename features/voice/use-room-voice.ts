import { useEffect, useState, useSyncExternalStore } from 'react';
import type { RoomVoice, RoomVoiceInputs } from '@/lib/room-services';
import { RoomVoiceController } from './controller/room-voice';
import { stopRoomForegroundService } from './foreground-service';
import { mediaClient } from './media-client';
import { microphoneExtras } from './microphone-extras';

export { VOICE_TEARDOWN_MAX_WAIT_MS, waitForVoiceTeardown } from '@/lib/room-teardown';
export { VOICE_LOGS_ENABLED_BY_BUILD as VOICE_LOGS_ENABLED } from './voice-debug';

/** The voice connection of the active room. Use it once, for the lifetime of the application. */
export function useRoomVoice(inputs: RoomVoiceInputs): RoomVoice {
  const [voice] = useState(() => new RoomVoiceController(mediaClient));
  const { ready, error, isMicMuted } = useSyncExternalStore(voice.subscribe, voice.getOutput);

  useEffect(() => {
    voice.start();
    return () => {
      voice.stop();
      // The sound ends when the application is closed, so its notification has to go, too.
      void stopRoomForegroundService();
    };
  }, [voice]);
  useEffect(() => voice.update(inputs));

  const { userId, roomId } = inputs;
  const isMusicPlayingHere = microphoneExtras.useRoomMusicMixer({ userId, ready, isMicMuted });
  microphoneExtras.useVoiceChangerRoomSync(roomId, ready);
  useEffect(() => voice.setMusicPlayingHere(isMusicPlayingHere), [voice, isMusicPlayingHere]);

  return { ready, error, retry: voice.retry };
}
