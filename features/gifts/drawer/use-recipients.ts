import { useState } from 'react';
import { tick } from '@/lib/platform/haptics';
import { useAuthStore } from '@/store/auth.store';
import {
  areAllSelected,
  findRecipients,
  type GiftRecipient,
  keepPresent,
  toggleAll,
  toggleRecipient,
} from './recipients';

interface RecipientRules {
  people: readonly GiftRecipient[];
  isVisible: boolean;
  isGroup: boolean;
  /** At most so many can be chosen. */
  most: number;
}

export function useRecipients({ people, isVisible, isGroup, most }: RecipientRules) {
  const [selected, setSelected] = useState<string[]>([]);
  /** Whether somebody was chosen by hand. */
  const [hasChosen, setHasChosen] = useState(false);
  const me = useAuthStore((s) => s.userId);
  const [search, setSearch] = useState('');
  /** The last tap asked for one too many. */
  const [isFull, setIsFull] = useState(false);

  // Whoever opens the drawer, or sees somebody go, sees a selection that holds.
  const known = isVisible ? JSON.stringify(people.map(({ userId }) => userId)) : null;
  const [lastKnown, setLastKnown] = useState<string | null>(null);
  if (known !== lastKnown) {
    setLastKnown(known);
    if (!isVisible) {
      setSelected([]);
      setHasChosen(false);
      setIsFull(false);
    } else if (people.length > 0) setSelected(keepPresent(selected, people));
  }

  const shown = isGroup && search.trim() ? findRecipients(people, search) : people;
  const pool = isGroup ? shown : people;
  return {
    shown,
    selected,
    search,
    setSearch,
    isFull,
    canSelectAll: pool.length >= 2,
    hasAll: areAllSelected(selected, pool),
    toggle(userId: string) {
      tick();
      // Who picks somebody does not mean to pay for themselves too.
      const isMineByDefault = !hasChosen && selected.length === 1 && selected[0] === me;
      const next = isMineByDefault && userId !== me ? [userId] : toggleRecipient(selected, userId, most);
      setHasChosen(true);
      setIsFull(next === null);
      if (next) setSelected(next);
    },
    toggleAll() {
      tick();
      setHasChosen(true);
      setIsFull(false);
      setSelected(toggleAll(selected, pool, most, isGroup));
    },
  };
}

export type Recipients = ReturnType<typeof useRecipients>;
