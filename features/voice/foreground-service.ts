// The notification that keeps a room's sound alive in the background. No function here ever fails.

import { loadNoticeService, type NoticeService } from '@/lib/platform/notice';
import { isVoiceServiceAvailable, startVoiceService, stopVoiceService } from '@/modules/tavrio-voice-service';
import { hues } from '@/ui/theme';

export interface RoomNotice {
  roomId: string;
  roomName?: string | null;
  isMuted: boolean;
  isSpeaking?: boolean;
}

const CHANNEL = {
  id: 'voice-room-audio',
  name: 'Voice Room Live Audio',
  description: 'Keeps voice room audio streams active in the background',
};
const NOTICE_ID = 'tavrio-voice-room-active';
const GOLD = hues.gold.pure;

const titleOf = ({ roomName }: RoomNotice) => roomName || 'Tavrio Voice Room';

function textOf({ isSpeaking, isMuted }: RoomNotice, mutedText: string): string {
  if (isSpeaking) return '🟢 Speaking • Audio active in background';
  return isMuted ? `${mutedText} • Audio active in background` : 'Connected to audio room • Tap to return';
}

const startNative = (notice: RoomNotice) =>
  startVoiceService(titleOf(notice), textOf(notice, 'Microphone muted'));

let loaded: NoticeService | null | undefined;

async function noticeService(): Promise<NoticeService | null> {
  if (loaded !== undefined) return loaded;
  try {
    loaded = await loadNoticeService();
    return loaded;
  } catch (error) {
    console.warn('[ForegroundService]', error);
    return null;
  }
}

/** Increases with each start and stop, so that a late notification isn't shown after the room was left. */
let changeCount = 0;

const showLocal = (service: NoticeService, notice: RoomNotice) =>
  service.show({
    id: NOTICE_ID,
    channelId: CHANNEL.id,
    title: `🎙️ ${titleOf(notice)}`,
    body: textOf(notice, 'Microphone Muted'),
    color: GOLD,
    data: { roomId: notice.roomId, type: 'voice_room' },
  });

export async function setupVoiceRoomNotificationChannel(): Promise<void> {
  const service = await noticeService();
  try {
    await service?.saveQuietChannel(CHANNEL);
  } catch (error) {
    console.warn('[ForegroundService] Failed to create notification channel:', error);
  }
}

export async function startRoomForegroundService(notice: RoomNotice): Promise<void> {
  changeCount += 1;
  const own = changeCount;
  if (isVoiceServiceAvailable && startNative({ ...notice, isSpeaking: false })) return;
  const service = await noticeService();
  if (!service) return;
  try {
    await setupVoiceRoomNotificationChannel();
    await service.askPermission();
    if (own === changeCount) await showLocal(service, { ...notice, isSpeaking: false });
  } catch (error) {
    console.warn('[ForegroundService] Failed to start room foreground notification:', error);
  }
}

export async function updateRoomForegroundService(notice: RoomNotice): Promise<void> {
  if (isVoiceServiceAvailable) {
    startNative(notice);
    return;
  }
  const own = changeCount;
  const service = await noticeService();
  if (service && own === changeCount) await showLocal(service, notice).catch(() => {});
}

export async function stopRoomForegroundService(): Promise<void> {
  changeCount += 1;
  stopVoiceService();
  const service = await noticeService();
  await service?.remove(NOTICE_ID).catch(() => {});
}
