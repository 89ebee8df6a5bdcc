/** The crash rocket game: the sky from the ground to deep space, the rocket, its flame and its explosion. */
import { join } from 'node:path';
import sharp, { type Sharp } from 'sharp';
import { bytesOf } from './assets/files';
import { type Chance, chance, glint, n, save, svg, times } from './draw';
import { rays } from './emblems';
import { at, circle, ellipse, glow, hills, line, path, rect, shaded, skyline } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';

const FOLDER = 'assets/games/crash_rocket';
const WIDTH = 544;
/** The sky is six times as high as the part that is visible. The lowest part shows the launch pad. */
const SKY_HEIGHT = 2_100;

/**
 * A cloud of nine lobes whose radius follows half a sine wave: before the random factor it is 0.2
 * of `size` at the ends and 0.46 in the middle. The lobes are computed once, since the shadow, the
 * body and the highlight must sit on the same places.
 */
const puff = (c: Chance, x: number, y: number, size: number, light: string, dark: string, opacity = 0.95) => {
  const lobes = times(9, (i) => ({
    x: x + (i / 8 - 0.5) * size * 2.1 + c.between(-6, 6),
    y: y - Math.sin((i / 8) * Math.PI) * size * c.between(0.28, 0.5),
    r: size * (0.2 + 0.26 * Math.sin((i / 8) * Math.PI)) * c.between(0.85, 1.15),
  }));
  // The opacity belongs to the group, so overlapping lobes do not show through one another. The
  // dark layer is shifted down and the white one up to the left, which puts the light above.
  return `<g opacity="${opacity}">${lobes.map((a) => circle(a.x, a.y + size * 0.12, a.r, dark)).join('')}${lobes
    .map((a) => circle(a.x, a.y, a.r * 0.97, light))
    .join(
      '',
    )}${lobes.map((a) => circle(a.x - a.r * 0.2, a.y - a.r * 0.25, a.r * 0.62, '#fff', 0.35)).join('')}</g>`;
};

/**
 * The planet is drawn with radius 60 around the origin and then scaled, so a size of 1.25 gives
 * 75. The ring comes in two halves with the same tilt: the upper arc is painted before the ball
 * and passes behind it, the lower arc after it. `colors` needs at least two entries, as the second
 * one tints the glow.
 */
const planet = (x: number, y: number, size: number, colors: string[], ring?: string) =>
  at(
    x,
    y,
    glow(0, 0, 120, colors[1]!, 0.35) +
      (ring ? at(0, 0, line('M-104 0A104 22 0 0 1 104 0', ring, 8, 'opacity=".5"'), 1, -18) : '') +
      shaded(colors, (f) => circle(0, 0, 60, f), [0.1, 0, 0.85, 1]) +
      path('M-56 -20Q0 0 58 -16V-4Q0 14 -59 -6z', '#fff', 'opacity=".16"') +
      path('M-50 28Q0 44 52 26L44 40Q0 56 -42 42z', '#000', 'opacity=".14"') +
      ellipse(-22, -30, 16, 9, '#fff', 'opacity=".35" transform="rotate(-30 -22 -30)"') +
      (ring ? at(0, 0, line('M-104 0A104 22 0 0 0 104 0', ring, 8, 'opacity=".95"'), 1, -18) : ''),
    size,
  );

/**
 * The platform ends at 2,046 + 54 = 2,100, the bottom of the sky, so it has to move along if
 * `SKY_HEIGHT` changes. It starts at -10 to keep its rounded left corners out of the picture.
 */
const launchPad = () =>
  shaded(['#7b61c9', '#2b1a63'], (f) => rect(-10, 2_046, 230, 54, 6, f)) +
  shaded(['#ffe9a3', '#d98a1c'], (f) => rect(-10, 2_042, 236, 7, 3, f)) +
  times(
    9,
    (i) =>
      circle(12 + i * 25, 2_068, 4.5, i % 2 ? '#5be7ff' : '#ff7ad9') +
      glow(12 + i * 25, 2_068, 18, i % 2 ? '#5be7ff' : '#ff7ad9', 0.8),
  ).join('');

