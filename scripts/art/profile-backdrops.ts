/** Backdrops of profiles that move: a scene or a golden border, and what flies, circles and glitters on it. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { bytesOf, CDN } from './assets/files';
import { encodeMovie, type Movie, type Placement } from './assets/svga';
import { blur, type Chance, chance, glint, n, radial, save, svg, times } from './draw';
import { gem } from './emblems';
import { circle, ellipse, glow, line, path, rect, shaded, stars } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';

const [W, H] = [640, 360];
const FPS = 15;
/**
 * 75 frames at 15 a second make a loop of five seconds.
 */
const FRAMES = 75;
const TURN = Math.PI * 2;
/**
 * Runs from 0 to 74/75 and never reaches 1, because frame 75 would be frame 0 again. A motion that
 * makes a whole number of turns in this span therefore joins without a jump.
 */
const phase = (frame: number) => frame / FRAMES;

type Picture = Movie['images'][string];
type Sprites = Movie['sprites'];

/**
 * Turns SVG text or image bytes into a PNG with a limited palette, which keeps the movie small.
 * The size asked for is handed back with the bytes, since `poster` needs it to centre the picture.
 */
async function png(source: Buffer | string, width: number, height: number, colors = 200): Promise<Picture> {
  // The cast is there for the type checker; `Buffer.from` takes text and bytes alike. Other
  // proportions are kept and filled up with transparent space.
  const picture = sharp(Buffer.from(source as string)).resize(width, height, {
    fit: 'contain',
    background: '#0000',
  });
  return { png: await picture.png({ palette: true, colours: colors, effort: 10 }).toBuffer(), width, height };
}

const spark = (color: string) =>
  svg(
    64,
    64,
    `${radial('g', [`${color}/.9`, `${color}/.25@.4`, `${color}/0`])}<circle cx="32" cy="32" r="32" fill="url(#g)"/>${glint(32, 32, 29)}`,
  );

/** Glints that flare up in turn. */
const flares = (c: Chance, count: number, place: () => [number, number]): Sprites =>
  times(count, (i) => {
    // Place and size are drawn once for each glint, outside `placeAt`. Drawn inside, the glint
    // would jump about from frame to frame.
    const [[x, y], size] = [place(), c.between(0.3, 0.8)];
    return {
      image: 'spark',
      placeAt: (frame): Placement => {
        // The sine goes round twice in the loop, so each glint flares twice. Its negative half is
        // cut to 0 and the fourth power narrows the rest to a short flash. With 20 glints, each
        // one runs a twentieth of a turn ahead of the one before.
        const light = Math.max(0, Math.sin(TURN * (2 * phase(frame) + i / count))) ** 4;
        return { x, y, scale: size * (0.3 + 0.7 * light), turn: phase(frame) * TURN * 0.25, alpha: light };
      },
    };
  });

const anywhere = (c: Chance) => (): [number, number] => [c.between(20, W - 20), c.between(16, H - 16)];
/** A random place along the border, where there is no text. */
const onBorder = (c: Chance) => (): [number, number] =>
  c.next() < 0.6
    ? [c.between(20, W - 20), c.pick([17, H - 17])]
    : [c.pick([17, W - 17]), c.between(30, H - 30)];

/**
 * Needs three sky colours. The lights stand at 0.14, 0.5 and 0.86 of the width, the middle one
 * higher. The stars are scattered over a height of 288, and the scale of 1.25 stretches that to
 * 360.
 */
const space = (c: Chance, [top, mid, low]: string[], lights: string[]) =>
  svg(
    W,
    H,
    shaded([top!, mid!, low!], (f) => rect(0, 0, W, H, 0, f)) +
      lights
        .map((color, i) => glow(W * (0.14 + 0.36 * i), H * (i % 2 ? 0.34 : 0.68), 220, color, 0.5))
        .join('') +
      `<g transform="scale(1.25)">${stars(c, 120, 288)}</g>`,
  );

/** A band of gold around an open middle, with stones in it and lace in the corners. */
const border = (light: string, mid: string, dark: string) => {
  const gold = ['#FFF8D6', '#FBC83A', '#B8620F', '#FFE08A'];
  // Drawn once for the top left; the transforms below mirror it into the other corners. A point at
  // x = 12 lands at 640 - 12 = 628 on the right.
  const corner = `${shaded(gold, (f) => line('M12 96C12 40 40 12 96 12M30 78C34 52 52 34 78 30M12 60C40 62 62 40 60 12', f, 5) + circle(14, 14, 11, f))}${gem(34, 34, 0.5, light, dark)}`;
  const corners = [
    '',
    `translate(${W} 0) scale(-1 1)`,
    `translate(0 ${H}) scale(1 -1)`,
    `translate(${W} ${H}) scale(-1 -1)`,
  ];
  // Nine stones from 128 to 512, even around the middle. The fifth stands at 320 and is covered by
  // the large stone drawn last.
  const along = times(9, (i) => 128 + i * 48).flatMap((x) => [
    gem(x, 16, 0.26, light, dark),
    gem(x, H - 18, 0.26, light, dark),
  ]);
  // The tint is strong at two ends and faint between them, so what lies behind the border shows
  // through the middle.
  return svg(
    W,
    H,
    shaded([`${dark}/.75`, `${dark}/.18`, `${dark}/.75`], (f) => rect(6, 6, W - 12, H - 12, 22, f)) +
      shaded(
        gold,
        (f) => rect(8, 8, W - 16, H - 16, 20, 'none', `stroke="${f}" stroke-width="9"`),
        [0, 0, 1, 1],
      ) +
      rect(17, 17, W - 34, H - 34, 14, 'none', `stroke="${mid}" stroke-width="2.5"`) +
      along.join('') +
      corners.map((place) => `<g transform="${place}">${corner}</g>`).join('') +
      gem(W / 2, 17, 0.72, light, dark) +
      gem(W / 2, H - 20, 0.72, light, dark),
  );
};

