/** 8-ball pool: a table of rosewood and green cloth, and what its balls are put together from. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { POCKET_R, POCKETS, TABLE_H, TABLE_W } from '../../shared/pool/table';
import { linear, n, radial, save, svg, times } from './draw';
import { rect } from './scenery';

const FOLDER = 'assets/games/pool';
/**
 * Pixels for each metre, so the frame of 0.1 m becomes 52 pixels wide.
 */
const SCALE = 520;
/** The width of the wood around the cloth, in metres. The application uses it to place the balls. */
const FRAME = 0.1;
/**
 * Width comes from TABLE_H and height from TABLE_W because the table stands upright in the
 * picture. The frame counts twice, once for each side.
 */
const [W, H] = [(TABLE_H + 2 * FRAME) * SCALE, (TABLE_W + 2 * FRAME) * SCALE];
const edge = FRAME * SCALE;
const [clothW, clothH] = [TABLE_H * SCALE, TABLE_W * SCALE];

const disc = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(r)}" fill="${fill}" ${more}/>`;
/**
 * Draws a rounded rectangle that keeps the same distance `by` from all four sides of the picture,
 * so calls with a growing `by` nest inside each other.
 */
const inset = (by: number, rx: number, fill: string, more = '') =>
  rect(by, by, W - 2 * by, H - 2 * by, rx, fill, more);

/**
 * The wood noise changes about 18 times faster across than along, which draws the grain
 * lengthwise. Both noise filters set a fixed colour and turn the red noise into opacity: 1.7 ×
 * noise - 0.5 leaves nothing below about 0.29. The composite step then cuts the noise to the
 * painted shape. The brass gradient is measured on the whole picture, because a gradient fitted to
 * the shape's own box does not paint a level line, whose box has no height.
 */
const defs = `<defs>
<filter id="wood" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.11 0.006" numOctaves="4" seed="11"/>
<feColorMatrix values="0 0 0 0 0.1  0 0 0 0 0.02  0 0 0 0 0.05  1.7 0 0 0 -0.5"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="cloth" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.5" numOctaves="2" seed="4"/>
<feColorMatrix values="0 0 0 0 0  0 0 0 0 0.12  0 0 0 0 0.1  0.75 0 0 0 -0.26"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="9"/></filter>
<filter id="near" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="3"/></filter>
${linear('rail', ['#7a3e1d', '#4a2410@0.35', '#6b3416@0.7', '#3a1b0b'], [0, 0, 1, 1])}
${linear('gold', ['#FFF3C2', '#EDB545', '#A86A1A', '#FFDD85', '#B97A20'], [0, 0, 1, 1])}
<linearGradient id="brass" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="${n(W)}" y2="${n(H)}" spreadMethod="reflect"><stop offset="0" stop-color="#FFF3C2"/><stop offset=".12" stop-color="#D9962F"/><stop offset=".25" stop-color="#FFE08A"/><stop offset=".4" stop-color="#A86A1A"/><stop offset=".55" stop-color="#FFDD85"/><stop offset=".75" stop-color="#B97A20"/><stop offset="1" stop-color="#FFE9AE"/></linearGradient>
<radialGradient id="felt" gradientUnits="userSpaceOnUse" cx="${n(W / 2)}" cy="${n(H / 2)}" r="${n(clothH * 0.62)}">
<stop offset="0" stop-color="#1fa067"/><stop offset=".6" stop-color="#14804f"/><stop offset="1" stop-color="#0b5f3a"/></radialGradient>
${radial('hole', ['#000000', '#020104@0.72', '#1C1016@0.93', '#3A2A22'], [0.5, 0.56, 0.52])}
${radial('leather', ['#1A0D14', '#2A1620', '#160A12'], [0.4, 0.35, 0.7])}
</defs>`;

/** Where a point of the table, in metres, is in the picture. The picture shows the table upright. */
const place = (x: number, y: number): [number, number] => [edge + y * SCALE, edge + (TABLE_W - x) * SCALE];

