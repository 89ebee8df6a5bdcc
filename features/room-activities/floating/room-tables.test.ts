/** @jest-environment node */

import { parseMessage } from '@/lib/api/json';
import { createSandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { createTable, finishTable, joinTable, startTable } from '@/sandbox/world/table-matches';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomGame } from '@/shared/wire/table-games';
import { reduceRoomGameEvent } from './room-games';

// Plays one match from its creation to its removal. Before each step, the list that was built from
// deltas alone must agree with the one that the server returns.
it('sends events from which a phone gets the same list as the server', async () => {
  const sandbox = await createSandbox();
  const ravi = await signedIn(sandbox, 'ravi', 'tables');
  const world = sandbox.world('tables');
  const room = [...world.rooms.values()].find(({ name }) => name === 'Sunset Lounge')!;
  // Connected before the table is created, so that the socket also gets the event that adds the
  // match.
  const socket = await ravi.socket(`/ws/rooms/${room.id}`);
  const [host, other] = [...room.occupants].map((id) => world.people.get(id)!);

  const table = createTable(world, host!, {
    gameType: 'carrom',
    roomId: room.id,
    buyIn: 0,
    maxPlayers: 2,
    payoutMode: 'winner_takes_all',
    gameMode: 'casual',
    isInviteOnly: false,
  });
  const steps: (() => unknown)[] = [
    () => joinTable(world, table, other!),
    () => startTable(world, table, host!),
    () => finishTable(world, table, [host!.id, other!.id]),
    // The ended match is removed after this time.
    () => ravi.call('POST', '/sandbox/clock', { advanceMs: 12_000 }),
  ];
  // Starts empty and is never filled from a response, so an event that is missing or incomplete
  // shows up as a difference.
  let phone: RoomGame[] = [];
  const passed: string[] = [];
  for (const step of steps) {
    const { games } = (await ravi.call('GET', `/rooms/${room.id}/games`)).body;
    // Messages on a socket keep their order. Once the answer to this ping is here, the events that
    // were sent before it have arrived too, and the loop can take them without waiting for a fixed
    // time.
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    while (socket.waiting().includes('ROOM_GAMES_DELTA')) {
      // Clients read messages with `parseMessage`, which repairs them.
      const { payload } = parseMessage(
        JSON.stringify(await socket.next('ROOM_GAMES_DELTA')),
      ) as EventEnvelope;
      phone = reduceRoomGameEvent(phone, 'ROOM_GAMES_DELTA', payload).nextGames;
    }
    // Only the fields that the steps change, and the id, are compared.
    const comparedFields = ({ matchId, status, players }: RoomGame) => ({ matchId, status, players });
    expect(phone.map(comparedFields)).toEqual(games.map(comparedFields));
    // Noted before the step runs, so the first entry describes the new table, where the host
    // already has a seat.
    passed.push(`${table.status} ${table.players.length}`);
    await step();
  }
  // Proves that the steps really changed the table; otherwise two lists that never change would
  // agree as well.
  expect(passed).toEqual(['waiting 1', 'waiting 2', 'active 2', 'finished 2']);
  // No round follows the last step, so its result is checked here: twelve seconds after its end,
  // the match is no longer listed.
  expect((await ravi.call('GET', `/rooms/${room.id}/games`)).body).toEqual({ games: [] });
  await sandbox.close();
});
