/*
 * Connects one controller to React: the engine's round, the controller's own view and the loading
 * state of the results arrive as three subscriptions and leave merged in one object. In the other
 * direction, the controller reports moments such as a step of the light or a win, and the hook
 * answers them with sounds and vibration.
 */
import { useEffect, useInsertionEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { TileGame } from '@/shared/round-rules';
import { type BetCall, leftToStake } from '../rounds/bet-book';
import { useGameHaptics } from '../use-game-haptics';
import { useRoundGameSounds, useRoundPhaseSounds } from '../use-round-game-sounds';
import { type Moment, RoundGameController } from './round-game-controller';
import { type Ring, RunningLight } from './running-light';

const STEP_SOUND_MS = 90;
/** The phone only vibrates for steps of the light that take longer than this. */
const SLOW_STEP_MS = 160;

/** Plays a round game with sounds and haptics, while its window is mounted. */
export function useRoundGame(game: TileGame, ring: Ring, sendBet: BetCall, walletCoins?: number) {
  // The initializer belongs to the mount, so a later change of game, ring or sendBet doesn't reach
  // this controller. Another game needs a new mount, for example through a key.
  const [controller] = useState(
    () => new RoundGameController(game, (read) => new RunningLight(game, ring, read), sendBet),
  );
  const { book, ...round } = useSyncExternalStore(controller.engine.subscribe, controller.engine.getView);
  const view = useSyncExternalStore(controller.subscribe, controller.getView);
  const loading = useSyncExternalStore(controller.results.subscribe, controller.results.getLoadingState);
  const sounds = useRoundGameSounds(game);
  const haptics = useGameHaptics();
  const isOpen = true;
  useRoundPhaseSounds(sounds, round.phase, isOpen);
  useEffect(() => controller.open(), [controller]);

  const steppedAt = useRef(0);
  // Runs again after every render that React commits, so the handler uses the current sounds and
  // haptics. Insertion effects come before ordinary effects, so on mount the handler is set before
  // open() is called.
  useInsertionEffect(() => {
    const step = () => {
      const now = Date.now();
      const pause = now - steppedAt.current;
      // Skipped steps leave steppedAt alone, so pauses add up: with steps 50 ms apart, the sound
      // plays on about every second one, at 100 ms.
      if (pause < STEP_SOUND_MS) return;
      steppedAt.current = now;
      sounds.playDrawing();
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
    controller.setOnMoment((moment) => moments[moment]());
  });

  return {
    ...round,
    ...view,
    controller,
    book,
    sounds,
    haptics,
    canBet: !round.isLocked && round.phase === 'betting' && round.roundId !== '',
    balance: leftToStake(walletCoins, book),
    loading: {
      isLoading: loading !== 'ready',
      isTimeout: loading === 'timeout',
      onRetry: () => controller.results.retryConnection(() => controller.engine.syncSnapshot()),
    },
    /** The history of bets is loaded again when this changes. */
    refreshKey: [round.roundId, book.totalConfirmedBet, round.phase].join(':'),
  };
}
