import { RAIN_BAGS } from '@/shared/super-rocket';
import type { Bag } from './falling-bag';

/** Catching this many bags counts as 100%, although more bags fall. */
const FULL_SCORE = 18;
const BAG_MARGIN = 16;

export const hitRate = (grabbed: number): number => Math.min(100, Math.round((grabbed / FULL_SCORE) * 100));

/** Random positions and times for the bags. Each is fully on the screen. */
export const makeBags = (screenWidth: number, chance = Math.random): Bag[] =>
  Array.from({ length: RAIN_BAGS }, (_, id) => ({
    id,
    x: chance() * (screenWidth - 80) + BAG_MARGIN,
    delayMs: chance() * 6_200,
    fallMs: 2_800 + chance() * 1_200,
  }));
