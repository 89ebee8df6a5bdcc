/** What lies on the tiles of the lucky wheels, each drawn around 0 in a square of 200. */
import { glint, n, save, svg, times } from './draw';
import { at, circle, ellipse, glow, line, path, rect, shaded } from './scenery';

/**
 * Goes to `shaded` as its optional third argument, in the same four-number form as the `[0, 0, 1,
 * 0]` of the stick. Calls that leave it out get the default direction of `shaded`.
 */
const DIAGONAL = [0.15, 0, 0.85, 1];
const RED = ['#FF8A6E', '#E5262E', '#8E0B24'];
/**
 * Shared by the leaves of food and fruit, the corn husks, the taco, the salad and the big leaves
 * of `herd`, so a new shade here recolours pictures on all four wheels.
 */
const LEAF = ['#B8F27A', '#46B833', '#12702A'];
const YELLOW = ['#FFF3A0', '#FFC924', '#E07F00'];
const MEAT = ['#F39A6A', '#B5482A', '#6A1E16'];
/**
 * Used for the ham bones, the T-bone and the ribs, and also for the claws of `hunters`.
 */
const BONE = ['#FFFFFF', '#F3E3C8', '#C9A97C'];

/**
 * The rotation turns about the ellipse's own centre, so `turn` tilts the highlight without moving
 * it. With y pointing down, the default of -30 raises its right end. A caller that wants another
 * opacity has to pass the turn as well, as in `gloss(-58, 16, 7, 5, 0, 0.5)`.
 */
const gloss = (x: number, y: number, rx: number, ry: number, turn = -30, opacity = 0.6) =>
  ellipse(x, y, rx, ry, '#fff', `opacity="${opacity}" transform="rotate(${turn} ${x} ${y})"`);
/**
 * SVG paints in the order of the markup, so this shadow has to come before the thing that stands
 * on it. Tilted pictures add it outside their `at`, which keeps it level while the food leans.
 */
const ground = ellipse(0, 86, 62, 9, '#000', 'opacity=".28"');
/**
 * Flips x around 0, so a shape at x = 50 gets a twin at x = -50, and the part passed in must be
 * drawn where its right or left half belongs. Highlights flip too, which is why `eyes` does not
 * use this.
 */
const mirrored = (draw: string) => `${draw}<g transform="scale(-1 1)">${draw}</g>`;

// Food

const tomato =
  ground +
  shaded(
    RED,
    (f) => path('M0 -46C22 -64 82 -56 82 12C82 62 42 84 0 84S-82 62 -82 12C-82 -56 -22 -64 0 -46z', f),
    DIAGONAL,
  ) +
  path('M66 -18C80 26 50 74 6 78C56 66 72 26 66 -18z', '#6E0620', 'opacity=".35"') +
  gloss(-42, -14, 24, 13) +
  gloss(-58, 16, 7, 5, 0, 0.5) +
  shaded(LEAF, (f) =>
    path(
      'M0 -44C-12 -60 -40 -58 -54 -40C-34 -42 -24 -36 -20 -24C-14 -34 -8 -36 -2 -34C2 -22 10 -14 20 -10C18 -24 20 -32 28 -36C38 -36 48 -34 58 -28C48 -50 22 -60 4 -46z',
      f,
    ),
  ) +
  line('M0 -44Q0 -64 14 -76', '#2E8B2E', 10) +
  line('M2 -50Q3 -62 13 -72', '#9BE26A', 3);

/**
 * The base of the leaf is at y = 60 and its tip near -70, with the veins in the same coordinates,
 * so size and turn change both together. The salad and the taco reuse it by wrapping the result in
 * another `at`, which adds its shift to the 8 units applied here.
 */
const cabbageLeaf = (turn: number, size: number, colors: string[]) =>
  at(
    0,
    8,
    shaded(colors, (f) =>
      path(
        'M0 60C-40 52 -64 12 -48 -30C-42 -52 -22 -50 -14 -64C-6 -74 8 -74 14 -64C22 -50 44 -54 48 -30C64 12 40 52 0 60z',
        f,
      ),
    ) +
      line(
        'M0 56V-44M0 28Q-18 12 -32 10M0 28Q18 12 32 10M0 -2Q-14 -18 -28 -22M0 -2Q14 -18 28 -22',
        '#F2FFD8',
        4.5,
        'opacity=".75"',
      ),
    size,
    turn,
  );
/**
 * Painted from the back to the front: the dark leaves at 62 degrees, the lighter ones at 30, then
 * the pale upright heart. Another order would bury the heart.
 */
const cabbage =
  ground +
  cabbageLeaf(-62, 1.06, ['#7BD653', '#2F9A3A', '#0F5F2A']) +
  cabbageLeaf(62, 1.06, ['#7BD653', '#2F9A3A', '#0F5F2A']) +
  cabbageLeaf(-30, 1.08, ['#A8EB72', '#4DB63E', '#1C7A30']) +
  cabbageLeaf(30, 1.08, ['#A8EB72', '#4DB63E', '#1C7A30']) +
  cabbageLeaf(0, 1.02, ['#E6FFB8', '#9BDD62', '#4FAA3C']) +
  gloss(-22, -24, 12, 7);

/**
 * Serves both as the filled body and as the clip, so the kernels are cut exactly at the edge that
 * is painted.
 */
const COB = 'M0 -88C30 -84 42 -40 40 8C38 52 22 78 0 78S-38 52 -40 8C-42 -40 -30 -84 0 -88z';
/**
 * Lays 11 rows of 5 kernels, and `kernel` picks the colour of each. Odd rows move 3 right and even
 * rows 3 left, so row 0, column 0 is at x = -39, y = -80, and row 1, column 0 at x = -33, y = -64.
 * Kernels of 16 by 14 on steps of 18 by 16 leave gaps of 2 that show the cob. The grid is larger
 * than the outline and relies on the clip. The clip's id is fixed, so a picture should hold one
 * cob.
 */
const cob = (kernel: (row: number, column: number) => string) =>
  `<clipPath id="cob"><path d="${COB}"/></clipPath>` +
  shaded(['#FFE14D', '#F5A300', '#B86400'], (f) => path(COB, f)) +
  `<g clip-path="url(#cob)">${times(11, (row) =>
    times(5, (column) => {
      const x = (column - 2) * 18 + (row % 2 ? 3 : -3);
      const y = -80 + row * 16;
      return (
        rect(x - 8, y - 7, 16, 14, 6, kernel(row, column)) +
        ellipse(x - 2, y - 3, 4, 2.4, '#fff', 'opacity=".65"')
      );
    }).join(''),
  ).join('')}${path('M20 -90C52 -60 50 60 10 80L60 80V-90z', '#9A4A00', 'opacity=".28"')}</g>`;
