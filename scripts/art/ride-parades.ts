/** Rides that pass by in their own light: in from the left, a moment in the middle, out to the right. */
import { mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp, { type OverlayOptions } from 'sharp';
import { bytesOf, CDN, isMade } from './assets/files';
import { type Chance, chance, glint, n, svg, times } from './draw';
import { circle, ellipse, glow, path, petals, rect, shaded } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';
import type { Part } from './studio/stage/stills';

const [W, H] = [320, 400];
/**
 * At 115 ms each, the pictures make a loop of 2.76 seconds.
 */
const PICTURES = 24;
const PICTURE_MS = 115;
/** The size of the ride in pixels, and the number of poses in which it is rendered. */
const RIDE = 280;
/**
 * PICTURES should stay a multiple of this. With 24 and 6 the ride goes through its poses four
 * whole times and the loop ends on the last pose.
 */
const STEPS = 6;

type Dust = 'spark' | 'petal' | 'flame' | 'snow';

interface Parade {
  part: Part;
  /** The seconds after which legs, wings or wheels are back in the same position. */
  round: number;
  /**
   * The first two alternate in the beams. The first also fills the wide disc of light, the third
   * the inner disc and the streaks, and the specks pick from the whole list.
   */
  colors: [string, string, string];
  dust: Dust;
}

const GOLD: Parade['colors'] = ['#FFD35C', '#FFB020', '#FFF0B8'];
const ICE: Parade['colors'] = ['#58C8FF', '#3A7AFF', '#E0F6FF'];
const FIRE: Parade['colors'] = ['#FF8A2E', '#FF3A1E', '#FFE08A'];
const ROSE: Parade['colors'] = ['#FF7ABF', '#C14BFF', '#FFE0F0'];

/**
 * Dividing a full circle by a speed in radians per second gives the length of a round: turn / 5 is
 * about 1.26 seconds.
 */
const turn = 2 * Math.PI;
const cat = (variant: number, colors: Parade['colors'], dust: Dust): Parade => ({
  part: { model: 'cat', variant, yaw: -0.55, pitch: 0.12 },
  round: turn / 5,
  colors,
  dust,
});
const horse = (variant: number, colors: Parade['colors'], dust: Dust): Parade => ({
  part: { model: 'horse', variant, yaw: -0.55, pitch: 0.12 },
  round: turn / 7,
  colors,
  dust,
});
const bird = (variant: number, colors: Parade['colors'], dust: Dust): Parade => ({
  part: { model: 'phoenix', variant, yaw: 0.2 },
  round: turn / 5,
  colors,
  dust,
});
/**
 * The second division makes this round much shorter than the animals' rounds, about 0.14 seconds.
 */
const car = (variant: number, colors: Parade['colors'], dust: Dust = 'spark'): Parade => ({
  part: { model: 'car', variant, yaw: -0.6, pitch: 0.2 },
  round: turn / 5 / 9,
  colors,
  dust,
});

/**
 * The keys are paths below the rides folder, without an ending. The position in the table decides
 * the seed of the specks, so an entry put in the middle changes the specks of later rides when
 * they are next drawn.
 */
const PARADES: Record<string, Parade> = {
  'animations/ride_white_tiger': cat(0, ROSE, 'petal'),
  'animations/ride_crystal_ice_tiger': cat(1, ICE, 'snow'),
  'animations/ride_fire_tiger': cat(2, FIRE, 'flame'),
  'animations/ride_golden_lion_charge': cat(3, GOLD, 'spark'),
  'svga/ride_egyptian_cat': cat(4, GOLD, 'spark'),
  'animations/ride_crystal_pegasus': horse(0, ICE, 'snow'),
  'animations/ride_pink_pegasus': horse(1, ROSE, 'petal'),
  'animations/ride_fire_horse': horse(2, FIRE, 'flame'),
  'animations/ride_ice_qilin': horse(3, ICE, 'snow'),
  'animations/ride_pink_phoenix_small': bird(2, ROSE, 'petal'),
  'animations/ride_white_phoenix': bird(3, ICE, 'snow'),
  'animations/ride_golden_phoenix': bird(4, GOLD, 'flame'),
  'svga/ride_golden_eagle': bird(5, GOLD, 'spark'),
  'animations/ride_red_supercar_flames': car(0, FIRE, 'flame'),
  'animations/ride_green_lamborghini': car(3, ['#7CFF5A', '#1FC95A', '#E8FFD0']),
  'svga/ride_platinum_maserati': car(4, GOLD),
  'animations/ride_vintage_pink_car': car(5, ROSE, 'petal'),
  'animations/ride_red_carpet_car': car(6, ROSE),
  'animations/ride_sheikh_red_carpet_limousine': car(7, GOLD),
  'animations/ride_black_superbike': {
    part: { model: 'bike', yaw: -0.7, pitch: 0.18, zoom: 1.05 },
    round: turn / 6 / 10,
    colors: GOLD,
    dust: 'spark',
  },
  'animations/ride_pirate_ship': {
    part: { model: 'ship', yaw: -0.5, pitch: 0.16, zoom: 0.97 },
    round: turn / 2.2,
    colors: ICE,
    dust: 'spark',
  },
  'animations/ride_jade_elephant': {
    part: { model: 'elephant', variant: 1, yaw: -0.5, pitch: 0.1, zoom: 0.92 },
    round: turn / 5,
    colors: ['#5CF0B0', '#12A878', '#FFE9A8'],
    dust: 'petal',
  },
};

/** Where the ride is at a moment, in widths of the picture from the middle, and how large. */
function placeAt(t: number) {
  // The arrival takes the first 24% of the time and the exit the last 20%. The limits keep each at
  // rest outside its own stretch, and a negative out would turn the power of 2.2 below into NaN.
  const into = Math.min(1, t / 0.24);
  const out = Math.max(0, (t - 0.8) / 0.2);
  // The cube brakes the arrival, the power of 2.2 speeds up the exit, and the small last term
  // keeps the ride creeping in between. At t = 0 this gives x = -1.075, size 0.78 and light 0; at
  // t = 0.5 it gives x = 0, size 0.98 and light 1.
  return {
    x: -1.05 * (1 - into) ** 3 + 1.1 * out ** 2.2 + 0.05 * (t - 0.5),
    size: 0.78 + 0.2 * (1 - (1 - into) ** 2) + 0.16 * out,
    light: Math.min(1, into * 1.2) * (1 - out),
  };
}

/**
 * Each shape is drawn around the origin, because specks moves and turns it with a transform. The
 * Record type demands a shape for every kind of dust.
 */
const SHAPES: Record<Dust, (size: number, color: string) => string> = {
  spark: (size, color) => glint(0, 0, size * 1.5, color),
  petal: (size, color) => petals(1, size * 1.8, size, color),
  flame: (size, color) => glow(0, 0, size * 2.1, color, 0.9),
  snow: (size, color) => circle(0, 0, size * 0.5, color, 0.9) + glint(0, 0, size, '#fff', 0.8),
};

/** Specks that are left behind on the way, each with a life of its own. */
const specks = (c: Chance, { colors, dust }: Parade, t: number) =>
  times(34, () => {
    // All five values are drawn before the early return below. Every picture starts the same seed
    // again, so skipping a draw for an unborn speck would shift the values of those after it and
    // make them jump between pictures.
    const [born, y, drift, size, color] = [
      c.between(0.04, 0.86),
      c.between(-70, 84),
      c.between(26, 110),
      c.between(3, 7.5),
      c.pick(colors),
    ];
    // A life lasts 0.26 of the film: a speck born at 0.5 is gone after 0.76.
    const age = (t - born) / 0.26;
    if (age < 0 || age > 1) return '';
    // Uses the ride's place at birth, not now, so the speck stays behind while the ride moves on.
    const x = W * (0.5 + placeAt(born).x) - 50 - drift * age;
    // Starts at about 0.45, is brightest at age 0.35 and has faded out by 0.85.
    const fade = Math.sin(Math.PI * Math.min(1, age + 0.15));
    return `<g transform="translate(${n(x)} ${n(H / 2 + y + 26 * age)}) rotate(${n(age * 160)})" opacity="${n(Math.max(0, fade))}">${SHAPES[dust](size, color)}</g>`;
  }).join('');

function lightAt({ colors }: Parade, t: number): string {
  const { light, x } = placeAt(t);
  // Uses points of light with clear edges, because a slow fade would show visible steps.
  const beams = times(24, (i) => {
    // Even beams are longer and wider than odd ones, and the sine lets each length flicker between
    // 84% and 100%.
    const long = (i % 2 ? 104 : 132) * (0.92 + 0.08 * Math.sin(t * 25 + i * 2));
    const points = `M0 ${-long}L${i % 2 ? 5 : 8} 0H${i % 2 ? -5 : -8}z`;
    return path(
      points,
      colors[i % 2]!,
      `transform="rotate(${n(15 * i + t * 60)})" opacity="${i % 2 ? 0.5 : 0.32}"`,
    );
  }).join('');
  // This whole picture lies beneath the ride. The streaks behind it work against the light: faint
  // (0.25) while the ride is lit in the middle, stronger as it comes and goes.
  return svg(
    W,
    H,
    `<g opacity="${n(light)}"><g transform="translate(${W / 2} ${H / 2})">${beams}</g>${circle(W / 2, H / 2, 86, colors[0], 0.3)}${circle(W / 2, H / 2, 66, colors[2], 0.35)}</g>` +
      ellipse(W * (0.5 + x), H / 2 + 112, 92, 11, '#05010F', `opacity="${n(0.35 * light)}"`) +
      times(6, (i) =>
        shaded(
          [`${colors[2]}/0`, `${colors[2]}/.8`],
          (f) =>
            rect(
              W * (0.5 + x) - 210 + i * 9,
              H / 2 - 62 + i * 27,
              96,
              2,
              1,
              f,
              `opacity="${n(1 - light * 0.75)}"`,
            ),
          [0, 0, 1, 0],
        ),
      ).join(''),
  );
}

async function drawParade(studio: Studio, name: string, parade: Parade, seed: number): Promise<void> {
  const file = join(CDN, 'rides', name);
  // The name contains a folder of its own, such as svga, so the parent of the file is created.
  mkdirSync(dirname(file), { recursive: true });
  const steps: Buffer[] = [];
  for (let i = 0; i < STEPS; i++) {
    // The poses divide the round evenly and stop one short of its end, which would repeat the
    // first.
    const part = { ...parade.part, clock: (parade.round * i) / STEPS };
    steps.push(bytesOf(await studio.call('stills', 'photograph', part, RIDE)));
  }
  // Promise.all returns the pictures in the order of i, however they finish, and joining them
  // below relies on that.
  const pictures = await Promise.all(
    times(PICTURES, async (i) => {
      const t = i / PICTURES;
      const { x, size } = placeAt(t);
      const side = Math.round(RIDE * size);
      const left = Math.round(W * (0.5 + x) - side / 2);
      // Bobs by 3 pixels, four whole times per loop, so that the height matches where the film
      // starts again.
      const top = Math.round((H - side) / 2 + 3 * Math.sin(t * turn * 4));
      // Only what lies inside the picture can be drawn on it.
      const from = Math.max(0, -left);
      // For picture 1 the side is 236 and left is -155, so 155 columns are cut off and 81 remain,
      // placed at 0. The height needs no cut, because the side stays below 320.
      const width = Math.min(side - from, W - Math.max(0, left));
      const layers: OverlayOptions[] = [];
      // While the ride is still outside, the width is negative (-75 for picture 0) and there is
      // nothing to extract.
      if (width > 2) {
        const ride = await sharp(steps[i % STEPS])
          .resize(side, side)
          .toBuffer();
        // Cuts from the finished resize, so from and width count in pixels of the scaled ride.
        const input = await sharp(ride).extract({ left: from, top: 0, width, height: side }).toBuffer();
        layers.push({ input, left: Math.max(0, left), top });
      }
      layers.push({ input: Buffer.from(svg(W, H, specks(chance(seed), parade, t))) });
      // Raw pixels with exactly four channels, so that the pictures can be joined byte by byte.
      return sharp(Buffer.from(lightAt(parade, t)))
        .composite(layers)
        .ensureAlpha()
        .raw()
        .toBuffer();
    }),
  );
  // The joined buffer is one column 9600 pixels high, and pageHeight tells sharp where each
  // picture of the animation begins.
  const raw = { width: W, height: H * PICTURES, channels: 4, pageHeight: H } as const;
  await sharp(Buffer.concat(pictures), { raw })
    .webp({ quality: 50, alphaQuality: 85, effort: 6, loop: 0, delay: pictures.map(() => PICTURE_MS) })
    .toFile(`${file}.webp`);
  // Picture 12, at t = 0.5, shows the ride in the middle and fully lit.
  await sharp(pictures[Math.round(PICTURES * 0.5)], { raw: { width: W, height: H, channels: 4 } })
    .webp({ quality: 78, effort: 6 })
    .toFile(`${file}.poster.webp`);
}

/** Draws only the rides that are missing, and that have no film. */
export async function rideParades(): Promise<void> {
  const studio = await openStudio();
  try {
    // A ride counts as present if either ending is made, so a changed parade is not redrawn until
    // its old file is gone.
    for (const [i, [name, parade]] of Object.entries(PARADES).entries())
      if (!['webp', 'mp4'].some((ending) => isMade(`rides/${name}.${ending}`)))
        await drawParade(studio, name, parade, i + 11);
  } finally {
    await studio.close();
  }
}
