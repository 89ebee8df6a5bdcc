// Moderation: a ban signs the user out at once and ends on time, and each tier of moderators has its own tools.
import type { Page } from '@playwright/test';
import { callAs, homeTab, idsOf, openPageAs } from './support/rooms';
import { expect, fillSignIn, openAs, test } from './support/test';

/**
 * The exact match is needed because a plain name matches any part of a label, ignoring case: "Mute
 * User" would also find "Unmute User".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function lookUp(page: Page, name: string): Promise<void> {
  await page.getByPlaceholder('e.g. 849201 or username').fill(name);
  await button(page, 'Search').click();
}

test('a user who is banned for a day is signed out at once, and can sign in the day after', async ({
  page,
  browser,
  world,
}) => {
  // Ravi's session is opened before the ban and seen to work, so the password field that appears
  // later can come only from being signed out.
  const ravi = await openPageAs(browser, world, 'ravi');
  await homeTab(ravi).waitFor();
  await openAs(page, 'deepak.c', '/moderation');
  await lookUp(page, 'ravi');
  await button(page, 'Ban User').click();
  await page.getByRole('radio', { name: '1 Day' }).click();
  // The second press must not count as a second ban. The single history entry and the quota of 4/5
  // below both check this.
  await button(page, 'Apply Ban').dblclick();
  await expect(page.getByText('Applied 1 Day ban.')).toBeVisible();
  // Nothing has touched Ravi's page since it loaded, so the ban has to reach it by itself.
  await expect(ravi.getByPlaceholder('Enter your password')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('🚫 Banned (temporary)')).toBeVisible();
  await expect(page.getByText('Banned for 1 day · Violation of community guidelines')).toHaveCount(1);
  await expect(page.getByText(/^Daily Direct Bans: 4\/5/)).toBeVisible();

  // Tried while the ban is still running: the password is filled in as usual, but the page answers
  // with the suspension.
  await fillSignIn(ravi, 'ravi');
  await expect(ravi.getByText(/suspended until/)).toBeVisible();
  // A day has 86,400,000 ms, so this moves the clock 100 seconds past the end of the ban.
  await world.post('/clock', { advanceMs: 86_500_000 });
  await fillSignIn(ravi, 'ravi');
  await homeTab(ravi).waitFor();
});

test('each tier of moderators sees only its own tools', async ({ page }) => {
  const tools = ['Ban User', 'Request Ban', 'Mute User', 'Kick From Room', 'Supervisor Panel'];
  // The last column lists the tools that must appear. Every other entry of `tools` must be absent
  // for that person.
  const seen: [name: string, tierText: string, own: string[]][] = [
    ['deepak.c', 'Daily Direct Bans: 5/5 remaining today · Exceeding bans must be requested', tools],
    ['manoj.y', 'Official HELPER · Ban requests are reviewed by Admins', ['Request Ban']],
  ];
  for (const [name, tierText, own] of seen) {
    await openAs(page, name, '/moderation');
    await lookUp(page, 'imran_k');
    // The tier text has to be there before the tools are counted. On a page that is still loading,
    // a count of 0 would pass without proving anything.
    await expect(page.getByText(tierText)).toBeVisible({ timeout: 30_000 });
    for (const tool of tools)
      await expect(page.getByText(tool, { exact: true })).toHaveCount(own.includes(tool) ? 1 : 0);
  }
  // The page still belongs to manoj.y, the last entry of the loop, so it is the lower tier that is
  // refused here.
  await page.goto('/power-console');
  await expect(page.getByText('Permission Error')).toBeVisible({ timeout: 30_000 });
});

test('a moderator can close the chat for a user in an open room, and open it again', async ({
  page,
  browser,
  world,
}) => {
  const { rooms } = await idsOf(world);
  await openAs(page, 'ravi', `/room/${rooms['Sunset Lounge']}`);
  await expect(button(page, 'Write a message')).toBeVisible({ timeout: 60_000 });
  const deepak = await openPageAs(browser, world, 'deepak.c', '/moderation');
  await lookUp(deepak, 'ravi');
  await button(deepak, 'Mute User').click();
  await button(deepak, 'Apply Mute').click();
  // Ravi's page is not reloaded: the mute, and later its removal, must change the button while the
  // room stays open.
  await expect(page.getByRole('button', { name: /^Chat banned/ })).toBeVisible();
  await button(deepak, 'OK').click();
  await button(deepak, 'Unmute User').click();
  await expect(button(page, 'Write a message')).toBeVisible();
});

test('the open console closes for a moderator who loses the tier', async ({ page, world }) => {
  const { people } = await idsOf(world);
  await openAs(page, 'manoj.y', '/moderation');
  // The console must be open before the tier is taken away. Otherwise "Access Denied" could come
  // from the first load instead of the change.
  await expect(page.getByText('Look up User').first()).toBeVisible();
  await callAs(world, 'meera', 'POST', `/admin/users/${people['manoj.y']}/official-tier`, { tier: null });
  await expect(page.getByRole('heading', { name: 'Access Denied' })).toBeVisible();
});

test("a supervisor can remove a moderator's tier", async ({ page, world }) => {
  await openAs(page, 'deepak.c', '/power-console');
  await page.getByRole('tab', { name: 'Staff' }).click();
  await expect(page.getByText('Manoj Yadav')).toBeVisible({ timeout: 30_000 });
  // Waits until the search field has left the page, so that the first "Change Tier" button below
  // is not looked up while the tabs are still changing.
  await page.getByPlaceholder('Search citizen').waitFor({ state: 'detached' });
  await button(page, 'Change Tier').first().click();
  await page.getByRole('radio', { name: /^Regular Citizen/ }).click();
  await button(page, 'Save Role').dblclick();
  await expect(page.getByText('Role Updated')).toBeVisible();
  // The expected number of buttons is read from the server after the change, so the test does not
  // depend on how many staff members the world starts with.
  const { staff } = (await callAs(world, 'deepak.c', 'GET', '/power-console/staff')) as { staff: object[] };
  await button(page, 'OK').click();
  await expect(button(page, 'Change Tier')).toHaveCount(staff.length);
});
