/*
 * Drives the client through registration, password resets, linking an address, blocking, language
 * choice and account deletion, while `world` steers the server behind it. Codes come from the
 * server's own list of mails. `loseAnswer` is called right before the press whose response should
 * vanish, so the success screen that follows shows that the client recovers by itself. `signOut`
 * drops the session without telling the server, and a sign-in after it checks what the server has
 * really stored.
 */
import type { Page } from '@playwright/test';
import { callAs, idsOf } from './support/rooms';
import { expect, fillSignIn, openAs, signIn, test, type World } from './support/test';

const PASSWORD = 'a new secret';

/**
 * The Me tab serves as the sign of a live session. Without `exact`, the name would match as a
 * substring regardless of case, so the Messages tab would match too and the assertion would fail
 * on two elements.
 */
const expectSignedIn = (page: Page) =>
  expect(page.getByRole('tab', { name: 'Me', exact: true })).toBeVisible();
/**
 * The whole name has to match, and the click fails if several buttons share it. Where a name is
 * repeated on the screen, build a locator with `first`, `last` or a surrounding dialog instead.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Waits until the dialog has closed: until then it takes the focus back from other fields. */
async function dismiss(page: Page) {
  await press(page, 'OK');
  await expect(page.getByRole('dialog')).toBeHidden();
}

/**
 * Doesn't wait for the mail to arrive. Call it only after the page shows that the code was sent.
 * Without a mail it doesn't throw, so the failure shows up later, at the form.
 */
async function mailedCode(world: World, to: string): Promise<string> {
  const [mail] = (await world.get(`/mails?to=${to}`)) as { code: string }[];
  return mail?.code ?? '';
}

/** The server carries out the next such request, but its response never arrives. */
const loseAnswer = (world: World, method: string, path: string) =>
  world.post('/answers', { method, path, lost: true });

/** Removes the session, as signing out does. The browser stays a trusted device. */
async function signOut(page: Page) {
  await page.evaluate(() => {
    // This function runs inside the page and can't use variables of the test, so the names are
    // spelled out here.
    for (const key of ['accessToken', 'refreshToken', 'userId'])
      localStorage.removeItem(`secure.tavrio.${key}`);
  });
  // A change to the storage raises an event only in other tabs. The running client would keep its
  // session in memory, so the page is loaded anew.
  await page.goto('/');
}

async function chooseNewPassword(page: Page, code: string) {
  await page.getByLabel('Enter 6-Digit Code').fill(code);
  // `exact` is needed because the label "Confirm New Password" contains this one.
  await page.getByLabel('New Password', { exact: true }).fill(PASSWORD);
  await page.getByLabel('Confirm New Password').fill(PASSWORD);
  await press(page, 'Reset Password & Log In');
}

test('a new user registers with the mailed code and continues to onboarding', async ({ page, world }) => {
  await page.goto('/register');
  await page.getByLabel('Email Address').fill('newcomer@example.com');
  await page.getByLabel('Username').fill('asha');
  await page.getByLabel('Password', { exact: true }).fill(PASSWORD);
  await page.getByLabel('Confirm Password').fill(PASSWORD);
  await press(page, 'Send Verification Code');
  // A locator looks up its element at every use, so this one still works after the step has been
  // left and opened again.
  const code = page.getByLabel('Enter 6-Digit Code');
  await expect(code).toBeVisible();
  // Going back from the code step has to return to the form with its entries kept. The code is
  // then requested a second time from there.
  await page.goBack();
  await expect(page.getByLabel('Username')).toHaveValue('asha');
  await press(page, 'Send Verification Code');

  // This code stays in the field for two attempts: the first stops at the username, the second
  // gets as far as the code and is refused.
  await code.fill('000000');
  await press(page, 'Verify & Complete Account');
  // The server checks the username before the code, and this one is taken.
  await page.getByRole('button', { name: 'asha_live' }).click();
  await press(page, 'Verify & Complete Account');
  await expect(page.getByText('The code is not correct. Please check it and try again.')).toBeVisible();

  await code.fill(await mailedCode(world, 'newcomer@example.com'));
  // The account exists once this request is handled, though the client sees a failure. It must go
  // on to onboarding and not report its own new username or address as taken.
  await loseAnswer(world, 'POST', '/auth/register');
  await press(page, 'Verify & Complete Account');
  await expect(page.getByText('Choose your language')).toBeVisible();
});

