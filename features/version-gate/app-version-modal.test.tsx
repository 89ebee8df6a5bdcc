/*
 * Renders the blocking update page with a mock registered as the room's teardown, and checks that
 * mounting the page calls it exactly once.
 */
import { render } from '@testing-library/react-native';
import { provideTeardown } from '@/lib/room-teardown';
import { ForcedUpdateModal } from './app-version-modal';

test('a required update ends the visit to a room, where nothing could mute the microphone any more', async () => {
  const leaveRoom = jest.fn(async () => {});
  provideTeardown(leaveRoom);
  await render(<ForcedUpdateModal policy={{ updateStatus: 'update_blocking' }} />);
  expect(leaveRoom).toHaveBeenCalledTimes(1);
});
