/*
 * Browser tests for scheduled events, the daily reward and the rankings, run against a `world`
 * whose server time can be moved through `/clock`. Each test opens the app as a named user and
 * then finds its way by visible labels and texts. A page that is already open does not reload its
 * lists when the server's time jumps, so the event test reloads it, and the reward test moves a
 * clock installed in the browser as well. Where a step leads into a room, the address is compared
 * with the ID that `idsOf` looks up.
 */
import type { Page } from '@playwright/test';
import { idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const TITLE = 'Chai and Ghazals';

/**
 * Waits for a listed event, so that callers act on a list that has loaded.
 */
async function openEvents(page: Page) {
  await page.getByLabel('Events Tab').click();
  await expect(page.getByText('Antakshari Grand Finale 🎤')).toBeVisible();
}

/** Scrolls until the text appears, because the list renders only rows near the viewport. */
async function scrollTo(page: Page, text: string) {
  const found = page.getByText(text);
  // The wheel turns whatever lies under the pointer, so the pointer must be over the list first.
  await page.mouse.move(200, 500);
  await expect(async () => {
    // isVisible answers at once, so a row already in view is not scrolled away. Otherwise each
    // attempt scrolls 250 pixels and gives the row 250 ms to render before toPass repeats the
    // block.
    if (!(await found.isVisible())) await page.mouse.wheel(0, 250);
    await expect(found).toBeVisible({ timeout: 250 });
  }).toPass();
}

/** Reloads the page, so that it requests the lists again. */
async function comeBackLater(page: Page) {
  await page.reload();
  await openEvents(page);
}

test('an event can be announced, followed by a friend, joined and ended', async ({
  page,
  browser,
  world,
}) => {
  await openAs(page, 'asha');
  await openEvents(page);
  await page.getByRole('button', { name: 'Create Event' }).click();
  await page.getByLabel('Event Title').fill(TITLE);
  await page.getByRole('button', { name: 'Shayari Competition' }).last().click();
  await page.getByText('Schedule for later').click();
  // The button that opened the form has the same name as the one that submits it, and a click on a
  // locator with two matches fails.
  await page.getByRole('button', { name: 'Create Event' }).last().click();
  await expect(page.getByLabel('Event Title')).toBeHidden();

  const ravi = await openPageAs(browser, world, 'ravi');
  await openEvents(ravi);
  await scrollTo(ravi, TITLE);
  const card = ravi.getByLabel(TITLE);
  await expect(card).toContainText('Starts in');
  await card.getByText('Remind me').click();
  await expect(card.getByText('Subscribed')).toBeVisible();
  await expect(card).toContainText('1 interested');

  // By default, an event is scheduled for 15 to 20 minutes from now.
  await world.post('/clock', { advanceMs: 21 * 60_000 });
  await comeBackLater(ravi);
  await scrollTo(ravi, TITLE);
  await ravi.getByText(TITLE).click();
  await ravi.getByRole('button', { name: 'Join' }).last().click();
  const { rooms } = await idsOf(world);
  await expect(ravi).toHaveURL(`${world.origin}/room/${rooms['Sunset Lounge']}`);
  // Each div around the banner whose text also starts with "Live now" matches, and last() takes
  // the innermost of nested ones. The locator is evaluated anew at each use, so it still works
  // after the reload below.
  const banner = ravi.locator('div', { hasText: new RegExp(`^Live now.*${TITLE}`, 'i') }).last();
  await expect(banner).toBeVisible();

  await comeBackLater(page);
  await page.getByRole('tab', { name: 'Mine', exact: true }).click();
  await page.getByText(TITLE).click();
  await page.getByText('End Event').click();
  await expect(page.getByText('Event has ended')).toBeVisible();
  await expect(page.getByText('End Event')).toBeHidden();
  await ravi.goBack();
  await expect(ravi.getByRole('tab', { name: 'Mine', exact: true }).last()).toBeVisible();
  await expect(ravi.getByText(TITLE)).toBeHidden();
  await ravi.goForward();
  await ravi.reload();
  // The banner is also absent while the room is loading, so the check below would prove nothing
  // before the room is shown.
  await expect(ravi.getByRole('button', { name: 'Write a message' })).toBeVisible();
  await expect(banner).toBeHidden();
});

test('the link to an event opens it', async ({ page, world }) => {
  await openAs(page, 'ravi');
  await openEvents(page);
  await page.getByText('Antakshari Grand Finale 🎤').click();
  const link = (await page.getByText(/^tavrio:\/\//).textContent()) ?? '';
  await page.goto(world.origin + link.replace('tavrio:/', ''));
  await expect(page.getByText('Antakshari Grand Finale 🎤')).toBeVisible();
  await page.getByLabel('Close', { exact: true }).click();
  await expect(page.getByLabel('Events Tab')).toBeVisible();
});

test('the daily reward can be claimed once a day, and the day ends at midnight in India', async ({
  page,
  world,
}) => {
  // In India it is now almost half past four in the afternoon.
  const now = Date.parse('2026-03-14T10:59:10Z');
  // 10:59:10 UTC is 16:29:10 in India, which leaves 7 h 30 min 50 s until midnight. The clock is
  // installed before the app opens, so that the app's timers run on it.
  await page.clock.install({ time: now });
  await world.post('/clock', { now });
  await openAs(page, 'kavya');
  const open = () => page.getByLabel('Daily Reward Box').click();
  // The rewards open by themselves on the first visit of a day.
  await expect(page.getByText('Resets in 7h 30m')).toBeVisible();
  await page.getByText("Claim Today's Bonus").click();
  await expect(page.getByText('Daily Bonus Claimed!')).toBeVisible();
  await page.getByText('Awesome!').click();
  await open();
  await expect(page.getByText(/Claimed Today/)).toBeVisible();
  // Moves both clocks, because the client follows the server's.
  await world.post('/clock', { advanceMs: 60_000 });
  // runFor also fires the timers that fall due in this minute. The time left drops to 7 h 29 min
  // 50 s, and a client that is a minute ahead shows 28 minutes.
  await page.clock.runFor(60_000);
  // If a response arrives between the two, the client is up to a minute ahead until the next one.
  await expect(page.getByText(/Resets in 7h 2[89]m/)).toBeVisible();
  await page.getByLabel('Close', { exact: true }).click();

  // This is 00:01 on 15 March in India but still 14 March in UTC, so a day that changed at
  // midnight UTC would fail here.
  await world.post('/clock', { now: Date.parse('2026-03-14T18:31:00Z') });
  await open();
  await expect(page.getByText('Day 2 of 7 · Ready to claim')).toBeVisible();
});

test('the rankings open the people and rooms that they list', async ({ page, world }) => {
  await openAs(page, 'asha');
  await page.getByLabel('Power Ranking').click();
  await page.getByText('👑 Royal').click();
  await expect(page.getByText(/👑 Prince • \d+ mo seniority/)).toBeVisible();
  await page.getByLabel('Close', { exact: true }).click();

  await page.getByLabel('Glory Ranking').click();
  await page.getByText('🏠 Room').click();
  await page.getByLabel('Sunset Lounge').last().click();
  const { rooms } = await idsOf(world);
  await expect(page).toHaveURL(`${world.origin}/room/${rooms['Sunset Lounge']}`);
});
