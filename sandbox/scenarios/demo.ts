// The world that `npm start` opens: a busy evening.
import { avatarPictures, roomPicture } from '../cdn/pictures';
import { beginAgencyMonths } from '../world/agency-targets';
import { beginBattlePrizes } from '../world/battle-boards';
import { beginCampaigns } from '../world/campaigns';
import { beginCoronations } from '../world/coronation';
import { beginCouples } from '../world/couple-rings';
import { beginLeague } from '../world/family-league';
import { beginWars } from '../world/family-wars';
import { beginGamePrizes } from '../world/game-boards';
import { demoPasswordHash } from '../world/passwords';
import { defaultAvatar, newPerson } from '../world/people';
import { stableId } from '../world/random';
import type { Person, Room } from '../world/records';
import { beginBounties } from '../world/room-bounty';
import { keepFighting } from '../world/room-pk';
import { keepShowing } from '../world/room-watch';
import { newRoom, roomLevel } from '../world/rooms';
import { beginSeasons } from '../world/season';
import type { World } from '../world/world';
import { addChats } from './demo-chats';
import { crowd } from './demo-crowd';
import { addLongChats } from './demo-long-chats';
import { addMoments } from './demo-moments';
import { demoPeople, faces } from './demo-people';
import { covers, demoRooms } from './demo-rooms';
import { addSociety } from './demo-society';
import { dress, fillWardrobes } from './demo-wardrobe';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const VIP_TIERS = 6;
const SVIP_TIERS = 11;
const CROWD = 380;
const CRICKET_FILM = 'lastover_04';
const LOCATIONS: Record<string, string> = {
  IN: 'India',
  MY: 'Malaysia',
  PK: 'Pakistan',
  SG: 'Singapore',
  AE: 'UAE',
  US: 'USA',
};

export const DEMO_ACCOUNTS = ['asha', 'ravi', 'meera', 'kabir'] as const;
const PHONES: Record<string, string> = { asha: '+919876543210', ravi: '+919876501234' };

const personId = (username: string) => stableId(`demo:person:${username}`);
const roomId = (name: string) => stableId(`demo:room:${name}`);
const coverOf = (name: string) => roomPicture(covers[name] ?? 1);

/** Gives each person an avatar. None is repeated before all are in use. */
function pictureDealer() {
  const pictures = avatarPictures();
  const chosen = Object.values(faces);
  const left = (gender: 'female' | 'male') =>
    pictures[gender].filter((path) => !chosen.some((face) => path.includes(`/${face}.`)));
  const piles = { female: left('female'), male: left('male') };
  return (username: string, gender: 'female' | 'male'): string => {
    const own = faces[username];
    const suiting = own && pictures[gender].find((path) => path.includes(`/${own}.`));
    if (suiting) return suiting;
    if (piles[gender].length === 0) piles[gender] = [...pictures[gender]];
    return piles[gender].shift() ?? defaultAvatar(`avatar-${gender[0]}1`);
  };
}

function addPeople(world: World): Person[] {
  const random = world.random('people');
  const pictureFor = pictureDealer();
  const everybody = [...demoPeople, ...crowd(world.random('crowd'), CROWD)];
  return everybody.map(([username, displayName, gender, country, city, bio], index) => {
    // The first people after the demo accounts get one tier each, so that every tier appears. In the crowd only some
    // have one.
    const place = index - DEMO_ACCOUNTS.length;
    const placeInCrowd = index - demoPeople.length;
    const crowdTier = (oneIn: number, highest: number) =>
      placeInCrowd >= 0 && placeInCrowd % oneIn === 0 ? ((placeInCrowd / oneIn) % highest) + 1 : 0;
    const svipTier = place >= 0 && place < SVIP_TIERS ? place + 1 : crowdTier(11, 5);
    const isVip = place >= SVIP_TIERS && place < SVIP_TIERS + VIP_TIERS;
    const vipTier = isVip ? place - SVIP_TIERS + 1 : crowdTier(7, VIP_TIERS);
    const level = (high: number) => Math.ceil(random.next() ** 2 * high);
    return newPerson(world, {
      id: personId(username),
      displayId: String(10_482_913 + index * 7919),
      username,
      displayName,
      gender,
      country,
      city,
      bio,
      email: `${username}@example.com`,
      phone: PHONES[username] ?? null,
      passwordHash: demoPasswordHash(),
      dateOfBirth: `${random.int(1985, 2004)}-0${random.int(1, 9)}-${random.int(10, 28)}`,
      language: country === 'IN' && index % 3 === 2 ? 'hi' : 'en',
      avatarUrl: pictureFor(username, gender),
      blueLevel: level(80) + svipTier * 4 + vipTier * 2,
      pinkLevel: level(60) + svipTier * 2,
      vipTier,
      svipTier,
      seemsOnline: place >= 0 && random.next() < 0.8,
      lastSeenAt: world.now() - random.int(1, 72) * HOUR_MS,
      createdAt: world.now() - random.int(30, 900) * DAY_MS,
      owes: { language: false, dateOfBirth: false, profile: false },
      onboardedAt: world.now() - 20 * DAY_MS,
      welcomeModalShown: true,
    });
  });
}

