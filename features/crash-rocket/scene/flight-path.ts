// The rocket's position in arena units for a `progress` from 0 to 1. Its horizontal speed is constant.

export const ARENA = { width: 544, height: 350 } as const;
export const PAD = { x: 40, y: 270 } as const;
const REACH = 400;
const RISE = 220;

/** The whole flight as an SVG path. */
export const FLIGHT_PATH = `M${PAD.x} ${PAD.y}Q${PAD.x + REACH / 2} ${PAD.y} ${PAD.x + REACH} ${PAD.y - RISE}`;

export function placeAt(progress: number): { x: number; y: number; heading: number } {
  'worklet';
  return {
    x: PAD.x + REACH * progress,
    y: PAD.y - RISE * progress * progress,
    heading: (Math.atan2(-2 * RISE * progress, REACH) * 180) / Math.PI,
  };
}
