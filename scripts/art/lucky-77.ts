/** 77 Deza: its wheel, the frame round it, what can win, and the chips. */
import { glint, n, save, svg, times } from './draw';
import { at, circle, ellipse, glow, line, path, rect, shaded } from './scenery';

const FOLDER = 'assets/games/fruit_lucky77';
const METAL = ['#fff6cf', '#ffc63c', '#a8560c', '#ffd97a'];
const TAU = Math.PI * 2;

/**
 * The baseline lies 0.34 of the size below 0, 19.72 for size 58, which puts digits about in the
 * middle. The text goes in unescaped, so it can't hold `<` or `&`.
 */
const word = (text: string, size: number, fill: string, more = '') =>
  `<text x="0" y="${n(size * 0.34)}" font-family="Baloo 2, Nunito, Arial, sans-serif" font-weight="900" font-size="${size}" text-anchor="middle" fill="${fill}" ${more}>${text}</text>`;

// Each around 0, in a square of 200.

const watermelon = at(
  0,
  -30,
  shaded(['#7be07a', '#17803c', '#0a4d26'], (f) => path('M-92 0A92 92 0 0 0 92 0z', f)) +
    path('M-78 0A78 78 0 0 0 78 0z', '#eafbd0') +
    shaded(['#ff8a8a', '#f0304f', '#c2143a'], (f) => path('M-69 0A69 69 0 0 0 69 0z', f)) +
    [
      [-42, 18],
      [-14, 14],
      [16, 16],
      [42, 20],
      [-26, 42],
      [2, 46],
      [28, 42],
    ]
      .map(([x = 0, y = 0]) =>
        ellipse(x, y, 4.5, 7.5, '#3a0a1c', `transform="rotate(${n(-x / 3)} ${x} ${y})"`),
      )
      .join('') +
    line('M-56 16Q-44 48 -14 60', '#fff', 6, 'opacity=".35"') +
    rect(-92, -5, 184, 9, 4, '#fff', 'opacity=".35"'),
  1,
  -14,
);

const plum =
  line('M4 -56Q6 -78 22 -88', '#7a4a1c', 8) +
  shaded(['#a8f07a', '#2fa84f', '#12602e'], (f) => path('M14 -68Q38 -98 74 -80Q58 -50 14 -68z', f)) +
  line('M20 -70Q42 -82 64 -78', '#d8ffb8', 3, 'opacity=".8"') +
  shaded(
    ['#d59bff', '#8b3fd9', '#4c1494', '#2a0a5c'],
    (f) => path('M2 -58C46 -74 78 -34 72 12C66 56 34 76 0 76S-66 56 -72 12C-78 -34 -44 -74 2 -58z', f),
    [0.15, 0, 0.85, 1],
  ) +
  path('M2 -58C-12 -30 -14 22 0 76', 'none', 'stroke="#2a0a5c" stroke-width="5" opacity=".35"') +
  ellipse(-34, -20, 15, 26, '#fff', 'opacity=".42" transform="rotate(24 -34 -20)"') +
  circle(-18, 20, 5, '#fff', 0.35);

/**
 * The same outline three times: dark and shifted by 4 7 as a shadow, in metal with a thick stroke,
 * then in red without one. The outer 4.5 of the metal stroke stay visible as a rim.
 */
const seven = (x: number, turn: number) =>
  at(
    x,
    0,
    path(
      'M-40 -62H42V-36L8 66H-30L4 -28H-40z',
      '#5a0c20',
      'transform="translate(4 7)" stroke="#5a0c20" stroke-width="10" stroke-linejoin="round"',
    ) +
      shaded(METAL, (f) =>
        path(
          'M-40 -62H42V-36L8 66H-30L4 -28H-40z',
          f,
          'stroke="#fff3c4" stroke-width="9" stroke-linejoin="round"',
        ),
      ) +
      shaded(['#ff8a6a', '#f0203f', '#a80c34'], (f) => path('M-40 -62H42V-36L8 66H-30L4 -28H-40z', f)) +
      path('M-34 -57H36V-48H-34z', '#fff', 'opacity=".5"'),
    0.92,
    turn,
  );

const sevens =
  glow(0, 0, 98, '#ffc63c', 0.7) + seven(-36, -8) + seven(40, 4) + glint(76, -66, 22) + glint(-82, 50, 14);

/**
 * Moves a drawing from around 0 to the centre of the picture and scales it from its grid of 200. A
 * chip at 96 is drawn at 0.48.
 */
const square = (body: string, size = 200) => svg(size, size, at(size / 2, size / 2, body, size / 200));

