// Other people: their identities, public profiles, and the rooms they are in.
import type { RoomPresence } from '@/shared/wire/identity';
import { text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post, type Route } from '../http/route';
import { refuseAnonymous, shownTo } from '../world/anonymity';
import {
  ageOf,
  identityOf,
  isFindable,
  ownFieldsOf,
  profileOf,
  relationOf,
  seenRoomOf,
} from '../world/people';
import { standingOf } from '../world/rankings';
import { routes as badges } from './users-badges';
import { routes as ownProfile, voiceBioOf } from './users-me';

/**
 * Answers lookups of other people and joins the own-profile and badge routes into one list. Every
 * lookup passes the viewer along, since what is shown depends on who asks. Anonymity is handled in
 * two ways: the batch goes through `shownTo` and leaves details out, while a single profile is
 * refused.
 */
const isPerson = <T>(found: T | undefined): found is T => found !== undefined;

/**
 * In the batch, repeated ids collapse and unknown ones drop out, so the answer can be shorter than
 * the request and must be matched by id, not by position.
 */
export const routes: Route[] = [
  ...ownProfile,
  ...badges,

  post('/users/batch', ({ world, user, body }) =>
    [...new Set(texts(body.ids))]
      .map((id) => world.people.get(id))
      .filter(isPerson)
      .map((person) => shownTo(person, user))
      .map((person) => ({
        ...identityOf(world, person, user),
        bio: person.bio,
        ...(!person.isAnonymous && {
          age: ageOf(person.dateOfBirth, world.now()),
          createdAt: new Date(person.createdAt).toISOString(),
          voiceBio: voiceBioOf(world, person, user),
          relation: relationOf(person, user),
        }),
        ...(person === user && {
          ...ownFieldsOf(user),
          totalReceivedValue: standingOf(world, user).received.lifetime,
        }),
      })),
  ),

  post('/users/room-presence', ({ world, user, body }) => {
    const presence: RoomPresence = {};
    // Ids after the first 100 are ignored. People without a room that this viewer may see are
    // missing from the answer, with no reason given.
    for (const id of texts(body.ids).slice(0, 100)) {
      const person = world.people.get(id);
      const room = person && seenRoomOf(world, person, user);
      if (room)
        presence[id] = { roomId: room.id, hasPassword: room.pin !== null, inOwnRoom: room.ownerId === id };
    }
    return presence;
  }),

  get('/users/search', ({ world, user, query }) => {
    const wanted = text(query.q).toLowerCase();
    // Without this, an empty search would match everybody, because every string includes the empty
    // one.
    if (!wanted) return [];
    // Names match in part, the two ids only as a whole. The cut to 30 comes after both filters, so
    // hidden people don't use up places.
    return [...world.people.values()]
      .filter((person) => person !== user && isFindable(person, user))
      .filter(
        (person) =>
          person.displayName.toLowerCase().includes(wanted) ||
          person.username.toLowerCase().includes(wanted) ||
          person.displayId === wanted ||
          person.customId === wanted,
      )
      .slice(0, 30)
      .map((person) => identityOf(world, person, user));
  }),

  get('/users/:id', ({ world, user, params }) => {
    const person = world.people.get(params.id === 'me' ? user.id : params.id);
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'This user no longer exists.');
    refuseAnonymous(person, user);
    const voiceBio = voiceBioOf(world, person, user);
    const profile = { ...profileOf(world, person, user), ...(voiceBio && { voiceBio }) };
    // The caller's own fields are added only when the record is the caller's own, whether reached
    // by `me` or by id.
    return person === user ? { ...profile, ...ownFieldsOf(user) } : profile;
  }),
];
