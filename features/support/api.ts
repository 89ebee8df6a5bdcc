import { apiFetch } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export const getSupportContacts = () => apiFetch<SupportContacts>('/support/contacts');

/** Takes the whole conversation, oldest first. */
export const sendSupportChat = (messages: SupportMessage[]) =>
  post<{ reply: string }>('/support/chat', { messages });
