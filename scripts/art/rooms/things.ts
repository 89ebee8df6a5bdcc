/** Room covers built around one thing. */
import { type Chance, glint, n, times } from '../draw';
import {
  at,
  beams,
  bokeh,
  circle,
  diya,
  ellipse,
  glow,
  heart,
  line,
  moon,
  note,
  path,
  petals,
  rect,
  shaded,
  sky,
  skyline,
  stars,
} from '../scenery';

/**
 * Light colours handed to bokeh() in the disco scene. They are pale enough to stand out against
 * that scene's dark purple sky.
 */
const PARTY = ['#FFD27A', '#FF7AC8', '#7FD4FF', '#B78CFF'];
/**
 * The tag has no cx or cy, so the circle is centred on the origin and has to be placed by an
 * enclosing at() or by a transform passed in more. That string is pasted into the tag as it is, so
 * it must hold complete attributes. The stroke straddles the radius: ring(37, c, 4) covers 35 to
 * 39, which clears the guitar's sound hole of radius 33.
 */
const ring = (radius: number, color: string, width: number, more = '') =>
  `<circle r="${radius}" fill="none" stroke="${color}" stroke-width="${width}" ${more}/>`;

/**
 * Key order matters here. The cards scene picks its four background marks with
 * Object.values(suits)[i], so reordering these entries moves the marks to other corners. Each
 * function draws around the origin at scale s, and its default colour can be overridden, as that
 * scene does with white.
 */
const suits = {
  heart: (s: number, c = '#E2304F') => at(0, 0, heart(c), s),
  // One closed outline covers both leaf and stem, running from y -36 to 38, so a see-through fill
  // has no seams. At scale 1.5 the 74 units become 111, before the card's own 0.84 is applied.
  spade: (s: number, c = '#241640') =>
    at(
      0,
      0,
      path(
        'M0 -36C44 -2 40 26 20 26C10 26 4 20 2 14L10 38H-10L-2 14C-4 20 -10 26 -20 26C-40 26 -44 -2 0 -36z',
        c,
      ),
      s,
    ),
  // The shape is 54 wide and 76 tall, slightly taller than the spade, and the cards scene calls it
  // with 1.4 and 0.3 where the other suits get 1.5 and 0.32.
  diamond: (s: number, c = '#E2304F') => at(0, 0, path('M0 -38L27 0L0 38L-27 0z', c), s),
  // Four overlapping pieces share one colour so that they read as a single shape; a translucent c
  // would show the overlaps. The lower circles sit 34 apart with radius 16, which leaves a gap of
  // 2 between them, and the stem is drawn across it.
  club: (s: number, c = '#241640') =>
    at(
      0,
      0,
      circle(0, -18, 16, c) + circle(-17, 6, 16, c) + circle(17, 6, 16, c) + path('M-3 0L-11 36H11L3 0z', c),
      s,
    ),
};

/**
 * Spots are grid cells from -1 to 1 on each axis with y pointing down, spread by 26 units: [1, -1]
 * lands at (26, -26), the upper right. With radius 10 a spot reaches 36, well inside the half
 * width of 52, while a cell value of 2 would sit on the edge. The second rectangle is a faint
 * outline with no fill, and the spots come last so that nothing covers them.
 */
const die = (spots: number[][], color = '#fff', ink = '#2a1640') =>
  rect(-52, -52, 104, 104, 24, color) +
  rect(-52, -52, 104, 104, 24, 'none', 'stroke="#000" stroke-opacity=".12" stroke-width="4"') +
  spots.map(([x, y]) => circle(x! * 26, y! * 26, 10, ink)).join('');
/**
 * Spot layout for a five in the grid that die() expects, shared by the ludo and lucky scenes.
 */
const FIVE = [
  [-1, -1],
  [1, -1],
  [0, 0],
  [-1, 1],
  [1, 1],
];

/**
 * Maps a cover name to a function that returns the cover's SVG markup as one string, drawn for a
 * 512 by 512 area. Layers are joined in paint order, so whatever comes later covers what came
 * before; moving a term changes what is hidden. Most scenes start with sky(), then build objects
 * around their own origin and place them with at(). Scenes with scattered details take c and draw
 * from it in source order, so an added or removed draw can change the values that later ones
 * receive. Scenes without such details leave the parameter out.
 */
