// A stranger's first message waits until it is accepted or deleted. The list changes at once; a refusal is told, and the
// next load shows where the chat stands.
import { acceptConversation, deleteConversation } from '@/features/chat/api';
import { acceptInboxChat, removeInboxChat } from '@/features/chat/inbox-pages';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';

async function orTell(request: Promise<unknown>, otherwise: string): Promise<void> {
  try {
    await request;
  } catch (error) {
    showOutcome(error, t('chat:error'), otherwise);
  }
  // What waited unread there is counted on the tab.
  await queryClient.invalidateQueries({ queryKey: CHAT_QUERY_KEYS.inbox });
}

export function acceptRequest(chatKey: string): Promise<void> {
  acceptInboxChat(queryClient, chatKey);
  return orTell(acceptConversation(chatKey), 'Failed to accept conversation');
}

export function deleteRequest(chatKey: string): Promise<void> {
  removeInboxChat(queryClient, chatKey);
  return orTell(deleteConversation(chatKey), 'Failed to delete conversation');
}