test("the client works when the browser's storage is full", async ({ page, world }) => {
  // The script runs before the page's own scripts at every load. Replacing the method on the
  // prototype covers both localStorage and sessionStorage. After signing in, the test moves on by
  // clicks alone, because a page load would drop what the client holds in memory.
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The quota is exceeded', 'QuotaExceededError');
    };
  });
  await page.goto('/login');
  await fillSignIn(page, 'ravi');
  await page
    .getByRole('button', { name: /Sunset Lounge/ })
    .first()
    .click();
  await press(page, 'Seat 7');
  await press(page, 'Mute Mic');
  await press(page, 'Write a message');
  await page.getByPlaceholder('Say hi').fill('No room, but a seat');
  await page.keyboard.press('Enter');
  await expect(page.getByText('No room, but a seat', { exact: true })).toBeVisible();
  // The focus ring is only for users of the keyboard.
  await expect(page.getByRole('button', { name: 'Write a message' })).toHaveCSS('outline-style', 'none');
  await press(page, 'Minimize or Exit Room');
  await press(page, 'Disconnect audio and exit room');

  // Expired tokens force the client to renew them at its next requests, here while it opens the
  // chat and sends the message.
  await world.post('/tokens', { expire: true });
  await page.getByRole('tab', { name: 'Messages', exact: true }).click();
  await page.getByText('Harpreet Gill', { exact: true }).click();
  await page.getByPlaceholder('Type a message...').fill('Still here');
  await press(page, 'Send message');
  // The first renewal replaced the refresh token. The client must use the new one, although it can't store it.
  await world.post('/tokens', { expire: true });
  await press(page, 'Go back');
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await press(page, 'Store');
  await page.getByTestId('store-item-frame_gold_ring_dice').click();
  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  await press(page, 'Buy for 70,000 Gold (7d)');
  // Buying needs a valid session, so this message shows that the second renewal worked as well.
  await expect(page.getByText(/^Unlocked and equipped Lucky Dice/)).toBeVisible();
});

test('a password is reset by e-mail', async ({ page, world }) => {
  await page.goto('/forgot-password');
  await page.getByRole('tab', { name: 'Email' }).click();
  await page.getByLabel('Registered Email').fill('ravi@example.com');
  await press(page, 'Send Recovery Code');
  await expect(page.getByLabel('Enter 6-Digit Code')).toBeVisible();
  await loseAnswer(world, 'POST', '/auth/reset-password-otp');
  await chooseNewPassword(page, await mailedCode(world, 'ravi@example.com'));
  await expectSignedIn(page);

  await signOut(page);
  // The reset itself signs the user in. Only a fresh sign-in shows that the server now accepts the
  // new password.
  await signIn(page, 'ravi', PASSWORD);
  await expectSignedIn(page);
});

test('a password is reset by phone, and never without a code in a browser that others may use', async ({
  page,
  world,
}) => {
  await page.goto('/forgot-password');
  await page.getByRole('tab', { name: 'Phone' }).click();
  await page.getByLabel('Phone Number').fill('98765 43210');
  await press(page, 'Send Recovery Code');
  await expect(page.getByText(/sent to your recovery email \(as\*\*\*@example.com\)/)).toBeVisible();
  await chooseNewPassword(page, await mailedCode(world, 'asha@example.com'));
  await expectSignedIn(page);

  await signOut(page);
  // Joins the names of the keys, so the check finds the token's name behind any prefix.
  const storedKeys = () => page.evaluate(() => Object.keys(localStorage).join());
  expect(await storedKeys()).not.toContain('trustedDeviceToken');
  // Earlier versions left the token in the browser.
  await page.evaluate(() => localStorage.setItem('secure.tavrio.trustedDeviceToken', 'old'));
  await page.goto('/forgot-password');
  // The number was typed as "98765 43210". The client remembers it with the country code and
  // without the space.
  await expect(page.getByLabel('Phone Number')).toHaveValue('+919876543210');
  expect(await storedKeys()).not.toContain('trustedDeviceToken');
  // Codes can be requested once a minute.
  await world.post('/clock', { advanceMs: 61_000 });
  // The same browser has reset this password before, and it still has to pass the code step.
  await press(page, 'Send Recovery Code');
  await expect(page.getByText(/sent to your recovery email/)).toBeVisible();
  await chooseNewPassword(page, await mailedCode(world, 'asha@example.com'));
  await expectSignedIn(page);
});

