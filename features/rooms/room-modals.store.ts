// Which of the room's sheets is open, and what it works on. At most one is; a moderation notice may lie over it.
import { create } from 'zustand';
import { type ChatTarget, connectRoomChats } from '@/lib/navigation';
import { setSheetOpen } from '@/lib/open-sheet';
import type { GiftComboSeed, LuckyGiftResult } from '@/shared/wire/gift';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RocketLeaderboardResult } from '@/shared/wire/room-activity';
import type { GameInvite } from '@/shared/wire/table-games';
import { type SeatInvitation, type SuperRocketRain, useRoomStore } from '@/store/room.store';

export const ROOM_SHEET_KEYS = [
  'moreMenuVisible',
  'roomInfoModalVisible',
  'settingsModalVisible',
  'watchPickerVisible',
  'inviteFriendsVisible',
  'roomLeaderboardModalVisible',
  'themeSelectorModalVisible',
  'storeThemesModalVisible',
  'inRoomMessagesModalVisible',
  'luckyPocketModalVisible',
  'luckyPocketGrabModalVisible',
  'gamesHubModalVisible',
  'ludoModalVisible',
  'viruModalVisible',
  'carromModalVisible',
  'poolModalVisible',
  'teenPattiModalVisible',
  'spyModalVisible',
  'drawModalVisible',
  'triviaModalVisible',
  'greedyModalVisible',
  'hotGreedyModalVisible',
  'animalRushModalVisible',
  'fruitSlotModalVisible',
  'luckyWheelModalVisible',
  'mysteryBoxModalVisible',
  'gemCascadeModalVisible',
  'crashRocketModalVisible',
  'dailyRoomTasksModalVisible',
  'contributionPodiumVisible',
  'seatQueueModalVisible',
  'roomInfoSheetVisible',
  'hunterSheetVisible',
  'superRocketModalVisible',
  'derizedTasksVisible',
  'geniesBountyVisible',
  'voiceDebugVisible',
  'seatActionModalVisible',
  'userProfileModalVisible',
  'giftDrawerVisible',
  'emojiPickerVisible',
  'membersModalVisible',
  'musicModalVisible',
  'rocketModalVisible',
  'exitOrMinimizeModalVisible',
  'seatInviteModalVisible',
  'luckyWinModalVisible',
  'superRocketLaunchModalVisible',
  'rocketLeaderboardModalVisible',
  'moderationNoticeVisible',
] as const;

export type SheetKey = (typeof ROOM_SHEET_KEYS)[number];

interface Selections {
  emptySeatModalIndex: number | null;
  /** The user whose card is shown. */
  selectedUser: UserIdentity | null;
  selectedSeatIndex: number | null;
  seatInvitation: SeatInvitation | null;
  luckyWinModalResult: LuckyGiftResult | null;
  activeSuperRocketRain: SuperRocketRain | null;
  activeLeaderboardResult: RocketLeaderboardResult | null;
  inRoomMessagesTarget: ChatTarget | null;
  selectedLudoMatchId: string | null;
  selectedViruMatchId: string | null;
  selectedCarromMatchId: string | null;
  selectedPoolMatchId: string | null;
  selectedTeenPattiMatchId: string | null;
  selectedSpyMatchId: string | null;
  selectedDrawMatchId: string | null;
  /** The match that the user has come to play: a free seat at its table is theirs. */
  joinedOnArrivalId: string | null;
  /** The user that the gift drawer begins with. */
  preselectedRecipientId: string | null;
  /** On display without a sheet, like the invitation to a game. */
  giftCombo: GiftComboSeed | null;
  incomingGameInvite: GameInvite | null;
  moderationNoticeCode: string | null;
  moderationNoticeMessage: string | null;
}

/** The match that a table opens on. */
export type MatchSelection = Extract<keyof Selections, `selected${string}MatchId`>;

export type RoomModalsState = Selections & Record<SheetKey, boolean> & { activeSheet: SheetKey | null };

const ALL_CLOSED = Object.fromEntries(ROOM_SHEET_KEYS.map((key) => [key, false])) as Record<
  SheetKey,
  boolean
>;

const AT_START: RoomModalsState = {
  activeSheet: null,
  ...ALL_CLOSED,
  emptySeatModalIndex: null,
  selectedUser: null,
  selectedSeatIndex: null,
  seatInvitation: null,
  luckyWinModalResult: null,
  activeSuperRocketRain: null,
  activeLeaderboardResult: null,
  inRoomMessagesTarget: null,
  selectedLudoMatchId: null,
  selectedViruMatchId: null,
  selectedCarromMatchId: null,
  selectedPoolMatchId: null,
  selectedTeenPattiMatchId: null,
  selectedSpyMatchId: null,
  selectedDrawMatchId: null,
  joinedOnArrivalId: null,
  preselectedRecipientId: null,
  giftCombo: null,
  incomingGameInvite: null,
  moderationNoticeCode: null,
  moderationNoticeMessage: null,
};

/** These selections belong to their sheet: they go when it closes or another one opens, and bring it up when set. */
const SHEET_OF_SELECTION = {
  emptySeatModalIndex: 'seatActionModalVisible',
  selectedUser: 'userProfileModalVisible',
  seatInvitation: 'seatInviteModalVisible',
  luckyWinModalResult: 'luckyWinModalVisible',
  activeSuperRocketRain: 'superRocketLaunchModalVisible',
  activeLeaderboardResult: 'rocketLeaderboardModalVisible',
} as const satisfies Partial<Record<keyof Selections, SheetKey>>;

