/** Ludo: the board of rosewood, ivory and lacquer, its pawns and dice, and what lies on the squares. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { bytesOf, provide } from './assets/files';
import { glint, linear, n, radial, save, svg, times } from './draw';
import { at, circle, glow, line, path, rect } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';
import type { Part } from './studio/stage/stills';

/**
 * Builds the board as one SVG string while the module loads, from the grid constants and the
 * colour table, and leaves the rest to the exported function. That function saves the board, opens
 * the studio, and photographs pawns, dice and two items with it in turn. The helpers return SVG
 * fragments that are joined by plain concatenation, so the order of joining is the order of
 * painting. Fills refer to gradients by id, so a colour's name has to match the id under which its
 * gradient is defined.
 */
const FOLDER = 'assets/games/ludo';
const SPRITES = `${FOLDER}/sprites/icon`;

// The grid by which the game places its pawns.
const [LEFT, TOP, SIDE] = [33, 92, 688];
/**
 * Fifteen squares fill the side of 688, so one is about 45.87 units wide.
 */
const CELL = SIDE / 15;

/**
 * Three shades from light to dark. The names double as gradient ids, and a new entry gets its
 * gradients from the loop in fills.
 */
const lacquer = {
  green: ['#5BE07A', '#159A3E', '#07602A'],
  yellow: ['#FFE56B', '#F2A900', '#B46A00'],
  red: ['#FF7A72', '#DB1F34', '#8C0A26'],
  blue: ['#74BCFF', '#1C6FE0', '#0B3C9C'],
} as const;
type Color = keyof typeof lacquer;

/**
 * Gives the left edge of a column. Fractions work too: x(7.5) = 33 + 344 = 377 is the middle of
 * the grid.
 */
const x = (column: number) => LEFT + column * CELL;
const y = (row: number) => TOP + row * CELL;

/**
 * Makes two gradients per colour, for example red for the yard, its sockets and the centre, and
 * redCell for single squares of the track.
 */
const fills = (Object.keys(lacquer) as Color[])
  .map((color) => {
    const [light, plain, dark] = lacquer[color];
    return (
      linear(color, [light, plain, dark], [0, 0, 0.7, 1]) +
      linear(`${color}Cell`, [light, plain], [0, 0, 0, 1])
    );
  })
  .join('');

/**
 * In the wood filter the horizontal frequency is far lower than the vertical one, which stretches
 * the noise into long level grain. The matrix sets a fixed dark brown and an opacity of 1.5 times
 * red minus 0.42, so noise with red below 0.28 vanishes, and the last step clips the grain to the
 * shape. The blurs get 20% more room on each side, or their soft edges would be cut off.
 */
const defs = `<defs>
<filter id="wood" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.009 0.16" numOctaves="4" seed="7"/>
<feColorMatrix values="0 0 0 0 0.16  0 0 0 0 0.04  0 0 0 0 0.03  1.5 0 0 0 -0.42"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="9"/></filter>
<filter id="near" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="2.4"/></filter>
${fills}
${linear('frame', ['#A5522A', '#6E2A16', '#4A170F', '#7A3219'], [0, 0, 1, 1])}
${linear('gold', ['#FFF6CC', '#F5C04A', '#B5741B', '#FFE08A', '#C98A24'], [0, 0, 1, 1])}
${linear('ivory', ['#FFFEF7', '#F3E6CD'], [0, 0, 0, 1])}
${linear('plate', ['#FFFDF5', '#EBD9B8'], [0, 0, 1, 1])}
${radial('sun', ['#FFFBE0', '#FFD24A@0.45', '#E08A12'], [0.4, 0.35, 0.75])}
</defs>`;

/**
 * Walks round ten points that alternate between the full reach and 45% of it. The quarter turn
 * that is subtracted puts the first point straight above the centre, at cy - size.
 */
