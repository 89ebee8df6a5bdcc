// The box of daily rewards in Home's top bar: it hops, its lid jumps, and light comes out.
import { writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { glint, linear, radial, svg } from '../draw';
import { provide } from './files';
import { encodeMovie, type Movie, type Placement } from './svga';

const [WIDTH, HEIGHT] = [184, 164];
const FRAMES = 40;
const TURN = Math.PI * 2;

async function picture(width: number, height: number, body: string): Promise<Movie['images'][string]> {
  const png = await sharp(Buffer.from(svg(width, height, body)))
    .png({ palette: true, colours: 200, effort: 10 })
    .toBuffer();
  return { png, width, height };
}

const violet = linear('v', ['#e26bff', '#a62bf0', '#5a12b4'], [0, 0, 1, 1]);
const gold = linear('g', ['#fff3b0', '#ffcb3d', '#e08a06'], [0, 0, 1, 1]);
const shine = linear('s', ['#fff/.5', '#fff/0'], [0, 0, 0, 1]);

const box = () =>
  picture(
    116,
    84,
    `<defs>${violet}${gold}${shine}</defs><path d="M8 4H108L103 70Q102 80 92 80H24Q14 80 13 70Z" fill="url(#v)"/>` +
      '<path d="M8 4H108L107 20H9Z" fill="#2c0468" opacity=".35"/><path d="M47 4H69V80H47Z" fill="url(#g)"/>' +
      '<path d="M14 24H42V74H24Q17 74 16 66Z" fill="url(#s)" opacity=".5"/>',
  );

const lid = () =>
  picture(
    136,
    74,
    `<defs>${violet}${gold}${shine}</defs><path d="M68 40C50 44 26 38 26 20C26 4 50 2 68 38Z" fill="url(#g)" stroke="#c26f04" stroke-width="2"/>` +
      '<path d="M68 40C86 44 110 38 110 20C110 4 86 2 68 38Z" fill="url(#g)" stroke="#c26f04" stroke-width="2"/>' +
      '<path d="M60 36C48 36 36 32 36 22C36 14 50 18 60 36ZM76 36C88 36 100 32 100 22C100 14 86 18 76 36Z" fill="#b45f02" opacity=".55"/>' +
      '<rect x="4" y="40" width="128" height="30" rx="9" fill="url(#v)"/><rect x="54" y="40" width="28" height="30" fill="url(#g)"/>' +
      '<rect x="8" y="43" width="120" height="9" rx="4.5" fill="url(#s)"/><circle cx="68" cy="38" r="9" fill="url(#g)" stroke="#c26f04" stroke-width="2"/>',
  );

const glow = () =>
  picture(
    150,
    110,
    `<defs>${radial('r', ['#fff6c4/.95', '#ffd24a/.55@.4', '#ffb300/0'])}</defs><ellipse cx="75" cy="55" rx="75" ry="55" fill="url(#r)"/>`,
  );

const spark = () => picture(40, 40, glint(20, 20, 19));

/** How high the box is: it hops in the first half of the movie, and rests in the second. */
const hop = (frame: number) => {
  const at = frame / FRAMES;
  return at < 0.5 ? Math.sin(at * TURN) ** 2 * (1 - at * 0.6) : 0;
};

async function drawBox(file: string): Promise<void> {
  const shake = (frame: number) => 0.09 * hop(frame) * Math.sin((frame / FRAMES) * TURN * 4);
  const flare = (x: number, y: number, start: number) => ({
    image: 'spark',
    placeAt: (frame: number): Placement => {
      const light = Math.max(0, Math.sin(TURN * (frame / FRAMES + start))) ** 3;
      return { x, y, scale: 0.35 + 0.65 * light, turn: (frame / FRAMES) * 0.8, alpha: light };
    },
  });
  const movie = encodeMovie({
    width: WIDTH,
    height: HEIGHT,
    fps: 20,
    frames: FRAMES,
    images: { box: await box(), lid: await lid(), glow: await glow(), spark: await spark() },
    sprites: [
      {
        image: 'glow',
        placeAt: (frame) => ({
          x: 92,
          y: 72,
          scale: 0.9 + 0.2 * hop(frame),
          alpha: 0.35 + 0.65 * hop(frame),
        }),
      },
      { image: 'box', placeAt: (frame) => ({ x: 92, y: 116, turn: shake(frame) * 0.5 }) },
      {
        image: 'lid',
        placeAt: (frame) => ({ x: 92, y: 55 - 16 * hop(frame), turn: shake(frame) - 0.1 * hop(frame) }),
      },
      flare(24, 50, 0),
      flare(160, 38, 0.35),
      flare(150, 132, 0.7),
    ],
  });
  writeFileSync(file, movie);
}

/** The still picture that is shown until the movie has loaded. */
async function drawStill(file: string): Promise<void> {
  const nothing = { width: WIDTH, height: HEIGHT, channels: 4, background: '#0000' } as const;
  await sharp({ create: nothing })
    .composite([
      { input: (await box()).png, left: 34, top: 74 },
      { input: (await lid()).png, left: 24, top: 18 },
    ])
    .webp({ quality: 82, effort: 6 })
    .toFile(file);
}

export async function drawGiftBox(): Promise<void> {
  await provide('effects/ui/daily_gift_box.svga', drawBox);
  await provide('effects/ui/daily_gift_box.poster.webp', drawStill);
}
