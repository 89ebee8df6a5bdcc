// Measures how soon the client can be used on a cheap phone: `npm run bench`. Given the addresses of running
// sandboxes, it compares them: `npm run bench -- http://localhost:8787 http://localhost:8788`.
import { type Browser, type CDPSession, chromium, type Locator, type Page } from '@playwright/test';
import { chromiumPath, quietChromium } from '../e2e/support/chromium';
import { createSandbox } from '../sandbox/server';
import { reduceRoomEvent } from '../store/room/reduce';
import { emptySeat } from '../store/room/seats';
import { type HeldRoom, initialRoomState, type RoomState } from '../store/room/state';
import { roomEvent } from './lib/room-events';
import { buildWeb } from './lib/web-build';

const RUNS = Number(process.env.RUNS ?? 5);
/** `ONLY=taps` skips the page loads that the taps do not need, and `ONLY=starts` skips the taps. */
const { ONLY } = process.env;
const CPU_SLOWDOWN = 4;
const MOBILE_NETWORK = { offline: false, latency: 40, downloadThroughput: 200_000, uploadThroughput: 90_000 };

/** A page with a fixed amount of work, as a reference: if its time changes, the machine was busy. */
const REFERENCE_PAGE = `data:text/html,<script>let x=0;for(let i=0;i<3e7;i++)x+=i%257;document.title=x</script><button>Empty`;

/**
 * Runs in the page. Returns the time at which a control with this text or label first appeared, in ms since the page
 * began.
 */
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

/**
 * Runs in the page. Measures how long a tap takes until three things are drawn: a reaction to the touch, the
 * first content of what it opens, and the content with `words`. The first counts from touching the screen,
 * the others from lifting the finger.
 */
function watchTap(words: string) {
  return new Promise<Record<'touched' | 'opens' | 'there', number>>((resolve) => {
    const begin = ({ target, timeStamp: touchedAt }: PointerEvent) => {
      const control = (target as Element).closest('[role]');
      const opacity = control ? Number(getComputedStyle(control).opacity) : 0;
      const seen = { touched: 0, opens: 0, there: 0 };
      let liftedAt = touchedAt;
      addEventListener('pointerup', ({ timeStamp }) => (liftedAt = timeStamp), { once: true, capture: true });
      let hasOpened = false;
      const changes = new MutationObserver((records) => {
        hasOpened ||= records.some(
          ({ target: changed, type, addedNodes }) =>
            !control?.contains(changed) &&
            // A tab that was open before only changes its attribute. Everything else is added, and an empty
            // frame does not count.
            (type === 'attributes' ||
              [...addedNodes].some(
                (node) =>
                  node instanceof HTMLElement && (node.textContent !== '' || node.querySelector('img,svg')),
              )),
        );
      });
      changes.observe(document.body, { subtree: true, childList: true, attributeFilter: ['aria-hidden'] });
      const look = () =>
        requestAnimationFrame(() => {
          const isThere = [...document.querySelectorAll('[aria-label],[role=heading],h1')].some(
            (element) =>
              (element.getAttribute('aria-label') ?? element.textContent ?? '').includes(words) &&
              element.checkVisibility({ visibilityProperty: true }),
          );
          const hasReacted = hasOpened || (control && Number(getComputedStyle(control).opacity) < opacity);
          const drawn = new MessageChannel();
          drawn.port1.onmessage = () => {
            const now = performance.now();
            if (hasReacted || hasOpened) seen.touched ||= now - touchedAt;
            if (hasOpened) seen.opens ||= now - liftedAt;
            if (hasOpened && isThere) seen.there ||= now - liftedAt;
            if (seen.there === 0) return;
            changes.disconnect();
            resolve(seen);
          };
          drawn.port2.postMessage(null);
          if (seen.there === 0) look();
        });
      look();
    };
    addEventListener('pointerdown', begin, { once: true, capture: true });
  });
}

const figures = new Map<string, number[]>();
const note = (name: string, ms: number) => figures.set(name, [...(figures.get(name) ?? []), ms]);
const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

async function open(browser: Browser, isMobile = false): Promise<[Page, CDPSession]> {
  const context = await browser.newContext({
    viewport: { width: 393, height: 852 },
    locale: 'en-IN',
    hasTouch: true,
  });
  // The compiler of this script adds calls of `__name` to the functions that run in the page.
  await context.addInitScript('globalThis.__name = (named) => named');
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  if (isMobile) await phone.send('Network.emulateNetworkConditions', MOBILE_NETWORK);
  return [page, phone];
}

