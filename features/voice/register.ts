// Registers voice with the room session.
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
    // Load the library at the same time. If that fails, `connect` reports it.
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