/** A cushion between two pockets, seen from above. The light comes from the top left. */
function cushion(x1: number, y1: number, x2: number, y2: number): string {
  // About 17.7 pixels. Since the cushion grows outwards from the cloth's edge at 52, it ends near
  // 34.3, just inside the dark green bed that starts at 33.3.
  const depth = 0.034 * SCALE;
  // Exact equality works here because both ends of an upright cushion get the very same x value.
  const isUpright = x1 === x2;
  // Outwards, away from the cloth.
  const out = isUpright ? (x1 < W / 2 ? [-1, 0] : [1, 0]) : y1 < H / 2 ? [0, -1] : [0, 1];
  const [ox, oy] = [out[0]! * depth, out[1]! * depth];
  const slant = depth * 0.9;
  const [sx, sy] = isUpright ? [0, slant] : [slant, 0];
  // The edge at the cloth runs between the two given points, and the outer edge is longer by
  // `slant` at both ends. This needs the smaller coordinate first; with swapped ends the slants
  // would turn inwards.
  const shape = `M${n(x1)} ${n(y1)}L${n(x2)} ${n(y2)}L${n(x2 + ox + sx)} ${n(y2 + oy + sy)}L${n(x1 + ox - sx)} ${n(y1 + oy - sy)}z`;
  // Cushions on the right and at the bottom slope towards the top left, where the light comes
  // from, so they get the brighter green.
  const lit = out[0] === 1 || out[1] === 1;
  return (
    `<path d="${shape}" fill="${lit ? '#14804f' : '#0b5a3a'}"/>` +
    `<path d="${shape}" fill="#fff" filter="url(#cloth)" opacity=".6"/>` +
    `<path d="M${n(x1)} ${n(y1)}L${n(x2)} ${n(y2)}" stroke="#7FF0C6" stroke-opacity=".55" stroke-width="2.2" stroke-linecap="round"/>`
  );
}

/** How far from the middle of a pocket the cushions end: of one in a corner, and of one at a long side. */
const mouth = 0.118 * SCALE;
/**
 * Smaller than `mouth`, because a side pocket opens along one straight rail and a corner pocket
 * takes a piece out of two.
 */
const side = 0.07 * SCALE;
const [left, right, top, bottom, middle] = [edge, edge + clothW, edge, edge + clothH, H / 2];
/**
 * Six cushions: one at the top, one at the bottom, and two on each long side with a gap around the
 * middle for the side pocket. Each lists its left or upper end first, as `cushion` needs.
 */
const cushions = [
  [left + mouth, top, right - mouth, top],
  [left + mouth, bottom, right - mouth, bottom],
  ...[left, right].flatMap((x) => [
    [x, top + mouth, x, middle - side],
    [x, middle + side, x, bottom - mouth],
  ]),
]
  .map(([a, b, c, d]) => cushion(a!, b!, c!, d!))
  .join('');

const pocketPx = POCKET_R * SCALE * 0.95;
const pockets = POCKETS.map(({ x, y }, i) => {
  const [cx, cy] = place(x, y);
  // Relies on the order of POCKETS: indexes 1 and 4 must be the pockets in the middle of the long
  // sides. In another order a side pocket would be drawn slanting like a corner.
  const isSide = i % 3 === 1;
  const dx = cx < W / 2 ? -1 : 1;
  // A side pocket is pushed straight outwards, a corner one diagonally.
  const dy = isSide ? 0 : cy < H / 2 ? -1 : 1;
  const reach = 0.034 * SCALE;
  const jaw = pocketPx + 8;
  // The jaws are short thick lines with round ends: brass first, then dark leather 6 pixels
  // narrower, which leaves a brass rim of 3 pixels. The hole covers the middle, and the last arc
  // lights its lower lip.
  return (
    disc(cx, cy + 3, jaw + 3, '#000', 'opacity=".45" filter="url(#near)"') +
    `<path d="M${n(cx)} ${n(cy)}L${n(cx + dx * reach)} ${n(cy + dy * reach)}" stroke="url(#brass)" stroke-width="${n(2 * jaw + 6)}" stroke-linecap="round"/>` +
    `<path d="M${n(cx)} ${n(cy)}L${n(cx + dx * (reach + 0.01))} ${n(cy + dy * reach)}" stroke="#1E0F18" stroke-width="${n(2 * jaw)}" stroke-linecap="round"/>` +
    disc(cx, cy, jaw - 2, 'url(#leather)') +
    disc(cx, cy, pocketPx, 'url(#hole)') +
    `<path d="M${n(cx - pocketPx)} ${n(cy)}A${n(pocketPx)} ${n(pocketPx)} 0 0 0 ${n(cx + pocketPx)} ${n(cy)}" fill="none" stroke="#FFD98A" stroke-opacity=".38" stroke-width="2"/>`
  );
}).join('');

