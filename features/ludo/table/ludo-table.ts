// This phone's copy of one Ludo match. Its states come from responses, events and polling, and are put in
// order here.
import { replaceEqualDeep } from '@tanstack/react-query';
import {
  addBotToTableGameMatchApi,
  autoPlayLudoTurn,
  createLudoMatch,
  getActiveLudoMatch,
  getLudoMatchDetails,
  inviteTableGamePlayerApi,
  joinLudoMatch,
  kickTableGamePlayerApi,
  leaveLudoMatch,
  leaveLudoSpectate,
  moveLudoToken,
  rollLudoDice,
  startLudoMatch,
  takeLudoControlApi,
} from '@/features/minigames/api';
import {
  createTable,
  findLast,
  forgetPlayed,
  forgetResult,
  giveUp,
  isOwnResult,
  joinTable,
  leaveTable,
  lookFor,
  mayHaveTable,
  nameOwnTable,
  notePlayed,
  type OwnTable,
  ownTable,
  stillAtTable,
} from '@/features/table-games/table-deeds';
import { invalidateWallet } from '@/hooks/use-wallet';
import { ApiError } from '@/lib/api/error';
import { failureText, getLocalizedErrorMessage, isOutcomeUnknown } from '@/lib/api/server-error';
import {
  getLatestLudoResult,
  isStaleLudoState,
  ludoOrder,
  normalizeLudoMatch,
  onGameResult,
  onLudoState,
} from '@/lib/event-buses';
import { t } from '@/lib/i18n/i18n';
import { serverNow } from '@/lib/time/server-clock';
import { ViewModel } from '@/lib/view-model';
import type { LudoMatch, LudoOptions, LudoResult } from '@/shared/wire/table-games';
import { foreseeMove } from './foresee-move';
import { matchOfResult, withResult } from './results';

/** A new roll stays visible for at least this time. */
const DICE_HOLD_MS = 1_200;
const ERROR_MS = 4_000;
const POLL_MS = 3_000;
const SILENCE_MS = 4_000;
const STUCK_MS = 2_500;
export const USUAL_TURN_SECONDS = 10;
const GAME = 'ludo';

const GONE = 'That game no longer exists.';
const LEFT = 'That game has already started and you are no longer in it (leaving a started game is final).';
const STOPPED = 'This match was stopped by the server and every buy-in was refunded.';

export interface LudoTableView {
  match: LudoMatch | null;
  isLoading: boolean;
  isJoining: boolean;
  isStarting: boolean;
  isRolling: boolean;
  /** The user is leaving a table. */
  isLeaving: boolean;
  error: string | null;
  /** Set if the user sits at a table of another game. */
  activeElsewhere: OwnTable | null;
}

export interface OpenOptions {
  userId: string;
  matchId?: string | null;
  autoJoin?: boolean;
}

const isOver = (match: LudoMatch) => match.status === 'finished' || match.status === 'abandoned';
const isOlder = (match: LudoMatch, than: LudoMatch | null): boolean =>
  than !== null && isStaleLudoState(match, ludoOrder(than));
const newer = (match: LudoMatch, held: LudoMatch | null): LudoMatch =>
  held && isOlder(match, held) ? held : match;

/** The match, or why it can't be shown. */
async function findMatch(matchId: string): Promise<{ match?: LudoMatch; reason?: string }> {
  try {
    const match = await getLudoMatchDetails(matchId);
    return match ? { match } : { reason: LEFT };
  } catch (error) {
    const status = error instanceof ApiError ? error.status : 0;
    return { reason: status === 403 ? LEFT : status === 404 ? GONE : getLocalizedErrorMessage(error) };
  }
}

export class LudoTable extends ViewModel<LudoTableView> {
  protected view: LudoTableView = {
    match: null,
    isLoading: true,
    isJoining: false,
    isStarting: false,
    isRolling: false,
    isLeaving: false,
    error: null,
    activeElsewhere: null,
  };
  private userId = '';
  /** Whether the game is still on screen, since it was last opened. */
  private isOpen = () => true;