/**
 * Angle 0 is at the top and angles grow clockwise: a quarter turn at radius 300 gives x = 300 and
 * y = 0. The result is text, ready for a path; callers that need numbers split it again.
 */
const point = (radius: number, turn: number) =>
  `${n(Math.sin(turn) * radius)} ${n(-Math.cos(turn) * radius)}`;

/**
 * Listed from rim to hub: `wheel` puts the last colour near the centre and the first at the edge.
 * The keys are the kinds that `wheel` chooses from.
 */
const FIELDS = {
  seven: ['#fff0a8', '#ffc21f', '#e0760c'],
  watermelon: ['#8df0a8', '#1fa855', '#0a5a30'],
  plum: ['#c99bff', '#7c3aed', '#3a1488'],
};

/** Nine fields; the first lies at the top, the others follow clockwise. */
const wheel = () => {
  // Half a field, 20 degrees. Field i is centred on 40 * i degrees, so field 1 lies between 20 and
  // 60.
  const half = TAU / 18;
  const fields = times(9, (i) => {
    const middle = i * 2 * half;
    // Odd fields get the melon and even ones the plum, four each beside the single seven. As field
    // 8 is even and field 1 odd, no two equal fields touch, not even across the top.
    const kind = i === 0 ? 'seven' : i % 2 ? 'watermelon' : 'plum';
    const face = { seven: sevens, watermelon, plum }[kind];
    const colors = FIELDS[kind];
    const id = `field${i}`;
    // The picture sits 206 from the hub and is turned by its field's own angle, so its foot points
    // to the hub wherever the field lies.
    return (
      `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="300"><stop offset=".2" stop-color="${colors[2]}"/><stop offset=".68" stop-color="${colors[1]}"/><stop offset="1" stop-color="${colors[0]}"/></radialGradient>` +
      path(`M0 0L${point(300, middle - half)}A300 300 0 0 1 ${point(300, middle + half)}z`, `url(#${id})`) +
      at(
        Math.sin(middle) * 206,
        -Math.cos(middle) * 206,
        glow(0, 0, 118, '#fff', 0.55) + face,
        i === 0 ? 0.8 : 0.74,
        i * 40,
      )
    );
  }).join('');
  // Odd multiples of half a field, at 20, 60, 100 degrees and so on, are the borders between
  // fields; the pins stand on them too.
  const spokes = times(9, (i) => line(`M0 0L${point(298, (i * 2 + 1) * half)}`, '#ffe9a3', 6)).join('');
  const pins = times(9, (i) => {
    const [x = 0, y = 0] = point(284, (i * 2 + 1) * half)
      .split(' ')
      .map(Number);
    return circle(x, y + 2, 9, '#5a2a08') + shaded(METAL, (f) => circle(x, y, 8, f));
  }).join('');
  return svg(
    600,
    600,
    `<g transform="translate(300 300)">${fields}${spokes}${pins}<circle r="296" fill="none" stroke="#fff3c4" stroke-width="5" opacity=".7"/></g>`,
  );
};

const ring = (radius: number, width: number, colors: string[]) =>
  shaded(
    colors,
    (f) => `<circle r="${radius}" fill="none" stroke="${f}" stroke-width="${width}"/>`,
    [0.2, 0, 0.8, 1],
  );

/**
 * Radius of the opening, 284.92. It meets the rim in `frame`, whose ring of radius 312 and width
 * 54 begins at 285.
 */
const HOLE = 0.838 * 340;

/** The parts that don't turn: rim, lamps, pointer, hub, and the light that falls on the glass. */
const frame = () => {
  // The half step keeps lamps away from the top, where the pointer is: the first stands at 10
  // degrees, the last at 350. Eighteen is even, so the two colours alternate all the way round.
  const lamps = times(18, (i) => {
    const [x = 0, y = 0] = point(312, ((i + 0.5) / 18) * TAU)
      .split(' ')
      .map(Number);
    const color = i % 2 ? '#fff6cf' : '#ff7ad9';
    return glow(x, y, 26, color, 0.85) + circle(x, y, 8, color);
  }).join('');
  return svg(
    680,
    680,
    `<g transform="translate(340 340)">
      ${ring(312, 54, ['#ff5a8a', '#b01050', '#5a0838', '#e0307a'])}
      ${ring(336, 7, METAL)}${ring(HOLE + 2, 9, METAL)}
      <circle r="${HOLE - 9}" fill="none" stroke="#000" stroke-width="14" opacity=".22"/>
      ${lamps}
      ${path('M-232 -128A265 265 0 0 1 232 -128Q0 -232 -232 -128z', '#fff', 'opacity=".13"')}
      <g transform="translate(0 3)">${circle(0, 8, 66, '#000', 0.35)}${shaded(METAL, (f) => circle(0, 0, 64, f), [0.1, 0, 0.9, 1])}${shaded(['#ff6a8a', '#c2143a', '#5a0820'], (f) => circle(0, 0, 50, f))}
      ${at(0, 2, word('77', 58, '#fff0a8', 'stroke="#5a0820" stroke-width="7" paint-order="stroke" stroke-linejoin="round"'))}${ellipse(-12, -28, 24, 10, '#fff', 'opacity=".4" transform="rotate(-14 -12 -28)"')}</g>
      ${path('M-40 -336H40Q44 -300 0 -232Q-44 -300 -40 -336z', '#3a0420', 'opacity=".4" transform="translate(0 9)"')}
      ${shaded(METAL, (f) => path('M-40 -336H40Q44 -300 0 -232Q-44 -300 -40 -336z', f, 'stroke="#fff6cf" stroke-width="4" stroke-linejoin="round"'))}
      ${shaded(['#ff8aa8', '#e0203f'], (f) => circle(0, -304, 17, f))}${circle(-5, -310, 5, '#fff', 0.8)}
    </g>`,
  );
};

