// Families: founding, joining, managing and handing over.
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const DAY_MS = 86_400_000;

/**
 * Playwright ignores `exact` when the name is a regular expression: a string has to equal the
 * whole name, while a pattern such as /^Found a Family/ needs to match its start only.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
/**
 * A string matches any tab whose name contains it, so a count after the name does no harm.
 */
const openTab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name }).first().click();

test('a family can be founded, approve an applicant, and be handed over', async ({
  page,
  browser,
  world,
}) => {
  const { people } = await idsOf(world);
  // Asks the server as Ravi, who has no part in this family, so the tag is the one that other
  // users see. It is null for a person without a family.
  const tagOf = async (name: string) =>
    (await callAs(world, 'ravi', 'POST', '/users/batch', { ids: [people[name]] }))[0].clanTag;
  const before = await goldOf(world, 'dhruv_p');
  await openAs(page, 'dhruv_p', '/clan');
  await press(page, /^Found a Family/);
  await page.getByLabel('Family Name').fill('Royal Phoenix');
  await press(page, 'Continue to Payment');
  // The second click must not found or pay for the family again. If it did, the difference checked
  // below would be 10,000,000 instead of 5,000,000.
  await page.getByRole('button', { name: 'Confirm & Found' }).dblclick();
  await expect(page.getByText('TAG: [ROYA]')).toBeVisible();
  await press(page, /^Enter Family Headquarters/);
  expect(before - (await goldOf(world, 'dhruv_p'))).toBe(5_000_000);

  // Another user can apply from the founder's profile.
  const meera = await openPageAs(browser, world, 'meera', `/user/${people.dhruv_p}`);
  await meera.getByRole('button', { name: 'Family ROYA' }).first().click();
  await press(meera, 'Send Application');
  await press(meera, 'OK');
  await openTab(page, /^Applications/);
  await press(page, 'Approve: Meera');
  await press(page, 'OK');
  await expect.poll(() => tagOf('meera')).toBe('ROYA');

  // Meera's page was opened before she was a member, so it is loaded again.
  await meera.goto('/clan');
  await openTab(meera, 'Chat');
  await meera.getByPlaceholder('Type a message...').fill('Namaste, family!');
  await press(meera, 'Send message');
  await openTab(page, 'Chat');
  await expect(page.getByText('Namaste, family!')).toBeVisible();

  await openTab(page, 'Members');
  await press(page, 'Manage Meera');
  await press(page, 'Remove from Family');
  await expect(page.getByText('Remove Member', { exact: true })).toBeVisible();
  await page.keyboard.press('Escape');
  // Escape has to cancel the removal: had Meera been removed, there would be no entry left to
  // manage here.
  await press(page, 'Manage Meera');
  await press(page, 'Appoint Co-leader');
  await press(page, 'OK');
  await openTab(meera, 'Members');
  await expect(meera.getByText('🛡️ Co-Leader').first()).toBeVisible();

  await press(page, 'Transfer leadership');
  await page.getByRole('button', { name: 'Meera', exact: true }).last().click();
  await press(page, 'Transfer & leave');
  await press(page, 'OK');
  await expect(page.getByText('Find & Join a Family Family')).toBeVisible();
  await expect(meera.getByText('👑 Leader').first()).toBeVisible();
  // Both pages have already shown the new state, so the tags can be read without polling. The
  // family keeps its tag under Meera, although its founder has left.
  expect([await tagOf('dhruv_p'), await tagOf('meera')]).toEqual([null, 'ROYA']);
});

test("a family's wishing tree can be watered on three days, and pays the promised gold", async ({
  page,
  world,
}) => {
  // Starts on a Monday: on any other day the demo's members would already have watered the tree.
  const monday = new Date(Date.now() + 7 * DAY_MS);
  // (getUTCDay() + 6) % 7 is the number of days since Monday: 0 on a Monday, 3 on a Thursday, 6 on
  // a Sunday. As the date lies a week ahead and goes back six days at most, the result is later
  // than today, and the clock is not turned back.
  monday.setUTCDate(monday.getUTCDate() - ((monday.getUTCDay() + 6) % 7));
  // 06:00 UTC is 11:30 in India, so both have the same date.
  monday.setUTCHours(6, 0, 0, 0);
  for (let day = 0; day < 3; day++) {
    await world.post('/clock', { now: monday.getTime() + day * DAY_MS });
    // Read anew on each day, so that one day's payment is compared with that day's promise.
    const before = await goldOf(world, 'asha');
    await openAs(page, 'asha', '/clan');
    await openTab(page, /^Wishing Tree/);
    await expect(page.getByText(`${day} of 3 days watered`)).toBeVisible({ timeout: 30_000 });
    const button = page.getByRole('button', { name: /^Water Tree/ });
    // Read before the click, as the button's text is different once the tree has been watered.
    // "+5k" gives 5,000. If no amount is found, the result is NaN, which no difference equals, so
    // the test fails.
    const promised = Number(/\+(\d+)k/.exec(await button.innerText())?.[1]) * 1_000;
    await button.click();
    await press(page, 'OK');
    await expect(page.getByText('Watered Today', { exact: true })).toBeVisible();
    expect((await goldOf(world, 'asha')) - before).toBe(promised);
  }
  // The third watering has changed the balance, so the stage reward needs a starting value of its
  // own.
  const before = await goldOf(world, 'asha');
  await press(page, /^Claim Stage 2 Reward/);
  await expect(page.getByText(/^You received 40,000 Gold and a 3-day trial/)).toBeVisible();
  expect((await goldOf(world, 'asha')) - before).toBe(40_000);
});
