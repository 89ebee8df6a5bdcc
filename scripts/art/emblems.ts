/** The emblems of campaigns, rankings and rewards, each drawn around 0 in a square of 200. */
import { glint, n, times } from './draw';
import { at, circle, diya, ellipse, glow, heart, line, path, rect, shaded } from './scenery';

const GOLD = ['#FFF1B8', '#FFC933', '#E88A1A'];
/**
 * Gives the painter a gold fill to use on as many shapes as it likes. The gradient leans to the
 * right, so the light seems to come from the upper left.
 */
const gold = (paint: (fill: string) => string) => shaded(GOLD, paint, [0.1, 0, 0.7, 1]);

/**
 * The darker disc lies 3 lower and peeks out below the face, which gives the coin its thickness.
 * At size 1 the face has a radius of 26.
 */
export const coin = (x: number, y: number, size = 1, turn = 0) =>
  at(
    x,
    y,
    `${circle(0, 3, 26, '#B8651E') + gold((f) => circle(0, 0, 26, f))}<circle r="18.5" fill="none" stroke="#E88A1A" stroke-width="3"/>${glint(0, 0, 13, '#FFF8DC')}`,
    size,
    turn,
  );

/**
 * Only two colours are needed, because the lighter facets are translucent white over the first
 * one. At size 1 the stone is 76 wide, so the plaques' 0.36 makes it about 27. It reaches 20 up
 * but 36 down, so x and y are not its middle.
 */
export const gem = (x: number, y: number, size: number, color: string, dark: string) =>
  at(
    x,
    y,
    path('M-24 -20H24L38 -2L0 36L-38 -2z', color) +
      path('M-12 -2L0 36L12 -2z', '#fff', 'opacity=".35"') +
      path('M-24 -20L-12 -2H-38zM24 -20L12 -2H38z', dark, 'opacity=".55"') +
      path('M-24 -20H24L12 -2H-12z', '#fff', 'opacity=".55"'),
    size,
  );

/**
 * The middle tip is higher than the outer ones, hence the test on x: the ball at 0 sits at -82,
 * the other two at -46. The whole crown runs from -92 to 68, which is why its entry in emblems
 * moves it down a little.
 */
const crown =
  gold(
    (f) =>
      path(
        'M-72 46L-88 -34C-90 -44 -80 -48 -74 -42L-40 -12L-8 -72C-4 -80 4 -80 8 -72L40 -12L74 -42C80 -48 90 -44 88 -34L72 46z',
        f,
      ) + rect(-74, 48, 148, 20, 8, f),
  ) +
  [-82, 0, 82].map((x) => circle(x, x ? -46 : -82, 10, '#FFF1B8')).join('') +
  gem(0, 20, 0.56, '#FF5F8A', '#C2184A') +
  gem(-42, 24, 0.38, '#5CE0B0', '#128A62') +
  gem(42, 24, 0.38, '#5CE0B0', '#128A62') +
  line('M-60 58H60', '#FFF8DC', 3, 'opacity=".7"');

/**
 * The ribbon is one flat colour; translucent black shades the inside of the loops and the edge
 * under the lid, so the shading works with whatever colour is passed. The knot is painted last to
 * cover the place where the loops meet.
 */
const box = (body: string[], ribbon: string) =>
  ellipse(0, 84, 84, 10, '#000', 'opacity=".25"') +
  shaded(body, (f) => rect(-66, -12, 132, 94, 10, f) + rect(-78, -44, 156, 38, 9, f)) +
  rect(-15, -44, 30, 126, 0, ribbon) +
  rect(-78, -10, 156, 7, 0, '#000', 'opacity=".16"') +
  path(
    'M0 -46C-22 -92 -70 -92 -64 -62C-60 -46 -24 -44 0 -46zM0 -46C22 -92 70 -92 64 -62C60 -46 24 -44 0 -46z',
    ribbon,
  ) +
  path(
    'M-8 -52C-22 -74 -46 -76 -46 -64C-44 -56 -24 -52 -8 -52zM8 -52C22 -74 46 -76 46 -64C44 -56 24 -52 8 -52z',
    '#000',
    'opacity=".22"',
  ) +
  circle(0, -48, 12, ribbon);

