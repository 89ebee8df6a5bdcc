// Events about music, videos, games and rockets.
import type { RoomMusic } from '@/shared/wire/room';
import type {
  BottleState,
  RocketLeaderboardResult,
  RocketStatus,
  WatchState,
} from '@/shared/wire/room-activity';
import { withChanges, withNewData, withoutEntry } from '../same';
import { idOf } from '../seats';
import type { AppTakeover, Prank, RoomState } from '../state';
import type { InRoom, Reducers } from './reducer';

/** The crown's effect fills the screen, so it is shown at most this often. */
const CROWN_EFFECT_PAUSE_MS = 10_000;

/** The key that matches a rocket's launch with its result. */
export const rocketKey = ({ effectSeq, tier }: { effectSeq?: number | string | null; tier?: number }) =>
  effectSeq === undefined || effectSeq === null ? `t${tier}` : String(effectSeq);

/** Call it when the launch has been shown. Its result may appear now. */
export function withPlayedLaunch(state: RoomState, key: string): Partial<RoomState> {
  // Launch and result can come in either order. If the result for key "7" came first, it lies here
  // and is shown now. If not, the key is remembered, and ROCKET_LEADERBOARD_RESULT shows the
  // result as soon as it arrives.
  const result = state.pendingLeaderboards[key];
  if (!result) return { leaderboardWaitingFor: key };
  return {
    activeLeaderboardResult: result,
    pendingLeaderboards: withoutEntry(state.pendingLeaderboards, key),
    leaderboardWaitingFor: null,
  };
}

/**
 * The base for a new game, and for a phase event that arrives while no game is held.
 */
const NO_ROUND: BottleState = {
  active: true,
  spinnerUserId: null,
  phase: 'idle',
  roundId: null,
  targetUserId: null,
  targetSeatIndex: null,
  targetAngle: null,
  promptType: null,
  promptId: null,
  deadlineMs: null,
  minDoneTimeMs: null,
  lastSettled: null,
};

/**
 * The settling event carries the fields of `lastSettled` at its top level, next to the id of the
 * next spinner.
 */
type BottlePayload = Partial<BottleState> &
  Partial<NonNullable<BottleState['lastSettled']>> & { nextSpinnerUserId?: string | null };

/** Makes the reducer for one phase of a turn in the bottle game. It copies the named fields from the event. */
const bottleStep =
  (phase: BottleState['phase'], names: (keyof BottleState)[], reset: Partial<BottleState> = {}) =>
  ({ bottleState }: RoomState, payload: BottlePayload) => {
    // A named field that the event lacks becomes null, so no value from an earlier phase survives
    // in it. Fields that are not named keep what they held, unless `reset` clears them.
    const fields = Object.fromEntries(names.map((name) => [name, payload[name] ?? null]));
    return {
      bottleState: { ...(bottleState ?? NO_ROUND), ...reset, ...fields, active: true, phase } as BottleState,
    };
  };

const watchChanged = (_state: InRoom, watchState: WatchState) => ({ watchState });

/** Snapshots include the music and the bottle game, so events that are older than the held snapshot are ignored. */
export const musicAndBottleEvents: Reducers = {
  ROOM_MUSIC_SYNCED({ room, syncedMusic }, { music }: { music?: RoomMusic }) {
    const isPlaying = Boolean(music?.isPlaying);
    // Paused music has no track to play here, though the room still receives the music's data
    // below.
    const trackUrl = isPlaying ? (music?.url ?? music?.musicUrl ?? null) : null;
    return {
      room: withNewData(room, { syncedMusic: music ?? null }),
      syncedMusic: withChanges(syncedMusic, { trackUrl, isPlaying }),
    };
  },
  ROOM_USER_MUSIC_SYNCED({ room }, payload: { userId?: string; music?: RoomMusic }) {
    const userId = idOf(payload.userId);
    const held = room.syncedMusic?.tracks ?? {};
    // Tracks are filed by user id, so without one there is nothing to add or remove.
    if (!userId) return;
    const tracks = payload.music?.isPlaying
      ? { ...held, [userId]: payload.music }
      : withoutEntry(held, userId);
    // The default comes before the spread, so an `isPlaying` that the room already holds wins. One
    // user's track does not change the room's own music.
    return { room: withNewData(room, { syncedMusic: { isPlaying: false, ...room.syncedMusic, tracks } }) };
  },
  MUSIC_STOPPED: ({ room, syncedMusic }) => ({
    room: withNewData(room, { syncedMusic: { isPlaying: false } }),
    syncedMusic: withChanges(syncedMusic, { trackUrl: null, isPlaying: false, isDucked: false }),
  }),

  // Starts from the empty round, so nothing of an earlier game remains, not even its last result.
  ROOM_BOTTLE_STARTED: (_state, { spinnerUserId = null }: BottlePayload) => ({
    bottleState: { ...NO_ROUND, spinnerUserId },
  }),
  ROOM_BOTTLE_STOPPED: () => ({ bottleState: null }),
  ROOM_BOTTLE_SPUN: bottleStep(
    'spinning',
    ['roundId', 'spinnerUserId', 'targetUserId', 'targetSeatIndex', 'targetAngle', 'deadlineMs'],
    { promptType: null, promptId: null },
  ),
  ROOM_BOTTLE_PROMPT: bottleStep('on_mic', [
    'roundId',
    'targetUserId',
    'promptType',
    'promptId',
    'deadlineMs',
    'minDoneTimeMs',
  ]),
  // Reshapes the flat event into the fields of the state, then hands it to `bottleStep`. The next
  // spinner becomes `spinnerUserId`, while `targetUserId` still names the player of the turn that
  // has just ended.
  ROOM_BOTTLE_TURN_SETTLED(state, payload: BottlePayload) {
    const { roundId, targetUserId, rewardGold, reasonCode, clapsCount, serverTimeMs } = payload;
    const lastSettled = { roundId, targetUserId, rewardGold, reasonCode, clapsCount, serverTimeMs };
    const settled = { roundId, targetUserId, spinnerUserId: payload.nextSpinnerUserId, lastSettled };
    return bottleStep('settled', ['roundId', 'targetUserId', 'spinnerUserId', 'lastSettled'])(
      state,
      settled as BottlePayload,
    );
  },
};