async function firstSight(browser: Browser, address: string, words: string, user?: string, isMobile = false) {
  const [page, phone] = await open(browser, isMobile);
  if (user) await signIn(page, address, user);
  // Playwright's own waiting would compete with the page for the processor.
  await page.goto(address, { waitUntil: 'commit' });
  const ms = await page.evaluate(watch, words);
  return { page, phone, ms };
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
    // Otherwise the sheet with daily rewards would cover the screen.
    const day = new Date(Date.now() + 5.5 * 3_600_000).toISOString().slice(0, 10);
    localStorage.setItem(`mmkv.default\\daily_rewards_last_opened_${day}`, 'true');
  }, identifier);
}

/** The taps in their order: the role and label of the control, and a text in what it opens. */
const TAPS = [
  ['tab', 'Games', 'Ludo'],
  ['tab', 'Messages', 'Start New Conversation'],
  ['tab', 'Explore', 'Events Tab'],
  ['button', 'Sunset Lounge', 'More Room Tools'],
  ['button', 'More Room Tools', 'Room Tools'],
  ['button', 'Send Gifts', 'Lucky gifts'],
  ['button', 'View room members', 'Room Members'],
] as const;

/** How long a finger touches the screen. */
const TOUCH_MS = 60;

async function tap(page: Page, phone: CDPSession, target: Locator): Promise<void> {
  const box = await target.boundingBox();
  if (!box) throw new Error(`Nothing to tap: ${target}`);
  const finger = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  await phone.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [finger] });
  await page.waitForTimeout(TOUCH_MS);
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function measureTaps(page: Page, phone: CDPSession, label: string) {
  // By then the home screen has loaded, and has fetched the code of other screens.
  await page.waitForTimeout(12_000);
  for (const [role, name, words] of TAPS) {
    const seen = page.evaluate(watchTap, words);
    await tap(page, phone, page.getByRole(role, { name }).first());
    const late = page.waitForTimeout(15_000).then(() => {
      throw new Error(`"${words}" never came after a tap on "${name}".`);
    });
    for (const [what, ms] of Object.entries(await Promise.race([seen, late])))
      note(`${label} tap ${name}: ${what}`, ms);
    await page.waitForTimeout(3_000);
    // Closes sheets, but stays in the room.
    if (await page.getByRole('dialog').count()) await page.keyboard.press('Escape');
    await page.waitForTimeout(1_000);
  }
}

/** Measures how long 100,000 events take to update the state of a room, without a page. */
function measureRoomEvents(): void {
  const room = { _id: 'room', seatsArray: Array.from({ length: 15 }, (_, i) => emptySeat(i)) } as HeldRoom;
  let state: RoomState = { ...initialRoomState(), activeRoomId: 'room', room };
  const startedAt = performance.now();
  for (let n = 1; n <= 100_000; n++)
    state = reduceRoomEvent(state, roomEvent('room', n), { now: n, myUserId: 'me', newId: () => 'new' });
  note('100,000 events of a room', performance.now() - startedAt);
}

const given = process.argv.slice(2);
if (given.length === 0) await buildWeb();
const sandbox = given.length === 0 ? await createSandbox() : null;
const addresses = sandbox ? [sandbox.url] : given;
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietChromium });

for (let run = 0; run < RUNS; run += 1) {
  measureRoomEvents();
  const empty = await firstSight(browser, REFERENCE_PAGE, 'Empty');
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
    const starts = [
      ['signed out, first control', 'Log In', undefined, false],
      ['signed in, first rooms', 'Sunset Lounge', 'asha@example.com', false],
      ['signed in, first rooms, 1.6 Mbit/s', 'Sunset Lounge', 'asha@example.com', true],
    ] as const;
    for (const [name, words, user, isMobile] of starts) {
      if (ONLY === 'taps' && (!user || isMobile)) continue;
      const { page, phone, ms } = await firstSight(browser, address, words, user, isMobile);
      note(`${label} ${name}`, ms);
      if (user && !isMobile && ONLY !== 'starts') await measureTaps(page, phone, label);
      await page.context().close();
    }
  }
}

for (const [name, values] of [...figures].sort(([a], [b]) => a.localeCompare(b)))
  console.log(`${String(Math.round(median(values))).padStart(6)} ms  ${name.trim()}`);
await browser.close();
await sandbox?.close();
