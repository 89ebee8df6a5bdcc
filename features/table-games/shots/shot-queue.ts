// Plays and applies shots, for both Carrom and Pool. A shot is animated at once. When the animation ends, the board
// shows the server's state. Inputs, results, responses, cancellations and reloads may arrive in any order.
import type { ApiError } from '@/lib/api/error';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { ViewModel } from '@/lib/view-model';
import { type Keyframe, type ShotEvent, type ShotRecord, shotFrames } from '@/shared/shots/record';
import type { ShotSimulation } from '@/shared/shots/simulation';
import type { ShotAnswer, ShotRuling, ShotState, TablePlayer } from '@/shared/wire/table-games';

/** How long the user can't shoot again at most while the response to their previous shot is missing. */
const LOCK_MS = 10_000;
/** How long to wait for the result after a shot was animated. */
const RESULT_MS = 5_000;
/** How long after the end of a turn the match is reloaded if no event has arrived. */
const SILENCE_MS = 4_000;
/** Number of steps to simulate before the animation starts: a fifth of a second of game time. */
const FIRST_STEPS = 48;

export interface Stroke {
  angle: number;
  power: number;
}

/** Payload of the `SHOT_INPUT` event. `seq` is the sequence number of the state before the shot. */
export type ShotInput<S extends Stroke> = S & { userId: string; seq: number };

export interface Replay {
  keyframes: readonly Keyframe[];
  events: readonly ShotEvent[];
  /** Set if the simulation is not finished. Whoever plays the shot has to advance it. */
  simulation?: ShotSimulation;
}

export interface Outcome<State> {
  state: State;
  before: State | null;
  rulings: readonly ShotRuling[];
  /** The animation has shown a piece falling into a pocket. The striker and the cue ball don't count. */
  hasPocketed: boolean;
}

export interface ShotHost<State extends ShotState, S extends Stroke> {
  userId(): string | null;
  /** The server is playing for the user. */
  isAutoPlaying(): boolean;
  simulate(state: State, stroke: S): ShotSimulation;
  /** Animates a shot and calls `onDone` at the end, unless `stop` was called. */
  play(replay: Replay, onDone: () => void): void;
  /** Called with the server's record of the simulated shot that is being animated. */
  follow(official: ShotRecord): void;
  stop(): void;
  send(matchId: string, shot: S & { expectedSeq: number }): Promise<ShotAnswer<State, S>>;
  reload(): Promise<unknown>;
  onPlayers(players: TablePlayer[]): void;
  /** Called after a shot, when its result is on the board. */
  onOutcome(outcome: Outcome<State>): void;
  onError(error: unknown): void;
  now(): number;
  /** Like `setTimeout`. Returns the function that cancels it. */
  after(ms: number, run: () => void): () => void;
}

export interface ShotView<State> {
  /** The state that the board shows. During a shot, it is the one before the shot. */
  shown: State | null;
  isPlaying: boolean;
}

interface Shot<State extends ShotState, S extends Stroke> {
  /** Sequence number of the state after the shot; null if the server doesn't send any. */
  seq: number | null;
  stroke?: S;
  result?: ShotAnswer<State, S>;
  hasEnded: boolean;
  hasFailed: boolean;
}

const seqOf = (state: ShotState | null | undefined): number | null => state?.expectedSeq ?? null;

const isOlder = (state: ShotState, than: ShotState | null): boolean => {
  const [a, b] = [seqOf(state), seqOf(than)];
  return a !== null && b !== null && a < b;
};

const isStale = (error: unknown): boolean => {
  const { code, message } = (error ?? {}) as Partial<ApiError>;
  return code === 'INVALID_SEQ' || /sequence/i.test(message ?? '');
};

const isSameStroke = (a: Stroke | undefined, b: Stroke | undefined): boolean =>
  !!a && !!b && a.angle === b.angle && a.power === b.power;

