// Turns, timers and events of carrom and pool, which add their rules. What a player does in a turn is called a stroke
// or a shot.
import { encodeKeyframes, FRAMES_PER_SECOND, type Keyframe, type ShotEvent } from '@/shared/shots/record';
import type { ShotAnswer, ShotRuling, ShotState } from '@/shared/wire/table-games';
import { refuse } from '../http/refusal';
import { type Random, seededRandom } from './random';
import { finishTable, registerTableGame, type Table, tellTable } from './table-matches';
import {
  beginTurn,
  inThisTurn,
  missTurn,
  playsByItself,
  setAutoPlaying,
  tellTimeout,
  thinkingMs,
} from './table-turns';
import type { World } from './world';

const TURN_MS = 20_000;
/** Time for clients to set up their tables before the first turn. */
const SETTING_UP_MS = 5_000;
/** Clients show the last shot and its ruling for this long before the result. */
const LAST_SHOT_MS = 1_500;

export interface Judged<State> {
  /** The state after the stroke. The turn has not been passed on yet. */
  state: State;
  keepsTurn: boolean;
  /** The final order, with the winner first; null while the match goes on. */
  ranking: string[] | null;
  rulings: ShotRuling[];
  keyframes: Keyframe[];
  events: ShotEvent[];
}

export interface ShotGame<State extends ShotState, Stroke extends { angle: number }> {
  gameType: 'carrom' | 'pool';
  seats: [least: number, most: number];
  begin(userIds: string[], isPro: boolean, random: Random): State;
  judge(state: State, stroke: Stroke, isPro: boolean): Judged<State>;
  /** Passes the turn to the player with the index `to`. */
  pass(state: State, to: number): State;
  /** The players in their current order, the best first. */
  standing(state: State): string[];
  /** Strokes that a simulated player would consider, the best first. */
  ideas(state: State, isPro: boolean, random: Random): Stroke[];
  /** The largest aiming error of a simulated player, in radians. */
  maxAimError: number;
}

/** Rare faults of a real server, which ../controls.ts can cause for the next shot. */
export interface ShotFaults {
  cancel?: boolean;
  withoutMotion?: boolean;
  /** Delays the result. */
  delayMs?: number;
}

export interface ShotMatch<State> {
  /** The state after the last stroke, which clients show. */
  shown: State;
  /**
   * The final order, without players who gave up. Set as soon as the match is decided, while clients
   * still show the last shot.
   */
  ranking: string[] | null;
  /** True if this turn was already counted as missed. */
  isMissed: boolean;
  faults: ShotFaults;
}

type ShotTable<State> = Table<ShotMatch<State>>;

const isPro = ({ gameMode }: Pick<Table, 'gameMode'>) => gameMode === 'pro';

