// Layout for the wheel and the rocket. Both use a fixed canvas of 576 × 905 units that is scaled as a whole.
import { useScale } from '@/ui/scale';

const BASE_W = 576;
const BASE_H = 905;
const ASPECT_RATIO = BASE_W / BASE_H;
/** Maximum share of the screen's height. */
const TALLEST = 0.94;

export interface CanvasLayout {
  modalWidth: number;
  modalHeight: number;
  /** Points per unit of the canvas. */
  modalScale: number;
  /** Converts a length on the canvas to points. */
  u: (length: number) => number;
}

/** Uses the full width of the screen, or less if the canvas would be too tall. */
export function useCanvasLayout(): CanvasLayout {
  const { width, height } = useScale();
  const modalHeight = Math.min(width / ASPECT_RATIO, TALLEST * height);
  const modalWidth = modalHeight * ASPECT_RATIO;
  const modalScale = modalWidth / BASE_W;
  return { modalWidth, modalHeight, modalScale, u: (length) => length * modalScale };
}
