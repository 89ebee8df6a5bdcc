// The current session, for code that can't import the session store, which connects itself here.
import type { SessionRecord } from '@/shared/wire/account';

export interface SessionAccess {
  userId: () => string | null;
  accessToken: () => string | null;
  /** Increases each time a session is stored, also after a refresh. */
  epoch: () => number;
  /** The refresh token kept on this phone. */
  storedRefreshToken: () => Promise<string | null>;
  /**
   * Stores the result of a refresh that was requested with `refreshToken`. Returns false and stores nothing
   * if another token is stored by now: the user has signed out, or in again.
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
