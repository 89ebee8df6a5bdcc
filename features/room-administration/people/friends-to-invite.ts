import type { Friend } from '@/features/friends/api';
import { contains } from '@/lib/search-text';

const ORDER = ['online', 'in-room'];

const groupOf = ({ status = '' }: Friend) => {
  const group = ORDER.indexOf(status);
  return group < 0 ? ORDER.length : group;
};

/** Friends whose name contains the search. Those who can come at once are listed first. */
export function friendsToInvite(friends: Friend[] = [], search: string): Friend[] {
  const holds = (name?: string | null) => contains(name, search.trim());
  return friends
    .filter(({ username, displayName }) => holds(username) || holds(displayName))
    .sort((a, b) => groupOf(a) - groupOf(b));
}
