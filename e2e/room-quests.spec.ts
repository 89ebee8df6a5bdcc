// Rewards in rooms: the daily tasks and their lamp, the first steps of a new owner, and the weekly target.
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf } from './support/rooms';
import { expect, openAs, test } from './support/test';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Presses twice before the screen can update. */
const pressTwice = async (page: Page, name: string) =>
  button(page, name).evaluate((pressed: HTMLElement) => {
    pressed.click();
    pressed.click();
  });

test('the last daily task and the lamp are paid once', async ({ page, world }) => {
  const lounge = (await idsOf(world)).rooms['Sunset Lounge'];
  const before = await goldOf(world, 'ravi');
  await openAs(page, 'ravi', `/room/${lounge}`);
  const tasks = button(page, 'Room Tasks Shortcut');
  await tasks.click();
  await expect(page.getByText('can be opened after completing the tasks (12/13)')).toBeVisible();
  await button(page, 'Go finish: Send 20 messages in rooms').click();
  await expect(page.getByText('Daily Room Tasks')).toHaveCount(0);
  await callAs(world, 'ravi', 'POST', `/rooms/${lounge}/chat`, { text: 'Good evening!' });

  await tasks.click();
  await button(page, 'Claim: Send 20 messages in rooms').waitFor();
  await pressTwice(page, 'Claim: Send 20 messages in rooms');
  await expect(page.getByText('+2,000 Coins')).toBeVisible();
  await button(page, 'Receive').click();
  await pressTwice(page, "Open Derized's Lamp (+15,000)");
  await expect(page.getByText("Derized's Lamp Unlocked!")).toBeVisible();
  await button(page, 'Receive').click();
  await expect(page.getByText("Derized's Lamp Claimed (+15,000)")).toBeVisible();
  await expect(page.getByText('Claim Failed')).toHaveCount(0);
  expect(await goldOf(world, 'ravi')).toBe(before + 2_000 + 15_000);
});

test('an owner claims the reward of a first step, and chooses a partner for the week', async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  const before = await goldOf(world, 'asha');
  await openAs(page, 'asha', `/room/${rooms['Sunset Lounge']}`);
  await button(page, 'Newbie Tasks Shortcut').click();
  await button(page, 'Claim: Name your room').waitFor();
  await pressTwice(page, 'Claim: Name your room');
  await expect(page.getByText('Setup Quest Completed!')).toBeVisible();
  await button(page, 'Receive').click();
  await expect(button(page, 'Claim: Name your room')).toHaveCount(0);
  expect(await goldOf(world, 'asha')).toBe(before + 5_000);
  await button(page, 'Back').click();

  await button(page, 'Weekly Target Shortcut').click();
  await button(page, 'Add Partner').click();
  await page.getByPlaceholder('Search friends by name or ID...').fill('meera');
  await button(page, 'Add Meera').click();
  await expect(page.getByText('Partner Added')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('1 / 2 slots filled')).toBeVisible();
  await button(page, 'Remove Meera').click();
  await button(page, 'Remove').click();
  await expect(page.getByText('Partner Removed', { exact: true })).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('0 / 2 slots filled')).toBeVisible();
});
