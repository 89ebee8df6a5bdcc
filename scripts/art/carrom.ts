/** Carrom: a board of polished birch in rosewood, its pieces of ivory and ebony, the queen, the striker, and powder. */
import { blur, chance, linear, n, radial, save, svg, times } from './draw';
import { at, circle, ellipse, line, path, rect } from './scenery';

const FOLDER = 'assets/games/carrom';
const SPRITES = `${FOLDER}/sprites`;

// The same mapping from metres to the picture as in the game.
const SIZE = 750;
/**
 * The wooden frame around the playing surface, in units of the picture. The surface is 703 wide,
 * so it runs from 23 to 726.
 */
const BORDER = 23;
const PIXELS_PER_METRE = 950;
const BOARD_METRES = 0.74;
const SIDE = BOARD_METRES * PIXELS_PER_METRE;
const MIDDLE = SIZE / 2;
/**
 * Metres count upwards from the lower left corner of the surface, the picture counts downwards, so
 * y is subtracted from the height. The point 0.17, 0.109 becomes 184.5, 622.45.
 */
const place = (x: number, y: number): [number, number] => [
  BORDER + x * PIXELS_PER_METRE,
  BORDER + (BOARD_METRES - y) * PIXELS_PER_METRE,
];

const INK = '#4A1D10';
const RUBY = '#B3182F';

/**
 * Shared by the board and the slider. In the wood filters a high frequency on one axis and a low
 * one on the other draws the noise out into fibres: grain runs up and down, dark runs across. The
 * matrix fixes the colour and makes opacity from the red of the noise; for grain that is 1.9 times
 * red minus 0.72, so values under 0.38 stay clear. The last step cuts the result to the shape,
 * whose own colour no longer shows.
 */
const defs = `<defs>
<filter id="grain" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.085 0.0035" numOctaves="4" seed="11"/>
<feColorMatrix values="0 0 0 0 0.46  0 0 0 0 0.22  0 0 0 0 0.06  1.9 0 0 0 -0.72"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="fibre" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.5 0.012" numOctaves="2" seed="3"/>
<feColorMatrix values="0 0 0 0 0.36  0 0 0 0 0.16  0 0 0 0 0.04  1.1 0 0 0 -0.46"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="dark" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.014 0.2" numOctaves="4" seed="5"/>
<feColorMatrix values="0 0 0 0 0.1  0 0 0 0 0.02  0 0 0 0 0.02  1.7 0 0 0 -0.5"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<filter id="powder" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.011 0.017" numOctaves="5" seed="21"/>
<feColorMatrix values="0 0 0 0 1  0 0 0 0 0.98  0 0 0 0 0.93  2.6 0 0 0 -1.15"/><feComposite in2="SourceGraphic" operator="in"/></filter>
${blur('soft', 7)}${blur('near', 2.2)}
${linear('birch', ['#F6CB88', '#E8AE62', '#F0BE78', '#D6934A'], [0, 0, 1, 1])}
${linear('rosewood', ['#8E3F26', '#5A1E17', '#3A100F', '#6B2819'], [0, 0, 1, 1])}
${linear('gold', ['#FFF3C4', '#F1BC49', '#A9681A', '#FFDD86', '#BF8022'], [0, 0, 1, 1])}
${linear('down', ['#2A0D05/0.6', '#2A0D05/0.18@0.4', '#2A0D05/0'], [0, 0, 0, 1])}
${linear('across', ['#2A0D05/0.5', '#2A0D05/0.14@0.4', '#2A0D05/0'], [0, 0, 1, 0])}
${linear('sheen', ['#fff/0', '#fff/0.3@0.3', '#fff/0.05@0.42', '#fff/0.2@0.52', '#fff/0@0.7', '#fff/0'], [0, 0, 1, 0.72])}
${radial('light', ['#FFF3D0/0.34', '#FFF3D0/0.05@0.48', '#3C1204/0.42'], [0.34, 0.28, 0.86])}
${radial('ruby', ['#FF8A7E', '#CE2238@0.5', '#7E0A20'], [0.38, 0.32, 0.75])}
${radial('hole', ['#020101', '#0C0504@0.62', '#2C120A@0.9', '#4A2010'], [0.5, 0.56, 0.5])}
${radial('dust', ['#fff/0.95', '#fff/0.5@0.5', '#fff/0'])}
</defs>`;

