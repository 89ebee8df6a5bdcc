import { type APIResponse, test as base, expect, type Page, request } from '@playwright/test';
import { indiaDate } from '@/lib/time/india-time';

export { expect };

const port = Number(process.env.E2E_PORT);

/** A world of the sandbox that belongs to one journey, and the controls that steer it. */
export interface World {
  name: string;
  /** The client's address in this world. */
  origin: string;
  post(path: string, body?: unknown): Promise<unknown>;
  get(path: string): Promise<unknown>;
  delete(path: string): Promise<unknown>;
}

async function answer(response: APIResponse) {
  if (!response.ok())
    throw new Error(`${response.url()} answered ${response.status()}: ${await response.text()}`);
  const text = await response.text();
  return text ? JSON.parse(text) : undefined;
}

export const test = base.extend<{ world: World; dialect: string }>({
  /** "other": the sandbox speaks as another backend may. */
  dialect: ['own', { option: true }],
  world: async ({ browser, dialect }, use, info) => {
    const name = `t${info.testId.replace(/[^a-z0-9]/gi, '').slice(-10)}r${info.retry}`.toLowerCase();
    const api = await request.newContext({
      baseURL: `http://127.0.0.1:${port}`,
      extraHTTPHeaders: { 'x-sandbox-world': name },
    });
    await api.post('/sandbox/worlds', { data: { name, scenario: 'quiet' } });
    await api.post('/sandbox/dialect', { data: { other: dialect === 'other' } });
    await use({
      name,
      origin: `http://${name}.localhost:${port}`,
      post: async (path, body = {}) => answer(await api.post(`/sandbox${path}`, { data: body })),
      get: async (path) => answer(await api.get(`/sandbox${path}`)),
      delete: async (path) => answer(await api.delete(`/sandbox${path}`)),
    });
    // The phones of the others would go on drawing their rooms while the next journeys run.
    await Promise.all(browser.contexts().map((context) => context.close()));
    // Nothing may go wrong behind what a journey looks at, either.
    expect(await answer(await api.get('/sandbox/client-errors'))).toEqual([]);
    await api.dispose();
  },
  baseURL: async ({ world }, use) => use(world.origin),
});

/** The day's first visit opens a sheet with rewards, which would lie over everything else. */
const keepRewardsClosed = (page: Page) =>
  page.evaluate((day) => {
    localStorage.setItem(`mmkv.default\\daily_rewards_last_opened_${day}`, 'true');
  }, indiaDate(Date.now()));

/** Signs a demo user in on the sign-in screen and waits for the signed-in home. */
export async function signIn(page: Page, name: string, password = 'tavrio-demo') {
  await page.goto('/');
  await keepRewardsClosed(page);
  await fillSignIn(page, name, password);
}

/** Opens the client with a demo user signed in already; the sign-in form has journeys of its own. */
export async function openAs(page: Page, name: string, path = '/') {
  // Any small file of the same origin: its storage is the client's.
  await page.goto('/favicon.ico');
  await keepRewardsClosed(page);
  await page.evaluate(async (identifier) => {
    const answer = await fetch('/auth/login', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ identifier, password: 'tavrio-demo' }),
    });
    const session = await answer.json();
    for (const key of ['userId', 'accessToken', 'refreshToken']) {
      localStorage.setItem(`secure.tavrio.${key}`, session[key]);
    }
  }, `${name}@example.com`);
  await page.goto(path);
}

/** Signs in where the page is. */
export async function fillSignIn(page: Page, name: string, password = 'tavrio-demo') {
  await page.getByPlaceholder('Email or phone (+91...)').fill(`${name}@example.com`);
  await page.getByPlaceholder('Enter your password').fill(password);
  await page.getByRole('button', { name: 'Log In' }).click();
}
