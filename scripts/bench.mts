// How soon the client can be used, as on a cheap phone: `npm run bench`, or with one or more addresses of running
// sandboxes, which are measured in turn: `npm run bench -- http://localhost:8787 http://localhost:8788`.
import { type Browser, type CDPSession, chromium, type Page } from '@playwright/test';
import { chromiumPath, quietChromium } from '../e2e/support/chromium';
import { createSandbox } from '../sandbox/server';
import { buildWeb } from './lib/web-build';

const RUNS = Number(process.env.RUNS ?? 5);
const SLOWER = 4;
const MOBILE = { offline: false, latency: 40, downloadThroughput: 200_000, uploadThroughput: 90_000 };

/** An empty page with some work to do: when its figure moves, the machine was busy, not the client slower. */
const EMPTY = `data:text/html,<script>let x=0;for(let i=0;i<3e7;i++)x+=i%257;document.title=x</script><button>Empty`;

/** Runs in the page: when something with this text or label was first on screen, in ms since the page began. */
function watch(words: string) {
  const found = () =>
    [
      ...document.querySelectorAll<HTMLElement>('[role=button],button,[role=tab],[role=heading],h1,input'),
    ].some(
      (element) =>
        (element.textContent?.includes(words) || element.getAttribute('aria-label')?.includes(words)) &&
        element.getBoundingClientRect().height > 0,
    );
  return new Promise<number>((resolve) => {
    const look = () => requestAnimationFrame(() => (found() ? resolve(performance.now()) : look()));
    look();
  });
}

/** From the finger to the first frame with something new below the touched words, and to the one with `words`. */
function watchTap(words: string) {
  return new Promise<{ first: number; whole: number }>((resolve) => {
    addEventListener(
      'pointerdown',
      ({ timeStamp }) => {
        let first = 0;
        const changes = new MutationObserver(() => {
          changes.disconnect();
          requestAnimationFrame(() => {
            first = performance.now() - timeStamp;
          });
        });
        changes.observe(document.body, { subtree: true, childList: true, attributes: true });
        const look = () =>
          requestAnimationFrame(() => {
            const isThere = [...document.querySelectorAll('[aria-label],[role=heading],h1')].some(
              (element) =>
                (element.getAttribute('aria-label') ?? element.textContent ?? '').includes(words) &&
                element.checkVisibility({ visibilityProperty: true }),
            );
            if (isThere && first > 0) resolve({ first, whole: performance.now() - timeStamp });
            else look();
          });
        look();
      },
      { once: true, capture: true },
    );
  });
}

const figures = new Map<string, number[]>();
const note = (name: string, ms: number) => figures.set(name, [...(figures.get(name) ?? []), ms]);
const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

async function open(browser: Browser, isMobile = false): Promise<[Page, CDPSession]> {
  const context = await browser.newContext({ viewport: { width: 393, height: 852 }, locale: 'en-IN' });
  // What this script's own compiler puts into functions that run in the page.
  await context.addInitScript('globalThis.__name = (named) => named');
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  if (isMobile) await phone.send('Network.emulateNetworkConditions', MOBILE);
  return [page, phone];
}

async function firstSight(browser: Browser, address: string, words: string, user?: string, isMobile = false) {
  const [page] = await open(browser, isMobile);
  if (user) await signIn(page, address, user);
  // Playwright's own waiting would compete with the page.
  await page.goto(address, { waitUntil: 'commit' });
  const ms = await page.evaluate(watch, words);
  return { page, ms };
}

async function signIn(page: Page, address: string, identifier: string) {
  if (address.startsWith('data:')) return;
  await page.goto(`${address}/favicon.ico`);
  await page.evaluate(async (name) => {
    const answer = await fetch('/auth/login', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ identifier: name, password: 'tavrio-demo' }),
    });
    const session = await answer.json();
    for (const key of ['userId', 'accessToken', 'refreshToken'])
      localStorage.setItem(`secure.tavrio.${key}`, session[key]);
    // The sheet with the day's rewards would lie over everything else.
    const day = new Date(Date.now() + 5.5 * 3_600_000).toISOString().slice(0, 10);
    localStorage.setItem(`mmkv.default\\daily_rewards_last_opened_${day}`, 'true');
  }, identifier);
}

/** What is pressed, one after another, and what shows that it is there. */
const TAPS = [
  ['tab', 'Games', 'Ludo'],
  ['tab', 'Messages', 'New message'],
  ['tab', 'Explore', 'Events Tab'],
  ['button', 'Sunset Lounge', 'Minimize or Exit Room'],
  ['button', 'More Room Tools', 'Room Tools'],
  ['button', 'Send Gifts', 'Gifts'],
] as const;

async function taps(page: Page, label: string) {
  await page.waitForTimeout(5_000);
  for (const [role, target, words] of TAPS) {
    const seen = page.evaluate(watchTap, words);
    await page.getByRole(role, { name: target }).first().click();
    const { first, whole } = await Promise.race([
      seen,
      page.waitForTimeout(10_000).then(() => ({ first: Number.NaN, whole: Number.NaN })),
    ]);
    note(`${label} tap ${target}: first change`, first);
    note(`${label} tap ${target}: there`, whole);
    await page.waitForTimeout(2_000);
    if (target === 'More Room Tools') await page.keyboard.press('Escape');
    await page.waitForTimeout(1_000);
  }
}

const given = process.argv.slice(2);
if (given.length === 0) await buildWeb();
const sandbox = given.length === 0 ? await createSandbox() : null;
const addresses = sandbox ? [sandbox.url] : given;
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietChromium });

for (let run = 0; run < RUNS; run += 1) {
  const empty = await firstSight(browser, EMPTY, 'Empty');
  note('an empty page', empty.ms);
  await empty.page.context().close();
  for (const [index, url] of addresses.entries()) {
    const label = addresses.length > 1 ? `${index + 1}:` : '';
    const world = `bench${process.pid}x${run}`;
    const address = url.replace('//', `//${world}.`);
    await fetch(`${url}/sandbox/worlds`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ name: world, scenario: 'quiet' }),
    });
    const sights = [
      ['signed out, first control', 'Log In', undefined, false],
      ['signed in, first rooms', 'Sunset Lounge', 'asha@example.com', false],
      ['signed in, first rooms, 1.6 Mbit/s', 'Sunset Lounge', 'asha@example.com', true],
    ] as const;
    for (const [name, words, user, isMobile] of sights) {
      const { page, ms } = await firstSight(browser, address, words, user, isMobile);
      note(`${label} ${name}`, ms);
      if (user && !isMobile) await taps(page, label);
      await page.context().close();
    }
  }
}

for (const [name, values] of [...figures].sort(([a], [b]) => a.localeCompare(b)))
  console.log(`${String(Math.round(median(values))).padStart(6)} ms  ${name.trim()}`);
await browser.close();
await sandbox?.close();
