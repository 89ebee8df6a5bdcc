/** The card games: the cards of VIRU, its deck and its wheel of colours, and the tables of VIRU and Teen Patti. */
import sharp from 'sharp';
import { glint, linear, n, radial, save, svg, times } from './draw';
import { at, circle, glow, line, path, rect } from './scenery';

const VIRU = 'assets/games/viru';
/**
 * The unit of everything on a card. Several numbers below follow from these two without naming
 * them, such as the panel of 115 by 176.44, the frame and the middle, and have to change with
 * them.
 */
const [WIDTH, HEIGHT] = [128, 189.44];
/** Large enough for the largest card on the screen with the highest density. */
const SCALE = 2.4;

/**
 * Light, plain, dark and pale, in this order: the drawing functions take them apart by position.
 */
const suits = {
  red: ['#FF6B61', '#E11D38', '#8E0725', '#FFC2B8'],
  blue: ['#5FB4FF', '#1F6BEF', '#0B2F9A', '#BFE3FF'],
  green: ['#4FE08A', '#0E9F4F', '#045A32', '#C4FFD9'],
  yellow: ['#FFE066', '#F5A900', '#A85A00', '#FFF6C2'],
} as const;
type Suit = keyof typeof suits;
const SUITS = Object.keys(suits) as Suit[];

// Digits are one stroke each, 48 wide and 76 high around 0.
const SIX =
  'M15 -38C-7 -28 -24 -8 -24 14C-24 29 -13 38 0 38C14 38 24 28 24 14C24 0 14 -10 1 -10C-11 -10 -21 -3 -23 9';
/**
 * Open strokes without a fill, so the weight can differ between the middle and the corners. The
 * names skip and reverse must match those in VALUES. There is no entry for draw2, which is put
 * together from two glyphs.
 */
const glyphs: Record<string, string> = {
  '0': 'M0 -38C17 -38 24 -20 24 0S17 38 0 38S-24 20 -24 0S-17 -38 0 -38z',
  '1': 'M-15 -24L5 -38V38',
  '2': 'M-22 -20C-20 -33 -11 -38 0 -38C14 -38 23 -29 23 -17C23 0 -9 15 -22 38H24',
  '3': 'M-20 -38H20L-3 -10C14 -11 24 0 24 14C24 29 13 38 -1 38C-12 38 -20 33 -24 25',
  '4': 'M9 38V-38L-25 16H26',
  '5': 'M20 -38H-15L-19 -6C-13 -11 -6 -13 1 -13C15 -13 24 -3 24 12C24 28 14 38 -1 38C-11 38 -19 34 -24 27',
  '6': SIX,
  '7': 'M-22 -38H24C8 -14 -2 10 -6 38',
  '8': 'M0 -4C-13 -4 -20 -12 -20 -21C-20 -31 -12 -38 0 -38S20 -31 20 -21C20 -12 13 -4 0 -4C-15 -4 -24 4 -24 17C-24 30 -14 38 0 38S24 30 24 17C24 4 15 -4 0 -4z',
  '9': SIX,
  '+': 'M-17 0H17M0 -17V17',
  skip: 'M33 0A33 33 0 1 1 -33 0A33 33 0 1 1 33 0zM-22 22L22 -22',
  reverse: 'M-17 32V-32M-34 -14L-17 -33L0 -14M17 -32V32M0 14L17 33L34 14',
};

/** White enamel with a dark edge: readable on every colour. */
function sign(name: string, dark: string, weight = 15): string {
  const d = glyphs[name]!;
  // A 9 is the stroke of the 6 turned by half a circle. The turn happens inside the shift of the
  // shadow, because otherwise the shadow of the 9 would fall upwards.
  const turned = name === '9' ? (body: string) => at(0, 0, body, 1, 180) : (body: string) => body;
  // The shadow lies 4 lower, then comes the dark edge, 2.5 wider on each side, and the white
  // stroke on top. The enamel gradient is defined in the shared defs, so a sign has its fill only
  // inside a card.
  return (
    at(0, 4, turned(line(d, dark, weight + 5)), 1) +
    turned(line(d, dark, weight + 5)) +
    turned(line(d, 'url(#enamel)', weight))
  );
}

const pair = (digit: string, dark: string, weight = 14) =>
  at(-25, 2, sign('+', dark, weight), 0.95) + at(20, 0, sign(digit, dark, weight), 0.92);

