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

/** Lines of one kind take over each other's rows. */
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

/** How a line is drawn. An invitation without its card still says what it has to say. */
export function rowShapeOf(line: RoomChatLine): RowShape {
  if ((line.isTableInvite && line.tableCard) || (line.isLudoInvite && line.ludoCard)) return 'invite';
  if (line.isLuckyResult) return 'lucky';
  return line.isSystem ? 'system' : 'message';
}

/** Without the lines of those whom the user has blocked. */
export function withoutBlocked(
  lines: RoomChatLine[],
  blockedIds: readonly unknown[] | undefined,
): RoomChatLine[] {
  if (!blockedIds?.length) return lines;
  const blocked = new Set(blockedIds.map(String));
  return lines.filter(({ userId }) => !userId || !blocked.has(String(userId)));
}
