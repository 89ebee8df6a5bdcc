// The life of a shot at a table, the same for carrom and pool: it is shown at once, and when it has come to rest the server's
// table takes its place. Inputs, results, answers, cancellations and reloads may come in any order.
import type { ApiError } from '@/lib/api/error';
import { isOpenQuestion } from '@/lib/api/server-error';
import { type Keyframe, type ShotEvent, shotFrames } from '@/shared/shots/record';
import type { ShotSimulation } from '@/shared/shots/simulation';
import type { ShotAnswer, ShotRuling, ShotState, TablePlayer } from '@/shared/wire/table-games';

const LOCK_MS = 10_000;
/** How long a shot that has been shown waits for its result. */
const RESULT_MS = 5_000;
/** How long after the end of a turn a silent server is asked. */
const SILENCE_MS = 4_000;
/** Simulated before a replay begins: a fifth of a second of table time. */
const FIRST_STEPS = 48;

export interface Stroke {
  angle: number;
  power: number;
}

/** The payload of the input event. */
export type ShotInput<S extends Stroke> = S & { userId: string; seq: number };

export interface Replay {
  keyframes: readonly Keyframe[];
  events: readonly ShotEvent[];
  /** Still runs; the player has to advance it. */
  simulation?: ShotSimulation;
}

export interface Outcome<State> {
  state: State;
  before: State | null;
  rulings: readonly ShotRuling[];
  /** Something fell besides what was struck. */
  hasPocketed: boolean;
}

export interface ShotHost<State extends ShotState, S extends Stroke> {
  userId(): string | null;
  /** The server plays for the user. */
  isAutoPlaying(): boolean;
  simulate(state: State, stroke: S): ShotSimulation;
  /** Shows a shot and calls `onDone` at its end, unless it is stopped. */
  play(replay: Replay, onDone: () => void): void;
  stop(): void;
  send(matchId: string, shot: S & { expectedSeq: number }): Promise<ShotAnswer<State, S>>;
  reload(): Promise<unknown>;
  onPlayers(players: TablePlayer[]): void;
  /** A shot is over and its table stands. */
  onOutcome(outcome: Outcome<State>): void;
  onError(error: unknown): void;
  now(): number;
  /** Gives the function that calls it off. */
  after(ms: number, run: () => void): () => void;
}

export interface ShotView<State> {
  /** The table on show. While a shot runs it is the one that the shot was taken from. */
  shown: State | null;
  isPlaying: boolean;
}

interface Shot<State extends ShotState, S extends Stroke> {
  /** The number of the state after it; null when the server gave none. */
  seq: number | null;
  stroke?: S;
  result?: ShotAnswer<State, S>;
  hasEnded: boolean;
  hasFailed: boolean;
}

const numberOf = (state: ShotState | null | undefined): number | null => state?.expectedSeq ?? null;

const isOlder = (state: ShotState, than: ShotState | null): boolean => {
  const [a, b] = [numberOf(state), numberOf(than)];
  return a !== null && b !== null && a < b;
};

const isStale = (error: unknown): boolean => {
  const { code, message } = (error ?? {}) as Partial<ApiError>;
  return code === 'INVALID_SEQ' || /sequence/i.test(message ?? '');
};

const isSameStroke = (a: Stroke | undefined, b: Stroke | undefined): boolean =>
  !!a && !!b && a.angle === b.angle && a.power === b.power;

export class ShotLife<State extends ShotState, S extends Stroke> {
  private view: ShotView<State> = { shown: null, isPlaying: false };
  private readonly listeners = new Set<() => void>();
  private matchId: string | null = null;
  /** What the match session holds; newer than the table on show while a shot runs. */
  private latest: State | null = null;
  private current: Shot<State, S> | null = null;
  private queue: Shot<State, S>[] = [];
  /** Were shown and never confirmed: a late result finds its motion already seen. */
  private unconfirmed: Shot<State, S>[] = [];
  private unlock: (() => void) | null = null;
  private stopWatching: (() => void) | null = null;
  private watchedTurn: unknown = null;
  private isActive = false;

  constructor(private readonly host: ShotHost<State, S>) {}

