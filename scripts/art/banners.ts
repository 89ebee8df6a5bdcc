/** Banners and icons of campaigns, pictures of rankings, and the large pictures above lists of tasks. */
import { cartoonFaceShapes } from '@/ui/icons/cartoon-face';
import { type Chance, chance, glint, n, radial, save, svg, times } from './draw';
import { coin, emblems, gem, rays } from './emblems';
import {
  at,
  beams,
  bokeh,
  circle,
  dome,
  ellipse,
  glow,
  heart,
  lamps,
  line,
  path,
  petals,
  rect,
  shaded,
  stars,
} from './scenery';

const gold = (paint: (f: string) => string) =>
  shaded(['#FFF1B8', '#F7C033', '#D9801C'], paint, [0, 0, 0.6, 1]);
const fill = (w: number, h: number, ...colors: string[]) =>
  shaded(colors, (f) => rect(0, 0, w, h, 0, f), [0, 0, 1, 0.5]);

/**
 * One entry feeds three pictures: the wide strip, the card and the icon. The icon uses neither
 * callback and the card leaves out beside, so a campaign has to be recognisable by its emblem and
 * colours alone.
 */
export type Campaign = {
  emblem: string;
  /** Edge, middle and light of the backdrop. */
  colors: [string, string, string];
  /** Drawn several times on both sides of the emblem, smaller towards the edges. */
  beside: (step: number) => string;
  /** Drawn over the whole width. */
  around: (c: Chance) => string;
};

/**
 * A piece is drawn around its own origin, so that it turns on the spot. The defaults fit the strip
 * of 1080 by 168; the newcomers picture asks for 90 pieces over a height of 700.
 */
const confetti = (c: Chance, colors: string[], height = 168, count = 46) =>
  times(count, () =>
    at(
      c.between(0, 1080),
      c.between(0, height),
      rect(-3, -6, 6, 12, 2, c.pick(colors), 'opacity=".85"'),
      c.between(0.7, 1.2),
      c.between(0, 180),
    ),
  ).join('');
/**
 * The lamps stand 24 apart, from 0 to 45 * 24 = 1080. The absolute sine comes back to zero about
 * every 7.5 lamps, which makes six swags of some 180 each, hung at y = 7 and sagging to 22.
 */
const garland = () =>
  times(46, (i) =>
    circle(i * 24, 7 + 15 * Math.abs(Math.sin(i * 0.42)), 9, i % 2 ? '#FFC23D' : '#F2702B'),
  ).join('');
const bat = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    path(
      'M0 8C-8 -4 -18 -14 -44 -14C-36 -6 -38 4 -36 12C-26 4 -14 8 0 22C14 8 26 4 36 12C38 4 36 -6 44 -14C18 -14 8 -4 0 8zM-7 2L-8 -12L0 -4L8 -12L7 2z',
      '#1A0626',
    ),
    size,
  );

/**
 * The key goes into the file names, and the position in this list sets the seed of the scattered
 * parts, so a campaign put in the middle changes the seeds of those after it. The step given to
 * beside is 0 for the pair nearest the emblem and 3 for the outermost.
 */
