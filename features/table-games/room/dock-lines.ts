import type { RoomChatLine } from '@/shared/wire/room-activity';

const MAX_LISTED = 60;

/** What the panel lists, the newest first. Invitations to tables are of no use at a table. */
export const listedLines = (lines: readonly RoomChatLine[]): RoomChatLine[] =>
  lines
    .filter(({ text, isLudoInvite, isTableInvite }) => text?.trim() && !isLudoInvite && !isTableInvite)
    .slice(-MAX_LISTED)
    .reverse();

/** How many lines of others have come. The list itself stops growing when it is full. */
export function arrivals(
  before: readonly RoomChatLine[],
  now: readonly RoomChatLine[],
  myUserId: string,
): number {
  if (before === now) return 0;
  const held = new Set(before.map(({ id }) => id));
  return now.filter(({ id, userId }) => !held.has(id) && userId !== myUserId).length;
}

export const isNobody = (userId: string): boolean =>
  userId === '' || userId === 'system' || /^(bot|anon)_/.test(userId);
