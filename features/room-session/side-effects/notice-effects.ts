// What the user is told in a toast or a dialog, up to being put out of the room.
import { t } from '@/lib/i18n/i18n';
import { useRoomStore } from '@/store/room.store';
import { createPauses, type Scene, type SideEffects } from './scene';

const mayToast = createPauses(5000);

function toastNowAndThen(key: string, title: string, body: string, { services }: Scene): void {
  if (mayToast(key, services.now())) services.showToast(title, body);
}

/** Says what the server says, which may stand beside the payload. */
const warning =
  (title: string, fallback: string): SideEffects[string] =>
  (payload: { message?: string }, scene) => {
    const { type, message } = scene.event as { type: string; message?: string };
    toastNowAndThen(type, t(title), message || payload.message || t(fallback), scene);
  };

/** Lines are judged in order, so a refusal means the oldest that nobody has confirmed. */
function withdrawOwnLine(): void {
  const { chatMessages, removeChatMessage } = useRoomStore.getState();
  const refused = chatMessages.find(({ id }) => id.startsWith('local-') && !id.startsWith('local-img-'));
  if (refused) removeChatMessage(refused.id);
}

const refusedLine =
  (tell: SideEffects[string]): SideEffects[string] =>
  (payload, scene) => {
    withdrawOwnLine();
    tell?.(payload, scene);
  };

export const noticeEffects: SideEffects = {
  RATE_LIMITED: refusedLine(warning('rooms:rateLimitedTitle', 'rooms:rateLimitedBody')),
  MUTED_WARNING: refusedLine(warning('rooms:mutedTitle', 'rooms:mutedBody')),
  YT_ERROR: warning('rooms:youtubeErrorTitle', 'rooms:youtubeErrorBody'),

  SEAT_KICK({ userId, roomClosed }: { userId?: string; roomClosed?: boolean }, { myUserId, services }) {
    if (!userId || userId !== myUserId || roomClosed) return;
    services.showToast(t('rooms:takenOffSeatTitle'), t('rooms:takenOffSeatBody'));
  },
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