test('an e-mail address is linked with the password and the mailed code', async ({ page, world }) => {
  await openAs(page, 'asha', '/settings');
  await press(page, 'Link Email Address');
  await page.getByRole('textbox', { name: 'Email address' }).fill('asha.new@example.com');
  await press(page, 'Send Code');
  await dismiss(page);
  // The code is right and only the password is wrong, so the error has to name the password.
  await page.getByLabel('Current password').fill('wrong');
  await page
    .getByLabel('Enter 6-digit verification code')
    .fill(await mailedCode(world, 'asha.new@example.com'));
  await press(page, 'Verify & Link Email');
  await expect(page.getByText('The password is not correct.')).toBeVisible();
  await dismiss(page);

  // Only the password is entered again. The failed attempt must leave the code in its field and
  // still valid.
  await page.getByLabel('Current password').fill('tavrio-demo');
  await loseAnswer(world, 'POST', '/me/link/email');
  await press(page, 'Verify & Link Email');
  await expect(page.getByText('Email address successfully linked to your account!')).toBeVisible();
  await dismiss(page);
  await expect(page.getByRole('button', { name: 'Trusted Devices' })).toBeVisible();
  await signOut(page);
  await signIn(page, 'asha.new');
  await expectSignedIn(page);
});

test('blocked users can be searched by name and unblocked', async ({ page, world }) => {
  const { people } = await idsOf(world);
  // Both users are blocked through the server before the page opens, so its first load lists them.
  for (const name of ['bilal', 'kavya']) await callAs(world, 'asha', 'POST', `/me/blocked/${people[name]}`);
  await openAs(page, 'asha', '/settings/blocked-users');
  await expect(page.getByText('Bilal Ahmed')).toBeVisible();
  await page.getByLabel('Search blocked users').fill('kav');
  await expect(page.getByText('Bilal Ahmed')).toBeHidden();
  await press(page, 'Unblock Kavya Iyer');
  // The filter "kav" still applies, so the list is empty once Kavya is gone. Clearing it must
  // bring back Bilal alone.
  await expect(page.getByText('No results found')).toBeVisible();
  await page.getByLabel('Search blocked users').fill('');
  await expect(page.getByText('Bilal Ahmed')).toBeVisible();
  await expect(page.getByText('Kavya Iyer')).toBeHidden();
});

test('a new language applies at once and after a reload', async ({ page }) => {
  await openAs(page, 'asha', '/settings/language');
  await page.getByRole('radio', { name: 'Hindi' }).click();
  await expect(page.getByRole('heading', { name: 'भाषा' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'hi');
  // Loads the page anew, so the language has to come from what was saved and not from memory.
  await page.goto('/settings');
  await expect(page.getByRole('heading', { name: 'सेटिंग्स' })).toBeVisible();
});

test('deleting an account removes its data from the device', async ({ page, world }) => {
  await page.goto('/');
  // Signs in with the phone number so that the client stores it. Otherwise the search for its
  // traces at the end would prove nothing.
  await page.getByLabel('Email or Phone').fill('+91 98765 43210');
  await page.getByLabel('Password', { exact: true }).fill('tavrio-demo');
  await press(page, 'Log In');
  await expectSignedIn(page);
  const storedData = () => page.evaluate(() => JSON.stringify(localStorage));
  // Read now, because the deletion removes it from the storage.
  const userId = (await page.evaluate(() => localStorage.getItem('secure.tavrio.userId'))) ?? '';
  expect(await storedData()).toContain('98765 43210');

  await page.goto('/settings');
  await press(page, 'Delete Account');
  await loseAnswer(world, 'DELETE', '/users/me');
  await press(page, 'Delete My Account');
  await expect(page.getByText('Your account and personal data have been removed.')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible();
  // The deletion ends the session too, but the user must not be told that it ended by itself.
  await expect(page.getByText(/signed out automatically/)).toBeHidden();

  const left = await storedData();
  // "98765" finds the number both as typed, with a space, and in its form with the country code.
  // The prefix finds whatever is left of the session.
  for (const trace of [userId, '98765', 'secure.tavrio.']) expect(left).not.toContain(trace);
  await signIn(page, 'asha');
  await expect(page.getByText('Wrong email, phone, username or password.')).toBeVisible();
});
