// Where the rocket is, in units of the arena, while `progress` goes from 0 to 1. Sideways it moves evenly.

export const ARENA = { width: 544, height: 350 } as const;
export const PAD = { x: 40, y: 270 } as const;
const REACH = 400;
const RISE = 220;

/** The whole way, as a path. */
export const FLIGHT_PATH = `M${PAD.x} ${PAD.y}Q${PAD.x + REACH / 2} ${PAD.y} ${PAD.x + REACH} ${PAD.y - RISE}`;

export function placeAt(progress: number): { x: number; y: number; heading: number } {
  'worklet';
  return {
    x: PAD.x + REACH * progress,
    y: PAD.y - RISE * progress * progress,
    heading: (Math.atan2(-2 * RISE * progress, REACH) * 180) / Math.PI,
  };
}