function sky(): string {
  // Stars, mist, veils and clouds take their numbers from this one generator in turn, so an added
  // or moved draw changes whatever is drawn after it. The hills and the town have generators of
  // their own and stay as they are.
  const c = chance(77);
  const stars = times(420, (i) => {
    // The power of 1.5 gathers the stars near the top: a draw of 0.5 lands at about 502, not at
    // 710.
    const y = c.between(0, 1) ** 1.5 * 1_420;
    // Stars keep their full strength down to 950 and then fade: 0.5 at 1,200 and 0.06 at 1,420,
    // the lowest place possible. The value therefore never falls below zero.
    const fade = Math.min(1, (1_450 - y) / 500);
    return i % 17 === 0
      ? glint(c.between(0, WIDTH), y, c.between(6, 15), c.pick(['#fff', '#ffe7a8', '#bfe9ff']), 0.9 * fade)
      : circle(c.between(0, WIDTH), y, c.between(0.6, 1.9), '#fff', c.between(0.3, 0.95) * fade);
  }).join('');
  const mist = (
    count: number,
    [from, to]: [number, number],
    colors: string[],
    size: number,
    opacity: number,
  ) =>
    times(count, () =>
      glow(
        c.between(-30, WIDTH + 30),
        c.between(from, to),
        c.between(0.6, 1.3) * size,
        c.pick(colors),
        opacity,
      ),
    ).join('');
  // Painted from back to front: the planets cover the stars, and the clouds start at 1,450, below
  // the last star. The town is stretched by 1.0625 so that x = 512 reaches the full width of 544,
  // and it is moved down by 1,588, which puts a base of 420 at 2,008.
  return svg(
    WIDTH,
    SKY_HEIGHT,
    shaded(
      [
        '#07031c@0',
        '#150a45@0.2',
        '#2a1170@0.42',
        '#4a1f9c@0.58',
        '#8a35b8@0.72',
        '#e0588f@0.84',
        '#ff9a5c@0.93',
        '#ffd08a@1',
      ],
      (f) => rect(0, 0, WIDTH, SKY_HEIGHT, 0, f),
    ) +
      mist(16, [60, 620], ['#7c2df0', '#d62fb0', '#2a6bf0'], 130, 0.3) +
      stars +
      planet(420, 250, 1.25, ['#ffd1f0', '#e052c8', '#4a0f7c'], '#ffe3f7') +
      planet(96, 560, 0.62, ['#c8f6ff', '#3aa0f0', '#14206e']) +
      planet(452, 860, 0.95, ['#fff1c4', '#ffa63c', '#8c2a1c']) +
      planet(84, 1_040, 0.4, ['#e8dcff', '#9a7be8', '#3a1f8a']) +
      // High veils first, then the sea of clouds over the town.
      times(7, (i) =>
        ellipse(
          c.between(0, WIDTH),
          1_250 + i * 28,
          c.between(90, 190),
          c.between(4, 9),
          '#ffd6f2',
          'opacity=".22"',
        ),
      ).join('') +
      times(6, () =>
        puff(
          c,
          c.between(-10, WIDTH + 10),
          c.between(1_450, 1_560),
          c.between(44, 74),
          '#f3c6f5',
          '#a45fd0',
          0.7,
        ),
      ).join('') +
      times(8, () =>
        puff(
          c,
          c.between(-10, WIDTH + 10),
          c.between(1_590, 1_720),
          c.between(50, 88),
          '#ffe6ee',
          '#d987c4',
          0.92,
        ),
      ).join('') +
      glow(400, 1_960, 210, '#fff3c4', 0.85) +
      circle(400, 1_960, 34, '#fff6d8') +
      `<g transform="translate(0 1588) scale(1.0625 1)">${hills(chance(5), 420, 30, '#8a3a8f')}${skyline(chance(9), 440, 16, 74, '#5a2480', ['#ffe08a', '#ffc15c', '#ffd9f2'], 0.5)}${hills(chance(8), 446, 14, '#351266')}</g>` +
      launchPad(),
  );
}