function shapeDemoAccounts(world: World) {
  const [asha, ravi, meera, kabir] = DEMO_ACCOUNTS.map((name) => world.people.get(personId(name))!) as [
    Person,
    Person,
    Person,
    Person,
  ];
  for (const person of [asha, ravi, meera]) person.language = 'en';
  Object.assign(asha, { blueLevel: 34, pinkLevel: 21, vipTier: 3 });
  Object.assign(ravi, { blueLevel: 18, pinkLevel: 9 });
  Object.assign(meera, { blueLevel: 52, pinkLevel: 40, svipTier: 5, isAdmin: true, isGlobalModerator: true });
  fillWardrobes(world, asha, ravi, meera);
  Object.assign(kabir, {
    displayName: 'kabir',
    gender: 'secret',
    dateOfBirth: null,
    language: null,
    avatarUrl: null,
    blueLevel: 1,
    pinkLevel: 1,
    owes: { language: true, dateOfBirth: true, profile: true },
    onboardedAt: null,
    welcomeModalShown: false,
    createdAt: world.now() - HOUR_MS,
    lastSeenAt: world.now() - HOUR_MS,
  });
}

/** Makes people follow each other. Friends do so mutually. */
function befriend(world: World, people: Person[]) {
  const random = world.random('friends');
  const settled = people.slice(0, demoPeople.length).filter((person) => person.onboardedAt !== null);
  for (const person of settled) {
    for (const other of random.shuffled(settled).slice(0, 9)) {
      if (other === person) continue;
      person.follows.add(other.id);
      if (random.next() < 0.5) {
        other.follows.add(person.id);
        person.friends.add(other.id);
        other.friends.add(person.id);
      }
    }
  }
  const [asha, ravi] = people;
  if (!asha || !ravi) return;
  for (const [one, other] of [
    [asha, ravi],
    [ravi, asha],
  ] as const) {
    one.follows.add(other.id);
    one.friends.add(other.id);
  }
}

function seat(room: Room, person: Person, seatIndex: number, micMuted = false) {
  const place = room.seats[seatIndex];
  if (!place || place.userId) return;
  room.occupants.add(person.id);
  Object.assign(place, { userId: person.id, micMuted });
}

/** Rooms that tests refer to by name. */
function addKnownRooms(world: World, person: (username: string) => Person) {
  const sunset = newRoom(world, {
    id: roomId('Sunset Lounge'),
    name: 'Sunset Lounge',
    ownerId: person('asha').id,
    description: 'Good evening! Take a seat, the sky is free tonight 🌇',
    welcomeMessage: 'Welcome to Sunset Lounge!',
    tags: ['Music', 'Yaari Dosti', 'Chat'],
    photoUrl: coverOf('Sunset Lounge'),
    maxSeats: 10,
    theme: 'cyberpunk-neon',
    lifetimeGiftedValue: 3_400_000,
    popularity: 8640,
    usualGifts: 642_000,
    pagePinnedUntil: world.now() + 30 * DAY_MS,
    eliteTagUntil: world.now() + 30 * DAY_MS,
  });
  for (const [index, name] of ['ananya_b', 'arjun.reddy', 'gurleen', 'sanjay.m'].entries()) {
    const micMuted = name === 'sanjay.m';
    seat(sunset, person(name), index + 1, micMuted);
  }
  for (const name of ['kavya', 'rohan.d', 'mitali']) sunset.occupants.add(person(name).id);
  sunset.admins.add(person('ananya_b').id);
  sunset.moderators.add(person('arjun.reddy').id);
  for (const name of ['ravi', 'ananya_b', 'arjun.reddy', 'gurleen', 'kavya'])
    sunset.subscribers.add(person(name).id);

  const locked = newRoom(world, {
    id: roomId('Locked Den'),
    name: 'Locked Den',
    ownerId: person('vikram_s').id,
    description: 'Friends only. Ask for the PIN.',
    tags: ['Gaming', 'Yaari Dosti'],
    photoUrl: coverOf('Locked Den'),
    pin: '1234',
    theme: 'inferno-devil',
    popularity: 5210,
    hasGames: true,
  });
  seat(locked, person('vikram_s'), 0);
  const micMuted = true;
  seat(locked, person('imran_k'), 2, micMuted);

  newRoom(world, {
    id: roomId('Quiet Corner'),
    name: 'Quiet Corner',
    ownerId: person('ishita').id,
    description: 'Nobody here yet. Be the first.',
    tags: ['Chat'],
    photoUrl: coverOf('Quiet Corner'),
    maxSeats: 5,
    popularity: 12,
  });

  const closed = newRoom(world, {
    id: roomId('Closed Curtain'),
    name: 'Closed Curtain',
    ownerId: person('fatima_z').id,
    description: 'This room has ended.',
    tags: ['Ghazal'],
    photoUrl: coverOf('Closed Curtain'),
    isClosed: true,
  });
  // A closed room, which only its followers can still see.
  for (const name of ['asha', 'ravi', 'yusuf']) closed.subscribers.add(person(name).id);

  const banned = newRoom(world, {
    id: roomId('Velvet Rope'),
    name: 'Velvet Rope',
    ownerId: person('layla').id,
    description: 'Not everybody gets in.',
    tags: ['Party', 'Dating'],
    country: 'AE',
    location: 'UAE',
    photoUrl: coverOf('Velvet Rope'),
    theme: 'romantic-velvet',
    popularity: 4980,
  });
  for (const name of ['asha', 'ravi', 'kabir']) banned.banned.add(person(name).id);
  seat(banned, person('layla'), 0);
}

