// Small games in a room: pockets of gold to grab, a quiz, and the lamp, which fills with gifts.
import type { Page } from '@playwright/test';
import { QUESTIONS } from '../sandbox/world/trivia-questions';
import { goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

const START_GOLD = 1_000_000;
const POCKET_PRICE = 10_000;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const lounge = async (world: World) => `/room/${(await idsOf(world)).rooms['Sunset Lounge']}`;

test('two users who grab a pocket at once get their shares, and the rest is refunded', async ({
  page,
  browser,
  world,
}) => {
  for (const user of ['asha', 'ravi', 'meera'])
    await world.post('/balances', { user, goldCoins: START_GOLD });
  const guests = [
    await openPageAs(browser, world, 'ravi', await lounge(world)),
    await openPageAs(browser, world, 'meera', await lounge(world)),
  ];
  for (const guest of guests) await button(guest, 'Room Tasks Shortcut').waitFor();
  // The first guest has a sheet open when the pocket drops, and is offered it once the sheet has closed.
  const tools = guests[0]!.getByText('Lucky Pocket', { exact: true });
  await button(guests[0]!, 'More Room Tools').click();
  await tools.waitFor();
  await openAs(page, 'asha', await lounge(world));
  await button(page, 'More Room Tools').click();
  await page.getByText('Lucky Pocket', { exact: true }).click();
  await button(page, '🧧 Drop Pocket (10,000 Gold)').click();

  const grab = (guest: Page) => button(guest, 'OPEN & GRAB GOLD 🪙');
  await grab(guests[1]!).waitFor();
  await expect(tools).toBeVisible();
  await guests[0]!.keyboard.press('Escape');
  await grab(guests[0]!).waitFor();
  await expect(page.getByText(/^Best Wishes/)).toBeVisible();
  await Promise.all(
    guests.map((guest) =>
      grab(guest).evaluate((pressed: HTMLElement) => {
        pressed.click();
        pressed.click();
      }),
    ),
  );
  const shares: number[] = [];
  for (const guest of guests) {
    await expect(guest.getByText('Claimed: 2 / 5 Packets')).toBeVisible();
    const won = await guest.getByText(/^\+[\d,]+ Coins$/).innerText();
    shares.push(Number(won.replace(/\D/g, '')));
  }
  const [first = 0, second = 0] = shares;
  expect(await goldOf(world, 'ravi')).toBe(START_GOLD + first);
  expect(await goldOf(world, 'meera')).toBe(START_GOLD + second);
  expect(await goldOf(world, 'asha')).toBe(START_GOLD - POCKET_PRICE);
  await world.post('/clock', { advanceMs: 120_000 });
  await expect(guests[0]!.getByText('Claimed: 2 / 5 Packets')).toHaveCount(0);
  expect(await goldOf(world, 'asha')).toBe(START_GOLD - first - second);
});

test('a quiz in a room runs from the first question to the results', async ({ page, browser, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: START_GOLD });
  const address = `${await lounge(world)}?autoGame=trivia`;
  const ravi = await openPageAs(browser, world, 'ravi', address);
  await expect(ravi.getByText('Solo Challenge')).toBeVisible();
  await expect(ravi.getByText('Room Showdown')).toHaveCount(0);
  await openAs(page, 'asha', address);
  await page.getByText('🗺️ Geography').click();
  await button(page, 'Room Showdown').click();
  for (let number = 1; number <= 10; number++) {
    await expect(ravi.getByText(`QUESTION ${number} OF 10`)).toBeVisible();
    await expect(page.getByText(`QUESTION ${number} OF 10`)).toBeVisible();
    const text = await page.getByRole('dialog').getByRole('heading').innerText();
    const answer = QUESTIONS.find((question) => question.text === text)!.options[0];
    const answered = page.waitForResponse(/\/answer$/);
    await page.getByRole('button', { name: `: ${answer}` }).click();
    await answered;
    await world.post('/clock', { advanceMs: 15_000 });
    await expect(page.getByText('CORRECT! Speed bonus added')).toBeVisible();
    await expect(ravi.getByText(`Answer: ${answer}`)).toBeVisible();
    await world.post('/clock', { advanceMs: 4_000 });
  }
  await expect(page.getByText(/pts \(10\/10\)$/)).toBeVisible();
  await expect(ravi.getByText('Round Completed!')).toBeVisible();
  const { people } = await idsOf(world);
  await expect(ravi.getByText(`User ${people.asha!.slice(-4)}`).first()).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(START_GOLD + 10 * 200 + 5_000);
  await button(page, 'Play Again').click();
  await expect(page.getByText('Trivia Showdown')).toBeVisible();
});

test("the owner can redeem the gold that gifts have left in the room's lamp", async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: START_GOLD });
  await openAs(page, 'asha', await lounge(world));
  await page.getByRole('button', { name: /^Room lamp, [1-9]/ }).click();
  const redeem = page.getByRole('button', { name: /^Redeem [\d,]+ Gold$/ });
  const coins = Number((await redeem.innerText()).replace(/\D/g, ''));
  await redeem.evaluate((pressed: HTMLElement) => {
    pressed.click();
    pressed.click();
  });
  await expect(page.getByText('Lamp redeemed')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Nothing to redeem yet')).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(START_GOLD + coins);
});
