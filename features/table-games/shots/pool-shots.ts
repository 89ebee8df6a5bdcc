// The rules of a shot that only apply to Pool.

import { type PoolStroke, startPoolShotLocally } from '@/shared/pool/simulation';
import { isInPocket, isValidPlacement, normalizeAngle, POOL_MAX_POWER } from '@/shared/pool/table';
import type { Point } from '@/shared/shots/record';
import type { PoolState, ShotRuling, TablePlayer } from '@/shared/wire/table-games';
import { hues } from '@/ui/theme';
import { type Callout, namedRulings } from './callout';

/**
 * Lower limit of the power, which a pull of 0 or less gets.
 */
const MIN_POWER = 0.02;

export interface PoolAim {
  /**
   * In radians, and it may be negative: `poolStroke` turns -1 into 2π - 1.
   */
  theta: number;
  /** From 0 to 1. */
  pull: number;
  /** Both values run from -1 to 1. */
  spin: Point;
  /**
   * Null until a pocket is called. It is compared with null and not tested for truth, so that
   * index 0 counts as a call.
   */
  calledPocket: number | null;
  /** Position of the cue ball while the user can place it. */
  handPos: Point | null;
  /** The user has placed the cue ball. */
  isPlaced: boolean;
}

export type PoolCalledStroke = PoolStroke & { calledPocketIndex?: number };

/**
 * Only starts the simulation; the caller has to advance it.
 */
export const simulatePool = ({ balls }: PoolState, stroke: PoolStroke) =>
  startPoolShotLocally(balls ?? [], stroke);

/** Excludes the edges of the pockets, too: there, the ball would fall in before the shot. */
export const canPlaceCueBall = (place: Point, { balls }: Pick<PoolState, 'balls'>): boolean =>
  isValidPlacement(place, balls) && !isInPocket(place);

export const CALL_FIRST = 'Tap a pocket to call it before shooting!';

/** Why the shot is not possible, or null. */
export function poolRefusal(state: PoolState, aim: PoolAim, isPro: boolean): string | null {
  // The placement comes before the pocket: a user who has done neither is first asked to place the
  // ball. Without ball in hand, both placement checks are skipped.
  if (state.ballInHand && !aim.isPlaced) return 'Tap on the table to place the cue ball first';
  if (state.ballInHand && aim.handPos && !canPlaceCueBall(aim.handPos, state))
    return 'Tap a free spot for the cue ball first';
  // Outside pro mode, a missing call does not hold up the shot.
  return isPro && aim.calledPocket === null ? CALL_FIRST : null;
}

/**
 * Does not judge the aim; that is the task of `poolRefusal`. Spreading false or null adds nothing,
 * so unused fields are left out instead of being 0 or undefined. A pull of 1.5 is cut to 1 and
 * gives `POOL_MAX_POWER`. `handPos` counts only with ball in hand, so a leftover position is not
 * passed on.
 */
export const poolStroke = (
  { ballInHand }: Pick<PoolState, 'ballInHand'>,
  { theta, pull, spin, calledPocket, handPos }: PoolAim,
): PoolCalledStroke => ({
  angle: normalizeAngle(theta),
  power: Math.max(MIN_POWER, Math.min(1, pull) * POOL_MAX_POWER),
  ...(spin.x !== 0 && { spinX: spin.x }),
  ...(spin.y !== 0 && { spinY: spin.y }),
  ...(calledPocket !== null && { calledPocketIndex: calledPocket }),
  ...(ballInHand && handPos && { cueBallPos: { x: handPos.x, y: handPos.y } }),
});

/**
 * Reasons of a "foul" ruling; an unlisted one reads FOUL.
 */
const FOULS: Record<string, string> = {
  scratch: 'SCRATCH',
  no_hit: 'NO BALL HIT',
  wrong_first: 'WRONG BALL FIRST',
};
/**
 * Reasons of an "eight_lost" ruling. "scratch" is in both tables with different words, so the type
 * has to choose the table.
 */
const EIGHT_LOST: Record<string, string> = {
  early: '8-BALL TOO EARLY',
  scratch: 'SCRATCHED ON THE 8-BALL',
  uncalled: '8-BALL NOT IN THE CALLED POCKET',
};

export const poolCallouts = (
  rulings: readonly ShotRuling[],
  players: readonly TablePlayer[],
  userId: string | null,
): Callout[] =>
  namedRulings(rulings, players, userId).flatMap(({ type, reason = '', prefix, name, isOwn }): Callout[] => {
    switch (type) {
      case 'foul':
        return [{ text: `${prefix}${FOULS[reason] ?? 'FOUL'} · BALL IN HAND`, color: hues.red[400] }];
      case 'group_assigned': {
        const group = reason === 'solids' ? 'SOLIDS' : 'STRIPES';
        // Needs the bare name, because `prefix` ends in a colon and is empty for the user: "RAVI
        // IS STRIPES", but "YOU ARE SOLIDS".
        return [{ text: `${isOwn ? 'YOU ARE' : `${name} IS`} ${group}`, color: hues.yellow[400] }];
      }
      case 'turn_lost':
        return [{ text: `${prefix}NOT IN THE CALLED POCKET · TURN LOST`, color: hues.red[300] }];
      case 'eight_lost':
        return [{ text: prefix + (EIGHT_LOST[reason] ?? 'FOUL ON THE 8-BALL'), color: hues.red[500] }];
      case 'eight_won':
        return [{ text: `${prefix}8-BALL · WINNER!`, color: hues.yellow[400] }];
      // An empty list vanishes in `flatMap`, so an unknown type shows nothing and the others keep
      // their order.
      default:
        return [];
    }
  });
