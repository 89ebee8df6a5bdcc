// Which of the room's sheets is open, and what it was opened with. Only one is open at a time, but overlays may cover it.
import { create } from 'zustand';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { showAppToast } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { t } from '@/lib/i18n/i18n';
import { type ChatTarget, connectRoomChats } from '@/lib/navigation';
import { setSheetOpen } from '@/lib/open-sheet';
import type { GiftComboSeed, LuckyGiftResult } from '@/shared/wire/gift';
import type { UserIdentity } from '@/shared/wire/identity';
import type { GameInvite } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';

/** The names of the sheets. Each is added next to its sheet, in modals/sheet-table.tsx. */
export interface RoomSheets {
  /** The dialog for leaving the room. It is not in the table, so that it works even if the sheets fail. */
  exitDialog: true;
}

export type SheetKey = keyof RoomSheets;

/** The user, seat or match that the open sheet is about. Cleared when it closes. */
interface Subject {
  /** The user whose card is open, and their seat. */
  user: UserIdentity | null;
  seatIndex: number | null;
  /** The person who is selected first in the gift drawer. */
  recipientId: string | null;
  chat: ChatTarget | null;
  /** The theme that is selected first in the store. */
  themeKey: string | null;
  /** The game's key in modals/games.tsx. */
  game: string | null;
  matchId: string | null;
  /** The user has come to play, and takes a free seat at the table at once. */
  isJoining: boolean;
  /** Increases when the user accepts an invitation to the match that is already open. The game then starts anew. */
  calls: number;
}

export interface RoomModalsState extends Subject {
  activeSheet: SheetKey | null;
  /** Needs no sheet. An open one covers it. */
  giftCombo: GiftComboSeed | null;
  // These are shown over the room and its open sheet.
  luckyWin: LuckyGiftResult | null;
  gameInvite: GameInvite | null;
  moderationNotice: { code: string | null; message: string | null } | null;
}

const NOTHING: Subject = {
  user: null,
  seatIndex: null,
  recipientId: null,
  chat: null,
  themeKey: null,
  game: null,
  matchId: null,
  isJoining: false,
  calls: 0,
};

const AT_START: RoomModalsState = {
  ...NOTHING,
  activeSheet: null,
  giftCombo: null,
  luckyWin: null,
  gameInvite: null,
  moderationNotice: null,
};

/** Taps this soon after opening a sheet are ignored: they were meant for what it covers. */
export const OPEN_LOCK_MS = 300;

let lastOpenedAt = 0;

export const useRoomModalsStore = create<RoomModalsState>(() => AT_START);
const { getState, setState } = useRoomModalsStore;

/**
 * Opens a sheet and closes the previous one. All sheets are opened through this function. Returns false, and
 * changes nothing, if the sheet is open already or another was opened less than `OPEN_LOCK_MS` ago.
 */
export function openRoomSheet(key: SheetKey, subject: Partial<Subject> = {}): boolean {
  const { activeSheet, game, matchId } = getState();
  const isSame = game === (subject.game ?? null) && (!subject.matchId || subject.matchId === matchId);
  if (activeSheet === key && isSame) return false;
  const now = Date.now();
  if (now - lastOpenedAt < OPEN_LOCK_MS) return false;
  lastOpenedAt = now;
  setState({ ...NOTHING, ...subject, activeSheet: key, moderationNotice: null });
  return true;
}

/**
 * Shows what a lucky gift has won. A combo gets several results, which are added up. The gift drawer then closes
 * itself (`hasLuckyResult`). Other sheets stay open: the user may be in a game by then. Outside the room's screen, a toast
 * tells of a win.
 */
export function showLuckyWin(result: LuckyGiftResult): void {
  const { giftName, totalWinCoins } = result;
  if (!useRoomStore.getState().isInRoomScreen) {
    const coins = formatNumber(totalWinCoins);
    if (totalWinCoins > 0) showAppToast(giftName, t('chat:gift_card_lucky_win', { coins }));
    return;
  }
  const { luckyWin: shown } = getState();
  const luckyWin = shown && {
    ...result,
    draws: [...shown.draws, ...result.draws],
    totalWinCoins: shown.totalWinCoins + result.totalWinCoins,
    isBigWin: shown.isBigWin || result.isBigWin,
  };
  setState({ luckyWin: luckyWin ?? result });
}

export const hideLuckyWin = (): void => setState({ luckyWin: null });

/** Closes the given sheet if it is open. Without a name, closes whichever is open. */
export function closeRoomSheet(key?: SheetKey | null): void {
  lastOpenedAt = 0;
  const { activeSheet } = getState();
  if (activeSheet !== null && (key ?? activeSheet) === activeSheet)
    setState({ ...NOTHING, activeSheet: null });
}

/** Shows above the open sheet why something was refused. Takes an error code or the request's error. */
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

useRoomModalsStore.subscribe(({ activeSheet, luckyWin }, before) => {
  if (activeSheet === before.activeSheet && luckyWin === before.luckyWin) return;
  setSheetOpen((activeSheet ?? luckyWin) !== null);
});

// Chats that are opened from a room's screen appear in a sheet there.
connectRoomChats((chat) => {
  const { activeRoomId, isInRoomScreen, isMinimized } = useRoomStore.getState();
  if (!activeRoomId || !isInRoomScreen || isMinimized) return false;
  const { activeSheet } = getState();
  if (activeSheet === 'messages') setState({ chat });
  else openRoomSheet('messages', { chat });
  // The chat has taken the game's place.
  if (activeSheet === 'game') void tellOfRunningTable();
  return true;
});