/** The background of the whole card. */
const backdrop = () => {
  const c = chance(31);
  return svg(
    576,
    905,
    shaded(['#1a0b4a', '#3a1488@0.4', '#240d60@0.7', '#0d0530'], (f) => rect(0, 0, 576, 905, 0, f)) +
      glow(288, 60, 330, '#b04dff', 0.5) +
      glow(60, 420, 240, '#2f7bff', 0.25) +
      glow(540, 560, 260, '#ff5ac8', 0.22) +
      rays(288, -30, 620, 18, '#ffe3a8', 0.05) +
      times(120, (i) =>
        i % 13 === 0
          ? glint(c.between(0, 576), c.between(0, 905), c.between(5, 11), '#fff', 0.7)
          : circle(c.between(0, 576), c.between(0, 905), c.between(0.6, 1.8), '#fff', c.between(0.2, 0.8)),
      ).join(''),
  );
};

/** Points to the left; the engine is at the right edge. */
const flame = (width: number, height: number) => {
  // The tip lies `length` to the left of x = 216 and the root is twice `spread` high, centred on
  // 76. With 208 and 34 the tip is at x = 8 and the root runs from 42 to 110. The gradient goes
  // from left to right, so the first colour belongs to the tip.
  const tongue = (length: number, spread: number, colors: string[]) =>
    shaded(
      colors,
      (f) =>
        path(
          `M216 ${n(76 - spread)}Q${n(190 - length * 0.45)} ${n(76 - spread * 1.35)} ${n(216 - length)} 76Q${n(190 - length * 0.45)} ${n(76 + spread * 1.35)} 216 ${n(76 + spread)}z`,
          f,
        ),
      [0, 0, 1, 0],
    );
  // The shapes keep to the box of 220 by 152 given last, whatever size is asked for. The tongues
  // go from longest to shortest, because the hot core would vanish under a longer one painted
  // later.
  return svg(
    width,
    height,
    glow(160, 76, 74, '#ff7a1c', 0.75) +
      tongue(208, 34, ['#ff2d55/0', '#ff4a1c@0.35', '#ff8a1c']) +
      tongue(158, 25, ['#ff8a1c/0', '#ffb02e@0.35', '#ffe07a']) +
      tongue(104, 15, ['#ffe07a/0', '#fff6cf@0.5', '#ffffff']) +
      glow(208, 76, 34, '#ffffff', 0.9),
    '0 0 220 152',
  );
};

