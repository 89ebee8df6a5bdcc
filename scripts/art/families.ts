/** The wishing tree of the families at its stages, the garden it stands in, and the hall of their league. */
import { type Chance, chance, glint, n, save, svg, times } from './draw';
import { emblems, rays } from './emblems';
import {
  at,
  circle,
  dome,
  ellipse,
  glow,
  hills,
  lamps,
  line,
  moon,
  path,
  peaks,
  rect,
  shaded,
  stars,
} from './scenery';

/**
 * The height at which the trunk meets the soil on the canvas of 512. The mound, the sprout's stem
 * and the shadow are measured from it too.
 */
const GROUND = 478;
const FOLDER = 'assets/games/fruit_lucky77/spine/tree';

/** From shadow to light. */
type Shades = [string, string, string, string];

/** A round part of the tree's crown. */
interface Puff {
  x: number;
  y: number;
  /**
   * Roughly the radius: the body is 0.93 of it wide and 0.8 high to each side, and leaves reach a
   * little further.
   */
  size: number;
}

/**
 * The curves pass halfway to their control points, so a leaf is 2 sizes long but only 0.62 wide.
 * Rounding keeps the markup short, which counts with hundreds of leaves per puff.
 */
const leaf = (x: number, y: number, size: number, turn: number, color: string) =>
  `<path d="M0 ${-size}Q${n(size * 0.62)} 0 0 ${size}Q${n(-size * 0.62)} 0 0 ${-size}z" fill="${color}" transform="translate(${n(x)} ${n(y)}) rotate(${Math.round(turn)})"/>`;

/** A cloud of leaves, lit from the upper left. */
function foliage(c: Chance, { x, y, size }: Puff, shades: Shades, density = 1): string {
  // The body takes just the two darkest shades; gaps between the leaves then look like depth.
  const [shadow, middle] = shades;
  const body = shaded(
    [middle, shadow, shadow],
    (f) => ellipse(x, y, size * 0.93, size * 0.8, f),
    [0.25, 0, 0.75, 1],
  );
  // A puff of size 58 at density 1.15 gets 207 leaves.
  const leaves = times(Math.round(size * 3.1 * density), () => {
    const angle = c.between(0, Math.PI * 2);
    // The square root spreads the leaves evenly over the area; without it they would crowd in the
    // middle. The factor 1.06 lets some stick out and break the outline.
    const reach = Math.sqrt(c.next()) * 1.06;
    const [dx, dy] = [Math.cos(angle) * reach, Math.sin(angle) * reach * 0.86];
    // The brightness as an index into the shades, before rounding. Leaving out the random part, a
    // leaf at (-0.5, -0.6) gets 2.805 and so the lightest shade, while one at (0.5, 0.6) gets
    // 0.195 and the darkest.
    const lit = 1.5 - dx * 0.75 - dy * 1.55 + c.between(-0.7, 0.7);
    // The random part can push the value below 0 or above 3, so it is held within the four shades.
    const color = shades[Math.max(0, Math.min(3, Math.round(lit)))]!;
    return { dy, drawn: leaf(x + dx * size, y + dy * size, c.between(5, 9.5), c.between(-80, 80), color) };
  });
  // The lowest leaves are painted first, so each higher one overlaps those below it.
  return (
    body +
    leaves
      .sort((a, b) => b.dy - a.dy)
      .map(({ drawn }) => drawn)
      .join('')
  );
}

/**
 * Five petals, 72 degrees apart, around a heart that covers their inner ends.
 */
const blossom = (x: number, y: number, size: number, color: string, heart: string, turn: number) =>
  at(
    x,
    y,
    times(
      5,
      (i) => `<ellipse cy="-6" rx="4.6" ry="6.4" fill="${color}" transform="rotate(${i * 72})"/>`,
    ).join('') + circle(0, 0, 3, heart),
    size,
    turn,
  );

