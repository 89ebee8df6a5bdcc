import { useEffect, useState } from 'react';
import { roomServices } from '@/lib/room-services';
import { useEvent } from '@/lib/use-event';
import { seatUserId } from '@/shared/seat-user-id';
import type { Seat } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { sendRoomMessage } from './sender';
import { SpeakingReports } from './speaking-reports';

const NO_SEATS: Seat[] = [];
/** Errors with these texts mean that the server's voice service isn't set up. */
const SETUP_ERRORS = ['not configured', 'credentials', 'Token generation failed'];

function textOf(error: unknown): string | null {
  if (!error) return null;
  const text = String((error as Error).message ?? error);
  return SETUP_ERRORS.some((part) => text.includes(part)) ? 'Voice currently unavailable' : text;
}

const tellRoom = (isSpeaking: boolean) => void sendRoomMessage({ type: 'SPEAKING_STATE', isSpeaking });

/** The active room's voice connection, and the notification that keeps it alive in the background. */
export function useRoomSound(isLive: boolean): void {
  const userId = useAuthStore((s) => s.userId);
  const roomId = useRoomStore((s) => s.activeRoomId);
  const roomSessionId = useRoomStore((s) => s.roomSessionId);
  const seats = useRoomStore((s) => s.room?.seatsArray ?? NO_SEATS);
  const isSeated = useRoomStore((s) => s.isSeated);
  const isMuted = useRoomStore((s) => s.isMicMuted);
  const speakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const roomName = useRoomStore((s) => s.roomName) || 'Tavrio Voice Room';
  const hostUserId = useRoomStore((s) => s.room?.ownerId ?? s.room?.owner?.userId ?? s.room?.hostId);
  const reconnectCount = useRoomStore((s) => s.reconnectCount);
  const ownSeat = seats.find((seat) => seat.userId !== null && seat.userId === userId);

  const [reports] = useState(() => new SpeakingReports(tellRoom));
  useEffect(() => {
    void roomSessionId;
    return () => reports.clear();
  }, [reports, roomSessionId]);

  const { ready, error, retry } = roomServices.useRoomVoice({
    roomId: roomId ?? '',
    userId: userId ?? '',
    isSeated: isSeated || ownSeat !== undefined,
    isSeatMuted: ownSeat?.isMuted ?? false,
    isMicMuted: isMuted,
    seatedUserIds: seats.map(seatUserId).filter(Boolean),
    enabled: isLive,
    forceRelay: false,
    speakerMuted,
    hostUserId: hostUserId ? String(hostUserId) : undefined,
    onUserSpeaking: (speakerId, isSpeaking) => reports.report(speakerId, isSpeaking),
    onRemoteMuteChanged: (speakerId, isOff) => useRoomStore.getState().setUserMicMuted(speakerId, isOff),
  });

  const errorText = textOf(error);
  useEffect(() => {
    useRoomStore.getState().setVoiceError(errorText);
  }, [errorText]);

  const retryNow = useEvent(retry);
  const [firstCount] = useState(reconnectCount);
  useEffect(() => {
    if (reconnectCount > firstCount) retryNow();
  }, [reconnectCount, firstCount]);

  useEffect(() => {
    // `ready` is a dependency because the notification may be gone by the time voice has connected.
    void ready;
    if (!roomId) {
      void roomServices.stopRoomForegroundService();
      return;
    }
    const notice = { roomId, roomName, isMuted };
    void roomServices.startRoomForegroundService(notice);
    void roomServices.updateRoomForegroundService(notice);
  }, [ready, roomId, roomName, isMuted]);
}
