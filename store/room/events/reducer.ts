import type { EventEnvelope } from '@/shared/wire/event';
import type { HeldRoom, Moment, RoomState } from '../state';

export type InRoom = RoomState & { room: HeldRoom };

/** What an event of one type changes. `payload` is there, though any of its fields may be missing. */
export type Reducer<Payload> = (
  state: InRoom,
  payload: Payload,
  moment: Moment,
  event: EventEnvelope,
) => Partial<RoomState> | undefined;

// The payload's type is the server's word: each reducer names the fields that it reads.
// biome-ignore lint/suspicious/noExplicitAny: reducers of different payloads stand in one table
export type Reducers = Record<string, Reducer<any>>;
