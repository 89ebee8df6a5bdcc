// Helpers for people in rooms: their ids, and what they do outside the browser.
import type { Browser, Page } from '@playwright/test';
import { expect, openAs, type World } from './test';

interface Names {
  people: Record<string, string>;
  rooms: Record<string, string>;
}

export const idsOf = async (world: World): Promise<Names> => (await world.get('/world')) as Names;

/** Calls the backend as another user, as if from another phone. */
export async function callAs(world: World, name: string, method: string, path: string, body?: object) {
  const base = `http://127.0.0.1:${new URL(world.origin).port}`;
  const headers: Record<string, string> = {
    'content-type': 'application/json',
    'x-sandbox-world': world.name,
  };
  const ask = async (address: string, how: string, content?: object) => {
    const answer = await fetch(base + address, {
      method: how,
      headers,
      body: content && JSON.stringify(content),
    });
    const text = await answer.text();
    if (!answer.ok) throw new Error(`${how} ${address} answered ${answer.status}: ${text}`);
    return text ? JSON.parse(text) : undefined;
  };
  const login = { identifier: `${name}@example.com`, password: 'tavrio-demo', deviceId: `phone-of-${name}` };
  const { accessToken } = await ask('/auth/login', 'POST', login);
  headers.authorization = `Bearer ${accessToken}`;
  return ask(path, method, body);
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

export const home = (page: Page) => page.getByRole('tab', { name: 'Explore', exact: true });

/** Opens the client with this user signed in, and waits for the home screen. */
export async function arriveHome(page: Page, name: string): Promise<void> {
  await openAs(page, name);
  await home(page).waitFor();
}

/**
 * Opens the client for another user, in a browser context of their own. This user has turned animations off in the
 * system settings, which is a case to test, too, and saves a tenth of the drawing.
 */
export async function another(browser: Browser, world: World, name: string, path?: string): Promise<Page> {
  const context = await browser.newContext({ baseURL: world.origin, reducedMotion: 'reduce' });
  const page = await context.newPage();
  await openAs(page, name, path);
  return page;
}
