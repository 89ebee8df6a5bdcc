/*
 * Ties a controller for round results to the life of a game window. The controller lives outside
 * React and reports a loading state, which the hook turns into flags for the loading overlay.
 * Opening the window starts the loading timeout, a retry goes through the controller, and
 * unmounting destroys it.
 */
import type { QueryClient } from '@tanstack/react-query';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useEvent } from '@/lib/use-event';
import type { RoundGame } from '@/shared/wire/minigames';
import { type RoundGameSettlement, RoundResultGuaranteeController } from './result-guarantee';

interface Options {
  queryClient: QueryClient;
  onShowResult: (settlement: RoundGameSettlement) => void;
  onApplyBalance?: (coins: number, balanceVersion?: number) => void;
  /** Loads the round again. */
  onRetrySync: () => unknown;
}

/** Shows and credits the results of a game while its window is mounted. */
export function useRoundResultGuarantee(game: RoundGame, isOpen: boolean, options: Options) {
  const { queryClient, onApplyBalance, onRetrySync } = options;
  // The controller is created once and keeps the function it gets then, so it receives this
  // wrapper and not the callback of a single render.
  const onShowResult = useEvent(options.onShowResult);
  // Created on the first render only: a later change of `game` or `queryClient` doesn't reach it.
  const [controller] = useState(
    () => new RoundResultGuaranteeController({ game, queryClient, onShowResult, onApplyBalance }),
  );
  const state = useSyncExternalStore(controller.subscribe, controller.getLoadingState);
  // Runs at each opening. Closing the window calls nothing here.
  useEffect(() => {
    if (isOpen) controller.startLoadingTimeout();
  }, [controller, isOpen]);
  // Kept apart from the effect above so that closing and reopening the window doesn't destroy the
  // controller.
  useEffect(() => () => controller.destroy(), [controller]);

  // `isLoading` stays true during a timeout, so callers must test `isTimeout` first to tell the
  // two apart.
  return {
    isReady: state === 'ready',
    isLoading: state !== 'ready',
    isTimeout: state === 'timeout',
    // Passes the reload function at the time of the call, so a retry uses the one from the latest
    // render.
    retry: () => controller.retryConnection(onRetrySync),
    controller,
  };
}
