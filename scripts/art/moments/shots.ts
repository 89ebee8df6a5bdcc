/**
 * The photos of the demo users: a blurred place in the background, and a thing or a person in front of it.
 */
import { type Chance, glint, n, times } from '../draw';
import { places } from '../rooms/places';
import { things } from '../rooms/things';
import {
  at,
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
  petals,
  rect,
  shaded,
  shimmer,
  sky,
  skyline,
  stars,
  sun,
} from '../scenery';
import type { Part } from '../studio/stage/stills';

/**
 * Describes each photo as data and small drawing functions, and leaves the rendering to the
 * caller. A background or foreground is a function that takes a random generator and returns SVG,
 * while models and faces are plain lists of what to place where. The helpers below draw things
 * that several scenes share or that would swamp an entry. Within a scene the strings are joined
 * from far to near, because later shapes cover earlier ones. The background is called before the
 * foreground with the same generator, so the number of draws in one affects the other.
 */
export interface Shot {
  /** On a square of 512. */
  back: (c: Chance) => string;
  /** How far the background is out of focus. */
  blur?: number;
  /**
   * x and y mark the middle of the model and size is its width and height, in units of the square.
   * Later models cover earlier ones.
   */
  models?: { part: Part; x: number; y: number; size: number }[];
  /** Numbers of demo portraits, from left to right. */
  faces?: { number: number; x: number; y: number; size: number; tilt?: number }[];
  /**
   * Painted over the models and faces, and not blurred. Things that must hide a model or stay
   * crisp belong here.
   */
  front?: (c: Chance) => string;
}

/**
 * The pose is spread after the name, so a shot states just the angles or the variant it needs.
 */
const model = (name: string, x: number, y: number, size: number, pose: Partial<Part> = {}) => ({
  part: { model: name, ...pose },
  x,
  y,
  size,
});
/**
 * Without a tilt the field stays undefined, and the photo then uses the tilt of the portrait
 * itself.
 */
const face = (number: number, x: number, y: number, size: number, tilt?: number) => ({
  number,
  x,
  y,
  size,
  tilt,
});
/**
 * Fills the picture from y down to the bottom edge, with a thin light line along the far edge to
 * set it off from the background.
 */
const table = (light: string, dark: string, y = 372) =>
  shaded([light, dark], (f) => rect(0, y, 512, 512 - y, 0, f)) +
  rect(0, y, 512, 4, 0, '#fff', 'opacity=".18"');
/**
 * Top and bottom limit the band in which the dots fall. Each dot takes five draws, so a different
 * count shifts whatever uses the generator afterwards.
 */
const sparks = (c: Chance, count: number, colors: string[], top = 0, bottom = 512) =>
  times(count, () =>
    circle(c.between(0, 512), c.between(top, bottom), c.between(1, 4), c.pick(colors), c.between(0.4, 1)),
  ).join('');
/**
 * Has the signature of a foreground, so a shot can name it directly. Some streaks start up to 20
 * units above the picture, which keeps the top edge from looking bare.
 */
const rain = (c: Chance) =>
  times(90, () => {
    const [x, y] = [c.between(0, 512), c.between(-20, 500)];
    return line(
      `M${n(x)} ${n(y)}l-5 ${n(c.between(14, 30))}`,
      '#DFF2FF',
      1.4,
      `opacity="${n(c.between(0.2, 0.6))}"`,
    );
  }).join('');
/**
 * Three rings of petals, each shorter and lighter than the one before, are stacked around the
 * origin and then moved and scaled. The rings are turned by different angles so that their petals
 * do not line up.
 */
const marigold = (x: number, y: number, size: number, color: string, dark: string) =>
  at(
    x,
    y,
    circle(0, 3, 27, '#5A1A05', 0.35) +
      petals(14, 27, 11, dark) +
      petals(12, 21, 10, color, 12) +
      petals(9, 14, 8, '#FFE07A', 5) +
      circle(0, 0, 4.5, '#F08A12'),
    size,
  );
/**
 * A bowl seen from above: shadow, metal rim, dark inside and food, as ever smaller circles. The
 * generator comes from the caller, so each bowl on a tray gets its own scatter.
 */
const bowl = (x: number, y: number, size: number, food: string, dots: string, c: Chance) =>
  at(
    x,
    y,
    circle(2, 6, 47, '#000', 0.3) +
      shaded(['#F7F8FC', '#8B93A6'], (f) => circle(0, 0, 46, f), [0, 0, 1, 1]) +
      circle(0, 0, 39, '#5E6474') +
      circle(0, 1, 37, food) +
      times(12, () => {
        // Picks an angle and a distance from the middle. A dot reaches 29 + 6 = 35 units at most,
        // which stays within the food's radius of 37.
        const [a, far] = [c.between(0, 6.28), c.between(2, 29)];
        return circle(Math.cos(a) * far, Math.sin(a) * far, c.between(2.5, 6), dots, 0.85);
      }).join('') +
      ellipse(-13, -17, 15, 7, '#fff', 'opacity=".28" transform="rotate(-32)"'),
    size,
  );

