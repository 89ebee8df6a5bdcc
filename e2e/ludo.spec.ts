import type { Page } from '@playwright/test';
import { another, callAs, goldOf, home, idsOf } from './support/rooms';
import { expect, openAs, test } from './support/test';

/** A room takes a while to settle, with another browser busy beside it. */
const PATIENCE = { timeout: 60_000 };
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click(PATIENCE);
/** A turn, and a little more. */
const TURN_MS = 15_500;
/** A pawn that may move never stands still. */
const move = (page: Page, pawn: number) =>
  page.getByRole('button', { name: `Move token ${pawn}` }).click({ force: true, timeout: 10_000 });
const dice = (page: Page) => page.getByRole('button', { name: 'Roll dice' });

test('two people play Ludo to its end; one comes back in the middle, and nobody waits for who lets a turn pass', async ({
  page,
  browser,
  world,
}) => {
  const { rooms, people } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=ludo`;
  const [asha, ravi] = [people.asha!, people.ravi!];
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText('WAITING FOR PLAYERS (1/2 JOINED)')).toBeVisible();

  // Ravi is in the same room, and is shown the way to the open table.
  const other = await another(browser, world, 'ravi', path);
  await press(other, /Open Table Waiting!.*5,000/);
  await press(other, 'JOIN TABLE (5,000 GOLD)');
  await press(page, 'START GAME');
  const { activeMatch } = await callAs(world, 'asha', 'GET', '/games/ludo/active');
  const match = activeMatch._id;
  const lay = (rolls: number[], tokens?: Record<string, number[]>) =>
    world.post('/ludo', { match, dice: rolls, tokens });
  /** Lays the table and plays Asha's turn. A browser so slow that the turn runs out begins again. */
  const play = (rolls: number[], tokens: Record<string, number[]>, pawn: number, seen: string) =>
    expect(async () => {
      await lay(rolls, tokens);
      const now = await callAs(world, 'asha', 'GET', `/games/ludo/${match}`);
      if (now.currentTurnUserId === ravi) await world.post('/clock', { advanceMs: TURN_MS });
      const back = page.getByText(/TAP TO TAKE CONTROL/);
      if (await back.isVisible()) await back.click();
      await dice(page).click({ timeout: 10_000 });
      await move(page, pawn);
      await expect(page.getByText(seen)).toBeVisible({ timeout: 8_000 });
    }).toPass({ timeout: 120_000 });

  // A capture: Ravi's pawn is sent home, and Asha rolls once more.
  await play([2, 1], { [asha]: [5, 200, 200, 103], [ravi]: [7, -1, -1, -1] }, 1, 'TAP TO ROLL!');
  await expect(other.getByText("Asha's Turn", { exact: true })).toBeVisible();

  // He takes it with humour: a slipper flies, for a price.
  const gold = await goldOf(world, 'ravi');
  const slipper = page.getByText('🩴').first().waitFor(PATIENCE);
  await press(other, 'Throw an emote at Asha');
  await press(other, 'Slipper, 1000 Gold');
  await slipper;
  expect(await goldOf(world, 'ravi')).toBe(gold - 1_000);

  // She lets the time pass: the server plays, until she takes over again.
  await world.post('/clock', { advanceMs: TURN_MS });
  await press(page, /TAP TO TAKE CONTROL/);
  await expect(page.getByText(/TAP TO TAKE CONTROL/)).toBeHidden();

  // Ravi's phone has lost everything, and finds the table again.
  await other.goto(path);
  await expect(other.getByText(/LUDO LOBBY/)).toBeVisible(PATIENCE);

  // Two steps before the end. Ravi's turn runs out, if it is his.
  await play(Array(9).fill(2), { [asha]: [200, 200, 200, 103], [ravi]: [10, -1, -1, -1] }, 4, '🎉 YOU WON!');
  await expect(page.getByText('+9,500 Gold', { exact: true })).toBeVisible();
  await expect(other.getByText('Better luck next time!')).toBeVisible();
});

test('somebody alone plays against a robot, which takes its turns', async ({ page, world }) => {
  const { rooms, people } = await idsOf(world);
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}?autoGame=ludo`);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await press(page, 'ADD BOT');
  await press(page, 'START GAME');
  await expect(dice(page)).toBeVisible(PATIENCE);
  const { activeMatch } = await callAs(world, 'asha', 'GET', '/games/ludo/active');
  const [match, robot] = [activeMatch._id, activeMatch.players[1].userId];

  // Nothing moves without a six: the turn goes to the robot, which comes out with one, and goes on.
  await world.post('/ludo', { match, dice: [3, 6, 2] });
  await dice(page).click();
  await expect
    .poll(
      async () => (await callAs(world, 'asha', 'GET', `/games/ludo/${match}`)).players[1].tokens,
      PATIENCE,
    )
    .toContain(28);
  await expect(page.getByText('TAP TO ROLL!')).toBeVisible();

  const tokens = { [people.asha!]: [200, 200, 200, 103], [robot]: [-1, -1, -1, -1] };
  await world.post('/ludo', { match, dice: [2], tokens });
  await dice(page).click();
  await move(page, 4);
  await expect(page.getByText('🎉 YOU WON!')).toBeVisible();
  await expect(page.getByText('Practice match vs bots: no gold was staked or won')).toBeVisible();
});

test('a table whose answer was lost is paid once and shown; who leaves it without a network has left once it is back', async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}?autoGame=ludo`);
  const gold = await goldOf(world, 'asha');
  const create = page.getByRole('button', { name: /CREATE LOBBY/ });
  await create.waitFor(PATIENCE);
  await world.post('/answers', { method: 'POST', path: '/games/ludo/create', lost: true });
  await create.click();
  await expect(page.getByText('WAITING FOR PLAYERS (1/4 JOINED)')).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(gold - 5_000);

  await page.context().setOffline(true);
  await press(page, 'Leave');
  await expect(page.getByRole('button', { name: 'Leave', disabled: true })).toBeVisible();
  await page.context().setOffline(false);
  await expect(create).toBeVisible();
  expect(await goldOf(world, 'asha')).toBe(gold);
});

test('outside the rooms a friend is called by a tap, and who was away learns that they have won', async ({
  page,
  browser,
  world,
}) => {
  await openAs(page, 'asha', '/ludo');
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  const other = await another(browser, world, 'ravi');
  await home(other).waitFor(PATIENCE);
  await press(page, 'INVITE');
  await press(page, 'Invite Ravi');
  // It stays for four seconds: long enough for people, not for a busy browser that waits until nothing moves.
  await other.getByRole('button', { name: /Asha invites you to play/ }).dispatchEvent('click', {}, PATIENCE);
  await press(other, /^JOIN TABLE/);
  const close = page.getByRole('button', { name: 'Close', exact: true });
  await close.last().click();
  await press(page, 'START GAME');
  await expect(other.getByText("Asha's Turn", { exact: true })).toBeVisible(PATIENCE);

  // Her phone loses everything; he gives up meanwhile.
  await page.goto('about:blank');
  await press(other, 'LEAVE');
  await press(other, 'Forfeit');
  await expect(other.getByRole('button', { name: /CREATE LOBBY/ })).toBeVisible();
  await page.goto(`${world.origin}/ludo`);
  await expect(page.getByText('🎉 YOU WON!')).toBeVisible(PATIENCE);
  await close.click();
  await expect(home(page)).toBeVisible(PATIENCE);
});
