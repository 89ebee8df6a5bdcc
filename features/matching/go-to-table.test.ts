import { useDialogStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { returnToTable } from './go-to-table';

const mockOpenRoom = jest.fn();
jest.mock('@/features/room-session/open-room', () => ({
  openRoom: (roomId: string, { autoGame, matchId }: Record<string, string>) =>
    mockOpenRoom(roomId, autoGame, matchId),
}));

const refusal = (code: string) => ({ status: 403, body: { code, message: 'No.' } });

test.each([
  ['returns to the room of the match', null, { body: { _id: 'r1' } }, null, ['r1']],
  [
    'can enter the PIN of a locked room, or continue in another room',
    null,
    refusal('INVALID_PASSWORD'),
    null,
    ['r3', 'r1'],
  ],
  ['who was removed from its room continues in the current room', 'r2', refusal('KICKED_TEMP'), null, ['r2']],
  [
    'who was removed from its room can continue in their own room',
    null,
    refusal('BANNED'),
    { _id: 'r4' },
    ['r4'],
  ],
  [
    'who was removed from its room and owns none can continue in another room',
    null,
    refusal('BANNED'),
    null,
    ['r3'],
  ],
])('a user with a running match %s', async (_, here, answer, own, roomIds) => {
  mockOpenRoom.mockClear();
  useDialogStore.getState().dismissDialog();
  useRoomStore.setState({ activeRoomId: here });
  fakeBackend({
    'GET /rooms/r1': () => answer,
    'GET /rooms/mine': () => ({ body: { room: own } }),
    'GET /discovery/rooms': () => ({ body: { rooms: [{ _id: 'r1' }, { _id: 'r3' }] } }),
  });
  await returnToTable({ _id: 'm1', gameType: 'carrom', roomId: 'r1' });
  const asked = useDialogStore.getState().currentDialog;
  expect(asked !== null).toBe(here === null && 'status' in answer);
  for (const { onPress } of asked?.buttons ?? []) onPress?.();
  expect(mockOpenRoom.mock.calls).toEqual(roomIds.map((id) => [id, 'carrom', 'm1']));
});
