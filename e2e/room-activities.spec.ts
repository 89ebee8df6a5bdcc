/*
 * Checks what users see of the things they do together in a room: battles, game tables, the
 * bottle, and the seats on a small screen. Pages are opened for the users whose view matters,
 * while gifts, seats and tables mostly go straight to the server through `callAs`. The tests shift
 * the server's clock instead of waiting for minutes to pass. A step that depends on an earlier one
 * first waits until a page shows its effect, because requests to the server do not wait for the
 * pages.
 */
import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 40_000 };
const expectRoomLoaded = (page: Page) =>
  expect(page.getByRole('button', { name: 'Write a message' })).toBeVisible(PATIENCE);
/**
 * The exact name keeps 'Start' or 'Done' from matching a longer name. Buttons with a changing part
 * in their name are pressed by a pattern instead.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('a team battle runs from start to end, also for a user who enters in the middle', async ({
  page,
  browser,
  world,
}) => {
  const { rooms, people } = await idsOf(world);
  const room = rooms['Sunset Lounge']!;
  await openAs(page, 'asha', `/room/${room}`);
  await press(page, 'More Room Tools');
  await page.getByRole('button', { name: /^Games/ }).click();
  await press(page, 'PK Battle');
  await press(page, '3 minutes');
  const board = page.getByLabel('PK battle scoreboard');
  await expect(board).toContainText('3:00');

  // The owner's seat belongs to the blue team. Gifts before the start do not count.
  await callAs(world, 'asha', 'POST', `/rooms/${room}/seats/0/take`);
  await world.post('/balances', { user: 'asha', goldCoins: 100_000 });
  // The second gift of the list is taken, so the category needs at least two.
  const [, rose] = await callAs(world, 'asha', 'GET', '/gifts?category=basic');
  // Each gift gets its own key, so the second one is not mistaken for a repetition of the first.
  const give = (idempotencyKey: string) =>
    callAs(world, 'asha', 'POST', '/gifts/send', {
      receiverId: people.ravi,
      roomId: room,
      giftId: rose._id,
      idempotencyKey,
    });
  await give('too early');
  await press(page, 'Start');
  // The button disappears once the battle runs. Without this wait, the next gift could still
  // arrive before the start.
  await expect(board.getByRole('button', { name: 'Start', exact: true })).toBeHidden();
  await give('in time');
  // The score must equal the cost of exactly one gift. If a rose costs 10, the board has to show
  // 10, while 20 would mean that the early gift was counted too.
  await expect(board.getByText(String(rose.coinCost), { exact: true })).toBeVisible();

  const ravi = await openPageAs(browser, world, 'ravi', `/room/${room}`);
  await expectRoomLoaded(ravi);
  const seenByRavi = ravi.getByLabel('PK battle scoreboard');
  await expect(seenByRavi.getByText(String(rose.coinCost), { exact: true })).toBeVisible(PATIENCE);
  // Ravi's board already shows the score here, so the missing button is not just one that has yet
  // to load.
  await expect(ravi.getByRole('button', { name: 'Stop', exact: true })).toBeHidden();

  // These are the three minutes chosen above, so the battle is over at once for both pages.
  await world.post('/clock', { advanceMs: 180_000 });
  for (const seen of [board, seenByRavi]) await expect(seen).toContainText('Blue team wins!');
});

test('two rooms find each other for a battle, and both see the winner', async ({ page, browser, world }) => {
  const { rooms, people } = await idsOf(world);
  const lookForBattle = async (host: Page) => {
    await press(host, 'More Room Tools');
    await host.getByRole('button', { name: /^Games/ }).click();
    await host.getByRole('button', { name: /^Room Battle/ }).click();
  };
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}`);
  await lookForBattle(page);
  // Asha's room has to be waiting before the other one starts to look, so that the two find each
  // other.
  await expect(page.getByText('Looking for a room to battle')).toBeVisible();
  const ishita = await openPageAs(browser, world, 'ishita', `/room/${rooms['Quiet Corner']}`);
  await lookForBattle(ishita);
  // The order matters for the checks below: Asha's board comes first, Ishita's second.
  const boards = [page, ishita].map((host) => host.getByLabel('Room battle scoreboard'));
  for (const board of boards) await expect(board).toContainText('5:00');
  await press(page, 'Start');
  // Only Asha pressed the button. When it disappears for Ishita too, the battle has begun on both
  // sides and the gift will count.
  await expect(boards[1]!.getByRole('button', { name: 'Start', exact: true })).toBeHidden();

  await world.post('/balances', { user: 'asha', goldCoins: 100_000 });
  const [, rose] = await callAs(world, 'asha', 'GET', '/gifts?category=basic');
  await callAs(world, 'asha', 'POST', '/gifts/send', {
    receiverId: people.ravi,
    roomId: rooms['Sunset Lounge'],
    giftId: rose._id,
    idempotencyKey: 'for the room',
  });
  for (const board of boards)
    await expect(board.getByText(String(rose.coinCost), { exact: true })).toBeVisible();
  await world.post('/clock', { advanceMs: 300_000 });
  // The addition is for the host of the winning room. Ishita's board is checked only for the name
  // of the winner.
  await expect(boards[0]!).toContainText("Sunset Lounge wins! — that's us!");
  await expect(boards[1]!).toContainText('Sunset Lounge wins!');
});

test('users in a room are offered its open tables, even one that opened while they were offline', async ({
  page,
  browser,
  world,
}) => {
  const room = (await idsOf(world)).rooms['Sunset Lounge']!;
  await openAs(page, 'asha', `/room/${room}`);
  await expectRoomLoaded(page);
  const ravi = await openPageAs(browser, world, 'ravi', `/room/${room}`);
  await expectRoomLoaded(ravi);
  const openTable = (game: string) =>
    callAs(world, 'asha', 'POST', `/games/${game}/create`, { roomId: room });
  // Open tables and the room's chest are shown in turn.
  const expectOffered = (game: string) =>
    expect(ravi.getByRole('button', { name: `Game carousel: ${game} waiting` })).toBeVisible(PATIENCE);
  const { _id: ludo } = await openTable('ludo');
  await expectOffered('ludo');

  // The page goes offline before the server closes its connection, so that it cannot connect again
  // at once.
  await ravi.context().setOffline(true);
  await world.post('/close', { user: 'ravi', room, code: 4000 });
  // The tables change while Ravi cannot hear of it. The offer of carrom can therefore only come
  // from what his page learns after it is online again.
  await callAs(world, 'asha', 'POST', `/games/ludo/${ludo}/leave`);
  await openTable('carrom');
  await ravi.context().setOffline(false);
  await expectOffered('carrom');
});

test('the bottle picks a player, who completes a task and gets applause', async ({
  page,
  browser,
  world,
}) => {
  const room = (await idsOf(world)).rooms['Quiet Corner']!;
  await openAs(page, 'ishita', `/room/${room}`);
  const ravi = await openPageAs(browser, world, 'ravi', `/room/${room}`);
  await expectRoomLoaded(ravi);
  // The page shows the room a moment before the server has let the user in.
  const takeSeat = (name: string, seat: number) =>
    expect(() => callAs(world, name, 'POST', `/rooms/${room}/seats/${seat}/take`)).toPass();
  await takeSeat('ishita', 1);
  await takeSeat('ravi', 2);

  await press(page, 'More Room Tools');
  await press(page, 'More, Bottle, sounds');
  await page.getByRole('button', { name: /^Spin Bottle/ }).click();
  await press(page, 'Spin the bottle');
  // This leaves enough time to choose, however slow the browsers are.
  await world.post('/clock', { advanceMs: -60_000 });
  // The choice is made on Ravi's page, so the test relies on the bottle picking him and not
  // Ishita, who spins it.
  await press(ravi, 'Truth');

  // The applause has to come while the task is still open, so it is given before Ravi presses
  // 'Done'.
  await press(page, '👏 Clap');
  await expect(page.getByText('Claps: 1')).toBeVisible();
  // A task can't be done in less than five seconds.
  await world.post('/clock', { advanceMs: 6_000 });
  await press(ravi, 'Done');
  // The clock may move on only after the press has taken effect, which the missing button shows.
  await expect(ravi.getByRole('button', { name: 'Done', exact: true })).toBeHidden();
  await world.post('/clock', { advanceMs: 7_000 });
  for (const seen of [page, ravi]) await expect(seen.getByText('Well played! +60 Gold')).toBeVisible();
});

test('on a small phone with a battle, floating buttons do not cover any of the sixteen seats', async ({
  page,
  world,
}) => {
  const room = (await idsOf(world)).rooms['Sunset Lounge']!;
  // The seats, the battle and the size of the screen are all set before the page opens, so the
  // room is laid out for them from the start.
  await callAs(world, 'asha', 'POST', `/rooms/${room}/settings`, { maxSeats: 16 });
  await callAs(world, 'asha', 'POST', `/rooms/${room}/pk/team/start`, { durationMinutes: 3 });
  await page.setViewportSize({ width: 360, height: 640 });
  await openAs(page, 'asha', `/room/${room}`);
  await expect(page.getByLabel('PK battle scoreboard')).toBeVisible(PATIENCE);
  const boxOf = (name: string) => page.getByRole('button', { name, exact: true }).boundingBox();
  // The distance from the bottom of the last seat to the top of the floating button. A seat at 500
  // with a height of 60 and a button at 570 give 10, while a button at 550 gives -10, an overlap.
  const gap = async () => {
    const [seat, requests] = [await boxOf('Seat 16'), await boxOf('Seat Requests')];
    return requests!.y - (seat!.y + seat!.height);
  };
  // Positions can still shift while the room loads, so the gap is measured until it fits.
  await expect.poll(gap, PATIENCE).toBeGreaterThanOrEqual(0);
});
