// What owners do with their room, and what the others see of it.
import type { Browser, Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

const LOUNGE = 'Sunset Lounge';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Serves as proof of having entered: the header button carries the name of the room, so another
 * room or a loading screen does not pass.
 */
const expectRoom = (page: Page, room: string) =>
  button(page, 'Open Room Information').filter({ hasText: room }).waitFor();

/** Opens Asha's room for her, and for Ravi as a listener. */
async function openLoungeForTwo(page: Page, browser: Browser, world: World) {
  const { rooms } = await idsOf(world);
  const path = `/room/${rooms[LOUNGE]}`;
  await openAs(page, 'asha', path);
  await expectRoom(page, LOUNGE);
  const ravi = await openPageAs(browser, world, 'ravi', path);
  await expectRoom(ravi, LOUNGE);
  // Pages and API use different paths for the same room. Both are built from one id, so they
  // cannot drift apart.
  return { ravi, apiPath: `/rooms/${rooms[LOUNGE]}` };
}

test('a new user can open and lock a room, and a friend enters with the PIN', async ({
  page,
  browser,
  world,
}) => {
  await openAs(page, 'ravi', '/room-create');
  const goLive = button(page, 'Go Live');
  // Without a name the room cannot be opened.
  await expect(goLive).toBeDisabled();
  await page.getByPlaceholder('e.g. Late Night Hangout').fill('Ravi ki Mehfil');
  // Impatient users press twice. That must count once.
  await goLive.dblclick();
  await expectRoom(page, 'Ravi ki Mehfil');

  await button(page, 'Room settings').click();
  await button(page, 'Lock room').click();
  // The PIN is typed on the keyboard without clicking the field, so the digits would be lost if it
  // did not have the focus.
  await expect(page.getByLabel('4-digit PIN')).toBeFocused();
  await page.keyboard.type('2468');
  await button(page, 'OK').click();
  await expect(page.getByText('🔒 Locked (4-Digit PIN Required)')).toBeVisible();

  // The new room is not among the ids known in advance, so its id is fetched as its owner.
  const { room } = await callAs(world, 'ravi', 'GET', '/rooms/mine');
  const asha = await openPageAs(browser, world, 'asha', `/room/${room._id}`);
  await asha.getByLabel('4-digit PIN').fill('2468');
  await button(asha, 'Unlock & Join').click();
  await expectRoom(asha, 'Ravi ki Mehfil');
});

test('a user can be made an admin, and loses the room settings when that is undone, even if they are open', async ({
  page,
  browser,
  world,
}) => {
  const { ravi } = await openLoungeForTwo(page, browser, world);
  // Checked before the appointment, so that the button seen later is known to result from it.
  await expect(button(ravi, 'Room settings')).toBeHidden();

  await button(page, 'View room members').click();
  await page.getByRole('tab', { name: /Admins & Subs/ }).click();
  await button(page, 'Appoint').click();
  await page.getByLabel('Search people').fill('ravi');
  // The smallest element that contains Ravi's name and a button, or the spinner that replaces it for a moment.
  const row = page
    .getByText(/^@ravi •/)
    .locator('xpath=ancestor::*[.//*[text()="Appoint" or text()="Remove" or @role="progressbar"]][1]');
  // `row` is searched again on every use. It therefore still finds Ravi after "Appoint" has turned
  // into a spinner and then into "Remove".
  await row.getByRole('button', { name: 'Appoint' }).click();
  await button(ravi, 'Room settings').click();
  const settings = ravi.getByRole('heading', { name: 'Room Management' });
  await expect(settings).toBeVisible();

  await row.getByRole('button', { name: 'Remove' }).click();
  // The panel was open when the role was taken away, so hiding the button that leads to it would
  // not be enough.
  await expect(settings).toBeHidden();
  await expect(button(ravi, 'Room settings')).toBeHidden();
});

test('the owner can invite a listener to a seat from the list of members', async ({
  page,
  browser,
  world,
}) => {
  const { ravi, apiPath } = await openLoungeForTwo(page, browser, world);
  const { people } = await idsOf(world);
  await button(page, 'View room members').click();
  // The smallest element that contains Ravi's name and a single "Invite" button.
  const row = page.locator('xpath=//*[.//*[text()="Ravi"] and count(.//*[text()="📩 Invite"]) = 1]').last();
  // The count of one in `row` excludes containers that hold several people, so the invitation
  // cannot go to somebody else.
  await row.getByRole('button', { name: '📩 Invite' }).click();
  await expect(page.getByText('Seat invitation sent to member!')).toBeVisible();
  await button(ravi, 'Accept and Take Seat').click();
  await expect
    .poll(async () => {
      // Asks the server, because the seat is taken on Ravi's page and saved a little later. A free
      // seat has null as its `userId`.
      const room: { seatsArray: { userId: string | null }[] } = await callAs(world, 'asha', 'GET', apiPath);
      return room.seatsArray.some(({ userId }) => userId === people.ravi);
    })
    .toBe(true);
});

/**
 * A file held in memory, in the form that `setFiles` accepts instead of a path.
 */
const picture = {
  name: 'wall.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAIAAAD91JpzAAAAEklEQVR4nGM44LDAQWEBA4QCACYuBUGKSzcdAAAAAElFTkSuQmCC',
    'base64',
  ),
};

