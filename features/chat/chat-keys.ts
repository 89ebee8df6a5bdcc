// A chat has two names: the phone's conversation key names the other party, the server's chat key names both.
import { useAuthStore } from '@/store/auth.store';

export const dmKey = (peerId: string): string => `dm:${peerId}`;
export const groupKey = (groupId: string): string => `group:${groupId}`;

const ownId = (): string => useAuthStore.getState().userId ?? '';

/** The server's name of my direct chat with somebody. For groups both names are `groupKey`. */
export const dmChatKey = (peerId: string): string => `dm:${[ownId(), peerId].sort().join(':')}`;

/** The phone's name of the chat that the server calls `chatKey`. */
export function conversationKeyOf(chatKey: string): string {
  if (!chatKey.startsWith('dm:')) return chatKey;
  const ids = chatKey.slice('dm:'.length).split(':');
  return dmKey(ids.find((id) => id !== ownId()) ?? ids[0]!);
}
