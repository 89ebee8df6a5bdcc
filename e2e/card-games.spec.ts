import type { Browser, Page } from '@playwright/test';
import { idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/** A room takes a while to load while a second browser is busy. */
const PATIENCE = { timeout: 60_000 };
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click(PATIENCE);

/** Asha opens a table for two, and Ravi joins it. Returns Ravi's page. */
async function startGame(page: Page, browser: Browser, world: World, game: string): Promise<Page> {
  const { rooms } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}?autoGame=${game}`;
  await openAs(page, 'asha', path);
  await page.getByRole('radio', { name: '2 PLAYERS' }).click(PATIENCE);
  await press(page, /CREATE LOBBY/);
  await expect(page.getByText(/1\/2 JOINED/)).toBeVisible(PATIENCE);
  const other = await openPageAs(browser, world, 'ravi', path);
  await press(other, /^JOIN/);
  await press(page, 'START GAME');
  return other;
}

test('a Viru card appears on both phones, and a player who leaves loses', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const other = await startGame(page, browser, world, 'viru');

  // A player without a matching number draws a card, and the turn passes. The first card is played by touch,
  // the second by keyboard.
  for (let turn = 0, played = 0; turn < 12 && played < 2; turn++) {
    const player = turn % 2 ? other : page;
    await expect(player.getByText(/YOUR TURN|TAP THE DECK/)).toBeVisible(PATIENCE);
    const card = player
      .getByRole('button', { name: /^(Red|Blue|Green|Yellow) \d$/, disabled: false })
      .first();
    if ((await card.count()) === 0) {
      await press(player, 'Draw a card');
      continue;
    }
    const name = await card.getAttribute('aria-label');
    const discarded = (phone: Page) => phone.getByLabel(`Discard pile: ${name}`);
    // Touches go to the hand as a whole, because its cards overlap. A busy browser may take a tap for a long
    // press.
    await expect(async () => {
      if ((await discarded(player).count()) > 0) return;
      if (played > 0) await card.press('Enter', { timeout: 5_000 });
      else await card.click({ force: true, position: { x: 14, y: 60 }, timeout: 5_000 });
      await expect(discarded(player)).toBeVisible({ timeout: 3_000 });
    }).toPass(PATIENCE);
    await expect(discarded(player === page ? other : page)).toBeVisible(PATIENCE);
    played++;
  }

  await press(other, 'LEAVE');
  await press(other, 'Forfeit');
  await expect(page.getByText('YOU WON!')).toBeVisible(PATIENCE);
  await expect(page.getByText('+9,500')).toBeVisible();
  await expect(other.getByRole('button', { name: /CREATE LOBBY/ })).toBeVisible(PATIENCE);
});

test('a hand of Teen Patti is played to its showdown, and cards stay hidden until then', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const other = await startGame(page, browser, world, 'teen-patti');

  await press(other, 'SEE CARDS');
  await expect(other.getByLabel(/ of (spades|hearts|clubs|diamonds)$/)).toHaveCount(3, PATIENCE);
  await expect(page.getByLabel('Card face down')).toHaveCount(6, PATIENCE);

  await press(other, /CHAAL/);
  await press(page, /CHAAL/);
  await press(other, /SHOW/);
  for (const phone of [page, other]) await expect(phone.getByText('POT WON')).toBeVisible(PATIENCE);
  await press(page, 'Play Again');
  await expect(page.getByRole('button', { name: /CREATE LOBBY/ })).toBeVisible(PATIENCE);
});
