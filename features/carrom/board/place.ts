'worklet';

// From metres on the board to points on the screen.
import { BOARD } from '@/shared/carrom/board';
import type { Point } from '@/shared/shots/record';

/** The board's picture is 750 wide; its playing surface begins 23 from the corner. */
const PICTURE = 750;
const BORDER = 23;
const METRE = 950;

const SLIDER_RATIO = 41 / 223;
const LEAST = 260;
/** What stands beside the board while nothing is measured yet. */
const AROUND = 240;

export interface BoardLayout {
  /** The side of the square picture. */
  size: number;
  /** Points for each metre. */
  k: number;
  off: number;
  sliderW: number;
  sliderH: number;
}

export function layoutBoard(window: { width: number; height: number }, slotHeight: number): BoardLayout {
  const slider = Math.max(0, window.width - 32) * SLIDER_RATIO;
  const available = slotHeight > 0 ? slotHeight - slider - 8 : window.height - AROUND;
  const size = Math.round(Math.min(window.width, Math.max(LEAST, available)));
  const sliderW = Math.max(0, Math.min(size - 16, window.width - 32));
  return {
    size,
    k: (METRE * size) / PICTURE,
    off: (BORDER * size) / PICTURE,
    sliderW,
    sliderH: sliderW * SLIDER_RATIO,
  };
}

/**
 * Where a viewer sees a point of the board. Only what lies on the board turns with the viewer: its picture looks the same
 * from every side, and the light always comes from the upper left.
 */
export function placeOf(
  x: number,
  y: number,
  quarters: number,
  { k, off }: Pick<BoardLayout, 'k' | 'off'>,
): Point {
  let [left, up] = [x, y];
  for (let i = 0; i < quarters; i++) [left, up] = [up, BOARD - left];
  return { x: left * k + off, y: (BOARD - up) * k + off };
}
