/*
 * Binds a game's window to a MatchSession, which holds the match outside React. The session is
 * opened while the window is visible, and its view is read through a subscription. Setters write
 * to the session too, so it stays the one source of what is rendered. A separate timer hook
 * reloads a match whose turn has run out unnoticed.
 */
import { useEffect, useInsertionEffect, useState, useSyncExternalStore } from 'react';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { ServerTime, TableGame } from '@/shared/wire/table-games';
import { type MatchPlace, MatchSession, type MatchView, type OnGameEvent } from './session/match-session';

/** The server removes a player who misses this many turns. */
export const MAX_MISSED_TURNS = 5;

const OVERDUE_MS = 4_000;

/** Loads the match again if a turn should be over but no event has said so. The event was missed. */
export function useOverdueTurn(
  expiresAt: ServerTime | null | undefined,
  reload: () => Promise<unknown>,
): void {
  const reloadNow = useEvent(reload);
  // Only a new deadline restarts the countdown. A new reload function on each render does not, as
  // it is no dependency.
  useEffect(() => {
    if (!expiresAt) return;
    // A turn that ends in 10 s is checked after 14 s. If it ended more than 4 s ago, the pause is
    // negative and the timer fires right away.
    const pause = new Date(expiresAt).getTime() + OVERDUE_MS - serverNow();
    // A failed reload is dropped and not tried again until expiresAt changes.
    const timer = setTimeout(() => void reloadNow().catch(() => {}), pause);
    return () => clearTimeout(timer);
  }, [expiresAt]);
}

interface Options extends MatchPlace {
  gameType: TableGame;
  visible: boolean;
  onGameEvent?: OnGameEvent;
  /** For games that show the result later than it arrives. */
  hasSeenResult?: () => boolean;
}

type Update<Value> = Value | ((held: Value) => Value);

/** The match of a game's window, and the user's actions in it. */
export function useTableMatchSession<State extends { turnExpiresAt?: ServerTime | null }>({
  gameType,
  visible,
  roomId,
  initialMatchId,
  autoJoin,
  onGameEvent,
  hasSeenResult = () => true,
}: Options) {
  // Created once per mounted component, so a later change of gameType does not reach it.
  const [session] = useState(() => new MatchSession<State>(gameType));
  const view = useSyncExternalStore(session.subscribe, session.getView);
  // Without a dependency list this runs after every commit, ahead of layout and ordinary effects,
  // so those find the newest handler in place.
  useInsertionEffect(() => session.setGameEventHandler(onGameEvent));
  const hasSeen = useEvent(hasSeenResult);
  // What open returns becomes the cleanup, which runs when the window hides or the room, match or
  // autoJoin changes.
  useEffect(
    () => (visible ? session.open({ roomId, initialMatchId, autoJoin }, hasSeen) : undefined),
    [session, visible, roomId, initialMatchId, autoJoin],
  );

  // Built once to keep their identity: callers list setters as effect dependencies, and new ones
  // would restart those effects.
  const [setters] = useState(() => {
    const setter =
      <Key extends keyof MatchView<State>>(key: Key) =>
      (update: Update<MatchView<State>[Key]>) => {
        // Read at the time of the call, so an updater does not work on the value of an old render.
        const held = session.getView()[key];
        session.change({ [key]: typeof update === 'function' ? update(held) : update } as Partial<
          MatchView<State>
        >);
      };
    return {
      setMatch: setter('match'),
      setGameState: setter('gameState'),
      setPlayers: setter('players'),
      setTurnExpiresAt: setter('turnExpiresAt'),
      setError: setter('error'),
    };
  });
  // Taken off the session and called without it, so these methods must not rely on how they are
  // called for their `this`.
  const { join, kick, addBot, invite, start, leave, forfeit, reset, reload } = session;
  const create = (options: Parameters<typeof session.create>[0]) => session.create({ roomId, ...options });
  return {
    ...view,
    ...setters,
    create,
    start,
    leave,
    forfeit,
    reset,
    reload,
    /** Props of the lobby. */
    lobby: {
      isJoining: view.busy === 'join',
      isStarting: view.busy === 'start',
      isLeaving: view.busy === 'leave',
      onJoin: join,
      onStart: start,
      onLeave: leave,
      onKick: kick,
      onAddBot: addBot,
      onInvite: invite,
    },
  };
}
