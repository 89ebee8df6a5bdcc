/*
 * Plugs carrom into the shared shot table: one object bundles the simulation, the calls to the
 * server and the tracking of impacts and pocketed pieces, so that the table needs no code of its
 * own for carrom.
 */
import { executeCarromShotApi, takeCarromControlApi } from '@/features/minigames/api';
import { simulateCarrom } from '@/features/table-games/shot-games';
import type { ShotGame } from '@/features/table-games/use-shot-table';
import { CARROM_MAX_POWER } from '@/shared/carrom/board';
import { createImpactTracker, type PocketDrop, pocketDropsFromEvents } from '@/shared/carrom/impacts';
import type { CarromStroke } from '@/shared/carrom/simulation';
import type { CarromState, ShotAnswer } from '@/shared/wire/table-games';

export const carromGame: ShotGame<CarromState, CarromStroke, PocketDrop> = {
  gameType: 'carrom',
  simulate: simulateCarrom,
  rehearsal: { angle: Math.PI / 2, power: CARROM_MAX_POWER, strikerX: 0.37 },
  // The cast only tells the compiler which stroke type the answer carries; nothing checks it at
  // run time.
  send: (matchId, shot) =>
    executeCarromShotApi<CarromState>(matchId, shot) as Promise<ShotAnswer<CarromState, CarromStroke>>,
  takeControl: takeCarromControlApi,
  trackImpacts: createImpactTracker,
  dropsOf: pocketDropsFromEvents,
};