  getView = (): ShotView<State> => this.view;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  private change(change: Partial<ShotView<State>>): void {
    this.view = { ...this.view, ...change };
    for (const listener of this.listeners) listener();
  }

  /** Takes over what the match session holds now. `isActive`: the match runs and somebody looks at it. */
  follow(matchId: string | null, state: State | null, isActive: boolean): void {
    if (matchId !== this.matchId) {
      this.drop();
      this.matchId = matchId;
      this.latest = null;
      this.change({ shown: null });
    }
    this.isActive = isActive;
    // An answer that was under way while a shot ended tells of the table before it.
    if (state && state !== this.latest && !isOlder(state, this.latest)) {
      this.latest = state;
      if (!this.current) this.show();
    }
    this.watchTurn();
  }

  /** Forgets all that is under way: another match, or the window opens anew. */
  drop(): void {
    if (this.current) this.host.stop();
    this.current = null;
    this.unconfirmed = [];
    this.queue = [];
    this.unlock?.();
    this.unlock = null;
    if (this.view.isPlaying) this.change({ isPlaying: false });
    if (this.latest) this.show();
  }

  /** The window is gone. */
  close(): void {
    this.isActive = false;
    this.drop();
    this.watchTurn();
  }

  private show(): void {
    if (this.latest !== this.view.shown) this.change({ shown: this.latest });
    this.later();
  }

  /** The user's own stroke. False when it cannot be made now. */
  shoot(stroke: S): boolean {
    const { matchId } = this;
    const { shown } = this.view;
    if (!matchId || !shown || this.unlock || this.current) return false;
    const expectedSeq = numberOf(shown) ?? 0;
    const shot: Shot<State, S> = { seq: expectedSeq + 1, stroke, hasEnded: false, hasFailed: false };
    try {
      this.simulate(shot, shown, stroke);
    } catch (error) {
      this.end();
      this.host.onError(error);
      return false;
    }
    const release = this.host.after(LOCK_MS, () => this.free(release));
    this.unlock = release;
    void this.send(matchId, shot, { ...stroke, expectedSeq }).finally(() => this.free(release));
    return true;
  }

  private free(lock: () => void): void {
    lock();
    if (this.unlock === lock) this.unlock = null;
  }

  private async send(matchId: string, shot: Shot<State, S>, body: S & { expectedSeq: number }) {
    try {
      const answer = await this.host.send(matchId, body);
      if (this.matchId === matchId) this.receive(answer, shot);
    } catch (error) {
      if (this.matchId !== matchId) return;
      // Only the answer was lost: the table tells what the shot has done.
      const isMade = shot.result !== undefined || (numberOf(this.latest) ?? 0) > body.expectedSeq;
      if (!isStale(error) && !(isMade && isOpenQuestion(error))) this.host.onError(error);
      shot.hasFailed = true;
      this.settle(shot);
    }
  }

  /** Somebody's stroke, as soon as it is known. */
  onInput({ userId, seq, ...rest }: ShotInput<S>): void {
    // The user's own strokes are shown when they are made, unless the server makes them.
    if (String(userId) === this.host.userId() && !this.host.isAutoPlaying()) return;
    const stroke = rest as unknown as S;
    const number = seq + 1;
    if (this.isKnown(number) || this.wasSeen(number, stroke)) return;
    this.add({ seq: number, stroke, hasEnded: false, hasFailed: false });
  }

  onResult(result: ShotAnswer<State, S>): void {
    this.receive(result);
  }

  private receive(result: ShotAnswer<State, S>, own?: Shot<State, S>): void {
    if (result.players) this.host.onPlayers(result.players);
    const seq = numberOf(result.state);
    const waiting = [this.current, ...this.queue].find((shot) => shot && (shot === own || shot.seq === seq));
    if (waiting && (waiting === own || seq !== null)) {
      waiting.result ??= result;
      this.settle(waiting);
      return;
    }
    if (seq !== null && this.isKnown(seq)) return;
    if (this.unconfirmed.some((shot) => shot === own) || this.wasSeen(seq, result.input)) {
      this.add({
        seq,
        result: { ...result, kfz: undefined, keyframes: [] },
        hasEnded: false,
        hasFailed: false,
      });
      return;
    }
    const isReplayed =
      shotFrames(result).length === 0 && result.input && result.shooterUserId && seq !== null;
    this.add({ seq, result, ...(isReplayed && { stroke: result.input }), hasEnded: false, hasFailed: false });
  }

