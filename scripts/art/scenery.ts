/** The SVG shapes that all drawings are made of, and pieces of scenery on a square of 512, mostly for room covers. */
import { type Chance, glint, linear, n, radial, times } from './draw';

/**
 * One counter serves every gradient and is never reset here. References like `url(#g3)` are looked
 * up across the whole SVG, so a repeated id could give a shape another shape's colours.
 */
let ids = 0;
const id = (name: string) => `${name}${ids++}`;

/** In these shapes, `more` is further attributes. */
export const path = (d: string, fill: string, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;
/**
 * `fill="none"` matters, since SVG would otherwise fill an open curve with black. The path data is
 * inserted as it comes, so callers round their own coordinates.
 */
export const line = (d: string, color: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
export const circle = (x: number, y: number, r: number, fill: string, opacity = 1) =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(r)}" fill="${fill}"${opacity < 1 ? ` opacity="${n(opacity)}"` : ''}/>`;
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" fill="${fill}" ${more}/>`;
/**
 * Only `rx` is written; SVG uses the same radius vertically when `ry` is absent.
 */
export const rect = (x: number, y: number, w: number, h: number, round: number, fill: string, more = '') =>
  `<rect x="${n(x)}" y="${n(y)}" width="${n(w)}" height="${n(h)}" rx="${round}" fill="${fill}" ${more}/>`;
/** Moves a drawing to a place; also scales it, and turns it by degrees. */
export const at = (x: number, y: number, body: string, scale = 1, turn = 0) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${turn}) scale(${scale})">${body}</g>`;

/** A shape filled with a gradient: `paint` gets the reference to fill it with. */
export function shaded(colors: string[], paint: (fill: string) => string, direction = [0, 0, 0, 1]): string {
  // The same name goes into the definition and the reference, so it is taken once and kept. The
  // direction is x1, y1, x2, y2; the cast hides its length from the compiler, so callers must pass
  // four numbers.
  const name = id('g');
  return linear(name, colors, direction as [number, number, number, number]) + paint(`url(#${name})`);
}

export const sky = (...colors: string[]) => shaded(colors, (fill) => rect(0, 0, 512, 512, 0, fill));

/**
 * The light drops to 35% of its opacity at 0.45 of the radius and to nothing at the rim, so no
 * edge shows: 0.6 becomes 0.21, then 0. The colour must come without an opacity of its own,
 * because one is appended.
 */
export function glow(x: number, y: number, radius: number, color: string, opacity = 0.7): string {
  const name = id('l');
  return (
    radial(name, [`${color}/${opacity}`, `${color}/${n(opacity * 0.35)}@0.45`, `${color}/0`]) +
    circle(x, y, radius, `url(#${name})`)
  );
}

/**
 * Indexes 0, 9, 18 and so on become glints and the others plain dots, so 20 stars include 3
 * glints.
 */
export const stars = (c: Chance, count: number, depth = 300) =>
  times(count, (i) =>
    i % 9 === 0
      ? glint(c.between(20, 492), c.between(15, depth), c.between(5, 9), '#fff', 0.9)
      : circle(c.between(0, 512), c.between(0, depth), c.between(0.8, 2.2), '#fff', c.between(0.4, 1)),
  ).join('');

/**
 * The spots are placed and sized in proportion to `size`; the farthest reaches about 0.67 of the
 * radius, so they stay on the disc at any scale.
 */
export const moon = (x: number, y: number, size: number, color = '#FFF3D6') =>
  glow(x, y, size * 3.2, color, 0.45) +
  circle(x, y, size, color) +
  circle(x - size * 0.3, y - size * 0.2, size * 0.2, '#000', 0.07) +
  circle(x + size * 0.25, y + size * 0.3, size * 0.28, '#000', 0.07) +
  circle(x + size * 0.3, y - size * 0.4, size * 0.12, '#000', 0.07);

export const sun = (x: number, y: number, size: number, top = '#FFF0A8', low = '#FF9A4D') =>
  glow(x, y, size * 3, low, 0.65) + shaded([top, low], (fill) => circle(x, y, size, fill));

