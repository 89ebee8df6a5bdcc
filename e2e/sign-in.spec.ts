import type { Route } from '@playwright/test';
import { expect, openAs, signIn, test } from './support/test';

test('a user signs in, stays signed in after a reload, and signs out', async ({ page }) => {
  await signIn(page, 'asha');
  await expect(page.getByRole('tab', { name: 'Me', exact: true })).toBeVisible();

  await page.reload();
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText('Do you want to log out on this phone?')).toBeVisible();
  await page.getByRole('button', { name: 'Log out' }).last().click();
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible();

  await page.reload();
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible();
});

test("a wrong password shows the server's message, and keeps the inputs", async ({ page, world }) => {
  await world.post('/answers', {
    method: 'POST',
    path: '/auth/login',
    status: 401,
    body: { code: 'INVALID_CREDENTIALS', message: 'These do not belong together.' },
  });
  await signIn(page, 'asha', 'wrong');
  await expect(page.getByText('These do not belong together.')).toBeVisible();
  await expect(page.getByPlaceholder('Email or phone (+91...)')).toHaveValue('asha@example.com');

  await signIn(page, 'asha', 'still wrong');
  await expect(page.getByText(/password/i).last()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible();

  // Links work with the keyboard, too.
  await page.getByRole('link', { name: 'Create an account' }).press('Enter');
  await expect(page).toHaveURL(/register/);
});

test('two tabs that refresh the session at the same moment stay signed in', async ({
  page,
  context,
  world,
}) => {
  await openAs(page, 'asha');
  const other = await context.newPage();
  await other.goto('/favicon.ico');
  // A browser that opens its tabs again an hour later.
  await other.evaluate(() =>
    localStorage.setItem('secure.tavrio.accessToken', `e30.${btoa(JSON.stringify({ exp: 1 }))}.`),
  );
  await world.post('/answers', { method: 'POST', path: '/auth/refresh', delayMs: 2_000, times: 2 });
  // Holds both tabs' code until both have requested it, so that they start at the same moment.
  const scripts: Route[] = [];
  await context.route('**/__common-*', async (route) => {
    if (scripts.push(route) === 2) await Promise.all(scripts.map((script) => script.continue()));
  });
  await Promise.all([page.reload(), other.goto('/')]);
  for (const tab of [page, other]) {
    await tab.getByRole('tab', { name: 'Me', exact: true }).click();
    await expect(tab.getByRole('button', { name: 'Log out' })).toBeVisible();
  }
});
