// What the user is told in a toast or a dialog, up to being put out of the room.
import { t } from '@/lib/i18n/i18n';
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
    toastNowAndThen(type, title, message || payload.message || fallback, scene);
  };

export const noticeEffects: SideEffects = {
  RATE_LIMITED: warning('Rate Limited', 'Action rate limited. Please slow down.'),
  MUTED_WARNING: warning('Muted', 'You are currently muted in this room.'),
  YT_ERROR: warning('YouTube Error', 'YouTube playback error.'),

  SEAT_REQUEST_DECLINED({ targetUserId }: { targetUserId?: string }, scene) {
    if (targetUserId && targetUserId !== scene.myUserId) return;
    const body = 'Your seat request was declined by the room host.';
    toastNowAndThen('SEAT_REQUEST_DECLINED', 'Seat Request', body, scene);
  },
  RAISE_HAND_REQUEST({ userId }: { userId?: string }, scene) {
    if (!userId || userId === scene.myUserId) return;
    toastNowAndThen('hand_raise', 'Hand Raised', 'A listener raised their hand in the room', scene);
  },
  ROOM_ADMINS_UPDATED({ targetUserId, isAdmin }: { targetUserId?: string; isAdmin?: boolean }, scene) {
    if (!targetUserId || targetUserId !== scene.myUserId) return;
    if (isAdmin) scene.services.showToast('Admin Appointed', 'You have been appointed as a Room Admin.');
    else scene.services.showToast('Admin Removed', 'You are no longer an admin of this room.');
  },
  LEVEL_UP({ userId, level, track }: { userId?: string; level?: number; track?: string }, scene) {
    if (!userId || userId !== scene.myUserId) return;
    scene.services.showToast('Level Up! 🌟', `You reached Level ${level} on the ${track || ''} track!`);
  },

  MODERATION_FORCE_DISCONNECT(
    { targetUserId, reason }: { targetUserId?: string; reason?: string },
    { myUserId, services },
  ) {
    if (!targetUserId || targetUserId !== myUserId) return;
    services.showDialog('Moderation Notice', reason || 'You were removed from this room.');
    services.evict();
  },
  BLOCKED_EVICT(payload: { roomId?: string }, { roomId, services }) {
    if (payload.roomId !== roomId) return;
    services.showDialog(t('chat:block_evicted_title'), t('chat:block_evicted_body'));
    services.evict();
  },
};
