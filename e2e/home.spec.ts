/*
 * Tests the home screen and the ways that lead from it into a room, including rooms that are full,
 * locked, closed or forbidden to the user. `arrive` opens the app and waits for a known card, so
 * that the next steps act on a loaded list, and `expectInRoom` confirms that an entry succeeded.
 * Where the user must already be in a room, `enterAndMinimizeRoom` puts them into Antakshari Adda
 * first. Failing requests and expired sessions are arranged on the server before the page sends
 * the requests concerned.
 */
import type { Page } from '@playwright/test';
import { callAs, idsOf } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/**
 * The label of a card ends with a number. Requiring it keeps the pattern from matching the bubble
 * "Return to Antakshari Adda", which contains a room's name too.
 */
const card = (page: Page, room: string) => page.getByRole('button', { name: new RegExp(`${room}.* \\d+$`) });

/**
 * The name alone would prove little, since the home screen shows it as well, so the button for
 * writing a message is checked first.
 */
async function expectInRoom(page: Page, room: string) {
  await expect(page.getByRole('button', { name: 'Write a message' })).toBeVisible();
  // The name can occur several times, also in hidden elements, so only visible ones count and the
  // first is enough.
  await expect(page.getByText(room, { exact: true }).filter({ visible: true }).first()).toBeVisible();
}

async function arrive(page: Page, name = 'ravi') {
  await openAs(page, name);
  await expect(card(page, 'Sunset Lounge')).toBeVisible();
}

/** Enters a room and minimizes it, so that the user keeps listening. */
async function enterAndMinimizeRoom(page: Page) {
  await card(page, 'Antakshari Adda').click();
  await expectInRoom(page, 'Antakshari Adda');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Minimize room and keep listening' }).click();
  await expect(page.getByRole('button', { name: 'Return to Antakshari Adda' })).toBeVisible();
}

test('the bubble of a minimized room stays where it is dragged, and a click on it opens the room', async ({
  page,
}) => {
  await arrive(page);
  await enterAndMinimizeRoom(page);
  const bubble = page.getByRole('button', { name: 'Return to Antakshari Adda' });
  // boundingBox gives null for an invisible element, but the bubble has just been seen by
  // `enterAndMinimizeRoom`.
  const { x, y } = (await bubble.boundingBox())!;
  await page.mouse.move(x + 30, y + 30);
  await page.mouse.down();
  // The steps send moves in between, as a hand would, instead of one jump to the end.
  await page.mouse.move(x + 20, y + 20, { steps: 5 });
  await page.mouse.move(x - 170, y - 270, { steps: 5 });
  await page.mouse.up();
  // The pointer travels 200 pixels to the left, from x + 30 to x - 170. Asking for more than 150
  // leaves some tolerance, and polling allows for a bubble that is still moving.
  await expect.poll(async () => (await bubble.boundingBox())?.x).toBeLessThan(x - 150);
  await bubble.click();
  await expectInRoom(page, 'Antakshari Adda');
});

test('the home screen lists rooms, filters them by category, and opens a room from its card', async ({
  page,
}) => {
  await arrive(page);
  // The card has to be seen before filtering, or its absence afterwards would not show that the
  // filter removed it.
  await expect(card(page, 'Cricket Fever Live')).toBeVisible();
  await page.getByRole('button', { name: 'Music', exact: true }).first().click();
  await expect(card(page, 'Cricket Fever Live')).toBeHidden();
  await card(page, 'Antakshari Adda').click();
  await expectInRoom(page, 'Antakshari Adda');
});

/** Rooms that refuse entry. The message can depend on whether the user is already in another room. */
const refusals = [
  {
    room: 'Closed Curtain',
    fromHome: 'This room has been closed or does not exist.',
    fromAnotherRoom: 'This room has been closed or does not exist.',
    // The card is not expected on the list that opens first, so each entry says how to reach it.
    // The test needs this twice, because loading the home screen again resets the view.
    showCard: (page: Page) => page.getByRole('button', { name: 'Mine Tab' }).click(),
  },
  {
    room: 'Velvet Rope',
    fromHome: "You can't rejoin this room",
    fromAnotherRoom: 'You have been banned from this room.',
    showCard: (page: Page) => page.getByRole('button', { name: 'UAE', exact: true }).click(),
  },
];

// Each room gets a test of its own, which tries the entry first from the home screen and then with
// another room minimized.
for (const { room, fromHome, fromAnotherRoom, showCard } of refusals) {
  test(`${room} refuses entry, and the user stays in the room they were in`, async ({ page }) => {
    await arrive(page);
    await showCard(page);
    await card(page, room).click();
    await expect(page.getByText(fromHome)).toBeVisible();
    await page.getByRole('button', { name: 'Go back' }).click();

    // Starts again from a fresh home screen, where the card of Antakshari Adda is listed.
    await page.goto('/');
    await enterAndMinimizeRoom(page);
    await showCard(page);
    await card(page, room).click();
    await expect(page.getByText(fromAnotherRoom)).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    // The bubble is still there, so the refused entry has not cost the user the room they were in.
    await expect(page.getByRole('button', { name: 'Return to Antakshari Adda' })).toBeVisible();
  });
}