/**
 * y is the ground line, and the building is measured upwards from it. Towers, side domes and
 * windows lie in pairs around 256, so the front is symmetrical: 92 + 420 = 512.
 */
const palace = (y: number, light: string, dark: string) =>
  shaded([light, dark], (f) => {
    // The ledge sits at 60% of the height and the dome on the very top, so one height argument
    // places all the parts.
    const tower = (x: number, high: number) =>
      rect(x - 9, y - high, 18, high, 2, f) +
      rect(x - 13, y - high * 0.6, 26, 5, 2, dark) +
      at(x, y - high, dome(24, f));
    return (
      tower(92, 168) +
      tower(420, 168) +
      tower(142, 128) +
      tower(370, 128) +
      rect(160, y - 96, 192, 96, 3, f) +
      at(256, y - 96, dome(112, f)) +
      at(186, y - 96, dome(40, f)) +
      at(326, y - 96, dome(40, f)) +
      path(`M226 ${y}V${y - 50}Q256 ${y - 92} 286 ${y - 50}V${y}z`, dark) +
      [182, 326]
        .flatMap((x) => [
          path(`M${x - 14} ${y - 6}V${y - 28}Q${x} ${y - 50} ${x + 14} ${y - 28}V${y - 6}z`, dark),
          path(`M${x - 14} ${y - 54}V${y - 72}Q${x} ${y - 90} ${x + 14} ${y - 72}V${y - 54}z`, dark),
        ])
        .join('')
    );
  });

/** Sandstone walls with towers and small domes. */
const fort = (y: number) =>
  shaded(['#FFD79A', '#D98A4A', '#8A4A2A'], (f) => {
    // The walls lean: the foot is 5 units wider than the top on each side. The step between the
    // four battlements depends on the width, about 13 units for a tower of 46 and 10 for one of
    // 36.
    const tower = (x: number, w: number, high: number) =>
      path(`M${x - w / 2 - 5} ${y}L${x - w / 2} ${y - high}H${x + w / 2}L${x + w / 2 + 5} ${y}z`, f) +
      rect(x - w / 2 - 4, y - high - 8, w + 8, 11, 2, f) +
      times(4, (i) => rect(x - w / 2 - 3 + i * ((w + 1) / 3.6), y - high - 15, 7, 9, 3, f)).join('') +
      path(
        `M${x - 5} ${y - high + 34}V${y - high + 22}Q${x} ${y - high + 13} ${x + 5} ${y - high + 22}V${y - high + 34}z`,
        '#5A2A1E',
      );
    // The second argument is the height of the floor above the ground: 74 is the top of the long
    // wall and 132 that of the gatehouse.
    const pavilion = (x: number, up: number) =>
      rect(x - 15, y - up - 22, 30, 24, 1, '#7A3A22') +
      [-13, -3, 8].map((dx) => rect(x + dx, y - up - 22, 4, 24, 1, f)).join('') +
      at(x, y - up - 22, dome(32, f));
    // The wall comes first, then the gatehouse in front of it. The towers follow later, so the
    // outer two cover the wall's ends at 70 and 442.
    return (
      rect(70, y - 74, 372, 76, 2, f) +
      times(24, (i) => rect(72 + i * 15.5, y - 81, 9, 10, 3, f)).join('') +
      pavilion(172, 74) +
      pavilion(340, 74) +
      rect(206, y - 132, 100, 134, 2, f) +
      pavilion(226, 132) +
      pavilion(286, 132) +
      at(256, y - 132, dome(54, f)) +
      path(`M232 ${y}V${y - 46}Q256 ${y - 84} 280 ${y - 46}V${y}z`, '#5A2418') +
      tower(92, 46, 108) +
      tower(420, 46, 108) +
      tower(142, 36, 92) +
      tower(370, 36, 92) +
      times(8, (i) => rect(188 + (i % 4) * 46, y - 62 + Math.floor(i / 4) * 200, 6, 12, 3, '#FFE9B0')).join(
        '',
      )
    );
  });

/**
 * A key becomes the file name of the photo, and the position of the entry decides its random seed.
 * New shots at the end leave the existing photos as they are.
 */