  /** The last state from the server. `view` may already show the user's own move. */
  private accepted: LudoMatch | null = null;
  private diceKey = '';
  private diceShownAt = 0;
  /** States that `offer` has postponed. */
  private heldForDice: LudoMatch | null = null;
  private heldWhileBusy: LudoMatch | null = null;
  private holdTimer?: ReturnType<typeof setTimeout>;
  private errorTimer?: ReturnType<typeof setTimeout>;
  private stuckTimer?: ReturnType<typeof setTimeout>;
  private isMoving = false;
  private isPolling = false;
  /** When the last event arrived. While events arrive, the match is not polled. */
  private pushedAt = 0;
  /** When the current turn began, by this phone's clock. */
  private turnBeganAt = 0;

  /** Shows an error for a few seconds. Null removes it. */
  showError(error: string | null): void {
    clearTimeout(this.errorTimer);
    this.change({ error });
    if (error) this.errorTimer = setTimeout(() => this.change({ error: null }), ERROR_MS);
  }

  /** Finds the match to show, and follows it until the returned function is called. */
  open({ userId, matchId, autoJoin = false }: OpenOptions): () => void {
    this.userId = userId;
    let isOpen = true;
    this.isOpen = () => isOpen;
    const ends = [
      onLudoState((match) => {
        if (match._id !== this.view.match?._id) return;
        this.pushedAt = Date.now();
        this.offer(match);
      }),
      onGameResult((result) => this.finish(result)),
    ];
    const poll = setInterval(() => this.poll(), POLL_MS);
    this.change({ isLoading: true });
    this.load({ matchId, autoJoin, isOpen: () => isOpen })
      .catch((error) => {
        if (isOpen) this.showError(getLocalizedErrorMessage(error));
      })
      .finally(() => {
        if (isOpen) this.change({ isLoading: false });
      });
    return () => {
      isOpen = false;
      for (const end of ends) end();
      clearInterval(poll);
      clearTimeout(this.holdTimer);
      clearTimeout(this.stuckTimer);
      clearTimeout(this.errorTimer);
      this.holdTimer = undefined;
      const { match } = this.view;
      // The phone's back button closes the result, too. It must not appear again.
      if (match && isOver(match)) forgetResult(match._id);
      this.stopWatching(match);
    };
  }

  private async load({
    matchId,
    autoJoin,
    isOpen,
  }: Pick<OpenOptions, 'matchId' | 'autoJoin'> & { isOpen: () => boolean }): Promise<void> {
    const held = this.view.match;
    // An invitation must not take users away from a match that they are playing.
    if (matchId && held?.status === 'in_progress' && held._id !== matchId && this.plays(held))
      return this.showError(stillAtTable(GAME));
    // The user has seen this result, so it must not appear again after the next match.
    if (matchId && held && held._id !== matchId && isOver(held)) this.reset();
    const { match, reason } = matchId ? await findMatch(matchId) : {};
    if (!isOpen()) return;
    if (match) {
      if (autoJoin && match.status === 'waiting' && !this.plays(match)) await this.sitDown(match, isOpen);
      else this.replace(match);
      return;
    }
    const { activeMatch } = await lookFor(getActiveLudoMatch, isOpen);
    if (!isOpen()) return;
    if (activeMatch) return this.replace(activeMatch);
    const own = await ownTable().catch(() => null);
    if (!isOpen()) return;
    if (own && own.gameType !== GAME) {
      this.change({ activeElsewhere: own });
      return this.showError(reason ?? null);
    }
    // The last match may have ended while the application was closed.
    const ended = await findLast(GAME, getLudoMatchDetails);
    if (!isOpen()) return;
    if (ended?.status === 'finished') return this.replace(ended);
    if (ended?.status === 'abandoned') forgetPlayed(GAME);
    const result = getLatestLudoResult(matchId ?? undefined) as LudoResult | null | undefined;
    const isWanted = result && (String(result.matchId) === matchId || isOwnResult(result));
    if (isWanted && (!result.gameType || result.gameType === 'ludo')) this.replace(matchOfResult(result));
    else if (reason) this.showError(reason);
  }

