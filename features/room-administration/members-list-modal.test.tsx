/*
 * Renders the sheet with a follower who is missing from `members`, opens the second tab and waits
 * for the name that the faked batch request returns.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { MembersListModal } from './members-list-modal';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-video', () => ({}));

test('shows the names of followers who are not in the room', async () => {
  // The row asks for this user after it has been rendered, so the name arrives late. That is why
  // the last line waits with `findByText`.
  fakeBackend({ 'POST /users/batch': () => ({ body: [{ userId: 'parth', displayName: 'Parth' }] }) });
  const room = {
    _id: 'r1',
    ownerId: 'asha',
    subscribers: ['parth'],
    seatsArray: [],
  } as unknown as RoomSnapshot;
  await render(
    <MembersListModal
      visible
      isOwner={false}
      room={room}
      members={[]}
      seatedUserIds={[]}
      currentUserId="ravi"
      onSelectUser={() => {}}
      onInviteToSeat={() => {}}
      onUpdated={() => {}}
      onClose={() => {}}
    />,
  );
  await fireEvent.press(screen.getByRole('tab', { name: /Admins & Subs/ }));
  expect(await screen.findByText('Parth')).toBeTruthy();
});
