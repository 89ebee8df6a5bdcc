// Moments on the Social tab, and the friendships that begin there.
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

/**
 * A relative path, so the tests must be started from the directory that contains `sandbox`.
 */
const MOMENT_FILES = 'sandbox/cdn/files/moments';

/**
 * A string has to match the whole name, since "Post" would otherwise also find "Like post" and
 * "Post options". A regular expression sets its own limits.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });

/** Opens the composer from the feed, and chooses files in the browser's file dialog. */
async function attach(page: Page, label: string, files: Parameters<Page['setInputFiles']>[1]) {
  await button(page, 'Post').click();
  // The wait starts before the click and is awaited after it. Awaiting it here would block,
  // because the click that opens the dialog would never happen.
  const chooser = page.waitForEvent('filechooser');
  await button(page, label).click();
  await (await chooser).setFiles(files);
}

async function publish(page: Page, text: string) {
  await page.getByRole('textbox', { name: 'Create Post' }).fill(text);
  // Two buttons are called "Post" while the composer is open: the one in the feed that opened it,
  // and its own, which comes last.
  await button(page, 'Post').last().click();
  // This label belongs to the composer, so its disappearance means that the composer has closed.
  // The long timeout leaves room for uploading the files.
  await expect(page.getByText('Visibility:')).toBeHidden({ timeout: 60_000 });
  await expect(page.getByText(text)).toBeVisible();
}

/** For each video on the page: whether it plays, and whether it is muted. */
const videosOn = (page: Page) =>
  page.evaluate(() => {
    const shown = [...document.querySelectorAll('video')].filter((video) => video.isConnected);
    // A video stops being `paused` as soon as playing is requested, even if no frame has been
    // shown yet. A position above 0 proves that it really moves.
    return shown.map(({ paused, muted, currentTime }) => ({ isPlaying: !paused && currentTime > 0, muted }));
  });

test('three photos are posted, a friend likes and comments on them, and the author sees both', async ({
  page,
  browser,
  world,
}) => {
  // Triples the time limit of the test, which covers an upload and a second browser page.
  test.slow();
  await openAs(page, 'asha', '/friends');
  const photos = ['rangoli', 'lotus', 'thali'].map((name) => `${MOMENT_FILES}/${name}.webp`);
  await attach(page, 'Add Photos (1-9)', photos);
  await expect(page.getByText('Attached Photos (3/9)')).toBeVisible();
  await button(page, 'Move photo 3 to the front').click();
  await publish(page, 'Three things that made my week');
  // The counter stands for the first of three photos, so all of them have reached the feed.
  await expect(page.getByText('1/3').first()).toBeVisible();

  const ravi = await openPageAs(browser, world, 'ravi', '/friends');
  await ravi
    .getByRole('tab', { name: /Friends/ })
    .first()
    .click();
  await expect(ravi.getByText('Three things that made my week')).toBeVisible();
  await button(ravi, 'Like post').first().click();
  await button(ravi, 'View comments').first().click();
  await ravi.getByLabel('Add a comment').fill('The thali wins');
  await button(ravi, 'Send comment').click();
  await expect(ravi.getByText('The thali wins').last()).toBeVisible();

  // The notice opens the moment.
  const notice = page.getByText('Ravi commented on your moment').first();
  // Asha's page has stayed open since she posted, so the notice must arrive there without a
  // reload.
  await notice.click();
  await expect(page.getByText('The thali wins', { exact: true }).last()).toBeVisible();
  // Asha has not liked her own moment, so the 1 is Ravi's like.
  await expect(button(page, 'Like moment').last()).toContainText('1');
});

test('switching to another feed scrolls to its top', async ({ page }) => {
  await openAs(page, 'asha', '/friends');
  const tab = (name: RegExp) => page.getByRole('tab', { name });
  // This friend is shown above the posts, so whether the label is in the viewport tells whether
  // the page is at its top.
  const friendAtTop = page.getByLabel('Omar Al Farsi, in a room');
  await button(page, 'View comments').first().waitFor();
  await tab(/Following/).click();
  // The posts must be there before the wheel turns, because an empty feed has nothing to scroll.
  await button(page, 'View comments').first().waitFor();
  // Wheel events go to whatever lies under the pointer, so it is first placed over the feed.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 2_000);
  // Proves that the scrolling worked. Without it, the last check would also pass if the page had
  // never moved.
  await expect(friendAtTop).not.toBeInViewport();
  await tab(/Trending/).click();
  await expect(friendAtTop).toBeInViewport();
});