/**
 * The handles are painted after the cup but within the same gold call, and the light lip follows
 * later so that it covers the top edge of the cup.
 */
const trophy =
  gold(
    (f) =>
      path('M-46 -76H46V-26C46 14 24 32 0 32S-46 14 -46 -26z', f) +
      line('M-46 -58H-80C-82 -20 -66 -2 -40 2M46 -58H80C82 -20 66 -2 40 2', f, 11) +
      path('M-9 28H9L14 56H-14z', f),
  ) +
  rect(-40, 54, 80, 30, 7, '#9A5AE8') +
  rect(-52, -84, 104, 14, 7, '#FFF1B8') +
  path('M0 -56L8 -38L28 -36L13 -22L17 -2L0 -12L-17 -2L-13 -22L-28 -36L-8 -38z', '#FFF8DC');

/**
 * The inner picture is painted last and is not clipped, so the caller has to keep it within the
 * red field, which is about 68 wide to each side at the top.
 */
const shield = (inner: string, rim = GOLD) =>
  shaded(rim, (f) =>
    path('M0 -92C26 -74 54 -66 84 -66C88 14 56 66 0 94C-56 66 -88 14 -84 -66C-54 -66 -26 -74 0 -92z', f),
  ) +
  shaded(['#E8304F', '#7A0F2E'], (f) =>
    path('M0 -74C22 -60 44 -53 68 -52C70 12 44 52 0 75C-44 52 -70 12 -68 -52C-44 -53 -22 -60 0 -74z', f),
  ) +
  inner;

/**
 * The head ends at 12 and the handle starts at 20; the light band from 8 to 22 bridges that gap,
 * so it has to come after both. The tilt turns the finished microphone around 0.
 */
const microphone = (tilt: number) =>
  at(
    0,
    0,
    shaded(['#5A4A88', '#22123C'], (f) => path('M-15 20H15L9 96H-9z', f)) +
      gold((f) => rect(-33, -66, 66, 78, 32, f)) +
      times(4, (i) => line(`M-28 ${-48 + i * 15}H28`, '#B8651E', 2, 'opacity=".5"')).join('') +
      line('M-11 -62V6M11 -62V6', '#B8651E', 2, 'opacity=".5"') +
      rect(-36, 8, 72, 14, 6, '#FFF1B8'),
    1,
    tilt,
  );

/**
 * The stroke has the colour of the fill and round joins, which softens the points. It is scaled
 * together with the star: at 0.95 it adds 5.7 around the outline.
 */
const star = (size: number, f: string) =>
  path(
    'M0 -92L26 -34L88 -28L42 14L56 76L0 44L-56 76L-42 14L-88 -28L-26 -34z',
    f,
    `stroke="${f}" stroke-width="12" stroke-linejoin="round" transform="scale(${size})"`,
  );

/**
 * Positions are steps on a grid from -1 to 1, so [-1, 1] becomes (-19, 19), the lower left pip.
 */
const pips = (list: number[][], ink: string) =>
  list.map(([x, y]) => circle(x! * 19, y! * 19, 7.5, ink)).join('');
/**
 * The shadow is the same square 4 lower. The outermost pips reach 26.5 from the middle and stay
 * well inside the half width of 38.
 */
const die = (color: string, ink: string, list: number[][]) =>
  rect(-38, -34, 76, 76, 17, '#000', 'opacity=".2"') + rect(-38, -38, 76, 76, 17, color) + pips(list, ink);

/**
 * Bowl, spout, handle, foot and lid overlap and share one gold call, so they read as one body. The
 * dark ellipse then marks the seam below the lid, and the stone and the gleam go on top.
 */
const lamp =
  gold(
    (f) =>
      path('M-62 16C-70 -26 66 -30 74 8C78 18 62 44 6 46C-34 46 -58 36 -62 16z', f) +
      path('M60 -4C80 -14 92 -34 104 -40C108 -32 96 8 66 22z', f) +
      line('M-58 4C-104 -24 -106 36 -56 26', f, 9) +
      path('M-16 44H26L38 64H-28z', f) +
      rect(-38, 62, 86, 11, 5, f) +
      path('M-28 -16C-26 -38 38 -38 40 -16z', f) +
      circle(6, -42, 8, f),
  ) +
  ellipse(6, -14, 42, 6, '#B8651E', 'opacity=".5"') +
  gem(6, 16, 0.5, '#FF5F8A', '#B0184A') +
  line('M-44 10q8 -16 26 -18', '#fff', 6, 'opacity=".75"');