/** Two lines between two red dots, on every side. */
const baseline = (() => {
  // Drawn for the lower side only; the board turns it to the others. Both ends have the same
  // height, so the second call needs just its x.
  const [x1, y] = place(0.17, 0.109);
  const [x2] = place(0.57, 0.109);
  const half = 15.4;
  // Filled circles from large to small, where each leaves a rim of the one before. The pale one,
  // 1.2 lower, shows as a lit edge under the dot.
  const dot = (x: number) =>
    circle(x, y + 1.2, half + 1, '#fff', 0.35) +
    circle(x, y, half + 0.6, INK) +
    circle(x, y, half - 1.6, '#F5D29A') +
    circle(x, y, half - 3.4, 'url(#ruby)') +
    circle(x, y, 4.2, '#F5D29A') +
    circle(x, y, 2.6, INK);
  // The thick line lies nearer to the frame and the thin one nearer to the middle. The dots follow
  // the lines to cover their ends.
  return (
    line(`M${x1} ${y + half - 0.9}H${x2}`, INK, 3.2) +
    line(`M${x1} ${y - half + 0.9}H${x2}`, INK, 1.5) +
    dot(x1) +
    dot(x2)
  );
})();

/** An arrow that points at the pocket, with a curl at its other end. */
const arrow = (() => {
  // Equal x and y in metres put both points on the diagonal, from 98.05, 650.95 near the corner to
  // 243.4, 505.6 further in. Quarter turns then serve the other corners.
  const [x1, y1] = place(0.079, 0.079);
  const [x2, y2] = place(0.232, 0.232);
  const [cx, cy] = [x2 + 1, y2 - 1];
  const curl = 27;
  const end = (turn: number) => `${n(cx + curl * Math.cos(turn))} ${n(cy + curl * Math.sin(turn))}`;
  return (
    line(`M${x1} ${y1}L${x2 - 16} ${y2 + 16}`, INK, 1.9) +
    line(`M${end(2.9)}A${curl} ${curl} 0 1 0 ${end(1.81)}`, INK, 1.9) +
    path(`M${x1 - 5} ${y1 + 5}l4.5 -14.5l3.4 6.6l6.6 3.4z`, RUBY, `stroke="${INK}" stroke-width=".8"`) +
    circle(x2 - 16, y2 + 16, 3.1, RUBY)
  );
})();

/**
 * Two mirrored curves between a tip at inner and a tip at outer, pointing up from 0. The control
 * points lie at 35 and 75 percent of the length: for 24 and 64 that is at 38 and 54. The width is
 * how far they stand out, so the petal itself is narrower.
 */
const petal = (inner: number, outer: number, width: number) =>
  `M0 ${-inner}C${width} ${-(inner + (outer - inner) * 0.35)} ${width * 0.8} ${-(inner + (outer - inner) * 0.75)} 0 ${-outer}C${-width * 0.8} ${-(inner + (outer - inner) * 0.75)} ${-width} ${-(inner + (outer - inner) * 0.35)} 0 ${-inner}z`;

/**
 * It has no centre of its own and is drawn around 0, so it needs a group that moves it into place.
 */
