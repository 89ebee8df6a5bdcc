// The user whose card is open.
import { getUserById } from '@/features/users/api';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { useRoomModalsStore } from '../room-modals.store';

/** The card opens with what is known; the rest follows, unless another card has been opened meanwhile. */
export async function fetchSelectedUser(userId: string): Promise<void> {
  if (isAnonymousId(userId)) return;
  const user = await getUserById(userId).catch(() => null);
  if (!user) return;
  const { selectedUser } = useRoomModalsStore.getState();
  // The setter would open the card, and an open one is left as it is.
  if (selectedUser?.userId === userId) useRoomModalsStore.setState({ selectedUser: user });
}

const NEWCOMER = { blueLevel: 1, pinkLevel: 1, vipTier: 0, svipTier: 0, isAdmin: false } as const;

export const unknownUser = (userId: string, names: Partial<UserIdentity>): UserIdentity => ({
  userId,
  ...names,
  identity: { ...NEWCOMER, isGlobalModerator: false, isCoinSeller: false },
});
