/** The treasure chest of the rooms: its pictures, and the film of its opening. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { bytesOf } from './assets/files';
import { burst, FESTIVE, GOLD, twinkles } from './assets/presets';
import { openStudio } from './studio/open-studio';
import type { Scene } from './studio/stage/scene';
import type { Part } from './studio/stage/stills';

const SIZE = 256;
const FOLDER = join(__dirname, '../../assets/hunter');
const BOXES = join(__dirname, '../../assets/games/mystery-box');

const LOOK: Part = { model: 'chest', yaw: 0.42, pitch: 0.36, zoom: 1.3, shift: [0, 0.14, 0] };
/** When the model's own animation shows it like this, in seconds. */
const [CLOSED, AJAR, OPEN] = [0, 1.21, 3];

const pictures: Record<string, Part> = {
  'hunter-chest-normal': { ...LOOK, variant: 1, clock: CLOSED },
  'hunter-chest-ready': { ...LOOK, variant: 1, clock: AJAR },
  'hunter-chest-waiting': { ...LOOK, variant: 2, clock: CLOSED },
  'hunter-chest-open': { ...LOOK, variant: 1, clock: OPEN, zoom: 1.06, shift: [0, -0.05, 0] },
  'hunter-coin': { model: 'coin', yaw: 0.3, pitch: 0.12, zoom: 1.02 },
};

/** The chests of the Mystery Box by price, and the open one that shows a win. */
const boxes: Record<string, Part> = {
  blue: { ...LOOK, variant: 3, clock: CLOSED },
  green: { ...LOOK, variant: 4, clock: CLOSED },
  purple: { ...LOOK, variant: 0, clock: CLOSED },
  gold: pictures['hunter-chest-open']!,
};

export async function chest(): Promise<void> {
  mkdirSync(FOLDER, { recursive: true });
  mkdirSync(BOXES, { recursive: true });
  const studio = await openStudio();
  try {
    for (const [name, part] of Object.entries(boxes))
      await sharp(bytesOf(await studio.call('stills', 'photograph', part, 440)))
        .webp({ quality: 86, effort: 6 })
        .toFile(join(BOXES, `chest_${name}.webp`));
    for (const [name, part] of Object.entries(pictures))
      await sharp(bytesOf(await studio.call('stills', 'photograph', part, SIZE)))
        .png({ palette: true, colours: 220, effort: 10 })
        .toFile(join(FOLDER, `${name}.png`));
  } finally {
    await studio.close();
  }
}

/** The chest rattles, and opens after 1.25 seconds. The code that shows the film relies on this. */
const chestOpening: Scene = {
  width: 560,
  height: 450,
  fps: 24,
  seconds: 5.2,
  score: 'magic',
  actors: [
    {
      model: 'chest',
      halo: '#a24bff',
      alive: true,
      keys: [
        { at: 0, y: 0.02, size: 0.66, yaw: 0.3, pitch: 0.34 },
        { at: 0.45, roll: 0 },
        { at: 0.55, roll: 0.07, y: -0.01 },
        { at: 0.65, roll: -0.07 },
        { at: 0.75, roll: 0.08, y: 0.02 },
        { at: 0.85, roll: -0.08, y: -0.02 },
        { at: 0.97, roll: 0.06 },
        { at: 1.1, roll: 0, y: 0.03, size: 0.64 },
        { at: 1.35, y: -0.01, size: 0.71, yaw: 0.18, ease: 'back' },
        { at: 5.2, yaw: -0.22, size: 0.7 },
      ],
    },
  ],
  rays: [{ from: 1.2, to: 5.6, colors: ['#ffd35c', '#c58bff', '#ffb020'], at: [0, 0], reach: 0.4 }],
  // The light must end before the edges of the film, which would cut it off.
  waves: [{ at: 1.3, color: '#ffd35c', reach: 0.37 }],
  flashes: [{ at: 1.34, color: '#fff0b8', place: [0, -0.02], reach: 0.5 }],
  particles: [
    {
      kind: 'coin',
      count: 46,
      from: 1.28,
      to: 2.5,
      at: [0, 0.02],
      spread: 0.12,
      angle: [0.13, 0.37],
      speed: [0.55, 1.25],
      gravity: 1.25,
      life: [1, 1.6],
      size: [2.6, 5],
    },
    burst(1.3, [...GOLD, '#c58bff'], 80),
    twinkles(36, ['#ffe9a8', '#ffffff', '#d9b8ff'], 0.3),
    burst(2.1, FESTIVE, 30),
  ],
};

/** The same film with a chest of another colour. */
const inPaint = (variant: number, halo: string, more: Partial<Scene> = {}): Scene => ({
  ...chestOpening,
  seconds: 3.9,
  actors: chestOpening.actors.map((chest) => ({ ...chest, variant, halo })),
  rays: [{ from: 1.2, to: 5.6, colors: ['#ffd35c', halo, '#ffb020'], at: [0, 0], reach: 0.4 }],
  ...more,
});

export const chestOpenings: Record<string, Scene> = {
  gift_treasure_chest_purple: chestOpening,
  gift_treasure_chest_blue: inPaint(3, '#38bdf8'),
  // This chest opens earlier, after 0.7 seconds.
  gift_treasure_chest_green: inPaint(4, '#34d399', { from: 0.6, seconds: 2.4 }),
};
