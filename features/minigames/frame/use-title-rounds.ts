/*
 * Keeps one TitleRounds object for as long as the component is mounted and renders again when its
 * engine, its own view or its loading state changes. Opening it is left to an effect, after the
 * handler for its moments is in place. That handler turns moments into sound and vibration, and
 * the light's steps are throttled by the time of the last audible one.
 */
import { useEffect, useInsertionEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { TurningGame } from '@/shared/round-rules';
import { type BetCall, leftToStake } from '../rounds/bet-book';
import { useGameHaptics } from '../use-game-haptics';
import { useRoundGameSounds, useRoundPhaseSounds } from '../use-round-game-sounds';
import { type Ring, RunningLight } from './running-light';
import { type Moment, TitleRounds } from './title-rounds';

const STEP_SOUND_MS = 90;
/** The phone only vibrates for steps of the light that take longer than this. */
const SLOW_STEP_MS = 160;

/** The rounds of a game with sounds and haptics, while its window is mounted. */
export function useTitleRounds(game: TurningGame, ring: Ring, sendBet: BetCall, walletCoins?: number) {
  const [title] = useState(
    () => new TitleRounds(game, (read) => new RunningLight(game, ring, read), sendBet),
  );
  // These functions are passed without their object, so they must not rely on being called as its
  // methods. React also compares snapshots by identity: getView has to return the same object
  // until something changes, or rendering would loop.
  const { book, ...round } = useSyncExternalStore(title.engine.subscribe, title.engine.getView);
  const view = useSyncExternalStore(title.subscribe, title.getView);
  const loading = useSyncExternalStore(title.results.subscribe, title.results.getLoadingState);
  const sounds = useRoundGameSounds(game);
  const haptics = useGameHaptics();
  useRoundPhaseSounds(sounds, round.phase, true);
  useEffect(() => title.open(), [title]);

  const steppedAt = useRef(0);
  useInsertionEffect(() => {
    const step = () => {
      const now = Date.now();
      const pause = now - steppedAt.current;
      if (pause < STEP_SOUND_MS) return;
      steppedAt.current = now;
      sounds.playDrawing();
      // A pause of 120 ms is heard but not felt, one of 200 ms is both. The first step after
      // mounting counts from 0, so it is both too.
      if (pause > SLOW_STEP_MS) haptics.tick();
    };
    const moments: Record<Moment, () => void> = {
      bet() {
        haptics.tap();
        sounds.playSelect();
      },
      step,
      spinEnd: sounds.stopSpin,
      lost() {
        haptics.trigger('stop');
        sounds.playLose();
      },
      won() {
        haptics.trigger('stop');
        sounds.playWin();
      },
      wonBig() {
        haptics.jackpot();
        sounds.playWin();
      },
      wonMixed() {
        haptics.jackpot();
        sounds.playMixedWin();
      },
    };
    title.setOnMoment((moment) => moments[moment]());
  });

  // Later entries win: a field of the view replaces one of the same name from the round.
  return {
    ...round,
    ...view,
    title,
    book,
    sounds,
    haptics,
    canBet: !round.isLocked && round.phase === 'betting' && round.roundId !== '',
    balance: leftToStake(walletCoins, book),
    loading: {
      isLoading: loading !== 'ready',
      isTimeout: loading === 'timeout',
      onRetry: () => title.results.retryConnection(() => title.engine.syncSnapshot()),
    },
    /** Reloads the history of bets when it changes. */
    refreshKey: [round.roundId, book.totalConfirmedBet, round.phase].join(':'),
  };
}
