/*
 * Covers the steps between a first sign-in and the app: language, date of birth and profile, after
 * which the room from the original link opens. The first test goes through them in order, with a
 * refused birthday, a lost response and a wrong invite code on the way. It asks the server, not
 * the page, whether the user has entered the room. The second test has the server ask for the
 * language alone and refuses to save it once. Prepared answers must be in place before the action
 * that triggers the request.
 */
import { arriveHome, callAs, idsOf } from './support/rooms';
import { expect, openAs, test } from './support/test';

test('a new user must enter language, birthday and profile before the linked room opens', async ({
  page,
  world,
}) => {
  const { people, rooms } = await idsOf(world);
  const roomId = rooms['Sunset Lounge'];
  // Asks as Asha, because Kabir's own page could show a room that the server has not let him into.
  const isInside = async () => {
    const members = await callAs(world, 'asha', 'GET', `/rooms/${roomId}/members`);
    return members.some(({ userId }: { userId: string }) => userId === people.kabir);
  };
  await openAs(page, 'kabir', `/room/${roomId}`);
  await page.getByRole('radio', { name: 'Hindi' }).click();
  // The later choice replaces the earlier one, and the English labels below depend on it.
  await page.getByRole('radio', { name: 'English' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();

  // This user turns eighteen at the end of the year, and is too young until then.
  const now = new Date();
  // The largest letters leave the years as little room as this low window does.
  await page.setViewportSize({ width: 393, height: 420 });
  // In 2030, for example, this picks 2012. With 31 December, the user is seventeen on every day of
  // that year but the last.
  await page.getByRole('button', { name: String(now.getUTCFullYear() - 18), exact: true }).click();
  await page.setViewportSize({ width: 393, height: 852 });
  await page.getByRole('button', { name: 'Dec', exact: true }).click();
  await page.getByRole('button', { name: '31', exact: true }).click();
  // On 31 December itself the user is already eighteen, so no refusal can be expected. Year and
  // day are both taken in UTC, so they cannot disagree around midnight.
  if (!now.toISOString().includes('-12-31')) {
    await page.getByRole('button', { name: 'Confirm Date of Birth' }).click();
    await expect(page.getByText("You can't use Tavrio until you're 18 years old.")).toBeVisible();
  }

  // Changes the year and leaves the rest, so the date becomes 31 December 1998.
  await page.getByRole('button', { name: /^Year/ }).click();
  await page.getByRole('button', { name: '1998', exact: true }).click();
  // The response is lost, but the server has saved the date, so the next step follows.
  await world.post('/answers', { method: 'POST', path: '/me/onboarding/complete', lost: true });
  await page.getByRole('button', { name: 'Confirm Date of Birth' }).click();

  const enter = page.getByRole('button', { name: 'Complete & Enter' });
  await expect(enter).toBeDisabled();
  await page.getByRole('radio', { name: 'Male', exact: true }).click();
  await page.getByPlaceholder('Enter your display name').fill('Kabir');
  await page.getByPlaceholder('Enter invite code (optional)').fill('WRNG2345');
  await enter.click();
  await expect(page.getByText(/Invalid invite code/)).toBeVisible();
  // The profile is saved. The step must stay open while the user looks up the right code in another window.
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  // That nothing happens cannot be awaited, so the page gets a second in which it could wrongly
  // move on.
  await page.waitForTimeout(1_000);
  expect(await isInside()).toBe(false);
  // The rejected code is still in the field. It is optional, so pressing again must finish the
  // step.
  await enter.click();
  await expect(enter).toBeHidden();
  await expect.poll(isInside).toBe(true);

  await page.goto('/');
  await page.getByRole('button', { name: "Let's Go!" }).click();
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await expect(page.getByRole('tab', { name: 'Me', exact: true, selected: true })).toBeVisible();
});

test('a language that could not be saved is asked for again', async ({ page, world }) => {
  const body = { needsLanguage: true, needsDateOfBirth: false, needsProfile: false };
  await world.post('/answers', { path: '/me/onboarding', status: 200, body });
  await world.post('/answers', {
    method: 'POST',
    path: '/me/onboarding/complete',
    status: 400,
    body: { message: 'This language is not served here.' },
  });
  await arriveHome(page, 'asha');
  const next = page.getByRole('button', { name: 'Continue' });
  await next.click();
  await expect(page.getByText('This language is not served here.')).toBeVisible();
  // The refusal is meant for the first attempt, so the same button must succeed now and the step
  // must go away.
  await next.click();
  await expect(next).toBeHidden();
});
