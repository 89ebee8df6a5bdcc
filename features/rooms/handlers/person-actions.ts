// The card of a user, and what it leads to.
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { openChat } from '@/lib/navigation';
import { seatUserId } from '@/shared/seat-user-id';
import type { LatestInteractions } from './interaction-params';
import { fetchSelectedUser, unknownUser } from './selected-user';

export type PersonHandlers = ReturnType<typeof createPersonActions>;

export function createPersonActions(latest: LatestInteractions) {
  const handleCloseUserProfile = (): void => {
    latest.current.setSelectedSeatIndex(null);
    latest.current.setSelectedUser(null);
  };

  return {
    handleCloseUserProfile,
    handlePrivateMessage(userId: string): void {
      // The selection is cleared before the chat opens, so that no card is left over the room when
      // the user comes back.
      handleCloseUserProfile();
      openChat(userId, 'dm');
    },
    // The trailing space lets the user type on directly after the name.
    handleMentionUser: (name: string): void => latest.current.setMentionDraft(`@${name} `),
    handleClearMentionDraft: (): void => latest.current.setMentionDraft(null),

    /** In the chat, where a sender may long have left the seats. */
    handlePressAvatar(userId: string, displayName: string): void {
      // Without a real user behind the id there is no card to show, and the current selection
      // stays as it is.
      if (!userId || userId === 'system') return;
      const { room, identityByUserId, setSelectedSeatIndex, setSelectedUser } = latest.current;
      // The people of this room come first, and the shared cache is asked only for somebody the
      // room doesn't know.
      const known = identityByUserId[userId] ?? useIdentityCacheStore.getState().usersById[userId];
      const seat = room?.seatsArray.find((one) => seatUserId(one) === userId);
      // Seat 0 is a valid index, so only a missing seat may become null.
      setSelectedSeatIndex(seat?.seatIndex ?? null);
      if (known) {
        setSelectedUser(known);
        return;
      }
      const username = displayName.toLowerCase().replace(/\s+/g, '_');
      setSelectedUser(unknownUser(userId, { username, displayName, avatarUrl: null }));
      // Not awaited, because the card is already open with the provisional data.
      void fetchSelectedUser(userId);
    },
  };
}
