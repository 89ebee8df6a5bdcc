/*
 * Renders a child that throws inside the boundary and checks that its message appears, that the
 * microphone is muted and that the room stays active.
 */
import { render, screen } from '@testing-library/react-native';
import { useRoomStore } from '@/store/room.store';
import { RoomScreenErrorBoundary } from './room-screen-error-boundary';

function BrokenRoom(): never {
  throw new Error('No such seat');
}

test('mutes the user when the room’s screen crashes, because the microphone button is gone', async () => {
  // Keeps the expected crash out of the test's output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // The microphone starts open, so that the final check proves a change.
  useRoomStore.setState({ activeRoomId: 'lounge', isSeated: true, isMicMuted: false });
  await render(
    <RoomScreenErrorBoundary router={{ replace() {} }} roomId="lounge">
      <BrokenRoom />
    </RoomScreenErrorBoundary>,
  );
  await screen.findByText('No such seat');
  expect(useRoomStore.getState()).toMatchObject({ activeRoomId: 'lounge', isMicMuted: true });
});