export const campaigns: Record<string, Campaign> = {
  diwali: {
    emblem: 'diwali',
    colors: ['#6B0A1E', '#C93A1E', '#FFB347'],
    beside: () => at(0, 34, emblems.diwali!, 0.8),
    around: (c) => bokeh(c, 24, ['#FFD98A', '#FF9E4D']) + garland(),
  },
  halloween: {
    emblem: 'halloween',
    colors: ['#12031F', '#4A1A6E', '#FF8A2E'],
    beside: (i) =>
      i % 2
        ? at(0, 20, emblems.halloween!, 0.8)
        : glow(0, 0, 60, '#FF8A2E', 0.5) +
          at(
            0,
            24,
            rect(-12, -40, 24, 80, 5, '#FFF3DF') +
              path('M0 -74c12 16 11 30 0 32c-11 -2 -12 -16 0 -32z', '#FFB52E'),
            1.1,
          ),
    around: (c) =>
      stars(c, 26, 90) +
      [
        [120, 40, 0.8],
        [300, 28, 0.5],
        [760, 34, 0.6],
        [960, 48, 0.9],
        [640, 24, 0.4],
      ]
        .map(([x, y, s]) => bat(x!, y!, s!))
        .join(''),
  },
  playstore: {
    emblem: 'app-release',
    colors: ['#054D3B', '#0F8A62', '#8BF0B8'],
    beside: (i) => at(0, 6, i % 2 ? emblems.gift! : emblems.rocket!, 0.85),
    around: (c) => confetti(c, ['#FFD23D', '#fff', '#FF7AA8', '#8BF0B8']),
  },
  sharewin: {
    emblem: 'share',
    colors: ['#1A237E', '#2F5BD9', '#8FC4FF'],
    beside: (i) => (i % 2 ? coin(0, 0, 2.1, 12) : at(0, 0, emblems.pocket!, 0.8)),
    around: (c) =>
      times(22, () =>
        coin(c.between(0, 1080), c.between(0, 168), c.between(0.25, 0.55), c.between(-40, 40)),
      ).join(''),
  },
  elite_spenders: {
    emblem: 'crown',
    colors: ['#043A2E', '#0F8A5E', '#9CF0C4'],
    // The light and dark colours are paired by index, so both lists must keep the same order. Step
    // 3 wraps round to the green of step 0, but in the larger size.
    beside: (i) =>
      gem(
        0,
        0,
        i % 2 ? 1.9 : 1.6,
        ['#5CE0B0', '#FF6A9E', '#7FB8FF'][i % 3]!,
        ['#128A62', '#B0184A', '#1A4FB8'][i % 3]!,
      ),
    around: (c) =>
      times(26, () => glint(c.between(0, 1080), c.between(0, 168), c.between(4, 12), '#FFF1B8', 0.8)).join(
        '',
      ),
  },
  cp: {
    emblem: 'rings',
    colors: ['#7A0035', '#E02A7E', '#FFC2DA'],
    beside: (i) => shaded(['#FF9EC4', '#E01F66'], (f) => at(0, 0, heart(f), 1.7, i % 2 ? 10 : -10)),
    around: (c) =>
      times(30, () =>
        at(
          c.between(0, 1080),
          c.between(0, 168),
          heart('#fff', `opacity="${n(c.between(0.12, 0.35))}"`),
          c.between(0.15, 0.5),
          c.between(-20, 20),
        ),
      ).join(''),
  },
  lucky_games: {
    emblem: 'dice',
    colors: ['#0B4A2A', '#2F9E4A', '#FFE36B'],
    beside: (i) =>
      i % 2
        ? coin(0, 0, 2.2, -10)
        : at(0, 0, rect(-44, -60, 88, 120, 12, '#FFFDF8') + heart('#E2304F'), 1, 10),
    around: (c) => confetti(c, ['#FFD23D', '#fff', '#FF6A7A']),
  },
  top_gifter: {
    emblem: 'gift',
    colors: ['#0D1B2A', '#2A4A6E', '#FFD977'],
    beside: (i) => at(0, 4, i % 2 ? emblems.trophy! : emblems.gift!, 0.8),
    around: (c) =>
      times(30, () => glint(c.between(0, 1080), c.between(0, 168), c.between(4, 11), '#FFE3A6', 0.8)).join(
        '',
      ),
  },
  top_receiver: {
    emblem: 'star',
    colors: ['#3A0A4E', '#8C2AB8', '#5CE8FF'],
    beside: (i) =>
      [-3, -2, -1, 0, 1, 2, 3]
        .map((k) => {
          // Seven bars, 17 apart and 10 wide, are centred on y = 0. The step shifts the sine, so
          // neighbouring copies differ: the middle bar is 36 high at step 0 and about 112 at step
          // 1.
          const h = 36 + 90 * Math.abs(Math.sin(k * 1.3 + i));
          return rect(k * 17 - 5, -h / 2, 10, h, 5, i % 2 ? '#5CE8FF' : '#FF8AE0');
        })
        .join(''),
    around: (c) => bokeh(c, 20, ['#5CE8FF', '#FF8AE0', '#FFD23D']),
  },
  family_glory: {
    emblem: 'family',
    colors: ['#4A0410', '#B8202E', '#FFD36B'],
    beside: (i) =>
      i % 2
        ? at(0, 4, emblems.swords!, 0.8)
        : path('M-40 -84H40V60L0 34L-40 60z', '#E8304F') +
          rect(-48, -92, 96, 12, 6, '#FFD36B') +
          at(0, -24, emblems.crown!, 0.34),
    around: (c) =>
      times(24, () => glint(c.between(0, 1080), c.between(0, 168), c.between(4, 10), '#FFE3A6', 0.7)).join(
        '',
      ),
  },
};

