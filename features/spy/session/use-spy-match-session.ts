import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { SpySession, type SpyView } from './spy-session';

const NOTHING: SpyView = { state: null, loading: false, clockOffset: 0, myVote: null };
const nobody = () => () => {};
const nothing = () => NOTHING;
const later = async () => {};
const idle = { describe: later, vote: later, guess: later, refresh: later };

/** State and actions of a match; an empty state without one. */
export function useSpyMatchSession(matchId: string | null, currentUserId: string) {
  const session = useMemo(
    () => (matchId ? new SpySession(matchId, currentUserId) : null),
    [matchId, currentUserId],
  );
  const view = useSyncExternalStore(session?.subscribe ?? nobody, session?.getView ?? nothing);
  useEffect(() => session?.open(), [session]);
  const { describe, vote, guess, refresh } = session ?? idle;
  return { ...view, describe, vote, guess, refresh };
}
