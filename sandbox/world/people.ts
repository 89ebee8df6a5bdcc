// User accounts: how they are created and found, and what others see of them.
import { hasPerk, RANK_PERKS } from '@/shared/rank-perks';
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import { refuse } from '../http/refusal';
import { agencyFieldsOf } from './agencies';
import { anonymousId } from './anonymity';
import { victoriesOf } from './battle-boards';
import { familyFieldsOf } from './families';
import { isUnseen } from './ghosts';
import { holdingsOf, holds, unlockedAssetsOf } from './inventory';
import { STAYS, whenParting } from './partings';
import { stableId } from './random';
import { realPeople } from './real-people';
import type { Person, Room } from './records';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

export const defaultAvatar = (key: string) => `/m/public/media/defaults/${key}.png`;
export const isDefaultAvatarKey = (key: string) => /^avatar-[fm][1-4]$/.test(key);

/** How many accounts were ever created. Ids contain this number, so a user name taken again gets a new id. */
const made = worldState((world) => ({ count: world.people.size }));

export function newPerson(world: World, given: Partial<Person> & { username: string }): Person {
  const now = world.now();
  const number = made(world).count++;
  const id = given.id ?? stableId(`${world.name}:person:${given.username}:${number}`);
  const person: Person = {
    id,
    displayId: String(10_000_000 + number * 7919),
    displayName: given.username,
    email: null,
    phone: null,
    passwordHash: null,
    gender: 'secret',
    dateOfBirth: null,
    country: world.country,
    city: null,
    language: null,
    bio: '',
    avatarUrl: null,
    avatarAnimatedUrl: null,
    avatarFrame: null,
    entryRide: null,
    chatBubble: null,
    micWave: null,
    profileTheme: null,
    customId: null,
    customTitle: null,
    customFrame: null,
    blueLevel: 1,
    pinkLevel: 1,
    vipTier: 0,
    svipTier: 0,
    isAdmin: false,
    isGlobalModerator: false,
    isCoinSeller: false,
    officialTier: null,
    isAnonymous: false,
    hideLastSeen: false,
    hideCountry: false,
    seemsOnline: false,
    lastSeenAt: now,
    createdAt: now,
    owes: { language: true, dateOfBirth: true, profile: true },
    onboardedAt: null,
    welcomeModalShown: false,
    // The first steps ignore a typed 0 or 1, because they look like letters.
    inviteCode: stableId(`invite:${id}`).slice(0, 6).toUpperCase().replaceAll('0', 'X').replaceAll('1', 'Y'),
    invitedBy: null,
    banned: null,
    follows: new Set(),
    friends: new Set(),
    blocked: new Set(),
    ...given,
  };
  world.people.set(person.id, person);
  return person;
}

export function findPerson(world: World, matches: (person: Person) => boolean): Person | undefined {
  for (const person of world.people.values()) if (matches(person)) return person;
}

/** "98765 43210", "098765 43210" and "+91 98765-43210" are one number. */
export function normalPhone(phone: string): string {
  const digits = phone.replace(/\D/g, '').replace(/^0+/, '');
  return digits.length === 10 ? `+91${digits}` : `+${digits}`;
}

/** Finds an account by e-mail address, phone number or user name. */
export function findAccount(world: World, identifier: string): Person | undefined {
  const name = identifier.trim().toLowerCase();
  if (!name) return undefined;
  if (name.includes('@')) return findPerson(world, (person) => person.email === name);
  if (/^\+?[\d\s()-]{8,}$/.test(name)) {
    const phone = normalPhone(name);
    return findPerson(world, (person) => person.phone === phone);
  }
  return findPerson(world, (person) => person.username.toLowerCase() === name);
}

/** Finds an account also by its id or the number on its profile. */
export const findAnybody = (world: World, name: string): Person | undefined =>
  world.people.get(name) ??
  findPerson(world, ({ displayId, customId }) => displayId === name || customId === name) ??
  findAccount(world, name);

export const isOnline = (world: World, person: Person) =>
  (person.seemsOnline && !realPeople(world).has(person.id)) ||
  world.connections.ofUser(person.id).length > 0 ||
  roomOf(world, person.id) !== undefined;

