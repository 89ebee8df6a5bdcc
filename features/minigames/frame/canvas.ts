// The wheel and the rocket are drawn on a canvas of their own, 576 × 905, which grows or shrinks as a whole.
import { useScale } from '@/ui/scale';

const BASE_W = 576;
const BASE_H = 905;
const ASPECT_RATIO = BASE_W / BASE_H;
/** Of the screen's height. */
const TALLEST = 0.94;

export interface CanvasLayout {
  modalWidth: number;
  modalHeight: number;
  /** Points for each unit of the canvas. */
  modalScale: number;
  u: (length: number) => number;
}

/** As wide as the screen, unless it would then be too tall for it. */
export function useCanvasLayout(): CanvasLayout {
  const { width, height } = useScale();
  const modalHeight = Math.min(width / ASPECT_RATIO, TALLEST * height);
  const modalWidth = modalHeight * ASPECT_RATIO;
  const modalScale = modalWidth / BASE_W;
  return { modalWidth, modalHeight, modalScale, u: (length) => length * modalScale };
}