export class ShotQueue<State extends ShotState, S extends Stroke> extends ViewModel<ShotView<State>> {
  protected view: ShotView<State> = { shown: null, isPlaying: false };
  private matchId: string | null = null;
  /** The latest state from the match session. During a shot, it may be newer than the one on the board. */
  private latest: State | null = null;
  private current: Shot<State, S> | null = null;
  private queue: Shot<State, S>[] = [];
  /** Shots that were animated but not confirmed. A late result must not animate them again. */
  private unconfirmed: Shot<State, S>[] = [];
  /** Set while the user's own shot is being sent, so that they can't shoot again. Cancels the timeout of this lock. */
  private unlock: (() => void) | null = null;
  private stopWatching: (() => void) | null = null;
  private watchedTurn: unknown = null;
  private isActive = false;
  /** How often everything in progress was discarded. Responses to earlier requests are then ignored. */
  private dropCount = 0;

  constructor(private readonly host: ShotHost<State, S>) {
    super();
  }

  /** Takes the latest state from the match session. `isActive`: the match is running and visible. */
  follow(matchId: string | null, state: State | null, isActive: boolean): void {
    if (matchId !== this.matchId) {
      this.drop();
      this.matchId = matchId;
      this.latest = null;
      this.change({ shown: null });
    }
    this.isActive = isActive;
    // A request that was sent before the end of a shot may return the state before that shot.
    if (state && state !== this.latest && !isOlder(state, this.latest)) {
      this.latest = state;
      if (!this.current) this.show();
      // After a pause in the background, don't replay what was missed: it may already be the user's turn.
      else if (this.current.seq !== null && (seqOf(state) ?? 0) > this.current.seq) {
        this.host.stop();
        this.endLock();
        this.end();
      }
    }
    this.watchTurn();
  }

  /** Discards everything in progress, for another match or when the window closes. */
  drop(): void {
    this.dropCount += 1;
    if (this.current) this.host.stop();
    this.current = null;
    this.unconfirmed = [];
    this.queue = [];
    this.endLock();
    if (this.view.isPlaying) this.change({ isPlaying: false });
    if (this.latest) this.show();
  }

  /** Call it when the window closes. */
  close(): void {
    this.isActive = false;
    this.drop();
    this.watchTurn();
  }

  private show(): void {
    if (this.latest !== this.view.shown) this.change({ shown: this.latest });
    this.scheduleNext();
  }

  /** Plays the user's own shot. Returns false if that is not possible now. */
  shoot(stroke: S): boolean {
    const { matchId } = this;
    const { shown } = this.view;
    if (!matchId || !shown || this.unlock || this.current) return false;
    const expectedSeq = seqOf(shown) ?? 0;
    const shot: Shot<State, S> = { seq: expectedSeq + 1, stroke, hasEnded: false, hasFailed: false };
    try {
      this.simulate(shot, shown, stroke);
    } catch (error) {
      this.end();
      this.host.onError(error);
      return false;
    }
    const cancelTimer = this.host.after(LOCK_MS, () => this.free(cancelTimer));
    this.unlock = cancelTimer;
    void this.send(matchId, shot, { ...stroke, expectedSeq }).finally(() => this.free(cancelTimer));
    return true;
  }

  private endLock(): void {
    this.unlock?.();
    this.unlock = null;
  }

  /** Ends the lock that `cancelTimer` belongs to. By now, a later shot may have a lock of its own. */
  private free(cancelTimer: () => void): void {
    cancelTimer();
    if (this.unlock === cancelTimer) this.unlock = null;
  }

  private async send(matchId: string, shot: Shot<State, S>, body: S & { expectedSeq: number }) {
    const { dropCount } = this;
    try {
      const answer = await this.host.send(matchId, body);
      // Without a state, the result comes with an event, or the match is loaded again after a while.
      if (this.dropCount === dropCount && answer?.state) this.receive(answer, shot);
    } catch (error) {
      if (this.dropCount !== dropCount) return;
      // If only the response was lost, the state shows that the shot was made.
      const isMade = shot.result !== undefined || (seqOf(this.latest) ?? 0) > body.expectedSeq;
      if (!isStale(error) && !(isMade && isOutcomeUnknown(error))) this.host.onError(error);
      shot.hasFailed = true;
      this.settle(shot);
    }
  }