const CHIPS = [
  [0, '#ff7a7a', '#c21d2f'],
  [2, '#5be0ea', '#0e6c7a'],
  [4, '#7ae89a', '#157a38'],
  [6, '#ffd46a', '#c26a05'],
  [8, '#c99bff', '#5b1fb0'],
] as const;

/**
 * The inner disc has the two colours the other way round, which makes it look sunk into the chip.
 * The eight marks stand 45 degrees apart.
 */
const chip = (light: string, dark: string) =>
  circle(0, 6, 92, '#000', 0.3) +
  shaded([light, dark], (f) => circle(0, 0, 92, f)) +
  times(8, (i) => at(0, 0, rect(-15, -92, 30, 26, 5, '#fff', 'opacity=".94"'), 1, i * 45)).join('') +
  `<circle r="63" fill="none" stroke="#fff" stroke-width="6" opacity=".9"/>` +
  shaded([dark, light], (f) => circle(0, 0, 58, f)) +
  shaded(METAL, (f) => path('M0 -38L11 -13L38 -10L18 9L23 36L0 23L-23 36L-18 9L-38 -10L-11 -13z', f)) +
  ellipse(-30, -58, 34, 12, '#fff', 'opacity=".4" transform="rotate(-26 -30 -58)"');

/**
 * Puts wheel and frame together on the frame's grid of 680. At 0.95 the wheel's radius of 300
 * becomes 285 and fills the opening; 0.27 then brings 680 down to about 184, within the square of
 * 200.
 */
const icon = () =>
  at(
    0,
    0,
    ellipse(0, 88, 70, 9, '#000', 'opacity=".28"') +
      at(
        0,
        -2,
        `<g transform="translate(-340 -340)">${frameless(wheel(), 340, 0.95)}${frameless(frame(), 340, 1)}</g>`,
        0.27,
      ) +
      at(0, 44, seven(-30, -8) + seven(34, 4), 0.72) +
      glint(72, -62, 20),
  );

/** Returns a picture's content without its `svg` element, with its centre at `middle`. */
function frameless(picture: string, middle: number, scale: number): string {
  // Uses the first `width` in the text for both directions, so the picture has to be square. The
  // wheel's 600 gives a shift of -300 -300. Without a match the size would be NaN and spoil the
  // transform.
  const size = Number(/width="(\d+)"/.exec(picture)?.[1]);
  const body = picture.replace(/^<svg[^>]*>|<\/svg>$/g, '');
  return `<g transform="translate(${middle} ${middle}) scale(${scale}) translate(${-size / 2} ${-size / 2})">${body}</g>`;
}

export async function lucky77(): Promise<void> {
  const colors = 256;
  await save(`${FOLDER}/bigImage/turntable_in.png`, wheel(), { width: 560, colors });
  await save(`${FOLDER}/bigImage/turntable_out.png`, frame(), { width: 640, colors });
  // The keys become file names, so their capitals count.
  const targets = { img_watermelon: watermelon, img_Plum: plum, img_77: sevens };
  for (const [name, body] of Object.entries(targets))
    await save(`${FOLDER}/texture/common/${name}.png`, square(body, 220), { colors });
  for (const [place, light, dark] of CHIPS)
    await save(`${FOLDER}/sprites/atlas_13d56275/chips_${place}.png`, square(chip(light, dark), 96), {
      colors,
    });
  await save('assets/games/icons/common_lucky_77_spin_ic.webp', square(icon(), 200), { quality: 86 });
}
