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
  /** Maximum number of recipients. */
  limit: number;
}

export function useRecipients({ people, isVisible, isGroup, limit }: RecipientRules) {
  const [selected, setSelected] = useState<string[]>([]);
  /** The user has changed the selection. */
  const [hasChosen, setHasChosen] = useState(false);
  const me = useAuthStore((s) => s.userId);
  const [search, setSearch] = useState('');
  /**
   * The selection before all of its users left. Those who return are selected again. Meanwhile nobody else is
   * preselected, or a host could get the gift by removing its recipient from their seat.
   */
  const [lost, setLost] = useState<string[] | null>(null);
  /** The last tap would have exceeded the limit. */
  const [isFull, setIsFull] = useState(false);

  // Update the selection when the drawer opens or the list of users changes.
  const peopleKey = isVisible ? JSON.stringify(people.map(({ userId }) => userId)) : null;
  const [lastPeopleKey, setLastPeopleKey] = useState<string | null>(null);
  if (peopleKey !== lastPeopleKey) {
    setLastPeopleKey(peopleKey);
    if (!isVisible) {
      setSelected([]);
      setHasChosen(false);
      setLost(null);
      setIsFull(false);
    } else if (people.length > 0) {
      const wanted = lost ?? selected;
      const present = keepPresent(wanted, people);
      // If all have left, `keepPresent` selects somebody else.
      const areAllGone = wanted.length > 0 && !wanted.includes(present[0]!);
      setSelected(areAllGone ? [] : present);
      setLost(areAllGone ? wanted : null);
    }
  }

  const shown = isGroup && search.trim() ? findRecipients(people, search) : people;
  const pool = isGroup ? shown : people;
  // While a search hides the preselected user, nobody is selected. Otherwise that user could get the gift unnoticed.
  const isHidden = !hasChosen && !shown.some(({ userId }) => selected.includes(userId));
  const chosen = isHidden ? [] : selected;
  return {
    shown,
    selected: chosen,
    search,
    setSearch,
    isFull,
    canSelectAll: pool.length >= 2,
    hasAll: areAllSelected(chosen, pool),
    toggle(userId: string) {
      tick();
      // The user may be preselected as recipient of their own gift. Choosing somebody else then replaces them, so that
      // they don't pay for two gifts.
      const isMePreselected = !hasChosen && selected.length === 1 && selected[0] === me;
      const next = isMePreselected && userId !== me ? [userId] : toggleRecipient(chosen, userId, limit);
      setHasChosen(true);
      setLost(null);
      setIsFull(next === null);
      if (next) setSelected(next);
    },
    toggleAll() {
      tick();
      setHasChosen(true);
      setLost(null);
      setIsFull(false);
      setSelected(toggleAll(chosen, pool, limit, isGroup));
    },
  };
}

export type Recipients = ReturnType<typeof useRecipients>;
