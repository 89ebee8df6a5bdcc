// A stranger's first message is a request, which the user accepts or deletes. The list changes at once. If
// the server refuses, an alert says so, and the next load shows the actual state.
import { acceptConversation, deleteConversation } from '@/features/chat/api';
import { useChatStore } from '@/features/chat/chat.store';
import { conversationKeyOf } from '@/features/chat/chat-keys';
import { acceptInboxChat, removeInboxChat, renewIfStillRequested } from '@/features/chat/inbox-pages';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';

async function alertOnFailure(chatKey: string, request: Promise<unknown>, otherwise: string): Promise<void> {
  try {
    await request;
  } catch (error) {
    showOutcome(error, t('chat:error'), otherwise);
  }
  renewIfStillRequested(queryClient, chatKey);
  // Unread requests count towards the badge of the tab.
  await queryClient.invalidateQueries({ queryKey: CHAT_QUERY_KEYS.inbox });
}

export function acceptRequest(chatKey: string): Promise<void> {
  acceptInboxChat(queryClient, chatKey);
  return alertOnFailure(chatKey, acceptConversation(chatKey), 'Failed to accept conversation');
}

export function deleteRequest(chatKey: string): Promise<void> {
  removeInboxChat(queryClient, chatKey);
  // Otherwise the old messages would be back with the stranger's next one.
  useChatStore.getState().removeConversation(conversationKeyOf(chatKey));
  return alertOnFailure(chatKey, deleteConversation(chatKey), 'Failed to delete conversation');
}
