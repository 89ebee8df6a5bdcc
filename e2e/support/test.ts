import { type APIResponse, test as base, expect, type Page, request } from '@playwright/test';
import { indiaDate } from '@/lib/time/india-time';

export { expect };

const port = Number(process.env.E2E_PORT);

/** A sandbox world for one test alone, and the calls that control it. */
export interface World {
  name: string;
  /** The client's address in this world. */
  origin: string;
  post(path: string, body?: unknown): Promise<unknown>;
  get(path: string): Promise<unknown>;
  delete(path: string): Promise<unknown>;
}

async function contentOf(response: APIResponse) {
  if (!response.ok())
    throw new Error(`${response.url()} answered ${response.status()}: ${await response.text()}`);
  const text = await response.text();
  return text ? JSON.parse(text) : undefined;
}

/** Sent instead of an animation. The client would take a file of up to 512 bytes for broken, and download it again. */
const STAND_IN = 'No animation. '.repeat(50);

interface Options {
  /** "other" makes the sandbox use different field names and formats, as another backend might. */
  dialect: string;
  /** Whether the animations of gifts and rockets can be downloaded. */
  hasAnimations: boolean;
}

export const test = base.extend<Options & { world: World }>({
  dialect: ['own', { option: true }],
  hasAnimations: [false, { option: true }],
  world: async ({ browser, dialect, hasAnimations }, use, info) => {
    const name = `t${info.testId.replace(/[^a-z0-9]/gi, '').slice(-10)}r${info.retry}`.toLowerCase();
    const api = await request.newContext({
      baseURL: `http://127.0.0.1:${port}`,
      extraHTTPHeaders: { 'x-sandbox-world': name },
    });
    // In the scenario "quiet", no simulated users do anything by themselves.
    await api.post('/sandbox/worlds', { data: { name, scenario: 'quiet' } });
    await api.post('/sandbox/dialect', { data: { other: dialect === 'other' } });
    // Every test begins with an empty cache, and would otherwise download 14 MB of animations.
    for (const kind of hasAnimations ? [] : ['gifts', 'rocket'])
      await api.post('/sandbox/answers', {
        data: { path: `/cdn/v2/${kind}/animations/*`, status: 200, body: STAND_IN, times: 1000 },
      });
    await use({
      name,
      origin: `http://${name}.localhost:${port}`,
      post: async (path, body = {}) => contentOf(await api.post(`/sandbox${path}`, { data: body })),
      get: async (path) => contentOf(await api.get(`/sandbox${path}`)),
      delete: async (path) => contentOf(await api.delete(`/sandbox${path}`)),
    });
    // Otherwise the other users' pages would go on drawing while the next tests run.
    await Promise.all(browser.contexts().map((context) => context.close()));
    // The client must not have reported any errors, even if the test did not see them.
    expect(await contentOf(await api.get('/sandbox/client-errors'))).toEqual([]);
    await api.dispose();
  },
  baseURL: async ({ world }, use) => use(world.origin),
});

/**
 * Keeps the sheet with daily rewards closed. It opens on the first visit of a day, and would cover the screen. Some tests
 * run past midnight, because they set the clock forward.
 */
const keepRewardsClosed = (page: Page) =>
  page.evaluate(
    (days) => {
      for (const day of days) localStorage.setItem(`mmkv.default\\daily_rewards_last_opened_${day}`, 'true');
    },
    [indiaDate(Date.now()), indiaDate(Date.now() + 24 * 3_600_000)],
  );

/** Signs a demo user in on the sign-in screen. */
export async function signIn(page: Page, name: string, password = 'tavrio-demo') {
  await page.goto('/');
  await keepRewardsClosed(page);
  await fillSignIn(page, name, password);
}

/**
 * Opens the client with a demo user already signed in. Only the tests of the sign-in form need the form
 * itself.
 */
export async function openAs(page: Page, name: string, path = '/') {
  // Any small file of the same origin gives access to the client's storage.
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

/** Fills in the sign-in form on the current page. */
export async function fillSignIn(page: Page, name: string, password = 'tavrio-demo') {
  await page.getByPlaceholder('Email or phone (+91...)').fill(`${name}@example.com`);
  await page.getByPlaceholder('Enter your password').fill(password);
  await page.getByRole('button', { name: 'Log In' }).click();
}
