import type { Page } from '@playwright/test';
import axe, { type AxeResults } from 'axe-core';
import { idsOf } from './support/rooms';
import { expect, openAs, test } from './support/test';

/** Each with words that stand on it once it is there. */
const SCREENS: [path: string, words: string | RegExp][] = [
  ['/', 'Sunset Lounge'],
  ['/friends', /Trending/],
  ['/games', 'GAME ARENA'],
  ['/messages', 'Sunset Lounge Crew'],
  ['/profile', 'Wallet & Assets'],
  ['/user/RAVI', /Cricket by day/],
  ['/messages/dm/RAVI', /Five songs and antakshari/],
  ['/moments', /one ghazal too many/],
  ['/notifications', 'Agency invite'],
  ['/store', 'Cricket Champion'],
  ['/wallet', 'Privilege Cards'],
  ['/vip-center', /Patent/],
  ['/svip-center', 'Monthly Recharge EXP'],
  ['/season', /Crystal Palace Frame/],
  ['/events', 'MILESTONES & BADGES'],
  ['/family', 'Families'],
  ['/agency', 'Create your own agency'],
  ['/invite', 'Friend Installs & Binds Code'],
  ['/level', 'Privilege Roadmap'],
  ['/daily-rewards', 'Day 7'],
  ['/settings', 'Trusted Devices'],
  ['/cards', 'Weekly Privilege Card'],
  ['/support', 'Contact the team'],
  ['/room-create', 'Change Photo'],
  ['/ludo', /ENTRY FEE/i],
  ['/room/LOUNGE', 'Ananya Banerjee'],
];

/** One screen's finds hide none of the others'. */
const softly = expect.configure({ soft: true });

// A label tells what a button does. What else stands on it, a count or a badge, is no part of its name.
const OPTIONS = { resultTypes: ['violations'], rules: { 'label-content-name-mismatch': { enabled: false } } };

async function findsOn(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate<AxeResults>(`axe.run(${JSON.stringify(OPTIONS)})`);
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

test('a screen reader finds its way on every main screen', async ({ page, world }) => {
  test.setTimeout(300_000);
  const { people, rooms } = await idsOf(world);
  await openAs(page, 'asha');
  // What fades in is pale for a moment.
  const check = (name: string) => softly.poll(() => findsOn(page), { message: name }).toEqual([]);
  for (const [path, words] of SCREENS) {
    const address = path.replace('RAVI', people.ravi!).replace('LOUNGE', rooms['Sunset Lounge']!);
    await page.goto(address, { waitUntil: 'commit' });
    await expect(page.getByText(words).first()).toBeVisible();
    await check(path);
  }
  await page.getByRole('button', { name: 'Send Gifts' }).click();
  await expect(page.getByRole('dialog', { name: 'Virtual Gift Shop' }).getByText('Red Rose')).toBeVisible();
  await check('gifts');
});
