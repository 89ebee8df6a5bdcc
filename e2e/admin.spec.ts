// Changes that administrators make in their console show on a user's phone at once.
import type { Page } from '@playwright/test';
import { homeTab, openPageAs } from './support/rooms';
import { expect, fillSignIn, openAs, test } from './support/test';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens the console and filters its list down to one user. */
async function lookUp(page: Page, name: string): Promise<void> {
  await openAs(page, 'meera', '/admin');
  // The "@" makes the name match as the end of the part before it in an e-mail address, which
  // keeps out users whose names merely begin alike.
  await page.getByPlaceholder(/^Filter by name/).fill(`${name}@`);
  // A count of one shows that the filter has taken effect. Callers then press buttons that every
  // row has, so they must not go on earlier.
  await expect(page.getByText('User Management (1)')).toBeVisible({ timeout: 60_000 });
}

test('a credit whose response was lost is booked once, and the list shows it', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  // A known balance makes the sums checkable: 1,000 + 1,000,000 is shown as 10,01,000. Booked
  // twice, the credit would give 20,01,000.
  await world.post('/balances', { user: 'asha', goldCoins: 1_000 });
  const asha = await openPageAs(browser, world, 'asha', '/wallet');
  await expect(asha.getByText('1,000', { exact: true })).toBeVisible({ timeout: 60_000 });

  await lookUp(page, 'asha');
  await button(page, 'Adjust Balance').click();
  await page.getByLabel('Gold Coins Delta (+ / -)', { exact: true }).fill('1,000,000');
  await button(page, 'Support Resolution').click();
  // Has to be set up before the press on Save. With `times: 1` only the first request loses its
  // response, and a repeated one reaches the server normally.
  await page.route(
    '**/wallet-adjustment',
    async (route) => {
      // The server handles the request, but the page never gets the response. Node.js can't resolve the host name of
      // the test's world, so a header names the world instead.
      const url = route.request().url().replace(`${world.name}.localhost`, '127.0.0.1');
      const headers = { ...(await route.request().allHeaders()), 'x-sandbox-world': world.name };
      const answer = await route.fetch({ url, headers });
      // Makes sure that the credit was booked before the response is dropped. Otherwise the
      // repeated request would be the first booking, and the test would show nothing.
      expect(answer.status()).toBe(200);
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, 'Save Adjustment').dblclick();
  await expect(button(page, 'Save Adjustment')).toBeHidden();
  await expect(page.getByText('10,01,000').first()).toBeVisible();
  // asha's wallet has been open all along and isn't reloaded, so the new balance has to be sent to
  // it.
  await expect(asha.getByText('10,01,000', { exact: true })).toBeVisible();
});

test('a paused game disappears from an open games tab', async ({ page, browser, world }) => {
  test.setTimeout(240_000);
  const ravi = await openPageAs(browser, world, 'ravi', '/games');
  const tile = ravi.getByText('Zed Evovuz').first();
  await expect(tile).toBeVisible({ timeout: 60_000 });
  await openAs(page, 'meera', '/admin');
  await page.getByRole('tab', { name: 'Features' }).click();
  // Waits until all five games are listed, because the next step picks a button by its position.
  await expect(page.getByText('ACTIVE (Taking bets)')).toHaveCount(5);
  // Positions count from zero, so this is the second game. The question in the dialog confirms
  // that it is the expected one.
  await button(page, 'Pause').nth(1).click();
  await expect(page.getByText('Pause Zed Evovuz?', { exact: true })).toBeVisible();
  // The dialog's button has the same name as those in the list and comes after them in the
  // document.
  await button(page, 'Pause').last().click();
  await expect(page.getByText('PAUSED (Kill switch engaged)')).toBeVisible();
  await expect(tile).toBeHidden();
  // Only the paused game offers this button, so no position is needed until the dialog adds a
  // second one.
  await button(page, 'Resume').click();
  await button(page, 'Resume').last().click();
  await expect(tile).toBeVisible();
});

test('banning a device signs it out at once, and lifting the ban lets it in again', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const ravi = await openPageAs(browser, world, 'ravi');
  await homeTab(ravi).waitFor({ timeout: 60_000 });
  await lookUp(page, 'ravi');
  await button(page, 'Device Ban').click();
  await button(page, 'Device Ban Forever').click();
  await expect(page.getByText('Device Banned')).toBeVisible();
  await button(page, 'OK').click();
  await expect(ravi.getByPlaceholder('Enter your password')).toBeVisible();
  await expect(page.getByText('BANNED', { exact: true })).toBeVisible();
  await button(page, 'Unban').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Unban' }).click();
  // The row offers a ban again only once the old one is lifted, so ravi doesn't sign in too early.
  await expect(button(page, 'Ban')).toBeVisible();
  await fillSignIn(ravi, 'ravi');
  await homeTab(ravi).waitFor();
});
