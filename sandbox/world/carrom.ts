import { STRIKER_MAX_X, STRIKER_MIN_X } from '@/shared/carrom/board';
import type { CarromStroke } from '@/shared/carrom/simulation';
import type { CarromState } from '@/shared/wire/table-games';
import {
  beginCarrom,
  carromBreak,
  carromPots,
  carromStanding,
  judgeCarrom,
  passCarromTurn,
} from './carrom-rules';
import { registerShotGame } from './shot-matches';

export const carrom = registerShotGame<CarromState, CarromStroke>({
  gameType: 'carrom',
  seats: [2, 4],
  begin: beginCarrom,
  judge: judgeCarrom,
  pass: passCarromTurn,
  standing: carromStanding,
  ideas(state, _isPro, random) {
    const spot = STRIKER_MIN_X + random.next() * (STRIKER_MAX_X - STRIKER_MIN_X);
    return [...carromPots(state).slice(0, 2), carromBreak(state, spot)];
  },
  maxAimError: 0.07,
});