const ring = (radius: number, color: string, width: number) =>
  `<circle r="${radius}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

/** A lotus of inlaid wood. */
const rosette = at(
  MIDDLE,
  MIDDLE,
  circle(0, 0, 81, '#FBE0AE', 0.55) +
    ring(81, INK, 3) +
    ring(76, INK, 1.1) +
    times(24, (i) => at(0, 0, circle(0, -70, 2, i % 2 ? RUBY : INK), 1, i * 15)).join('') +
    times(12, (i) =>
      at(
        0,
        0,
        path(petal(24, 64, 11), i % 2 ? '#D9953F' : '#8E3B1C', `stroke="${INK}" stroke-width="1"`),
        1,
        i * 30,
      ),
    ).join('') +
    times(12, (i) =>
      at(
        0,
        0,
        path(petal(15, 42, 7.4), i % 2 ? '#F6D08C' : '#C22A3A', `stroke="${INK}" stroke-width=".9"`),
        1,
        i * 30 + 15,
      ),
    ).join('') +
    circle(0, 0, 17.5, INK) +
    circle(0, 0, 15.6, '#F5D29A') +
    circle(0, 0, 13.4, 'url(#ruby)'),
);

const pocket = (() => {
  // The lower left pocket, at 61, 688 in the picture. The pale circle is shifted right and down,
  // and just its edge stays visible beside the gold ring.
  const [x, y] = place(0.04, 0.04);
  return (
    circle(x + 1.4, y + 2, 31.5, '#FFF1CF', 0.5) +
    circle(x, y, 31.4, 'url(#gold)') +
    circle(x, y, 28.9, '#2A0C06') +
    circle(x, y, 27.6, 'url(#hole)')
  );
})();

/** The powder, with the traces of hands and pieces. */
const powder = (() => {
  // A separate source with a fixed seed, from which first the clouds and then the grains take
  // their values. A change to the clouds also moves the grains.
  const c = chance(9);
  const clouds = times(16, () =>
    ellipse(
      c.between(130, 620),
      c.between(130, 620),
      c.between(40, 110),
      c.between(22, 60),
      'url(#dust)',
      `opacity="${n(c.between(0.05, 0.13))}"`,
    ),
  ).join('');
  const grains = times(420, () => {
    // The sum of two draws makes grains common near the middle and rare far from it, as with two
    // dice. For draws from 0 to 1 they stay within 330 of the middle on each axis.
    const [x, y] = [MIDDLE + (c.next() + c.next() - 1) * 330, MIDDLE + (c.next() + c.next() - 1) * 330];
    return circle(x, y, c.between(0.35, 1.05), '#fff', c.between(0.25, 0.7));
  }).join('');
  // The clip named surface is defined by the board, so this string works only inside it. The clip
  // keeps clouds and grains off the frame.
  return `<g clip-path="url(#surface)">${clouds}${rect(BORDER, BORDER, SIDE, SIDE, 0, '#fff', 'filter="url(#powder)" opacity=".2"')}${grains}</g>`;
})();

/**
 * Repeats what is drawn for one side or corner on all four, by quarter turns around the middle of
 * the picture. The first turn is 0, so the body itself must be placed for the lower side.
 */
const turned = (body: string) =>
  times(4, (i) => `<g transform="rotate(${i * 90} ${MIDDLE} ${MIDDLE})">${body}</g>`).join('');

/**
 * Each rect covers the middle of the one before. The dark one reaches 4.5 beyond the surface and
 * the gold one 2.6, which leaves a dark seam 1.9 wide around a gold edge. The surface is laid over
 * both later.
 */
const frame =
  rect(0, 0, SIZE, SIZE, 17, 'url(#rosewood)') +
  rect(0, 0, SIZE, SIZE, 17, '#fff', 'filter="url(#dark)"') +
  `<rect x="1.2" y="1.2" width="${SIZE - 2.4}" height="${SIZE - 2.4}" rx="16" fill="none" stroke="#FFB98A" stroke-opacity=".55" stroke-width="2"/>` +
  `<rect x="8.5" y="8.5" width="${SIZE - 17}" height="${SIZE - 17}" rx="10" fill="none" stroke="url(#gold)" stroke-width="2.2"/>` +
  rect(BORDER - 4.5, BORDER - 4.5, SIDE + 9, SIDE + 9, 6, '#210706') +
  rect(BORDER - 2.6, BORDER - 2.6, SIDE + 5.2, SIDE + 5.2, 4.5, 'url(#gold)');

/**
 * The order matters: the powder lies over the markings, and light and shade over the powder. The
 * pockets follow the shade strips, so they are not dimmed by them. With light from the upper left,
 * the strips darken the top and left edges, and the last line brightens the bottom and right ones,
 * along 725.
 */
const board = svg(
  SIZE,
  SIZE,
  defs +
    `<clipPath id="surface"><rect x="${BORDER}" y="${BORDER}" width="${SIDE}" height="${SIDE}" rx="3"/></clipPath>` +
    frame +
    rect(BORDER, BORDER, SIDE, SIDE, 3, 'url(#birch)') +
    rect(BORDER, BORDER, SIDE, SIDE, 3, '#fff', 'filter="url(#grain)" opacity=".62"') +
    rect(BORDER, BORDER, SIDE, SIDE, 3, '#fff', 'filter="url(#fibre)" opacity=".5"') +
    turned(baseline + arrow) +
    rosette +
    powder +
    // Light from the upper left, and the shade of the frame.
    rect(BORDER, BORDER, SIDE, SIDE, 3, 'url(#light)') +
    `<g clip-path="url(#surface)">${rect(BORDER, BORDER, SIDE, SIDE, 0, 'url(#sheen)', 'opacity=".7"')}</g>` +
    rect(BORDER, BORDER, SIDE, 20, 0, 'url(#down)') +
    rect(BORDER, BORDER, 17, SIDE, 0, 'url(#across)') +
    turned(pocket) +
    line(
      `M${BORDER + 2} ${BORDER + SIDE - 1}H${BORDER + SIDE - 1}V${BORDER + 2}`,
      '#FFF0D2',
      2,
      'opacity=".5"',
    ),
);

interface Disc {
  file: string;
  /** The picture's size, the disc's diameter in it, and its centre, as the game places it. */
  w: number;
  h: number;
  d: number;
  /**
   * The centre need not be half of the width or height, because the shadow falls to the lower
   * right and takes more room there.
   */
  cx: number;
  cy: number;
  /** Lit, plain, in the shade, and the edge. */
  body: [string, string, string, string];
  /**
   * Drawn around 0 for a disc of radius 100, and scaled down to the real radius when the disc is
   * drawn.
   */
  inlay: string;
}

/** Grooves that a lathe has left, on a disc of radius 100, and a thin ring of inlay. */
function latheGrooves(groove: string, lit: string, inlay: string): string {
  // A narrower light ring, shifted to the lower right, lies over the dark one. The light on the
  // far edge makes the groove look cut into the surface.
  const turnedRing = (radius: number) => ring(radius, groove, 5) + at(1.8, 2.8, ring(radius, lit, 2.6));
  return `<g opacity=".8">${turnedRing(80)}${turnedRing(36)}</g>${ring(58, inlay, 8.5)}${circle(0, 0, 13, inlay)}`;
}

/**
 * Sixteen points in steps of 22.5 degrees, alternately at the size and at the waist, give eight
 * tips with the first one straight up. A waist closer to the size makes a blunter star.
 */
const star = (size: number, waist: number) =>
  `M${times(16, (i) => {
    const [turn, reach] = [(i * Math.PI) / 8, i % 2 ? waist : size];
    return `${n(Math.sin(turn) * reach)} ${n(-Math.cos(turn) * reach)}`;
  }).join('L')}z`;

/** Pearl with a star of amethyst and gold. */
const striker = () =>
  ring(84, '#C98E22', 10) +
  ring(84.5, '#FFE9A6', 3.5) +
  ring(70, '#6B3FC4', 4) +
  path(star(64, 30), '#5A2DB8') +
  path(star(55, 24), '#9D6BFF') +
  circle(0, 0, 26, '#B8791A') +
  circle(0, 0, 22, '#FFD76E') +
  circle(-5, -6, 9, '#FFF8DC');

const discs: Disc[] = [
  {
    file: 'color_ball_w',
    w: 53,
    h: 53,
    d: 40,
    cx: 26,
    cy: 26,
    body: ['#FFFEF6', '#F8EBCF', '#D9BC88', '#7C5527'],
    inlay: latheGrooves('#A97C43', '#FFFFFF', '#C89A5B'),
  },
  {
    file: 'color_ball_b',
    w: 55,
    h: 58,
    d: 39,
    cx: 27,
    cy: 26,
    body: ['#76635A', '#33251F', '#120A08', '#050202'],
    inlay: latheGrooves('#000000', '#9C8374', '#C99A4E'),
  },
  {
    file: 'red_ball',
    w: 53,
    h: 53,
    d: 40,
    cx: 26,
    cy: 26,
    body: ['#FF9C98', '#DE1F3D', '#85061F', '#4A0010'],
    inlay: latheGrooves('#6B0018', '#FFB3AE', '#FFD56B'),
  },
  {
    file: 'cue_ball',
    w: 76,
    h: 78,
    d: 58,
    cx: 37.5,
    cy: 38.5,
    body: ['#FFFFFF', '#F3EEFF', '#B9A8E2', '#3B2275'],
    inlay: striker(),
  },
];

function drawDisc({ w, h, d, cx, cy, body: [lit, plain, shade, edge], inlay }: Disc): string {
  // All parts scale with the radius, but the picture must have room for the shadow. For the
  // striker with radius 29 the shadow ends at 76.8 of the height of 78, so a stronger shift or a
  // larger disc would be cut off.
  const R = d / 2;
  // The full circle in the edge colour comes first and shows as a thin line around the body, which
  // has 0.965 of the radius. The gloss starts straight above the centre, and the turn by -32
  // degrees takes it to the upper left, over the inlay.
  return svg(
    w,
    h,
    `<defs>${radial('b', [lit, `${plain}@0.45`, shade], [0.36, 0.3, 0.78])}${radial('s', ['#1A0702/0.72', '#1A0702/0.6@0.66', '#1A0702/0.22@0.86', '#1A0702/0'])}
