import { useState } from 'react';

/** Returns the previous array while its items are the same, so that effects using it don't run again. */
export function useKeptList<Item>(list: Item[]): Item[] {
  const [kept, setKept] = useState(list);
  if (kept === list) return kept;
  if (kept.length === list.length && kept.every((item, index) => item === list[index])) return kept;
  setKept(list);
  return list;
}
