// The only place where the application uses the voice library. Tests replace it with a scripted client.
import { audioSession } from './media/audio-session';
import { createLiveKitRoom, loadLiveKit } from './media/livekit-room';
import type { MediaClient } from './media/types';

export const mediaClient: MediaClient = {
  load: loadLiveKit,
  createRoom: createLiveKitRoom,
  audio: audioSession,
};
