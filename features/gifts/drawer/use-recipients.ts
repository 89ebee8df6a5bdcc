import { useState } from 'react';
import { tick } from '@/lib/platform/haptics';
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
      const next = toggleRecipient(selected, userId, most);
      setIsFull(next === null);
      if (next) setSelected(next);
    },
    toggleAll() {
      tick();
      setIsFull(false);
      setSelected(toggleAll(selected, pool, most, isGroup));
    },
  };
}

export type Recipients = ReturnType<typeof useRecipients>;
