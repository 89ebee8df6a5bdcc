// The room rocket, which is fuelled by the gifts in one room, and the super rocket, which all rooms fuel
// together.
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

test.use({ hasAnimations: true });

const START_GOLD = 5_000_000;
const PATIENCE = { timeout: 120_000 };

/**
 * Both rockets and the campaigns share one button in turn. This presses it once it has shown the right one
 * for a moment.
 */
const openRocket = (page: Page, name: 'Room Rocket' | 'Super Rocket') =>
  page.evaluate(async (label) => {
    // The button is looked up in every round, since the shared place may show another one by then.
    const find = () => document.querySelector<HTMLElement>(`[aria-label="${label}"]`);
    // The button has to be found in two checks in a row, 300 ms apart. If it is there at 0 ms but
    // gone at 300 ms, the count starts again. The last check and the click run in the page without
    // a pause between them, so the button cannot change in between. Only the timeout of the test
    // ends a search without success.
    for (let wasShown = false; ; ) {
      const button = find();
      if (button && wasShown) return button.click();
      wasShown = button !== null;
      await new Promise((done) => setTimeout(done, 300));
    }
  }, `Open ${name}`);

test('gifts fuel the rocket until it launches, everybody sees the winners, and the prize is credited', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const { people, rooms } = await idsOf(world);
  const roomId = rooms['Sunset Lounge']!;
  await world.post('/balances', { user: 'ravi', goldCoins: START_GOLD });
  const asha = await openPageAs(browser, world, 'asha', `/room/${roomId}`);
  await openAs(page, 'ravi', `/room/${roomId}`);
  // Asha's page must be in the room before the launch, or it could miss results that close by
  // themselves.
  await asha.getByRole('button', { name: 'Send Gifts' }).waitFor();
  await openRocket(page, 'Room Rocket');
  await expect(page.getByRole('tab', { name: 'Top 1' })).toBeVisible();

  const gifts = (await callAs(world, 'ravi', 'GET', '/gifts')) as {
    _id: string;
    coinCost: number;
    category: string;
  }[];
  const gift = gifts.find(({ coinCost, category }) => coinCost >= 10_000 && category === 'luxury')!;
  // Rounding up makes the gifts worth at least 400,000. At a cost of 15,000, for example, 26.7
  // becomes 27 gifts for 405,000.
  const quantity = Math.ceil(400_000 / gift.coinCost);
  const giftRequest = { receiverId: people.asha, giftId: gift._id, quantity, roomId };
  await callAs(world, 'ravi', 'POST', '/gifts/send', giftRequest);

  // The results open after the animations of the gift and the launch, and soon close by themselves. So both pages are
  // watched at once.
  const boardOf = (phone: Page) => phone.getByRole('dialog').filter({ hasText: 'TIER 1 ROCKET REWARDS' });
  const ownBoard = boardOf(page).filter({ hasText: 'You Won' }).filter({ hasText: 'Credited to Wallet' });
  await Promise.all([
    expect(boardOf(asha)).toBeVisible(PATIENCE),
    ownBoard.getByRole('button', { name: 'Awesome! 🚀' }).click(PATIENCE),
  ]);
  // With those 27 gifts, 5,000,000 - 405,000 + 80,000 leaves 4,675,000, which the Indian format
  // below writes as 46,75,000. The balance is read just once, which works because the board has
  // already reported the prize as credited.
  const left = START_GOLD - quantity * gift.coinCost + 80_000;
  expect(await goldOf(world, 'ravi')).toBe(left);
  await page.getByRole('button', { name: 'Send Gifts' }).click();
  await expect(page.getByText(left.toLocaleString('en-IN'), { exact: true })).toBeVisible();
});

/** Catches a visible bag, as a finger would. */
const catchBag = (page: Page) =>
  page.waitForFunction(() => {
    // The function runs again until it returns true, and each call of `catchBag` clicks one bag.
    // Only a bag that is fully between the top and bottom of the window counts. Finding and
    // clicking happen in one go, so a moving bag cannot slip away in between.
    const bags = [...document.querySelectorAll<HTMLElement>('[aria-label="Lucky bag"]:not([disabled])')];
    const bag = bags.find((one) => {
      const { top, bottom } = one.getBoundingClientRect();
      return top > 0 && bottom < innerHeight && one.getAttribute('aria-disabled') !== 'true';
    });
    bag?.click();
    return bag !== undefined;
  });

test('a milestone of the super rocket drops lucky bags, and the balance grows by their gold', async ({
  page,
  world,
}) => {
  await world.post('/balances', { user: 'ravi', goldCoins: START_GOLD });
  await openAs(page, 'ravi', `/room/${(await idsOf(world)).rooms['Sunset Lounge']}`);
  await openRocket(page, 'Super Rocket');

  await page.getByRole('button', { name: '144M, locked' }).click();
  await expect(page.getByText('Need 144M to unlock')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();

  await page.getByRole('button', { name: '60M, drop ready' }).click();
  for (let bag = 0; bag < 3; bag++) await catchBag(page);
  await expect(page.getByText('You grabbed 3 lucky bags')).toBeVisible({ timeout: 20_000 });
  const shownGold = async () =>
    Number((await page.getByLabel(/^[\d,]+ Gold Won$/).innerText()).replace(/\D/g, ''));
  // This has to come first. With no gold shown and an unchanged balance, the difference below
  // would be 0 as well and prove nothing.
  await expect.poll(shownGold).toBeGreaterThan(0);
  // Both numbers are read again in each attempt, since the display and the balance may not change
  // at the same moment.
  await expect.poll(async () => START_GOLD + (await shownGold()) - (await goldOf(world, 'ravi'))).toBe(0);

  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  await expect(page.getByRole('button', { name: '60M, claimed' })).toBeVisible();
});
