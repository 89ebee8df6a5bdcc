/** Portrait backdrops of rooms, some of them prizes of campaigns: light at the edges, a calm middle for the seats. */
import { crowd } from './crowd';
import { type Chance, chance, glint, n, save, svg, times } from './draw';
import { coin, emblems, gem, rays } from './emblems';
import {
  at,
  beams,
  bokeh,
  circle,
  dome,
  ellipse,
  firework,
  glow,
  hills,
  lamps,
  line,
  moon,
  path,
  peaks,
  petals,
  rect,
  shaded,
  shimmer,
  skyline,
  stars,
} from './scenery';

/**
 * The picture's size in drawing units. Many scenes repeat it as plain numbers: 256 is the middle,
 * `H512` runs across to the right edge, and a ground at 660 with height 250 ends at 910. A change
 * here must be carried into those by hand.
 */
const [W, H] = [512, 910];
const wall = (...colors: string[]) => shaded(colors, (f) => rect(0, 0, W, H, 0, f));
const gold = (paint: (f: string) => string) => shaded(['#FFF1B8', '#F2B632', '#B8701C'], paint, [0, 0, 1, 0]);
const mirrored = (body: string) => `${body}<g transform="translate(${W} 0) scale(-1 1)">${body}</g>`;

/**
 * Drawn around its own origin, with the chain going up 200 units before scaling. In the hall it
 * hangs at 120 with size 0.95, so the chain starts at 120 - 190 = -70, out of sight above the
 * picture; a lower or smaller one could show the loose end. The tests on `cx` pick out the middle
 * candle, whose `cx` is 0, and raise it by 8.
 */
const chandelier = (x: number, y: number, size: number, color = '#FFE3A6') =>
  at(
    x,
    y,
    glow(0, 40, 190, color, 0.6) +
      line('M0 -200V0', '#B8701C', 5) +
      gold(
        (f) =>
          path('M-12 0H12L20 26H-20z', f) +
          line(
            'M0 20C-30 70 -84 60 -88 20M0 20C30 70 84 60 88 20M0 24C-14 62 -44 56 -46 26M0 24C14 62 44 56 46 26',
            f,
            6,
          ),
      ) +
      [-88, -46, 0, 46, 88]
        .map(
          (cx) =>
            rect(cx - 5, cx ? 4 : -4, 10, 18, 3, '#FFF8E4') +
            path(`M${cx} ${cx ? -16 : -24}c8 10 7 18 0 20c-7 -2 -8 -10 0 -20z`, '#FFC24D'),
        )
        .join('') +
      [-60, -30, 0, 30, 60]
        .map((cx) => path(`M${cx} 58l5 12l-5 12l-5 -12z`, '#fff', 'opacity=".8"'))
        .join(''),
    size,
  );

/** A great hall: pillars to the sides, a shining floor, and whatever stands at its end. */
function hall(back: string[], pillar: string[], floor: string[], carpet: string, end: string): string {
  // `x` is the left edge, `top` and `foot` are heights in the picture. The three grooves are
  // fractions of the width, so near and far pillars keep the same look: at a width of 66 they
  // start 13, 30 and 48 from the left. The gold bands overhang by 16% on each side and come last,
  // because they cover both ends of the shaft.
  const column = (x: number, w: number, top: number, foot: number) =>
    shaded(pillar, (f) => rect(x, top, w, foot - top, 2, f), [0, 0, 1, 0]) +
    times(3, (i) =>
      rect(x + w * (0.2 + i * 0.26), top + 30, w * 0.07, foot - top - 60, 2, '#000', 'opacity=".14"'),
    ).join('') +
    gold(
      (f) =>
        rect(x - w * 0.16, top - 6, w * 1.32, 26, 4, f) + rect(x - w * 0.16, foot - 24, w * 1.32, 26, 4, f),
    );
  // `y` is where the straight sides end and the curve begins; the tip is three quarters of the
  // width higher. With a width of 64 and `y` 300 the tip is at 252. The foot is fixed at 620, just
  // above the back edge of the floor at 626, so it doesn't follow `y`.
  const arch = (x: number, w: number, y: number) =>
    path(
      `M${x} 620V${y}Q${x} ${y - w * 0.5} ${x + w / 2} ${y - w * 0.75}Q${x + w} ${y - w * 0.5} ${x + w} ${y}V620z`,
      '#000',
      'opacity=".22"',
    ) + glow(x + w / 2, y + 130, w * 1.1, '#FFD98A', 0.35);
  // Painted from far to near, and the order matters. The floor comes after `end`, so it covers
  // whatever part of `end` reaches below 626, while the carpet, the near pillars and the
  // chandelier lie over the floor. The seven floor lines start 38 apart at the back and finish 170
  // apart at the bottom, and the gaps between the cross lines grow from 40 to 80, which gives the
  // depth.
  return (
    wall(...back) +
    glow(256, 400, 330, '#FFE3A6', 0.45) +
    mirrored(arch(132, 64, 300) + column(98, 32, 200, 640)) +
    end +
    shaded(floor, (f) => path(`M0 700L130 626H382L512 700V${H}H0z`, f)) +
    times(7, (i) =>
      line(`M${256 + (i - 3) * 38} 628L${256 + (i - 3) * 170} ${H}`, '#fff', 1.6, 'opacity=".18"'),
    ).join('') +
    [650, 690, 750, 830].map((y) => line(`M0 ${y}H${W}`, '#fff', 1.4, 'opacity=".14"')).join('') +
    path(`M212 628H300L392 ${H}H120z`, carpet) +
    line(`M212 628L120 ${H}M300 628L392 ${H}`, '#FFD36B', 5) +
    mirrored(column(-14, 66, 60, 760)) +
    chandelier(256, 120, 0.95)
  );
}