/**
 * Finished markup, built once when the module loads, which other drawings place with at(). Within
 * an entry the later parts cover the earlier ones. The pumpkin shows this: its segments go from
 * the outside in, at -44, 44, -22, 22 and 0, growing from 33.2 to 37.6 and 42 in radius, so the
 * middle one lies in front. The swords are one blade mirrored by a scale of -1, with the shield
 * over the crossing.
 */
export const emblems: Record<string, string> = {
  diwali: at(0, 46, diya('#E8703A'), 2),
  halloween:
    glow(0, 10, 110, '#FF8A2E', 0.5) +
    [-44, 44, -22, 22, 0]
      .map((x, i) =>
        ellipse(
          x,
          20,
          42 - Math.abs(x) * 0.2,
          56,
          ['#D9601A', '#D9601A', '#EC7724', '#EC7724', '#F98B35'][i]!,
        ),
      )
      .join('') +
    path('M-52 6L-18 8L-34 -16zM52 6L18 8L34 -16z', '#3A0F1E') +
    path('M-56 34C-36 66 36 66 56 34L38 42L24 34L10 46L-8 36L-24 46L-38 36z', '#3A0F1E') +
    path('M-58 -30H58C66 -20 -66 -20 -58 -30z', '#5A2A9C') +
    path('M-36 -30L8 -98L24 -90L36 -30z', '#7B3FD0') +
    path('M-37 -40H33L36 -28H-38z', '#FFC23D'),
  'app-release':
    rect(-46, -90, 92, 172, 18, '#14233A') +
    shaded(['#7B57E0', '#E0559A'], (f) => rect(-39, -82, 78, 156, 12, f)) +
    rect(-12, -78, 24, 6, 3, '#14233A') +
    gold((f) =>
      [-23, -11.5, 0, 11.5, 23].map((x, i) => rect(x - 4, -42, 8, [9, 16, 46, 16, 9][i]!, 4, f)).join(''),
    ) +
    rect(-28, 28, 56, 22, 11, '#fff') +
    line('M0 33V43M-5 39L0 44L5 39', '#1E9E6A', 3) +
    at(62, 40, box(['#FF7A9E', '#D9305F'], '#FFD36B'), 0.44) +
    glint(-66, -54, 17, '#FFF1B8') +
    glint(66, -60, 12, '#fff'),
  share:
    box(['#6FA8FF', '#2F57D9'], '#FFD23D') +
    line('M52 -62L80 -84M52 -62L86 -48', '#fff', 6) +
    [
      [52, -62],
      [82, -86],
      [88, -46],
    ]
      .map(([x, y]) => circle(x!, y!, 13, '#fff') + circle(x!, y!, 7, '#FF5F8A'))
      .join('') +
    coin(-76, 58, 0.85, -12) +
    coin(-58, 76, 0.7),
  crown: at(0, 8, crown),
  rings: `${glow(0, 0, 100, '#FF9EC4', 0.5) + gold((f) => `<circle cx="-32" cy="22" r="48" fill="none" stroke="${f}" stroke-width="15"/><circle cx="32" cy="22" r="48" fill="none" stroke="${f}" stroke-width="15"/>`)}<path d="M-5 -20A48 48 0 0 1 15 14" fill="none" stroke="#FFF1B8" stroke-width="15"/>${at(
    -32,
    -40,
    shaded(['#FF9EC4', '#F0306A'], (f) => heart(f)),
    0.6,
  )}${at(
    34,
    -42,
    shaded(['#fff', '#BFE3FF'], (f) => heart(f)),
    0.5,
  )}${glint(74, -62, 14, '#fff')}`,
  dice:
    coin(-70, 56, 0.95, -14) +
    coin(72, 50, 1, 12) +
    coin(0, 72, 1.05) +
    at(
      -30,
      -4,
      die('#FF4F6D', '#fff', [
        [-1, -1],
        [1, -1],
        [0, 0],
        [-1, 1],
        [1, 1],
      ]),
      1.08,
      -14,
    ) +
    at(
      42,
      -24,
      die('#fff', '#2a1640', [
        [-1, -1],
        [1, 1],
        [0, 0],
      ]),
      0.92,
      18,
    ) +
    glint(-76, -58, 15, '#FFF1B8'),
  gift:
    at(0, 4, box(['#FFD86B', '#E8921E'], '#D9204F')) +
    glint(70, -74, 17, '#fff') +
    glint(-78, 12, 12, '#FFF1B8'),
  star: gold((f) => star(0.95, f)) + at(4, 6, microphone(24), 0.78),
  family: at(0, 0, shield(at(0, 4, crown, 0.56) + line('M-30 52H30', '#FFC933', 5))),
  love:
    glow(0, 0, 100, '#FF5F8A', 0.5) +
    at(
      -14,
      -4,
      shaded(['#FF9EB8', '#E01F56'], (f) => heart(f)),
      1.75,
      -10,
    ) +
    at(
      46,
      42,
      shaded(['#FFD98A', '#FF7A4D'], (f) => heart(f)),
      0.95,
      14,
    ) +
    line('M-62 -32q8 -18 26 -20', '#fff', 8, 'opacity=".75"') +
    glint(58, -56, 18, '#fff'),
  trophy: at(0, 2, trophy),
  swords:
    [-1, 1]
      .map(
        (s) =>
          `<g transform="scale(${s} 1) rotate(42)">${shaded(['#fff', '#B9A8E8'], (f) => path('M-9 -112L0 -126L9 -112V30H-9z', f))}${gold((f) => rect(-26, 30, 52, 11, 5, f) + rect(-6, 40, 12, 32, 5, f) + circle(0, 76, 9, f))}</g>`,
      )
      .join('') + at(0, 4, shield(at(0, 0, path('M8 -52L-30 6H-6L-12 50L30 -12H6z', '#FFE07A'))), 0.72),
  lamp: at(-4, 0, lamp),
  rocket: at(
    0,
    0,
    path('M-14 54C-26 92 0 118 0 118S26 92 14 54z', '#FF8A2E') +
      path('M-7 54C-14 78 0 92 0 92S14 78 7 54z', '#FFE07A') +
      path('M-26 16C-50 30 -48 58 -46 64L-22 48zM26 16C50 30 48 58 46 64L22 48z', '#E8476A') +
      shaded(['#fff', '#C9C2F0'], (f) => path('M0 -92C34 -62 36 6 23 56H-23C-36 6 -34 -62 0 -92z', f)) +
      path('M0 -92C16 -78 24 -58 27 -40H-27C-24 -58 -16 -78 0 -92z', '#E8476A') +
      circle(0, -12, 15, '#4A3A9C') +
      circle(0, -12, 10, '#8FE0FF'),
    0.86,
    30,
  ),
  pocket:
    ellipse(0, 88, 62, 8, '#000', 'opacity=".25"') +
    shaded(['#FF5F6D', '#C2183A'], (f) => rect(-60, -84, 120, 168, 16, f)) +
    path('M-60 -68V-68C-60 -78 -54 -84 -44 -84H44C54 -84 60 -78 60 -68V-30Q0 24 -60 -30z', '#E8304F') +
    line('M-60 -30Q0 24 60 -30', '#FFC933', 5) +
    coin(0, -2, 1.15) +
    times(5, (i) => circle(-36 + i * 18, 56, 4, '#FFC933')).join(''),
};

/**
 * Each beam fills the first half of its step and leaves the second half open. With 30 beams a step
 * is 12 degrees: 6 of light, 6 of gap. The opacity sits on the group, so the beams are blended as
 * one layer where they meet in the centre.
 */
export const rays = (x: number, y: number, reach: number, count: number, color: string, opacity: number) =>
  `<g opacity="${opacity}">${times(count, (i) => {
    const [a, b] = [(i / count) * Math.PI * 2, ((i + 0.5) / count) * Math.PI * 2];
    return path(
      `M${x} ${y}L${n(x + reach * Math.cos(a))} ${n(y + reach * Math.sin(a))}L${n(x + reach * Math.cos(b))} ${n(y + reach * Math.sin(b))}z`,
      color,
    );
  }).join('')}</g>`;
