/** The room's five rockets, the Super Rocket on its launch pad, and the red envelopes ("pockets") that rain from it. */
import { copyFileSync, mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { bytesOf } from './assets/files';
import { drizzle, FESTIVE, GOLD, twinkles } from './assets/presets';
import { chance, glint, n, save, svg, times } from './draw';
import { rays } from './emblems';
import { at, circle, ellipse, glow, line, path, rect, shaded } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';
import type { Scene } from './studio/stage/scene';
import type { Part } from './studio/stage/stills';

/**
 * Two folders up from this script, so stack and rewardFrames do not depend on the folder the
 * command is run from.
 */
const ROOT = join(__dirname, '../..');
const CDN = 'sandbox/cdn/files';
/** The colour of the Super Rocket's page: its pictures end in it. */
const NIGHT = '#14062E';

/**
 * A string is SVG content in the coordinates of the whole picture, a Buffer is a finished picture
 * without a position, and the object form gives one its place.
 */
type Layer = string | Buffer | { input: Buffer; left: number; top: number };

/** Pictures over each other, the first one lowest. */
async function stack(file: string, width: number, height: number, layers: Layer[], quality = 86) {
  // Inside this function the name hides the imported path that draws shapes.
  const path = join(ROOT, file);
  mkdirSync(dirname(path), { recursive: true });
  // Starts from a transparent canvas. sharp centres a layer that has no position, so a bare Buffer
  // should have the size of the canvas to cover it exactly. No layer may be larger than the
  // canvas, or sharp refuses it.
  await sharp({ create: { width, height, channels: 4, background: '#0000' } })
    .composite(
      layers.map((layer) =>
        typeof layer === 'string'
          ? { input: Buffer.from(svg(width, height, layer)) }
          : Buffer.isBuffer(layer)
            ? { input: layer }
            : layer,
      ),
    )
    .webp({ quality, alphaQuality: 92, effort: 6, smartSubsample: true })
    .toFile(path);
}

/**
 * An array of parts is photographed together as one picture, which is how a rocket gets its
 * boosters.
 */
const photograph = async (studio: Studio, parts: Part | Part[], size: number) =>
  bytesOf(await studio.call('stills', 'photograph', parts, size));

/**
 * Takes a single still from a scene. The defaults come first, so a caller can replace them. The
 * studio holds the prepared scene between the two calls, so two films must not overlap on one
 * studio; callers await each before the next.
 */
async function film(studio: Studio, scene: Partial<Scene> & Pick<Scene, 'width' | 'height'>) {
  await studio.call('scene', 'prepare', { seconds: 4, fps: 1, actors: [], ...scene });
  return bytesOf(await studio.call('scene', 'film', 2));
}

/** A rocket between two boosters; `reach` says how large they are. */
const fleet = (variant: number, booster: number, reach: number): Part[] => [
  { model: 'rocket', variant: booster, yaw: 0.9, at: [0.5 - 0.26 * (reach + 0.25), 0.6], size: reach },
  { model: 'rocket', variant: booster, yaw: 0.1, at: [0.5 + 0.26 * (reach + 0.25), 0.6], size: reach },
  { model: 'rocket', variant, yaw: 0.5 },
];

/**
 * The order is the order of the levels, and tierRockets also uses the index as the variant of the
 * small icon. In fleet the boosters move outwards as they grow: a reach of 0.5 puts them 0.26 *
 * 0.75 = 0.195 from the middle, at 0.305 and 0.695.
 */
const TIERS: (Part | Part[])[] = [
  { model: 'rocket', variant: 0, yaw: 0.5 },
  { model: 'rocket', variant: 1, yaw: 0.5 },
  fleet(2, 2, 0.5),
  fleet(3, 3, 0.62),
  fleet(4, 0, 0.68),
];

async function tierRockets(studio: Studio) {
  for (const [index, parts] of TIERS.entries()) {
    // Levels count from 1 in the file names, while the table and the variants count from 0.
    const file = `${CDN}/rocket/icons/rocket_level${index + 1}`;
    await stack(`${file}.webp`, 480, 480, [await photograph(studio, parts, 480)]);
    // At this size only the rocket itself is drawn, without boosters, so that it stays recognisable.
    const small: Part = { model: 'rocket', variant: index, roll: -0.4, yaw: 0.4, zoom: 1.05 };
    await stack(`${file}_small.webp`, 72, 72, [await photograph(studio, small, 72)]);
  }
}

/** Copies the winners' frames to the addresses that the rocket's rewards use. */
function rewardFrames() {
  // The winners' frames must already have been drawn, since copyFileSync throws when a source is
  // absent. Copies from an earlier run are overwritten.
  const folder = join(ROOT, CDN, 'rocket/rewards/frames');
  mkdirSync(folder, { recursive: true });
  for (const tier of [1, 2, 3, 4, 5])
    for (const ending of ['webp', 'poster.webp'])
      copyFileSync(
        join(ROOT, CDN, `frames/avatar_animated_svga/rocket_${tier}_avatar_frame.${ending}`),
        join(folder, `${tier}.${ending}`),
      );
}

/**
 * The gradient of the metal parts in this file, from highlight to shadow. The badge, the icon, the
 * glass frames, the console, the nut and the golden packet share it, so a change here shows on all
 * of them.
 */
const METAL = ['#FFF6CF', '#FFC63C', '#A8560C'];

/**
 * The purple hexagon is drawn smaller over the metal one, which leaves the rim visible. The pale
 * band across the top is the gloss, and the middle stays free.
 */
const roundBadge = () =>
  svg(
    144,
    144,
    glow(72, 72, 72, '#B45CFF', 0.55) +
      shaded(METAL, (f) => path('M72 8L126 40V104L72 136L18 104V40z', f, 'stroke-linejoin="round"')) +
      shaded(['#9A4DFF', '#4B12A8', '#24065E'], (f) => path('M72 20L116 46V98L72 124L28 98V46z', f)) +
      path('M72 20L116 46V58Q72 40 28 58V46z', '#fff', 'opacity=".28"') +
      glint(112, 34, 14),
  );

/** An upward arrow on a green stone: experience. */
const expIcon = () =>
  svg(
    144,
    144,
    glow(72, 72, 70, '#3DFFB0', 0.4) +
      shaded(METAL, (f) => circle(72, 74, 60, f)) +
      shaded(['#7CFFCB', '#12B886', '#055A4A'], (f) => circle(72, 74, 50, f)) +
      path('M27 60A46 46 0 0 1 117 60Q72 42 27 60z', '#fff', 'opacity=".3"') +
      shaded(['#FFFFFF', '#FFF0A8', '#FFC63C'], (f) =>
        [0, 30]
          .map((y) =>
            path(
              `M72 ${34 + y}L104 ${62 + y}V${78 + y}L72 ${52 + y}L40 ${78 + y}V${62 + y}z`,
              f,
              'stroke="#04483B" stroke-width="5" stroke-linejoin="round" paint-order="stroke"',
            ),
          )
          .join(''),
      ) +
      glint(114, 34, 18),
  );

async function headline(studio: Studio) {
  // Each line is filmed as a caption with no actors and no backdrop, so that it can be laid over
  // the glow. Without colors the choice is left to the studio.
  const lettering = (text: string, size: number, colors?: string[]) =>
    film(studio, { width: 1080, height: 100, caption: { text, at: -1, size, colors } });
  const first = await lettering('HIGHER ROUND', 0.066, ['#ffffff', '#f3d9ff', '#c58bff', '#f0d0ff']);
  const second = await lettering('RICHER REWARDS', 0.08);
  // Three bars, one below the other, that get shorter and fainter: 150, 112 and 74 long with
  // opacities 0.75, 0.55 and 0.35. A side of -1 makes them grow to the left and 1 to the right.
  // The first bar of wing(210, -1) runs from 210 to 60 and ends in a tip at 46.
  const wing = (x: number, side: number) =>
    [0, 1, 2]
      .map((i) =>
        path(
          `M${x} ${70 + i * 20}h${side * (150 - i * 38)}l${side * 14} 5l${side * -14} 5h${side * -(150 - i * 38)}z`,
          i % 2 ? '#C58BFF' : '#FFC63C',
          `opacity="${0.75 - i * 0.2}"`,
        ),
      )
      .join('');
  // The wings start 330 units to either side of the middle, 540. The two captions are 100 high and
  // cover the rows -6 to 94 and 76 to 176, so their boxes overlap by 18 rows and the second lies
  // on top there. The uneven scale stretches a round glow into a wide, flat one.
  await stack(`${CDN}/banners/promo/text_higher_round_richer_rewards.webp`, 1080, 180, [
    `<g transform="translate(540 90) scale(4.8 0.88)">${glow(0, 0, 100, '#A855F7', 0.4)}</g>` +
      wing(210, -1) +
      wing(870, 1),
    { input: first, left: 0, top: -6 },
    { input: second, left: 0, top: 76 },
    glint(812, 40, 20) + glint(168, 134, 16),
  ]);
}

const starrySky = (width: number, height: number, seed: number, count: number) => {
  // A fixed seed gives the same sky on each run. The values are drawn star by star, so a larger
  // count adds stars and leaves the earlier ones where they are.
  const c = chance(seed);
  // Every eleventh star, beginning with the first, is a larger glint; 150 stars contain 14 of
  // them.
  return times(count, (i) =>
    i % 11 === 0
      ? glint(c.between(0, width), c.between(0, height), c.between(7, 16), '#fff', 0.85)
      : circle(c.between(0, width), c.between(0, height), c.between(0.8, 2.6), '#fff', c.between(0.3, 0.9)),
  ).join('');
};

/**
 * The ring is drawn in two halves with the planet between them: the upper arc first, so that the
 * disc hides part of it, and the lower arc last, in front. Both need the same tilt of -16 degrees
 * to meet at their ends.
 */
const ringedPlanet = (x: number, y: number, size: number, colors: string[]) =>
  at(
    x,
    y,
    glow(0, 0, 130, colors[1]!, 0.35) +
      at(0, 0, line('M-112 0A112 24 0 0 1 112 0', '#FFD9F5', 7, 'opacity=".55"'), 1, -16) +
      shaded(colors, (f) => circle(0, 0, 62, f), [0.1, 0, 0.8, 1]) +
      path('M-58 -20Q0 -2 60 -14V-2Q0 12 -61 -6z', '#fff', 'opacity=".18"') +
      at(0, 0, line('M-112 0A112 24 0 0 0 112 0', '#FFF0FB', 7, 'opacity=".9"'), 1, -16),
    size,
  );

/**
 * A row of 26 soft puffs around 576, the middle of the hero picture. Every third one takes the
 * light colour.
 */
const cloud = (seed: number, y: number, spread: number, color: string, light: string, opacity: number) => {
  const c = chance(seed);
  return times(26, (i) => {
    const x = 576 + (i / 25 - 0.5) * spread + c.between(-30, 30);
    // Puffs shrink towards the ends. With a spread of 760 the first puff lies 350 to 410 from the
    // middle and gets between 54% and 46% of its drawn size.
    const size = c.between(38, 84) * (1 - Math.abs(x - 576) / spread);
    return glow(x, y + c.between(-16, 26), size * 1.9, i % 3 ? color : light, opacity);
  }).join('');
};

/** The gantry beside the rocket. */
const tower = (x: number, side: number) =>
  shaded(['#7C4DE0', '#2A1160'], (f) => rect(x - 26, 470, 52, 430, 4, f, 'opacity=".9"')) +
  times(8, (i) =>
    line(`M${x - 24} ${500 + i * 50}l48 50M${x + 24} ${500 + i * 50}l-48 50`, '#B58CFF', 4, 'opacity=".55"'),
  ).join('') +
  shaded(['#A77BFF', '#3A1A80'], (f) => rect(side > 0 ? x - 150 : x + 26, 600, 124, 18, 6, f)) +
  circle(x, 462, 9, '#FF4F7B') +
  glow(x, 462, 46, '#FF4F7B', 0.8);

/**
 * Flat ellipses from the ground upwards, each smaller than the one before, so that their edges
 * show as steps.
 */
const pad = () =>
  ellipse(576, 944, 470, 92, '#1D0A44') +
  shaded(['#8A4DF5', '#32107A'], (f) => ellipse(576, 924, 440, 82, f)) +
  shaded(['#FFE9A3', '#E8890C'], (f) => ellipse(576, 916, 360, 62, f)) +
  shaded(['#4A1AA8', '#1D0850'], (f) => ellipse(576, 914, 336, 54, f)) +
  `<ellipse cx="576" cy="912" rx="270" ry="40" fill="none" stroke="#5BE7FF" stroke-width="7" opacity=".9"/>` +
  glow(576, 912, 300, '#5BE7FF', 0.35) +
  times(13, (i) => {
    // The lamps follow only the front of the pad, because y grows downwards and the sine is
    // positive over this range. They run from right to left; the seventh, at half of pi, sits at
    // the very front at (576, 993). The radii of 402 and 73 keep them on the purple band outside
    // the golden one.
    const a = Math.PI * (0.06 + (i / 12) * 0.88);
    const [x, y] = [576 + Math.cos(a) * 402, 920 + Math.sin(a) * 73];
    return (
      circle(x, y, 8, i % 2 ? '#FFD24A' : '#FF7AD9') + glow(x, y, 30, i % 2 ? '#FFD24A' : '#FF7AD9', 0.7)
    );
  }).join('');

async function hero(studio: Studio) {
  // A single key at 0 gives the rocket one pose that it keeps, which is enough for a still.
  const rocket = (
    variant: number,
    x: number,
    y: number,
    size: number,
    yaw: number,
  ): Scene['actors'][number] => ({
    model: 'rocket',
    variant,
    keys: [{ at: 0, x, y, size, yaw, pitch: 0 }],
  });
  // Filmed at the full size of the hero picture, so it needs no position when stacked. It has no
  // backdrop, because the sky, towers and pad are painted as the layer beneath.
  const middle = await film(studio, {
    width: 1152,
    height: 1080,
    actors: [
      rocket(0, -0.17, 0.1, 0.42, 0.9),
      rocket(0, 0.17, 0.1, 0.42, 0.1),
      rocket(4, 0, -0.02, 0.66, 0.5),
    ],
    particles: [
      {
        ...drizzle('coin', 30, [], { from: -1, to: 3, spread: 0.46, at: [0.05, -0.7], size: [2.6, 4.6] }),
        behind: true,
      },
      twinkles(34, GOLD, 0.44),
      drizzle('confetti', 30, FESTIVE, { from: -1, to: 3, at: [0, -0.7], size: [1.2, 2] }),
    ],
  });
  // The size is both the rendered size and the size in the picture, as stack does not scale its
  // layers.
  const pocket = async (size: number, roll: number, yaw: number) =>
    photograph(studio, { model: 'pocket', roll, yaw, pitch: 0.15 }, size);
  // The order of the layers is the depth: sky, towers, pad and fire, then the rockets, the
  // envelopes, and last a cloud that veils the foot of the scene. The background gradient and the
  // two fades end in NIGHT, so the upper and lower edges run into the page. The lowest fade
  // reaches one pixel past the bottom, which leaves no row uncovered.
  await stack(
    'assets/rocket/super_rocket_hero_clean.webp',
    1152,
    1080,
    [
      shaded([NIGHT, '#3A1288@0.34', '#8A2FC9@0.68', '#5A1A8E@0.86', NIGHT], (f) =>
        rect(0, 0, 1152, 1080, 0, f),
      ) +
        starrySky(1152, 760, 5, 150) +
        glow(576, 470, 560, '#FF7AD9', 0.42) +
        rays(576, 520, 900, 20, '#FFE3A8', 0.1) +
        shaded([NIGHT, `${NIGHT}/0`], (f) => rect(0, 0, 1152, 170, 0, f)) +
        ringedPlanet(968, 190, 1.25, ['#FFD1F0', '#E052C8', '#5A0F8C']) +
        shaded(['#BFE9FF', '#4A7BF0', '#1D1470'], (f) => circle(150, 150, 46, f), [0.1, 0, 0.8, 1]) +
        tower(868, 1) +
        tower(284, -1) +
        pad() +
        cloud(3, 880, 760, '#C58BFF', '#FFE3F4', 0.4) +
        glow(576, 860, 210, '#FFB52E', 0.9) +
        glow(576, 840, 110, '#FFF6CF', 0.95),
      middle,
      { input: await pocket(180, 0.35, 0.4), left: 905, top: 360 },
      { input: await pocket(130, -0.4, -0.3), left: 300, top: 130 },
      { input: await pocket(120, -0.25, 0.3), left: 760, top: 70 },
      cloud(8, 960, 980, '#E3C4FF', '#FFF0FA', 0.3) +
        shaded([`${NIGHT}/0`, NIGHT], (f) => rect(0, 960, 1152, 121, 0, f)),
    ],
    82,
  );
}

/** Glass in a metal frame, with lights at its corners. */
const glass = (x: number, y: number, width: number, height: number, round: number) =>
  shaded(METAL, (f) => rect(x - 7, y - 7, width + 14, height + 14, round + 6, f)) +
  shaded(['#0A0326', '#22106A'], (f) => rect(x, y, width, height, round, f)) +
  `<rect x="${x + 5}" y="${y + 5}" width="${width - 10}" height="${height - 10}" rx="${round - 4}" fill="none" stroke="#5BE7FF" stroke-width="3" opacity=".75"/>` +
  rect(x + 12, y + 9, width - 24, height * 0.3, round * 0.6, '#fff', 'opacity=".09"');

/**
 * The glass is centred in the panel, as 104 + 452 / 2 = 330, and nothing is drawn on it. The
 * lights sit in the pointed ends, halfway between the tips at 12 and 648 and the corners at 60 and
 * 600. Their place does not follow if the outline changes.
 */
const display = () =>
  svg(
    660,
    180,
    glow(330, 96, 320, '#5BE7FF', 0.2) +
      shaded(['#8F5BFF', '#3A1490', '#1D0850'], (f) =>
        path(
          'M60 24H600L648 94L600 164H60L12 94z',
          f,
          'stroke="#B58CFF" stroke-width="5" stroke-linejoin="round"',
        ),
      ) +
      glass(104, 46, 452, 98, 22) +
      [36, 624].map((x) => glow(x, 94, 34, '#FFC63C', 0.9) + circle(x, 94, 8, '#FFF6CF')).join(''),
  );

/**
 * Three areas share the height: the tank on the left, the empty glass, and the lamps on the right.
 * The tank ends at 164 + 92 = 256 and the frame of the glass begins at 300 - 7 = 293, so either
 * can grow only a little before they touch. The small flame comes after the large one to form its
 * bright core.
 */
const fuelConsole = () =>
  svg(
    1152,
    290,
    shaded(['#7A3FEA', '#3A1490', '#1A0748'], (f) =>
      path(
        'M44 36Q48 14 76 14H1076Q1104 14 1108 36L1136 236Q1140 274 1102 274H50Q12 274 16 236z',
        f,
        'stroke="#C9A5FF" stroke-width="6"',
      ),
    ) +
      path('M60 30H1092L1098 62Q576 30 54 62z', '#fff', 'opacity=".2"') +
      glass(300, 66, 702, 158, 34) +
      // The tank that the gifts fill.
      shaded(METAL, (f) => circle(164, 145, 92, f)) +
      shaded(['#3A0E6E', '#14042E'], (f) => circle(164, 145, 78, f)) +
      glow(164, 158, 84, '#FF8A2E', 0.9) +
      shaded(['#FFF0A8', '#FF9A2E', '#F0304F'], (f) =>
        path(
          'M164 78C206 118 220 142 214 172C208 202 188 214 164 214S120 202 114 172C110 148 126 138 134 118C142 128 146 132 148 138C160 120 166 104 164 78z',
          f,
        ),
      ) +
      shaded(['#FFFFFF', '#FFE07A'], (f) =>
        path(
          'M166 146C186 166 190 176 186 190C182 204 174 208 164 208S144 202 142 188C140 174 158 166 166 146z',
          f,
        ),
      ) +
      times(
        3,
        (i) =>
          glow(1066, 94 + i * 50, 28, ['#FF4F7B', '#FFC63C', '#3DFFB0'][i]!, 0.9) +
          circle(1066, 94 + i * 50, 12, ['#FF8AA8', '#FFE38A', '#9DFFD8'][i]!),
      ).join(''),
  );

/**
 * Everything is built around the centre (68, 68). The dark gold circle of radius 32 under the
 * purple one of radius 25 leaves a rim 7 wide, and the star is drawn last, on the purple.
 */
const nut = () =>
  svg(
    136,
    136,
    glow(68, 68, 66, '#FFC63C', 0.4) +
      shaded(METAL, (f) =>
        path(
          'M68 10L118 39V97L68 126L18 97V39z',
          f,
          'stroke="#7A3A08" stroke-width="3" stroke-linejoin="round"',
        ),
      ) +
      path('M68 10L118 39L94 53L68 38L42 53L18 39z', '#fff', 'opacity=".42"') +
      shaded(['#7A3A08', '#FFE9A3'], (f) => circle(68, 68, 32, f)) +
      shaded(['#B45CFF', '#3A0E8A'], (f) => circle(68, 68, 25, f)) +
      path(`M68 ${n(52)}L73 63L85 65L76 73L78 85L68 79L58 85L60 73L51 65L63 63z`, '#FFE38A'),
  );

async function pockets(studio: Studio) {
  // A zoom slightly above 1 enlarges the envelope within its square photograph; the size passed to
  // photograph decides only the pixels.
  const red: Part = { model: 'pocket', yaw: 0.3, pitch: 0.12, roll: 0.1, zoom: 1.06 };
  await stack(`${CDN}/gifts/icons/gift_red_envelope_hand.webp`, 300, 300, [
    await photograph(studio, red, 300),
  ]);
  // Photographs are square, but this picture is 176 wide and 200 high. Cutting 12 columns from
  // each side, 200 - 24 = 176, keeps the envelope in the middle. The size, the cut and the canvas
  // have to change together.
  const upright = await photograph(studio, { model: 'pocket', zoom: 1.12, yaw: 0.12, pitch: 0.08 }, 200);
  await stack('assets/rocket/red_packet_node.webp', 176, 200, [
    {
      input: await sharp(upright).extract({ left: 12, top: 0, width: 176, height: 200 }).toBuffer(),
      left: 0,
      top: 0,
    },
  ]);
  // At 176 pixels on a canvas of 248 the margin is (248 - 176) / 2 = 36, which is the left
  // position used below. The top of 34 sets it two pixels above the centre.
  const golden = await photograph(
    studio,
    { model: 'pocket', variant: 1, yaw: -0.25, pitch: 0.12, roll: -0.12 },
    176,
  );
  await stack('assets/rocket/gold_circle_packet.webp', 248, 248, [
    glow(124, 124, 124, '#FFC63C', 0.6) +
      shaded(METAL, (f) => circle(124, 124, 108, f)) +
      shaded(['#FF8A2E', '#D0243F', '#5A0A3A'], (f) => circle(124, 124, 94, f)) +
      rays(124, 124, 94, 14, '#FFE38A', 0.28),
    { input: golden, left: 36, top: 34 },
    glint(204, 52, 24) + glint(50, 190, 16),
  ]);
}

async function launchArt(studio: Studio) {
  // Unlike the hero, this scene brings its own backdrop and rays, so the film itself serves as the
  // lowest layer. The two small rockets have the same roll as the large one, which makes the three
  // fly in one direction.
  const scene = await film(studio, {
    width: 960,
    height: 408,
    backdrop: ['#B04BE8', '#4A148E', '#1A0640'],
    rays: [{ from: -1, to: 6, colors: GOLD, reach: 0.55 }],
    actors: [
      { model: 'rocket', variant: 0, keys: [{ at: 0, x: -0.14, y: 0.07, size: 0.2, roll: -0.9, yaw: 0.4 }] },
      { model: 'rocket', variant: 0, keys: [{ at: 0, x: 0.02, y: 0.1, size: 0.2, roll: -0.9, yaw: 0.4 }] },
      { model: 'rocket', variant: 4, keys: [{ at: 0, x: 0, y: -0.01, size: 0.36, roll: -0.9, yaw: 0.4 }] },
    ],
    particles: [
      drizzle('coin', 46, [], { from: -2, to: 3, at: [0, -0.5], size: [1.6, 3.2] }),
      twinkles(40, GOLD, 0.5),
    ],
  });
  const pocket = (size: number, roll: number, yaw: number) =>
    photograph(studio, { model: 'pocket', roll, yaw, pitch: 0.2 }, size);
  // The envelopes lie over the film, two on the left and two on the right, clear of the middle
  // where the rockets are. Each fits inside the 960 by 408 picture; the lowest ends at 226 + 150 =
  // 376.
  await stack(`${CDN}/rocket/banner_super_rocket_shuttle_wide.webp`, 960, 408, [
    scene,
    { input: await pocket(190, 0.3, 0.4), left: 40, top: 40 },
    { input: await pocket(150, -0.3, -0.3), left: 150, top: 220 },
    { input: await pocket(180, -0.35, -0.4), left: 730, top: 30 },
    { input: await pocket(150, 0.3, 0.3), left: 660, top: 226 },
  ]);
}

export async function rockets(): Promise<void> {
  // Comes first, so an absent winners' frame stops the run before any drawing or studio work
  // begins.
  rewardFrames();
  // These five pictures are pure SVG and need no studio, so they are written before it is opened.
  await save(`${CDN}/rocket/ui/rocket_round_num_bg.webp`, roundBadge(), { quality: 86 });
  await save(`${CDN}/levels/exp_boost_tasks/usertask_ic_exp_boost.webp`, expIcon(), { quality: 86 });
  await save('assets/rocket/hud_box_empty.webp', display(), { quality: 86 });
  await save('assets/rocket/console_fuel_empty.webp', fuelConsole(), { quality: 86 });
  await save('assets/rocket/tab_nut_clean.webp', nut(), { quality: 86 });
  const studio = await openStudio();
  try {
    // One studio serves all the remaining pictures. The steps are awaited in turn because film
    // leaves its prepared scene in the studio, where a second step running at once could replace
    // it. The studio is closed even when a step throws.
    await tierRockets(studio);
    await headline(studio);
    await pockets(studio);
    await launchArt(studio);
    await hero(studio);
  } finally {
    await studio.close();
  }
}
