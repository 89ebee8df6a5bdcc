/**
 * One picture for each type of room event. Screens crop them to many shapes, from a wide card to a small
 * square, so everything important is in the middle.
 */
import { EVENT_TYPES } from '@/shared/room-event-types';
import { type CartoonFace, cartoonFaceShapes } from '@/ui/icons/cartoon-face';
import { type Chance, chance, glint, n, save, svg, times } from './draw';
import { emblems, rays } from './emblems';
import { things } from './rooms/things';
import {
  at,
  beams,
  circle,
  diya,
  dome,
  ellipse,
  firework,
  glow,
  heart,
  lamps,
  line,
  moon,
  note,
  path,
  petals,
  rect,
  shaded,
  skyline,
} from './scenery';

/**
 * Scene coordinates run from 0 to 920 across and 0 to 400 down. The saved width of 828 is nine
 * tenths of W, so a length of 100 here becomes 90 pixels in the file. Many shapes are placed by
 * fixed numbers that assume these two values, so changing W or H alone would leave them off centre
 * or short of the edges.
 */
const W = 920;
const H = 400;
/**
 * 460. Paired decorations are mostly set at equal distances from it, such as the faces at 200 and
 * 720, which both lie 260 away.
 */
const MIDDLE = W / 2;

/**
 * Returns the inner SVG markup as a string, without the outer svg element, which roomEvents adds.
 * Pieces are joined with +, and SVG paints in document order, so whatever is added later covers
 * what came before.
 */
type Scene = (c: Chance) => string;

/**
 * Fills the full 920 by 400 area with a gradient of the given colors. It has to be the first piece
 * of a scene, since it would hide anything placed before it.
 */
const backdrop = (...colors: string[]) => shaded(colors, (f) => rect(0, 0, W, H, 0, f));
/** Draws a piece of scenery twice side by side, because it is only 512 wide. */
const across = (draw: () => string) => draw() + at(512, 0, draw());

/**
 * Scatters small dots over the whole picture, each with its own place, radius, color and opacity.
 * The radius starts at 1.5, so size should stay above that; the smallest value passed by a scene
 * is 2.4.
 */
const dust = (c: Chance, count: number, colors: string[], size = 7) =>
  times(count, () =>
    circle(c.between(0, W), c.between(0, H), c.between(1.5, size), c.pick(colors), c.between(0.35, 0.95)),
  ).join('');
/**
 * The paper strip is drawn from -4 to 4 and from -7 to 7, so its middle is the origin and it turns
 * in place instead of swinging away from its spot. Turns up to 180 are enough, because a rectangle
 * looks the same after half a turn.
 */
const confetti = (c: Chance, count = 90) =>
  times(count, () =>
    at(
      c.between(0, W),
      c.between(0, H),
      rect(-4, -7, 8, 14, 2, c.pick(['#FFD23D', '#FF6A9E', '#5CE8FF', '#fff', '#8CF0A8'])),
      c.between(0.6, 1.2),
      c.between(0, 180),
    ),
  ).join('');
/**
 * Large faint discs for an out-of-focus look. The softness comes from an opacity of at most 0.24,
 * not from a filter, so places where several discs overlap look brighter.
 */
const blurs = (c: Chance, count: number, colors: string[]) =>
  times(count, () =>
    circle(c.between(0, W), c.between(0, H), c.between(12, 52), c.pick(colors), c.between(0.08, 0.24)),
  ).join('');

/**
 * Runs on across scenes and is not reset, so no two faces share a key, even when four of them
 * stand in one picture. Drawing each scene once uses guest1 to guest9: three faces in
 * setting_baba_mata, two in wedding and four in friends_hangout.
 */
let faces = 0;
/**
 * Here x and y are the centre of the face, while its shapes have their centre at 100, 100. Size
 * 1.2 at 200, 284 therefore moves the shapes to 80, 164, and 80 + 100 × 1.2 gives 200 again.
 */
const face = (x: number, y: number, size: number, look: CartoonFace) => {
  faces += 1;
  return at(x - 100 * size, y - 100 * size, cartoonFaceShapes(look, `guest${faces}`), size);
};

