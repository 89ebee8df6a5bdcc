import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, keysOf } from '@/lib/query-keys';

export const CLAN_KEYS = {
  details: keysOf('clan-details'),
  leaderboard: ['clan-leaderboard'],
  applications: keysOf('clan-applications'),
  myApplications: ['my-clan-applications'],
  rooms: keysOf('clan-rooms'),
  quests: ['clan-quests'],
  league: ['clan-league-current'],
  tree: keysOf('familyTree'),
  treeBoards: keysOf('tree-leaderboards'),
} as const;

/** Keys of all queries that depend on a user's family, or on their role in it. */
export const FAMILY_KEYS = [
  APP_QUERY_KEYS.user.family,
  APP_QUERY_KEYS.user.records(),
  ...Object.values(CLAN_KEYS).map((key) => (typeof key === 'function' ? key() : key)),
];

/** Reloads what screens show of the user's family. Resolves when it has been loaded. */
export const refreshFamily = () => refreshAll(FAMILY_KEYS);