/** Rolling land up to the lower edge. */
export function hills(c: Chance, y: number, rise: number, color: string): string {
  let d = `M0 512V${n(y)}`;
  // Four curves of 128 units each. A quadratic curve rises only half way to its control point,
  // hence the doubled `rise`: with 40, the control point lies up to 80 above `y`, but the crest
  // comes to about 40.
  for (let x = 0; x < 512; x += 128)
    d += `Q${x + 64} ${n(y - c.between(-0.3, 1) * rise * 2)} ${x + 128} ${n(y + c.between(-0.2, 0.2) * rise)}`;
  return path(`${d}V512z`, color);
}

/** Pointed mountains, lit from the left, with snow when `snow` is a colour. */
export function peaks(c: Chance, y: number, height: number, color: string, dark: string, snow = ''): string {
  const count = 4;
  return (
    times(count, (i) => {
      const x = (i + 0.5) * (512 / count) + c.between(-30, 30);
      const h = height * c.between(0.65, 1);
      // Half the width of the base, not all of it. A height of 200 gives a base 340 to 440 wide,
      // so neighbours overlap in their slots of 128.
      const w = h * c.between(0.85, 1.1);
      const top = y - h;
      // An empty `snow` makes this an empty string, which adds nothing below. The outer corners
      // use 0.24 of both width and height, which puts them exactly on the slopes; changing one
      // alone would push the snow off the mountain.
      const cap =
        snow &&
        `${path(`M${n(x)} ${n(top)}L${n(x - w * 0.24)} ${n(top + h * 0.24)}L${n(x - w * 0.1)} ${n(top + h * 0.2)}L${n(x)} ${n(top + h * 0.3)}L${n(x + w * 0.1)} ${n(top + h * 0.2)}L${n(x + w * 0.24)} ${n(top + h * 0.24)}z`, snow)}`;
      return (
        path(`M${n(x - w)} ${y}L${n(x)} ${n(top)}L${n(x + w)} ${y}z`, color) +
        path(
          `M${n(x)} ${n(top)}L${n(x + w)} ${y}H${n(x + w * 0.1)}L${n(x - w * 0.08)} ${n(top + h * 0.5)}z`,
          dark,
        ) +
        cap
      );
    }).join('') + rect(0, y - 1, 512, 513 - y, 0, color)
  );
}

/** Buildings with lit windows, standing on `y`. */
export function skyline(
  c: Chance,
  y: number,
  low: number,
  high: number,
  color: string,
  lights: string[],
  share = 0.4,
): string {
  // Starting at -10 lets the left edge cut into the first building, and the last may run past 512
  // likewise, so the row has no visible ends.
  let [x, city] = [-10, ''];
  while (x < 512) {
    const w = Math.round(c.between(34, 66));
    const h = Math.round(c.between(low, high));
    // The extra 2 units sink the building below `y`, so no gap opens above the ground.
    city += rect(x, y - h, w, h + 2, 3, color);
    if (c.next() < 0.3)
      city +=
        rect(x + w / 2 - 1.5, y - h - 22, 3, 24, 1, color) + circle(x + w / 2, y - h - 23, 2.5, '#FF5F6D');
    // The limits keep a margin around the windows: a building 40 wide gets columns at 7, 18 and
    // 29. Colour and opacity are drawn only for lit windows, so another `share` also shifts the
    // draws for later buildings.
    for (let wy = y - h + 9; wy < y - 10; wy += 14)
      for (let wx = x + 7; wx < x + w - 8; wx += 11)
        if (c.next() < share)
          city += rect(wx, wy, 5.5, 7.5, 1, c.pick(lights), `opacity="${n(c.between(0.55, 1))}"`);
    x += w + c.pick([0, 0, 3]);
  }
  return city;
}

/** The path of a light over water. */
export const shimmer = (c: Chance, x: number, y: number, width: number, color: string) =>
  times(13, (i) => {
    // Strips get narrower, thicker and fainter on the way down, while the growing `i * i` term
    // spreads them apart. The last starts 156 below `y` with opacity 0.25.
    const w = width * c.between(0.25, 1) * (1 - i * 0.035);
    return rect(
      x - w / 2 + c.between(-10, 10),
      y + i * i * 0.75 + i * 4,
      w,
      3 + i * 0.32,
      3,
      color,
      `opacity="${n(0.85 - i * 0.05)}"`,
    );
  }).join('');