${linear('rim', [`${lit}`, `${shade}/0.2@0.5`, `${edge}`], [0.1, 0, 0.9, 1])}${linear('gloss', ['#fff/0.85', '#fff/0'], [0, 0, 0, 1])}</defs>` +
      circle(cx + 0.1 * R, cy + 0.19 * R, R * 1.13, 'url(#s)') +
      circle(cx, cy, R, edge) +
      circle(cx, cy, R * 0.965, 'url(#b)') +
      `<circle cx="${cx}" cy="${cy}" r="${n(R * 0.92)}" fill="none" stroke="url(#rim)" stroke-width="${n(R * 0.09)}"/>` +
      `<g transform="translate(${cx} ${cy}) scale(${R / 100})">${inlay}</g>` +
      `<g transform="rotate(-32 ${cx} ${cy})">${ellipse(cx, cy - R * 0.56, R * 0.5, R * 0.24, 'url(#gloss)', 'opacity=".62"')}</g>`,
  );
}

const net = (() => {
  const strands = times(11, (i) => {
    // The offset of a strand from the middle, from -50 to 50 in steps of 10. The name hides the
    // imported function within this callback.
    const at = ((i - 5) / 5) * 50;
    // The ends lie 5 above the line of the strand and the control point 14 below it, so the curve
    // passes 4.5 below it halfway. The strands that run down use the same numbers sideways.
    const [lift, bow] = [5, 14];
    return (
      `M0 ${n(50 + at - lift)}Q${n(50)} ${n(50 + at + bow)} 100 ${n(50 + at - lift)}` +
      `M${n(50 + at - lift)} 0Q${n(50 + at + bow)} 50 ${n(50 + at - lift)} 100`
    );
  }).join('');
  // The strands are drawn twice, first in black and shifted as a shadow, then in the colour of the
  // cord. The clip trims their ends, and the dark circle covers the cut.
  return svg(
    100,
    100,
    `<clipPath id="c"><circle cx="50" cy="50" r="49"/></clipPath><g clip-path="url(#c)">${line(strands, '#000', 3.6, 'opacity=".35" transform="translate(1 2)"')}${line(strands, '#E2C184', 2.5, 'opacity=".62"')}</g><circle cx="50" cy="50" r="48" fill="none" stroke="#28140A" stroke-opacity=".6" stroke-width="3"/>`,
  );
})();

/** A puff from above: thick where the discs met, torn at its edge, with a ring in it. */
const puff = (color: string) =>
  svg(
    100,
    100,
    `<defs><filter id="t" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.06" numOctaves="3" seed="4" result="n"/><feDisplacementMap in="SourceGraphic" in2="n" scale="26" xChannelSelector="R" yChannelSelector="G"/></filter>${radial('p', [`${color}/0.5`, `${color}/0.85@0.5`, `${color}/0.4@0.75`, `${color}/0`])}</defs><g filter="url(#t)"><rect width="100" height="100" fill="none"/>${circle(52, 52, 42, 'url(#p)')}</g><circle cx="50" cy="50" r="25" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="3"/>`,
  );

