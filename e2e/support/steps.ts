// Runs the steps of a test that are written in one line: "/user/{ravi} > Moments (1) > Post options".
import type { Page } from '@playwright/test';
import { idsOf } from './rooms';
import type { World } from './test';

/** The topmost visible element with this label or text. */
export const elementCalled = (page: Page, name: string | RegExp) =>
  page
    .getByLabel(name, { exact: true })
    .or(page.getByText(name, { exact: true }))
    .filter({ visible: true })
    .last();

/** Replaces names of people and rooms by their ids: {ravi}, {Sunset Lounge}. */
export async function withIds(world: World, text: string): Promise<string> {
  const { people, rooms } = await idsOf(world);
  return text.replace(/\{([^{}"]+)\}/g, (_, name: string) => people[name] ?? rooms[name] ?? name);
}

/**
 * Runs the steps in order: opens addresses, fills fields ("Group Name=Night Owls") and presses everything
 * else.
 */
export async function runSteps(page: Page, world: World, steps: string): Promise<void> {
  for (const step of (await withIds(world, steps)).split(' > ').filter(Boolean)) {
    const [name = '', text] = step.split('=');
    if (step.startsWith('/')) await page.goto(step, { waitUntil: 'commit' });
    else if (text) await page.getByLabel(name).or(page.getByPlaceholder(name)).last().fill(text);
    else await elementCalled(page, name).click();
  }
}