export function registerShotGame<State extends ShotState, Stroke extends { angle: number }>(
  game: ShotGame<State, Stroke>,
) {
  const eventType = (what: string) => `${game.gameType.toUpperCase()}_SHOT_${what}`;
  const isOut = (table: ShotTable<State>, userId: string) =>
    table.players.some((player) => player.userId === userId && player.hasQuit);

  function nextSeat(table: ShotTable<State>, { players, currentTurnIndex }: State): number {
    for (let step = 1; step < players.length; step++) {
      const seat = (currentTurnIndex + step) % players.length;
      if (!isOut(table, players[seat]!.userId)) return seat;
    }
    return currentTurnIndex;
  }

  /** Players who gave up come last, whatever their score. */
  const quittersLast = (table: ShotTable<State>, ids: string[]): string[] => [
    ...ids.filter((id) => !isOut(table, id)),
    ...ids.filter((id) => isOut(table, id)),
  ];
  /** The players in their current order. */
  const standingOf = (table: ShotTable<State>) => quittersLast(table, game.standing(table.state!.shown));

  /** The state with a new deadline. The turn begins when clients have shown the motion of the last shot. */
  const withDeadline = (state: State, world: World, motionMs: number): State => ({
    ...state,
    turnExpiresAt: new Date(world.now() + motionMs + TURN_MS).toISOString(),
  });

  function awaitStroke(world: World, table: ShotTable<State>): void {
    beginTurn(table);
    const { players, currentTurnIndex, turnExpiresAt, expectedSeq } = table.state!.shown;
    const { userId } = players[currentTurnIndex]!;
    const leftMs = Date.parse(String(turnExpiresAt)) - world.now();
    // The turn only begins TURN_MS before its end. Until then, clients show the last shot.
    const afterThinking = leftMs - TURN_MS + thinkingMs(`${table.id}:${expectedSeq}`, 2_400, 5_200);
    const play = () => strike(world, table, userId, ideaOf(table));
    if (playsByItself(world, userId)) {
      inThisTurn(world, table, afterThinking, play);
      return;
    }
    const isAway = table.players.some((player) => player.userId === userId && player.isAutoPlaying);
    inThisTurn(world, table, isAway ? afterThinking : leftMs, () => {
      const match = table.state!;
      if (!match.isMissed && !missTurn(world, table as Table, userId)) return;
      match.isMissed = true;
      setAutoPlaying(world, table as Table, userId, true);
      if (!isAway) tellTimeout(world, table as Table);
      play();
    });
  }

  /** A simulated stroke: tries out a few ideas, takes the best, and aims slightly off. */
  function ideaOf(table: ShotTable<State>): Stroke {
    const { shown } = table.state!;
    const { userId } = shown.players[shown.currentTurnIndex]!;
    const random = seededRandom(`${table.id}:${shown.expectedSeq}`);
    const worth = ({ keepsTurn, ranking, rulings }: Judged<State>): number => {
      const end = ranking ? (ranking[0] === userId ? 100 : -100) : 0;
      return end + (keepsTurn ? 10 : 0) - (rulings.some(({ type }) => type === 'foul') ? 5 : 0);
    };
    const tried = game
      .ideas(shown, isPro(table), random)
      .slice(0, 3)
      .map((stroke) => ({ stroke, worth: worth(game.judge(shown, stroke, isPro(table))) }));
    const { stroke } = tried.reduce((best, other) => (other.worth > best.worth ? other : best));
    return { ...stroke, angle: stroke.angle + (2 * random.next() - 1) * game.maxAimError };
  }

  function strike(world: World, table: ShotTable<State>, userId: string, stroke: Stroke) {
    const match = table.state!;
    const seq = match.shown.expectedSeq;
    const { faults } = match;
    match.faults = {};
    tellTable(world, table as Table, eventType('INPUT'), () => ({ userId, seq, ...stroke }));
    if (faults.cancel) {
      tellTable(world, table as Table, eventType('CANCELLED'), () => ({ seq }));
      match.shown = withDeadline(match.shown, world, 0);
      awaitStroke(world, table);
      return null;
    }
    const judged = game.judge(match.shown, stroke, isPro(table));
    const motionMs = ((judged.keyframes.at(-1)?.frameIndex ?? 0) * 1000) / FRAMES_PER_SECOND;
    const next = { ...judged.state, expectedSeq: seq + 1 };
    const ranking = judged.ranking && quittersLast(table, judged.ranking);
    match.ranking = ranking?.filter((id) => !isOut(table, id)) ?? null;
    match.isMissed &&= judged.keepsTurn;
    if (ranking) match.shown = { ...next, turnExpiresAt: null };
    else {
      const passed = judged.keepsTurn ? next : game.pass(next, nextSeat(table, next));
      match.shown = withDeadline(passed, world, motionMs);
    }
    const result: ShotAnswer<State, Stroke> = {
      state: match.shown,
      players: table.players,
      events: judged.events,
      rulings: judged.rulings,
      ...(!faults.withoutMotion && { kfz: encodeKeyframes(judged.keyframes), input: stroke }),
      shooterUserId: userId,
    };
    const tell = () => tellTable(world, table as Table, eventType('RESULT'), () => result);
    if (faults.delayMs) world.clock.after(faults.delayMs, tell);
    else tell();
    if (ranking) {
      beginTurn(table);
      inThisTurn(world, table, motionMs + LAST_SHOT_MS, () => finishTable(world, table as Table, ranking));
    } else awaitStroke(world, table);
    return result;
  }

  registerTableGame<ShotMatch<State>>(game.gameType, {
    seats: game.seats,
    guests: 'invited',
    begin(table, world) {
      const ids = table.players.map(({ userId }) => userId);
      const shown = withDeadline(game.begin(ids, isPro(table), seededRandom(table.id)), world, SETTING_UP_MS);
      // The table only gets its state after this function has returned.
      world.clock.after(0, () => table.status === 'active' && awaitStroke(world, table));
      return { shown, ranking: null, isMissed: false, faults: {} };
    },
    hasFinalResult: ({ ranking }, userId) => ranking?.includes(userId) ?? false,
    viewFor: ({ shown }) => shown,
    onQuit(table, userId, world) {
      const match = table.state!;
      if (match.ranking) return;
      const { players, currentTurnIndex } = match.shown;
      if (players.filter((player) => !isOut(table, player.userId)).length < 2)
        return finishTable(world, table as Table, standingOf(table));
      if (players[currentTurnIndex]!.userId !== userId) return;
      match.isMissed = false;
      match.shown = withDeadline(game.pass(match.shown, nextSeat(table, match.shown)), world, 0);
      tellTimeout(world, table as Table);
      awaitStroke(world, table);
    },
  });

  return {
    /** Plays a user's stroke. `read` parses the request, but only after the turn was checked. */
    shoot(
      world: World,
      table: ShotTable<State>,
      userId: string,
      seq: unknown,
      read: (state: State) => Stroke,
    ) {
      const { shown, ranking } = table.state!;
      if (ranking) throw refuse(409, 'INVALID_STATE', 'This game is over.');
      if (seq !== shown.expectedSeq) throw refuse(409, 'INVALID_SEQ', 'This shot is out of sequence.');
      if (shown.players[shown.currentTurnIndex]!.userId !== userId)
        throw refuse(409, 'NOT_YOUR_TURN', 'It is not your turn.');
      const stroke = read(shown);
      setAutoPlaying(world, table as Table, userId, false);
      const result = strike(world, table, userId, stroke);
      if (!result) throw refuse(409, 'SHOT_CANCELLED', 'The shot was cancelled.');
      return result;
    },
    /** Lets the user play again after the server has played for them. */
    takeControl(world: World, table: ShotTable<State>, userId: string) {
      setAutoPlaying(world, table as Table, userId, false);
      const { shown, ranking } = table.state!;
      if (!ranking && shown.players[shown.currentTurnIndex]!.userId === userId) awaitStroke(world, table);
      return { players: table.players };
    },
    /** Called by ../controls.ts: sets any position, and faults for the next shot. */
    lay(world: World, table: ShotTable<State>, change: Partial<State>, faults: ShotFaults) {
      const match = table.state!;
      match.faults = faults;
      if (Object.keys(change).length === 0) return;
      match.shown = withDeadline({ ...match.shown, ...change }, world, 0);
      tellTimeout(world, table as Table);
      awaitStroke(world, table);
    },
  };
}
