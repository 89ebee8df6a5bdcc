const FULL_CIRCLE = 6.283185307179586;
const QUARTER = 1.5707963267948966;
const TERMS = 10;

export interface Direction {
  cos: number;
  sin: number;
}

/**
 * The unit vector of an angle. The last digits of Math.sin and Math.cos differ between engines, which is
 * enough to change where a disc ends. This series only uses operations that are the same everywhere.
 */
export function shotDirection(angle: number): Direction {
  const rest = angle - FULL_CIRCLE * Math.floor(angle / FULL_CIRCLE);
  const quarters = Math.floor(rest / QUARTER + 0.5);
  const x = rest - quarters * QUARTER;
  const square = x * x;
  let sin = x;
  let cos = 1;
  let sinTerm = x;
  let cosTerm = 1;
  for (let n = 1; n <= TERMS; n++) {
    const m = 2 * n;
    sinTerm = (-sinTerm * square) / (m * (m + 1));
    cosTerm = (-cosTerm * square) / ((m - 1) * m);
    sin += sinTerm;
    cos += cosTerm;
  }
  switch (quarters % 4) {
    case 1:
      return { cos: -sin, sin: cos };
    case 2:
      return { cos: -cos, sin: -sin };
    case 3:
      return { cos: sin, sin: -cos };
    default:
      return { cos, sin };
  }
}

export function exactDist(x1: number, y1: number, x2: number, y2: number): number {
  const dx = x2 - x1;
  const dy = y2 - y1;
  return Math.sqrt(dx * dx + dy * dy);
}
