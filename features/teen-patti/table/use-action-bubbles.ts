import { useEffect, useRef, useState } from 'react';
import type { TeenPattiMove } from '@/shared/wire/party-games';
import { bubbleText } from './words';

const SHOWN_MS = 2_400;

/** Texts about the latest move of each player, by user id. Each disappears after its own timeout. */
export function useActionBubbles(
  move: TeenPattiMove | undefined,
  currentStake: number,
): Record<string, string> {
  const [bubbles, setBubbles] = useState<Record<string, string>>({});
  const timers = useRef(new Map<string, ReturnType<typeof setTimeout>>());
  useEffect(() => {
    const label = move && bubbleText(move, currentStake);
    if (!move?.userId || !label) return;
    const userId = String(move.userId);
    setBubbles((held) => ({ ...held, [userId]: label }));
    clearTimeout(timers.current.get(userId));
    const remove = () => setBubbles(({ [userId]: _, ...held }) => held);
    timers.current.set(userId, setTimeout(remove, SHOWN_MS));
  }, [move, currentStake]);
  useEffect(() => {
    const running = timers.current;
    return () => {
      for (const timer of running.values()) clearTimeout(timer);
    };
  }, []);
  return bubbles;
}