/**
 * Words longer than one character are the actions, whose signs have more lines and get a thinner
 * stroke than the digits.
 */
const word = (value: string, dark: string): string =>
  value === 'draw2' ? pair('2', dark) : sign(value, dark, value.length > 1 ? 12 : 15);

/** A closed curve around 0, whose radius depends on the angle. */
const around = (reach: (turn: number) => number, steps = 120) =>
  `M${times(steps, (i) => {
    const turn = (i / steps) * Math.PI * 2;
    return `${n(Math.sin(turn) * reach(turn))} ${n(-Math.cos(turn) * reach(turn))}`;
  }).join('L')}z`;

/** Each colour has its own shape, for people who cannot tell the colours apart. */
const medals: Record<Suit, string> = {
  red: around(
    (turn) => 52 / (Math.abs(Math.sin(turn)) ** 1.35 + Math.abs(Math.cos(turn)) ** 1.35) ** (1 / 1.35),
  ),
  blue: around((turn) => 45 + 2.6 * Math.cos(turn * 12)),
  green: around((turn) => 40 + 8 * Math.abs(Math.cos(turn * 2)) ** 0.7),
  yellow: around((turn) => 43 + 6 * (1 - Math.abs(Math.sin(turn * 8)))),
};

const petal = 'M0 -30C13 -52 13 -78 0 -104C-13 -78 -13 -52 0 -30z';
/**
 * One petal points up, from 30 to 104 above the centre, and twelve turns of 30 degrees close the
 * circle. On a card the petals at the sides are longer than the panel is wide, and its clip cuts
 * them off.
 */
const petals = (color: string, opacity: number) =>
  `<g opacity="${opacity}">${times(12, (i) => at(0, 0, path(petal, color), 1, i * 30)).join('')}</g>`;

/**
 * Kept apart from the other shared gradients because the wheel, which is not a card, uses it as
 * well.
 */
const gold = linear('gold', ['#FFF6CC', '#F5C04A', '#B5741B', '#FFE08A', '#C98A24'], [0, 0, 1, 1]);
const shared = `<defs>${gold}
${linear('enamel', ['#FFFFFF', '#FFFFFF@0.55', '#E9E2F5'])}
${linear('ivory', ['#FFFFFF', '#F4EBDD'], [0, 0, 0.6, 1])}
${linear('shine', ['#FFFFFF/0.42', '#FFFFFF/0.08@0.5', '#FFFFFF/0@0.51'], [0, 0, 0.7, 1])}
<clipPath id="panel"><rect x="6.5" y="6.5" width="115" height="176.44" rx="10"/></clipPath></defs>`;

/**
 * The picture measures 307.2 by 454.656 pixels, while the view box keeps the drawing in card
 * units. The panel may name a gradient that only the face defines, since an SVG finds ids anywhere
 * in the document. The shine comes last to lie over the face.
 */
const card = (panel: string, face: string) =>
  svg(
    WIDTH * SCALE,
    HEIGHT * SCALE,
    `${shared}${rect(0, 0, WIDTH, HEIGHT, 15.36, 'url(#ivory)')}
${rect(0.5, 0.5, WIDTH - 1, HEIGHT - 1, 15, 'none', 'stroke="#3A2350" stroke-opacity=".28"')}
<g clip-path="url(#panel)">${rect(0, 0, WIDTH, HEIGHT, 0, panel)}${face}
${path('M0 0H128V40Q60 74 0 150z', 'url(#shine)', 'opacity=".5"')}</g>`,
    `0 0 ${WIDTH} ${HEIGHT}`,
  );

const frame = rect(11, 11, 106, 167.44, 7, 'none', 'stroke="url(#gold)" stroke-width="1.3" opacity=".85"');
/**
 * The second copy is turned by half a circle around the middle of the card, so the sign reads the
 * same from either end.
 */
const corners = (body: string) => at(25, 32, body, 0.4) + at(103, 157.4, body, 0.4, 180);
const [MIDDLE_X, MIDDLE_Y] = [64, 94.72];