test('a moment is posted even if its composer is closed during the upload', async ({ page, world }) => {
  await openAs(page, 'asha', '/friends');
  // Holds the response back for three seconds. Closing the composer and opening the comments must
  // both happen within that time.
  await world.post('/answers', { method: 'POST', path: '/moments', delayMs: 3_000 });
  await button(page, 'Post').click();
  await page.getByRole('textbox', { name: 'Create Post' }).fill('Slow post');
  await button(page, 'Post').last().click();
  // Closes the composer while the request is still on its way. The moment must appear all the
  // same.
  await page.keyboard.press('Escape');
  await expect(page.getByText('Visibility:')).toBeHidden();
  await button(page, 'View comments').first().click();
  // The finished upload must not close the sheet that was opened meanwhile.
  await expect(page.getByText('Slow post')).toBeVisible();
  await expect(page.getByLabel('Add a comment')).toBeVisible();
});

test('a draft survives closing the composer, and a moment whose response was lost is posted once', async ({
  page,
  world,
}) => {
  await openAs(page, 'asha', '/friends');
  await button(page, 'Post').click();
  await page.getByRole('textbox', { name: 'Create Post' }).fill('Chai at five');
  await page.keyboard.press('Escape');
  await expect(page.getByText('Visibility:')).toBeHidden();
  // The server ignores idempotency keys from now on, so that a repeated request would post a second moment.
  await world.post('/keys', { honoured: false });
  // The request reaches the server, but its response does not reach the page, which therefore
  // cannot tell whether the moment was saved.
  await world.post('/answers', { method: 'POST', path: '/moments', lost: true });
  // The text is not typed again: what gets posted is the draft that was kept when the composer
  // closed.
  await button(page, 'Post').click();
  await button(page, 'Post').last().click();
  await expect(page.getByText('Visibility:')).toBeHidden();
  // After a reload the feed shows what the server has stored, so a duplicate would be counted, and
  // a copy held only by the page would not.
  await page.reload();
  await expect(page.getByText('Chai at five')).toHaveCount(1);
});

test('a video of twenty megabytes can be uploaded, and plays for another user', async ({
  page,
  browser,
  world,
}) => {
  test.slow();
  await openAs(page, 'asha', '/friends');
  // Pads the video with an MP4 box of type "free", which players ignore.
  const padding = Buffer.alloc(20 * 1024 * 1024);
  // An MP4 box begins with its size as a 32-bit big-endian number, its own header included, and
  // its four-letter type follows at byte 4. The size here is 20 × 1024 × 1024 = 20,971,520.
  padding.writeUInt32BE(padding.length);
  padding.write('free', 4);
  // The padding goes after the video. An MP4 file refers to its media data by position from the
  // start, so bytes put in front would break those references.
  const buffer = Buffer.concat([readFileSync(`${MOMENT_FILES}/diwali-sky.mp4`), padding]);
  await attach(page, 'Add Video (≤60s)', { name: 'sky.mp4', mimeType: 'video/mp4', buffer });
  // The length still has to be read correctly from the padded file.
  await expect(page.getByText('9s', { exact: true })).toBeVisible();
  await publish(page, 'The whole sky for you');

  const ravi = await openPageAs(browser, world, 'ravi', '/friends');
  await ravi.getByRole('tab', { name: /Following/ }).click();
  await expect(ravi.getByText('The whole sky for you')).toBeAttached();
  // Polled, because playback starts some time after the post appears. The feed may hold other
  // videos, so it is enough that one of them plays without sound.
  await expect.poll(() => videosOn(ravi)).toContainEqual({ isPlaying: true, muted: true });
  await button(ravi, 'Open video').first().click();
  await expect(button(ravi, 'Close video')).toBeVisible();
  // Stricter than the check of the feed: with the video open, the page must contain exactly one
  // video, and that one plays with sound.
  await expect.poll(() => videosOn(ravi)).toEqual([{ isPlaying: true, muted: false }]);
  await button(ravi, 'Close video').click();
  // Closing the video must bring back muted playback in the feed.
  await expect.poll(() => videosOn(ravi)).toContainEqual({ isPlaying: true, muted: true });
});

