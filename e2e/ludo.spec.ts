import type { Page } from '@playwright/test';
import { callAs, goldOf, homeTab, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 60_000 };
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click(PATIENCE);
/** Slightly longer than a turn. */
const TURN_MS = 15_500;
/** Forces the click, because a pawn that can move is always animated. */
const move = (page: Page, pawn: number) =>
  page.getByRole('button', { name: `Move token ${pawn}` }).click({ force: true, timeout: 10_000 });
const dice = (page: Page) => page.getByRole('button', { name: 'Roll dice' });

test('two players finish a game of Ludo, although one reloads the page and the other misses a turn', async ({
  page,
  browser,
  world,
}) => {
  const { rooms, people } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=ludo`;
  const [asha, ravi] = [people.asha!, people.ravi!];
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText('WAITING FOR PLAYERS (1/2 JOINED)')).toBeVisible();

  // Ravi is in the same room, which shows him the open table.
  const other = await openPageAs(browser, world, 'ravi', path);
  await press(other, /Open Table Waiting!.*5,000/);
  await press(other, 'JOIN TABLE (5,000 GOLD)');
  await press(page, 'START GAME');
  const { activeMatch } = await callAs(world, 'asha', 'GET', '/games/ludo/active');
  const match = activeMatch._id;
  /** Sets the next rolls, and the fields of pawns: -1 is the yard, 100 to 104 are the last steps, 200 is the end. */
  const setBoard = (rolls: number[], tokens?: Record<string, number[]>) =>
    world.post('/ludo', { match, dice: rolls, tokens });
  /** Lays out the board and plays Asha's turn. It starts again when a slow browser lets the turn run out. */
  const playTurn = (rolls: number[], tokens: Record<string, number[]>, pawn: number, expectedText: string) =>
    expect(async () => {
      await setBoard(rolls, tokens);
      const now = await callAs(world, 'asha', 'GET', `/games/ludo/${match}`);
      if (now.currentTurnUserId === ravi) await world.post('/clock', { advanceMs: TURN_MS });
      const takeControl = page.getByText(/TAP TO TAKE CONTROL/);
      if (await takeControl.isVisible()) await takeControl.click();
      await dice(page).click({ timeout: 10_000 });
      await move(page, pawn);
      await expect(page.getByText(expectedText)).toBeVisible({ timeout: 8_000 });
    }).toPass({ timeout: 120_000 });

  // Asha captures a pawn of Ravi's, and may roll again.
  await playTurn([2, 1], { [asha]: [5, 200, 200, 103], [ravi]: [7, -1, -1, -1] }, 1, 'TAP TO ROLL!');
  await expect(other.getByText("Asha's Turn", { exact: true })).toBeVisible();

  // Ravi throws a slipper at her, which costs gold.
  const gold = await goldOf(world, 'ravi');
  const slipper = page.getByText('🩴').first().waitFor(PATIENCE);
  await press(other, 'Throw an emote at Asha');
  await press(other, 'Slipper, 1000 Gold');
  await slipper;
  expect(await goldOf(world, 'ravi')).toBe(gold - 1_000);

  // Asha misses her turn: the server plays for her until she takes over again.
  await world.post('/clock', { advanceMs: TURN_MS });
  await press(page, /TAP TO TAKE CONTROL/);
  await expect(page.getByText(/TAP TO TAKE CONTROL/)).toBeHidden();

  // Ravi's page is loaded again, and finds the table.
  await other.goto(path);
  await expect(other.getByText(/LUDO LOBBY/)).toBeVisible(PATIENCE);

  // Asha is two steps from the end. If it is Ravi's turn, it runs out first.
  await playTurn(
    Array(9).fill(2),
    { [asha]: [200, 200, 200, 103], [ravi]: [10, -1, -1, -1] },
    4,
    '🎉 YOU WON!',
  );
  await expect(page.getByText('+9,500 Gold', { exact: true })).toBeVisible();
  await expect(other.getByText('Better luck next time!')).toBeVisible();
});

test('a single player can play against a bot, which takes its turns', async ({ page, world }) => {
  const { rooms, people } = await idsOf(world);
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}?autoGame=ludo`);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await press(page, 'ADD BOT');
  await press(page, 'START GAME');
  await expect(dice(page)).toBeVisible(PATIENCE);
  const { activeMatch } = await callAs(world, 'asha', 'GET', '/games/ludo/active');
  const [match, bot] = [activeMatch._id, activeMatch.players[1].userId];

  // No pawn can leave without a six, so the turn passes to the bot. It rolls a six, enters at field 26, and moves on by
  // two.
  await world.post('/ludo', { match, dice: [3, 6, 2] });
  await dice(page).click();
  await expect
    .poll(
      async () => (await callAs(world, 'asha', 'GET', `/games/ludo/${match}`)).players[1].tokens,
      PATIENCE,
    )
    .toContain(28);
  await expect(page.getByText('TAP TO ROLL!')).toBeVisible();

  const tokens = { [people.asha!]: [200, 200, 200, 103], [bot]: [-1, -1, -1, -1] };
  await world.post('/ludo', { match, dice: [2], tokens });
  await dice(page).click();
  await move(page, 4);
  await expect(page.getByText('🎉 YOU WON!')).toBeVisible();
  await expect(page.getByText('Practice match vs bots: no gold was staked or won')).toBeVisible();
});

test('a new table is paid once and shown although its response was lost, and leaving it while offline takes effect once online', async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}?autoGame=ludo`);
  const gold = await goldOf(world, 'asha');
  const create = page.getByRole('button', { name: /CREATE LOBBY/ });
  await create.waitFor(PATIENCE);
  await world.post('/answers', { method: 'POST', path: '/games/ludo/create', lost: true });
  await create.click();
  await expect(page.getByText('WAITING FOR PLAYERS (1/4 JOINED)')).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(gold - 5_000);

  await page.context().setOffline(true);
  await press(page, 'Leave');
  await expect(page.getByRole('button', { name: 'Leave', disabled: true })).toBeVisible();
  await page.context().setOffline(false);
  await expect(create).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(gold);
});

test('a friend can join from an invitation outside the rooms, and a player who was away learns that they won', async ({
  page,
  browser,
  world,
}) => {
  await openAs(page, 'asha', '/ludo');
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  const other = await openPageAs(browser, world, 'ravi');
  await homeTab(other).waitFor(PATIENCE);
  await press(page, 'INVITE');
  await press(page, 'Invite Ravi');
  // The invitation stays for four seconds. That is too short for a busy browser, whose click waits for
  // animations to end.
  await other.getByRole('button', { name: /Asha invites you to play/ }).dispatchEvent('click', {}, PATIENCE);
  await press(other, /^JOIN TABLE/);
  const close = page.getByRole('button', { name: 'Close', exact: true });
  await close.last().click();
  await press(page, 'START GAME');
  await expect(other.getByText("Asha's Turn", { exact: true })).toBeVisible(PATIENCE);

  // Asha's page is closed, and Ravi gives up meanwhile.
  await page.goto('about:blank');
  await press(other, 'LEAVE');
  await press(other, 'Forfeit');
  await expect(other.getByRole('button', { name: /CREATE LOBBY/ })).toBeVisible();
  await page.goto(`${world.origin}/ludo`);
  await expect(page.getByText('🎉 YOU WON!')).toBeVisible(PATIENCE);
  // If the match was still running when the page was loaded, a toast says so. It can be closed, too.
  await close.first().click();
  await expect(homeTab(page)).toBeVisible(PATIENCE);
});
