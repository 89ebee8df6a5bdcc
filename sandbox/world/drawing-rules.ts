// The rules of Guess My Drawing, as pure functions: a game and a move give the next state.
import { prizesOf } from '@/shared/table-payouts';
import type { CanvasAction, DrawTurn, FillTap, StrokePiece } from '@/shared/wire/drawing';
import { refuse } from '../http/refusal';
import { judgeGuess } from './guesses';
import { seededRandom } from './random';
import { DRAW_WORDS, SKETCHES } from './sketches';

const CHOICE_MS = 10_000;
export const DRAW_MS = 60_000;
const TURN_END_MS = 5_000;
const CHOICES = 3;
const MAX_ACTIONS = 4_000;
/** About how many drawings a match has. */
const USUAL_TURNS = 9;
/** Points for the first right guess, the second, and so on. They are reduced as time passes. */
const POINTS = [100, 80, 65, 50, 40, 30, 20];
const ARTIST_POINTS = 25;

export interface DrawGame {
  /** Determines everything random: the words to choose from, and the letters that hints reveal. */
  seed: string;
  /** How many phases have begun. Each change of `status` begins one. */
  phase: number;
  status: 'word_choice' | 'drawing' | 'turn_end' | 'finished';
  /** The players still in the game, in the order of their seats. */
  order: string[];
  totalRounds: number;
  round: number;
  turnNumber: number;
  artist: string;
  choices: string[];
  usedWords: string[];
  word: string | null;
  /** Places of the letters that hints have revealed. */
  revealed: number[];
  startedAt: number;
  deadlineAt: number;
  scores: Record<string, number>;
  turnScores: Record<string, number>;
  /** In the order of their right guesses. */
  guessed: string[];
  canvas: CanvasAction[];
  canvasSeq: number;
  /** Players whose drawings come from stored sketches. */
  sketchers: string[];
}

export type DrawMove =
  | { type: 'choose'; index: number }
  | { type: 'guess'; text: string }
  | { type: 'stroke'; piece: StrokePiece }
  | { type: 'fill'; tap: FillTap }
  | { type: 'undo' }
  | { type: 'clear' }
  | { type: 'skip' }
  | { type: 'quit' };

const wordsWithSketch = Object.keys(SKETCHES);

function beginTurn(game: DrawGame, artist: string, now: number): DrawGame {
  const turnNumber = game.turnNumber + 1;
  const bank = game.sketchers.includes(artist) ? wordsWithSketch : DRAW_WORDS;
  const fresh = bank.filter((word) => !game.usedWords.includes(word));
  const choices = seededRandom(`${game.seed}:${turnNumber}`)
    .shuffled(fresh.length < CHOICES ? bank : fresh)
    .slice(0, CHOICES);
  return {
    ...game,
    phase: game.phase + 1,
    status: 'word_choice',
    turnNumber,
    artist,
    choices,
    word: null,
    revealed: [],
    startedAt: now,
    deadlineAt: now + CHOICE_MS,
    turnScores: {},
    guessed: [],
    canvas: [],
    canvasSeq: 0,
  };
}

export function beginDrawing(order: string[], sketchers: string[], seed: string, now: number): DrawGame {
  const blank: DrawGame = {
    seed,
    phase: 0,
    status: 'word_choice',
    order,
    totalRounds: Math.max(1, Math.min(3, Math.round(USUAL_TURNS / order.length))),
    round: 1,
    turnNumber: 0,
    artist: order[0]!,
    choices: [],
    usedWords: [],
    word: null,
    revealed: [],
    startedAt: now,
    deadlineAt: now,
    scores: {},
    turnScores: {},
    guessed: [],
    canvas: [],
    canvasSeq: 0,
    sketchers,
  };
  return beginTurn(blank, order[0]!, now);
}

