/*
 * Plays through connections and tabs that get out of step with the server: a room left while
 * offline, a suspended tab that returns after a phone took over, and a second tab that signs in as
 * someone else. What a page shows is compared with the server's seats or with the other page. Each
 * disturbance starts only after the state before it is confirmed.
 */
import type { Page } from '@playwright/test';
import { arriveHome, callAs, homeTab, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const LOUNGE = 'Sunset Lounge';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('leaving a room while offline takes effect once online, and the user comes back muted', async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  const room = `/room/${rooms[LOUNGE]}`;
  // Read from the server as another user, because ravi's own page can't tell what the server knows
  // while it is offline.
  const seats = async () => (await callAs(world, 'asha', 'GET', `/rooms/${rooms[LOUNGE]}`)).seatsArray;
  const { people } = await idsOf(world);
  const raviSits = async () =>
    (await seats()).some(({ userId }: { userId: string | null }) => userId === people.ravi);

  await openAs(page, 'ravi', room);
  await button(page, 'Seat 7').click();
  await expect(button(page, 'Mute Mic')).toBeVisible();
  // The seat has to be taken on the server before the line is cut. Otherwise finding it empty
  // later would prove nothing.
  await expect.poll(raviSits).toBe(true);

  await page.context().setOffline(true);
  await button(page, 'Minimize or Exit Room').click();
  await button(page, 'Disconnect audio and exit room').click();
  await expect(homeTab(page)).toBeVisible();
  await page.context().setOffline(false);
  await expect.poll(raviSits).toBe(false);

  // As if the server had kept the seat, which it does for users who lost their connection.
  await callAs(world, 'ravi', 'POST', `/rooms/${rooms[LOUNGE]}/join`);
  await callAs(world, 'ravi', 'POST', `/rooms/${rooms[LOUNGE]}/seats/7/take`);
  await page.getByText(LOUNGE).first().click();
  // The button offers the opposite of the current state, so "Unmute Mic" means that he is back on
  // his seat with the microphone off.
  await expect(button(page, 'Unmute Mic')).toBeVisible();
});

test('a tab that was suspended leaves the room to the phone that took over meanwhile', async ({
  page,
  browser,
  world,
}) => {
  const { rooms } = await idsOf(world);
  const room = `/room/${rooms[LOUNGE]}`;
  await openAs(page, 'ravi', room);
  // Listens before the click so that a quick response isn't missed. The tab may go away only after
  // the server has given out the seat.
  const seatTaken = page.waitForResponse(/\/seats\/\d+\/take$/);
  await button(page, 'Seat 7').click();
  await seatTaken;
  // This is how a browser suspends a tab.
  await page.goto('about:blank');
  const phone = await openPageAs(browser, world, 'ravi', room);
  // With the microphone on, the phone has a state to lose. "Mute Mic" further down shows that the
  // returning tab left it alone.
  await button(phone, 'Unmute Mic').click();
  await expect(phone.getByText('Listening', { exact: true })).toBeVisible();

  await page.goto(room);
  await expect(page.getByText('Room Switched')).toBeVisible();
  await expect(button(phone, 'Mute Mic')).toBeVisible();
  await expect(phone.getByText('Listening', { exact: true })).toBeVisible();

  // Loading the home screen ends the phone's visit to the room. The click then enters the room anew, and takes over.
  await phone.goto('/');
  await page.goto(room);
  await expect(page.getByText('Listening', { exact: true })).toBeVisible();
  await phone.getByText(LOUNGE).first().click();
  await expect(page.getByText('Room Switched')).toBeVisible();
});

test('an open tab switches to the user who signs in in another tab', async ({ page, world }) => {
  await world.post('/balances', { user: 'ravi', goldCoins: 123_456 });
  await arriveHome(page, 'asha');
  await page.goto('/wallet');
  // Pages of one context share their localStorage, as tabs of one browser do.
  const other = await page.context().newPage();
  await openAs(other, 'ravi', '/');
  await expect(homeTab(other)).toBeVisible();
  const signedInUser = () => page.evaluate(() => localStorage.getItem('secure.tavrio.userId'));
  const { people } = await idsOf(world);
  await expect.poll(signedInUser).toBe(people.ravi);
  // The first tab still shows the wallet and isn't reloaded. The unusual balance of 123,456 can be
  // told from asha's.
  await expect(page.getByText('1,23,456').first()).toBeVisible();
});