/**
 * The left half of the husk. Both corn pictures pass it through `mirrored` and draw it over the
 * cob, so it hides the lower kernels.
 */
const husk =
  shaded(LEAF, (f) => path('M-2 86C-48 76 -74 30 -66 -26C-46 -6 -30 28 -10 54z', f)) +
  line('M-60 -14Q-48 36 -8 78', '#D8FF9E', 3, 'opacity=".7"');
/**
 * A remainder of 0 gives the pale kernel, which makes the pale ones run diagonally: columns 0 and
 * 4 in row 0, column 1 in row 1, column 2 in row 2.
 */
const corn =
  ground +
  at(0, 0, cob((row, column) => ((row * 3 + column) % 4 ? '#FFCE2E' : '#FFE27A')) + mirrored(husk), 1, 10);
/**
 * Multiplying the column by 3 before taking the remainder of 5 gives the five kernels of a row
 * five different remainders, so exactly two per row are charred. Row 0 yields 0, 3, 1, 4, 2 and
 * darkens columns 0 and 2; row 1 yields 2, 0, 3, 1, 4 and darkens columns 1 and 3.
 */
const grilledCorn =
  ground +
  at(
    0,
    0,
    cob((row, column) => ((row * 7 + column * 3) % 5 < 2 ? '#8A3F0C' : '#FFB52E')) + mirrored(husk),
    1,
    10,
  ) +
  glint(52, -62, 16, '#FFE7A0');

/**
 * The four leaves are painted before the root, which covers the point near y = -48 where they
 * meet. They share one `shaded` call and so one fill.
 */
const carrot =
  ground +
  at(
    0,
    4,
    shaded(LEAF, (f) =>
      [-38, -12, 14, 40]
        .map((turn) => at(0, -48, path('M0 4C-14 -12 -14 -34 0 -52C14 -34 14 -12 0 4z', f), 1, turn))
        .join(''),
    ) +
      shaded(
        ['#FFC060', '#FF7A12', '#C23E00'],
        (f) => path('M-38 -36C-34 -58 34 -58 38 -36C38 0 14 66 0 92C-14 66 -38 0 -38 -36z', f),
        [0, 0, 1, 0.4],
      ) +
      line(
        'M-36 -16Q-22 -10 -14 -14M36 -2Q22 6 14 2M-26 18Q-14 24 -8 20M20 36Q12 40 6 38M-14 50Q-8 54 -2 52',
        '#B03A00',
        4,
        'opacity=".6"',
      ) +
      gloss(-16, -26, 7, 16, 8),
    1,
    28,
  );

const hotdog =
  ground +
  at(
    0,
    6,
    shaded(['#F8C87A', '#D98A35', '#8F4A14'], (f) => rect(-90, -14, 180, 66, 33, f)) +
      shaded(['#FF9A6A', '#D8392A', '#7C1218'], (f) => rect(-98, -30, 196, 46, 23, f)) +
      rect(-80, -26, 130, 9, 5, '#fff', 'opacity=".45"') +
      shaded(['#FFDF9E', '#EFA94E', '#B8702A'], (f) =>
        path('M-88 8C-60 -2 60 -2 88 8C92 40 74 56 46 56H-46C-74 56 -92 40 -88 8z', f),
      ) +
      line(
        'M-78 -10Q-64 -30 -50 -10T-22 -10T6 -10T34 -10T62 -10Q72 -20 80 -12',
        '#A86A00',
        11,
        'opacity=".35"',
      ) +
      line('M-78 -13Q-64 -33 -50 -13T-22 -13T6 -13T34 -13T62 -13Q72 -23 80 -15', '#FFD21F', 9) +
      gloss(-46, 24, 26, 6, 0, 0.5) +
      times(7, (i) =>
        ellipse(
          -56 + i * 19,
          34 + (i % 2) * 9,
          4,
          2.4,
          '#FFF3D0',
          `transform="rotate(${i * 40} ${-56 + i * 19} ${34 + (i % 2) * 9})"`,
        ),
      ).join(''),
    1,
    -18,
  );

/**
 * `y` is the middle of a piece 34 high, and `more` is painted last, in coordinates relative to
 * that middle.
 */
const chunk = (y: number, colors: string[], more = '') =>
  at(
    0,
    y,
    shaded(colors, (f) => rect(-36, -17, 72, 34, 15, f), DIAGONAL) +
      rect(-26, -12, 34, 7, 4, '#fff', 'opacity=".4"') +
      more,
  );
/**
 * Runs from -98 to 98, longer than the row of chunks, so both ends stay visible.
 */
const stick = shaded(['#F7D9A0', '#B8803A'], (f) => rect(-4.5, -98, 9, 196, 4, f), [0, 0, 1, 0]);
const char = line('M-20 -8L-8 10M2 -10L14 8', '#3A0E08', 5, 'opacity=".55"');
/**
 * The first four chunks are 33 apart and the last one 31. With a height of 34, neighbours overlap
 * by 1 or 3 units and no stick shows between them. `isHot` changes the second and fourth chunk;
 * the meat is the same on both wheels.
 */
const skewerOf = (isHot: boolean) =>
  at(
    0,
    0,
    stick +
      chunk(-62, MEAT, char) +
      chunk(-29, isHot ? ['#FF9E5E', '#E5262E', '#7C0A1E'] : ['#A6F07A', '#38A838', '#0E6228']) +
      chunk(4, MEAT, char) +
      chunk(37, isHot ? YELLOW : ['#FFB7A0', '#F0453A', '#9C1226']) +
      chunk(68, MEAT, char),
    0.98,
    32,
  );
const skewer = ground + skewerOf(false);
const bbqSkewer = glow(0, 0, 96, '#FF7A1F', 0.45) + ground + skewerOf(true);

/**
 * Drawn upright with the two knobs at the top; `turn` then aims them. In `ham`, 45 points them to
 * the upper right and 225 to the lower left.
 */
const bone = (x: number, y: number, turn: number) =>
  at(
    x,
    y,
    shaded(BONE, (f) => rect(-9, -40, 18, 52, 7, f) + circle(-10, -42, 13, f) + circle(10, -42, 13, f)) +
      gloss(-12, -46, 5, 3, 0, 0.8),
    1,
    turn,
  );
/**
 * Both bones come before the meat, so the cut ends of their shafts disappear beneath it. The pale
 * cut face and the small bone in it follow on top.
 */