/**
 * The origin is at the foot of the steps, so heights are negative. The lower step spans 612 to 630
 * in the picture, and the floor that `hall` paints afterwards from 626 hides its last 4 units, so
 * the throne stands without a gap. The nine buttons form a grid of three by three: `i % 3` gives
 * the column, the whole part of `i / 3` the row.
 */
const throne = (cloth: string) =>
  at(
    256,
    626,
    rect(-120, -14, 240, 18, 4, '#5A2A3C') +
      rect(-92, -30, 184, 18, 4, '#7A3A4A') +
      gold(
        (f) =>
          path('M-60 -30V-190C-60 -230 -30 -250 0 -270C30 -250 60 -230 60 -190V-30z', f) +
          rect(-78, -112, 24, 84, 8, f) +
          rect(54, -112, 24, 84, 8, f),
      ) +
      path('M-42 -60V-184C-42 -212 -20 -226 0 -240C20 -226 42 -212 42 -184V-60z', cloth) +
      rect(-56, -84, 112, 42, 12, cloth) +
      times(9, (i) => circle(-24 + (i % 3) * 24, -190 + Math.floor(i / 3) * 32, 3, '#FFD36B')).join('') +
      at(0, -284, emblems.crown!, 0.42),
  );

/**
 * `x` is the left edge of the cloth, which is 62 wide, so the mark sits at `x + 31`. The lower
 * corners hang to 380 and the middle is cut up to 350. The rod reaches 6 beyond the cloth on both
 * sides.
 */
const banner = (x: number, color: string, mark: string) =>
  path(`M${x} 150H${x + 62}V380L${x + 31} 350L${x} 380z`, color) +
  rect(x - 6, 142, 74, 10, 5, '#FFD36B') +
  at(x + 31, 240, mark, 0.25);

/**
 * Scatters over a flat box, not a disc: `spread` to each side, but only 0.55 of it up and down.
 * Around 90, 250 with a spread of 150, centres fall between -60 and 240 across and between 167 and
 * 333 down. Each blossom takes four values from `c`, so another `count` also changes what is drawn
 * after it from the same `c`.
 */
const blossoms = (c: Chance, x: number, y: number, spread: number, count: number) =>
  times(count, () =>
    circle(
      x + c.between(-spread, spread),
      y + c.between(-spread, spread) * 0.55,
      c.between(12, 30),
      c.pick(['#FFB8D4', '#FF9EC4', '#FFD0E2', '#F584B0']),
      0.95,
    ),
  ).join('');

/**
 * The key becomes part of the file name, and the place in this list decides the number that
 * `chance` gets in `roomThemes`. An entry put in the middle moves the later ones to another number
 * and redraws those that use `c`; one added at the end leaves the others as they are.
 */