const planet = (light: string, mid: string, dark: string, hasRing = false) => {
  // Half a ring, over the top with a sweep of 1 and under the bottom with 0. The upper half is
  // drawn before the ball and the lower half after it, so the ring seems to go round the planet.
  const half = (sweep: number) =>
    path(`M-58 13A58 12 -12 0 ${sweep} 58 -13`, 'none', `stroke="${light}" stroke-width="6" opacity=".85"`);
  return svg(
    140,
    140,
    `<g transform="translate(70 70)">${glow(0, 0, 68, mid, 0.5)}${hasRing ? half(1) : ''}${shaded([light, mid, dark], (f) => circle(0, 0, 33, f), [0.1, 0, 0.9, 1])}${path('M-31 -9Q0 -2 31 -15M-33 7Q0 14 32 1', 'none', 'stroke="#fff" stroke-width="4" opacity=".22"')}${hasRing ? half(0) : ''}</g>`,
  );
};

/** Moves a picture round an ellipse. It is larger in front than behind. */
const orbit = (image: string, radius: number, start: number, size: number): Sprites[number] => ({
  image,
  placeAt: (frame) => {
    // `start` is a share of the full circle: 0.55 begins just past the left end.
    const a = TURN * (phase(frame) + start);
    // With radius 280 the path spans x from 40 to 600 but only 95 up and down. Below the middle
    // the sine is positive, and the picture grows by up to 24 percent as if it were nearer.
    return {
      x: W / 2 + radius * Math.cos(a),
      y: H / 2 + radius * 0.34 * Math.sin(a),
      scale: size * (1 + 0.24 * Math.sin(a)),
    };
  },
});

/**
 * Photographs a model in the open studio at `size` pixels square, so the studio must stay open
 * until this is done.
 */
const render = async (studio: Studio, part: object, size: number) =>
  png(bytesOf(await studio.call('stills', 'photograph', part, size)), size, size, 220);

/** Moves a picture slightly, without leaving its place. */
const hovering = (image: string, x: number, y: number, scale: number, phaseShift = 0): Sprites[number] => ({
  image,
  placeAt: (frame) => {
    const t = TURN * (phase(frame) + phaseShift);
    // y swings twice for each swing of x, so the picture rocks along a shallow bowl: lowest in the
    // middle, highest at both ends. Whole turns bring it back to its start when the loop closes.
    return {
      x: x + 12 * Math.sin(t),
      y: y + 9 * Math.cos(2 * t),
      scale: scale * (1 + 0.035 * Math.sin(t)),
      turn: 0.05 * Math.sin(t),
    };
  },
});

const cloud = (color: string) =>
  svg(
    260,
    90,
    `${blur('soft', 7)}<g filter="url(#soft)">${times(6, (i) => ellipse(56 + i * 30, 50 - (i % 2) * 10, 30, 16, color, 'opacity=".42"')).join('')}</g>`,
  );

const drifting = (image: string, y: number, start: number, scale: number): Sprites[number] => ({
  image,
  // One crossing from left to right in each loop, from x = -140 to 780. The remainder wraps it
  // round: a start of 0.2 begins at -140 + 920 × 0.2 = 44.
  placeAt: (frame) => ({ x: -140 + (W + 280) * ((phase(frame) + start) % 1), y, scale, alpha: 0.8 }),
});

/**
 * The name chooses the scene: borders by their prefix, the galaxy by its full name, and anything
 * else becomes a dragon or, failing that, the phoenix. Each `image` in the sprites must be a key
 * of `images`, because `poster` looks it up without a check.
 */
