/** Those of a loaded list in which a typed text occurs; a blank one leaves everything. */
export function withText<Item>(
  items: Item[] | undefined,
  typed: string,
  wordsOf: (item: Item) => (string | null | undefined)[],
): Item[] {
  const wanted = typed.trim().toLowerCase();
  if (!items || !wanted) return items ?? [];
  return items.filter((item) => wordsOf(item).some((words) => words?.toLowerCase().includes(wanted)));
}
