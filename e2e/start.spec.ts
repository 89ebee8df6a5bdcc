import type { Page, Route } from '@playwright/test';
import { arriveHome, homeTab, idsOf } from './support/rooms';
import { expect, openAs, test } from './support/test';

const json = (status: number, body: unknown) => (route: Route) =>
  route.fulfill({ status, contentType: 'application/json', body: JSON.stringify(body) });

const faults: Record<string, (route: Route) => unknown> = {
  'is out of reach': (route) => route.abort(),
  'never answers': () => {},
  'refuses everything': json(503, { message: 'Busy' }),
  // A hotel's network does this until the guest has logged in.
  'is replaced by a web page': (route) =>
    route.fulfill({ status: 200, contentType: 'text/html', body: '<h1>Welcome to the hotel</h1>' }),
  'answers with empty records': json(200, {}),
};

/** The client itself loads, but all of its requests meet the fault. */
const breakBackend = (page: Page, respond: (route: Route) => unknown) =>
  page.route(
    (url) => !/^\/(_expo|assets)\//.test(url.pathname),
    (route) => (route.request().resourceType() === 'document' ? route.continue() : respond(route)),
  );

for (const [name, respond] of Object.entries(faults)) {
  test(`the tabs and the sign-in screen open when the backend ${name}`, async ({ page, browser, world }) => {
    await arriveHome(page, 'asha');
    // The inbox has a tab "Messages", too. The application's own tabs are below it.
    const tab = (label: string) => page.getByRole('tab', { name: label, exact: true }).last();
    await breakBackend(page, respond);
    await page.reload();
    for (const label of ['Social', 'Messages', 'Games', 'Me', 'Explore']) {
      await tab(label).click();
      await expect(tab(label)).toHaveAttribute('aria-selected', 'true');
    }
    await page.goto('/notifications');
    await expect(page.getByRole('heading', { name: 'Notifications' })).toBeVisible();

    const stranger = await browser.newPage({ baseURL: world.origin });
    await breakBackend(stranger, respond);
    await stranger.goto('/');
    await expect(stranger.getByRole('button', { name: 'Log In' })).toBeVisible();
    await stranger.close();
  });
}

test('tabs open after the network was lost, because their code was loaded ahead', async ({
  page,
  context,
}) => {
  // This is the last of the screens whose code is loaded ahead.
  const lastCode = page.waitForResponse(/\/support-\w+\.js$/).then((response) => response.finished());
  await arriveHome(page, 'asha');
  await lastCode;
  await context.setOffline(true);
  await page.getByRole('tab', { name: 'Games', exact: true }).click();
  await expect(page.getByText('GAME ARENA')).toBeVisible();
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await expect(page.getByText('My Profile')).toBeVisible();
});

test('a crash of one screen leaves the application and the room running', async ({ page, world }) => {
  const sockets: string[] = [];
  page.on('websocket', (socket) => {
    const { pathname } = new URL(socket.url());
    sockets.push(pathname);
    socket.on('close', () => sockets.push(`${pathname} closed`));
  });
  const { rooms } = await idsOf(world);
  await openAs(page, 'ravi', `/room/${rooms['Sunset Lounge']}`);
  // Adds a fault to the code of the event screen, which can be switched on and off.
  await page.route(/\/(%5B|\[)id(%5D|\])-\w+\.js/, async (route) => {
    const url = route.request().url().replace(new URL(world.origin).hostname, '127.0.0.1');
    const answer = await route.fetch({ url });
    const faulty = '(window.isFaulty?window.no.such:"eventHowItWorks")';
    await route.fulfill({
      response: answer,
      body: (await answer.text()).replace('"eventHowItWorks"', faulty),
    });
  });
  const setFaulty = (isFaulty: boolean) =>
    page.evaluate((value) => void Object.assign(window, { isFaulty: value }), isFaulty);
  await page.getByRole('button', { name: 'Minimize or Exit Room' }).click();
  await page.getByRole('button', { name: 'Minimize room and keep listening' }).click();
  await homeTab(page).click();
  // The crash is reported, as it should be, but must not fail this test.
  await page.route('**/client-errors', json(200, {}));
  await setFaulty(true);
  await page.getByRole('button', { name: 'Midnight Mehfil Marathon', exact: true }).click();
  await expect(page.getByText('This page has stopped')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Return to Sunset Lounge' })).toBeVisible();
  expect(sockets.filter((name) => name.endsWith('closed'))).toEqual([]);

  await setFaulty(false);
  await page.getByRole('button', { name: 'Try Again', exact: true }).click();
  await expect(page.getByRole('tab', { name: 'Popularity', selected: true })).toBeVisible();
});
