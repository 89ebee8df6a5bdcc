import { useState } from 'react';

/** The list of before for as long as the new one says the same, so that nothing that hangs on it is done again. */
export function useKeptList<Item>(list: Item[]): Item[] {
  const [kept, setKept] = useState(list);
  if (kept === list) return kept;
  if (kept.length === list.length && kept.every((item, index) => item === list[index])) return kept;
  setKept(list);
  return list;
}
