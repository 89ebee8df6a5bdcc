/*
 * Checks which room `returnToTable` opens for a running match, and when it asks the user first. A
 * fake backend answers the room requests, the stores supply the current and the last room, and a
 * mocked `openRoom` records the result.
 */
import { ownTable } from '@/features/table-games/table-deeds';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { returnToTable } from './go-to-table';

/**
 * Jest hoists `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
const mockOpenRoom = jest.fn();
jest.mock('@/features/room-session/open-room', () => ({
  // Looks up `mockOpenRoom` only when called, after it has been initialized.
  openRoom: (roomId: string, { autoGame, matchId }: Record<string, string>) =>
    mockOpenRoom(roomId, autoGame, matchId),
}));

const refusal = (code: string) => ({ status: 403, body: { code, message: 'No.' } });

// Columns: title, current room, response for the match's room, the user's own room, and the rooms
// opened in order.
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
  [
    'whose room was closed can continue in another room',
    null,
    { body: { _id: 'r1', isClosed: true } },
    null,
    ['r3'],
  ],
])('a user with a running match %s', async (_, activeRoomId, matchRoom, ownRoom, openedRoomIds) => {
  // The mock and the stores outlive a case, so each one clears what the last left behind.
  mockOpenRoom.mockClear();
  useDialogStore.getState().dismissDialog();
  useRoomStore.setState({ activeRoomId });
  // Discovery lists `r1` first, so getting `r3` proves that the shut room is skipped.
  fakeBackend({
    'GET /rooms/r1': () => matchRoom,
    'GET /rooms/mine': () => ({ body: { room: ownRoom } }),
    'GET /discovery/rooms': () => ({ body: { rooms: [{ _id: 'r1' }, { _id: 'r3' }] } }),
  });
  await returnToTable({ _id: 'm1', gameType: 'carrom', roomId: 'r1' });
  const dialog = useDialogStore.getState().currentDialog;
  // A dialog is expected only without a current room and when `r1` isn't opened directly.
  expect(dialog !== null).toBe(activeRoomId === null && openedRoomIds[0] !== 'r1');
  // Presses every button in turn.
  for (const { onPress } of dialog?.buttons ?? []) onPress?.();
  // The order follows the buttons: a locked room offers going back (`r3`) before the PIN (`r1`).
  // Cancel has no handler and adds nothing.
  expect(mockOpenRoom.mock.calls).toEqual(openedRoomIds.map((id) => [id, 'carrom', 'm1']));
});

// Covers the fallback order: current room, last room, then a search.
test.each([
  ['the room that the user is in', 'r2', 'r1', 'r2'],
  ['the room that the user has left', null, 'r1', 'r1'],
  ['a public room', null, null, 'r3'],
])(
  'a match whose room the server does not name opens in %s',
  async (_, activeRoomId, exitedRoomId, opened) => {
    mockOpenRoom.mockClear();
    useRoomStore.setState({ activeRoomId, exitedRoomId });
    const room = () => ({ body: {} });
    fakeBackend({
      'GET /rooms/r1': room,
      'GET /rooms/r3': room,
      'GET /rooms/mine': room,
      'GET /discovery/rooms': () => ({ body: { rooms: [{ _id: 'r3' }] } }),
    });
    await returnToTable({ _id: 'm1', gameType: 'pool' });
    expect(mockOpenRoom.mock.calls).toEqual([[opened, 'pool', 'm1']]);
  },
);

// `returnToTable` passes the game's name on unchanged, so `ownTable` has to turn both names into
// `draw`.
test('returns to a match of Guess My Drawing under either name of the game', async () => {
  mockOpenRoom.mockClear();
  useRoomStore.setState({ activeRoomId: 'r1' });
  for (const gameType of ['draw', 'guess-my-drawing']) {
    fakeBackend({ 'GET /games/table/active': () => ({ body: { match: { _id: 'm1', gameType } } }) });
    const table = await ownTable();
    if (table) await returnToTable(table);
  }
  // Two calls are required, so a missing table fails here despite the `if` above.
  expect(mockOpenRoom.mock.calls).toEqual(Array(2).fill(['r1', 'draw', 'm1']));
});
