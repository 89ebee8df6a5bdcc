import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomIdentity } from '../identity/use-room-identity';

export interface RowProps {
  line: RoomChatLine;
  /** The sender's identity, if the room has loaded it. */
  identity?: UserIdentity;
  onPressAvatar?: (userId: string, displayName: string) => void;
}

/** How to show the sender of a line: from the line itself, and from what the room knows. */
export function useSender(line: RoomChatLine, identity?: UserIdentity) {
  // An anonymous line must not show anything that is known about its sender.
  const known = useRoomIdentity(line.isAnonymous ? null : line.userId, null, identity);
  const badge = line.displayedBadge || known.displayedBadge;
  const isStaff = Boolean(line.isAdmin || known.isAdmin || line.isGlobalModerator || known.isGlobalModerator);
  return {
    name: line.userName || known.displayName,
    picture: line.avatarUrl || known.avatarUrl,
    frame: known.isAnonymous ? null : known.avatarFrame || line.avatarFrame || null,
    bubble: line.chatBubble || known.chatBubble,
    nameColor: known.nicknameColor,
    goldNameKey: known.goldNameKey,
    isAnonymous: known.isAnonymous,
    blueLevel: line.blueLevel || known.blueLevel,
    pinkLevel: line.pinkLevel || known.pinkLevel,
    svipTier: line.svipTier || known.svipTier,
    vipTier: line.vipTier || known.vipTier,
    officialTier: isStaff || line.officialTier ? line.officialTier || 'manager' : null,
    isCoinSeller: line.isCoinSeller || known.isCoinSeller,
    clan: !line.isAnonymous && line.clanTag && line.clanTier ? line : null,
    badge: !line.isAnonymous && typeof badge === 'string' ? badge : null,
  };
}
