/*
 * Tests that a notice stays usable while a sheet is open. `Screen` mounts the overlays beside a
 * sheet; the test raises a toast through its store, taps it, and checks the sheet, the route and
 * the running game table.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useState } from 'react';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { Overlays } from './overlays';
// Imported here in advance, as loading it on demand is slow on a busy machine.
import './overlays/in-app-toast-banner';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

function Screen() {
  // Real state, so that a request to close through `onClose` actually removes the sheet.
  const [isOpen, setOpen] = useState(true);
  return (
    <>
      <Overlays />
      <RoomSheet visible={isOpen} onClose={() => setOpen(false)} testID="sheet">
        <Text>Gifts</Text>
      </RoomSheet>
    </>
  );
}

jest.mock('expo-router', () => ({
  router: { push: jest.fn() },
  useRouter: jest.fn(),
  usePathname: () => '/',
}));

jest.mock('@/features/table-games/table-deeds', () => ({ tellOfRunningTable: jest.fn() }));

test('shows a notice above an open sheet, and a tap closes the sheet and opens the chat', async () => {
  await render(<Screen />);
  await screen.findByText('Gifts');
  const toast = { type: 'dm', title: 'Ravi', body: 'Hello', url: 'tavrio://messages/ravi' };
  await act(async () => useInAppToastStore.getState().showToast(toast));
  // The label joins title and body. The banner loads on demand, so the test has to wait for it.
  const notice = await screen.findByLabelText('Ravi. Hello');
  // Opens a game in the sheet store, so that the tap also has a table to tell the user about.
  openRoomSheet('game', { game: 'ludo' });
  await fireEvent.press(notice);
  expect(screen.queryByText('Gifts')).toBeNull();
  // The link has no chat kind in its path, yet the route contains `dm`, as in the toast's type.
  expect(router.push).toHaveBeenCalledWith('/(tabs)/messages/dm/ravi');
  expect(tellOfRunningTable).toHaveBeenCalledTimes(1);
});
