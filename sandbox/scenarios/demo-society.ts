// Families, agencies, couples and staff of the demo world, and accounts with enough money for everything.
import { familyCrest } from '../cdn/pictures';
import { type Agency, agencies, agencyOf } from '../world/agencies';
import { foundingRequests, invite } from '../world/agency-life';
import { appeal } from '../world/ban-appeals';
import { families, MAX_MEMBERS, tierOf } from '../world/families';
import { applications } from '../world/family-life';
import { banAccount } from '../world/moderation';
import { setOfficial } from '../world/officials';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import { exitRoom } from '../world/rooms';
import { walletOf } from '../world/wallets';
import type { World } from '../world/world';

type Find = (username: string) => Person;

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Open applications for each family. */
const APPLICANTS = 3;

/**
 * The tag goes into the ids of the family and its applications, so it must be unique. The place in
 * the list chooses the crest.
 */
const FAMILIES: {
  name: string;
  tag: string;
  level: number;
  /**
   * Also the base for the members' contributions, which are spread around `xp` / `size`.
   */
  xp: number;
  /**
   * Wanted number of members, including the named ones. The real number is lower if it exceeds
   * `MAX_MEMBERS` or the crowd runs out.
   */
  size: number;
  /** The leader first, then the officers. */
  heads: string[];
  members?: string[];
  motto: string;
}[] = [
  {
    name: 'Sunset Parivaar',
    tag: 'SUN',
    level: 14,
    xp: 1_482_300,
    size: 38,
    heads: ['asha', 'ananya_b', 'arjun.reddy'],
    members: ['ravi', 'kavya', 'sanjay.m'],
    motto: 'Chai at sunset, ghazals till sunrise. Everybody gets a seat.',
  },
  {
    name: 'Punjabi Shers',
    tag: 'SHER',
    level: 31,
    xp: 9_214_800,
    size: 96,
    heads: ['harpreet', 'gurleen', 'simran'],
    motto: 'Dhol first. Questions later.',
  },
  {
    name: 'Dilli Durbar',
    tag: 'DD',
    level: 26,
    xp: 6_030_150,
    size: 82,
    heads: ['akash_g', 'swati'],
    motto: 'Old city manners, new city beats.',
  },
  {
    name: 'Lucknow Nawabs',
    tag: 'NWB',
    level: 19,
    xp: 2_911_000,
    size: 57,
    heads: ['fatima_z', 'yusuf'],
    motto: 'Pehle aap. Always.',
  },
  {
    name: 'Malabar Melodies',
    tag: 'MAL',
    level: 11,
    xp: 804_600,
    size: 29,
    heads: ['priya_nair', 'radhika'],
    motto: 'Backwaters, monsoon and one more song.',
  },
  {
    name: 'Marina Night Owls',
    tag: 'OWL',
    level: 7,
    xp: 236_900,
    size: 18,
    heads: ['karthik_r'],
    motto: 'Filter coffee keeps us up.',
  },
  {
    name: 'Seven Sisters',
    tag: '7S',
    level: 6,
    xp: 181_250,
    size: 21,
    heads: ['lalremi', 'bikash'],
    motto: 'Hills, choirs and Bihu drums.',
  },
  {
    name: 'Goa Susegad',
    tag: 'GOA',
    level: 2,
    xp: 22_400,
    size: 9,
    heads: ['maria_dsouza'],
    motto: 'No hurry. No worry.',
  },
];

/**
 * Fills each family with its named people first and then with strangers from one shared pool.
 * People leave the pool when they are used, so nobody from it joins two families or applies to one
 * while in another. Named people are not taken out of the pool, so the crowd should not contain
 * them.
 */
