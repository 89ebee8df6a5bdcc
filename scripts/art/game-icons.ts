/** The icons of the games that rooms offer, each drawn around 0 in a square of 200; and the card of the Super Rocket. */
import { join } from 'node:path';
import sharp from 'sharp';
import { glint, n, save, svg, times } from './draw';
import { coin, emblems, gem, rays } from './emblems';
import { at, circle, ellipse, glow, heart, line, path, rect, shaded } from './scenery';

/**
 * Each of these lists goes from light over middle to dark, the order in which the drawings hand
 * their tones to `shaded`.
 */
const GOLD = ['#FFF1B8', '#FFC933', '#E88A1A'];
const RED = ['#FF8A8A', '#E0263C', '#9C1030'];
const GREEN = ['#8DF0A8', '#1FA855', '#0C6B36'];
const BLUE = ['#9AD4FF', '#2A7BEA', '#143E9C'];
const YELLOW = ['#FFF0A0', '#FFC21F', '#D98200'];

/**
 * Its lowest point is 86 + 9 = 95, just inside the edge at 100. It has to come before the object
 * that stands on it, because SVG paints later shapes over earlier ones.
 */
const shadow = ellipse(0, 86, 68, 9, '#000', 'opacity=".28"');
/**
 * `y` is the baseline and not the middle of the letters, so callers pass a value somewhat below
 * the centre they want. The word goes into the markup as it is and must not contain < or &.
 */
const text = (word: string, x: number, y: number, size: number, fill: string, more = '') =>
  `<text x="${x}" y="${y}" font-family="Baloo 2, Nunito, Arial, sans-serif" font-weight="900" font-size="${size}" text-anchor="middle" fill="${fill}" ${more}>${word}</text>`;

/**
 * Positions in steps from the middle of the face, which `die` multiplies by 17. A value without an
 * entry here makes `die` throw.
 */
const pips: Record<number, [number, number][]> = {
  5: [
    [-1, -1],
    [1, -1],
    [0, 0],
    [-1, 1],
    [1, 1],
  ],
  2: [
    [-1, -1],
    [1, 1],
  ],
};

/**
 * The body reaches from -36 to 32, so its middle is at y -2, and the pips are shifted by the same
 * 2. The pip [-1, -1] lands at (-17, -19).
 */
const die = (value: number) =>
  rect(-34, -30, 68, 68, 16, '#000', 'opacity=".25"') +
  shaded(['#FFFFFF', '#F3E9FF', '#C7B4E8'], (f) => rect(-34, -36, 68, 68, 16, f)) +
  rect(-28, -32, 56, 20, 10, '#fff', 'opacity=".7"') +
  pips[value]!.map(([x, y]) => circle(x * 17, y * 17 - 2, 7.5, '#D81E48')).join('');

/**
 * The head comes after the body and reaches down to y -8, which hides the flat top of the neck at
 * -14.
 */
const pawn = (colors: string[]) =>
  ellipse(0, 40, 30, 9, '#000', 'opacity=".3"') +
  shaded(colors, (f) => path('M-28 38Q-28 24 -16 18Q-6 2 -9 -14H9Q6 2 16 18Q28 24 28 38Q0 48 -28 38z', f)) +
  shaded(colors, (f) => circle(0, -28, 20, f), [0.2, 0, 0.8, 1]) +
  ellipse(-7, -36, 6, 4, '#fff', 'opacity=".8"');

/**
 * Only the board is tilted by -8. Pawn and die are placed outside that group, so each keeps its
 * own angle, and they come later to lie on top.
 */
const ludo =
  shadow +
  at(
    0,
    12,
    shaded(['#FFFDF5', '#E9DCF7'], (f) => rect(-72, -72, 144, 144, 22, f)) +
      [RED, GREEN, BLUE, YELLOW]
        .map((colors, i) => {
          // Gives the corners (-66, -66), (8, -66), (-66, 8) and (8, 8). With fields of 58 this
          // leaves a cross 16 wide between them and a margin of 6 to the edge of the board.
          const [x, y] = [i % 2 ? 8 : -66, i < 2 ? -66 : 8];
          // 29 is half of 58, which centres the white disc in its field.
          return shaded(colors, (f) => rect(x, y, 58, 58, 14, f)) + circle(x + 29, y + 29, 17, '#fff', 0.92);
        })
        .join('') +
      glint(0, 0, 14, '#FFC933'),
    1,
    -8,
  ) +
  at(-34, -28, pawn(RED), 0.98) +
  at(40, 30, die(5), 0.92, 12);

