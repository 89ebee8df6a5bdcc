// How a hand lies fanned out, and which card a finger means.

export interface Fan {
  count: number;
  cardWidth: number;
  /** From one card to the next; 0 for a single card. */
  overlap: number;
  startX: number;
}

/** A finger that has come so far above the hand holds the card. */
export const PICK_UP_PX = 34;
export const CARDS_TOP = 20;

export const fanOf = (count: number, cardWidth: number, overlap: number, screenWidth: number): Fan => ({
  count,
  cardWidth,
  overlap,
  startX: (screenWidth - (cardWidth + overlap * (count - 1))) / 2,
});

/** At rest. Degrees go clockwise. */
export function placeInFan({ count, overlap, startX }: Fan, index: number) {
  const fromMiddle = index - (count - 1) / 2;
  return {
    left: startX + index * overlap,
    top: CARDS_TOP + Math.abs(fromMiddle) * 3,
    rotation: fromMiddle * 5,
  };
}

/** -1 for an empty hand. Beyond either end it is the last card there. */
export function cardUnder({ count, cardWidth, overlap, startX }: Fan, x: number): number {
  'worklet';
  const index = Math.floor((x - startX) / (overlap || cardWidth));
  return Math.min(count - 1, Math.max(0, index));
}
