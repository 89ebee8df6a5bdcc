import type { FileFolder } from './files';

/** A minimal database that keeps its content when the page reloads. */
function fakeDatabase() {
  const rows = new Map<string, Blob>();
  const answer = (result: unknown) => {
    const request: Record<string, unknown> = { result };
    queueMicrotask(() => (request.onsuccess as () => void)?.());
    return request;
  };
  const store = {
    getAllKeys: () => answer([...rows.keys()]),
    getAll: () => answer([...rows.values()]),
    put: (body: Blob, key: string) => answer(rows.set(key, body)),
    delete: (key: string) => answer(rows.delete(key)),
  };
  return { open: () => answer({ transaction: () => ({ objectStore: () => store }) }) };
}

/** Loads the module as on a new page, with nothing in memory. */
async function load(): Promise<FileFolder> {
  let folder!: FileFolder;
  jest.isolateModules(() => {
    folder = require('./files.web').openFolder('effects');
  });
  await folder.ready;
  return folder;
}

const respond = (status: number, size: number) => {
  globalThis.fetch = jest.fn(async () => new Response(new Uint8Array(size), { status })) as never;
};

beforeEach(() => {
  Object.assign(globalThis, { indexedDB: fakeDatabase() });
  URL.createObjectURL = (body) => `blob:${(body as Blob).size}`;
});

test('keeps a downloaded file for the next start until it is removed', async () => {
  respond(200, 600);
  await expect((await load()).download('https://cdn/a', 'a.1.webp', 512)).resolves.toBe(true);

  const next = await load();
  expect(next.open()).toEqual(['a.1.webp']);
  expect(next.size('a.1.webp')).toBe(600);
  expect(next.uri('a.1.webp')).toBe('blob:600');
  next.remove('a.1.webp');
  expect((await load()).open()).toEqual([]);
});

test('stores neither an error page nor a file that is too small', async () => {
  const folder = await load();
  respond(404, 600);
  await expect(folder.download('https://cdn/a', 'a', 512)).rejects.toThrow('404');
  respond(200, 512);
  await expect(folder.download('https://cdn/a', 'a', 512)).resolves.toBe(false);
  expect(folder.size('a')).toBe(0);
});

test('aborts a download that sends no data for ten seconds', async () => {
  const folder = await load();
  jest.useFakeTimers();
  globalThis.fetch = ((_: string, { signal }: RequestInit) =>
    new Promise((_resolve, reject) =>
      signal?.addEventListener('abort', () => reject(new Error('Aborted'))),
    )) as never;
  const download = expect(folder.download('https://cdn/a', 'a', 512)).rejects.toThrow('Aborted');
  await jest.advanceTimersByTimeAsync(10_000);
  await download;
  jest.useRealTimers();
});

test('keeps files in memory if there is no database', async () => {
  Object.assign(globalThis, {
    indexedDB: {
      open: () => {
        throw new Error('Private window');
      },
    },
  });
  respond(200, 600);
  const folder = await load();
  await folder.download('https://cdn/a', 'a', 512);
  expect(folder.size('a')).toBe(600);
});
