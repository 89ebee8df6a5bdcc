/*
 * Plays one match of Who Is the Spy between a signed-in user and simulated guests of a room. The
 * clock moves first so that guests can join, then the match starts and runs to its end by time
 * alone. Meanwhile a listener checks the events sent to each user for secrets, and afterwards the
 * payments are compared with the result. The listeners are set up before the start, since they
 * must hear the match from its beginning.
 */
import type { SpyState } from '@/shared/wire/party-games';
import type { TableMatch } from '@/shared/wire/table-games';
import { createSandbox } from '../server';
import { signedIn } from '../test-client';
import { overhear } from '../test-messages';
import { onRoom } from '../world/room-happenings';
import type { SpyGame } from '../world/spy-rules';
import { tableById } from '../world/table-matches';
import { walletOf } from '../world/wallets';

test('lets one person play with the guests of a room, who describe, vote and reveal nothing', async () => {
  const sandbox = await createSandbox({ port: 0 });
  const asha = await signedIn(sandbox, 'asha', 'lively');
  const world = sandbox.world('lively');
  const [room] = [...world.rooms.values()];
  const socket = await asha.socket(`/ws/rooms/${room!.id}`);
  // Moves the clock second by second and lets the event loop run after each step, so that work
  // begun by one step can go on before the next.
  const advance = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      world.clock.set(world.now() + 1_000);
      await new Promise(setImmediate);
    }
  };
  await advance(1);
  // Guests who can't pay must not join.
  const guests = [...room!.occupants].filter((id) => id !== asha.userId);
  // These two have less than the buy-in of 1,000, so they must be missing among the players later.
  const poor = guests.slice(0, 2);
  for (const id of poor) walletOf(world, id).goldCoins = 0;
  const options = { roomId: room!.id, buyIn: 1_000, maxPlayers: 6, gameMode: 'classic' };
  const { _id } = (await asha.call<TableMatch>('POST', '/games/who-is-the-spy/create', options)).body;
  const path = `/games/who-is-the-spy/${_id}`;
  const table = tableById<SpyGame>(world, _id);
  await advance(40);
  // Asha and three guests, although the table has room for six.
  expect(table.players).toHaveLength(4);
  expect(table.players.filter(({ userId }) => poor.includes(userId))).toEqual([]);
  const played: string[] = [];
  onRoom('played', (_world, _room, user) => played.push(user.id));

  const leaks: unknown[] = [];
  let clues = 0;
  overhear(world, (userId, event) => {
    const { type, payload } = event as { type: string; payload?: { matchId?: string; userId?: string } };
    const game = table.state;
    if (type === 'CHAT_MESSAGE' && table.players.some((player) => player.userId === payload?.userId)) clues++;
    // Secrets matter only while the match runs. After the end the words may be shown, as the last
    // check of this test expects.
    if (!game || game.status === 'finished' || payload?.matchId !== _id) return;
    const text = JSON.stringify(payload);
    const seat = game.seats.find((one) => one.userId === userId);
    // The word this receiver must not see. For the spy it is the civilians' word, for everybody
    // else the spy's, including receivers without a seat. The quotes in the search below make it
    // match only as a complete JSON string.
    const foreign = seat?.role === 'spy' ? game.words.civilian : game.words.spy;
    if (text.includes(`"${foreign}"`) || text.includes(game.seed)) leaks.push(event);
    // Everybody hears that a vote was cast. Only the voter hears for whom.
    if (
      type === 'SPY_VOTE_CAST' &&
      text.includes('targetUserId') !== text.includes(`"voterUserId":"${userId}"`)
    )
      leaks.push(event);
  });
  await asha.call('POST', `${path}/start`);
  await advance(5);
  const state = (await asha.call<SpyState>('GET', `${path}/state`)).body;
  expect(state).toMatchObject({ status: 'describe', round: 1, serverNow: expect.any(Number) });
  expect(state.myRole).toBe(table.state!.seats.find(({ userId }) => userId === asha.userId)!.role);

  // Asha sends no clue, vote or guess in all this time, so the match has to get past her turns
  // without her.
  await advance(600);
  expect(table.status).toBe('finished');
  // Shows that players really wrote in the chat while the listener was on.
  expect(clues).toBeGreaterThan(2);
  expect(leaks).toEqual([]);
  expect(played).toEqual(expect.arrayContaining(table.players.map(({ userId }) => userId)));
  const { winnerUserIds } = table.result!;
  for (const { userId } of table.players) {
    const paid = walletOf(world, userId).recentActivity.filter(({ note }) => note === 'Who Is the Spy');
    // Four buy-ins make 4,000, of which 3,800 are shared out, rounded down. A single winner gets
    // 3,800, three winners get 1,266 each.
    const share = winnerUserIds.includes(userId) ? [Math.floor(3_800 / winnerUserIds.length)] : [];
    // The newest entry comes first: a winner has the share and then the buy-in, a loser the buy-in
    // alone.
    expect(paid.map(({ goldCoinsDelta }) => goldCoinsDelta)).toEqual([...share, -1_000]);
  }
  expect((await asha.call<SpyState>('GET', `${path}/state`)).body.players![0]!.word).toBeTruthy();
  socket.close();
  await sandbox.close();
});