/**
 * The highlight is rotated around its own centre, so the numbers in its `transform` must change
 * together with its position.
 */
const ball = (colors: string[], word: string) =>
  shaded(colors, (f) => circle(0, 0, 46, f), [0.2, 0, 0.8, 1]) +
  circle(0, -2, 19, '#fff') +
  text(word, 0, 8, 28, '#1B1230') +
  ellipse(-17, -27, 13, 7, '#fff', 'opacity=".75" transform="rotate(-30 -17 -27)"');

/**
 * Upright, the tip of the cue at y -118 would be outside the square; turned by 42 degrees it ends
 * near (79, -88). The cue is drawn before the balls so that they cover it, and the large ball
 * comes last to overlap the two small ones.
 */
const pool =
  shadow +
  at(
    0,
    0,
    shaded(['#F7DDA8', '#B8752C', '#6E3B12'], (f) => path('M-6 -112H6L11 96H-11z', f), [0, 0, 1, 0]) +
      rect(-6, -118, 12, 12, 4, '#7FC8FF'),
    1,
    42,
  ) +
  at(-38, 34, ball(YELLOW, '1'), 0.78) +
  at(42, 36, ball(RED, '3'), 0.78) +
  at(2, -10, ball(['#6E6590', '#1E1833', '#08050F'], '8'), 1.24);

/**
 * The playing field runs from y -66 to 68, so its middle is at y 1. Pockets, ring and pieces all
 * carry that extra 1 and have to move together.
 */
const carrom =
  shadow +
  shaded(['#A8622A', '#5E2C0E'], (f) => rect(-86, -82, 172, 166, 24, f)) +
  shaded(['#FFE6B0', '#F0BF74'], (f) => rect(-70, -66, 140, 134, 10, f)) +
  [-1, 1].map((x) => [-1, 1].map((y) => circle(x * 57, y * 54 + 1, 13, '#2A1206')).join('')).join('') +
  `<circle cx="0" cy="1" r="36" fill="none" stroke="#C2183A" stroke-width="3"/>` +
  line('M-40 -44H40M-40 46H40M-48 -36V38M48 -36V38', '#8A4A1A', 2.5) +
  times(6, (i) => {
    // Six pieces stand 60 degrees apart, the first one to the right of the middle.
    const turn = (i / 6) * Math.PI * 2;
    // 23 is a little less than two radii of 12, so the ring sits tight around the red piece. For i
    // = 1 the position is about (11.5, 20.9).
    const [x, y] = [n(Math.cos(turn) * 23), n(Math.sin(turn) * 23 + 1)];
    // Light and dark alternate all the way round only because the number of pieces is even.
    const colors = i % 2 ? ['#FFFFFF', '#E8D8BC', '#B89A6A'] : ['#6A5A72', '#2A2036', '#0E0816'];
    return circle(x, y + 3, 12, '#000', 0.25) + shaded(colors, (f) => circle(x, y, 12, f));
  }).join('') +
  shaded(['#FF9AB0', '#E0264E'], (f) => circle(0, 1, 12, f)) +
  at(
    44,
    56,
    circle(0, 5, 24, '#000', 0.3) +
      shaded(['#FFFFFF', '#BFE4FF', '#4A9BE0'], (f) => circle(0, 0, 24, f)) +
      circle(0, 0, 13, '#fff', 0.55) +
      glint(0, 0, 10, '#2A7BEA'),
  );

/**
 * The frame is centred on 0, so a card turns around its own middle, and `face` must be drawn
 * around 0 too. The coloured area is 6 smaller on each side, which leaves the white border.
 */
const card = (colors: string[], face: string) =>
  rect(-37, -52, 78, 112, 13, '#000', 'opacity=".25"') +
  rect(-39, -56, 78, 112, 13, '#fff') +
  shaded(colors, (f) => rect(-33, -50, 66, 100, 9, f)) +
  face;