function chooseWord(game: DrawGame, index: number, now: number): DrawGame {
  const word = game.choices[index];
  if (!word) throw refuse(400, 'INVALID_INPUT', 'Choose one of the three words.');
  return {
    ...game,
    phase: game.phase + 1,
    status: 'drawing',
    word,
    usedWords: [...game.usedWords, word],
    startedAt: now,
    deadlineAt: now + DRAW_MS,
  };
}

const endTurn = (game: DrawGame, now: number): DrawGame => ({
  ...game,
  phase: game.phase + 1,
  status: 'turn_end',
  startedAt: now,
  deadlineAt: now + TURN_END_MS,
});

const finish = (game: DrawGame): DrawGame => ({
  ...game,
  phase: game.phase + 1,
  status: 'finished',
  deadlineAt: 0,
});

/** The turn goes to the player in the next seat, even if the previous artist has left the game. */
function nextTurn(game: DrawGame, now: number, seats: string[]): DrawGame {
  const place = seats.indexOf(game.artist);
  const next = seats.slice(place + 1).find((userId) => game.order.includes(userId));
  if (next) return beginTurn(game, next, now);
  if (game.round === game.totalRounds) return finish(game);
  return beginTurn({ ...game, round: game.round + 1 }, game.order[0]!, now);
}

const add = (points: Record<string, number>, userId: string, more: number) => ({
  ...points,
  [userId]: (points[userId] ?? 0) + more,
});

const haveAllGuessed = ({ order, artist, guessed }: DrawGame): boolean =>
  order.every((userId) => userId === artist || guessed.includes(userId));

function guess(game: DrawGame, userId: string, text: string, now: number): DrawGame {
  if (game.status !== 'drawing') throw refuse(409, 'INVALID_STATE', 'There is nothing to guess right now.');
  // Players who know the word could give it away.
  if (game.artist === userId || game.guessed.includes(userId))
    throw refuse(409, 'INVALID_STATE', 'You know the word already.');
  if (judgeGuess(text, game.word!) !== 'correct') return game;
  const base = POINTS[game.guessed.length] ?? POINTS.at(-1)!;
  const earned = Math.round(base * (0.5 + (0.5 * Math.max(0, game.deadlineAt - now)) / DRAW_MS));
  const next: DrawGame = {
    ...game,
    guessed: [...game.guessed, userId],
    scores: add(add(game.scores, userId, earned), game.artist, ARTIST_POINTS),
    turnScores: add(add(game.turnScores, userId, earned), game.artist, ARTIST_POINTS),
  };
  return haveAllGuessed(next) ? endTurn(next, now) : next;
}

/** The id of a whole stroke. Its pieces have ids such as "stroke:0" and "stroke:1", and are undone together. */
const strokeOf = ({ id }: { id: string }) => id.split(':')[0];

function paint(
  game: DrawGame,
  move: Extract<DrawMove, { type: 'stroke' | 'fill' | 'undo' | 'clear' }>,
): DrawGame {
  const seq = game.canvasSeq + 1;
  const last = game.canvas.at(-1);
  if (move.type === 'undo' || move.type === 'clear') {
    if (!last) return game;
    const canvas =
      move.type === 'clear' ? [] : game.canvas.filter((action) => strokeOf(action) !== strokeOf(last));
    return { ...game, canvas, canvasSeq: seq };
  }
  const mark = move.type === 'stroke' ? move.piece : move.tap;
  // A repeated request whose first response was lost.
  if (game.canvas.some(({ id }) => id === mark.id)) return game;
  if (game.canvas.length >= MAX_ACTIONS) throw refuse(409, 'CANVAS_FULL', 'The canvas is full.');
  const action: CanvasAction =
    move.type === 'stroke' ? { ...move.piece, type: 'stroke', seq } : { ...move.tap, type: 'fill', seq };
  return { ...game, canvas: [...game.canvas, action], canvasSeq: seq };
}

function quit(game: DrawGame, userId: string, now: number): DrawGame {
  const order = game.order.filter((id) => id !== userId);
  const next = { ...game, order };
  if (order.length < 2) return finish(next);
  const isOver = game.artist === userId || (game.status === 'drawing' && haveAllGuessed(next));
  return isOver && game.status !== 'turn_end' ? endTurn(next, now) : next;
}