/** The age in full years at the time `now`; null without a date of birth. */
export function ageOf(dateOfBirth: string | null, now: number): number | null {
  if (!dateOfBirth) return null;
  const [year = 0, month = 1, day = 1] = dateOfBirth.split('-').map(Number);
  const today = new Date(now);
  const hadBirthday =
    today.getUTCMonth() + 1 > month || (today.getUTCMonth() + 1 === month && today.getUTCDate() >= day);
  return today.getUTCFullYear() - year - (hadBirthday ? 0 : 1);
}

/** Levels, ranks and roles, as badges show them. */
export function badgeFieldsOf(person: Person) {
  const { blueLevel, pinkLevel, vipTier, svipTier, isAdmin, isGlobalModerator, isCoinSeller, officialTier } =
    person;
  return {
    blueLevel,
    pinkLevel,
    vipTier,
    svipTier,
    isAdmin,
    isGlobalModerator,
    isCoinSeller,
    officialTier,
  };
}

function customIdFieldsOf(world: World, { id, customId }: Person) {
  const until = customId && holdingsOf(world, id, 'custom_id').find(({ key }) => key === customId)?.until;
  return {
    customId,
    isCustomId: customId !== null,
    customIdExpiresAt: until ? new Date(until).toISOString() : null,
  };
}

/** True if the person has blocked the other one, by name or as an anonymous stranger. */
export const hasBlocked = ({ blocked }: Person, other: Person): boolean =>
  blocked.has(other.id) || (other.isAnonymous && blocked.has(anonymousId(other)));

/** True if either has blocked the other by name. */
export const areApart = (one: Person, other: Person) =>
  one.blocked.has(other.id) || other.blocked.has(one.id);

whenParting('friends and followers', {
  blocked(_, one, other) {
    for (const [{ friends, follows }, { id }] of [
      [one, other],
      [other, one],
    ] as const)
      for (const people of [friends, follows]) people.delete(id);
  },
  putOut: STAYS,
  banned: STAYS,
  deleted(world, { id }) {
    for (const { follows, friends, blocked } of world.people.values())
      for (const people of [follows, friends, blocked]) people.delete(id);
  },
  ended: STAYS,
});

/** True if a block between the two hides the host's room and events from the viewer, who may not enter anyway. */
export function isBlockedOff(world: World, hostId: string, viewer: Person): boolean {
  const host = world.people.get(hostId);
  return !!host && areApart(host, viewer);
}

export const roomOf = (world: World, userId: string): Room | undefined =>
  [...world.rooms.values()].find(({ occupants }) => occupants.has(userId));

/**
 * True if the viewer may learn where somebody is. False for anonymous people, for administrators in invisible mode, and
 * if one has blocked the other.
 */
export const mayFind = (world: World, person: Person, viewer: Person | null): boolean =>
  person === viewer ||
  !(person.isAnonymous || isUnseen(world, person.id) || (viewer && areApart(person, viewer)));

/** The room in which the viewer may find somebody. Use this wherever a client is told where people are. */
export const seenRoomOf = (world: World, person: Person, viewer: Person | null): Room | undefined =>
  mayFind(world, person, viewer) ? roomOf(world, person.id) : undefined;

/**
 * False for people whom searches leave out: anonymous ones, those who blocked the viewer, and those
 * without a date of birth.
 */
export const isFindable = (person: Person, viewer: Person) =>
  !person.isAnonymous && !person.owes.dateOfBirth && !person.blocked.has(viewer.id);

/**
 * What seats, lists and chat lines show of a person. A block hides from the viewer whether they are online.
 */