  /** Shows the table with this id, without joining it. Its lobby shows the stake. */
  find = async (matchId: string): Promise<void> => {
    this.showError(null);
    const { match, reason } = await findMatch(matchId);
    if (match) this.replace(match);
    else this.showError(reason ?? GONE);
  };

  private async sitDown(match: LudoMatch, isOpen: () => boolean): Promise<void> {
    try {
      const joined = await this.takeSeat(match._id, isOpen).catch((error) => nameOwnTable(error, match._id));
      if (isOpen()) this.replace(joined);
    } catch (error) {
      if (!isOpen()) return;
      this.replace(match);
      this.showError(failureText(error, 'Could not join this table'));
    }
  }

  private takeSeat = (id: string, isOpen = this.isOpen) =>
    joinTable(
      id,
      (key) => joinLudoMatch(id, key),
      async () => (await getLudoMatchDetails(id)) ?? undefined,
      isOpen,
    ).finally(invalidateWallet);

  private plays = ({ players = [] }: LudoMatch): boolean =>
    players.some(({ userId, hasQuit }) => !hasQuit && String(userId) === this.userId);

  private stopWatching(match: LudoMatch | null): void {
    if (match && !this.plays(match)) void leaveLudoSpectate(match._id);
  }

  private setMatch(match: LudoMatch | null): void {
    const before = this.view.match;
    if (before?._id !== match?._id) this.stopWatching(before);
    // A new turn of the shown match begins now. In a match that was just opened, it began earlier.
    if (match && match.turnStartedAt !== before?.turnStartedAt)
      this.turnBeganAt =
        Date.now() - (before?._id === match._id ? 0 : serverNow() - Date.parse(match.turnStartedAt ?? ''));
    if (match && isOver(match)) {
      forgetPlayed(GAME);
      // It has paid a prize, or returned the stakes.
      if (!before || !isOver(before)) invalidateWallet();
    } else if (match?.status === 'in_progress' && this.plays(match)) notePlayed(GAME, match._id);
    // Unchanged parts stay the same objects, so that their views don't render again.
    this.change({ match: replaceEqualDeep(before, match) });
    this.watchForStandstill();
  }

  /** Shows a state without checking its age. Use it for another match, or for one that hasn't started. */
  private replace(match: LudoMatch | null): void {
    if (!match) return;
    this.accepted = match;
    // An invitation may lead to a table that has been closed meanwhile.
    if (match.status === 'abandoned') this.showError(this.plays(match) ? STOPPED : GONE);
    this.setMatch(match);
  }

  /** Shows a state unless a newer one has been shown. */
  private show(match: LudoMatch): void {
    if (match._id !== this.view.match?._id || isOlder(match, this.accepted)) return;
    this.accepted = match;
    const { currentTurnUserId, lastDiceValue, canMove } = match;
    const diceKey = `${currentTurnUserId}|${lastDiceValue ?? ''}|${canMove ? 1 : 0}`;
    if (lastDiceValue && canMove && diceKey !== this.diceKey) this.diceShownAt = Date.now();
    this.diceKey = diceKey;
    // Users who leave or close their own table need no message about it.
    if (match.status === 'abandoned' && !this.view.isLeaving)
      this.showError(this.view.match.status === 'waiting' ? t('games:lobby.cancelled') : STOPPED);
    this.setMatch(match);
  }

  private get isBusy(): boolean {
    return this.isMoving || this.view.isRolling;
  }

  /**
   * Shows a state that the user's own requests have not caused. It waits until a running request has ended, and until
   * the last roll was visible long enough.
   */
  private offer(match: LudoMatch): void {
    if (this.isBusy) {
      this.heldWhileBusy = newer(match, this.heldWhileBusy);
      return;
    }
    if (replaceEqualDeep(this.accepted, match) === this.accepted) return;
    const rest = this.diceShownAt + DICE_HOLD_MS - Date.now();
    if (rest <= 0) {
      this.show(match);
      return;
    }
    this.heldForDice = newer(match, this.heldForDice);
    this.holdTimer ??= setTimeout(() => {
      this.holdTimer = undefined;
      const held = this.heldForDice;
      this.heldForDice = null;
      if (held && this.isBusy) this.heldWhileBusy = newer(held, this.heldWhileBusy);
      else if (held) this.show(held);
    }, rest);
  }

