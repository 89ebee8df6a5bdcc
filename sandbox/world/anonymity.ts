// Hides anonymous users from others: no name, no looks, and a stand-in id instead of their
// own. See ../http/door.ts.
import { randomUUID } from 'node:crypto';
import { isAnonymousId } from '@/shared/anonymous-id';
import { refuse } from '../http/refusal';
import { stableId } from './random';
import type { Person, Room } from './records';
import { type World, worldState } from './world';

/**
 * Gives each person a stand-in id that can't be worked out from the real one. Cached, because
 * every room event needs some.
 */
function standIns(): (person: Person) => string {
  const secret = randomUUID();
  const made = new Map<string, string>();
  return ({ id }) => {
    const standIn = made.get(id) ?? `anon_${stableId(`${secret}:${id}`)}`;
    made.set(id, standIn);
    return standIn;
  };
}

/** The stand-in id of an anonymous user. Others can act on the user by it without learning who it is. */
export const anonymousId = standIns();

/** The stand-in id on boards and room cards. It can't be used to find or reach anybody. */
export const unnamedId = standIns();

/** The person behind a stand-in id, even if they are no longer anonymous. */
export const personBehind = (world: World, standIn: string): Person | undefined =>
  isAnonymousId(standIn)
    ? [...world.people.values()].find((person) => anonymousId(person) === standIn)
    : undefined;

/**
 * The id to store in records that others will read. What a user does while anonymous
 * stays anonymous for good.
 */
export const keptId = (person: Person): string => (person.isAnonymous ? anonymousId(person) : person.id);

/** The person to show for an id from `keptId`. */
export function personKept(world: World, id: string): Person | undefined {
  const anonymous = personBehind(world, id);
  return anonymous ? { ...nameless(anonymous), id } : world.people.get(id);
}

/** Levels and ranks are hidden, too: together they could identify a person. */
const UNKNOWN = {
  displayName: 'Anonymous',
  username: 'Anonymous',
  displayId: '',
  bio: '',
  avatarUrl: null,
  avatarAnimatedUrl: null,
  avatarFrame: null,
  customFrame: null,
  customTitle: null,
  chatBubble: null,
  micWave: null,
  entryRide: null,
  profileTheme: null,
  customId: null,
  gender: 'secret',
  blueLevel: 1,
  pinkLevel: 1,
  vipTier: 0,
  svipTier: 0,
  isAdmin: false,
  isGlobalModerator: false,
  isCoinSeller: false,
  officialTier: null,
} satisfies Partial<Person>;

/**
 * What others get instead of an anonymous user's own values, by field. Responses and events have several names for
 * some facts, so all of them are here.
 */
export const FACELESS: Record<string, unknown> = {
  ...UNKNOWN,
  isAnonymous: true,
  name: 'Anonymous',
  userName: 'Anonymous',
  avatar: null,
  avatarMode: 'static',
  avatarPosterUrl: null,
  frame: null,
  level: 1,
  age: null,
  country: null,
  countryHidden: true,
  isOnline: true,
  lastSeenAt: null,
  clanId: null,
  clanName: null,
  clanTag: null,
  clanTier: null,
  clanRole: null,
  agencyId: null,
  agencyName: null,
  isAgencyLeader: false,
  isCustomId: false,
  customIdExpiresAt: null,
  unlockedAssets: [],
  displayedBadge: null,
  identity: {},
};

const nameless = (person: Person): Person => ({
  ...person,
  ...UNKNOWN,
  hideCountry: true,
  hideLastSeen: true,
});

/**
 * A person as boards show them. Anonymous users get another id here than in rooms: their
 * sums could give them away.
 */
export const rankedAs = (person: Person, viewer?: Person, isHidden = person.isAnonymous): Person =>
  isHidden && person !== viewer ? { ...nameless(person), id: unnamedId(person) } : person;

/** A board's entry for an id from `keptId`. Viewers find themselves by either of their ids. */
export function rankedKept(world: World, id: string, viewer?: Person): Person | undefined {
  if (viewer && id === anonymousId(viewer)) return viewer;
  const person = world.people.get(id);
  return person ? rankedAs(person, viewer) : personKept(world, id);
}

/** Refuses to show the profile of an anonymous user to others. */
export function refuseAnonymous(person: Person, viewer: Person): void {
  if (person.isAnonymous && person !== viewer)
    throw refuse(403, 'ANONYMOUS_PROFILE_HIDDEN', 'This user is anonymous right now.');
}

/** A person as the viewer may see them; without a viewer, as everybody may. */
export const shownTo = (person: Person, viewer?: Person): Person =>
  person.isAnonymous && person !== viewer ? nameless(person) : person;

/**
 * A room's lists of banned users. Whether a user appears anonymously is stored for each list separately. Otherwise a later
 * ban by name would reveal an anonymous entry on the other list.
 */
type BanList = 'banned' | 'chatBans';

/** "list:room:user" for users who were anonymous when moderators put them on a list. */
const anonymousWhenListed = worldState(() => new Set<string>());

/** Call it before a ban. A user who is not on the list yet appears by name if they are not anonymous now. */
export function rememberAnonymity(
  world: World,
  room: Room,
  person: Person,
  list: BanList,
  wasAnonymous = person.isAnonymous,
): void {
  const key = `${list}:${room.id}:${person.id}`;
  if (wasAnonymous) anonymousWhenListed(world).add(key);
  else if (!room[list].has(person.id)) anonymousWhenListed(world).delete(key);
}

/** A person as a room's lists of banned users show them: anonymous if they were so when banned. */
export const asListed = (world: World, room: Room, person: Person, list: BanList): Person =>
  anonymousWhenListed(world).has(`${list}:${room.id}:${person.id}`)
    ? { ...nameless(person), id: anonymousId(person) }
    : person;
