import { expect, test } from './support/test';

const blocking = { updateStatus: 'update_blocking', releaseId: 'r9', targetVersion: '9.0.0' };

test('a required update blocks the application until a check finds that it is no longer required', async ({
  page,
  world,
}) => {
  // Release notes in the wrong format must not hide the update.
  await world.post('/version-policy', { ...blocking, releaseNotes: 'Faster rooms' });
  await page.goto('/');
  await expect(page.getByText('Update Required')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByPlaceholder('Enter your password')).toBeHidden();

  // Both addresses fail, which must not count as a successful check.
  await world.post('/answers', { path: '/system-config/app-version', status: 503 });
  await world.post('/answers', { path: '/app/config', status: 200, body: 'nonsense' });
  const check = page.getByRole('button', { name: 'Check Again / Download Again' });
  await check.click();
  await expect(page.getByText('Unable to reach update server.')).toBeVisible();

  await world.post('/version-policy', { updateStatus: 'up_to_date' });
  await check.click();
  await expect(page.getByPlaceholder('Enter your password')).toBeVisible();
});

test('an optional update can be postponed until the next start', async ({ page, world }) => {
  await world.post('/version-policy', { ...blocking, updateStatus: 'update_available' });
  await page.goto('/');
  await page.getByRole('button', { name: 'Later' }).click();
  await expect(page.getByText('New Update Available')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible();

  await page.reload();
  await expect(page.getByText('New Update Available')).toBeVisible();
});
