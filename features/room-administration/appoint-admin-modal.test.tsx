import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { AppointAdminModal } from './appoint-admin-modal';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-video', () => ({}));

test('the tabs go with the first letter, and not later, when a finger may be on a row below them', async () => {
  fakeBackend({ 'POST /rooms/r1/admins': () => ({}) });
  const room = { _id: 'r1', ownerId: 'asha', seatsArray: [] } as unknown as RoomSnapshot;
  const ravi = { userId: 'ravi', username: 'ravi', displayName: 'Ravi', avatarUrl: null };
  const sheet = <AppointAdminModal visible room={room} inRoomUsers={[ravi]} onClose={() => {}} />;
  await render(<QueryClientProvider client={queryClient}>{sheet}</QueryClientProvider>);
  expect(screen.getByRole('tab', { name: /In Room/ })).toBeTruthy();
  await fireEvent.changeText(screen.getByLabelText('Search people'), 'r');
  expect(screen.queryByRole('tab', { name: /In Room/ })).toBeNull();
  expect(screen.getByText('Ravi')).toBeTruthy();

  // After an appointment, the search is over.
  await fireEvent.press(screen.getByText('Appoint'));
  expect(await screen.findByRole('tab', { name: /In Room/ })).toBeTruthy();
});
