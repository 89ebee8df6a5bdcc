// Icons of gifts and rides, and the frames around users' pictures.
import { writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { openStudio, type Studio } from '../studio/open-studio';
import type { Part } from '../studio/stage/stills';
import { bytesOf, provide } from './files';
import { icons } from './icons';
import { encodePag } from './pag';

/**
 * Photographs models in the studio and stores them as pictures. Each icon becomes one WebP file,
 * while each frame gets a still poster and an animation that `animate` assembles from a series of
 * photographs. One studio serves the whole run and is closed at the end.
 */
const ICON = 240;

const FRAME_SIZE = 300;
const FRAME_PICTURES = 18;
/**
 * Eighteen pictures of 110 milliseconds make a loop of 1.98 seconds.
 */
const FRAME_PICTURE_MS = 110;

/** In the order of the model's variants. */
export const frames = [
  'avatar_animated_svga/frame_gold_starry_halo',
  'avatar_animated_svga/frame_ruby_gold_wreath',
  'avatar_animated_svga/frame_rose_gold_ornate',
  'avatar_animated_svga/frame_pink_roses',
  'avatar_animated_pag/frame_gold_wings_heart',
  'avatar_animated_pag/frame_gold_music_notes',
  'avatar_animated_svga/frame_pink_gold_fire_wings',
  'avatar_animated_pag/frame_gold_ring_dice',
  'avatar_animated_svga/frame_gold_green_curtain_flame',
  'avatar_animated_svga/frame_red_gold_dragon',
  'avatar_animated_pag/frame_cricket_gold',
  'avatar_animated_pag/frame_gold_lion_crest',
].map((name) => `frames/${name}`);

/** This frame is a PAG file, as designers' tools write it. Most others are animated pictures. */
const PAG_FRAME = 'frames/avatar_animated_pag/frame_gold_music_notes';

const photograph = async (studio: Studio, parts: Part | Part[], size: number) =>
  bytesOf(await studio.call('stills', 'photograph', parts, size));

const QUALITY = { quality: 62, alphaQuality: 70, effort: 6 };

/**
 * The clock runs from 0 to 17/18 and never reaches 1, so the loop does not show its first moment
 * twice.
 */
async function animate(studio: Studio, variant: number, file: string): Promise<void> {
  const pictures: Buffer[] = [];
  for (let i = 0; i < FRAME_PICTURES; i++)
    pictures.push(
      await photograph(studio, { model: 'frame', variant, clock: i / FRAME_PICTURES }, FRAME_SIZE),
    );
  // The ending of the file chooses the format, so the draft's name has to keep it.
  if (file.endsWith('.pag')) {
    const animation = { width: FRAME_SIZE, height: FRAME_SIZE, fps: 1000 / FRAME_PICTURE_MS };
    const packed = await Promise.all(pictures.map((png) => sharp(png).webp(QUALITY).toBuffer()));
    writeFileSync(file, encodePag({ ...animation, pictures: packed }));
    return;
  }
  // Sharp takes an animation as one tall picture, here 300 by 5400, and `pageHeight` cuts it into
  // its 18 pages.
  const raw = {
    width: FRAME_SIZE,
    height: FRAME_SIZE * pictures.length,
    channels: 4,
    pageHeight: FRAME_SIZE,
  } as const;
  // `ensureAlpha` guarantees the four channels that `raw` promises; with three, the bytes would
  // not fit the stated size.
  const moments = await Promise.all(pictures.map((png) => sharp(png).ensureAlpha().raw().toBuffer()));
  await sharp(Buffer.concat(moments), { raw })
    .webp({ ...QUALITY, loop: 0, delay: pictures.map(() => FRAME_PICTURE_MS) })
    .toFile(file);
}

export async function drawStills(): Promise<void> {
  const studio = await openStudio();
  try {
    for (const [id, parts] of icons)
      await provide(`${id}.webp`, async (file) =>
        sharp(await photograph(studio, parts, ICON))
          .webp({ quality: 86, effort: 6 })
          .toFile(file),
      );
    // The position in `frames` is the variant of the model, so reordering the list would give
    // names to the wrong pictures.
    for (const [variant, id] of frames.entries()) {
      await provide(`${id}.poster.webp`, async (file) =>
        sharp(await photograph(studio, { model: 'frame', variant, clock: 0.12 }, FRAME_SIZE))
          .webp({ quality: 82, effort: 6 })
          .toFile(file),
      );
      // `PAG_FRAME` must equal an entry of `frames` exactly, or that frame would become a WebP
      // file too.
      await provide(`${id}.${id === PAG_FRAME ? 'pag' : 'webp'}`, (file) => animate(studio, variant, file));
    }
  } finally {
    await studio.close();
  }
}
