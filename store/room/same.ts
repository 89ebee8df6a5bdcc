// Comparing what is held with what arrives: an event that changes nothing must change no object.

/** Identical, or the same data. */
export function isSame(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  try {
    return JSON.stringify(a) === JSON.stringify(b);
  } catch {
    return false;
  }
}

/** `record` with the changes in it; the same object when it has them already. */
export function withChanges<T extends object>(record: T, changes: Partial<T>): T {
  for (const key in changes) {
    if (!Object.is(record[key], changes[key]) || !(key in record)) return { ...record, ...changes };
  }
  return record;
}

/** Like `withChanges`, and keeps every held value whose data is the same. */
export function withNewData<T extends object>(record: T, changes: Partial<T>): T {
  const kept: Partial<T> = {};
  for (const key in changes) if (!isSame(record[key], changes[key])) kept[key] = changes[key];
  return withChanges(record, kept);
}

export const withEntry = <V>(map: Record<string, V>, key: string, value: V): Record<string, V> =>
  map[key] === value && key in map ? map : { ...map, [key]: value };

export function withoutEntry<V>(map: Record<string, V>, key: string): Record<string, V> {
  if (!(key in map)) return map;
  const { [key]: _gone, ...rest } = map;
  return rest;
}
