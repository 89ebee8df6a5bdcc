/*
 * Renders the room settings sheet against the real room store and checks what happens to edits
 * that are not saved yet. A small wrapper reads the room from the store, so an event or patch
 * applied there reaches the sheet as a new `room` prop, as it would in the app. Requests go to a
 * fake backend, dialogs are read from the dialog store, and the picture upload is a mock that a
 * test can hold open. The tests share these stores and use the same user and room, so each puts
 * the original room back before it opens the sheet.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { RoomSettingsModal } from './room-settings-modal';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-video', () => ({}));
jest.mock('@/features/start-up/bootstrap', () => ({ fetchBootstrap: async () => ({}) }));
/**
 * Jest moves `jest.mock` calls above the other code, and its factories may only use outside
 * variables whose names begin with `mock`. This one is read when a picture is chosen, by which
 * time it has its value.
 */
const mockUpload = jest.fn();
// Reports the choice at once and then returns whatever `mockUpload` returns, so a pending promise
// there stands for an upload under way.
jest.mock('@/features/social/choose-picture', () => ({
  choosePicture({ onChosen }: { onChosen: () => void }) {
    onChosen();
    return mockUpload();
  },
}));

/**
 * Nine empty seats, with indexes 0 to 8. The welcome message and tags are left out, so the sheet
 * has to fill in its own defaults.
 */
const room = {
  _id: 'r1',
  ownerId: 'asha',
  roomName: 'Lounge',
  description: 'Come in',
  maxSeats: 9,
  seatsArray: Array.from({ length: 9 }, (_, seatIndex) => ({ seatIndex, userId: null })),
} as unknown as RoomSnapshot;

/**
 * Subscribes to the store instead of taking a fixed room. With a fixed one, the events below would
 * never reach the form.
 */
function Settings({ onClose = () => {} }) {
  const held = useRoomStore((state) => state.room);
  return (
    held && (
      <RoomSettingsModal
        visible
        isOwner
        canManage
        isModerator
        isRoomAdmin={false}
        isOfficial={false}
        room={held}
        currentUserId="asha"
        inRoomUsers={[]}
        onClose={onClose}
        onUpdated={() => {}}
      />
    )
  );
}

const openSettings = (onClose?: () => void) =>
  render(
    <QueryClientProvider client={queryClient}>
      <Settings onClose={onClose} />
    </QueryClientProvider>,
  );

// Cached queries would keep the test process running.
afterAll(() => queryClient.clear());

test('keeps a half-typed name while others in the room come, mute and go', async () => {
  const { setActiveRoom, setRoom, applyRoomEvent } = useRoomStore.getState();
  setActiveRoom({ activeRoomId: 'r1', roomName: 'Lounge' });
  setRoom(room);
  await openSettings();
  await fireEvent.changeText(screen.getByPlaceholderText('Enter room name...'), 'Asha ki meh');

  // `act` lets the sheet render after each event, so the form meets every intermediate room and
  // not just the last one.
  const seat = (payload: Record<string, unknown>) =>
    act(async () => applyRoomEvent({ type: 'SEAT_UPDATED', roomId: 'r1', payload }, 'asha'));
  for (let guest = 0; guest < 15; guest++) {
    // Runs through seats 1 to 8 and starts again: guest 7 takes seat 8, guest 8 takes seat 1, and
    // guest 14 takes seat 7. Guests with odd numbers leave again, so guest 14 is still seated at
    // the end.
    const seatIndex = 1 + (guest % 8);
    await seat({ seatIndex, userId: `guest${guest}` });
    await seat({ seatIndex, userId: `guest${guest}`, isMuted: true });
    if (guest % 2) await seat({ seatIndex, userId: null });
  }
  // Shows that the events did change the room. Otherwise the name could survive simply because
  // nothing had happened.
  expect(useRoomStore.getState().room?.seatsArray.some(({ userId }) => userId === 'guest14')).toBe(true);
  await act(async () =>
    applyRoomEvent(
      {
        type: 'ROOM_SETTINGS_UPDATED',
        roomId: 'r1',
        payload: { room: { roomName: 'Bar', description: 'Tea is ready' } },
      },
      'asha',
    ),
  );

  expect(screen.getByPlaceholderText('Enter room name...').props.value).toBe('Asha ki meh');
  // Fields that the user has not changed follow the room.
  expect(screen.getByDisplayValue('Tea is ready')).toBeTruthy();
});

test('asks before it discards changes', async () => {
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'r1', roomName: 'Lounge' });
  useRoomStore.getState().setRoom(room);
  const onClose = jest.fn();
  await openSettings(onClose);
  // Nothing has been edited yet, so the sheet closes without a question.
  await fireEvent.press(screen.getByLabelText('Close'));
  expect(onClose).toHaveBeenCalledTimes(1);

  await fireEvent.changeText(screen.getByPlaceholderText('Enter room name...'), 'Mehfil');
  await fireEvent.press(screen.getByLabelText('Close'));
  // Still the one call from before the edit: the second press opened a dialog with two buttons
  // instead of closing.
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(useDialogStore.getState().currentDialog?.buttons).toHaveLength(2);
});

test('restores a change that could not be saved, unless the field has changed since', async () => {
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'r1', roomName: 'Lounge' });
  useRoomStore.getState().setRoom(room);
  const first = await openSettings();
  await fireEvent.changeText(screen.getByPlaceholderText('Enter room name...'), 'Mehfil');
  const backend = fakeBackend({
    'POST /rooms/r1/settings': () => ({ status: 403, body: { message: 'Not now' } }),
  });
  await fireEvent.press(screen.getByText('Save Room Settings'));
  await waitFor(() => expect(useDialogStore.getState().currentDialog?.title).toBe('Save Failed'));
  await first.unmount();
  const second = await openSettings();
  expect(screen.getByPlaceholderText('Enter room name...').props.value).toBe('Mehfil');

  // Reopening took the stored change out of the map, so this second failed save has to store it
  // again, with "Lounge" as the original name.
  await fireEvent.press(screen.getByText('Save Room Settings'));
  await waitFor(() => expect(backend.calls).toHaveLength(2));
  await second.unmount();
  await act(() => useRoomStore.getState().patchRoom({ roomName: 'Named since by another phone' }));
  // The name is no longer "Lounge", so the stored "Mehfil" is dropped. The entry is deleted too,
  // and the next test starts without it.
  await openSettings();
  expect(screen.getByPlaceholderText('Enter room name...').props.value).toBe('Named since by another phone');
});

test('saves a new logo only once it is uploaded', async () => {
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'r1', roomName: 'Lounge' });
  useRoomStore.getState().setRoom(room);
  const backend = fakeBackend({ 'POST /rooms/r1/settings': () => ({}) });
  // The promise runs its callback immediately, so `finish` is already the real resolver when the
  // icon is pressed.
  let finish = (_address: string) => {};
  mockUpload.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  const onClose = jest.fn();
  await openSettings(onClose);
  await fireEvent.press(screen.getByLabelText('Change room icon'));
  // Has to do nothing while the upload runs. A save would call `onClose`, which is checked below,
  // and would add a second request to the count at the end.
  await fireEvent.press(screen.getByLabelText('Save Room Settings'));
  await fireEvent.press(screen.getByLabelText('Close'));
  expect(onClose).not.toHaveBeenCalled();

  await act(async () => finish('/m/logo.jpg'));
  await fireEvent.press(screen.getByLabelText('Save Room Settings'));
  await waitFor(() => expect(backend.calls).toHaveLength(1));
  expect(backend.calls[0]).toMatchObject({ body: { photoUrl: '/m/logo.jpg' } });
});
