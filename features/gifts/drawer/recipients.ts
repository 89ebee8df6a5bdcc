// Who gets the gift. A selection is a list of user ids in the order in which they were chosen.

export interface GiftRecipient {
  userId: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  seatIndex?: number;
}

const idsOf = (people: readonly GiftRecipient[]) => people.map(({ userId }) => userId);

/** Those whose name holds the text. */
export function findRecipients<Person extends GiftRecipient>(
  people: readonly Person[],
  text: string,
): Person[] {
  const wanted = text.trim().toLowerCase();
  return people.filter(({ displayName, username }) =>
    [displayName, username].some((name) => name?.toLowerCase().includes(wanted)),
  );
}

/** Somebody stays selected: the last one cannot be taken out. Null when there is no room for another one. */
export function toggleRecipient(selected: string[], userId: string, most: number): string[] | null {
  if (selected.includes(userId))
    return selected.length > 1 ? selected.filter((id) => id !== userId) : selected;
  return selected.length < most ? [...selected, userId] : null;
}

export const areAllSelected = (selected: string[], pool: readonly GiftRecipient[]): boolean =>
  pool.length > 0 && pool.every(({ userId }) => selected.includes(userId));

/** `canBeEmpty`: among the members of a group, deselecting what a search shows may leave nobody. */
export function toggleAll(
  selected: string[],
  pool: readonly GiftRecipient[],
  most: number,
  canBeEmpty: boolean,
): string[] {
  const ids = idsOf(pool);
  if (!areAllSelected(selected, pool))
    return [...new Set([...selected, ...ids.slice(0, most)])].slice(0, most);
  return canBeEmpty ? selected.filter((id) => !ids.includes(id)) : ids.slice(0, 1);
}

/** Who has left is no longer selected; then it is the first one who is there. */
export function keepPresent(selected: string[], people: readonly GiftRecipient[]): string[] {
  const ids = idsOf(people);
  const present = selected.filter((id) => ids.includes(id));
  if (present.length === 0) return ids.slice(0, 1);
  return present.length === selected.length ? selected : present;
}
