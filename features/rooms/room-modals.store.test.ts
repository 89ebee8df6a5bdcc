import { router } from 'expo-router';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { openChat } from '@/lib/navigation';
import { useOpenSheetStore } from '@/lib/open-sheet';
import { useRoomStore } from '@/store/room.store';
import {
  closeRoomSheet,
  hideLuckyWin,
  openRoomSheet,
  resetRoomModals,
  showLuckyWin,
  showModerationNotice,
  useRoomModalsStore,
} from './room-modals.store';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/features/table-games/table-deeds', () => ({ tellOfRunningTable: jest.fn() }));

const state = () => useRoomModalsStore.getState();
const open = () => state().activeSheet;
const later = (ms = 300) => jest.setSystemTime(Date.now() + ms);

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  resetRoomModals();
});
afterEach(() => jest.useRealTimers());

test('ignores a tap right after a sheet has opened', () => {
  expect(openRoomSheet('gifts')).toBe(true);
  later(100);
  expect(openRoomSheet('members')).toBe(false);
  expect(open()).toBe('gifts');
  // After closing a sheet, the next one can open at once.
  closeRoomSheet('gifts');
  expect(openRoomSheet('settings')).toBe(true);
  later();
  expect(openRoomSheet('settings')).toBe(false);
});

test('clears what a sheet was opened with when another one replaces it', () => {
  openRoomSheet('emptySeat', { seatIndex: 3 });
  later();
  expect(openRoomSheet('emptySeat', { seatIndex: 4 })).toBe(false);
  openRoomSheet('userCard', { user: { userId: 'ravi' } });
  expect(state()).toMatchObject({ user: { userId: 'ravi' }, seatIndex: null });
  expect(openRoomSheet('gifts', { recipientId: 'ravi' })).toBe(false);
  expect(state().recipientId).toBeNull();
  closeRoomSheet('userCard');
  expect([open(), state().user]).toEqual([null, null]);
});

test('replaces an open game with another game or match, but not with the same one', () => {
  openRoomSheet('game', { game: 'ludo', matchId: 'm1' });
  later();
  expect(openRoomSheet('game', { game: 'ludo' })).toBe(false);
  expect(openRoomSheet('game', { game: 'pool' })).toBe(true);
  expect(state()).toMatchObject({ game: 'pool', matchId: null });
  later();
  // The user accepts an invitation while the form for a new table is open.
  expect(openRoomSheet('game', { game: 'pool', matchId: 'm2' })).toBe(true);
  later();
  expect(openRoomSheet('game', { game: 'pool', matchId: 'm2' })).toBe(false);
});

test('adds up the wins of lucky gifts, and leaves the open game alone', () => {
  const drawn = (winCoins: number) => ({
    giftName: 'Clover',
    draws: [{ multiplier: winCoins / 100, winCoins }],
    totalWinCoins: winCoins,
    isBigWin: false,
  });
  useRoomStore.setState({ isInRoomScreen: true });
  openRoomSheet('game', { game: 'crash-rocket' });
  for (const won of [0, 500, 100]) showLuckyWin(drawn(won));
  expect(state()).toMatchObject({ game: 'crash-rocket', luckyWin: { totalWinCoins: 600 } });
  expect(state().luckyWin?.draws).toHaveLength(3);
  hideLuckyWin();
  showLuckyWin(drawn(200));
  expect(state().luckyWin?.totalWinCoins).toBe(200);

  // Nothing else shows the result to a user who has minimised the room, or plays outside it.
  hideLuckyWin();
  useRoomStore.setState({ isInRoomScreen: false });
  showLuckyWin(drawn(300));
  expect(state().luckyWin).toBeNull();
  expect(useInAppToastStore.getState().currentToast).toMatchObject({
    title: 'Clover',
    body: 'Won 300 coins',
  });
});

test('does not close the open sheet when another one is to be closed', () => {
  openRoomSheet('gifts', { recipientId: 'ravi' });
  closeRoomSheet('music');
  expect([open(), state().recipientId]).toEqual(['gifts', 'ravi']);
  closeRoomSheet();
  expect(open()).toBeNull();
});

test('shows a notice above the open sheet until the next sheet opens', () => {
  openRoomSheet('gifts');
  showModerationNotice({ code: '', data: { code: 'MUTED' }, message: 'Be kind' });
  expect(open()).toBe('gifts');
  expect(state().moderationNotice).toEqual({ code: 'MUTED', message: 'Be kind' });
  later();
  openRoomSheet('music');
  expect(state().moderationNotice).toBeNull();
});

test('reports an open sheet, so that decorations below it stop moving', () => {
  openRoomSheet('gifts');
  expect(useOpenSheetStore.getState().isOpen).toBe(true);
  resetRoomModals();
  expect(useOpenSheetStore.getState().isOpen).toBe(false);
});

test('opens a chat in a sheet while the room is on screen, and on its own screen if the room is minimised', () => {
  useRoomStore.setState({ activeRoomId: 'r', isInRoomScreen: true, isMinimized: false });
  openChat('ravi');
  expect(open()).toBe('messages');
  expect(state().chat).toEqual({ targetId: 'ravi', kind: 'dm' });
  // A notification opens another chat while the messages are open.
  openChat('meera');
  expect(state().chat).toEqual({ targetId: 'meera', kind: 'dm' });
  expect(tellOfRunningTable).not.toHaveBeenCalled();
  later();
  openRoomSheet('game', { game: 'ludo' });
  later();
  openChat('ravi');
  expect(tellOfRunningTable).toHaveBeenCalledTimes(1);
  expect(router.push).not.toHaveBeenCalled();
  useRoomStore.setState({ isMinimized: true });
  openChat('ravi');
  expect(router.push).toHaveBeenCalled();
  useRoomStore.setState({ activeRoomId: null, isInRoomScreen: false, isMinimized: false });
});
