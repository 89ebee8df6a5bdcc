/** The frames of the first three in a ranking and of the leaders of agencies, and the hearts between a couple's seats. */
import { ring } from './custom-frames';
import { save, svg, times } from './draw';
import { emblems, gem } from './emblems';
import { saveMoving, swing, twinkles } from './moving';
import { at, circle, glow, heart, line, path, shaded } from './scenery';

/**
 * Gradient colours for places 1, 2 and 3 in that order, read at place - 1. The first row also
 * colours the wide ring of the agency leader's frame.
 */
const METALS = [
  ['#FFF8D6', '#FBC83A', '#B8620F', '#FFE27A'],
  ['#FFFFFF', '#C3D0EA', '#6F80A8', '#EDF3FF'],
  ['#FFE9D2', '#E59A5C', '#8A4520', '#FFCFA0'],
];
/**
 * These follow the order of METALS. The tuple type matters, because each pair is spread into the
 * last two parameters of gem, and a plain string[] could not be.
 */
const STONES: [string, string][] = [
  ['#FF6A9C', '#B8124A'],
  ['#7FC4FF', '#1F56C9'],
  ['#7FF0C0', '#12805A'],
];

/** A slim ring with a crown on top. */
function wealthFrame(place: 1 | 2 | 3): string {
  // The ring keeps one unit free at the sides (37 - 36 and 30 - 29), and the larger space above it
  // is for the crown: 20 units for the first place, 13 for the others.
  const [width, height, radius, x, y] = place === 1 ? [74, 95, 36, 37, 56] : [60, 74, 29, 30, 42];
  const metal = METALS[place - 1]!;
  // Drawn around its own origin, and as a function of the fill because shaded supplies the
  // gradient.
  const crown = (fill: string) =>
    path(
      'M-15 9L-19 -7L-9 -1L0 -14L9 -1L19 -7L15 9z',
      fill,
      'stroke="#5a2408" stroke-width="1" stroke-linejoin="round"',
    );
  // The crown comes after the rings and so covers their top. For place 1 its origin lies at 56 -
  // 36 - 3 = 17, and the middle bead reaches 15 + 2 = 17 units higher, exactly to the upper edge.
  // Raising or enlarging the crown therefore needs a taller picture.
  return svg(
    width,
    height,
    ring(x, y, radius - 3.4, 4.4, metal) +
      ring(x, y, radius - 1.6, 0.8, ['#5a2408/.6', '#5a2408/.6']) +
      at(
        x,
        y - radius - (place === 1 ? 3 : 0.4),
        shaded(metal, crown) +
          [-19, 0, 19].map((cx) => circle(cx, cx ? -8 : -15, 2, '#FFFBE6')).join('') +
          gem(0, 2, 0.13, ...STONES[place - 1]!) +
          line('M-12 6.4H12', '#fff', 1, 'opacity=".7"'),
        place === 1 ? 1 : 0.68,
      ),
  );
}

/** A laurel around the picture, a star above and a ribbon below. */
function agencyLeader(): string {
  const [x, y, hole] = [150, 147, 85];
  // Each leaf is drawn upright, from 93 to 135 units above the centre, and then turned around that
  // centre by its angle.
  const leaf = (angle: number, i: number) =>
    at(
      x,
      y,
      shaded(i % 2 ? ['#7FF0B0', '#0F8A5A'] : ['#4FDB94', '#0A6A48'], (fill) =>
        path(
          `M0 ${-hole - 8}C-16 ${-hole - 20} -10 ${-hole - 40} 8 ${-hole - 50}C14 ${-hole - 34} 12 ${-hole - 18} 0 ${-hole - 8}z`,
          fill,
        ),
      ),
      1,
      angle,
    );
  // Nine leaves from 40 to 152 degrees, which leaves the top free for the star and the bottom for
  // the ribbon.
  const branch = times(9, (i) => 40 + i * 14);
  // The left branch is the right one mirrored by x becoming 300 - x. This fits only while the
  // centre, 150, is half the width.
  return svg(
    300,
    300,
    branch.map((angle, i) => leaf(angle, i)).join('') +
      `<g transform="translate(300 0) scale(-1 1)">${branch.map((angle, i) => leaf(angle, i)).join('')}</g>` +
      ring(x, y, hole - 2, 17, METALS[0]!) +
      ring(x, y, hole + 5, 3, ['#8A2A0A', '#C24A12']) +
      at(x, 40, emblems.star!, 0.36) +
      shaded(['#9A5AE8', '#4A0F9C'], (fill) =>
        path(
          'M76 236H224L240 250L224 266H76L60 250z',
          fill,
          'stroke="#FBC83A" stroke-width="4" stroke-linejoin="round"',
        ),
      ) +
      [-40, 0, 40].map((dx) => gem(x + dx, 249, dx ? 0.24 : 0.34, '#FFE27A', '#D98A1E')).join(''),
  );
}

/** Two hearts that beat in turn on a thread of light. */
function linkedHearts(t: number): string {
  // Negative swings are cut to 0, so the heart rests at size 1 between beats. A swing of 1 gives
  // 1.13, and the square makes the swelling start softly.
  const beat = (phase: number) => 1 + 0.13 * Math.max(0, swing(t, phase)) ** 2;
  // The highlight is drawn outside the scaled heart, so its offsets are multiplied by size here
  // while its stroke stays 3 wide.
  const jewel = (x: number, size: number, colors: string[]) =>
    shaded(colors, (fill) => at(x, 54, heart(fill), size)) +
    line(
      `M${x - 13 * size} ${48 - 3 * size}q${2 * size} ${-8 * size} ${9 * size} ${-9 * size}`,
      '#fff',
      3,
      'opacity=".75"',
    );
  return svg(
    308,
    112,
    glow(154, 56, 56, '#FF5FA8', 0.5) +
      shaded(['#FF9EC4/0', '#FFD0E6', '#FF9EC4/0'], (fill) => path('M10 54H298V58H10z', fill), [0, 0, 1, 0]) +
      jewel(132, 1.15 * beat(0), ['#FF9EC8', '#E0206A']) +
      jewel(180, 0.9 * beat(0.25), ['#FFC2A8', '#F0405F']) +
      twinkles(
        [
          [52, 56, 10],
          [98, 30, 8],
          [222, 34, 9],
          [262, 56, 10],
          [206, 82, 6],
        ],
        t,
      ),
  );
}

export async function rankFrames() {
  const folder = 'sandbox/cdn/files';
  for (const place of [1, 2, 3] as const) {
    const file = `${folder}/rank/ui/rank_top_wealth_avatar_frame_top${place}.webp`;
    // Both widths are four times the drawing's own: 74 becomes 296 and 60 becomes 240.
    await save(file, wealthFrame(place), { width: place === 1 ? 296 : 240, quality: 86 });
  }
  await save(`${folder}/frames/role/frame_agency_leader.webp`, agencyLeader(), { width: 360, quality: 84 });
  const link = `${folder}/cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4`;
  // The poster is one moment of the same drawing function that makes the animation, so a change to
  // linkedHearts reaches both.
  await save(`${link}.poster.webp`, linkedHearts(0.12), { width: 308, quality: 84 });
  await saveMoving(`${link}.webp`, 308, 112, linkedHearts);
}
