// Opens the card of somebody in the room, and a chat with them.
import { isAnonymousUser } from '@/features/social/relations';
import { getUserById } from '@/features/users/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { openChat } from '@/lib/navigation';
import { seatUserId } from '@/shared/seat-user-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { useRoomStore } from '@/store/room.store';
import { closeRoomSheet, openRoomSheet, useRoomModalsStore } from '../room-modals.store';

const LOWEST_LEVELS = { blueLevel: 1, pinkLevel: 1, vipTier: 0, svipTier: 0, isAdmin: false } as const;
const ANONYMOUS = { username: 'Anonymous', displayName: 'Anonymous', isAnonymous: true, avatarUrl: null };

/** Shown until the user's record has loaded. */
const placeholderUser = (userId: string, names: Partial<UserIdentity>): UserIdentity => ({
  userId,
  ...names,
  identity: { ...LOWEST_LEVELS, isGlobalModerator: false, isCoinSeller: false },
});

/** Loads the user's whole record, and shows it unless another card has been opened meanwhile. */
async function loadRecord(userId: string): Promise<void> {
  const user = await getUserById(userId).catch(() => null);
  if (user && useRoomModalsStore.getState().user?.userId === userId) useRoomModalsStore.setState({ user });
}

/** Opens a user's card from a seat, the chat or a list. `names` is what the caller knows of the user. */
export function openUserCard(userId: string, names: Partial<UserIdentity> = {}): void {
  if (!userId || userId === 'system') return;
  const known = useIdentityCacheStore.getState().usersById[userId];
  const seat = useRoomStore.getState().room?.seatsArray.find((one) => seatUserId(one) === userId);
  const seatIndex = seat?.seatIndex ?? null;
  if (isAnonymousUser({ ...known, userId })) {
    openRoomSheet('userCard', {
      user: { ...(known ?? placeholderUser(userId, {})), ...ANONYMOUS },
      seatIndex,
    });
    return;
  }
  const user = known ?? placeholderUser(userId, { displayName: 'Guest', username: 'user', ...names });
  if (openRoomSheet('userCard', { user, seatIndex }) && !known) void loadRecord(userId);
}

export function writeTo(userId: string): void {
  closeRoomSheet('userCard');
  openChat(userId, 'dm');
}
