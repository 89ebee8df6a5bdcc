// A table of Carrom or Pool. Connects the match session, the shots and their animation.
import type { SharedValue } from 'react-native-reanimated';
import { serverNow } from '@/lib/time/server-clock';
import type { Drop, Impact, ImpactTracker } from '@/shared/shots/impacts';
import type { Keyframe, ShotEvent } from '@/shared/shots/record';
import type { ShotSimulation } from '@/shared/shots/simulation';
import type { ServerTime, ShotAnswer, ShotState, TablePlayer } from '@/shared/wire/table-games';
import { type RecordPart, ShotAnimator } from './shot-animator';
import { type Outcome, ShotQueue, type Stroke } from './shot-queue';

/** The parts that differ between the games. */
export interface ShotGame<State extends ShotState, S extends Stroke, D extends Drop> {
  gameType: 'carrom' | 'pool';
  simulate(state: State, stroke: S): ShotSimulation;
  /** The stroke of the invisible shot that `rehearse` plays. It should set many pieces in motion. */
  rehearsal: S;
  send(matchId: string, shot: S & { expectedSeq: number }): Promise<ShotAnswer<State, S>>;
  takeControl(matchId: string): Promise<{ players?: TablePlayer[] }>;
  trackImpacts(): ImpactTracker;
  dropsOf(keyframes: readonly Keyframe[], events: readonly ShotEvent[]): D[];
}

/** Called on the JavaScript thread. */
export interface ShotListener<State, D> {
  /** Called when the board changes and no shot is running. After a shot, it is called before `onOutcome`. */
  onRest(state: State | null): void;
  onOutcome(outcome: Outcome<State>): void;
  onStart(): void;
  onImpact(impact: Impact): void;
  onDrop(drop: D): void;
  /** New keyframes, for games that calculate more from them. */
  onRecord?(part: RecordPart<D>, isFirst: boolean): void;
}

/** The current shot, for animations on the UI thread. */
export interface ShotMotion<D> {
  keyframes: SharedValue<Keyframe[]>;
  impacts: SharedValue<Impact[]>;
  drops: SharedValue<D[]>;
  /** In frames. */
  clock: SharedValue<number>;
  isPlaying: SharedValue<boolean>;
  /** Moves the clock to this frame within `ms`. */
  run(frame: number, ms: number): void;
}

/** The parts of the match session that a table reads and changes. */
export interface TableLink<State> {
  userId: string | null;
  players: readonly TablePlayer[];
  setPlayers(players: TablePlayer[]): void;
  setGameState(state: State): void;
  setTurnExpiresAt(time: ServerTime | null): void;
  showError(error: unknown): void;
  reload(): Promise<unknown>;
}

const after = (ms: number, run: () => void) => {
  const timer = setTimeout(run, ms);
  return () => clearTimeout(timer);
};
const append = <T>(list: SharedValue<T[]>, more: T[]) => {
  if (more.length === 0) return;
  list.modify((held) => {
    'worklet';
    held.push(...more);
    return held;
  });
};

export class ShotTable<State extends ShotState, S extends Stroke, D extends Drop> {
  private link!: TableLink<State>;
  private listener!: ShotListener<State, D>;
  readonly shots: ShotQueue<State, S>;
  private readonly player: ShotAnimator<D>;

  constructor(
    private readonly game: ShotGame<State, S, D>,
    private readonly motion: ShotMotion<D>,
  ) {
    let isFirst = true;
    this.player = new ShotAnimator<D>({
      trackImpacts: game.trackImpacts,
      dropsOf: game.dropsOf,
      begin() {
        isFirst = true;
        motion.keyframes.set([]);
        motion.impacts.set([]);
        motion.drops.set([]);
        motion.clock.set(0);
        motion.isPlaying.set(true);
      },
      add: (part) => {
        this.listener.onRecord?.(part, isFirst);
        isFirst = false;
        append(motion.keyframes, part.keyframes);
        append(motion.impacts, part.impacts);
        append(motion.drops, part.drops);
      },
      replace: (part) => {
        this.listener.onRecord?.(part, true);
        motion.keyframes.set(part.keyframes);
        motion.impacts.set(part.impacts);
        motion.drops.set(part.drops);
      },
      run: motion.run,
      clear: () => motion.isPlaying.set(false),
      onStart: () => this.listener.onStart(),
      onImpact: (impact) => this.listener.onImpact(impact),
      onDrop: (drop) => this.listener.onDrop(drop),
      now: Date.now,
      after,
    });
    this.shots = new ShotQueue<State, S>({
      userId: () => this.link.userId,
      isAutoPlaying: () =>
        this.link.players.some(
          ({ userId, isAutoPlaying }) => String(userId) === this.link.userId && isAutoPlaying,
        ),
      simulate: game.simulate,
      play: (replay, onDone) => this.player.play(replay, onDone),
      follow: (official) => this.player.follow(official),
      stop: () => this.player.stop(),
      send: game.send,
      reload: () => this.link.reload(),
      onPlayers: (players) => this.link.setPlayers(players),
      onOutcome: (outcome) => {
        this.link.setGameState(outcome.state);
        this.link.setTurnExpiresAt(outcome.state.turnExpiresAt ?? null);
        this.listener.onOutcome(outcome);
      },
      onError: (error) => this.link.showError(error),
      now: serverNow,
      after,
    });
  }

  /** Call it before any other method. */
  connect(link: TableLink<State>, listener: ShotListener<State, D>): void {
    this.link = link;
    this.listener = listener;
  }

  /** Keeps the board up to date while no shot is running. After a shot, it changes in the frame that ends it. */
  watch(): () => void {
    const rest = () => {
      const { shown, isPlaying } = this.shots.getView();
      if (isPlaying) return;
      this.listener.onRest(shown);
      this.motion.isPlaying.set(false);
    };
    rest();
    return this.shots.subscribe(rest);
  }

  close(): void {
    this.shots.close();
    this.player.stop();
  }

  /** Plays an invisible shot, so that the first real one runs smoothly. */
  rehearse(state: State, onDone: () => void): void {
    try {
      this.player.rehearse(this.game.simulate(state, this.game.rehearsal), onDone);
    } catch {
      onDone();
    }
  }

  /** Lets the user play again after the server has played for them. */
  async takeControl(matchId: string): Promise<void> {
    try {
      const answer = await this.game.takeControl(matchId);
      if (answer?.players) this.link.setPlayers(answer.players);
    } catch (error) {
      this.link.showError(error);
    }
  }

  // biome-ignore lint/suspicious/noExplicitAny: each game's events have their own fields
  onGameEvent = (type: string, { matchId: _, ...payload }: any): boolean => {
    switch (type.slice(this.game.gameType.length)) {
      case '_SHOT_INPUT':
        this.shots.onInput(payload);
        return true;
      case '_SHOT_CANCELLED':
        this.shots.onCancelled(Number(payload.seq));
        return true;
      case '_SHOT_RESULT':
        this.shots.onResult(payload);
        return true;
      default:
        return false;
    }
  };
}
