// Caches recent results, for users who repeat a search or switch between the tabs.
import type { searchUniversal } from '@/features/rooms/api';
import { session } from '@/lib/session';

export type SearchAnswer = Awaited<ReturnType<typeof searchUniversal>>;

const FRESH_MS = 60_000;
const MAX_ENTRIES = 100;

interface Entry {
  /** Each entry belongs to one user, because the results say whom they follow. */
  userId: string | null;
  storedAt: number;
  answer: SearchAnswer;
}

const answers = new Map<string, Entry>();

export function getCachedSearch(key: string): SearchAnswer | undefined {
  const entry = answers.get(key);
  if (!entry) return undefined;
  if (Date.now() - entry.storedAt <= FRESH_MS && entry.userId === session.userId()) return entry.answer;
  answers.delete(key);
  return undefined;
}

export function setCachedSearch(key: string, answer: SearchAnswer): void {
  const [oldest] = answers.keys();
  if (answers.size > MAX_ENTRIES && oldest !== undefined) answers.delete(oldest);
  answers.set(key, { userId: session.userId(), storedAt: Date.now(), answer });
}

export const clearSearchCache = (): void => answers.clear();
