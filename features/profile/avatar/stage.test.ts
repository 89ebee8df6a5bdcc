/*
 * Tests how avatar changes are merged, shown and saved, using a fake `fetch` that holds back each
 * PUT until the test releases it. Loads are answered at once, so a test can look at the query
 * cache while saves are still open. The tests share the app's `queryClient`, which is therefore
 * cleared before each of them.
 */
import { queryClient } from '@/lib/query-client';
import { DEFAULT_AVATAR_CONFIG, drawAvatarConfig } from '@/shared/cartoon-avatar';
import { configOf, dressAvatar, stageQuery } from './stage';

type Parts = Record<string, unknown>;

/** A fake server that stores what it is sent, but completes a save only on `answerAll`. */
function createServer(stored: Parts | null) {
  // Holds one resolver for each unanswered save, oldest first.
  const waiting: (() => void)[] = [];
  const server = {
    stored,
    saves: [] as Parts[],
    isDown: false,
    // Releases one save at a time. The zero timeout lets its follow-up work run, so a save started
    // by it is in the list before the loop checks again.
    answerAll: async () => {
      while (waiting.length > 0) {
        waiting.shift()!();
        await new Promise((resolve) => setTimeout(resolve, 0));
      }
    },
  };
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, init) => {
    if (init?.method !== 'PUT') {
      // Not 500: the query would try again for seconds.
      if (server.isDown) return new Response('{"message":"down"}', { status: 403 });
      // If nothing is stored, spreading null adds nothing and the answer has no `stage`.
      return new Response(
        JSON.stringify({ userId: 'me', ...(server.stored && { stage: { parts: server.stored } }) }),
      );
    }
    const { parts } = JSON.parse(String(init.body));
    server.saves.push(parts);
    // Fixed when the save arrives, so changing `isDown` while it waits has no effect on it.
    const isRefused = server.isDown;
    await new Promise<void>((resolve) => waiting.push(resolve));
    if (isRefused) return new Response('{"message":"down"}', { status: 500 });
    server.stored = parts;
    return new Response('{}');
  });
  return server;
}

const shown = () => configOf(queryClient.getQueryData(stageQuery('me').queryKey));

beforeEach(() => queryClient.clear());
afterEach(() => jest.restoreAllMocks());

test('keeps all choices of ten quick taps', async () => {
  const server = createServer({ hatStyle: 'beanie' });
  // Fills the cache first, so the taps below needn't load anything.
  await queryClient.fetchQuery(stageQuery('me'));
  const choices = {
    sex: 'woman',
    earSize: 'big',
    faceColor: '#E0AC69',
    hairStyle: 'womanLong',
    hairColor: '#EC4899',
    eyeStyle: 'oval',
    glassesStyle: 'round',
    mouthStyle: 'laugh',
    shirtStyle: 'polo',
    shirtColor: '#06B6D4',
  };
  // The taps aren't awaited one by one, so their saves overlap.
  const taps = Object.entries(choices).map(([field, value]) => dressAvatar('me', { [field]: value }));
  // Lets every tap reach the cache. No save has been answered yet, so the choices seen next come
  // from the cache alone.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(shown()).toMatchObject(choices);
  await server.answerAll();
  await Promise.all(taps);
  expect(server.saves).toHaveLength(10);
  expect(server.stored).toMatchObject({ ...choices, hatStyle: 'beanie' });
  expect(shown()).toMatchObject(choices);
});

test('keeps both choices of two quick taps before the avatar has loaded', async () => {
  const server = createServer({ hairStyle: 'mohawk' });
  const taps = [dressAvatar('me', { hatStyle: 'turban' }), dressAvatar('me', { shirtStyle: 'polo' })];
  // Gives the load time to finish and both saves time to arrive. On an empty list `answerAll`
  // would return at once, and the taps would wait forever.
  await new Promise((resolve) => setTimeout(resolve, 20));
  await server.answerAll();
  await Promise.all(taps);
  expect(server.stored).toMatchObject({ hairStyle: 'mohawk', hatStyle: 'turban', shirtStyle: 'polo' });
});

test("merges a change into the stored avatar, and saves nothing if that can't be loaded", async () => {
  const server = createServer({ hairStyle: 'mohawk' });
  const tap = dressAvatar('me', { hatStyle: 'turban' });
  await new Promise((resolve) => setTimeout(resolve, 20));
  await server.answerAll();
  await tap;
  expect(server.stored).toMatchObject({ hairStyle: 'mohawk', hatStyle: 'turban' });

  // With the cache empty, the next tap must load the avatar again, which now fails.
  queryClient.clear();
  server.isDown = true;
  await dressAvatar('me', { hatStyle: 'none' });
  // The one save is from the first tap.
  expect(server.saves).toHaveLength(1);
});

test('draws random avatars with matching parts and different colours', () => {
  for (let i = 0; i < 200; i += 1) {
    const { sex, hairStyle, eyeBrowStyle, hatStyle, hatColor, hairColor, shirtColor, bgColor } =
      drawAvatarConfig();
    // A hat's colour counts instead of the hair's, so hair may match the shirt under a hat.
    const onHead = hatStyle === 'none' ? hairColor : hatColor;
    // A set drops duplicates, so its size is 3 only if all three colours differ.
    expect(new Set([onHead, shirtColor, bgColor]).size).toBe(3);
    if (sex === 'man') expect([hairStyle.startsWith('woman'), eyeBrowStyle]).toEqual([false, 'up']);
  }
});

// The fields lie directly in `stage` here, without `parts`; `configOf` accepts both shapes.
test('fills the missing fields of a stored avatar with defaults', () =>
  expect(configOf({ userId: 'me', stage: { hatStyle: 'beanie' } })).toEqual({
    ...DEFAULT_AVATAR_CONFIG,
    hatStyle: 'beanie',
  }));
