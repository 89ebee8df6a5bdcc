import { refreshAll } from '@/lib/query-client';

/** Everything that depends on which family somebody belongs to, and on who they are in it. */
const FAMILY_KEYS = [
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
];

/** Asks for the user's family anew, as far as a screen shows it. Settles when the answers are there. */
export async function refreshFamily(...more: string[]): Promise<void> {
  await refreshAll([...FAMILY_KEYS, ...more].map((name) => [name]));
}