function colored(suit: Suit, value: string): string {
  const [light, plain, dark, pale] = suits[suit];
  const isAction = value.length > 1;
  // The corners shrink this to 0.4, so it is drawn with heavier strokes than the sign in the
  // middle: a weight of 18 still leaves 7.2.
  const index =
    value === 'draw2' ? at(5, 0, pair('2', dark, 17), 0.78) : sign(value, dark, isAction ? 15 : 18);
  // The paint gradient defined here fills the panel of the card. The medal has a black copy 2
  // lower as its shadow. The bar under 6 and 9 shows which way is up, as both digits are the same
  // stroke.
  return card(
    'url(#paint)',
    `<defs>${radial('paint', [light, plain, dark], [0.42, 0.34, 0.85])}${radial('deep', [plain, dark], [0.4, 0.3, 0.8])}</defs>
${at(MIDDLE_X, MIDDLE_Y, petals(pale, 0.16))}${frame}
${at(MIDDLE_X, MIDDLE_Y + 2, path(medals[suit], '#000000', 'opacity=".25"'))}
${at(MIDDLE_X, MIDDLE_Y, path(medals[suit], 'url(#deep)', 'stroke="url(#gold)" stroke-width="2.4"'))}
${at(MIDDLE_X, MIDDLE_Y, word(value, dark), isAction ? 0.66 : 0.72)}
${value === '6' || value === '9' ? at(MIDDLE_X, MIDDLE_Y + 36, line('M-9 0H9', '#FFFFFF', 3.4)) : ''}
${corners(index)}`,
  );
}

const NIGHT = ['#4B2A86', '#1E0F47', '#0B0524'];
/**
 * Defines paint for the dark cards, which pass that id as their panel. Without it in the face the
 * panel would have no gradient to use.
 */
const night = `<defs>${radial('paint', NIGHT, [0.45, 0.36, 0.8])}</defs>`;

/** The shapes of the petals in `bloom`: slim ones on cards, wide ones on the wheel. */
const SLIM = 'M0 -3C26 -18 28 -42 0 -64C-28 -42 -26 -18 0 -3z';
const WIDE = 'M0 -3C44 -26 40 -54 0 -64C-40 -54 -44 -26 0 -3z';
/** Four petals, one in each colour. */
const bloom = (size: number, shape = SLIM) =>
  times(4, (i) => {
    // The order is the layout: each petal is turned 90 degrees further, so green is above, yellow
    // right, red below and blue left. Another order would move the colours on the wheel.
    const suit = (['green', 'yellow', 'red', 'blue'] as const)[i]!;
    const [light, plain] = suits[suit];
    // A card repeats these ids when it has a bloom in the middle and in the corners. Their stops
    // depend only on the colour, so it does not matter which definition is found first.
    const id = `bloom${suit}`;
    return (
      linear(id, [light, plain]) +
      at(0, 0, path(shape, `url(#${id})`, 'stroke="url(#gold)" stroke-width="2"'), size, i * 90)
    );
  }).join('');

const smallBloom = (size: number) => bloom(size) + circle(0, 0, 7 * size, 'url(#gold)');

const wild = card(
  'url(#paint)',
  `${night}${at(MIDDLE_X, MIDDLE_Y, petals('#C9A2FF', 0.14))}${frame}${glow(MIDDLE_X, MIDDLE_Y, 70, '#B26BFF', 0.5)}
${at(MIDDLE_X, MIDDLE_Y, smallBloom(0.88))}${corners(smallBloom(0.5))}`,
);

/**
 * The bloom comes before the +4, so the sign covers its centre. The corners carry the sign instead
 * of a small bloom, which tells this card from the plain wild one.
 */
const drawFour = card(
  'url(#paint)',
  `${night}${at(MIDDLE_X, MIDDLE_Y, petals('#C9A2FF', 0.14))}${frame}${glow(MIDDLE_X, MIDDLE_Y, 74, '#FF5FB0', 0.5)}
${at(MIDDLE_X, MIDDLE_Y, smallBloom(0.9))}${at(MIDDLE_X, MIDDLE_Y, pair('4', '#1E0F47', 15), 0.82)}
${corners(at(5, 0, pair('4', '#1E0F47', 17), 0.78))}`,
);

/**
 * The diamond borrows the outline of the red medal but is filled with the night colours, so the
 * back shows no suit.
 */
