/** Backdrops behind a profile's picture: wide, richest at the sides, calm where the face stands. */
import { type Chance, chance, glint, n, radial, save, svg, times } from './draw';
import {
  at,
  circle,
  dome,
  ellipse,
  glow,
  hills,
  line,
  moon,
  path,
  peaks,
  petals,
  rect,
  shaded,
  shimmer,
  stars,
} from './scenery';

/**
 * The units the scenes are drawn in. The pictures are saved at twice this size.
 */
const [W, H] = [512, 288];
const sky = (...colors: string[]) => shaded(colors, (f) => rect(0, 0, W, H, 0, f));
/**
 * Puts the drawing down twice, the second time flipped so that x becomes 512 - x. The text is made
 * before it gets here, so random parts are the same on both sides.
 */
const mirrored = (body: string) => `${body}<g transform="translate(${W} 0) scale(-1 1)">${body}</g>`;

/** Mist and dust: noise in one colour, torn by `rough` and thinned out by `thin`. */
function haze(seed: number, color: string, scale: number, thin: number, more = ''): string {
  // Reads the three pairs of hex digits as shares of 255, so #FF8AE0 gives about 1, 0.54 and 0.88.
  // The colour must have all six digits.
  const [red, green, blue] = [1, 3, 5].map((i) => n(Number.parseInt(color.slice(i, i + 2), 16) / 255));
  // The filter's name contains the seed, so two hazes in one picture need different seeds or they
  // would share a name. Opacity is 2.6 × noise - `thin`: at 1.15 the haze vanishes where the noise
  // is below 0.44, at 1.5 below 0.58. The noise changes 1.8 times faster downwards, so the streaks
  // lie flat.
  const filter = `<filter id="haze${seed}" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="${scale} ${n(scale * 1.8)}" numOctaves="5" seed="${seed}"/><feColorMatrix values="0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} 2.6 0 0 0 ${-thin}"/></filter>`;
  return `${filter}<rect width="${W}" height="${H}" filter="url(#haze${seed})" ${more}/>`;
}

/** A tower with lit floors and a neon edge. */
function tower(c: Chance, x: number, top: number, w: number, color: string, neon: string): string {
  // A tower 56 wide with its top at 34 has 36 rows of 10 windows, and about 42 in 100 are lit.
  // Each window takes a random number and a lit one takes more, so changing a tower's size alters
  // everything drawn after it in the scene.
  const floors = times(Math.floor((H - top) / 7), (i) =>
    times(Math.floor((w - 6) / 5), (k) =>
      c.next() < 0.42
        ? rect(
            x + 4 + k * 5,
            top + 8 + i * 7,
            3,
            3.6,
            0.4,
            c.pick(['#8FF3FF', '#FF9EF0', '#FFE7A6', '#B9A4FF']),
            `opacity="${n(c.between(0.35, 0.95))}"`,
          )
        : '',
    ).join(''),
  ).join('');
  // The neon line runs 0.7 inside the walls and is open at the foot. A mast of 16 rises above the
  // roof with a glow on its tip, so the tower needs that much room over `top`.
  return (
    rect(x, top, w, H - top, 1.5, color) +
    floors +
    line(`M${x + 0.7} ${H}V${top + 1}H${x + w - 0.7}V${H}`, neon, 1.3, 'opacity=".9"') +
    line(`M${x + w / 2} ${top}V${top - 16}`, neon, 1) +
    glow(x + w / 2, top - 16, 9, neon, 0.9)
  );
}

/** Letters that nobody reads, in a frame of light. */
const sign = (c: Chance, x: number, y: number, neon: string) =>
  glow(x + 6, y + 22, 34, neon, 0.55) +
  rect(x, y, 12, 44, 2, '#0B0524', `stroke="${neon}" stroke-width="1.4"`) +
  times(4, (i) => rect(x + 3, y + 5 + i * 9.6, c.between(3.5, 6), 5, 1, neon)).join('');

/**
 * Half-opened flower whose petals all grow from (0, 0), its foot, which `x` and `y` place in the
 * picture.
 */
