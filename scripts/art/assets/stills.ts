// Icons of gifts and rides, and the frames around users' pictures.
import sharp from 'sharp';
import { openStudio, type Studio } from '../studio/open-studio';
import type { Pose } from '../studio/stage/model';
import { bytesOf, provide } from './files';

const ICON = 240;

/** Path, model and how it is held. */
const icons: [string, string, Pose][] = [
  ['gifts/icons/gift_single_red_rose', 'rose', { zoom: 1.02 }],
  ['gifts/icons/gift_finger_heart_glow', 'heart', { yaw: 0.35, pitch: 0.1, roll: 0.12 }],
  ['gifts/icons/gift_teddy_love', 'teddy', { yaw: 0.25 }],
  ['gifts/icons/gift_mango_kulfi', 'kulfi', { roll: -0.32, yaw: 0.4, pitch: 0.1 }],
  ['gifts/icons/gift_masala_chai', 'chai', { pitch: 0.45, yaw: 0.2 }],
  ['gifts/icons/gift_gold_coin', 'coin', { yaw: 0.5, pitch: 0.15 }],
  ['gifts/icons/gift_golden_ring_box', 'ring', { pitch: 0.3, yaw: 0.4 }],
  ['gifts/icons/gift_diwali_fireworks', 'cracker', { roll: -0.45, yaw: 0.4 }],
  ['gifts/icons/gift_diamond_ring', 'ring', { pitch: 0.35, yaw: -0.5, roll: 0.15 }],
  ['gifts/icons/gift_royal_crown', 'crown', { pitch: 0.28, yaw: 0.2, zoom: 1.1 }],
  ['gifts/icons/gift_romantic_couple_rose', 'rose', { yaw: -0.5, roll: 0.3, zoom: 1.02 }],
  ['gifts/icons/gift_magic_lamp_1', 'lamp', { yaw: -0.35, pitch: 0.28 }],
  ['gifts/icons/gift_swan_heart_lake', 'swan', { yaw: -0.35, pitch: 0.12 }],
  ['gifts/icons/gift_peacock_dance', 'peacock', { yaw: 0.2, zoom: 0.95 }],
  ['gifts/icons/gift_royal_elephant', 'elephant', { yaw: -0.55, pitch: 0.1, zoom: 0.92 }],
  ['gifts/icons/gift_neon_race_car', 'car', { yaw: -0.65, pitch: 0.25, variant: 2, zoom: 1.02 }],
  ['gifts/icons/gift_space_shuttle', 'rocket', { roll: -0.6, yaw: 0.4 }],
  ['gifts/icons/gift_pink_dream_land', 'castle', { yaw: 0.2, pitch: 0.16 }],
  ['rides/icons/ride_gold_sports_car', 'car', { yaw: -0.6, pitch: 0.22, variant: 1 }],
  ['rides/icons/ride_red_supercar_flames', 'car', { yaw: -0.6, pitch: 0.22 }],
  ['rides/icons/ride_royal_elephant', 'elephant', { yaw: -0.5, pitch: 0.1, zoom: 0.92 }],
  ['rides/icons/ride_jade_elephant', 'elephant', { yaw: -0.5, pitch: 0.1, zoom: 0.92, variant: 1 }],
  ['rides/icons/ride_tavrio_rickshaw', 'rickshaw', { yaw: -0.6, pitch: 0.2, zoom: 1.2 }],
  ['rides/icons/ride_flying_carpet', 'carpet', { yaw: -0.5, pitch: 0.55 }],
  ['rides/icons/ride_neon_spacecraft', 'saucer', { pitch: 0.28 }],
  ['rides/icons/ride_swan_queen', 'swan', { yaw: -0.35, pitch: 0.12 }],
  ...[1, 2, 3, 4, 5].map((level): [string, string, Pose] => [
    `rocket/icons/rocket_level${level}`,
    'rocket',
    { variant: level - 1, roll: -0.4, yaw: 0.4 },
  ]),
];

export const FRAME_SIZE = 300;
/** Where the user's picture goes, as the model has it. */
export const FRAME_HOLE = { holeD: 182, holeCx: 150, holeCy: 150 };
const FRAME_PICTURES = 18;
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

const photograph = async (studio: Studio, model: string, size: number, pose: Pose) =>
  bytesOf(await studio.call('stills', 'photograph', model, size, pose));

async function animate(studio: Studio, variant: number, file: string): Promise<void> {
  const pictures: Buffer[] = [];
  for (let i = 0; i < FRAME_PICTURES; i++) {
    const png = await photograph(studio, 'frame', FRAME_SIZE, { variant, clock: i / FRAME_PICTURES });
    pictures.push(await sharp(png).ensureAlpha().raw().toBuffer());
  }
  const raw = {
    width: FRAME_SIZE,
    height: FRAME_SIZE * pictures.length,
    channels: 4,
    pageHeight: FRAME_SIZE,
  } as const;
  await sharp(Buffer.concat(pictures), { raw })
    .webp({ quality: 62, alphaQuality: 70, effort: 6, loop: 0, delay: pictures.map(() => FRAME_PICTURE_MS) })
    .toFile(file);
}

export async function drawStills(): Promise<void> {
  const studio = await openStudio();
  try {
    for (const [id, model, pose] of icons)
      await provide(`${id}.webp`, async (file) =>
        sharp(await photograph(studio, model, ICON, pose))
          .webp({ quality: 86, effort: 6 })
          .toFile(file),
      );
    for (const [variant, id] of frames.entries()) {
      await provide(`${id}.poster.webp`, async (file) =>
        sharp(await photograph(studio, 'frame', FRAME_SIZE, { variant, clock: 0.12 }))
          .webp({ quality: 82, effort: 6 })
          .toFile(file),
      );
      await provide(`${id}.webp`, (file) => animate(studio, variant, file));
    }
  } finally {
    await studio.close();
  }
}