/** The emblem is in the middle, because every screen crops the banner to a different width. */
function banner({ emblem, colors, beside, around }: Campaign, seed: number): string {
  const [edge, middle, light] = colors;
  // The pairs stand 168, 280, 392 and 504 from the middle, at sizes .72, .61, .5 and .39. The list
  // is reversed so that the outermost pair is painted first and a nearer one overlaps it. Both
  // copies of a pair are the same picture, moved but not mirrored.
  const side = times(4, (i) => {
    const x = 168 + i * 112;
    const size = 0.72 - i * 0.11;
    return at(540 - x, 92, beside(i), size) + at(540 + x, 92, beside(i), size);
  })
    .reverse()
    .join('');
  return svg(
    1080,
    168,
    shaded([edge, middle, edge], (f) => rect(0, 0, 1080, 168, 0, f), [0, 0, 1, 0]) +
      rays(540, 84, 620, 26, light, 0.16) +
      glow(540, 84, 330, light, 0.55) +
      around(chance(seed)) +
      side +
      at(540, 86, emblems[emblem]!, 0.78),
  );
}

/** The card picture: the same emblem between laurels, on a lit stage. */
function hero({ emblem, colors, around }: Campaign, seed: number): string {
  const [edge, middle, light] = colors;
  // The leaves cover the left half: they climb an ellipse of 112 by 84 from a = .5, near (-54,
  // 74), to a = 2.66, near (-52, -74). The card draws the same string again with scale(-1 1) for
  // the right half.
  const laurel = gold((f) =>
    times(7, (i) => {
      const a = 0.5 + i * 0.36;
      const [x, y] = [-112 * Math.sin(a), 84 * Math.cos(a)];
      return path(
        'M0 0C-16 -10 -18 -30 -4 -42C10 -30 12 -12 0 0z',
        f,
        `transform="translate(${n(x)} ${n(y)}) rotate(${n((a * 180) / Math.PI - 100)})"`,
      );
    }).join(''),
  );
  // The beams are laid out about x = 256, at 60 and 452. Stretching by 2.11 puts them at about 127
  // and 954, equally far from the middle at 540, while the .5 halves their height to suit the low
  // strip.
  return svg(
    1080,
    168,
    `${shaded([middle, edge], (f) => rect(0, 0, 1080, 168, 0, f))}<g transform="scale(2.11 .5)">${beams(60, -20, [light, '#fff', light])}${beams(452, -20, [light, '#fff', light])}</g>${glow(540, 84, 360, light, 0.6)}${around(chance(seed))}${ellipse(540, 168, 420, 34, light, 'opacity=".35"')}${at(540, 84, `${laurel}<g transform="scale(-1 1)">${laurel}</g>`, 0.66)}${at(540, 84, emblems[emblem]!, 0.6)}`,
  );
}

/**
 * The rays reach 130 from the centre but the disc ends at 88, so they are clipped to keep the gold
 * ring, 10 wide, free of them. The emblem lies outside the clipped group and may reach over the
 * ring.
 */
const icon = ({ emblem, colors }: Campaign) =>
  svg(
    200,
    200,
    `${gold((f) => circle(100, 100, 98, f)) + shaded([colors[1], colors[0]], (f) => circle(100, 100, 88, f))}<clipPath id="disc"><circle cx="100" cy="100" r="88"/></clipPath><g clip-path="url(#disc)">${rays(100, 100, 130, 16, colors[2], 0.16)}${glow(100, 100, 92, colors[2], 0.6)}</g>${at(100, 100, emblems[emblem]!, 0.74)}`,
  );

/**
 * The backdrop fills the square to its corners, because these pictures are saved as JPEG, which
 * has no transparency to leave a round shape standing on.
 */
const ranking = (emblem: string, light: string, dark: string, shine: string) =>
  svg(
    200,
    200,
    `<defs>${radial('back', [light, dark], [0.5, 0.45, 0.75])}</defs>${rect(0, 0, 200, 200, 0, 'url(#back)')}${rays(100, 100, 150, 16, shine, 0.13)}${glow(100, 100, 104, shine, 0.5)}${at(100, 102, emblems[emblem]!, 0.9)}`,
  );

/**
 * A coin lies lower the later it is drawn, up to 90 below y, so the lower coins are also the ones
 * in front. The gems go on last, at fixed shares of the width: on 976 they stand at about 117,
 * 332, 664 and 859, with the second and fourth 22 lower.
 */