const themes: Record<string, (c: Chance) => string> = {
  // `emblems.crown!` only quiets the compiler. If the key were gone, the joined string would
  // contain the word "undefined" and nothing would fail here, so check the pictures after renaming
  // an emblem. The rays come first in the string to lie behind the crown.
  elite_spenders_palace: () =>
    hall(
      ['#0A3A30', '#0F6B50', '#0A3A30'],
      ['#E8F5EC', '#9CC9B0', '#5A8C78'],
      ['#1A7A5C', '#062A22'],
      '#0C4A3A',
      at(256, 540, rays(0, 0, 170, 16, '#FFE3A6', 0.25) + emblems.crown!, 1.05),
    ),
  // The group moves the 400 given to `skyline` down to 630, a little below the top of the ground
  // at 626, so the ground covers the seam. The nearer crowd is drawn second, lower, larger and
  // darker. The confetti comes last and falls in front of the people.
  elite_spenders_night_party: (c) =>
    `${wall('#071A2E', '#0C4A48', '#138A62') + stars(c, 60, 420) + firework(c, 130, 190, 110, '#FFC933') + firework(c, 390, 150, 84, '#5CE0B0') + firework(c, 330, 340, 56, '#FF8AC0')}<g transform="translate(0 230)">${skyline(c, 400, 70, 210, '#06282C', ['#FFD27A', '#8FF0C8'], 0.4)}</g>${rect(0, 626, W, 290, 0, '#062024')}${glow(256, 700, 300, '#FFC933', 0.4)}${lamps(c, 470, 520, 40, ['#FFD27A', '#8FF0C8'])}${crowd(W, 730, 60, 7, '#083036', 5)}${crowd(W, 830, 84, 5, '#03141a', 8)}${times(50, () => rect(c.between(0, W), c.between(60, 760), 6, 13, 2, c.pick(['#FFC933', '#8FF0C8', '#fff']), `transform="rotate(${n(c.between(-12, 12))})" opacity=".8"`)).join('')}`,
  // The pavilion's origin is at 690, where the lower shaded ground begins. Its roof is painted
  // after the posts, because they reach up to -170 while the eaves end at -150 and must hide the
  // tops. The branch and then the blossoms follow, so two of the clusters cover the ends of the
  // branch; the third fills the upper right corner on its own.
  cp_sakura_pavilion: (c) =>
    wall('#5A2A7A', '#D9669E', '#FFC2D0') +
    moon(370, 170, 62) +
    `<g transform="translate(0 260)">${hills(c, 330, 46, '#B04A8C')}</g>` +
    rect(0, 660, W, 250, 0, '#7A2F7A') +
    shaded(['#C9609E', '#4A1A66'], (f) => rect(0, 690, W, 220, 0, f)) +
    at(
      256,
      690,
      glow(0, -120, 200, '#FFE3A6', 0.6) +
        rect(-140, -14, 280, 18, 4, '#5A1F4A') +
        [-110, -44, 36, 102].map((x) => rect(x, -170, 12, 160, 2, '#8C2A4A')).join('') +
        rect(-118, -60, 240, 8, 2, '#8C2A4A') +
        path(
          'M-190 -160C-120 -176 -80 -210 0 -262C80 -210 120 -176 190 -160C194 -150 180 -148 170 -150H-170C-180 -148 -194 -150 -190 -160z',
          '#4A1440',
        ) +
        path('M-84 -230C-50 -240 -24 -268 0 -290C24 -268 50 -240 84 -230z', '#6B1F52') +
        [-78, 78]
          .map((x) => glow(x, -122, 44, '#FFB84D', 0.9) + rect(x - 10, -138, 20, 28, 8, '#FF7A4D'))
          .join('') +
        at(0, -84, emblems.rings!, 0.42),
    ) +
    line('M-20 760C60 620 30 420 130 260M60 520C110 480 150 470 190 476', '#4A1A3C', 22) +
    blossoms(c, 90, 250, 150, 60) +
    blossoms(c, 190, 460, 64, 20) +
    blossoms(c, 480, 90, 120, 26) +
    times(40, () =>
      at(c.between(0, W), c.between(200, 880), petals(1, 16, 9, '#FFD0E2'), 1, c.between(0, 360)),
    ).join(''),
  // The flower is built first as a piece of its own and later set into the glass, so its petals
  // can be changed without touching the stem, leaves or dome.
  cp_crystal_rose: (c) => {
    // Six outer petals stand 60 degrees apart, and `a % 120` gives 0 for every second one, which
    // takes the darker red. The three inner petals at 30, 150 and 270 lie over the gaps. The
    // offset of -150 is enlarged too when the rose is placed at 1.35: its centre lands at about
    // -202 and the petals reach down to about -119, far enough to hide the stem's end at -150.
    const rose = at(
      0,
      -150,
      [0, 60, 120, 180, 240, 300]
        .map((a) =>
          path(
            'M0 6C-46 0 -50 -52 0 -62C50 -52 46 0 0 6z',
            a % 120 ? '#E8245E' : '#C9164A',
            `transform="rotate(${a})"`,
          ),
        )
        .join('') +
        [30, 150, 270]
          .map((a) =>
            path('M0 4C-30 0 -32 -34 0 -42C32 -34 30 0 0 4z', '#FF4F84', `transform="rotate(${a})"`),
          )
          .join('') +
        circle(0, 0, 14, '#FF9EBC') +
        line('M-7 0a7 7 0 1 1 7 7', '#C9164A', 3),
    );
    // The glass and its highlight come after stem, leaves and rose, so they lie in front; the gold
    // foot then covers the lower edge of the glass. The loose petals run from left to right in
    // three rows at 740, 784 and 828, each turned 47 degrees further than the last so that
    // neighbours differ.
    return (
      wall('#1A0A3C', '#5A1A6E', '#C93A7A') +
      stars(c, 50, 500) +
      bokeh(c, 26, ['#FF9EC4', '#FFD0E2', '#B78CFF'], 0, 900) +
      glow(256, 470, 330, '#FF6AA8', 0.6) +
      at(
        256,
        690,
        ellipse(0, 14, 190, 34, '#000', 'opacity=".3"') +
          line('M0 -10C10 -70 -8 -110 0 -150', '#1F8A5A', 9) +
          path(
            'M2 -70C40 -110 70 -92 74 -74C52 -56 26 -56 2 -70zM-2 -46C-40 -84 -70 -66 -74 -50C-52 -32 -26 -34 -2 -46z',
            '#2BA86B',
          ) +
          at(0, 0, rose, 1.35) +
          path(
            'M-140 0V-250C-140 -340 -70 -384 0 -384S140 -340 140 -250V0z',
            '#E8F0FF',
            'opacity=".14" stroke="#fff" stroke-width="5"',
          ) +
          line('M-112 -60V-240C-112 -300 -80 -334 -44 -350', '#fff', 9, 'opacity=".6"') +
          gold((f) => rect(-168, -8, 336, 30, 12, f) + circle(0, -396, 14, f)),
      ) +
      times(9, (i) => at(60 + i * 50, 740 + (i % 3) * 44, petals(1, 26, 14, '#E8245E'), 1, i * 47)).join('') +
      glint(130, 300, 26) +
      glint(398, 420, 20)
    );
  },
  // Only the blurred lights at the end use `c`; the machines, beams and floor are fixed.
  lucky_games_arcade: (c) => {
    // `x` is the middle of the cabinet and 700 its foot, with the drawing going upwards. The
    // cabinet is 112 wide, but the sloping desk flares to 124. The three buttons take their colour
    // by index, so a fourth position would need a fourth colour in the list.
    const machine = (x: number, a: string, b: string, screen: string) =>
      at(
        x,
        700,
        rect(-56, -270, 112, 270, 14, '#150A38') +
          shaded(
            [a, b],
            (f) =>
              rect(-50, -262, 100, 54, 10, f) +
              path('M-50 -110H50L62 -74H-62z', f) +
              rect(-50, -70, 100, 64, 6, f),
          ) +
          rect(-44, -200, 88, 82, 8, '#0A1A4A') +
          at(0, -159, screen, 0.36) +
          [-24, 0, 24].map((bx, i) => circle(bx, -92, 6, ['#FFD23D', '#5CF0FF', '#FF6AC1'][i]!)).join('') +
          glow(0, -235, 80, a, 0.5),
      );
    // The cabinets at 76, 198, 316 and 436 stand 6 to 10 units apart, while their wider desks
    // overlap a little: the first ends at 138 and the second starts at 136. The inner pair is
    // therefore painted last and lies in front. The floor starts at 696 and covers the lowest 4
    // units of the cabinets, and its row gaps grow from 24 to 72 towards the viewer.
    return (
      wall('#10063A', '#3A1289', '#7A1FA8') +
      times(9, (i) => line(`M${i * 64} 0L${256 + (i - 4) * 20} 360`, '#5CF0FF', 2, 'opacity=".25"')).join(
        '',
      ) +
      at(256, 250, glow(0, 0, 220, '#FF6AC1', 0.6) + emblems.dice!, 1.35) +
      machine(76, '#FF4F9E', '#7A1FA8', emblems.star!) +
      machine(436, '#2FC8F0', '#2A3AB8', emblems.crown!) +
      machine(198, '#FFC23D', '#E8503F', emblems.love!) +
      machine(316, '#5CE08A', '#128A72', emblems.gift!) +
      rect(0, 696, W, 214, 0, '#12062E') +
      times(13, (i) =>
        line(`M${256 + (i - 6) * 36} 698L${256 + (i - 6) * 130} 910`, '#FF6AC1', 2, 'opacity=".7"'),
      ).join('') +
      [702, 726, 764, 820, 892].map((y) => line(`M0 ${y}H512`, '#FF6AC1', 2, 'opacity=".7"')).join('') +
      bokeh(c, 16, ['#FF6AC1', '#5CF0FF', '#FFD23D'], 0, 500)
    );
  },
  // The stripes are 33 wide and repeat at 66, so light and plain wall are equal. `mirrored` puts
  // the second picture at 512 - 84 = 428. On the sofa the seat is painted last, because it is 10
  // units wider on each side than the space between the arms and has to lie over them. The table
  // follows, as it stands in front.
  lucky_games_lounge: (c) =>
    wall('#0A3A24', '#1A6B3F', '#0C3A26') +
    times(8, (i) => rect(i * 66 - 8, 0, 33, 640, 0, '#fff', 'opacity=".04"')).join('') +
    glow(256, 360, 320, '#FFD36B', 0.5) +
    chandelier(256, 150, 1.05) +
    mirrored(
      at(
        84,
        360,
        gold((f) => rect(-52, -70, 104, 140, 10, f)) +
          rect(-42, -60, 84, 120, 6, '#0F4A30') +
          at(0, 0, emblems.dice!, 0.38),
      ),
    ) +
    rect(0, 640, W, 270, 0, '#5A2A1E') +
    times(6, (i) => line(`M0 ${660 + i * 44}H512`, '#3A1812', 3, 'opacity=".6"')).join('') +
    at(
      256,
      650,
      rect(-190, -140, 380, 120, 34, '#A8203F') +
        times(6, (i) => circle(-150 + i * 60, -92, 6, '#FFD36B')).join('') +
        rect(-210, -74, 70, 96, 24, '#C92A4A') +
        rect(140, -74, 70, 96, 24, '#C92A4A') +
        rect(-150, -50, 300, 62, 18, '#D93A5A'),
    ) +
    at(
      256,
      800,
      ellipse(0, 30, 180, 40, '#000', 'opacity=".3"') +
        gold((f) => ellipse(0, 8, 180, 52, f)) +
        ellipse(0, 0, 164, 44, '#1E8A52') +
        at(-20, -18, emblems.dice!, 0.62) +
        coin(90, 2, 0.8) +
        coin(112, -12, 0.8) +
        coin(-112, 4, 0.8),
    ) +
    bokeh(c, 14, ['#FFD36B'], 0, 600),
  // Takes no `c`, like the other scenes built only on `hall`, so its place in the list has no
  // effect on the picture.
  top_gifter_golden_hall: () =>
    hall(
      ['#5A3A0C', '#C98A1E', '#6B430F'],
      ['#FFF6D8', '#E8C46B', '#A8752A'],
      ['#D99A2B', '#3A2208'],
      '#8C1F3A',
      at(256, 548, rays(0, 0, 180, 16, '#FFF3C4', 0.35) + emblems.gift!, 1.05),
    ),
  // The steps are angles in radians: 0.3927 is a sixteenth of a full turn and 1.047 a sixth. The
  // bolts sit at radius 172, midway on the rim between 158 and 186. The hub comes after the spokes
  // to cover where they meet. Coins move down as `i` grows, from 740 to about 897, so later ones
  // lie in front of earlier ones, and they start beyond both side edges so the heap has no visible
  // end.
  top_gifter_sapphire_vault: (c) =>
    wall('#06143A', '#123A8C', '#081C4A') +
    times(5, (row) =>
      times(5, (k) =>
        rect(k * 106 - 8 + (row % 2) * 4, row * 126 + 6, 96, 116, 8, '#fff', 'opacity=".05"'),
      ).join(''),
    ).join('') +
    at(
      256,
      380,
      glow(0, 0, 300, '#5FA8FF', 0.6) +
        shaded(['#DCE9FF', '#6A8CC9', '#24417A'], (f) => circle(0, 0, 186, f), [0.1, 0, 0.9, 1]) +
        circle(0, 0, 158, '#16306B') +
        shaded(['#B8D0F5', '#4A6CB0'], (f) => circle(0, 0, 138, f), [0.1, 0, 0.9, 1]) +
        times(16, (i) => circle(172 * Math.cos(i * 0.3927), 172 * Math.sin(i * 0.3927), 7, '#EAF3FF')).join(
          '',
        ) +
        gold(
          (f) =>
            times(
              6,
              (i) =>
                line(`M0 0L${n(92 * Math.cos(i * 1.047))} ${n(92 * Math.sin(i * 1.047))}`, '#F2B632', 14) +
                circle(92 * Math.cos(i * 1.047), 92 * Math.sin(i * 1.047), 14, f),
            ).join('') + circle(0, 0, 40, f),
        ) +
        gem(0, -4, 0.9, '#4F8CFF', '#1A3FB8'),
    ) +
    rect(0, 660, W, 250, 0, '#040E2A') +
    glow(256, 760, 300, '#FFC933', 0.5) +
    times(54, (i) =>
      coin(c.between(-10, 522), 740 + (i / 54) * 160, c.between(0.8, 1.2), c.between(-40, 40)),
    ).join('') +
    [
      [70, 742, '#FF5F8A', '#B0184A'],
      [190, 800, '#5CE0B0', '#128A62'],
      [330, 764, '#7FB8FF', '#1A4FB8'],
      [440, 820, '#C98CFF', '#6A22B8'],
    ]
      .map(([x, y, a, b]) => gem(x as number, y as number, 1.15, a as string, b as string))
      .join(''),
  // The four light colours go to `stage` in a fixed order: the left fan takes the first three, the
  // right one the fourth, first and second.
  star_host_concert_stage: () =>
    stage(
      ['#16062E', '#4A0E6E', '#8C2A9C'],
      ['#00E5FF', '#FF6AC1', '#B78CFF', '#FFC933'],
      '#00E5FF',
      '#30105A',
    ),
  // The bars across the sun grow from 6 to 12 in thickness on the way down. Both skylines come
  // after the sun and stand in front of it, the darker one last; its 400 lands at 660, just under
  // the top of the ground at 656. The floor lines spread from 26 apart to 120.
  star_host_neon_skyline: (c) =>
    `${wall('#0A0630', '#4A0E6E', '#FF4F9E@.6', '#0A0630@.75') + stars(c, 40, 260) + glow(256, 420, 280, '#FF6AC1', 0.6) + shaded(['#FFE07A', '#FF4F9E'], (f) => circle(256, 400, 118, f)) + [420, 444, 468, 490].map((y, i) => rect(130, y, 252, 6 + i * 2, 0, '#8C1F8A')).join('')}<g transform="translate(0 220)">${skyline(c, 400, 60, 190, '#1A0A4A', ['#00E5FF', '#FF6AC1', '#FFE07A'], 0.45)}</g><g transform="translate(0 260)">${skyline(c, 400, 30, 110, '#0E0530', ['#00E5FF', '#FF6AC1'], 0.35)}</g>${rect(0, 656, W, 254, 0, '#080326')}${times(15, (i) => line(`M${256 + (i - 7) * 26} 658L${256 + (i - 7) * 120} 910`, '#00E5FF', 2, 'opacity=".55"')).join('')}${[662, 684, 722, 780, 860].map((y) => line(`M0 ${y}H512`, '#00E5FF', 2, 'opacity=".55"')).join('')}`,
  // Towers are given as left edge, height and width, standing on 700. For the first, the top is at
  // 700 - 300 = 400, and its battlements begin at 384 and overlap the wall by 4. Flags and windows
  // repeat these positions as plain numbers: 95, 400 is the middle and top of that tower, since 60
  // + 35 = 95. Moving a tower means changing those lists too. The last window, at 256, belongs to
  // the middle keep.
  family_glory_fortress: (c) =>
    wall('#2A0A2E', '#A8283A', '#FFA84D@.68') +
    stars(c, 26, 200) +
    glow(256, 520, 320, '#FFD36B', 0.6) +
    `<g transform="translate(0 330)">${hills(c, 330, 60, '#5A1428')}</g>` +
    shaded(
      ['#C9605A', '#5A1A34'],
      (f) =>
        [
          [60, 300, 70],
          [382, 300, 70],
          [150, 390, 64],
          [298, 390, 64],
        ]
          .map(
            ([x, h, w]) =>
              rect(x!, 700 - h!, w!, h!, 2, f) +
              times(4, (i) => rect(x! - 4 + (i * (w! + 8)) / 4, 684 - h!, (w! + 8) / 6, 20, 2, f)).join(''),
          )
          .join('') +
        rect(60, 500, 392, 210, 0, f) +
        times(12, (i) => rect(64 + i * 33, 484, 19, 20, 2, f)).join('') +
        rect(214, 250, 84, 300, 2, f) +
        at(256, 252, dome(96, f)),
    ) +
    [
      [95, 400],
      [417, 400],
      [182, 310],
      [330, 310],
    ]
      .map(
        ([x, y]) =>
          line(`M${x} ${y}V${y! - 74}`, '#3A0F24', 4) +
          path(`M${x} ${y! - 74}L${x! + 46} ${y! - 60}L${x} ${y! - 44}z`, '#FFC933'),
      )
      .join('') +
    [95, 417, 182, 330, 256]
      .map((x, i) => path(`M${x - 9} ${[450, 450, 380, 380, 330][i]}v-20q9 -14 18 0v20z`, '#FFE3A6'))
      .join('') +
    path('M206 710V610Q206 570 256 552Q306 570 306 610V710z', '#2A0A1E') +
    at(256, 480, emblems.family!, 0.5) +
    `<g transform="translate(0 380)">${hills(c, 330, 20, '#2A0A22')}</g>` +
    rect(0, 880, W, 30, 0, '#2A0A22') +
    path('M216 706H296L380 910H120z', '#8C4A4A'),
  // Banners and throne are handed over together as `end`, banners first so that the throne lies
  // over them where they meet. The second banner is the mirror image of the first, at 274 to 336.
  family_glory_throne_room: () =>
    hall(
      ['#2E0510', '#8C1428', '#3A0814'],
      ['#8C3A4A', '#5A1A2C', '#2A0A16'],
      ['#6B1424', '#1A040C'],
      '#B81F34',
      mirrored(banner(176, '#D9203F', emblems.crown!)) + throne('#C9183A'),
    ),
  // The two skylines are moved by 190 and 240, so their 420 lands at 610 and 660; the nearer one
  // is darker and dips behind the ground at 656. The blurred lights lie below 640 and come before
  // the railing, so they shine from behind it, and the plants stand in front of it.
  tavrio_night: (c) =>
    wall('#150833', '#33146B', '#7A2F96@.6', '#2A0F55@.74', '#12062A') +
    glow(256, 520, 330, '#FF8AC0', 0.34) +
    stars(c, 70, 430) +
    moon(404, 250, 34, '#FFE9C2') +
    `<g transform="translate(0 190)">${skyline(c, 420, 40, 150, '#3A1A74', ['#FFD27A', '#FF9AD0'], 0.18)}</g>` +
    `<g transform="translate(0 240)">${skyline(c, 420, 30, 110, '#23104F', ['#FFD27A', '#B78CFF', '#7FE3FF'], 0.34)}</g>` +
    shaded(['#2B1258', '#0D0422'], (f) => rect(0, 656, W, 254, 0, f)) +
    bokeh(c, 26, ['#B78CFF', '#FF8AC0', '#FFD27A'], 640, 900) +
    railing('#0F0528') +
    lamps(c, 30, 96, 34, ['#FFD27A', '#FFC3E0']) +
    lamps(c, 128, 40, 40, ['#FFD27A', '#D9B8FF'], 8) +
    mirrored(plant(44, 770, '#1C0B42', '#2F1668')),
  // The shore has to meet the water at 580: the peaks land at 370 + 210 = 580 and the skyline at
  // 410 + 172 = 582. The shimmer shares the moon's 256, so it lies right under it. The seven lamps
  // go from 640 with size 0.5 to 856 with size 1.16, so the nearer ones are larger and painted
  // over the farther ones.
  tavrio_bay: (c) =>
    wall('#070B2E', '#17257A', '#4A55C9@.6', '#131C5C@.62', '#060920') +
    stars(c, 80, 440) +
    moon(256, 430, 70, '#DCE6FF') +
    `<g transform="translate(0 210)">${peaks(c, 370, 150, '#22307F', '#1A2566')}</g>` +
    shaded(['#2B3A9C', '#070B2E'], (f) => rect(0, 580, W, 330, 0, f)) +
    shimmer(c, 256, 592, 190, '#DCE6FF') +
    `<g transform="translate(0 172)">${skyline(c, 410, 16, 44, '#10184F', ['#FFD27A', '#8FD3FF'], 0.4)}</g>` +
    times(7, (i) => afloat(c.between(30, 480), 640 + i * 36, 0.5 + i * 0.11)).join(''),
  // The cloud layers must stay in order from high to low. `clouds` fills everything from its
  // height to the bottom, so a layer at 600 painted after one at 870 would bury it. The sizes grow
  // and the colours darken towards the viewer.
  celestial_clouds: (c) =>
    wall('#06142E', '#123A78', '#3F74B8@.62', '#1C4680') +
    stars(c, 70, 460) +
    glow(256, 420, 330, '#FFF1C9', 0.5) +
    at(256, 420, rays(0, 0, 210, 20, '#FFE9B0', 0.06)) +
    gold((f) => ellipse(256, 420, 128, 40, 'none', `stroke="${f}" stroke-width="9"`)) +
    gold((f) => ellipse(256, 420, 98, 28, 'none', `stroke="${f}" stroke-width="3" opacity=".7"`)) +
    [
      [600, 0.3, '#5F92CC'],
      [680, 0.5, '#4C7FBC'],
      [770, 0.75, '#376AA8'],
      [870, 1, '#24528E'],
    ]
      .map(([y, size, color]) => clouds(c, y as number, size as number, color as string))
      .join('') +
    times(16, () => glint(c.between(20, 492), c.between(300, 700), c.between(5, 12), '#FFF1C9', 0.9)).join(
      '',
    ),
  // Large soft clouds of powder first, then fine grains over them, then the two rows of people in
  // front. The positions are plain chance, so some glows run over the side edges.
  holi_colours: (c) =>
    wall('#2E0B48', '#7A1F78', '#E0527A@.6', '#3A0F52') +
    times(26, () =>
      glow(
        c.between(0, W),
        c.between(140, 720),
        c.between(60, 170),
        c.pick(['#FF4FA0', '#FFC933', '#2FD6C2', '#8C5CFF', '#FF7A3D', '#4FC3FF']),
        0.42,
      ),
    ).join('') +
    times(170, () =>
      circle(
        c.between(0, W),
        c.between(60, 760),
        c.between(1.5, 5),
        c.pick(['#FF8AC0', '#FFE07A', '#7CF0DC', '#C3A6FF', '#FFB08A']),
        c.between(0.4, 0.9),
      ),
    ).join('') +
    crowd(W, 740, 62, 7, '#4A1262', 6) +
    crowd(W, 830, 84, 5, '#22062F', 12),
  // The ring turns around 110, 250, the planet's own centre, so it stays in place while tilting.
  // The flame's control point is at 900, but a curve like this only gets halfway there from 520:
  // its tip is at 710. The rocket is painted afterwards and covers the flame's upper edge.
  rocket_launch: (c) =>
    wall('#07031C', '#2A0F5C', '#6B2A9C@.7', '#FF8A5C') +
    stars(c, 110, 620) +
    glow(110, 250, 130, '#7FE3FF', 0.3) +
    shaded(['#7FD6FF', '#2A4FB8'], (f) => circle(110, 250, 40, f)) +
    ellipse(
      110,
      250,
      70,
      12,
      'none',
      'stroke="#C9E9FF" stroke-width="5" opacity=".7" transform="rotate(-18 110 250)"',
    ) +
    shaded(['#FFB08A', '#B8407A'], (f) => circle(420, 170, 20, f)) +
    shaded(['#FFF3C4', '#FF9A3D', '#FF5C3D/0'], (f) => path('M238 520Q256 900 274 520z', f)) +
    glow(256, 620, 150, '#FFC24D', 0.6) +
    at(256, 430, emblems.rocket!, 1.05, -30) +
    clouds(c, 800, 0.8, '#7A3A8C') +
    clouds(c, 880, 1, '#4A1F70'),
  // The third argument colours both the glow behind the star and the front edge of the stage, so
  // the two always match.
  golden_stage: () =>
    stage(
      ['#1F0B2E', '#6E3A0E', '#E08A1E'],
      ['#FFF1B8', '#FFC933', '#FF9A3D', '#FFE3A6'],
      '#FFD35C',
      '#5A2A10',
    ),
};