  /** Call it when a request has ended, to show the state that has arrived meanwhile. */
  private release(): void {
    const held = this.heldWhileBusy;
    this.heldWhileBusy = null;
    if (held) this.offer(held);
  }

  private finish(result: LudoResult): void {
    const { match } = this.view;
    if (!match || (result.gameType && result.gameType !== 'ludo')) return;
    if (result.matchId && String(result.matchId) !== match._id) return;
    // States that still wait to be shown may be older than the result, and would bring the board back.
    if (this.heldForDice) this.heldForDice = withResult(this.heldForDice, result);
    if (this.heldWhileBusy) this.heldWhileBusy = withResult(this.heldWhileBusy, result);
    this.setMatch(withResult(match, result));
  }

  private async poll(): Promise<void> {
    const { match } = this.view;
    if (!match || isOver(match) || this.isPolling || this.isBusy) return;
    if (Date.now() - this.pushedAt < SILENCE_MS) return;
    this.isPolling = true;
    try {
      const found = await getLudoMatchDetails(match._id);
      if (!found || this.isBusy || this.view.match?._id !== match._id) return;
      this.offer(found);
      const age = Math.floor((Date.now() - this.turnBeganAt) / 1000);
      const isOverdue = age >= (found.turnDurationSeconds || USUAL_TURN_SECONDS);
      if (!isOverdue || found.status !== 'in_progress' || found.currentTurnUserId !== this.userId) return;
      const played = await autoPlayLudoTurn(match._id);
      if (played) this.show(played);
    } catch {
      // The next poll tries again.
    } finally {
      this.isPolling = false;
    }
  }

  /** Reloads the match if it is the user's turn but they can't do anything. A state must have been lost then. */
  private watchForStandstill(): void {
    clearTimeout(this.stuckTimer);
    const { match } = this.view;
    if (match?.status !== 'in_progress' || match.currentTurnUserId !== this.userId) return;
    if (match.canRoll || match.canMove) return;
    this.stuckTimer = setTimeout(async () => {
      if (this.isBusy) return;
      const found = await getLudoMatchDetails(match._id).catch(() => null);
      if (!found || this.isBusy || this.view.match?._id !== match._id) return;
      this.accepted = null;
      this.show(found);
    }, STUCK_MS);
  }

  roll = async (): Promise<void> => {
    const { match, isRolling } = this.view;
    if (!match || isRolling) return;
    this.change({ isRolling: true });
    try {
      const rolled = await rollLudoDice(match._id);
      if (rolled) this.show(rolled);
    } catch (error) {
      // If only the response was lost, an event has brought the roll.
      if (!isOutcomeUnknown(error) || !this.heldWhileBusy)
        this.showError(failureText(error, 'Roll dice failed'));
    }
    this.change({ isRolling: false });
    this.release();
  };

  move = async (token: number): Promise<void> => {
    const { match } = this.view;
    if (!match || this.isMoving) return;
    this.isMoving = true;
    const foreseen = foreseeMove(match, this.userId, token);
    if (foreseen) this.setMatch(foreseen);
    const shown = this.view.match;
    try {
      const moved = await moveLudoToken(match._id, token);
      if (moved) this.show(moved);
    } catch (error) {
      // A result may have arrived meanwhile.
      const isUnchanged = this.view.match === shown;
      if (foreseen && isUnchanged) this.setMatch(match);
      // If only the response was lost, an event has brought the move.
      if (!isOutcomeUnknown(error) || (isUnchanged && !this.heldWhileBusy))
        this.showError(failureText(error, 'Invalid token move'));
    }
    this.isMoving = false;
    this.release();
  };

  takeControl = async (): Promise<void> => {
    const { match } = this.view;
    if (!match) return;
    try {
      const taken = await takeLudoControlApi(match._id);
      if (taken) this.show(taken);
    } catch (error) {
      this.showError(failureText(error, 'Could not take control'));
    }
  };

