// The rules of a shot that only apply to Carrom.

import { CARROM_MAX_POWER, STRIKER_MAX_X, STRIKER_MIN_X } from '@/shared/carrom/board';
import { type CarromStroke, startCarromShotLocally } from '@/shared/carrom/simulation';
import type { CarromPiece, CarromState, ShotRuling, TablePlayer } from '@/shared/wire/table-games';
import { hues } from '@/ui/theme';
import { type Callout, namedRulings } from './callout';

/**
 * Lower limit on the scale of `CARROM_MAX_POWER`: a pull of 0 still gives 0.03.
 */
const MIN_POWER = 0.03;

/**
 * Only starts the simulation; whoever receives it has to advance it. A state without pieces counts
 * as an empty board.
 */
export const simulateCarrom = ({ pieces }: CarromState, stroke: CarromStroke) =>
  startCarromShotLocally(pieces ?? [], stroke);

/** `pull` runs from 0 to 1. */
export const carromStroke = (angle: number, pull: number, strikerX: number): CarromStroke => ({
  angle,
  power: Math.max(MIN_POWER, Math.min(1, pull) * CARROM_MAX_POWER),
  strikerX: Math.min(STRIKER_MAX_X, Math.max(STRIKER_MIN_X, strikerX)),
});

/** Ids of the pieces that were returned to the board after a shot. */
export function returnedPieces(
  before: readonly CarromPiece[],
  after: readonly CarromPiece[],
  rulings: readonly ShotRuling[],
): Set<string> {
  // A piece has come back if it was pocketed before and is not now. One that is missing from
  // `before` is not found this way.
  const wereDown = new Set(before.filter(({ isPocketed }) => isPocketed).map(({ id }) => id));
  const back = after.filter(({ id, isPocketed }) => !isPocketed && wereDown.has(id)).map(({ id }) => id);
  // A piece that fell and returned within the same shot is on the board in both lists, so only a
  // ruling can tell of it. Rulings without a piece id add nothing.
  const named = rulings
    .filter(({ type }) => type === 'coin_returned' || type === 'queen_returned')
    .flatMap(({ pieceId }) => (pieceId && pieceId !== 'striker' ? [pieceId] : []));
  // The Set merges pieces that were found both ways.
  return new Set([...back, ...named]);
}

/**
 * Keyed by the reason of a "coin_returned" ruling; other reasons get the general text.
 */
const COIN_RETURNS: Record<string, string> = {
  due: 'DUE PAID · COIN RETURNS',
  endgame: 'QUEEN FIRST · COIN RETURNS',
};

/**
 * Null means that the ruling is not announced, which is also how a type unknown here ends. A
 * missing reason becomes an empty string and gets the same text as an unlisted one.
 */
function wordsOf({ type, reason = '' }: ShotRuling): Callout | null {
  switch (type) {
    case 'queen_pocketed':
      return { text: 'QUEEN!', color: '#fb7185' };
    case 'queen_covered':
      return { text: 'QUEEN COVERED +3', color: hues.yellow[400] };
    case 'queen_returned':
      return {
        text: reason === 'foul' ? 'FOUL · QUEEN RETURNS' : 'NOT COVERED · QUEEN RETURNS',
        color: hues.red[400],
      };
    case 'foul':
      return { text: 'FOUL', color: hues.red[500] };
    case 'coin_returned':
      return { text: COIN_RETURNS[reason] ?? 'COIN RETURNS', color: hues.red[300] };
    case 'due_owed':
      return { text: 'DUE OWED', color: hues.red[300] };
    default:
      return null;
  }
}

export const carromCallouts = (
  rulings: readonly ShotRuling[],
  players: readonly TablePlayer[],
  userId: string | null,
): Callout[] =>
  namedRulings(rulings, players, userId).flatMap((ruling) => {
    const words = wordsOf(ruling);
    return words ? [{ ...words, text: ruling.prefix + words.text }] : [];
  });

/** Chooses one sound for all rulings of a shot. "reborn" is for returned pieces. The queen takes precedence. */
export function carromRulingSound(rulings: readonly ShotRuling[]): 'covered' | 'reborn' | null {
  // If there are several rulings about the queen, the last one decides. "queen_pocketed" does not
  // count, so that ruling alone gives no sound.
  const ofQueen = rulings.filter(({ type }) => type === 'queen_covered' || type === 'queen_returned').at(-1);
  if (ofQueen) return ofQueen.type === 'queen_covered' ? 'covered' : 'reborn';
  return rulings.some(({ type }) => type === 'coin_returned') ? 'reborn' : null;
}
