// The curve on which the rocket flies. All lengths are in units of the arena, whatever its size on the screen.

export const ARENA = { width: 544, height: 350 } as const;
/** The launch pad, where the flight begins. */
export const PAD = { x: 40, y: 270 } as const;
const FLIGHT_WIDTH = 400;
const FLIGHT_HEIGHT = 220;
const END = { x: PAD.x + FLIGHT_WIDTH, y: PAD.y - FLIGHT_HEIGHT };

/** The whole flight as an SVG path. */
export const FLIGHT_PATH = `M${PAD.x} ${PAD.y}Q${PAD.x + FLIGHT_WIDTH / 2} ${PAD.y} ${END.x} ${END.y}`;

/** Where the rocket is at a `progress` from 0 to 1. `heading` is in degrees: 0 to the right, -90 upwards. */
export function placeAt(progress: number): { x: number; y: number; heading: number } {
  'worklet';
  return {
    x: PAD.x + FLIGHT_WIDTH * progress,
    y: PAD.y - FLIGHT_HEIGHT * progress * progress,
    heading: (Math.atan2(-2 * FLIGHT_HEIGHT * progress, FLIGHT_WIDTH) * 180) / Math.PI,
  };
}
