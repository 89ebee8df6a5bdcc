// Who is anonymous has neither a name nor looks for others. The id stays where gifts and moderators need it.
import { randomUUID } from 'node:crypto';
import { isAnonymousId } from '@/shared/anonymous-id';
import { refuse } from '../http/refusal';
import { stableId } from './random';
import type { Person, Room } from './records';
import { type World, worldState } from './world';

// Without it anybody could work out whose id a stand-in is made of.
const secret = randomUUID();

/** Stands in for the id of somebody whom nobody needs to reach. */
export const anonymousId = ({ id }: Person) => `anon_${stableId(`${secret}:${id}`).slice(0, 12)}`;

/** Whom a moderator means by a stand-in: they may be removed, and nobody learns who it was. */
export function personBehind(world: World, userId: string): Person | undefined {
  if (!isAnonymousId(userId)) return undefined;
  return [...world.people.values()].find((person) => person.isAnonymous && anonymousId(person) === userId);
}

export const nameless = (person: Person): Person => ({
  ...person,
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
  hideCountry: true,
  hideLastSeen: true,
});

/** What a profile holds is nobody's business while its owner is anonymous. */
export function refuseAnonymous(person: Person, viewer: Person): void {
  if (person.isAnonymous && person !== viewer)
    throw refuse(403, 'ANONYMOUS_PROFILE_HIDDEN', 'This user is anonymous right now.');
}

/** A person as the viewer may see them; without a viewer, as everybody may. */
export const shownTo = (person: Person, viewer?: Person): Person =>
  person.isAnonymous && person !== viewer ? nameless(person) : person;

/** "room:user" of whom moderators dealt with while they were anonymous. */
const dealtWithUnseen = worldState(() => new Set<string>());

export function rememberAnonymity(world: World, room: Room, person: Person): void {
  if (person.isAnonymous) dealtWithUnseen(world).add(`${room.id}:${person.id}`);
}

/** As the lists of moderators show somebody: who was anonymous at the time stays so. */
export const asDealtWith = (world: World, room: Room, person: Person): Person =>
  person.isAnonymous || dealtWithUnseen(world).has(`${room.id}:${person.id}`) ? nameless(person) : person;