const sight = (x: number, y: number) => disc(x, y, 0.11 * edge, '#f1e3c4');
/**
 * Eighths of the long side without the fourth, where the side pockets are, and quarters of the
 * short side. That makes 12 + 6 = 18 sights.
 */
const sights = [
  ...[1, 2, 3, 5, 6, 7].flatMap((i) =>
    [0.45 * edge, W - 0.45 * edge].map((x) => sight(x, edge + (clothH * i) / 8)),
  ),
  ...[1, 2, 3].flatMap((j) => [0.45 * edge, H - 0.45 * edge].map((y) => sight(edge + (clothW * j) / 4, y))),
].join('');

/**
 * `place` counts x from the bottom of the picture, so a quarter of the length puts this line in
 * the lower part, and the spot at three quarters lies in the upper part.
 */
const [, headY] = place(0.25 * TABLE_W, 0);
const [spotX, spotY] = place(0.75 * TABLE_W, TABLE_H / 2);

/**
 * The order is the stacking: wood, gold edge, dark bed, felt and its markings, then the shadow,
 * which must come before the cushions that throw it. Pockets follow the cushions and cover what
 * reaches into their mouths.
 */
const table = svg(
  W,
  H,
  defs +
    inset(1, 44, 'url(#rail)') +
    inset(1, 44, '#fff', 'filter="url(#wood)"') +
    inset(2.5, 43, 'none', 'stroke="#FFC0A0" stroke-opacity=".4" stroke-width="3"') +
    inset(edge * 0.62, 20, 'none', 'stroke="#000" stroke-opacity=".45" stroke-width="5"') +
    inset(edge * 0.6, 21, 'none', 'stroke="url(#gold)" stroke-width="2.6"') +
    inset(edge * 0.64, 18, '#04261F') +
    rect(left, top, clothW, clothH, 4, 'url(#felt)') +
    rect(left, top, clothW, clothH, 4, '#fff', 'filter="url(#cloth)"') +
    `<path d="M${n(left)} ${n(headY)}H${n(right)}" stroke="#fff" stroke-opacity=".18" stroke-width="3" stroke-dasharray="14"/>` +
    disc(spotX, spotY, 5.7, '#fff', 'opacity=".35"') +
    // The cushions throw their shadow on the cloth.
    `<g clip-path="inset(0)"><rect x="${n(left - 4)}" y="${n(top - 4)}" width="${n(clothW + 8)}" height="${n(clothH + 8)}" fill="none" stroke="#00150F" stroke-opacity=".75" stroke-width="15" filter="url(#soft)"/></g>` +
    cushions +
    pockets +
    sights,
);

/**
 * x runs to the right and y downwards, both from -1 to 1. Colours go from 0 to 255, alpha from 0
 * to 1, and the colour is not yet multiplied by its alpha.
 */
type Shade = (x: number, y: number, z: number) => [r: number, g: number, b: number, a: number];

