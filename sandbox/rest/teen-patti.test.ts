import type { TeenPattiState } from '@/shared/wire/party-games';
import type { TableMatch } from '@/shared/wire/table-games';
import { createSandbox } from '../server';
import { signedIn } from '../test-client';
import { overhear } from '../test-messages';
import { tableById } from '../world/table-matches';
import type { TeenPattiGame } from '../world/teen-patti-rules';
import { walletOf } from '../world/wallets';

test('charges each bet, folds for an absent player, and shows no cards of others before the end', async () => {
  const sandbox = await createSandbox({ port: 0 });
  const [asha, ravi, meera] = await Promise.all(
    ['asha', 'ravi', 'meera'].map((name) => signedIn(sandbox, name)),
  );
  if (!asha || !ravi || !meera) throw new Error('Nobody came');
  const world = sandbox.world();
  const gold = () => [asha, ravi, meera].map(({ userId }) => walletOf(world, userId).goldCoins);
  const before = gold();
  const options = { buyIn: 1_000, maxPlayers: 4, gameMode: 'classic' };
  const { _id } = (await asha.call<TableMatch>('POST', '/games/teen-patti/create', options)).body;
  const move = async (user: typeof asha, path: string, body?: object) =>
    (
      await user.call<{ state: TeenPattiState; code?: string }>(
        'POST',
        `/games/teen-patti/${_id}/${path}`,
        body,
      )
    ).body;
  await move(ravi, 'join');
  await move(meera, 'join');

  const table = tableById<TeenPattiGame>(world, _id);
  const leaks: unknown[] = [];
  overhear(world, (userId, event) => {
    const cards = JSON.stringify(event).match(/"rank":\d/g)?.length ?? 0;
    const game = table.state;
    const mayKnow = game?.winners ? 9 : game?.seen.includes(userId) ? 3 : 0;
    if (cards > mayKnow || (game && JSON.stringify(event).includes(game.seed))) leaks.push(event);
  });
  await move(asha, 'start');
  const { hands } = table.state!;
  hands[asha.userId] = [4, 6, 9].map((rank) => ({ rank, suit: 'S' }));
  hands[ravi.userId] = [7, 7, 7].map((rank, place) => ({ rank, suit: 'HCD'[place] as 'H' }));

  expect((await move(ravi, 'see-cards')).state.myCards).toEqual(table.state!.hands[ravi.userId]);
  expect((await move(ravi, 'chaal', { multiplier: 2 })).state).toMatchObject({
    pot: 5_000,
    currentStake: 1_000,
  });
  // Meera lets her time run out.
  world.clock.set(world.now() + 15_000);
  expect(table.state!.folded).toEqual([meera.userId]);
  // Leaves Asha 500 gold, which is less than her next bet.
  walletOf(world, asha.userId).goldCoins -= before[0]! - 1_500;
  expect((await move(asha, 'chaal', { multiplier: 1 })).code).toBe('INSUFFICIENT_BALANCE');
  expect(table.state!.turn).toBe(asha.userId);
  walletOf(world, asha.userId).goldCoins += before[0]! - 1_500;
  await move(asha, 'chaal', { multiplier: 1 });
  expect(leaks).toEqual([]);

  const { state } = await move(ravi, 'show');
  expect(state.winnerUserIds).toEqual([ravi.userId]);
  const after = gold();
  const change = [-2_000, -3_000 + 5_700, -1_000];
  expect(after).toEqual(before.map((coins, place) => coins + change[place]!));
  expect(table.status).toBe('finished');
  await sandbox.close();
});
