// Positions on the board, in cells of its 15 by 15 grid: [column, row] from the top left.
import type { ImageSource } from 'expo-image';
import { LUDO_FINISHED, LUDO_YARD, type LudoColor } from '@/shared/ludo-moves';

/** The size of the board's image and the positions of its parts, in pixels of the image. */
export const BOARD_ART = {
  width: 750,
  height: 900,
  /** The top left corner of the grid. */
  gridX: 33,
  gridY: 92,
  gridBottom: 780,
  cell: 688 / 15,
  /** The die's tray covers the image from here on. */
  trayTop: 835,
} as const;

export interface Place {
  x: number;
  y: number;
}

type Cell = readonly [column: number, row: number];

/** The corners of the track. It runs straight between them, and diagonally at the corners of the centre. */
const TURNS: Cell[] = [
  [6, 13],
  [6, 9],
  [5, 8],
  [0, 8],
  [0, 6],
  [5, 6],
  [6, 5],
  [6, 0],
  [8, 0],
  [8, 5],
  [9, 6],
  [14, 6],
  [14, 8],
  [9, 8],
  [8, 9],
  [8, 14],
  [6, 14],
];

function cellsThrough(turns: readonly Cell[]): Cell[] {
  const cells: Cell[] = [turns[0]!];
  for (const [column, row] of turns.slice(1)) {
    let [c, r] = cells.at(-1)!;
    while (c !== column || r !== row) {
      c += Math.sign(column - c);
      r += Math.sign(row - r);
      cells.push([c, r]);
    }
  }
  return cells;
}

/** The cells of the track by the number of the square, starting with red's first one. */
export const LUDO_TRACK_CELLS: readonly Cell[] = cellsThrough(TURNS);

const CENTRE: Cell = [7, 7];
const homeColumn = (from: Cell, [dx, dy]: Cell): Cell[] => [
  ...Array.from({ length: 5 }, (_, i): Cell => [from[0] + dx * i, from[1] + dy * i]),
  CENTRE,
];

export const LUDO_HOME_CELLS: Record<LudoColor, readonly Cell[]> = {
  red: homeColumn([7, 13], [0, -1]),
  green: homeColumn([1, 7], [1, 0]),
  yellow: homeColumn([7, 1], [0, 1]),
  blue: homeColumn([13, 7], [-1, 0]),
};

const LUDO_YARD_ORIGINS: Record<LudoColor, Cell> = {
  green: [0, 0],
  yellow: [9, 0],
  red: [0, 9],
  blue: [9, 9],
};
const LUDO_YARD_SLOTS: readonly Cell[] = [
  [1.6, 1.6],
  [3.4, 1.6],
  [1.6, 3.4],
  [3.4, 3.4],
];

export const LUDO_COLORS: Record<LudoColor, { primary: string; pawn: ImageSource; large: ImageSource }> = {
  red: {
    primary: '#E53935',
    pawn: require('@/assets/games/ludo/chess_3.png'),
    large: require('@/assets/games/ludo/sprites/icon/chess_r_l.png'),
  },
  green: {
    primary: '#43A047',
    pawn: require('@/assets/games/ludo/chess_2.png'),
    large: require('@/assets/games/ludo/sprites/icon/chess_g_l.png'),
  },
  yellow: {
    primary: '#FBC02D',
    pawn: require('@/assets/games/ludo/chess_4.png'),
    large: require('@/assets/games/ludo/sprites/icon/chess_y_l.png'),
  },
  blue: {
    primary: '#1E88E5',
    pawn: require('@/assets/games/ludo/chess.png'),
    large: require('@/assets/games/ludo/sprites/icon/chess_b_l.png'),
  },
};

/** Unknown colours from newer servers are drawn as red. */
export const knownColor = (color: string): LudoColor =>
  Object.hasOwn(LUDO_COLORS, color) ? (color as LudoColor) : 'red';

/** Position of the first square of a player's home column. 0 to 51 are the squares of the track. */
export const HOME_START = 100;

function cellOf(color: LudoColor, position: number, token: number): Cell {
  if (position === LUDO_YARD) {
    const [left, top] = LUDO_YARD_ORIGINS[color];
    const [dx, dy] = LUDO_YARD_SLOTS[token % 4]!;
    return [left + dx, top + dy];
  }
  if (position >= HOME_START && position <= HOME_START + 5)
    return LUDO_HOME_CELLS[color][position - HOME_START]!;
  return LUDO_TRACK_CELLS[position] ?? CENTRE;
}

export function getCoordinatesForToken(color: string, position: number, token: number): Place {
  const [x, y] = cellOf(knownColor(color), position, token);
  return { x, y };
}

/** Tokens on the same cell are drawn smaller and moved apart. */
export function stacking(stackIndex: number, stackSize: number): Place & { scale: number } {
  if (stackSize < 2) return { x: 0, y: 0, scale: 1 };
  if (stackSize === 2) {
    const away = stackIndex === 0 ? -0.16 : 0.16;
    return { x: away, y: away, scale: 0.72 };
  }
  return {
    x: stackIndex % 2 || stackIndex > 2 ? 0.18 : -0.18,
    y: stackIndex < 2 ? -0.18 : 0.18,
    scale: 0.62,
  };
}

interface Side {
  userId: string;
  color: string;
  tokens: readonly number[];
}

export interface Stack {
  /** The token's index among those on its cell. */
  place: number;
  /** How many tokens are on the cell. */
  count: number;
}

export const tokenKey = (userId: string, token: number): string => `${userId}:${token}`;

/** Groups the tokens that share a cell. In the yards and at the finish, each has its own place. */
export function stackTokens(players: readonly Side[]): Map<string, Stack> {
  const cells = new Map<string, string[]>();
  for (const { userId, color, tokens } of players)
    tokens.forEach((position, token) => {
      if (position < 0 || position === LUDO_FINISHED) return;
      const { x, y } = getCoordinatesForToken(color, position, token);
      const cell = `${x},${y}`;
      cells.set(cell, [...(cells.get(cell) ?? []), tokenKey(userId, token)]);
    });
  const stacks = new Map<string, Stack>();
  for (const keys of cells.values())
    keys.forEach((key, place) => {
      stacks.set(key, { place, count: keys.length });
    });
  return stacks;
}
