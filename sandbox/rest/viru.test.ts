/*
 * Plays whole matches of Viru through the REST routes and compares the answers with the state
 * inside the sandbox's world. Each test gets a new sandbox, signs in two users, seats them at a
 * table and starts it. Then a loop acts for whoever should act and moves the world's clock on by
 * one second, until the match is no longer active or the loop's limit is reached. Turns nobody
 * takes through a request depend on that clock, so the tests need no real waiting.
 */
import type { TableAnswer, TableMatch } from '@/shared/wire/table-games';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { overhear } from '../test-messages';
import { tableById } from '../world/table-matches';
import { robotViruMove, type ViruGame } from '../world/viru-rules';

let sandbox: Sandbox;
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

test('finishes a match with a robot and an absent player, and shows nobody the cards of others', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const ravi = await signedIn(sandbox, 'ravi');
  const world = sandbox.world();
  const { _id } = (
    await asha.call<TableMatch>('POST', '/games/viru/create', {
      buyIn: 1_000,
      maxPlayers: 3,
      gameMode: 'stacking',
    })
  ).body;
  const path = `/games/viru/${_id}`;
  await ravi.call('POST', `${path}/join`);
  await asha.call('POST', `${path}/bot`);
  await asha.call('POST', `${path}/start`);
  const table = tableById<ViruGame>(world, _id);
  // Looks `state` up at each call, so the checks below see the table's present state and not the
  // one at the start.
  const game = () => table.state!;

  const leaks: unknown[] = [];
  let heard = 0;
  overhear(world, (userId, event) => {
    const text = JSON.stringify(event);
    // The number of cards in the event, counted by their `value` keys.
    const cards = text.match(/"value":/g) ?? [];
    if (cards.length === 0) return;
    heard += 1;
    const hand = game().hands[userId]!;
    const own = (event as { payload: { state: { myHand?: unknown } } }).payload.state.myHand;
    // An event with cards may show the receiver's own hand and exactly one card besides. With 7
    // cards in hand, `"value":` must occur 8 times. Cards from another hand would raise the count.
    const isOwn = JSON.stringify(own) === JSON.stringify(hand) && cards.length === hand.length + 1;
    if (!isOwn || text.includes(game().seed)) leaks.push(event);
  });

  expect((await ravi.call('POST', `${path}/draw`)).body.code).toBe('NOT_YOUR_TURN');
  // The limit counts simulated seconds. A match that hangs leaves the loop and fails at the check
  // of its status.
  for (let second = 0; second < 3_000 && table.status === 'active'; second++) {
    if (game().turn === asha.userId && !game().winner) {
      // Asha never plays her last card, so that the match goes on until Ravi is removed.
      const move = robotViruMove(game());
      const isLast = game().hands[asha.userId]!.length === 1;
      if (move.type === 'play' && !isLast)
        await asha.call('POST', `${path}/play`, { cardId: move.cardId, chosenWildColor: move.color });
      else await asha.call('POST', `${path}/draw`);
    }
    // Only Asha sends moves in this loop. The robot's turns and those Ravi misses have to come
    // from the passing of time.
    world.clock.set(world.now() + 1_000);
  }
  const { match, result } = (await asha.call<TableAnswer>('GET', path)).body;
  expect(match?.status).toBe('finished');
  expect(leaks).toEqual([]);
  // Without this, `leaks` would also be empty if no event with cards had been heard.
  expect(heard).toBeGreaterThan(10);
  // Exactly one player is rewarded. The amount is 95% of the two users' buy-ins: 2 × 1,000 =
  // 2,000, and 1,900 remain.
  expect(Object.values(result!.rewards!)).toEqual([1_900]);
});

test('plays for a user who misses turns, and removes them after the fifth', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const ravi = await signedIn(sandbox, 'ravi');
  const world = sandbox.world();
  const { _id } = (await asha.call<TableMatch>('POST', '/games/viru/create', { buyIn: 0, maxPlayers: 2 }))
    .body;
  await ravi.call('POST', `/games/viru/${_id}/join`);
  await asha.call('POST', `/games/viru/${_id}/start`);
  const table = tableById<ViruGame>(world, _id);
  // Gives both so many cards that nobody can win.
  for (const id of Object.keys(table.state!.hands))
    table.state!.hands[id]!.push(...table.state!.deck.splice(-20));

  const turnOf = (user: typeof asha) => table.state!.turn === user.userId;
  const ravisPlace = () => table.players.find(({ userId }) => userId === ravi.userId)!;
  for (let second = 0; second < 300 && table.status === 'active'; second++) {
    if (turnOf(asha)) await asha.call('POST', `/games/viru/${_id}/draw`);
    else if (ravisPlace().isAutoPlaying === true && second < 40) {
      // Ravi returns by making a move himself, which must end the automatic play. From second 40
      // on he stays away, so that his missed turns can add up to his removal.
      await ravi.call('POST', `/games/viru/${_id}/draw`);
      expect(ravisPlace().isAutoPlaying).toBe(false);
    }
    world.clock.set(world.now() + 1_000);
  }
  expect(ravisPlace()).toMatchObject({ status: 'disqualified', hasQuit: true });
  expect(table.result?.winnerUserIds).toEqual([asha.userId]);
});
