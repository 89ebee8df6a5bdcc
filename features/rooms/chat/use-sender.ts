import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomIdentity } from '../identity/use-room-identity';

export interface RowProps {
  line: RoomChatLine;
  /** The sender's record, where the room has one. */
  identity?: UserIdentity;
  onPressAvatar?: (userId: string, displayName: string) => void;
}

/** How the sender of a line is shown: what came with the line, and what the room knows besides. */
export function useSender(line: RoomChatLine, identity?: UserIdentity) {
  // Nothing that is known of somebody may show through an anonymous line.
  const { userId, isAnonymous, avatarFrame } = line;
  // Lines tell what was worn when they were written: by now it may have ended, unless nobody knows better.
  const known = useRoomIdentity(isAnonymous ? null : userId, { occupant: { userId, avatarFrame } }, identity);
  const badge = line.displayedBadge || known.displayedBadge;
  const isStaff = Boolean(line.isAdmin || known.isAdmin || line.isGlobalModerator || known.isGlobalModerator);
  return {
    name: line.userName || known.displayName,
    picture: line.avatarUrl || known.avatarUrl,
    frame: known.avatarFrame,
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
