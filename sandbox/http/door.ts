// Everything that the sandbox sends, and every id that clients send, passes through here to protect
// anonymous users. To others such a user is two people. The one with the real name has friends, chats
// and a past, but is in no room. "Anonymous" has a stand-in id, sits in rooms, talks and plays. No
// answer may connect the two.
import { anonymousId, FACELESS, personBehind } from '../world/anonymity';
import type { Connection } from '../world/connections';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { inDialect } from './dialect';
import { refuse } from './refusal';

/** Calls and events that use real names and ids. "me" and "room" are the two sockets. */
const BY_NAME = new RegExp(
  `^(?:${[
    '\\w+ /(?:agencies|auth|chat|clans|comments|conversations|cp|economy/invites|follows|groups|me|merchant|messages)\\b',
    '\\w+ /(?:moments|notifications|room-events|social|support|users)\\b',
    // A room's staff, followers, guests of honour and banned users are listed by name, too.
    '\\w+ /rooms/:id/(?:admins|moderators|subscribers|invite|transfer-ownership|genies-bounty|banned|unban)\\b',
    '(?:GET|DELETE) /rooms/:id/chat-bans\\b',
    'me (?:CHAT|CP|DM|FRIEND|GROUP|KINSHIP|MESSAGE|NOTIFICATION|TYPING|USER)_',
    'room ROOM_ADMINS_UPDATED',
  ].join('|')})`,
);
/** Calls of staff and moderators. They see real names, and may send either id. */
const BY_STAFF = /^\w+ \/(?:admin|moderation|power-console|reports|sandbox|system-config)\b/;
/**
 * Fields that hold real ids even where others are hidden: everybody knows a room's owner, even while the owner sits
 * there anonymously.
 */
const HELD_BY_NAME = /^(?:owner|(?:admins|moderators|activeEvent|blockedIds|pinnedAvatar|tierHistory)$)/;

type StandIns = ReadonlyMap<string, string>;

/** The stand-in ids of all anonymous users except the viewer, by real id. */
function standInsFor(world: World, viewer?: string): StandIns {
  const found = new Map<string, string>();
  for (const person of world.people.values())
    if (person.isAnonymous && person.id !== viewer) found.set(person.id, anonymousId(person));
  return found;
}

const lowerFirst = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);

/**
 * Hides the name, picture and so on of the user in `idField`: "senderName" for "senderId", "avatarUrl" for "userId".
 */
function hideFace(record: Record<string, unknown>, idField: string): void {
  const role = idField.replace(/_?(?:user)?id$/i, '');
  for (const field of Object.keys(record)) {
    const fact = field.startsWith(role) ? lowerFirst(field.slice(role.length)) : '';
    // Texts such as "Anonymous +2" reveal nobody and can stay.
    const isNameless = String(record[field]).startsWith('Anonymous');
    if (Object.hasOwn(FACELESS, fact) && !isNameless) record[field] = FACELESS[fact];
  }
}

/** A copy of an answer or event, with stand-ins instead of the ids, names and pictures of anonymous users. */
function withStandIns(value: unknown, standIns: StandIns): unknown {
  if (typeof value === 'string') return standIns.get(value) ?? value;
  if (Array.isArray(value)) return value.map((item) => withStandIns(item, standIns));
  if (!value || typeof value !== 'object') return value;
  const entries = Object.entries(value);
  const record = Object.fromEntries(
    entries.map(([field, item]) => [
      standIns.get(field) ?? field,
      HELD_BY_NAME.test(field) ? item : withStandIns(item, standIns),
    ]),
  );
  for (const [field, item] of entries)
    if (typeof item === 'string' && standIns.has(item) && !HELD_BY_NAME.test(field)) hideFace(record, field);
  return record;
}

/** Hides anonymous users in what is sent to the viewer, unless the call or event `where` uses real names. */
function hideAnonymous<Value>(world: World, viewer: string | undefined, where: string, value: Value): Value {
  if (BY_NAME.test(where) || BY_STAFF.test(where)) return value;
  const standIns = standInsFor(world, viewer);
  return standIns.size > 0 ? (withStandIns(value, standIns) as Value) : value;
}

/** The answer as this viewer may see it. `route` is the call's pattern, "GET /rooms/:id". */
export const answerTo = (world: World, viewer: Person | null, route: string, answer: unknown): unknown =>
  hideAnonymous(world, viewer?.id, route, answer);

/** An event as the owner of this socket may see it. */
export const frameTo = <Frame extends { type: string }>(
  world: World,
  { userId, roomId }: Pick<Connection, 'userId' | 'roomId'>,
  frame: Frame,
): Frame => {
  const where = `${roomId ? 'room' : 'me'} ${frame.type}`;
  return inDialect(world, where, hideAnonymous(world, userId, where, frame));
};

/** A client's message in which stand-in ids are replaced by the real ones. */
export function withRealIds<Value>(world: World, viewer: Person | null, route: string, sent: Value): Value {
  if (BY_NAME.test(route)) return sent;
  const standIns = standInsFor(world, viewer?.id);
  const isForStaff = BY_STAFF.test(route);
  if (standIns.size === 0 && !isForStaff) return sent;
  const ids = new Map([...standIns].map(([id, standIn]) => [standIn, id]));
  const replaceStandIns = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(replaceStandIns);
    if (value && typeof value === 'object' && !Buffer.isBuffer(value))
      return Object.fromEntries(Object.entries(value).map(([field, item]) => [field, replaceStandIns(item)]));
    if (typeof value !== 'string') return value;
    // This also finds users by their stand-in id who are no longer anonymous.
    if (isForStaff) return personBehind(world, value)?.id ?? value;
    // By their real id, anonymous users are in no room. A kick that works would reveal them.
    if (standIns.has(value)) throw refuse(409, 'TARGET_NOT_IN_ROOM', 'The target user is not in the room.');
    return ids.get(value) ?? value;
  };
  return replaceStandIns(sent) as Value;
}
