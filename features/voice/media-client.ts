// The one seam between the application and the library that carries voices. Everything above it can be run on a script.
import { audioSession } from './media/audio-session';
import { createLiveKitRoom, loadLiveKit } from './media/livekit-room';
import type { MediaClient } from './media/types';

export const mediaClient: MediaClient = {
  load: loadLiveKit,
  createRoom: createLiveKitRoom,
  audio: audioSession,
};
