// Finding rooms and people: regions, filters, sorting and search.
import type { FoundUser } from '@/shared/wire/room-administration';
import { flag, page, text } from '../http/input';
import { get } from '../http/route';
import { identityOf, isBlockedOff, isFindable, mayFind } from '../world/people';
import { roomScore } from '../world/rankings';
import type { Person, Room } from '../world/records';
import { roomPins } from '../world/room-pins';
import { listItemOf } from '../world/rooms';
import type { World } from '../world/world';

/**
 * The keys are the country codes that rooms carry, and the order here is the order in which
 * clients see the regions.
 */
const REGIONS: Record<string, string> = {
  IN: 'India',
  PK: 'Pakistan',
  BD: 'Bangladesh',
  AE: 'UAE',
  SA: 'Saudi Arabia',
  US: 'USA',
  GB: 'UK',
  CA: 'Canada',
  MY: 'Malaysia',
  SG: 'Singapore',
  NP: 'Nepal',
  LK: 'Sri Lanka',
  ID: 'Indonesia',
  TR: 'Turkey',
  EG: 'Egypt',
  DE: 'Germany',
  AU: 'Australia',
  PH: 'Philippines',
};

/**
 * Moves a capital letter to its regional indicator in Unicode, two of which are drawn as a flag.
 * "I" is 73 and becomes 127,470, and "N" is 78 and becomes 127,475, which together show the flag
 * of India. Small letters would land on other symbols, so codes must be in capitals.
 */
const FROM_LETTER_TO_FLAG_SYMBOL = 127_397;

/** The flag of a country as an emoji. */
export const flagOf = (code: string) =>
  String.fromCodePoint(...[...code].map((letter) => letter.charCodeAt(0) + FROM_LETTER_TO_FLAG_SYMBOL));

/**
 * Rooms pinned by administrators first, then those pinned by rockets, then by popularity.
 * Blocked owners are left out.
 */
function liveRooms(world: World, viewer: Person): Room[] {
  // A lower place comes first. Rooms without a place share one huge number, so two of them differ
  // by 0 and the sort goes on to its next criterion.
  const placeOf = ({ id }: Room) => roomPins(world).get(id) ?? Number.MAX_SAFE_INTEGER;
  // Compares with the world's clock on each call, so a pin ends by itself once its time is over. A
  // room without a pin counts as pinned until 0.
  const isPinned = (room: Room) => Number((room.pagePinnedUntil ?? 0) > world.now());
  // Works on a copy of the rooms, so callers may sort the result again without disturbing the
  // world.
  return [...world.rooms.values()]
    .filter(({ isClosed, ownerId }) => !isClosed && !isBlockedOff(world, ownerId, viewer))
    .sort((a, b) => placeOf(a) - placeOf(b) || isPinned(b) - isPinned(a) || b.popularity - a.popularity);
}

/**
 * A friend counts only if `mayFind` agrees, because the filter would otherwise give away the room
 * of somebody who is hidden from this user.
 */
const hasFriend = (world: World, room: Room, user: Person): boolean =>
  [...user.friends].some((id) => {
    // Gives false for a friend who is elsewhere and undefined for an id without a person. Both are
    // skipped by the next line.
    const friend = room.occupants.has(id) && world.people.get(id);
    return friend && mayFind(world, friend, user);
  });

/**
 * A room must pass each filter that the query sets, and a filter that is left out lets the room
 * through. `region` wins over `country` if both are sent.
 */
function matches(world: World, room: Room, user: Person, query: Record<string, string | undefined>): boolean {
  const region = text(query.region) || text(query.country);
  const tag = text(query.tag).toLowerCase();
  const words = text(query.q).toLowerCase();
  // A tag must match as a whole, but the words may be any part of the name: "mus" finds a room
  // called "Music Hall" through `q`, but not the tag "music" through `tag`. The location must
  // match exactly, capitals included.
  return (
    (!region || region === 'ALL' || room.country === region.toUpperCase()) &&
    (!flag(query.inPk) || room.inPk) &&
    (!flag(query.hasGames) || room.hasGames) &&
    (!flag(query.activeMusic) || room.music?.isPlaying === true) &&
    (!flag(query.friends) || hasFriend(world, room, user)) &&
    (!tag || room.tags.some((candidate) => candidate.toLowerCase() === tag)) &&
    (!text(query.location) || room.location === text(query.location)) &&
    (!words || room.name.toLowerCase().includes(words))
  );
}

/**
 * Only the texts are put in small letters here, so `wanted` must be in small letters already. An
 * empty `wanted` is part of every text, so callers have to rule it out first.
 */
const includes = (wanted: string, ...texts: string[]) =>
  texts.some((candidate) => candidate.toLowerCase().includes(wanted));