/**
 * Moving the baseline down by 0.35 of the size centres the digits at any size: 46 gives 16.1 and
 * 34 gives 11.9.
 */
const numbered = (word: string, size: number) =>
  circle(0, 0, 27, '#fff', 0.22) + text(word, 0, size * 0.35, size, '#fff');

/**
 * The middle card comes last and covers the inner edges of the other two. Its flower is one petal
 * pointing up, repeated at 0, 90, 180 and 270 degrees around 0, with the glint over the gap in the
 * centre.
 */
const viru =
  shadow +
  at(-46, 10, card(BLUE, numbered('7', 46)), 0.98, -24) +
  at(46, 10, card(GREEN, numbered('+2', 34)), 0.98, 24) +
  at(
    0,
    -6,
    card(
      ['#3A2A5C', '#120A24'],
      ['#FF4F6D', '#FFC21F', '#2BC46C', '#3D8BFF']
        .map(
          (color, i) =>
            `<g transform="rotate(${i * 90})">${path('M0 -6C-22 -14 -16 -40 0 -46C16 -40 22 -14 0 -6z', color)}</g>`,
        )
        .join('') + glint(0, 0, 13, '#fff'),
    ),
    1.14,
  );

const spade = path(
  'M0 -30C10 -12 34 -2 30 16C27 30 10 30 4 20Q5 32 14 38H-14Q-5 32 -4 20C-10 30 -27 30 -30 16C-34 -2 -10 -12 0 -30z',
  '#241638',
);
const diamond = path('M0 -34L25 0L0 34L-25 0z', '#E0263C');
/**
 * `color` is used for the letter only. The suit arrives as finished markup with its own fill, so
 * the caller has to pass two that match. The suit sits 8 lower to make room for the letter in the
 * corner.
 */
const ace = (suit: string, color: string) =>
  rect(-37, -52, 78, 112, 13, '#000', 'opacity=".25"') +
  shaded(['#FFFFFF', '#EDE3FA'], (f) => rect(-39, -56, 78, 112, 13, f)) +
  at(0, 8, suit, 0.86) +
  text('A', -24, -28, 27, color);

/**
 * The heart is scaled twice, by 1.05 here and by 0.86 inside `ace`, which makes about 0.9.
 */
const teenPatti =
  shadow +
  at(-44, 4, ace(diamond, '#E0263C'), 0.98, -22) +
  at(44, 4, ace(at(0, 2, heart('#E0263C'), 1.05), '#E0263C'), 0.98, 22) +
  at(0, -12, ace(spade, '#241638'), 1.1) +
  at(-44, 66, coin(0, 0, 0.95)) +
  at(46, 64, coin(0, 0, 1.1));

/**
 * Painted from back to front: coat, shirt, tie, face, hat, glasses. The handle of the magnifier
 * comes before its ring and starts about 24 from the centre, under the ring's band from 23 to 31,
 * so no gap shows.
 */
const spy =
  shadow +
  shaded(['#5A4A86', '#241640'], (f) => path('M-76 88C-74 44 -44 30 0 30S74 44 76 88z', f)) +
  path('M-18 32L0 62L18 32z', '#F3E9FF') +
  path('M-7 44L0 52L7 44L4 84H-4z', '#E0263C') +
  shaded(['#FFD9B0', '#E8A36A'], (f) => path('M-42 -26H42V2C42 30 22 46 0 46S-42 30 -42 2z', f)) +
  shaded(
    ['#6A5A9C', '#2A1A4C'],
    (f) =>
      path('M-52 -28C-50 -74 -32 -92 -12 -84Q0 -78 12 -84C32 -92 50 -74 52 -28z', f) +
      ellipse(0, -28, 86, 17, f),
  ) +
  path('M-52 -42Q0 -26 52 -42L52 -30Q0 -14 -52 -30z', '#E0263C') +
  rect(-40, -8, 34, 22, 10, '#150C28') +
  rect(6, -8, 34, 22, 10, '#150C28') +
  line('M-6 0H6', '#150C28', 5) +
  line('M-32 -2L-24 -2M14 -2L22 -2', '#8FE0FF', 4) +
  line('M-12 28Q2 34 14 24', '#9C4A2A', 4) +
  at(
    54,
    46,
    line('M16 18L36 40', '#C98A1A', 13) +
      `<circle r="27" fill="#BDEBFF" fill-opacity=".75" stroke="#FFC933" stroke-width="8"/>` +
      line('M-12 -8Q-6 -16 4 -16', '#fff', 5),
  );