export const shots: Record<string, Shot> = {
  'chai-at-sunset': {
    // In a colour such as #E0567A@.4 the number after the sign is the place of the stop along the
    // gradient, so the warm bands here gather near the horizon.
    back: (c) =>
      sky('#5B2A86', '#E0567A@.4', '#FF9A5B@.62', '#FFD98A@.78') +
      sun(356, 292, 42) +
      hills(c, 330, 30, '#8A3A72') +
      hills(c, 362, 26, '#4E2058'),
    blur: 5,
    models: [model('chai', 214, 282, 330, { pitch: 0.32, yaw: 0.2 })],
    // The band from 40 to 360 keeps the sparks out of the bottom of the picture.
    front: (c) => sparks(c, 16, ['#FFE9B0', '#fff'], 40, 360),
  },
  'palace-at-dawn': {
    // The reflection is the same palace, flipped and pressed to 92% by y' = 655 - 0.92y. The
    // ground line at 338 lands on 344, exactly where the water starts. Moving the palace or the
    // water means working out the 655 again. Three trees stand at each side, and the middle stays
    // open.
    back: (c) =>
      sky('#4A5FB8', '#B88AD0@.32', '#FFB8A0@.55', '#FFE3B8@.68') +
      glow(256, 300, 260, '#FFE9C0', 0.7) +
      palace(338, '#FFF8EE', '#C79AA8') +
      rect(0, 336, 512, 8, 0, '#5A6A4A') +
      shaded(['#F5C0B0', '#8A7AC0', '#3A3F86'], (f) => rect(0, 344, 512, 168, 0, f)) +
      `<g transform="matrix(1 0 0 -.92 0 655)" opacity=".34">${palace(338, '#FFF8EE', '#C79AA8')}</g>` +
      times(30, () =>
        rect(c.between(0, 480), c.between(352, 508), c.between(16, 70), 1.6, 1, '#fff', 'opacity=".22"'),
      ).join('') +
      times(6, (i) =>
        at(i < 3 ? 20 + i * 28 : 420 + (i - 3) * 30, 340, ellipse(0, -20, 9, 24, '#2F4A3A')),
      ).join(''),
  },
  rangoli: {
    // The rings go from the largest to the smallest, since each covers the middle of the one
    // before. Some are turned by half a step, so their petals point into the gaps: 11.25 degrees
    // for 16 petals, 15 for 12 and 22.5 for 8.
    back: (c) =>
      sky('#4A1A22', '#6E2A28', '#3A1018') +
      times(9, (i) => line(`M0 ${i * 62}H512`, '#2A0A10', 2, 'opacity=".5"')).join('') +
      glow(256, 256, 330, '#FF9A3D', 0.35) +
      at(
        256,
        256,
        petals(16, 206, 34, '#F6F0FF') +
          petals(16, 190, 28, '#7B2FC9') +
          petals(16, 166, 26, '#FFC23D', 11.25) +
          petals(12, 138, 28, '#E8286E') +
          petals(12, 110, 22, '#FF8A1E', 15) +
          petals(8, 84, 22, '#16A58C') +
          petals(8, 60, 17, '#FFF3C4', 22.5) +
          circle(0, 0, 24, '#E8286E') +
          circle(0, 0, 13, '#FFD23D') +
          times(32, (i) => {
            // 32 steps of a sixteenth of pi make one full circle. The count is even, so the two
            // colours still alternate where the ring closes.
            const a = (i * Math.PI) / 16;
            return circle(Math.cos(a) * 214, Math.sin(a) * 214, 4.5, i % 2 ? '#FFD23D' : '#fff');
          }).join(''),
      ) +
      times(8, (i) => {
        // Eight lamps stand 45 degrees apart. The start of 0.39, about 22 degrees, keeps them off
        // the axes: the outermost lies some 218 units from the middle instead of 236, further from
        // the picture's edge.
        const a = (i * Math.PI) / 4 + 0.39;
        return at(256 + Math.cos(a) * 236, 262 + Math.sin(a) * 236, diya(), 0.62);
      }).join('') +
      sparks(c, 50, ['#FFD27A', '#FF8A4D'], 0, 512),
  },
  'goa-evening': {
    // The sun reaches down to 362 but the sea starts at 338 and is painted afterwards, so the sun
    // appears to be setting. The shimmer shares its x of 250 and would look detached from it
    // otherwise.
    back: (c) =>
      sky('#2A1A6E', '#B83A8C@.35', '#FF7A5B@.56', '#FFC96B@.66') +
      sun(250, 318, 44) +
      shaded(['#FF9A6B', '#7A3A8C', '#2A1A5E'], (f) => rect(0, 338, 512, 174, 0, f)) +
      shimmer(c, 250, 342, 130, '#FFE9B0') +
      path('M0 452Q180 410 512 470V512H0z', '#1C0A36'),
    models: [model('yacht', 356, 304, 150, { yaw: -0.5, pitch: 0.05 })],
    // The palms are in the foreground because they have to stand before the yacht, which is placed
    // after the background.
    front: () => palm(66, 476, 300, 46, '#12061F') + palm(20, 500, 210, -22, '#0C0416'),
  },
  ladakh: {
    // The string for the flags is a curve from 0,96 to 512,70 with its control point at 256,176.
    // The flags repeat this formula, so both have to change together.
    back: (c) =>
      sky('#1E5FB8', '#6AA8E8', '#D8ECFF') +
      peaks(c, 318, 190, '#7A6A8C', '#56486E', '#F6FAFF') +
      hills(c, 344, 20, '#B08A5E') +
      shaded(['#2FA8C8', '#12609A'], (f) => rect(0, 356, 512, 60, 0, f)) +
      hills(c, 404, 8, '#8A6A48') +
      line('M0 96Q256 176 512 70', '#fff', 2) +
      times(17, (i) => {
        // Takes the middle of each of the 17 parts, from 0.03 to 0.97, so no flag hangs right at
        // an end of the string.
        const t = (i + 0.5) / 17;
        // Height of the string at t: 352 is twice the control point's 176. In the middle this
        // gives 24 + 88 + 17.5 = 129.5. The control point lies halfway across, so x is simply 512
        // * t.
        const y = 96 * (1 - t) ** 2 + 352 * t * (1 - t) + 70 * t * t;
        const color = ['#3B7DE0', '#fff', '#E8364A', '#2FA860', '#FFC93D'][i % 5]!;
        return at(t * 512, y, path('M-11 0H11L9 24Q0 19 -9 24z', color), 1, i % 2 ? 5 : -4);
      }).join(''),
    models: [model('bike', 252, 386, 250, { yaw: -0.55, pitch: 0.06 })],
  },
  'tea-garden': {
    // Seven rows of bushes go from far to near, each lower, darker and with larger bushes than the
    // last. The pickers are painted after them and stand in front.
    back: (c) =>
      sky('#8FC8E8', '#E3F3E8@.5') +
      sun(400, 92, 28, '#FFFBE0', '#FFE69A') +
      peaks(c, 236, 120, '#8FB8B0', '#7AA8A2') +
      times(7, (i) => {
        // Rows lie 44 units apart, from 214 to 478. Odd rows are shifted by 17, half the distance
        // between bushes, so that the bushes do not form columns.
        const y = 214 + i * 44;
        const color = ['#7FB86A', '#68A858', '#54984A', '#44883E', '#367834', '#2A682C', '#205824'][i]!;
        return (
          hills(c, y, 16, color) +
          times(16, (k) =>
            ellipse(
              k * 34 + (i % 2) * 17,
              y + 26,
              20 + i * 2,
              9 + i * 2.2,
              '#A8DC7A',
              `opacity="${n(0.32 - i * 0.02)}"`,
            ),
          ).join('')
        );
      }).join('') +
      times(4, (i) =>
        at(
          90 + i * 104,
          364 + (i % 2) * 46,
          path('M-11 0C-12 -30 12 -30 11 0z', ['#E8364A', '#FFB81E', '#C23AB0', '#2E7AE0'][i]!) +
            circle(0, -34, 8, '#8F5A39') +
            path('M-10 -34C-10 -52 10 -52 10 -34L14 -18L4 -32z', '#fff') +
            path('M13 -26H29L26 0H15z', '#B8783A'),
          1.05,
        ),
      ).join(''),
  },
  peacock: {
    // The scene is borrowed from the room backdrops and receives this shot's generator, so its
    // random details depend on this shot's seed.
    back: (c) => places.fireflies!(c) + bokeh(c, 24, ['#7FE8B0', '#FFE69A'], 0, 400),
    blur: 7,
    models: [model('peacock', 256, 264, 450, { yaw: 0.2 })],
  },
  'window-cat': { back: (c) => things.cat!(c), front: rain },
  'royal-elephant': {
    back: (c) => places.desert!(c) + glow(256, 240, 260, '#FFE0A0', 0.4),
    blur: 5,
    models: [model('elephant', 256, 304, 400, { yaw: -0.55, pitch: 0.06 })],
    front: (c) => sparks(c, 44, ['#FFC23D', '#FF6A9E', '#fff']),
  },
  'rickshaw-night': {
    back: (c) =>
      sky('#100A30', '#3A1A6A', '#A83A7A') +
      skyline(c, 366, 110, 290, '#1C1040', ['#FFD27A', '#FF7AC8', '#7FD4FF'], 0.5) +
      bokeh(c, 42, ['#FF7AC8', '#FFD27A', '#5FE0FF'], 120, 400) +
      shaded(['#3A2450', '#120A22'], (f) => rect(0, 366, 512, 146, 0, f)),
    blur: 5,
    models: [model('rickshaw', 250, 330, 350, { yaw: -0.5, pitch: 0.08 })],
    front: () =>
      rect(30, 470, 90, 6, 3, '#FFE9B0', 'opacity=".4"') +
      rect(220, 470, 90, 6, 3, '#FFE9B0', 'opacity=".4"'),
  },
  kulfi: {
    back: (c) =>
      sky('#FFB5C8', '#FF8A9E', '#E8506E') +
      bokeh(c, 38, ['#FFE9A8', '#fff', '#FFC2E0']) +
      glow(256, 230, 250, '#FFF0D0', 0.6),
    models: [model('kulfi', 256, 262, 430, { roll: -0.25, yaw: 0.4, pitch: 0.1 })],
  },
  'diya-row': {
    // The table's edge at 356 lies behind the lamps. The large lamp is last in the list, so it
    // covers the two small ones where they meet.
    back: (c) =>
      sky('#12062A', '#3A1246', '#7A2A38') +
      bokeh(c, 44, ['#FFB53D', '#FF7A3D', '#FFE08A'], 0, 360) +
      table('#5A2418', '#1E0A0C', 356),
    blur: 3,
    models: [
      model('diya', 92, 318, 130, { pitch: 0.25 }),
      model('diya', 420, 322, 140, { pitch: 0.25 }),
      model('diya', 250, 356, 280, { pitch: 0.28 }),
    ],
    // The glow goes over the models, so the middle lamp itself is lit and not just the wall behind
    // it.
    front: (c) => glow(250, 290, 210, '#FFB53D', 0.4) + sparks(c, 24, ['#FFE9A0'], 60, 330),
  },
  'one-rose': {
    back: (c) =>
      sky('#2A0620', '#6E1238', '#240618') +
      bokeh(c, 34, ['#FF7AA0', '#FFC2D0']) +
      glow(256, 210, 240, '#FF7AA0', 0.4),
    models: [model('rose', 256, 262, 450, { yaw: -0.3, roll: 0.15 })],
  },
  'desert-fort': {
    back: (c) =>
      sky('#1E2A7A', '#8A4AB0@.3', '#FF8A6B@.55', '#FFD08A@.7') +
      stars(c, 26, 120) +
      glow(256, 300, 300, '#FFE0A8', 0.6) +
      hills(c, 360, 24, '#B8683A') +
      fort(352) +
      hills(c, 392, 14, '#9A5228') +
      hills(c, 440, 12, '#6A3218') +
      times(3, (i) =>
        at(
          120 + i * 66,
          424,
          path(
            'M-20 0L-16 -16Q-10 -30 -2 -18Q6 -32 14 -16L16 -28Q22 -38 28 -32L22 -26L18 0H14V-12H-12V0z',
            '#2E1410',
          ),
          0.9,
        ),
      ).join(''),
  },
  'road-trip': {
    // The road widens from 84 units at the top to 428 at the bottom. Its dashes start at 342, 351,
    // 378, 423 and 486 and grow on the way down, which gives depth. Each is 3 units wider than the
    // last and starts 1.5 further left, so all stay centred on 255.5.
    back: (c) =>
      sky('#3A8AE0', '#A8DCFF', '#FFF1D0') +
      peaks(c, 300, 160, '#5A7AA8', '#466690', '#fff') +
      hills(c, 318, 22, '#6AA858') +
      hills(c, 344, 16, '#4A8A42') +
      path('M214 330H298L470 512H42z', '#4A4658') +
      times(5, (i) => rect(252 - i * 1.5, 342 + i * i * 9, 7 + i * 3, 12 + i * 7, 2, '#FFF6D0')).join(''),
    blur: 2,
    models: [model('car', 258, 372, 300, { yaw: -0.6, pitch: 0.16, variant: 5 })],
  },
  backwaters: {
    // The boat is drawn around its own origin and then moved to 278,372 in one piece. The ribs of
    // the roof start 20 units apart at the bottom and 6 at the top, so they draw together. The
    // sine lifts their lower ends in the middle to follow the curve of the roof.
    back: (c) =>
      sky('#0E6A7A', '#5FC0A8@.4', '#FFE3A0@.62') +
      sun(130, 250, 32) +
      shaded(['#7AD0B8', '#126A72', '#083A48'], (f) => rect(0, 300, 512, 212, 0, f)) +
      shimmer(c, 130, 304, 90, '#FFF3C8') +
      path('M0 300Q130 276 256 292T512 284V306H0z', '#0E4A3E') +
      at(
        278,
        372,
        ellipse(0, 30, 150, 10, '#04262E', 'opacity=".45"') +
          shaded(['#7A4A26', '#3A1E10'], (f) =>
            path('M-160 -22Q-120 30 -90 30H96Q136 26 168 -34Q130 2 90 2H-90Q-130 2 -160 -22z', f),
          ) +
          rect(-92, -46, 180, 50, 4, '#5A3218') +
          times(
            5,
            (i) =>
              rect(-82 + i * 35, -38, 24, 24, 3, '#FFD98A') + rect(-71 + i * 35, -38, 2, 24, 0, '#5A3218'),
          ).join('') +
          shaded(['#E8BE7A', '#A8743A'], (f) =>
            path('M-108 -42Q-84 -104 0 -106Q86 -104 108 -42Q0 -60 -108 -42z', f),
          ) +
          times(9, (i) =>
            line(
              `M${n(-80 + i * 20)} ${n(-54 - Math.sin((i + 1) * 0.31) * 10)}Q${n(-56 + i * 14)} -84 ${n(-24 + i * 6)} -104`,
              '#8A5A2A',
              1.6,
              'opacity=".5"',
            ),
          ).join(''),
      ),
    front: () =>
      palm(448, 330, 230, -40, '#062A26') +
      palm(500, 350, 190, -10, '#04201E') +
      palm(30, 330, 150, 26, '#0A3A34'),
  },
  'swan-lake': {
    back: (c) =>
      sky('#1A1050', '#5A3AA8', '#C88AD8') +
      moon(380, 110, 38) +
      stars(c, 44, 220) +
      hills(c, 300, 22, '#2E1C6A') +
      shaded(['#8A6AD0', '#2A1A66'], (f) => rect(0, 310, 512, 202, 0, f)) +
      shimmer(c, 380, 316, 90, '#FFF3D6'),
    models: [model('swan', 230, 316, 320, { yaw: -0.35, pitch: 0.1 })],
    // Lilies at the bottom edge, in front of the swan. Each one sits 14 units lower than the last,
    // so they do not form a straight row.
    front: () =>
      [60, 440, 490]
        .map((x, i) =>
          at(
            x,
            450 + i * 14,
            ellipse(0, 6, 44, 12, '#1E6A5A') +
              petals(7, 34, 12, '#FF9EC8', -60) +
              petals(5, 26, 10, '#FFD0E4', -40),
          ),
        )
        .join(''),
  },
  'lake-fireworks': {
    // The two streaks on the water lie below the two largest bursts and repeat their x and colour.
    // Moving a burst means moving its streak as well.
    back: (c) =>
      sky('#08062A', '#1E1260', '#5A2A8A') +
      firework(c, 150, 130, 90, '#FFD27A') +
      firework(c, 340, 96, 76, '#FF7AC8') +
      firework(c, 420, 210, 60, '#7FE0FF') +
      firework(c, 246, 226, 48, '#9BF0A8') +
      skyline(c, 350, 30, 110, '#0E0830', ['#FFD27A', '#fff'], 0.35) +
      shaded(['#3A2080', '#0A0628'], (f) => rect(0, 350, 512, 162, 0, f)) +
      shimmer(c, 150, 356, 90, '#FFD27A') +
      shimmer(c, 340, 356, 70, '#FF7AC8'),
  },
  thali: {
    // The tray is painted first and its contents on top. All bowls, the bread and the rice share
    // one generator, so an extra bowl changes the scatter of what follows. Grains fall within 46
    // by 32 units of the middle, which keeps their centres inside the oval of 64 by 48. They turn
    // by up to 180 degrees, enough because an ellipse looks the same after half a turn.
    back: (c) =>
      sky('#7A4A2A', '#5A321C', '#3A1E10') +
      times(7, (i) => line(`M0 ${40 + i * 74}H512`, '#2A140A', 3, 'opacity=".5"')).join('') +
      circle(262, 276, 226, '#000', 0.35) +
      shaded(['#FDF3D8', '#D9A94A', '#8A5A1E'], (f) => circle(256, 262, 222, f), [0, 0, 1, 1]) +
      shaded(['#C88A2E', '#F3D58A'], (f) => circle(256, 262, 206, f), [0, 0, 1, 1]) +
      bowl(150, 150, 1.1, '#E8862A', '#FFD27A', c) +
      bowl(256, 108, 1.1, '#7A9A2E', '#F5F0D8', c) +
      bowl(362, 150, 1.1, '#C2401E', '#FFB05A', c) +
      bowl(404, 254, 1, '#FFF6E8', '#E8506E', c) +
      bowl(108, 254, 1, '#F6C23D', '#8A4A12', c) +
      at(
        206,
        346,
        circle(3, 7, 74, '#000', 0.25) +
          circle(0, 0, 72, '#E8B878') +
          times(24, () =>
            circle(c.between(-48, 48), c.between(-48, 48), c.between(3, 8), '#8A4A1E', 0.5),
          ).join('') +
          ellipse(-16, -22, 34, 18, '#FFE9C0', 'opacity=".4"'),
      ) +
      at(
        330,
        344,
        ellipse(2, 6, 66, 50, '#000', 'opacity=".25"') +
          ellipse(0, 0, 64, 48, '#FFFDF2') +
          times(80, () =>
            at(
              c.between(-46, 46),
              c.between(-32, 32),
              ellipse(0, 0, 5.4, 1.7, '#E3D8B8'),
              1,
              c.between(0, 180),
            ),
          ).join('') +
          times(7, () => circle(c.between(-30, 30), c.between(-20, 20), 3.4, '#3A8A3E')).join(''),
      ) +
      at(256, 236, petals(6, 20, 8, '#3FA84A') + path('M-22 6Q0 -26 22 6z', '#FFE04A')),
  },
  marigolds: {
    back: (c) =>
      sky('#8A2A0A', '#5A1606') +
      times(74, (i) => {
        // Nine flowers to a row on a loose grid: number 10 falls in column 1 and row 1, near
        // 64,66. Even the smallest flower is about 67 units wide, more than the spacing of 64, so
        // little of the ground shows between them.
        const [x, y] = [(i % 9) * 64 + c.between(-16, 16), Math.floor(i / 9) * 66 + c.between(-14, 14)];
        // Drawn once and used for both colours below, so a red flower also gets the dark red outer
        // petals. About one in five is red.
        const isRed = c.next() < 0.22;
        return marigold(
          x,
          y,
          c.between(1.25, 1.8),
          isRed ? '#F2542E' : '#FFB01E',
          isRed ? '#B8240E' : '#EE7A0A',
        );
      }).join(''),
    front: (c) =>
      glow(120, 60, 300, '#FFF0C0', 0.4) +
      times(12, () => glint(c.between(20, 490), c.between(20, 490), c.between(5, 12))).join(''),
  },
  'lantern-night': { back: (c) => places.lanterns!(c) },
  'garba-night': {
    // Faces are painted in the order of the list, so the third overlaps the large one in the
    // middle.
    back: (c) => places.rooftop!(c) + bokeh(c, 40, ['#FF7AC8', '#FFD27A', '#7FE0FF']),
    blur: 7,
    faces: [face(27, 150, 300, 1.5, -7), face(9, 296, 262, 1.85, 3), face(14, 424, 318, 1.45, 7)],
    front: (c) => sparks(c, 36, ['#FFE08A', '#FF9EC8']),
  },
  'selfie-palace': {
    back: (c) =>
      sky('#4A8AE0', '#B8DCFF', '#FFF0DC') +
      palace(330, '#FFFBF4', '#D8B0B0') +
      hills(c, 340, 8, '#5A9A4A') +
      glow(400, 80, 200, '#FFF6D0', 0.6),
    blur: 4,
    faces: [face(9, 192, 318, 2.1, -5), face(12, 368, 338, 1.9, 6)],
  },
  'selfie-snow': {
    // These flakes are blurred together with the cabin, while the foreground adds sharp ones,
    // which gives the snowfall depth.
    back: (c) => places.cabin!(c) + sparks(c, 90, ['#fff']),
    blur: 5,
    faces: [face(15, 256, 312, 2.3, 3)],
    front: (c) =>
      times(26, () =>
        circle(c.between(0, 512), c.between(0, 512), c.between(2, 8), '#fff', c.between(0.3, 0.8)),
      ).join(''),
  },
  'selfie-city': {
    back: (c) =>
      sky('#1A0E46', '#7A2A8C', '#FF9A6B') +
      skyline(c, 420, 120, 330, '#241456', ['#FFD27A', '#fff', '#7FE0FF'], 0.5) +
      bokeh(c, 30, ['#FFD27A', '#FF7AC8']),
    blur: 6,
    faces: [face(45, 270, 300, 2.4, -4)],
  },
  'selfie-stadium': {
    back: (c) => places.cricket!(c),
    blur: 6,
    faces: [face(16, 140, 330, 1.65, -6), face(12, 282, 290, 2.05, 2), face(34, 414, 336, 1.6, 7)],
    front: (c) => sparks(c, 40, ['#4FC3FF', '#fff', '#FFB53D']),
  },
  'selfie-rain': {
    // The rain continues the generator that the hills and lights have used, so changing the
    // background moves the streaks too.
    back: (c) =>
      sky('#2E4A5E', '#5A8A8C', '#3A6A5A') +
      hills(c, 320, 26, '#2A5A4A') +
      bokeh(c, 24, ['#CFEFFF', '#8FD0C0']),
    blur: 6,
    faces: [face(3, 170, 326, 1.9, -5), face(1, 352, 316, 2, 5)],
    front: rain,
  },
  'studio-night': {
    back: (c) => things.headphones!(c) + bokeh(c, 26, ['#B78CFF', '#7FE0FF']),
    blur: 5,
    models: [model('mic', 256, 268, 430, { roll: -0.2, yaw: 0.2, pitch: 0.1 })],
  },
  'first-teddy': {
    back: (c) =>
      sky('#FFC9DC', '#E88AC0', '#A85AC8') +
      bokeh(c, 30, ['#fff', '#FFE9A8']) +
      table('#F8DCE8', '#B878B8', 392),
    blur: 2,
    models: [model('teddy', 256, 282, 390, { yaw: 0.2 })],
  },
  'balloon-morning': {
    // The small balloons come first and the large one last, so it passes in front of them if they
    // overlap.
    back: (c) =>
      sky('#2E6AC8', '#FFB8A8@.6', '#FFE3B0@.8') +
      glow(110, 330, 220, '#FFF0C0', 0.7) +
      hills(c, 400, 26, '#7A5AA0') +
      hills(c, 440, 20, '#4A3A78'),
    models: [
      model('balloon', 396, 128, 110, { yaw: 0.4 }),
      model('balloon', 116, 178, 150, { yaw: -0.2 }),
      model('balloon', 266, 224, 350, { yaw: -0.3 }),
    ],
  },
  'reading-lamp': {
    // The borrowed drawing is the subject itself, so the shot has neither a model nor a blur.
    back: (c) => things.coffee!(c),
    front: (c) => glow(120, 100, 320, '#FFD27A', 0.4) + sparks(c, 20, ['#FFF0C0'], 40, 320),
  },
  'kite-sky': { back: (c) => things.kites!(c) },
  'birthday-cake': { back: (c) => things.cake!(c), front: (c) => bokeh(c, 20, ['#FFE9A8', '#fff']) },
  'new-strings': {
    back: (c) => things.guitar!(c),
    front: (c) => glow(430, 60, 260, '#FFF0D0', 0.4) + bokeh(c, 14, ['#FFE9A8']),
  },
  'tabla-practice': { back: (c) => things.tabla!(c), front: () => glow(256, 160, 280, '#FFD27A', 0.25) },
  'mustard-fields': {
    back: (c) => places.fields!(c),
    // The band from 260 to 512 keeps the specks in the lower half, while the glow lights the upper
    // left.
    front: (c) => glow(120, 120, 320, '#FFF6C8', 0.45) + sparks(c, 50, ['#FFE04A', '#fff'], 260, 512),
  },
  'night-train': { back: (c) => places.train!(c) },
  'camp-night': {
    back: (c) => places.campfire!(c),
    // The sparks end at 380, which leaves the bottom of the picture free of them.
    front: (c) => sparks(c, 40, ['#FFB53D', '#FF7A3D'], 60, 380),
  },
  lotus: { back: (c) => things.lotus!(c) },
  'string-lights': {
    // Two strings of lamps hang at different heights, and the table comes last so that it covers
    // the foot of the skyline. The second glass is turned by 2.9, nearly half a turn in radians,
    // so the pair does not look like one picture used twice. The slight blur of 1.2 units, about
    // 2.5 pixels, leaves the lamps recognisable.
    back: (c) =>
      sky('#160A3A', '#4A1E6E', '#B8506E') +
      stars(c, 30, 200) +
      skyline(c, 400, 40, 130, '#1C0E40', ['#FFD27A'], 0.4) +
      lamps(c, 60, 90, 44, ['#FFD27A', '#FFE9B0']) +
      lamps(c, 130, 100, 50, ['#FFD27A', '#FF9EC8']) +
      table('#6A3A28', '#24100E', 396),
    blur: 1.2,
    models: [
      model('chai', 160, 372, 190, { pitch: 0.4 }),
      model('chai', 356, 378, 180, { pitch: 0.4, yaw: 2.9 }),
    ],
  },
};