const treasure = (c: Chance, width: number, y: number, count: number) =>
  times(count, (i) =>
    coin(c.between(0, width), y + (i / count) * 90, c.between(0.8, 1.15), c.between(-40, 40)),
  ).join('') +
  [0.12, 0.34, 0.68, 0.88]
    .map((x, i) =>
      gem(
        width * x,
        y + 26 + (i % 2) * 22,
        1,
        ['#FF6A9E', '#5CE0B0', '#7FB8FF', '#C98CFF'][i]!,
        ['#B0184A', '#128A62', '#1A4FB8', '#6A22B8'][i]!,
      ),
    )
    .join('');

/**
 * Both shapes start and end at the lower right, near (118, -44), and that is the point to line up
 * with the lamp. The cave picture scales by .62 and moves by (30.8, -12.7), which lands it at
 * about (104, -40) in the lamp's own coordinates.
 */
const smoke = (color: string, pale: string) =>
  path(
    'M118 -44C190 -90 120 -130 60 -150C-20 -180 -10 -230 40 -270C10 -210 60 -200 120 -180C200 -150 220 -90 118 -44z',
    color,
    'opacity=".75"',
  ) +
  path(
    'M112 -44C160 -84 110 -118 62 -138C20 -156 10 -180 22 -210C24 -170 70 -170 112 -152C166 -128 170 -80 112 -44z',
    pale,
    'opacity=".6"',
  );

/** The lamp of the daily tasks, alone in its cave of treasure. */
function lampArt(): string {
  const c = chance(41);
  const rock = (d: string) => path(d, '#1A0A3C');
  // The rocks are painted over the rays and the glow, which leaves a lit hollow with dark edges.
  // Smoke and lamp share one group, so they keep together when it is moved or scaled, and the lamp
  // comes second to cover the start of the smoke. The treasure is last and lies in front of the
  // base.
  return svg(
    976,
    768,
    fill(976, 768, '#24105C', '#6A2AB0', '#24105C') +
      rays(488, 380, 760, 22, '#FFD98A', 0.12) +
      glow(488, 400, 430, '#FFB84D', 0.7) +
      rock(
        'M0 0H976V90C900 150 880 60 800 130C740 190 700 70 620 110C560 150 520 60 440 100C360 140 320 60 240 130C180 180 110 80 0 170z',
      ) +
      rock(
        'M0 0H110C90 160 150 260 90 420C60 520 130 600 0 700zM976 0H866C886 170 826 280 886 430C916 530 846 610 976 700z',
      ) +
      times(40, () =>
        glint(
          c.between(120, 860),
          c.between(130, 560),
          c.between(5, 17),
          c.pick(['#FFF1B8', '#fff', '#E0C2FF']),
          c.between(0.5, 1),
        ),
      ).join('') +
      at(474, 410, at(30.8, -12.7, smoke('#9C6BFF', '#E0C9FF'), 0.62) + emblems.lamp!, 2.15) +
      ellipse(488, 590, 280, 34, '#12062E', 'opacity=".5"') +
      shaded(['#8C5AE0', '#3A1A7A'], (f) => rect(268, 556, 440, 50, 14, f) + rect(308, 600, 360, 170, 6, f)) +
      gold((f) => rect(256, 550, 464, 14, 7, f)) +
      treasure(c, 976, 640, 96),
  );
}

