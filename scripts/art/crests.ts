/** The crests of families and agencies: an emblem on a shield of their colours, framed in gold. */
import { chance, glint, save, svg, times } from './draw';
import { emblems, rays } from './emblems';
import { at, circle, glow, line, path, shaded, sun } from './scenery';

const GOLD = ['#FFF6CF', '#FFC933', '#B8651E'];
/**
 * The outline lives in a square of 512 with its axis at x = 256. Rim, field and inner line all use
 * it at different scales, so a change here reaches all three.
 */
const SHIELD =
  'M256 44C318 82 386 96 452 96C464 288 392 408 256 472C120 408 48 288 60 96C126 96 194 82 256 44z';

/**
 * The stem is an open line: its fill is `none`, and the gradient goes in as the stroke. The two
 * heads take the same gradient as their fill.
 */
const note = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    shaded(
      ['#FFF6CF', '#FFC933'],
      (f) =>
        path('M-30 40V-62L46 -80V22', 'none', `stroke="${f}" stroke-width="15" stroke-linejoin="round"`) +
        circle(-46, 42, 22, f) +
        circle(30, 24, 22, f),
    ),
    size,
  );
const owl =
  shaded(['#B98CFF', '#4B2A9C'], (f) =>
    path('M-70 -66L-44 -92Q0 -70 44 -92L70 -66V30Q66 92 0 96Q-66 92 -70 30z', f),
  ) +
  [-30, 30]
    .map((x) => circle(x, -28, 32, '#FFF6CF') + circle(x, -28, 17, '#FFB01E') + circle(x, -28, 9, '#1A0A33'))
    .join('') +
  path('M-12 -8H12L0 16z', '#FF8A2E') +
  times(3, (i) => line(`M${-36 + i * 24} 42q12 16 24 0`, '#E4D2FF', 6)).join('');
/**
 * The seven stars form an arch: the middle one is at -84 and the outer ones at -57, since each
 * step away from the centre adds 9.
 */
const hills =
  sun(0, -20, 36) +
  shaded(['#7CF0B8', '#0E7A5A'], (f) => path('M-112 70L-46 -40L0 26L38 -22L112 70z', f)) +
  times(7, (i) =>
    at(
      -84 + i * 28,
      -84 + Math.abs(3 - i) * 9,
      path('M0 -13L4 -4L13 -3L6 3L8 13L0 7L-8 13L-6 3L-13 -3L-4 -4z', '#FFF6CF'),
      0.8,
    ),
  ).join('');
/**
 * A leaf runs from the crown at (6, -44) to its tip and back along a lower curve, and the gap
 * between the two curves is its width. Tips hang lower the farther out they are: x = -96 ends at
 * -4, x = -14 at -45.
 */
const palm =
  sun(30, -30, 40, '#FFF0A8', '#FF7A4D') +
  line('M-34 84Q-22 0 6 -44', '#7A3E1E', 15) +
  [-96, -60, -14, 34, 76]
    .map((x, i) =>
      path(
        `M6 -44Q${x * 0.5} ${-100 + i * 4} ${x} ${-52 + Math.abs(x) * 0.5}Q${x * 0.5} ${-62 + i * 2} 6 -44z`,
        i % 2 ? '#2BC48A' : '#128A62',
      ),
    )
    .join('') +
  line('M-100 92q25 -16 50 0t50 0t50 0t50 0', '#BFF3FF', 9);

/** A drum. */
const dhol =
  line('M-104 -64Q0 -128 104 -64', '#FFE9A8', 9) +
  shaded(['#FF9A4D', '#8A2A1E'], (f) => path('M-78 -52Q0 -74 78 -52V52Q0 74 -78 52z', f)) +
  times(6, (i) =>
    line(`M${-66 + i * 26} ${-58 + (i % 2) * 114}L${-40 + i * 26} ${56 - (i % 2) * 114}`, '#FFE9A8', 5),
  ).join('') +
  [-78, 78]
    .map((x) => path(`M${x} -56a24 56 0 1 0 .1 0z`, '#FFF6CF', 'stroke="#FFC933" stroke-width="8"'))
    .join('');
/**
 * The waves come last, so that the crest of the first one laps over the bottom of the hull at 62.
 */
const river =
  glow(24, -40, 90, '#FFF0C8', 0.6) +
  path('M40 -92a52 52 0 1 0 34 84a44 44 0 0 1 -34 -84z', '#FFF6CF') +
  shaded(['#FFC933', '#B8651E'], (f) => path('M-74 26Q0 66 74 26L48 62H-48z', f)) +
  path('M-2 20V-58Q-58 -24 -54 20z', '#FFF6CF') +
  path('M6 20V-34Q34 -14 40 20z', '#FFC9A0') +
  times(3, (i) => line(`M-104 ${66 + i * 18}q26 -14 52 0t52 0t52 0t52 0`, '#9FE8FF', 6)).join('');