/**
 * An event that names no room counts as one for the active room.
 */
const isHere = (state: InRoom, roomId: string | undefined) => !roomId || roomId === state.activeRoomId;

export const activityEvents: Reducers = {
  YT_START: watchChanged,
  YT_PLAY: watchChanged,
  YT_PAUSE: watchChanged,
  YT_SEEK: watchChanged,
  // The end of the video also ends the bottle game.
  YT_STOP: () => ({ watchState: null, bottleState: null }),
  YT_HEARTBEAT({ watchState }, { positionSec, updatedAtServerMs, isPlaying }: WatchState) {
    // A heartbeat that arrives after YT_STOP must not bring the video back.
    if (!watchState) return;
    const changes = { positionSec, updatedAtServerMs, isPlaying: isPlaying ?? watchState.isPlaying };
    return { watchState: withChanges(watchState, changes) };
  },

  ROOM_LAMP_UPDATED(state, { balance, roomId }: { balance?: number; roomId?: string }) {
    // Tests the type and not the truth of the value, because a balance of 0 is valid.
    return typeof balance === 'number' && isHere(state, roomId) ? { lampBalance: balance } : undefined;
  },
  ROCKET_PROGRESS_UPDATED(state, status: RocketStatus) {
    return isHere(state, status.roomId) ? { rocketStatus: status } : undefined;
  },
  // The launch hides the lucky pocket. `usePocketOfSnapshot` shows it again later.
  ROCKET_LAUNCH_TRIGGERED: () => ({ activeLuckyPocket: null }),
  ROCKET_LEADERBOARD_RESULT(state, result: RocketLeaderboardResult) {
    const key = rocketKey(result);
    // The launch with this key has not been shown yet, so the result waits for `withPlayedLaunch`
    // and does not give away the outcome early.
    if (state.leaderboardWaitingFor !== key)
      return { pendingLeaderboards: { ...state.pendingLeaderboards, [key]: result } };
    return { activeLeaderboardResult: result, leaderboardWaitingFor: null, activeLuckyPocket: null };
  },
  CROWN_CHANGED(
    { room, lastCrownEffectAt },
    payload: {
      holder?: { userId: string; username: string; displayName: string } | null;
      triggerEffect?: boolean;
    },
    { now },
  ) {
    const crownHolder = payload.holder ?? null;
    // A missing `triggerEffect` counts as yes. With the last effect at 50,000, a change at 58,000
    // shows none and leaves the time alone, so one at 60,000 is shown again. The holder is updated
    // in each case.
    const isShown =
      crownHolder && payload.triggerEffect !== false && now - lastCrownEffectAt >= CROWN_EFFECT_PAUSE_MS;
    return {
      room: withNewData(room, { crownHolder }),
      lastCrownEffectAt: isShown ? now : lastCrownEffectAt,
    };
  },
  // While the room is minimised, nothing shows these two. They would be out of date when the user returns.
  GLOBAL_APP_TAKEOVER: ({ isMinimized }, activeTakeover: AppTakeover) =>
    isMinimized ? undefined : { activeTakeover },
  PRANK_THROWN: ({ isMinimized }, activePrank: Prank, _moment, { payload }) =>
    payload && !isMinimized ? { activePrank } : undefined,

  ROOM_OCCUPANTS_CHANGED(state, payload: { occupantCount?: number; occupantIds?: string[] }, _moment, event) {
    // An event without a number takes the held one, so it passes the check and does not move the
    // counter.
    const seq = event.version ?? event.seq ?? state.occupantsSeq;
    // Equal numbers pass: with 12 held, 11 is dropped and 12 is applied.
    if (seq < state.occupantsSeq) return;
    // Ids become strings so that they can be compared with the keys of `speakerMutedUsers`.
    // Without a list the old ids stay, so nobody counts as having left.
    const roomOccupantIds = Array.isArray(payload.occupantIds)
      ? payload.occupantIds.map(String)
      : state.roomOccupantIds;
    // Those who enter again have their sound on, and nothing reports that.
    const hasLeft = (userId: string) =>
      state.roomOccupantIds.includes(userId) && !roomOccupantIds.includes(userId);
    // Count and ids are updated independently, as an event may carry just one of them. A mute is
    // removed only for somebody who was in the old list and is not in the new one. Somebody muted
    // before any list named them stays muted.
    return {
      occupantsSeq: seq,
      roomOccupantCount:
        typeof payload.occupantCount === 'number' ? payload.occupantCount : state.roomOccupantCount,
      roomOccupantIds,
      speakerMutedUsers: Object.keys(state.speakerMutedUsers)
        .filter(hasLeft)
        .reduce(withoutEntry, state.speakerMutedUsers),
    };
  },
};