const star = (cx: number, cy: number, size: number) =>
  `M${times(10, (i) => {
    const turn = (i / 10) * Math.PI * 2 - Math.PI / 2;
    const reach = i % 2 ? size * 0.45 : size;
    return `${n(cx + Math.cos(turn) * reach)} ${n(cy + Math.sin(turn) * reach)}`;
  }).join('L')}z`;

/**
 * The inset of 1.2 on each side leaves a gap of 2.4 between neighbours, through which the brown
 * ground of the frame shows as a grid line.
 */
const square = (column: number, row: number, fill: string) =>
  rect(x(column) + 1.2, y(row) + 1.2, CELL - 2.4, CELL - 2.4, 5, fill) +
  `<rect x="${n(x(column) + 2.4)}" y="${n(y(row) + 2.4)}" width="${n(CELL - 4.8)}" height="${n(CELL - 4.8)}" rx="4" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="1.2"/>` +
  rect(x(column) + 3, y(row) + CELL - 6, CELL - 6, 3, 1.5, '#5A2A0A', 'opacity=".16"');

/**
 * Each function gives the five squares of a lane from the outer end inwards: red runs from 7,13 to
 * 7,9. The outermost square of the arm, such as 7,14, is not part of it.
 */
const homeColumns: [Color, (i: number) => [number, number]][] = [
  ['red', (i) => [7, 13 - i]],
  ['green', (i) => [1 + i, 7]],
  ['yellow', (i) => [7, 1 + i]],
  ['blue', (i) => [13 - i, 7]],
];
/**
 * Keyed by "column,row". The number turns an arrow that is drawn pointing right, so -90 makes it
 * point up.
 */
const starts: Record<string, [Color, number]> = {
  '6,13': ['red', -90],
  '1,6': ['green', 0],
  '8,1': ['yellow', 90],
  '13,8': ['blue', 180],
};
/**
 * These squares get a gold star. The mark is added after the checks for lanes and starts, so a
 * name listed there as well would show no star.
 */
const safe = ['2,8', '6,2', '12,6', '8,12'];

const track = times(15, (row) =>
  times(15, (column) => {
    // True if exactly one of column and row lies in the middle three. 7,3 belongs to the cross,
    // while 7,7 (both) is left to the centre and 2,2 (neither) to a yard.
    const isCross = (column > 5 && column < 9) !== (row > 5 && row < 9);
    if (!isCross) return '';
    // Searches the five squares of each lane for this one, and yields undefined for a square
    // outside them.
    const home = homeColumns.find(([, placeOf]) =>
      times(5, placeOf).some(([c, d]) => c === column && d === row),
    );
    const name = `${column},${row}`;
    const start = starts[name];
    const [cx, cy] = [x(column + 0.5), y(row + 0.5)];
    if (home) return square(column, row, `url(#${home[0]}Cell)`);
    if (start)
      return (
        square(column, row, `url(#${start[0]}Cell)`) +
        at(cx, cy, line('M-9 0H8M1 -7L8 0L1 7', '#fff', 4.4, 'opacity=".95"'), 1, start[1])
      );
    const mark = safe.includes(name)
      ? path(star(cx, cy + 1, 15.5), '#7A4A12', 'opacity=".3"') +
        path(star(cx, cy, 15.5), 'url(#gold)', 'stroke="#8A5514" stroke-width="1"')
      : '';
    return square(column, row, 'url(#ivory)') + mark;
  }).join(''),
).join('');

/**
 * Draws a base of six by six squares whose top left square is the given one. Shadows come before
 * the shapes that cast them, and the sockets come last, on top of the plate.
 */
