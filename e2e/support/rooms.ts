// Helpers for tests with several users: pages for each of them, and calls to the backend in their name.
import type { Browser, Page } from '@playwright/test';
import { expect, openAs, type World } from './test';

interface Ids {
  /** By username. */
  people: Record<string, string>;
  /** By name. */
  rooms: Record<string, string>;
}

export const idsOf = async (world: World): Promise<Ids> => (await world.get('/world')) as Ids;

/** Calls the backend as this user, from a phone of its own. */
export async function callAs(world: World, name: string, method: string, path: string, body?: object) {
  const base = `http://127.0.0.1:${new URL(world.origin).port}`;
  const headers: Record<string, string> = {
    'content-type': 'application/json',
    'x-sandbox-world': world.name,
  };
  const send = async (address: string, verb: string, content?: object) => {
    const answer = await fetch(base + address, {
      method: verb,
      headers,
      body: content && JSON.stringify(content),
    });
    const text = await answer.text();
    if (!answer.ok) throw new Error(`${verb} ${address} answered ${answer.status}: ${text}`);
    return text ? JSON.parse(text) : undefined;
  };
  const login = { identifier: `${name}@example.com`, password: 'tavrio-demo', deviceId: `phone-of-${name}` };
  const { accessToken } = await send('/auth/login', 'POST', login);
  headers.authorization = `Bearer ${accessToken}`;
  return send(path, method, body);
}

export const goldOf = async (world: World, name: string): Promise<number> =>
  (await callAs(world, name, 'GET', '/me/wallet')).goldCoins;

/** Sends an event to everybody in a room, or to one person. Repeats it until somebody is connected to receive it. */
export async function push(
  world: World,
  to: { room: string } | { user: string },
  type: string,
  payload: object,
): Promise<void> {
  const reached = async () => {
    const answer = await world.post('/push', { ...to, event: { type, payload } });
    return (answer as { connections: number }).connections;
  };
  await expect.poll(reached).toBeGreaterThan(0);
}

/** Waits until these users' sockets are open. Before that, they would miss the offer of a match. */
export async function untilConnected(world: World, ...users: string[]): Promise<void> {
  for (const user of users) await push(world, { user }, 'PONG', {});
}

export const homeTab = (page: Page) => page.getByRole('tab', { name: 'Explore', exact: true });

/** Opens the home screen with this user signed in, and waits for it. */
export async function arriveHome(page: Page, name: string): Promise<void> {
  await openAs(page, name);
  await homeTab(page).waitFor();
}

/**
 * Opens the client for another user, in a browser context of its own. There, animations are turned off in the system
 * settings: this needs to be tested, too, and saves a tenth of the drawing.
 */
export async function openPageAs(browser: Browser, world: World, name: string, path?: string): Promise<Page> {
  const context = await browser.newContext({ baseURL: world.origin, reducedMotion: 'reduce' });
  const page = await context.newPage();
  await openAs(page, name, path);
  return page;
}