/** Treasure of the week: the lamp's own genie over the roofs of a night city. */
function genie(): string {
  const c = chance(57);
  // The face colour is repeated as the fill of the body further down. Change both together, or the
  // head no longer matches the trail below it.
  const face = cartoonFaceShapes(
    {
      sex: 'man',
      faceColor: '#58B4F5',
      hatStyle: 'turban',
      hatColor: '#8C3FE0',
      hairColor: '#1C2A6B',
      beardStyle: 'goatee',
      eyeStyle: 'circle',
      eyeBrowStyle: 'bold',
      mouthStyle: 'grin',
      shirtStyle: 'kurta',
      shirtColor: '#E8476A',
    },
    'genie',
  );
  const roof = (x: number, y: number, w: number) =>
    at(x, y, rect(-w / 2, 0, w, 300, 0, '#2A1060') + dome(w, '#3A1A7A') + rect(-9, 34, 18, 32, 9, '#FFD98A'));
  // The body starts broad under the head and narrows to a tail at about (594, 396), to the right
  // of the lamp's origin at (486, 428). It is painted after the treasure and before the lamp, so
  // it rises in front of the heap but from behind the lamp.
  return svg(
    976,
    548,
    fill(976, 548, '#1A0E4A', '#5A2A9C', '#1A0E4A') +
      stars(c, 70, 300) +
      `<g transform="translate(440 0)">${stars(c, 60, 280)}</g>` +
      glow(488, 260, 420, '#FFB84D', 0.55) +
      roof(80, 330, 110) +
      roof(200, 370, 80) +
      roof(780, 370, 84) +
      roof(900, 320, 120) +
      roof(300, 400, 60) +
      roof(690, 404, 60) +
      treasure(c, 976, 430, 84) +
      path(
        'M397 260H584C604 304 664 296 664 342C664 378 614 384 594 396C598 360 560 344 506 334C432 320 400 296 397 260z',
        '#58B4F5',
      ) +
      path(
        'M470 262H530C550 306 634 306 636 344C634 370 608 378 594 392C604 352 570 332 530 322C494 312 474 290 470 262z',
        '#BFE6FF',
        'opacity=".6"',
      ) +
      at(378, 36, face, 1.12) +
      at(486, 428, emblems.lamp!, 1.05) +
      [
        [300, 130, 1],
        [690, 150, 1.2],
        [250, 240, 0.8],
        [736, 262, 0.85],
        [640, 70, 0.8],
        [330, 56, 0.7],
      ]
        .map(([x, y, s], i) => coin(x!, y!, s, i * 14 - 30))
        .join('') +
      glint(280, 180, 18, '#FFF1B8') +
      glint(706, 90, 16, '#fff'),
  );
}

/** A new room on its first evening: lights, presents and a launch. */
function newcomers(): string {
  const c = chance(73);
  const balloon = (x: number, y: number, k: string) =>
    at(
      x,
      y,
      line('M0 62q-12 50 4 110', '#fff', 2.5, 'opacity=".6"') +
        ellipse(0, 0, 48, 60, k) +
        path('M-8 58H8L11 72H-11z', k) +
        ellipse(-16, -22, 10, 17, '#fff', 'opacity=".5"'),
    );
  // The wide ellipse and the strip under it share one colour and read as a single hill with its
  // top at y = 500. The rocket is painted before the hill, which covers whatever reaches below
  // that line, while the presents and flowers come after it and stand in front.
  return svg(
    1080,
    720,
    shaded(['#3A1A8C', '#8C3FD0', '#F07AB0'], (f) => rect(0, 0, 1080, 720, 0, f)) +
      rays(540, 320, 900, 24, '#fff', 0.07) +
      glow(540, 320, 420, '#FFD9A0', 0.7) +
      `<g transform="scale(2.11 1)">${lamps(c, 36, 60, 34, ['#FFD27A', '#FF9ECF', '#8FE0FF'], 12, '#2A1060')}</g>` +
      `${confetti(c, ['#FFD23D', '#fff', '#5CF0D0', '#FF6A9E'], 700, 90)}` +
      balloon(150, 220, '#FF5F8A') +
      balloon(240, 160, '#FFC23D') +
      balloon(70, 160, '#5CB8FF') +
      balloon(850, 160, '#5CE0B0') +
      balloon(944, 220, '#FF7A4D') +
      balloon(1020, 150, '#B78CFF') +
      at(540, 300, emblems.rocket!, 2) +
      ellipse(540, 610, 620, 110, '#2A1060') +
      rect(0, 620, 1080, 100, 0, '#2A1060') +
      at(250, 480, emblems.gift!, 1.15) +
      at(830, 480, emblems.share!, 1.15) +
      at(400, 520, emblems.star!, 0.72) +
      at(690, 520, emblems.trophy!, 0.72) +
      times(15, (i) =>
        at(60 + i * 70, 640 + (i % 2) * 24, petals(6, 18, 10, i % 2 ? '#FFC23D' : '#FF8AB8')),
      ).join(''),
  );
}

