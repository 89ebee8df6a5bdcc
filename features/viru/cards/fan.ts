// Positions the cards of a hand in a fan, and finds the card under a finger.

export interface Fan {
  count: number;
  cardWidth: number;
  /** Distance from one card to the next. 0 for a single card. */
  overlap: number;
  /** The left edge of the first card. */
  startX: number;
}

/** A finger that is this far above the hand has picked up the card. */
export const PICK_UP_PX = 34;
export const CARDS_TOP = 20;

export const fanOf = (count: number, cardWidth: number, overlap: number, screenWidth: number): Fan => ({
  count,
  cardWidth,
  overlap,
  startX: (screenWidth - (cardWidth + overlap * (count - 1))) / 2,
});

const DEGREES_PER_RADIAN = 180 / Math.PI;
/** Relative to a card's width. */
const CARD_HEIGHT = 1.48;

/**
 * The position of a card at rest. Degrees are clockwise. Cards in a large hand are rotated less, so that no
 * card extends to where a finger selects the next one.
 */
export function placeInFan({ count, cardWidth, overlap, startX }: Fan, index: number) {
  const half = (count - 1) / 2;
  const fromMiddle = index - half;
  const maxRotation = Math.asin(Math.min(1, overlap / (cardWidth * CARD_HEIGHT))) * DEGREES_PER_RADIAN;
  return {
    left: startX + index * overlap,
    top: CARDS_TOP + Math.abs(fromMiddle) * 3,
    rotation: fromMiddle * Math.min(5, half > 0 ? maxRotation / half : 5),
  };
}

/** The index of the card under the finger, or of the outermost one beyond the fan. -1 for an empty hand. */
export function cardUnder({ count, cardWidth, overlap, startX }: Fan, x: number): number {
  'worklet';
  const index = Math.floor((x - startX) / (overlap || cardWidth));
  return Math.min(count - 1, Math.max(0, index));
}