function addFamilies(world: World, find: Find, crowd: Person[]) {
  const random = world.random('families');
  const free = random.shuffled(crowd);
  for (const [index, { name, tag, level, xp, size, heads, members = [], motto }] of FAMILIES.entries()) {
    const createdAt = world.now() - random.int(90, 600) * DAY_MS;
    const named = [...heads, ...members].map(find);
    // Leader, officers, named members, then the crowd; the roles below depend on this order.
    // Sunset Parivaar has 6 named people and takes 32 more to reach 38.
    const people = [...named, ...free.splice(0, Math.min(size, MAX_MEMBERS) - named.length)];
    const id = stableId(`demo:family:${tag}`);
    // Contributions are 0.2 to 2.6 times the average, and the cube keeps most of them near the low
    // end. For 1,482,300 xp and 38 people the average is about 39,000, so they run from about
    // 7,800 to 101,400. Joining dates fall between the founding and now. Weekly spending grows
    // with the square of the level: level 14 gives 196 * 16,000 = 3,136,000.
    families(world).set(id, {
      id,
      name,
      tag,
      tier: tierOf(level),
      level,
      xp,
      description: motto,
      avatarUrl: familyCrest(index + 1),
      leaderId: named[0]!.id,
      fights: level > 5,
      createdAt,
      weeklySpend: level ** 2 * 16_000,
      members: new Map(
        people.map((person, place) => [
          person.id,
          {
            role: place === 0 ? 'leader' : place < heads.length ? 'officer' : 'member',
            contributionCoins: Math.round((xp / size) * (0.2 + 2.4 * random.next() ** 3)),
            joinedAt: createdAt + Math.round(random.next() * (world.now() - createdAt)),
          },
        ]),
      ),
    });
    // Open applications.
    for (const [place, { id: userId }] of free.splice(0, APPLICANTS).entries()) {
      // Applications are 2, 11 and 20 hours old. This time is the applicant's own and hides the
      // family's founding date of the same name.
      const createdAt = world.now() - (place * 9 + 2) * HOUR_MS;
      const key = stableId(`demo:application:${tag}:${place}`);
      applications(world).set(key, {
        id: key,
        clanId: id,
        userId,
        status: 'pending',
        createdAt,
        decidedAt: null,
      });
    }
  }
}

/**
 * The place in the list sets the code: 84920 for the first, 84957 for the second. Two descriptions
 * quote these codes, so moving an entry means changing the texts.
 */
const AGENCIES: {
  name: string;
  country: string;
  /**
   * Includes the leader and the hosts, and must not be less than their number.
   */
  size: number;
  leader: string;
  hosts?: string[];
  about: string;
  /** People who have applied to the leader, some from other countries. */
  applicants?: string[];
  invited?: string[];
}[] = [
  {
    name: 'Raagini Live',
    country: 'IN',
    size: 45,
    leader: 'ravi',
    hosts: ['kavya', 'priya_nair', 'tanvi'],
    about: 'Singers, storytellers and the people who listen to them. Join with AG-84920.',
    applicants: ['pooja_v', 'hina'],
  },
  {
    name: 'Bombay Talkies',
    country: 'IN',
    size: 32,
    leader: 'sameer',
    hosts: ['yusuf'],
    about: 'Every evening a premiere. Join with AG-84957.',
    invited: ['asha'],
  },
  {
    name: 'Namma Voices',
    country: 'IN',
    size: 26,
    leader: 'nandini',
    about: 'Old Bengaluru, new songs.',
  },
  {
    name: 'Punjab Beats',
    country: 'IN',
    size: 21,
    leader: 'harpreet',
    hosts: ['gurleen'],
    about: 'If it has a dhol, it is ours.',
  },
  {
    name: 'Hooghly Nights',
    country: 'IN',
    size: 17,
    leader: 'ananya_b',
    about: 'Adda, poetry and songs of the river.',
  },
  {
    name: 'Charminar Live',
    country: 'IN',
    size: 12,
    leader: 'arjun.reddy',
    about: 'Warm rooms, warmer people.',
  },
  {
    name: 'Gulf Stars',
    country: 'AE',
    size: 4,
    leader: 'layla',
    hosts: ['omar', 'noura', 'faisal'],
    about: 'Voices between sea and sand.',
  },
];

/**
 * Works like `addFamilies`, but with a pool of its own, so a person can be in a family and an
 * agency as well. Members from the crowd come from the agency's country; named people may come
 * from anywhere.
 */