const ham =
  ground +
  bone(44, -44, 45) +
  bone(-52, 52, 225) +
  at(
    -4,
    4,
    shaded(
      ['#FFB483', '#C2532E', '#6E1F18'],
      (f) =>
        path('M34 -58C70 -40 74 8 40 44C8 78 -44 76 -62 42C-78 8 -50 -20 -22 -40C-2 -56 16 -66 34 -58z', f),
      DIAGONAL,
    ) +
      shaded(['#FFD9C0', '#F08A78', '#C04A4A'], (f) =>
        path('M-22 -2C0 -22 34 -26 44 -6C52 14 22 46 -8 50C-36 52 -44 20 -22 -2z', f),
      ) +
      ellipse(10, 12, 12, 9, '#FFF3E4') +
      ellipse(10, 12, 5, 4, '#E0A88A') +
      gloss(-36, -6, 17, 8, -42),
  );

const STEAK =
  'M-74 -18C-70 -62 -10 -78 34 -62C78 -46 92 -4 74 34C58 66 20 56 -4 62C-34 70 -70 66 -80 34C-84 18 -76 2 -74 -18z';
/**
 * Stacks one outline three times: dark and 10 units lower as the thickness, pale as the rim of
 * fat, and the meat at 0.83 of the size. The outline's point at x = -80 lands at -80 * 0.83 + 2 =
 * -64.4, which leaves about 15 units of fat there. `cracks` is any finished drawing for the top,
 * such as marbling with a bone, or lava.
 */
const steakOf = (meat: string[], cracks: string) =>
  at(0, 10, path(STEAK, '#3A0A0E', 'opacity=".5"')) +
  shaded(['#FFF6E6', '#F5D3B0', '#C98E62'], (f) => path(STEAK, f)) +
  at(
    2,
    2,
    shaded(meat, (f) => path(STEAK, f), DIAGONAL),
    0.83,
  ) +
  cracks;
const marbling = line(
  'M-46 10Q-28 -6 -34 -24M-8 38Q8 20 -2 2M30 -36Q26 -12 46 0M22 34Q36 28 48 34',
  '#FFE0D0',
  4.5,
  'opacity=".75"',
);
const tBone = shaded(BONE, (f) =>
  path(
    'M-10 -52C2 -56 12 -50 12 -40L8 -18L26 -8C32 0 22 10 12 6L-4 0L-18 8C-28 10 -32 -2 -24 -8L-10 -18L-16 -38C-18 -46 -16 -50 -10 -52z',
    f,
  ),
);
const steak =
  ground + steakOf(['#FF8E86', '#D93444', '#8C1230'], marbling + tBone + gloss(-50, -22, 14, 6, -38));

/**
 * A slice with its tip at the bottom. The curved top edge ends up beneath the crust, which `pizza`
 * paints after the cheese.
 */
const PIZZA = 'M-78 -46Q0 -92 78 -46L4 90Q0 94 -4 90z';
const pepperoni = (x: number, y: number) =>
  shaded(['#FF7A5A', '#C21E2A'], (f) => circle(x, y, 15, f)) + gloss(x - 5, y - 5, 5, 3, -30, 0.5);
const pizza =
  ground +
  shaded(['#FFF1A0', '#FFC23A', '#F08A1E'], (f) => path(PIZZA, f)) +
  shaded(['#F6C27A', '#C97A30', '#8A4614'], (f) =>
    path(
      'M-84 -42C-86 -60 -44 -86 0 -86S86 -60 84 -42C82 -28 70 -30 62 -36Q0 -66 -62 -36C-70 -30 -82 -28 -84 -42z',
      f,
    ),
  ) +
  line('M-64 -56Q0 -88 58 -60', '#FFE3B0', 5, 'opacity=".7"') +
  pepperoni(-28, -20) +
  pepperoni(26, -14) +
  pepperoni(0, 26) +
  line('M-6 -34Q2 -40 8 -32M-18 8Q-10 14 -14 20M24 16Q18 22 22 28', '#2F9A3A', 6) +
  shaded(['#FFD65A', '#F5A01E'], (f) => path('M-14 66Q-14 92 -8 92Q-2 92 -4 78z', f));

/**
 * The rim covers y from -6 to 8 and hides the straight seam where the body begins at y = 2.
 */
const bowl = (colors: string[]) =>
  shaded(colors, (f) => path('M-88 2H88C86 56 50 84 0 84S-86 56 -88 2z', f), [0, 0, 1, 1]) +
  rect(-92, -6, 184, 14, 7, '#FFF3D6') +
  gloss(-46, 34, 9, 20, 24, 0.35);
/**
 * The bowl comes last, so it hides the lower parts of what lies in it. That also lets the whole
 * `tomato` be reused: at 0.3 its ground shadow falls at about y = -16 + 86 * 0.3 = 10, behind the
 * bowl.
 */
const salad =
  ground +
  at(-46, -20, cabbageLeaf(-20, 0.6, LEAF)) +
  at(46, -20, cabbageLeaf(20, 0.6, LEAF)) +
  at(0, -34, cabbageLeaf(0, 0.66, ['#E6FFB8', '#9BDD62', '#4FAA3C'])) +
  at(-26, -16, tomato, 0.3) +
  at(
    32,
    -20,
    shaded(['#FFFFFF', '#E8F7C8'], (f) => circle(0, 0, 21, f)) +
      shaded(['#C8F59A', '#6CC24A'], (f) => circle(0, 0, 16, f)) +
      circle(-5, -4, 2.6, '#fff') +
      circle(6, 3, 2.6, '#fff'),
  ) +
  at(
    4,
    -10,
    shaded(['#FFB04A', '#F0700E'], (f) => circle(0, 0, 14, f)),
  ) +
  bowl(['#FFD98A', '#C2702A', '#6E3412']);

/**
 * `colors` changes the outer flame; the bright core keeps its own colours, so the dark flames of
 * `inferno` still glow inside. Without a colour list it gives the usual orange flame, which other
 * pictures scale down as decoration.
 */
const flame = (colors = ['#FFD24A', '#FF7A1F', '#D81E2E']) =>
  shaded(colors, (f) =>
    path(
      'M8 -92C18 -50 66 -30 62 26C58 66 30 84 0 84S-60 64 -60 24C-60 -8 -36 -20 -32 -50C-18 -44 -12 -32 -8 -20C6 -40 10 -64 8 -92z',
      f,
    ),
  ) +
  shaded(['#FFFBE0', '#FFD24A', '#FF9A2E'], (f) =>
    path('M4 -18C10 4 32 16 28 46C26 68 12 76 0 76S-28 64 -28 44C-28 22 -6 12 4 -18z', f),
  );