const explosion = () => {
  const c = chance(12);
  // A thin triangle that points away from the centre at 192. Its base is `w` to either side of the
  // ray, along (-y, x). For a turn of 0, inner 60, outer 150 and w 10, the corners are (252, 202),
  // (342, 192) and (252, 182).
  const shard = (i: number) => {
    const turn = (i / 26) * Math.PI * 2 + c.between(-0.1, 0.1);
    const [inner, outer] = [c.between(46, 70), c.between(120, 188)];
    const [x, y] = [Math.cos(turn), Math.sin(turn)];
    const w = c.between(5, 13);
    return path(
      `M${n(192 + x * inner - y * w)} ${n(192 + y * inner + x * w)}L${n(192 + x * outer)} ${n(192 + y * outer)}L${n(192 + x * inner + y * w)} ${n(192 + y * inner - x * w)}z`,
      c.pick(['#ffe07a', '#ffb02e', '#ff7a1c', '#fff6cf']),
      `opacity="${n(c.between(0.75, 1))}"`,
    );
  };
  // A ring of circles at even angles, with a little disorder in angle, distance and size so that
  // it looks like smoke and not like beads.
  const ball = (count: number, reach: number, size: number, colors: string[]) =>
    times(count, (i) => {
      const turn = (i / count) * Math.PI * 2 + c.between(-0.2, 0.2);
      const away = reach * c.between(0.8, 1.15);
      return circle(
        192 + Math.cos(turn) * away,
        192 + Math.sin(turn) * away,
        size * c.between(0.75, 1.25),
        c.pick(colors),
      );
    }).join('');
  // The rings shrink from 92 to 30 while their colours go from dark smoke to bright fire, so they
  // must be painted in this order. The shards come before them, which hides their blunt bases.
  // Shard tips reach at most 188 from the centre and stay inside the half width of 192.
  return svg(
    384,
    384,
    glow(192, 192, 190, '#ff5a1c', 0.85) +
      times(26, shard).join('') +
      ball(17, 92, 30, ['#7a1030', '#a81c38', '#5a0c3a']) +
      ball(15, 78, 31, ['#ff4a1c', '#f0304f', '#ff6a1c']) +
      ball(13, 54, 33, ['#ff9a2e', '#ffb02e']) +
      ball(9, 30, 30, ['#ffe07a', '#ffd04a']) +
      glow(192, 192, 84, '#ffffff', 1) +
      circle(192, 192, 30, '#fffdf0') +
      times(22, () => {
        const [turn, away] = [c.between(0, 6.28), c.between(120, 184)];
        return circle(
          192 + Math.cos(turn) * away,
          192 + Math.sin(turn) * away,
          c.between(2, 5),
          c.pick(['#fff6cf', '#ffb02e', '#ff7ad9']),
        );
      }).join(''),
  );
};

const picture = async (studio: Studio, size: number, roll: number) =>
  bytesOf(
    await studio.call(
      'stills',
      'photograph',
      { model: 'rocket', variant: 0, yaw: 0.35, roll, zoom: 1.05 },
      size,
    ),
  );

const write = (image: Sharp, name: string) =>
  image
    .webp({ quality: 88, alphaQuality: 92, effort: 6, smartSubsample: true })
    .toFile(join(__dirname, `../../${FOLDER}/${name}.webp`));

/**
 * The drawn pictures come first because they need no studio; if one fails, no studio has been
 * opened yet. From there on, `finally` closes it even when a photograph or a file fails.
 */
export async function crashRocket(): Promise<void> {
  await save(`${FOLDER}/rocket_sky.webp`, sky(), { width: 816, quality: 78 });
  await save(`${FOLDER}/rocket_bg.webp`, backdrop(), { width: 864, quality: 74 });
  await save(`${FOLDER}/rocket_authentic_flame.webp`, flame(220, 152), { quality: 86 });
  await save(`${FOLDER}/rocket_explosion.webp`, explosion(), { quality: 86 });
  const studio = await openStudio();
  try {
    const lying = await picture(studio, 640, -Math.PI / 2);
    // Trimming first removes the empty border, so that the rocket itself fills the 380 by 220 box.
    // `contain` keeps its proportions, and the clear background fills the rest, which would
    // otherwise be black.
    await write(
      sharp(lying).trim().resize(380, 220, { fit: 'contain', background: '#0000' }),
      'rocket_authentic_body',
    );
    const rising = await sharp(await picture(studio, 144, -Math.PI / 4)).toBuffer();
    // The outer svg tags are stripped so that the flame can be placed inside another drawing.
    // Moving (216, 76) to the origin makes the root of the flame the pivot: it is shrunk to 0.3
    // and turned by 45 degrees there, then set at (62, 82), pointing down to the left.
    const fire = at(
      62,
      82,
      `<g transform="translate(-216 -76)">${flame(220, 152).replace(/^<svg[^>]*>|<\/svg>$/g, '')}</g>`,
      0.3,
      -45,
    );
    // The rocket is laid over the flame and hides its root. Both are 144 pixels wide, as sharp
    // refuses an overlay larger than the picture below.
    await write(
      sharp(Buffer.from(svg(144, 144, fire))).composite([{ input: rising }]),
      'rocket_flying_compact',
    );
  } finally {
    await studio.close();
  }
}