/** Returns a room cover without its sky, or only the part from the group at `place` on. */
function thing(name: string, c: Chance, place?: string): string {
  // The whole cover is drawn first and then cut as text. Without a place, the cut falls just after
  // the end of the first rect, which is the sky. With a place such as '256 214', it falls at the
  // first group moved to that spot, and everything after that group stays too. The string must
  // match the markup exactly: if it is not found, indexOf gives -1 and slice(-1) leaves a single
  // character, with no error. An unknown name throws.
  const cover = things[name]!(c);
  return cover.slice(
    place
      ? cover.indexOf(`<g transform="translate(${place})`)
      : cover.indexOf('/>', cover.indexOf('<rect')) + 2,
  );
}
/**
 * Room covers are 512 wide, so half of that, scaled, is taken off the middle. At size 0.8 the
 * cover starts at 460 - 204.8 = 255.2 and ends at 664.8. A negative y lifts it so that its top is
 * cropped.
 */
const inTheMiddle = (name: string, c: Chance, size = 0.76, y = 0) =>
  at(MIDDLE - 256 * size, y, thing(name, c), size);

/**
 * The origin is the centre of the body, not the end of the string. The string comes first so that
 * the body and the knot cover its upper end; at size 1 it hangs to 212 below the centre.
 */
const balloon = (x: number, y: number, size: number, color: string) =>
  at(
    x,
    y,
    line('M0 62q-14 60 4 150', '#fff', 2.5, 'opacity=".6"') +
      ellipse(0, 0, 48, 60, color) +
      path('M-8 58H8L11 72H-11z', color) +
      ellipse(-16, -22, 10, 17, '#fff', 'opacity=".5"'),
    size,
  );
/**
 * Hangs a chain of flowers in five equal swags. The absolute sine over five half waves touches y
 * at 0, 184, 368 and so on, and sinks to y + sag halfway between, near x = 92 for the first swag.
 * With y 12 and sag 40 the flower centres lie between 12 and 52.
 */
const garland = (y: number, sag: number) =>
  times(62, (i) => {
    // Steps of 15 are less than the flower's width of 20, so neighbours overlap and leave no gaps.
    // The 62 flowers reach x = 915, just short of W.
    const x = i * 15;
    return circle(x, y + sag * Math.abs(Math.sin((x / W) * Math.PI * 5)), 10, i % 2 ? '#FFC23D' : '#F2702B');
  }).join('');
/**
 * Draws one curtain of five folds and mirrors it for the right side: side -1 gives scale(1 1) at x
 * = 0, and side 1 gives scale(-1 1) at x = W. Folds start 44 apart but are 46 wide at the top, so
 * no slit shows between them. Each curtain is 222 wide at the top and narrows to 154 at the
 * bottom, which leaves the middle open.
 */
const curtains = (color: string, dark: string) =>
  [-1, 1]
    .map((side) =>
      at(
        side < 0 ? 0 : W,
        0,
        `<g transform="scale(${-side} 1)">${times(5, (i) =>
          path(
            `M${i * 44} 0H${i * 44 + 46}C${i * 40 + 30} 140 ${i * 34 + 40} 280 ${i * 30 + 34} ${H}H${i * 30}C${i * 34} 280 ${i * 40} 140 ${i * 44} 0z`,
            i % 2 ? dark : color,
          ),
        ).join('')}</g>`,
      ),
    )
    .join('');
/**
 * The origin lies just below the bowl, at the upper part of the stem, so a turn tips the rim far
 * and the foot less. The wine follows the glass a little further in and starts at -112, below the
 * rim at -150. The bubbles come after the wine, or it would cover them.
 */
const glassOfWine = (turn: number) =>
  at(
    0,
    0,
    shaded(['#fff/.75', '#FFE9B8/.35'], (f) =>
      path('M-34 -150H34C40 -70 26 -20 0 -14C-26 -20 -40 -70 -34 -150z', f),
    ) +
      shaded(['#FFE07A', '#F5A623'], (f) =>
        path('M-33 -112H33C36 -62 24 -24 0 -19C-24 -24 -36 -62 -33 -112z', f),
      ) +
      [
        [-10, -60],
        [8, -80],
        [0, -42],
        [-16, -92],
        [14, -52],
      ]
        .map(([x, y]) => circle(x!, y!, 3.5, '#fff', 0.85))
        .join('') +
      line('M0 -14V88', '#fff', 7, 'opacity=".85"') +
      ellipse(0, 92, 36, 8, '#fff', 'opacity=".85"'),
    1.1,
    turn,
  );

