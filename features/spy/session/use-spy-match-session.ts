/*
 * Ties a `SpySession` to a component: it is created per match and user, opened in an effect, and
 * its view is read as an external store.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { SpySession, type SpyView } from './spy-session';

/**
 * One constant object, because a new snapshot on each read would make React render again and
 * again.
 */
const EMPTY_VIEW: SpyView = { state: null, loading: false, clockOffset: 0, myVote: null };
const subscribeToNothing = () => () => {};
const getEmptyView = () => EMPTY_VIEW;
const doNothing = async () => {};
const NO_ACTIONS = { describe: doNothing, vote: doNothing, guess: doNothing, refresh: doNothing };

/** State and actions of a match. Without one, the state is empty and the actions do nothing. */
export function useSpyMatchSession(matchId: string | null, currentUserId: string) {
  const session = useMemo(
    () => (matchId ? new SpySession(matchId, currentUserId) : null),
    [matchId, currentUserId],
  );
  const view = useSyncExternalStore(
    session?.subscribe ?? subscribeToNothing,
    session?.getView ?? getEmptyView,
  );
  // The function returned by `open` is the cleanup, so changing the match closes the old session.
  useEffect(() => session?.open(), [session]);
  const { describe, vote, guess, refresh } = session ?? NO_ACTIONS;
  return { ...view, describe, vote, guess, refresh };
}