async function movieOf(studio: Studio, name: string, c: Chance): Promise<Pick<Movie, 'images' | 'sprites'>> {
  const whole = (image: string) => ({ image, placeAt: () => ({ x: W / 2, y: H / 2 }) });
  if (name.startsWith('profile_border')) {
    const colors = name.includes('pink')
      ? ['#FFD6E8', '#FF5FA8', '#8C0F52']
      : ['#D6ECFF', '#3A8CFF', '#0F2A8C'];
    return {
      images: {
        art: await png(border(colors[0]!, colors[1]!, colors[2]!), W, H),
        spark: await png(spark(colors[0]!), 64, 64),
      },
      sprites: [whole('art'), ...flares(c, 22, onBorder(c))],
    };
  }
  if (name === 'profile_bg_galaxy_orbit') {
    // Sky and glints draw from the same `c`, so a change in how many numbers the sky takes also
    // moves the glints.
    const sky = space(c, ['#05021A', '#1B0A52', '#08031F'], ['#7A2BFF', '#E0288F', '#1F6BFF']);
    const sun = svg(
      220,
      220,
      `${glow(110, 110, 108, '#FFB84D', 0.85)}${shaded(['#FFF8D0', '#FFC23A', '#FF7A1E'], (f) => circle(110, 110, 44, f))}`,
    );
    return {
      images: {
        art: await png(sky, W, H, 240),
        sun: await png(sun, 220, 220),
        rose: await png(planet('#FFD9EC', '#F0609E', '#6A168C'), 140, 140),
        blue: await png(planet('#D6F6FF', '#3A9DF0', '#123A9C'), 140, 140),
        gold: await png(planet('#FFF3C4', '#F0A03A', '#8C3F1C', true), 140, 140),
        spark: await png(spark('#FFE9A8'), 64, 64),
      },
      sprites: [
        whole('art'),
        hovering('sun', W / 2, H / 2, 0.9),
        orbit('blue', 150, 0.1, 0.44),
        orbit('rose', 214, 0.55, 0.62),
        orbit('gold', 280, 0.85, 0.86),
        ...flares(c, 16, anywhere(c)),
      ],
    };
  }
  const isDragon = name.includes('dragon');
  const sky = isDragon
    ? space(c, ['#0A0530', '#3A0F6E', '#B83A6A'], ['#FF7A3A', '#8C3AFF', '#FFB84D'])
    : space(c, ['#0C0430', '#3A128C', '#14063A'], ['#B04BFF', '#5A2BFF', '#FF5FD2']);
  const figure = isDragon
    ? { model: 'dragon', yaw: -0.3, pitch: 0.05, zoom: 0.92 }
    : { model: 'phoenix', variant: 6, yaw: 0.12 };
  const color = isDragon ? '#FFC28A' : '#D9A6FF';
  // The list of sprites is the stacking order. Two clouds come before the figure and two after it,
  // so it flies between them.
  return {
    images: {
      art: await png(sky, W, H, 240),
      figure: await render(studio, figure, 330),
      cloud: await png(cloud(isDragon ? '#FFB08A' : '#B07AFF'), 260, 90, 90),
      spark: await png(spark(color), 64, 64),
    },
    sprites: [
      whole('art'),
      drifting('cloud', 84, 0.2, 1),
      drifting('cloud', 150, 0.7, 1.3),
      hovering('figure', W / 2, H / 2 - 4, 1),
      drifting('cloud', 292, 0.45, 1.5),
      drifting('cloud', 316, 0.95, 1.8),
      ...flares(c, 20, anywhere(c)),
    ],
  };
}

/** One frame of a movie, for places that show a still picture. */
async function poster({ images, sprites }: Pick<Movie, 'images' | 'sprites'>, file: string): Promise<void> {
  const layers = sprites.map(({ image, placeAt }) => {
    const { png: data, width, height } = images[image]!;
    const { x, y, scale = 1, turn = 0, alpha = 1 } = placeAt(8);
    // SVG applies these from right to left: the picture's middle goes to the origin, then it is
    // scaled, turned, and moved to its place. `turn` is in radians, so 0.05 becomes about 2.9
    // degrees.
    return `<image href="data:image/png;base64,${data.toString('base64')}" width="${width}" height="${height}" opacity="${n(alpha)}" transform="translate(${n(x)} ${n(y)}) rotate(${n((turn * 360) / TURN)}) scale(${n(scale)}) translate(${-width / 2} ${-height / 2})"/>`;
  });
  await save(file, svg(W, H, layers.join('')), { width: W, quality: 84 });
}

/**
 * The position in this list sets the seed, so a new name in the middle rearranges the glints and
 * stars of those after it. Adding at the end leaves the others as they are.
 */
const NAMES = [
  'profile_bg_purple_eagle',
  'profile_border_pink_gem_gold',
  'profile_border_blue_gold',
  'profile_bg_celestial_dragon',
  'profile_bg_galaxy_orbit',
];

export async function profileBackdrops(): Promise<void> {
  // One studio serves all the movies, and the `finally` closes it even when a picture fails.
  const studio = await openStudio();
  try {
    for (const [i, name] of NAMES.entries()) {
      // Inside the loop this name hides the imported drawing function `path`.
      const path = `profile/backgrounds_svga/${name}`;
      const movie = await movieOf(studio, name, chance(i + 401));
      const file = join(CDN, `${path}.svga`);
      mkdirSync(dirname(file), { recursive: true });
      writeFileSync(file, encodeMovie({ width: W, height: H, fps: FPS, frames: FRAMES, ...movie }));
      // Uses the same images and sprites as the movie, so the still matches its frame 8.
      await poster(movie, `sandbox/cdn/files/${path}.poster.webp`);
    }
  } finally {
    await studio.close();
  }
}
