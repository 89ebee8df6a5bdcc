// Who is anonymous has neither a name nor looks for others, and another id than their own: see ../http/door.ts.
import { randomUUID } from 'node:crypto';
import { isAnonymousId } from '@/shared/anonymous-id';
import { refuse } from '../http/refusal';
import { stableId } from './random';
import type { Person, Room } from './records';
import { type World, worldState } from './world';

/** Makes stand-ins that nobody can work out from an id; every event in a room asks for some. */
function standIns(): (person: Person) => string {
  const secret = randomUUID();
  const made = new Map<string, string>();
  return ({ id }) => {
    const standIn = made.get(id) ?? `anon_${stableId(`${secret}:${id}`)}`;
    made.set(id, standIn);
    return standIn;
  };
}

/** Stands for the id of somebody who is anonymous: whoever sees them can reach them by it, and learns nothing. */
export const anonymousId = standIns();

/** For boards and cards, where people also stand by name: it leads to nobody, least to somebody in a room. */
export const unnamedId = standIns();

/** Whose stand-in it is, also when they have shown themselves since. */
export const personBehind = (world: World, standIn: string): Person | undefined =>
  isAnonymousId(standIn)
    ? [...world.people.values()].find((person) => anonymousId(person) === standIn)
    : undefined;

/** Under which id a deed is kept for others to read: who is anonymous when they do it stays so in it for good. */
export const keptId = (person: Person): string => (person.isAnonymous ? anonymousId(person) : person.id);

/** Whom such an id means. */
export function personKept(world: World, id: string): Person | undefined {
  const unseen = personBehind(world, id);
  return unseen ? { ...nameless(unseen), id } : world.people.get(id);
}

/** Levels and tiers, too: two of them together are as good as a name. */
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

/** By the names that answers and events have for the same things, and for what follows from them. */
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

export const nameless = (person: Person): Person => ({
  ...person,
  ...UNKNOWN,
  hideCountry: true,
  hideLastSeen: true,
});

/** On boards, which people have seen before, with the same sums beside their names. */
export const rankedAs = (person: Person, viewer?: Person, isHidden = person.isAnonymous): Person =>
  isHidden && person !== viewer ? { ...nameless(person), id: unnamedId(person) } : person;

/** As boards show whom a kept id means. People find themselves under either of theirs. */
export function rankedKept(world: World, id: string, viewer?: Person): Person | undefined {
  if (viewer && id === anonymousId(viewer)) return viewer;
  const person = world.people.get(id);
  return person ? rankedAs(person, viewer) : personKept(world, id);
}

/** What a profile holds is nobody's business while its owner is anonymous. */
export function refuseAnonymous(person: Person, viewer: Person): void {
  if (person.isAnonymous && person !== viewer)
    throw refuse(403, 'ANONYMOUS_PROFILE_HIDDEN', 'This user is anonymous right now.');
}

/** A person as the viewer may see them; without a viewer, as everybody may. */
export const shownTo = (person: Person, viewer?: Person): Person =>
  person.isAnonymous && person !== viewer ? nameless(person) : person;

/** The lists of a room, each for itself: who is on one by name and on the other without would be known for one. */
type BanList = 'banned' | 'chatBans';

/** "list:room:user" of whom moderators dealt with while they were anonymous. */
const dealtWithUnseen = worldState(() => new Set<string>());

/** Before a ban. Who is off the list and gets the next one by name stands there by name. */
export function rememberAnonymity(
  world: World,
  room: Room,
  person: Person,
  list: BanList,
  isUnseen = person.isAnonymous,
): void {
  const key = `${list}:${room.id}:${person.id}`;
  if (isUnseen) dealtWithUnseen(world).add(key);
  else if (!room[list].has(person.id)) dealtWithUnseen(world).delete(key);
}

/** As the lists of moderators show somebody: who was anonymous at the time stays so. */
export const asDealtWith = (world: World, room: Room, person: Person, list: BanList): Person =>
  dealtWithUnseen(world).has(`${list}:${room.id}:${person.id}`)
    ? { ...nameless(person), id: anonymousId(person) }
    : person;