function yard(color: Color, column: number, row: number): string {
  const [left, top, side] = [x(column) + 3, y(row) + 3, CELL * 6 - 6];
  // 2.1 and 3.9 lie evenly around 3, the middle of the yard. They are 1.8 squares or 82.6 units
  // apart, which leaves about 22 units between two sockets of radius 30.
  const sockets = [2.1, 3.9]
    .flatMap((down) => [2.1, 3.9].map((across) => [x(column + across), y(row + down)] as const))
    .map(
      ([cx, cy]) =>
        circle(cx, cy + 2, 31, '#3A1A08', 0.35) +
        circle(cx, cy, 30, 'url(#gold)') +
        circle(cx, cy, 25.5, `url(#${color})`) +
        circle(cx, cy + 3, 22, '#000', 0.16) +
        `<path d="M${n(cx - 20)} ${n(cy + 9)}A22 22 0 0 0 ${n(cx + 20)} ${n(cy + 9)}" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="2" stroke-linecap="round"/>`,
    )
    .join('');
  // Distance from the yard's edge to the gold rim. The ivory plate starts 4 units further in, so
  // the rim stays visible all round.
  const inset = 41;
  return (
    rect(left, top, side, side, 20, `url(#${color})`) +
    `<rect x="${n(left + 2)}" y="${n(top + 2)}" width="${n(side - 4)}" height="${n(side - 4)}" rx="18" fill="none" stroke="#fff" stroke-opacity=".42" stroke-width="2.4"/>` +
    path(
      `M${n(left + 10)} ${n(top + 64)}Q${n(left + 14)} ${n(top + 12)} ${n(left + 70)} ${n(top + 9)}H${n(left + side - 28)}Q${n(left + 80)} ${n(top + 20)} ${n(left + 10)} ${n(top + 64)}z`,
      '#fff',
      'opacity=".2"',
    ) +
    rect(
      left + inset,
      top + inset + 5,
      side - inset * 2,
      side - inset * 2,
      30,
      '#000',
      'opacity=".4" filter="url(#near)"',
    ) +
    rect(left + inset, top + inset, side - inset * 2, side - inset * 2, 30, 'url(#gold)') +
    rect(left + inset + 4, top + inset + 4, side - inset * 2 - 8, side - inset * 2 - 8, 27, 'url(#plate)') +
    sockets
  );
}

/**
 * Fills the three by three squares that the track leaves empty. The four triangles meet in the
 * middle, and each one lies at the inner end of the lane of its colour.
 */
const centre = (() => {
  const [a, b, m] = [x(6), x(9), x(7.5)];
  const [c, d, k] = [y(6), y(9), y(7.5)];
  const triangle = (points: string, color: Color) =>
    path(points, `url(#${color})`, 'stroke="url(#gold)" stroke-width="3" stroke-linejoin="round"');
  return (
    triangle(`M${a} ${c}L${m} ${k}L${a} ${d}z`, 'green') +
    triangle(`M${a} ${c}L${m} ${k}L${b} ${c}z`, 'yellow') +
    triangle(`M${b} ${c}L${m} ${k}L${b} ${d}z`, 'blue') +
    triangle(`M${a} ${d}L${m} ${k}L${b} ${d}z`, 'red') +
    glow(m, k, 62, '#FFF0A8', 0.85) +
    circle(m, k + 3, 29, '#3A1606', 0.4) +
    circle(m, k, 28, 'url(#gold)') +
    circle(m, k, 23, '#5A0F46') +
    path(star(m, k, 21), 'url(#sun)', 'stroke="#FFF6CC" stroke-width="1.4" stroke-linejoin="round"') +
    glint(m - 7, k - 8, 9)
  );
})();