/**
 * The key type is taken from EVENT_TYPES, so an event type without a scene is a compile error. The
 * order of the entries here has no effect on the output, because roomEvents walks EVENT_TYPES and
 * looks each scene up by name.
 */
const scenes: Record<(typeof EVENT_TYPES)[number], Scene> = {
  // The two side faces come before the large one so that it stands in front. With faces 200 units
  // wide, the middle one covers 262 to 658 and the others end at 320 and start at 600, so each is
  // overlapped by 58. Their tilts of 6 and -6 lean them inward.
  setting_baba_mata: (c) =>
    backdrop('#5B1A8C', '#C2378F', '#FF8AA8') +
    rays(MIDDLE, 200, 620, 24, '#fff', 0.07) +
    glow(MIDDLE, 190, 300, '#FFD98A', 0.75) +
    times(26, () =>
      at(
        c.between(0, W),
        c.between(0, H),
        heart('#fff', `opacity="${n(c.between(0.1, 0.35))}"`),
        c.between(0.2, 0.6),
      ),
    ).join('') +
    face(200, 284, 1.2, {
      sex: 'man',
      hairStyle: 'thick',
      mouthStyle: 'smile',
      shirtStyle: 'kurta',
      shirtColor: '#3FA0F0',
      tilt: 6,
    }) +
    face(720, 284, 1.2, {
      sex: 'woman',
      hairStyle: 'wavy',
      mouthStyle: 'lips',
      jewels: 'jhumka bindi',
      shirtStyle: 'saree',
      shirtColor: '#FFC23D',
      tilt: -6,
    }) +
    face(MIDDLE, 206, 1.98, {
      sex: 'man',
      faceColor: '#D99A66',
      hatStyle: 'turban',
      hatColor: '#FF8A1E',
      hairColor: '#F3EDE6',
      beardStyle: 'full',
      mouthStyle: 'grin',
      glassesStyle: 'round',
      glassesColor: '#FFD23D',
      shirtStyle: 'kurta',
      shirtColor: '#F26A1B',
    }) +
    at(300, 112, heart('#FF3F74'), 0.9, -14) +
    at(622, 112, heart('#FF3F74'), 0.9, 14),

  // The cake's box runs from about 255 to 665. The inner balloons, with a radius of 48 × 0.85 =
  // 41, end at 253 and start at 667, so they just clear it. Making the cake larger means moving
  // them outward.
  birthday_party: (c) =>
    backdrop('#FF9CC4', '#C45AD0', '#5A2AB0') +
    rays(MIDDLE, 150, 640, 26, '#fff', 0.08) +
    confetti(c) +
    balloon(120, 150, 1, '#FF5F8A') +
    balloon(212, 96, 0.85, '#FFC23D') +
    balloon(44, 90, 0.75, '#5CB8FF') +
    balloon(708, 96, 0.85, '#5CE0B0') +
    balloon(806, 150, 1, '#FF7A4D') +
    balloon(884, 84, 0.75, '#B78CFF') +
    inTheMiddle('cake', c, 0.8, 8),

  // The two glasses lean together over the middle. Their scale is 1.1 × 1.06 = 1.166, so a turn of
  // 14 shifts the middle of a rim by 150 × 1.166 × sin 14° ≈ 42: from 402 to 444 on the left, and
  // from 518 to 476 on the right. The glints come last to sit on top of the rims.
  anniversary: (c) =>
    backdrop('#2A0A3E', '#7A1F5E', '#D9506A') +
    glow(MIDDLE, 170, 330, '#FFC96B', 0.75) +
    blurs(c, 40, ['#FFD98A', '#FF9CC4']) +
    dust(c, 90, ['#FFE9A8', '#fff', '#FFC24D'], 4) +
    at(190, 210, heart('#FF5F8A'), 2.2, -12) +
    at(730, 210, heart('#FF5F8A'), 2.2, 12) +
    at(92, 110, heart('#FF9CC4'), 1, 10) +
    at(828, 110, heart('#FF9CC4'), 1, -10) +
    at(402, 252, glassOfWine(14), 1.06) +
    at(518, 252, glassOfWine(-14), 1.06) +
    glint(MIDDLE, 76, 46, '#fff') +
    glint(410, 40, 18, '#FFF1B8') +
    glint(520, 30, 22, '#FFF1B8'),

  // The posts stand 310 to each side of the middle and are painted before the couple. The second
  // face overlaps the first, as their boxes share the stretch from 385 to 537. The garland follows
  // the faces and posts so that it hangs in front of them, and the nine flowers along the bottom
  // run from x = 40 to 880.
  wedding: (c) =>
    backdrop('#7A0F2E', '#C9283E', '#FF9A4D') +
    rays(MIDDLE, 220, 640, 28, '#FFE07A', 0.12) +
    glow(MIDDLE, 210, 300, '#FFE9A8', 0.7) +
    [150, 770]
      .map((x) =>
        shaded(
          ['#FFE9A8', '#D98A1E'],
          (f) => rect(x - 17, 70, 34, 330, 8, f) + rect(x - 28, 58, 56, 20, 6, f),
        ),
      )
      .join('') +
    face(362, 222, 1.75, {
      sex: 'woman',
      faceColor: '#E9B48A',
      hatStyle: 'dupatta',
      hatColor: '#D9183F',
      mouthStyle: 'lips',
      jewels: 'tikka jhumka bindi nosepin',
      shirtStyle: 'saree',
      shirtColor: '#D9183F',
      tilt: 5,
    }) +
    face(560, 218, 1.75, {
      sex: 'man',
      hatStyle: 'turban',
      hatColor: '#F0B429',
      beardStyle: 'short',
      mouthStyle: 'smile',
      shirtStyle: 'kurta',
      shirtColor: '#FFF1D6',
      tilt: -5,
    }) +
    garland(12, 40) +
    dust(c, 60, ['#FFD23D', '#FF6A3D', '#fff'], 6) +
    times(9, (i) => at(40 + i * 105, 388, petals(8, 24, 14, i % 2 ? '#FFC23D' : '#FF6A9E'))).join(''),

  // The beams are drawn around x = 256, so they are moved by MIDDLE - 256. The microphone is cut
  // from its room cover at the group placed at 256, 214; scaled by 0.8 that is 205 across, which
  // is why it is moved to MIDDLE - 205.
  singing_competition: (c) =>
    backdrop('#24084F', '#6A1FA8', '#E0507F') +
    at(MIDDLE - 256, -20, beams(256, -20, ['#FFC24D', '#FF8AD0', '#B78CFF', '#FFC24D'])) +
    times(46, (i) => {
      // Two waves of different speed are multiplied to get an uneven sound pattern that is the
      // same on each run. Heights stay between 30, as for i = 0 where the sine is zero, and 180.
      const height = 30 + 150 * Math.abs(Math.sin(i * 1.7) * Math.cos(i * 0.45));
      // Half the height is taken off 210 so that a bar grows equally up and down: a bar of 30 runs
      // from 195 to 225.
      return rect(6 + i * 20, 210 - height / 2, 9, height, 5, i % 2 ? '#FF8AD0' : '#FFC24D', 'opacity=".4"');
    }).join('') +
    glow(MIDDLE, 170, 240, '#FFD9A0', 0.75) +
    at(MIDDLE - 205, -4, thing('mic', c, '256 214'), 0.8) +
    note(250, 110, 1.5, '#FFE9A8', -12) +
    note(664, 120, 1.7, '#fff', 10) +
    note(130, 260, 1.1, '#FF9CD0', 8) +
    note(792, 270, 1.2, '#FFE9A8', -8),

  // The second skyline copy starts at 512 and is cropped at 920. The ground starts at 352 and is
  // painted after the skyline and the domes, which stand at 360, so it hides their lower edges. In
  // the book, the cover comes first, then the pages, the writing on the left page and at last the
  // quill across the right one.
  shayari_competition: (c) =>
    backdrop('#0E1547', '#3A2A86', '#A84A8C') +
    dust(c, 80, ['#fff'], 2.4) +
    moon(MIDDLE, 120, 84) +
    across(() => at(0, 60, skyline(c, 300, 20, 70, '#1A1148', ['#FFD27A'], 0.18))) +
    [170, 750].map((x) => at(x, 360, dome(150, '#1A1148'))).join('') +
    rect(0, 352, W, 60, 0, '#140C38') +
    at(
      MIDDLE,
      330,
      ellipse(0, 40, 190, 22, '#000', 'opacity=".35"') +
        path(
          'M-176 -26C-120 -52 -50 -48 0 -20C50 -48 120 -52 176 -26V34C120 12 50 14 0 38C-50 14 -120 12 -176 34z',
          '#7A2A3E',
        ) +
        path('M-164 -38C-112 -62 -48 -56 0 -30V24C-48 2 -112 0 -164 20z', '#FFF6E0') +
        path('M164 -38C112 -62 48 -56 0 -30V24C48 2 112 0 164 20z', '#FFEBC8') +
        [0, 1, 2]
          .map((i) =>
            line(
              `M-142 ${-32 + i * 15}C-104 ${-44 + i * 15} -58 ${-40 + i * 15} -22 ${-24 + i * 15}`,
              '#B88A6A',
              3.5,
            ),
          )
          .join('') +
        line('M30 6C60 -70 96 -150 150 -200', '#FFF1B8', 6) +
        shaded(['#fff', '#C9A6FF'], (f) =>
          path('M60 -56C70 -130 110 -196 168 -222C170 -160 132 -92 74 -58L88 -96L64 -70z', f),
        ),
      1.05,
    ) +
    at(250, 352, petals(9, 30, 18, '#F0305F') + circle(0, 0, 11, '#B0123F'), 1) +
    at(676, 356, petals(9, 26, 16, '#F0305F') + circle(0, 0, 10, '#B0123F'), 1),

  // The curtains reach down to 400, so the floor is painted after them to cover their ends from
  // 340 on, and the gold strip from 336 to 343 hides the seam. The audience comes after the stand,
  // in two rows, with the darker front row last. Their shoulders go below 400 and are cropped.
  open_mic: (c) =>
    backdrop('#1A0730', '#5A1450', '#A82A4A') +
    at(MIDDLE - 256, -10, beams(256, -30, ['#FFD98A', '#fff', '#FFD98A'])) +
    glow(MIDDLE, 210, 260, '#FFD98A', 0.6) +
    curtains('#C21E3F', '#8F1230') +
    shaded(['#8A5230', '#4A2418'], (f) => rect(0, 340, W, 60, 0, f)) +
    rect(0, 336, W, 7, 0, '#FFC24D') +
    ellipse(MIDDLE, 356, 190, 18, '#FFE9A8', 'opacity=".5"') +
    at(
      MIDDLE,
      0,
      line('M0 130V350', '#D9D2EA', 9) +
        ellipse(0, 352, 54, 11, '#D9D2EA') +
        line('M0 150L40 116', '#D9D2EA', 9) +
        at(
          54,
          96,
          shaded(['#FFE9A8', '#F0A431', '#B8651E'], (f) => rect(-30, -44, 60, 76, 30, f)) +
            rect(-34, -8, 68, 11, 5, '#FFF3D0') +
            path('M-20 32H20L13 76H-13z', '#2A1640'),
          1.25,
          -44,
        ),
    ) +
    [300, 640]
      .map((x) =>
        at(x, 380, `${circle(0, -26, 26, '#12041F')}${path('M-46 30C-46 -12 46 -12 46 30z', '#12041F')}`),
      )
      .join('') +
    [180, 420, 530, 760]
      .map((x) =>
        at(x, 398, `${circle(0, -26, 24, '#0C0316')}${path('M-42 30C-42 -12 42 -12 42 30z', '#0C0316')}`),
      )
      .join('') +
    dust(c, 30, ['#FFE9A8'], 3),

  // Bricks of 78 by 32 are laid in steps of 84 by 38, and the gaps of 6 let the backdrop show as
  // mortar. Odd rows move left by half a step, 42, so twelve bricks are needed to reach the right
  // edge. One brick in three is lighter, along diagonals: in row 1 those are bricks 1, 4, 7 and
  // 10.
  comedy_night: (c) =>
    backdrop('#4A1A28', '#8C3A32', '#5A1F2E') +
    times(11, (row) =>
      times(12, (i) =>
        rect(
          i * 84 - (row % 2) * 42,
          row * 38,
          78,
          32,
          3,
          row % 3 === i % 3 ? '#A84E3C' : '#93402F',
          'opacity=".8"',
        ),
      ).join(''),
    ).join('') +
    glow(MIDDLE, 200, 380, '#FFE07A', 0.85) +
    circle(MIDDLE, 200, 190, '#FFF1B8', 0.5) +
    at(
      MIDDLE,
      200,
      shaded(['#FFF08A', '#FFC21E', '#F08A12'], (f) => circle(0, 0, 150, f)) +
        line('M-86 -38Q-56 -74 -26 -38M86 -38Q56 -74 26 -38', '#5A2A0A', 14) +
        path('M-92 8H92C92 84 46 116 0 116S-92 84 -92 8z', '#6A1420') +
        path('M-84 10H84V30C40 40 -40 40 -84 30z', '#fff') +
        path('M-50 92C-30 62 30 62 50 92C30 116 -30 116 -50 92z', '#FF6A7A') +
        [-1, 1]
          .map((side) =>
            at(
              side * 124,
              -4,
              path('M0 -26C20 4 22 26 0 28C-22 26 -20 4 0 -26z', '#5CC8FF'),
              1.1,
              side * -28,
            ),
          )
          .join(''),
    ) +
    at(176, 214, emblems.star!, 0.72, -12) +
    at(744, 214, emblems.star!, 0.72, 12) +
    dust(c, 24, ['#FFE9A8'], 4),

  // The question mark and the base are painted over the bulb. In the bubble list, numbers and
  // colors share one array, so TypeScript sees each item as either kind and the casts are needed.
  // The bubbles stay out near the sides, clear of the bulb, which spans 344 to 576.
  quiz_night: (c) =>
    backdrop('#0E1F6B', '#2A4FD0', '#5CB8FF') +
    rays(MIDDLE, 190, 640, 28, '#fff', 0.09) +
    glow(MIDDLE, 170, 300, '#FFF1A8', 0.85) +
    at(
      MIDDLE,
      176,
      shaded(['#FFFBE0', '#FFE24D', '#FFB01E'], (f) =>
        path(
          'M0 -142C76 -142 116 -86 116 -32C116 20 74 42 62 88H-62C-74 42 -116 20 -116 -32C-116 -86 -76 -142 0 -142z',
          f,
        ),
      ) +
        line('M-34 -56C-34 -104 40 -104 40 -56C40 -26 4 -22 4 14', '#C2560A', 21) +
        circle(4, 50, 13, '#C2560A') +
        rect(-54, 94, 108, 19, 9, '#D9E2F5') +
        rect(-48, 118, 96, 19, 9, '#B4C2E0') +
        rect(-34, 142, 68, 18, 9, '#8FA0C8') +
        line('M-84 -58q12 -42 48 -58', '#fff', 12, 'opacity=".9"'),
    ) +
    [
      [160, 120, '#FF5F8A', -10],
      [760, 120, '#5CE0A0', 10],
      [120, 280, '#FFC23D', 8],
      [800, 280, '#B78CFF', -8],
    ]
      .map(([x, y, color, turn]) =>
        at(
          x as number,
          y as number,
          rect(-74, -40, 148, 80, 22, color as string) +
            path('M-20 38L-36 64L10 38z', color as string) +
            line('M-44 -10H44M-44 12H16', '#fff', 9, 'opacity=".9"'),
          0.95,
          turn as number,
        ),
      )
      .join('') +
    dust(c, 40, ['#fff', '#FFE07A'], 4),

  // The light shape narrows from 320 wide at the top to 160 at y = 320, where the open book is, so
  // it seems to rise from the pages. The book follows the castle and the ghost. Lines on the right
  // page repeat the left ones with the sign of x swapped, so both sides must be changed together.
  story_night: (c) =>
    backdrop('#0A0F3A', '#2A1F6E', '#5A3A9C') +
    dust(c, 100, ['#fff', '#FFE9A8'], 2.6) +
    shaded(['#FFE9A8/0', '#FFE07A/.75'], (f) => path('M300 20H620L540 320H380z', f)) +
    glow(MIDDLE, 290, 260, '#FFD04D', 0.75) +
    moon(398, 92, 34) +
    at(500, 214, dome(70, '#7A3AC0') + dome(0, '#7A3AC0'), 1) +
    shaded(
      ['#9C5AE8', '#5A2AA8'],
      (f) => rect(462, 210, 76, 70, 4, f) + rect(424, 236, 38, 44, 3, f) + rect(538, 236, 38, 44, 3, f),
    ) +
    [443, 557].map((x) => at(x, 238, dome(36, '#C25AD0'))).join('') +
    path('M486 280V250Q500 232 514 250V280z', '#FFE9A8') +
    at(
      350,
      206,
      path('M-30 40V-10C-30 -48 30 -48 30 -10V40L20 30L10 40L0 30L-10 40L-20 30z', '#F4EEFF') +
        circle(-10, -12, 5, '#2A1F6E') +
        circle(10, -12, 5, '#2A1F6E') +
        ellipse(0, 4, 6, 8, '#2A1F6E'),
      1.15,
      -8,
    ) +
    at(
      MIDDLE,
      328,
      path(
        'M-214 -34C-146 -64 -58 -58 0 -24C58 -58 146 -64 214 -34V44C146 18 58 20 0 48C-58 20 -146 18 -214 44z',
        '#8A2A4E',
      ) +
        path('M-200 -46C-136 -74 -56 -66 0 -34V32C-56 4 -136 2 -200 26z', '#FFF6E0') +
        path('M200 -46C136 -74 56 -66 0 -34V32C56 4 136 2 200 26z', '#FFE9C0') +
        [0, 1, 2, 3]
          .map(
            (i) =>
              line(
                `M-174 ${-38 + i * 15}C-124 ${-52 + i * 15} -70 ${-46 + i * 15} -26 ${-26 + i * 15}`,
                '#C29A78',
                3.5,
              ) +
              line(
                `M174 ${-38 + i * 15}C124 ${-52 + i * 15} 70 ${-46 + i * 15} 26 ${-26 + i * 15}`,
                '#C29A78',
                3.5,
              ),
          )
          .join(''),
    ) +
    glint(250, 90, 24, '#fff') +
    glint(690, 120, 30, '#FFE9A8') +
    glint(600, 70, 16, '#fff'),

  // The inner petal ring is turned by 10, half of the 20 degrees between 18 petals, so its petals
  // fall between the outer ones. Each bell's cord starts at 96 - 96 × 1.05, about -5, and so
  // enters from above the picture. The drums come after the floor and the lamps come last, in
  // front of them.
  bhajan_jagran: (c) =>
    backdrop('#7A1F3E', '#D9503F', '#FFB84D') +
    at(MIDDLE, 170, `<g opacity=".14">${petals(18, 330, 46, '#fff')}${petals(18, 230, 36, '#fff', 10)}</g>`) +
    glow(MIDDLE, 210, 320, '#FFE9A8', 0.7) +
    garland(10, 34) +
    [190, 730]
      .map((x) =>
        at(
          x,
          96,
          line('M0 -96V0', '#FFD36B', 6) +
            shaded(['#FFF1B8', '#F0B02E', '#B8701A'], (f) =>
              path('M0 0C34 0 44 34 46 74L62 94H-62L-46 74C-44 34 -34 0 0 0z', f),
            ) +
            circle(0, 104, 12, '#B8701A') +
            line('M-24 22q-8 20 -9 44', '#fff', 7, 'opacity=".7"'),
          1.05,
        ),
      )
      .join('') +
    rect(0, 346, W, 60, 0, '#6B1F3F') +
    rect(0, 342, W, 6, 0, '#FFC23D') +
    at(MIDDLE - 200, 28, thing('tabla', c, '170 400'), 0.8) +
    [60, 150, 260, 660, 770, 860].map((x) => at(x, 374, diya(), 0.62)).join(''),

  // The floor pattern is made of round rings squeezed to 0.42 of their height, so it looks as if
  // it lies flat. The rings go from radius 190 down to 76, because a larger one painted later
  // would cover the smaller. The big lamp follows the pattern to stand on it.
  festival_party: (c) =>
    backdrop('#0B0A33', '#3A1470', '#B02A6E') +
    firework(c, 170, 110, 96, '#FFC24D') +
    firework(c, 750, 110, 96, '#5CE8FF') +
    firework(c, MIDDLE, 92, 112, '#FF6AD5') +
    firework(c, 320, 60, 50, '#8CF0A8') +
    firework(c, 610, 56, 50, '#FFE07A') +
    across(() => at(0, 0, skyline(c, 330, 20, 66, '#1D0B45', ['#FFD27A', '#FF9EB8'], 0.34))) +
    rect(0, 326, W, 80, 0, '#1D0B45') +
    at(
      MIDDLE,
      338,
      `<g transform="scale(1 .42)">${glow(0, 0, 250, '#FFB84D', 0.7)}${petals(16, 190, 42, '#E8476A')}${petals(16, 152, 36, '#FFC23D', 11)}${petals(12, 114, 30, '#2BA884')}${petals(10, 76, 26, '#FFF3DF', 15)}</g>`,
    ) +
    at(MIDDLE, 336, diya(), 1.1) +
    [70, 176, 282, 638, 744, 850].map((x) => at(x, 372, diya(), 0.66)).join(''),

  // The string of lamps is stretched by 1.8 because 512 × 1.8 = 921.6 just covers W. The outer two
  // friends are smaller and come first, so the inner two, at 1.65 against 1.4, overlap them and
  // look nearer.
  friends_hangout: (c) =>
    backdrop('#1F0F52', '#6A2F9C', '#FF8A6B') +
    across(() => skyline(c, 400, 60, 170, '#2B1559', ['#FFD27A', '#FF9EB8', '#9fd0ff'], 0.32)) +
    `<g transform="scale(1.8 1)">${lamps(c, 20, 46, 34, ['#FFD27A', '#FF9ECF', '#8FE0FF'], 13, '#1a0d33')}</g>` +
    glow(MIDDLE, 260, 380, '#FFC96B', 0.55) +
    face(190, 268, 1.4, {
      sex: 'man',
      hatStyle: 'beanie',
      hatColor: '#FF6A4D',
      beardStyle: 'short',
      mouthStyle: 'laugh',
      shirtStyle: 'hoody',
      shirtColor: '#2BA884',
      tilt: 5,
    }) +
    face(730, 268, 1.4, {
      sex: 'woman',
      faceColor: '#C98A5A',
      hairStyle: 'braid',
      mouthStyle: 'laugh',
      glassesStyle: 'round',
      shirtStyle: 'top',
      shirtColor: '#FF5F8A',
      tilt: -5,
    }) +
    face(366, 250, 1.65, {
      sex: 'woman',
      hairStyle: 'wavy',
      hairColor: '#3A1A20',
      mouthStyle: 'laugh',
      jewels: 'hoops',
      shirtStyle: 'short',
      shirtColor: '#FFC23D',
      tilt: 4,
    }) +
    face(558, 250, 1.65, {
      sex: 'man',
      faceColor: '#B87A4A',
      hairStyle: 'thick',
      mouthStyle: 'laugh',
      glassesStyle: 'sun',
      shirtStyle: 'polo',
      shirtColor: '#5C8CFF',
      tilt: -4,
    }),

  // The two sets of beams start 340 to each side of the middle. The confetti follows the disco
  // cover to fall in front of it, and the dancers come last as dark shapes along the bottom.
  other: (c) =>
    backdrop('#1E0A4A', '#7A2AB8', '#FF5FA0') +
    blurs(c, 46, ['#5CE8FF', '#FF8AE0', '#FFD23D']) +
    [120, 800].map((x) => at(x - 256, 0, beams(256, -20, ['#5CE8FF', '#FF8AE0', '#FFD23D']))).join('') +
    inTheMiddle('disco', c, 0.8, -30) +
    confetti(c, 60) +
    times(15, (i) => {
      // Fifteen dancers stand 64 apart, from x = 20 to 916, so the row fills the full width.
      const x = 20 + i * 64;
      // The raised arm changes side from one dancer to the next.
      const arm = i % 2 ? -1 : 1;
      // Bodies stand at 404, below the bottom edge, so no lower edge shows at any size. Sizes
      // repeat as 1, 1.12 and 1.24, which puts the heads at about 350, 344 and 337.
      return at(
        x,
        404,
        circle(0, -54, 21, '#14062E') +
          path('M-36 10C-36 -36 36 -36 36 10z', '#14062E') +
          line(`M${arm * 24} -16L${arm * 36} -84`, '#14062E', 13),
        1 + (i % 3) * 0.12,
      );
    }).join(''),
};

/**
 * Draws and saves the pictures one after another. If a save fails, the loop stops there: files
 * written earlier stay and later types are not drawn.
 */
export async function roomEvents(): Promise<void> {
  // The position in EVENT_TYPES sets the number given to chance: 301 for the first type, 302 for
  // the next. A type added at the end leaves the others' numbers alone, while one put in the
  // middle shifts those after it.
  for (const [index, type] of EVENT_TYPES.entries())
    await save(
      `sandbox/cdn/files/events/thumbnails/${type}.webp`,
      svg(W, H, scenes[type](chance(index + 301))),
      { width: 828, quality: 80 },
    );
}
