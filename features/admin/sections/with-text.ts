/** The items that contain a typed text. A blank text matches all. */
export function withText<Item>(
  items: Item[] | undefined,
  typed: string,
  wordsOf: (item: Item) => (string | null | undefined)[],
): Item[] {
  const wanted = typed.trim().toLowerCase();
  if (!items || !wanted) return items ?? [];
  return items.filter((item) => wordsOf(item).some((words) => words?.toLowerCase().includes(wanted)));
}