function trunk(bark: string[], height: number, width: number, puffs: Puff[]): string {
  const top = GROUND - height;
  const [x, w] = [256, width];
  const limbs = puffs
    .map(({ x: px, y: py }, i) => {
      // Limbs leave the trunk at three heights in turn. For a height of 190 the top is at 288, and
      // they branch from 310.8, 329.8 and 348.8.
      const from = top + height * (0.12 + (i % 3) * 0.1);
      // Each limb ends in the centre of its puff, where the foliage hides the end. It starts close
      // to the axis, so the trunk, painted over it, hides the joint.
      return `M${n(x + (px - x) * 0.05)} ${n(from + 26)}Q${n(x + (px - x) * 0.2)} ${n((from + py) / 2 + 14)} ${n(px)} ${n(py)}`;
    })
    .map((d, i) => line(d, i % 2 ? bark[1]! : bark[2]!, w * 0.34))
    .join('');
  // The outline starts at the left root, climbs to the top, comes down on the right and closes
  // along the ground. The roots spread about 1.5 widths to each side: a width of 26 stands from
  // 217 to 297.6.
  const body = `M${x - w * 1.5} ${GROUND}Q${x - w * 0.5} ${GROUND - 26} ${x - w * 0.52} ${GROUND - height * 0.45}Q${x - w * 0.72} ${top + 30} ${x - w * 0.3} ${top}H${x + w * 0.34}Q${x + w * 0.3} ${top + 40} ${x + w * 0.52} ${GROUND - height * 0.42}Q${x + w * 0.5} ${GROUND - 24} ${x + w * 1.6} ${GROUND}Q${x + w * 0.6} ${GROUND - 9} ${x + w * 0.2} ${GROUND + 3}Q${x - w * 0.5} ${GROUND - 10} ${x - w * 1.5} ${GROUND}z`;
  // The two lines on the left are light and the other three dark, matching the trunk's shading
  // from left to right. They fan out towards the roots.
  const grain = times(5, (i) =>
    line(
      `M${n(x - w * 0.34 + i * w * 0.17)} ${n(top + 30)}Q${n(x - w * 0.46 + i * w * 0.2)} ${n(GROUND - height * 0.4)} ${n(x - w * 0.6 + i * w * 0.32)} ${GROUND - 12}`,
      i < 2 ? bark[0]! : bark[3]!,
      w * 0.055,
      'opacity=".55"',
    ),
  ).join('');
  return limbs + shaded([bark[0]!, bark[1]!, bark[2]!, bark[3]!], (f) => path(body, f), [0, 0, 1, 0]) + grain;
}

/** A wish on its ribbon, or a lantern that burns for it. */
const wish = (x: number, y: number, length: number, color: string, isLantern: boolean) =>
  line(`M${n(x)} ${n(y)}v${n(length)}`, '#FFE9A8', 1.6, 'opacity=".8"') +
  (isLantern
    ? glow(x, y + length + 13, 40, color, 0.75) +
      shaded(['#FFFBE0', color, '#B8431E'], (f) => ellipse(x, y + length + 13, 10, 13, f)) +
      rect(x - 6, y + length - 2, 12, 4, 2, '#B8651E') +
      rect(x - 6, y + length + 24, 12, 4, 2, '#B8651E') +
      line(`M${n(x)} ${n(y + length + 28)}v9`, '#FFC933', 2)
    : shaded([color, '#8A1F4A'], (f) => path(`M${n(x - 5)} ${n(y + length)}h10v26l-5 -6l-5 6z`, f)));

interface Tree {
  /**
   * More than a seed for the random choices: it equals the stage, sets the number of sparkles, and
   * 5 turns on the golden star and the rays.
   */
  seed: number;
  /**
   * Measured upwards from the ground to the top of the trunk, not of the crown.
   */
  height: number;
  width: number;
  /**
   * Four tones from light to dark; trunk reads each of them by its position.
   */
  bark: string[];
  shades: Shades;
  /**
   * In painting order: later puffs cover earlier ones. The position also feeds the seed of a
   * puff's leaves, so reordering changes the foliage.
   */
  puffs: Puff[];
  aura: string;
  blossoms?: { count: number; color: string; heart: string };
  /**
   * Each place is the upper end of a string and its length; the lantern or ribbon hangs from the
   * lower end.
   */
  wishes?: { color: string; isLantern: boolean; places: [x: number, y: number, length: number][] };
}

