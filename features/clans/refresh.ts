import { refreshAll } from '@/lib/query-client';

/** Keys of everything that depends on which family somebody belongs to, and on who they are in it. */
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

/** Asks for the user's family anew, as far as a screen shows it. Settles when the answers are there. */
export const refreshFamily = () => refreshAll(FAMILY_KEYS);
