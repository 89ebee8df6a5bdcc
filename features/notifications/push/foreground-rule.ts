import type { Toast } from '@/lib/alert';
import type { PushMessage } from '@/lib/platform/push';

interface OnScreen {
  /** For example "chat:ravi" or "room:7": see `getActiveView`. */
  activeView: string | null;
  activeRoomId: string | null;
}

interface Presentation {
  /** Adds the push to the phone's list of notifications, without a banner or a sound. */
  isListed: boolean;
  toast?: Omit<Toast, 'id'>;
}

const ROOMS = 'tavrio://rooms/';
const GROUPS = 'tavrio://groups/';

/** The toast type for each push type. Other pushes show no toast. */
const TOAST_TYPES = new Map([
  ['dm', 'dm'],
  ['message', 'dm'],
  ['friend_request', 'friend_request'],
  ['friend', 'friend_request'],
  ['follow', 'follow'],
  ['gift', 'gift'],
  ['cp_proposal', 'cp'],
  ['cp', 'cp'],
  ['reward', 'reward'],
  ['room_invite', 'room_invite'],
]);

const DEFAULT_TITLES: Record<string, string> = { dm: 'New Direct Message', follow: 'New Follower' };

const textOrNothing = (value: unknown): string | undefined =>
  typeof value === 'string' && value ? value : undefined;

/** How a push is shown in the foreground. Pushes about what is already on screen are hidden. */
export function presentPush(
  { title, body, data }: PushMessage,
  { activeView, activeRoomId }: OnScreen,
): Presentation {
  const hidden = { isListed: false };
  // This notification keeps the audio of the open room running in the background, and must stay listed.
  if (data.type === 'voice_room') return { isListed: true };
  const url = textOrNothing(data.url) ?? textOrNothing(data.deepLink) ?? '';

  const roomId = data.roomId || (url.startsWith(ROOMS) && url.slice(ROOMS.length));
  const isRoomActive = String(roomId) === activeRoomId || activeView === `room:${roomId}`;
  if (data.isMuted || (roomId && isRoomActive)) return hidden;

  const avatarUrl = textOrNothing(data.avatarUrl) ?? textOrNothing(data.senderAvatar);
  if (data.groupId || url.startsWith(GROUPS)) {
    const groupId = data.groupId || url.slice(GROUPS.length);
    if (activeView === 'messages' || activeView === `group:${groupId}`) return hidden;
    const heading = data.groupName
      ? `${data.senderName || 'Someone'} in ${data.groupName}`
      : title || 'New Group Message';
    return {
      isListed: true,
      toast: { type: 'dm', title: heading, body, url: url || `${GROUPS}${groupId}`, avatarUrl },
    };
  }

  const type = TOAST_TYPES.get(String(data.type));
  if (!type) return { isListed: true };
  const isChatOpen = Boolean(data.senderId) && activeView === `chat:${data.senderId}`;
  if (type === 'dm' && (activeView === 'messages' || isChatOpen)) return hidden;
  return {
    isListed: true,
    toast: {
      type,
      title: title || DEFAULT_TITLES[type] || 'Notification',
      body,
      url: url || undefined,
      avatarUrl,
    },
  };
}
