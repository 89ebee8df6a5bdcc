/** Height to width of what is drawn for a whole phone screen. */
const SCREEN_SHAPES = { from: 1.5, to: 2.6 };

/**
 * Fits an animation of this size into its place; gives how many points one of its pixels takes. One made for the whole
 * screen has its subject in the middle and fills any place to the edges. Of anything else nothing may be cut off.
 */
export function fitCanvas(canvas: HTMLCanvasElement, width: number, height: number): number {
  const [x, y] = [canvas.clientWidth / width, canvas.clientHeight / height];
  const shape = height / width;
  const covers = shape > SCREEN_SHAPES.from && shape < SCREEN_SHAPES.to;
  canvas.style.objectFit = covers ? 'cover' : 'contain';
  return covers ? Math.max(x, y) : Math.min(x, y);
}
