// Coins are bought in the browser's payment window, which the sandbox plays, and exchanged.
import type { Page } from '@playwright/test';
import { callAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Chooses the pack for ₹59 and answers in the payment window. */
async function payFor59(page: Page, answer: string) {
  const opened = page.waitForEvent('popup');
  await press(page, 'Pay ₹59');
  const gateway = await opened;
  if (answer === 'close') await gateway.close();
  else await press(gateway, answer);
}

test('a pack is paid for, or not, and the balance tells the truth', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: 1_000, superCoins: 0 });
  await openAs(page, 'asha', '/wallet');
  await expect(page.getByText('1,000', { exact: true })).toBeVisible();
  await press(page, 'Top Up');
  await press(page, 'Maybe later');

  await payFor59(page, 'close');
  await press(page, 'Close');
  await expect(page.getByText('1,000', { exact: true })).toBeVisible();

  await press(page, 'Top Up');
  await press(page, 'Maybe later');
  await payFor59(page, 'Decline');
  // A busy browser may see the window close before it hears why: then the bank is asked.
  await expect(page.getByText('The bank declined the payment.')).toBeVisible({ timeout: 45_000 });
  await payFor59(page, 'Pay, but the bank is slow');
  await expect(page.getByText('+15,20,000 Coins', { exact: true })).toBeVisible({ timeout: 45_000 });
  await press(page, 'Done');
  await press(page, 'Maybe later');
  await press(page, 'Close');
  await expect(page.getByText('15,21,000', { exact: true })).toBeVisible();
});

test('diamonds become gold', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: 1_000, diamonds: 500 });
  await openAs(page, 'asha', '/wallet');
  await page.getByLabel('Diamonds amount').fill('99');
  await press(page, 'Get 39 Gold');
  await expect(page.getByText('Minimum exchange is 100 Diamonds')).toBeVisible();
  await page.getByLabel('Diamonds amount').fill('500');
  await press(page, 'Get 200 Gold');
  await expect(page.getByText('Converted 500 Diamonds → +200 Gold')).toBeVisible();
  await expect(page.getByText('1,200', { exact: true })).toBeVisible();
});

test('a host of an agency cashes super diamonds out', async ({ page, world }) => {
  await world.post('/balances', { user: 'ravi', superDiamonds: 12_000_000 });
  await openAs(page, 'ravi', '/wallet');
  const redeem = page.getByRole('button', { name: /for ₹500$/ });
  await redeem.click();
  await expect(page.getByText('Please enter a valid UPI ID')).toBeVisible();
  await page.getByLabel('UPI ID').fill('ravi@okbank');
  await redeem.click();
  await expect(page.getByText(/Withdrawal requested — ₹500/)).toBeVisible();
  await expect(page.getByText('20,00,000', { exact: true })).toBeVisible();
});

test('a coin seller sells a pack', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: 1_000, superCoins: 0 });
  await openAs(page, 'mitali', '/profile');
  await press(page, 'Merchant Dashboard');
  await page.getByText('P2P Transfer', { exact: true }).click();
  await page.getByLabel('Recipient').fill('asha');
  await press(page, 'Find User');
  await page.getByRole('button', { name: /^₹30/ }).click();
  await press(page, 'Confirm Transfer');
  await expect(page.getByText('Transfer Successful!')).toBeVisible();
  expect(await callAs(world, 'asha', 'GET', '/me/wallet')).toMatchObject({
    goldCoins: 501_000,
    superCoins: 250_000,
  });
});
