import type { Page } from '@playwright/test';
import type { PoolState } from '@/shared/wire/table-games';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 100_000 };
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click(PATIENCE);
const myTurn = (page: Page) => page.getByText('YOUR TURN · AIM, THEN PULL THE POWER DOWN');

/** Pulls the power meter down by this share of its length, and releases it. */
async function shoot(page: Page, share: number) {
  await expect(myTurn(page)).toBeVisible(PATIENCE);
  await expect(page.getByText('Setting up the table…')).toBeHidden(PATIENCE);
  const meter = (await page.getByLabel('Shot power').boundingBox())!;
  const [x, top, length] = [meter.x + meter.width / 2, meter.y + 16, meter.height - 32];
  await page.mouse.move(x, top);
  await page.mouse.down();
  await page.mouse.move(x, top + length * share, { steps: 4 });
  await page.mouse.up();
}

/**
 * Returns a function that places these balls on the table and pockets all others. Asha, who plays the solids, has the
 * turn.
 */
async function ballSetterFor(world: World) {
  const { people } = await idsOf(world);
  const { match } = await callAs(world, 'asha', 'GET', '/games/table/active');
  const { state } = (await callAs(world, 'asha', 'GET', `/games/pool/${match._id}`)) as { state: PoolState };
  return (places: Record<string, [x: number, y: number]>) =>
    world.post('/shots', {
      match: match._id,
      state: {
        phase: 'play',
        ballInHand: false,
        currentTurnIndex: state.players.findIndex(({ userId }) => userId === people.asha),
        players: state.players.map(({ userId }) => ({
          userId,
          group: userId === people.asha ? 'solids' : 'stripes',
        })),
        balls: state.balls.map((ball) => {
          const [x, y] = places[ball.id] ?? [ball.x, ball.y];
          return { ...ball, x, y, isPocketed: !places[ball.id] };
        }),
      },
    });
}

/** Only the eight-ball is left, in front of a pocket. */
const LAST_BALL: Record<string, [number, number]> = { cue: [1.27, 0.62], 8: [1.27, 0.28] };

test('an invited friend plays pool to its end, although he loses the connection during a shot', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(300_000);
  const { rooms } = await idsOf(world);
  const room = `/room/${rooms['Sunset Lounge']}`;
  const other = await openPageAs(browser, world, 'ravi', room);
  await expect(other.getByText('joined the room')).toBeVisible(PATIENCE);
  await openAs(page, 'asha', `${room}?autoGame=pool`);
  await press(page, /CREATE LOBBY/);
  await press(page, 'INVITE');
  await press(page, 'Invite Ravi');
  await press(other, 'Accept & Join');
  await press(other, /JOIN TABLE/);
  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  await press(page, 'START GAME');
  await expect(page.getByText(/POOL CASUAL/)).toBeVisible(PATIENCE);

  const setBalls = await ballSetterFor(world);

  // The soft shot pots nothing. Ravi is disconnected while the balls run, and has the turn when he is back.
  await setBalls({ cue: [0.6, 0.635], 1: [1, 0.635], 8: [2, 0.635], 9: [2.2, 0.635] });
  await shoot(page, 0.3);
  await world.post('/close', { user: 'ravi', code: 1012 });
  await expect(myTurn(other)).toBeVisible(PATIENCE);
  await expect(page.getByText("RAVI'S TURN")).toBeVisible();

  await setBalls(LAST_BALL);
  await shoot(page, 0.6);
  await expect(page.getByText('YOU WON!')).toBeVisible(PATIENCE);
  await expect(page.getByText('+9,500')).toBeVisible();
  await expect(other.getByText('YOU LOST')).toBeVisible(PATIENCE);
});

test('a bot takes its turns, and the game ends with the eight-ball', async ({ page, world }) => {
  test.setTimeout(300_000);
  const { rooms } = await idsOf(world);
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}?autoGame=pool`);
  await press(page, /CREATE LOBBY/);
  await press(page, 'ADD BOT');
  await press(page, 'START GAME');
  await expect(page.getByText(/POOL CASUAL/)).toBeVisible(PATIENCE);
  const setBalls = await ballSetterFor(world);
  /** Asha pots nothing, so the bot has the next turn. */
  const playMiss = async () => {
    await setBalls({
      cue: [0.6, 0.635],
      1: [1, 0.635],
      8: [2, 0.635],
      9: [2.2, 0.9],
      10: [0.4, 0.3],
      11: [1.5, 0.2],
    });
    await shoot(page, 0.3);
    await expect(page.getByText(/IS AIMING…$/)).toBeVisible(PATIENCE);
  };
  await playMiss();
  // If the bot fouls, Asha has the ball in hand.
  await expect(page.getByText(/^(YOUR TURN|BALL IN HAND) · /)).toBeVisible(PATIENCE);

  await playMiss();
  await setBalls(LAST_BALL);
  await shoot(page, 0.6);
  await expect(page.getByText('YOU WON!')).toBeVisible(PATIENCE);
});
