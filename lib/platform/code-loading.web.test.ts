import { showToast } from './toast';

jest.mock('./toast', () => ({ showToast: jest.fn() }));

it('loads a screen once the network and the server are back, and reloads the page once for a new release', async () => {
  jest.useFakeTimers();
  const fetchCode = jest.fn().mockRejectedValue(new Error('gone'));
  const fetchPage = jest.fn().mockRejectedValue(new TypeError('Failed to fetch'));
  const network = { onLine: false };
  const reload = jest.fn();
  const stored = new Map<string, string>();
  const page = Object.assign(globalThis as { __loadBundleAsync?: (path: string) => Promise<void> }, {
    window: Object.assign(new EventTarget(), { location: { reload } }),
    document: { scripts: [{ getAttribute: () => '/first.js' }] },
    navigator: network,
    sessionStorage: {
      getItem: (key: string) => stored.get(key) ?? null,
      setItem: (key: string, value: string) => stored.set(key, value),
    },
    fetch: fetchPage,
    __loadBundleAsync: fetchCode as (path: string) => Promise<void>,
  });
  const serve = (script: string) =>
    fetchPage.mockResolvedValue({ text: async () => `<script src="${script}" defer></script>` });
  require('./code-loading.web');
  const open = async (...paths: string[]) => {
    const screens = paths.map((path) => page.__loadBundleAsync!(path).catch(() => 'gone'));
    await jest.advanceTimersByTimeAsync(60_000);
    return screens;
  };

  // The browser is offline.
  const [room] = await open('room');
  expect(fetchCode).toHaveBeenCalledTimes(1);
  expect(showToast).toHaveBeenCalledTimes(1);
  fetchCode.mockResolvedValueOnce(undefined);
  serve('/first.js');
  network.onLine = true;
  page.window.dispatchEvent(new Event('online'));
  await expect(room).resolves.toBeUndefined();

  // The server restarts: two files wait for it, and the user sees one message.
  fetchPage.mockRejectedValue(new TypeError('Failed to fetch'));
  const screens = await open('store', 'wallet');
  expect(showToast).toHaveBeenCalledTimes(2);
  fetchCode.mockResolvedValueOnce(undefined).mockResolvedValueOnce(undefined);
  serve('/first.js');
  await jest.advanceTimersByTimeAsync(60_000);
  await expect(Promise.all(screens)).resolves.toEqual([undefined, undefined]);

  // A file is missing although the page is up to date. Reloading it wouldn't help.
  const [missing] = await open('missing');
  await expect(missing).resolves.toBe('gone');
  expect(reload).not.toHaveBeenCalled();

  // The server has a newer release, without the files of this page.
  serve('/second.js');
  await open('old', 'older');
  expect(reload).toHaveBeenCalledTimes(1);
  // After the reload, a cache still returns the old page.
  jest.resetModules();
  page.__loadBundleAsync = fetchCode;
  require('./code-loading.web');
  const [kept] = await open('old');
  await expect(kept).resolves.toBe('gone');
  expect(reload).toHaveBeenCalledTimes(1);
});

it('prefetches code one screen at a time, after all requested code has loaded', async () => {
  jest.useFakeTimers();
  jest.resetModules();
  const arrived: (() => void)[] = [];
  const page = globalThis as { __loadBundleAsync?: (path: string) => Promise<void> };
  page.__loadBundleAsync = () => new Promise((resolve) => arrived.push(resolve));
  const { fetchCodeAhead } = require('./code-loading.web');
  const asked: string[] = [];
  for (const screen of ['room', 'store'])
    fetchCodeAhead(() => {
      asked.push(screen);
      return page.__loadBundleAsync?.(screen);
    });

  void page.__loadBundleAsync('home');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual([]);
  arrived[0]?.();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual(['room']);
  arrived[1]?.();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual(['room', 'store']);
});
