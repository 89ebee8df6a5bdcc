/*
 * Plays games from the games tab and inside a room, and compares what the screen shows with the
 * balance that the server reports. Chance is taken out where a result is checked in detail: the
 * winner is posted to `/rounds` before the spin or the chest, and `/partners` supplies a match on
 * demand. These posts have to come before the step that they influence. Gold is set through
 * `/balances` before the pages open, so that the expected amounts can be calculated.
 */
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const PATIENCE = { timeout: 30_000 };
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();

test('a gem game from the games tab and a chest in a room show their result and update the balance', async ({
  page,
  browser,
  world,
}) => {
  // Many steps may wait 30 seconds each, and one 60, so the test as a whole needs a much higher
  // limit.
  test.setTimeout(180_000);
  const { rooms } = await idsOf(world);
  for (const user of ['asha', 'ravi']) await world.post('/balances', { user, goldCoins: 110_000 });

  await openAs(page, 'asha', '/games');
  await expect(page.getByText('110K', { exact: true })).toBeVisible(PATIENCE);
  await press(page, 'Zer Edodari');
  await page.getByRole('button', { name: '10000 Gold', exact: true }).click(PATIENCE);
  // The next spin pays at least five times the stake.
  await world.post('/rounds', { game: 'gem-cascade', winner: 5 });
  await press(page, 'SPIN');
  await press(page, 'Skip');
  await expect(page.getByText(/^(NICE|GREAT) WIN$/)).toBeVisible(PATIENCE);
  await page.getByText('Tap to continue').click();
  const balance = await goldOf(world, 'asha');
  // The stake of 10,000 leaves 100,000 of the 110,000, and a win of at least five times the stake
  // adds 50,000 or more.
  expect(balance).toBeGreaterThanOrEqual(150_000);
  // The win is shown without deducting the stake, so it is measured from the 100,000 left after
  // paying. The Indian format groups digits differently: 150000 becomes 1,50,000.
  const won = (balance - 100_000).toLocaleString('en-IN');
  await expect(page.getByText(`+${won}`, { exact: true })).toBeVisible();
  await expect(page.getByText(balance.toLocaleString('en-IN'), { exact: true })).toBeVisible();
  await press(page, 'Close game');
  await press(page, 'Leaderboard Lucky');
  await expect(page.getByText('MY STANDING')).toBeVisible(PATIENCE);

  const ravi = await openPageAs(browser, world, 'ravi', `/room/${rooms['Sunset Lounge']}`);
  await ravi.getByRole('button', { name: 'More Room Tools' }).click({ timeout: 60_000 });
  await ravi.getByRole('button', { name: /^Games/ }).click();
  await press(ravi, 'Play Mystery Box');
  await ravi.getByRole('button', { name: 'Emerald Chest', exact: true }).click(PATIENCE);
  await world.post('/rounds', { game: 'mystery-box', winner: 2 });
  await press(ravi, /^CRACK OPEN CHEST/);
  await expect(ravi.getByText('LUCKY CHEST OPENED!')).toBeVisible(PATIENCE);
  await expect(ravi.getByText('2× Multiplier Drawn')).toBeVisible();
  // The chest costs 100,000 and pays double: 110,000 - 100,000 + 200,000.
  expect(await goldOf(world, 'ravi')).toBe(210_000);
  await press(ravi, 'Continue');
  await press(ravi, 'My last 10 opens');
  // Playwright collapses whitespace when it compares text, so the two spaces count as one.
  await expect(ravi.getByText('Emerald Chest  x2')).toBeVisible(PATIENCE);

  await ravi.getByRole('button', { name: 'Close', exact: true }).last().click();
  // Just after something that covered it has closed, the game ignores presses.
  await ravi.waitForTimeout(500);
  // Waits for the skip button already before the chest is opened: on a busy machine the animation could be over before
  // the click has returned.
  const skipped = ravi.getByRole('button', { name: 'Skip Animation', exact: true }).dispatchEvent('click');
  await press(ravi, /^CRACK OPEN CHEST/);
  // dispatchEvent needs the button only to exist, not to be still or uncovered. It is awaited
  // after the press on the chest, because the button appears as a result of that press.
  await skipped;
  // No outcome was posted for this chest, so the pattern leaves out the word "LUCKY".
  await expect(ravi.getByText(/CHEST OPENED/)).toBeVisible(PATIENCE);
});

test('a found match closes the open game, and the games tab leads back to the table', async ({
  page,
  world,
}) => {
  test.setTimeout(120_000);
  await openAs(page, 'asha', '/games');
  await press(page, 'Ludo');
  await page.getByText('START MATCHING (LUDO)').click(PATIENCE);
  await press(page, 'START MATCHING ⚡');
  // The search must be running before another game is opened.
  await page.getByRole('button', { name: 'Cancel matching', exact: true }).waitFor(PATIENCE);
  await press(page, 'Vodiza');
  const openGame = page.getByRole('button', { name: 'Close game', exact: true });
  await openGame.waitFor(PATIENCE);
  // The partner is supplied only now, so that the match is found while the other game is open.
  await world.post('/partners', { user: 'asha' });
  await page.getByRole('button', { name: 'ACCEPT', exact: true }).click(PATIENCE);
  await page.waitForURL(/\/room\//, PATIENCE);
  await expect(openGame).toHaveCount(0);

  // Without a table, `match` is empty and this gives false. It is polled because the address can
  // change before the server reports the table.
  const hasTable = async () => Boolean((await callAs(world, 'asha', 'GET', '/games/table/active')).match);
  await expect.poll(hasTable, PATIENCE).toBe(true);
  // Loads the app from scratch, so the way back to the table cannot come from what the page
  // remembered.
  await page.goto('/games');
  await page.getByText('Your Ludo table').click(PATIENCE);
  await page.waitForURL(/\/room\/.*matchId=/, PATIENCE);
});