const chili =
  ground +
  at(
    0,
    0,
    shaded(
      ['#FF8A5E', '#E5202A', '#7C0820'],
      (f) =>
        path('M-60 -46C-40 -70 -8 -62 2 -36C16 2 40 40 88 58C52 80 -6 68 -36 30C-54 6 -72 -24 -60 -46z', f),
      DIAGONAL,
    ) +
      gloss(-30, -14, 8, 26, -24) +
      shaded(LEAF, (f) =>
        path('M-70 -34C-72 -60 -34 -76 -8 -54C-20 -48 -26 -42 -30 -32C-40 -42 -56 -42 -70 -34z', f),
      ) +
      line('M-44 -58Q-52 -76 -40 -88', '#3DA03A', 9),
  ) +
  glint(50, -40, 18, '#FFE7A0');

/**
 * The filling is laid along a half sine wave and then partly covered by the shell. The first and
 * last balls are at y = -40 and the middle one at -72; balls 0, 3 and 6 are red. The spots on the
 * shell look random but come from remainders, so each run draws the same ones: i = 3 gives x = -60
 * + 129 % 122 = -53 and y = 4 + 87 % 52 = 39.
 */
const taco =
  ground +
  at(-6, -30, cabbageLeaf(-14, 0.9, LEAF)) +
  times(7, (i) =>
    at(
      -58 + i * 19,
      -40 - Math.sin((i / 6) * Math.PI) * 32,
      shaded(i % 3 ? MEAT : RED, (f) => circle(0, 0, 14, f)),
    ),
  ).join('') +
  times(6, (i) =>
    at(-48 + i * 19, -50 - Math.sin((i / 5) * Math.PI) * 30, rect(-3, -12, 7, 22, 3, '#FFD94A'), 1, i * 37),
  ).join('') +
  shaded(['#FFE39A', '#F5AE3A', '#B8681A'], (f) =>
    path('M-92 56C-92 -16 -52 -54 0 -54S92 -16 92 56C92 76 -92 76 -92 56z', f),
  ) +
  line('M-78 46C-74 -8 -40 -38 0 -38', '#FFF3CC', 6, 'opacity=".7"') +
  times(9, (i) => circle(-60 + ((i * 43) % 122), 4 + ((i * 29) % 52), 3.4, '#A85A14', 0.5)).join('');

/**
 * `height` counts upwards from y = 0. A further 20 units reach below it, so that a tilted fry does
 * not show its lower end above the carton.
 */
const fry = (x: number, height: number, turn: number) =>
  at(
    x,
    0,
    shaded(['#FFF0A0', '#FFC62E', '#E8931A'], (f) => rect(-8, -height, 16, height + 20, 3, f), [0, 0, 1, 0]) +
      rect(-5, -height + 3, 4, height, 2, '#fff', 'opacity=".5"'),
    1,
    turn,
  );
/**
 * Rows hold x, height and turn, and later rows lie in front, so the two short fries come last. The
 * carton follows because it has to cover the lower ends; its front edge dips to y = 3 in the
 * middle. The `!` marks rely on three numbers in each row.
 */
const fries =
  ground +
  [
    [-44, 58, -12],
    [-24, 82, -6],
    [-4, 68, 2],
    [16, 88, 4],
    [36, 70, 9],
    [50, 50, 16],
    [-34, 44, -4],
    [26, 52, -3],
  ]
    .map(([x, height, turn]) => fry(x!, height!, turn!))
    .join('') +
  shaded(['#FF6A5A', '#D81E2E', '#8C0E24'], (f) =>
    path('M-66 -18Q0 24 66 -18L52 80Q50 86 44 86H-44Q-50 86 -52 80z', f),
  ) +
  at(0, 44, flame(), 0.34) +
  line('M-60 -8Q0 34 60 -8', '#FFB0A0', 4, 'opacity=".7"');

/**
 * The meat is 36 wide, the same as the step between -54 and -18 and between 18 and 54, so those
 * pairs touch. It starts at y = -52 and covers the lower part of the bone, which ends at -38.
 */
const rib = (x: number) =>
  at(
    x,
    0,
    shaded(BONE, (f) => rect(-8, -78, 16, 40, 8, f)) +
      shaded(MEAT, (f) => rect(-18, -52, 36, 116, 16, f), DIAGONAL) +
      rect(-11, -44, 7, 88, 4, '#FFC8A0', 'opacity=".55"'),
  );
/**
 * The grill marks are added after all four ribs and inside the same `at`, so they cross the whole
 * rack and tilt with it.
 */
const ribs =
  glow(0, 0, 96, '#FF7A1F', 0.45) +
  ground +
  at(
    0,
    8,
    [-54, -18, 18, 54].map(rib).join('') +
      line('M-66 -16Q0 4 66 -16M-66 24Q0 44 66 24', '#3A0E08', 6, 'opacity=".5"'),
    1,
    -10,
  );

/**
 * One route drawn twice, 8 wide in orange and then 3 wide in pale yellow, which makes a bright
 * core. A change to the route has to be made in both lines.
 */
const lava =
  line('M-48 16L-24 -4L-34 -30M-24 -4L0 12L-6 42M0 12L30 -6L24 -38M30 -6L54 12L44 34', '#FFB01F', 8) +
  line('M-48 16L-24 -4L-34 -30M-24 -4L0 12L-6 42M0 12L30 -6L24 -38M30 -6L54 12L44 34', '#FFF6B0', 3);
/**
 * All the flames are painted before the steak, so they rise from behind it. The glow takes the
 * place of the usual ground shadow.
 */
const volcanoSteak =
  glow(0, 0, 98, '#FF5A1F', 0.6) +
  at(-36, -30, flame(), 0.56, -10) +
  at(34, -34, flame(), 0.62, 8) +
  at(0, -42, flame(), 0.6) +
  at(0, 12, steakOf(['#A8322E', '#5E1018', '#2E060E'], lava));

const fireHub =
  glow(0, 6, 98, '#FF7A1F', 0.7) + flame() + glint(-52, -50, 15, '#FFE7A0') + glint(56, -34, 11, '#FFE7A0');
/**
 * The two darker flames lean outwards behind a larger one in the normal colours, which must stay
 * last.
 */
const inferno =
  glow(0, 0, 98, '#FF3A1F', 0.6) +
  at(-34, 8, flame(['#FF9A2E', '#E5262E', '#7C0A1E']), 0.7, -12) +
  at(34, 8, flame(['#FF9A2E', '#E5262E', '#7C0A1E']), 0.7, 12) +
  at(0, 0, flame(), 0.94);

const CONFETTI = ['#FF4F8A', '#FFD21F', '#3DC8FF', '#7CE04A', '#B06AFF'];
/**
 * Confetti and streamers come before the cone, so they seem to leave its mouth; the pale ellipse
 * that closes the mouth is last and is turned 43 degrees to fit the cone's edge.
 */
