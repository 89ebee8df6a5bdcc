// The door: all that the sandbox tells somebody goes out here, and the ids that clients name come in.
// To others an anonymous person is two. By name they have friends, chats and a past, and are nowhere. As "Anonymous" they
// sit in rooms, talk, give and play, and a stand-in takes the place of their id. No answer may join the two.
import { anonymousId, FACELESS, personBehind } from '../world/anonymity';
import type { Connection } from '../world/connections';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { spoken } from './dialect';
import { refuse } from './refusal';

/** Calls and events among people who know each other by name; "me" and "room" are the two sockets. */
const BY_NAME = new RegExp(
  `^(?:${[
    '\\w+ /(?:agencies|auth|chat|clans|comments|conversations|cp|economy/invites|follows|groups|me|merchant|messages)\\b',
    '\\w+ /(?:moments|notifications|room-events|social|support|users)\\b',
    // A room knows its staff, its followers and its guests of honour by name.
    '\\w+ /rooms/:id/(?:admins|moderators|subscribers|invite|transfer-ownership|genies-bounty|banned|unban)\\b',
    '(?:GET|DELETE) /rooms/:id/chat-bans\\b',
    'me (?:CHAT|CP|DM|FRIEND|GROUP|KINSHIP|MESSAGE|NOTIFICATION|TYPING|USER)_',
    'room ROOM_ADMINS_UPDATED',
  ].join('|')})`,
);
/** Who keeps order sees everybody, and may mean them by either id. */
const BY_STAFF = /^\w+ \/(?:admin|moderation|power-console|reports|sandbox|system-config)\b/;
/** What is held under a name also stands among what is seen: a room has the same owner, whoever sits there unknown. */
const HELD_BY_NAME = /^(?:owner|(?:admins|moderators|activeEvent|blockedIds|pinnedAvatar|tierHistory)$)/;

type StandIns = ReadonlyMap<string, string>;

/** The stand-ins of everybody whom the viewer doesn't know, by id. */
function standInsFor(world: World, viewer?: string): StandIns {
  const found = new Map<string, string>();
  for (const person of world.people.values())
    if (person.isAnonymous && person.id !== viewer) found.set(person.id, anonymousId(person));
  return found;
}

const lowerFirst = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);

/** What the fields beside an id tell of its bearer: "senderName" belongs to "senderId", "avatarUrl" to "userId". */
function hideFace(record: Record<string, unknown>, idField: string): void {
  const role = idField.replace(/_?(?:user)?id$/i, '');
  for (const field of Object.keys(record)) {
    const fact = field.startsWith(role) ? lowerFirst(field.slice(role.length)) : '';
    // "Anonymous +2" says more than "Anonymous", and no more of whom it is.
    const isNameless = String(record[field]).startsWith('Anonymous');
    if (Object.hasOwn(FACELESS, fact) && !isNameless) record[field] = FACELESS[fact];
  }
}

function exchanged(value: unknown, standIns: StandIns): unknown {
  if (typeof value === 'string') return standIns.get(value) ?? value;
  if (Array.isArray(value)) return value.map((item) => exchanged(item, standIns));
  if (!value || typeof value !== 'object') return value;
  const entries = Object.entries(value);
  const record = Object.fromEntries(
    entries.map(([field, item]) => [
      standIns.get(field) ?? field,
      HELD_BY_NAME.test(field) ? item : exchanged(item, standIns),
    ]),
  );
  for (const [field, item] of entries)
    if (typeof item === 'string' && standIns.has(item) && !HELD_BY_NAME.test(field)) hideFace(record, field);
  return record;
}

function leaving<Value>(world: World, viewer: string | undefined, where: string, value: Value): Value {
  if (BY_NAME.test(where) || BY_STAFF.test(where)) return value;
  const standIns = standInsFor(world, viewer);
  return standIns.size > 0 ? (exchanged(value, standIns) as Value) : value;
}

/** An answer as the caller gets it; `route` is the call as it is written, "GET /rooms/:id". */
export const answerTo = (world: World, viewer: Person | null, route: string, answer: unknown): unknown =>
  leaving(world, viewer?.id, route, answer);

export const frameTo = <Frame extends { type: string }>(
  world: World,
  { userId, roomId }: Pick<Connection, 'userId' | 'roomId'>,
  frame: Frame,
): Frame => {
  const where = `${roomId ? 'room' : 'me'} ${frame.type}`;
  return spoken(world, where, leaving(world, userId, where, frame));
};

/** What a client sends, with the ids of the people whom its stand-ins mean. */
export function entering<Value>(world: World, viewer: Person | null, route: string, sent: Value): Value {
  if (BY_NAME.test(route)) return sent;
  const standIns = standInsFor(world, viewer?.id);
  const isForStaff = BY_STAFF.test(route);
  if (standIns.size === 0 && !isForStaff) return sent;
  const ids = new Map([...standIns].map(([id, standIn]) => [standIn, id]));
  const meant = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(meant);
    if (value && typeof value === 'object' && !Buffer.isBuffer(value))
      return Object.fromEntries(Object.entries(value).map(([field, item]) => [field, meant(item)]));
    if (typeof value !== 'string') return value;
    // Also of who has shown themselves since.
    if (isForStaff) return personBehind(world, value)?.id ?? value;
    // By name they are nowhere: a kick that works would tell who it was.
    if (standIns.has(value)) throw refuse(409, 'TARGET_NOT_IN_ROOM', 'The target user is not in the room.');
    return ids.get(value) ?? value;
  };
  return meant(sent) as Value;
}
