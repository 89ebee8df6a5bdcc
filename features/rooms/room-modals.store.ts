// Which of the room's sheets is open, and what it is about. At most one is; a moderation notice may lie over it.
import { create } from 'zustand';
import { type ChatTarget, connectRoomChats } from '@/lib/navigation';
import { setSheetOpen } from '@/lib/open-sheet';
import type { GiftComboSeed, LuckyGiftResult } from '@/shared/wire/gift';
import type { UserIdentity } from '@/shared/wire/identity';
import type { GameInvite } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';

/** The names of the sheets. Each is declared beside its sheet, in modals/sheet-table.tsx. */
export interface RoomSheets {
  /** The dialog at the way out, which opens whatever becomes of the others. */
  wayOut: true;
}

export type SheetKey = keyof RoomSheets;

/** What a sheet is opened for. It goes with the sheet. */
interface Subject {
  /** Whose card it is, and the seat that they had. */
  user: UserIdentity | null;
  seatIndex: number | null;
  /** Whom the gifts are for to begin with. */
  recipientId: string | null;
  luckyWin: LuckyGiftResult | null;
  chat: ChatTarget | null;
  /** By its name in modals/games.tsx. */
  game: string | null;
  matchId: string | null;
  /** The user has come to play: a free seat at the table is theirs. */
  isJoining: boolean;
}

export interface RoomModalsState extends Subject {
  activeSheet: SheetKey | null;
  /** On display without a sheet, like the invitation to a game. */
  giftCombo: GiftComboSeed | null;
  gameInvite: GameInvite | null;
  moderationNotice: { code: string | null; message: string | null } | null;
}

const NOTHING: Subject = {
  user: null,
  seatIndex: null,
  recipientId: null,
  luckyWin: null,
  chat: null,
  game: null,
  matchId: null,
  isJoining: false,
};

const AT_START: RoomModalsState = {
  ...NOTHING,
  activeSheet: null,
  giftCombo: null,
  gameInvite: null,
  moderationNotice: null,
};

/** What the server sends opens at once, whatever the user has just opened. */
const INTERRUPTING: readonly string[] = ['luckyWin'];

/** A second tap within this time was meant for the sheet before. */
export const OPEN_LOCK_MS = 300;

let lastOpenedAt = 0;

export const useRoomModalsStore = create<RoomModalsState>(() => AT_START);
const { getState, setState } = useRoomModalsStore;

/**
 * The one way to open a sheet; it closes the one before. Gives false, and changes nothing, when the sheet is open already
 * or the last opening was a moment ago.
 */
export function openRoomSheet(key: SheetKey, subject: Partial<Subject> = {}): boolean {
  const { activeSheet, game, matchId } = getState();
  const isSame = game === (subject.game ?? null) && (!subject.matchId || subject.matchId === matchId);
  if (activeSheet === key && isSame) return false;
  const now = Date.now();
  if (!INTERRUPTING.includes(key) && now - lastOpenedAt < OPEN_LOCK_MS) return false;
  lastOpenedAt = now;
  setState({ ...NOTHING, ...subject, activeSheet: key, moderationNotice: null });
  return true;
}

/** What a lucky gift has drawn. Taps on a combo come back in several answers: one card tells of all of them. */
export function showLuckyWin(result: LuckyGiftResult): void {
  const { luckyWin: shown } = getState();
  if (!shown) return void openRoomSheet('luckyWin', { luckyWin: result });
  const luckyWin = {
    ...result,
    draws: [...shown.draws, ...result.draws],
    totalWinCoins: shown.totalWinCoins + result.totalWinCoins,
    isBigWin: shown.isBigWin || result.isBigWin,
  };
  setState({ luckyWin });
}

/** Closes a sheet if it is the open one. Without a name, whichever is open. */
export function closeRoomSheet(key?: SheetKey | null): void {
  lastOpenedAt = 0;
  const { activeSheet } = getState();
  if (activeSheet !== null && (key ?? activeSheet) === activeSheet)
    setState({ ...NOTHING, activeSheet: null });
}

/** Shows why something was refused, over whatever sheet is open. Takes a code, or the error of a refused call. */
export function showModerationNotice(reason: unknown): void {
  const { code, data, message } = (typeof reason === 'string' ? { code: reason } : (reason ?? {})) as {
    code?: string;
    data?: { code?: string } | null;
    message?: string;
  };
  setState({ moderationNotice: { code: code || data?.code || null, message: message || null } });
}

export const hideModerationNotice = (): void => setState({ moderationNotice: null });

export function resetRoomModals(): void {
  lastOpenedAt = 0;
  setState(AT_START);
}

useRoomModalsStore.subscribe(({ activeSheet }, before) => {
  if (activeSheet !== before.activeSheet) setSheetOpen(activeSheet !== null);
});

// Who opens a chat while a room is on screen stays in the room.
connectRoomChats((chat) => {
  const { activeRoomId, isInRoomScreen, isMinimized } = useRoomStore.getState();
  if (!activeRoomId || !isInRoomScreen || isMinimized) return false;
  if (getState().activeSheet === 'messages') setState({ chat });
  else openRoomSheet('messages', { chat });
  return true;
});
