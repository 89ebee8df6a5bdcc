import { refreshAll } from '@/lib/query-client';

/** Keys of all queries that depend on a user's family, or on their role in it. */
export const FAMILY_KEYS = [
  'my-clan',
  'clan-details',
  'users-batch',
  'clan-leaderboard',
  'clan-applications',
  'my-clan-applications',
  'clan-rooms',
  'clan-quests',
  'clan-league-current',
  'familyTree',
  'tree-leaderboards',
].map((name) => [name]);

/** Reloads what screens show of the user's family. Resolves when it has been loaded. */
export const refreshFamily = () => refreshAll(FAMILY_KEYS);
