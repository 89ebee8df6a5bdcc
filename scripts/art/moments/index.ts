/** The photos and films that the demo users post, and the backdrop of a wedding's announcement. */
import sharp, { type OverlayOptions } from 'sharp';
import { cartoonFaceShapes } from '@/ui/icons/cartoon-face';
import { bytesOf, provide } from '../assets/files';
import { chance, linear, radial, svg, times } from '../draw';
import { portraitFace } from '../people';
import { at, bokeh, glow, heart, petals, rect, shaded } from '../scenery';
import { openStudio, type Studio } from '../studio/open-studio';
import { films, shoot } from './films';
import { type Shot, shots } from './shots';

/**
 * Composes each photo in layers on a square of 512 units, rendered at 1080 pixels. A shot supplies
 * its background, models, faces and foreground; photograph stacks them in that order and lays the
 * lens over them. The exported function makes the wedding backdrop, then the photos with one
 * shared studio, and the films after the studio is closed, since they do not use it.
 */
const SIDE = 1080;
/**
 * About 2.11 pixels per unit. A blur of 5 units becomes 10.5 pixels, and a model of 330 units is
 * photographed at 696.
 */
const UNIT = SIDE / 512;

const picture = (body: string) => Buffer.from(svg(SIDE, SIDE, body, '0 0 512 512'));

/** What a lens adds: darker corners, and light that comes in from above. */
const LENS = picture(
  radial('corners', ['#000/0@.55', '#0A0218/.42@1'], [0.5, 0.48, 0.78]) +
    linear('light', ['#FFF3D8/.16', '#FFF3D8/0@.4'], [0, 0, 0.4, 1]) +
    rect(0, 0, 512, 512, 0, 'url(#light)') +
    rect(0, 0, 512, 512, 0, 'url(#corners)'),
);

async function photograph(shot: Shot, seed: number, studio: Studio): Promise<Buffer> {
  // The background and the foreground draw from the same generator, so a change in the random
  // draws of the first also changes the second.
  const c = chance(seed);
  const back = sharp(picture(shot.back(c)));
  // The blur is applied before the layers go on, which keeps models and faces sharp.
  const ground = shot.blur
    ? await sharp(await back.toBuffer())
        .blur(shot.blur * UNIT)
        .toBuffer()
    : await back.toBuffer();
  const layers: OverlayOptions[] = [];
  for (const { part, x, y, size } of shot.models ?? []) {
    const png = bytesOf(await studio.call('stills', 'photograph', part, Math.round(size * UNIT)));
    // x and y are the model's middle, hence the half size taken off. Placing it in a full-size SVG
    // cuts off what reaches past the edge.
    const image = `<image href="data:image/png;base64,${png.toString('base64')}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}"/>`;
    layers.push({ input: picture(image) });
  }
  const people = (shot.faces ?? []).map(({ number, x, y, size, tilt }, i) => {
    const { face } = portraitFace(number);
    // A tilt in the shot wins over the portrait's own, including 0. Mouths alternate, starting
    // with a grin.
    const look = { ...face, tilt: tilt ?? face.tilt, mouthStyle: i % 2 ? 'laugh' : 'grin' };
    // Shifts the face so that its point 100,100 lands on x,y at the chosen scale: size 1.5 at
    // 150,300 starts at 0,150.
    return at(x - 100 * size, y - 100 * size, cartoonFaceShapes(look, `person${i}`), size);
  });
  if (people.length > 0) layers.push({ input: picture(people.join('')) });
  if (shot.front) layers.push({ input: picture(shot.front(c)) });
  layers.push({ input: LENS });
  return sharp(ground).composite(layers).removeAlpha().toBuffer();
}

/** The backdrop of a wedding's announcement: wide, and dark at the left, where the text is. */
const wedding = () => {
  const c = chance(77);
  // The bokeh is laid out on a square of 512, so it is scaled by 2.11 and 0.36 to about 1080 by
  // 184 to cover this strip.
  const [w, h] = [1080, 180];
  const rose = (x: number, y: number, size: number, color: string, light: string) =>
    at(x, y, petals(9, 30, 15, color) + petals(7, 22, 12, light, 20) + petals(5, 13, 8, '#fff', 40), size);
  return svg(
    w,
    h,
    shaded(['#6A0F3E', '#B8245E', '#E8708A', '#FFC98A'], (f) => rect(0, 0, w, h, 0, f), [0, 0, 1, 0.2]) +
      `<g transform="scale(2.11 .36)">${bokeh(c, 44, ['#FFE9B0', '#FF9EC8', '#fff'])}</g>` +
      glow(820, 60, 260, '#FFE9B0', 0.6) +
      times(7, (i) =>
        at(c.between(420, 1040), c.between(20, 120), heart('#fff', 'opacity=".3"'), 0.3 + i * 0.05),
      ).join('') +
      times(22, (i) =>
        rose(
          i * 52,
          i % 2 ? 186 : 176,
          c.between(0.8, 1.3),
          c.pick(['#D9183F', '#FF6A9E', '#FFB53D']),
          '#FFC2D0',
        ),
      ).join(''),
  );
};

export async function moments(): Promise<void> {
  await provide('moments/wedding.webp', (file) =>
    sharp(Buffer.from(wedding())).webp({ quality: 82 }).toFile(file),
  );
  const studio = await openStudio();
  try {
    // The seed follows from the position in the list. A shot inserted in the middle changes the
    // random details of those after it.
    for (const [i, [name, shot]] of Object.entries(shots).entries())
      await provide(`moments/${name}.webp`, async (file) => {
        await sharp(await photograph(shot, 300 + i, studio))
          .webp({ quality: 80, effort: 5 })
          .toFile(file);
      });
  } finally {
    await studio.close();
  }
  for (const [name, film] of Object.entries(films)) await shoot(name, film);
}
