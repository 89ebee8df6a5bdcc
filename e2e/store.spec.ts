// Items bought in the store are worn at once, and other users see them.
import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const DAY_MS = 86_400_000;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const frameImage = (page: Page, key: string) => page.locator(`img[src*="${key}"]`).first();

async function openStore(page: Page) {
  await openAs(page, 'asha', '/profile');
  await button(page, 'Store').click();
  return page.getByTestId('store-sheet');
}

test('a frame and a mic wave can be previewed, are bought once, and are worn in the room until they expire', async ({
  page,
  browser,
  world,
}) => {
  await world.post('/balances', { user: 'asha', goldCoins: 200_000 });
  const { people, rooms } = await idsOf(world);
  const store = await openStore(page);
  const closePreview = () => button(page, 'Close').last().click();

  // This frame expired yesterday, and can be bought again.
  await store.getByTestId('store-item-frame_gold_music_notes').click();
  await expect(page.locator('canvas')).toBeVisible();
  // The preview's still picture is gone once the animation plays. The one in the list stays.
  await expect(page.locator('img[src*="frame_gold_music_notes"]')).toHaveCount(1);
  await closePreview();
  await expect(store.getByRole('button', { name: 'Buy for 80,000 Gold (7d)' })).toBeVisible();

  await store.getByTestId('store-item-frame_gold_ring_dice').click();
  await expect(page.getByText('Live preview with continuous animation')).toBeVisible();
  await closePreview();
  await store.getByRole('button', { name: 'Buy for 70,000 Gold (7d)' }).dblclick();
  await expect(page.getByText(/^Unlocked and equipped Lucky Dice for 7 days/)).toBeVisible();
  await button(page, 'Continue').click();
  await expect(store.getByText('1,30,000', { exact: true })).toBeVisible();

  // A wave surrounds the avatar of a user who is speaking.
  await store.getByRole('tab', { name: 'Waves' }).click();
  await store.getByTestId('store-item-neon-pulse').click();
  await expect(page.getByText('🗣️ Speaking Preview')).toBeVisible();
  await closePreview();
  await store.getByRole('button', { name: 'Buy for 1,30,000 Gold (7d)' }).click();
  await expect(page.getByText(/^Unlocked and equipped Neon Pulse Wave/)).toBeVisible();

  const lounge = `/room/${rooms['Sunset Lounge']}`;
  await page.goto(lounge);
  await button(page, 'Owner').click();
  const ravi = await openPageAs(browser, world, 'ravi', lounge);
  // Both checks can take long: worn items appear once the whole catalogue has loaded, and moving the clock by eight days
  // causes many events at once.
  const slow = { timeout: 90_000 };
  await expect(frameImage(ravi, 'frame_gold_ring_dice')).toBeVisible(slow);
  const [ashasRecord] = await callAs(world, 'ravi', 'POST', '/users/batch', { ids: [people.asha] });
  expect(ashasRecord.micWave).toBe('neon-pulse');

  await world.post('/clock', { advanceMs: 8 * DAY_MS });
  await expect(frameImage(ravi, 'frame_gold_ring_dice')).toBeHidden(slow);
});

test('a custom ID can be checked and rented, and is then taken for other users', async ({ page, world }) => {
  await world.post('/balances', { user: 'asha', goldCoins: 100_000 });
  const store = await openStore(page);
  await store.getByRole('tab', { name: 'Custom ID' }).click();
  const field = store.getByLabel('Vanity ID');
  await field.fill('77777');
  await expect(store.getByText('Taken', { exact: true })).toBeVisible();
  await field.fill('40-71-92');
  await expect(store.getByText('Available', { exact: true })).toBeVisible();
  // The backend may ignore the idempotency key of this purchase. It must be paid once all the same.
  await world.post('/keys', { honoured: false });
  await world.post('/answers', { method: 'POST', path: '/store/custom-id/purchase', lost: true });
  // Asha is VIP 3, and pays 20% less.
  await expect(store.getByText('72,000 Gold')).toBeVisible();
  await button(page, 'Buy Vanity ID (7 Days)').dblclick();
  await expect(page.getByText('Your ID is now set to 407192 for 7 days.')).toBeVisible();
  await button(page, 'Continue').click();
  await expect(store.getByText('28,000', { exact: true })).toBeVisible();
  await expect(store.getByLabel('ID 407192')).toBeVisible();
  expect(await callAs(world, 'ravi', 'GET', '/store/custom-id/check?customId=407192')).toMatchObject({
    available: false,
  });

  // Another ID would release the current one, so the store asks first.
  await field.fill('501388');
  await button(page, 'Buy Vanity ID (7 Days)').click();
  await expect(page.getByText('Give up 407192?')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(store.getByLabel('ID 407192')).toBeVisible();
});

test('a theme whose animation is broken shows its still picture', async ({ page }) => {
  const store = await openStore(page);
  await page.route(/galaxy_orbit\.svga/, (route) => route.fulfill({ body: 'no animation' }));
  await store.getByRole('tab', { name: 'Profile Themes' }).click();
  const still = page.locator('img[src*="galaxy_orbit.poster"]');
  await expect(still).toHaveCount(1);
  const broken = page.waitForResponse(/galaxy_orbit\.svga/);
  await store.getByTestId('store-item-theme_animated_galaxy_orbit').click();
  await (await broken).finished();
  // Every theme shows the still picture until it plays. A working animation would have begun by now.
  await page.waitForTimeout(2_000);
  await expect(still).toHaveCount(2);
});
