/*
 * Renders the room's sheets with models that hold just the fields a test needs, cast to the full
 * type. What is open is decided through the stores: the tests fill them before rendering, then
 * change them inside `act` or by pressing buttons, and check what appears or disappears. The
 * sheets' store is reset before each test, because its state outlives the rendered tree. The gift
 * drawer and the chest are replaced by mocks that render nothing and record their calls.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { usePressIsUrgent } from '@/lib/urgent-press';
import { settle } from '@/scripts/jest/waiting';
import { useRoomStore } from '@/store/room.store';
import { useHunterStore } from '../hunter';
import type { SheetHost } from '../modals/sheet';
import { userCard } from '../modals/user-card';
import {
  closeRoomSheet,
  openRoomSheet,
  resetRoomModals,
  showLuckyWin,
  useRoomModalsStore,
} from '../room-modals.store';
import { RoomSheets } from './room-sheets';
import type { RoomModel } from './use-room-model';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@/hooks/use-wallet', () => ({ useWallet: () => ({}), invalidateWallet() {} }));
/**
 * Jest moves `jest.mock` calls above the other code and lets their factories refer to outer
 * variables if the names begin with "mock".
 */
const mockDrawer = jest.fn((_props: { recipients: { userId: string }[] }) => null);
jest.mock('@/features/gifts/gift-drawer', () => ({
  GiftDrawer: (props: Parameters<typeof mockDrawer>[0]) => mockDrawer(props),
}));

// The arrow function looks up `mockChest` when the animation renders. By then the constant below
// has been initialised, which it is not when the mocks are registered.
jest.mock('@/features/room-chest/hunter-chest-opening-animation', () => ({
  HunterChestOpeningAnimation: () => mockChest(),
}));
const mockChest = jest.fn(() => null);

beforeEach(resetRoomModals);

test('lets the user leave the room after a sheet has crashed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const leave = jest.fn();
  // The list of seat requests crashes without a room.
  const model = { members: [] } as unknown as RoomModel;
  openRoomSheet('seatRequests');
  await render(<RoomSheets model={model} onExit={leave} onMinimize={() => {}} />);
  // The boundary's `onError` has closed the crashed sheet. If it stayed open, the crash would
  // block the next one.
  expect(useRoomModalsStore.getState().activeSheet).toBeNull();
  openRoomSheet('exitDialog');
  await fireEvent.press(await screen.findByLabelText('Disconnect audio and exit room'));
  expect(leave).toHaveBeenCalled();
});

test('preselects the user whose card was open as the recipient of a gift, even if they have left', async () => {
  const people = { members: [], seatedUserIds: [], identityByUserId: {}, myUserId: 'ravi' };
  const model = { room: { seatsArray: [] }, ...people } as unknown as RoomModel;
  const opened = { user: { userId: 'kavya' } };
  // Calls the card's handler directly, without rendering the card. This opens the drawer for the
  // user.
  userCard({ ...model, opened } as unknown as SheetHost, () => {})?.onSendGift('kavya');
  await render(<RoomSheets model={model} onExit={() => {}} onMinimize={() => {}} />);
  await waitFor(() => expect(mockDrawer).toHaveBeenCalled());
  // `members` and `seatedUserIds` are empty, so the recipient can't have been found in the room.
  // The last call counts, because the drawer may render several times.
  expect(mockDrawer.mock.lastCall?.[0].recipients[0]).toMatchObject({ userId: 'kavya' });
});

test('keeps the sheet of an empty seat that the room has lost, until the user closes it', async () => {
  const model = { room: { seatsArray: [] }, members: [] } as unknown as RoomModel;
  // Seat 9 does not exist in the empty `seatsArray`, as if the room had shrunk while the sheet was
  // open.
  openRoomSheet('emptySeat', { seatIndex: 9 });
  await render(<RoomSheets model={model} onExit={() => {}} onMinimize={() => {}} />);
  expect(screen.getByText('Lock Mic Seat')).toBeOnTheScreen();
  await fireEvent.press(screen.getByLabelText('Close'));
  expect(useRoomModalsStore.getState().activeSheet).toBeNull();
});

test('opens the chest once no sheet covers it', async () => {
  const people = { members: [], seatedUserIds: [], identityByUserId: {}, myUserId: 'ravi' };
  const model = { room: { seatsArray: [] }, ...people } as unknown as RoomModel;
  openRoomSheet('gifts');
  // The event arrives while the gifts are open, so the chest has to wait rather than get lost.
  useHunterStore.getState().setHunterOpenedEvent({ reward: 500 });
  await render(<RoomSheets model={model} onExit={() => {}} onMinimize={() => {}} />);
  // Gives the chest time to appear. Without this, the next check could pass merely because it ran
  // too early.
  await settle();
  expect(mockChest).not.toHaveBeenCalled();
  await act(() => closeRoomSheet());
  await waitFor(() => expect(mockChest).toHaveBeenCalled());
});

test('does not cover a game of chance with the result of a lucky gift', async () => {
  const model = { members: [] } as unknown as RoomModel;
  openRoomSheet('game', { game: 'crash-rocket' });
  useRoomStore.setState({ isInRoomScreen: true });
  showLuckyWin({ giftName: 'Clover', draws: [], totalWinCoins: 500, isBigWin: false });
  await render(<RoomSheets model={model} onExit={() => {}} onMinimize={() => {}} />);
  expect(screen.queryByText('Congratulations!')).toBeNull();
  // The win was held back, not dropped: it appears without a second `showLuckyWin`.
  await act(() => closeRoomSheet());
  expect(await screen.findByText('Congratulations!')).toBeOnTheScreen();
});

test('does not cover "Cash Out" with an invitation', async () => {
  const model = { room: { _id: 'room', seatsArray: [] }, members: [] } as unknown as RoomModel;
  // The store's whole state is a boolean. The second argument replaces the state instead of
  // merging into it.
  usePressIsUrgent.setState(true, true);
  useRoomStore.setState({ seatInvitation: { roomId: 'room', hostName: 'Ravi' } });
  await render(<RoomSheets model={model} onExit={() => {}} onMinimize={() => {}} />);
  expect(screen.queryByText('Stage Invitation!')).toBeNull();
  // The invitation is still in the store, so ending the urgent state is enough to show it.
  await act(() => usePressIsUrgent.setState(false, true));
  expect(screen.getByText('Stage Invitation!')).toBeOnTheScreen();
});
