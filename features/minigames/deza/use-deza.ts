/*
 * Connects a round game's controller to React and returns what a screen needs to show the game and
 * place bets. The controller stays the same across renders, and four subscriptions turn its stores
 * into render state. Its moments, such as a step or the end of a spin, come back through a
 * callback that picks sounds and haptics, while bets go out through the engine's book. Errors in
 * the book become dialogs.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useInsertionEffect, useState, useSyncExternalStore } from 'react';
import { AppAlert, useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import type { TileBets } from '@/shared/wire/minigames';
import { get77SpinStatus, spin77 } from '../api';
import { RoundGameController } from '../frame/round-game-controller';
import { leftToStake, mergeDisplayBets } from '../rounds/bet-book';
import { useGameHaptics } from '../use-game-haptics';
import { useRoundGameSounds, useRoundPhaseSounds } from '../use-round-game-sounds';
import { MAX_TARGETS, stakesOf, type TargetKey } from './targets';
import { TurningWheel } from './turning-wheel';

const GAME = 'spin77';
const TITLE = '77 Deza';
const STATUS_KEY = ['games', '77-spin', 'status'];
/** A big win pays at least this many times the stake. */
const BIG_WIN = 5;

/**
 * Fixes the switch's value when the sender is made, so a bet carries the setting of the render in
 * which it was placed.
 */
const send = (isAuto: boolean) => (bets: TileBets, roundId: string, betId: string) =>
  spin77(bets, isAuto, roundId, betId);

const explainBetStays = () =>
  AppAlert.alert('Bet Placed', 'Your bet is already confirmed on the server for this round.');

const withoutEmoji = (warning: string) => warning.replace(/^⚠️\s*/, '');

/** Closes the dialog about a lost stake, because the server has accepted the stake after all. */
function closeWarning(warning: string): void {
  const { currentDialog, dismissDialog } = useDialogStore.getState();
  // Title and text must both match, or an unrelated dialog opened since then would be dismissed.
  // The emoji is removed because the dialog was shown without it.
  if (currentDialog?.title === TITLE && currentDialog.message === withoutEmoji(warning)) dismissDialog();
}

/** State of a 77 Deza game: rounds, the player's stakes, sounds and haptics. */
export function useDeza(walletCoins?: number) {
  // Created in the initialiser, so that re-renders keep the same controller.
  const [controller] = useState(
    () => new RoundGameController(GAME, (read) => new TurningWheel(read), send(false)),
  );
  const { engine, results, animation } = controller;
  // The store methods are passed without their object, so they must not rely on how they are
  // called. `getView` has to return the same object until something changes, or React would keep
  // rendering.
  const { book, ...round } = useSyncExternalStore(engine.subscribe, engine.getView);
  const { result, recent } = useSyncExternalStore(controller.subscribe, controller.getView);
  const wheel = useSyncExternalStore(animation.subscribe, animation.getView);
  const loading = useSyncExternalStore(results.subscribe, results.getLoadingState);
  // The "Auto" switch is only sent along with the bets.
  const [isAuto, setAuto] = useState(false);
  const sounds = useRoundGameSounds(GAME);
  const { trigger } = useGameHaptics();
  const { data: status } = useQuery({ queryKey: STATUS_KEY, queryFn: get77SpinStatus });
  const isOpen = true;
  useRoundPhaseSounds(sounds, round.phase, isOpen);
  useEffect(() => controller.open(), [controller]);

  // Without a dependency list this runs after each committed render, so the callback uses the
  // current sounds and haptics. Insertion effects run before ordinary ones, so it is in place when
  // `controller.open()` is called on mount.
  useInsertionEffect(() => {
    const playResult = () => {
      const { won, bet, winner } = controller.getView().result ?? { won: 0, bet: 0 };
      // Getting just the stake back, such as 2,300 for 2,300, counts as a loss, and so does a
      // missing result (0 for 0).
      if (won <= bet) {
        trigger('stop');
        return sounds.playLose();
      }
      trigger('super_prize');
      // At a stake of 1,000 the bigger sound starts at 5,000. A winning 77 gets it for any profit.
      if (winner?.symbol === '77' || won >= BIG_WIN * bet) sounds.playMixedWin();
      else sounds.playWin();
    };
    controller.setOnMoment((moment) => {
      if (moment === 'step') sounds.playDrawing();
      else if (moment === 'spinEnd') {
        sounds.stopSpin();
        // A player with a bet feels the result instead.
        if (!results.userHasBet(engine.getView().roundId)) trigger('stop');
        void queryClient.invalidateQueries({ queryKey: STATUS_KEY });
      } else if (moment !== 'bet') playResult();
    });
  });

  const { errorMessage } = book;
  useEffect(() => {
    // No dialog for temporary errors: the stake is being resent, and its outcome is still unknown.
    if (!errorMessage || /Slowing down|Network glitch/.test(errorMessage)) return;
    AppAlert.alert(TITLE, withoutEmoji(errorMessage));
    engine.book.onTakenAfterAll = closeWarning;
    engine.book.clearError();
  }, [errorMessage, engine]);

  const stakes = stakesOf(mergeDisplayBets(book.bets, book.confirmedBets));
  const canBet = !round.isLocked && round.phase === 'betting' && round.roundId !== '' && !wheel.isTurning;
  const isFull = Object.values(stakes).filter((coins) => coins > 0).length >= MAX_TARGETS;

  const bet = (key: TargetKey, coins: number) => {
    if (controller.guard.isOn()) return;
    // A refused bet ends here, without being recorded and without feedback.
    if (!engine.book.addBet(key, coins, walletCoins, send(isAuto), MAX_TARGETS)) return;
    results.recordBetPlaced(round.roundId, coins);
    trigger('tap');
    sounds.playSelect();
  };

  return {
    ...round,
    controller,
    wheel,
    result,
    recent,
    stakes,
    canBet,
    isAuto,
    setAuto,
    sounds,
    /** The prize that today's best players share. */
    jackpot: status?.dailyRankingJackpot,
    balance: leftToStake(walletCoins, book),
    placed: Math.max(book.totalConfirmedBet, book.totalVisualBet),
    refreshKey: [round.roundId, book.totalConfirmedBet, round.phase].join(':'),
    loading: {
      isLoading: loading !== 'ready',
      isTimeout: loading === 'timeout',
      onRetry: () => results.retryConnection(() => engine.syncSnapshot()),
    },
    // At the limit, a tile that already has a stake can still be raised, but no new tile can be
    // added.
    canStake: (key: TargetKey) => canBet && (stakes[key] > 0 || !isFull),
    bet,
    double() {
      if (engine.book.doubleBets(walletCoins, send(isAuto))) trigger('tap');
    },
    clear() {
      const { clearedUnconfirmed, hadConfirmed } = engine.book.clearUnconfirmedBets();
      // The dialog is for the case where confirmed bets exist and nothing was cleared, so the tap
      // would otherwise seem to do nothing.
      if (hadConfirmed && !clearedUnconfirmed) explainBetStays();
    },
  };
}

export type Deza = ReturnType<typeof useDeza>;