const lotus = (x: number, y: number, size: number, colors: [string, string, string]) => {
  const ring = (count: number, reach: number, width: number, color: string, spread: number) =>
    times(count, (i) => {
      // Spreads the petals evenly from minus half of `spread` to plus half. Seven petals over 168
      // degrees stand at -84, -56 and so on up to 84. One petal alone would divide zero by zero.
      const angle = (i / (count - 1) - 0.5) * spread;
      return path(
        `M0 0Q${-width} ${n(-reach * 0.55)} 0 ${-reach}Q${width} ${n(-reach * 0.55)} 0 0z`,
        color,
        `transform="rotate(${n(angle)})" stroke="#fff" stroke-opacity=".35" stroke-width=".6"`,
      );
    }).join('');
  // Back to front: the widest and longest ring comes first in the third colour, then two narrower,
  // shorter rings in the second and first. Each leaves the tips of the ring behind it in sight.
  // The warm glow at the heart goes on top.
  return at(
    x,
    y,
    glow(0, -16, 74, colors[1], 0.6) +
      ellipse(0, 3, 46, 7, colors[1], 'opacity=".3"') +
      ring(7, 42, 15, colors[2], 168) +
      ring(6, 38, 14, colors[1], 116) +
      ring(5, 32, 12, colors[0], 70) +
      glow(0, -18, 20, '#FFF6C8', 0.95),
    size,
  );
};

/**
 * The dark wedge is painted over the leaf in the colour of deep water, so it looks like the notch
 * in a lily pad without cutting the shape.
 */
const pad = (x: number, y: number, size: number, color = '#0F5A5E') =>
  at(
    x,
    y,
    ellipse(0, 0, 44, 10, color) +
      ellipse(0, -1.4, 42, 8.6, '#1C8A80', 'opacity=".65"') +
      path('M0 0L40 -5L44 2z', '#06263A') +
      line('M-36 0Q0 -7 34 3M-22 5Q0 0 12 7', '#7FF0DC', 0.7, 'opacity=".5"'),
    size,
  );

/**
 * A branch that enters from the left and reaches about 190 units to the right before scaling, with
 * clouds of blossom along it.
 */
const bough = (c: Chance, x: number, y: number, size: number) => {
  // A turn of up to 72 degrees is enough, because five even petals look the same after a fifth of
  // a circle.
  const bloom = (bx: number, by: number) =>
    at(
      bx,
      by,
      petals(5, 7.5, 4.4, c.pick(['#FFD3E4', '#FFB3D2', '#FFEAF2'])) + circle(0, 0, 1.4, '#E8508C'),
      c.between(0.7, 1.35),
      c.between(0, 72),
    );
  // Lays soft round patches first and the same number of detailed blossoms over them, so the mass
  // looks full without drawing every flower. The height of the spread is about 0.6 of its width,
  // which flattens the cloud.
  const cloud = (cx: number, cy: number, spread: number, count: number) =>
    times(count, () =>
      circle(
        cx + c.between(-spread, spread),
        cy + c.between(-spread, spread) * 0.6,
        c.between(5, 12),
        c.pick(['#F58AB8', '#FF9EC8', '#FFB8D6']),
        0.85,
      ),
    ).join('') +
    times(count, () => bloom(cx + c.between(-spread, spread), cy + c.between(-spread, spread) * 0.62)).join(
      '',
    );
  // The wood goes first and the blossom covers it. The clouds sit on the bends and ends of the
  // three lines, so a change to the path means moving them too.
  return at(
    x,
    y,
    line(
      'M-30 10C20 14 60 2 104 34C126 50 140 46 158 60M52 9C70 -10 92 -12 116 -22M104 34C110 54 104 70 112 86',
      '#3A1436',
      6,
    ) +
      cloud(20, 4, 34, 20) +
      cloud(104, -16, 30, 18) +
      cloud(100, 34, 34, 20) +
      cloud(112, 84, 18, 10) +
      cloud(156, 60, 18, 10),
    size,
  );
};

