import type { RoomChatLine } from '@/shared/wire/room-activity';

const MAX_LISTED = 60;

/** The lines that `ChatPanel` shows, newest first. Invitations to tables are left out. */
export const listedLines = (lines: readonly RoomChatLine[]): RoomChatLine[] =>
  lines
    .filter(({ text, isLudoInvite, isTableInvite }) => text?.trim() && !isLudoInvite && !isTableInvite)
    .slice(-MAX_LISTED)
    .reverse();

/**
 * Counts new lines of other users. The list's length doesn't work for that, because it is limited. The owner's notice only
 * counts in a list that was empty: each reload of the room puts it back at the top.
 */
export function countNewLines(
  before: readonly RoomChatLine[],
  now: readonly RoomChatLine[],
  myUserId: string,
): number {
  if (before === now) return 0;
  const held = new Set(before.map(({ id }) => id));
  const isNew = ({ id, isOwnerNotice }: RoomChatLine) =>
    !held.has(id) && !(isOwnerNotice && before.length > 0);
  return now.filter((line) => isNew(line) && line.userId !== myUserId).length;
}

export const hasNoProfile = (userId: string): boolean =>
  userId === '' || userId === 'system' || /^(bot|anon)_/.test(userId);