/**
 * The wood and the lead of the pencil are two triangles that share the point (0, 62). If one
 * moves, the other has to follow.
 */
const draw =
  shadow +
  at(
    -6,
    6,
    rect(-70, -60, 146, 126, 14, '#000', 'opacity=".22"') +
      shaded(['#FFFFFF', '#EFE6FB'], (f) => rect(-72, -66, 146, 126, 14, f)) +
      line('M-54 34Q-34 -16 -10 8T34 -6', '#8B3DF0', 9) +
      circle(-34, -34, 15, '#FFC21F') +
      line('M-34 -60V-56M-34 -12V-8M-60 -34H-56M-12 -34H-8', '#FFC21F', 5) +
      at(26, 30, heart('#FF4F8A'), 0.62),
    1,
    -6,
  ) +
  at(
    44,
    -6,
    shaded(['#FFE07A', '#F59E0B'], (f) => rect(-14, -74, 28, 104, 2, f), [0, 0, 1, 0]) +
      rect(-4, -74, 8, 104, 0, '#FFF3C4') +
      rect(-14, -88, 28, 16, 2, '#D5DBE8') +
      rect(-14, -106, 28, 22, 8, '#FF6FA3') +
      path('M-14 30H14L0 62z', '#FFE0B8') +
      path('M-5 50H5L0 62z', '#3A2260'),
    0.92,
    34,
  );

/**
 * The gold line repeats the upper edge of the mask point by point, so both paths must be changed
 * together.
 */
const blindDate =
  glow(0, 0, 98, '#FF5F9E', 0.5) +
  shaded(['#FFB3CF', '#F0347A', '#A80F4E'], (f) => at(0, 8, heart(f), 2.35)) +
  ellipse(-40, -38, 15, 9, '#fff', 'opacity=".65" transform="rotate(-35 -40 -38)"') +
  shaded(['#4A2A7C', '#1E0E3C'], (f) =>
    path('M-66 -14Q-32 -34 0 -16Q32 -34 66 -14Q64 26 34 26Q10 26 0 8Q-10 26 -34 26Q-64 26 -66 -14z', f),
  ) +
  line('M-66 -14Q-32 -34 0 -16Q32 -34 66 -14', '#FFC933', 4) +
  ellipse(-32, 0, 14, 8, '#FFE6F2') +
  ellipse(32, 0, 14, 8, '#FFE6F2') +
  glint(62, -58, 17, '#fff');

/**
 * The number of colours also sets the number of slices in `wheel`, here eight.
 */
const SLICES = ['#E0263C', '#FFC21F', '#1FA855', '#8B3DF0', '#FF7A1F', '#2A7BEA', '#FF4F9E', '#12B5A6'];

/**
 * Everything is centred on (0, 4). The bulbs sit at 78.5, the middle of the gold band between 73
 * and 84, and there are eight of them however many slices the wheel has. `fruit` repeats when it
 * is shorter than `colors`, but must not be empty.
 */
const wheel = (colors: string[], fruit: string[]) =>
  shadow +
  shaded(GOLD, (f) => circle(0, 4, 84, f)) +
  circle(0, 4, 73, '#3A1460') +
  colors
    .map((color, i) => {
      // Subtracting a quarter turn starts the first slice at the top, and the slices follow
      // clockwise. With eight colours the first one runs from -90 to -45 degrees.
      const [a, b] = [i, i + 1].map((k) => (k / colors.length) * Math.PI * 2 - Math.PI / 2) as [
        number,
        number,
      ];
      // The fruit sits on the line that halves the slice: for the first of eight this is -67.5
      // degrees, about (18, -39).
      const middle = (a + b) / 2;
      // The flags `0 1` choose the short arc, drawn clockwise. This is right while no slice is
      // larger than half the wheel; with a single colour both ends would meet and the arc would
      // vanish.
      return (
        path(
          `M0 4L${n(70 * Math.cos(a))} ${n(4 + 70 * Math.sin(a))}A70 70 0 0 1 ${n(70 * Math.cos(b))} ${n(4 + 70 * Math.sin(b))}z`,
          color,
        ) + at(47 * Math.cos(middle), 4 + 47 * Math.sin(middle), fruit[i % fruit.length]!, 1)
      );
    })
    .join('') +
  times(8, (i) =>
    circle(
      78.5 * Math.cos((i * Math.PI) / 4 + 0.39),
      4 + 78.5 * Math.sin((i * Math.PI) / 4 + 0.39),
      4,
      i % 2 ? '#fff' : '#FF7A9C',
    ),
  ).join('') +
  shaded(GOLD, (f) => circle(0, 4, 22, f)) +
  glint(0, 4, 15, '#fff');