/** A concert, seen from the crowd: four colours of light, and that of the rim. */
function stage(back: string[], [a, b, c, d]: string[], rim: string, people: string): string {
  // Inside this function the name hides the imported `lamps`. It holds a list of strings, nine at
  // 60 apart, the last ending at 510 and so still inside the picture.
  const lamps = times(
    9,
    (i) => rect(i * 60 + 4, 34, 26, 20, 5, '#2A1A4A') + circle(i * 60 + 17, 56, 8, '#FFF3C4'),
  );
  // Twenty bulbs at 23.4 apart run from 34 to about 479, evenly inside the stage front that spans
  // 20 to 492; 656 is the middle of its height.
  const bulbs = times(20, (i) => circle(34 + i * 23.4, 656, 5, i % 2 ? '#FFC933' : '#FF6AC1'));
  // The beams are stretched to one and a half times their height to suit the tall picture, which
  // also moves their start from -10 to -15. The dark bar is painted over them and hides that
  // start, and the lamps hang over the bar. `back` may hold any number of colours, but the lights
  // need four: a missing one would arrive as undefined.
  return [
    wall(...back),
    `<g transform="scale(1 1.5)">${beams(70, -10, [a!, b!, c!])}${beams(442, -10, [d!, a!, b!])}</g>`,
    rect(0, 0, W, 40, 0, '#0F0424'),
    ...lamps,
    at(256, 360, glow(0, 0, 260, rim, 0.4) + emblems.star!, 1.5),
    rect(40, 610, 432, 18, 4, rim),
    rect(20, 626, 472, 60, 6, '#2A0A4A'),
    ...bulbs,
    crowd(W, 720, 62, 7, people, 3),
    crowd(W, 810, 84, 5, '#150530', 14),
  ].join('');
}