const sparks = svg(
  100,
  100,
  [0.5, 2.3, 4.1]
    .map((turn) => {
      // The angles are in radians and 1.8 apart. With a radius of 44 and a glow of 5.5 a spark
      // reaches 49.5 from the middle, just inside the picture of 100.
      const [x, y] = [50 + 44 * Math.cos(turn), 50 + 44 * Math.sin(turn)];
      return circle(x, y, 5.5, '#FFE7A0', 0.5) + circle(x, y, 3.2, '#FFFBEA');
    })
    .join(''),
);

/** The aiming line: dashes that fade at their end. */
const aim = svg(
  600,
  12,
  `${linear('f', ['#fff/0.95', '#fff/0.95@0.65', '#fff/0'], [0, 0, 1, 0])}<clipPath id="d">${times(10, (i) => `<rect x="${i * 62}" y="3.6" width="36" height="4.8"/>`).join('')}</clipPath><rect width="600" height="12" fill="url(#f)" clip-path="url(#d)"/>`,
);
/** The shadow that grows around the striker while it is pulled. */
const pull = svg(
  200,
  200,
  radial('d', ['#000/0.62', '#000/0.38@0.7', '#000/0']) + circle(100, 100, 100, 'url(#d)'),
);

/**
 * The names are also the file names, and they choose the look in the drawing function.
 */
