// Positions and sizes of a room's seats. All lengths are points; most grow with the window.
import { getSeatRowSizes, OWNER_SEAT_INDEX, seatRows } from '@/shared/seat-rows';
import { getScale } from '@/ui/scale';
import { SUPER_SEAT_INDEX } from './seat-indices';

export { computeTeamSplit, getSeatRowSizes } from '@/shared/seat-rows';

/** How much wider a seat's cell is than its disc. */
export const SEAT_CELL_PAD_X = 14;
/** How much higher a seat's cell is than its disc, because of the name and the margins. */
export const SEAT_CELL_EXTRA_H = 28;
export const SEAT_COL_GAP = 10;
export const SEAT_ROW_GAP = 16;
export const SEAT_ROW_GAP_TIGHT = 6;
export const MIN_SEAT_SIZE = 24;
/** Below this size, rows move closer together to make the seats larger. */
export const COMFORTABLE_SIZE = 44;
/** Between the owner's seat and the super seat. */
export const SPECIAL_PAIR_GAP = 14;
export const SEAT_AREA_PAD_X = 24;
/** Height that the seat area needs below the seats. */
export const SEAT_AREA_RESERVED_H = 76;
/** The height below the seats while a video cramps the room: the tasks there are hidden. */
export const CRAMPED_RESERVED_H = 32;
/** Width that stays free beside the seats for the floating buttons while a video cramps the room. */
export const CRAMPED_MARGIN = 72;
const MIN_COL_GAP = 4;

/** The largest diameter of a seat, by the number of seats in the room. */
const CAPS: [upTo: number, size: number][] = [
  [1, 110],
  [2, 96],
  [4, 92],
  [5, 84],
  [9, 80],
  [13, 66],
  [16, 56],
  [Number.POSITIVE_INFINITY, 50],
];

export interface SeatGridLayout {
  /** Number of seats in each row, from top to bottom. */
  rows: number[];
  /** Diameter of a seat's disc. */
  size: number;
  rowGap: number;
  colGap: number;
}

export interface CpLinkBox {
  width: number;
  height: number;
  /** Measured from the corner of the left seat's cell. */
  left: number;
  top: number;
  midpointX: number;
  centerY: number;
}

export const scaled = (length: number, scale = 1): number =>
  scale === 1 ? length : Math.round(length * scale);

const layouts = new Map<string, SeatGridLayout>();

/** A width or height of 0 is unknown, and sets no limit. `scale` may also be a window's width (not used yet). */
export function computeSeatLayout(
  seatCount: number,
  width: number,
  height: number,
  scale = 1,
): SeatGridLayout {
  const factor = scale > 2 ? getScale(scale) : scale;
  const key = `${seatCount}:${width}:${height}:${factor}`;
  const cached = layouts.get(key);
  if (cached) return cached;

  const px = (length: number) => scaled(length, factor);
  const rows = getSeatRowSizes(seatCount);
  const widest = Math.max(...rows);
  const cap = px(CAPS.find(([upTo]) => Math.max(1, seatCount) <= upTo)?.[1] ?? 50);
  const minGap = px(MIN_COL_GAP);
  const padX = px(SEAT_CELL_PAD_X);

  const byWidth = width > 0 ? Math.floor((width - minGap * (widest + 1)) / widest) - padX : cap;
  const sizeWith = (gap: number) => {
    const byHeight =
      height > 0 ? Math.floor((height - gap * (rows.length - 1)) / rows.length) - px(SEAT_CELL_EXTRA_H) : cap;
    return Math.min(cap, byWidth, byHeight);
  };
  let rowGap = px(SEAT_ROW_GAP);
  if (sizeWith(rowGap) < px(COMFORTABLE_SIZE) && rows.length > 1) rowGap = px(SEAT_ROW_GAP_TIGHT);
  const size = Math.max(px(MIN_SEAT_SIZE), sizeWith(rowGap));
  const colGap =
    width > 0
      ? Math.max(minGap, Math.floor((width - widest * (size + padX)) / (widest + 1)))
      : px(SEAT_COL_GAP);

  const layout = { rows, size, rowGap, colGap };
  layouts.set(key, layout);
  return layout;
}

/** Whether two seats are next to each other. The owner's seat and the super seat always are. */
export function areSeatsHorizontallyAdjacent(seatA: number, seatB: number, seatCount: number): boolean {
  if (seatA === seatB) return false;
  const pair = [seatA, seatB];
  if (pair.includes(OWNER_SEAT_INDEX) && pair.includes(SUPER_SEAT_INDEX)) return true;
  const row = seatRows(seatCount).find((seats) => seats.includes(seatA));
  return !!row?.includes(seatB) && Math.abs(seatA - seatB) === 1;
}

/** Where the bond of a couple is drawn between two neighbours whose cells are `gap` apart. */
export function computeHorizontalCpLink(size: number, gap = SEAT_COL_GAP): CpLinkBox {
  const midpointX = size + SEAT_CELL_PAD_X + gap / 2;
  const centerY = 4 + size / 2;
  const width = Math.round(size * 2.7);
  const height = Math.round(width / 3.2);
  const left = Math.round(midpointX - width / 2);
  const top = Math.round(centerY - height / 2);
  return { width, height, left, top, midpointX, centerY };
}

/** The size at which `count` seats fit next to each other in a window of this width. */
export function computeSeatFitSize(width: number, count: number, max = 74): number {
  const n = Math.max(1, count);
  const space = width - SEAT_AREA_PAD_X - (SEAT_CELL_PAD_X * n + SEAT_COL_GAP * (n - 1));
  return Math.max(34, Math.min(max, Math.floor(space / n)));
}
