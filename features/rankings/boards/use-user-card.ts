import { useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import type { UserIdentity } from '@/shared/wire/identity';
import type { BoardId } from './boards';

/** What a leaderboard knows about the user whose card opens. */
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

/** Opens the card with the data of the leaderboard, and completes it when the user's record has loaded. */
export function useUserCard(board: BoardId) {
  const [user, setUser] = useState<UserIdentity | null>(null);

  async function open(subject: CardSubject) {
    const opened = identityFrom(subject, board);
    setUser(opened);
    try {
      const [found] = await getUsersByIds([subject.userId]);
      // Meanwhile the card may have been closed, or opened for another user.
      if (found) setUser((shown) => (shown === opened ? found : shown));
    } catch {
      // The card keeps the data of the leaderboard.
    }
  }
  return { user, open, close: () => setUser(null) };
}
