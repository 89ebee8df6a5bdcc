/** How much wider or narrower than the screen an animation may be that was made to fill it. */
const SCREEN_TOLERANCE = 1.4;

/**
 * Fits an animation of this size into its place; gives how many points one of its pixels takes. What was made for the
 * whole screen reaches the edges of every screen. Of anything else nothing may be cut off.
 */
export function fitCanvas(canvas: HTMLCanvasElement, width: number, height: number): number {
  const [x, y] = [canvas.clientWidth / width, canvas.clientHeight / height];
  const isOverScreen =
    canvas.clientWidth >= window.innerWidth && canvas.clientHeight >= window.innerHeight * 0.8;
  const covers = isOverScreen && Math.max(x / y, y / x) < SCREEN_TOLERANCE;
  canvas.style.objectFit = covers ? 'cover' : 'contain';
  return covers ? Math.max(x, y) : Math.min(x, y);
}
