// The rules of Ludo, as pure functions: rolls, moves and the winner. The caller brings time, dice and chance.
import {
  LUDO_FINISHED,
  LUDO_OUT,
  LUDO_SAFE_SQUARES,
  LUDO_START_SQUARES,
  LUDO_YARD,
  type LudoColor,
  ludoNextPosition,
} from '@/shared/ludo-moves';
import type { LudoMatch, LudoOptions } from '@/shared/wire/table-games';
import { refuse } from '../http/refusal';
import type { Random } from './random';
import type { Strength } from './table-matches';

const SHIELD_TURNS = 3;
const TRACK = 52;

type BoardItem = NonNullable<LudoMatch['boardItems']>[number];

export interface LudoSide {
  userId: string;
  color: LudoColor;
  tokens: number[];
  /** In the quick game, tokens can only go home after this player has captured one. */
  hasCrashedOpponent: boolean;
  shieldTurns: number;
  /** The next roll will be a six. */
  hasSix: boolean;
  hasQuit: boolean;
}

export interface LudoGame {
  mode: 'classic' | 'quick';
  sides: LudoSide[];
  /** The match ends when this many players have finished. */
  places: number;
  /** The player to move, as an index into `sides`. */
  turn: number;
  /** "pass" follows a roll that allows no move. */
  phase: 'roll' | 'move' | 'pass';
  dice: number | null;
  /** Tokens that can move with this roll. */
  eligible: number[];
  items: BoardItem[];
  lastItem?: LudoMatch['lastItemEvent'];
  /** Players who have finished, in order. */
  home: string[];
  isOver: boolean;
  seq: number;
  turnStartedAt: number;
  changedAt: number;
}

const COLORS: LudoColor[] = ['red', 'green', 'blue', 'yellow'];
/** Two players sit opposite each other. */
export const ludoColorOf = (seat: number, seats: number): LudoColor =>
  seats === 2 && seat === 1 ? 'yellow' : COLORS[seat]!;

const ITEMS: Record<NonNullable<LudoOptions['itemMode']>, string[]> = {
  both: ['rocket', 'shield', 'turn', 'six'],
  power: ['turn', 'six'],
  magic: ['rocket', 'shield'],
  none: [],
};

/** True for squares on which tokens can be captured. */
const isOpenSquare = (square: number) => square >= 0 && square < TRACK && !LUDO_SAFE_SQUARES.has(square);

/** An open square without an item. */
function freeSquare(items: readonly BoardItem[], random: Random): number {
  const squares = Array.from({ length: TRACK }, (_, square) => square).filter(
    (square) => isOpenSquare(square) && items.every(({ pos }) => pos !== square),
  );
  return random.pick(squares);
}

const byStart = (a: { color: LudoColor }, b: { color: LudoColor }) =>
  LUDO_START_SQUARES[a.color] - LUDO_START_SQUARES[b.color];

interface LudoDeal {
  players: string[];
  /**
   * The number of seats at the table. It can be higher than that of players, who keep
   * the colour of their seat.
   */
  seats?: number;
  mode: LudoGame['mode'];
  itemMode: keyof typeof ITEMS;
  places: number;
}

export function dealLudo(
  { players, seats = players.length, mode, itemMode, places }: LudoDeal,
  random: Random,
  now: number,
): LudoGame {
  const colored = players.map((userId, seat) => ({ userId, color: ludoColorOf(seat, seats) }));
  const items: BoardItem[] = [];
  for (const type of ITEMS[itemMode]) items.push({ type, pos: freeSquare(items, random) });
  return {
    mode,
    // In the order in which the turn goes round the board.
    sides: colored.sort(byStart).map(({ userId, color }) => ({
      userId,
      color,
      tokens: Array(4).fill(mode === 'quick' ? LUDO_START_SQUARES[color] : LUDO_YARD),
      hasCrashedOpponent: false,
      shieldTurns: 0,
      hasSix: false,
      hasQuit: false,
    })),
    places,
    turn: 0,
    phase: 'roll',
    dice: null,
    eligible: [],
    items,
    home: [],
    isOver: false,
    seq: 1,
    turnStartedAt: now,
    changedAt: now,
  };
}

export const playerToMove = ({ sides, turn }: LudoGame): string => sides[turn]!.userId;

const changed = (game: LudoGame, change: Partial<LudoGame>, now: number): LudoGame => ({
  ...game,
  ...change,
  seq: game.seq + 1,
  changedAt: now,
});