  /** Call it when a player's shot is known. Its result arrives later. */
  onInput({ userId, seq, ...rest }: ShotInput<S>): void {
    // The user's own shots are already animated, unless the server is playing for them.
    if (String(userId) === this.host.userId() && !this.host.isAutoPlaying()) return;
    const stroke = rest as unknown as S;
    const number = seq + 1;
    if (this.isKnown(number) || this.wasAnimated(number, stroke)) return;
    this.add({ seq: number, stroke, hasEnded: false, hasFailed: false });
  }

  onResult(result: ShotAnswer<State, S>): void {
    this.receive(result);
  }

  private receive(result: ShotAnswer<State, S>, own?: Shot<State, S>): void {
    if (result.players) this.host.onPlayers(result.players);
    const seq = seqOf(result.state);
    const waiting = [this.current, ...this.queue].find((shot) => shot && (shot === own || shot.seq === seq));
    if (waiting && (waiting === own || seq !== null)) {
      waiting.result ??= result;
      this.settle(waiting);
      if (waiting.result === result) this.followResult(waiting);
      return;
    }
    if (seq !== null && this.isKnown(seq)) return;
    if (this.unconfirmed.some((shot) => shot === own) || this.wasAnimated(seq, result.input)) {
      // The shot was animated before, so remove its keyframes and only show the result.
      this.add({
        seq,
        result: { ...result, kfz: undefined, keyframes: [] },
        hasEnded: false,
        hasFailed: false,
      });
      return;
    }
    // Without keyframes, the shot is simulated from its input.
    const isSimulated =
      shotFrames(result).length === 0 && result.input && result.shooterUserId && seq !== null;
    this.add({
      seq,
      result,
      ...(isSimulated && { stroke: result.input }),
      hasEnded: false,
      hasFailed: false,
    });
  }

  /** `seq` is the sequence number of the state before the shot, as in `ShotInput`. */
  onCancelled(seq: number): void {
    // A shot with a result was accepted, so the cancellation is for an earlier one.
    const isCancelled = (shot: Shot<State, S>) => shot.seq === seq + 1 && !shot.result;
    this.queue = this.queue.filter((shot) => !isCancelled(shot));
    if (!this.current || !isCancelled(this.current)) return;
    this.host.stop();
    this.abandon(this.current);
  }

  /** Whether the shot is on the board, playing or queued. */
  private isKnown(seq: number): boolean {
    const shown = seqOf(this.view.shown);
    return (
      (shown !== null && seq <= shown) ||
      this.current?.seq === seq ||
      this.queue.some((shot) => shot.seq === seq)
    );
  }

  private wasAnimated(seq: number | null, stroke: Stroke | undefined): boolean {
    return this.unconfirmed.some((shot) => shot.seq === seq && isSameStroke(shot.stroke, stroke));
  }

  private add(shot: Shot<State, S>): void {
    this.queue.push(shot);
    this.queue.sort((a, b) => (a.seq ?? Number.POSITIVE_INFINITY) - (b.seq ?? Number.POSITIVE_INFINITY));
    this.next();
  }

  /** Waits one tick, so that the new state is rendered between two shots. */
  private scheduleNext(): void {
    if (this.queue.length > 0) this.host.after(0, () => this.next());
  }