export function palm(x: number, y: number, height: number, lean: number, color: string): string {
  const [tx, ty] = [x + lean, y - height];
  // Both edges run from the crown to the same tip, with control points 22 apart, so a leaf is
  // about 11 thick in the middle. The tip hangs 14 below `dy`. Leaves keep their size whatever the
  // height of the palm.
  const leaf = (dx: number, dy: number) =>
    path(
      `M${tx} ${ty}Q${n(tx + dx * 0.5)} ${n(ty + dy - 26)} ${n(tx + dx)} ${n(ty + dy + 14)}Q${n(tx + dx * 0.5)} ${n(ty + dy - 4)} ${tx} ${ty}z`,
      color,
    );
  // Tapers from 15 wide at the foot to 6 at the crown. The control points take only 0.15 of the
  // lean, so the trunk rises almost upright before it bends.
  const trunk = `M${x - 7} ${y}Q${n(x + lean * 0.15)} ${n(y - height * 0.55)} ${tx - 3} ${ty}H${tx + 3}Q${n(x + lean * 0.15 + 10)} ${n(y - height * 0.5)} ${x + 8} ${y}z`;
  return (
    path(trunk, color) +
    leaf(-78, 12) +
    leaf(-62, -18) +
    leaf(-26, -38) +
    leaf(30, -38) +
    leaf(66, -16) +
    leaf(80, 14) +
    leaf(44, 36) +
    leaf(-46, 38) +
    circle(tx - 5, ty + 5, 5, color) +
    circle(tx + 6, ty + 6, 5, color)
  );
}

/** A sagging cable with lamps. */
export function lamps(
  c: Chance,
  from: number,
  to: number,
  sag: number,
  colors: string[],
  count = 9,
  cable = '#1a0d33',
): string {
  const bulbs = times(count, (i) => {
    const t = (i + 0.5) / count;
    // The last term is 0 at both ends and equals `sag` in the middle: with both ends at 100 and a
    // sag of 30, the middle lamp hangs from 130.
    const y = from + (to - from) * t + 4 * sag * t * (1 - t);
    const color = c.pick(colors);
    return (
      glow(t * 512, y + 11, 34, color, 0.6) +
      rect(t * 512 - 2.5, y, 5, 7, 1, cable) +
      circle(t * 512, y + 12, 6.5, color) +
      circle(t * 512 - 2, y + 10, 2, '#fff', 0.9)
    );
  }).join('');
  // The control point needs twice the sag because the curve goes only half way to it. This gives
  // exactly the curve used for the lamps, so both formulas must change together.
  return line(`M0 ${from}Q256 ${(from + to) / 2 + 2 * sag} 512 ${to}`, cable, 2.5) + bulbs;
}

export const beams = (x: number, y: number, colors: string[]) =>
  colors
    .map((color, i) => {
      // Beams fan out evenly around the middle; three colours from x = 256 end near 3, 256 and
      // 509. Moving the source sideways shifts the ends the opposite way by 0.4 of that distance,
      // so the beams lean across the picture.
      const end = 256 + (i - (colors.length - 1) / 2) * (760 / colors.length) + (x - 256) * -0.4;
      return shaded([`${color}/.6`, `${color}/0`], (fill) =>
        path(`M${x - 5} ${y}L${n(end - 62)} 512H${n(end + 62)}L${x + 5} ${y}z`, fill),
      );
    })
    .join('');

/**
 * `top` and `bottom` limit the centres only; a disc can reach 34 units beyond them.
 */
export const bokeh = (c: Chance, count: number, colors: string[], top = 0, bottom = 512) =>
  times(count, () =>
    circle(c.between(0, 512), c.between(top, bottom), c.between(6, 34), c.pick(colors), c.between(0.08, 0.3)),
  ).join('');

