/*
 * Turns a notification into the icon, heading and body of its row. Text that the notification
 * brings along wins; otherwise the category supplies a label and a sentence built from the
 * payload. Unknown categories get a bell and a general heading.
 */
import { entry } from '@/lib/assets/resolve-asset';
import type { NotificationRecord } from '@/shared/wire/notification';

/**
 * The label is used only when the notification has no title.
 */
const categories: Record<string, [icon: string, label: string]> = {
  friend_request: ['🧑‍🤝‍🧑', 'Friend request'],
  room_invite: ['🎤', 'Room invite'],
  event: ['🎉', 'Event'],
  gift: ['🎁', 'Gift'],
  message: ['💬', 'Message'],
  warning: ['⚠️', 'Warning'],
  level_up: ['⭐', 'Level up'],
  moment: ['📸', 'Moment'],
  agency_invite: ['🏢', 'Agency invite'],
  agency_request: ['🏢', 'Agency application'],
  agency_target_settled: ['🎯', 'Agency target'],
  host_monthly_salary: ['💰', 'Host salary'],
  follow: ['👤', 'New follower'],
  reward: ['🏆', 'Reward'],
  withdrawal: ['💸', 'Withdrawal'],
  cp_proposal: ['💍', 'CP Proposal'],
};

type Payload = NonNullable<NotificationRecord['payload']>;

/** Describe a notification that has no text of its own. */
const describeByCategory: Record<string, (payload: Payload) => string | undefined> = {
  follow: ({ followerName }) =>
    followerName ? `${followerName} started following you` : 'Started following you',
  // The brackets around the choice are needed, as `+` binds more tightly than `?:`. With a sender
  // but no text this gives "Ravi: Sent you a message".
  message: ({ senderName, text }) => (senderName ? `${senderName}: ` : '') + (text || 'Sent you a message'),
  // Each part has its own fallback: Ravi, 3 and Rose give "Ravi sent 3x Rose", an empty payload
  // gives "Someone sent a gift".
  gift: ({ senderName, quantity = 1, giftName }) =>
    `${senderName || 'Someone'} sent ${quantity > 1 ? `${quantity}x ` : ''}${giftName || 'a gift'}`,
  room_invite: ({ roomName }) => `Invited you to ${roomName ? `"${roomName}"` : 'a room'}`,
  // The same category covers both the request and its acceptance; `accepted` tells them apart.
  friend_request: ({ accepted }) => (accepted ? 'Friend request accepted' : 'Wants to be friends'),
  cp_proposal: ({ accepted }) => (accepted ? 'CP proposal accepted ❤️' : 'Sent you a CP proposal 💍'),
  reward: ({ title, body, message }) => title || body || message || 'Reward received',
  withdrawal: ({ message, status }) => message || `Status: ${status || 'processed'}`,
};

/** The icon and texts of a row in the list of notifications. */
export function notificationTexts({ category, title, body, payload = {} }: NotificationRecord) {
  const [icon, label] = entry(categories, category) ?? ['🔔', 'Notification'];
  // Other categories, such as a warning, use the payload's text, or have no body if it holds none.
  const describe = entry(describeByCategory, category) ?? (({ message, body }) => message || body);
  // The default in the parameters covers only a missing payload; `?? {}` also covers null, which
  // the functions above couldn't destructure.
  return { icon, heading: title || label, body: body || describe(payload ?? {}) };
}