const fiesta =
  ground +
  times(18, (i) => {
    // In radians. Pieces 0 to 8 sweep nine directions and 9 to 17 repeat them. After the 0.55
    // added below, they run from -1.35, almost straight up, to 0.41, slightly below the right.
    const turn = -1.9 + (i % 9) * 0.22;
    // Gives distances from 66 to 117 that are the same in each run. Two pieces with the same
    // direction get different ones: piece 0 lands at 66 and piece 9 at 66 + 333 % 52 = 87.
    const reach = 66 + ((i * 37) % 52);
    return at(
      -34 + Math.cos(turn + 0.55) * reach,
      26 + Math.sin(turn + 0.55) * reach,
      rect(-6, -4, 12, 8, 2, CONFETTI[i % 5]!),
      1,
      i * 47,
    );
  }).join('') +
  line('M-8 0Q14 -20 2 -40T20 -78M6 14Q34 14 36 -10T70 -30', '#FF4F8A', 6) +
  line('M4 6Q30 -4 26 -30T52 -62', '#3DC8FF', 6) +
  shaded(['#FFE07A', '#F59E0B', '#B85A00'], (f) => path('M-88 84L-40 -14Q10 0 26 48z', f), [0, 0, 1, 1]) +
  line('M-66 40L-24 72M-52 12L4 58', '#E5262E', 9) +
  shaded(['#FFF3C4', '#FFB52E'], (f) => ellipse(-7, 17, 46, 16, f, 'transform="rotate(43 -7 17)"'));

/**
 * The moustache is drawn as a right half that starts at x = 0, so it meets its mirror image
 * without a gap, and the nose then covers the join. The hat and its band come after the face to
 * hide the flat top of the head.
 */
const chefHead =
  shaded(
    ['#FFE3C0', '#F2B27A', '#C97A44'],
    (f) =>
      circle(-50, 30, 13, f) +
      circle(50, 30, 13, f) +
      path('M-48 2H48V34C48 66 26 84 0 84S-48 66 -48 34z', f),
  ) +
  mirrored(
    circle(20, 26, 7, '#2A1430') +
      circle(18, 23, 2.4, '#fff') +
      line('M12 10Q21 4 30 11', '#5A2A14', 6) +
      ellipse(32, 44, 9, 6, '#FF7A6A', 'opacity=".5"') +
      shaded(['#7A3E1E', '#3E1A0C'], (f) =>
        path('M0 48C10 40 30 44 34 54C42 56 48 50 50 44C54 62 34 70 20 66C10 64 4 60 0 56z', f),
      ),
  ) +
  shaded(['#FFCFA0', '#E08A54'], (f) => ellipse(0, 40, 11, 9, f)) +
  line('M-12 68Q0 76 12 68', '#A8342A', 5) +
  shaded(['#FFFFFF', '#EDE6FA', '#B8A8DC'], (f) =>
    path(
      'M-52 4L-58 -34C-92 -40 -86 -82 -50 -78C-40 -102 40 -102 50 -78C86 -82 92 -40 58 -34L52 4Q0 -12 -52 4z',
      f,
    ),
  ) +
  line('M-30 -10L-34 -44M0 -14V-50M30 -10L34 -44', '#B8A8DC', 4) +
  shaded(['#FFE07A', '#E08A00'], (f) => path('M-54 0Q0 -18 54 0L53 14Q0 -4 -53 14z', f)) +
  gloss(-40, -64, 15, 8, -20, 0.9);

// Animals

const INK = '#2A1430';
/**
 * Offsets and radii all grow with `size`, so the two highlights keep their place in a smaller eye
 * such as the sheep's.
 */
const eye = (x: number, y: number, size = 1) =>
  circle(x, y, 11 * size, INK) +
  circle(x - 3.5 * size, y - 4 * size, 4.4 * size, '#fff') +
  circle(x + 3 * size, y + 4 * size, 2 * size, '#fff', 0.8);
/**
 * Calls `eye` twice instead of mirroring one, so that the large highlight is at the upper left in
 * both eyes, as if lit from one side.
 */
const eyes = (x = 28, y = 4, size = 1) => eye(-x, y, size) + eye(x, y, size);
const cheeks = mirrored(ellipse(46, 28, 11, 7, '#FF7A8A', 'opacity=".45"'));
/**
 * `y` is the level of the nose's upper corners, and the mouth hangs from it: `nose(30)` has its
 * tip at 43, a line down to 49 and corners of the mouth at 50. With the default colour both ends
 * of the shading are `INK`, so the nose looks flat.
 */
const nose = (y: number, color = INK) =>
  shaded([color, INK], (f) =>
    path(`M-11 ${y}Q0 ${y - 7} 11 ${y}Q9 ${y + 11} 0 ${y + 13}Q-9 ${y + 11} -11 ${y}z`, f),
  ) +
  line(
    `M0 ${y + 12}V${y + 19}M0 ${y + 19}Q-9 ${y + 28} -17 ${y + 20}M0 ${y + 19}Q9 ${y + 28} 17 ${y + 20}`,
    INK,
    4,
  );
/**
 * The centre is at y = 14, so the default head spans -48 to 76. Ears and manes are painted before
 * it, and it covers their bases.
 */
const head = (colors: string[], rx = 70, ry = 62) =>
  shaded(colors, (f) => ellipse(0, 14, rx, ry, f), DIAGONAL) + gloss(-34, -24, 15, 8, -28, 0.45);
const pointedEar = (colors: string[], inner: string) =>
  mirrored(
    shaded(colors, (f) => path('M20 -36C34 -66 54 -86 68 -90C78 -64 76 -28 64 -2z', f)) +
      path('M36 -38C46 -58 56 -70 63 -74C67 -56 66 -36 60 -22z', inner),
  );
const roundEar = (colors: string[], inner: string) =>
  mirrored(shaded(colors, (f) => circle(50, -40, 25, f)) + circle(50, -38, 14, inner));

const rabbit =
  mirrored(
    at(
      26,
      -50,
      shaded(['#FFFFFF', '#EBDDF7', '#B9A3D6'], (f) => ellipse(0, 0, 18, 46, f)) +
        ellipse(0, 4, 9, 32, '#FF9EBB'),
      1,
      12,
    ),
  ) +
  head(['#FFFFFF', '#F1E6FA', '#BBA6D8'], 64, 54) +
  cheeks +
  eyes(25, 6) +
  nose(28, '#FF7A9E') +
  rect(-9, 52, 18, 14, 4, '#fff', 'stroke="#B9A3D6" stroke-width="2"');

/**
 * Does not use `eyes`, because dark pupils would vanish on the dark patches. A white disc goes
 * between, and mirroring puts both pupils slightly towards the nose.
 */
