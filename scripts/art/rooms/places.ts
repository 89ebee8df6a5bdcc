/** Room covers that show a place. */
import { crowd } from '../crowd';
import { type Chance, n, times } from '../draw';
import {
  at,
  beams,
  bokeh,
  circle,
  diya,
  dome,
  ellipse,
  firework,
  glow,
  hills,
  lamps,
  line,
  moon,
  palm,
  path,
  peaks,
  rect,
  shaded,
  shimmer,
  sky,
  skyline,
  stars,
  sun,
} from '../scenery';

const WARM = ['#FFD27A', '#FFB84D', '#FFE3A6'];
/**
 * The bridge cover picks from this with i % 4, so it has to keep at least four colors.
 */
const PARTY = ['#FFD27A', '#FF7AC8', '#7FD4FF', '#B78CFF'];

/** Someone sitting, seen from behind. */
const sitter = (x: number, y: number, size: number, color: string) =>
  at(
    x,
    y,
    ellipse(0, -46, 11, 13.5, color) + path('M-25 0C-25 -30 -12 -30 -5 -34H5C12 -30 25 -30 25 0z', color),
    size,
  );

/**
 * Only the starting point is random; the two wing strokes are relative to it and 12 wide each.
 * With starts between 60 and 440, a bird ends at 464 at the latest and stays inside the 512 wide
 * cover.
 */
const birds = (c: Chance, color: string, count = 5) =>
  times(count, () =>
    line(`M${n(c.between(60, 440))} ${n(c.between(60, 190))}q7 -8 12 0q6 -8 12 0`, color, 2.4),
  ).join('');

/**
 * The order of the keys decides the file names: sunset is the first and becomes r01, drawn with
 * chance(11). Adding a place anywhere in this table, even at the end, renumbers the things that
 * follow and changes their random numbers as well. A key that also exists in things would keep its
 * position here but take the drawing from there, and the total would drop by one.
 */
