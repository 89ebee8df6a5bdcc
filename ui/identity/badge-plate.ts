// Measures the metal plate of the prestige badges ("Founder", "Loyal", "Old Guard"). It is 40 units high, and as wide
// as its title needs.

export const BADGE_BASE_H = 40;
export const BADGE_BASE_FONT_SIZE = 25;
export const BADGE_ICON_SIZE = 18;
export const BADGE_PAD_X = 8;
export const BADGE_GAP = 6;
export const BADGE_CHAMFER = 10;

const WIDEST_TITLE = 160;
const SMALLEST_FONT = 14;

/** Widths of letters relative to the font size, so that plates can be laid out without measuring text. */
const ADVANCES: Record<string, number> = {};
for (const [letters, advance] of [
  ['I !', 0.28],
  ['-', 0.35],
  ['J_', 0.5],
  ['L', 0.58],
  ['FTZ', 0.6],
  ['ES', 0.65],
  ['ABKPVXY', 0.68],
  ['R', 0.7],
  ['CDHNU', 0.72],
  ['GOQ', 0.76],
  ['M', 0.84],
  ['W', 0.94],
] as const)
  for (const letter of letters) ADVANCES[letter] = advance;

export interface MeasuredTitle {
  textWidth: number;
  fontSize: number;
}

export function measureBadgeText(
  text: string,
  fontSize = BADGE_BASE_FONT_SIZE,
  letterSpacing = 0.5,
): MeasuredTitle {
  let advances = 0;
  for (const letter of text.toUpperCase()) advances += ADVANCES[letter] ?? 0.66;
  const widthAt = (size: number) =>
    // Removes rounding errors, which would push whole numbers up to the next one.
    Math.ceil(Number((advances * size + letterSpacing * Math.max(0, text.length - 1)).toFixed(6)));
  const textWidth = widthAt(fontSize);
  if (textWidth <= WIDEST_TITLE) return { textWidth, fontSize };
  const smaller = Math.max(SMALLEST_FONT, Math.round((fontSize * WIDEST_TITLE) / textWidth));
  return { textWidth: widthAt(smaller), fontSize: smaller };
}

export function getBadgePlateDimensions(text: string, plateH = BADGE_BASE_H) {
  const { textWidth, fontSize } = measureBadgeText(text);
  const textX = BADGE_PAD_X + BADGE_ICON_SIZE + BADGE_GAP;
  const plateW = textX + textWidth + BADGE_PAD_X;
  return { plateW, plateH, textWidth, fontSize, textX, padX: BADGE_PAD_X, iconW: BADGE_ICON_SIZE };
}

const closed = (points: [number, number][]): string =>
  `${points.map(([x, y], i) => `${i ? 'L' : 'M'} ${x} ${y}`).join(' ')} Z`;

/** The plate: a rectangle of `w` by `h`. Its corners are cut off, `c` units from each end of a side. */
export const buildOuterChamferPath = (w: number, h: number, c = BADGE_CHAMFER): string =>
  closed([
    [c, 0],
    [w - c, 0],
    [w, c],
    [w, h - c],
    [w - c, h],
    [c, h],
    [0, h - c],
    [0, c],
  ]);

/** The line that runs inside the plate's edge, `i` units away from it. */
export function buildInnerBevelPath(w: number, h: number, c = BADGE_CHAMFER, i = 2.5): string {
  const d = c - 1;
  return closed([
    [c, i],
    [w - c, i],
    [w - i, d],
    [w - i, h - d],
    [w - c, h - i],
    [c, h - i],
    [i, h - d],
    [i, d],
  ]);
}
