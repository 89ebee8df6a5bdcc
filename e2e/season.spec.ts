// Levels and seasons: rewards are claimed once and can be worn, and every season has its own.
import type { Page } from '@playwright/test';
import type { SeasonAnswer } from '@/shared/wire/season';
import { callAs, goldOf, idsOf, push } from './support/rooms';
import { expect, openAs, test } from './support/test';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

test('the reward of a level can be claimed once, and worn', async ({ page, world }) => {
  const { people } = await idsOf(world);
  const before = await goldOf(world, 'asha');
  await openAs(page, 'asha', '/progression');
  await button(page, 'Claim Lv.10').dblclick();
  await expect(button(page, 'Claim Lv.10')).toBeHidden();
  await expect(button(page, 'Claim Lv.15')).toBeVisible();
  await expect(page.getByText('Claimed', { exact: true })).toHaveCount(2);
  expect((await goldOf(world, 'asha')) - before).toBe(29_600);

  await page.goto('/profile');
  await button(page, 'Backpack').click();
  const backpack = page.getByTestId('backpack-sheet');
  await backpack.getByRole('button', { name: 'Equip Lv.10 Gifter Frame', exact: true }).click();
  await expect
    .poll(async () => {
      const [asha] = await callAs(world, 'ravi', 'POST', '/users/batch', { ids: [people.asha] });
      return asha.avatarFrame;
    })
    .toBe('level_frame_lv10_bronze');
});

test('missions unlock a tier of the season, and the next season has its own rewards', async ({
  page,
  world,
}) => {
  await openAs(page, 'asha', '/season');
  const claim = (tier: number) => button(page, `Claim: tier ${tier}, free`);
  await expect(claim(3)).toBeVisible({ timeout: 30_000 });
  await expect(claim(4)).toBeHidden();

  // The mission is carried out on another screen, and the pass shows it on return.
  const { people } = await idsOf(world);
  const payload = { followerId: people.ravi, followerName: 'Ravi' };
  await push(world, { user: 'asha' }, 'NOTIFICATION_CREATED', { _id: 'n1', category: 'follow', payload });
  await page.getByText('Ravi started following you').click();
  await expect(page).toHaveURL((url) => url.pathname === `/user/${people.ravi}`);
  const follows = (await callAs(world, 'asha', 'GET', '/follows/following')) as { userId: string }[];
  const known = new Set(follows.map(({ userId }) => userId));
  const strangers = Object.values(people).filter((id) => id !== people.asha && !known.has(id));
  for (const id of strangers.slice(0, 2)) await callAs(world, 'asha', 'POST', `/follows/${id}`);
  await page.goBack();
  await expect(claim(4)).toBeVisible({ timeout: 30_000 });
  await claim(4).dblclick();
  await expect(page.getByText('1-Day Rose Gold Ornate Frame', { exact: true })).toHaveCount(2);
  await button(page, 'OK').click();
  await expect(claim(4)).toBeHidden();
  await page.getByRole('tab', { name: 'Season Quests' }).click();
  await expect(page.getByRole('progressbar', { name: 'New Faces' })).toHaveAttribute('aria-valuenow', '100');

  // The page shows the new season without a reload.
  const { season } = (await callAs(world, 'asha', 'GET', '/season/current')) as SeasonAnswer;
  await world.post('/clock', { now: Date.parse(season?.endsAt ?? '') + 3 * 3_600_000 });
  await expect(page.getByRole('heading', { name: 'Season 2: Emerald Monsoon' })).toBeVisible();
  await expect(page.getByText('2,00,000 Gold + 60-Day Monsoon Frame', { exact: true })).toBeVisible();
  await expect(claim(1)).toBeHidden();
});

test('the premium pass is paid once, and grants the rewards reached so far', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', superCoins: 3_999_000 });
  await openAs(page, 'asha', '/season');
  await button(page, 'Unlock Premium Pass').click();
  const buy = page.getByRole('button', { name: /^Unlock for/ });
  await buy.click();
  await expect(page.getByText(/^You need 1,000 more Super Coins/)).toBeVisible();
  await button(page, 'Cancel').click();

  await world.post('/balances', { user: 'asha', superCoins: 8_500_000 });
  await buy.dblclick();
  await expect(page.getByText('You have unlocked the Premium Season Pass!')).toBeVisible();
  await button(page, 'OK').click();
  // Two rewards of the free track, and all three of the premium track.
  await expect(page.getByText('Claimed', { exact: true })).toHaveCount(5);
  const wallet = await callAs(world, 'asha', 'GET', '/me/wallet');
  expect(wallet.superCoins).toBe(4_500_000);
});