/**
 * The fruits are drawn small around 0, because the wheel places them in its slices at scale 1.
 */
const apple = circle(-4, 2, 8, '#FF5A5A') + circle(4, 2, 8, '#FF5A5A') + line('M0 -5L3 -12', '#5E2C0E', 3);
const orange = circle(0, 0, 10, '#FFB03A') + circle(-3, -3, 3, '#fff', 0.7);
const grapes = [
  [-6, -4],
  [6, -4],
  [0, -4],
  [-3, 4],
  [3, 4],
  [0, 10],
]
  .map(([x, y]) => circle(x!, y!, 5, '#D9B8FF'))
  .join('');
/**
 * The tip at y -64 reaches just past the upper edge of the slices at -66. It is kept out of
 * `wheel`, since one of the two wheels goes without it.
 */
const pointer = shaded(['#FFFFFF', '#FFC933'], (f) => path('M-15 -96H15L0 -64z', f));

const flame = (size: number) =>
  at(
    0,
    0,
    shaded(['#FFD24A', '#FF7A1F', '#D81E2E'], (f) =>
      path(
        'M4 -64C10 -34 44 -20 40 18C38 46 18 58 0 58S-40 44 -40 16C-40 -6 -24 -14 -22 -34C-12 -30 -8 -22 -6 -14C4 -28 6 -44 4 -64z',
        f,
      ),
    ) +
      shaded(['#FFFBE0', '#FFD24A'], (f) =>
        path('M2 -14C6 2 20 10 18 30C16 44 8 50 0 50S-18 42 -18 28C-18 14 -4 8 2 -14z', f),
      ),
    size,
  );

/**
 * The stalks come first, so the cherries hide their lower ends. Both cherries are made in one
 * callback and share its fill.
 */
const cherries =
  line('M-12 10Q-6 -26 18 -34Q16 -10 20 12', '#2E8B3A', 5) +
  shaded(GREEN, (f) => path('M18 -34Q40 -50 52 -32Q36 -20 18 -34z', f)) +
  shaded(RED, (f) => circle(-14, 20, 17, f) + circle(20, 22, 17, f), [0.2, 0, 0.8, 1]) +
  circle(-20, 13, 5, '#fff', 0.8) +
  circle(14, 15, 5, '#fff', 0.8);

/**
 * `color` may be a plain colour or the fill that `shaded` hands to its callback. The pale outline
 * keeps two overlapping sevens apart.
 */
const seven = (color = '#E0263C') =>
  path(
    'M-22 -32H24V-18Q4 6 2 36H-18Q-14 6 4 -14H-10V-6H-22z',
    color,
    'stroke="#FFF1B8" stroke-width="4" stroke-linejoin="round"',
  );

/**
 * The reels are 38 wide at -44, 0 and 44, which leaves gaps of 6. The scale of each symbol is
 * chosen to stay inside that width: the orange becomes 20 * 1.45 = 29 wide.
 */
const slot =
  shadow +
  shaded(['#FF8AB8', '#D81E6A', '#7A0E48'], (f) => rect(-82, -62, 164, 142, 24, f)) +
  shaded(GOLD, (f) => path('M-60 -62Q-56 -94 0 -94T60 -62z', f)) +
  times(5, (i) => circle(-40 + i * 20, -72, 5, i % 2 ? '#fff' : '#FF4F8A')).join('') +
  shaded(GOLD, (f) => rect(-72, -42, 144, 84, 14, f)) +
  [-44, 0, 44]
    .map((x) => shaded(['#CBBBE0', '#FFFFFF@0.5', '#CBBBE0'], (f) => rect(x - 19, -35, 38, 70, 8, f)))
    .join('') +
  at(-44, 0, cherries, 0.5) +
  at(0, 0, seven(), 0.62) +
  at(45, 2, `${orange}`, 1.45) +
  shaded(GOLD, (f) => rect(-32, 52, 64, 16, 8, f));

