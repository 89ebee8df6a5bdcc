/** Every message from the server, on both sockets. A few types have their fields beside `type`, not in `payload`. */
export interface EventEnvelope<Payload = Record<string, unknown>> {
  type: string;
  payload?: Payload;
  roomId?: string;
  /** Number of the event in the order of its room. In some types `seq` has it, too: see `eventSequence`. */
  version?: number;
  seq?: number;
  id?: string;
  _id?: string;
  /** The sender's time in milliseconds. */
  ts?: number;
}

/** A message from a client. All fields are next to `type`. */
export type ClientMessage = { type: string } & Record<string, unknown>;
