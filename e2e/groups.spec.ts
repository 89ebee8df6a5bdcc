// The inbox and its groups.
import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/** The tab bar has a "Messages" tab, too. A count may follow the name. */
const folder = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}(, \\d+)?$`) }).first();

test('a group can be created, renamed, used for chatting, and left', async ({ page, browser, world }) => {
  // The group appears in an open inbox without a reload.
  const meera = await openPageAs(browser, world, 'meera', '/messages');
  await folder(meera, 'Groups').click();
  await openAs(page, 'parth', '/messages/new-group');
  await page.getByLabel('Group Name').fill('Night Owls');
  await page.getByRole('checkbox', { name: 'Meera' }).click();
  // Parth counts as a member himself, along with Meera.
  await press(page, 'Create Group (2 members)');
  await press(page, 'Chat info');
  await press(page, 'Edit group name');
  await page.getByLabel('Group Name').fill('Early Birds');
  await press(page, 'Save');
  await press(page, 'OK');
  await press(page, 'Close');
  await page.getByPlaceholder('Type a message...').fill('Good morning');
  await press(page, 'Send message');

  // Only the start of the name is fixed, because the latest message follows the group's name in
  // the label of a row.
  await meera.getByRole('button', { name: /^Early Birds/ }).click();
  // The test ID restricts the search to messages in the chat, as the inbox can show the same words
  // in its preview.
  await expect(meera.getByTestId('message-text').getByText('Good morning')).toBeVisible();
  await press(meera, 'Chat info');
  await press(meera, 'Leave Group');
  await press(meera, 'Leave');
  await folder(meera, 'Groups').click();
  await expect(meera.getByRole('button', { name: /^Early Birds/ })).toBeHidden();
});

test("new messages are visible at the top of a long inbox, and a new chat shows the other user's name", async ({
  page,
  world,
}) => {
  const { people } = await idsOf(world);
  await openAs(page, 'parth', '/messages');
  // A row's label ends with its latest message, as in "Neil Kapoor, Hello Neil", so the pattern
  // finds the sender's row without knowing the name displayed.
  const rowOf = (words: string) => page.getByRole('button', { name: new RegExp(`, ${words}$`) });
  // The messages are sent through the API while the inbox stays open. The second sender has to
  // rise above the first, without a reload or scrolling.
  for (const who of ['lalita', 'deepak.c']) {
    await callAs(world, who, 'POST', '/messages', {
      receiverId: people.parth,
      type: 'text',
      content: `I am ${who}`,
    });
    // A ratio of 1 demands the whole row, not just an edge of it.
    await expect(rowOf(`I am ${who}`)).toBeInViewport({ ratio: 1 });
  }
  // Opens the chat by Neil's ID alone, so the name in the inbox cannot come from a row that was
  // clicked before.
  await page.goto(`/messages/dm/${people.neil}`);
  await page.getByPlaceholder('Type a message...').fill('Hello Neil');
  await press(page, 'Send message');
  await press(page, 'Go back');
  await expect(page.getByRole('button', { name: 'Neil Kapoor, Hello Neil' })).toBeInViewport();
});

test('a message request from a stranger can be accepted', async ({ page, world }) => {
  const { people } = await idsOf(world);
  // Sent before the inbox opens, so the request is already waiting in the "Unknown" folder.
  await callAs(world, 'kabir', 'POST', '/messages', {
    receiverId: people.parth,
    type: 'text',
    content: 'Hello!',
  });
  await openAs(page, 'parth', '/messages');
  await folder(page, 'Unknown').click();
  await press(page, 'Accept');
  // This was the only request, so accepting it empties the folder. The chat must then turn up
  // among the ordinary messages instead of disappearing.
  await expect(page.getByText('No message requests')).toBeVisible();
  await folder(page, 'Messages').click();
  await expect(page.getByRole('button', { name: /Hello!$/ })).toBeVisible();
});