const panda =
  roundEar(['#5A4A6E', '#1E1430'], '#3A2A50') +
  head(['#FFFFFF', '#F3ECFA', '#B8A8D0']) +
  mirrored(ellipse(29, 6, 19, 24, '#241838', 'transform="rotate(-28 29 6)"')) +
  mirrored(circle(27, 6, 10, '#fff') + circle(26, 7, 7, INK) + circle(23, 4, 2.8, '#fff')) +
  cheeks +
  nose(30);

/**
 * Antlers and ears come first so that the face hides where they begin. The spots form a shallow V:
 * the middle one is at y = -26 and the outer two at -30.2.
 */
const deer =
  mirrored(
    line('M18 -38Q20 -72 46 -84M23 -62Q34 -60 42 -66M26 -72Q22 -84 26 -94', '#8A5426', 9) +
      shaded(['#E8A860', '#9C5A24'], (f) => path('M44 -22C62 -40 86 -38 92 -28C88 -8 66 4 50 0z', f)) +
      path('M54 -18C66 -28 78 -28 82 -24C78 -12 66 -6 56 -6z', '#FFC9B0'),
  ) +
  shaded(
    ['#FFD08A', '#D08A3E', '#8A4C1A'],
    (f) => path('M0 -44C40 -44 58 -18 56 10C52 50 28 80 0 80S-52 50 -56 10C-58 -18 -40 -44 0 -44z', f),
    DIAGONAL,
  ) +
  shaded(['#FFF6E6', '#F3D3A8'], (f) => ellipse(0, 48, 30, 28, f)) +
  [-14, 0, 14].map((x) => circle(x, -26 - Math.abs(x) * 0.3, 4.5, '#FFF3DC')).join('') +
  eyes(31, 6) +
  nose(38);

/**
 * The wool ring lies behind the face and the four curls of the fringe in front of it, so the face
 * seems to sit in the fleece.
 */
const sheep =
  mirrored(shaded(['#F3C8A8', '#B87A5A'], (f) => ellipse(72, 4, 22, 12, f, 'transform="rotate(24 72 4)"'))) +
  times(11, (i) => {
    // Dividing by the number of puffs closes the circle without drawing one place twice; the count
    // in `times` and this 11 must stay equal.
    const turn = (i / 11) * Math.PI * 2;
    // The ring is slightly wider than high. Neighbouring centres are about 28 apart and the radius
    // is 27, so the puffs overlap into one fleece.
    return shaded(['#FFFFFF', '#F3EAFA', '#C6B4DC'], (f) =>
      circle(Math.cos(turn) * 52, 4 + Math.sin(turn) * 46, 27, f),
    );
  }).join('') +
  shaded(['#FFE3CC', '#EDB592', '#B87A5A'], (f) =>
    path('M0 -26C32 -26 44 -6 42 16C38 50 20 66 0 66S-38 50 -42 16C-44 -6 -32 -26 0 -26z', f),
  ) +
  [-30, -10, 10, 30]
    .map((x) => shaded(['#FFFFFF', '#E6DAF2'], (f) => circle(x, -34 + Math.abs(x) * 0.35, 18, f)))
    .join('') +
  eyes(21, 10, 0.9) +
  nose(34, '#D8607A');

const MASK = 'M0 84C-28 76 -56 50 -78 24C-54 30 -30 22 0 0C30 22 54 30 78 24C56 50 28 76 0 84z';
/**
 * Gives ears, face, mask and highlight but no eyes or nose, which `fox` and `wolf` add on top. The
 * face outline passes through (±80, 24) and (0, 84), and `MASK` is fitted to it, so the two shapes
 * must be changed together.
 */
const foxLike = (fur: string[], mask: string[], ear: string) =>
  pointedEar(fur, ear) +
  shaded(
    fur,
    (f) => path('M0 -48C44 -48 66 -18 80 24C58 56 28 84 0 84S-58 56 -80 24C-66 -18 -44 -48 0 -48z', f),
    DIAGONAL,
  ) +
  shaded(mask, (f) => path(MASK, f)) +
  gloss(-30, -28, 15, 7, -24, 0.4);
const fox =
  foxLike(['#FFB45A', '#F0701A', '#A83A06'], ['#FFFFFF', '#FFE9D0'], '#5A1E0E') + eyes(30, 12) + nose(44);
const wolf =
  foxLike(['#C6D4EA', '#7688AC', '#37466E'], ['#FFFFFF', '#D6E2F5'], '#2A3658') +
  mirrored(path('M14 8Q30 -8 50 2Q40 20 20 18z', INK) + circle(32, 8, 7, '#FFD24A') + circle(32, 8, 3, INK)) +
  mirrored(line('M14 -8L44 -14', '#37466E', 7)) +
  nose(44);

/**
 * The two ellipses overlap between x = -8 and 8 and form one muzzle. It has to follow the head and
 * any stripes, and come before the nose.
 */
const bigMuzzle = shaded(
  ['#FFFFFF', '#F7E3C8'],
  (f) => ellipse(-16, 44, 24, 20, f) + ellipse(16, 44, 24, 20, f),
);
const tiger =
  roundEar(['#FFB04A', '#D8701A'], '#FFE6CC') +
  head(['#FFD06A', '#F78F1E', '#B84E06'], 74, 64) +
  path('M-7 -50H7L0 -22zM-24 -46L-12 -44L-14 -24zM24 -46L12 -44L14 -24z', INK) +
  mirrored(path('M74 6L46 12L72 20zM70 28L48 30L62 42zM60 -24L40 -12L66 -10z', INK)) +
  bigMuzzle +
  eyes(29, 6) +
  nose(32, '#FF7A8A');
/**
 * Sixteen locks at 22.5 degrees make a full circle, and an even number keeps the two shades
 * alternating where the circle closes. The locks start 50 units from their centre, where the head
 * hides their inner ends.
 */
const lion =
  times(16, (i) =>
    at(
      0,
      8,
      shaded(i % 2 ? ['#E0701A', '#8A3406'] : ['#F79A2E', '#A84A0A'], (f) =>
        path('M-22 -50Q-18 -88 0 -96Q18 -88 22 -50z', f),
      ),
      1,
      i * 22.5,
    ),
  ).join('') +
  mirrored(shaded(['#FFD06A', '#E09A2E'], (f) => circle(44, -34, 17, f)) + circle(44, -33, 9, '#C2601A')) +
  head(['#FFE9A0', '#FFC040', '#D8801A'], 60, 56) +
  bigMuzzle +
  eyes(24, 6) +
  nose(32, '#A8442A');

/**
 * The pad and four toes share one fill, so the shading runs across the paw as a whole. The claws
 * follow in the same order as the toes, further out: the toe at (-62, 2) has its claw at (-72,
 * -26).
 */
