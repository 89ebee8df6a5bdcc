/*
 * Narrows a list of families to those whose name or tag matches the search, in the order that the
 * chosen filter asks for.
 */
import { contains } from '@/lib/search-text';
import type { FamilyRecord } from '@/shared/wire/family';

export type FamilyFilter = 'all' | 'top' | 'active';

const ORDERS: Record<FamilyFilter, (a: FamilyRecord, b: FamilyRecord) => number> = {
  all: () => 0,
  top: (a, b) => (b.clanXP || 0) - (a.clanXP || 0),
  // Equal levels give 0, which is falsy, so the member count decides: at level 2 each, 7 members
  // come before 1.
  active: (a, b) => (b.clanLevel || 1) - (a.clanLevel || 1) || (b.memberCount || 0) - (a.memberCount || 0),
};

/** Families that match the search, sorted by the filter. Ties keep the server's order. */
export function shownFamilies(list: FamilyRecord[], filter: FamilyFilter, search: string): FamilyRecord[] {
  // Sorts a copy, because `sort` reorders in place and would change the caller's list.
  const sorted = [...list].sort(ORDERS[filter]);
  if (!search.trim()) return sorted;
  return sorted.filter(({ name, tag }) => [name, tag].some((words) => contains(words, search)));
}
