import { useDialogStore } from '@/lib/alert';
import { provideTeardown } from '@/lib/room-teardown';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { enterRoomForGame, leaveCurrentRoomForGame } from './leave-room-for-game';

const inRoom = (activeRoomId: string | null) => useRoomStore.setState({ activeRoomId });

test('leaves the room once for two simultaneous calls, and opens only the first game', async () => {
  const teardown = jest.fn(async () => {
    await null;
    inRoom(null);
  });
  provideTeardown(teardown);
  inRoom('r1');
  const [first, second] = [jest.fn(), jest.fn()];
  const leaving = [leaveCurrentRoomForGame(first), leaveCurrentRoomForGame(second)];
  expect(await Promise.all(leaving)).toEqual([true, true]);
  expect([teardown, first, second].map((mock) => mock.mock.calls.length)).toEqual([1, 1, 0]);
});

test.each([
  ['stays if they close the dialog', null, false, 0],
  ['opens the game if they choose so in the dialog', 'Open Game', true, 1],
])('a user whose room could not be left %s', async (_, choice, result, openings) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  provideTeardown(async () => {});
  inRoom('r1');
  const open = jest.fn();
  const leaving = leaveCurrentRoomForGame(open);
  while (!useDialogStore.getState().currentDialog) await new Promise((resolve) => setTimeout(resolve, 1));
  const { currentDialog, dismissDialog } = useDialogStore.getState();
  dismissDialog();
  currentDialog?.buttons.find(({ text }) => text === choice)?.onPress?.();
  expect(await leaving).toBe(result);
  expect(open).toHaveBeenCalledTimes(openings);
});

test.each([
  ['leaves the room for one that lets the user in', { body: { _id: 'r2' } }, null],
  [
    'stays in the room if the other one wants a PIN',
    { status: 403, body: { code: 'INVALID_PASSWORD' } },
    'r1',
  ],
  ['stays in the room if the other one is closed', { body: { _id: 'r2', isClosed: true } }, 'r1'],
])('%s', async (_, reply, roomAtOpening) => {
  provideTeardown(async () => inRoom(null));
  fakeBackend({ 'GET /rooms/r2': () => reply });
  inRoom('r1');
  const open = jest.fn(async () => expect(useRoomStore.getState().activeRoomId).toBe(roomAtOpening));
  await enterRoomForGame('r2', open);
  expect(open).toHaveBeenCalledTimes(1);
});