const isPlaying = ({ home }: LudoGame, { userId, hasQuit }: LudoSide) => !hasQuit && !home.includes(userId);

function targetOf({ mode }: LudoGame, side: LudoSide, token: number, dice: number): number | null {
  const from = side.tokens[token]!;
  if (from === LUDO_YARD && dice !== 6) return null;
  return ludoNextPosition(side.color, from, dice, mode, side.hasCrashedOpponent);
}

function requireTurn(game: LudoGame, userId: string, phase: LudoGame['phase']): void {
  if (game.isOver || game.phase !== phase || playerToMove(game) !== userId)
    throw refuse(409, 'NOT_YOUR_TURN', 'It is not your turn.');
}

export function rollLudo(game: LudoGame, userId: string, rolled: number, now: number): LudoGame {
  requireTurn(game, userId, 'roll');
  const side = game.sides[game.turn]!;
  const dice = side.hasSix ? 6 : rolled;
  const eligible = side.tokens.flatMap((_, i) => (targetOf(game, side, i, dice) === null ? [] : [i]));
  const sides = game.sides.with(game.turn, { ...side, hasSix: false });
  const phase = eligible.length > 0 ? 'move' : 'pass';
  return changed(game, { sides, dice, eligible, phase, turnStartedAt: now }, now);
}

/** Passes the turn to the next player who is still in the game. */
export function passLudo(game: LudoGame, now: number): LudoGame {
  const count = game.sides.length;
  const next = game.sides
    .map((_, i) => (game.turn + 1 + i) % count)
    .find((turn) => isPlaying(game, game.sides[turn]!))!;
  const side = game.sides[next]!;
  const sides = game.sides.with(next, { ...side, shieldTurns: Math.max(0, side.shieldTurns - 1) });
  return changed(game, { sides, turn: next, phase: 'roll', eligible: [], turnStartedAt: now }, now);
}

interface Hit {
  sides: LudoSide[];
  count: number;
}

/** Sends all tokens on a square back to the yard, except the player's own and shielded ones. */
function strike(sides: LudoSide[], turn: number, square: number): Hit {
  let count = 0;
  const after = sides.map((side, i) => {
    if (i === turn || side.shieldTurns > 0 || !side.tokens.includes(square)) return side;
    count += 1;
    return { ...side, tokens: side.tokens.map((position) => (position === square ? LUDO_YARD : position)) };
  });
  return { sides: after, count };
}

/** The nearest token of an opponent ahead of a square. Those on safe squares are skipped. */
function nearestPrey(sides: LudoSide[], turn: number, from: number) {
  for (let far = 1; far < TRACK; far++) {
    const square = (from + far) % TRACK;
    if (!isOpenSquare(square)) continue;
    const side = sides.find((one, i) => i !== turn && one.tokens.includes(square));
    if (side) return { square, side, token: side.tokens.indexOf(square) };
  }
  return undefined;
}

/** Uses the item on a square, if there is one, and puts it down on another square. */
function pickUp(game: LudoGame, square: number, random: Random, now: number) {
  const item = game.items.find(({ pos }) => pos === square);
  if (!item) return { game, rollsAgain: false };
  const left = game.items.filter((one) => one !== item);
  const items = [...left, { ...item, pos: freeSquare(left, random) }];
  let { sides } = game;
  const own = sides[game.turn]!;
  let lastItem: LudoGame['lastItem'] = { at: now, type: item.type, pos: square };
  if (item.type === 'shield') sides = sides.with(game.turn, { ...own, shieldTurns: SHIELD_TURNS });
  if (item.type === 'six') sides = sides.with(game.turn, { ...own, hasSix: true });
  const prey = item.type === 'rocket' ? nearestPrey(sides, game.turn, square) : undefined;
  if (prey) {
    const blocked = prey.side.shieldTurns > 0;
    const { userId: targetUserId } = prey.side;
    lastItem = { ...lastItem, targetPos: prey.square, blocked, targetUserId, targetTokenIndex: prey.token };
    if (!blocked) {
      sides = strike(sides, game.turn, prey.square).sides;
      sides = sides.with(game.turn, { ...own, hasCrashedOpponent: true });
    }
  }
  return { game: { ...game, items, sides, lastItem }, rollsAgain: ['turn', 'six'].includes(item.type) };
}

function ended(game: LudoGame): boolean {
  const playing = game.sides.filter((side) => isPlaying(game, side)).length;
  return playing <= 1 || game.home.length >= game.places;
}

