import type { FamilyRoom } from '@/shared/wire/family';

/** The family member whom a room's card names, and how many others are inside. */
export function featuredIn(room: FamilyRoom) {
  // The owner isn't counted.
  const count = room.clanMembersCount ?? 0;
  if (room.isOwnerClanMember)
    return { name: room.ownerName ?? '', avatarUrl: room.ownerAvatarUrl, role: 'Owner', others: count };
  const [first] = room.clanMembers ?? [];
  return first
    ? {
        name: first.displayName || first.username,
        avatarUrl: first.avatarUrl,
        role: first.isSeated ? 'On mic' : 'Inside',
        others: Math.max(0, count - 1),
      }
    : null;
}