function addAgencies(world: World, find: Find, crowd: Person[]) {
  const random = world.random('agencies');
  const free = random.shuffled(crowd);
  for (const [index, plan] of AGENCIES.entries()) {
    const { name, country, size, leader, hosts = [], about, applicants = [], invited = [] } = plan;
    const named = [leader, ...hosts].map(find);
    // Gulf Stars has 4 named people for a size of 4, so it takes nobody. A negative end would make
    // `slice` count from the back and take almost everybody.
    const local = free.filter((person) => person.country === country).slice(0, size - named.length);
    for (const person of local) free.splice(free.indexOf(person), 1);
    const id = stableId(`demo:agency:${name}`);
    // Crests start at 9 because the eight families use 1 to 8. Applications are 16.8 hours old,
    // then 33.6, and so on. Their ids come from the username alone, so a person may apply to one
    // agency in this list.
    const agency: Agency = {
      id,
      code: `AG-${84_920 + index * 37}`,
      name,
      description: about,
      avatarUrl: familyCrest(9 + index),
      country,
      leaderId: named[0]!.id,
      members: new Set([...named, ...local].map((person) => person.id)),
      invited: new Set(),
      applications: applicants.map((username, place) => ({
        id: stableId(`demo:application:${username}`),
        userId: find(username).id,
        status: 'pending',
        createdAt: world.now() - (place + 1) * 0.7 * DAY_MS,
      })),
      createdAt: world.now() - random.int(60, 500) * DAY_MS,
    };
    agencies(world).set(id, agency);
    // `invited` starts empty and is filled through `invite`, after the agency has been registered.
    for (const username of invited) invite(world, agency, find(username));
  }
}

/** One official for each staff badge. */
const OFFICIALS: Record<string, string> = {
  'rohan.d': 'trial',
  nandini: 'organizer',
  'manoj.y': 'helper',
  naveen: 'bd',
  'deepak.c': 'supervisor',
  zoya: 'super_admin',
  vikram_s: 'manager',
};

/** An open request to found an agency. */
function askForAgency(world: World, crowd: Person[]): void {
  // Must run after `addAgencies`, or a person who is about to become a member could be chosen. If
  // nobody fits, no request is made.
  const founder = crowd.find(({ id, country }) => country === 'IN' && !agencyOf(world, id));
  if (!founder) return;
  foundingRequests(world).push({
    id: stableId('agency-request:open-mic'),
    userId: founder.id,
    name: 'Open Mic Collective',
    description: 'Twelve poets and singers who host every evening from eight.',
    contact: '+91 98200 41177',
    avatarUrl: founder.avatarUrl,
    status: 'pending',
    createdAt: world.now() - 9 * 3_600_000,
  });
}

const APPEALS = [
  'My little brother wrote those messages on my phone. It will not happen again.',
  'I did not know that selling coins is not allowed. Please give me one more chance.',
];

/** Two banned people who have appealed. */
function banSome(world: World, crowd: Person[]): void {
  // `filter` makes a new array, so the sorting leaves the crowd's own order alone.
  const away = crowd
    .filter(({ id, seemsOnline }) => !seemsOnline && !agencyOf(world, id))
    .sort((a, b) => b.blueLevel - a.blueLevel);
  for (const [index, reason] of APPEALS.entries()) {
    // Takes the lowest level first, then the second lowest. At least as many people must be
    // offline and without an agency as there are appeals.
    const person = away.at(-1 - index)!;
    for (const room of world.rooms.values()) exitRoom(world, room, person.id);
    banAccount(world, person, {
      minutes: null,
      reason: 'Breaks the rules again and again',
      withDevices: index > 0,
    });
    appeal(world, person, reason);
  }
}

/**
 * The order matters: the request for an agency and the bans both pick people who are in no agency,
 * so the agencies have to be complete before them.
 */
export function addSociety(world: World, find: Find, crowd: Person[]): void {
  addFamilies(world, find, crowd);
  addAgencies(world, find, crowd);
  askForAgency(world, crowd);
  banSome(world, crowd);
  for (const [username, officialTier] of Object.entries(OFFICIALS))
    setOfficial(world, find(username), { officialTier });

  // Dhruv can buy everything in the store, and Mitali can sell coins.
  Object.assign(walletOf(world, find('dhruv_p').id), {
    goldCoins: 900_000_000,
    superCoins: 400_000_000,
    diamonds: 25_000_000,
    superDiamonds: 60_000_000,
  });
  const seller = find('mitali');
  seller.isCoinSeller = true;
  // Overwrites these two balances and leaves the rest of the wallet as it was.
  Object.assign(walletOf(world, seller.id), { goldCoins: 350_000_000, superCoins: 90_000_000 });
}
