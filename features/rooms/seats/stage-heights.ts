// How seats and chat divide the height of a room, and how seats are arranged while a video is playing.
import {
  COMFORTABLE_SIZE,
  computeSeatLayout,
  getSeatRowSizes,
  SEAT_AREA_PAD_X,
  SEAT_AREA_RESERVED_H,
  SEAT_CELL_EXTRA_H,
  SEAT_ROW_GAP_TIGHT,
  scaled,
} from './seat-geometry';

export const CHAT_PREFERRED_H = 255;
export const CHAT_MAX_H = 420;
export const WATCH_ROW_GAP = 4;
export const WATCH_SEAT_PAD_X = 14;
export const WATCH_SEAT_GAP = 10;
export const WATCH_SIDE_MARGIN = 12;
export const WATCH_MIN_SIZE = 30;
export const WATCH_MAX_SIZE = 38;
/** Height that is left free besides the seats while a video is playing. */
export const CINEMA_CHROME_H = 25;

export interface WatchSeatGrid {
  /** Number of seats in the first row, which has the most. */
  perRow: number;
  size: number;
  rowCount: number;
  rowSizes: number[];
}

export interface SeatNeeds {
  preferred: number;
  min: number;
}

export interface ChatHeightInput {
  /** The height that seats and chat share. */
  bodyHeight: number;
  /** Without the super seat. */
  seatCount: number;
  seatAreaWidth: number;
  watchActive: boolean;
  screenWidth: number;
  scale?: number;
  /** Height that the seat area needs besides the seats. */
  reservedHeight?: number;
}

/** Arranges small seats in rows of nearly equal length. A height of 0 means unknown. */
export function computeWatchSeatGrid(count: number, width: number, scale = 1, height = 0): WatchSeatGrid {
  const px = (length: number) => scaled(length, scale);
  const gap = px(WATCH_SEAT_GAP);
  const padX = px(WATCH_SEAT_PAD_X);
  const minSize = px(WATCH_MIN_SIZE);
  const maxSize = px(WATCH_MAX_SIZE);

  const seats = Math.max(1, count);
  const inner = Math.max(0, width - 2 * px(WATCH_SIDE_MARGIN));
  const fitting = Math.max(1, Math.floor((inner + gap) / (minSize + padX + gap)));
  const rowCount = Math.ceil(seats / fitting);
  const rowSizes = Array.from(
    { length: rowCount },
    (_, row) => Math.floor(seats / rowCount) + (row < seats % rowCount ? 1 : 0),
  );
  const perRow = rowSizes[0]!;
  const byWidth = Math.floor((inner - gap * (perRow - 1)) / perRow) - padX;
  const byHeight =
    height > 0
      ? Math.floor((height - (rowCount - 1) * px(WATCH_ROW_GAP)) / rowCount) - px(SEAT_CELL_EXTRA_H)
      : maxSize;
  return { perRow, size: Math.max(minSize - 4, Math.min(maxSize, byWidth, byHeight)), rowCount, rowSizes };
}

/** The preferred and the minimum height of the seats. */
export function computeSeatNeeds(input: Omit<ChatHeightInput, 'bodyHeight'>): SeatNeeds {
  const { seatCount, seatAreaWidth, watchActive, screenWidth, scale = 1 } = input;
  const px = (length: number) => scaled(length, scale);
  const reserved = input.reservedHeight ?? Math.max(px(SEAT_AREA_RESERVED_H), 54);
  const heightOf = (rows: number, size: number, gap: number) =>
    rows * (size + px(SEAT_CELL_EXTRA_H)) + (rows - 1) * gap + reserved;

  if (watchActive && seatCount > 1) {
    const { rowCount, size } = computeWatchSeatGrid(seatCount, screenWidth, scale);
    const rowsOf = (disc: number) => heightOf(rowCount, disc, px(WATCH_ROW_GAP)) + px(CINEMA_CHROME_H);
    return { preferred: rowsOf(size), min: rowsOf(Math.max(px(WATCH_MIN_SIZE) - 4, 24)) };
  }
  const rows = getSeatRowSizes(Math.max(1, seatCount)).length;
  const { size, rowGap } = computeSeatLayout(seatCount, seatAreaWidth - px(SEAT_AREA_PAD_X), 0, scale);
  return {
    preferred: heightOf(rows, size, rowGap),
    min: heightOf(rows, Math.min(size, px(COMFORTABLE_SIZE)), px(SEAT_ROW_GAP_TIGHT)),
  };
}

/** The chat gets what the seats leave. In a low window, the seats shrink first. */
export function computeChatHeight({ bodyHeight, ...needs }: ChatHeightInput): number {
  const preferredChat = scaled(CHAT_PREFERRED_H, needs.scale);
  if (!(bodyHeight > 0)) return preferredChat;
  const { preferred, min } = computeSeatNeeds(needs);
  const spare = bodyHeight - preferred;
  if (spare >= preferredChat) return Math.round(Math.min(scaled(CHAT_MAX_H, needs.scale), spare));
  return Math.round(Math.max(0, Math.min(preferredChat, bodyHeight - min)));
}
