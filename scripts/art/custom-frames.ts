/** The two frames that users engrave with their names: a hole for the picture, and a plaque below it. */
import { save, svg, times } from './draw';
import { emblems, gem } from './emblems';
import { runningLight, saveMoving, swing, twinkles } from './moving';
import { at, circle, glow, line, path, rect, shaded } from './scenery';

/**
 * The light tone returns after the dark one, so the far side of the metal shines as well.
 */
const GOLD = ['#FFF8D6', '#FBC83A', '#B8620F', '#FFD766'];
const ROSE_GOLD = ['#FFFFFF', '#FFC9DD', '#C85A8C', '#FFE3EC'];

/**
 * A stroke lies half on each side of its radius, hence the added half width. With inner 74.5 and
 * width 15 the radius is 82, and the metal covers 74.5 to 89.5.
 */
export const ring = (x: number, y: number, inner: number, width: number, metal: string[]) =>
  shaded(
    metal,
    (fill) =>
      `<circle cx="${x}" cy="${y}" r="${inner + width / 2}" fill="none" stroke="${fill}" stroke-width="${width}"/>`,
    [0.1, 0, 0.9, 1],
  );

/** Everything behind the ring, kept out of the hole where the picture shows. */
const around = (x: number, y: number, hole: number, body: string) =>
  `<mask id="hole"><path d="M0 0H300V300H0z" fill="#fff"/>${circle(x, y, hole, '#000')}</mask><g mask="url(#hole)">${body}</g>`;

/** A pointed crystal that grows outwards from a point of the ring. */
export const crystal = (
  x: number,
  y: number,
  reach: number,
  angle: number,
  length: number,
  width: number,
  [light, mid, dark]: string[],
) => {
  // The crystal is drawn pointing straight up, from a to its tip at b, and then turned around the
  // ring's centre. Angle 0 is therefore the top, and positive angles go clockwise.
  const [a, b] = [reach, reach + length];
  // The widest point. With reach 82.5 and length 44 the shoulder lies at 109.78 and the tip at
  // 126.5.
  const shoulder = a + length * 0.62;
  const w = width / 2;
  return at(
    x,
    y,
    path(`M${-w} ${-a}L${-w * 1.15} ${-shoulder}L0 ${-b}V${-a}z`, light!) +
      path(`M0 ${-a}V${-b}L${w * 1.15} ${-shoulder}L${w} ${-a}z`, dark!) +
      path(
        `M${-w * 0.3} ${-a}L${-w * 0.35} ${-shoulder}L0 ${-b}L${w * 0.35} ${-shoulder}L${w * 0.3} ${-a}z`,
        mid!,
      ) +
      line(`M${-w * 1.05} ${-shoulder}L0 ${-b}`, '#fff', 1.4, 'opacity=".8"'),
    1,
    angle,
  );
};

/** A plate with pointed ends around the box in which the name is written. */
const plaque = (
  x1: number,
  x2: number,
  y1: number,
  y2: number,
  metal: string[],
  body: string[],
  stone: [string, string],
) => {
  // The plate is 5 larger than the name's box above and below: for 216 to 240 it runs from 211 to
  // 245, with its points at 228.
  const [mid, top, low] = [(y1 + y2) / 2, y1 - 5, y2 + 5];
  // The points reach 22 beyond the box on each side, and the two stones sit just inside them.
  // Moving the box moves plate and stones together.
  const shape = `M${x1 - 4} ${top}H${x2 + 4}L${x2 + 22} ${mid}L${x2 + 4} ${low}H${x1 - 4}L${x1 - 22} ${mid}z`;
  return (
    path(shape, '#000', 'opacity=".35" transform="translate(0 4)"') +
    shaded(metal, (rim) =>
      shaded(body, (fill) => path(shape, fill, `stroke="${rim}" stroke-width="5" stroke-linejoin="round"`)),
    ) +
    path(`M${x1 - 2} ${top + 3}H${x2 + 2}L${x2 + 12} ${mid - 3}H${x1 - 12}z`, '#fff', 'opacity=".2"') +
    gem(x1 - 21, mid - 2, 0.36, ...stone) +
    gem(x2 + 21, mid - 2, 0.36, ...stone)
  );
};

