/** The golden digits of the ids that people choose for themselves, and the emblem before them. */
import { word } from './badges';
import { glint, save, svg } from './draw';
import { at, circle, line, path, shaded } from './scenery';

const GOLD = ['#FFFBE0', '#FFD23F', '#E07A12'];
const FOLDER = 'sandbox/cdn/files/badges/special_id';

/**
 * Each digit has the same 56 by 72 canvas whatever its shape, so digits set side by side keep an
 * even step.
 */
const digit = (value: number) =>
  svg(
    56,
    72,
    shaded(GOLD, (fill) => word(String(value), 28, 37, 52, 40, fill), [0, 0, 0.2, 1]) +
      glint(42, 14, 7, '#fff', 0.9),
  );

/**
 * Built once when the module loads. The seal comes first, then the violet disc, and the letters
 * after it, or the disc would cover them.
 */
const emblem = svg(
  72,
  72,
  shaded(GOLD, (fill) =>
    path(
      'M36 3L45 10L57 8L61 19L70 27L66 38L68 50L57 55L50 66L38 62L26 68L17 59L5 56L6 44L1 33L10 25L13 13L25 13z',
      fill,
      'stroke="#7A3608" stroke-width="2" stroke-linejoin="round"',
    ),
  ) +
    shaded(['#8A3FE8', '#4A0F9C'], (fill) => circle(36, 36, 23, fill)) +
    line('M18 30A20 20 0 0 1 36 17', '#fff', 3, 'opacity=".5"') +
    word('ID', 36, 37, 22, 28, '#FFE27A') +
    at(58, 14, glint(0, 0, 9, '#fff')),
);

export async function customIds() {
  // The same width as the canvas of a digit, so nothing is scaled; the emblem likewise keeps its
  // own 72.
  const size = { width: 56, quality: 85 };
  for (let value = 0; value < 10; value++)
    await save(`${FOLDER}/good_id_glyphs/room_good_id_${value}.webp`, digit(value), size);
  await save(`${FOLDER}/common_customized_id_ic.webp`, emblem, { width: 72, quality: 85 });
}
