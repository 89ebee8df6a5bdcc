/** The throne hall of those who hold a Royal Patent: columns, curtains, and the throne at the end of the carpet. */
import { chance, glint, save, svg, times } from './draw';
import { emblems, gem, rays } from './emblems';
import { at, circle, ellipse, glow, line, path, rect, shaded } from './scenery';

const [WIDTH, HEIGHT] = [840, 360];
/**
 * The mirror axis of the hall: carpet, steps, throne and the light behind it are all placed from
 * here, so they stay centred if WIDTH changes.
 */
const MIDDLE = WIDTH / 2;
/**
 * Height where wall meets floor. SVG y grows downward, so columns and curtains end at 292 and the
 * remaining 68 units are floor.
 */
const FLOOR = 292;
const GOLD = ['#FFF3C4', '#F6BE3B', '#B8670F'];
const VELVET = ['#F2425F', '#A80F33', '#560519'];

/**
 * Without a direction, undefined is passed on and the default in shaded applies, which runs the
 * colours from top to bottom.
 */
const gold = (paint: (fill: string) => string, direction?: number[]) => shaded(GOLD, paint, direction);
const velvet = (paint: (fill: string) => string, direction?: number[]) => shaded(VELVET, paint, direction);

/** Draws something on the left, and its mirror image on the right. */
const both = (body: string) => `${body}<g transform="translate(${WIDTH} 0) scale(-1 1)">${body}</g>`;

/**
 * `x` is the left edge of the shaft and `top` its upper end. The gradient runs across, dark to
 * light to dark, which makes a flat rect look round. Grooves sit at the quarter points: x 214 with
 * width 40 puts them at 224, 234 and 244. The gold bands come last, because they cover the ends of
 * the shaft.
 */
function column(x: number, width: number, top: number): string {
  return (
    shaded(
      ['#2A1450', '#8C62C9', '#D9B8FF', '#7A4FB8', '#241042'],
      (f) => rect(x, top, width, FLOOR - top, 0, f),
      [0, 0, 1, 0],
    ) +
    times(3, (i) =>
      line(`M${x + (width * (i + 1)) / 4} ${top + 24}V${FLOOR - 14}`, '#1B0A38', 2, 'opacity=".35"'),
    ).join('') +
    gold((f) => rect(x - 7, top, width + 14, 13, 4, f)) +
    gold((f) => rect(x - 3, top + 15, width + 6, 6, 3, f)) +
    gold((f) => rect(x - 8, FLOOR - 14, width + 16, 16, 4, f))
  );
}

/**
 * The upper folds are gathered towards the tie: one starting at x = 168 ends at 168 * 0.5 + 8 =
 * 92, behind the gold band spanning 58 to 104. The band must therefore be painted after the folds.
 */
const curtain =
  velvet((f) => path(`M0 0H212C206 74 150 122 96 138C80 190 78 240 92 ${FLOOR}H0z`, f), [0, 0, 1, 1]) +
  [24, 56, 92, 132, 168]
    .map((x) => line(`M${x} 0C${x - 2} 60 ${x * 0.72} 110 ${x * 0.5 + 8} 140`, '#3D0212', 5, 'opacity=".45"'))
    .join('') +
  [16, 38, 60]
    .map((x) => line(`M${x + 6} 152C${x} 200 ${x} 240 ${x + 6} ${FLOOR}`, '#3D0212', 5, 'opacity=".45"'))
    .join('') +
  line('M212 2C206 76 150 124 96 140', '#FFD36B', 5) +
  gold((f) => rect(58, 132, 46, 14, 7, f)) +
  gold((f) => path('M76 146L66 186H94L86 146z', f)) +
  times(5, (i) => line(`M${69 + i * 5} 180V194`, '#F6BE3B', 2.6)).join('');

/** The throne stands on y = 0, with its middle at x = 0. */
const throne =
  glow(0, -130, 190, '#FFC85A', 0.6) +
  gold((f) => path('M-62 -24V-162C-62 -214 -34 -232 0 -250C34 -232 62 -214 62 -162V-24z', f)) +
  velvet((f) => path('M-49 -30V-160C-49 -202 -28 -216 0 -230C28 -216 49 -202 49 -160V-30z', f)) +
  times(11, (i) => circle(-32 + (i % 3) * 32, -176 + Math.floor(i / 3) * 30, 3.4, '#FFD98A')).join('') +
  line('M-38 -74V-160C-38 -188 -24 -202 -8 -211', '#fff', 4, 'opacity=".3"') +
  [-1, 1]
    .map(
      (side) =>
        gold((f) => rect(side * 72 - 15, -100, 30, 100, 12, f)) +
        velvet((f) => rect(side * 72 - 10, -94, 20, 16, 8, f)) +
        gold((f) => circle(side * 72, -112, 13, f)) +
        gold((f) => circle(side * 60, -196, 10, f)),
    )
    .join('') +
  velvet((f) => rect(-62, -66, 124, 34, 14, f)) +
  line('M-48 -58H48', '#fff', 4, 'opacity=".28"') +
  gold((f) => rect(-66, -36, 132, 30, 8, f)) +
  gem(0, -21, 0.3, '#FF9CC0', '#B3124E') +
  at(0, -268, emblems.crown ?? '', 0.62);

/**
 * Each step lies 13 lower and reaches 26 further out on both sides, from 224 wide at y 266 to 276
 * wide at y 292. Being 15 high, they overlap by 2, which leaves no gap between them.
 */
const steps = times(3, (i) =>
  shaded(['#C79BFF', '#4A2390'], (f) =>
    rect(MIDDLE - 112 - i * 26, FLOOR - 26 + i * 13, 224 + i * 52, 15, 4, f),
  ),
).join('');

export async function royalCourt() {
  const c = chance(61);
  // Later pieces cover earlier ones, so this order is the depth of the scene. The floor hides the
  // 2 units by which the column bases pass FLOOR, the carpet runs over the steps, and the curtains
  // hang in front.
  const hall =
    shaded(['#1A0836', '#4B1D80', '#2A0F4E'], (f) => rect(0, 0, WIDTH, HEIGHT, 0, f)) +
    glow(MIDDLE, 120, 330, '#FFB84A', 0.55) +
    rays(MIDDLE, 110, 420, 18, '#FFE3A0', 0.13) +
    both(column(214, 40, 26) + column(296, 28, 62)) +
    shaded(['#3A1763', '#120526'], (f) => rect(0, FLOOR, WIDTH, HEIGHT - FLOOR, 0, f)) +
    steps +
    velvet((f) =>
      path(`M${MIDDLE - 52} ${FLOOR - 26}H${MIDDLE + 52}L${MIDDLE + 132} ${HEIGHT}H${MIDDLE - 132}z`, f),
    ) +
    both(line(`M${MIDDLE - 48} ${FLOOR - 26}L${MIDDLE - 122} ${HEIGHT}`, '#FFD36B', 5)) +
    ellipse(MIDDLE, FLOOR - 24, 92, 8, '#000', 'opacity=".4"') +
    at(MIDDLE, FLOOR - 22, throne, 0.8) +
    both(curtain) +
    times(16, () =>
      glint(
        c.between(150, WIDTH - 150),
        c.between(16, 250),
        c.between(4, 11),
        '#FFF1B8',
        c.between(0.4, 0.95),
      ),
    ).join('');
  // JPEG has no transparency, so the hall relies on its first rect filling the whole canvas.
  await save('assets/vip/royal_court.jpg', svg(WIDTH, HEIGHT, hall), { quality: 84 });
}