export function moveLudo(
  game: LudoGame,
  userId: string,
  token: number,
  random: Random,
  now: number,
): LudoGame {
  requireTurn(game, userId, 'move');
  if (!game.eligible.includes(token)) throw refuse(400, 'INVALID_MOVE', 'This token cannot move.');
  const own = game.sides[game.turn]!;
  const target = targetOf(game, own, token, game.dice!)!;
  const moved = game.sides.with(game.turn, { ...own, tokens: own.tokens.with(token, target) });
  const hit = isOpenSquare(target) ? strike(moved, game.turn, target) : { sides: moved, count: 0 };
  const mover = hit.sides[game.turn]!;
  const sides = hit.count ? hit.sides.with(game.turn, { ...mover, hasCrashedOpponent: true }) : hit.sides;
  const { game: after, rollsAgain } = pickUp({ ...game, sides }, target, random, now);

  const { tokens } = after.sides[game.turn]!;
  const isHome =
    game.mode === 'quick' ? tokens.includes(LUDO_FINISHED) : tokens.every((at) => at === LUDO_FINISHED);
  const home = isHome ? [...game.home, userId] : game.home;
  const next = { ...after, home, eligible: [] };
  if (ended(next)) return changed(next, { isOver: true }, now);
  const goesOn = !isHome && (game.dice === 6 || hit.count > 0 || rollsAgain);
  return goesOn ? changed(next, { phase: 'roll', turnStartedAt: now }, now) : passLudo(next, now);
}

/** Removes the tokens of a player who gives up. */
export function quitLudo(game: LudoGame, userId: string, now: number): LudoGame {
  const isTheirTurn = playerToMove(game) === userId;
  const sides = game.sides.map((side) =>
    side.userId === userId ? { ...side, hasQuit: true, tokens: side.tokens.map(() => LUDO_OUT) } : side,
  );
  const left = changed(game, { sides }, now);
  if (ended(left)) return { ...left, isOver: true };
  return isTheirTurn ? passLudo(left, now) : left;
}

/** A token's progress: its squares from the start, 100 and more in the home column, 0 in the yard. */
const progressOf = (color: LudoColor, position: number): number =>
  position >= 0 && position < TRACK
    ? 1 + ((position - LUDO_START_SQUARES[color] + TRACK) % TRACK)
    : Math.max(0, position);

/** Players in their final order: those who finished, then the others by progress, then those who gave up. */
export function ludoRanking({ sides, home }: LudoGame): string[] {
  const totalProgress = ({ color, tokens }: LudoSide) =>
    tokens.reduce((sum, position) => sum + progressOf(color, position), 0);
  const others = sides.filter(({ userId }) => !home.includes(userId));
  others.sort((a, b) => Number(a.hasQuit) - Number(b.hasQuit) || totalProgress(b) - totalProgress(a));
  return [...home, ...others.map(({ userId }) => userId)];
}

const REACH = 6;

/** How many tokens of opponents could hit this square with one roll. */
function threatsTo({ sides, turn }: LudoGame, square: number): number {
  if (!isOpenSquare(square) || sides[turn]!.shieldTurns > 0) return 0;
  const canStrike = (position: number) =>
    position >= 0 && position < TRACK && (square - position + TRACK) % TRACK <= REACH;
  return sides.flatMap((side, i) => (i === turn ? [] : side.tokens.filter(canStrike))).length;
}

/**
 * Chooses a robot's token. An easy robot takes the first that can move. Others prefer to capture, then to finish, to
 * leave the yard, to pick up an item, or to reach a safe square. Hard ones also avoid squares where they can be hit.
 */
export function robotLudoToken(game: LudoGame, strength: Strength = 'normal'): number {
  const side = game.sides[game.turn]!;
  if (strength === 'easy') return game.eligible[0]!;
  const worth = (token: number): number => {
    const from = side.tokens[token]!;
    const target = targetOf(game, side, token, game.dice!)!;
    const safer = strength === 'hard' ? threatsTo(game, from) - threatsTo(game, target) : 0;
    if (isOpenSquare(target) && strike(game.sides, game.turn, target).count) return 5 + safer;
    if (target === LUDO_FINISHED) return 4 + safer;
    if (from === LUDO_YARD) return 3 + safer;
    if (game.items.some(({ pos }) => pos === target)) return 2 + safer;
    return (isOpenSquare(target) ? 0 : 1) + safer;
  };
  return game.eligible.toSorted((a, b) => worth(b) - worth(a))[0]!;
}
