'worklet';

// Converts metres on the board to points on the screen.
import { BOARD } from '@/shared/carrom/board';
import type { Point } from '@/shared/shots/record';

/** The board's image is 750 pixels wide, and the playing surface starts 23 pixels from its edge. */
const PICTURE = 750;
const BORDER = 23;
/** Pixels of the image per metre. */
const METRE = 950;

const SLIDER_RATIO = 41 / 223;
const MIN_SIZE = 260;
/** Height of everything around the board, until it has been measured. */
const AROUND = 240;

export interface BoardLayout {
  /** Width and height of the board's image. */
  size: number;
  /** Points per metre. */
  scale: number;
  /** Distance from the edge of the image to the playing surface, in points. */
  border: number;
  sliderW: number;
  sliderH: number;
}

/** `slotHeight` is the height for the board and the slider below it, or 0 until it has been measured. */
export function layoutBoard(window: { width: number; height: number }, slotHeight: number): BoardLayout {
  const slider = Math.max(0, window.width - 32) * SLIDER_RATIO;
  const available = slotHeight > 0 ? slotHeight - slider - 8 : window.height - AROUND;
  const size = Math.round(Math.min(window.width, Math.max(MIN_SIZE, available)));
  const sliderW = Math.max(0, Math.min(size - 16, window.width - 32));
  return {
    size,
    scale: (METRE * size) / PICTURE,
    border: (BORDER * size) / PICTURE,
    sliderW,
    sliderH: sliderW * SLIDER_RATIO,
  };
}

/**
 * Where a viewer sees a point of the board. Only the pieces turn with the viewer's side: the image of the
 * board is symmetrical, and the light always comes from the upper left.
 */
export function placeOf(
  x: number,
  y: number,
  quarterTurns: number,
  { scale, border }: Pick<BoardLayout, 'scale' | 'border'>,
): Point {
  let [left, up] = [x, y];
  for (let i = 0; i < quarterTurns; i++) [left, up] = [up, BOARD - left];
  return { x: left * scale + border, y: (BOARD - up) * scale + border };
}