/** Frame, inlay and a rosette of gold in every corner. */
const frame =
  rect(10, 74, 734, 738, 34, '#000', 'opacity=".5" filter="url(#soft)"') +
  rect(4, 62, 742, 744, 34, 'url(#frame)') +
  rect(4, 62, 742, 744, 34, '#fff', 'filter="url(#wood)"') +
  `<rect x="6" y="64" width="738" height="740" rx="32" fill="none" stroke="#FFC98A" stroke-opacity=".5" stroke-width="2.5"/>` +
  `<rect x="17" y="75" width="716" height="718" rx="24" fill="none" stroke="url(#gold)" stroke-width="3"/>` +
  rect(LEFT - 6, TOP - 6, SIDE + 12, SIDE + 12, 14, 'url(#gold)') +
  rect(LEFT - 2, TOP - 2, SIDE + 4, SIDE + 4, 11, '#8A6234') +
  [
    [17, 75],
    [733, 75],
    [17, 793],
    [733, 793],
  ]
    .map(([cx, cy]) => {
      // Moves each rosette 9 units inwards from its corner, judged by the middle of the picture:
      // 17,75 becomes 26,84 and 733,793 becomes 724,784.
      const [dx, dy] = [cx! < 375 ? 9 : -9, cy! < 450 ? 9 : -9];
      return (
        circle(cx! + dx, cy! + dy + 1.5, 9, '#2A0A06', 0.5) +
        circle(cx! + dx, cy! + dy, 8.5, 'url(#gold)') +
        circle(cx! + dx, cy! + dy, 4.4, '#C2183A') +
        circle(cx! + dx - 1.4, cy! + dy - 1.6, 1.4, '#fff')
      );
    })
    .join('');

/**
 * The frame has to come first, because its solid rectangles would cover the squares. The yards
 * start at column or row 0 or 9, on either side of the arms.
 */
const board = svg(
  750,
  900,
  defs +
    frame +
    track +
    yard('green', 0, 0) +
    yard('yellow', 9, 0) +
    yard('red', 0, 9) +
    yard('blue', 9, 9) +
    centre,
);

const photo = async (studio: Studio, part: Part | Part[], size: number) =>
  bytesOf(await studio.call('stills', 'photograph', part, size));

/**
 * Reduces the picture to a palette of 256 colours, with dithering to soften the steps in
 * gradients. The file path is taken from two folders above this script.
 */
const png = (picture: Buffer, file: string) =>
  sharp(picture)
    .png({ palette: true, colours: 256, effort: 10, compressionLevel: 9, dither: 0.7 })
    .toFile(join(__dirname, '../..', file));

/** In the order of the pawn model's colours. */
const pawns = [
  ['chess_3', 'chess_r_l'],
  ['chess_2', 'chess_g_l'],
  ['chess_4', 'chess_y_l'],
  ['chess', 'chess_b_l'],
] as const;

/**
 * A flat ellipse low and slightly right of the middle. At 160 it is centred on 89.6,134.4 and ends
 * at 147.2 on the right, so it fits the picture.
 */
const SHADOW = (size: number) =>
  svg(
    size,
    size,
    `${radial('s', ['#000/0.62', '#000/0.4@0.5', '#000/0'], [0.5, 0.5, 0.5])}<ellipse cx="${size * 0.56}" cy="${size * 0.84}" rx="${size * 0.36}" ry="${size * 0.14}" fill="url(#s)"/>`,
  );

async function drawPawns(studio: Studio): Promise<void> {
  // The position in the list is the variant passed to the model, so reordering the list would give
  // the files other colours.
  for (const [variant, [small, large]] of pawns.entries()) {
    const pose = { model: 'pawn', variant, pitch: 0.3 };
    const size = 160;
    const pawn = await photo(studio, { ...pose, zoom: 1.08 }, size);
    // The shadow is the base and the pawn goes over it. Both have the same size, so they line up
    // without an offset.
    const onBoard = await sharp(Buffer.from(SHADOW(size)))
      .composite([{ input: pawn }])
      .png()
      .toBuffer();
    await png(onBoard, `${FOLDER}/${small}.png`);
    // The large picture has no shadow, and its own pitch replaces the one from the shared pose.
    await png(await photo(studio, { ...pose, pitch: 0.2, yaw: 0.3 }, 240), `${SPRITES}/${large}.png`);
  }
}

/** The number of pictures in which the die tumbles once around two axes. */
const TUMBLE = 16;

