/*
 * Ties a DrawingSession to a React screen: the session is the store that the hook reads, and its
 * drawing and guessing commands are handed out beside the current view.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { useAuthStore } from '@/store/auth.store';
import { DrawingSession } from './drawing-session';

/** Follows a match of Guess My Drawing while the screen is mounted. */
export function useDrawingGame(matchId: string) {
  const userId = useAuthStore((s) => s.userId) ?? null;
  const session = useMemo(() => new DrawingSession(matchId, userId), [matchId, userId]);
  const view = useSyncExternalStore(session.subscribe, session.getView);
  // A new matchId or userId makes a new session; React then runs the cleanup that the old open
  // returned before it opens the next.
  useEffect(() => session.open(), [session]);

  const { addLocalPoint, endLocalStroke, sendLocalFill, sendLocalUndo, sendLocalClear, submitGuess } =
    session;
  const { turn, hostUserId } = view.matchState ?? {};
  return {
    ...view,
    isArtist: !!userId && turn?.artistUserId === userId,
    isHost: !!userId && hostUserId === userId,
    addLocalPoint,
    endLocalStroke,
    sendLocalFill,
    sendLocalUndo,
    sendLocalClear,
    submitGuess,
  };
}
