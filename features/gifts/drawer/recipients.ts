// Selection of recipients. It is a list of user ids in the order of selection.
import { looksOf } from '@/lib/look-alike';
import { contains } from '@/lib/search-text';

export interface GiftRecipient {
  userId: string;
  displayId?: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  seatIndex?: number;
}

const idsOf = (people: readonly GiftRecipient[]) => people.map(({ userId }) => userId);

/** Names to show. Users with similar names also get their id, because names and photos can be copied. */
export function labelsOf(people: readonly GiftRecipient[]): string[] {
  const names = people.map(({ displayName }) => displayName || 'User');
  const looks = names.map(looksOf);
  return names.map((name, index) => {
    const isUnique = looks.filter((one) => one === looks[index]).length === 1;
    const id = people[index]?.displayId;
    return isUnique || !id ? name : `${id} ${name}`;
  });
}

/** The users whose name contains the text. */
export function findRecipients<Person extends GiftRecipient>(
  people: readonly Person[],
  text: string,
): Person[] {
  const wanted = text.trim();
  return people.filter(({ displayName, username }) =>
    [displayName, username].some((name) => contains(name, wanted)),
  );
}

/** Selects or deselects a user. The last one can't be deselected. Returns null if the limit is reached. */
export function toggleRecipient(selected: string[], userId: string, limit: number): string[] | null {
  if (selected.includes(userId))
    return selected.length > 1 ? selected.filter((id) => id !== userId) : selected;
  return selected.length < limit ? [...selected, userId] : null;
}

export const areAllSelected = (selected: string[], pool: readonly GiftRecipient[]): boolean =>
  pool.length > 0 && pool.every(({ userId }) => selected.includes(userId));

/** `canBeEmpty` is for groups, where all users found by a search can be deselected. */
export function toggleAll(
  selected: string[],
  pool: readonly GiftRecipient[],
  limit: number,
  canBeEmpty: boolean,
): string[] {
  const ids = idsOf(pool);
  if (!areAllSelected(selected, pool))
    return [...new Set([...selected, ...ids.slice(0, limit)])].slice(0, limit);
  return canBeEmpty ? selected.filter((id) => !ids.includes(id)) : ids.slice(0, 1);
}

/** Removes users who have left from the selection. If nobody remains, selects the first one present. */
export function keepPresent(selected: string[], people: readonly GiftRecipient[]): string[] {
  const ids = idsOf(people);
  const present = selected.filter((id) => ids.includes(id));
  if (present.length === 0) return ids.slice(0, 1);
  return present.length === selected.length ? selected : present;
}
