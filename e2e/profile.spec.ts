// Profiles: the user's own tab, couples, closest friends, and avatars.
import type { Page } from '@playwright/test';
import type { ServerMessage } from '@/shared/wire/chat';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

/**
 * A string has to equal the whole accessible name, while a regular expression may match a part of
 * it. Buttons whose name also carries a count are therefore looked up with patterns such as
 * /^Followers/.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });
/**
 * Playwright resolves a relative path against the directory in which the tests are started, not
 * against this file.
 */
const FACE = 'sandbox/cdn/files/avatars/a11.webp';

/** Accepts the latest open request in the chat with `sender`. */
async function accept(world: World, who: string, sender: string, path: string) {
  // The chat is read only once, so the request has to be stored before this is called. The tests
  // make sure of that by waiting for the text that confirms the sending.
  const { people } = await idsOf(world);
  // The route may answer with a bare array, or with an object that holds the list under `items` or
  // `messages`.
  const answer = await callAs(world, who, 'GET', `/messages/${people[sender]}`);
  const messages: ServerMessage[] = Array.isArray(answer) ? answer : (answer.items ?? answer.messages);
  // Requests that were already answered stay in the chat with another status, so only pending ones
  // are considered.
  const open = messages.filter(
    ({ type, requestStatus }) => type === 'cp_request' && requestStatus === 'pending',
  );
  // The newest comes first, because b is compared with a. Comparing as text gives the order in
  // time as long as all dates have the same ISO format. Without an open request, reading `bondId`
  // from undefined throws, and the test ends here instead of confirming nothing.
  const { bondId } = open.sort((a, b) => b.createdAt.localeCompare(a.createdAt))[0]!;
  await callAs(world, who, 'POST', path, { bondId });
}

