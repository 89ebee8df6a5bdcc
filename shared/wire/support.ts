/** GET /support/contacts */
export interface SupportContacts {
  email?: string;
  contacts: SupportContact[];
}

export interface SupportContact {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  /** "owner", or anything else for an official. */
  role?: string;
  /** Older servers leave it out for administrators. */
  isAdmin?: boolean;
}

export interface SupportMessage {
  role: 'user' | 'assistant';
  content: string;
}
