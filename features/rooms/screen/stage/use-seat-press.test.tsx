import { act, renderHook } from '@testing-library/react-native';
import { useAppActiveStore } from '@/lib/app-activity';
import { useRoomStore } from '@/store/room.store';
import { pressSeat } from '../../handlers/press-seat';
import type { RoomModel } from '../use-room-model';
import { useSeatPress } from './use-seat-press';

jest.mock('../../handlers/press-seat', () => ({ pressSeat: jest.fn() }));
afterEach(() => jest.useRealTimers());

// Sitting down turns on the microphone, so it must not happen long after the press, or in the background.
test.each([
  [3_000, 'front', [[6, undefined]]],
  [12_000, 'front', []],
  [3_000, 'background', []],
])('a seat pressed %i ms before the room has loaded in the %s leads to %j', async (ms, place, expected) => {
  jest.useFakeTimers();
  useRoomStore.setState({ room: null });
  useAppActiveStore.setState({ active: place === 'front' });
  const model = { roomId: 'r1' } as RoomModel;
  const { result } = await renderHook(() => useSeatPress(model, true));
  jest.mocked(pressSeat).mockClear();
  result.current(6);
  expect(pressSeat).not.toHaveBeenCalled();
  jest.advanceTimersByTime(ms);
  await act(async () => useRoomStore.setState({ room: { _id: 'r1' } as never }));
  expect(jest.mocked(pressSeat).mock.calls).toEqual(expected.map((seat) => [model, ...seat]));
});

test('a press on somebody who is just leaving their seat does not put the user there', async () => {
  jest.useFakeTimers();
  const seated = (userId: string | null) => ({ _id: 'r1', seatsArray: [{ seatIndex: 2, userId }] }) as never;
  useRoomStore.setState({ room: seated('ravi') });
  const { result } = await renderHook(() => useSeatPress({ roomId: 'r1' } as RoomModel, true));
  jest.mocked(pressSeat).mockClear();
  await act(async () => useRoomStore.setState({ room: seated(null) }));
  jest.advanceTimersByTime(200);
  result.current(2, null);
  expect(pressSeat).not.toHaveBeenCalled();
  jest.advanceTimersByTime(200);
  result.current(2, null);
  expect(pressSeat).toHaveBeenCalledTimes(1);
});
