// Who is anonymous has neither a name nor looks for others. The id stays where gifts and moderators need it.
import { randomUUID } from 'node:crypto';
import { stableId } from './random';
import type { Person } from './records';

// Without it anybody could work out whose id a stand-in is made of.
const secret = randomUUID();

/** Stands in for the id of somebody whom nobody needs to reach. */
export const anonymousId = ({ id }: Person) => `anon_${stableId(`${secret}:${id}`).slice(0, 12)}`;

export const nameless = (person: Person): Person => ({
  ...person,
  displayName: 'Anonymous',
  username: 'Anonymous',
  displayId: '',
  avatarUrl: null,
  avatarFrame: null,
  customFrame: null,
  customTitle: null,
  chatBubble: null,
  micWave: null,
  entryRide: null,
  gender: 'secret',
  hideCountry: true,
  hideLastSeen: true,
});

/** A person as the viewer may see them; without a viewer, as everybody may. */
export const shownTo = (person: Person, viewer?: Person): Person =>
  person.isAnonymous && person !== viewer ? nameless(person) : person;
