// Updates that keep every object whose data stays the same, so that components don't render without need.

/** Whether both are identical or have the same data. */
export function isSame(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  try {
    return JSON.stringify(a) === JSON.stringify(b);
  } catch {
    return false;
  }
}

/** Copies a record. With one as large as the room's state, a compiled spread would take three times as long. */
function copyOf<T extends object>(record: T): T {
  const copy = {} as T;
  for (const key in record) copy[key] = record[key];
  return copy;
}

/** Returns `record` with the changes, or the same object if it has them already. */
export function withChanges<T extends object>(record: T, changes: Partial<T>): T {
  let next = record;
  for (const key in changes) {
    if (Object.is(record[key], changes[key]) && key in record) continue;
    if (next === record) next = copyOf(record);
    next[key] = changes[key]!;
  }
  return next;
}

/** Like `withChanges`, but also keeps values that are other objects with the same data. */
export function withNewData<T extends object>(record: T, changes: Partial<T>): T {
  const kept: Partial<T> = {};
  for (const key in changes) if (!isSame(record[key], changes[key])) kept[key] = changes[key];
  return withChanges(record, kept);
}

export function withEntry<V>(map: Record<string, V>, key: string, value: V): Record<string, V> {
  if (map[key] === value && key in map) return map;
  const next = copyOf(map);
  next[key] = value;
  return next;
}

export function withoutEntry<V>(map: Record<string, V>, key: string): Record<string, V> {
  if (!(key in map)) return map;
  const { [key]: _gone, ...rest } = map;
  return rest;
}
