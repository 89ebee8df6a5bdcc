// The code of a screen is fetched when it is first opened. Left to fail, that would end the whole application.
import i18n from '@/lib/i18n/i18n';
import { sleep } from '@/lib/time/sleep';
import { whenIdle } from '@/lib/when-idle';
import { showToast } from './toast';

const ATTEMPTS = 3;
const PAUSE_MS = 1000;
/** Between two looks for a server that is away. */
const AWAY_MS = 3000;
const RELOADED_FOR = 'tavrio.reloaded-for';

interface Loader {
  __loadBundleAsync?: (path: string) => Promise<void>;
  /** Files that screens share, and which of them each script needs; scripts/bundler/share-code.cjs writes it. */
  __sharedCode?: { files: string[]; needs: Record<string, number[]> };
  /** Shared modules that are opened later, by number: each begins to exist when all that it needs is there. */
  __later?: Record<string, () => void>;
}

const loader = globalThis as Loader;
const load = loader.__loadBundleAsync;

const networkBack = () =>
  new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));

/** The scripts of the page as the server has it now: they tell releases apart. None when something else answers, or nobody. */
async function newestScripts(): Promise<string[]> {
  try {
    const page = await fetch('/', { cache: 'no-store' });
    return [...(await page.text()).matchAll(/<script src="([^"?]+)/g)].map(([, src]) => src!);
  } catch {
    return [];
  }
}

/** Whether a file that did not come still may. */
async function findOut(): Promise<boolean> {
  const newest = await newestScripts();
  if (newest.length === 0) {
    showToast(i18n.t('errors:network'));
    do await (navigator.onLine ? sleep(AWAY_MS) : networkBack());
    while ((await newestScripts()).length === 0);
    return true;
  }
  const own = [...document.scripts].map((script) => script.getAttribute('src'));
  if (newest.every((src) => own.some((one) => one?.startsWith(src)))) return false;
  // A newer release no longer has the files of an open page, which begins anew with it: once, lest it never ends.
  if (sessionStorage.getItem(RELOADED_FOR) === newest.join()) return false;
  sessionStorage.setItem(RELOADED_FOR, newest.join());
  window.location.reload();
  return new Promise(() => {});
}

let finding: Promise<boolean> | undefined;

/** Files fail side by side: one asks for all, and the user hears of it once. */
function mayStillCome(): Promise<boolean> {
  finding ??= findOut().finally(() => {
    finding = undefined;
  });
  return finding;
}

async function loadPatiently(path: string, attempts = ATTEMPTS): Promise<void> {
  try {
    await load?.(path);
  } catch {
    if (attempts > 1 && navigator.onLine) {
      await sleep(PAUSE_MS);
      return loadPatiently(path, attempts - 1);
    }
    // The line may have come back since the last attempt.
    return (await mayStillCome()) ? loadPatiently(path) : load?.(path);
  }
}

const arrived = new Set<number>();

/** A module that runs without what it builds on stays broken: the shared files come first. */
async function loadInOrder(path: string): Promise<void> {
  const { files = [], needs = {} } = loader.__sharedCode ?? {};
  const name = path.slice(path.lastIndexOf('/') + 1);
  /** It lies in one of the shared files itself. */
  const isShared = name.startsWith('~');
  const shared = needs[name] ?? [];
  if (shared.length > 0 && !isShared) fetchAhead(path);
  await Promise.all(
    shared.map(async (index) => {
      await loadPatiently(path.replace(name, files[index]!));
      arrived.add(index);
    }),
  );
  for (const [id, begin] of Object.entries(loader.__later ?? {})) {
    if (!needs[`~${id}`]?.every((index) => arrived.has(index))) continue;
    delete loader.__later?.[id];
    begin();
  }
  if (!isShared) await loadPatiently(path);
}

function fetchAhead(path: string): void {
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href: path });
  document.head.append(link);
}

interface ScreenCode {
  default?: { runAhead?: () => void };
}

/** After everything that the page shows first. */
const AHEAD_MS = 4000;

/** The first date that a page writes takes a cheap phone a fifth of a second, which no tap should wait for. */
async function learnDates(): Promise<ScreenCode> {
  new Intl.DateTimeFormat(undefined, { weekday: 'short' }).format();
  return {};
}

const ahead: (() => Promise<ScreenCode>)[] = [learnDates];
let loadsUnderWay = 0;
let isFetchingAhead = false;
let pause: ReturnType<typeof setTimeout> | undefined;

/** On a slow network, code that can wait would take its time from what somebody is waiting for. */
function fetchAheadLater(): void {
  clearTimeout(pause);
  if (loadsUnderWay === 0 && !isFetchingAhead) pause = setTimeout(fetchOneByOne, AHEAD_MS);
}

const nobodyWaits = () => new Promise<void>((resolve) => void whenIdle(resolve));

/** Modules run when something of them is read. A screen whose first frame needs many of them names what else to run. */
function runAhead({ default: screen }: ScreenCode): void {
  screen?.runAhead?.();
}

async function fetchOneByOne(): Promise<void> {
  isFetchingAhead = true;
  for (let next = ahead.shift(); next; next = ahead.shift()) {
    await nobodyWaits();
    const code = await next().catch(() => null);
    if (!code) continue;
    await nobodyWaits();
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

/** For a screen that must open at once, also when the network has just gone. */
export function fetchCodeAhead(importScreen: () => Promise<ScreenCode>): void {
  ahead.push(importScreen);
  fetchAheadLater();
}