export function firework(c: Chance, x: number, y: number, size: number, color: string): string {
  const rays = times(18, (i) => {
    const angle = (i / 18) * Math.PI * 2;
    // Every other ray is shortened to 0.68. With size 100, long rays reach 90 to 105 and short
    // ones about 61 to 71. The stroke stops at 0.86 of the reach, leaving a gap before the white
    // spark.
    const reach = size * (i % 2 ? 0.68 : 1) * c.between(0.9, 1.05);
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    return (
      line(
        `M${n(x + dx * reach * 0.25)} ${n(y + dy * reach * 0.25)}L${n(x + dx * reach * 0.86)} ${n(y + dy * reach * 0.86)}`,
        color,
        2.6,
        'opacity=".85"',
      ) + circle(x + dx * reach, y + dy * reach, 3.6, '#fff')
    );
  }).join('');
  return glow(x, y, size * 1.35, color, 0.5) + rays + circle(x, y, 5, '#fff');
}

/** An oil lamp with its flame; the bowl is 80 wide. */
export const diya = (color = '#D9622B') =>
  glow(0, -26, 62, '#FFB53D', 0.75) +
  path('M0 -52C12 -34 14 -24 0 -14C-14 -24 -12 -34 0 -52z', '#FFB52E') +
  path('M0 -40C6 -30 7 -22 0 -15C-7 -22 -6 -30 0 -40z', '#FFF6CF') +
  path('M-42 -14C-34 26 34 26 42 -14C20 -4 -20 -4 -42 -14z', color) +
  ellipse(0, -13, 41, 7, '#8A3414') +
  path(
    'M-30 4C-14 12 14 12 30 4',
    'none',
    'stroke="#FFD36B" stroke-width="3" stroke-dasharray="1 7" stroke-linecap="round"',
  );

/** A dome with its finial, `width` wide, standing on 0. */
export const dome = (width: number, fill: string, gold = '#FFD36B') => {
  // All proportions follow half the width: a dome 100 wide has its tip at 92.5 and its finial at
  // 110. The finial starts at 1.8, inside the tip, so they join, and minimum sizes keep it visible
  // on small domes.
  const w = width / 2;
  return (
    path(
      `M${-w} 0C${n(-w * 1.35)} ${n(-w * 0.9)} ${n(-w * 0.35)} ${n(-w * 1.25)} 0 ${n(-w * 1.85)}C${n(w * 0.35)} ${n(-w * 1.25)} ${n(w * 1.35)} ${n(-w * 0.9)} ${w} 0z`,
      fill,
    ) +
    line(`M0 ${n(-w * 1.8)}V${n(-w * 2.2)}`, gold, Math.max(2, w * 0.07)) +
    circle(0, -w * 1.95, Math.max(2, w * 0.08), gold)
  );
};

/**
 * Petals turn around 0, 0, the first pointing up unless `turn` is set. Each edge bulges half way
 * to its control point, so a petal is `width` across in total.
 */
export const petals = (count: number, reach: number, width: number, color: string, turn = 0) =>
  times(count, (i) =>
    path(
      `M0 0Q${-width} ${n(-reach * 0.55)} 0 ${-reach}Q${width} ${n(-reach * 0.55)} 0 0z`,
      color,
      `transform="rotate(${n((i * 360) / count + turn)})"`,
    ),
  ).join('');

/** A pair of quavers. */
export const note = (x: number, y: number, size: number, color: string, turn = 0) =>
  at(
    x,
    y,
    ellipse(-14, 22, 11, 8, color) +
      ellipse(20, 16, 11, 8, color) +
      line('M-5 20V-26L29 -34V14', color, 5) +
      line('M-5 -20L29 -28', color, 9),
    size,
    turn,
  );

/**
 * Spans -34 to 34 in height around 0, so scaling or turning it with `at` keeps it in place.
 */
export const heart = (color: string, more = '') =>
  path('M0 34C-52 2 -44 -34 -20 -34C-9 -34 -3 -27 0 -20C3 -27 9 -34 20 -34C44 -34 52 2 0 34z', color, more);
