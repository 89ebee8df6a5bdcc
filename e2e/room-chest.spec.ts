import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const PATIENCE = { timeout: 30_000 };
const MINUTE = 60_000;

test('the chest fills while five users sit, opens, and pays those who stayed', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(180_000);
  const { rooms } = await idsOf(world);
  const room = `/rooms/${rooms['Sunset Lounge']}`;
  const path = `/room/${rooms['Sunset Lounge']}`;
  await openAs(page, 'asha', path);
  const ravi = await openPageAs(browser, world, 'ravi', path);
  for (const phone of [page, ravi])
    await phone.getByRole('button', { name: 'Super Room Chest' }).first().waitFor(PATIENCE);

  await page.getByRole('button', { name: 'Super Room Chest' }).first().click();
  await expect(page.getByText('4/5 seated')).toBeVisible(PATIENCE);
  await expect(page.getByText('Paused (<5 seated)')).toBeVisible();
  await callAs(world, 'ravi', 'POST', `${room}/seats/6/take`);
  await expect(page.getByText('5/5 seated')).toBeVisible(PATIENCE);
  await expect(page.getByText(/^4:\d\d$/).first()).toBeVisible();
  await page.getByRole('button', { name: 'Close', exact: true }).click();

  const before = await goldOf(world, 'ravi');
  await world.post('/clock', { advanceMs: 5 * MINUTE });
  await Promise.all([
    expect(page.getByText('Room Owner Chest Reward!')).toBeVisible(PATIENCE),
    expect(ravi.getByText('Chest Reward!', { exact: true })).toBeVisible(PATIENCE),
  ]);
  const won = (await goldOf(world, 'ravi')) - before;
  expect(won).toBeGreaterThanOrEqual(2_000);
  expect(won).toBeLessThanOrEqual(5_000);

  // The reward closes by itself, and the next chest has begun.
  await expect(page.getByText('Room Owner Chest Reward!')).toBeHidden(PATIENCE);
  await page.getByRole('button', { name: 'Super Room Chest' }).first().click();
  await expect(page.getByText('25K Gold', { exact: true })).toBeVisible(PATIENCE);
  await expect(page.getByText('1/10', { exact: true })).toBeVisible();
});