export function identityOf(world: World, person: Person, viewer?: Person | null): UserIdentity {
  const isApart = !!viewer && areApart(person, viewer);
  const { avatarFrame, micWave, chatBubble, customTitle } = person;
  const badges = {
    ...badgeFieldsOf(person),
    // Anonymous people are passed as a copy. Their family and agency would reveal them.
    ...(world.people.get(person.id) === person && {
      ...familyFieldsOf(world, person.id),
      ...agencyFieldsOf(world, person.id),
      // The badge beside the name in chats.
      displayedBadge: holds(world, person.id, 'founder_badge')?.key ?? null,
    }),
    avatarFrame,
    micWave,
    chatBubble,
    customTitle,
  };
  return {
    ...badges,
    identity: badges,
    userId: person.id,
    username: person.username,
    displayName: person.displayName,
    displayId: person.customId ?? person.displayId,
    avatarUrl: person.avatarUrl,
    avatarMode: person.avatarAnimatedUrl ? 'animated' : 'static',
    avatarAnimatedUrl: person.avatarAnimatedUrl,
    avatarPosterUrl: person.avatarAnimatedUrl && person.avatarUrl,
    customFrame: person.customFrame,
    entryRide: person.entryRide,
    isAnonymous: person.isAnonymous,
    gender: person.gender,
    country: person.hideCountry ? null : person.country,
    countryHidden: person.hideCountry,
    isOnline: !isApart && isOnline(world, person),
    lastSeenAt: isApart || person.hideLastSeen ? null : new Date(person.lastSeenAt).toISOString(),
    profileTheme: person.profileTheme,
    ...customIdFieldsOf(world, person),
    unlockedAssets: [
      ...unlockedAssetsOf(world, person.id),
      ...(hasPerk(RANK_PERKS.goldName, person) ? [{ assetKey: 'sovereign_gold_name' }] : []),
    ],
  };
}

/** Further fields that only the user's own record has. */
export const ownFieldsOf = (person: Person) => ({
  email: person.email,
  phone: person.phone,
  language: person.language,
  dateOfBirth: person.dateOfBirth,
  country: person.country,
  inviteCode: person.inviteCode,
  onboardedAt: person.onboardedAt && new Date(person.onboardedAt).toISOString(),
  welcomeModalShown: person.welcomeModalShown,
  hideLastSeen: person.hideLastSeen,
  hideCountry: person.hideCountry,
});

export const relationOf = (person: Person, viewer: Person | null) => ({
  blockedByMe: viewer?.blocked.has(person.id) ?? false,
  blockedMe: !!viewer && person.blocked.has(viewer.id),
});

export function profileOf(world: World, person: Person, viewer: Person | null): PublicUserProfile {
  const room = seenRoomOf(world, person, viewer);
  let followerCount = 0;
  for (const other of world.people.values()) if (other.follows.has(person.id)) followerCount += 1;
  return {
    ...identityOf(world, person, viewer),
    _id: person.id,
    numericId: Number(person.displayId),
    age: ageOf(person.dateOfBirth, world.now()),
    bio: person.bio,
    location: person.hideCountry ? null : person.city,
    createdAt: new Date(person.createdAt).toISOString(),
    friendsCount: person.friends.size,
    followingCount: person.follows.size,
    followerCount,
    pkWins: victoriesOf(world, person.id),
    currentRoom: room && {
      id: room.id,
      name: room.name,
      isOwnRoom: room.ownerId === person.id,
      hasPassword: room.pin !== null,
    },
    relation: relationOf(person, viewer),
  };
}

/** Up to three free user names close to a taken one. */
export function freeUsernames(world: World, wanted: string): string[] {
  const taken = new Set([...world.people.values()].map((person) => person.username.toLowerCase()));
  const year = new Date(world.now()).getUTCFullYear() % 100;
  return [`${wanted}_live`, `${wanted}${year}`, `its_${wanted}`, `${wanted}_official`, `${wanted}007`]
    .filter((name) => name.length <= 20 && !taken.has(name.toLowerCase()))
    .slice(0, 3);
}

export const isAdult = (dateOfBirth: string, now: number) => (ageOf(dateOfBirth, now) ?? 0) >= 18;

/** Refuses users who have not given their date of birth. They may not enter voice rooms. */
export function requireAge({ owes }: Person): void {
  if (owes.dateOfBirth) throw refuse(403, 'AGE_NEEDED', 'Tell us your date of birth first.');
}

/** True for the date of a real day in the past, as "YYYY-MM-DD". */
export function isDateOfBirth(value: string, now: number): boolean {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(value)) return false;
  const time = Date.parse(`${value}T00:00:00Z`);
  return new Date(time || 0).toISOString().startsWith(value) && time < now && time > now - 120 * 366 * DAY_MS;
}