const sevens =
  rays(0, 0, 98, 14, '#FFC933', 0.35) +
  glow(0, 0, 94, '#FF7A1F', 0.6) +
  shadow +
  at(
    -34,
    2,
    shaded(RED, (f) => seven(f)),
    1.65,
    -8,
  ) +
  at(
    38,
    4,
    shaded(RED, (f) => seven(f)),
    1.65,
    6,
  ) +
  glint(-66, -58, 17, '#fff') +
  glint(74, 50, 13, '#FFF1B8') +
  at(4, 74, coin(0, 0, 0.8));

/**
 * The ribbon runs from the top of the lid at -46 to the bottom of the box at 80, and both loops of
 * the bow meet at (0, -46). A change in the height of the box affects all three.
 */
const mystery =
  glow(0, -10, 96, '#C084FC', 0.6) +
  shadow +
  shaded(['#A86BFF', '#5A1EC0'], (f) => rect(-64, -20, 128, 100, 12, f)) +
  shaded(['#C79BFF', '#7A34E0'], (f) => rect(-74, -46, 148, 34, 10, f)) +
  shaded(GOLD, (f) => rect(-13, -46, 26, 126, 0, f)) +
  shaded(GOLD, (f) =>
    path(
      'M0 -46C-20 -88 -62 -86 -56 -60C-52 -46 -22 -44 0 -46zM0 -46C20 -88 62 -86 56 -60C52 -46 22 -44 0 -46z',
      f,
    ),
  ) +
  circle(0, 30, 32, '#2A0E5C', 0.9) +
  text('?', 0, 49, 54, '#FFE07A') +
  glint(-70, -70, 14, '#fff') +
  glint(72, -76, 10, '#FFF1B8');

/**
 * The large gem follows the two at its sides to overlap them, and the small one comes after it to
 * lie in front.
 */
const gems =
  glow(0, 0, 98, '#8B5CF6', 0.5) +
  at(-46, 36, gem(0, 0, 1.15, '#FF5F9E', '#A80F4E')) +
  at(48, 34, gem(0, 0, 1.15, '#3DDC97', '#0C6B4A')) +
  at(0, -26, gem(0, 0, 1.95, '#6FC4FF', '#1A4FC0')) +
  at(0, 68, gem(0, 0, 0.8, '#FFC933', '#B86A00')) +
  glint(-34, -72, 18, '#fff') +
  glint(74, -18, 11, '#fff');

/**
 * Each star is 2.4 radians further round and 6 further out than the one before, from 30 to 78,
 * which looks scattered but comes out the same on every run. The curve is drawn twice, wide and
 * then thin and pale, to give it a bright core.
 */
const crash =
  shaded(['#3A1E8C', '#160A3C'], (f) => circle(0, 0, 92, f)) +
  times(9, (i) =>
    circle(Math.cos(i * 2.4) * (30 + i * 6), Math.sin(i * 2.4) * (30 + i * 6), 2.4, '#fff', 0.8),
  ).join('') +
  line('M-80 54Q-10 50 34 -26', '#3DDC84', 9) +
  line('M-80 54Q-10 50 34 -26', '#D6FFE6', 3) +
  at(26, -22, emblems.rocket!, 0.92, 12);

const answer = (letter: string, colors: string[]) =>
  rect(-36, -30, 72, 68, 16, '#000', 'opacity=".25"') +
  shaded(colors, (f) => rect(-36, -36, 72, 68, 16, f)) +
  rect(-30, -32, 60, 18, 9, '#fff', 'opacity=".35"') +
  text(letter, 0, 15, 46, '#fff');

/**
 * The arc of radius 58 puts the top of the bulb near y -92, still inside the square. The bulb is
 * drawn after its socket and overlaps it from 36 to 40, so no seam shows.
 */