/** The edge of a roof terrace. */
const railing = (color: string) =>
  rect(0, 700, W, 7, 0, color) +
  times(18, (i) => rect(i * 30 + 8, 704, 4, 66, 0, color)).join('') +
  rect(0, 766, W, 8, 0, color);

/**
 * `x` is the middle of the pot, whose rim is at `y - 40`. The leaves are rooted at `y - 34`, below
 * the rim, so the pot must be painted last to hide where they begin. The factor 0.8 narrows the
 * fan to between about -46 and 48 degrees.
 */
const plant = (x: number, y: number, pot: string, leaf: string) =>
  [-58, -34, -12, 12, 36, 60]
    .map((turn) => at(x, y - 34, path('M0 0Q-20 -60 0 -128Q20 -60 0 0z', leaf), 1, turn * 0.8))
    .join('') + path(`M${x - 38} ${y - 40}H${x + 38}L${x + 26} ${y + 44}H${x - 26}z`, pot);

/** A lamp that drifts on the water. */
const afloat = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    glow(0, -8, 46, '#FFC24D', 0.6) +
      rect(-11, -20, 22, 22, 5, '#FFB84D') +
      rect(-15, 0, 30, 6, 3, '#5A2F1A'),
    size,
  );

/**
 * Eleven circles at steps of a tenth of the width put one on each side edge, so no corner stays
 * bare. At size 1 the radii are 44 or more for a step of 51, so they merge into one bank; at 0.3
 * they are at most 25 and stay single bumps on a straight edge. The rectangle fills down to the
 * bottom and needs `y` to be less than `H`.
 */
const clouds = (c: Chance, y: number, size: number, color: string) =>
  times(11, (i) => circle((i * W) / 10, y + c.between(-16, 22) * size, c.between(44, 84) * size, color)).join(
    '',
  ) + rect(0, y, W, H - y, 0, color);

/**
 * Writes one picture after another, so a failed save stops the run: the pictures before it are
 * done and the rest are not written.
 */
export async function roomThemes() {
  // The outer `entries()` adds the index, so the first scene gets 301, the second 302, and so on.
  // The same place in the list gives the same number on each run.
  for (const [i, [name, scene]] of Object.entries(themes).entries()) {
    await save(`assets/banners/theme_${name}.webp`, svg(W, H, scene(chance(i + 301))), { quality: 72 });
  }
}