const BROWN = ['#C58A5A', '#8A5230', '#5E3320', '#34190F'];
const SILVER = ['#D9C4F5', '#8F6FC0', '#5A3D8C', '#2C1A52'];
const GILDED = ['#FFE9A8', '#D99A3A', '#95561E', '#4A250E'];

const puffs = (...list: [number, number, number][]): Puff[] => list.map(([x, y, size]) => ({ x, y, size }));

/**
 * The keys are the stages; stage 1 is the sprout, which has its own drawing. Object.values returns
 * whole-number keys in rising order, and familyArt relies on that for the file names.
 */
const TREES: Record<2 | 3 | 4 | 5, Tree> = {
  2: {
    seed: 2,
    height: 190,
    width: 26,
    bark: BROWN,
    shades: ['#0B5A5C', '#159A7A', '#4BD98C', '#C8FFB8'],
    puffs: puffs(
      [196, 268, 58],
      [318, 262, 56],
      [256, 290, 58],
      [222, 206, 60],
      [292, 204, 58],
      [256, 164, 54],
    ),
    aura: '#38E0C8',
  },
  3: {
    seed: 3,
    height: 240,
    width: 36,
    bark: SILVER,
    shades: ['#4A1A8C', '#8A3AD9', '#C77BFF', '#F3D4FF'],
    puffs: puffs(
      [138, 256, 64],
      [372, 250, 66],
      [200, 286, 62],
      [314, 288, 62],
      [168, 190, 70],
      [344, 186, 70],
      [256, 236, 76],
      [214, 130, 68],
      [300, 128, 68],
      [256, 92, 56],
    ),
    aura: '#B36BFF',
    blossoms: { count: 60, color: '#FFE3FA', heart: '#FFC84D' },
    wishes: {
      color: '#FFB347',
      isLantern: true,
      places: [
        [120, 300, 26],
        [206, 334, 20],
        [322, 336, 26],
        [394, 298, 22],
      ],
    },
  },
  4: {
    seed: 4,
    height: 252,
    width: 42,
    bark: BROWN,
    shades: ['#B3304F', '#EE6A7A', '#FFB38A', '#FFF0B8'],
    puffs: puffs(
      [112, 250, 66],
      [400, 244, 66],
      [182, 290, 64],
      [334, 292, 64],
      [142, 176, 72],
      [372, 170, 72],
      [256, 250, 80],
      [196, 118, 72],
      [318, 114, 72],
      [256, 78, 62],
      [256, 168, 76],
    ),
    aura: '#FFB13D',
    blossoms: { count: 110, color: '#FFD6E4', heart: '#FF9A2E' },
    wishes: {
      color: '#FF5F7A',
      isLantern: false,
      places: [
        [94, 300, 20],
        [150, 330, 26],
        [214, 344, 18],
        [304, 346, 26],
        [364, 332, 20],
        [420, 294, 28],
      ],
    },
  },
  5: {
    seed: 5,
    height: 262,
    width: 50,
    bark: GILDED,
    shades: ['#B8651E', '#F0A01E', '#FFD84D', '#FFFBDA'],
    puffs: puffs(
      [88, 244, 66],
      [424, 240, 66],
      [160, 292, 66],
      [352, 292, 66],
      [112, 166, 74],
      [400, 162, 74],
      [256, 254, 84],
      [172, 100, 76],
      [340, 98, 76],
      [256, 62, 62],
      [218, 172, 76],
      [296, 172, 76],
    ),
    aura: '#FFD84D',
    blossoms: { count: 90, color: '#FFFFFF', heart: '#FF5FA8' },
    wishes: {
      color: '#FF7A3D',
      isLantern: true,
      places: [
        [70, 296, 18],
        [126, 336, 24],
        [196, 350, 16],
        [318, 350, 22],
        [386, 336, 18],
        [444, 292, 24],
      ],
    },
  },
};

const mound = () =>
  ellipse(256, GROUND + 6, 92, 15, '#05210F', 'opacity=".4"') +
  shaded(['#8A5A34', '#3A1E10'], (f) =>
    path(`M176 ${GROUND + 8}Q256 ${GROUND - 44} 336 ${GROUND + 8}Q256 ${GROUND + 22} 176 ${GROUND + 8}z`, f),
  );

