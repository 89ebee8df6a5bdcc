// VIP ranks: they are paid with Super Coins, give gold every day, and are visible to other users.
import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('a user who buys the missing Super Coins and a VIP rank is shown as VIP, and becomes SVIP through the payment', async ({
  page,
  browser,
  world,
}) => {
  await world.post('/balances', { user: 'ravi', goldCoins: 0, superCoins: 50_000 });
  const { people } = await idsOf(world);
  const asha = await openPageAs(browser, world, 'asha', `/user/${people.ravi}`);
  await openAs(page, 'ravi', '/profile');
  await button(page, 'Aristocracy').click();

  // The Royal Patent gives a VIP rank for a month.
  await button(page, 'Get Royal Patent').click();
  await expect(page.getByText('You need 950000 more Super Coins')).toBeVisible();
  await button(page, 'Top up Super Coins').click();
  await page.getByRole('radio', { name: /₹119/ }).click();
  const opened = page.waitForEvent('popup');
  await button(page, 'Pay ₹119').click();
  await button(await opened, 'Pay').click();
  // If the payment window checks the payment before the shop does, as on slow machines, the shop shows a short notice
  // instead of the summary.
  const summary = button(page, 'Done');
  await expect(summary.or(page.getByText('This payment was already credited.'))).toBeVisible();
  if (await summary.isVisible()) await summary.click();
  await button(page, 'Close').last().click();

  await button(page, 'Get Royal Patent').click();
  await button(page, 'Buy now').dblclick();
  await expect(page.getByText('Royal Patent purchased successfully!')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText(/^Patent Active \d{4}-\d\d-\d\d$/)).toBeVisible();
  expect(await callAs(world, 'ravi', 'GET', '/me/wallet')).toMatchObject({ superCoins: 50_000 });
  await expect(asha.getByLabel('VIP 1', { exact: true })).toBeVisible();
  // This rank has no free ID, but a discount in the store.
  await page.getByRole('group', { name: 'Custom ID' }).getByRole('button').click();
  await expect(page.getByTestId('store-sheet').getByLabel('Vanity ID')).toBeVisible();

  // This month's payments have also made him an SVIP.
  await page.goto('/svip-center');
  const { goldCoins } = await callAs(world, 'ravi', 'GET', '/me/wallet');
  await button(page, 'Claim Daily Gold').dblclick();
  await expect(page.getByText('Daily Gold claimed successfully!')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText(/^Claimed · Resets in/)).toBeVisible();
  expect(await callAs(world, 'ravi', 'GET', '/me/wallet')).toMatchObject({ goldCoins: goldCoins + 15_000 });
});

test("a rank's ride can be previewed, and a locked perk offers the rank that unlocks it", async ({
  page,
  world,
}) => {
  await world.post('/balances', { user: 'ravi', superCoins: 20_000_000 });
  await openAs(page, 'ravi', '/vip-center');
  await page.getByRole('tab', { name: 'President' }).click();
  await button(page, 'Preview Royal President Chariot').click();
  await expect(page.getByText('Live preview with continuous animation')).toBeVisible();
  await expect(page.getByText('Loading preview')).toBeHidden();
  await expect(page.getByText('Download failed')).toBeHidden();
  await page.keyboard.press('Escape');

  await page
    .getByRole('tab')
    .filter({ has: page.getByLabel('VIP 1', { exact: true }) })
    .click();
  await button(page, 'Locked. President required.').first().click();
  await expect(page.getByText('VIP 6', { exact: true })).toBeVisible();
  await button(page, 'Buy now').click();
  await button(page, 'OK').click();
  await expect(button(page, 'Locked. President required.')).toHaveCount(0);
});

test('a purchase whose response was lost is not paid twice', async ({ page, world }) => {
  await world.post('/balances', { user: 'ravi', superCoins: 5_000_000 });
  await openAs(page, 'ravi', '/vip-center');
  await button(page, 'Get Royal Patent').click();
  await page.route('**/vip/buy', async (route) => {
    await callAs(world, 'ravi', 'POST', '/vip/buy', route.request().postDataJSON());
    await route.abort();
  });
  await button(page, 'Buy now').click();
  await expect(page.getByText('Royal Patent purchased successfully!')).toBeVisible();
  await button(page, 'OK').click();
  expect(await callAs(world, 'ravi', 'GET', '/me/wallet')).toMatchObject({ superCoins: 4_000_000 });
});
