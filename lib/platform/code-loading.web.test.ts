import { showToast } from './toast';

jest.mock('./toast', () => ({ showToast: jest.fn() }));

it('waits for the network with the code of a screen, and begins anew once when that code is gone', async () => {
  jest.useFakeTimers();
  const fetchCode = jest.fn().mockRejectedValue(new Error('gone'));
  const network = { onLine: false };
  const reload = jest.fn();
  const stored = new Map<string, string>();
  const page = Object.assign(globalThis as { __loadBundleAsync?: (path: string) => Promise<void> }, {
    window: Object.assign(new EventTarget(), { location: { reload } }),
    navigator: network,
    sessionStorage: {
      getItem: (key: string) => stored.get(key) ?? null,
      setItem: (key: string, value: string) => stored.set(key, value),
    },
    __loadBundleAsync: fetchCode as (path: string) => Promise<void>,
  });
  require('./code-loading.web');

  const screen = page.__loadBundleAsync('room');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchCode).toHaveBeenCalledTimes(1);
  expect(showToast).toHaveBeenCalledTimes(1);
  fetchCode.mockResolvedValueOnce(undefined);
  network.onLine = true;
  page.window.dispatchEvent(new Event('online'));
  await expect(screen).resolves.toBeUndefined();

  void page.__loadBundleAsync('old');
  await jest.advanceTimersByTimeAsync(60_000);
  const again = expect(page.__loadBundleAsync('old')).rejects.toThrow('gone');
  await jest.advanceTimersByTimeAsync(60_000);
  await again;
  expect(reload).toHaveBeenCalledTimes(1);
});

it('fetches code ahead one by one, and only once nobody waits for any', async () => {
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
