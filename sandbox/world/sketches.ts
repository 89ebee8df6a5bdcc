// Drawings of simulated artists. Coordinates are on a sheet of 400 by 300.
import type { DrawPoint } from '@/shared/wire/drawing';

/** One line of a drawing. */
export interface Stroke {
  color: string;
  size: number;
  /**
   * Already shares of the sheet from 0 to 1, unlike the corners and centres that the sketches
   * below are written in.
   */
  points: DrawPoint[];
}

/**
 * Used only for the conversion in `toDrawPoint`. Changing it without redrawing the sketches would
 * squeeze or stretch them.
 */
const WIDTH = 400;
const HEIGHT = 300;
/** The distance between the points of a line. */
const STEP = 14;

/**
 * A point in units of the sheet, so (200, 150) is its middle.
 */
type Place = [x: number, y: number];

/** Points are sent as shares of the sheet's width and height, from 0 to 1. */
const toDrawPoint = ([x, y]: Place): DrawPoint => ({
  x: Math.round((x / WIDTH) * 1_000) / 1_000,
  y: Math.round((y / HEIGHT) * 1_000) / 1_000,
});

/**
 * The one step where places become shares. `line` and `arc` do their geometry in sheet units and
 * finish here, so nothing may be converted earlier. The place (122, 133) becomes x 0.305 and y
 * 0.443.
 */
const stroke = (color: string, size: number, places: Place[]): Stroke => ({
  color,
  size,
  points: places.map(toDrawPoint),
});

/** Straight lines between corners, with as many points as a finger would leave. */
function line(color: string, size: number, ...corners: Place[]): Stroke {
  // Starts with a copy of the first corner; each segment then adds only what follows its start.
  // Without corners, the line has no points.
  const places = corners.slice(0, 1);
  corners.slice(1).forEach(([x, y], index) => {
    // The loop skips the first corner, so `index` points at the corner before the current one.
    const [fromX, fromY] = corners[index]!;
    // At least one step, so that even a very short segment reaches its end. The wall of the house
    // from (110, 150) to (110, 260) is 110 long: 110 / 14 is rounded to 8 steps of 13.75.
    const steps = Math.max(1, Math.round(Math.hypot(x - fromX, y - fromY) / STEP));
    // Step 0 is left out because the previous segment has already added that corner; it would
    // appear twice. The last step lands exactly on the new corner.
    for (let step = 1; step <= steps; step++)
      places.push([fromX + ((x - fromX) * step) / steps, fromY + ((y - fromY) * step) / steps]);
  });
  return stroke(color, size, places);
}

/** A part of an ellipse around a point. Degrees run clockwise from three o'clock. */
function arc(
  color: string,
  size: number,
  [x, y]: Place,
  [width, height]: [number, number],
  from = 0,
  to = 360,
): Stroke {
  // A full ellipse gets a quarter of width plus height as steps, a part of it proportionally
  // fewer, and never fewer than 6. The sun's circle of 110 by 110 has 55 steps, each about 6 units
  // long. The fish's fin, 160 degrees of 40 by 70, has 12. There is one point more than steps, so
  // both ends are included and a full turn closes.
  const steps = Math.max(6, Math.round((Math.abs(to - from) / 360) * ((width + height) * 0.25)));
  return stroke(
    color,
    size,
    Array.from({ length: steps + 1 }, (_, step): Place => {
      // Converts to radians. Since y grows downwards on the sheet, a growing angle runs clockwise.
      // `to` may exceed 360, as for the leaf of the flower, which runs from 180 to 500.
      const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
      // Width and height are full diameters, hence the halving.
      return [x + (Math.cos(angle) * width) / 2, y + (Math.sin(angle) * height) / 2];
    }),
  );
}

const BLACK = '#000000';
const RED = '#ef4444';
const ORANGE = '#f97316';
const YELLOW = '#facc15';
const GREEN = '#22c55e';
const BLUE = '#3b82f6';
const BROWN = '#92400e';
const PINK = '#ec4899';

/**
 * Lines that point away from a centre, evenly spread and starting at three o'clock. For the sun, 8
 * rays are 45 degrees apart and run from 72 to 110, which leaves a gap around its disc with radius
 * 55.
 */
const rays = (center: Place, inner: number, outer: number, count: number): Stroke[] =>
  Array.from({ length: count }, (_, index) => {
    const angle = (index / count) * 2 * Math.PI;
    // The point on this ray at the given distance from the centre.
    const at = (far: number): Place => [center[0] + Math.cos(angle) * far, center[1] + Math.sin(angle) * far];
    return line(ORANGE, 5, at(inner), at(outer));
  });