/**
 * The colours go from the outer flame to its core, each painted over the one before. The foot
 * starts 4 inside the reach, so that the ring, painted later, covers it.
 */
export const flame = (x: number, y: number, reach: number, angle: number, size: number, colors: string[]) =>
  at(
    x,
    y,
    colors
      .map((color, i) => {
        // Each layer is smaller by 27% of the full size: 46 gives 46, 33.58 and 21.16. A fifth
        // colour would get a negative size and point inwards.
        const k = size * (1 - i * 0.27);
        return path(
          `M${-0.34 * k} ${-reach + 4}C${-0.5 * k} ${-reach - 0.35 * k} ${-0.08 * k} ${-reach - 0.5 * k} ${0.1 * k} ${-reach - k}C${0.16 * k} ${-reach - 0.66 * k} ${0.52 * k} ${-reach - 0.4 * k} ${0.34 * k} ${-reach + 4}z`,
          color,
        );
      })
      .join(''),
    1,
    angle,
  );

/** A domed tower, its foot at 0. */
const tower = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    shaded(
      GOLD,
      (f) =>
        rect(-9, -20, 18, 22, 2, f) +
        path('M-13 -20C-17 -34 -4 -36 0 -50C4 -36 17 -34 13 -20z', f, 'stroke="#7A3608" stroke-width="1"'),
    ) +
      path('M-4 2V-9A4 4 0 0 1 4 -9V2z', '#5A0F2E') +
      circle(0, -52, 2.6, '#FFF8D6') +
      line('M-7 -26C-7 -31 -3 -34 -1 -38', '#fff', 2, 'opacity=".7"'),
    size,
  );

/**
 * Outer flame first, core last, as flame expects.
 */
const FIRE = ['#FF4D1F', '#FF9A2E', '#FFE680'];
/**
 * Light, middle and dark, the order in which crystal takes its facets apart.
 */
const ICE = ['#C9F2FF', '#6FC8FF', '#2F6BE0'];

/**
 * Draws one moment of the animation. What lies behind the ring goes through the mask in around;
 * the rings, stones, plaque and twinkles come afterwards and are not masked. The main ring begins
 * 2 inside the hole's radius, which hides the cut edge of the mask.
 */
function crystalFirePalace(t: number): string {
  // The offset per flame keeps neighbours from moving in step. The front row passes i + 4 to
  // continue after the four flames at the back.
  const flicker = (i: number) => 1 + 0.13 * swing(t, i * 0.31);
  const [x, y, hole] = [150, 135, 76.5];
  // The crystals leave the top free for the towers and the bottom for the plaque. Odd positions
  // get the shorter length, 34 instead of 44.
  const angles = [-128, -104, -82, -60, 60, 82, 104, 128];
  return (
    around(
      x,
      y,
      hole,
      glow(x, y, 138, '#FF7A2E', 0.55) +
        [-46, -30, 30, 46]
          .map((angle, i) => flame(x, y, hole + 8, angle, [46, 38, 38, 46][i]! * flicker(i), FIRE))
          .join('') +
        angles.map((angle, i) => crystal(x, y, hole + 6, angle, i % 2 ? 34 : 44, 17, ICE)).join('') +
        [-116, -93, -70, 70, 93, 116]
          .map((angle, i) => flame(x, y, hole + 6, angle, 30 * flicker(i + 4), FIRE))
          .join('') +
        tower(122, 56, 0.86) +
        tower(178, 56, 0.86) +
        tower(150, 56, 0.96),
    ) +
    ring(x, y, hole - 2, 15, GOLD) +
    ring(x, y, hole + 3.5, 3, ['#8A2A0A', '#C24A12']) +
    times(12, (i) => {
      // Sine for x and minus cosine for y measure the angle clockwise from the top. The first
      // stone, at 15 degrees, lands near (171.1, 56.3).
      const angle = ((i * 30 + 15) * Math.PI) / 180;
      return circle(
        x + Math.sin(angle) * (hole + 5),
        y - Math.cos(angle) * (hole + 5),
        3.4,
        i % 2 ? '#FF5A3C' : '#8FE3FF',
      );
    }).join('') +
    runningLight(x, y, hole + 5, 7, t) +
    plaque(84, 219, 216, 240, GOLD, ['#C2203A', '#5A0820'], ['#8FE3FF', '#1F5FC9']) +
    twinkles(
      [
        [58, 66, 10],
        [246, 84, 8],
        [226, 190, 9],
        [70, 186, 7],
        [150, 44, 6],
      ],
      t,
    )
  );
}

