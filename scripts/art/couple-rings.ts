/** The rings that one half of a couple gives to the other: a picture for the shop, and the ring turning in its light. */
import sharp from 'sharp';
import { bytesOf, provide } from './assets/files';
import { glint, n, svg, times } from './draw';
import { glow } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';

const SIDE = 240;
/**
 * With 90 ms for a picture, 24 pictures make one turn of 2.16 seconds. More pictures make the turn
 * smoother, but also slower unless the time is lowered too.
 */
const PICTURES = 24;
const PICTURE_MS = 90;

/** By the variant of the model, with the light behind the ring. */
const RINGS: Record<string, [variant: number, light: string]> = {
  silver_promise: [1, '#A9C8FF'],
  rose_gold_vow: [2, '#FFB09A'],
  pink_heart: [3, '#FF5FA8'],
  sapphire_tide: [4, '#4C8DFF'],
  emerald_oath: [5, '#2EE59D'],
  ruby_flame: [6, '#FF5A4D'],
  amethyst_night: [7, '#A56BFF'],
  eternal_diamond: [0, '#FFD35C'],
};

const photograph = async (studio: Studio, variant: number, yaw: number) =>
  bytesOf(
    await studio.call('stills', 'photograph', { model: 'ring', variant, yaw, pitch: 0.3, zoom: 0.94 }, SIDE),
  );

function lightAt(color: string, t: number): Buffer {
  const turn = 2 * Math.PI;
  const sparks = times(7, (i) => {
    const angle = (turn * i) / 7 + 0.4;
    // The size swings between -1 and 11, and a glint of 2 or less is left out. The first spark has
    // size 5 at t = 0, 11 at t = 0.25 and is gone at t = 0.75. Whole periods in `t` let the film
    // loop without a jump.
    const size = 5 + 6 * Math.sin(turn * (t + i * 0.31));
    return size > 2 ? glint(SIDE / 2 + 98 * Math.cos(angle), SIDE / 2 + 92 * Math.sin(angle), size) : '';
  }).join('');
  const strength = n(0.75 + 0.2 * Math.sin(turn * t));
  return Buffer.from(
    svg(SIDE, SIDE, `<g opacity="${strength}">${glow(SIDE / 2, SIDE / 2, 112, color, 0.55)}</g>${sparks}`),
  );
}

async function turning(studio: Studio, variant: number, light: string, file: string): Promise<void> {
  const pictures: Buffer[] = [];
  for (let i = 0; i < PICTURES; i++) {
    // `t` stops at 23/24, because t = 1 would show the first picture twice and make the loop halt
    // for a moment.
    const t = i / PICTURES;
    const input = await photograph(studio, variant, 2 * Math.PI * t);
    // `ensureAlpha` guarantees the four channels that `raw` declares below. With three, the joined
    // bytes would no longer line up with the pictures.
    pictures.push(await sharp(lightAt(light, t)).composite([{ input }]).ensureAlpha().raw().toBuffer());
  }
  // The pictures lie under one another in a single strip of 240 by 5,760 pixels, and `pageHeight`
  // tells sharp where to cut it into frames.
  const raw = { width: SIDE, height: SIDE * PICTURES, channels: 4, pageHeight: SIDE } as const;
  await sharp(Buffer.concat(pictures), { raw })
    .webp({ quality: 62, alphaQuality: 75, effort: 6, loop: 0, delay: pictures.map(() => PICTURE_MS) })
    .toFile(file);
}

export async function coupleRings(): Promise<void> {
  const studio = await openStudio();
  try {
    for (const [name, [variant, light]] of Object.entries(RINGS)) {
      await provide(`cp_couple/rings/${name}.webp`, async (file) =>
        sharp(await photograph(studio, variant, 0.4))
          .webp({ quality: 86, effort: 6 })
          .toFile(file),
      );
      await provide(`cp_couple/rings_animated/${name}.webp`, (file) => turning(studio, variant, light, file));
    }
  } finally {
    await studio.close();
  }
}
