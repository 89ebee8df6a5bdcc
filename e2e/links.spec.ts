/*
 * Opens addresses in a browser and compares the screen that appears with the expected one. The
 * `links` table drives one test per group for a signed-in user, and the tests after it cover
 * signed-out users, closed tables, room links with game parameters, and the Back button.
 * `expectScreen` is the shared check of address and content. Tests that need real ids take them
 * from the `world` fixture, and `callAs` prepares or inspects the server's state without touching
 * the page under test.
 */
import type { Page } from '@playwright/test';
import { arriveHome, callAs, goldOf, homeTab, idsOf } from './support/rooms';
import { expect, fillSignIn, openAs, test } from './support/test';

/**
 * Addresses from links, notifications or older versions, each with the address of the screen that it opens.
 */
const links: Record<string, [from: string, to: string][]> = {
  'of people and chats': [
    ['/messages', '/messages'],
    ['/messages/u1', '/messages/dm/u1'],
    ['/messages/g1?kind=group', '/messages/group/g1'],
    ['/groups/g%2F1', '/messages/group/g%2F1'],
    ['/calls/c1', '/friends'],
    ['/friends?tab=requests', '/friends?requests=true'],
    ['/profile/cp', '/profile?tab=cp'],
    ['/user/u1', '/user/u1'],
    ['/moments/m1', '/moments/m1'],
    ['/moment/m1', '/moments/m1'],
  ],
  'of places': [
    ['/agency/a1', '/agency?agencyId=a1'],
    ['/halloween-event', '/event/halloween'],
    ['/event/share-win', '/share-win'],
    ['/clan', '/clan'],
    ['/family', '/family'],
    ['/wallet', '/wallet'],
    ['/payment-status', '/payment-status'],
    ['/notifications', '/notifications'],
    ['/no/such/place', '/'],
  ],
  'of features that fill the screen': [
    ['/daily-rewards', '/daily-rewards'],
    ['/vip-center', '/vip-center'],
    ['/svip-center', '/svip-center'],
    ['/teen-patti?roomId=r1', '/teen-patti?roomId=r1'],
    // No event has this id.
    ['/room-event/e1', '/'],
    ['/rooms/r1?password=1234', '/room/r1?password=1234'],
  ],
  'meant for the signed out': [
    ['/oauth-callback?accessToken=a&refreshToken=b&userId=c', '/'],
    ['/reset-password?token=a', '/'],
  ],
};

/**
 * Compares path and query exactly, so the order of parameters counts, while host and fragment do
 * not. The text is polled as well, because the address can be right while the page is still blank.
 */
async function expectScreen(page: Page, address: string) {
  await expect(page).toHaveURL((url) => url.pathname + url.search === address);
  await expect.poll(() => page.evaluate('document.body.innerText')).toMatch(/\w/);
}

for (const [kind, rows] of Object.entries(links)) {
  test(`links ${kind} open the right screen, which survives a reload`, async ({ page }) => {
    // One sign-in serves all rows of the group, so the session has to survive the `goto` calls and
    // reloads below.
    await arriveHome(page, 'asha');
    for (const [from, to] of rows) {
      await test.step(from, async () => {
        await page.goto(from);
        await expectScreen(page, to);
        // An unchanged address was already loaded directly by `goto`, so a reload would prove
        // nothing new. After a redirect, as from /messages/u1 to /messages/dm/u1, the final
        // address is loaded by itself here. The `return` ends this step, not the loop.
        if (from === to) return;
        await page.reload();
        await expectScreen(page, to);
      });
    }
  });
}

test('links for signed-out users open the sign-in screens, and sign nobody in', async ({ page }) => {
  // The encoded token must arrive still encoded: with a plain & the query would split into
  // `token=a/b` and a separate `c`.
  const rows = [
    ['/reset-password?token=a%2Fb%26c', '/forgot-password?token=a%2Fb%26c'],
    ['/oauth-callback?accessToken=a&refreshToken=b&userId=c', '/login'],
    ['/wallet', '/login'],
    ['/groups/g1', '/login'],
    ['/room-event/e1', '/login'],
    ['/no/such/place', '/login'],
  ] as const;
  for (const [from, to] of rows) {
    await page.goto(from);
    await expectScreen(page, to);
  }
});

test('a link that was opened before signing in leads to its screen afterwards', async ({ page, world }) => {
  const { rooms, people } = await idsOf(world);
  const [room, friend] = [rooms['Sunset Lounge'], people.ravi];
  const links = { [`/rooms/${room}`]: `/room/${room}`, [`/user/${friend}`]: `/user/${friend}` };
  for (const [from, to] of Object.entries(links)) {
    await page.goto(from);
    await expectScreen(page, '/login');
    await fillSignIn(page, 'asha');
    await expectScreen(page, to);
    // The next round expects the sign-in screen again, so the session stored by this one has to go
    // first.
    await page.evaluate('localStorage.clear()');
  }
});

