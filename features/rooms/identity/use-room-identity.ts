/*
 * Subscribes to the identity cache, the auth store and the inventory, and passes what it reads to
 * `roomIdentityOf`, so both ways of resolving a user share the same rules. A given `identity` wins
 * over the cache, and the cache over the seat.
 */
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { type RoomIdentity, roomIdentityOf } from './resolve-room-identity';

/** Like `resolveRoomIdentity`, but rerenders when something about the user changes. */
export function useRoomIdentity(
  userId: string | null | undefined,
  seat?: Pick<WireSeat, 'occupant'> | null,
  identity?: UserIdentity,
): RoomIdentity {
  const id = userId ?? '';
  const cached = useIdentityCacheStore((s) => s.usersById[id]);
  const isMe = useAuthStore((s) => s.userId === id);
  // For other users the selector stays null, so a change of the inventory redraws only the phone's
  // own user.
  const activeAvatarFrame = useInventoryStore((s) => (isMe ? s.activeAvatarFrame : null));
  const activeMicWave = useInventoryStore((s) => (isMe ? s.activeMicWave : null));
  const activeChatBubble = useInventoryStore((s) => (isMe ? s.activeChatBubble : null));
  return roomIdentityOf(id, {
    user: identity ?? cached ?? seat?.occupant,
    cached,
    worn: isMe ? { activeAvatarFrame, activeMicWave, activeChatBubble } : null,
  });
}
