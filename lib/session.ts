// Who is signed in, for core services. The session store stands above them and connects itself here when it loads.
import type { SessionRecord } from '@/shared/wire/account';

export interface SessionAccess {
  userId: () => string | null;
  accessToken: () => string | null;
  /** Raised by every stored session, a refreshed one included. */
  epoch: () => number;
  /** The refresh token kept on this phone. */
  storedRefreshToken: () => Promise<string | null>;
  /**
   * Stores what a refresh answered. Gives false, and stores nothing, when `refreshToken`, which was sent, is no
   * longer the stored one: the user has signed out, or in again, meanwhile.
   */
  replaceSession: (record: SessionRecord, refreshToken: string) => Promise<boolean>;
  logout: (reason?: string) => Promise<void>;
}

export const session: SessionAccess = {
  userId: () => null,
  accessToken: () => null,
  epoch: () => 0,
  storedRefreshToken: async () => null,
  replaceSession: async () => false,
  logout: async () => {},
};

export function connectSession(access: SessionAccess): void {
  Object.assign(session, access);
}