/** A plate that slides over the rooms: the emblem at its left, room for two lines of text beside it. */
function broadcast(
  width: number,
  height: number,
  emblem: string,
  [light, deep]: [string, string],
  hang: (x: number, i: number) => string,
): string {
  const c = chance(width);
  // The plate ends at this height, and the remaining 40 per cent of the picture is left for the
  // pendants. At a height of 205 the edge is at 123, and the pendants are centred at 145 or 159.
  const low = height * 0.6;
  // The left edge runs down through the centre of the round setting, which is painted over it
  // later. The right corners are rounded by 29, so the plate has to be taller than twice that.
  const plate = `M${height * 0.52} 5H${width - 34}Q${width - 5} 5 ${width - 5} 34V${low - 29}Q${width - 5} ${low} ${width - 34} ${low}H${height * 0.52}z`;
  return svg(
    width,
    height,
    times(9, (i) => {
      // For a width of 637 and a height of 205 the step is 372 / 8.5, about 43.8, so the nine
      // pendants run from 231 to about 581. They are painted before the plate, whose gold edge
      // then covers the tops of the threads.
      const x = height + 26 + i * ((width - height - 60) / 8.5);
      return (
        line(`M${n(x)} ${n(low)}v${i % 2 ? 16 : 28}`, '#F7C033', 2.5) +
        at(x, low + (i % 2 ? 22 : 36), hang(x, i))
      );
    }).join('') +
      shaded([light, deep], (f) => path(plate, f), [0, 0, 1, 0.4]) +
      gold((f) => path(plate, 'none', `stroke="${f}" stroke-width="6"`)) +
      times(12, () =>
        glint(c.between(height * 1.1, width - 20), c.between(14, low - 12), c.between(3, 8), '#fff', 0.3),
      ).join('') +
      gold((f) => circle(height * 0.52, height * 0.5, height * 0.47, f)) +
      shaded([deep, '#1A0626'], (f) => circle(height * 0.52, height * 0.5, height * 0.42, f)) +
      rays(height * 0.52, height * 0.5, height * 0.42, 14, '#FFE3A6', 0.2) +
      at(height * 0.52, height * 0.5, emblems[emblem]!, height / 262),
  );
}

const FILES: Record<string, string> = { playstore: 'event_playstore', sharewin: 'event_sharewin' };

export async function banners() {
  const folder = 'assets/banners';
  for (const [i, [name, campaign]] of Object.entries(campaigns).entries()) {
    // These four campaigns are saved as PNG and get no card picture. The others are saved as WebP
    // and get one.
    const isPng = ['diwali', 'halloween', 'playstore', 'sharewin'].includes(name);
    // Three strips have names outside the common pattern, while their icons still follow it:
    // sharewin gives share_win_event_banner.png but event_sharewin_icon.png. A campaign not listed
    // here, such as cp, gives event_cp_banner.webp and event_cp_icon.webp.
    const wide = {
      diwali: 'diwali_event_banner',
      halloween: 'halloween_event_banner',
      sharewin: 'share_win_event_banner',
    }[name];
    const ending = isPng ? 'png' : 'webp';
    await save(
      `${folder}/${wide ?? `${FILES[name] ?? `event_${name}`}_banner`}.${ending}`,
      banner(campaign, i + 501),
      isPng ? { colors: 160 } : { width: 1620, quality: 80 },
    );
    await save(`${folder}/${FILES[name] ?? `event_${name}`}_icon.${ending}`, icon(campaign), {
      width: 192,
      colors: 160,
      quality: 82,
    });
    if (!isPng)
      await save(`${folder}/event_${name}_hero.webp`, hero(campaign, i + 601), { width: 1620, quality: 80 });
  }
  await save('assets/rankings/ranking_love.jpg', ranking('love', '#8C1440', '#2A0516', '#FF6A9E'), {
    width: 160,
    quality: 86,
  });
  await save('assets/rankings/ranking_glory.jpg', ranking('trophy', '#7A5210', '#241603', '#FFD36B'), {
    width: 160,
    quality: 86,
  });
  await save('assets/rankings/ranking_power.jpg', ranking('swords', '#5A1A96', '#170628', '#C98CFF'), {
    width: 160,
    quality: 86,
  });
  await save(`${folder}/derized_lamp_art.png`, lampArt(), { width: 854, colors: 128 });
  await save(`${folder}/genies_bounty_banner.png`, genie(), { colors: 128 });
  await save(`${folder}/newbie_tasks_art.jpg`, newcomers(), { quality: 78 });
  await save(
    `${folder}/lucky_pocket_banner.png`,
    broadcast(637, 205, 'pocket', ['#E8304F', '#7A0F2E'], (x, i) =>
      i % 2 ? coin(0, 0, 0.34) : circle(0, 0, 8, x ? '#FFD36B' : '#fff'),
    ),
    { width: 1000, colors: 200 },
  );
  await save(
    `${folder}/broadcast_gift_banner.png`,
    broadcast(705, 205, 'gift', ['#9C4DF0', '#3A1289'], (_, i) =>
      at(0, 0, i % 2 ? heart('#FF8AC0') : petals(4, 46, 26, '#FFD36B'), 0.22),
    ),
    { width: 1000, colors: 200 },
  );
}
