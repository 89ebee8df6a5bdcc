import type { EventEnvelope } from '@/shared/wire/event';
import type { HeldRoom, Moment, RoomState } from '../state';

export type InRoom = RoomState & { room: HeldRoom };

/** Returns the changes that an event makes. `payload` is always given, but any of its fields may be missing. */
export type Reducer<Payload, State extends RoomState = InRoom> = (
  state: State,
  payload: Payload,
  moment: Moment,
  event: EventEnvelope,
) => Partial<RoomState> | undefined;

// Payloads are not checked: each reducer declares the fields that it reads.
// biome-ignore lint/suspicious/noExplicitAny: the table holds reducers of different payloads
export type Reducers<State extends RoomState = InRoom> = Record<string, Reducer<any, State>>;