const PINK = ['#FFE3F1', '#FF8FC4', '#D92F86'];
const VIOLET = ['#F0E0FF', '#B98CFF', '#6A2FD0'];

function pinkCrystalRoyal(t: number): string {
  // Only the length changes, so the feet of the long crystals stay at the ring while their tips
  // move. The shorter crystals keep still.
  const growth = (i: number) => 1 + 0.07 * swing(t, i * 0.29);
  const [x, y, hole] = [150, 144, 69.5];
  // Neighbours on one side are 18 degrees apart. The second row is turned 9 degrees towards the
  // top, so 64 becomes 55, and fills the gaps between the long crystals.
  const angles = [-136, -118, -100, -82, -64, -46, 46, 64, 82, 100, 118, 136];
  return (
    around(
      x,
      y,
      hole,
      glow(x, y, 140, '#FF6AB8', 0.6) +
        angles
          .map((angle, i) => crystal(x, y, hole + 8, angle, 52 * growth(i), 13, i % 2 ? VIOLET : PINK))
          .join('') +
        angles.map((angle) => crystal(x, y, hole + 6, angle + (angle > 0 ? -9 : 9), 34, 15, PINK)).join('') +
        [-28, -15, 15, 28]
          .map((angle, i) => crystal(x, y, hole + 6, angle, i % 3 ? 30 : 38, 15, VIOLET))
          .join('') +
        at(150, 42, emblems.crown!, 0.42),
    ) +
    ring(x, y, hole - 2, 15, ROSE_GOLD) +
    ring(x, y, hole + 3.5, 3, ['#C2408A', '#8A2FC0']) +
    times(16, (i) => {
      // Sixteen steps of 22.5 degrees close the circle; the added 11 is about half a step, so no
      // stone sits exactly at the top.
      const angle = ((i * 22.5 + 11) * Math.PI) / 180;
      return circle(
        x + Math.sin(angle) * (hole + 5),
        y - Math.cos(angle) * (hole + 5),
        2.9,
        i % 2 ? '#FFFFFF' : '#FF5FA8',
      );
    }).join('') +
    runningLight(x, y, hole + 5, 7, t) +
    plaque(78, 216, 217.5, 238.5, ROSE_GOLD, ['#E0408F', '#6A168C'], ['#FFD0E6', '#D91F78']) +
    twinkles(
      [
        [40, 96, 10],
        [262, 112, 9],
        [236, 196, 8],
        [62, 190, 8],
        [196, 40, 7],
      ],
      t,
    )
  );
}

/**
 * The keys are the file names. Each frame gives a still poster, enlarged from 300 to 450 wide, and
 * a moving picture, both from the same drawing function.
 */
export async function customFrames() {
  const frames = { frame_crystal_fire_palace: crystalFirePalace, frame_pink_crystal_royal: pinkCrystalRoyal };
  for (const [name, bodyAt] of Object.entries(frames)) {
    const file = `sandbox/cdn/files/frames/avatar_animated_svga/${name}`;
    // Each moment is a complete SVG of its own, so the fixed mask id "hole" occurs once per
    // picture.
    const drawAt = (t: number) => svg(300, 300, bodyAt(t));
    await save(`${file}.poster.webp`, drawAt(0.12), { width: 450, quality: 86 });
    await saveMoving(`${file}.webp`, 300, 300, drawAt);
  }
}
