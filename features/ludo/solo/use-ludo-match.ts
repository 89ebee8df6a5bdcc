/*
 * Feeds one match state from the first load, pushed updates, a poll and the replies to the user's
 * own rolls and moves. All of them go through accept, which drops states that are stale against
 * the one shown, so a late reply can't turn the board back.
 */
import { useEffect, useRef, useState } from 'react';
import {
  getActiveLudoMatch,
  getLudoMatchDetails,
  moveLudoToken,
  rollLudoDice,
} from '@/features/minigames/api';
import { isStaleLudoState, type LudoOrder, ludoOrder, onLudoState } from '@/lib/event-buses';
import { useEvent } from '@/lib/use-event';
import type { LudoMatch } from '@/shared/wire/table-games';
import { refusalOf } from '../table/ludo-table';

const POLL_MS = 10_000;
/**
 * After a push 3 s before a tick, that tick does nothing, and the next one, 13 s after the push,
 * asks the server.
 */
const SILENCE_MS = 12_000;

/** The match of the screen outside the rooms. It shows what the server has told last, and foresees nothing. */
export function useLudoMatch(userId: string, matchId?: string) {
  const [match, setMatch] = useState<LudoMatch | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [isRolling, setRolling] = useState(false);
  const isMoving = useRef(false);
  const order = useRef<LudoOrder | null>(null);
  const toldAt = useRef(0);

  // A null leaves the shown match alone, so a failed poll doesn't clear the screen.
  const accept = useEvent((told: LudoMatch | null) => {
    if (!told || (order.current && isStaleLudoState(told, order.current))) return;
    order.current = ludoOrder(told);
    setMatch(told);
  });

  useEffect(() => {
    let isWanted = true;
    const load = async () => {
      // The active match is used if no id was given or the lookup returns null, but not if the
      // lookup fails.
      const named = matchId ? await getLudoMatchDetails(matchId) : null;
      const found = named ?? (await getActiveLudoMatch()).activeMatch;
      if (isWanted) accept(found);
    };
    if (userId) load().catch(() => {});
    return () => {
      isWanted = false;
    };
  }, [matchId, userId]);

  const shownId = match?._id;
  const isLive = !!match && match.status !== 'finished' && match.status !== 'abandoned';
  useEffect(() => {
    if (!shownId || !isLive) return;
    const end = onLudoState((told) => {
      if (told._id !== shownId) return;
      toldAt.current = Date.now();
      accept(told);
    });
    // Turned off on cleanup, so a poll reply still under way can't bring back a match that was
    // dropped.
    let isWanted = true;
    const poll = setInterval(async () => {
      if (Date.now() - toldAt.current < SILENCE_MS) return;
      const found = await getLudoMatchDetails(shownId).catch(() => null);
      if (isWanted) accept(found);
    }, POLL_MS);
    return () => {
      isWanted = false;
      end();
      clearInterval(poll);
    };
  }, [shownId, isLive]);

  const roll = async () => {
    if (!match || isRolling) return;
    setRolling(true);
    try {
      accept(await rollLudoDice(match._id));
    } catch (failure) {
      setError(refusalOf(failure, 'Roll dice failed'));
    }
    setRolling(false);
  };
  const move = async (token: number) => {
    if (!match || isMoving.current) return;
    // A ref blocks a second tap at once, before React has rendered again.
    isMoving.current = true;
    try {
      accept(await moveLudoToken(match._id, token));
    } catch (failure) {
      setError(refusalOf(failure, 'Invalid token move'));
    }
    isMoving.current = false;
  };
  // Without clearing the order, the next match could be taken for a stale state of this one.
  const drop = () => {
    order.current = null;
    setMatch(null);
  };
  return { match, accept, drop, error, setError, isRolling, roll, move };
}