  create = async (options: LudoOptions): Promise<LudoMatch | null> => {
    this.showError(null);
    const read = async () => (await getActiveLudoMatch()).activeMatch ?? undefined;
    try {
      const ask = (key: string) => createLudoMatch(options, key);
      const match = await createTable(GAME, options, ask, read, this.isOpen);
      // The table of the other game has ended meanwhile, or this one would have been refused.
      this.change({ activeElsewhere: null });
      this.replace(match);
      return match;
    } catch (error) {
      const own = mayHaveTable(error) ? await ownTable().catch(() => null) : null;
      const match = own?.gameType === GAME ? await read().catch(() => undefined) : undefined;
      if (own && own.gameType !== GAME) this.change({ activeElsewhere: own });
      if (match) this.replace(match);
      else this.showError(failureText(error, 'Failed to create table'));
      return null;
    } finally {
      invalidateWallet();
    }
  };

  /** Runs an action of the lobby that responds with the match. */
  private async inLobby(
    act: (matchId: string) => Promise<unknown>,
    failure: string,
    progressFlag?: 'isJoining' | 'isStarting',
  ): Promise<void> {
    const { match } = this.view;
    if (!match) return;
    this.showError(null);
    if (progressFlag) this.change({ [progressFlag]: true });
    try {
      const changed = normalizeLudoMatch(await act(match._id));
      if (changed && this.view.match?._id === match._id) this.replace(changed);
    } catch (error) {
      // The user may be leaving the table, or have left it.
      if (!this.view.isLeaving && this.view.match?._id === match._id)
        this.showError(failureText(error, failure));
    }
    if (progressFlag) this.change({ [progressFlag]: false });
  }

  join = () =>
    this.inLobby(
      (id) => this.takeSeat(id).catch((error) => nameOwnTable(error, id)),
      'Failed to join table',
      'isJoining',
    );
  start = () =>
    this.inLobby(
      (id) =>
        startLudoMatch(id)
          .catch(async (error) => {
            // The match may have started although the response was lost.
            const match = isOutcomeUnknown(error) ? await getLudoMatchDetails(id).catch(() => null) : null;
            if (match?.status !== 'in_progress') throw error;
            return match;
          })
          // Against bots, the stake is returned.
          .finally(invalidateWallet),
      'Failed to start match',
      'isStarting',
    );
  kick = (userId: string) =>
    this.inLobby((id) => kickTableGamePlayerApi('ludo', id, userId), 'Failed to kick player');
  addBot = () => this.inLobby((id) => addBotToTableGameMatchApi('ludo', id), 'Failed to add bot');

  /** Rejects if the invitation fails. */
  invite = async (userId: string): Promise<void> => {
    const { match } = this.view;
    if (match) await inviteTableGamePlayerApi('ludo', match._id, userId);
  };

  /**
   * Leaves the table, and forfeits a running match. If the server can't be reached, the user stays there and
   * sees an error.
   */
  leave = async (): Promise<void> => {
    const { match, isLeaving } = this.view;
    if (!match || isLeaving) return;
    this.change({ isLeaving: true });
    try {
      const isWaiting = match.status === 'waiting';
      await leaveTable(match._id, (key) => leaveLudoMatch(match._id, key, isWaiting), isWaiting);
      forgetPlayed(GAME);
      if (this.view.match?._id === match._id) this.reset();
    } catch (error) {
      const isForfeit = match.status === 'in_progress';
      this.showError(failureText(error, isForfeit ? 'Could not forfeit match' : t('ludo:notLeft')));
    }
    invalidateWallet();
    this.change({ isLeaving: false });
  };

  /** Leaves the user's table of another game. */
  leaveOther = async (other: OwnTable): Promise<void> => {
    this.change({ isLeaving: true });
    try {
      this.change({ activeElsewhere: await giveUp(other) });
    } catch (error) {
      this.showError(failureText(error, t('games:ownMatch.notLeft')));
    }
    invalidateWallet();
    this.change({ isLeaving: false });
  };

  /** Clears the view for a new table. A result that was shown doesn't appear again. */
  reset = (): void => {
    const { match } = this.view;
    if (match) forgetResult(match._id);
    this.setMatch(null);
  };
}
