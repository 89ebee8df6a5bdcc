// Gifts: who receives them, what they cost, and the balance afterwards.
import type { Page } from '@playwright/test';
import { another, goldOf, idsOf } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

test.use({ hasAnimations: true });

const START = 1_000_000;
const ROSE = 99;

const drawer = (page: Page) => page.getByRole('button', { name: 'Send Gifts' });
const send = (page: Page) => page.getByRole('dialog').getByRole('button', { name: 'Send gift', exact: true });
const combo = (page: Page) => page.getByRole('button', { name: /^Combo times/ });

/**
 * Taps from within the page, because a combo ends two seconds after its last tap, however busy the machine
 * is.
 */
const tapCombo = (page: Page, taps: number) =>
  page.evaluate(
    (count) =>
      new Promise<void>((resolve) => {
        const labelled = (start: string) => document.querySelector<HTMLElement>(`[aria-label^="${start}"]`);
        let isTapped = false;
        const look = () => {
          const button = labelled('Combo times');
          for (let tap = 0; button && !isTapped && tap < count; tap++) button.click();
          isTapped ||= button !== null;
          if (labelled(`Combo times ${1 + count}.`)) resolve();
          else requestAnimationFrame(look);
        };
        look();
      }),
    taps,
  );

const lounge = async (world: World) => `/room/${(await idsOf(world)).rooms['Sunset Lounge']}`;

/** Asha owns the lounge and is in it. Ravi enters with this much gold. */
async function giveIn(page: Page, world: World, goldCoins = START) {
  await world.post('/balances', { user: 'ravi', goldCoins });
  await openAs(page, 'ravi', await lounge(world));
}

async function choose(page: Page, gift: string) {
  await drawer(page).click();
  await page.getByRole('radio', { name: gift }).click();
}

test('a gift to one person, a combo of fifty and a gift to everybody cost exactly their price', async ({
  page,
  browser,
  world,
}) => {
  const asha = await another(browser, world, 'asha', await lounge(world));
  await expect(drawer(asha)).toBeVisible();
  await giveIn(page, world);

  await choose(page, 'Red Rose');
  await page.getByRole('checkbox', { name: 'Asha', exact: true }).check();
  await expect(page.getByRole('checkbox', { name: 'Me (Self)' })).not.toBeChecked();
  const tapped = tapCombo(page, 50);
  await send(page).click();
  await tapped;
  await expect(asha.getByText('sent Single Red Rose to Asha')).toBeVisible();
  await expect(combo(page)).toBeHidden();
  await expect.poll(() => goldOf(world, 'ravi')).toBe(START - 51 * ROSE);

  await choose(page, 'Red Rose');
  await page.getByText('👑 Select All').click();
  const people = await page.getByRole('checkbox', { checked: true }).count();
  expect(people).toBeGreaterThan(2);
  await send(page).click();
  await expect(asha.getByText(/Single Red Rose to .+ \+\d/)).toBeVisible();
  const left = START - (51 + people) * ROSE;
  expect(await goldOf(world, 'ravi')).toBe(left);
  await drawer(page).click();
  await expect(page.getByText(left.toLocaleString('en-IN'), { exact: true })).toBeVisible();
});

test('gifts whose answers are lost are given and paid once, without an error message', {
  tag: '@any-backend',
}, async ({ page, browser, world }) => {
  const asha = await another(browser, world, 'asha', await lounge(world));
  await giveIn(page, world);
  // Loses the first response to each request, but not those to its retries.
  const asked = new Set<string | undefined>();
  await page.route('**/gifts/send', async (route) => {
    const key = route.request().headers()['x-idempotency-key'];
    if (!asked.has(key)) await world.post('/answers', { method: 'POST', path: '/gifts/send', lost: true });
    asked.add(key);
    await route.continue();
  });
  await choose(page, 'Red Rose');
  await page.getByRole('checkbox', { name: 'Asha', exact: true }).check();
  const tapped = tapCombo(page, 10);
  // The second tap must not reach the room behind the drawer.
  await send(page).dblclick();
  await tapped;
  await expect.poll(() => goldOf(world, 'ravi')).toBe(START - 11 * ROSE);
  await expect(combo(page)).toBeHidden();
  await expect(asha.getByText(/sent .*Single Red Rose/)).toHaveCount(2);
  await drawer(page).click();
  const left = START - 11 * ROSE;
  await expect(page.getByText(left.toLocaleString('en-IN'), { exact: true })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Mute Speaker' })).toBeVisible();
});

test('a lucky gift pays its win', async ({ page, world }) => {
  await giveIn(page, world);
  await drawer(page).click();
  await page.getByRole('tab', { name: 'Lucky gifts' }).click();
  await page.getByRole('radio', { name: 'x99' }).click();
  await send(page).click();
  await expect(page.getByText('Congratulations!')).toBeVisible();
  const won = await page.getByText(/^\+[\d,]+$/).innerText();
  await page.getByRole('button', { name: 'Collect Gold' }).click();
  expect(await goldOf(world, 'ravi')).toBe(START - 99 * 100 + Number(won.replace(/\D/g, '')));
});

test('a user with too little gold is led to the shop, and a refused gift costs nothing', async ({
  page,
  world,
}) => {
  await giveIn(page, world, 500);
  await choose(page, 'Teddy Bear');
  await expect(page.getByText('You need 499 more gold')).toBeVisible();
  await page.getByRole('button', { name: 'Recharge balance' }).click();
  // The shop has selected the pack that covers the price, and no offer covers the shop.
  await expect(page.getByRole('button', { name: 'Pay ₹12', exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'First Recharge Gift +500K' }).click();
  // The back button closes the offer first, and then the shop.
  await page.getByText('Bundle Contents').waitFor();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Bundle Contents')).toBeHidden();
  await page.getByRole('button', { name: /^Pay ₹/ }).waitFor();
  await page.keyboard.press('Escape');

  await page.getByRole('radio', { name: 'Red Rose' }).click();
  await world.post('/answers', {
    method: 'POST',
    path: '/gifts/send',
    status: 403,
    body: { code: 'FORBIDDEN', message: 'Not today.' },
  });
  await send(page).click();
  await expect(page.getByText('Not today.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await drawer(page).click();
  await expect(page.getByText('500', { exact: true })).toBeVisible();
});

test('a gift in a chat arrives as a message', async ({ page, browser, world }) => {
  const { people } = await idsOf(world);
  await world.post('/balances', { user: 'ravi', goldCoins: START });
  const asha = await another(browser, world, 'asha', `/messages/${people.ravi}`);
  await openAs(page, 'ravi', `/messages/${people.asha}`);
  await page.getByRole('button', { name: 'Send gift' }).first().click();
  await page.getByRole('radio', { name: 'Masala Chai' }).click();
  await page.getByRole('radio', { name: 'x5', exact: true }).click();
  await send(page).click();
  await expect(asha.getByText('Masala Chai x5')).toBeVisible();
  await expect(page.getByText('Masala Chai x5')).toHaveCount(1);
  expect(await goldOf(world, 'ravi')).toBe(START - 5 * 199);
});