const pagoda = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    glow(0, -50, 70, '#FFD08A', 0.5) +
      times(4, (i) => {
        // Half the width of the roof: 44, 36, 28 and 20 from the ground up, with each storey 21
        // higher than the last. A fifth storey would still have a width of 12, but the mast would
        // then start inside it.
        const w = 44 - i * 8;
        const top = -i * 21;
        // The walls are 1.04 × w wide and the roof 2 × w, so the eaves stand out on both sides.
        // Each roof is drawn after its own walls, and the next storey stands over its ridge.
        return (
          rect(-w * 0.52, top - 13, w * 1.04, 14, 1, '#6B1F46') +
          times(3, (k) => rect(-w * 0.36 + k * w * 0.28, top - 11, w * 0.15, 9, 1, '#FFD98A')).join('') +
          path(
            `M${-w} ${top - 12}Q${-w * 0.5} ${top - 15} ${-w * 0.3} ${top - 22}H${w * 0.3}Q${w * 0.5} ${top - 15} ${w} ${top - 12}Q0 ${top - 9} ${-w} ${top - 12}z`,
            '#3A0F33',
          )
        );
      }).join('') +
      line('M0 -84V-104', '#FFD98A', 2),
    size,
  );

/** An arch of the palace with the light that hangs in it. */
const arch = (x: number, w: number, top: number, stone: string, rim: string) => {
  // The left edge, the right edge and the middle, where the arch has its point.
  const [a, b, m] = [x, x + w, x + w / 2];
  // Runs from the floor up the left side to the point and down the right side. It is left open so
  // that the rim drawn along it has no line across the floor; the wall closes it with its own z.
  const opening = `M${a + w * 0.12} ${H}V${top + w * 0.55}C${a + w * 0.1} ${top + w * 0.26} ${a + w * 0.38} ${top + w * 0.24} ${m} ${top}C${b - w * 0.38} ${top + w * 0.24} ${b - w * 0.1} ${top + w * 0.26} ${b - w * 0.12} ${top + w * 0.55}V${H}`;
  // The even-odd rule makes the opening a hole in the stone, through which the scene behind is
  // seen. The dotted line is the same curve enlarged around the middle of the floor, so its foot
  // stays on the floor while it runs just outside the rim.
  return (
    `<path fill-rule="evenodd" d="M${a} 0H${b}V${H}H${a}z${opening}z" fill="${stone}"/>` +
    line(opening, rim, 2.6) +
    line(
      opening,
      '#FFF3C4',
      0.8,
      `transform="translate(${m} ${H}) scale(1.07 1.04) translate(${-m} ${-H})" stroke-dasharray="1 4"`,
    )
  );
};

/**
 * The cord goes up 220 units before scaling, enough to leave the picture at the top: a lantern at
 * 108 with size 1.2 has its cord end at -156.
 */
const lantern = (x: number, y: number, size: number, color: string) =>
  at(
    x,
    y,
    line('M0 -220V-17', '#C98A2E', 1.2) +
      glow(0, 0, 52, color, 0.75) +
      shaded(['#FFF6CF', color], (f) => path('M-8 -12H8L12 0L6 15H-6L-12 0z', f)) +
      line('M-8 -12L-5 0L-6 15M8 -12L5 0L6 15M-12 0H12', '#9A5A12', 1.2) +
      path('M-9 -12L0 -19L9 -12z', '#E8A93C') +
      circle(0, 18, 2.4, '#FFD36B'),
    size,
  );

/**
 * Each key becomes a file name, and its position in this list sets the seed. A scene is painted
 * from its first term to its last, far things before near ones, and it draws all its random
 * numbers from `c` in that same order. Inserting something random early on changes what follows
 * it.
 */
