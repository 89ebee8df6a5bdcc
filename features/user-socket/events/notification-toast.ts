/*
 * Turns a notification into the content of a toast, or into null when none should appear.
 * `toastOfNotification` first drops some room invitations, then picks a builder from `DEFAULTS` by
 * category and lets the notification's own title and body override the builder's texts. The
 * builders read names and amounts from the nested `payload`, while category, title, body and link
 * come from the notification itself.
 */
import { linkOf } from '@/features/notifications/link-of';
import type { Toast } from '@/lib/alert';
import { sentence } from '@/lib/sentence';
import type { NotificationRecord } from '@/shared/wire/notification';
import type { Payload } from './event';

type Notice = Omit<Toast, 'id'>;

/**
 * With `||`, an empty name falls through to the next one, as a missing one does.
 */
const personIn = ({ fromUsername, fromName }: Payload): string => fromUsername || fromName || 'Someone';

/** Default texts by category, for notifications without a text. */
const DEFAULTS: Record<string, (details: Payload, notification: Payload) => Notice> = {
  follow: ({ followerName, followerAvatar }, { title }) => ({
    type: 'follow',
    title: 'New Follower',
    body: `${followerName || title || 'Someone'} started following you`,
    avatarUrl: followerAvatar || undefined,
  }),
  friend_request: (details) => ({
    type: 'friend_request',
    title: 'Friend Request',
    body: `${personIn(details)} ${details.accepted ? 'accepted your friend request' : 'wants to be friends'}`,
  }),
  // A quantity of 3 gives "3x Rose". With 1, or with no quantity, the comparison is false and the
  // text is just "Rose".
  gift: ({ senderName, quantity, giftName }) => ({
    type: 'gift',
    title: 'Gift Received 🎁',
    body: `${senderName || 'Someone'} sent you ${quantity > 1 ? `${quantity}x ` : ''}${giftName || 'a gift'}`,
  }),
  cp_proposal: (details) => ({
    type: 'cp',
    title: details.accepted ? 'CP Accepted ❤️' : 'CP Proposal 💍',
    body: `${personIn(details)} ${details.accepted ? 'accepted your CP proposal!' : 'sent you a CP proposal'}`,
  }),
  reward: ({ title, body, message }) => ({
    type: 'reward',
    title: title || 'Reward Received 🏆',
    body: body || message || 'You received a reward!',
  }),
  room_invite: ({ fromUsername, fromName, roomName }) => ({
    type: 'room_invite',
    title: 'Room Invite 🎤',
    body: `${fromUsername ? `@${fromUsername}` : fromName || 'A friend'} invited you to join "${roomName ?? 'their room'}"`,
  }),
};

/** The toast for a new notification, or null if none should be shown. */
export function toastOfNotification(notification: Payload, activeRoomId: string | null): Notice | null {
  const details: Payload = notification.payload ?? {};
  const { category, title, body } = notification;
  // An invitation without a room id is dropped even if it has a text of its own.
  if (category === 'room_invite' && (!details.roomId || details.roomId === activeRoomId)) return null;

  // A plain lookup would also find inherited members: the category "constructor" would yield a
  // function of `Object.prototype`.
  const describe = Object.hasOwn(DEFAULTS, category) ? DEFAULTS[category] : undefined;
  if (!describe && !title && !body) return null;
  const usual: Notice = describe?.(details, notification) ?? {
    type: 'general',
    title: 'Notification',
    body: '',
  };
  return {
    ...usual,
    title: title || usual.title,
    body: sentence(body || usual.body),
    // In other categories, only the server's own link counts.
    url: describe ? linkOf(notification as NotificationRecord) : notification.deepLink || undefined,
  };
}
