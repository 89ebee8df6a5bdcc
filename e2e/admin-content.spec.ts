// Changes by administrators reach every user: an event on Home, a gift in the drawer, a banned device.
import type { Page } from '@playwright/test';
import { homeTab, idsOf, openPageAs } from './support/rooms';
import { expect, fillSignIn, openAs, test } from './support/test';

/**
 * Returns the locator without clicking, so that callers can choose a double click, a longer
 * timeout or an assertion.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens a tab of the console, whose tabs fill three pages. */
async function openTab(page: Page, pageNumber: 1 | 2 | 3, name: string): Promise<void> {
  // For some callers this is the first press after the console was opened, so it gets a minute for
  // the loading.
  await button(page, `Page ${pageNumber}`).click({ timeout: 60_000 });
  await page.getByRole('tab', { name, exact: true }).click();
}

test('an event can be drafted and started, and appears on Home for other users', async ({
  page,
  browser,
  world,
}) => {
  // Single steps may wait for a minute, and two users' pages have to load, so the whole test gets
  // four minutes.
  test.setTimeout(240_000);
  const asha = await openPageAs(browser, world, 'asha');
  // Home has loaded before the event exists, so asha's page needs the reload further down to show
  // it.
  await homeTab(asha).waitFor();
  await openAs(page, 'meera', '/profile');
  await page.getByText('Admin Dashboard').click({ timeout: 60_000 });
  await openTab(page, 2, 'Events');
  await button(page, '+ New event').click({ timeout: 60_000 });
  await page.getByRole('textbox', { name: 'Title' }).fill('Given up');
  // Going back closes the form, not the console, and asks first.
  await page.goBack();
  await button(page, 'Discard').click();
  await expect(page.getByRole('textbox', { name: 'Title' })).toBeHidden();
  await button(page, '+ New event').click();
  await page.getByRole('textbox', { name: 'Title' }).fill('Holi Fest');
  // A double click must create one draft only. A second one would raise the count of drafts to
  // three, and the click on "Holi Fest" would fail on two matches.
  await button(page, 'Create draft').dblclick();
  await expect(page.getByText('Draft created. Open it to start the event.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Drafts (2)')).toBeVisible();
  await page.getByText('Holi Fest').click();
  await button(page, 'Start now').click();
  await button(page, 'Confirm').click();
  // The counts rest on the world's initial data: one draft and six running events before this test
  // adds its own.
  await expect(page.getByText('Running (7)')).toBeVisible();
  await asha.reload();
  await expect(asha.getByText('Holi Fest').first()).toBeVisible({ timeout: 60_000 });
});

test('a custom gift can be created, sent in a room, and switched off', async ({ page, browser, world }) => {
  test.setTimeout(240_000);
  const { rooms } = await idsOf(world);
  // The gift costs 250,000 gold, so this balance covers it.
  await world.post('/balances', { user: 'ravi', goldCoins: 1_000_000 });
  await openAs(page, 'meera', '/admin');
  await page.getByPlaceholder(/^Filter by name/).fill('ravi@');
  await expect(page.getByText('User Management (1)')).toBeVisible({ timeout: 60_000 });
  // The form asks for the ID that the console displays, so it is read from the user's row: "ID:
  // AB12 · ravi@…" gives "AB12". The filter has to leave one row, or the locator would match
  // several.
  const shownId = /ID: (\w+)/.exec(await page.getByText(/^ID: \w+ · ravi@/).innerText())![1]!;
  await openTab(page, 3, 'Customized Gift');
  await button(page, 'Add Gift').click({ timeout: 60_000 });
  // The labels are the keys, and each has to match in full. The cost is typed with Indian
  // grouping, so the form must read "2,50,000" as 250,000.
  const fields = {
    'User ID (Account ID) *': shownId,
    'Display Name *': 'Ravi Rocks',
    'Profile ID (Displayed on Tile) *': 'RAVI01',
    'Coin Cost (Gold) *': '2,50,000',
    'Video Animation URL *': '/cdn/levels/level_up/level_up_lv100.mp4',
  };
  for (const [label, text] of Object.entries(fields))
    await page.getByLabel(label, { exact: true }).fill(text);
  await button(page, 'Save').dblclick();
  await expect(page.getByText('Gift created successfully')).toBeVisible();
  await button(page, 'OK').click();
  // One match shows that the double click saved a single gift.
  await expect(page.getByText('2,50,000 Gold')).toHaveCount(1);

  const lounge = `/room/${rooms['Sunset Lounge']}`;
  const asha = await openPageAs(browser, world, 'asha', lounge);
  const ravi = await openPageAs(browser, world, 'ravi', lounge);
  const openDrawer = async () => {
    await button(ravi, 'Send Gifts').click({ timeout: 60_000 });
    await ravi.getByRole('tab', { name: /^Customization/ }).click();
  };
  await openDrawer();
  // The drawer is opened twice. The locator finds the tile anew each time.
  const tile = ravi.getByRole('radio', { name: /Ravi Rocks/ });
  await tile.click();
  await ravi.getByRole('dialog').getByRole('button', { name: 'Send gift', exact: true }).click();
  await expect(asha.getByText(/sent Ravi Rocks/).first()).toBeVisible({ timeout: 30_000 });
  // A gift that is switched off disappears from an open drawer.
  await openDrawer();
  // An element that doesn't exist also counts as hidden. Seeing the tile first makes sure that the
  // switch is what removes it.
  await expect(tile).toBeVisible();
  await page.getByRole('switch', { name: 'Ravi Rocks: active' }).click();
  await expect(tile).toBeHidden();
});

test('a banned device is signed out, and can sign in again after the ban is lifted', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const ravi = await openPageAs(browser, world, 'ravi');
  await homeTab(ravi).waitFor();
  await openAs(page, 'meera', '/admin');
  await openTab(page, 2, 'Device Bans');
  await button(page, 'Ban Device').click({ timeout: 60_000 });
  await page.getByLabel('User ID or Email').fill('ravi@example.com');
  await button(page, 'Apply Device Ban').click();
  await expect(page.getByText('Device ban has been permanently applied.')).toBeVisible();
  await button(page, 'OK').click();
  // Nothing is done on ravi's page, so the ban itself has to bring up the sign-in form.
  await expect(ravi.getByPlaceholder('Enter your password')).toBeVisible({ timeout: 20_000 });
  await page.getByPlaceholder(/^Filter by deviceId/).fill('ravi@');
  await button(page, 'Unban').click();
  // The button that confirms has the same name as the one in the list, so the search is limited to
  // the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Unban' }).click();
  await expect(page.getByText('Device has been unbanned.')).toBeVisible();
  // This is the page that was signed out, so the sign-in comes from the device that was banned.
  await fillSignIn(ravi, 'ravi');
  await homeTab(ravi).waitFor({ timeout: 30_000 });
});
