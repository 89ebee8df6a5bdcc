/** Gem Cascade: its stones, how they burst, how they blur when the reels run, and the board they lie on. */
import { join } from 'node:path';
import sharp, { type Sharp } from 'sharp';
import { bytesOf } from './assets/files';
import { chance, glint, n, radial, save, svg, times } from './draw';
import { circle, glow, line, path, rect, shaded } from './scenery';
import { openStudio } from './studio/open-studio';

const FOLDER = 'assets/games/gem-cascade';
const SIZE = 192;
/**
 * Cuts a SIZE square from the centre of a picture 10 wider and higher, so it has to match the
 * `SIZE + 10` in `stones`.
 */
const MIDDLE = { left: 5, top: 5, width: SIZE, height: SIZE };

/** Light and body of each stone, as the game names them. */
const COLORS = [
  ['#DDD6FE', '#8B5CF6'],
  ['#BFDBFE', '#2563EB'],
  ['#A7F3D0', '#10B981'],
  ['#FEF08A', '#FACC15'],
  ['#FECACA', '#EF4444'],
  ['#FED7AA', '#F97316'],
  ['#FFFFFF', '#7DD3FC'],
  ['#FEF08A', '#F43F5E'],
] as const;

const sparkle = Buffer.from(
  svg(SIZE, SIZE, glint(60, 54, 20, '#fff', 0.95) + glint(130, 124, 10, '#fff', 0.75)),
);

/** Splinters that fly from a flash. */
function burst([light, body]: readonly [string, string], seed: number): string {
  const c = chance(seed);
  const half = SIZE / 2;
  const shards = times(16, (i) => {
    // Each splinter strays from its sixteenth of the circle by at most 0.3 of one, so neighbours
    // can come close but not change places. For i = 4 without straying, the turn is a quarter
    // circle and points down.
    const turn = ((i + c.between(-0.3, 0.3)) / 16) * Math.PI * 2;
    const far = half * c.between(0.42, 0.8);
    const [x, y] = [half + Math.cos(turn) * far, half + Math.sin(turn) * far];
    const [w, h] = [c.between(4, 9), c.between(10, 24)];
    const shard = `M0 ${n(-h)}L${n(w)} ${n(h * 0.3)}L${n(-w * 0.7)} ${n(h * 0.5)}z`;
    // The splinter is drawn with its tip up, at -h; the extra 90 degrees turn the tip outwards. At
    // turn 0, to the right of the centre, it points right.
    return `<g transform="translate(${n(x)} ${n(y)}) rotate(${n((turn * 180) / Math.PI + 90)})">${path(shard, c.pick([light, body, '#ffffff']))}</g>`;
  }).join('');
  return svg(
    SIZE,
    SIZE,
    glow(half, half, half, body, 0.95) +
      `<defs>${radial('flash', ['#fff', '#fff/.9@.3', `${light}/.6@.55`, `${light}/0`])}</defs>` +
      circle(half, half, half * 0.62, 'url(#flash)') +
      shards +
      glint(half, half, half * 0.9, '#fff', 0.9),
  );
}

async function stones(): Promise<Buffer[]> {
  const studio = await openStudio();
  try {
    const drawn: Buffer[] = [];
    // The index is the variant of the model and, through the order of `drawn`, also the column in
    // the sheet, where the burst with the same index lies below.
    for (const variant of COLORS.keys()) {
      const pose = { model: 'gem', variant, yaw: 0.1, pitch: 0.12, zoom: 1.02 };
      const stone = await sharp(bytesOf(await studio.call('stills', 'photograph', pose, SIZE)))
        .modulate({ saturation: 1.28, brightness: 1.1 })
        .png()
        .toBuffer();
      // An edge in a darker shade of the same colour separates the stone from its neighbours, even at small
      // sizes.
      const edge = await sharp(stone)
        .resize(SIZE + 10, SIZE + 10)
        .extract(MIDDLE)
        .linear([0.28, 0.28, 0.28, 1], [0, 0, 0, 0])
        .png()
        .toBuffer();
      drawn.push(
        await sharp(edge)
          .composite([{ input: stone }, { input: sparkle }])
          .png()
          .toBuffer(),
      );
    }
    return drawn;
  } finally {
    await studio.close();
  }
}

const canvas = (width: number, height: number) =>
  sharp({ create: { width, height, channels: 4, background: '#0000' } });
const put = (picture: Sharp, name: string) =>
  picture.webp({ quality: 88, alphaQuality: 92, effort: 6 }).toFile(join(__dirname, '../..', FOLDER, name));

