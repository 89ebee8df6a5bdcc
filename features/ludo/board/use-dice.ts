import { useEffect, useRef, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import type { LudoMatch } from '@/shared/wire/table-games';

/** How long the die tumbles for a roll of another player. */
const OTHERS_ROLL_MS = 700;
/** How long the die tumbles after a tap if the caller doesn't start a roll. */
const PENDING_MS = 2_500;

interface DiceInput {
  match: LudoMatch;
  isMyTurn: boolean;
  /** The request for the user's roll is running. */
  isRolling: boolean;
  playSound: (sound: string) => void;
}

export interface Dice {
  value: number;
  isTumbling: boolean;
  canTap: boolean;
  tap: () => void;
}

/** `isOn` is true for `ms` after each call of `begin`. */
function useMoment(ms: number) {
  const [isOn, setOn] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const end = () => {
    clearTimeout(timer.current);
    setOn(false);
  };
  const begin = () => {
    clearTimeout(timer.current);
    setOn(true);
    timer.current = setTimeout(() => setOn(false), ms);
  };
  useEffect(() => () => clearTimeout(timer.current), []);
  return { isOn, begin, end };
}

/** What the die shows and when it tumbles, for the rolls of the user and of others. */
export function useDice({ match, isMyTurn, isRolling, playSound }: DiceInput): Dice {
  const { currentTurnUserId, canRoll, lastDiceValue, status } = match;
  const [value, setValue] = useState(lastDiceValue || 1);
  if (lastDiceValue && lastDiceValue !== value) setValue(lastDiceValue);
  const pending = useMoment(PENDING_MS);
  const remote = useMoment(OTHERS_ROLL_MS);

  const hasRolledHere = useRef(false);
  const wasRolling = useRef(false);
  const follow = useEvent(() => {
    if (isRolling) {
      hasRolledHere.current = true;
      playSound('dice_shake');
    } else if (wasRolling.current) pending.end();
    wasRolling.current = isRolling;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when a roll begins or ends
  useEffect(() => follow(), [isRolling]);

  const isFirst = useRef(true);
  const showOthersRoll = useEvent(() => {
    const wasFirst = isFirst.current;
    isFirst.current = false;
    if (wasFirst || canRoll || lastDiceValue == null) return;
    if (!hasRolledHere.current) {
      remote.begin();
      playSound('dice_shake');
    }
    hasRolledHere.current = false;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of any of them may mean a roll
  useEffect(() => showOthersRoll(), [currentTurnUserId, canRoll, lastDiceValue]);

  const chime = useEvent(() => {
    if (isMyTurn && status === 'in_progress') playSound('turn_chime');
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each turn
  useEffect(() => chime(), [currentTurnUserId, isMyTurn]);

  return {
    value,
    isTumbling: isRolling || pending.isOn || remote.isOn,
    canTap: isMyTurn && !!canRoll && !isRolling && !pending.isOn,
    tap: pending.begin,
  };
}
