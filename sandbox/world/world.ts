// A world: one complete backend in memory. Several live side by side in a process.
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
  /** Without a number a client applies the event at once, whatever it missed. For what passes quickly. */
  numbered?: boolean;
  except?: string;
}

export interface World {
  name: string;
  scenario: string;
  clock: Clock;
  now(): number;
  beganAt: number;
  /** The numbers of a label are the same in every run, whoever draws first. */
  random(label: string): Random;
  people: Map<string, Person>;
  rooms: Map<string, Room>;
  sessions: Sessions;
  connections: Connections;
  mails: Mail[];
  bannedDevices: Map<string, string>;
  country: string;
  /** What a control says in place of the administrators' policy. */
  versionPolicy: VersionPolicy;
  planned: PlannedAnswer[];
  requests: LoggedRequest[];
  /** An event to every user socket of a user. */
  pushToUser(userId: string, event: OutgoingEvent): void;
  /** An event to everybody in a room, with the room's next sequence number. */
  broadcast(roomId: string, type: string, payload: object, options?: BroadcastOptions): void;
  /** An event to one user's room socket; it has no number. */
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
 * Data of one family of endpoints that lives and dies with its world:
 * `const wallets = worldState((world) => new Map<string, Wallet>())`, then `wallets(world)`.
 * It is made at the first use, so `create` can read the people and rooms of the scenario.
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
