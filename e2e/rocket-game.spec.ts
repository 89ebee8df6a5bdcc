// The crash rocket and the 77 Deza wheel: one round of each, from the stake to the balance.
import type { Page } from '@playwright/test';
import { goldOf } from './support/rooms';
import { beginRound, endPhase, roundOf, stakeOn } from './support/rounds';
import { expect, openAs, test, type World } from './support/test';

const START_GOLD = 100_000;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const expectGold = (world: World, gold: number) => expect.poll(() => goldOf(world, 'asha')).toBe(gold);

async function open(page: Page, world: World, name: string) {
  await world.post('/balances', { user: 'asha', goldCoins: START_GOLD });
  await openAs(page, 'asha', '/games');
  await button(page, name).click({ timeout: 40_000 });
}

test("cashing out in the rocket's last half second pays once", async ({ page, world }) => {
  const game = 'crash-rocket';
  // The rocket explodes at 2×, after 11.55 seconds.
  await world.post('/rounds', { game, winner: '2' });
  await open(page, world, 'Zevuv Udoriv');
  await button(page, '1/2').click();
  await button(page, 'PLACE BET (5,000 GOLD)').click();
  // Status texts appear a second time, in a log for screen readers at the end of the page.
  await expect(page.getByText('BET CONFIRMED: 5,000 GOLD').first()).toBeVisible();
  await endPhase(world, game);

  const cashOut = button(page, 'CASH OUT');
  await cashOut.waitFor();
  const { endsAt, serverNow } = await roundOf(world, game);
  // The page itself presses the button: a click from here could take longer than the time that is left.
  await cashOut.evaluate(
    (control: HTMLElement, at) => {
      setTimeout(() => control.click(), at - Date.now());
    },
    Date.now() + endsAt - serverNow - 450,
  );
  await expect(page.getByText('CASHED OUT!')).toBeVisible({ timeout: 15_000 });
  const payout = Number((await page.getByText(/^\+[\d,]+ Gold$/).innerText()).replace(/\D/g, ''));
  expect(payout).toBeGreaterThanOrEqual(9_700);
  await button(page, 'COLLECT').click();
  await expect(page.getByText('EXPLODED AT').first()).toBeVisible();
  await expectGold(world, START_GOLD - 5_000 + payout);
});

test('the wheel of 77 Deza stops at 77, pays the stakes on it, and shows the win once', async ({
  page,
  world,
}) => {
  const game = 'spin77';
  await open(page, world, '77 Deza');
  // Rounds do not wait for players, so a new one begins once the board has loaded.
  await button(page, 'Bet on Plum').waitFor();
  await beginRound(world, game);
  await world.post('/rounds', { game, winner: '77' });
  await stakeOn(page, 'Bet on Lucky 77');
  await stakeOn(page, 'Bet on Plum');
  await expect(button(page, 'Bet on Watermelon')).toBeDisabled();
  await expectGold(world, START_GOLD - 2_000);

  await endPhase(world, game);
  await expect(page.getByText('SPINNING...')).toBeVisible();
  await expect(page.getByText('7,000 won in Lucky 77')).toBeVisible({ timeout: 20_000 });
  await button(page, 'Awesome!').click();
  await expectGold(world, START_GOLD + 5_000);

  await button(page, 'Close').last().click();
  await button(page, '77 Deza').click();
  await expect(button(page, 'Bet on Plum')).toBeVisible();
  await expect(page.getByText('Lucky 77', { exact: true })).toBeVisible();
  await expect(page.getByText('7,000 won in Lucky 77')).toBeHidden();
});
