// A chat has two keys: the phone's "conversation key" contains the peer, the server's "chat key" both users.
import { useAuthStore } from '@/store/auth.store';

export const dmKey = (peerId: string): string => `dm:${peerId}`;
export const groupKey = (groupId: string): string => `group:${groupId}`;

const ownId = (): string => useAuthStore.getState().userId ?? '';

/** The server's key of the user's direct chat with a peer. Groups use `groupKey` for both. */
export const dmChatKey = (peerId: string): string => `dm:${[ownId(), peerId].sort().join(':')}`;

/** Converts the server's chat key to the phone's conversation key. */
export function conversationKeyOf(chatKey: string): string {
  if (!chatKey.startsWith('dm:')) return chatKey;
  const ids = chatKey.slice('dm:'.length).split(':');
  return dmKey(ids.find((id) => id !== ownId()) ?? ids[0]!);
}
