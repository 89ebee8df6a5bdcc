import { apiFetch } from '@/lib/api-client';
import { tell } from '@/lib/api-methods';
import { listOf } from '@/lib/json';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export async function getSupportContacts(): Promise<SupportContacts> {
  const answer = await apiFetch<SupportContacts>('/support/contacts');
  return { ...answer, contacts: listOf(answer?.contacts) };
}

/** Takes the whole conversation, oldest first. */
export const sendSupportChat = (messages: SupportMessage[]) =>
  tell<{ reply: string }>('/support/chat', { messages });