test('a stranger can be found, followed and befriended, and disappears from every list once blocked', async ({
  page,
  world,
}) => {
  test.slow();
  const { people } = await idsOf(world);
  // Kabir has no page open in this test, so his date of birth, his moment and his follow all go
  // through the API.
  await callAs(world, 'kabir', 'POST', '/me/onboarding/complete', { dateOfBirth: '1998-04-02' });
  await callAs(world, 'kabir', 'POST', '/moments', { text: 'Kabir says hello to everybody', imageUrls: [] });
  await openAs(page, 'asha', '/friends');
  await button(page, 'Add Friend').click();
  const search = page.getByLabel('Search user by name or ID...');
  await search.fill('kabir');
  await button(page, 'Find').click();
  await button(page, '+ Follow').click();
  await expect(page.getByText('You are now following kabir!')).toBeVisible();
  await button(page, 'OK').click();

  // Asha followed Kabir through the page. Once he follows her back, the two are friends, and his
  // moment belongs in her Friends feed.
  await callAs(world, 'kabir', 'POST', `/follows/${people.asha}`);
  // The notice about the new follower has a "Close" button, too.
  await button(page, 'Close').first().click();
  await page
    .getByRole('tab', { name: /Friends/ })
    .first()
    .click();
  await expect(page.getByText('Kabir says hello to everybody')).toBeVisible();
  await button(page, 'Friends').click();
  const filter = page.getByLabel('Search friends...');
  await filter.fill('kabir');
  await expect(page.getByText('kabir', { exact: true }).last()).toBeVisible();

  await button(page, 'Chat').click();
  await button(page, 'Chat info').click();
  await button(page, 'Block user').click();
  // Confirms the step before. The exact match keeps "Block user" apart from this button.
  await button(page, 'Block').click();
  await expect(page.getByText(/You blocked kabir/).first()).toBeVisible();
  // Loads the page afresh, so the list comes from the server. The `filter` locator is looked up
  // again on each use and therefore still works.
  await page.goto('/friends?requests=true');
  await filter.fill('kabir');
  await expect(page.getByText('No Friends Found')).toBeVisible();
  await button(page, 'Close').click();
  for (const tab of [/Trending/, /Following/, /Friends/]) {
    await page.getByRole('tab', { name: tab }).first().click();
    // Waits for a post in each feed before looking for Kabir's moment, which would also be missing
    // from a feed that is still loading.
    await expect(button(page, 'Like post').first()).toBeVisible();
    await expect(page.getByText('Kabir says hello to everybody')).toHaveCount(0);
  }
});

test('a moderator removes a moment, and its author sees the reason', async ({ page, browser, world }) => {
  test.slow();
  await openAs(page, 'asha', '/friends');
  await button(page, 'Like post').first().waitFor();
  await callAs(world, 'asha', 'POST', '/moments', {
    text: 'Coins for half the price, write to me',
    imageUrls: [],
  });

  const meera = await openPageAs(browser, world, 'meera', '/friends');
  await meera
    .getByRole('tab', { name: /Friends/ })
    .first()
    .click();
  await expect(meera.getByText('Coins for half the price, write to me')).toBeVisible();
  // Takes the topmost post, so the moment just created has to be the first one in Meera's Friends
  // feed.
  await button(meera, 'Post options').first().click();
  await button(meera, 'Delete (moderator)').click();
  await meera.getByRole('radio', { name: 'Other' }).click();
  // "Other" alone is not enough to confirm, whereas "Scam" is accepted as it stands. The chosen
  // reason is what Asha reads at the end.
  await expect(button(meera, 'Confirm Delete')).toBeDisabled();
  await meera.getByRole('radio', { name: 'Scam' }).click();
  await button(meera, 'Confirm Delete').click();
  await expect(meera.getByText('Content Removed')).toBeVisible();
  await expect(meera.getByText('Coins for half the price, write to me')).toHaveCount(0);

  await page.goto('/notifications');
  await expect(page.getByText('Your moment was removed').first()).toBeVisible();
  await expect(page.getByText(/Reason: Scam/).first()).toBeVisible();
});
