/*
 * Connects the table session with the moves, sounds and vibrations of this game, and returns flags
 * and actions for the screen. States from game events and from responses to the user's moves both
 * pass through `apply`, which drops outdated ones. The end of a round plays a sound at once and
 * reveals the result after a delay. If the response to a move is lost, the number of the user's
 * moves in the history tells whether it arrived.
 */
import { useEffect, useRef, useState } from 'react';
import {
  teenPattiChaalApi,
  teenPattiPackApi,
  teenPattiRequestSideshowApi,
  teenPattiResolveSideshowApi,
  teenPattiSeeCardsApi,
  teenPattiShowApi,
} from '@/features/minigames/api';
import { useCancelledNotice } from '@/features/table-games/table-notices';
import { useOverdueTurn, useTableMatchSession } from '@/features/table-games/use-table-match-session';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert, type Dialog, useDialogStore } from '@/lib/alert';
import { getLocalizedErrorMessage, isOutcomeUnknown } from '@/lib/api/server-error';
import { tapFirmly, tapHeavily, tapLightly, tapSuccess } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import type { TeenPattiState } from '@/shared/wire/party-games';
import type { Multiplier } from '../controls/teen-patti-controls';
import { isOlderState } from './hand-state';
import { type TeenPattiSound, useTeenPattiSounds } from './use-teen-patti-sounds';

/** How long the final cards are shown before the result covers them. */
const RESULT_AFTER_MS = 2_800;

/**
 * Keyed by the action names in the history. Actions without an entry, such as `boot`, make no
 * sound.
 */
const SOUND_OF_MOVE: Record<string, TeenPattiSound> = {
  chaal: 'chips',
  see: 'fan',
  show: 'win',
  pack: 'place',
};

interface TeenPattiMatchOptions {
  userId: string;
  visible: boolean;
  roomId: string;
  initialMatchId?: string | null;
  autoJoin?: boolean;
}

/** State and actions of the match. */
export function useTeenPattiMatch(options: TeenPattiMatchOptions) {
  const { userId, visible, roomId, initialMatchId, autoJoin } = options;
  const { play } = useTeenPattiSounds();
  const session = useTableMatchSession<TeenPattiState>({
    gameType: 'teen-patti',
    visible,
    roomId,
    initialMatchId: initialMatchId ?? undefined,
    autoJoin,
    // Uses `apply`, which is declared further down, so it must not be called before this render
    // has finished.
    onGameEvent(type, { state }): boolean {
      if (type !== 'TEEN_PATTI_STATE') return false;
      if (state) {
        apply(state);
        const move = (state as TeenPattiState).history?.at(-1);
        if (move && Object.hasOwn(SOUND_OF_MOVE, move.action)) play(SOUND_OF_MOVE[move.action]!);
      }
      return true;
    },
    hasSeenResult: () => isResultShown,
  });
  const { match, gameState, result, turnExpiresAt, reload, setGameState, setTurnExpiresAt } = session;

  // The check comes first, since a late response would otherwise put the table back to an earlier
  // move.
  const apply = useEvent((state: TeenPattiState) => {
    if (isOlderState(state, gameState)) return;
    setGameState(state);
    // A state without a deadline leaves the previous one in place.
    if (state.turnExpiresAt) setTurnExpiresAt(state.turnExpiresAt);
  });

  const isActive = match?.status === 'active';
  // A cancelled match has no winner.
  const isCancelled = (result ?? match)?.status === 'cancelled';
  // Any of three sources can report the end, whichever comes first. A cancelled match is excluded,
  // so it leads to neither the win sound nor the result.
  const isRoundOver =
    !isCancelled && (!!gameState?.isRoundOver || match?.status === 'finished' || result !== null);
  useCancelledNotice(session);
  useEffect(() => {
    if (!isActive) return;
    play('slide');
    tapSuccess();
  }, [isActive, play]);

  useOverdueTurn(isActive && !isRoundOver ? turnExpiresAt : null, reload);

  const [isResultShown, setResultShown] = useState(false);
  useEffect(() => {
    if (!isRoundOver) return setResultShown(false);
    play('win');
    tapSuccess();
    // The third argument is handed to `setResultShown`, which thus receives true after 2.8
    // seconds. The cleanup stops the timer, or an old result could cover the next hand.
    const timer = setTimeout(setResultShown, RESULT_AFTER_MS, true);
    return () => clearTimeout(timer);
  }, [isRoundOver, play]);

  const moveCount = gameState?.history?.filter((move) => move.userId === userId).length ?? 0;
  // `act` asks again after waiting for the server, when the `moveCount` caught by its own closure
  // may be out of date.
  const countOwnMoves = useEvent(() => moveCount);
  /** The dialog about a move with an unknown outcome. */
  const doubt = useRef<Dialog | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the move itself, or the next turn, ends the doubt
  useEffect(() => {
    // The comparison makes sure that just the dialog about the doubtful move is closed, not
    // another one that has taken its place.
    const { currentDialog, dismissDialog } = useDialogStore.getState();
    if (doubt.current && doubt.current === currentDialog) dismissDialog();
    doubt.current = null;
  }, [moveCount, turnExpiresAt]);

  const { busy: isPending, run } = useOneAtATime();
  /** Sends a move, with its vibration and sound. */
  const act = (
    request: (matchId: string, turn: typeof turnExpiresAt) => Promise<{ state?: TeenPattiState }>,
    vibrate: () => void,
    sound?: TeenPattiSound,
  ) =>
    void run(async () => {
      if (!match) return;
      vibrate();
      if (sound) play(sound);
      // Counted before sending. If it is 3 here and 4 after a lost response, the move has arrived.
      const before = countOwnMoves();
      try {
        const { state } = await request(match._id, turnExpiresAt);
        if (state) apply(state);
      } catch (error) {
        // The response was lost, but the table already shows the move. An alert would only cover it.
        if (isOutcomeUnknown(error) && countOwnMoves() > before) return;
        AppAlert.alert('Teen Patti', getLocalizedErrorMessage(error), [{ text: 'OK' }]);
        // Read after the alert has been opened, so that the effect above can recognise this
        // dialog. Alerts about definite errors aren't remembered and stay until the user closes
        // them.
        if (isOutcomeUnknown(error)) doubt.current = useDialogStore.getState().currentDialog;
      }
    });

  return {
    session,
    isActive,
    isRoundOver,
    isResultShown,
    isPending,
    seeCards: () => act(teenPattiSeeCardsApi, tapLightly, 'fan'),
    chaal: (by: Multiplier) => act((id, turn) => teenPattiChaalApi(id, by, turn), tapFirmly, 'chips'),
    pack: () => act(teenPattiPackApi, tapHeavily, 'place'),
    show: () => act(teenPattiShowApi, tapSuccess, 'win'),
    sideshow: () => act(teenPattiRequestSideshowApi, tapFirmly),
    resolveSideshow: (accept: boolean) =>
      act((id, turn) => teenPattiResolveSideshowApi(id, accept, turn), tapFirmly),
  };
}