async function drawDice(studio: Studio): Promise<void> {
  const model = 'ludo-die';
  for (let value = 1; value <= 6; value++)
    await png(
      await photo(studio, { model, variant: value, pitch: 0.3, yaw: -0.22, zoom: 0.98 }, 192),
      `${SPRITES}/dice_${value}.png`,
    );
  const pictures: Buffer[] = [];
  for (let i = 0; i < TUMBLE; i++) {
    // Stops one step short of a full turn, at 15/16, because a full turn would repeat the first
    // picture and make the loop stutter. The sine brings the roll back to zero at the same point.
    const turn = (i / TUMBLE) * Math.PI * 2;
    pictures.push(
      await photo(
        studio,
        { model, variant: 5, pitch: turn, yaw: turn, roll: 0.5 * Math.sin(turn), zoom: 0.94 },
        160,
      ),
    );
  }
  // Puts the pictures side by side on a transparent strip of 2560 by 160, with picture i at i *
  // 160. Whatever plays the strip depends on this order and width.
  await sharp({ create: { width: 160 * TUMBLE, height: 160, channels: 4, background: '#0000' } })
    .composite(pictures.map((input, i) => ({ input, left: i * 160, top: 0 })))
    .webp({ quality: 78, effort: 6 })
    .toFile(join(__dirname, '../..', SPRITES, 'dice_roll.webp'));
  const six = await photo(studio, { model, variant: 6, pitch: 0.3, yaw: -0.22, zoom: 0.8 }, 192);
  // Each arc is drawn twice, dark at 22 and light at 13, which leaves a dark border of 4.5 on both
  // sides.
  const arrows = svg(
    192,
    192,
    `<g fill="none" stroke="#0B6B34" stroke-width="22" stroke-linecap="round"><path d="M30 96A66 66 0 0 1 146 52M162 96A66 66 0 0 1 46 140"/></g><g fill="none" stroke="#7DF5A6" stroke-width="13" stroke-linecap="round"><path d="M30 96A66 66 0 0 1 146 52M162 96A66 66 0 0 1 46 140"/></g><path d="M128 26L166 60L118 74zM64 166L26 132L74 118z" fill="#7DF5A6" stroke="#0B6B34" stroke-width="5" stroke-linejoin="round"/>`,
  );
  // 112 with an offset of 40 on each side fills the 192 of the arrows, so the die sits in the
  // middle.
  const small = await sharp(six).resize(112, 112).toBuffer();
  await png(
    await sharp(Buffer.from(arrows))
      .composite([{ input: small, left: 40, top: 40 }])
      .png()
      .toBuffer(),
    `${SPRITES}/dice_go.png`,
  );
}

export async function ludo(): Promise<void> {
  // Sharp does not create folders when it writes a file, so they must exist first. The recursive
  // option also makes the parent folder, where the board and the small pawns go.
  mkdirSync(join(__dirname, '../..', SPRITES), { recursive: true });
  await save(`${FOLDER}/board.png`, board, { width: 1125, colors: 256 });
  const studio = await openStudio();
  try {
    await drawPawns(studio);
    await drawDice(studio);
    // The rocket must point to the upper right, because the board rotates it from there.
    const items: [string, Part][] = [
      ['rocket', { model: 'rocket', roll: -0.78, pitch: 0.1, yaw: 0.4 }],
      ['protect_chess', { model: 'shield', pitch: 0.1, yaw: -0.2 }],
    ];
    // Unlike SPRITES, the path given to provide has no leading "assets/". The photograph is taken
    // inside the callback, which receives the file to write.
    for (const [name, part] of items)
      await provide(`games/ludo/sprites/icon/${name}.webp`, async (file) =>
        sharp(await photo(studio, part, 160))
          .webp({ quality: 86, effort: 6 })
          .toFile(file),
      );
  } finally {
    // Runs after a failed drawing too, so the studio does not stay open.
    await studio.close();
  }
}
