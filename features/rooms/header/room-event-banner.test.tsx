/*
 * Checks that the banner asks for one resync once its event has ended, and for none while a minute
 * is left.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { provideRoomServices } from '@/lib/room-services';
import { RoomEventBanner } from './room-event-banner';

const endingIn = (ms: number) => (
  <RoomEventBanner activeEvent={{ status: 'live', endsAt: new Date(Date.now() + ms).toISOString() }} />
);

test("reloads the room when its event's time is up", async () => {
  const requestResync = jest.fn();
  // Keeps anything drawn at random the same on each run.
  jest.spyOn(Math, 'random').mockReturnValue(0);
  provideRoomServices({ requestResync });
  await render(endingIn(60_000));
  expect(requestResync).not.toHaveBeenCalled();
  // Moves the end five seconds into the past, which spares the test a real wait.
  await screen.rerender(endingIn(-5_000));
  await waitFor(() => expect(requestResync).toHaveBeenCalledTimes(1));
});
