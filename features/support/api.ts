import { apiFetch } from '@/lib/api-client';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export const getSupportContacts = () => apiFetch<SupportContacts>('/support/contacts');

/** Takes the whole conversation, oldest first. */
export const sendSupportChat = (messages: SupportMessage[]) =>
  apiFetch<{ reply: string }>('/support/chat', { method: 'POST', body: { messages } });