const backFace = `${night}${at(MIDDLE_X, MIDDLE_Y, petals('#FFD66B', 0.2))}${frame}
${at(MIDDLE_X, MIDDLE_Y, petals('#FFD66B', 0.34), 0.5)}
${at(MIDDLE_X, MIDDLE_Y, path(medals.red, 'url(#paint)', 'stroke="url(#gold)" stroke-width="3.4"'), 0.74)}
${at(MIDDLE_X, MIDDLE_Y, line('M-20 -22L0 24L20 -22', 'url(#gold)', 10))}
${[
  [22, 24],
  [106, 24],
  [22, 165],
  [106, 165],
]
  .map(([x, y]) => at(x!, y!, path('M0 -6L5 0L0 6L-5 0z', 'url(#gold)')))
  .join('')}`;
const back = card('url(#paint)', backFace);

/** The pile of cards to draw from. It is lit when the player should tap it. */
async function deck(file: string, isLit: boolean): Promise<void> {
  const size = 420;
  // The back becomes a picture once and is then placed six times. As a picture it also keeps its
  // own ids out of the document of the deck.
  const cover = (await sharp(Buffer.from(back)).png().toBuffer()).toString('base64');
  // Each card lies 2 further right and 5 higher than the one before, and later ones cover earlier
  // ones. The remainder gives the turns -7, -5, -6, -7, -5, -6, an untidy pile that is the same on
  // each run.
  const layer = (i: number) =>
    `<image href="data:image/png;base64,${cover}" x="${80 + i * 2}" y="${38 - i * 5}" width="236" height="349" transform="rotate(${-7 + ((i * 5) % 3)} 210 210)"/>`;
  // One blurred rect is either the shadow or the golden light. The filter area is widened by 40
  // percent on each side, because a blur is cut off where that area ends.
  const body = `<defs><filter id="soft" x="-40%" y="-40%" width="180%" height="180%"><feGaussianBlur stdDeviation="${isLit ? 15 : 9}"/></filter></defs>
<g transform="rotate(-7 210 210)">${rect(74, 44, 256, 352, 32, isLit ? '#FFC93C' : '#000000', `filter="url(#soft)" opacity="${isLit ? 0.95 : 0.5}"`)}</g>
${times(6, layer).join('')}${isLit ? glint(340, 50, 30, '#FFF3B8') + glint(62, 350, 20, '#FFF3B8') : ''}`;
  await save(file, svg(size, size, body), { quality: 88 });
}

/** Green above, yellow to the right, red below, blue to the left. */
function wheel(): string {
  // The centre 115, 119 is half of the view box. Gradients draw nothing by themselves, so they can
  // stand here outside of defs.
  const body = `${gold}
${radial('well', NIGHT, [0.5, 0.45, 0.6])}${glow(115, 119, 115, '#FFC84D', 0.3)}
${circle(115, 119, 106, 'url(#well)')}<circle cx="115" cy="119" r="105" fill="none" stroke="url(#gold)" stroke-width="5"/>
<circle cx="115" cy="119" r="97" fill="none" stroke="#FFD66B" stroke-opacity=".35" stroke-width="1.2"/>
${at(115, 119, bloom(1.42, WIDE))}${circle(115, 119, 15, 'url(#gold)')}${circle(115, 119, 10, '#2A1458')}${glint(115, 119, 8, '#FFE9A8')}`;
  return svg(552, 571, body, '0 0 230 238');
}

type FeltColors = [string, string, string];