export function stepDrawing(game: DrawGame, userId: string, move: DrawMove, now: number): DrawGame {
  if (game.status === 'finished') throw refuse(409, 'INVALID_STATE', 'This game is over.');
  if (move.type === 'quit') return quit(game, userId, now);
  if (move.type === 'guess') return guess(game, userId, move.text, now);
  // `skipTurn` has checked that the user may end this turn.
  if (move.type === 'skip') return game.status === 'turn_end' ? game : endTurn(game, now);
  if (game.artist !== userId) throw refuse(403, 'NOT_YOUR_TURN', 'It is not your turn to draw.');
  if (move.type === 'choose') {
    if (game.status !== 'word_choice') throw refuse(409, 'INVALID_STATE', 'The word is chosen already.');
    return chooseWord(game, move.index, now);
  }
  if (game.status !== 'drawing') throw refuse(409, 'INVALID_STATE', 'You cannot draw right now.');
  return paint(game, move);
}

/** Moves on when the time of a phase is up. `seats` lists all who began the match, in order. */
export function expireDrawing(game: DrawGame, now: number, seats: string[]): DrawGame {
  if (game.status === 'word_choice') return chooseWord(game, 0, now);
  return game.status === 'drawing' ? endTurn(game, now) : nextTurn(game, now, seats);
}

const letters = (word: string): number[] =>
  [...word].flatMap((letter, index) => (letter === ' ' ? [] : [index]));

/** Reveals another letter, until half of them are known. */
export function hintDrawing(game: DrawGame): DrawGame {
  const all = letters(game.word ?? '');
  const hidden = all.filter((index) => !game.revealed.includes(index));
  if (game.status !== 'drawing' || (game.revealed.length + 1) * 2 > all.length) return game;
  const index = seededRandom(`${game.seed}:${game.phase}:${hidden.length}`).pick(hidden);
  return { ...game, revealed: [...game.revealed, index] };
}

export const blanksOf = ({ word, revealed }: Pick<DrawGame, 'word' | 'revealed'>): string =>
  [...(word ?? '')]
    .map((letter, index) => (letter === ' ' ? ' ' : revealed.includes(index) ? letter.toUpperCase() : '_'))
    .join(' ');

/** The turn as one player may see it. Only the artist sees the word before the turn ends. */
export function drawTurnFor(game: DrawGame, userId: string | null): DrawTurn {
  const { status, word, artist } = game;
  const isKnown = status === 'turn_end' || status === 'finished' || artist === userId;
  return {
    roundNumber: game.round,
    turnNumber: game.turnNumber,
    artistUserId: artist,
    ...(word && isKnown && { word }),
    ...(status === 'word_choice' &&
      artist === userId && { wordChoices: game.choices.map((choice) => ({ word: choice })) }),
    ...(word && {
      blanks: blanksOf(game),
      wordLength: letters(word).length,
      revealedIndices: game.revealed,
    }),
    startedAtMs: game.startedAt,
    deadlineAtMs: game.deadlineAt,
  };
}

/**
 * How the pot is shared. The first two win, or only the first of two players. Equal scores share equally. Somebody
 * whom all others have left gets everything.
 */
export function drawRewards({ order, scores }: DrawGame, pot: number, seats: number): Record<string, number> {
  const prizes = prizesOf(pot, seats);
  const score = (userId: string) => scores[userId] ?? 0;
  return Object.fromEntries(
    order.flatMap((userId) => {
      const better = order.filter((other) => score(other) > score(userId)).length;
      const equals = order.filter((other) => score(other) === score(userId)).length;
      const places = order.length === 1 ? prizes : prizes.slice(better, better + equals);
      const coins = places.reduce((sum, prize) => sum + prize, 0) / equals;
      return places.length > 0 ? [[userId, Math.floor(coins)]] : [];
    }),
  );
}
