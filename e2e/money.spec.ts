// Buying coins in the browser's payment window, which the sandbox provides, and exchanging them.
import type { Page } from '@playwright/test';
import { expect, openAs, test, type World } from './support/test';

/**
 * The exact name matters in the payment window, where "Pay" would otherwise also match "Pay, but
 * the bank is slow".
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

const balance = (page: Page, gold: string) => page.getByText(gold, { exact: true }).first();

/** Opens the shop over the wallet of Asha, who has 1,000 gold. */
async function openShop(page: Page, world: World) {
  // Set before the page opens, so that the wallet starts from a known sum. The later totals depend
  // on it: 1,000 + 1,520,000 = 1,521,000, displayed as 15,21,000.
  await world.post('/balances', { user: 'asha', goldCoins: 1_000, superCoins: 0 });
  await openAs(page, 'asha', '/wallet');
  await expect(balance(page, '1,000')).toBeVisible();
  await press(page, 'Top Up');
  // An offer covers the shop.
  await press(page, 'Maybe later');
}

/** Starts to pay for the selected pack, and returns the payment window. */
async function startPayment(page: Page): Promise<Page> {
  // Listening begins before the press, because the window could open before a later listener is
  // ready.
  const opened = page.waitForEvent('popup');
  await press(page, 'Pay ₹59');
  return opened;
}

test('the shop says whether a payment was cancelled, declined or successful', async ({ page, world }) => {
  await openShop(page, world);
  // Closing the window without a choice counts as cancelling. The shop cannot know whether money
  // was sent, hence the careful message.
  await (await startPayment(page)).close();
  await expect(page.getByText('If completed, your balance will be credited shortly.')).toBeVisible();

  // The shop stays open after a cancelled or declined payment, so each new attempt starts from the
  // same button with a window of its own.
  await press(await startPayment(page), 'Decline');
  await expect(page.getByText('The bank declined the payment.')).toBeVisible();

  await press(await startPayment(page), 'Pay');
  await expect(page.getByText('+15,20,000 Coins', { exact: true })).toBeVisible();
  await press(page, 'Done');
  // The offer appears once more after the purchase and has to be dismissed before the shop can be
  // used.
  await press(page, 'Maybe later');
  await expect(page.getByText('500 EXP to Noble SVIP 1')).toBeVisible();
  await press(page, 'Close');
  await expect(balance(page, '15,21,000')).toBeVisible();
});

/** Interruptions of a payment. Each returns the page that shows the wallet afterwards. */
const INTERRUPTED: [string, (page: Page, gateway: Page) => Promise<Page>][] = [
  [
    'the shop was closed meanwhile',
    async (page, gateway) => {
      await press(page, 'Close');
      await press(gateway, 'Pay');
      return page;
    },
  ],
  [
    'the page was reloaded meanwhile',
    async (page, gateway) => {
      // The reload discards everything the shop kept in memory about the payment, while the
      // payment window stays open.
      await page.reload();
      await press(gateway, 'Pay');
      await expect(gateway.getByText('Coins added')).toBeVisible();
      return page;
    },
  ],
  [
    'both windows were closed',
    async (page, gateway) => {
      await page.close();
      // Cuts off the way back from the payment, so neither window can report the result. The
      // wallet must show the coins nevertheless.
      await gateway.route('**/payments/cashfree/return*', (route) => route.abort());
      // Set up before the press, and awaited before the window closes, so that the payment has got
      // as far as its return address.
      const lostReturn = gateway.waitForEvent('requestfailed');
      await press(gateway, 'Pay');
      await lostReturn;
      // The new page shares the browser context, and with it Asha's session, although her first
      // page is already closed.
      const next = await gateway.context().newPage();
      await gateway.close();
      await next.goto('/wallet');
      return next;
    },
  ],
];

// The first element completes the title of the test, and the second interrupts the payment and
// says on which page to look for the new balance.
for (const [what, interrupt] of INTERRUPTED)
  test(`a payment is credited although ${what}`, async ({ page, world }) => {
    await openShop(page, world);
    const walletPage = await interrupt(page, await startPayment(page));
    await expect(balance(walletPage, '15,21,000')).toBeVisible();
  });

test('when pop-ups are blocked, the payment page opens inside the shop, which waits for a slow bank', async ({
  page,
  world,
}) => {
  // Must be registered before `openShop` loads the page, since the script runs at the start of
  // each navigation. A blocked pop-up also makes `window.open` return null.
  await page.addInitScript(() => {
    window.open = () => null;
  });
  await openShop(page, world);
  await press(page, 'Pay ₹59');
  // Looked up anew on each use, so it still finds the payment page after the declined attempt.
  const gateway = page.frameLocator('iframe');
  await gateway.getByRole('button', { name: 'Decline' }).click();
  await expect(page.getByText('The bank declined the payment.')).toBeVisible();
  // Keeps the payment unconfirmed until the message has been shown, however busy the machine is.
  const unconfirmed = { code: 'ORDER_NOT_PAID', message: 'The payment has not been confirmed yet.' };
  const path = '/payments/cashfree/verify';
  await world.post('/answers', { method: 'POST', path, status: 409, body: unconfirmed, times: 99 });
  await gateway.getByRole('button', { name: 'Pay, but the bank is slow' }).click();
  await expect(page.getByText('Payment not confirmed yet.')).toBeVisible();
  // From here on the real answer gets through. Nothing is pressed, so the shop has to ask again by
  // itself.
  await world.delete('/answers');
  await expect(page.getByText('+15,20,000 Coins', { exact: true })).toBeVisible();
});

test('diamonds can be exchanged for gold', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: 1_000, diamonds: 500 });
  await openAs(page, 'asha', '/wallet');
  await page.getByLabel('Diamonds amount').fill('99');
  // The preview rounds down: 500 diamonds give 200 gold, or 0.4 each, so 99 would give 39.6 and
  // the button offers 39. The minimum is checked when it is pressed.
  await press(page, 'Get 39 Gold');
  await expect(page.getByText('Minimum exchange is 100 Diamonds')).toBeVisible();
  await page.getByLabel('Diamonds amount').fill('500');
  await press(page, 'Get 200 Gold');
  await expect(page.getByText('Converted 500 Diamonds → +200 Gold')).toBeVisible();
  await expect(page.getByText('1,200', { exact: true })).toBeVisible();
});

test('a host of an agency can withdraw super diamonds as money', async ({ page, world }) => {
  await world.post('/balances', { user: 'ravi', superDiamonds: 12_000_000 });
  await openAs(page, 'ravi', '/wallet');
  const redeem = page.getByRole('button', { name: /for ₹500$/ });
  // Pressed first without a UPI ID, which must lead to a message and leave the balance untouched.
  await redeem.click();
  await expect(page.getByText('Please enter a valid UPI ID')).toBeVisible();
  await page.getByLabel('UPI ID').fill('ravi@okbank');
  await redeem.click();
  await expect(page.getByText(/Withdrawal requested — ₹500/)).toBeVisible();
  // Of 12,000,000 super diamonds 2,000,000 remain, so the ₹500 cost 10,000,000.
  await expect(page.getByText('20,00,000', { exact: true })).toBeVisible();
});
