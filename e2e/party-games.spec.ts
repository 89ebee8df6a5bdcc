import type { Page } from '@playwright/test';
import type { SpyState } from '@/shared/wire/party-games';
import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 90_000 };
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).first().click(PATIENCE);

test('a drawing appears while it is drawn, can be guessed, and the match ends with its results', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const { rooms } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=draw`;
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText(/1\/2 JOINED/)).toBeVisible(PATIENCE);
  const other = await openPageAs(browser, world, 'ravi', path);
  await press(other, /Open Table Waiting!/);
  await press(other, /JOIN TABLE/);
  await press(page, 'START GAME');

  await holdPhase(world, 'word_choice');
  const picker = page.getByText('Pick a secret word for others to guess:');
  await expect(picker).toBeVisible(PATIENCE);
  const { matchId, turn } = await drawingMatchOf(world, 'asha');
  const word = turn.wordChoices[1].word as string;
  await press(page, new RegExp(`^${word}$`, 'i'));
  await holdPhase(world, 'drawing');

  // The other player sees a stroke while the finger is still down.
  const canvas = page.getByLabel('Canvas: draw here');
  const { x, y, width, height } = (await canvas.boundingBox(PATIENCE))!;
  await page.mouse.move(x + width * 0.2, y + height * 0.3);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.7, y + height * 0.6, { steps: 8 });
  await expect(other.getByLabel('Drawing', { exact: true }).locator('path')).toHaveCount(1);
  await page.mouse.up();
  await page.getByRole('radio', { name: 'Fill' }).click();
  await canvas.click({ position: { x: 20, y: height - 20 } });
  await expect(other.getByLabel('Drawing', { exact: true }).locator('path')).toHaveCount(2);

  // Strokes that are drawn while offline are sent later.
  await page.getByRole('radio', { name: 'Brush' }).click();
  await page.context().setOffline(true);
  await page.mouse.move(x + width * 0.2, y + height * 0.8);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.7, y + height * 0.9, { steps: 4 });
  await page.mouse.up();
  await page.context().setOffline(false);
  await expect(other.getByLabel('Drawing', { exact: true }).locator('path')).toHaveCount(3);

  const guessField = other.getByPlaceholder('Type your guess here...');
  const guesses = page.getByLabel('Guesses').getByText('something else');
  // The artist's socket takes a while to reconnect, and misses all guesses until then.
  await expect(async () => {
    await guessField.fill('something else');
    await guessField.press('Enter');
    await expect(guesses.first()).toBeVisible({ timeout: 5_000 });
  }).toPass(PATIENCE);
  await guessField.fill(` ${word.toUpperCase()} `);
  await guessField.press('Enter');
  await holdPhase(world, 'turn_end');
  await expect(page.getByText('The word was:')).toBeVisible();

  // The remaining turns end by themselves.
  await expect
    .poll(async () => {
      await world.post('/clock', { advanceMs: 60_000 });
      return (await callAs(world, 'asha', 'GET', `/api/minigames/draw/${matchId}/state`)).status;
    }, PATIENCE)
    .toBe('finished');
  for (const phone of [page, other]) await expect(phone.getByText('🏆 Match Results')).toBeVisible();

  // Only players who pay take part in the next match.
  const gold = await goldOf(world, 'ravi');
  await press(page, 'Play Again (100 Gold)');
  await expect(page.getByText(/1\/2 JOINED/)).toBeVisible();
  await other.getByRole('button', { name: 'Play Again (100 Gold)' }).waitFor();
  expect(await goldOf(world, 'ravi')).toBe(gold);
  await press(other, 'Play Again (100 Gold)');
  await press(page, 'START GAME');
  await holdPhase(world, 'word_choice');
  await expect(picker).toBeVisible();
  expect(await goldOf(world, 'ravi')).toBe(gold - 100);
  await expect(other.getByText('guessed the word!')).toBeHidden();
});

/**
 * Waits for the start of a phase and sets the clock back, so that the phase does not end while slow browsers
 * work.
 */
async function holdPhase(world: World, phase: string) {
  await expect.poll(async () => (await drawingMatchOf(world, 'asha')).status, PATIENCE).toBe(phase);
  await world.post('/clock', { advanceMs: -180_000 });
}

async function drawingMatchOf(world: World, name: string) {
  const { match } = await callAs(world, name, 'GET', '/games/table/active');
  return callAs(world, name, 'GET', `/api/minigames/draw/${match._id}/state`);
}

test('five play Who Is the Spy to its end, although one leaves and another reloads the page', async ({
  page,
  world,
}) => {
  test.setTimeout(240_000);
  const { rooms, people } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=who-is-the-spy`;
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '5 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText(/1\/5 JOINED/)).toBeVisible(PATIENCE);
  const { match } = await callAs(world, 'asha', 'GET', '/games/table/active');
  const table = `/games/who-is-the-spy/${match._id}`;
  for (const name of ['ravi', 'meera']) await callAs(world, name, 'POST', `${table}/join`);
  await expect(page.getByText(/3\/5 JOINED/)).toBeVisible();
  // Simulated users take the free seats.
  await world.post('/tables', { user: 'asha' });
  await press(page, 'START GAME');
  await press(page, 'I UNDERSTAND (PROCEED)');

  // Asha is the first to speak, and types her clue.
  await press(page, 'Type Clue');
  await page.getByPlaceholder('Type your one-sentence clue...').fill('Everybody has one at home');
  await press(page, "I'M DONE (NEXT PLAYER)");
  await expect(page.getByText('Ravi is speaking... (Listen carefully)')).toBeVisible();
  // If Ravi is the spy, his leaving would end the match. Then he gives his clue, and Meera leaves instead.
  const isSpy = (await callAs(world, 'ravi', 'GET', `${table}/state`)).myRole === 'spy';
  if (isSpy) await callAs(world, 'ravi', 'POST', `${table}/describe`);
  const [leaver, leaverName, other] = isSpy ? ['meera', 'Meera', 'ravi'] : ['ravi', 'Ravi', 'meera'];
  await callAs(world, leaver, 'POST', `${table}/leave`);
  await expect(page.getByText(new RegExp(`^(?!${leaverName}).* is speaking`))).toBeVisible();

  // Asha's page is loaded again. It finds the table, or already the result, because the others do not wait
  // for it.
  await page.goto(path);
  await expect(page.getByText(/^ROUND \d \/ 4$| WIN!$/)).toBeVisible(PATIENCE);
  await expect
    .poll(async () => {
      await world.post('/clock', { advanceMs: 10_000 });
      // A player who misses five votes is out, and with too few players the match is cancelled.
      for (const name of ['asha', other]) await suspectSomebody(world, name, people[name]!, table);
      return (await callAs(world, 'asha', 'GET', `${table}/state`)).status;
    }, PATIENCE)
    .toBe('finished');
  await expect(page.getByText(/^(CIVILIANS|SPIES) WIN!$/)).toBeVisible();
  await expect(page.getByText('SPY', { exact: true })).toHaveCount(1);
  const { players } = await callAs(world, 'asha', 'GET', `${table}/state`);
  const gone = players.find(({ userId }: { userId: string }) => userId === people[leaver]);
  expect(gone.payoutCoins).toBe(0);
});

async function suspectSomebody(world: World, name: string, userId: string, table: string) {
  const state: Required<SpyState> = await callAs(world, name, 'GET', `${table}/state`);
  const living = state.players.filter((player) => !player.isEliminated).map((player) => player.userId);
  if (state.status !== 'vote' || state.myVote || !living.includes(userId)) return;
  const suspects = state.isRevote ? state.revoteCandidateIds : living;
  const targetUserId = suspects.find((id) => id !== userId);
  await callAs(world, name, 'POST', `${table}/vote`, { targetUserId });
}