function addLiveRooms(world: World, person: (username: string) => Person) {
  const random = world.random('rooms');
  const taken = new Set([...world.rooms.values()].flatMap((room) => [...room.occupants]));
  for (const [index, [name, username, country, tags, description, extras = {}]] of demoRooms.entries()) {
    const owner = person(username);
    const lifetimeGiftedValue = Math.round(random.next() ** 3 * 90e6);
    const room = newRoom(world, {
      id: roomId(name),
      name,
      description,
      tags,
      country,
      location: LOCATIONS[country] ?? 'Global',
      ownerId: owner.id,
      photoUrl: coverOf(name),
      maxSeats: extras.seats ?? 9,
      theme: extras.theme ?? 'default',
      lifetimeGiftedValue,
      level: roomLevel(lifetimeGiftedValue),
      popularity: Math.round(7800 * 0.9 ** index + random.int(20, 400)),
      usualGifts: random.int(0, 90) * 1000,
      eliteTagUntil: index % 9 === 2 ? world.now() + 7 * DAY_MS : null,
      inPk: extras.pk ?? false,
      hasGames: extras.games ?? false,
    });
    if (extras.music)
      room.music = { isPlaying: true, url: null, title: extras.music, playedByUserId: owner.id };
    if (!taken.has(owner.id)) seat(room, owner, 0);
  }
}

/** Puts all remaining people into rooms, more into the popular ones. */
function fillRooms(world: World, people: Person[]) {
  const random = world.random('guests');
  const taken = new Set([...world.rooms.values()].flatMap((room) => [...room.occupants]));
  const guests = people.slice(DEMO_ACCOUNTS.length).filter((person) => !taken.has(person.id));
  const rooms = [...world.rooms.values()].filter(
    (room) => !room.isClosed && room.pin === null && room.popularity > 100,
  );
  // Popular rooms are listed several times, so that they are picked more often.
  const places = rooms.flatMap((room) => Array<Room>(Math.ceil(Math.sqrt(room.popularity) / 4)).fill(room));
  for (const person of guests) {
    const room = random.pick(places);
    room.occupants.add(person.id);
    // The seats of Sunset Lounge are fixed.
    if (room.name !== 'Sunset Lounge' && random.next() < 0.6) {
      seat(room, person, random.int(1, room.maxSeats - 1), random.next() < 0.4);
    }
  }
}

/** Starts the battles between rooms that are marked as fighting. */
function beginBattles(world: World) {
  const fighting = [...world.rooms.values()].filter((room) => room.inPk);
  for (let i = 0; i + 1 < fighting.length; i += 2) keepFighting(world, fighting[i]!, fighting[i + 1]!);
}

export function buildDemo(world: World): void {
  const people = addPeople(world);
  shapeDemoAccounts(world);
  // The main demo accounts are left out: an entrance effect would cover each room they enter.
  dress(world, people.slice(DEMO_ACCOUNTS.length));
  befriend(world, people);
  const byUsername = new Map(people.map((person) => [person.username, person]));
  const person = (username: string) => {
    const found = byUsername.get(username);
    if (!found) throw new Error(`Nobody in the demo world is called ${username}`);
    return found;
  };
  addKnownRooms(world, person);
  addLiveRooms(world, person);
  fillRooms(world, people);
  beginBattles(world);
  beginCouples(world);
  beginSeasons(world);
  keepShowing(world, world.rooms.get(roomId('Cricket Fever Live'))!, CRICKET_FILM);
  addSociety(world, person, people.slice(demoPeople.length));
  beginLeague(world);
  beginWars(world);
  beginGamePrizes(world);
  beginBattlePrizes(world);
  beginCoronations(world);
  beginBounties(world);
  beginAgencyMonths(world);
  beginCampaigns(world);
  addChats(world, person);
  addLongChats(world, person);
  addMoments(world, person, people.slice(demoPeople.length));
}
