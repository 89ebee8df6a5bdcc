// Agencies: applications and invitations, gifts that count towards a host's monthly target, and the target
// sheet.
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { HostTargetStatus } from '@/shared/wire/agency';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

test("a user applies with an agency's code, is approved, and becomes a member", async ({
  page,
  browser,
  world,
}) => {
  // The leader's page is opened before the application is sent and is never reloaded, so the
  // application has to show up on it by itself.
  const ravi = await openPageAs(browser, world, 'ravi', '/agency');
  await tab(ravi, 'Applications').waitFor();
  await openAs(page, 'asha', '/profile');
  await press(page, 'Host Center');
  // The spaces around the code are deliberate: a pasted code must work with them.
  await page.getByPlaceholder('e.g. AG-84920').fill(' AG-84920 ');
  await press(page, 'Submit Host Application');
  await expect(page.getByText(/^Application Sent!/)).toBeVisible();
  await press(page, 'OK');
  await press(page, 'Close');

  await tab(ravi, 'Applications').click();
  const application = ravi.getByRole('button', { name: 'Asha', exact: true });
  await expect(application).toBeVisible();
  // The newest application comes first.
  await ravi.getByRole('button', { name: 'Approve', exact: true }).first().click();
  // Approving asks for confirmation with a button of the same name, hence the limit to the dialog.
  await ravi.getByRole('dialog').getByRole('button', { name: 'Approve', exact: true }).click();
  await expect(ravi.getByText('Host Approved!')).toBeVisible();
  await ravi.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await expect(application).toBeHidden();
  await tab(ravi, 'Members').click();
  // The agency starts with 45 members, and the approved host is the 46th.
  await expect(ravi.getByText('Members (46)')).toBeVisible();
  await expect(ravi.getByRole('button', { name: 'Remove Asha', exact: true })).toBeVisible();

  await press(page, 'Host Center');
  await expect(page.getByText('Signed Host Member ✨')).toBeVisible();
  await expect(page.getByText('Raagini Live', { exact: true })).toBeVisible();
});

test('an invitation to an agency can be accepted in the notifications', async ({ page, browser, world }) => {
  const ravi = await openPageAs(browser, world, 'ravi', '/agency');
  await press(ravi, 'Invite Member');
  // Part of a name is enough for the search. The result is then picked by its full name.
  await ravi.getByPlaceholder('Search by name or ID...').fill('Imran K');
  await press(ravi, 'Imran Khan');
  await expect(ravi.getByText('Invite sent')).toBeVisible();

  await openAs(page, 'imran_k', '/notifications');
  await page.getByText('Raagini Live would like to have you as a host.').click();
  await expect(page.getByText('Join Raagini Live?')).toBeVisible();
  await press(page, 'Join');
  await expect(page).toHaveURL(/\/agency$/);
  await expect(page.getByText('Members (46)')).toBeVisible();
  // Only those who run the agency see applications. The check comes after the member count,
  // because a tab also counts as hidden while the page is still loading.
  await expect(tab(page, 'Applications')).toBeHidden();
});

test('gifts count towards the monthly target, and the leader can download the target sheet', async ({
  page,
  world,
}) => {
  // Asks the server for the sum counted so far. The test relies on ravi having a target with
  // progress.
  const countedGifts = async () =>
    ((await callAs(world, 'ravi', 'GET', '/agencies/target/status')) as HostTargetStatus).progress!
      .giftValueSc;
  // Gifts may have been counted before the test, so the expected figure builds on this one.
  const before = await countedGifts();
  const { people, rooms } = await idsOf(world);
  const roomId = rooms['Sunset Lounge'];
  // Exactly the price of the gifts below: 3,000 pieces at 10,000 each.
  await world.post('/balances', { user: 'asha', superCoins: 30_000_000 });
  // Sender and receiver both enter the room before the gift is sent there.
  for (const name of ['asha', 'ravi']) await callAs(world, name, 'POST', `/rooms/${roomId}/join`, {});
  const gifts = await callAs(world, 'asha', 'GET', '/gifts?currency=super_coin');
  // Chosen by its price, so that the total is known whatever the gift is called.
  const phoenix = gifts.find(({ superCoinCost }: { superCoinCost: number }) => superCoinCost === 10_000);
  const sending = { roomId, receiverId: people.ravi, giftId: phoenix._id, quantity: 3_000 };
  await callAs(world, 'asha', 'POST', '/gifts/send', sending);

  await openAs(page, 'ravi', '/agency');
  await tab(page, 'Targets').click();
  // The page shows millions, cut to one decimal and not rounded. With 1,270,000 counted before,
  // the sum is 31,270,000: divided by 100,000 and cut, that is 312, shown as "31.2M SC". A whole
  // number has no decimal: 31,000,000 gives "31M SC".
  await expect(
    page.getByText(`${Math.floor((before + 30_000_000) / 100_000) / 10}M SC`, { exact: true }),
  ).toBeVisible();

  await tab(page, 'Sheet').click();
  // Starts to listen before the press and is awaited after it. Otherwise a quick download could be
  // missed.
  const download = page.waitForEvent('download');
  await press(page, 'Download target sheet');
  const file = await download;
  expect(file.suggestedFilename()).toMatch(/^agency_target_sheet_\w+\.png$/);
  // The picture's width, from the header of the PNG.
  expect(readFileSync(await file.path()).readUInt32BE(16)).toBe(750);
});
