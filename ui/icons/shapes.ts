/**
 * The few building blocks the glyphs are drawn from, on a grid of 24 units.
 *
 * A glyph has up to four layers: `line` and `bold` are stroked, `fill` is filled, and `body` is filled and
 * stroked, which gives a filled shape the same outer edge and the same round corners as its outline.
 */
export type Glyph = { line?: string; bold?: string; fill?: string; body?: string };

export const LINE_WIDTH = 1.8;
export const BOLD_WIDTH = 2.3;

const round = (value: number) => Math.round(value * 100) / 100;

export function circle(cx: number, cy: number, r: number): string {
  return `M${round(cx - r)} ${cy}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;
}

export function box(x: number, y: number, width: number, height: number, r: number): string {
  const [w, h] = [round(width - 2 * r), round(height - 2 * r)];
  const arc = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  return `M${round(x + r)} ${y}h${w}${arc(r, r)}v${h}${arc(-r, r)}h${-w}${arc(-r, -r)}v${-h}${arc(r, -r)}z`;
}

/** A detail inside a shape: a stroke in the outlined form, a hole in the filled one. */
export type Detail = { line: string; hole: string };

/** Half the width of a line that is cut out. The shape's own stroke covers all but 0.8 of it. */
const HOLE_RADIUS = LINE_WIDTH / 2 + 0.8;

/** A line through the given points (x, y, x, y ...). */
export function stroke(...points: number[]): Detail {
  const corners: [number, number][] = [];
  for (let i = 0; i < points.length; i += 2) corners.push([points[i]!, points[i + 1]!]);
  const line = corners.map(([x, y], i) => `${i ? 'L' : 'M'}${x} ${y}`).join('');
  const arc = `A${HOLE_RADIUS} ${HOLE_RADIUS} 0 0 1 `;
  // Runs along one side, around the end, and back along the other side.
  const way = [...corners, ...corners.slice(1, -1).reverse()];
  let hole = '';
  way.forEach(([x, y], i) => {
    const [px, py] = way[(i + way.length - 1) % way.length]!;
    const [nx, ny] = way[(i + 1) % way.length]!;
    const [a, b] = [Math.atan2(y - py, x - px), Math.atan2(ny - y, nx - x)];
    const at = (angle: number, reach = HOLE_RADIUS) =>
      `${round(x + Math.sin(angle) * reach)} ${round(y - Math.cos(angle) * reach)}`;
    const turn = Math.atan2(Math.sin(b - a), Math.cos(b - a));
    const isEnd = i === 0 || i === corners.length - 1;
    if (isEnd || turn > 0) hole += `${i ? 'L' : 'M'}${at(a)}${arc}${at(b)}`;
    else hole += `L${at(a + turn / 2, HOLE_RADIUS / Math.cos(turn / 2))}`;
  });
  return { line, hole: `${hole}z` };
}

export function dot(cx: number, cy: number, r = 1.1): Detail {
  return { line: `M${cx} ${cy}h.01`, hole: circle(cx, cy, round(r + LINE_WIDTH / 2)) };
}

export function ring(cx: number, cy: number, r: number): Detail {
  return { line: circle(cx, cy, r), hole: circle(cx, cy, round(r + LINE_WIDTH / 2)) };
}

/** A plus sign, or with `turned` a multiplication sign. */
export function cross(cx: number, cy: number, arm: number, turned = false): Detail {
  const tilt = turned ? Math.PI / 4 : 0;
  const at = (along: number, aside: number, quarter: number) => {
    const angle = tilt + (quarter * Math.PI) / 2;
    const x = cx + along * Math.cos(angle) - aside * Math.sin(angle);
    const y = cy + along * Math.sin(angle) + aside * Math.cos(angle);
    return `${round(x)} ${round(y)}`;
  };
  const line = [0, 1].map((q) => `M${at(-arm, 0, q)}L${at(arm, 0, q)}`).join('');
  const hole = [0, 1, 2, 3]
    .map(
      (q) =>
        `${q ? 'L' : 'M'}${at(HOLE_RADIUS, -HOLE_RADIUS, q)}L${at(arm, -HOLE_RADIUS, q)}A${HOLE_RADIUS} ${HOLE_RADIUS} 0 0 1 ${at(arm, HOLE_RADIUS, q)}`,
    )
    .join('');
  return { line, hole: `${hole}z` };
}

/**
 * Creates both forms of an icon: `name` is filled, `name-outline` is not. `details` are inside the shape. The lines of
 * `around` are the same in both forms.
 */
export function pair<Name extends string>(
  name: Name,
  shape: string,
  details: Detail[] = [],
  around = '',
): Record<Name | `${Name}-outline`, Glyph> {
  const filled: Glyph = { body: shape + details.map((d) => d.hole).join('') };
  if (around) filled.line = around;
  const outlined: Glyph = { line: shape + details.map((d) => d.line).join('') + around };
  return { [name]: filled, [`${name}-outline`]: outlined } as Record<Name | `${Name}-outline`, Glyph>;
}