/** Paints half a sphere point by point: `shade` gets its normal, z towards the viewer. */
function sphere(size: number, frames: number, shade: (frame: number) => Shade) {
  // The frames stand side by side in one strip: 24 frames of 48 make it 1152 pixels wide.
  const width = size * frames;
  const pixels = Buffer.alloc(width * size * 4);
  // Each pixel is tested at 4 × 4 points, which smooths the edge of the ball.
  const samples = 4;
  for (let frame = 0; frame < frames; frame++) {
    const colorAt = shade(frame);
    for (let py = 0; py < size; py++)
      for (let px = 0; px < size; px++) {
        const sum = [0, 0, 0, 0];
        for (let s = 0; s < samples * samples; s++) {
          // The middle of a sample, brought to the range -1 to 1. The first one in a picture of 48
          // lies at 0.125 / 48 × 2 - 1, about -0.995.
          const x = ((px + ((s % samples) + 0.5) / samples) / size) * 2 - 1;
          const y = ((py + (Math.floor(s / samples) + 0.5) / samples) / size) * 2 - 1;
          const rest = 1 - x * x - y * y;
          // Such a sample lies outside the ball. It adds nothing but still counts in the division
          // by 16, so pixels on the edge become partly transparent.
          if (rest < 0) continue;
          const [r, g, b, a] = colorAt(x, y, Math.sqrt(rest));
          // Colours are weighted by their alpha, so a transparent sample does not darken its
          // neighbours.
          for (const [i, value] of [r * a, g * a, b * a, a].entries()) sum[i]! += value;
        }
        const alpha = sum[3]!;
        // Four bytes for each pixel. With size 48, frame 2, px 5 and py 1 this is (1152 + 96 + 5)
        // × 4 = 5012.
        const at = (py * width + frame * size + px) * 4;
        // Dividing by the summed alpha undoes the weighting. Without the check an empty pixel
        // would divide zero by zero.
        for (let i = 0; i < 3; i++) pixels[at + i] = alpha ? Math.round(sum[i]! / alpha) : 0;
        pixels[at + 3] = Math.round((255 * alpha) / (samples * samples));
      }
  }
  return sharp(pixels, { raw: { width, height: size, channels: 4 } });
}

/**
 * A smooth step from 0 to 1 that is flat at both ends. With `low` above `high` it falls instead,
 * as `bounce` uses it for z; the two must differ, or it divides by zero.
 */
const ramp = (low: number, high: number, x: number) => {
  const t = Math.min(1, Math.max(0, (x - low) / (high - low)));
  return t * t * (3 - 2 * t);
};

/** What the lamp does to any ball, over its colour: shade below, a bright window above, a rim of green from the cloth. */
const light: Shade = (x, y, z) => {
  // The lamp stands at the top left, in front of the ball. Its direction is slightly longer than
  // 1, so `lit` can pass 1; the limit in the next step keeps a negative number from being raised
  // to 1.5, which gives NaN.
  const lit = Math.max(0, -0.42 * x - 0.5 * y + 0.76 * z);
  const dark = 0.72 * Math.max(0, 1 - lit) ** 1.5;
  // Measured against a direction about halfway between lamp and viewer, where a polished ball
  // mirrors the lamp.
  const half = Math.max(0, -0.24 * x - 0.29 * y + 0.927 * z);
  // The narrow ramp gives the window its crisp edge, and the ninth power adds a wide faint gloss
  // around it.
  const shine = Math.min(1, 0.95 * ramp(0.972, 0.988, half) + 0.3 * half ** 9 * lit);
  // Strongest at the lower right and near the rim, where z is small.
  const bounce = 0.26 * ramp(0.55, 0.95, 0.5 * x + 0.6 * y) * ramp(0.75, 0.2, z);
  // Shade counts only as far as shine and bounce leave room. It adds to the alpha but not to the
  // colours, so it works as black.
  const a = shine + bounce + dark * (1 - shine) * (1 - bounce);
  return a === 0
    ? [0, 0, 0, 0]
    : [
        (255 * shine + 80 * bounce) / a,
        (255 * shine + 255 * bounce) / a,
        (250 * shine + 190 * bounce) / a,
        Math.min(1, a),
      ];
};

/** The pictures of a striped ball: the first shows its band from the front, the last from the side. */
const STRIPE_FRAMES = 24;
const BAND = 0.54;
const white = (frame: number): Shade => {
  // Dividing by one less than the number of frames makes the last frame reach the full quarter
  // turn.
  const tilt = ((frame / (STRIPE_FRAMES - 1)) * Math.PI) / 2;
  // The axis through the two white caps. At frame 0 it points at the viewer, so a cap fills the
  // middle and the band is a ring at the rim; at frame 23 it lies level and the band stands
  // upright across the ball.
  const [bx, bz] = [Math.sin(tilt), Math.cos(tilt)];
  // The band itself stays transparent, so whatever colour lies beneath shows through it.
  return (x, _, z) => (Math.abs(x * bx + z * bz) > BAND ? [250, 247, 238, 1] : [0, 0, 0, 0]);
};

