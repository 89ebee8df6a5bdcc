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
  ['goes back to its room', null, { body: { _id: 'r1' } }, null, ['r1']],
  ['may enter its PIN, or play on in another', null, refusal('INVALID_PASSWORD'), null, ['r3', 'r1']],
  ['and was put out of its room plays on where they are', 'r2', refusal('KICKED_TEMP'), null, ['r2']],
  ['and was put out of its room may play on in their own', null, refusal('BANNED'), { _id: 'r4' }, ['r4']],
  [
    'and was put out of its room, and has none, may play on in another',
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
