// The lines of the room chat, the owner's notice first. The last sixty are kept.
import { textOf } from '@/lib/api/json';
import { isAnonymousId } from '@/shared/anonymous-id';
import { DEFAULT_ROOM_NOTICE } from '@/shared/room-notice';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { withNewData } from './same';
import type { HeldRoom } from './state';

const MAX_LINES = 60;

const noticeId = (roomId: string) => `notice-${roomId}`;
const isNotice = ({ id }: RoomChatLine) => id.startsWith('notice-');
/** Whether this phone has added the line itself, in the room or in a game, before the server had it. */
const isLocal = ({ id }: RoomChatLine) => id.startsWith('local-') || id.startsWith('ingame-');
const isAnonymous = (line: RoomChatLine) => line.isAnonymous || isAnonymousId(String(line.userId));

const noticeText = (description: string | undefined) => textOf(description).trim() || DEFAULT_ROOM_NOTICE;

export function ownerNotice(room: HeldRoom): RoomChatLine {
  const { owner } = room;
  return {
    id: noticeId(room._id),
    userId: String(owner?.userId ?? room.ownerId),
    userName: owner?.displayName || owner?.username || 'Room Owner',
    text: noticeText(room.description),
    avatarUrl: owner?.avatarUrl ?? null,
    avatarFrame: owner?.avatarFrame ?? null,
    chatBubble: owner?.chatBubble ?? null,
    gender: owner?.gender ?? 'secret',
    blueLevel: owner?.blueLevel ?? 1,
    pinkLevel: owner?.pinkLevel ?? 1,
    vipTier: owner?.vipTier ?? 0,
    svipTier: owner?.svipTier ?? 0,
    isSystem: false,
    isOwnerNotice: true,
  };
}

const replaced = (lines: RoomChatLine[], index: number, line: RoomChatLine): RoomChatLine[] =>
  lines[index] === line ? lines : lines.map((held, i) => (i === index ? line : held));

/** Adds the notice as the first line, or updates it in its place. */
export function withNotice(lines: RoomChatLine[], notice: RoomChatLine): RoomChatLine[] {
  const index = lines.findIndex(({ id }) => id === notice.id);
  return index < 0 ? [notice, ...lines] : replaced(lines, index, withNewData(lines[index]!, notice));
}

export function withNoticeText(lines: RoomChatLine[], room: HeldRoom): RoomChatLine[] {
  const index = lines.findIndex(({ id }) => id === noticeId(room._id));
  if (index < 0) return lines;
  return replaced(lines, index, withNewData(lines[index]!, { text: noticeText(room.description) }));
}

/** Whether `line`, which the server has sent, confirms the local line `held`. */
function isLocalCopyOf(held: RoomChatLine, line: RoomChatLine): boolean {
  if (!isLocal(held)) return false;
  if (held.id.startsWith('local-img-')) {
    return Boolean(line.imageUrl) && (held.userId === line.userId || isAnonymous(line) || isAnonymous(held));
  }
  return held.text === line.text && (held.userId === line.userId || isAnonymous(line));
}

/** Removes line breaks: hundreds of them in one message would push all others off the screen. */
const inOneLine = (line: RoomChatLine): RoomChatLine =>
  line.text?.includes('\n') ? { ...line, text: line.text.replace(/\s*\n\s*/g, ' ') } : line;

export function withLine(lines: RoomChatLine[], added: RoomChatLine): RoomChatLine[] {
  const line = isNotice(added) ? added : inOneLine(added);
  if (lines.some(({ id }) => id === line.id)) return isNotice(line) ? withNotice(lines, line) : lines;
  if (isNotice(line)) return [line, ...lines.slice(2 - MAX_LINES)];
  // Replaces only the oldest match: the same text may have been sent twice.
  const localCopy = isLocal(line) ? -1 : lines.findIndex((held) => isLocalCopyOf(held, line));
  return localCopy < 0 ? [...lines.slice(1 - MAX_LINES), line] : replaced(lines, localCopy, line);
}

export const clearedBy = (userName: string | undefined, now: number): RoomChatLine[] => [
  {
    id: `chat-cleared-${now}`,
    userId: 'system',
    userName: 'System',
    text: `${userName || 'Host/Admin'} cleared the chat`,
    isSystem: true,
  },
];
