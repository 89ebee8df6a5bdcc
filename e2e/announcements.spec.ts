/*
 * Pushes events from the server to an open page and checks what appears over its current screen.
 * Gift broadcasts wait for their turn and lead to another room, and a follow notice leads to the
 * follower's profile. The page has to be in place before each push, so the tests first wait for
 * something on it.
 */
import { idsOf, push } from './support/rooms';
import { expect, openAs, test } from './support/test';

test('gifts announced to all rooms are shown one after another, and their button leads to the room of the gift', async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  // Any two rooms will do: the user sits in the first, and the gifts are announced from the
  // second.
  const [[ownName, ownId], [otherName, otherId]] = Object.entries(rooms) as [
    [string, string],
    [string, string],
  ];
  await openAs(page, 'ravi', `/room/${ownId}`);
  await expect(page.getByText(ownName).first()).toBeVisible();

  const announce = (senderName: string) =>
    push(world, { room: ownId }, 'GLOBAL_MEGA_GIFT_BROADCAST', {
      senderName,
      giftName: 'Rose',
      roomTitle: otherName,
      roomId: otherId,
    });
  await announce('Asha');
  await announce('Meera');
  await expect(page.getByText('Asha sent Rose')).toBeVisible();
  await expect(page.getByText('Meera sent Rose')).toBeVisible();
  // Meera's announcement is the one on show now. Following its button must also take it away.
  await page.getByRole('button', { name: 'JOIN »' }).click();
  await expect(page).toHaveURL((url) => url.pathname === `/room/${otherId}`);
  await expect(page.getByText('Meera sent Rose')).toBeHidden();
});

test('a notice shows on top of any screen, and opens what it is about', async ({ page, world }) => {
  const { people } = await idsOf(world);
  await openAs(page, 'ravi', '/settings');
  const payload = { followerId: people.asha, followerName: 'Asha' };
  // Each notice gets an ID of its own, so the second can't pass for a repeat of the first.
  const openFollowNotice = async (_id: string) => {
    await push(world, { user: 'ravi' }, 'NOTIFICATION_CREATED', { _id, category: 'follow', payload });
    await page.getByText('Asha started following you').click();
    await expect(page).toHaveURL((url) => url.pathname === `/user/${people.asha}`);
  };
  await openFollowNotice('n1');

  // An open sheet does not cover the notice.
  await page.goto('/wallet');
  await page.getByRole('button', { name: 'Top Up', exact: true }).click();
  // The sheet must be open before the notice arrives, or the test wouldn't show which of them is
  // on top.
  await page.getByRole('button', { name: 'Maybe later' }).waitFor();
  await openFollowNotice('n2');
});
