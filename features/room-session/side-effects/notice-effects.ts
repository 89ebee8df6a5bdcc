// Handlers for events that show a toast or a dialog, or remove the user from the room.
import { isAskedToJoin, joinRoom } from '@/features/rooms/api';
import { isMicClosed } from '@/features/rooms/microphone';
import { t } from '@/lib/i18n/i18n';
import { createRateLimit } from '@/lib/rate-limit';
import { hasRaisedHand } from '@/store/room/own-audio';
import { seatAt } from '@/store/room/seats';
import { type RoomState, useRoomStore } from '@/store/room.store';
import type { Scene, SideEffects } from './scene';

const mayToast = createRateLimit(5000);

function toastNowAndThen(key: string, title: string, body: string, { services }: Scene): void {
  if (mayToast(key)) services.showToast(title, body);
}

/** Shows the server's message, which may be outside the payload. */
const warning =
  (title: string, fallback: string): SideEffects[string] =>
  (payload: { message?: string }, scene) => {
    const { type, message } = scene.event as { type: string; message?: string };
    toastNowAndThen(type, t(title), message || payload.message || t(fallback), scene);
  };

/**
 * The server checks chat lines in order, so a refusal concerns the oldest unconfirmed one. It may have been written in a
 * game.
 */
function withdrawOwnLine(): void {
  const { chatMessages, removeChatMessage } = useRoomStore.getState();
  const refused = chatMessages.find(({ id }) => /^(?:local-(?!img-)|ingame-)/.test(id));
  if (refused) removeChatMessage(refused.id);
}

/**
 * Makes a handler that removes the refused line from the chat, and then tells the user. A slow server may handle a request to
 * leave only after the user has come back, and then refuses their lines. So this joins the room again.
 */
const refusedLine =
  (tell: SideEffects[string]): SideEffects[string] =>
  (payload: { message?: string }, scene) => {
    withdrawOwnLine();
    tell?.(payload, scene);
    const { message = payload.message } = scene.event as { message?: string };
    const { exitedRoomId, roomPassword } = useRoomStore.getState();
    // This also comes while the user is leaving.
    if (isAskedToJoin({ message }) && exitedRoomId !== scene.roomId)
      joinRoom(scene.roomId, roomPassword).catch(() => {});
  };

const ownSeat = ({ isSeated, room, seatIndex }: RoomState) =>
  isSeated && room ? seatAt(room.seatsArray, seatIndex) : undefined;

/** Tells the user what others do with their seat. What users do themselves has been shown before the event. */
function tellOfOwnSeat(_payload: unknown, { before, myUserId, services }: Scene): void {
  const after = useRoomStore.getState();
  const [was, is] = [ownSeat(before), ownSeat(after)];
  if (!is) return;
  if (was?.seatIndex !== is.seatIndex) {
    if (before.activeSeatTransition || !hasRaisedHand(before, myUserId)) return;
    const body = isMicClosed(after) ? 'rooms:seatedSilentBody' : 'rooms:seatedHeardBody';
    services.showToast(t('rooms:seatedTitle'), t(body));
  } else if (is.isMuted !== was.isMuted) {
    if (is.isMuted) services.showToast(t('rooms:mutedTitle'), t('rooms:seatMutedBody'));
    else services.showToast(t('rooms:unmutedTitle'), t('rooms:seatUnmutedBody'));
  }
}

function tellOfLostSeat(_payload: unknown, { before, services }: Scene): void {
  if (before.isSeated && !useRoomStore.getState().isSeated)
    services.showToast(t('rooms:takenOffSeatTitle'), t('rooms:seatGoneBody'));
}

export const noticeEffects: SideEffects = {
  RATE_LIMITED: refusedLine(warning('rooms:rateLimitedTitle', 'rooms:rateLimitedBody')),
  MUTED_WARNING: refusedLine(warning('rooms:mutedTitle', 'rooms:mutedBody')),
  YT_ERROR: warning('rooms:youtubeErrorTitle', 'rooms:youtubeErrorBody'),

  SEAT_KICK({ userId, roomClosed }: { userId?: string; roomClosed?: boolean }, { myUserId, services }) {
    if (!userId || userId !== myUserId || roomClosed) return;
    services.showToast(t('rooms:takenOffSeatTitle'), t('rooms:takenOffSeatBody'));
  },
  SEAT_DELTA: tellOfOwnSeat,
  SEAT_UPDATED: tellOfOwnSeat,
  MODERATION_MUTE: tellOfOwnSeat,
  SEAT_LAYOUT_CONFIG: tellOfLostSeat,
  SUPER_SEAT_REVOKED: tellOfLostSeat,
  SEAT_REQUEST_DECLINED({ targetUserId }: { targetUserId?: string }, scene) {
    if (targetUserId && targetUserId !== scene.myUserId) return;
    const body = t('rooms:seatRequestDeclinedBody');
    toastNowAndThen('SEAT_REQUEST_DECLINED', t('rooms:seatRequestTitle'), body, scene);
  },
  RAISE_HAND_REQUEST({ userId }: { userId?: string }, scene) {
    if (!userId || userId === scene.myUserId) return;
    toastNowAndThen('hand_raise', t('rooms:handRaisedTitle'), t('rooms:handRaisedBody'), scene);
  },
  ROOM_ADMINS_UPDATED({ targetUserId, isAdmin }: { targetUserId?: string; isAdmin?: boolean }, scene) {
    if (!targetUserId || targetUserId !== scene.myUserId) return;
    if (isAdmin) scene.services.showToast(t('rooms:adminAppointedTitle'), t('rooms:adminAppointedBody'));
    else scene.services.showToast(t('rooms:adminRemovedTitle'), t('rooms:adminRemovedBody'));
  },
  ROOM_OWNERSHIP_TRANSFERRED({ newOwnerId }: { newOwnerId?: string }, { before, myUserId, services }) {
    if (!newOwnerId || newOwnerId !== myUserId || before.room?.ownerId === myUserId) return;
    services.showToast(t('rooms:roomIsYoursTitle'), t('rooms:roomIsYoursBody'));
  },
  LEVEL_UP({ userId, level, track }: { userId?: string; level?: number; track?: string }, scene) {
    if (!userId || userId !== scene.myUserId) return;
    scene.services.showToast(t('rooms:levelUpTitle'), t('rooms:levelUpBody', { level, track: track || '' }));
  },

  MODERATION_FORCE_DISCONNECT(
    { targetUserId, reason }: { targetUserId?: string; reason?: string },
    { myUserId, services },
  ) {
    if (!targetUserId || targetUserId !== myUserId) return;
    services.showDialog(t('rooms:moderationNoticeTitle'), reason || t('rooms:removedFromRoom'));
    services.evict();
  },
  BLOCKED_EVICT(payload: { roomId?: string }, { roomId, services }) {
    if (payload.roomId !== roomId) return;
    services.showDialog(t('chat:block_evicted_title'), t('chat:block_evicted_body'));
    services.evict();
  },
};