/** Two leaves that have just opened, with a drop of dew and a wish between them. */
function sprout(): string {
  const c = chance(1);
  // The side is -1 or 1 and multiplies the x values, which makes the left leaf a mirror image of
  // the right one.
  const half = (side: number) =>
    at(
      256,
      352,
      shaded(['#D8FFA0', '#4FD06A', '#0E7A4A'], (f) =>
        path(`M0 0Q${side * 26} -92 ${side * 138} -94Q${side * 128} -8 0 0z`, f),
      ) +
        line(`M0 0Q${side * 44} -48 ${side * 112} -80`, '#E9FFC8', 4, 'opacity=".8"') +
        times(4, (i) =>
          line(
            `M${side * (32 + i * 20)} ${-32 - i * 13}q${side * 14} 2 ${side * 24} -4`,
            '#E9FFC8',
            2,
            'opacity=".45"',
          ),
        ).join(''),
    );
  return (
    glow(256, 320, 200, '#7CFF9A', 0.42) +
    mound() +
    line(`M256 ${GROUND - 14}Q244 412 256 350`, '#0E7A4A', 20) +
    line(`M252 ${GROUND - 18}Q241 412 253 352`, '#8AF07A', 7) +
    half(-1) +
    half(1) +
    at(
      256,
      346,
      shaded(['#F2FFD0', '#5FD873'], (f) => path('M0 4Q-26 -36 0 -84Q26 -36 0 4z', f)),
    ) +
    glow(256, 232, 62, '#FFF3B0', 0.95) +
    glint(256, 232, 34, '#FFFBE0') +
    circle(178, 296, 8, '#E6FBFF', 0.95) +
    circle(175, 293, 2.6, '#fff') +
    times(14, () => glint(c.between(110, 402), c.between(160, 420), c.between(4, 11), '#EFFFC0', 0.85)).join(
      '',
    )
  );
}

function tree({ seed, height, width, bark, shades, puffs: all, aura, blossoms, wishes }: Tree): string {
  // Flowers and sparkles share this sequence, so changing the number of blossoms also moves the
  // sparkles. The leaves have a seed per puff and stay as they are.
  const c = chance(seed * 31);
  const flowers = blossoms
    ? times(blossoms.count, () => {
        // Puffs have equal chances whatever their size, so smaller ones carry their blossoms more
        // densely.
        const { x, y, size } = c.pick(all);
        const angle = c.between(0, Math.PI * 2);
        const reach = size * Math.sqrt(c.next()) * 0.98;
        const place = [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach * 0.84] as const;
        // A turn of up to 72 degrees covers each possible look, since five petals repeat after
        // that.
        return blossom(...place, c.between(0.55, 1.15), blossoms.color, blossoms.heart, c.between(0, 72));
      }).join('')
    : '';
  // The highest puff, on which the glint sits. Sorting a copy keeps the original order, on which
  // both the painting and the seeds of the leaves depend.
  const [top] = [...all].sort((a, b) => a.y - b.y);
  const halo =
    seed === 5 ? glow(256, 180, 256, '#FFB02E', 0.75) + rays(256, 180, 250, 28, '#FFE9A8', 0.12) : '';
  // From back to front: light, shadow, trunk, foliage, blossoms, wishes. The foliage has to follow
  // the trunk to hide the ends of the limbs.
  return (
    glow(256, 220, 256, aura, 0.5) +
    halo +
    ellipse(256, GROUND + 4, width * 3, 12, '#05210F', 'opacity=".45"') +
    trunk(bark, height, width, all) +
    all.map((puff, i) => foliage(chance(seed * 100 + i), puff, shades, 1.15)).join('') +
    flowers +
    (wishes?.places ?? [])
      .map(([x, y, length]) => wish(x, y, length, wishes!.color, wishes!.isLantern))
      .join('') +
    (seed === 5
      ? glow(256, 44, 66, '#FFF3B0', 0.9) +
        shaded(['#FFFFFF', '#FFD84D', '#F08A1E'], (f) =>
          path('M256 6L267 34L298 36L274 55L282 84L256 68L230 84L238 55L214 36L245 34z', f),
        ) +
        glint(244, 30, 15, '#fff', 0.95)
      : glint(top!.x - 20, top!.y - 14, 18, '#fff', 0.9)) +
    times(16 + seed * 3, () =>
      glint(c.between(60, 452), c.between(50, 440), c.between(4, 12), shades[3], c.between(0.5, 0.95)),
    ).join('')
  );
}

