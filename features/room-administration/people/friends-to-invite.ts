import type { Friend } from '@/features/friends/api';

const ORDER = ['online', 'in-room'];

const groupOf = ({ status = '' }: Friend) => {
  const group = ORDER.indexOf(status);
  return group < 0 ? ORDER.length : group;
};

/** Friends whose name contains the search. Those who can come at once are listed first. */
export function friendsToInvite(friends: Friend[] = [], search: string): Friend[] {
  const wanted = search.trim().toLowerCase();
  const holds = (name?: string | null) => (name ?? '').toLowerCase().includes(wanted);
  return friends
    .filter(({ username, displayName }) => holds(username) || holds(displayName))
    .sort((a, b) => groupOf(a) - groupOf(b));
}
