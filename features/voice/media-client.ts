// The voice client of rooms and blind dates. Tests replace it with a scripted one.
import { audioSession } from './media/audio-session';
import { createLiveKitRoom, loadLiveKit } from './media/livekit-room';
import type { MediaClient } from './media/types';

export { isNonRetryableDisconnectReason } from './policies/reconnect';

export const mediaClient: MediaClient = {
  load: loadLiveKit,
  createRoom: createLiveKitRoom,
  audio: audioSession,
};