function garden(): string {
  // One sequence runs through the whole picture, so an extra random choice in one part changes
  // what is drawn after it.
  const c = chance(77);
  // The bright line along the ridge repeats the upper curve of this outline, so the two have to be
  // changed together.
  const hill = 'M-20 330V262Q90 214 256 206Q420 214 532 262V330z';
  return svg(
    1024,
    620,
    shaded(['#0D0630', '#2B1068', '#6A2596', '#C4568E@0.62', '#F09A7A@0.72'], (f) =>
      rect(0, 0, 512, 310, 0, f),
    ) +
      stars(c, 110, 170) +
      moon(404, 66, 26) +
      glow(256, 200, 240, '#FF9AC8', 0.5) +
      peaks(c, 222, 86, '#4A2288', '#35156A') +
      at(
        86,
        212,
        dome(58, '#2E1260') +
          rect(-29, -2, 58, 30, 2, '#2E1260') +
          at(-48, 0, dome(22, '#2E1260')) +
          at(48, 0, dome(22, '#2E1260')) +
          times(3, (i) => rect(-17 + i * 13, 6, 7, 13, 3, '#FFC84D')).join(''),
        0.9,
      ) +
      at(
        440,
        214,
        dome(38, '#2E1260') +
          rect(-19, -2, 38, 26, 2, '#2E1260') +
          times(2, (i) => rect(-11 + i * 13, 5, 7, 12, 3, '#FFC84D')).join(''),
        0.9,
      ) +
      at(0, -262, hills(c, 506, 10, '#24105A')) +
      shaded(['#5FD67A', '#1C8F58', '#0B4A3C', '#062A2A'], (f) => path(hill, f)) +
      line('M-20 262Q90 214 256 206Q420 214 532 262', '#C8FFB0', 2.4, 'opacity=".75"') +
      times(210, () => {
        const x = c.between(0, 512);
        // A parabola that follows the hill just below its ridge: 214 in the middle, 225.5 at x 128
        // and 260 at the edges. The random part then plants the blade further down the slope.
        const y = 214 + ((x - 256) / 256) ** 2 * 46 + c.between(2, 88);
        return line(
          `M${n(x)} ${n(y)}q${n(c.between(-3, 3))} -4 ${n(c.between(-2, 2))} ${n(c.between(-11, -6))}`,
          c.pick(['#8AF09A', '#2FA868', '#0E6A4A']),
          1.1,
          'opacity=".7"',
        );
      }).join('') +
      times(46, () => {
        const x = c.between(0, 512);
        // The same curve, 10 lower, so that the flowers keep clear of the ridge.
        const y = 224 + ((x - 256) / 256) ** 2 * 46 + c.between(2, 76);
        return circle(x, y, c.between(1.2, 2.6), c.pick(['#FF9AD0', '#FFE08A', '#C9B0FF', '#FFFFFF']), 0.95);
      }).join('') +
      lamps(c, 16, 30, 18, ['#FFC84D', '#FF8FB8', '#8FE9FF'], 10, '#12063A') +
      times(26, () => {
        // Chosen once and shared, so that the bright point lies in the middle of its glow.
        const [x, y] = [c.between(10, 502), c.between(110, 290)];
        return glow(x, y, c.between(6, 13), '#FFF08A', 0.8) + circle(x, y, 1.5, '#FFFDE0');
      }).join(''),
    '0 0 512 310',
  );
}

/**
 * Shading from dark over light to dark across the width makes the flat shaft look round. The four
 * thin lines stand a fifth of the width apart; for x 26 and width 22 they begin at 18.08.
 */