test('the profile tab shows the balances, and its buttons open their screens', async ({ page, world }) => {
  // The balances are set before the page opens, so its first load already shows them.
  await world.post('/balances', { user: 'asha', goldCoins: 4_321, diamonds: 765 });
  await openAs(page, 'asha', '/profile');
  await expect(page.getByText('4,321', { exact: true })).toBeVisible();
  await expect(page.getByText('765', { exact: true })).toBeVisible();

  await button(page, 'Top Up').click();
  // An offer covers the shop.
  await button(page, 'Maybe later').click();
  await button(page, 'Close').click();
  // Each row holds the button, a text that proves its screen is open, and the name of the button
  // that closes it again. `as const` keeps the rows as tuples, so `name` stays a pattern and the
  // other two stay strings.
  for (const [name, title, close] of [
    [/^Followers/, 'Social Connections', 'Back'],
    [/^Visitors/, 'Visitors from the last 7 days', 'Close'],
  ] as const) {
    await button(page, name).click();
    await expect(page.getByText(title)).toBeVisible();
    await button(page, close).click();
  }
  // Everything but the digits is removed from the label, so "Friends 12" would give 12. A missing
  // label gives NaN, which equals no length, and the check fails.
  const friends = Number((await button(page, /^Friends/).getAttribute('aria-label'))?.replace(/\D/g, ''));
  expect(friends).toBe((await callAs(world, 'asha', 'GET', '/me/friends')).length);

  await button(page, 'Settings').click();
  await expect(page).toHaveURL(/settings/);
  await page.goBack();
  await button(page, /View Public Profile/).click();
  await expect(page).toHaveURL(/\/user\//);
  await expect(button(page, 'Edit Avatar')).toBeVisible();
});

test('an edited profile is shown to other users', async ({ page, browser, world }) => {
  // This triples the timeout, as the test uploads a picture, records for several seconds and opens
  // a second browser page.
  test.slow();
  await openAs(page, 'asha', '/profile?edit=1');
  const name = page.getByLabel('Display Name');
  await name.fill('Asha of the Sunset');

  await button(page, 'Change profile picture').click();
  // The wait starts before the click and is awaited after it. If it started later, the file
  // chooser could open before anything listens for it.
  const opened = page.waitForEvent('filechooser');
  await button(page, 'Static photo').click();
  await (await opened).setFiles(FACE);
  // The server is asked until it has the uploaded picture. The typed name is not saved yet at this
  // point, which is what makes the next check meaningful.
  await expect
    .poll(async () => (await callAs(world, 'asha', 'GET', '/users/me')).avatarUrl)
    .toContain('/m/uploads/');
  // The upload loads the profile again, which must not overwrite what was typed.
  await expect(name).toHaveValue('Asha of the Sunset');

  await button(page, 'Select date of birth (18+)').click();
  await button(page, 'Year 1995').click();
  await button(page, 'Done').click();

  await button(page, 'Tap to Record').click();
  await button(page, 'Tap to Record').last().click();
  // The pattern accepts 6.0 to 9.9 seconds, so the recording is stopped after at least six seconds
  // but before it reaches its limit of ten.
  await expect(page.getByText(/^[6-9]\.\ds \/ 10\.0s$/)).toBeVisible({ timeout: 30_000 });
  await button(page, 'Stop Recording').click();
  await button(page, 'Save').click();
  await expect(page.getByText(/^\d+s Voice Greeting$/)).toBeVisible();

  await button(page, 'Save Profile Changes').click();
  // Ravi opens the profile only after this message. Otherwise his page could load the old name and
  // keep showing it.
  await expect(page.getByText('Profile Updated')).toBeVisible();

  const { people } = await idsOf(world);
  const ravi = await openPageAs(browser, world, 'ravi', `/user/${people.asha}`);
  await expect(ravi.getByText('Asha of the Sunset').first()).toBeVisible();
  await button(ravi, 'Play Voice Bio').click();
  await expect(button(ravi, 'Pause Voice Bio')).toBeVisible();
});

test('two users become a couple, and their ring shows in a room', async ({ page, world }) => {
  const { people, rooms } = await idsOf(world);
  await openAs(page, 'asha', `/user/${people.asha}`);
  await button(page, 'Propose CP').click();
  await button(page, 'Propose Ravi').click();
  await expect(page.getByText('CP Request Sent 💖')).toBeVisible();
  // Ravi answers through the server while Asha's page stays open. It isn't loaded again before the
  // next check, so the page has to learn of the new couple by itself.
  await accept(world, 'ravi', 'asha', '/social/cp/confirm');
  await expect(page.getByText(/^💖 COUPLE PARTNERS/)).toBeVisible();

  await callAs(world, 'ravi', 'POST', '/cp/rings/send', { ringId: 'silver_promise', targetId: people.asha });
  // The first ring from a partner is displayed at once.
  await expect(button(page, 'Showcased ring Silver Promise')).toBeVisible();

  const room = rooms['Quiet Corner'];
  // Both have to join the room before they can take a seat. All of this happens before the page
  // enters the room, so the ring must show from the state that the room is loaded with.
  for (const [who, seat] of [
    ['ravi', 1],
    ['asha', 2],
  ] as const) {
    await callAs(world, who, 'POST', `/rooms/${room}/join`, {});
    await callAs(world, who, 'POST', `/rooms/${room}/seats/${seat}/take`, {});
  }
  await page.goto(`/room/${room}`);
  await expect(page.locator('img[src*="/silver_promise"]').first()).toBeVisible();
});

test('a closest friend fills one of the six places', async ({ page, world }) => {
  await openAs(page, 'asha', '/');
  await button(page, 'Love Ranking').click();
  await page.getByText('🤝 Kinship').click();
  // One place is already filled in the test data, so the new friend has to raise the count from 1
  // to 2.
  await expect(page.getByText('1 / 6 Connected')).toBeVisible();
  await button(page, '+ Connect').first().click();
  await button(page, 'Invite Ravi').click();
  await expect(page.getByText('Invitation Sent! 💜')).toBeVisible();
  // An invitation to a friend arrives as the same type of message as a proposal to a couple. So
  // `accept` finds both, and only the path of the confirmation differs.
  await accept(world, 'ravi', 'asha', '/social/cp/friends/confirm');
  await expect(page.getByText('2 / 6 Connected')).toBeVisible();
});

test('an avatar changed with ten quick taps keeps all ten changes', async ({ page, world }) => {
  const { people } = await idsOf(world);
  await openAs(page, 'asha', `/user/${people.asha}`);
  await button(page, 'Edit Avatar').click();
  // The first entry of each row is the tab, and the rest are the choices to tap in it: 3 + 3 + 2 +
  // 2 = 10.
  for (const [tab, ...choices] of [
    ['Face & Ears', 'Man', 'Small', 'Golden'],
    ['Hair & Dye', 'Mohawk Punk', 'Solid Color', 'Neon Purple'],
    ['Expression', 'Joyful Laugh', 'Defined'],
    ['Clothing', 'Smart Polo', 'Crimson'],
  ]) {
    await page.getByRole('tab', { name: tab }).click();
    // Nothing waits for a change to be saved before the next tap. A save that started from an
    // older state would undo an earlier choice, and the comparison below would show it.
    for (const choice of choices) await button(page, choice).click({ noWaitAfter: true });
  }
  // The last saves may arrive after the last tap, so the server is asked repeatedly. The ten
  // values stand in the order of the taps, and some differ from their labels: 'Defined' is stored
  // as the nose style 'long'. Other parts of the avatar are ignored.
  await expect
    .poll(async () => (await callAs(world, 'asha', 'GET', `/users/${people.asha}/avatar-stage`)).stage.parts)
    .toMatchObject({
      sex: 'man',
      earSize: 'small',
      faceColor: '#F1C27D',
      hairStyle: 'mohawk',
      hairColorRandom: false,
      hairColor: '#8B5CF6',
      mouthStyle: 'laugh',
      noseStyle: 'long',
      shirtStyle: 'polo',
      shirtColor: '#DC2626',
    });
});

test('an anonymous profile shows nothing to other users', async ({ page, world }) => {
  const { people } = await idsOf(world);
  await callAs(world, 'meera', 'PATCH', '/users/me', { isAnonymous: true });
  await openAs(page, 'asha', `/user/${people.meera}`);
  await expect(page.getByText('This user is anonymous')).toBeVisible();
  // This would also pass on a page that is still empty, so it has to come after the notice is
  // visible.
  await expect(page.getByText('Meera')).toBeHidden();
});

test('going back from a chat that was opened from a profile leads to the profile', async ({
  page,
  world,
}) => {
  const { people } = await idsOf(world);
  await openAs(page, 'asha', '/friends');
  await button(page, 'Gurleen Kaur').first().click();
  await button(page, 'Message').click();
  // The chat must be open before the way back is tried, or the press would not leave a chat at
  // all.
  await page.getByPlaceholder('Type a message...').waitFor();
  await button(page, 'Go back').last().click();
  // The way led from the friends to the profile and then to the chat, so one step back must end at
  // the profile and not at the list.
  await expect(page).toHaveURL(`/user/${people.gurleen}`);
});

test('following from the list of followers disables the button during the request', async ({
  page,
  world,
}) => {
  await openAs(page, 'asha', '/profile');
  await button(page, /^Followers/).click();
  const follow = button(page, '+ Follow').first();
  // The delay of two seconds leaves time to see the disabled button. The refusal matters too:
  // nobody is followed, so the button keeps its name and `follow`, which is looked up anew at each
  // use, still finds the same one when it is enabled again.
  await world.post('/answers', { method: 'POST', path: '/follows/*', status: 403, delayMs: 2000 });
  await follow.click();
  await expect(follow).toBeDisabled();
  await expect(follow).toBeEnabled();
});

test('a profile with sixty moments draws the later ones when the user comes close to them', async ({
  page,
  world,
}) => {
  const { people } = await idsOf(world);
  // A real moment serves as the pattern, so the sixty copies have all the fields that the page
  // expects. It has to be fetched before the prepared answer is set for this same path.
  const [moment] = await callAs(world, 'asha', 'GET', `/moments/user/${people.ravi}`);
  const body = Array.from({ length: 60 }, (_, place) => ({
    ...moment,
    _id: `m${place}`,
    text: `No. ${place}`,
  }));
  await world.post('/answers', { path: '/moments/user/*', status: 200, body, times: 9 });
  await openAs(page, 'asha', `/user/${people.ravi}`);
  await page.getByRole('tab', { name: 'Moments (60)' }).click();
  await expect(page.getByText('No. 0')).toBeVisible();
  // The moment must be missing from the document, not just out of sight. The check follows the
  // first moment's appearance, because before that the list might simply not have loaded.
  await expect(page.getByText('No. 59')).not.toBeAttached();
  // Each attempt scrolls to the last moment drawn so far, which lets the page draw more. The short
  // timeout inside makes a failed attempt end quickly, so that the next one can scroll further.
  await expect(async () => {
    await page.getByRole('button', { name: 'Like post' }).last().scrollIntoViewIfNeeded();
    await expect(page.getByText('No. 59')).toBeVisible({ timeout: 300 });
  }).toPass();
});

test('comments on a profile lead to other profiles, but not to the same one again', async ({
  page,
  world,
}) => {
  const { people } = await idsOf(world);
  const [moment] = await callAs(world, 'asha', 'GET', `/moments/user/${people.ravi}`);
  await callAs(world, 'ravi', 'POST', `/moments/${moment._id}/comments`, { text: 'Any wishes?' });
  await openAs(page, 'asha', `/user/${people.ravi}`);
  await page.getByRole('tab', { name: 'Moments (1)' }).click();
  await button(page, /^View all/).click();
  await button(page, 'Profile of Ravi').click();
  // Ravi's name is pressed on Ravi's own profile. If that put another copy of the profile on top,
  // the comment could be in the document twice.
  await expect(page.getByText('Any wishes?')).toHaveCount(1);
  await expect(page).toHaveURL(`/user/${people.ravi}`);

  await button(page, /^View all/).click();
  await button(page, 'Profile of Asha').click();
  await expect(page).toHaveURL(`/user/${people.asha}`);
});