type Track = 'slider' | 'slider_focus' | 'slider_disable';

/** The slider that places the striker: a groove in rosewood between two dots. */
function track(kind: Track): string {
  // The height of the axis is 65 and not half of 164, which leaves more room under the groove for
  // its shadow.
  const [w, h, y] = [892, 164, 65];
  const isOff = kind === 'slider_disable';
  const lit = kind === 'slider_focus';
  const ink = isOff ? '#8B7A74' : lit ? '#FFE9A8' : '#F4C765';
  // Five pairs, mirrored around 446, which is half of the width. The distance grows from 96 to 280
  // while the opacity falls from 0.85 to 0.33. Between the innermost pair a gap of 172 stays free.
  // The height of the arrows follows y, but a new width needs a new middle here.
  const arrows = times(5, (i) => {
    const dx = 96 + i * 46;
    const fade = n(0.85 - i * 0.13);
    return (
      line(`M${446 - dx + 10} ${y - 12}l-12 12l12 12`, ink, 5, `opacity="${fade}"`) +
      line(`M${446 + dx - 10} ${y - 12}l12 12l-12 12`, ink, 5, `opacity="${fade}"`)
    );
  }).join('');
  const end = (x: number) =>
    circle(x, y, 25, isOff ? '#5B4A46' : 'url(#gold)') +
    circle(x, y, 19.5, isOff ? '#3A2B2A' : 'url(#ruby)') +
    circle(x - 6, y - 7, 5, '#fff', isOff ? 0.12 : 0.5);
  // The glow and the shadow come before the groove, so only their blurred edges show around it.
  // The disabled look mixes dull fills with an opacity of 0.75 for the whole group. The defs of
  // the board are included because the blur, gold, rosewood, ruby and dark wood come from there.
  return svg(
    w,
    h,
    defs +
      `<g opacity="${isOff ? 0.75 : 1}">` +
      (lit ? rect(8, y - 50, w - 16, 100, 50, '#FFC84D', 'filter="url(#soft)" opacity=".75"') : '') +
      rect(12, y - 38, w - 24, 92, 46, '#000', 'filter="url(#soft)" opacity=".45"') +
      rect(10, y - 47, w - 20, 94, 47, isOff ? '#4A302C' : 'url(#rosewood)') +
      rect(10, y - 47, w - 20, 94, 47, '#fff', 'filter="url(#dark)"') +
      `<rect x="12" y="${y - 45}" width="${w - 24}" height="90" rx="45" fill="none" stroke="${isOff ? '#7A625C' : 'url(#gold)'}" stroke-width="4"/>` +
      rect(26, y - 30, w - 52, 60, 30, '#1C0706') +
      rect(26, y - 26, w - 52, 56, 28, isOff ? '#2E1B19' : '#481A14') +
      `<rect x="28" y="${y - 28}" width="${w - 56}" height="56" rx="28" fill="none" stroke="#FFCFA0" stroke-opacity=".16" stroke-width="2"/>` +
      arrows +
      end(58) +
      end(w - 58) +
      '</g>',
  );
}

export async function carrom(): Promise<void> {
  await save(`${FOLDER}/table.webp`, board, { width: 1180, quality: 84 });
  // The discs are measured in the units of the game and saved at four times that width, so a disc
  // of 53 gives a picture 212 wide. Its height has to follow from the proportions.
  for (const disc of discs) await save(`${SPRITES}/${disc.file}.png`, drawDisc(disc), { width: disc.w * 4 });
  // The list repeats the names of the Track type. A name added to the type alone compiles, but no
  // picture is saved for it.
  for (const kind of ['slider', 'slider_focus', 'slider_disable'] as const)
    await save(`${SPRITES}/${kind}.png`, track(kind), { colors: 256 });
  await save(`${SPRITES}/net.png`, net, { width: 160, colors: 128 });
  await save(`${SPRITES}/powder.png`, puff('#FFFAEE'), { width: 128 });
  await save(`${SPRITES}/powder_wall.png`, puff('#E6C48C'), { width: 128 });
  await save(`${SPRITES}/sparks.png`, sparks, { width: 128 });
  await save(`${SPRITES}/aim.png`, aim);
  await save(`${SPRITES}/pull.png`, pull);
}
