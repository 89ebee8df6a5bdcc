import { router } from 'expo-router';
import { useChatStore } from '@/features/chat/chat.store';
import { dmKey, groupKey } from '@/features/chat/chat-keys';
import type { ChatKind, InboxItem } from '@/shared/wire/chat';

/** Creates the chat in the store, where its screen expects it, and returns the address of that screen. */
function prepareConversation(kind: ChatKind, id: string) {
  const isDirect = kind === 'dm';
  useChatStore.getState().ensureConversation(isDirect ? dmKey(id) : groupKey(id), kind, id);
  const path = encodeURIComponent(id);
  return isDirect ? (`/(tabs)/messages/dm/${path}` as const) : (`/(tabs)/messages/group/${path}` as const);
}

export const openConversation = (kind: ChatKind, id: string): void =>
  router.push(prepareConversation(kind, id));

/** Opens a chat in place of the screen on which it was chosen. */
export const replaceWithConversation = (kind: ChatKind, id: string): void =>
  router.replace(prepareConversation(kind, id));

export function openRow({ kind, peerUserId, groupId }: InboxItem): void {
  if (kind === 'dm' && peerUserId) openConversation('dm', peerUserId);
  else if (groupId) openConversation('group', groupId);
}
