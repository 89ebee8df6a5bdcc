// Helpers for games in which all players share one round.
import type { Page } from '@playwright/test';
import type { RoundSnapshot } from '@/shared/wire/minigames';
import { callAs } from './rooms';
import type { World } from './test';

export const roundOf = (world: World, game: string): Promise<Required<RoundSnapshot>> =>
  callAs(world, 'asha', 'GET', `/games/${game}/round`);

export async function endPhase(world: World, game: string): Promise<void> {
  const { endsAt, serverNow } = await roundOf(world, game);
  await world.post('/clock', { advanceMs: Math.max(0, endsAt - serverNow) + 10 });
}

/** Moves the clock to the start of the next betting phase, so that all of its time is left. */
export async function beginRound(world: World, game: string): Promise<void> {
  do await endPhase(world, game);
  while ((await roundOf(world, game)).phase !== 'betting');
}

/** Stakes on a tile and waits for the response, so that the test does not end the phase before the stake counts. */
export async function stakeOn(page: Page, tile: string | RegExp): Promise<void> {
  const answer = page.waitForResponse(/\/games\/[^/]+\/(bet|spin)$/);
  await page.getByRole('button', { name: tile }).click();
  await (await answer).finished();
}
