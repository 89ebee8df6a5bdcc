// A world is one complete backend in memory. A process can hold several, which share nothing.
import { randomUUID } from 'node:crypto';
import type { VersionPolicy } from '@/shared/wire/account';
import type { EventEnvelope } from '@/shared/wire/event';
import { type Clock, createClock } from './clock';
import { type Connections, createConnections, type OutgoingEvent } from './connections';
import type { LoggedRequest, PlannedAnswer } from './faults';
import { type Random, seededRandom } from './random';
import type { Person, Room } from './records';
import { createSessions, type Sessions } from './sessions';

export interface Mail {
  to: string;
  subject: string;
  text: string;
  /** The code in the mail, so that tests need not search the text. */
  code: string | null;
  sentAt: number;
}

export interface BroadcastOptions {
  /** If false, clients apply the event even if they have missed earlier ones. For events of passing interest. */
  numbered?: boolean;
  except?: string;
}

export interface World {
  name: string;
  scenario: string;
  clock: Clock;
  now(): number;
  beganAt: number;
  /** The numbers depend on the label only, so each run gives the same ones. */
  random(label: string): Random;
  people: Map<string, Person>;
  rooms: Map<string, Room>;
  sessions: Sessions;
  connections: Connections;
  mails: Mail[];
  /** By device id: the message that its users get. */
  bannedDevices: Map<string, string>;
  /** Where visitors seem to be. */
  country: string;
  /** The answer to update checks, if ../controls.ts has set one instead of the administrators' policy. */
  versionPolicy: VersionPolicy;
  planned: PlannedAnswer[];
  requests: LoggedRequest[];
  /** Sends an event to all user sockets of a user. */
  pushToUser(userId: string, event: OutgoingEvent): void;
  /** Sends an event to everybody in a room, with the room's next sequence number. */
  broadcast(roomId: string, type: string, payload: object, options?: BroadcastOptions): void;
  /** Sends an event without a number to one user's room socket. */
  pushInRoom(roomId: string, userId: string, event: OutgoingEvent): void;
  /** The last numbered frame of each room. */
  lastFrames: Map<string, EventEnvelope>;
  stop(): void;
}

export function createWorld(name: string, scenario: string): World {
  const clock = createClock();
  const connections = createConnections();
  const stamped = (event: OutgoingEvent): EventEnvelope => ({ id: randomUUID(), ts: clock.now(), ...event });
  const world: World = {
    name,
    scenario,
    clock,
    now: clock.now,
    beganAt: clock.now(),
    random: (label) => seededRandom(`${scenario}:${label}`),
    people: new Map(),
    rooms: new Map(),
    sessions: createSessions(),
    connections,
    mails: [],
    bannedDevices: new Map(),
    country: 'IN',
    versionPolicy: {},
    planned: [],
    requests: [],
    lastFrames: new Map(),
    pushToUser(userId, event) {
      const frame = stamped(event);
      for (const connection of connections.ofUser(userId)) connections.deliver(connection, frame);
    },
    broadcast(roomId, type, payload, { numbered = true, except } = {}) {
      const room = world.rooms.get(roomId);
      if (!room) return;
      const frame = stamped({ type, payload: payload as Record<string, unknown>, roomId });
      if (numbered) {
        room.seq += 1;
        frame.version = room.seq;
        frame.seq = room.seq;
        world.lastFrames.set(roomId, frame);
      }
      for (const connection of connections.inRoom(roomId)) {
        if (connection.userId !== except) connections.deliver(connection, frame);
      }
    },
    pushInRoom(roomId, userId, event) {
      const frame = stamped({ roomId, ...event });
      for (const connection of connections.inRoom(roomId)) {
        if (connection.userId === userId) connections.deliver(connection, frame);
      }
    },
    stop() {
      clock.stop();
      connections.closeAll(1001, 'World ended');
    },
  };
  return world;
}

/**
 * Data of one feature, kept per world: `const wallets = worldState((world) => new Map<string, Wallet>())`,
 * then `wallets(world)`. It is created when first used, so `create` can read the scenario's people and rooms.
 */
export function worldState<T>(create: (world: World) => T): (world: World) => T {
  const held = new WeakMap<World, { value: T }>();
  return (world) => {
    let entry = held.get(world);
    if (!entry) {
      entry = { value: create(world) };
      held.set(world, entry);
    }
    return entry.value;
  };
}
