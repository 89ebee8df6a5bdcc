/*
 * Plays ludo matches to their end on a sandbox of their own, without waiting in real time.
 * Requests go through signed-in test clients, while balances and tables are read straight from the
 * sandbox's world. Moving the world's clock stands in for players who let their turns run out. One
 * test follows the gold from stake to payout, the other a table opened by simulated players.
 */
import type { LudoMatch } from '@/shared/wire/table-games';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { openGuestTable } from '../world/table-guests';
import { openTablesIn, type Table, tableById } from '../world/table-matches';
import { walletOf } from '../world/wallets';
import type { World } from '../world/world';

/** Lets the time of each turn run out until the match ends. */
function letTimePass(world: World, table: Table): void {
  // Each step passes 16 seconds, and the same table object is read again before the next. The cap
  // of 6,000 steps, about 26 hours of world time, makes a match that doesn't end fail the caller's
  // check and not hang the test.
  for (let turn = 0; turn < 6_000 && table.status !== 'finished'; turn++)
    world.clock.set(world.now() + 16_000);
}

let sandbox: Sandbox;
// A new world for each test keeps balances and clock changes apart. Port 0 lets the system pick a
// free port.
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

test('takes each stake once and pays the winner, even if both players are away for the whole match', async () => {
  const [asha, ravi] = await Promise.all(['asha', 'ravi'].map((name) => signedIn(sandbox, name)));
  const world = sandbox.world();
  // A function, so that each call reads the wallets afresh. Index 0 is Asha and index 1 Ravi,
  // which the winner's index below relies on.
  const gold = () => [asha!, ravi!].map(({ userId }) => walletOf(world, userId).goldCoins);
  const before = gold();
  const options = { coinBuyIn: 1_000, maxPlayers: 2, gameMode: 'quick', payoutMode: 'winner_takes_all' };
  const { _id } = (await asha!.call<LudoMatch>('POST', '/games/ludo/create', options)).body;
  const path = `/games/ludo/${_id}`;
  await ravi!.call('POST', `${path}/join`);
  // Both are seated, but the match has not been started, so a roll is refused.
  expect((await ravi!.call('POST', `${path}/roll`)).status).toBe(409);
  await asha!.call('POST', `${path}/start`);
  expect(gold()).toEqual(before.map((coins) => coins - 1_000));
  expect((await ravi!.call('POST', `${path}/roll`)).body.code).toBe('NOT_YOUR_TURN');

  // From here on the server plays for both.
  letTimePass(world, tableById(world, _id));
  const match = (await asha!.call<LudoMatch>('GET', path)).body;
  expect(match.status).toBe('finished');
  const winner = match.winnerUserId === asha!.userId ? 0 : 1;
  // Two stakes of 1,000 make 2,000, of which the winner gets 1,900: a net gain of 900.
  expect(gold()[winner]).toBe(before[winner]! - 1_000 + 1_900);
});

test('keeps a seat free for real people at a table of simulated ones, but starts without them in the end', () => {
  const world = sandbox.world();
  // Needs a crowded room, so that there are enough occupants to open the table with.
  const room = [...world.rooms.values()].find(({ occupants }) => occupants.size > 5)!;
  openGuestTable(
    world,
    room.id,
    'ludo',
    [...room.occupants].map((id) => world.people.get(id)!),
  );
  const table = openTablesIn(world, room.id).find(({ gameType }) => gameType === 'ludo');
  // Three of four seats are taken, and the table waits. The optional chaining makes a missing
  // table fail here with a readable difference.
  expect([table?.status, table?.players.length, table?.maxPlayers]).toEqual(['waiting', 3, 4]);
  // Passes the time for which the fourth seat is kept free, so the match can begin with three.
  world.clock.set(world.now() + 41_000);
  letTimePass(world, table!);
  expect(table?.status).toBe('finished');
});
