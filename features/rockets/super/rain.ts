import { RAIN_BAGS } from '@/shared/super-rocket';
import type { Bag } from './falling-bag';

/** So many bags make a full score; more fall. */
const FULL_SCORE = 18;
const BAG_MARGIN = 16;

export const hitRate = (grabbed: number): number => Math.min(100, Math.round((grabbed / FULL_SCORE) * 100));

/** Where and when the bags fall; every bag lies wholly on the screen. */
export const makeBags = (screenWidth: number, chance = Math.random): Bag[] =>
  Array.from({ length: RAIN_BAGS }, (_, id) => ({
    id,
    x: chance() * (screenWidth - 80) + BAG_MARGIN,
    delayMs: chance() * 6_200,
    fallMs: 2_800 + chance() * 1_200,
  }));