type OwnedSelection = keyof typeof SHEET_OF_SELECTION;

/** What the server sends opens at once, whatever the user has just opened. */
const INTERRUPTING: readonly SheetKey[] = [
  'luckyWinModalVisible',
  'superRocketLaunchModalVisible',
  'rocketLeaderboardModalVisible',
  'seatInviteModalVisible',
  'moderationNoticeVisible',
];

/** A second tap within this time was meant for the sheet before. */
export const OPEN_LOCK_MS = 300;

let lastOpenedAt = 0;

export const useRoomModalsStore = create<RoomModalsState>(() => AT_START);
const { getState, setState } = useRoomModalsStore;

/** Empties the selections of the sheets that `isMeant` picks. */
function withoutSelections(isMeant: (sheet: SheetKey) => boolean): Partial<Selections> {
  const cleared: Partial<Selections> = {};
  for (const [selection, sheet] of Object.entries(SHEET_OF_SELECTION)) {
    if (!isMeant(sheet)) continue;
    cleared[selection as OwnedSelection] = null;
    if (selection === 'selectedUser') cleared.selectedSeatIndex = null;
  }
  return cleared;
}

/** Gives false, and changes nothing, when the sheet is open already or the last opening was a moment ago. */
export function openRoomSheet(key: SheetKey): boolean {
  const state = getState();
  if (state.activeSheet === key && state[key]) return false;
  const now = Date.now();
  if (!INTERRUPTING.includes(key) && now - lastOpenedAt < OPEN_LOCK_MS) return false;
  lastOpenedAt = now;
  setState({ ...ALL_CLOSED, [key]: true, activeSheet: key, ...withoutSelections((sheet) => sheet !== key) });
  return true;
}

/** Closes a sheet, or the active one. */
export function closeRoomSheet(key?: SheetKey | null): void {
  lastOpenedAt = 0;
  const { activeSheet } = getState();
  const target = key ?? activeSheet;
  setState({
    activeSheet: target !== activeSheet ? activeSheet : null,
    ...(target && { [target]: false }),
    ...withoutSelections((sheet) => !target || sheet === target),
  });
}

function openWith(key: SheetKey, selection: Partial<Selections>): boolean {
  const hasOpened = openRoomSheet(key);
  if (hasOpened) setState(selection);
  return hasOpened;
}

export const openEmptySeatModal = (seatIndex: number): boolean =>
  openWith('seatActionModalVisible', { emptySeatModalIndex: seatIndex });

export const openSeatInvitationModal = (seatInvitation: SeatInvitation): boolean =>
  openWith('seatInviteModalVisible', { seatInvitation });

export const openUserProfileModal = (
  selectedUser: UserIdentity,
  selectedSeatIndex: number | null = null,
): boolean => openWith('userProfileModalVisible', { selectedUser, selectedSeatIndex });

/** Shows why something was refused, over whatever sheet is open. Takes a code, or the error of a refused call. */
export function showModerationNotice(reason: unknown): void {
  const { code, data, message } = (typeof reason === 'string' ? { code: reason } : (reason ?? {})) as {
    code?: string;
    data?: { code?: string } | null;
    message?: string;
  };
  setState({
    moderationNoticeVisible: true,
    moderationNoticeCode: code || data?.code || null,
    moderationNoticeMessage: message || null,
  });
}

export const hideModerationNotice = (): void =>
  setState({
    moderationNoticeVisible: false,
    moderationNoticeCode: null,
    moderationNoticeMessage: null,
  });

export function resetRoomModals(): void {
  lastOpenedAt = 0;
  setState(AT_START);
}

type Change<Value> = Value | ((current: Value) => Value);

type Setters = {
  [Field in keyof RoomModalsState as `set${Capitalize<Field>}`]: (
    change: Change<RoomModalsState[Field]>,
  ) => void;
};

const isSheet = (field: string): field is SheetKey => field in ALL_CLOSED;
const isOwned = (field: string): field is OwnedSelection => field in SHEET_OF_SELECTION;

function setField<Field extends keyof RoomModalsState>(
  field: Field,
  change: Change<RoomModalsState[Field]>,
): void {
  const current = getState()[field];
  const value: unknown = typeof change === 'function' ? change(current) : change;
  if (isSheet(field)) {
    if (value) openRoomSheet(field);
    else closeRoomSheet(field);
  } else if (isOwned(field)) {
    const sheet = SHEET_OF_SELECTION[field];
    if (value == null || value === false) closeRoomSheet(sheet);
    else openWith(sheet, { [field]: value });
  } else if (value !== current) setState({ [field]: value });
}

/** One setter for each field. Those of sheets, and of selections that belong to one, open and close it. */
export const roomModalSetters = Object.fromEntries(
  (Object.keys(AT_START) as (keyof RoomModalsState)[]).map((field) => [
    `set${field[0]!.toUpperCase()}${field.slice(1)}`,
    (change: never) => setField(field, change),
  ]),
) as Setters;

useRoomModalsStore.subscribe(({ activeSheet }, before) => {
  if (activeSheet !== before.activeSheet) setSheetOpen(activeSheet !== null);
});

// Who opens a chat while a room is on screen stays in the room.
connectRoomChats((target) => {
  const { activeRoomId, isInRoomScreen, isMinimized } = useRoomStore.getState();
  if (!activeRoomId || !isInRoomScreen || isMinimized) return false;
  roomModalSetters.setInRoomMessagesTarget(target);
  roomModalSetters.setInRoomMessagesModalVisible(true);
  return true;
});