/** Matches the id, its last six characters (as cards show them), the room's number, or a part of its name or tags. */
const isWantedRoom = (room: Room, wanted: string) =>
  room.id === wanted ||
  (wanted.length === 6 && room.id.endsWith(wanted)) ||
  room.displayId === wanted ||
  includes(wanted, room.name, ...room.tags);

/**
 * Ids and numbers must match completely, while a part of either name is enough.
 */
const isWantedPerson = (person: Person, wanted: string) =>
  person.id === wanted ||
  person.displayId === wanted ||
  includes(wanted, person.displayName, person.username);

/**
 * The name, picture and online state come from `identityOf`, which is told who is looking, and
 * must not be read from the person directly. `isFollowing` tells whether the viewer follows the
 * person, not the reverse.
 */
function foundUser(world: World, person: Person, viewer: Person): FoundUser {
  const { displayName, username, displayId, avatarUrl, avatarFrame, country, isOnline } = identityOf(
    world,
    person,
    viewer,
  );
  return {
    _id: person.id,
    displayName,
    username,
    displayId,
    avatarUrl,
    avatarFrame,
    online: isOnline,
    country,
    blueLevel: person.blueLevel,
    pinkLevel: person.pinkLevel,
    isFollowing: viewer.follows.has(person.id),
  };
}

export const routes = [
  get('/discovery/regions', ({ world, user }) => {
    // Built from the rooms this user can see, so that no region is offered whose list would be
    // empty.
    const present = new Set(liveRooms(world, user).map((room) => room.country));
    // Filtering the table keeps its order. A country that is missing from the table gets no entry
    // of its own, but its rooms still appear under "ALL".
    const regions = Object.entries(REGIONS).filter(([id]) => present.has(id));
    return {
      regions: [
        { id: 'ALL', label: 'All', flag: '🌐' },
        ...regions.map(([id, label]) => ({ id, label, flag: flagOf(id) })),
      ],
      myRegion: user.country,
    };
  }),

  get('/discovery/rooms', ({ world, user, query }) => {
    const found = liveRooms(world, user).filter((room) => matches(world, room, user, query));
    // Must happen before the page is cut, or only the rooms within a page would be in order.
    // Sorting is stable, so rooms with equal scores keep the order by pins and popularity.
    if (query.sort === 'most-gifts-today')
      found.sort((a, b) => roomScore(world, b, 'daily') - roomScore(world, a, 'daily'));
    const { items, nextCursor } = page(found, query);
    return { rooms: items.map((room) => listItemOf(world, room, user)), nextCursor };
  }),

  get('/discovery/for-you', ({ world, user }) => ({
    rooms: liveRooms(world, user)
      .filter((room) => room.country === user.country)
      .slice(0, 10)
      .map((room) => listItemOf(world, room, user)),
  })),

  get('/search/universal', ({ world, user, query }) => {
    const wanted = text(query.q).toLowerCase();
    // A blank search finds nothing, instead of everything.
    const rooms = wanted ? liveRooms(world, user).filter((room) => isWantedRoom(room, wanted)) : [];
    const people = wanted
      ? [...world.people.values()].filter(
          (person) => isFindable(person, user) && isWantedPerson(person, wanted),
        )
      : [];
    // The first response contains both tabs. Later pages are for one of them, and the cursor
    // is an index in its list.
    const isFirst = !query.cursor;
    // With a cursor and `tab=people`, the rooms are left empty, because the cursor counts people
    // then. With a cursor and any other tab, the people are left empty instead.
    const roomPage = page(isFirst || query.tab !== 'people' ? rooms : [], query);
    const peoplePage = page(isFirst || query.tab === 'people' ? people : [], query);
    // The counts are taken from the full lists, so each tab can show its total whichever page is
    // asked for. If both lists go on, the cursor of the rooms is returned.
    return {
      rooms: roomPage.items.map((room) => listItemOf(world, room, user)),
      users: peoplePage.items.map((person) => foundUser(world, person, user)),
      counts: { rooms: rooms.length, people: people.length },
      nextCursor: roomPage.nextCursor ?? peoplePage.nextCursor,
    };
  }),

  get('/search/by-id', ({ world, user, query }) => {
    // Compared exactly with the displayed number. Unlike the universal search, names, tags and
    // internal ids are not tried.
    const wanted = text(query.q);
    const room = liveRooms(world, user).find((candidate) => candidate.displayId === wanted);
    const person = [...world.people.values()].find(
      (candidate) => candidate.displayId === wanted && isFindable(candidate, user),
    );
    // Finding nothing is a normal answer with nulls, not an error.
    return {
      room: room ? listItemOf(world, room, user) : null,
      user: person ? identityOf(world, person, user) : null,
    };
  }),
];
