/*
 * Feeds sequences of theme records through `firstPicture` and `nextPicture` and compares the
 * address that remains at the end. Each table row holds a title, the records in order of arrival
 * and the expected address. Separate tests cover the `before` picture and the theme lookup of
 * `getThemeGradient`.
 */
import { getThemeGradient } from './theme-gradients';
import { firstPicture, nextPicture, type PictureSource } from './theme-picture';

/**
 * Needs at least one source: the first creates the held picture, and `reduce` passes each result
 * on as the `held` of the next call.
 */
const shownAfter = (...sources: PictureSource[]) => {
  const [first, ...later] = sources;
  return later.reduce(nextPicture, firstPicture(first!)).address;
};
/**
 * `posterUrl` is null rather than undefined, so the record counts as one that carries the picture
 * fields, even when `backgroundUrl` is null.
 */
const at = (backgroundUrl: string | null, themeVersion?: number): PictureSource => ({
  backgroundUrl,
  posterUrl: null,
  themeVersion,
});

test.each<[string, PictureSource[], string | null]>([
  ['adds the version to the address', [at('a.webp', 4)], 'a.webp?v=4'],
  ['adds the version to an address with a query', [at('a.webp?w=9', 4)], 'a.webp?w=9&v=4'],
  ['adds no version 0 to the address', [at('a.webp', 0)], 'a.webp'],
  ['does not change a data URL', [at('data:image/png;base64,xx', 4)], 'data:image/png;base64,xx'],
  ['prefers the poster to the background', [{ backgroundUrl: 'a.webp', posterUrl: 'p.webp' }], 'p.webp'],
  ['ignores an older theme that arrives late', [at('new.webp', 3), at('old.webp', 2)], 'new.webp?v=3'],
  ['shows another picture of the same version', [at('a.webp', 3), at('b.webp', 3)], 'b.webp?v=3'],
  [
    'keeps the picture if the next record lacks the fields',
    [at('a.webp', 3), { themeVersion: 5 }],
    'a.webp?v=3',
  ],
  ['removes the picture if a newer version sets it to null', [at('a.webp', 3), at(null, 4)], null],
])('%s', (_, sources, address) => {
  expect(shownAfter(...sources)).toBe(address);
});

test('keeps the previous picture while the same one loads from a new address, but not while another one loads', () => {
  // The address changes from `a.webp` to `a.webp?v=2`, but both are equal once the version is cut
  // off.
  const known = nextPicture(firstPicture(at('a.webp')), at('a.webp', 2));
  expect(known.before?.address).toBe('a.webp');
  expect(nextPicture(known, at('b.webp', 3)).before).toBeUndefined();
});

test('finds a theme with hyphens or underscores, and in any case', () => {
  expect(getThemeGradient('ROYAL_GOLD')).toBe(getThemeGradient('royal-gold'));
  // An unknown key yields the fallback gradient, which is another object than any in the catalog.
  expect(getThemeGradient('royal-gold')).not.toBe(getThemeGradient('gradient_purple'));
  // Every object has a `constructor`, but no theme is called that.
  expect(getThemeGradient('constructor')).toBe(getThemeGradient(''));
});
