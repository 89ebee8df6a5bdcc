// A screen's code is loaded when it first opens. Without retries, a failed load would crash the application.
import i18n from '@/lib/i18n/i18n';
import { sleep } from '@/lib/time/sleep';
import { whenIdle } from '@/lib/when-idle';
import { showToast } from './toast';

const ATTEMPTS = 3;
const PAUSE_MS = 1000;
/** Pause between two checks of whether the server can be reached again. */
const SERVER_CHECK_MS = 3000;
const RELOADED_FOR = 'tavrio.reloaded-for';

interface Loader {
  __loadBundleAsync?: (path: string) => Promise<void>;
  /** Files that screens share, and which of them each script needs, from scripts/bundler/share-code.cjs. */
  __sharedCode?: { files: string[]; needs: Record<string, number[]> };
  /** Functions that define shared modules, by id. Each is called when all files that it needs are loaded. */
  __later?: Record<string, () => void>;
}

const loader = globalThis as Loader;
const load = loader.__loadBundleAsync;

const untilOnline = () =>
  new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));

/** The scripts of the page on the server, which identify a release. Empty if it can't be reached. */
async function newestScripts(): Promise<string[]> {
  try {
    const page = await fetch('/', { cache: 'no-store' });
    return [...(await page.text()).matchAll(/<script src="([^"?]+)/g)].map(([, src]) => src!);
  } catch {
    return [];
  }
}

/** Whether it is worth trying to load a missing file again. If the server is away, waits for it first. */
async function isWorthRetrying(): Promise<boolean> {
  const newest = await newestScripts();
  if (newest.length === 0) {
    showToast(i18n.t('errors:network'));
    do await (navigator.onLine ? sleep(SERVER_CHECK_MS) : untilOnline());
    while ((await newestScripts()).length === 0);
    return true;
  }
  const own = [...document.scripts].map((script) => script.getAttribute('src'));
  if (newest.every((src) => own.some((one) => one?.startsWith(src)))) return false;
  // A newer release no longer has the files of the open page. Reload it, but only once, to avoid a loop.
  if (sessionStorage.getItem(RELOADED_FOR) === newest.join()) return false;
  sessionStorage.setItem(RELOADED_FOR, newest.join());
  window.location.reload();
  return new Promise(() => {});
}

let runningCheck: Promise<boolean> | undefined;

/** Several files may fail at once. They share one check, and the user sees one message. */
function sharedRetryCheck(): Promise<boolean> {
  runningCheck ??= isWorthRetrying().finally(() => {
    runningCheck = undefined;
  });
  return runningCheck;
}

async function loadWithRetries(path: string, attempts = ATTEMPTS): Promise<void> {
  try {
    await load?.(path);
  } catch {
    if (attempts > 1 && navigator.onLine) {
      await sleep(PAUSE_MS);
      return loadWithRetries(path, attempts - 1);
    }
    // The network may have come back since the last attempt.
    return (await sharedRetryCheck()) ? loadWithRetries(path) : load?.(path);
  }
}

const arrived = new Set<number>();

/** Loads the shared files first: a module that runs without its dependencies stays broken. */
async function loadInOrder(path: string): Promise<void> {
  const { files = [], needs = {} } = loader.__sharedCode ?? {};
  const name = path.slice(path.lastIndexOf('/') + 1);
  /** `path` stands for a module that is in one of the shared files and has no file of its own. */
  const isShared = name.startsWith('~');
  const shared = needs[name] ?? [];
  if (shared.length > 0 && !isShared) preload(path);
  await Promise.all(
    shared.map(async (index) => {
      await loadWithRetries(path.replace(name, files[index]!));
      arrived.add(index);
    }),
  );
  for (const [id, begin] of Object.entries(loader.__later ?? {})) {
    if (!needs[`~${id}`]?.every((index) => arrived.has(index))) continue;
    delete loader.__later?.[id];
    begin();
  }
  if (!isShared) await loadWithRetries(path);
}

function preload(path: string): void {
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href: path });
  document.head.append(link);
}

interface ScreenCode {
  default?: { runAhead?: () => void };
}

/** Prefetching starts after this pause, when everything that the page shows first has loaded. */
const AHEAD_MS = 4000;

/** Formats a first date in advance. On a cheap phone this takes a fifth of a second, which must not delay a tap. */
async function formatFirstDate(): Promise<ScreenCode> {
  new Intl.DateTimeFormat(undefined, { weekday: 'short' }).format();
  return {};
}

const ahead: (() => Promise<ScreenCode>)[] = [formatFirstDate];
let loadsUnderWay = 0;
let isFetchingAhead = false;
let pause: ReturnType<typeof setTimeout> | undefined;

/** Prefetches once no other code is loading. On a slow network, it would delay the screen that the user has opened. */
function fetchAheadLater(): void {
  clearTimeout(pause);
  if (loadsUnderWay === 0 && !isFetchingAhead) pause = setTimeout(fetchOneByOne, AHEAD_MS);
}

const untilIdle = () => new Promise<void>((resolve) => void whenIdle(resolve));

/** Lets a screen run its modules before it opens. Otherwise they run when first used, which can be many at once. */
function runAhead({ default: screen }: ScreenCode): void {
  screen?.runAhead?.();
}

async function fetchOneByOne(): Promise<void> {
  isFetchingAhead = true;
  for (let next = ahead.shift(); next; next = ahead.shift()) {
    await untilIdle();
    const code = await next().catch(() => null);
    if (!code) continue;
    await untilIdle();
    runAhead(code);
  }
  isFetchingAhead = false;
}

async function loadCode(path: string): Promise<void> {
  loadsUnderWay += 1;
  clearTimeout(pause);
  try {
    await loadInOrder(path);
  } finally {
    loadsUnderWay -= 1;
    fetchAheadLater();
  }
}

if (load) loader.__loadBundleAsync = loadCode;

/** Loads a screen's code early, so that it opens at once, even without a network. */
export function fetchCodeAhead(importScreen: () => Promise<ScreenCode>): void {
  ahead.push(importScreen);
  fetchAheadLater();
}
