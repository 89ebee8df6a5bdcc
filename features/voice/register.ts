// Gives the active room its voice.
import { openRoom } from '@/features/room-session/open-room';
import { provideRoomServices } from '@/lib/room-services';
import { signOutSteps } from '@/lib/sign-out';
import { onVoiceNoticeTapped } from '@/modules/tavrio-voice-service';
import { useRoomStore } from '@/store/room.store';
import { clearPrewarmedMediaToken, prewarmMediaToken } from './api';
import {
  startRoomForegroundService,
  stopRoomForegroundService,
  updateRoomForegroundService,
} from './foreground-service';
import { mediaClient } from './media-client';
import { useRoomVoice } from './use-room-voice';

provideRoomServices({
  useRoomVoice,
  prewarmMediaToken(roomId, userId) {
    prewarmMediaToken(roomId, userId);
    // The library takes as long to come as the ticket. A failure shows when voice connects.
    mediaClient.load().catch(() => {});
  },
  startRoomForegroundService,
  updateRoomForegroundService,
  stopRoomForegroundService,
});

signOutSteps.register('stopVoiceService', stopRoomForegroundService);
signOutSteps.register('clearPrewarmedMediaToken', () => clearPrewarmedMediaToken());

onVoiceNoticeTapped(() => {
  const { activeRoomId } = useRoomStore.getState();
  if (activeRoomId) void openRoom(activeRoomId);
});
