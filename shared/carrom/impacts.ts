/*
 * Adapts the shared shot code to a carrom board: a square field, its pockets and two disc sizes.
 * Pocket drops are derived from a shot's keyframes and events, then labelled by the disc's id.
 */
import { type Drop, dropsOf, type ImpactTracker, trackImpacts } from '../shots/impacts';
import type { Keyframe, ShotEvent } from '../shots/record';
import { BOARD, PIECE_R, POCKET_R, POCKETS, STRIKER_R } from './board';

export type { Impact } from '../shots/impacts';
export { lastAtOrBefore } from '../shots/motion';

export interface PocketDrop extends Drop {
  kind: 'striker' | 'queen' | 'coin';
}

export const createImpactTracker = (): ImpactTracker =>
  trackImpacts({
    width: BOARD,
    height: BOARD,
    radiusOf: (id) => (id === 'striker' ? STRIKER_R : PIECE_R),
    pockets: POCKETS,
    pocketReach: POCKET_R + 0.001,
    wallName: 'wall',
  });

/**
 * Every id other than the two fixed ones counts as a coin, even an unexpected one.
 */
const kindOf = (id: string): PocketDrop['kind'] => (id === 'striker' || id === 'queen' ? id : 'coin');

export const pocketDropsFromEvents = (
  keyframes: readonly Keyframe[],
  events: readonly ShotEvent[],
): PocketDrop[] => dropsOf(keyframes, events, POCKETS).map((drop) => ({ ...drop, kind: kindOf(drop.id) }));
