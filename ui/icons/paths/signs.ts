/** Icons for arrows, marks, states and media controls. */
import { box, circle, cross, dot, type Glyph, pair, ring, stroke } from '../shapes';

/**
 * The shared outline of the round icons: centre (12, 12), radius 9, so it spans 3 to 21 and the
 * marks placed on it must stay well inside. A new radius would change them all at once, and
 * `ellipse-outline` and `radio-button-off` too, which are this circle and nothing else. Some marks
 * hold both a `line` and a `hole` version of one symbol, to be edited together. In `stop-circle`
 * the hole is the line's box grown by 1.4 on all sides: 9 - 1.4 = 7.6 and 6 + 2.8 = 8.8.
 */
const disc = circle(12, 12, 9);
/**
 * The numbers are x, y pairs: ten points that follow the hook of the question mark from its left
 * tip at (9.4, 9.6), over the top near y 7.3, and down to the stem's end at (12, 13.6). The bend
 * is made of short straight pieces, so adding or dropping a single number would shift the meaning
 * of all that follow. The dot is not part of it: `help-circle` adds one at (12, 16.7), centred
 * under the stem. The larger `help` icon has its own curve.
 */
const question = stroke(
  9.4,
  9.6,
  9.9,
  8.3,
  11,
  7.4,
  12.5,
  7.3,
  13.9,
  8,
  14.5,
  9.4,
  14.1,
  10.9,
  12.9,
  11.8,
  12.1,
  12.7,
  12,
  13.6,
);
/**
 * The closed body of the bell, symmetrical about x 12, from y 3.2 down to a rim at 17.8. The
 * clapper is an open arc at 20.7 and therefore goes to `pair` as a separate argument, not as part
 * of this path. The two `notifications-off` icons cannot reuse the shape, because they leave parts
 * of the outline out around the slash from (3.5, 3.5) to (20.5, 20.5). They repeat its curves in
 * pieces, so a new bell shape has to be carried over to them by hand.
 */
const bell =
  'M12 3.2c-3.7 0-6 2.7-6 6.2 0 4.2-1 5.6-2 6.9-.5.7-.1 1.5.7 1.5h14.6c.8 0 1.2-.8.7-1.5-1-1.3-2-2.7-2-6.9 0-3.5-2.3-6.2-6-6.2z';
/**
 * Shared by the four volume icons, which differ only in the strokes beside it: three waves, two,
 * one, or a cross. The body ends at x 12.2 and those strokes start at 15.3 or farther right, which
 * keeps a gap between them. It is centred on y 12, and so are the waves: the inner one runs from
 * 9.3 to 14.7. Widening or shifting the speaker means moving the strokes in all four entries.
 */
const speaker =
  'M3 10.2v3.6c0 .7.5 1.2 1.2 1.2h2.5l4 3.5c.6.5 1.5.1 1.5-.7V6.2c0-.8-.9-1.2-1.5-.7l-4 3.5H4.2c-.7 0-1.2.5-1.2 1.2z';
/**
 * Two stems joined by a slanted beam, with a second beam below; the note heads are not included.
 * `musical-notes` adds them as circles of radius 2.5 whose right edges touch the stems: 6.8 + 2.5
 * = 9.3 for the left stem and 16.8 + 2.5 = 19.3 for the right one. Their centres also match the
 * heights at which the stems end, 17.3 and 15.3. If a stem moves, its head must move by the same
 * amount. The single `musical-note` has a path of its own.
 */
const note = 'M9.3 17.3V6.2c0-.5.3-.9.8-1l8-1.9c.6-.2 1.2.3 1.2 1v11M9.3 9.4l10-2.4';

/**
 * `satisfies` checks the entries as glyphs but keeps their exact keys, from which paths.ts builds
 * `IconName`; annotating the table as a Record would widen the names to any string. `pair` is
 * spread because it yields more than one entry, and a later key replaces an equal earlier one. The
 * same holds in paths.ts, where `people` and `things` are merged after this table. Icons whose two
 * forms need different drawings, such as `mic-off`, are written out as two entries. For a name
 * drawn in one form only, `glyph` falls back to that form.
 */
