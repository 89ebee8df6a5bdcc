// Drawings for cosmetics without a picture, one for each category.

const NIGHT = '#1a0b2e';
const GOLD = '#ffd700';

/**
 * A bare `#` would begin the fragment of the address and cut the drawing off, so it becomes `%23`:
 * '#ffd700' turns into '%23ffd700'. This is done on the finished drawing, so the drawings can use
 * ordinary colours.
 */
const picture = (drawing: string) =>
  `data:image/svg+xml;utf8,${`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${drawing}</svg>`.replaceAll('#', '%23')}`;

/**
 * With its centre at 66 and a radius of 8, a wheel reaches down to 74, six units below the car
 * body, which ends at 68.
 */
const wheel = (x: number) => `<circle cx="${x}" cy="66" r="8" fill="${GOLD}" opacity="0.7"/>`;

export const TYPED_PLACEHOLDER_SVGS: Record<string, string> = {
  frame: picture(
    `<circle cx="50" cy="50" r="46" fill="${NIGHT}" stroke="${GOLD}" stroke-width="3" stroke-dasharray="6 3"/><g fill="${GOLD}" opacity="0.35"><circle cx="50" cy="42" r="16"/><path d="M26 80C26 50 74 50 74 80Z"/></g>`,
  ),
  ride: picture(
    `<rect width="100" height="100" rx="16" fill="${NIGHT}"/><path d="M15 68V54L28 50L40 36Q42 34 46 34H62Q66 34 68 37L76 50L84 53Q88 54 88 60V68Z" fill="${GOLD}" opacity="0.4"/>${wheel(32)}${wheel(66)}`,
  ),
  badge: picture(
    `<path d="M50 10L62 38L92 40L69 60L77 88L50 72L23 88L31 60L8 40L38 38Z" fill="${GOLD}" stroke="${GOLD}" stroke-width="2" opacity="0.4"/>`,
  ),
  theme: picture(
    `<g opacity="0.4"><rect x="1" y="1" width="98" height="98" rx="12" fill="${NIGHT}" stroke="${GOLD}" stroke-width="1.5"/><path d="M50 20L57 38L76 40L61 52L66 70L50 60L34 70L39 52L24 40L43 38Z" fill="${GOLD}" opacity="0.4"/></g>`,
  ),
  ring: picture(
    `<circle cx="50" cy="58" r="30" fill="none" stroke="${GOLD}" stroke-width="6"/><path d="M50 14L62 30L50 42L38 30Z" fill="${GOLD}" opacity="0.9"/><circle cx="50" cy="28" r="5" fill="#fff" opacity="0.8"/>`,
  ),
};

/**
 * `Object.hasOwn` keeps a category such as "constructor" from returning an inherited function. Any
 * unknown category gets the picture of a frame.
 */
export const placeholderFor = (category: string): string =>
  (Object.hasOwn(TYPED_PLACEHOLDER_SVGS, category) && TYPED_PLACEHOLDER_SVGS[category]) ||
  TYPED_PLACEHOLDER_SVGS.frame!;