const trivia =
  glow(0, -18, 96, '#FFC933', 0.55) +
  shadow +
  at(-60, 44, answer('A', BLUE), 0.86, -14) +
  at(60, 44, answer('B', RED), 0.86, 14) +
  shaded(['#8E7BFF', '#4327B8', '#1E0F66'], (f) => rect(-23, 36, 46, 40, 12, f)) +
  rect(-26, 44, 52, 7, 3.5, '#C9BEFF', 'opacity=".8"') +
  rect(-26, 58, 52, 7, 3.5, '#C9BEFF', 'opacity=".8"') +
  shaded(['#FFF9D6', '#FFD23F', '#F08A12'], (f) =>
    path('M-23 40Q-26 20 -44 4A58 58 0 1 1 44 4Q26 20 23 40z', f),
  ) +
  text('?', 0, 12, 84, '#7A2A08') +
  ellipse(-27, -62, 13, 8, '#fff', 'opacity=".85" transform="rotate(-38 -27 -62)"') +
  glint(-74, -62, 14, '#fff') +
  glint(76, -50, 11, '#FFF1B8');

/**
 * The keys become file names. The six colours of the second wheel are three repeated in order, so
 * no two neighbours match, not even the last and the first.
 */
const ICONS: Record<string, string> = {
  ludo,
  pool,
  carrom,
  viru,
  'teen-patti': teenPatti,
  'who-is-the-spy': spy,
  draw,
  trivia,
  'blind-date': blindDate,
  greedy: wheel(SLICES, [apple, orange, grapes, orange]) + pointer,
  'hot-greedy':
    glow(0, 0, 98, '#FF7A1F', 0.6) +
    at(0, 8, wheel(['#B8142E', '#FF7A1F', '#FFC21F', '#B8142E', '#FF7A1F', '#FFC21F'], ['']), 0.94) +
    at(0, 2, flame(1.06)),
  'fruit-slot': slot,
  'lucky-wheel': sevens,
  'mystery-box': mystery,
  'gem-cascade': gems,
  'crash-rocket': crash,
};

/** The largest rocket before a pink sky. */
async function superRocketCard() {
  // Unlike the icons, this is drawn around (128, 128) in a square of 256. The rays end at 97,
  // where the pale ring begins.
  const sky = svg(
    256,
    256,
    glow(128, 128, 126, '#FF4FBF', 0.75) +
      shaded(['#FF8AD8', '#A81E9C', '#3C0A5C'], (f) => circle(128, 128, 100, f)) +
      `<circle cx="128" cy="128" r="100" fill="none" stroke="#FFD0F0" stroke-width="5"/>` +
      rays(128, 128, 97, 16, '#fff', 0.13) +
      glint(62, 80, 15) +
      glint(194, 168, 11) +
      glint(186, 66, 8),
  );
  const files = join(__dirname, '../../sandbox/cdn/files/rocket');
  // `inside` keeps the proportions and limits the longer side to 216. sharp centres an overlay by
  // default, which leaves at least 20 free on every side.
  const rocket = await sharp(join(files, 'icons/rocket_level5.webp'))
    .resize(216, 216, { fit: 'inside' })
    .toBuffer();
  // PNG loses nothing, so the only lossy step for the finished card is the last save.
  const card = await sharp(Buffer.from(sky))
    .composite([{ input: rocket }])
    .png()
    .toBuffer();
  // `save` is given SVG markup, so the finished pixels are wrapped in an image element with the
  // data inside it.
  const source = `<image width="256" height="256" href="data:image/png;base64,${card.toString('base64')}"/>`;
  await save('sandbox/cdn/files/rocket/ui/super_rocket_card_anim.webp', svg(256, 256, source), {
    quality: 84,
  });
}

export async function gameIcons() {
  // The view box starts at -100, which puts the 0 of the drawings in the middle. Whatever reaches
  // beyond 100 on any side is cut off.
  for (const [name, icon] of Object.entries(ICONS))
    await save(`assets/games/icons/${name}.webp`, svg(400, 400, icon, '-100 -100 200 200'), {
      width: 240,
      quality: 82,
    });
  // Comes last and needs the rocket picture on disk. If that is missing, the call fails, but the
  // icons are already written.
  await superRocketCard();
}
