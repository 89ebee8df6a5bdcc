// Campaigns: quests, a race of the top gifters, and rewards for inviting friends.
import type { Page } from '@playwright/test';
import { callAs, goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
/**
 * Groups digits the Indian way, as the page does: 1234567 becomes "12,34,567".
 */
const grouped = (amount: number) => amount.toLocaleString('en-IN');

interface GiftAnswer {
  _id: string;
  coinCost: number;
}

test("gifts in a room complete a quest and count in a race, and the quest's reward is paid once", async ({
  page,
  world,
}) => {
  await world.post('/balances', { user: 'ravi', goldCoins: 9_000_000 });
  const { people, rooms } = await idsOf(world);
  await openAs(page, 'ravi', '/events');
  const quest = page.getByTestId('quest_blue_20');
  // The quest starts just short of its goal, so the gifts sent below can complete it.
  await expect(quest.getByText('18 / 20')).toBeVisible({ timeout: 30_000 });

  const gifts: GiftAnswer[] = await callAs(world, 'ravi', 'GET', '/gifts');
  // Takes the most expensive gift that costs at most 100,000, which keeps the number of pieces
  // small.
  const [mostExpensive] = gifts
    .filter(({ coinCost }) => coinCost <= 100_000)
    .sort((a, b) => b.coinCost - a.coinCost);
  const { _id: giftId, coinCost } = mostExpensive!;
  // Rounds up so that the total never falls short of 1,500,000. At a price of 40,000, 37.5 becomes
  // 38 pieces, or 1,520,000 in all. The total stays below 1,600,000, well within the balance.
  const quantity = Math.ceil(1_500_000 / coinCost);
  const roomId = rooms['Sunset Lounge'];
  for (const name of ['ravi', 'asha']) await callAs(world, name, 'POST', `/rooms/${roomId}/join`, {});
  await callAs(world, 'ravi', 'POST', '/gifts/send', { receiverId: people.asha, giftId, quantity, roomId });

  await page.reload();
  // Taken after the gifts were paid for, so that the difference is the reward alone.
  const before = await goldOf(world, 'ravi');
  await quest.getByRole('button', { name: /^Claim/ }).dblclick();
  await expect(page.getByText('Quest Milestone Completed! 🎉')).toBeVisible();
  await button(page, 'Awesome!').click();
  await expect(quest.getByText('✓ Claimed')).toBeVisible();
  // The double click must pay once. A second payment would make this 160,000.
  expect((await goldOf(world, 'ravi')) - before).toBe(80_000);

  const { events } = (await callAs(world, 'ravi', 'GET', '/events/active')) as {
    events: { id: string; slug: string }[];
  };
  const race = events.find(({ slug }) => slug.startsWith('top-gifter'))!;
  const { boards } = await callAs(world, 'ravi', 'GET', `/events/${race.id}`);
  // At least this much, because the race may have counted earlier gifts. The page is then compared
  // with the server's own score.
  expect(boards.gifter.me.score).toBeGreaterThanOrEqual(quantity * coinCost);
  await page.goto(`/event/${race.id}`);
  await expect(page.getByTestId('own-standing').getByText(grouped(boards.gifter.me.score))).toBeVisible();
});

test('both users are paid when a friend signs up with an invite code', async ({ page, browser, world }) => {
  const asha = await openPageAs(browser, world, 'asha', '/invite');
  const { inviteCode } = await callAs(world, 'asha', 'GET', '/economy/invites');
  await expect(asha.getByText(inviteCode)).toBeVisible({ timeout: 30_000 });
  // Both later checks of asha's gold build on this amount.
  const before = await goldOf(world, 'asha');

  // Completes all steps of Kabir's onboarding but the last.
  await callAs(world, 'kabir', 'POST', '/me/onboarding/complete', { language: 'en' });
  await callAs(world, 'kabir', 'POST', '/me/onboarding/complete', { dateOfBirth: '1998-04-02' });
  const beforeSignUp = await goldOf(world, 'kabir');
  await openAs(page, 'kabir');
  await page.getByRole('radio', { name: 'Male', exact: true }).click();
  await page.getByPlaceholder('Enter your display name').fill('Kabir');
  await page.getByPlaceholder('Enter invite code (optional)').fill(inviteCode);
  await button(page, 'Complete & Enter').click();
  await expect.poll(() => goldOf(world, 'asha')).toBe(before + 750_000);
  // A lower limit, because finishing the onboarding may bring other gold besides the reward for
  // the code.
  expect((await goldOf(world, 'kabir')) - beforeSignUp).toBeGreaterThanOrEqual(50_000);

  await asha.reload();
  await expect(asha.getByText('Kabir', { exact: true })).toBeVisible();
  // Claiming is a separate step after the 750,000 for the sign-up, and is pressed twice in a row.
  await button(asha, 'Claim Neon Ride').dblclick();
  await expect(asha.getByText('Claimed +1,50,000 Gold Coins & Neon Ride!')).toBeVisible();
  // 750,000 for the sign-up and 150,000 for the claim. Paid twice, the claim would bring the sum
  // to 1,050,000.
  expect(await goldOf(world, 'asha')).toBe(before + 900_000);
});