export const things: Record<string, (c: Chance) => string> = {
  // The translucent backdrop circles overlap, so the light builds up towards the middle. Grooves
  // run from radius 82 to 152, between the label at 62 and the disc edge at 170. The label is
  // painted after the two shine wedges and hides the point where they meet. The arm's line ends at
  // (-52, 226) from (428, 96), which is (376, 322), about 146 from the record's centre and so over
  // the grooves.
  vinyl: () =>
    sky('#FF8A6B', '#D9407F', '#5A1E8C') +
    [230, 190, 150].map((x, i) => circle(256, 270, x, '#fff', 0.05 + i * 0.02)).join('') +
    at(
      236,
      280,
      ellipse(6, 14, 172, 172, '#1a0630', 'opacity=".35"') +
        circle(0, 0, 170, '#17101f') +
        times(8, (i) => ring(82 + i * 10, '#fff', 1.6, 'opacity=".12"')).join('') +
        path(
          'M0 0L-150 -74A168 168 0 0 1 -96 -136zM0 0L150 74A168 168 0 0 1 96 136z',
          '#fff',
          'opacity=".12"',
        ) +
        circle(0, 0, 62, '#FFC23D') +
        circle(0, 0, 46, '#E8476A') +
        circle(0, 0, 9, '#17101f'),
    ) +
    at(
      428,
      96,
      circle(0, 0, 36, '#F4EDE4') +
        circle(0, 0, 15, '#8c7a9c') +
        line('M0 0L14 150L-52 226', '#F4EDE4', 13) +
        rect(-76, 212, 38, 54, 8, '#3A2440', 'transform="rotate(38 -56 238)"'),
    ) +
    note(78, 96, 1.1, '#FFE9B8', -12) +
    note(446, 410, 0.9, '#FFE9B8', 10),
  // Both helpers of this scene, the suits table and the local card(), produce plain strings, so
  // the hand can be reordered or resized by editing the calls alone.
  cards: () => {
    // The origin lies 12 units below the card's bottom edge, so turn swings the card around a
    // point near its foot and a row of cards becomes a fan. The corner mark is used twice, at
    // (-50, -196) and, turned by 180 degrees, at (50, -40). Those points mirror each other through
    // the card's centre (0, -118), where the large suit sits, so moving one means moving the
    // other.
    const card = (x: number, turn: number, suit: string, corner: string) =>
      at(
        x,
        330,
        rect(-72, -224, 144, 212, 16, '#1a0830', 'opacity=".3" transform="translate(6 8)"') +
          rect(-72, -224, 144, 212, 16, '#FFFDF8') +
          at(-50, -196, corner) +
          at(50, -40, corner, 1, 180) +
          at(0, -118, suit),
        0.84,
        turn,
      );
    // The corner marks take the suits by index: heart, spade, diamond, club. A fifth position
    // would find no suit and throw. Their opacity sits on a surrounding group, so the club's
    // overlapping circles fade as one shape. Cards are painted left to right, each lying over the
    // one before. The chip rows mix numbers and strings, which is why the values need casts; in
    // each chip the lower ellipse and the rectangle form the side, and the ellipses at -9 form the
    // top.
    return (
      sky('#1F7A5A', '#0E5A4A', '#073A3A') +
      glow(256, 220, 280, '#8BE8B0', 0.45) +
      [
        [80, 90],
        [430, 100],
        [70, 440],
        [444, 430],
      ]
        .map(([x, y], i) => at(x!, y!, Object.values(suits)[i]!(1.1, '#fff'), 1, 12), 1)
        .map((s) => `<g opacity=".1">${s}</g>`)
        .join('') +
      card(172, -21, suits.spade(1.5), suits.spade(0.32)) +
      card(230, -7, suits.heart(1.5), suits.heart(0.32)) +
      card(284, 7, suits.club(1.5), suits.club(0.32)) +
      card(342, 21, suits.diamond(1.4), suits.diamond(0.3)) +
      [
        [120, 430, '#E8476A'],
        [186, 446, '#FFC23D'],
        [330, 446, '#5B7BF0'],
        [396, 430, '#E8476A'],
      ]
        .map(([x, y, k]) =>
          at(
            x as number,
            y as number,
            ellipse(0, 10, 36, 17, '#000', 'opacity=".25"') +
              rect(-35, -10, 70, 14, 6, k as string) +
              ellipse(0, 4, 35, 16, k as string) +
              ellipse(0, -9, 35, 16, k as string) +
              ellipse(0, -9, 23, 10, '#fff', 'opacity=".85"') +
              ellipse(0, -9, 17, 7, k as string),
          ),
        )
        .join('')
    );
  },
  // The board is drawn flat around its own centre and tilted as one group, while the pawns and the
  // die are placed separately and so stay clear of that tilt.
  ludo: () => {
    // Listed clockwise from the top left corner, so index 2 is bottom right and index 3 bottom
    // left. Homes, lanes and centre triangles share these indices. The two pawns repeat the first
    // two colours as literals and have to be changed along with them.
    const colors = ['#E8414F', '#2BA85A', '#3B6BF0', '#FFC021'];
    // Here x and y are the top left corner, not the centre. Tokens sit at offsets 42 and 90, which
    // add up to the side of 132 and so keep them centred. For home(32, -164, ...) the first token
    // lands at (74, -122).
    const home = (x: number, y: number, color: string) =>
      rect(x, y, 132, 132, 10, color) +
      rect(x + 20, y + 20, 92, 92, 16, '#fff') +
      [
        [42, 42],
        [90, 42],
        [42, 90],
        [90, 90],
      ]
        .map(([a, b]) => circle(x + a!, y + b!, 15, color))
        .join('');
    // The origin is at the feet, so x and y say where the pawn stands, and scaling makes it grow
    // upwards from there. The shadow is inside the scaled group and grows with it: the head's top
    // at -71 becomes about -107 at scale 1.5.
    const pawn = (x: number, y: number, color: string, s = 1) =>
      at(
        x,
        y,
        ellipse(0, 4, 25, 10, '#000', 'opacity=".3"') +
          path('M-23 0C-23 -10 -10 -24 -8 -44H8C10 -24 23 -10 23 0C23 10 -23 10 -23 0z', color) +
          circle(0, -54, 17, color) +
          circle(-6, -60, 5, '#fff', 0.6),
        s,
      );
    // The homes leave a cross 64 units wide between -32 and 32. Each arm holds five squares of 21
    // at a pitch of 26: the top arm runs from -162 to -37 and the bottom one from 37 to 162,
    // leaving the middle free for four triangles that meet at the origin. Changing the pitch or
    // square size means reworking both starting offsets.
    return (
      sky('#7B57E0', '#4A1E9C', '#24105C') +
      glow(256, 240, 300, '#FF9EE0', 0.45) +
      at(
        256,
        262,
        rect(-176, -166, 352, 352, 24, '#170836', 'opacity=".4"') +
          rect(-176, -176, 352, 352, 24, '#FFF8EA') +
          home(-164, -164, colors[0]!) +
          home(32, -164, colors[1]!) +
          home(-164, 32, colors[3]!) +
          home(32, 32, colors[2]!) +
          times(
            5,
            (i) =>
              rect(-10.5, -162 + i * 26, 21, 21, 4, colors[1]!) +
              rect(-10.5, 37 + i * 26, 21, 21, 4, colors[3]!) +
              rect(-162 + i * 26, -10.5, 21, 21, 4, colors[0]!) +
              rect(37 + i * 26, -10.5, 21, 21, 4, colors[2]!),
          ).join('') +
          path('M-31 -31H31L0 0z', colors[1]!) +
          path('M31 -31V31L0 0z', colors[2]!) +
          path('M31 31H-31L0 0z', colors[3]!) +
          path('M-31 31V-31L0 0z', colors[0]!),
        1,
        -9,
      ) +
      pawn(150, 300, '#E8414F', 1.5) +
      pawn(366, 220, '#2BA85A', 1.4) +
      at(372, 400, ellipse(4, 56, 56, 12, '#000', 'opacity=".3"') + die(FIVE), 0.95, 14)
    );
  },
  'sleepy-moon': (c) =>
    sky('#2A2470', '#6A52B8', '#E0A8D8') +
    stars(c, 46, 380) +
    glow(256, 220, 240, '#FFE9B8', 0.5) +
    path('M300 90A140 140 0 1 0 374 330A122 122 0 0 1 300 90z', '#FFE08A') +
    line('M196 226q14 12 28 0', '#8A5A3A', 6) +
    line('M206 282q14 10 26 2', '#8A5A3A', 5) +
    circle(186, 262, 13, '#FF9E8A', 0.6) +
    line('M316 0V128M404 0V200', '#fff', 2, 'opacity=".5"') +
    glint(316, 150, 32, '#FFF3C4') +
    glint(404, 220, 24, '#FFF3C4') +
    [
      [90, 420, 1.3],
      [260, 450, 1.6],
      [430, 424, 1.3],
    ]
      .map(([x, y, s]) =>
        at(
          x!,
          y!,
          circle(-50, 10, 34, '#fff') +
            circle(-10, -12, 46, '#fff') +
            circle(42, 4, 38, '#fff') +
            rect(-84, 10, 164, 90, 30, '#fff'),
          s!,
        ),
      )
      .join(''),
  // The tiles imitate a sphere. Each row's half width is the circle's chord near the row's middle:
  // 112 for row 5, about 46 for row 0. Columns are equal steps of angle passed through sine, so in
  // row 5 the central tile is about 30 wide and the outermost about 2.5. Math.max(1, ...) keeps
  // the narrowest from going negative once the gap of 2 is taken off, and the clip trims corners
  // that stick out. Clip ids are shared across an SVG document, so "ball" must stay unique.
  disco: (c) =>
    sky('#1A0640', '#5A1A9C', '#C9379C') +
    at(0, 0, beams(256, 200, ['#FF6AC1', '#FFD23D', '#5FB8FF', '#B78CFF', '#FF8A5B'])) +
    bokeh(c, 24, PARTY) +
    line('M256 0V100', '#E2D9F2', 4) +
    at(
      256,
      210,
      glow(0, 0, 210, '#fff', 0.35) +
        `<clipPath id="ball"><circle r="112"/></clipPath><g clip-path="url(#ball)">${shaded(['#F2ECFF', '#8C7BD8', '#3A2478'], (f) => circle(0, 0, 112, f), [0.2, 0, 0.8, 1])}${times(
          11,
          (row) => {
            const y = -112 + row * 20.4;
            const half = Math.sqrt(Math.max(0, 112 ** 2 - (y + 10) ** 2));
            return times(11, (k) => {
              const [a, b] = [-Math.PI / 2 + (k / 11) * Math.PI, -Math.PI / 2 + ((k + 1) / 11) * Math.PI];
              const [x1, x2] = [Math.sin(a) * half, Math.sin(b) * half];
              return rect(
                x1 + 1,
                y + 1,
                Math.max(1, x2 - x1 - 2),
                18.4,
                2,
                c.pick(['#fff', '#FFD9F2', '#B9A8FF', '#7F6AD8', '#FF9ED5', '#8FE0FF', '#5A45B0']),
                `opacity="${n(c.between(0.35, 0.95))}"`,
              );
            }).join('');
          },
        ).join('')}</g>`,
    ) +
    glint(206, 150, 42) +
    glint(322, 256, 26) +
    glint(90, 90, 16) +
    glint(430, 330, 20) +
    shaded(['#FF8AD0/.0', '#FF8AD0/.5'], (f) => rect(0, 400, 512, 112, 0, f)),
  // The body outline appears twice, first as a shadow shifted by (6, 9) and then with the
  // gradient, so both copies must be edited together. Everything is drawn upright and the whole
  // instrument is then turned by 28. Strings come after the neck, hole and bridge because they
  // cross all three, from -262 down to 98. Frets reach 12 to each side, just inside the neck's 13.
  guitar: () =>
    sky('#F7B35A', '#E0703F', '#8A2F4A') +
    circle(256, 256, 190, '#fff', 0.1) +
    circle(256, 256, 140, '#fff', 0.1) +
    at(
      256,
      270,
      path(
        'M-10 -40C-52 -62 -84 -34 -74 6C-70 24 -92 34 -96 66C-102 122 -52 152 0 152S102 122 96 66C92 34 70 24 74 6C84 -34 52 -62 10 -40z',
        '#5A2230',
        'transform="translate(6 9)" opacity=".45"',
      ) +
        shaded(['#FFC56B', '#C9662B'], (f) =>
          path(
            'M-10 -40C-52 -62 -84 -34 -74 6C-70 24 -92 34 -96 66C-102 122 -52 152 0 152S102 122 96 66C92 34 70 24 74 6C84 -34 52 -62 10 -40z',
            f,
          ),
        ) +
        circle(0, 32, 33, '#4A1E22') +
        ring(37, '#FFF3DF', 4, 'transform="translate(0 32)"') +
        rect(-13, -222, 26, 226, 4, '#5A2A22') +
        path('M-22 -278H22L16 -220H-16z', '#3A1A1E') +
        rect(-34, 94, 68, 12, 5, '#3A1A1E') +
        [-7.5, -2.5, 2.5, 7.5].map((x) => line(`M${x} -262V98`, '#FFF3DF', 1.3)).join('') +
        times(7, (i) => line(`M-12 ${-200 + i * 27}H12`, '#E0A878', 2)).join('') +
        [-266, -248, -230].map((y) => circle(-27, y, 5, '#FFF3DF') + circle(27, y, 5, '#FFF3DF')).join(''),
      1.02,
      28,
    ) +
    note(104, 140, 1, '#FFF3DF', -10) +
    note(420, 390, 1.1, '#FFF3DF', 12),
  // The water is painted after the moon and stars and hides anything below y 300. A pad's height
  // and its slit scale with its width: for w 150 the slit runs from (256, 440) to (361, 419),
  // still inside the ellipse. Petals all turn around the flower's base and go from the widest
  // angles to the upright one, so inner petals overlap outer ones; angles above 60 get the darker
  // pink.
  lotus: (c) =>
    sky('#3A1E7A', '#8A4AB0', '#F29AB8') +
    moon(256, 150, 62) +
    stars(c, 26, 200) +
    shaded(['#6A4AA8', '#1C1250'], (f) => rect(0, 300, 512, 212, 0, f)) +
    [
      [90, 360, 66],
      [430, 376, 76],
      [256, 440, 150],
      [60, 480, 70],
    ]
      .map(
        ([x, y, w]) =>
          ellipse(x!, y!, w!, w! * 0.27, '#1F7A6A') +
          line(`M${x} ${y}L${x! + w! * 0.7} ${y! - w! * 0.14}`, '#155A52', 3),
      )
      .join('') +
    at(
      256,
      424,
      glow(0, -50, 170, '#FF9EC8', 0.55) +
        [-74, 74, -50, 50]
          .map((a) =>
            path(
              'M0 0C-40 -40 -34 -110 0 -142C34 -110 40 -40 0 0z',
              Math.abs(a) > 60 ? '#E0608F' : '#F07FA8',
              `transform="rotate(${a})"`,
            ),
          )
          .join('') +
        [-25, 25]
          .map((a) =>
            path('M0 4C-44 -40 -36 -120 0 -156C36 -120 44 -40 0 4z', '#FF9EC4', `transform="rotate(${a})"`),
          )
          .join('') +
        path('M0 8C-44 -40 -34 -114 0 -150C34 -114 44 -40 0 8z', '#FFC2DA') +
        ellipse(0, -2, 22, 8, '#FFD36B'),
    ) +
    at(
      96,
      356,
      petals(1, 46, 22, '#FFC2DA') + petals(1, 42, 20, '#FF9EC4', 40) + petals(1, 42, 20, '#FF9EC4', -40),
    ),
  // The planet's ring is a full ellipse painted over the disc, then a half disc is laid over its
  // upper part so that the ring seems to pass behind. The half disc has the same -18 rotation as
  // the ring; with a different angle the cut would no longer follow the ring. Flames and fins come
  // before the hull, which covers their inner edges.
  rocket: (c) =>
    sky('#0E0A3A', '#2F1C80', '#7A3FB8') +
    stars(c, 70, 500) +
    at(
      410,
      108,
      glow(0, 0, 100, '#FF9E6B', 0.5) +
        shaded(['#FFC27A', '#E0567A'], (f) => circle(0, 0, 52, f)) +
        `<ellipse rx="86" ry="19" fill="none" stroke="#FFE3B0" stroke-width="8" transform="rotate(-18)"/>` +
        path('M-52 0A52 52 0 0 1 52 0z', '#FFC27A', 'transform="rotate(-18)"'),
    ) +
    circle(92, 400, 36, '#7FD4FF') +
    circle(80, 390, 8, '#4FA8E0') +
    circle(104, 412, 11, '#4FA8E0') +
    at(
      236,
      264,
      path('M-26 104C-50 180 0 240 0 240S50 180 26 104z', '#FF7A3D') +
        path('M-14 104C-28 160 0 198 0 198S28 160 14 104z', '#FFE07A') +
        path('M-46 30C-92 56 -90 110 -84 122L-42 92zM46 30C92 56 90 110 84 122L42 92z', '#E8476A') +
        shaded(
          ['#fff', '#C9C2F0'],
          (f) => path('M0 -166C62 -110 66 10 42 104H-42C-66 10 -62 -110 0 -166z', f),
          [0, 0, 1, 0],
        ) +
        path('M0 -166C28 -140 44 -104 50 -70H-50C-44 -104 -28 -140 0 -166z', '#E8476A') +
        circle(0, -18, 30, '#4A3A9C') +
        circle(0, -18, 22, '#8FE0FF') +
        path('M-16 -24a18 18 0 0 1 16 -12', 'none', 'stroke="#fff" stroke-width="5" stroke-linecap="round"'),
      0.98,
      32,
    ),
  // The books are stacked upwards from y 384 with heights 26, 30 and 28, so the pile's top is at
  // 384 - 84 = 300, exactly where the plant pot's base is placed. Changing a book's height means
  // moving the pot. The cup's handle takes the same gradient as its body, used as a stroke.
  coffee: () =>
    sky('#6B3F2E', '#A8673F', '#E0A878') +
    glow(380, 110, 240, '#FFE3A6', 0.6) +
    rect(0, 386, 512, 126, 0, '#4A2620') +
    rect(0, 380, 512, 12, 0, '#6B3A2C') +
    at(
      160,
      384,
      rect(-120, -26, 230, 26, 5, '#2F6B8A') +
        rect(-112, -20, 222, 14, 2, '#FFF3DF') +
        rect(-104, -56, 206, 30, 5, '#C9405A') +
        rect(-98, -49, 200, 16, 2, '#FFF3DF') +
        rect(-112, -84, 196, 28, 5, '#E8A23A') +
        rect(-106, -77, 190, 14, 2, '#FFF3DF'),
    ) +
    at(
      330,
      384,
      ellipse(0, 0, 118, 15, '#FFF8EC') +
        shaded(
          ['#FFFDF8', '#E0CDB8'],
          (f) =>
            path('M-78 -116H78C78 -44 56 -6 30 -4H-30C-56 -6 -78 -44 -78 -116z', f) +
            line('M76 -96C122 -104 118 -40 58 -42', f, 14),
        ) +
        ellipse(0, -116, 78, 18, '#FFFDF8') +
        ellipse(0, -114, 68, 14, '#7A3F26') +
        at(0, -113, heart('#F2D3A8'), 0.32) +
        line('M-24 -146q-16 -22 0 -44t0 -40M20 -146q-16 -22 0 -44t0 -40', '#fff', 9, 'opacity=".4"'),
    ) +
    at(
      120,
      300,
      path('M-30 0L-24 -54H24L30 0z', '#D9764A') +
        [-40, -14, 14, 40]
          .map((a) =>
            path(
              'M0 -50C-20 -84 -12 -120 0 -134C12 -120 20 -84 0 -50z',
              '#3F8A5A',
              `transform="rotate(${a} 0 -50)"`,
            ),
          )
          .join(''),
    ),
  // Every small heart takes five draws in argument order: x, y, opacity, size and turn. The large
  // hearts receive their fill through the shaded() callback, and the orange one comes second so
  // that it overlaps the pink one. The white strokes are placed in canvas coordinates, not inside
  // the hearts' groups, so they have to be moved by hand if a heart moves.
  hearts: (c) =>
    sky('#FF9EB8', '#F0507F', '#9C2A7A') +
    times(20, () =>
      at(
        c.between(10, 500),
        c.between(10, 500),
        heart('#fff', `opacity="${n(c.between(0.1, 0.3))}"`),
        c.between(0.25, 0.8),
        c.between(-20, 20),
      ),
    ).join('') +
    glow(256, 256, 230, '#FFE3EC', 0.6) +
    at(
      226,
      250,
      shaded(['#FF7A9E', '#D91F54'], (f) => heart(f)),
      3.3,
      -10,
    ) +
    at(
      348,
      316,
      shaded(['#FFD27A', '#FF7A3D'], (f) => heart(f)),
      1.9,
      14,
    ) +
    line('M140 190q14 -34 48 -36', '#fff', 13, 'opacity=".7"') +
    line('M306 290q8 -18 26 -18', '#fff', 8, 'opacity=".7"') +
    glint(404, 130, 26) +
    glint(100, 390, 20),
  // All four symbols are built on each round and one is picked; they are centred on the origin, so
  // the random turn spins them in place. Each gets its own faded group, which lets overlapping
  // symbols show through one another. On the pad, the two bars of the cross share the centre
  // (-111, -7), and the four buttons lie 26 units from (112, -8).
  gamepad: (c) =>
    sky('#0F1440', '#2A2A8C', '#7A3FD0') +
    times(22, () =>
      at(
        c.between(10, 500),
        c.between(10, 500),
        c.pick([
          ring(12, '#5CF0FF', 4),
          line('M-10 -10L10 10M10 -10L-10 10', '#FF6AC1', 5),
          line('M0 -12L12 10H-12z', '#8FF0A0', 4),
          rect(-10, -10, 20, 20, 2, 'none', 'stroke="#FFD23D" stroke-width="4"'),
        ]),
        1,
        c.between(-20, 20),
      ),
    )
      .map((s) => `<g opacity=".35">${s}</g>`)
      .join('') +
    glow(256, 270, 250, '#B78CFF', 0.6) +
    at(
      256,
      268,
      shaded(['#FFFFFF', '#B9AEF0'], (f) =>
        path(
          'M-110 -80H110C170 -80 196 40 198 90C200 146 146 152 118 106L92 66H-92L-118 106C-146 152 -200 146 -198 90C-196 40 -170 -80 -110 -80z',
          f,
        ),
      ) +
        rect(-122, -40, 22, 66, 6, '#3A2A78') +
        rect(-144, -18, 66, 22, 6, '#3A2A78') +
        [
          [112, -34, '#FF5F8A'],
          [138, -8, '#FFC23D'],
          [86, -8, '#4FB8FF'],
          [112, 18, '#5FD08A'],
        ]
          .map(([x, y, k]) => circle(x as number, y as number, 13.5, k as string))
          .join('') +
        [-50, 50].map((x) => circle(x, 40, 27, '#3A2A78') + circle(x, 37, 19, '#5A48A8')).join('') +
        rect(-26, -34, 20, 9, 4, '#8C7BD8') +
        rect(6, -34, 20, 9, 4, '#8C7BD8'),
      1.05,
      -8,
    ),
  // Both drums come from one helper and differ in half width, height and colours.
  tabla: () => {
    // The origin is at the drum's foot, w is half the width of the top and h the height, so the
    // shape follows from those two. With w 106 the rim spans -106 to 106 and the foot about -74 to
    // 74. Laces divide the width into eight equal parts, from the rim to 0.74 of it near the foot.
    // The skin ellipses are painted after the laces and cover their upper ends.
    const drum = (x: number, w: number, h: number, a: string, b: string) =>
      at(
        x,
        400,
        ellipse(0, 4, w * 1.05, 20, '#2a0a20', 'opacity=".4"') +
          shaded(
            [a, b],
            (f) =>
              path(
                `M${-w} ${-h}C${-w * 1.25} ${-h * 0.4} ${-w * 0.9} 0 ${-w * 0.7} 0H${w * 0.7}C${w * 0.9} 0 ${w * 1.25} ${-h * 0.4} ${w} ${-h}z`,
                f,
              ),
            [0, 0, 1, 0],
          ) +
          times(9, (i) =>
            line(`M${n(-w + (i * w) / 4)} ${-h + 8}L${n(-w * 0.74 + (i * w * 0.74) / 4)} -6`, '#FFE3B0', 4),
          ).join('') +
          ellipse(0, -h, w, w * 0.34, '#8A4A26') +
          ellipse(0, -h - 3, w * 0.93, w * 0.3, '#FFF3DF') +
          ellipse(0, -h - 3, w * 0.42, w * 0.14, '#2a1620'),
      );
    // The three petal wheels shrink from 240 to 140 and turn 11 degrees more each time, so their
    // petals do not line up. The floor starts at 396, just above the drums' foot line of 400, and
    // is painted first so that they stand on it. The rims end at 276 and begin at 286, which
    // leaves 10 units between the drums.
    return (
      sky('#8A1F4A', '#D9503F', '#F7B35A') +
      at(
        256,
        180,
        [0, 1, 2]
          .map((i) => petals(16, 240 - i * 50, 34 - i * 6, '#fff', i * 11))
          .map((s) => `<g opacity=".08">${s}</g>`)
          .join(''),
      ) +
      rect(0, 396, 512, 116, 0, '#6B1F3F') +
      times(12, (i) => at(i * 46 + 4, 440, petals(6, 17, 9, '#FFC23D'))).join('') +
      rect(0, 462, 512, 5, 0, '#FFC23D') +
      drum(170, 106, 150, '#E0E4F0', '#7c7f94') +
      drum(364, 78, 176, '#C9783F', '#6B2F1E') +
      note(90, 110, 1, '#FFF3DF', -12) +
      note(420, 100, 1.15, '#FFF3DF', 10)
    );
  },
  // Random draws go into the confetti alone; the balloons have fixed places so the group stays
  // balanced.
  party: (c) => {
    // The origin is the balloon's centre, so turn swings the string along with it. The string
    // starts at y 66 and is painted first, letting the knot, from 60 to 74, cover its upper end.
    // It hangs down to 252 before scaling.
    const balloon = (x: number, y: number, s: number, k: string, turn: number) =>
      at(
        x,
        y,
        line('M0 66q-14 50 4 96t-6 90', '#fff', 2, 'opacity=".7"') +
          ellipse(0, 0, 50, 62, k) +
          path('M-8 60H8L12 74H-12z', k) +
          ellipse(-18, -22, 10, 17, '#fff', 'opacity=".5" transform="rotate(22 -18 -22)"'),
        s,
        turn,
      );
    // Confetti is rotated around the canvas centre and not around each piece, so the angle moves a
    // piece as well as tilting it: a point at (256, 0) turned by 50 degrees ends near (452, 91).
    // The largest balloon comes last and stands in front of the others.
    return (
      sky('#5F6BF0', '#A85FE8', '#FF9ECF') +
      times(46, () =>
        rect(
          c.between(0, 512),
          c.between(0, 512),
          7,
          16,
          2,
          c.pick(['#FFD23D', '#fff', '#5CF0D0', '#FF6A8C']),
          `transform="rotate(${n(c.between(-50, 50))} 256 256)" opacity=".85"`,
        ),
      ).join('') +
      balloon(120, 190, 1.15, '#FF5F8A', -8) +
      balloon(400, 170, 1.1, '#FFC23D', 10) +
      balloon(196, 120, 1.05, '#4FC8F0', -3) +
      balloon(320, 240, 1.2, '#8FE07A', 6) +
      balloon(256, 180, 1.5, '#F2784B', 0)
    );
  },
  // The random source goes to the skyline alone; clouds and kites are at fixed places.
  kites: (c) => {
    // Colour a fills the whole diamond and b is laid over two opposite quarters, upper right and
    // lower left. The spars follow, hiding the seams down the middle. The tail triangle is last
    // and covers the place where the string leaves the lower tip.
    const kite = (x: number, y: number, s: number, a: string, b: string, turn: number) =>
      at(
        x,
        y,
        line('M0 78q-30 60 10 110t-20 130', '#fff', 1.8, 'opacity=".8"') +
          path('M0 -78L62 0L0 78L-62 0z', a) +
          path('M0 -78L62 0H0zM0 78L-62 0H0z', b) +
          line('M0 -78V78M-62 0Q0 -46 62 0', '#fff', 3) +
          path('M0 78L-18 104H18z', b),
        s,
        turn,
      );
    // Scales from 1.35 down to 0.46 make the small kites look far away. The skyline is painted
    // last because the strings are long: the one at (140, 230) hangs 318 units, past the bottom
    // edge, and the buildings have to stand in front of it.
    return (
      sky('#2F8FE0', '#8FD0F5', '#FFE3B0') +
      [
        [100, 120],
        [390, 300],
        [210, 380],
      ]
        .map(([x, y]) =>
          at(
            x!,
            y!,
            circle(-34, 0, 24, '#fff', 0.9) +
              circle(0, -16, 32, '#fff', 0.9) +
              circle(36, 0, 26, '#fff', 0.9) +
              rect(-56, 0, 116, 24, 12, '#fff', 'opacity=".9"'),
          ),
        )
        .join('') +
      kite(330, 150, 1.35, '#E8414F', '#FFC23D', 18) +
      kite(140, 230, 1, '#7B57E0', '#FF9EC4', -16) +
      kite(430, 70, 0.5, '#2BA884', '#FFF3DF', 12) +
      kite(60, 70, 0.46, '#F5894A', '#3B5BD0', -22) +
      skyline(c, 512, 30, 84, '#B8605A', ['#FFE3B0'], 0.35)
    );
  },
  // The clip rectangle repeats the head's position, size and corner radius, and the two must stay
  // equal or the mesh will spill out or stop short. The mesh is two mirrored sets of slanted lines
  // running from y -120 to 80, beyond the head's -108 to 70, so the clip decides where they end.
  // The cream bands are outside the clipped group and overhang the head.
  mic: () =>
    sky('#24084F', '#6A1FA8', '#E0507F') +
    beams(256, -20, ['#FFC24D', '#FF8AD0', '#B78CFF', '#FFC24D']) +
    [200, 160, 120].map((x, i) => at(256, 200, ring(x, '#fff', 3, `opacity="${0.12 + i * 0.08}"`))).join('') +
    glow(256, 200, 200, '#FFD9A0', 0.6) +
    at(
      256,
      214,
      shaded(['#5A4A78', '#1E1234'], (f) => path('M-40 70H40L24 250H-24z', f), [0, 0, 1, 0]) +
        shaded(['#FFE9A8', '#F0A431', '#B8651E'], (f) => rect(-82, -108, 164, 178, 80, f), [0, 0, 1, 1]) +
        `<clipPath id="grille"><rect x="-82" y="-108" width="164" height="178" rx="80"/></clipPath><g clip-path="url(#grille)">${times(16, (i) => line(`M${-230 + i * 24} -120L${-50 + i * 24} 80M${230 - i * 24} -120L${50 - i * 24} 80`, '#7A3A14', 2.6, 'opacity=".45"')).join('')}</g>` +
        rect(-88, -26, 176, 20, 8, '#FFF3D0') +
        rect(-46, 62, 92, 16, 7, '#FFF3D0') +
        line('M-52 -62q8 -26 30 -32', '#fff', 11, 'opacity=".8"'),
      1,
      14,
    ) +
    glint(410, 110, 26, '#FFF3C4') +
    glint(96, 300, 20, '#FFD9F2'),
  // The floor pattern is drawn as a round design and squashed to half height by the group's scale,
  // so a reach of 214 becomes 107 vertically. Wheels go from large to small so that each leaves
  // the tips of the previous one visible. Garlands alternate: even ones are 96 long with five
  // flowers, the last at 12 + 4 * 20 = 92, and odd ones are 60 long with three, the last at 52.
  // Length and count must change together.
  diwali: (c) =>
    sky('#1C0A3A', '#5A1A5C', '#A82F4A') +
    bokeh(c, 30, ['#FFB84D', '#FFD98A', '#FF7A5F'], 0, 260) +
    at(
      256,
      330,
      `<g transform="scale(1 .5)">${glow(0, 0, 250, '#FFB84D', 0.6)}${petals(16, 214, 46, '#E8476A')}${petals(16, 176, 40, '#FFC23D', 11)}${petals(12, 138, 40, '#2BA884')}${petals(12, 104, 34, '#FFF3DF', 15)}${petals(8, 74, 32, '#F2784B')}${circle(0, 0, 30, '#FFE07A')}</g>`,
    ) +
    at(256, 336, diya('#E8703A'), 1.5) +
    [
      [60, 330],
      [452, 330],
      [130, 430],
      [382, 430],
      [256, 470],
    ]
      .map(([x, y]) => at(x!, y!, diya(), 0.9))
      .join('') +
    [40, 148, 256, 364, 472]
      .map(
        (x, i) =>
          line(`M${x} 0V${i % 2 ? 60 : 96}`, '#FFD36B', 2) +
          times(i % 2 ? 3 : 5, (k) => circle(x, 12 + k * 20, 9, k % 2 ? '#FFC23D' : '#F2784B')).join(''),
      )
      .join(''),
  // Both pieces stand on a shared foot, and each whole figure is built inside one shaded()
  // callback so that its parts use the same gradient.
  chess: () => {
    // The foot stands on y 0 and narrows to 36 on each side at y -44. The bodies drawn on top
    // begin at that height, so changing it would open a gap under both pieces.
    const base = (f: string) =>
      ellipse(0, 0, 62, 15, f) + path('M-62 0C-60 -26 -40 -26 -36 -44H36C40 -26 60 -26 62 0z', f);
    // Each square is a trapezoid whose lower edge uses the next row's column width, so rows join
    // without gaps. Widths grow by 15 per row from 52: in row 0, column 5 spans 256 to 308 at y
    // 372 and 256 to 323 at y 400. Ten columns reach from -4 to 516 at the narrowest edge, enough
    // to fill the width, and the fifth row ends at 512. The two branches hold the same path and
    // differ in colour, so edit both.
    return (
      sky('#1F2B5A', '#4A4A9C', '#B08AD0') +
      glow(256, 200, 260, '#FFE3B0', 0.45) +
      times(5, (row) =>
        times(10, (k) =>
          (row + k) % 2
            ? path(
                `M${256 + (k - 5) * (52 + row * 15)} ${372 + row * 28}H${256 + (k - 4) * (52 + row * 15)}L${256 + (k - 4) * (52 + (row + 1) * 15)} ${400 + row * 28}H${256 + (k - 5) * (52 + (row + 1) * 15)}z`,
                '#FFF3DF',
              )
            : path(
                `M${256 + (k - 5) * (52 + row * 15)} ${372 + row * 28}H${256 + (k - 4) * (52 + row * 15)}L${256 + (k - 4) * (52 + (row + 1) * 15)} ${400 + row * 28}H${256 + (k - 5) * (52 + (row + 1) * 15)}z`,
                '#4A2A5C',
              ),
        ).join(''),
      ).join('') +
      at(
        170,
        440,
        shaded(
          ['#FFFDF8', '#D9C2E0'],
          (f) =>
            base(f) +
            path('M-34 -44C-30 -90 -20 -130 -26 -170H26C20 -130 30 -90 34 -44z', f) +
            rect(-40, -184, 80, 16, 8, f) +
            path('M-34 -184L-44 -240L-20 -212L0 -252L20 -212L44 -240L34 -184z', f),
          [0, 0, 1, 0],
        ) + circle(0, -258, 9, '#FFC23D'),
      ) +
      at(
        356,
        452,
        shaded(
          ['#5A3F8C', '#1E1038'],
          (f) =>
            base(f) +
            path(
              'M-36 -44C-30 -90 20 -110 6 -142C-14 -130 -40 -116 -58 -124C-66 -136 -56 -146 -42 -160C-30 -196 -8 -214 16 -218L18 -238L34 -214C66 -190 62 -110 40 -44z',
              f,
            ),
          [0, 0, 1, 0],
        ) + circle(-10, -180, 6, '#FFC23D'),
      )
    );
  },
  // The light beam is painted before the projector, whose body hides its narrow end. Reel holes
  // are placed by angle; the step of 1.257 is about a fifth of a full turn, and distances scale
  // with the reel's radius, so for 56 the holes lie about 31 from the hub. Bucket stripes multiply
  // x by 0.76 at the bottom to follow the bucket's taper, and the popcorn comes last to cover the
  // rim.
  film: (c) =>
    sky('#1A0830', '#4A1248', '#8A1F3F') +
    stars(c, 20, 160) +
    shaded(['#FFF3C4/.75', '#FFF3C4/.08'], (f) => path('M170 176L560 40V380z', f), [0, 0, 1, 0]) +
    at(
      200,
      250,
      circle(-70, -126, 56, '#3A2A5C') +
        circle(46, -140, 68, '#3A2A5C') +
        [
          [-70, -126, 56],
          [46, -140, 68],
        ]
          .map(
            ([x, y, k]) =>
              times(5, (i) =>
                circle(
                  x! + Math.cos(i * 1.257) * k! * 0.56,
                  y! + Math.sin(i * 1.257) * k! * 0.56,
                  k! * 0.2,
                  '#8C7BB8',
                ),
              ).join('') + circle(x!, y!, k! * 0.14, '#FFC23D'),
          )
          .join('') +
        shaded(['#E8476A', '#8A1F4A'], (f) => rect(-122, -76, 216, 130, 18, f)) +
        path('M92 -44L150 -66V42L92 20z', '#3A2A5C') +
        circle(-70, -12, 22, '#FFE3B0') +
        line('M-40 54L-84 190M14 54L58 190M-14 54V190', '#3A2A5C', 12),
    ) +
    at(
      404,
      430,
      path('M-64 -110H64L48 60H-48z', '#FFF8EA') +
        [-44, -2, 40]
          .map((x) => path(`M${x - 12} -110H${x + 10}L${x * 0.76 + 8} 60H${x * 0.76 - 9}z`, '#E2413F'))
          .join('') +
        [
          [-50, -120],
          [-24, -136],
          [4, -126],
          [30, -140],
          [54, -120],
          [-8, -152],
          [18, -156],
        ]
          .map(([x, y]) => circle(x!, y!, 20, '#FFF0BF') + circle(x! - 5, y! + 3, 8, '#FFD98A'))
          .join(''),
    ),
  // One ear cup is written for the right side and drawn twice, with scale(-1 1) mirroring it to
  // the left. The headband is stroked twice along the same curve: the dark line of 40 shows 7
  // units on either side of the coloured line of 26, so both paths must stay equal.
  headphones: () =>
    sky('#0A2A5C', '#3A2AA8', '#B83FD0') +
    times(25, (i) => {
      // The first sine makes neighbouring bars jump and the second is an arch that lowers both
      // ends. Adding half a step keeps the arch symmetric and above zero. The bar at i 0 is
      // exactly 30 high because its first sine is 0, while the middle one, i 12, is about 222; the
      // result stays between 30 and 240.
      const h = 30 + 210 * Math.abs(Math.sin(i * 0.62)) * Math.sin(((i + 0.5) / 25) * Math.PI);
      // Subtracting half the height centres every bar on y 270. The last bar ends at about 495,
      // leaving nearly the same margin as the 16 on the left. Every third bar, starting with the
      // first, is pink.
      return rect(16 + i * 19.6, 270 - h / 2, 9, h, 4.5, i % 3 ? '#5CF0FF' : '#FF8AE0', 'opacity=".45"');
    }).join('') +
    glow(256, 250, 220, '#FF8AE0', 0.5) +
    at(
      256,
      268,
      line('M-130 30C-150 -190 150 -190 130 30', '#170a3a', 40) +
        shaded(['#FFD98A', '#F2784B'], (f) => line('M-130 30C-150 -190 150 -190 130 30', f, 26)) +
        [-1, 1]
          .map(
            (s) =>
              `<g transform="scale(${s} 1)">${shaded(['#FFC23D', '#E8476A'], (f) => rect(94, -6, 74, 138, 36, f))}${rect(76, 4, 34, 118, 17, '#24104A')}${rect(146, 24, 9, 70, 4, '#fff', 'opacity=".5"')}</g>`,
          )
          .join(''),
    ),
  // The cake is built from the plate upwards, each tier's icing following its body so that the
  // drips lie on top. Candle colours are looked up by index, so another candle position needs
  // another colour. Flames are written relative to x and move with their candle, each painted over
  // its own glow. Confetti stays above y 330, apart from a dot's own radius.
  cake: (c) =>
    sky('#FFB8D0', '#E87AC0', '#8C4AD0') +
    times(36, () =>
      circle(
        c.between(0, 512),
        c.between(0, 330),
        c.between(3, 8),
        c.pick(['#FFE07A', '#fff', '#8FE8F0', '#FF6A9E']),
        0.85,
      ),
    ).join('') +
    glow(256, 150, 190, '#FFF0B8', 0.75) +
    ellipse(256, 440, 200, 24, '#fff') +
    ellipse(256, 434, 200, 22, '#F5E0F0') +
    rect(106, 318, 300, 116, 18, '#8A4A36') +
    path(
      'M106 350V330Q106 310 126 310H386Q406 310 406 330V350C396 382 372 382 364 354C352 392 322 392 314 356C302 396 270 396 262 356C250 388 218 388 210 354C200 392 166 390 158 354C148 380 114 380 106 350z',
      '#FFF3F8',
    ) +
    rect(156, 216, 200, 100, 16, '#F07FA8') +
    path(
      'M156 246V232Q156 212 174 212H338Q356 212 356 232V246C348 272 326 272 318 248C308 278 282 278 274 248C264 276 240 276 232 248C222 276 196 276 188 248C180 268 162 268 156 246z',
      '#FFF3F8',
    ) +
    [206, 256, 306]
      .map(
        (x, i) =>
          rect(x - 6, 148, 12, 66, 4, ['#5FB8FF', '#FFC23D', '#8C6BFF'][i]!) +
          glow(x, 128, 42, '#FFC24D', 0.8) +
          path(
            `M${x} 108C${x + 13} 126 ${x + 11} 142 ${x} 144C${x - 11} 142 ${x - 13} 126 ${x} 108z`,
            '#FF9A2E',
          ) +
          path(`M${x} 122C${x + 6} 132 ${x + 5} 140 ${x} 141C${x - 5} 140 ${x - 6} 132 ${x} 122z`, '#FFF3C4'),
      )
      .join('') +
    [130, 180, 230, 282, 332, 382].map((x) => circle(x, 414, 9, '#FFC23D')).join(''),
  // Crowd dots have radius 4 and centres down to 236, so they end at y 240, where the pitch
  // begins. Stripes are spaced 150 apart at the top and 190 at the bottom, which gives depth. The
  // ball has one central patch and a group of seam and outer patch repeated every 72 degrees;
  // those patches reach 120 from the centre, past the radius of 92, so the clip is what keeps the
  // ball round.
  football: (c) =>
    sky('#0F3A6B', '#2A7AA8', '#8FD0C0') +
    [60, 256, 452].map((x) => glow(x, 40, 150, '#fff', 0.45)).join('') +
    times(170, () =>
      circle(
        c.between(0, 512),
        c.between(110, 236),
        4,
        c.pick(['#FF6A7A', '#FFD23D', '#fff', '#5FB8FF']),
        0.55,
      ),
    ).join('') +
    shaded(['#4FBF5A', '#1A6B35'], (f) => rect(0, 240, 512, 272, 0, f)) +
    times(4, (i) =>
      path(
        `M${i * 150 - 60} 240H${i * 150 + 10}L${i * 190 - 60} 512H${i * 190 - 190}z`,
        '#fff',
        'opacity=".07"',
      ),
    ).join('') +
    line('M76 300V120H436V300', '#fff', 9) +
    times(17, (i) => line(`M${86 + i * 21} 124V296`, '#fff', 1.2, 'opacity=".5"')).join('') +
    times(8, (i) => line(`M80 ${140 + i * 21}H432`, '#fff', 1.2, 'opacity=".5"')).join('') +
    at(
      256,
      376,
      ellipse(0, 98, 92, 14, '#06301a', 'opacity=".5"') +
        `<clipPath id="foot"><circle r="92"/></clipPath>${shaded(['#fff', '#C8D4E0'], (f) => circle(0, 0, 92, f))}<g clip-path="url(#foot)">${path('M0 -34L32 -10L20 28H-20L-32 -10z', '#1E2440')}${times(5, (i) => `<g transform="rotate(${i * 72})">${line('M0 -34V-66', '#1E2440', 5)}${path('M0 -66L30 -84L24 -120H-24L-30 -84z', '#1E2440')}${line('M30 -84L58 -56', '#1E2440', 5)}</g>`).join('')}</g>`,
    ),
  // The fan is many copies of a single feather, told apart by angle, length and eye size.
  peacock: () => {
    // The feather grows straight up from the origin and is then rotated around its base. Here s
    // goes to the inner at() and so resizes the eye while reach alone sets the stem's length. The
    // eye's ellipses shrink while their centres slide down from 0 to 14, which pushes the dark
    // middle towards the stem.
    const feather = (turn: number, reach: number, s: number) =>
      `<g transform="rotate(${turn})">${line(`M0 0Q8 ${-reach * 0.5} 0 ${-reach}`, '#0F6B5A', 4)}${at(0, -reach, ellipse(0, 0, 34, 50, '#1E9E7A') + ellipse(0, 4, 26, 36, '#B8D94A') + ellipse(0, 8, 20, 26, '#E8A23A') + ellipse(0, 11, 15, 19, '#1FB8D0') + path('M-10 6C-10 22 10 22 10 6C4 12 -4 12 -10 6z', '#1B2A8C') + ellipse(0, 14, 9, 11, '#1B2A8C'), s)}</g>`;
    // Rows go from longest to shortest so that shorter feathers lie in front. The first has 13
    // feathers from -84 to 84 degrees; the second starts 7 degrees later, half of the 14 degree
    // step, and fills the gaps between them. The body is painted after all three and hides the
    // point where the stems meet.
    return (
      sky('#0A2A5C', '#0F5A7A', '#1FA88A') +
      glow(256, 300, 300, '#8FF0C8', 0.45) +
      at(
        256,
        470,
        times(13, (i) => feather(-84 + i * 14, 330, 0.98)).join('') +
          times(12, (i) => feather(-77 + i * 14, 232, 0.85)).join('') +
          times(9, (i) => feather(-68 + i * 17, 146, 0.7)).join('') +
          shaded(['#2F6BF0', '#142A8C'], (f) =>
            path('M-50 50C-60 -30 -26 -50 -20 -110C-18 -142 20 -146 24 -112C28 -60 60 -30 50 50z', f),
          ) +
          path('M22 -118L48 -108L22 -100z', '#FFC23D') +
          circle(8, -116, 5, '#fff') +
          circle(9, -116, 2.6, '#0a1030') +
          line('M0 -138L-14 -166M2 -138V-172M4 -138L18 -166', '#2F6BF0', 3) +
          circle(-14, -168, 5, '#5CF0D0') +
          circle(2, -174, 5, '#5CF0D0') +
          circle(18, -168, 5, '#5CF0D0'),
      )
    );
  },
  // Coins are used twice: scattered at random behind the dice and in a fixed row in front of them.
  lucky: (c) => {
    // The darker disc of radius 40 lies under a face of radius 39 raised by 3, so 4 units of edge
    // show at the bottom and none at the top beyond a hairline. Ring and glint carry the same
    // offset of -3 and must follow the face if it moves.
    const coin = (x: number, y: number, s: number, turn = 0) =>
      at(
        x,
        y,
        circle(0, 0, 40, '#C9761A') +
          circle(0, -3, 39, '#FFC93C') +
          ring(29, '#F09A1E', 4, 'transform="translate(0 -3)"') +
          glint(0, -3, 19, '#FFF3C4'),
        s,
        turn,
      );
    // Each ray is 10 degrees wide with a 10 degree gap, since i steps by 20 degrees and the far
    // side adds half a step. The length of 480 exceeds the distance of about 366 to the farthest
    // corner, so the rays' outer edges stay out of view. Falling coins take four draws each: x, y,
    // size and turn. The front row alternates between y 466 and 480.
    return (
      sky('#3A0F6B', '#8A1F7A', '#E8503F') +
      times(18, (i) =>
        path(
          `M256 250L${n(256 + 480 * Math.cos((i * Math.PI) / 9))} ${n(250 + 480 * Math.sin((i * Math.PI) / 9))}L${n(256 + 480 * Math.cos(((i + 0.5) * Math.PI) / 9))} ${n(250 + 480 * Math.sin(((i + 0.5) * Math.PI) / 9))}z`,
          '#FFD36B',
          'opacity=".13"',
        ),
      ).join('') +
      glow(256, 250, 230, '#FFD36B', 0.7) +
      times(12, () =>
        coin(c.between(20, 490), c.between(20, 200), c.between(0.4, 0.8), c.between(-30, 30)),
      ).join('') +
      at(
        196,
        300,
        ellipse(6, 66, 66, 14, '#1a0630', 'opacity=".35"') + die(FIVE, '#FF4F6D', '#fff'),
        1.45,
        -16,
      ) +
      at(
        346,
        270,
        die([
          [-1, -1],
          [1, -1],
          [-1, 0],
          [1, 0],
          [-1, 1],
          [1, 1],
        ]),
        1.25,
        20,
      ) +
      times(9, (i) => coin(40 + i * 54, 466 + (i % 2) * 14, 0.95)).join('')
    );
  },
  // The skyline stands on y 400 and is painted before the sill, which starts at 390 and hides the
  // buildings' feet. Stars draw from c before the skyline does. The cat's body, head, ears and
  // tail share one colour so that they merge into a silhouette, and the whiskers need a lighter
  // one to be seen where they cross it.
  cat: (c) =>
    sky('#1B1F5C', '#4A3F9C', '#C07AB8') +
    stars(c, 44, 300) +
    moon(352, 140, 60) +
    skyline(c, 400, 26, 100, '#241A5A', ['#FFD27A'], 0.3) +
    rect(0, 396, 512, 116, 0, '#6B3F5C') +
    rect(0, 390, 512, 14, 0, '#8C5A78') +
    path(
      'M0 0H86C104 150 70 290 26 392H0zM512 0H430C416 130 440 280 486 392H512z',
      '#E8476A',
      'opacity=".9"',
    ) +
    at(
      196,
      396,
      path('M-70 0C-84 -80 -40 -130 0 -134C44 -130 80 -80 66 0z', '#170C30') +
        circle(0, -156, 50, '#170C30') +
        path('M-48 -170L-44 -222L-10 -198zM48 -170L44 -222L10 -198z', '#170C30') +
        line('M60 -14C130 -4 138 -60 118 -84', '#170C30', 19) +
        line('M-54 -150H-82M-54 -140L-80 -132M54 -150H82M54 -140L80 -132', '#8C7BB8', 2),
    ) +
    at(
      400,
      394,
      path('M-32 0L-40 -50H40L32 0z', '#F2A23D') +
        [-36, -12, 12, 36]
          .map((a) =>
            path(
              'M0 -48C-16 -74 -10 -104 0 -116C10 -104 16 -74 0 -48z',
              '#3F9A6A',
              `transform="rotate(${a} 0 -48)"`,
            ),
          )
          .join(''),
    ),
  // Background rings grow from 60 to 332 while their opacity falls from 0.3 to 0.06; a tenth ring
  // would come out at about 0.03 and an eleventh at 0. The case is painted before its panel,
  // speaker and dial, and the dial's ticks are longer at even positions.
  radio: (c) =>
    sky('#F2C26B', '#E8804F', '#B0405F') +
    times(9, (i) => at(256, 260, ring(60 + i * 34, '#fff', 4, `opacity="${n(0.3 - i * 0.03)}"`))).join('') +
    line('M330 160L420 40', '#F4EDE4', 7) +
    circle(422, 38, 9, '#F4EDE4') +
    rect(76, 168, 372, 236, 30, '#3a1230', 'opacity=".35"') +
    shaded(['#3FB8A8', '#1A6B7A'], (f) => rect(70, 156, 372, 236, 30, f)) +
    rect(88, 174, 336, 200, 18, '#FFF3DF') +
    circle(176, 274, 76, '#7A2F3F') +
    circle(176, 274, 66, '#4A1A2E') +
    times(60, () => {
      // A random angle in radians, close to a full turn, and a distance from the speaker's centre.
      // Drawing the distance evenly crowds the dots towards the middle, since the inner rings have
      // less area.
      const [a, d] = [c.between(0, 6.28), c.between(0, 58)];
      // Converts the pair to canvas coordinates around (176, 274), which must match the two
      // speaker circles. A dot at angle 0 and distance 58 lands at (234, 274) and reaches 60.6
      // from the centre, inside the cone's 66.
      return circle(176 + Math.cos(a) * d, 274 + Math.sin(a) * d, 2.6, '#E8A878', 0.7);
    }).join('') +
    rect(272, 194, 136, 58, 10, '#2a1a3c') +
    times(9, (i) => line(`M${286 + i * 14} 206v${i % 2 ? 12 : 20}`, '#FFD98A', 3)).join('') +
    line('M340 200V246', '#FF5F5F', 4) +
    [
      [304, 308],
      [376, 308],
    ]
      .map(
        ([x, y]) =>
          circle(x!, y!, 29, '#E8804F') +
          circle(x!, y!, 21, '#FFC56B') +
          line(`M${x} ${y}l10 -14`, '#7A2F3F', 5),
      )
      .join('') +
    rect(110, 392, 40, 14, 5, '#1f3a4a') +
    rect(362, 392, 40, 14, 5, '#1f3a4a') +
    note(84, 96, 1.1, '#FFF3DF', -12),
};