  /** `seq` is that of the stroke's input. */
  onCancelled(seq: number): void {
    // What has a result was accepted: the call is about a stroke before it.
    const isMeant = (shot: Shot<State, S>) => shot.seq === seq + 1 && !shot.result;
    this.queue = this.queue.filter((shot) => !isMeant(shot));
    if (!this.current || !isMeant(this.current)) return;
    this.host.stop();
    this.abandon(this.current);
  }

  /** On the board already, under way, or waiting. */
  private isKnown(seq: number): boolean {
    const shown = numberOf(this.view.shown);
    return (
      (shown !== null && seq <= shown) ||
      this.current?.seq === seq ||
      this.queue.some((shot) => shot.seq === seq)
    );
  }

  private wasSeen(seq: number | null, stroke: Stroke | undefined): boolean {
    return this.unconfirmed.some((shot) => shot.seq === seq && isSameStroke(shot.stroke, stroke));
  }

  private add(shot: Shot<State, S>): void {
    this.queue.push(shot);
    this.queue.sort((a, b) => (a.seq ?? Number.POSITIVE_INFINITY) - (b.seq ?? Number.POSITIVE_INFINITY));
    this.next();
  }

  /** Between two shots the table of the first is drawn once. */
  private later(): void {
    if (this.queue.length > 0) this.host.after(0, () => this.next());
  }

  private next(): void {
    if (this.current) return;
    const shot = this.queue.shift();
    if (!shot) return;
    const { shown } = this.view;
    const onBoard = numberOf(shown);
    if (shot.seq !== null && onBoard !== null && shot.seq <= onBoard) this.next();
    else if (!shot.stroke) this.replay(shot);
    else if (shown && onBoard === (shot.seq ?? 0) - 1) {
      try {
        this.simulate(shot, shown, shot.stroke);
      } catch {
        this.replay(shot);
      }
    }
    // A stroke from a table that is not on show: only its result means something.
    else if (shot.result) this.apply(shot.result);
    else this.next();
  }

  private simulate(shot: Shot<State, S>, from: State, stroke: S): void {
    const simulation = this.host.simulate(from, stroke);
    simulation.advance(FIRST_STEPS);
    const { keyframes, events } = simulation;
    this.play(shot, { keyframes: [...keyframes], events: [...events], simulation });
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

  private settle(shot: Shot<State, S>): void {
    if (this.current !== shot || !shot.hasEnded) return;
    if (shot.result) this.apply(shot.result, true);
    else if (shot.hasFailed) this.abandon(shot);
  }

  /** Its number is free again: another shot may take it. */
  private abandon(shot: Shot<State, S>): void {
    this.unconfirmed.push(shot);
    this.end();
    this.reload();
  }

  private apply({ state, events = [], rulings = [] }: ShotAnswer<State, S>, wasSeen = false): void {
    const before = this.view.shown;
    // The session may have heard of something newer while the shot ran.
    if (!this.latest || numberOf(state) === null || isOlder(this.latest, state)) this.latest = state;
    this.end();
    const hasPocketed = wasSeen && events.some(({ type }) => type === 'pocket');
    this.host.onOutcome({ state: this.latest!, before, rulings, hasPocketed });
  }

  /** No shot runs any more; the newest table comes on show. */
  private end(): void {
    this.current = null;
    this.change({ shown: this.latest, isPlaying: false });
    const onBoard = numberOf(this.latest) ?? 0;
    this.unconfirmed = this.unconfirmed.filter(({ seq }) => seq !== null && seq > onBoard);
    this.watchTurn();
    this.later();
  }

  private reload(): void {
    this.host.reload().catch(() => {});
  }

  /** When a turn has long run out and nothing was heard, the server is asked, once for each turn. */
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