test('a link to a table that was closed says so, and offers a new one', async ({ page, world }) => {
  const texts = { ludo: 'That game no longer exists.', 'teen-patti': 'Match closed' };
  await openAs(page, 'asha', '/favicon.ico');
  for (const [game, text] of Object.entries(texts)) {
    const table = {
      maxPlayers: 2,
      buyIn: 0,
      coinBuyIn: 0,
      gameMode: 'classic',
      payoutMode: 'winner_takes_all',
    };
    const answer = await callAs(world, 'ravi', 'POST', `/games/${game}/create`, table);
    // The id sits either inside `match` or at the top level of the answer, so both shapes are
    // accepted.
    const { _id } = answer.match ?? answer;
    // Ravi is the only player, so the table is closed before Asha's page opens the link to it.
    await callAs(world, 'ravi', 'POST', `/games/${game}/${_id}/leave`);
    await page.goto(`/${game}?matchId=${_id}`);
    await expect(page.getByText(text)).toBeVisible();
    await expect(page.getByText(/^CREATE LOBBY/)).toBeVisible();
  }
});

test('a link to a room joins no table and opens no game for gold', async ({ page, world }) => {
  const { people, rooms } = await idsOf(world);
  const roomId = rooms['Sunset Lounge'];
  const table = { roomId, maxPlayers: 2, buyIn: 1_000, gameMode: 'classic', payoutMode: 'winner_takes_all' };
  await callAs(world, 'ravi', 'POST', `/rooms/${roomId}/join`, {});
  const answer = await callAs(world, 'ravi', 'POST', '/games/ludo/create', table);
  const { _id: matchId } = answer.match ?? answer;
  // Read before the first link, so the comparison at the end covers all five visits.
  const gold = await goldOf(world, 'asha');
  await arriveHome(page, 'asha');
  // The application itself opens rooms with these parameters. In a link, they must not join a table.
  const query = `matchId=${matchId}&autoJoinSeat=1&asked=1&insteadOf=${roomId}&password=1`;
  for (const path of ['rooms', 'room']) {
    await page.goto(`/${path}/${roomId}?autoGame=ludo&${query}`);
    // The waiting room on the screen shows that the link has been handled. Asking for the players
    // earlier could pass before a join was even tried.
    await expect(page.getByText(/^LUDO WAITING ROOM/)).toBeVisible();
    const { players } = await callAs(world, 'ravi', 'GET', `/games/ludo/${matchId}`);
    // The list is exact: a second id would mean that `autoJoinSeat=1` had seated Asha, at a stake
    // of 1,000.
    expect(players.map(({ userId }: { userId: string }) => userId)).toEqual([people.ravi]);
  }
  for (const game of ['greedy', 'crash-rocket', 'blind-date']) {
    await page.goto(`/room/${roomId}?autoGame=${game}&${query}`);
    // A count of zero is also true of a page that is still loading, so the room's own button has
    // to appear first.
    await page.getByRole('button', { name: 'Minimize or Exit Room' }).waitFor();
    await expect(page.locator('[aria-modal=true]')).toHaveCount(0);
  }
  expect(await goldOf(world, 'asha')).toBe(gold);
});

test('going back from a linked screen opens the home screen, not the link', async ({ page, world }) => {
  await arriveHome(page, 'asha');
  const { rooms } = (await world.get('/world')) as { rooms: Record<string, string> };
  const roomId = Object.values(rooms)[0];
  await page.goto(`/rooms/${roomId}`);
  await expectScreen(page, `/room/${roomId}`);
  // If the old address were still in the history, going back would land on it and lead to the room
  // again.
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Explore', exact: true })).toBeVisible();
});

test('Back closes the topmost sheet, and leaves the page only when none is open', async ({ page, world }) => {
  await arriveHome(page, 'asha');
  const { rooms } = (await world.get('/world')) as { rooms: Record<string, string> };
  const lounge = `/room/${rooms['Sunset Lounge']}`;
  const openSheets = page.locator('[aria-modal=true]');
  const button = (name: string) => page.getByRole('button', { name });
  // This is the first page of the tab, so the browser's history has no earlier one to go back to.
  await button('Search').click();
  await expect(openSheets).toHaveCount(1);
  await page.goBack();
  await expect(openSheets).toHaveCount(0);

  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await button('Top Up').click();
  // The first-recharge offer lies above the shop.
  await button('Maybe later').waitFor();
  await expect(openSheets).toHaveCount(2);
  // Two sheets need two steps back: the count goes from 2 to 1, and then to 0.
  await page.goBack();
  await expect(openSheets).toHaveCount(1);
  await page.goBack();
  await expect(openSheets).toHaveCount(0);

  await page.getByRole('tab', { name: 'Explore', exact: true }).click();
  await page.getByText('Sunset Lounge').first().click();
  await button('Minimize or Exit Room').click();
  await page.goBack();
  await expect(openSheets).toHaveCount(0);
  // Back has closed the sheet, and the unchanged address shows that the room was not left with it.
  await expectScreen(page, lounge);
  // An open sheet stops only the browser from going back, not the application itself.
  await button('Minimize or Exit Room').click();
  await button('Disconnect audio and exit room').click();
  await expectScreen(page, '/');
  await expect(homeTab(page)).toBeVisible();
});
