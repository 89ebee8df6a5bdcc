import { getRecord, tell } from '@/lib/api/methods';
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';

export const getSupportContacts = () =>
  getRecord<SupportContacts>('/support/contacts', { like: { contacts: [] } });

/** Send the whole conversation, oldest message first. */
export const sendSupportChat = (messages: SupportMessage[]) =>
  tell<{ reply: string }>('/support/chat', { messages });
