import type { RoomChatLine } from '@/shared/wire/room-activity';

export type ChatItemType =
  | 'system_crown'
  | 'system_gift'
  | 'system'
  | 'image'
  | 'ludo_invite'
  | 'table_invite'
  | 'lucky_result'
  | 'text';

/** The list reuses a row only for lines of the same type. */
export function getItemType(line: RoomChatLine): ChatItemType {
  if (line.isSystem) {
    if (line.isCrownTakeover) return 'system_crown';
    return line.isGiftAnnouncement ? 'system_gift' : 'system';
  }
  if (line.imageUrl) return 'image';
  if (line.isLudoInvite) return 'ludo_invite';
  if (line.isTableInvite) return 'table_invite';
  return line.isLuckyResult ? 'lucky_result' : 'text';
}

export type RowShape = 'invite' | 'lucky' | 'message' | 'system';

/** Which row component draws a line. An invitation without its card is drawn like an ordinary line. */
export function rowShapeOf(line: RoomChatLine): RowShape {
  if ((line.isTableInvite && line.tableCard) || (line.isLudoInvite && line.ludoCard)) return 'invite';
  if (line.isLuckyResult) return 'lucky';
  return line.isSystem ? 'system' : 'message';
}

/** Removes the lines of people whom the user has blocked. */
export function withoutBlocked(
  lines: RoomChatLine[],
  blockedIds: readonly unknown[] | undefined,
): RoomChatLine[] {
  if (!blockedIds?.length) return lines;
  const blocked = new Set(blockedIds.map(String));
  return lines.filter(({ userId }) => !userId || !blocked.has(String(userId)));
}
