// How a room's seats are arranged in rows, and for which team each of them plays in a battle.

/** The owner's seat, the first one of every room. */
export const OWNER_SEAT_INDEX = 0;

const ROWS: Record<number, number[]> = {
  1: [1],
  2: [2],
  3: [1, 2],
  4: [2, 2],
  5: [1, 4],
  8: [4, 4],
  9: [1, 4, 4],
  10: [5, 5],
  12: [4, 4, 4],
  13: [1, 4, 4, 4],
  15: [5, 5, 5],
  16: [1, 5, 5, 5],
  20: [5, 5, 5, 5],
};

export interface TeamSplit {
  blue: number[];
  pink: number[];
  /** 0 when the owner's seat plays for neither team. */
  ignored: number | null;
  /** Other seats that play for neither team. */
  excluded: number[];
}

/** How many seats each row has, the top one first. */
export function getSeatRowSizes(count: number): number[] {
  const seats = Math.max(1, Math.floor(count));
  const known = ROWS[seats];
  if (known) return known;
  const perRow = seats >= 10 ? 5 : 4;
  const rows: number[] = [];
  for (let left = seats; left > 0; left -= perRow) rows.push(Math.min(perRow, left));
  return rows;
}

/** The indices of each row's seats. */
export function seatRows(seatCount: number): number[][] {
  let next = 0;
  return getSeatRowSizes(seatCount).map((length) => Array.from({ length }, () => next++));
}

// The middle seat of each row of five is left out, so that both teams have six seats.
const SIXTEEN: TeamSplit = {
  blue: [1, 2, 6, 7, 11, 12],
  pink: [4, 5, 9, 10, 14, 15],
  ignored: 0,
  excluded: [3, 8, 13],
};

const splits = new Map<number, TeamSplit>([[16, SIXTEEN]]);

/** Left half against right half. The same count gives the same object, so that comparing it is cheap. */
export function computeTeamSplit(seatCount: number): TeamSplit | null {
  if (!(seatCount >= 2)) return null;
  const held = splits.get(seatCount);
  if (held) return held;

  const ignored = seatCount % 2 === 1 ? OWNER_SEAT_INDEX : null;
  const blue: number[] = [];
  const pink: number[] = [];
  const middles: number[] = [];
  for (const row of seatRows(seatCount)) {
    const seats = row.filter((index) => index !== ignored);
    const half = Math.floor(seats.length / 2);
    blue.push(...seats.slice(0, half));
    pink.push(...seats.slice(seats.length - half));
    if (seats.length % 2 === 1) middles.push(seats[half]!);
  }
  for (const [i, seat] of middles.entries()) (i % 2 === 0 ? blue : pink).push(seat);
  const ascending = (a: number, b: number) => a - b;
  const split = { blue: blue.sort(ascending), pink: pink.sort(ascending), ignored, excluded: [] };
  splits.set(seatCount, split);
  return split;
}

export type Team = 'blue' | 'pink';

/** Null if the seat plays for neither team, or if there is no seat. */
export function teamOfSeat(seatCount: number, seatIndex: number | null): Team | null {
  const split = computeTeamSplit(seatCount);
  if (!split || seatIndex === null) return null;
  if (split.blue.includes(seatIndex)) return 'blue';
  return split.pink.includes(seatIndex) ? 'pink' : null;
}
