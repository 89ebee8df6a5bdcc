import { router } from 'expo-router';
import { openChat } from '@/lib/navigation';
import { useOpenSheetStore } from '@/lib/open-sheet';
import { useRoomStore } from '@/store/room.store';
import {
  closeRoomSheet,
  openEmptySeatModal,
  openRoomSheet,
  openUserProfileModal,
  ROOM_SHEET_KEYS,
  resetRoomModals,
  roomModalSetters as set,
  showModerationNotice,
  useRoomModalsStore,
} from './room-modals.store';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));

const state = () => useRoomModalsStore.getState();
const open = () => ROOM_SHEET_KEYS.filter((key) => state()[key]);
const later = (ms = 300) => jest.setSystemTime(Date.now() + ms);

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  resetRoomModals();
});
afterEach(() => jest.useRealTimers());

test('a second tap opens nothing, what the server sends does', () => {
  expect(openRoomSheet('giftDrawerVisible')).toBe(true);
  later(100);
  expect(openRoomSheet('membersModalVisible')).toBe(false);
  expect(open()).toEqual(['giftDrawerVisible']);
  expect(openRoomSheet('luckyWinModalVisible')).toBe(true);
  expect(open()).toEqual(['luckyWinModalVisible']);
  // A close makes way at once.
  closeRoomSheet('luckyWinModalVisible');
  expect(openRoomSheet('settingsModalVisible')).toBe(true);
  expect(openRoomSheet('settingsModalVisible')).toBe(false);
});

test('a selection goes with its sheet; the match of a game stays', () => {
  openEmptySeatModal(3);
  later();
  openUserProfileModal({ userId: 'ravi' }, 5);
  expect(state()).toMatchObject({
    emptySeatModalIndex: null,
    selectedUser: { userId: 'ravi' },
    selectedSeatIndex: 5,
  });
  set.setSelectedUser(null);
  expect([open(), state().selectedUser, state().selectedSeatIndex]).toEqual([[], null, null]);

  set.setSelectedLudoMatchId('m');
  set.setLudoModalVisible(true);
  set.setLudoModalVisible((isOpen) => !isOpen);
  expect([open(), state().selectedLudoMatchId]).toEqual([[], 'm']);
  set.setEmptySeatModalIndex(0);
  expect([open(), state().emptySeatModalIndex]).toEqual([['seatActionModalVisible'], 0]);
});

test('a refused opening selects nothing', () => {
  openRoomSheet('giftDrawerVisible');
  set.setEmptySeatModalIndex(2);
  expect(openUserProfileModal({ userId: 'ravi' })).toBe(false);
  expect(state()).toMatchObject({ emptySeatModalIndex: null, selectedUser: null });
});

test('closing another sheet leaves the active one', () => {
  openRoomSheet('giftDrawerVisible');
  closeRoomSheet('musicModalVisible');
  expect(state().activeSheet).toBe('giftDrawerVisible');
  closeRoomSheet();
  expect([state().activeSheet, open()]).toEqual([null, []]);
});

test('a notice lies over the open sheet until the next one opens', () => {
  openRoomSheet('giftDrawerVisible');
  showModerationNotice({ code: '', data: { code: 'MUTED' }, message: 'Be kind' });
  expect(open()).toEqual(['giftDrawerVisible', 'moderationNoticeVisible']);
  expect(state()).toMatchObject({ moderationNoticeCode: 'MUTED', moderationNoticeMessage: 'Be kind' });
  later();
  openRoomSheet('musicModalVisible');
  expect(open()).toEqual(['musicModalVisible']);
});

test('decorations stand still below a sheet, and the same value again is no news', () => {
  openRoomSheet('giftDrawerVisible');
  expect(useOpenSheetStore.getState().isOpen).toBe(true);
  resetRoomModals();
  expect(useOpenSheetStore.getState().isOpen).toBe(false);

  const chat = { targetId: 'ravi', kind: 'dm' } as const;
  set.setInRoomMessagesTarget(chat);
  const heard = jest.fn();
  const end = useRoomModalsStore.subscribe(heard);
  set.setInRoomMessagesTarget(chat);
  end();
  expect(heard).not.toHaveBeenCalled();
});

test('a chat opens over the room on screen, and as a screen of its own for a minimised room', () => {
  useRoomStore.setState({ activeRoomId: 'r', isInRoomScreen: true, isMinimized: false });
  openChat('ravi');
  expect(open()).toEqual(['inRoomMessagesModalVisible']);
  expect(state().inRoomMessagesTarget).toEqual({ targetId: 'ravi', kind: 'dm' });
  expect(router.push).not.toHaveBeenCalled();
  useRoomStore.setState({ isMinimized: true });
  openChat('ravi');
  expect(router.push).toHaveBeenCalled();
  useRoomStore.setState({ activeRoomId: null, isInRoomScreen: false, isMinimized: false });
});