function board(): string {
  const side = 860;
  const cell = side / 6;
  const tiles = times(36, (i) => {
    // Tile 8 is in row 1, column 2; the sum 3 is odd, so it gets the fainter 0.07, as on a
    // chessboard.
    const [row, column] = [Math.floor(i / 6), i % 6];
    const light = (row + column) % 2 ? 0.07 : 0.13;
    return shaded([`#ffffff/${light}`, '#ffffff/.02'], (f) =>
      rect(
        column * cell + 5,
        row * cell + 5,
        cell - 10,
        cell - 10,
        20,
        f,
        'stroke="#fff" stroke-opacity=".08" stroke-width="2"',
      ),
    );
  }).join('');
  return svg(
    side,
    side,
    shaded(['#1d1a3a', '#0b0a1c', '#15122e'], (f) => rect(0, 0, side, side, 40, f), [0, 0, 1, 1]) +
      glow(side / 2, side / 2, side * 0.7, '#8B5CF6', 0.3) +
      tiles,
  );
}

function frame(): string {
  const side = 860;
  const gold = ['#fde68a', '#b45309', '#fef08a', '#92400e', '#f59e0b'];
  const studs = [20, side - 20].flatMap((x) =>
    [20, side - 20].map((y) => circle(x, y, 9, '#f59e0b') + circle(x - 2, y - 2, 3.4, '#fffbeb')),
  );
  // Half of a stroke lies on each side of its path, so 10 wide at 5 from the edge fills the outer
  // 10 exactly. The 850 and 836 are written out and must change along with `side`.
  return svg(
    side,
    side,
    shaded(
      gold,
      (f) =>
        `<rect x="5" y="5" width="850" height="850" rx="38" fill="none" stroke="${f}" stroke-width="10"/>`,
      [0, 0, 1, 1],
    ) +
      `<rect x="12" y="12" width="836" height="836" rx="32" fill="none" stroke="#FEF08A" stroke-opacity=".3" stroke-width="2"/>` +
      line('M60 7H300', '#fffbeb', 3, 'opacity=".8"') +
      studs.join(''),
  );
}

export async function gems(): Promise<void> {
  await save(`${FOLDER}/board.webp`, board(), { quality: 86 });
  await save(`${FOLDER}/frame.webp`, frame(), { quality: 88 });
  const drawn = await stones();
  const bursts = COLORS.map((colors, i) => Buffer.from(burst(colors, i + 3)));
  const row = (pictures: Buffer[], top: number) =>
    pictures.map((input, i) => ({ input, left: i * SIZE, top }));
  // Eight columns and two rows, 1536 by 384. The eight is fixed here, so a ninth pair in COLORS
  // would need a wider canvas.
  await put(canvas(SIZE * 8, SIZE * 2).composite([...row(drawn, 0), ...row(bursts, SIZE)]), 'gems.webp');

  // Blurs three rounds of the reel along its direction and keeps the middle one, whose ends fit together. The blur is as
  // long as a stone, and the reel translucent: sharp stones would flash 28 times a second on most of the screen.
  const order = [4, 1, 6, 3, 0, 2];
  const stone = SIZE / 2;
  // Three rounds of six stones; `order` leaves out stones 5 and 7. The strip is finished to a
  // buffer first because sharp resizes before it composites, whatever the order of the calls in
  // one chain.
  const strip = await canvas(SIZE, SIZE * 18)
    .composite(times(18, (i) => ({ input: drawn[order[i % 6]!]!, left: 0, top: i * SIZE })))
    .png()
    .toBuffer();
  // The kernel has three columns and 96 rows, and `(i % 3) % 2` gives 0, 1, 0, so each pixel adds
  // up 96 pixels of its own column and nothing from the sides. Dividing by 96 / 0.6 = 160 instead
  // of 96 leaves 60% of the strength.
  const smeared = await sharp(strip)
    .resize(stone, 18 * stone, { fit: 'fill' })
    .convolve({ width: 3, height: stone, kernel: times(3 * stone, (i) => (i % 3) % 2), scale: stone / 0.6 })
    .png()
    .toBuffer();
  // Takes stones 6 to 11, 576 pixels from 576 on. The rounds above and below gave the blur at both
  // ends the same neighbours that they have when the reel repeats.
  await put(
    sharp(smeared).extract({ left: 0, top: 6 * stone, width: stone, height: 6 * stone }),
    'reel.webp',
  );
}
