// Recent answers, for those who type a text again or switch between the lists.
import type { searchUniversal } from '@/features/rooms/api';
import { session } from '@/lib/session';

export type SearchAnswer = Awaited<ReturnType<typeof searchUniversal>>;

const FRESH_MS = 60_000;
const MOST = 100;

interface Entry {
  /** Whom an answer shows as followed depends on who asked. */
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
  if (answers.size > MOST && oldest !== undefined) answers.delete(oldest);
  answers.set(key, { userId: session.userId(), storedAt: Date.now(), answer });
}

export const clearSearchCache = (): void => answers.clear();
