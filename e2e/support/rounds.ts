// Games whose rounds are the same for everybody, and how a journey gets through them.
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

/** The next round begins, with all its time to bet. */
export async function beginRound(world: World, game: string): Promise<void> {
  do await endPhase(world, game);
  while ((await roundOf(world, game)).phase !== 'betting');
}

/** Stakes on a tile until the page has its answer: when the phase ends before that, the page says that it was too late. */
export async function stakeOn(page: Page, tile: string | RegExp): Promise<void> {
  const answer = page.waitForResponse(/\/games\/[^/]+\/(bet|spin)$/);
  await page.getByRole('button', { name: tile }).click();
  await (await answer).finished();
}