const hunters =
  glow(0, 0, 98, '#FF7A1F', 0.5) +
  shaded(
    ['#FFD06A', '#E5801A', '#8A3406'],
    (f) =>
      path('M0 8C34 8 58 36 52 62C46 86 18 74 0 74S-46 86 -52 62C-58 36 -34 8 0 8z', f) +
      [
        [-62, 2, -28],
        [-24, -30, -8],
        [24, -30, 8],
        [62, 2, 28],
      ]
        .map(([x, y, turn]) => at(x!, y!, ellipse(0, 0, 19, 26, f), 1, turn))
        .join(''),
  ) +
  [
    [-72, -26, -24],
    [-28, -62, -6],
    [28, -62, 6],
    [72, -26, 24],
  ]
    .map(([x, y, turn]) =>
      at(
        x!,
        y!,
        shaded(BONE, (f) => path('M-9 12Q-10 -8 0 -26Q10 -8 9 12z', f)),
        1,
        turn,
      ),
    )
    .join('') +
  gloss(-20, 34, 14, 7, -24, 0.4);
/**
 * The stem is at the origin and is placed at y = 78, so all leaves fan out from one point at the
 * bottom. The middle leaf of `herd`, at 1.08, reaches 78 - 148 * 1.08 = about -82.
 */
const herdLeaf = (turn: number, size: number) =>
  at(
    0,
    78,
    shaded(LEAF, (f) => path('M0 0C-38 -28 -44 -96 0 -148C44 -96 38 -28 0 0z', f), [0, 0, 1, 1]) +
      line('M0 -4V-128M0 -40L-20 -62M0 -40L20 -62M0 -76L-16 -96M0 -76L16 -96', '#E6FFC0', 4, 'opacity=".7"'),
    size,
    turn,
  );
const herd =
  glow(0, 0, 98, '#7CE04A', 0.4) +
  herdLeaf(-46, 0.9) +
  herdLeaf(46, 0.9) +
  herdLeaf(0, 1.08) +
  circle(-26, 40, 6, '#fff', 0.6);

// Fruit

const fruitLeaf = (x: number, y: number, turn: number, size = 1) =>
  at(
    x,
    y,
    shaded(LEAF, (f) => path('M0 0C14 -30 46 -38 68 -26C58 0 28 16 0 0z', f)) +
      line('M4 -2Q30 -10 60 -24', '#E6FFC0', 3, 'opacity=".8"'),
    size,
    turn,
  );

/**
 * The pores are spread by remainders, like the spots on the taco, and therefore stay put from run
 * to run.
 */
const orange =
  ground +
  shaded(['#FFD06A', '#FF8A12', '#C24A00'], (f) => circle(0, 12, 72, f), DIAGONAL) +
  times(14, (i) => circle(-44 + ((i * 41) % 92), -22 + ((i * 31) % 76), 2.6, '#B84A00', 0.4)).join('') +
  gloss(-32, -18, 20, 11) +
  line('M2 -56Q2 -68 -6 -78', '#7A4A1E', 8) +
  fruitLeaf(2, -58, 6);

const lemon =
  ground +
  at(
    0,
    8,
    shaded(['#FFFBB0', '#FFDE2E', '#D89A00'], (f) =>
      path(
        'M-92 2C-82 -4 -78 -16 -64 -32C-36 -62 36 -62 64 -32C78 -16 82 -4 92 2C82 10 78 20 64 34C36 64 -36 64 -64 34C-78 20 -82 10 -92 2z',
        f,
      ),
    ) +
      gloss(-30, -24, 22, 10) +
      times(10, (i) => circle(-50 + ((i * 37) % 104), -14 + ((i * 23) % 50), 2.4, '#B88A00', 0.35)).join(''),
    1,
    -18,
  ) +
  fruitLeaf(26, -50, -6, 0.9);

const grape = (x: number, y: number) =>
  shaded(['#E0A8FF', '#8E3DE0', '#46108C'], (f) => circle(x, y, 22, f), DIAGONAL) + gloss(x - 7, y - 8, 6, 4);
/**
 * Rows of four, three, two and one, listed from the top, so each lower row overlaps the one above.
 * The leaf is last and covers the foot of the stem.
 */
const grapes =
  ground +
  line('M0 -58Q0 -76 12 -90', '#8A5A2A', 8) +
  [
    [-54, -32],
    [-18, -38],
    [18, -38],
    [54, -32],
    [-36, -4],
    [0, -8],
    [36, -4],
    [-18, 26],
    [18, 26],
    [0, 56],
  ]
    .map(([x, y]) => grape(x!, y!))
    .join('') +
  fruitLeaf(0, -58, 8, 0.9);

const oneCherry = (x: number, y: number) =>
  shaded(['#FF8A9A', '#E01238', '#78061E'], (f) => circle(x, y, 36, f), DIAGONAL) +
  gloss(x - 13, y - 13, 10, 6);
/**
 * Both stalks are one line that bends at (26, -78). It is painted first so that its ends vanish
 * beneath the cherries, and the leaf then hides the bend.
 */
const cherry =
  ground +
  line('M-40 24Q-30 -44 26 -78Q26 -20 40 30', '#3D9A3A', 7) +
  oneCherry(-40, 40) +
  oneCherry(40, 46) +
  fruitLeaf(22, -74, 24, 0.95);

const apple =
  ground +
  shaded(
    ['#E8FF9E', '#7CD63A', '#2A8A1E'],
    (f) =>
      path(
        'M0 -34C22 -58 78 -48 78 10C78 58 42 88 18 82Q0 76 -18 82C-42 88 -78 58 -78 10C-78 -48 -22 -58 0 -34z',
        f,
      ),
    DIAGONAL,
  ) +
  gloss(-42, -8, 15, 24, 18) +
  line('M0 -32Q0 -58 12 -76', '#7A4A1E', 8) +
  fruitLeaf(4, -54, 0);

/**
 * Three half discs share the cut edge at y = -24, with radii 94, 82 and 73, which leaves 12 units
 * of green rind and 9 of pale rind. The ends of an arc lie exactly one diameter apart, so a new
 * radius needs new end points as well.
 */
const watermelon =
  ground +
  at(
    0,
    -8,
    shaded(['#4DBE4A', '#14782E'], (f) => path('M-94 -24A94 94 0 0 0 94 -24z', f)) +
      path('M-82 -24A82 82 0 0 0 82 -24z', '#F3FFD0') +
      shaded(['#FF8A8A', '#F0304E', '#C0103A'], (f) => path('M-73 -24A73 73 0 0 0 73 -24z', f)) +
      [
        [-44, 0],
        [-16, 6],
        [16, 6],
        [44, 0],
        [-28, 28],
        [0, 34],
        [28, 28],
      ]
        .map(([x, y]) => ellipse(x!, y!, 4.5, 7.5, '#3A0A1E'))
        .join('') +
      line('M-62 -15H40', '#fff', 5, 'opacity=".5"'),
    1,
    -14,
  );