/** By word: the strokes that draw it. */
export const SKETCHES: Record<string, Stroke[]> = {
  sun: [arc(YELLOW, 10, [200, 150], [110, 110]), ...rays([200, 150], 72, 110, 8)],
  house: [
    line(BLACK, 5, [110, 150], [110, 260], [290, 260], [290, 150]),
    line(RED, 10, [90, 155], [200, 60], [310, 155], [90, 155]),
    line(BROWN, 5, [180, 260], [180, 200], [220, 200], [220, 260]),
    line(BLUE, 5, [240, 180], [275, 180], [275, 212], [240, 212], [240, 180]),
  ],
  tree: [
    line(BROWN, 18, [200, 270], [200, 170]),
    arc(GREEN, 10, [200, 110], [150, 130]),
    arc(RED, 10, [225, 95], [10, 10]),
    arc(RED, 10, [180, 85], [10, 10]),
  ],
  fish: [
    arc(BLUE, 5, [190, 150], [190, 100]),
    line(BLUE, 5, [284, 150], [340, 105], [340, 195], [284, 150]),
    arc(BLACK, 5, [135, 138], [12, 12]),
    arc(ORANGE, 5, [185, 150], [40, 70], -80, 80),
  ],
  flower: [
    line(GREEN, 10, [200, 270], [200, 160]),
    arc(GREEN, 5, [225, 215], [50, 30], 180, 500),
    ...[0, 72, 144, 216, 288].map((angle) => {
      // Subtracting 90 degrees puts the first petal at the top, at (200, 73). The others follow
      // every 72 degrees, 42 away from the flower's middle.
      const turn = ((angle - 90) * Math.PI) / 180;
      return arc(PINK, 5, [200 + Math.cos(turn) * 42, 115 + Math.sin(turn) * 42], [50, 50]);
    }),
    arc(YELLOW, 10, [200, 115], [30, 30]),
  ],
  umbrella: [
    arc(RED, 10, [200, 140], [230, 170], 180, 360),
    line(RED, 5, [85, 140], [315, 140]),
    line(BLACK, 5, [200, 55], [200, 235]),
    arc(BLACK, 5, [185, 235], [30, 40], 0, 180),
  ],
  kite: [
    line(PINK, 5, [210, 40], [280, 110], [210, 200], [140, 110], [210, 40]),
    line(BLACK, 2, [210, 40], [210, 200]),
    line(BLACK, 2, [140, 110], [280, 110]),
    line(BLUE, 5, [210, 200], [190, 225], [215, 245], [185, 270], [205, 290]),
  ],
  balloon: [
    arc(RED, 10, [200, 110], [120, 145]),
    line(RED, 5, [200, 183], [190, 196], [210, 196], [200, 183]),
    line(BLACK, 2, [200, 196], [190, 225], [210, 250], [200, 285]),
  ],
  boat: [
    line(BROWN, 10, [100, 200], [130, 245], [270, 245], [300, 200], [100, 200]),
    line(BLACK, 5, [200, 200], [200, 60]),
    line(ORANGE, 5, [205, 65], [275, 180], [205, 180]),
    line(
      BLUE,
      5,
      [60, 262],
      [100, 252],
      [140, 262],
      [180, 252],
      [220, 262],
      [260, 252],
      [300, 262],
      [340, 252],
    ),
  ],
  'ice cream': [
    line(BROWN, 5, [155, 150], [200, 275], [245, 150], [155, 150]),
    arc(PINK, 10, [200, 125], [100, 90], 170, 370),
    arc(RED, 10, [200, 72], [18, 18]),
    line(BROWN, 2, [175, 165], [215, 230]),
    line(BROWN, 2, [225, 165], [185, 230]),
  ],
  mountain: [
    line(BLACK, 5, [40, 260], [150, 90], [215, 190], [265, 120], [360, 260], [40, 260]),
    line(BLUE, 5, [122, 133], [140, 150], [152, 132], [168, 148], [178, 132]),
    arc(YELLOW, 10, [320, 65], [44, 44]),
  ],
  car: [
    line(
      RED,
      10,
      [70, 210],
      [70, 165],
      [130, 155],
      [165, 110],
      [255, 110],
      [290, 155],
      [340, 170],
      [340, 210],
    ),
    line(RED, 10, [70, 210], [340, 210]),
    arc(BLACK, 10, [130, 215], [50, 50]),
    arc(BLACK, 10, [280, 215], [50, 50]),
    line(BLUE, 5, [210, 115], [210, 155]),
  ],
  cup: [
    line(BLACK, 5, [130, 120], [145, 240], [235, 240], [250, 120], [130, 120]),
    arc(BLACK, 5, [250, 170], [60, 70], -80, 80),
    line(BLUE, 5, [165, 100], [158, 80], [170, 62], [163, 45]),
    line(BLUE, 5, [205, 100], [198, 80], [210, 62], [203, 45]),
  ],
  star: [
    line(
      YELLOW,
      10,
      ...Array.from({ length: 6 }, (_, index): Place => {
        // Each step of 144 degrees skips one tip, which draws a five-pointed star in one line. The
        // sixth place is 5 * 144 = 720 degrees on, two full turns, so the line ends where it
        // began, at the top.
        const angle = ((index * 144 - 90) * Math.PI) / 180;
        return [200 + Math.cos(angle) * 110, 155 + Math.sin(angle) * 110];
      }),
    ),
  ],
};

/** Words for real artists. They include some without a stored sketch. */
export const DRAW_WORDS = [
  ...Object.keys(SKETCHES),
  ...'elephant tiger peacock monkey camel cat dog cow parrot butterfly snake spider turtle rabbit owl'.split(
    ' ',
  ),
  ...'mango banana apple pizza burger samosa cake egg carrot coconut watermelon pineapple'.split(' '),
  ...'bicycle train aeroplane bus rocket scooter helicopter bridge lighthouse temple castle tent'.split(' '),
  ...'guitar drum camera phone television clock lamp key chair ladder scissors hammer pencil book'.split(' '),
  ...'glasses shoe hat crown ring shirt necklace lipstick robot ghost pirate mermaid snowman'.split(' '),
  ...'cricket football chess candle cloud rainbow volcano island spoon toothbrush bucket'.split(' '),
];
