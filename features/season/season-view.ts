// Decides what the season screen shows.
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import type { Season, SeasonAnswer, SeasonGap, SeasonProgress } from '@/shared/wire/season';

export interface Loaded<T> {
  data?: T;
  error: unknown;
  /** The first request or one of its retries is running. */
  isPending: boolean;
}

export type SeasonView =
  | { kind: 'loading' }
  | { kind: 'update'; message?: string }
  | { kind: 'failed'; message?: string }
  | { kind: 'gap'; gap: SeasonGap }
  | { kind: 'none' }
  | { kind: 'season'; season: Season };

/**
 * Undefined for a lost connection too, so such an error matches none of the statuses below.
 */
const statusOf = (error: unknown) => (error instanceof ApiError ? error.status : undefined);

/**
 * The order of the checks matters. A 426 without data would count as failed if the update check
 * came later, and a pause has no season, so it would end as none if the gap were checked last.
 */
export function chooseView(current: Loaded<SeasonAnswer>, mine: Loaded<SeasonProgress>): SeasonView {
  if (current.isPending || mine.isPending) return { kind: 'loading' };
  const { error } = current;
  // Taken from the season's error only. If just the progress is refused, the update view has no
  // message.
  const message = error ? failureText(error) : undefined;
  const isTooOld = statusOf(error) === 426 || (error instanceof ApiError && error.code === 'UPDATE_REQUIRED');
  if (isTooOld || statusOf(mine.error) === 426) return { kind: 'update', message };
  const isGone = statusOf(error) === 404;
  if (error && !isGone && !current.data) return { kind: 'failed', message };
  // After a 404, the previous data is outdated. After other errors it still counts.
  const answer = isGone ? undefined : current.data;
  const gap = answer?.gap ?? mine.data?.gap;
  // A gap object alone isn't enough: one of the three flags must confirm it.
  if (gap && (answer?.isGap || mine.data?.isGap || gap.isGap)) return { kind: 'gap', gap };
  if (!answer?.season) return { kind: 'none' };
  return { kind: 'season', season: answer.season };
}
