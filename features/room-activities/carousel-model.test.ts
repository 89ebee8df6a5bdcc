/*
 * Checks the carousel's pure functions against a fixed noon, so the results don't depend on when
 * the tests run.
 */
import {
  buildCarouselItems,
  calculateServerSkew,
  filterActiveEvents,
  getNextCarouselIndex,
} from './carousel-model';

const NOON = Date.parse('2026-01-01T12:00:00Z');
const MINUTE = 60_000;
const at = (minutes: number) => new Date(NOON + minutes * MINUTE).toISOString();
const event = (id: string, endsIn: number | null, startsAt?: string) => ({
  id,
  phase: 'active',
  startsAt,
  endsAt: endsIn === null ? undefined : at(endsIn),
});

test("filters events by the server's clock, and sorts them by their start", () => {
  // The server is ten minutes ahead, at 12:10. The event that ends at 12:05 is therefore over,
  // although the phone shows 12:00.
  const skew = calculateServerSkew(at(10), NOON);
  const events = [
    event('second', 60, at(-5)),
    event('over', 5),
    event('endless', null),
    event('first', 60, at(-9)),
  ];
  expect(filterActiveEvents(events, skew, NOON).map(({ id }) => id)).toEqual(['first', 'second']);
  // An unreadable server time gives a skew of 0, so at 12:00 the event ending at 12:05 still
  // counts. The null entry is skipped.
  expect(filterActiveEvents([...events, null], calculateServerSkew('soon', NOON), NOON)).toHaveLength(3);
  expect(filterActiveEvents(undefined, 0, NOON)).toEqual([]);
});

test('always includes the chest, after the games and before up to five events', () => {
  // The game without a matchId gets no slide, while the one without a gameType keeps its place.
  const games = [{ matchId: '1', gameType: 'ludo' }, { gameType: 'pool' }, { matchId: '2' }];
  const events = Array.from({ length: 8 }, (_, index) => event(`e${index}`, 60));
  const items = buildCarouselItems({ games, events, serverSkewMs: 0, clientNowMs: NOON });
  expect(items.map(({ id }) => id)).toEqual([
    'game-1',
    'game-2',
    'super-room-chest',
    ...['e0', 'e1', 'e2', 'e3', 'e4'],
  ]);
});

test('continues at the other end of the carousel, in both directions', () => {
  // The last of three slides leads to the first and the first back to the last. With a single
  // slide the index is 0, even if the old one was 5.
  expect([
    getNextCarouselIndex(2, 3),
    getNextCarouselIndex(0, 3, 'prev'),
    getNextCarouselIndex(5, 1),
  ]).toEqual([0, 2, 0]);
});