test('everybody in the room sees its theme, and a picture that the owner uploaded', async ({
  page,
  browser,
  world,
}) => {
  const { ravi } = await openLoungeForTwo(page, browser, world);
  await button(page, 'More Room Tools').click();
  await page.getByRole('button', { name: /^Room Theme/ }).click();
  await page.getByRole('radio', { name: 'Holi Colours' }).click();
  // Pressed twice, as an impatient owner would, and the theme must still be applied.
  await button(page, 'Apply to Room ✨').dblclick();
  // Checked on Ravi's page, as the change has to reach the others in the room and not just the
  // owner.
  await expect(ravi.locator('img[src*="holi_colours"]')).toBeVisible();

  await button(page, 'Upload').click();
  // The wait must exist before the click that opens the file dialog.
  const opened = page.waitForEvent('filechooser');
  await button(page, 'Static image').click();
  await (await opened).setFiles(picture);
  await expect(page.getByText('Your room now uses your image as its theme.')).toBeVisible();
  await expect(ravi.locator('img[src*="/m/uploads/"]')).toBeVisible();
  await button(page, 'OK').click();
  await button(page, 'Clear').click();
  // Removing the picture brings back the theme chosen earlier, so an upload must cover that theme
  // without replacing it.
  await expect(ravi.locator('img[src*="holi_colours"]')).toBeVisible();
});

test('two people can chat in private without leaving the room', async ({ page, browser, world }) => {
  const { ravi } = await openLoungeForTwo(page, browser, world);
  const write = async (from: Page, text: string) => {
    await from.getByPlaceholder('Type a message...').fill(text);
    await button(from, 'Send message').last().click();
  };
  await button(page, 'In-Room Messages').click();
  // The name of the button goes on with a preview of the last message, so just its beginning is
  // matched.
  await page.getByRole('button', { name: /^Ravi, / }).click();
  await write(page, 'Between you and me');

  await button(ravi, 'In-Room Messages').click();
  // The full name includes the preview, which proves that Asha's message has arrived before the
  // chat is opened.
  await button(ravi, 'Asha, Between you and me').click();
  await write(ravi, 'Nobody hears us');
  await expect(page.getByText('Nobody hears us', { exact: true })).toBeVisible();

  // Going back closes the chat first, then the list of chats.
  await page.keyboard.press('Escape');
  // The list was beneath the chat all the time, and its preview must already show Ravi's answer.
  await expect(button(page, 'Ravi, Nobody hears us')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Ravi, Nobody hears us')).toBeHidden();
  // Both steps back have been used up by the chat and the list, so the room itself must still be
  // open.
  await expectRoom(page, LOUNGE);
});
