import { useEffect, useState } from 'react';
import type { TeenPattiMove } from '@/shared/wire/party-games';
import { bubbleText } from './words';

const SHOWN_MS = 2_400;

/** Texts about the latest move of each player, by user id. Only the newest one disappears after its timeout. */
export function useActionBubbles(
  move: TeenPattiMove | undefined,
  currentStake: number,
): Record<string, string> {
  const [bubbles, setBubbles] = useState<Record<string, string>>({});
  useEffect(() => {
    const label = move && bubbleText(move, currentStake);
    if (!move?.userId || !label) return;
    const userId = String(move.userId);
    setBubbles((held) => ({ ...held, [userId]: label }));
    const remove = () => setBubbles(({ [userId]: _, ...held }) => held);
    const timer = setTimeout(remove, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [move, currentStake]);
  return bubbles;
}
