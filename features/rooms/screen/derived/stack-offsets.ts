// Where the widgets float that stand on top of each other at the room's right edge.

interface Stack {
  insetsBottom: number;
  hasCarousel: boolean;
  isMusicPlaying: boolean;
  isModerator: boolean;
}

/** How far above the bottom of the screen each stands; null for one that is not shown. */
export interface StackOffsets {
  rocketBottom: number;
  carouselBottom: number | null;
  musicDiskBottom: number | null;
  sofaBottom: number | null;
  hunterBottom: number;
}

export function computeStackOffsets(stack: Stack): StackOffsets {
  const rocketBottom = Math.max(stack.insetsBottom, 16) + 84;
  let next = rocketBottom + 110;
  const place = (isShown: boolean, height: number) => {
    if (!isShown) return null;
    const bottom = next;
    next += height;
    return bottom;
  };
  const carouselBottom = place(stack.hasCarousel, 114);
  const musicDiskBottom = place(stack.isMusicPlaying, 70);
  const sofaBottom = place(stack.isModerator, 70);
  return { rocketBottom, carouselBottom, musicDiskBottom, sofaBottom, hunterBottom: next };
}
