import { useState } from 'react';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { carromViewQuarters } from '@/shared/carrom/board';
import type { Point } from '@/shared/shots/record';
import type { CarromState } from '@/shared/wire/table-games';

const RETURN = { duration: 420, easing: Easing.out(Easing.cubic) };

/** The pieces at rest, as shared values, for everything that is drawn without React. */
export interface CarromStage {
  /** By id. `p` tells whether the piece is pocketed. */
  pieces: SharedValue<Record<string, Point & { p: boolean }>>;
  /** Quarter turns between the viewer's side and that of the current player. */
  quarterTurns: SharedValue<number>;
  /** Pieces that are being put back on the board, and the progress of that animation. */
  returned: SharedValue<string[]>;
  returnProgress: SharedValue<number>;
  show(state: CarromState | null, userId: string | null): void;
  /** Animates pieces that a shot's outcome has put back on the board. */
  bringBack(ids: Iterable<string>): void;
}

export function useCarromStage(): CarromStage {
  const pieces = useSharedValue<Record<string, Point & { p: boolean }>>({});
  const quarterTurns = useSharedValue(0);
  const returned = useSharedValue<string[]>([]);
  const returnProgress = useSharedValue(1);
  const [stage] = useState<CarromStage>(() => ({
    pieces,
    quarterTurns,
    returned,
    returnProgress,
    show(state, userId) {
      const places = (state?.pieces ?? []).map(({ id, x, y, isPocketed: p }) => [id, { x, y, p }]);
      pieces.set(Object.fromEntries(places));
      quarterTurns.set(state ? carromViewQuarters(state, userId) : 0);
    },
    bringBack(ids) {
      returned.set([...ids]);
      returnProgress.set(0);
      returnProgress.set(withTiming(1, RETURN));
    },
  }));
  return stage;
}
