/** What sits on top of the frames for high levels: heads of animals, and crossed swords. Each is 100 wide, around 0. */
import { times } from './draw';
import { at, circle, ellipse, line, path, shaded } from './scenery';

type Tones = [light: string, middle: string, dark: string];

const INK = '#2A1030';
/**
 * Draws a shape and its mirror image across x = 0, so one ear or eye at the right describes both.
 */
const pair = (draw: string) => `${draw}<g transform="scale(-1 1)">${draw}</g>`;
/**
 * Runs from light to dark and skips the middle tone. To start from the middle, callers pass it
 * twice, as `wolf` does for its ears.
 */
const filled = (d: string, [light, , dark]: Tones) =>
  shaded([light, dark], (f) => path(d, f, `stroke="${INK}" stroke-opacity=".45" stroke-width="1.6"`));

/**
 * `x` is the distance of an eye from the middle of the face. The left eye is the mirrored one, so
 * both highlights lie towards the nose.
 */
const eyes = (color: string, y = -2, x = 15) =>
  pair(
    path(`M${x - 8} ${y + 3}Q${x} ${y - 8} ${x + 10} ${y - 5}Q${x + 6} ${y + 5} ${x - 8} ${y + 3}z`, INK) +
      circle(x + 1, y - 1.4, 2.9, color) +
      circle(x + 0.2, y - 2.4, 1, '#fff'),
  );

const muzzle = (light: string, y = 22) =>
  ellipse(0, y, 15, 12, light) +
  path(`M-7 ${y - 8}H7L0 ${y}z`, INK) +
  line(`M0 ${y}V${y + 5}M0 ${y + 5}Q-6 ${y + 9} -10 ${y + 4}M0 ${y + 5}Q6 ${y + 9} 10 ${y + 4}`, INK, 1.8);

/**
 * Shared by bear, tiger and lion, so a change here moves the outline under the features of all
 * three.
 */
const FACE = 'M0 -34C26 -34 36 -14 33 6C30 28 16 42 0 42C-16 42 -30 28 -33 6C-36 -14 -26 -34 0 -34z';

/**
 * Later pieces paint over earlier ones: the ears come first so that the face covers their inner
 * part, and eyes and muzzle come last.
 */
const bear = (tones: Tones) =>
  pair(shaded([tones[1], tones[2]], (f) => circle(28, -28, 14, f)) + circle(28, -28, 7, tones[0], 0.6)) +
  filled(FACE, tones) +
  eyes('#FFE27A') +
  muzzle(tones[0]);

const wolf = (tones: Tones) =>
  pair(
    filled('M12 -28L38 -58L40 -14z', [tones[1], tones[1], tones[2]]) +
      path('M20 -28L35 -47L36 -20z', tones[0]),
  ) +
  filled(
    'M0 -32C20 -32 34 -18 48 10L30 10L34 22L18 20L0 46L-18 20L-34 22L-30 10L-48 10C-34 -18 -20 -32 0 -32z',
    tones,
  ) +
  path('M0 -20L13 8L8 28L0 42L-8 28L-13 8z', '#fff', 'opacity=".55"') +
  eyes('#9CF0FF', -2, 17) +
  path('M-6 26H6L0 36z', INK);

const tiger = (tones: Tones) =>
  pair(shaded([tones[1], tones[2]], (f) => circle(27, -28, 12, f)) + circle(27, -28, 6, '#fff', 0.7)) +
  filled(FACE, tones) +
  pair(
    path('M32 -6L16 2L33 4zM33 10L18 14L30 20zM24 -26L12 -14L28 -18z', INK) +
      ellipse(20, 24, 9, 8, '#fff', 'opacity=".6"'),
  ) +
  path('M-4 -34H4L0 -14zM-12 -33L-7 -18L-5 -33zM12 -33L7 -18L5 -33z', INK) +
  eyes('#C8FF6A', -1) +
  muzzle('#fff');

/**
 * Eighteen locks, 20 degrees apart, close the circle of the mane. They turn about 0 2, the point
 * on which the face is placed too, and the face shrinks to 0.86 so that the mane shows around it.
 */
const lion = (tones: Tones) =>
  times(18, (i) =>
    at(0, 2, filled('M-9 -28Q-12 -48 0 -58Q12 -48 9 -28z', [tones[1], tones[1], tones[2]]), 1, i * 20),
  ).join('') +
  at(0, 2, filled(FACE, ['#FFF3C4', tones[0], tones[1]]), 0.86) +
  eyes('#FFB52E', -1, 13) +
  muzzle('#FFF8E0', 20);

const dragon = (tones: Tones) =>
  pair(
    filled('M14 -26C20 -44 34 -50 44 -66C50 -44 44 -28 28 -16z', ['#FFF8D6', '#FBC83A', '#B8620F']) +
      filled('M28 -12L54 -24L44 -6L60 0L42 10L52 24L26 20z', [tones[1], tones[1], tones[2]]),
  ) +
  filled(
    'M0 -36C20 -36 32 -18 30 0C29 14 20 20 18 34C15 46 -15 46 -18 34C-20 20 -29 14 -30 0C-32 -18 -20 -36 0 -36z',
    tones,
  ) +
  path('M0 -34L7 -20L0 -8L-7 -20z', '#FFF3B0') +
  eyes('#FFE94A', -4, 14) +
  pair(circle(8, 26, 3, INK) + path('M10 38L14 50L17 36z', '#fff')) +
  line('M-15 38Q0 46 15 38', INK, 2);

/**
 * One sword leans to each side: `scale(-1 1)` mirrors the one turned by 40 degrees. The shield
 * comes last and covers the place where they cross.
 */
const swords = (tones: Tones) =>
  [-1, 1]
    .map(
      (side) =>
        `<g transform="scale(${side} 1) rotate(40)">${shaded(['#fff', '#B9A8E8'], (f) => path('M-6 -62L0 -74L6 -62V22H-6z', f, `stroke="${INK}" stroke-opacity=".4"`))}${shaded(['#FFF8D6', '#C8801E'], (f) => path('M-18 20H18V28H4V46H-4V28H-18z', f))}</g>`,
    )
    .join('') +
  filled('M0 -26C8 -20 18 -18 26 -18C27 6 17 22 0 32C-17 22 -27 6 -26 -18C-18 -18 -8 -20 0 -26z', tones);

export const heads = { bear, wolf, tiger, lion, dragon, swords };
