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
