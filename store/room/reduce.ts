// One event of the room socket: from the state before to the state after.
import { eventSequence } from '@/shared/events';
import type { EventEnvelope } from '@/shared/wire/event';
import { bannerOf, withBanner } from './banners';
import { activityEvents, musicAndBottleEvents } from './events/activity-events';
import type { InRoom, Reducers } from './events/reducer';
import { seatEvents } from './events/seat-events';
import { levelEvents, settingEvents } from './events/setting-events';
import { takeSpeakerState, voiceEvents } from './events/voice-events';
import { withChanges } from './same';
import { isAnybodySpeaking } from './speaking';
import type { Moment, RoomState } from './state';

/** What a snapshot tells as well: an event that the held snapshot includes is out of date. */
const inSnapshot = table({ ...seatEvents, ...voiceEvents, ...settingEvents, ...musicAndBottleEvents });
/** What only events tell: it counts whenever it comes. */
const onlyTold = table({ ...levelEvents, ...activityEvents });

function table(reducers: Reducers) {
  return new Map(Object.entries(reducers));
}

const roomIdOf = (event: EventEnvelope) => event.roomId ?? event.payload?.roomId;

/** Events of another room, which come when rooms follow quickly on each other, concern nobody here. */
export function isForActiveRoom(state: RoomState, event: EventEnvelope): boolean {
  const active = state.activeRoomId ?? state.room?._id;
  const told = roomIdOf(event);
  return !active || !told || active === told || String(active) === String(told);
}

const isInRoom = (state: RoomState): state is InRoom => state.room !== null;

function changesOf(state: RoomState, event: EventEnvelope, moment: Moment): Partial<RoomState> | undefined {
  const payload = event.payload ?? {};
  if (event.type === 'SPEAKER_STATE') return takeSpeakerState(state, payload, moment, event);
  if (!isInRoom(state)) return;
  const banner = bannerOf(event.type, payload, moment.newId);
  if (banner) return withBanner(state, banner);
  return (inSnapshot.get(event.type) ?? onlyTold.get(event.type))?.(state, payload, moment, event);
}

/** Whether a snapshot includes what events of this type tell. */
export const isToldBySnapshots = (type: string): boolean => inSnapshot.has(type);

/** The held state includes what this event tells. */
export function isOutOfDate(state: RoomState, event: EventEnvelope): boolean {
  const seq = eventSequence(event);
  return seq !== null && state.lastSeenSeq > 0 && seq <= state.lastSeenSeq && isToldBySnapshots(event.type);
}

/** The same object when the event changes nothing. */
export function reduceRoomEvent<State extends RoomState>(
  state: State,
  event: EventEnvelope,
  moment: Moment,
): State {
  if (!isForActiveRoom(state, event) || isOutOfDate(state, event)) return state;
  const changes = changesOf(state, event, moment);
  const seq = eventSequence(event);
  if (seq === null) return settled(state, changes);
  // What only events tell may come past a gap: the missing ones must still be noticed.
  const isNext = state.lastSeenSeq === 0 || seq === state.lastSeenSeq + 1;
  const counts = seq > state.lastSeenSeq && (isNext || inSnapshot.has(event.type));
  return settled(state, counts ? { ...changes, lastSeenSeq: seq } : changes);
}

function settled<State extends RoomState>(state: State, changes: Partial<RoomState> | undefined): State {
  if (!changes) return state;
  const next = withChanges(state, changes as Partial<State>);
  const isSilent = next.speakingUsers !== state.speakingUsers && !isAnybodySpeaking(next.speakingUsers);
  return isSilent ? withChanges(next, { isSpeaking: false } as Partial<State>) : next;
}