  private next(): void {
    if (this.current) return;
    const shot = this.queue.shift();
    if (!shot) return;
    const { shown } = this.view;
    const shownSeq = seqOf(shown);
    if (shot.seq !== null && shownSeq !== null && shot.seq <= shownSeq) this.next();
    else if (!shot.stroke) this.replay(shot);
    else if (shown && shownSeq === (shot.seq ?? 0) - 1) {
      try {
        this.simulate(shot, shown, shot.stroke);
      } catch {
        this.replay(shot);
      }
    }
    // The shot doesn't start from the state on the board, so only its result can be shown.
    else if (shot.result) this.apply(shot.result);
    else this.next();
  }

  private simulate(shot: Shot<State, S>, from: State, stroke: S): void {
    const simulation = this.host.simulate(from, stroke);
    simulation.advance(FIRST_STEPS);
    const { keyframes, events } = simulation;
    this.play(shot, { keyframes: [...keyframes], events: [...events], simulation });
    this.followResult(shot);
  }

  private followResult(shot: Shot<State, S>): void {
    const { result } = shot;
    if (this.current === shot && result)
      this.host.follow({ keyframes: shotFrames(result), events: result.events ?? [] });
  }

  private replay(shot: Shot<State, S>): void {
    const { result } = shot;
    const keyframes = result ? shotFrames(result) : [];
    if (keyframes.length > 0) this.play(shot, { keyframes, events: result!.events ?? [] });
    else if (result) this.apply(result);
    else this.end();
  }

  private play(shot: Shot<State, S>, replay: Replay): void {
    this.current = shot;
    this.change({ isPlaying: true });
    this.watchTurn();
    this.host.play(replay, () => {
      if (this.current !== shot) return;
      shot.hasEnded = true;
      this.settle(shot);
      if (this.current === shot) this.host.after(RESULT_MS, () => this.giveUp(shot));
    });
  }

  private giveUp(shot: Shot<State, S>): void {
    if (this.current !== shot || shot.result) return;
    shot.hasFailed = true;
    this.settle(shot);
  }

  /** Ends the shot once its animation has ended and its result has arrived or failed. */
  private settle(shot: Shot<State, S>): void {
    if (this.current !== shot || !shot.hasEnded) return;
    if (shot.result) this.apply(shot.result, { wasAnimated: true });
    else if (shot.hasFailed) this.abandon(shot);
  }

  /** Ends a shot without a result, and reloads the match. Another shot may then get the same sequence number. */
  private abandon(shot: Shot<State, S>): void {
    this.unconfirmed.push(shot);
    this.end();
    this.reload();
  }

  private apply(
    { state, events = [], rulings = [] }: ShotAnswer<State, S>,
    { wasAnimated = false } = {},
  ): void {
    const before = this.view.shown;
    // The session may have received a newer state during the shot.
    if (!this.latest || seqOf(state) === null || isOlder(this.latest, state)) this.latest = state;
    // The user's own result can arrive by the socket, and its response much later or never.
    this.endLock();
    this.end();
    const hasPocketed = wasAnimated && events.some(({ type }) => type === 'pocket');
    this.host.onOutcome({ state: this.latest!, before, rulings, hasPocketed });
  }

  /** Ends the shot and shows the latest state. */
  private end(): void {
    this.current = null;
    this.change({ shown: this.latest, isPlaying: false });
    const shownSeq = seqOf(this.latest) ?? 0;
    this.unconfirmed = this.unconfirmed.filter(({ seq }) => seq !== null && seq > shownSeq);
    this.watchTurn();
    this.scheduleNext();
  }

  private reload(): void {
    this.host.reload().catch(() => {});
  }

  /** Reloads the match if a turn has expired without any event. Does so once per turn. */
  private watchTurn(): void {
    this.stopWatching?.();
    this.stopWatching = null;
    const turn = this.view.shown?.turnExpiresAt;
    if (!this.isActive || this.current || !turn || turn === this.watchedTurn) return;
    const ms = Math.max(0, new Date(turn).getTime() - this.host.now() + SILENCE_MS);
    this.stopWatching = this.host.after(ms, () => {
      this.watchedTurn = turn;
      this.reload();
    });
  }
}