const column = (x: number, w: number) =>
  shaded(
    ['#5A2E0E', '#F5C04A', '#FFF3B8', '#D98A24', '#4A220A'],
    (f) => rect(x - w / 2, 46, w, 214, 2, f),
    [0, 0, 1, 0],
  ) +
  times(4, (i) => rect(x - w / 2 + (i + 0.7) * (w / 5), 52, 1.3, 202, 0, '#5A2E0E', 'opacity=".4"')).join(
    '',
  ) +
  shaded(
    ['#FFF3B8', '#C27A1E'],
    (f) => rect(x - w * 0.75, 36, w * 1.5, 12, 3, f) + rect(x - w * 0.75, 256, w * 1.5, 12, 3, f),
  );

/** Pennants between the columns, each with a star. */
const banners = () =>
  [59, 118, 394, 453]
    .map((x, i) => {
      // Half the width of a pennant. The outer two hang between wider columns and are larger; the
      // length and the star grow with the same number.
      const w = i === 0 || i === 3 ? 17 : 12;
      return (
        shaded(['#FF5F8A', '#A01F6A', '#4A0E4A'], (f) =>
          path(
            `M${x - w} 44H${x + w}V${130 + w}L${x} ${118 + w}L${x - w} ${130 + w}z`,
            f,
            'stroke="#FFC84D" stroke-width="1.6"',
          ),
        ) + at(x, 86, emblems.star!, w / 130)
      );
    })
    .join('');

/** Columns of gold, light from above, and a floor that mirrors it. */
function hall(): string {
  const c = chance(91);
  // Centre and width, mirrored around 256. Columns get narrower towards the middle, which gives
  // the hall its depth.
  const columns = [
    [26, 22],
    [92, 17],
    [144, 12],
    [368, 12],
    [420, 17],
    [486, 22],
  ] as const;
  // The pennants come before the columns, whose capitals overlap their upper corners, and the
  // floor comes after, covering the lowest part of the feet. The floor's lines are 22 apart at the
  // wall and 92 at the front, so they seem to run towards the viewer.
  return svg(
    1024,
    620,
    shaded(['#1A0740', '#3A1180', '#6A2AA8', '#2A0E5C'], (f) => rect(0, 0, 512, 310, 0, f)) +
      glow(256, 120, 250, '#FFB84D', 0.55) +
      glow(256, 80, 130, '#FFF3B8', 0.7) +
      rays(256, 60, 420, 30, '#FFE9A8', 0.1) +
      banners() +
      times(3, (i) =>
        line(
          `M${150 + i * 16} 262V${110 + i * 10}Q256 ${-26 + i * 26} ${362 - i * 16} ${110 + i * 10}V262`,
          '#FFC84D',
          3 - i * 0.7,
          `opacity="${0.5 - i * 0.13}"`,
        ),
      ).join('') +
      columns.map(([x, w]) => column(x, w)).join('') +
      shaded(['#7A4AC8', '#2A0E5C', '#12042E'], (f) => rect(0, 262, 512, 60, 0, f)) +
      times(9, (i) =>
        line(`M${256 + (i - 4) * 22} 262L${256 + (i - 4) * 92} 312`, '#FFC84D', 0.9, 'opacity=".4"'),
      ).join('') +
      ellipse(256, 284, 190, 17, '#FFD98A', 'opacity=".28"') +
      times(60, () =>
        circle(c.between(40, 472), c.between(10, 256), c.between(0.7, 2.3), '#FFF3B8', c.between(0.3, 0.95)),
      ).join('') +
      times(7, () => glint(c.between(60, 452), c.between(20, 200), c.between(6, 13), '#fff', 0.85)).join(''),
    '0 0 512 310',
  );
}

export async function familyArt(): Promise<void> {
  // Setting a number of colours makes save() write PNGs with a palette, which keeps these detailed
  // pictures small.
  const size = { width: 460, colors: 256 };
  // The position plus one is the stage, so the sprout has to come first.
  const all = [sprout(), ...Object.values(TREES).map(tree)];
  for (const [index, picture] of all.entries())
    await save(`${FOLDER}/tree_stage_${index + 1}.png`, svg(512, 512, picture), size);
  // The picture without a stage in its name is the tree of stage 3, at index 2.
  await save(`${FOLDER}/tree.png`, svg(512, 512, all[2]!), size);
  await save('assets/clans/garden.jpg', garden(), { quality: 80 });
  await save('assets/clans/hall.jpg', hall(), { quality: 80 });
}