/**
 * The towers end at x = -56 and 56, exactly where the arch begins, and share its gradient, so no
 * seam shows. The sun is painted first and shines through the opening.
 */
const gate =
  sun(0, -30, 34) +
  shaded(
    ['#FFF6CF', '#D9A441'],
    (f) =>
      [-84, 56].map((x) => path(`M${x} 84V-64l14 -34l14 34V84z`, f)).join('') +
      path('M-56 84V-22H56V84H34V40Q30 2 0 -8Q-30 2 -34 40V84z', f) +
      path('M-92 -30H-48V-20H-92zM48 -30H92V-20H48z', f),
  );
const dunes = emblems.star! + line('M-104 84q34 -30 70 -8t70 -6t66 -2', '#FFE9A8', 9);

/**
 * The position in this list decides the file name and the random sparks, so new crests belong at
 * the end; inserting one would rename those after it. The last number fits an emblem to the
 * shield: the wide hills get 0.84 and the slimmer crown 1.08.
 */
const CRESTS: [colors: [string, string], emblem: string, size: number][] = [
  [['#FF8A4D', '#7A1F6E'], sun(0, 0, 58) + rays(0, 0, 112, 16, '#FFF0A8', 0.5), 1],
  [['#FF4F6D', '#6A0F2E'], emblems.swords!, 1],
  [['#8A3AE8', '#2A0E6E'], emblems.crown!, 1.08],
  [['#1FA88A', '#073B4A'], emblems.lamp!, 1],
  [['#3FA0F0', '#12246E'], note(8, 8, 1.2), 1],
  [['#34408F', '#0D1036'], owl, 1],
  [['#3F8CC2', '#1A2A5E'], hills, 0.84],
  [['#FFB04D', '#C2376E'], palm, 0.86],
  [['#E84A8A', '#4A1068'], emblems.star!, 0.98],
  [['#2F6AE8', '#1A1450'], emblems.trophy!, 1.05],
  [['#F0A431', '#7A2A1E'], emblems.diwali!, 0.92],
  [['#3DBE8B', '#0F3A52'], dhol, 0.96],
  [['#5B6CF0', '#1A1050'], river, 1],
  [['#E86A9A', '#4A1A6A'], gate, 0.98],
  [['#1FB3C4', '#10305E'], dunes, 0.94],
];

export async function crests(): Promise<void> {
  for (const [index, [[light, dark], emblem, size]] of CRESTS.entries()) {
    // A seed for each crest keeps its sparks independent of the others: the first uses 700 and is
    // saved as c01.
    const c = chance(700 + index);
    // Painted from back to front. The field is the gold shield again at 0.88, moved to the origin
    // first so that it shrinks towards (256, 258) and not towards the corner. Its upper right
    // corner goes from x = 452 to about 428, which leaves a gold rim of some 24 units. The fine
    // line at 0.82 lies inside the field in the same way.
    const picture =
      shaded([dark, '#12062A'], (f) => `<rect width="512" height="512" fill="${f}"/>`) +
      rays(256, 240, 420, 26, light, 0.22) +
      glow(256, 240, 260, light, 0.6) +
      times(26, () =>
        circle(c.between(10, 502), c.between(10, 502), c.between(1, 4), '#FFE9A8', c.between(0.3, 0.9)),
      ).join('') +
      shaded(GOLD, (f) => path(SHIELD, f), [0.1, 0, 0.8, 1]) +
      at(
        256,
        258,
        at(
          -256,
          -258,
          shaded([light, dark], (f) => path(SHIELD, f)),
        ),
        0.88,
      ) +
      at(256, 258, at(-256, -258, line(SHIELD, '#FFE9A8', 4, 'opacity=".55"')), 0.82) +
      path('M88 116C128 116 190 106 256 68V250C190 262 120 240 84 190z', '#fff', 'opacity=".12"') +
      at(256, 252, emblem, 1.22 * size) +
      glint(404, 92, 34, '#fff') +
      glint(112, 384, 20, '#FFF1B8');
    await save(
      `sandbox/cdn/files/crests/c${String(index + 1).padStart(2, '0')}.webp`,
      svg(512, 512, picture),
      {
        width: 256,
        quality: 84,
      },
    );
  }
}
