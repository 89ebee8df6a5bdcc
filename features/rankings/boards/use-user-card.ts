import { useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import type { UserIdentity } from '@/shared/wire/identity';
import type { BoardId } from './boards';

/** Whose card to open, as far as a board knows them. */
export interface CardSubject {
  userId: string;
  name: string;
  avatarUrl?: string | null;
  level?: number;
}

function identityFrom({ userId, name, avatarUrl, level = 1 }: CardSubject, board: BoardId): UserIdentity {
  return {
    userId,
    username: name.toLowerCase().replace(/\s+/g, '_'),
    displayName: name,
    avatarUrl: avatarUrl ?? null,
    identity: {
      blueLevel: board === 'blue' ? level : 1,
      pinkLevel: board === 'pink' ? level : 1,
      vipTier: board === 'royal' ? level : 0,
      svipTier: board === 'noble' ? level : 0,
      isAdmin: false,
    },
  };
}

/** The card opens with what the board knows and completes itself when the record has come. */
export function useUserCard(board: BoardId) {
  const [user, setUser] = useState<UserIdentity | null>(null);

  async function open(subject: CardSubject) {
    const opened = identityFrom(subject, board);
    setUser(opened);
    try {
      const [found] = await getUsersByIds([subject.userId]);
      // Closed, or somebody else's by now.
      if (found) setUser((shown) => (shown === opened ? found : shown));
    } catch {
      // What the board knows has to do.
    }
  }
  return { user, open, close: () => setUser(null) };
}
