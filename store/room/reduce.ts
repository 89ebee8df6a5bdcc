// Applies one event of the room socket to the state.
import { eventSequence } from '@/shared/events';
import type { EventEnvelope } from '@/shared/wire/event';
import { bannerOf, withBanner } from './banners';
import { activityEvents, musicAndBottleEvents } from './events/activity-events';
import type { InRoom, Reducers } from './events/reducer';
import { seatEvents } from './events/seat-events';
import { levelEvents, settingEvents } from './events/setting-events';
import { visitEvents } from './events/visit-events';
import { takeSpeakerState, voiceEvents } from './events/voice-events';
import { withChanges } from './same';
import { isAnybodySpeaking } from './speaking';
import type { Moment, RoomState } from './state';

/** Events whose result is also part of a snapshot. One that is older than the last snapshot is ignored. */
const inSnapshot = table({ ...seatEvents, ...voiceEvents, ...settingEvents, ...musicAndBottleEvents });
/** Events whose result no snapshot has: they always apply. */
const notInSnapshot = table({ ...levelEvents, ...activityEvents });
/** Events that also apply while the room is still loading. */
const atAnyTime = table({ ...visitEvents, SPEAKER_STATE: takeSpeakerState });

function table<State extends RoomState>(reducers: Reducers<State>) {
  return new Map(Object.entries(reducers));
}

const roomIdOf = (event: EventEnvelope) => event.roomId ?? event.payload?.roomId;

/** False for late events of the previous room. */
export function isForActiveRoom(state: RoomState, event: EventEnvelope): boolean {
  const active = state.activeRoomId ?? state.room?._id;
  const eventRoomId = roomIdOf(event);
  return !active || !eventRoomId || active === eventRoomId || String(active) === String(eventRoomId);
}

const isInRoom = (state: RoomState): state is InRoom => state.room !== null;

function changesOf(state: RoomState, event: EventEnvelope, moment: Moment): Partial<RoomState> | undefined {
  const payload = event.payload ?? {};
  const reducer = atAnyTime.get(event.type);
  if (reducer) return reducer(state, payload, moment, event);
  if (!isInRoom(state)) return;
  const banner = bannerOf(event.type, payload, moment.newId);
  if (banner) return withBanner(state, banner);
  return (inSnapshot.get(event.type) ?? notInSnapshot.get(event.type))?.(state, payload, moment, event);
}

/** Whether snapshots include the result of this type of event. */
export const isInSnapshots = (type: string): boolean => inSnapshot.has(type);

/** Whether the state already includes this event. */
export function isOutOfDate(state: RoomState, event: EventEnvelope): boolean {
  const seq = eventSequence(event);
  return seq !== null && state.lastSeenSeq > 0 && seq <= state.lastSeenSeq && isInSnapshots(event.type);
}

/** Returns the same object if the event changes nothing. */
export function reduceRoomEvent<State extends RoomState>(
  state: State,
  event: EventEnvelope,
  moment: Moment,
): State {
  if (!isForActiveRoom(state, event) || isOutOfDate(state, event)) return state;
  const changes = changesOf(state, event, moment);
  const seq = eventSequence(event);
  if (seq === null) return applyChanges(state, changes);
  // Events that no snapshot includes apply even after a gap. Then `lastSeenSeq` must stay, or the gap would go unnoticed.
  const isNext = state.lastSeenSeq === 0 || seq === state.lastSeenSeq + 1;
  const isCounted = seq > state.lastSeenSeq && (isNext || inSnapshot.has(event.type));
  return applyChanges(state, isCounted ? { ...changes, lastSeenSeq: seq } : changes);
}

function applyChanges<State extends RoomState>(state: State, changes: Partial<RoomState> | undefined): State {
  if (!changes) return state;
  const next = withChanges(state, changes as Partial<State>);
  const isSilent = next.speakingUsers !== state.speakingUsers && !isAnybodySpeaking(next.speakingUsers);
  return isSilent ? withChanges(next, { isSpeaking: false } as Partial<State>) : next;
}