/** A table as it is seen from above: a padded edge, a golden rail and lit cloth. It may be stretched. */
function table(width: number, height: number, [light, plain, dark]: FeltColors, ornament: string): string {
  const [x, y] = [width / 2, height / 2];
  // The outline at a distance from the edge of the picture. The inset shortens both half axes by
  // the same amount: at a width of 800, an inset of 46 leaves 354. The nested layers of the table
  // are this one shape with growing insets.
  const shape = (inset: number) => {
    const power = 2 / 3.1;
    // The power 2 / 3.1 makes a shape between an ellipse and a rectangle: at 45 degrees a point
    // reaches 0.80 of each half axis instead of 0.71. The sign is set apart because a negative
    // number to a broken power gives NaN.
    const reach = (value: number) => Math.sign(value) * Math.abs(value) ** power;
    return `M${times(160, (i) => {
      const turn = (i / 160) * Math.PI * 2;
      return `${n(x + (x - inset) * reach(Math.cos(turn)))} ${n(y + (y - inset) * reach(Math.sin(turn)))}`;
    }).join('L')}z`;
  };
  // From outside to inside: leather at 14, the rail at 46, felt at 51. The clip at 54 keeps the
  // ornament, the inner shade and the cloth off the rail. The cloth turns noise into opacity as
  // 0.5 times its alpha minus 0.19, so anything under 0.38 stays clear.
  const body = `<defs>${linear('gold', ['#FFF3C4', '#E9AE3A', '#8F5712', '#FFE08A', '#A86B16', '#FFE9A8'], [0, 0, 1, 1])}
${linear('leather', ['#5A2C3E', '#2A101F', '#160712', '#38182A'], [0, 0, 0.4, 1])}
${radial('felt', [light, `${plain}@0.55`, dark], [0.5, 0.44, 0.62])}
<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="12"/></filter>
<filter id="cloth" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.8" numOctaves="2" seed="4"/>
<feColorMatrix values="0 0 0 0 1  0 0 0 0 1  0 0 0 0 1  0 0 0 .5 -.19"/><feComposite in2="SourceGraphic" operator="in"/></filter>
<clipPath id="inside"><path d="${shape(54)}"/></clipPath></defs>
${path(shape(16), '#000000', 'filter="url(#soft)" opacity=".6"')}
${path(shape(14), 'url(#leather)')}${line(shape(18), '#FFD9A0', 1.6, 'opacity=".3"')}
${line(shape(46), 'url(#gold)', 7)}${path(shape(51), 'url(#felt)')}
<g clip-path="url(#inside)">${ornament}${line(shape(56), '#000000', 34, 'filter="url(#soft)" opacity=".6"')}
${path(shape(51), '#FFFFFF', 'filter="url(#cloth)" opacity=".28"')}</g>
${line(shape(76), '#FFD66B', 2, 'stroke-dasharray="9 7" opacity=".38"')}`;
  return svg(width, height, body);
}

const spade =
  'M0 -20C7 -8 23 -1 20 11C18 20 7 20 3 13Q4 21 10 25H-10Q-4 21 -3 13C-7 20 -18 20 -20 11C-23 -1 -7 -8 0 -20z';

/**
 * Each shape is first moved up by the size and then turned around 0, so its top points outwards.
 * With a count of 18 the shapes stand 20 degrees apart.
 */
const ring = (size: number, count: number, shape: string) =>
  times(count, (i) => at(0, 0, at(0, -size, path(shape, '#FFD66B'), 0.55), 1, (i * 360) / count)).join('');

/**
 * The ornament is centred by hand at half of the width and height, so a new size needs new centres
 * too.
 */
const viruTable = () =>
  table(
    800,
    860,
    ['#6B2FA8', '#3A1570', '#17082F'],
    `${at(400, 430, petals('#E0B4FF', 0.07), 2.9)}<g opacity=".12">${at(400, 430, ring(300, 24, 'M0 -16L12 0L0 16L-12 0z'))}</g>`,
  );

const teenPattiTable = () =>
  table(
    800,
    900,
    ['#1C8A5E', '#0B5540', '#04231F'],
    `${at(400, 450, petals('#FFE7A0', 0.07), 3)}<g opacity=".16">${at(400, 450, ring(285, 18, spade))}</g>`,
  );

/**
 * The ten digits as text and three actions, which make 52 files for the four suits. The actions
 * are told apart by having more than one character.
 */
const VALUES = [...times(10, String), 'draw2', 'skip', 'reverse'];

export async function cards(): Promise<void> {
  // Only draw2 is shortened, to d2, in the file name. A red one is saved as red_d2.webp.
  for (const suit of SUITS)
    for (const value of VALUES)
      await save(`${VIRU}/${suit}_${value === 'draw2' ? 'd2' : value}.webp`, colored(suit, value), {
        quality: 80,
      });
  await save(`${VIRU}/wild.webp`, wild, { quality: 80 });
  await save(`${VIRU}/wild_draw4.webp`, drawFour, { quality: 80 });
  await save(`${VIRU}/back.webp`, back, { quality: 80 });
  await deck(`${VIRU}/deck.webp`, false);
  await deck(`${VIRU}/deck_lit.webp`, true);
  await save(`${VIRU}/wheel.webp`, wheel(), { quality: 80 });
  await save(`${VIRU}/table.webp`, viruTable(), { quality: 76 });
  await save('assets/games/teen-patti/table_felt.webp', teenPattiTable(), { quality: 76 });
}