/** A white disc with a number in it, for each ball. */
const numbers = (size: number) =>
  svg(
    size * 15,
    size,
    times(15, (i) => {
      // Cell 0 holds number 1. Numbers from 10 on get smaller letters, squeezed to 0.68 of the
      // cell so that they fit the disc.
      const [cx, text] = [size * (i + 0.5), String(i + 1)];
      return (
        disc(cx, size / 2, size * 0.49, '#FFFDF4') +
        `<text x="${n(cx)}" y="${n(size * 0.74)}" font-family="DejaVu Sans" font-weight="bold" font-size="${n(size * (text.length > 1 ? 0.6 : 0.72))}" text-anchor="middle" fill="#14101C" ${text.length > 1 ? `textLength="${n(size * 0.68)}" lengthAdjust="spacingAndGlyphs"` : ''}>${text}</text>`
      );
    }).join(''),
  );

const net = (() => {
  const [c, r] = [64, 60];
  const cords = times(11, (i) => {
    // Eleven cords from -60 to 60 in steps of 12, measured from the middle.
    const o = ((i - 5) * r) / 5;
    // The ends rise by 6 and the control point drops by 16.8, so the middle of a cord hangs 5.4
    // below its own line.
    const [sag, bow] = [0.1 * r, 0.28 * r];
    return (
      `M${n(c - r)} ${n(c + o - sag)}Q${n(c)} ${n(c + o + bow)} ${n(c + r)} ${n(c + o - sag)}` +
      `M${n(c + o - sag)} ${n(c - r)}Q${n(c + o + bow)} ${n(c)} ${n(c + o - sag)} ${n(c + r)}`
    );
  }).join('');
  return svg(
    128,
    128,
    `<defs><clipPath id="c"><circle cx="64" cy="64" r="60"/></clipPath>${radial('d', ['#000/0', '#000/0.1@0.5', '#000/0.6'], [0.5, 0.5, 0.5])}</defs>
<g clip-path="url(#c)"><path d="${cords}" fill="none" stroke="#D6B46E" stroke-opacity=".42" stroke-width="3"/>${disc(64, 64, 60, 'url(#d)')}</g>`,
  );
})();

const ray = (angle: number) => {
  // The dot's outer edge reaches 56 + 5 = 61 from the middle, inside the picture's half width of
  // 64.
  const [x, y] = [64 + 56 * Math.cos(angle), 64 + 56 * Math.sin(angle)];
  return disc(x, y, 5, '#FFF3C4');
};

/** Chalk flies where balls meet, dust out of the cushions. */
const puff = (color: string) =>
  svg(
    128,
    128,
    `<defs>${radial('p', [`${color}/0.75`, `${color}/0.4@0.5`, `${color}/0`])}</defs>${disc(64, 64, 48, 'url(#p)')}${disc(64, 64, 56, 'none', 'stroke="#fff" stroke-opacity=".75" stroke-width="4"')}`,
  );

/**
 * The keys become the file names in `pool`, so renaming one renames its picture.
 */
const small = {
  shadow: svg(
    96,
    96,
    `<defs>${radial('s', ['#000/0.62', '#000/0.4@0.55', '#000/0'])}</defs>${disc(48, 48, 48, 'url(#s)')}`,
  ),
  puff: puff('#FFF8E8'),
  puff_rail: puff('#D6B080'),
  sparks: svg(128, 128, [0.5, 2.3, 4.1].map(ray).join('')),
  glow: svg(
    128,
    128,
    `<defs>${radial('g', ['#FFECAA/0.9', '#FFECAA/0'])}</defs>${disc(64, 64, 64, 'url(#g)')}`,
  ),
  net,
};

export async function pool(): Promise<void> {
  const folder = join(__dirname, '../..', FOLDER);
  // The folder must exist before `toFile`, because sharp does not create it.
  mkdirSync(folder, { recursive: true });
  await save(`${FOLDER}/table.webp`, table, { quality: 86 });
  await save(`${FOLDER}/numbers.webp`, numbers(48), { quality: 90 });
  for (const [name, source] of Object.entries(small))
    await save(`${FOLDER}/${name}.webp`, source, { quality: 88 });
  const lossless = { lossless: true, effort: 6 };
  await sphere(96, 1, () => light)
    .webp(lossless)
    .toFile(join(folder, 'light.webp'));
  // `white` is passed itself and is called once for each frame, while the light has a single frame
  // and ignores its number.
  await sphere(48, STRIPE_FRAMES, white).webp(lossless).toFile(join(folder, 'stripe.webp'));
}
