/** @jest-environment node */

import { createSandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { moveTable, openTable } from '@/sandbox/world/room-tables';
import type { RoomGame } from '@/shared/wire/table-games';
import { reduceRoomGameEvent } from './room-games';

it('tells of a table what a phone needs to have the same list as the server', async () => {
  const sandbox = await createSandbox();
  const ravi = await signedIn(sandbox, 'ravi', 'tables');
  const world = sandbox.world('tables');
  const room = [...world.rooms.values()].find(({ name }) => name === 'Sunset Lounge')!;
  const socket = await ravi.socket(`/ws/rooms/${room.id}`);
  const host = world.people.get([...room.occupants][0]!)!;

  const table = openTable(world, room, 'carrom', host);
  let phone: RoomGame[] = [];
  const passed: string[] = [];
  for (let step = 0; step < 4; step++) {
    const { games } = (await ravi.call('GET', `/rooms/${room.id}/games`)).body;
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    for (const type of [
      'ROOM_GAMES_DELTA',
      'TABLE_GAME_LOBBY_UPDATED',
      'TABLE_GAME_STARTED',
      'TABLE_GAME_FINISHED',
    ])
      while (socket.waiting().includes(type)) {
        const { payload } = await socket.next(type);
        phone = reduceRoomGameEvent(phone, type, payload).nextGames;
      }
    const told = ({ matchId, status, players }: RoomGame) => ({ matchId, status, players });
    expect(phone.map(told)).toEqual(games.map(told));
    passed.push(`${table.status} ${table.players?.length}`);
    moveTable(world, room, table);
  }
  expect(passed).toEqual(['waiting 1', 'waiting 2', 'active 2', 'finished 2']);
  expect((await ravi.call('GET', `/rooms/${room.id}/games`)).body).toEqual({ games: [] });
  await sandbox.close();
});