const scenes: Record<string, (c: Chance) => string> = {
  // The bars across the sun thicken downwards from 1.6 to 5.2. The sine lowers the distant towers
  // by up to 46 in the middle, which keeps the sun in view, and the tall ones stand at the sides.
  // The last layer darkens the foot of the street.
  theme_cyberpunk_neon: (c) =>
    sky('#070321', '#2A0F66', '#8C1F9C@.62', '#FF5FB8@.86', '#3A0F66') +
    stars(c, 46, 120) +
    glow(256, 196, 190, '#FF7AC8', 0.6) +
    shaded(['#FFE9A8', '#FF5FA8'], (f) => circle(256, 190, 62, f)) +
    [176, 190, 204, 216, 226].map((y, i) => rect(186, y, 140, 1.6 + i * 0.9, 0, '#A0288F')).join('') +
    times(24, (i) => rect(i * 22 - 4, 168 + c.between(0, 46), 20, 130, 1, '#3B1573', 'opacity=".75"')).join(
      '',
    ) +
    haze(11, '#FF8AE0', 0.012, 1.15, 'opacity=".5"') +
    times(11, (i) =>
      tower(
        c,
        2 + i * 47,
        128 + c.between(0, 52) + 46 * Math.sin((i / 10) * Math.PI),
        30 + c.between(0, 9),
        '#190A45',
        c.pick(['#37E8FF', '#C77BFF']),
      ),
    ).join('') +
    tower(c, -8, 34, 56, '#0D0530', '#37E8FF') +
    tower(c, 54, 92, 36, '#120838', '#FF5FD2') +
    tower(c, 466, 26, 56, '#0D0530', '#FF5FD2') +
    tower(c, 422, 84, 38, '#120838', '#37E8FF') +
    sign(c, 40, 74, '#FF5FD2') +
    sign(c, 462, 92, '#37E8FF') +
    sign(c, 88, 128, '#FFD23D') +
    [
      [120, 92, '#37E8FF'],
      [330, 66, '#FF5FD2'],
      [378, 112, '#FFD23D'],
    ]
      .map(
        ([x, y, color]) =>
          shaded(
            [`${color}/0`, `${color}`],
            (f) => rect(x as number, y as number, 62, 1.8, 1, f),
            [0, 0, 1, 0],
          ) + glow((x as number) + 62, (y as number) + 1, 9, color as string, 1),
      )
      .join('') +
    haze(12, '#6A2BFF', 0.016, 1.2, 'opacity=".55"') +
    shaded(['#0A0328/0', '#0A0328'], (f) => rect(0, 210, W, 78, 0, f)),

  // Hills are drawn on lower ground and shifted up, and the water from 182 down then covers their
  // feet. Reeds are mirrored, and every third one carries a brown head. Flowers at the back have a
  // size near 0.6 and those in front more than 1.1, which gives the pond its depth.
  theme_enchanted_lotus: (c) =>
    sky('#03122E', '#0C3F5C', '#1C8078@.6', '#0A4058@.64', '#031626') +
    stars(c, 64, 150) +
    moon(256, 78, 30, '#E8FFF4') +
    `<g transform="translate(0 -150)">${hills(c, 318, 34, '#0E4A58')}</g><g transform="translate(0 -128)">${hills(c, 318, 22, '#0A3446')}</g>` +
    shaded(['#1A6E78', '#052238'], (f) => rect(0, 182, W, 106, 0, f)) +
    shimmer(c, 256, 186, 130, '#D6FFF0') +
    haze(21, '#7FFFE0', 0.011, 1.25, 'opacity=".4"') +
    mirrored(
      times(
        9,
        (i) =>
          line(
            `M${4 + i * 8} 292Q${n(2 + i * 8 + c.between(-6, 6))} 210 ${n(10 + i * 9 + c.between(-14, 16))} ${n(126 + i * 9)}`,
            c.pick(['#0B5A4E', '#0E7A62', '#063E40']),
            2.6,
          ) + (i % 3 === 0 ? ellipse(11 + i * 9, 128 + i * 9, 3.4, 12, '#8A5A2A') : ''),
      ).join(''),
    ) +
    pad(78, 262, 1) +
    pad(150, 230, 0.62) +
    pad(442, 256, 1.06) +
    pad(372, 226, 0.6) +
    pad(256, 276, 0.9) +
    pad(20, 226, 0.6) +
    pad(494, 222, 0.5) +
    lotus(152, 227, 0.6, ['#FFF0FA', '#FF9EE0', '#B85CFF']) +
    lotus(374, 223, 0.56, ['#F2FFFC', '#7FF5E8', '#2B9CD6']) +
    lotus(84, 260, 1.12, ['#FFF4FC', '#FF8AD2', '#A83FE8']) +
    lotus(438, 254, 1.16, ['#F2FFFF', '#6FE8F5', '#3A6FF0']) +
    times(46, () => {
      // Drifting lights over water and air alike. They come last, so they also shine in front of
      // the flowers.
      const [x, y] = [c.between(0, W), c.between(70, 280)];
      return glow(x, y, c.between(4, 9), c.pick(['#D8FFA0', '#FFF3A0', '#9EFFE8']), 0.95);
    }).join(''),

  // Four hazes follow each other with finer grain and more thinning, from 0.007 and 0.95 to 0.018
  // and 1.5, so broad clouds lie under small wisps. Stars come after them and are not veiled. The
  // planet's ring is split into a half behind the ball and a half in front. The first figure of
  // stars repeats its first point to close its line.
  theme_cosmic_nebula: (c) =>
    sky('#04021A', '#12073F', '#070224') +
    glow(120, 120, 210, '#7A2BFF', 0.55) +
    glow(400, 170, 230, '#E0288F', 0.45) +
    glow(260, 60, 170, '#1F6BFF', 0.4) +
    haze(31, '#A24BFF', 0.007, 0.95) +
    haze(32, '#FF5FB0', 0.009, 1.18) +
    haze(33, '#4FB8FF', 0.012, 1.3) +
    haze(34, '#FFD98A', 0.018, 1.5, 'opacity=".8"') +
    stars(c, 190, 288) +
    at(
      418,
      92,
      glow(0, 0, 74, '#FFB86B', 0.55) +
        path('M-62 15A62 12 -14 0 1 62 -15', 'none', 'stroke="#FFE0A6" stroke-width="5" opacity=".65"') +
        shaded(['#FFE3B0', '#E0709A', '#4A1A8C'], (f) => circle(0, 0, 32, f), [0.1, 0, 0.9, 1]) +
        path(
          'M-30 -8Q0 -2 30 -14M-32 6Q0 12 31 0',
          'none',
          'stroke="#fff" stroke-width="3.4" opacity=".22"',
        ) +
        path('M-62 15A62 12 -14 0 0 62 -15', 'none', 'stroke="#FFE9C2" stroke-width="5"'),
    ) +
    shaded(['#9EE8FF', '#2A4FD0'], (f) => circle(66, 214, 17, f), [0.1, 0, 0.9, 1]) +
    glow(66, 214, 38, '#6FC8FF', 0.4) +
    [
      [
        [48, 52],
        [92, 34],
        [128, 62],
        [112, 104],
        [66, 96],
        [48, 52],
      ],
      [
        [330, 232],
        [372, 206],
        [414, 222],
        [456, 200],
        [478, 236],
      ],
    ]
      .map(
        (points) =>
          line(`M${points.map(([x, y]) => `${x} ${y}`).join('L')}`, '#FFD98A', 0.8, 'opacity=".7"') +
          points.map(([x, y]) => glint(x!, y!, 6, '#FFF3C4')).join(''),
      )
      .join('') +
    times(5, () => {
      const [x, y] = [c.between(40, 440), c.between(20, 200)];
      // A shooting star: the streak fades in from its tail to a white head at (x, y). Turned by 26
      // degrees, the tail points up to the left and the head down to the right.
      return shaded(['#fff/0', '#fff'], (f) => at(x, y, rect(-44, -0.7, 44, 1.4, 1, f), 1, 26), [0, 0, 1, 0]);
    }).join(''),

  // `bough` is called once for each side instead of using `mirrored`, so the two branches carry
  // different blossoms. The water is painted after the pagodas and begins where they stand. Loose
  // petals come last and fall in front of everything.
  theme_sakura_twilight: (c) =>
    sky('#2A1060', '#8A3A9C', '#FF8AB0@.6', '#FFC9B8@.68', '#A04A92') +
    stars(c, 36, 96) +
    moon(256, 92, 50, '#FFF3DC') +
    `<g transform="translate(0 -146)">${peaks(c, 326, 92, '#9A4FA0', '#7A3A8E', '#FFE3EE')}</g><g transform="translate(0 -122)">${hills(c, 320, 26, '#6B2B7E')}</g>` +
    haze(41, '#FFD0E4', 0.01, 1.2, 'opacity=".55"') +
    pagoda(146, 200, 0.86) +
    pagoda(392, 204, 0.6) +
    shaded(['#D97AA8', '#45195E'], (f) => rect(0, 200, W, 88, 0, f)) +
    shimmer(c, 256, 204, 150, '#FFF0DC') +
    bough(c, -8, 34, 1.15) +
    `<g transform="translate(${W} 0) scale(-1 1)">${bough(c, -12, 18, 1.2)}</g>` +
    times(60, () =>
      at(
        c.between(0, W),
        c.between(30, 282),
        petals(1, 8, 4.6, c.pick(['#FFD3E4', '#FFEAF2', '#FF9EC8'])),
        c.between(0.5, 1.15),
        c.between(0, 360),
      ),
    ).join(''),

  // The two arches meet at x = 84 and end at 168, and their mirror images begin at 344, so the
  // dark strip 176 wide closes the top between them. The palace stands in that gap. Lanterns and
  // curtains hang in front of the arches, and the floor's shade and the gold dust go over them
  // all.
  theme_golden_palace: (c) =>
    sky('#1A0838', '#5A1A66', '#D9623F@.66', '#FFC46B@.84', '#8A2A4A') +
    stars(c, 60, 130) +
    glow(256, 222, 200, '#FFD98A', 0.7) +
    at(
      256,
      252,
      shaded(
        ['#FFF0BC', '#E89A2E', '#8A3F1C'],
        (f) =>
          at(0, -44, dome(94, f, '#FFF3C4')) +
          rect(-62, -46, 124, 90, 1, f) +
          at(-78, -30, dome(30, f)) +
          at(78, -30, dome(30, f)) +
          rect(-92, -32, 28, 80, 1, f) +
          rect(64, -32, 28, 80, 1, f) +
          [-118, 118].map((x) => rect(x - 5, -92, 10, 140, 2, f) + at(x, -92, dome(18, f))).join(''),
      ) +
        [-40, -14, 12]
          .map((x) => path(`M${x} 40V4q14 -22 28 0V40z`, '#5A1A3A') + glow(x + 14, 20, 22, '#FFE3A6', 0.6))
          .join(''),
    ) +
    haze(51, '#FFD98A', 0.011, 1.25, 'opacity=".5"') +
    mirrored(arch(-34, 118, 44, '#3A1030', '#E8A93C') + arch(84, 84, 66, '#4A163A', '#C98A2E')) +
    shaded(['#2A0A28', '#4A163A/0'], (f) => rect(168, 0, 176, 34, 0, f)) +
    mirrored(lantern(26, 108, 1.2, '#FFB53D') + lantern(126, 120, 0.85, '#FF8A4D')) +
    mirrored(
      shaded(['#B81F5A', '#4A0A30'], (f) => path('M-6 0H54C48 60 30 96 18 150C8 196 4 240 -6 288z', f)) +
        line('M54 0C48 60 30 96 18 150C10 184 6 214 2 244', '#FFD36B', 2.4) +
        [30, 90, 150].map((y) => circle(12 - y * 0.04, y, 2.2, '#FFD36B')).join(''),
    ) +
    shaded(['#4A1430/0', '#2A0820'], (f) => rect(0, 246, W, 42, 0, f)) +
    times(40, () => glint(c.between(0, W), c.between(40, 280), c.between(1.5, 4), '#FFE9A8', 0.9)).join(''),
};

/** Darker at the rim, so that light letters can be read on it. */
const vignette = `${radial('rim', ['#05010F/0', '#05010F/0@.62', '#05010F/.55'], [0.5, 0.5, 0.74])}<rect width="${W}" height="${H}" fill="url(#rim)"/>`;

export async function profileThemes(): Promise<void> {
  // Seeds start at 71 and follow the order of `scenes`, so each run draws the same pictures. The
  // drawing keeps its units of 512 × 288 through the view box while the picture is 1024 × 576. The
  // vignette is added last, to darken every layer of the scene alike.
  for (const [i, [name, scene]] of Object.entries(scenes).entries())
    await save(
      `assets/profile_themes/${name}.jpg`,
      svg(W * 2, H * 2, scene(chance(i + 71)) + vignette, `0 0 ${W} ${H}`),
      { quality: 80 },
    );
}
