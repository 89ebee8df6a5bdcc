import { queryOptions } from '@tanstack/react-query';
import { getRecord, tell } from '@/lib/api/methods';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export const getSupportContacts = () =>
  getRecord<SupportContacts>('/support/contacts', { like: { contacts: [] } });

export const supportContactsQuery = queryOptions({
  queryKey: APP_QUERY_KEYS.catalog.supportContacts,
  queryFn: getSupportContacts,
  staleTime: 300_000,
});

/** Send the whole conversation, oldest message first. Rejects if the assistant has no answer. */
export async function sendSupportChat(messages: SupportMessage[]): Promise<{ reply: string }> {
  const { reply } = await tell<{ reply?: string }>('/support/chat', { messages });
  if (!reply) throw new Error();
  return { reply };
}
