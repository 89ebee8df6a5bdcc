/**
 * A two-second burst of confetti from the centre of its canvas, as vector data for the Lottie player.
 * The short keys belong to the Lottie format.
 */

const PIECES = 48;
const LAST_FRAME = 60;
const CENTRE = 250;

/** Rose, sky blue, yellow, violet, green, orange. */
const COLORS = [
  [1, 0.25, 0.47, 1],
  [0.22, 0.74, 1, 1],
  [1, 0.84, 0.2, 1],
  [0.64, 0.4, 1, 1],
  [0.2, 0.85, 0.5, 1],
  [1, 0.55, 0.16, 1],
];

const still = (k: number | number[]) => ({ a: 0, k });
const moving = (...frames: [number, number[]][]) => ({ a: 1, k: frames.map(([t, s]) => ({ t, s })) });

/** Spreads values evenly over the range, without a visible pattern. */
const spread = (index: number, step: number, low: number, high: number) =>
  low + ((index * step) % 1) * (high - low);

const round = (value: number) => Math.round(value * 10) / 10;

function piece(i: number) {
  const angle = ((i + spread(i, 0.618, -0.4, 0.4)) / PIECES) * 2 * Math.PI;
  const reach = spread(i, 0.382, 70, 215);
  const [dx, dy] = [Math.cos(angle) * reach, Math.sin(angle) * reach];
  const fall = spread(i, 0.724, 40, 175);
  const spin = (i % 2 ? -1 : 1) * spread(i, 0.532, 120, 350);
  const isOval = i % 3 === 0;
  const shape = isOval
    ? { ty: 'el', nm: 'Oval', d: 1, p: still([0, 0]), s: still([12, 12]) }
    : { ty: 'rc', nm: 'Rect', d: 1, p: still([0, 0]), s: still([10, 20]), r: still(2) };
  return {
    ddd: 0,
    ind: i + 1,
    ty: 4,
    nm: `Confetti_${i + 1}`,
    sr: 1,
    ks: {
      o: moving([0, [100]], [40, [100]], [LAST_FRAME, [0]]),
      r: moving([0, [0]], [LAST_FRAME, [round(spin)]]),
      p: moving(
        [0, [CENTRE, CENTRE, 0]],
        [25, [round(CENTRE + dx), round(CENTRE + dy), 0]],
        [LAST_FRAME, [round(CENTRE + dx * 1.3), round(CENTRE + dy + fall), 0]],
      ),
      a: still([0, 0, 0]),
      s: moving([0, [30, 30, 100]], [15, [120, 120, 100]], [LAST_FRAME, [80, 80, 100]]),
    },
    ao: 0,
    shapes: [
      {
        ty: 'gr',
        nm: 'Piece',
        it: [
          shape,
          { ty: 'fl', nm: 'Fill', c: still(COLORS[i % COLORS.length]!), o: still(100), r: 1 },
          {
            ty: 'tr',
            nm: 'Transform',
            p: still([0, 0]),
            a: still([0, 0]),
            s: still([100, 100]),
            r: still(0),
            o: still(100),
            sk: still(0),
            sa: still(0),
          },
        ],
      },
    ],
    ip: 0,
    op: LAST_FRAME,
    st: 0,
    bm: 0,
  };
}

const confetti = {
  v: '5.7.4',
  fr: 30,
  ip: 0,
  op: LAST_FRAME,
  w: 2 * CENTRE,
  h: 2 * CENTRE,
  nm: 'confetti_burst',
  ddd: 0,
  assets: [],
  layers: Array.from({ length: PIECES }, (_, i) => piece(i)),
};

export default confetti;