export const signs = {
  'chevron-back': { bold: 'M14.8 5.2L8 12l6.8 6.8' },
  'chevron-forward': { bold: 'M9.2 5.2L16 12l-6.8 6.8' },
  'chevron-up': { bold: 'M5.2 14.8L12 8l6.8 6.8' },
  'chevron-down': { bold: 'M5.2 9.2L12 16l6.8-6.8' },
  'arrow-back': { bold: 'M19.8 12H4.5M11 5.3L4.3 12l6.7 6.7' },
  'arrow-forward': { bold: 'M4.2 12h15.3M13 5.3l6.7 6.7-6.7 6.7' },
  'arrow-up': { bold: 'M12 19.8V4.5M5.3 11L12 4.3l6.7 6.7' },
  'arrow-down': { bold: 'M12 4.2v15.3M5.3 13l6.7 6.7 6.7-6.7' },
  'arrow-undo': { line: 'M8.5 4.5L3.5 9.5l5 5M4 9.5h10a6 6 0 0 1 6 6v3.5' },
  'arrow-redo': { line: 'M15.5 4.5l5 5-5 5M20 9.5H10a6 6 0 0 0-6 6v3.5' },
  'caret-down': { body: 'M6.5 9.5h11L12 15.5z' },
  'caret-up': { body: 'M6.5 14.5h11L12 8.5z' },
  'swap-horizontal': { line: 'M16.5 4l4 4-4 4M20 8H4M7.5 12l-4 4 4 4M4 16h16' },
  'swap-vertical': { line: 'M4 7.5l4-4 4 4M8 4v16M12 16.5l4 4 4-4M16 20V4' },
  'trending-up': { line: 'M3 17l6-6.2 4 4 7.5-7.8M15 6.5h5.8v5.8' },
  'trending-down': { line: 'M3 7l6 6.2 4-4 7.5 7.8M15 17.5h5.8v-5.8' },
  refresh: { line: 'M19.6 10.5A8 8 0 1 0 20 13.5M20.2 5v5.5h-5.5' },
  ...pair('refresh-circle', disc, [
    {
      line: 'M15.4 14.9a4.4 4.4 0 1 1-.5-6M15.6 6.4v2.9h-2.9',
      hole: 'M16.4 16A5.7 5.7 0 1 1 14.9 7.4L16.6 4.2 19.2 11.8 11.3 12.3 12.7 10.6A2.3 2.3 0 1 0 13.8 13.8z',
    },
  ]),
  sync: { line: 'M4 11a8 8 0 0 1 14.5-3.7M20 13a8 8 0 0 1-14.5 3.7M18.8 3.5v4.2h-4.2M5.2 20.5v-4.2h4.2' },
  shuffle: {
    line: 'M3 7h3.5c5 0 6 10 11 10H20M3 17h3.5c1.9 0 3.2-1.4 4.2-3M13.3 10c1-1.7 2.3-3 4.2-3H20M17.8 4l3 3-3 3M17.8 14l3 3-3 3',
  },
  repeat: {
    line: 'M17 2.8l3.2 3.2L17 9.2M3.8 11.5V10a4 4 0 0 1 4-4H20M7 21.2L3.8 18 7 14.8M20.2 12.5V14a4 4 0 0 1-4 4H4',
  },
  expand: { line: 'M14 4h6v6M20 4l-6.5 6.5M10 20H4v-6M4 20l6.5-6.5' },
  contract: { line: 'M20 10h-6V4M14 10l6.5-6.5M4 14h6v6M10 14l-6.5 6.5' },
  'open-outline': {
    line: 'M11 4.5H7A2.5 2.5 0 0 0 4.5 7v10A2.5 2.5 0 0 0 7 19.5h10a2.5 2.5 0 0 0 2.5-2.5v-4M15 3.8h5.2V9M20 4l-8.5 8.5',
  },
  'exit-outline': {
    line: 'M9.5 4H6.5A2.5 2.5 0 0 0 4 6.5v11A2.5 2.5 0 0 0 6.5 20h3M15.5 7.5L20 12l-4.5 4.5M9.5 12H19.5',
  },
  'log-out-outline': {
    line: 'M13 8V6.5A2.5 2.5 0 0 0 10.5 4h-4A2.5 2.5 0 0 0 4 6.5v11A2.5 2.5 0 0 0 6.5 20h4a2.5 2.5 0 0 0 2.5-2.5V16M17 8l4 4-4 4M9 12h11.5',
  },
  'log-in-outline': {
    line: 'M11 8V6.5A2.5 2.5 0 0 1 13.5 4h4A2.5 2.5 0 0 1 20 6.5v11a2.5 2.5 0 0 1-2.5 2.5h-4A2.5 2.5 0 0 1 11 17.5V16M11.5 8l4 4-4 4M3 12h12',
  },
  'return-down-back': { line: 'M8.5 8.5l-5 5 5 5M4 13.5h12a4 4 0 0 0 4-4V5.5' },

  ...pair('arrow-forward-circle', disc, [
    {
      line: 'M7.6 12h8.4M12.4 8.2l3.8 3.8-3.8 3.8',
      hole: 'M6.8 10.1h4.8L9.9 8.4l2.7-2.7 6.3 6.3-6.3 6.3-2.7-2.7 1.7-1.7H6.8z',
    },
  ]),

  close: { bold: 'M6 6l12 12M18 6L6 18' },
  ...pair('close-circle', disc, [cross(12, 12, 4.2, true)]),
  add: { bold: 'M12 4.8v14.4M4.8 12h14.4' },
  ...pair('add-circle', disc, [cross(12, 12, 4.3)]),
  remove: { bold: 'M4.8 12h14.4' },
  ...pair('remove-circle', disc, [stroke(7.8, 12, 16.2, 12)]),
  checkmark: { bold: 'M4.5 12.8l4.9 4.7L19.5 6.8' },
  'checkmark-done': { line: 'M2.3 12.8l4 4L14.8 7.5M11.3 15.6l1.3 1.2L21.6 7.5' },
  ...pair('checkmark-circle', disc, [stroke(7.8, 12.4, 10.7, 15.2, 16.2, 9.2)]),
  ...pair('information-circle', disc, [stroke(12, 11.3, 12, 16.2), dot(12, 7.9, 1.15)]),
  help: {
    bold: 'M7.8 8.6C8.1 6 9.8 4.5 12.2 4.5c2.5 0 4.3 1.6 4.3 3.8 0 3.3-4.4 3.5-4.4 6.7',
    fill: circle(12.1, 19.2, 1.5),
  },
  ...pair('help-circle', disc, [question, dot(12, 16.7, 1.1)]),
  ...pair('arrow-up-circle', disc, [
    stroke(12, 16.6, 12, 7.8),
    stroke(8.4, 11.2, 12, 7.6),
    stroke(15.6, 11.2, 12, 7.6),
  ]),
  ...pair('alert-circle', disc, [stroke(12, 7.5, 12, 12.7), dot(12, 16.1, 1.15)]),
  ...pair(
    'warning',
    'M10.3 4.5L2.9 17.4c-.8 1.3.2 3 1.7 3h14.8c1.5 0 2.5-1.7 1.7-3L13.7 4.5c-.8-1.3-2.6-1.3-3.4 0z',
    [stroke(12, 9.3, 12, 13.3), dot(12, 16.7, 1.1)],
  ),
  ...pair('ban', disc, [stroke(6.8, 6.8, 17.2, 17.2)]),
  ...pair('time', disc, [stroke(12, 7, 12, 12.2, 15.6, 14.2)]),
  'hourglass-outline': {
    line: 'M6 3.5h12M6 20.5h12M7.5 3.5c0 4.8 3.3 5.7 3.3 8.5s-3.3 3.7-3.3 8.5M16.5 3.5c0 4.8-3.3 5.7-3.3 8.5s3.3 3.7 3.3 8.5',
  },
  ...pair('notifications', bell, [], 'M9.7 20.7c1.3 1 3.3 1 4.6 0'),
  'notifications-off': {
    body: 'M9.3 4A6 6 0 0 1 12 3.2c3.7 0 6 2.7 6 6.2 0 1.2.1 2.2.2 3.1zM6.2 8c-.1.5-.2.9-.2 1.4 0 4.2-1 5.6-2 6.9-.5.7-.1 1.5.7 1.5H16z',
    line: 'M9.7 20.7c1.3 1 3.3 1 4.6 0M3.5 3.5l17 17',
  },
  'notifications-off-outline': {
    line: 'M8.8 4.2A6 6 0 0 1 12 3.2c3.7 0 6 2.7 6 6.2 0 1.9.2 3.2.5 4.2M6.2 8c-.1.5-.2.9-.2 1.4 0 4.2-1 5.6-2 6.9-.5.7-.1 1.5.7 1.5H16M9.7 20.7c1.3 1 3.3 1 4.6 0M3.5 3.5l17 17',
  },
  ellipse: { fill: circle(12, 12, 9.5) },
  'ellipse-outline': { line: disc },
  'radio-button-on': { line: disc, fill: circle(12, 12, 5) },
  'radio-button-off': { line: disc },
  ...pair('checkbox', box(3.5, 3.5, 17, 17, 4.5), [stroke(7.8, 12.4, 10.7, 15.2, 16.2, 9.2)]),
  'square-outline': { line: box(3.5, 3.5, 17, 17, 4.5) },
  'ellipsis-horizontal': { fill: circle(5, 12, 1.9) + circle(12, 12, 1.9) + circle(19, 12, 1.9) },
  'ellipsis-horizontal-circle-outline': {
    line: disc,
    fill: circle(7.8, 12, 1.3) + circle(12, 12, 1.3) + circle(16.2, 12, 1.3),
  },
  'ellipsis-vertical': { fill: circle(12, 5, 1.9) + circle(12, 12, 1.9) + circle(12, 19, 1.9) },
  menu: { bold: 'M4 6.5h16M4 12h16M4 17.5h16' },
  list: {
    line: 'M9 6.5h11.5M9 12h11.5M9 17.5h11.5',
    fill: circle(4.5, 6.5, 1.4) + circle(4.5, 12, 1.4) + circle(4.5, 17.5, 1.4),
  },
  options: { line: `M3 7h9M17.5 7H21M3 17h3.5M12 17h9${circle(14.8, 7, 2.6)}${circle(9.2, 17, 2.6)}` },
  filter: { line: 'M3 6.5h18M6.5 12h11M10 17.5h4' },
  search: { line: `${circle(10.7, 10.7, 6.9)}M15.8 15.8l4.9 4.9` },
  infinite: {
    line: 'M12 12c-1.7-2.7-3.3-4.2-5.3-4.2a4.2 4.2 0 0 0 0 8.4c2 0 3.6-1.5 5.3-4.2s3.3-4.2 5.3-4.2a4.2 4.2 0 0 1 0 8.4c-2 0-3.6-1.5-5.3-4.2z',
  },
  pulse: { line: 'M2.5 12.5h4l2.8-7.5 4.7 14 2.8-6.5h4.7' },

  play: { body: 'M8 5.3c0-1 1-1.6 1.9-1.1l9.6 6.2c1.2.8 1.2 2.4 0 3.2l-9.6 6.2c-.9.5-1.9-.1-1.9-1.1z' },
  pause: { fill: box(5.5, 4, 4.8, 16, 1.8) + box(13.7, 4, 4.8, 16, 1.8) },
  stop: { fill: box(5, 5, 14, 14, 3) },
  ...pair('play-circle', disc, [
    {
      line: 'M10.2 8.6v6.8l5.3-3.4z',
      hole: 'M9 8c0-.8.9-1.3 1.6-.9l6.2 4c.7.4.7 1.4 0 1.8l-6.2 4c-.7.4-1.6-.1-1.6-.9z',
    },
  ]),
  ...pair('pause-circle', disc, [stroke(9.7, 8.8, 9.7, 15.2), stroke(14.3, 8.8, 14.3, 15.2)]),
  ...pair('stop-circle', disc, [{ line: box(9, 9, 6, 6, 1), hole: box(7.6, 7.6, 8.8, 8.8, 1.5) }]),
  'play-skip-forward': { body: 'M5.5 6v12l9.5-6z', bold: 'M18.7 5.5v13' },
  'play-skip-back': { body: 'M18.5 6v12L9 12z', bold: 'M5.3 5.5v13' },
  'play-forward': { body: 'M3.5 7v10l7.5-5zM12.5 7v10l7.5-5z' },
  'play-back': { body: 'M20.5 7v10L13 12zM11.5 7v10L4 12z' },
  ...pair(
    'volume-high',
    speaker,
    [],
    'M15.3 9.3a4 4 0 0 1 0 5.4M17.6 6.8a7.6 7.6 0 0 1 0 10.4M19.9 4.3a11.2 11.2 0 0 1 0 15.4',
  ),
  ...pair('volume-medium', speaker, [], 'M15.3 9.3a4 4 0 0 1 0 5.4M17.8 6.8a7.6 7.6 0 0 1 0 10.4'),
  ...pair('volume-low', speaker, [], 'M15.6 9.3a4 4 0 0 1 0 5.4'),
  ...pair('volume-mute', speaker, [], 'M15.8 9.5l5 5M20.8 9.5l-5 5'),
  'musical-note': { line: 'M10.8 17V4.2c1 3.4 6.4 3.3 6.4 8.3', body: circle(8, 17.2, 2.8) },
  'musical-notes': { line: note, body: circle(6.8, 17.3, 2.5) + circle(16.8, 15.3, 2.5) },
  ...pair('disc', disc, [ring(12, 12, 2.3)]),
  ...pair('mic', box(8.5, 2.8, 7, 11.5, 3.5), [], 'M5 11.3a7 7 0 0 0 14 0M12 18.3v2.9M8.8 21.2h6.4'),
  'mic-off': {
    body: 'M15.5 9.9V6.3a3.5 3.5 0 0 0-6.7-1.4zM8.5 9v1.8a3.5 3.5 0 0 0 5.2 3z',
    line: 'M5 11.3a7 7 0 0 0 11 5.7M19 11.3a7 7 0 0 1-.7 3M12 18.3v2.9M8.8 21.2h6.4M3.5 3.5l17 17',
  },
  'mic-off-outline': {
    line: 'M15.5 10.5V6.3a3.5 3.5 0 0 0-6.7-1.4M8.5 9v1.8a3.5 3.5 0 0 0 5.2 3M5 11.3a7 7 0 0 0 11 5.7M19 11.3a7 7 0 0 1-.7 3M12 18.3v2.9M8.8 21.2h6.4M3.5 3.5l17 17',
  },
  ...pair(
    'headset',
    'M3.5 14.5a2 2 0 0 1 2-2h1.3v7H5.5a2 2 0 0 1-2-2zM20.5 14.5a2 2 0 0 0-2-2h-1.3v7h1.3a2 2 0 0 0 2-2z',
    [],
    'M3.5 15v-2.7a8.5 8.5 0 0 1 17 0V15',
  ),
  bluetooth: { line: 'M6.5 7.5l11 9L12 21V3l5.5 4.5-11 9' },
  radio: {
    fill: circle(12, 12, 2.9),
    line: 'M8.3 15.7a5.3 5.3 0 0 1 0-7.4M15.7 8.3a5.3 5.3 0 0 1 0 7.4M5.3 18.7a9.5 9.5 0 0 1 0-13.4M18.7 5.3a9.5 9.5 0 0 1 0 13.4',
  },
  'radio-outline': {
    line: `${circle(12, 12, 1.9)}M8.3 15.7a5.3 5.3 0 0 1 0-7.4M15.7 8.3a5.3 5.3 0 0 1 0 7.4M5.3 18.7a9.5 9.5 0 0 1 0-13.4M18.7 5.3a9.5 9.5 0 0 1 0 13.4`,
  },
  ...pair('stats-chart', `${box(3.5, 12.5, 4, 7.5, 1)}${box(10, 4, 4, 16, 1)}${box(16.5, 8.5, 4, 11.5, 1)}`),
  ...pair(
    'pie-chart',
    'M10.5 5A8 8 0 1 0 19 13.5h-7a1.5 1.5 0 0 1-1.5-1.5zM14 3.3v5.2a1.5 1.5 0 0 0 1.5 1.5h5.2A8 8 0 0 0 14 3.3z',
  ),
  wifi: {
    line: 'M2.8 9a13.5 13.5 0 0 1 18.4 0M5.8 12.6a9 9 0 0 1 12.4 0M8.9 16.1a4.5 4.5 0 0 1 6.2 0',
    fill: circle(12, 19.3, 1.4),
  },
  cellular: {
    fill:
      box(3, 14.5, 3.4, 6, 1.2) +
      box(8, 11, 3.4, 9.5, 1.2) +
      box(13, 7, 3.4, 13.5, 1.2) +
      box(18, 3, 3.4, 17.5, 1.2),
  },
} satisfies Record<string, Glyph>;
