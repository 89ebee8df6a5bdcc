import { getRecord, tell } from '@/lib/api/methods';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export const getSupportContacts = () =>
  getRecord<SupportContacts>('/support/contacts', { like: { contacts: [] } });

/** Takes the whole conversation, oldest first. */
export const sendSupportChat = (messages: SupportMessage[]) =>
  tell<{ reply: string }>('/support/chat', { messages });
