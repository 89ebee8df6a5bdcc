// Calculates the size of the grid. It shows three complete rows if there is space, else two.
import { scaledLength } from '@/ui/scale';

export const GIFT_GRID_COLUMNS = 4;
export const GIFT_GRID_MIN_ROWS = 2;
export const GIFT_GRID_MAX_ROWS = 3;
/** Width of a card divided by its height. */
export const CARD_RATIO = 1.05;
/** Maximum width of a card, as a share of the grid. */
export const CARD_SHARE = 0.24;
export const GRID_SIDE_PADDING = 4;
export const CARD_MARGIN = 2;

export function giftGridRowHeight(windowWidth: number, scale: number): number {
  const usable = windowWidth - 2 * scaledLength(GRID_SIDE_PADDING, scale);
  const margins = 2 * scaledLength(CARD_MARGIN, scale);
  const width = Math.min(usable / GIFT_GRID_COLUMNS - margins, usable * CARD_SHARE);
  return width / CARD_RATIO + margins;
}

export const giftGridPadding = (scale: number): number => 2 * scaledLength(CARD_MARGIN, scale);

export const giftGridHeight = (rows: number, windowWidth: number, scale: number): number =>
  Math.round(rows * giftGridRowHeight(windowWidth, scale) + giftGridPadding(scale));

export function snapGiftGridRows(measured: number, windowWidth: number, scale: number): number {
  const rows = Math.floor((measured - giftGridPadding(scale) + 1) / giftGridRowHeight(windowWidth, scale));
  return Math.min(GIFT_GRID_MAX_ROWS, Math.max(GIFT_GRID_MIN_ROWS, rows));
}
