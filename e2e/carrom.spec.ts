import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 100_000 };
test.setTimeout(300_000);

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click(PATIENCE);

const piece = (id: string, x: number, y: number) => ({
  id,
  type: id.startsWith('b') ? 'black' : 'white',
  x,
  y,
  isPocketed: false,
});
/** This disc lies right at a far pocket, so that a light shot is enough. */
const DISC_AT_POCKET = piece('white-1', 0.69, 0.69);
const OTHER_DISC = piece('black-1', 0.2, 0.5);

/** Pulls the striker back and releases it. */
async function flick(page: Page): Promise<void> {
  await expect(page.getByText('Setting up the board…')).toBeHidden(PATIENCE);
  await expect(page.getByText(/^YOUR TURN/)).toBeVisible(PATIENCE);
  const { x, y, width } = (await page.getByLabel('Carrom board').boundingBox())!;
  const [left, top] = [x + width / 2, y + 0.83 * width];
  await page.mouse.move(left, top);
  await page.mouse.down();
  await page.mouse.move(left, top + 0.06 * width, { steps: 3 });
  await page.mouse.up();
}

async function openTable(page: Page, path: string): Promise<void> {
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText(/1\/2 JOINED/)).toBeVisible(PATIENCE);
}

/** Returns a function that replaces the pieces on Asha's board, and gives her the turn. */
async function pieceSetterFor(world: World) {
  const { match } = await callAs(world, 'asha', 'GET', '/games/table/active');
  return (...pieces: object[]) =>
    world.post('/shots', { match: match._id, state: { pieces, currentTurnIndex: 0 } });
}

test('two players finish a game of Carrom, although one loses the connection during a shot', async ({
  page,
  browser,
  world,
}) => {
  const { rooms } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=carrom`;
  await openTable(page, path);
  const other = await openPageAs(browser, world, 'ravi', path);
  await press(other, /JOIN TABLE/);
  await press(page, 'START GAME');
  await expect(other.getByLabel('Carrom board')).toBeVisible(PATIENCE);

  const setPieces = await pieceSetterFor(world);
  await setPieces(DISC_AT_POCKET, OTHER_DISC);
  await flick(page);
  await world.post('/close', { user: 'ravi', code: 4000 });
  await expect(page.getByText('1 pts')).toBeVisible();
  await expect(other.getByText('1 pts')).toBeVisible(PATIENCE);

  await setPieces(DISC_AT_POCKET);
  await flick(page);
  await expect(page.getByText('YOU WON!')).toBeVisible(PATIENCE);
  await expect(page.getByText('All coins pocketed · highest score wins')).toBeVisible();
  await expect(page.getByText('+9,500')).toBeVisible();
  await expect(other.getByText('YOU LOST')).toBeVisible(PATIENCE);
});

test('a bot takes its turns, and the game ends with the last disc', async ({ page, world }) => {
  const { rooms } = await idsOf(world);
  await openTable(page, `/room/${rooms['Sunset Lounge']}?autoGame=carrom`);
  await press(page, 'ADD BOT');
  await press(page, 'START GAME');
  const setPieces = await pieceSetterFor(world);
  await setPieces(
    OTHER_DISC,
    piece('white-2', 0.6, 0.3),
    piece('white-3', 0.3, 0.45),
    piece('black-2', 0.45, 0.5),
  );
  await flick(page);
  await expect(page.getByText(/IS AIMING…$/)).toBeVisible(PATIENCE);
  // The text of the board while a shot is played.
  await expect(page.getByText('…', { exact: true })).toBeVisible(PATIENCE);
  await setPieces(DISC_AT_POCKET);
  await flick(page);
  await expect(page.getByText('YOU WON!')).toBeVisible(PATIENCE);
  await press(page, 'New Table');
  await expect(page.getByText('CREATE CARROM MATCH')).toBeVisible();
});