export const places: Record<string, (c: Chance) => string> = {
  // The sun reaches down to 322 + 62 = 384, and the sea starts at 340 and is painted after it, so
  // the lower 44 units are hidden and the sun seems to set. The shimmer uses the same x of 256 as
  // the sun. The boat is last, in front of the water.
  sunset: (c) =>
    sky('#3B1A6E', '#C2417C@.35', '#FF8A5B@.58', '#FFD07A@.7') +
    sun(256, 322, 62) +
    birds(c, '#4a1a52') +
    shaded(['#F2735E', '#7A2A78', '#2A0F4E'], (f) => rect(0, 340, 512, 172, 0, f)) +
    shimmer(c, 256, 346, 150, '#FFE3A0') +
    path('M0 344L70 320L150 344z M360 344L450 312L512 330V344z', '#5a1f62') +
    at(
      376,
      420,
      path('M-54 0H54L38 22H-38z', '#1c0a33') +
        line('M0 0V-88', '#1c0a33', 4) +
        path('M4 -86L46 -8H4zM-4 -70L-38 -8H-4z', '#FFE9C9'),
    ),
  // Takes no Chance, as the crowds get fixed numbers instead. The singer's lower edge is at 316 +
  // 60 × 1.1 = 382, exactly where the stage floor begins, so moving or resizing one means
  // adjusting the other. The second crowd row is larger, darker and painted last, which makes it
  // look nearer.
  stage: () =>
    sky('#12062E', '#3A1370', '#8A2C8F') +
    beams(90, -10, ['#FF6AC1', '#8C6BFF', '#5FB8FF']) +
    beams(422, -10, ['#FFC24D', '#FF6AC1', '#8C6BFF']) +
    glow(256, 300, 230, '#FF9AD5', 0.6) +
    at(
      256,
      316,
      ellipse(0, -112, 17, 20, '#180833') +
        path('M-30 60L-26 -44C-26 -78 -12 -84 0 -84S26 -78 26 -44L34 60z', '#180833') +
        line('M-22 -62L-58 -92L-34 -114M22 -62L66 -130', '#180833', 15) +
        line('M-34 -114L-20 -104', '#180833', 9) +
        circle(68, -138, 9, '#180833'),
      1.1,
    ) +
    path('M0 382H512V420H0z', '#2A0E55') +
    rect(0, 378, 512, 6, 0, '#FFC24D') +
    crowd(512, 424, 44, 8, '#1F0A42', 12) +
    crowd(512, 474, 58, 6, '#0D0420', 4),
  'tea-stall': (c) =>
    sky('#1B1145', '#40226B', '#A8485E') +
    stars(c, 34, 180) +
    glow(256, 260, 240, '#FFB04D', 0.75) +
    rect(96, 200, 320, 230, 6, '#5A2A1E') +
    rect(112, 214, 288, 110, 4, '#FFCF7A') +
    rect(112, 214, 288, 110, 4, '#F79A3E', 'opacity=".35"') +
    times(8, (i) =>
      path(
        `M${80 + i * 44} 160H${124 + i * 44}L${122 + i * 44} 206a20 18 0 0 1 -40 0z`,
        i % 2 ? '#FFF3DF' : '#E2413F',
      ),
    ).join('') +
    rect(72, 148, 368, 16, 6, '#7A2A1E') +
    rect(124, 252, 264, 6, 2, '#A35A2A') +
    times(
      6,
      (i) =>
        rect(136 + i * 42, 226, 20, 26, 5, ['#C9502E', '#2E8F83', '#E8A23A'][i % 3]!) +
        rect(140 + i * 42, 221, 12, 7, 2, '#5A2A1E'),
    ).join('') +
    at(
      180,
      326,
      path('M-34 0C-36 -40 36 -40 34 0z', '#C8CBD6') +
        line('M34 -22L58 -36', '#C8CBD6', 8) +
        circle(0, -32, 5, '#7c7f8c') +
        line('M-34 -22C-58 -24 -58 4 -32 -4', '#8c90a0', 5),
    ) +
    ellipse(262, 282, 15, 18, '#5A2F22') +
    path('M246 274C244 252 280 252 278 274z', '#1c1016') +
    path('M232 328C232 300 248 298 262 298S292 300 292 328z', '#2E8F83') +
    rect(84, 322, 344, 20, 5, '#8A4526') +
    times(5, (i) =>
      at(278 + i * 26, 322, path('M-8 -20H8L6 0H-6z', '#F5E3C8') + path('M-7 -13H7L6 -1H-6z', '#B8622E')),
    ).join('') +
    line('M150 270q-10 -14 0 -26t0 -26M196 276q-10 -12 0 -24t0 -22', '#fff', 5, 'opacity=".4"') +
    rect(0, 428, 512, 84, 0, '#2A1436') +
    sitter(60, 462, 1.35, '#170a26') +
    sitter(450, 466, 1.45, '#170a26') +
    rect(18, 458, 92, 10, 3, '#4a2438') +
    rect(400, 462, 102, 10, 3, '#4a2438'),
  // Needs a function body because the floodlight tower is used twice and defined inside.
  cricket: (c) => {
    // Here x is the centre of the mast. Eight lamps fall into two rows of four: i % 4 picks the
    // column and i / 4 rounded down the row, so lamp 5 sits at x - 9.5 and y = 81. The rows at 65
    // and 81 both fit the panel, which spans 54 to 92.
    const tower = (x: number) =>
      line(`M${x} 300V84`, '#23304f', 7) +
      rect(x - 40, 54, 80, 38, 5, '#23304f') +
      times(8, (i) => circle(x - 28 + (i % 4) * 18.5, 65 + Math.floor(i / 4) * 16, 5.5, '#fff')).join('') +
      glow(x, 72, 130, '#DDF0FF', 0.7);
    // Painted from back to front: towers, then the stand that covers the feet of their masts, then
    // 150 spectators as dots. The grass follows, and its edge between 306 and 316 hides the lowest
    // dots. The pitch widens from 84 at the wickets to 256 at the bottom edge, which gives the
    // depth. The bat is a separate shape, placed by its own numbers, so moving the batsman does
    // not move it.
    return (
      sky('#0A1638', '#1E3A78', '#4C7FB0') +
      stars(c, 24, 150) +
      tower(78) +
      tower(434) +
      path('M0 250Q256 196 512 250V330H0z', '#182448') +
      times(150, () =>
        circle(
          c.between(0, 512),
          c.between(238, 318),
          3,
          c.pick(['#FFB84D', '#FF6A7A', '#7FD4FF', '#fff', '#8fe0a0']),
          0.8,
        ),
      ).join('') +
      shaded(['#5FC46A', '#1E7A3F'], (f) => path('M0 316Q256 296 512 316V512H0z', f)) +
      path('M214 322H298L384 512H128z', '#E3C58C') +
      [232, 256, 280].map((x) => rect(x - 3, 318, 6, 52, 2, '#FFF3DF')).join('') +
      rect(226, 314, 60, 5, 2, '#FFF3DF') +
      at(
        158,
        410,
        ellipse(0, -112, 17, 18, '#142550') +
          path('M-20 -114H24C22 -136 -18 -136 -20 -114z', '#FFB84D') +
          path('M-24 -90C-26 -96 26 -96 26 -90L22 -30H-22z', '#2F62D9') +
          line('M-12 -30L-24 30M12 -30L28 28', '#F4F6FF', 17) +
          line('M20 -82L52 -58L44 -44', '#2F62D9', 12),
        1.2,
      ) +
      at(212, 342, rect(-7, -4, 17, 74, 5, '#E9B56A') + rect(-2, -30, 7, 30, 3, '#8A4A26'), 1.15, -38) +
      circle(330, 300, 11, '#E2413F') +
      line('M324 292q6 8 2 17', '#fff', 1.8) +
      line('M352 290l26 -12M354 304l30 -4', '#fff', 3, 'opacity=".6"')
    );
  },
  'rain-window': (c) =>
    sky('#13254A', '#2A4675', '#57699C') +
    bokeh(c, 34, ['#FFB84D', '#FF7A8C', '#7FD4FF', '#FFE3A6'], 200, 400) +
    skyline(c, 392, 60, 170, '#1B2C54', ['#FFD27A', '#9fd0ff'], 0.25) +
    times(46, () => {
      // Both values are kept because the streak and its drop share them. The ranges place them
      // within the outer frame, and the bars and the sill are painted later, so a streak from y =
      // 370 with length 42 disappears behind the sill at 396.
      const [x, y] = [c.between(50, 462), c.between(40, 370)];
      // The drop sits 4 below the start of its streak, so the two always read as one trail.
      return (
        line(`M${n(x)} ${n(y)}v${n(c.between(10, 42))}`, '#DCEBFF', 2.2, 'opacity=".4"') +
        circle(x, y + 4, c.between(2, 4.5), '#EAF4FF', 0.75)
      );
    }).join('') +
    [0, 250, 488].map((x) => rect(x, 0, 24, 420, 0, '#4A2B2A')).join('') +
    rect(0, 0, 512, 24, 0, '#4A2B2A') +
    rect(0, 196, 512, 12, 0, '#4A2B2A') +
    rect(0, 396, 512, 116, 0, '#6B3D34') +
    rect(0, 396, 512, 10, 0, '#8C5546') +
    at(
      350,
      470,
      path('M-46 -64H46L38 8C36 18 -36 18 -38 8z', '#F4EDE4') +
        ellipse(0, -64, 46, 9, '#8A4A26') +
        line('M46 -48C76 -48 72 -8 41 -10', '#F4EDE4', 10) +
        line('M-14 -82q-10 -14 0 -28t0 -26M14 -82q-10 -14 0 -28t0 -26', '#fff', 5, 'opacity=".55"'),
    ) +
    at(
      150,
      480,
      rect(-66, -26, 132, 22, 4, '#C7506B') +
        rect(-58, -46, 120, 20, 4, '#E8A23A') +
        rect(-62, -22, 124, 5, 1, '#F6E7D0'),
    ),
  'neon-city': (c) =>
    sky('#12052E', '#3D0F6B', '#D1307E@.62', '#FF7A59@.7') +
    glow(256, 300, 200, '#FF5FA8', 0.5) +
    shaded(['#FFD36B', '#FF4F9A'], (f) => circle(256, 250, 86, f)) +
    [262, 280, 298, 316].map((y, i) => rect(160, y, 192, 4 + i * 2, 0, '#B52A80')).join('') +
    skyline(c, 350, 24, 118, '#1D0B45', ['#5CF0FF', '#FF6AD5', '#FFE07A'], 0.34) +
    rect(0, 348, 512, 164, 0, '#16062F') +
    times(15, (i) =>
      line(`M${256 + (i - 7) * 22} 350L${256 + (i - 7) * 120} 512`, '#E23BD0', 2.2, 'opacity=".75"'),
    ).join('') +
    [352, 366, 386, 414, 452, 500].map((y) => line(`M0 ${y}H512`, '#E23BD0', 2.2, 'opacity=".75"')).join(''),
  // The domes and walls share one gradient so that they look like a single building. The small
  // doors stand 72 and 144 to each side of 256, which leaves room for the main door between 220
  // and 292. Door shapes end at 420 and the ground starts at 418, painted after them, so no gap
  // shows at their feet.
  temple: (c) =>
    sky('#1A0E4A', '#5A2A86', '#F08A5D@.8') +
    stars(c, 30, 200) +
    moon(410, 84, 26) +
    glow(256, 330, 260, '#FFB84D', 0.55) +
    shaded(
      ['#F5A55A', '#8A2F5E'],
      (f) =>
        at(110, 300, dome(70, f)) +
        at(402, 300, dome(70, f)) +
        at(256, 256, dome(150, f)) +
        rect(72, 300, 368, 120, 0, f) +
        rect(176, 254, 160, 60, 0, f),
    ) +
    [112, 184, 328, 400]
      .map((x) =>
        path(`M${x - 20} 420V354Q${x - 20} 330 ${x} 320Q${x + 20} 330 ${x + 20} 354V420z`, '#FFE09A'),
      )
      .join('') +
    path('M220 420V338Q220 304 256 288Q292 304 292 338V420z', '#FFF1C2') +
    rect(60, 296, 392, 9, 2, '#FFD36B') +
    shaded(['#3A1560', '#1A0836'], (f) => rect(0, 418, 512, 94, 0, f)) +
    shimmer(c, 256, 424, 200, '#FFC56B') +
    [50, 128, 384, 462].map((x) => at(x, 462, diya(), 0.55)).join(''),
  // The beach is painted twice with the same curve, the second time 12 lower and darker, which
  // leaves a pale strip along the water. Change both paths together or the strip becomes uneven.
  // The sand also covers the parts of the sea and waves that lie below its edge, and the palms and
  // the parasol come after it.
  beach: (c) =>
    sky('#2F7FD0', '#7FD0E8', '#FFE9B8@.62') +
    sun(380, 130, 40, '#FFFBE0', '#FFD36B') +
    [
      [90, 90],
      [250, 140],
    ]
      .map(([x, y]) =>
        at(
          x!,
          y!,
          ellipse(0, 0, 52, 15, '#fff') + circle(-16, -12, 18, '#fff') + circle(14, -16, 22, '#fff'),
          0.9,
        ),
      )
      .join('') +
    shaded(['#1E9FC4', '#4FD6D0'], (f) => rect(0, 300, 512, 110, 0, f)) +
    times(9, () =>
      line(
        `M${n(c.between(10, 440))} ${n(c.between(312, 372))}h${n(c.between(20, 60))}`,
        '#fff',
        3,
        'opacity=".5"',
      ),
    ).join('') +
    path('M0 388C120 356 240 412 512 372V512H0z', '#FFF4D6') +
    path('M0 400C120 368 240 424 512 384V512H0z', '#F7D391') +
    palm(70, 470, 250, 40, '#1F6B4F') +
    palm(14, 480, 180, 46, '#17543E') +
    at(
      350,
      420,
      line('M0 34V-78', '#F4EDE4', 6) +
        path('M-80 -62C-72 -120 72 -120 80 -62z', '#FF5F6D') +
        path('M-27 -62C-24 -110 -10 -106 0 -106S24 -110 27 -62z', '#fff') +
        rect(-64, 22, 96, 12, 5, '#5FB8FF') +
        line('M-60 20L-84 -8', '#5FB8FF', 11),
      1,
      6,
    ) +
    circle(246, 452, 20, '#fff') +
    path('M246 432a20 20 0 0 1 17 10L246 452zM246 472a20 20 0 0 1 -17 -10L246 452z', '#FF7A59'),
  // Layers go from far to near, each darker than the one behind: snowy peaks at 360, lower ones at
  // 420, hills at 440, then the trees and the ground strip.
  mountains: (c) =>
    sky('#2A2F7A', '#8A5BB8', '#FF9E9E@.5', '#FFDDA8@.68') +
    sun(340, 250, 34, '#FFF8DC', '#FFB36B') +
    peaks(c, 360, 250, '#6F6AB8', '#534E9C', '#FFF1F4') +
    peaks(c, 420, 150, '#433C86', '#352E70') +
    hills(c, 440, 24, '#221B52') +
    times(16, () => {
      // The height is kept in h because it also sets the width of the tree.
      const [x, h] = [c.between(0, 512), c.between(36, 78)];
      // The tip is at 470 - h and the foot at 490, so a tree is 20 taller than h. With h = 36 it
      // is about 19 wide at the foot, and with h = 78 about 41. The strip from 484 down hides the
      // feet.
      return path(`M${n(x)} ${n(470 - h)}L${n(x + h * 0.26)} 490H${n(x - h * 0.26)}z`, '#15103A');
    }).join('') +
    rect(0, 484, 512, 28, 0, '#15103A') +
    birds(c, '#3a2c66', 4),
  // Two coaches of 200 start at -60 and 148, with a gap of 8, and the engine follows at 356. The
  // first coach begins outside the picture, so the train seems to come in from the left. The
  // second group of windows repeats the first one 208 further on, the same distance as between the
  // coaches. The headlight fades from left to right and is drawn to 640, so its wide end is
  // cropped at 512.
  train: (c) =>
    sky('#0E1440', '#3A2C80', '#C05A8C@.7') +
    stars(c, 50, 240) +
    moon(96, 92, 30) +
    hills(c, 300, 36, '#2A2263') +
    hills(c, 350, 20, '#1B1648') +
    rect(0, 400, 512, 8, 0, '#4b3f86') +
    times(9, (i) =>
      path(`M${i * 64 + 6} 408H${i * 64 + 26}L${i * 64 + 22} 512H${i * 64 + 10}z`, '#2c2460'),
    ).join('') +
    shaded(
      ['#E5484D', '#8E1F4A'],
      (f) =>
        [
          [-60, 200],
          [148, 200],
        ]
          .map(([x, w]) => rect(x!, 308, w!, 84, 10, f))
          .join('') + path('M356 308H420C458 308 486 350 490 392H356z', f),
    ) +
    [-44, -2, 40, 82, 164, 206, 248, 290].map((x) => rect(x, 324, 34, 30, 5, '#FFE09A')).join('') +
    path('M398 324H420C440 324 454 340 460 354H398z', '#BFE6FF') +
    rect(370, 324, 20, 30, 4, '#FFE09A') +
    rect(-60, 366, 546, 6, 0, '#FFD27A') +
    times(15, (i) => circle(8 + i * 33, 394, 8, '#150f38')).join('') +
    shaded(['#FFF3C4/.75', '#FFF3C4/0'], (f) => path('M486 376L640 330V440z', f), [0, 0, 1, 0]) +
    line('M20 290h60M130 282h90', '#fff', 3, 'opacity=".25"'),
  // The wall and its ledge from 366 on are painted over the lower end of the skyline. The four
  // friends use two dark shades in turn, so that neighbours whose outlines touch can still be told
  // apart. The table starts at 452 and comes after them, covering the last few units of their
  // bodies, which end between 454 and 462.
  rooftop: (c) =>
    sky('#160B3E', '#43207E', '#E0628A@.75') +
    stars(c, 36, 180) +
    skyline(c, 380, 50, 170, '#2B1559', ['#FFD27A', '#FF9EB8', '#9fd0ff'], 0.32) +
    lamps(c, 70, 150, 42, WARM) +
    lamps(c, 170, 80, 46, WARM) +
    shaded(['#5A2A6E', '#26103F'], (f) => rect(0, 376, 512, 136, 0, f)) +
    rect(0, 366, 512, 14, 3, '#7A3F86') +
    glow(256, 420, 170, '#FFB84D', 0.45) +
    sitter(150, 456, 1.5, '#160828') +
    sitter(220, 462, 1.4, '#1d0b34') +
    sitter(306, 460, 1.45, '#160828') +
    sitter(372, 454, 1.5, '#1d0b34') +
    rect(110, 452, 300, 60, 16, '#3B1A55') +
    ellipse(260, 456, 30, 7, '#FFD27A', 'opacity=".25"'),
  // The dashed line is the trail of a rocket still rising: it starts at 430, behind the houses,
  // and ends at 250, just under the white dot at 244. The bursts come before the skyline and the
  // crowd, so anything that falls that low is hidden.
  fireworks: (c) =>
    sky('#0B0A33', '#2A1463', '#7A2A7E') +
    stars(c, 30, 200) +
    firework(c, 150, 150, 105, '#FFC24D') +
    firework(c, 366, 112, 82, '#FF6AA8') +
    firework(c, 316, 262, 64, '#7FD4FF') +
    firework(c, 70, 292, 44, '#B78CFF') +
    line('M436 430Q430 330 440 250', '#FFE3A6', 3, 'stroke-dasharray="3 9"') +
    circle(440, 244, 5, '#fff') +
    skyline(c, 452, 26, 96, '#160836', ['#FFD27A'], 0.2) +
    rect(0, 450, 512, 62, 0, '#160836') +
    crowd(512, 474, 40, 8, '#08031a', 21),
  // The ground starts at 386 and is painted after the trees, which end at 392, so their feet do
  // not show. The glow is laid on the ground before the tent and the fire. The flame has three
  // layers, from a large orange one to a small pale one, and must keep that order. Its tip is at
  // 440 - 110 = 330, and the sparks rise from about there to 190. They come last, in front of the
  // people too.
  campfire: (c) =>
    sky('#0C1238', '#1E2A63', '#3F4A8A') +
    stars(c, 70, 260) +
    peaks(c, 340, 150, '#1A2352', '#141b42') +
    times(22, () => {
      // Starting between -10 and 522 lets some trees be cut by the sides, so the forest does not
      // seem to end at the frame.
      const [x, h] = [c.between(-10, 522), c.between(90, 170)];
      // Height sets width here as well: h = 100 puts the tip at 290 and makes the foot 48 wide.
      // The two dark shades keep overlapping trees apart.
      return path(
        `M${n(x)} ${n(390 - h)}L${n(x + h * 0.24)} 392H${n(x - h * 0.24)}z`,
        c.pick(['#0E1736', '#0b1230']),
      );
    }).join('') +
    rect(0, 386, 512, 126, 0, '#141233') +
    glow(256, 400, 220, '#FF8A3D', 0.8) +
    at(
      96,
      410,
      path('M-90 0L0 -110L90 0z', '#E8743B') +
        path('M0 -110L90 0H34z', '#B84F2E') +
        path('M-22 0L0 -66L22 0z', '#FFE09A'),
    ) +
    at(
      262,
      440,
      line('M-40 2L40 -14M-40 -14L40 2', '#5A2F22', 14) +
        path('M0 -110C34 -66 46 -44 28 -18C16 -4 -16 -4 -28 -18C-46 -44 -20 -60 0 -110z', '#FF8A2E') +
        path('M2 -74C22 -46 26 -32 14 -18C6 -8 -10 -8 -16 -18C-24 -36 -8 -46 2 -74z', '#FFD84D') +
        path('M0 -40C9 -28 10 -20 0 -12C-10 -20 -9 -28 0 -40z', '#FFF8DC'),
    ) +
    sitter(160, 466, 1.5, '#0b0922') +
    sitter(366, 462, 1.5, '#0b0922') +
    sitter(434, 478, 1.6, '#0b0922') +
    times(14, () => circle(c.between(215, 315), c.between(190, 340), c.between(1.5, 3), '#FFC24D', 0.9)).join(
      '',
    ),
  // Defines its lantern inside the scene because the drawing uses c for the tilt.
  lanterns: (c) => {
    // Each call takes one random turn between -8 and 8, also for the three lanterns with fixed
    // places, so adding a call uses up one more random value. The glow belongs to the same group
    // and grows with s: its radius of 70 becomes 105 at size 1.5.
    const lantern = (x: number, y: number, s: number) =>
      at(
        x,
        y,
        glow(0, 0, 70, '#FF9A3D', 0.6) +
          shaded(['#FF8A3D', '#FFD97A'], (f) =>
            path('M-20 -26C-14 -36 14 -36 20 -26L16 26C10 32 -10 32 -16 26z', f),
          ) +
          ellipse(0, 27, 15, 4, '#FFF6CF') +
          line('M-8 -30L-6 26M8 -30L6 26', '#D9562B', 1.6, 'opacity=".5"'),
        s,
        c.between(-8, 8),
      );
    // The sixteen random lanterns, at most 0.7 in size, come first and look far away. The three
    // larger ones, from 1 to 1.5, follow and may cover them. The hills and the water are painted
    // over both groups.
    return (
      sky('#10103E', '#3A2478', '#A0507E') +
      stars(c, 40, 320) +
      times(16, () => lantern(c.between(20, 492), c.between(30, 330), c.between(0.35, 0.7))).join('') +
      lantern(150, 190, 1.5) +
      lantern(352, 130, 1.2) +
      lantern(292, 300, 1) +
      hills(c, 430, 20, '#1E1250') +
      shaded(['#3A2070', '#140a33'], (f) => rect(0, 440, 512, 72, 0, f)) +
      shimmer(c, 256, 444, 150, '#FFB56B')
    );
  },
  // Each band is clear at both ends of its gradient and strongest at 0.7, so it has no hard upper
  // or lower edge. Adding /0 or /.65 to the color works because the list holds plain hex values.
  // The factors of i shift and bend the bands differently: their left ends start at 70, 96 and
  // 122. They run from -60 to 560, so the ends stay outside the picture, and the peaks cover their
  // lower parts.
  aurora: (c) =>
    sky('#061033', '#0E2A5C', '#1C5470') +
    stars(c, 80, 320) +
    ['#4DF0B0', '#5FC8FF', '#B27BFF']
      .map((color, i) =>
        shaded([`${color}/0`, `${color}/.65@.7`, `${color}/0`], (f) =>
          path(
            `M-60 ${70 + i * 26}C110 ${10 + i * 40} 200 ${170 + i * 20} 330 ${60 + i * 32}S470 ${90 + i * 20} 560 ${20 + i * 40}V${210 + i * 30}C430 ${280 + i * 20} 380 ${180 + i * 20} 300 ${240 + i * 26}S120 ${260 + i * 10} -60 ${220 + i * 30}z`,
            f,
          ),
        ),
      )
      .join('') +
    peaks(c, 400, 150, '#12274F', '#0d1d3e', '#D8F3FF') +
    shaded(['#1C4A6A', '#081a36'], (f) => rect(0, 398, 512, 114, 0, f)) +
    shimmer(c, 256, 404, 220, '#7BF0D0') +
    at(
      400,
      404,
      path('M-34 0V-30L0 -56L34 -30V0z', '#0a142c') +
        rect(-10, -26, 18, 16, 2, '#FFD27A') +
        glow(0, -18, 50, '#FFD27A', 0.6),
    ),
  // The moon, its reflection and the boat share x = 256 and should be moved together. The two
  // people have the same color as the hull, so they melt into one silhouette with no visible
  // joins. The lantern's glow comes before its bright disc, which would otherwise be tinted by it.
  boat: (c) =>
    sky('#121B54', '#3F3C92', '#B06AA6@.6') +
    stars(c, 50, 230) +
    moon(256, 170, 66) +
    hills(c, 308, 22, '#2A2468') +
    shaded(['#4A458F', '#0E0F38'], (f) => rect(0, 312, 512, 200, 0, f)) +
    shimmer(c, 256, 320, 130, '#FFF3D6') +
    at(
      256,
      420,
      path('M-130 -18C-90 26 90 26 130 -18C80 -2 -80 -2 -130 -18z', '#120a2e') +
        sitter(-26, -4, 1.25, '#120a2e') +
        sitter(28, -4, 1.2, '#120a2e') +
        line('M56 -62L104 40', '#120a2e', 5) +
        line('M-100 -16V-62', '#120a2e', 4) +
        glow(-100, -64, 56, '#FFB84D', 0.85) +
        circle(-100, -64, 9, '#FFE3A6'),
    ),
  // The far skyline is taller and paler, and the near one is lower and darker, so both stay
  // visible. The road dashes start at -20 and the last one ends at 522, so both ends are cropped
  // and the road seems to go on. The driver is painted after the window to show in front of it.
  // The wheels reach 27 below the group's origin, to 447, well onto the road.
  rickshaw: (c) =>
    sky('#FF9E6B', '#FFCB8A', '#FFE9C2@.7') +
    sun(400, 130, 46, '#FFF6D0', '#FFB04D') +
    skyline(c, 370, 70, 190, '#E08A6B', ['#FFE3B0'], 0.3) +
    skyline(c, 372, 30, 100, '#B85A5E', ['#FFD08A'], 0.3) +
    rect(0, 368, 512, 144, 0, '#5A3558') +
    times(5, (i) => rect(i * 120 - 20, 446, 62, 8, 3, '#FFE3B0', 'opacity=".8"')).join('') +
    at(
      256,
      420,
      path(
        'M-128 -14V-120C-128 -152 -100 -164 -60 -164H34C66 -164 84 -148 96 -104L112 -66C134 -58 138 -34 136 -14z',
        '#2FA05A',
      ) +
        path('M-130 -104C-130 -150 -100 -166 -60 -166H34C66 -166 86 -148 98 -104z', '#FFD23D') +
        path('M-104 -100H-30V-46H-104zM-14 -100H62L84 -62V-46H-14z', '#3A2440') +
        path('M64 -100H82L100 -62H84z', '#BFE6FF') +
        rect(-132, -26, 270, 12, 4, '#FFD23D') +
        circle(128, -44, 10, '#FFF6CF') +
        glow(130, -44, 40, '#FFF0B0', 0.7) +
        [-84, 96].map((x) => circle(x, -2, 29, '#241430') + circle(x, -2, 13, '#C8CBD6')).join('') +
        ellipse(30, -76, 12, 14, '#6B3B2A') +
        path('M16 -80C16 -98 44 -98 44 -80z', '#1c1016') +
        path('M8 -46C10 -62 50 -62 52 -46z', '#C98A3A'),
    ),
  // The snow is painted in two layers after the trees, so it can cover their feet, and the cabin
  // stands on it. Inside the cabin group, the white roof edge follows the dark roof to lie on top.
  // The snowflakes come last and fall in front of everything.
  cabin: (c) =>
    sky('#1B2A66', '#5A6FB8', '#C8B8E8@.7') +
    stars(c, 26, 160) +
    peaks(c, 340, 190, '#8FA0DC', '#7487C8', '#fff') +
    times(15, (i) => {
      // Trees keep a step of 38 and move by at most 14 either way, so two neighbours are never
      // closer than 10 and no large hole opens in the row.
      const [x, h] = [i * 38 + c.between(-14, 14), c.between(80, 150)];
      // A tree is three tiers, from the small light top to the wide dark bottom. With h = 100 the
      // tips are at 272, 294 and 316, and the lower edges at 317, 341 and 365. Each tier starts
      // above the end of the one before, so they overlap without gaps. Half the width grows from
      // 14 to 20 to 26.
      return [0, 1, 2]
        .map((k) =>
          path(
            `M${n(x)} ${n(372 - h + k * h * 0.22)}L${n(x + h * (0.14 + k * 0.06))} ${n(372 - h * (0.55 - k * 0.24))}H${n(x - h * (0.14 + k * 0.06))}z`,
            ['#2F4A7E', '#264070', '#1E3560'][k]!,
          ),
        )
        .join('');
    }).join('') +
    path('M0 372Q160 340 300 370T512 360V512H0z', '#EAF0FF') +
    path('M0 430Q200 398 512 440V512H0z', '#fff') +
    at(
      270,
      420,
      glow(0, -40, 150, '#FFB84D', 0.6) +
        rect(-76, -84, 152, 88, 3, '#8A4A36') +
        [-66, -48, -30, -12].map((y) => line(`M-74 ${y}H74`, '#6B3528', 2.5)).join('') +
        rect(44, -146, 20, 50, 2, '#6B3528') +
        path('M-98 -78L0 -150L98 -78z', '#5A2A3A') +
        path('M-106 -76L0 -158L106 -76L98 -66L0 -140L-98 -66z', '#fff') +
        rect(-54, -60, 34, 30, 3, '#FFE09A') +
        line('M-37 -60v30M-54 -45h34', '#8A4A36', 3) +
        rect(8, -60, 32, 62, 3, '#FFC56B'),
    ) +
    line('M324 266q-10 -18 4 -34t2 -40', '#fff', 9, 'opacity=".5"') +
    times(46, () => circle(c.between(0, 512), c.between(0, 500), c.between(1.5, 4), '#fff', 0.85)).join(''),
  // Defines one camel shape that is used three times, at different sizes.
  desert: (c) => {
    // The body is one filled outline, and the legs and tail are thick lines in the same color, so
    // they join without a seam. The head is on the right, so the animals walk that way.
    const camel = (x: number, y: number, s: number) =>
      at(
        x,
        y,
        path(
          'M-46 -30C-40 -52 -22 -50 -14 -40C-8 -62 14 -62 20 -40C30 -36 40 -46 44 -66C46 -78 66 -78 66 -68C64 -62 56 -62 54 -60C52 -38 42 -18 26 -16H-36C-46 -16 -48 -24 -46 -30z',
          '#5A1F4A',
        ) + line('M-36 -18L-40 26M-24 -18V26M16 -18V26M28 -20L32 26M-46 -28L-54 -6', '#5A1F4A', 6),
        s,
      );
    // The camels stand between the far dune and the middle one, which is painted after them. They
    // grow from 0.75 to 0.85 toward the right, so the leader looks nearest. The bright side of the
    // middle dune repeats the first curve of that dune, M0 400Q180 316 330 392, to share its
    // crest; a change to one curve must be made in the other as well.
    return (
      sky('#5A2A8A', '#E0567A@.4', '#FFB56B@.65') +
      sun(150, 210, 52, '#FFF0B8', '#FF8A4D') +
      stars(c, 12, 90) +
      path('M0 330Q140 260 270 326T512 300V512H0z', '#D9623F') +
      camel(214, 316, 0.75) +
      camel(304, 318, 0.8) +
      camel(400, 308, 0.85) +
      path('M0 400Q180 316 330 392T512 380V512H0z', '#F0934A') +
      path('M0 400Q180 316 330 392Q250 380 170 440T0 480z', '#FFC27A') +
      path('M0 470Q240 410 512 470V512H0z', '#B8433F')
    );
  },
  balloons: (c) => {
    // Color a fills the whole envelope and returns as a thin strip down the middle, over the wider
    // panel in b. That order gives stripes from three shapes and two colors. The origin is inside
    // the envelope, and the basket ends 97 below it, about 150 at size 1.55.
    const balloon = (x: number, y: number, s: number, a: string, b: string) =>
      at(
        x,
        y,
        path('M-60 -20C-64 -92 64 -92 60 -20C56 24 20 44 14 60H-14C-20 44 -56 24 -60 -20z', a) +
          path('M-24 -70C-38 -40 -32 20 -8 60H8C32 20 38 -40 24 -70C10 -76 -10 -76 -24 -70z', b) +
          path('M-6 -74C-10 -30 -8 30 -2 60H2C8 30 10 -30 6 -74z', a) +
          line('M-13 60L-10 80M13 60L10 80', '#5A3528', 2.4) +
          rect(-12, 80, 24, 17, 4, '#A8673A'),
        s,
      );
    // Sizes from 1.55 down to 0.42 suggest distance. The clouds come before the balloons and stay
    // behind them, while the hills and the round bushes come last and close off the bottom.
    return (
      sky('#4C7FE0', '#9FC4F5', '#FFD9C2@.72', '#FFE9B8') +
      [
        [420, 70],
        [96, 330],
        [300, 250],
      ]
        .map(([x, y]) =>
          at(
            x!,
            y!,
            ellipse(0, 0, 56, 14, '#fff', 'opacity=".85"') +
              circle(-16, -10, 18, '#fff', 0.9) +
              circle(14, -14, 22, '#fff', 0.9),
          ),
        )
        .join('') +
      balloon(170, 170, 1.55, '#E8476A', '#FFD23D') +
      balloon(380, 230, 1, '#7B57E0', '#FF9EC4') +
      balloon(300, 80, 0.5, '#2BA884', '#FFF3DF') +
      balloon(60, 74, 0.42, '#F5894A', '#FFE3A6') +
      hills(c, 420, 40, '#5FA86B') +
      hills(c, 462, 26, '#3A7F5A') +
      times(10, () => circle(c.between(0, 512), c.between(468, 500), c.between(8, 16), '#2A6447')).join('')
    );
  },
  // Both light beams start at 360, 136, inside the lamp room, which spans 124 to 160. Their
  // gradients run in opposite directions, [1, 0, 0, 0] to the left and [0, 0, 1, 0] to the right,
  // so each is brightest at the lamp and fades outward. The tower is painted after them and covers
  // the points where they start. If it moves, both beam paths have to move too.
  lighthouse: (c) =>
    sky('#0F1A4C', '#34459A', '#E0789A@.7') +
    stars(c, 44, 220) +
    shaded(['#FFF3B0/.75', '#FFF3B0/0'], (f) => path('M360 136L-40 40V190z', f), [1, 0, 0, 0]) +
    shaded(['#FFF3B0/.6', '#FFF3B0/0'], (f) => path('M360 136L560 90V190z', f), [0, 0, 1, 0]) +
    shaded(['#3B57A8', '#0C1640'], (f) => rect(0, 348, 512, 164, 0, f)) +
    times(10, () =>
      line(
        `M${n(c.between(0, 300))} ${n(c.between(360, 500))}q14 -8 28 0t28 0`,
        '#BFD4FF',
        3,
        'opacity=".45"',
      ),
    ).join('') +
    path(
      'M240 400C280 350 330 362 380 352C440 344 480 370 512 366V512H220C200 470 220 424 240 400z',
      '#1B1442',
    ) +
    at(
      360,
      360,
      path('M-34 0L-22 -190H22L34 0z', '#F4EDE4') +
        path('M-31 -46L-28 -94H28L31 -46zM-25 -142L-22 -190H22L25 -142z', '#E2413F') +
        rect(-30, -200, 60, 12, 3, '#241a4a') +
        rect(-17, -236, 34, 36, 3, '#FFE9A0') +
        path('M-24 -234L0 -262L24 -234z', '#E2413F') +
        glow(0, -220, 80, '#FFF0B0', 0.9) +
        rect(-7, -30, 14, 30, 6, '#241a4a'),
    ),
  // The trunks run from the top edge down to 420 and are covered by the hill at 400. The stream
  // comes after that hill, and the last, darker hill covers its lower end. The fireflies are
  // painted over the finished forest.
  fireflies: (c) =>
    sky('#0A2A3C', '#125048', '#1E6B4A') +
    moon(370, 96, 38, '#EAF7D8') +
    times(9, (i) => {
      // Trunks stand 64 apart and move by at most 16 either way. Even with the largest width of
      // 28, a gap of at least 4 is left between two of them at the top.
      const [x, w] = [i * 64 + c.between(-16, 16), c.between(12, 28)];
      // The foot is 8 wider on each side than the top, and two dark shades alternate.
      return path(`M${n(x)} 0H${n(x + w)}L${n(x + w + 8)} 420H${n(x - 8)}z`, i % 2 ? '#0D3A38' : '#0a2f30');
    }).join('') +
    hills(c, 400, 20, '#0A3328') +
    shaded(['#7FD0C8', '#1C5A5E'], (f) =>
      path('M214 300H298C290 360 340 420 420 512H92C170 420 222 360 214 300z', f),
    ) +
    line('M232 340h30M246 380h44M190 440h60M280 470h70', '#DFF8F0', 4, 'opacity=".5"') +
    hills(c, 490, 16, '#06231C') +
    times(34, () => {
      // The place is kept because the glow and the bright core need the same one.
      const [x, y] = [c.between(10, 500), c.between(120, 480)];
      // The core follows its glow so that it stays sharp on top of it.
      return glow(x, y, c.between(10, 24), '#E8FF7A', 0.8) + circle(x, y, 2.6, '#FCFFD8');
    }).join(''),
  // The road deck is painted after the towers, the cable and the hangers, and covers the ends of
  // the hangers. The sun and its reflection share x = 256, halfway between the towers at 130 and
  // 382.
  bridge: (c) =>
    sky('#1A1250', '#6A2F8E', '#FF8A6B@.62') +
    sun(256, 318, 44, '#FFE9A0', '#FF7A59') +
    skyline(c, 344, 20, 90, '#3A1A66', ['#FFD27A'], 0.3) +
    shaded(['#A83F7E', '#1C0C44'], (f) => rect(0, 342, 512, 170, 0, f)) +
    shimmer(c, 256, 350, 110, '#FFD08A') +
    [130, 382]
      .map((x) => rect(x - 9, 110, 18, 300, 3, '#1A0A38') + rect(x - 22, 396, 44, 20, 4, '#1A0A38'))
      .join('') +
    line('M-40 300Q70 270 130 116Q256 420 382 116Q442 270 552 300', '#1A0A38', 6) +
    times(24, (i) => {
      // The 24 hangers stand 22 apart, from x = 4 to 510.
      const x = i * 22 + 4;
      // Finds the height of the main cable at x. Between the towers the formula is exactly the
      // drawn curve: 116 at both towers and 268 in the middle, which is halfway between 116 and
      // the control point at 420. Outside them a straight slope of 1.25 comes near the curve; x =
      // 4 gives 116 + 126 × 1.25 = 273.5. If the cable path changes, these numbers have to follow.
      const y =
        x < 130
          ? 116 + (130 - x) * 1.25
          : x > 382
            ? 116 + (x - 382) * 1.25
            : 116 + 152 * (1 - ((x - 256) / 126) ** 2);
      // The hanger ends at 320, which is 4 below the top of the deck, so no gap can open between
      // them. A small light marks the point where it meets the cable.
      return (
        line(`M${x} ${n(Math.min(y, 318))}V320`, '#1A0A38', 2) + circle(x, Math.min(y, 316), 2.6, '#FFE3A6')
      );
    }).join('') +
    rect(0, 316, 512, 14, 0, '#1A0A38') +
    times(9, (i) => rect(i * 60 + 10, 309, 16, 7, 3, PARTY[i % 4]!)).join(''),
  // The rain is painted before the couple, so no streak crosses them or their umbrella. The middle
  // panel of the umbrella repeats the inner scallops of the large shape, so their lower edges line
  // up. The ripples are flat ellipses with an outline and no fill, two around each centre.
  monsoon: (c) =>
    sky('#24466B', '#4A7A93', '#8FB8A8') +
    hills(c, 330, 50, '#3A7568') +
    hills(c, 390, 30, '#2A5E50') +
    rect(0, 420, 512, 92, 0, '#1F4A4A') +
    times(60, () => {
      // Starting beyond the left, right and top edges keeps the rain even up to the border.
      const [x, y] = [c.between(-20, 520), c.between(-10, 440)];
      // The same step of 8 to the left and 26 down is used for each streak, so the rain falls in
      // parallel.
      return line(`M${n(x)} ${n(y)}l-8 26`, '#E2F2FF', 2.2, 'opacity=".5"');
    }).join('') +
    at(
      256,
      440,
      line('M0 -60V-236', '#3A2440', 6) +
        path(
          'M-132 -206C-126 -300 126 -300 132 -206C112 -222 92 -222 66 -206C44 -222 22 -222 0 -206C-22 -222 -44 -222 -66 -206C-92 -222 -112 -222 -132 -206z',
          '#FFC23D',
        ) +
        path(
          'M-66 -206C-58 -262 -20 -276 0 -276S58 -262 66 -206C44 -222 22 -222 0 -206C-22 -222 -44 -222 -66 -206z',
          '#F2784B',
        ) +
        ellipse(-30, -132, 17, 20, '#2a1a2c') +
        ellipse(34, -124, 16, 19, '#2a1a2c') +
        path('M-50 -130C-54 -160 -6 -160 -12 -128L-6 -94H-52z', '#2a1a2c') +
        path('M-66 10L-58 -84C-54 -104 -6 -104 -2 -84L2 10z', '#E8476A') +
        path('M6 10L10 -80C14 -102 56 -102 60 -80L66 10z', '#3A5BC8'),
    ) +
    [
      [120, 476],
      [400, 470],
      [280, 492],
    ]
      .map(
        ([x, y]) =>
          ellipse(x!, y!, 54, 8, 'none', 'stroke="#BFE0E8" stroke-width="2.5" opacity=".6"') +
          ellipse(x!, y!, 28, 4, 'none', 'stroke="#BFE0E8" stroke-width="2" opacity=".6"'),
      )
      .join(''),
  // The flowers come after the field and before the bicycle, so none covers it. The wheels are
  // written as raw circles to get an outline without a fill. Each has eight spokes at steps of
  // 0.785, about an eighth of a turn, and their length of 40 ends under the rim, which has its
  // centre line at 42. The frame lines are painted over the spokes.
  fields: (c) =>
    sky('#5FB4E8', '#BFE6F0', '#FFF0C2@.62') +
    sun(120, 130, 38, '#FFFBE0', '#FFD36B') +
    hills(c, 300, 24, '#7FB86B') +
    shaded(['#FFE04D', '#E8A821'], (f) => path('M0 320Q256 290 512 322V512H0z', f)) +
    times(110, () => {
      // Taken first because the size of the flower depends on it.
      const y = c.between(322, 505);
      // Flowers grow toward the bottom to give the field depth: the radius is about 1.5 at y = 322
      // and 5.5 at y = 505.
      return circle(
        c.between(0, 512),
        y,
        1.5 + (y - 320) / 46,
        c.pick(['#FFF08A', '#FFC61A', '#7FA83A']),
        0.9,
      );
    }).join('') +
    at(
      290,
      420,
      [-66, 66]
        .map(
          (x) =>
            circle(x, 0, 44, 'none') +
            `<circle cx="${x}" cy="0" r="42" fill="none" stroke="#3A2440" stroke-width="7"/>` +
            times(8, (i) =>
              line(
                `M${x} 0L${n(x + 40 * Math.cos(i * 0.785))} ${n(40 * Math.sin(i * 0.785))}`,
                '#3A2440',
                1.3,
              ),
            ).join(''),
        )
        .join('') +
        line(
          'M-66 0L-34 -62H40L66 0M-34 -62L2 0L40 -62M-66 0H2M34 -84L40 -62M34 -84H54M-40 -76L-34 -62',
          '#D9304F',
          7,
        ) +
        line('M-54 -78H-26', '#3A2440', 9) +
        rect(36, -112, 44, 26, 6, '#A8673A') +
        [46, 58, 70].map((x, i) => circle(x, -116, 9, ['#FF7A9E', '#fff', '#FF5F6D'][i]!)).join(''),
      1.15,
    ),
};
