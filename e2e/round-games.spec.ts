// Lucky games, in which all players share one round.
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf } from './support/rooms';
import { beginRound, endPhase, roundOf, stakeOn } from './support/rounds';
import { expect, openAs, test, type World } from './support/test';

const START_GOLD = 100_000;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function openInRoom(page: Page, world: World, name: string) {
  await page.goto(`/room/${(await idsOf(world)).rooms['Sunset Lounge']}`);
  await button(page, 'More Room Tools').click();
  await page.getByText('Games', { exact: true }).click();
  await page.getByText(name, { exact: true }).click();
}

async function openInTab(page: Page, _: World, name: string) {
  await page.goto('/games');
  await button(page, name).click();
}

const games = [
  {
    game: 'greedy',
    name: 'Vodiza',
    open: openInRoom,
    tile: 'Corn',
    multiplier: 5,
    spinText: 'Spinning',
    closeButton: 'Awesome!',
  },
  {
    game: 'fruit-slot',
    name: 'Zuziv Urudi',
    open: openInTab,
    tile: 'Mango',
    multiplier: 25,
    spinText: 'SPINNING',
    closeButton: 'COLLECT & CONTINUE',
  },
];

for (const { game, name, open, tile, multiplier, spinText, closeButton } of games)
  test(`${name}: a stake is taken once, and its prize is paid and shown once`, async ({ page, world }) => {
    await world.post('/balances', { user: 'asha', goldCoins: START_GOLD });
    await openAs(page, 'asha', '/favicon.ico');
    await open(page, world, name);
    await button(page, 'My bets').waitFor();
    await beginRound(world, game);
    await world.post('/rounds', { game, winner: tile.toLowerCase() });
    await stakeOn(page, new RegExp(`^${tile}`));
    await expect(page.getByText(/^99,000/)).toBeVisible();
    expect((await roundOf(world, game)).myTotalBet).toBe(1_000);

    await endPhase(world, game);
    await expect(page.getByText(spinText, { exact: true })).toBeVisible();
    await expect(button(page, closeButton)).toHaveCount(0);
    await endPhase(world, game);
    const prize = multiplier * 1_000;
    await expect(page.getByText(`+${prize.toLocaleString('en-IN')}`, { exact: true })).toBeVisible();
    expect(await goldOf(world, 'asha')).toBe(START_GOLD - 1_000 + prize);
    await button(page, closeButton).click();
    await expect(
      page.getByText(new RegExp(`^${(START_GOLD - 1_000 + prize).toLocaleString('en-IN')}`)),
    ).toBeVisible();

    await open(page, world, name);
    await beginRound(world, game);
    await expect(button(page, new RegExp(`^${tile}`))).toBeEnabled();
    await expect(button(page, closeButton)).toHaveCount(0);
    await button(page, 'My bets').click();
    await expect(page.getByText(`Won ${prize.toLocaleString('en-IN')}`)).toBeVisible();
  });

test('a stake whose response is lost is taken once, and stays on the board', { tag: '@any-backend' }, async ({
  page,
  world,
}) => {
  await world.post('/balances', { user: 'asha', goldCoins: START_GOLD });
  await openAs(page, 'asha', '/favicon.ico');
  // Only then does the page hear of new rounds.
  const subscribed = page.waitForResponse(/\/round\/subscribe$/);
  await openInRoom(page, world, 'Vodiza');
  await button(page, 'My bets').waitFor();
  await subscribed;
  await beginRound(world, 'greedy');
  // Until the page has heard of the new round, a stake would be for the old one.
  await expect(page.getByText(/^[23]\ds$/)).toBeVisible();
  const sent: string[] = [];
  await page.route('**/games/greedy/bet', async (route) => {
    const stake = route.request().postDataJSON();
    sent.push(stake.betId);
    if (sent.length > 1) return route.continue();
    // The server takes the stake, but the response is lost.
    await callAs(world, 'asha', 'POST', '/games/greedy/bet', stake);
    await route.abort('connectionreset');
  });
  const lost = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/games/greedy/bet'));
  await button(page, /^Steak/).click();
  // The page shows the stake from the tap on, the server has it only now.
  await lost;
  await expect(button(page, 'Steak x45, 1,000 staked')).toBeVisible();
  await expect(page.getByText('99,000', { exact: true })).toBeVisible();
  expect(new Set(sent).size).toBe(1);
  expect([await goldOf(world, 'asha'), (await roundOf(world, 'greedy')).myBets]).toEqual([
    99_000,
    { '7': 1_000 },
  ]);
});
