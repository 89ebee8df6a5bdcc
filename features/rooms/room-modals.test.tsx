/*
 * Draws RoomModals with the sheets of the sheet table and checks that a failing sheet closes while
 * the exit dialog keeps working. A second test compares the sheet keys with the table, so that a
 * key without a sheet is noticed.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { roomSheets } from './modals/sheet-table';
import { RoomModals, type RoomModalsProps } from './room-modals';
import { openRoomSheet, ROOM_SHEET_KEYS, useRoomModalsStore } from './room-modals.store';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

test('a sheet that crashes does not lock anybody into the room', async () => {
  // React logs errors even when a boundary catches them, so the expected crash would clutter the
  // output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const leave = jest.fn();
  const host = {
    exitOrMinimizeModalVisible: true,
    handleExitRoom: leave,
    allMembersList: [],
  } as unknown as RoomModalsProps;
  // Without a room the list of seat requests fails.
  openRoomSheet('seatQueueModalVisible');
  await render(<RoomModals {...host} />);
  // The boundary's `onError` has called `close`, which clears `activeSheet`. The exit dialog is
  // drawn outside the boundaries.
  expect(useRoomModalsStore.getState().activeSheet).toBeNull();
  await fireEvent.press(screen.getByLabelText('Disconnect audio and exit room'));
  expect(leave).toHaveBeenCalled();
});

test('whatever key a room can open, something is drawn for it', () => {
  // These lie over the open sheet, and the dialog at the way out is nobody's sheet. Nothing opens the last.
  const overlays = [
    'exitOrMinimizeModalVisible',
    'moderationNoticeVisible',
    'seatInviteModalVisible',
    'superRocketLaunchModalVisible',
    'rocketLeaderboardModalVisible',
    'voiceDebugVisible',
  ];
  // Fails in both directions: when another key lacks a sheet, and when a listed one gains one.
  expect(ROOM_SHEET_KEYS.filter((key) => !roomSheets[key]).toSorted()).toEqual(overlays.toSorted());
});