const mango =
  ground +
  at(
    0,
    6,
    shaded(
      ['#FFF07A', '#FFA81E', '#E5482E'],
      (f) =>
        path(
          'M-28 -60C20 -80 82 -34 78 16C74 62 22 84 -24 72C-70 60 -86 10 -66 -24C-56 -44 -46 -54 -28 -60z',
          f,
        ),
      DIAGONAL,
    ) + gloss(-32, -22, 15, 24, 28),
  ) +
  line('M-22 -54Q-22 -70 -12 -80', '#7A4A1E', 8) +
  fruitLeaf(-18, -60, 4);

/**
 * The five sepals start from one point at (0, -44), 36 degrees apart, and are painted late to
 * cover the notch at the top of the berry.
 */
const strawberry =
  ground +
  shaded(
    ['#FF8A8A', '#F0203E', '#9A0A2A'],
    (f) => path('M0 -42C34 -58 78 -44 74 0C70 44 26 88 0 88S-70 44 -74 0C-78 -44 -34 -58 0 -42z', f),
    DIAGONAL,
  ) +
  [
    [-44, -10],
    [-16, -4],
    [14, -10],
    [44, -6],
    [-32, 20],
    [0, 24],
    [30, 20],
    [-14, 48],
    [16, 48],
    [0, 70],
  ]
    .map(([x, y]) => ellipse(x!, y!, 3.6, 5.4, '#FFE07A'))
    .join('') +
  gloss(-46, -22, 11, 7, -38, 0.5) +
  shaded(LEAF, (f) =>
    [-72, -36, 0, 36, 72]
      .map((turn) => at(0, -44, path('M0 8C-16 -4 -14 -26 0 -42C14 -26 16 -4 0 8z', f), 1, turn))
      .join(''),
  ) +
  line('M0 -50Q0 -74 10 -86', '#3D9A3A', 8);

/**
 * Ten corners joined with `L`; `star` adds the leading `M` and the closing `z`, so this is not a
 * full path by itself.
 */
const starPath = times(10, (i) => {
  // Subtracting a quarter turn puts the first corner at the top. Even corners are tips at 88 and
  // odd ones are notches at 42.
  const [turn, reach] = [(i / 10) * Math.PI * 2 - Math.PI / 2, i % 2 ? 42 : 88];
  // The centre is at y = 6, so the first tip is at (0, -82) and the notch opposite, i = 5, at (0,
  // 48).
  return `${n(Math.cos(turn) * reach)} ${n(6 + Math.sin(turn) * reach)}`;
}).join('L');
const star =
  glow(0, 4, 100, '#7FC8FF', 0.7) +
  shaded(['#FFFBD0', '#FFD21F', '#F08A00'], (f) =>
    path(`M${starPath}z`, f, 'stroke="#FFF3B0" stroke-width="7" stroke-linejoin="round"'),
  ) +
  gloss(-18, -24, 15, 7, -40) +
  glint(58, -60, 20) +
  glint(-62, 52, 13);

/**
 * The jewels sit 6 units above the three tips of the outline, so moving a tip means moving its
 * jewel in the list too.
 */
const crown =
  glow(0, 4, 100, '#FFB52E', 0.7) +
  shaded(['#FFF6B8', '#FFC21F', '#C66A00'], (f) =>
    path(
      'M-74 56L-86 -30L-42 4L0 -66L42 4L86 -30L74 56Q0 74 -74 56z',
      f,
      'stroke="#FFF3B0" stroke-width="5" stroke-linejoin="round"',
    ),
  ) +
  path('M-74 40Q0 58 74 40L72 58Q0 76 -72 58z', '#B85A00', 'opacity=".45"') +
  [
    [-86, -36],
    [0, -72],
    [86, -36],
  ]
    .map(
      ([x, y]) =>
        shaded(['#FF9ABB', '#E01258'], (f) => circle(x!, y!, 12, f)) +
        circle(x! - 4, y! - 4, 3.5, '#fff', 0.8),
    )
    .join('') +
  shaded(['#9AE8FF', '#2A7BEA'], (f) => path('M0 10L18 30L0 50L-18 30z', f)) +
  mirrored(shaded(['#FF9ABB', '#E01258'], (f) => circle(42, 32, 9, f))) +
  glint(-48, -4, 14);

/**
 * The outer keys become folders and the inner keys file names, so renaming a drawing that is
 * listed in shorthand also renames its picture. The same key may stand for different drawings:
 * `corn`, `skewer` and `steak` have their own versions in `hot_greedy`, while its `hotdog` is the
 * plain one with a flame behind it.
 */
const wheels: Record<string, Record<string, string>> = {
  greedy_v2: { tomato, cabbage, corn, carrot, hotdog, skewer, ham, steak, pizza, salad },
  hot_greedy: {
    chili,
    taco,
    corn: grilledCorn,
    fries,
    hotdog: at(0, -20, flame(), 0.72) + hotdog,
    skewer: bbqSkewer,
    ribs,
    steak: volcanoSteak,
    fire_hub: fireHub,
    inferno,
    fiesta,
  },
  fruit_slot: {
    orange,
    lemon,
    grapes,
    cherry,
    apple,
    watermelon,
    mango,
    strawberry,
    star_lucky: star,
    gold_lucky: crown,
  },
  animal_rush: { rabbit, panda, deer, sheep, fox, wolf, tiger, lion, hunters, herd },
};

/**
 * The width matches the 224 that `square` gives the drawing; change both together.
 */
const PIXELS = { width: 224, colors: 200 };
/**
 * The view reaches from -104 to 104, which leaves a margin of 4 around the square of 200 for glows
 * and strokes. One unit becomes 224 / 208, or about 1.08 pixels.
 */
const square = (body: string) => svg(224, 224, body, '-104 -104 208 208');

/**
 * Saves the pictures one after another and adds up what `save` returns. If one save fails, the
 * promise rejects: the remaining pictures are skipped and no total is printed.
 */
export async function wheelTiles(): Promise<void> {
  let bytes = 0;
  // The saves must stay in sequence, because `bytes += await` reads `bytes` before it waits. Saves
  // running side by side would overwrite each other's sums.
  for (const [folder, pictures] of Object.entries(wheels))
    for (const [name, body] of Object.entries(pictures))
      bytes += await save(`assets/games/${folder}/layers/real/${name}.png`, square(body), PIXELS);
  // The chef's head is not a tile, so it is kept out of `wheels` and goes one folder above `real`.
  bytes += await save('assets/games/greedy_v2/layers/chef_head.png', square(chefHead), PIXELS);
  console.log(`wheel tiles: ${n(bytes / 1024)} KB`);
}
