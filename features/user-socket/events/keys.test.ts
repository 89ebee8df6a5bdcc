// If an event invalidates a key that no query has, nothing fails, but screens stay outdated.
import { readdirSync, readFileSync } from 'node:fs';
import { queryClient } from '@/lib/query-client';
import { bondHandlers } from './bonds';
import { chatHandlers } from './chat';
import { noticeHandlers } from './notices';

/** Calls that invalidate queries, and lists of keys for them. */
const RENEWALS = /\b(?:refresh\w*|invalidateQueries)\([^;]*;|changes: \[[^\]]*\]|= \[\s*(?!\.\.\.)[^;]*;/g;

/** All source code without those calls. A key that is still used there belongs to a query. */
const readSources = (): string =>
  ['features', 'hooks', 'lib']
    .flatMap((folder) =>
      readdirSync(folder, { recursive: true, encoding: 'utf8' })
        .filter((path) => /\.tsx?$/.test(path) && !path.includes('.test.'))
        .map((path) => readFileSync(`${folder}/${path}`, 'utf8').replace(RENEWALS, '')),
    )
    .join('\n');

// Toasts and delayed requests would outlive the test.
beforeAll(() => jest.useFakeTimers());

test('every query key that an event invalidates exists', () => {
  const renewed = new Set<unknown>();
  jest.spyOn(queryClient, 'invalidateQueries').mockImplementation(async (filters) => {
    renewed.add(filters?.queryKey?.[0]);
  });
  const details = { userId: 'u', senderId: 'u', receiverId: 'v', groupId: 'g', roomId: 'r', bondId: 'b' };
  const message = { messageId: 'm', chatKey: 'dm:u:v', level: 2 };
  for (const handle of Object.values({ ...bondHandlers, ...chatHandlers, ...noticeHandlers }))
    for (const category of ['follow', 'event', 'reward', 'family_application', 'agency_request', 'warning'])
      handle({ ...details, ...message, category }, { type: '', payload: {} } as never);

  const sources = readSources();
  const hasQuery = (word: unknown) => {
    // Most keys have a name, like `rings` in `rings: keysOf('cp-ring-showcase')`.
    const named = [...sources.matchAll(new RegExp(`(\\w+): (?:keysOf\\(|\\[)'${word}'`, 'g'))];
    const uses = named.map(([, name]) => `(?:queryKey|KEYS)\\b.*\\.${name}\\b(?!\\.)`);
    return new RegExp(uses.join('|') || `(?:\\[|= )'${word}'`).test(sources);
  };
  expect(renewed.size).toBeGreaterThan(20);
  expect([...renewed].filter((word) => !hasQuery(word))).toEqual([]);
});