test('a full room says that it is full', async ({ page, world }) => {
  const { rooms } = await idsOf(world);
  // The refusal holds for up to twenty requests, so a client that asks again gets the same answer.
  await world.post('/answers', {
    method: 'GET',
    path: `/rooms/${rooms['Sunset Lounge']}`,
    status: 403,
    body: { code: 'ROOM_FULL', message: 'This room is full.' },
    times: 20,
  });
  await arrive(page);
  await card(page, 'Sunset Lounge').click();
  await expect(page.getByText('This room is full.')).toBeVisible();
});

for (const isInAnotherRoom of [false, true]) {
  test(`a locked room opens with its PIN, ${isInAnotherRoom ? 'from another room' : 'from the home screen'}`, async ({
    page,
  }) => {
    await arrive(page);
    if (isInAnotherRoom) await enterAndMinimizeRoom(page);
    await card(page, 'Locked Den').click();
    const pin = page.getByLabel('4-digit PIN');
    await pin.fill('1111');
    await page.getByRole('button', { name: 'Join', exact: true }).click();
    await expect(page.getByText('Wrong PIN. Try again.')).toBeVisible();
    // fill replaces the wrong digits instead of adding to them.
    await pin.fill('1234');
    await page.getByRole('button', { name: 'Join', exact: true }).click();
    await expectInRoom(page, 'Locked Den');
    // The address must not reveal the PIN to people with whom it is shared.
    expect(page.url()).not.toContain('=1234');
  });
}

test("the user's own room can be entered when the lists around it fail to load", async ({ page, world }) => {
  // Only the list of followed rooms fails, and often enough to outlast a few retries. The button
  // for the user's own room must not depend on it.
  await world.post('/answers', { method: 'GET', path: '/rooms/subscribed', status: 403, times: 9 });
  await arrive(page, 'asha');
  await page.getByRole('button', { name: 'Mine Tab' }).click();
  await expect(page.getByText('Unable to Load')).toBeVisible();
  await page.getByRole('button', { name: 'Enter Room' }).click();
  await expectInRoom(page, 'Sunset Lounge');
});

test('search finds a person by name, who can be followed, and a room by its ID', async ({ page, world }) => {
  const { rooms, people } = await idsOf(world);
  // Makes sure that Ravi does not follow Swati yet, or there might be no "Follow" button to press.
  await callAs(world, 'ravi', 'DELETE', `/follows/${people.swati}`);
  await arrive(page);
  await page.getByRole('button', { name: 'Search', exact: true }).click();
  const field = page.getByPlaceholder('Search by Room ID, User ID or name');
  await field.fill('swati');
  await page.getByText(/found. Tap to see People/).click();
  await page.getByRole('button', { name: 'Follow', exact: true }).first().click();
  await expect(page.getByRole('button', { name: 'Following', exact: true }).first()).toBeVisible();
  // The button can change before the server has stored the follow, so the server is asked until it
  // agrees.
  await expect.poll(() => isFollowing(world, people.swati)).toBe(true);

  // The last six characters of the ID have to be enough to find the room.
  await field.fill(rooms['Sunset Lounge']!.slice(-6));
  await page.getByText(/found. Tap to see Rooms/).click();
  await page.getByRole('button', { name: 'Enter', exact: true }).click();
  await expectInRoom(page, 'Sunset Lounge');
});

/**
 * Asks the server for Ravi's list instead of relying on the screen. If `userId` is undefined,
 * nobody matches and the result is false.
 */
async function isFollowing(world: World, userId?: string): Promise<boolean> {
  const followed: { userId: string }[] = await callAs(world, 'ravi', 'GET', '/follows/following');
  return followed.some((person) => person.userId === userId);
}

test('all requests of a screen share one renewal of an expired session', async ({ page, world }) => {
  await arrive(page);
  const renewals = async () => {
    const { counts } = (await world.get('/requests?path=/auth/refresh')) as {
      counts: Record<string, number>;
    };
    // A request that has not been made yet has no entry, which counts as zero.
    return counts['POST /auth/refresh'] ?? 0;
  };
  const before = await renewals();
  // Otherwise the previous page might send a request after the expiry, and renew the session as well.
  await page.goto('about:blank');
  // Expires the session while no page of the app is open, so that the requests of the next page
  // are the first to notice.
  await world.post('/tokens', { expire: true });
  await page.goto('/');
  await expect(card(page, 'Sunset Lounge')).toBeVisible();
  await page.getByRole('button', { name: 'Mine Tab' }).click();
  await expect(page.getByText('Followed Addas')).toBeVisible();
  // Several lists load with the expired session. More than one renewal would mean that requests
  // renewed it separately, and none that the expiry had no effect.
  expect(await renewals()).toBe(before + 1);
});
