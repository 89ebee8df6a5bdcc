// The code of a screen is fetched when it is first opened. Left to fail, that would end the whole application.
import i18n from '@/lib/i18n/i18n';
import { sleep } from '@/lib/sleep';
import { showToast } from './toast';

const ATTEMPTS = 3;
const PAUSE_MS = 1000;
const RELOADED_FOR = 'tavrio.reloaded-for';

const loader = globalThis as { __loadBundleAsync?: (path: string) => Promise<void> };
const load = loader.__loadBundleAsync;

const networkBack = () =>
  new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));

/** A newer release no longer has the files of an open page, which begins anew with it: once, lest it never ends. */
function startNewRelease(path: string, error: unknown): Promise<void> {
  if (sessionStorage.getItem(RELOADED_FOR) === path) throw error;
  sessionStorage.setItem(RELOADED_FOR, path);
  window.location.reload();
  return new Promise(() => {});
}

async function loadPatiently(path: string, attempts = ATTEMPTS): Promise<void> {
  try {
    await load?.(path);
  } catch (error) {
    if (!navigator.onLine) {
      showToast(i18n.t('errors:network'));
      await networkBack();
      return loadPatiently(path);
    }
    if (attempts <= 1) return startNewRelease(path, error);
    await sleep(PAUSE_MS);
    return loadPatiently(path, attempts - 1);
  }
}

if (load) loader.__loadBundleAsync = (path) => loadPatiently(path);
