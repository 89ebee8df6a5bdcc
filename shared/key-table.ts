/**
 * Inverts a table that lists the keys of each value, separated by spaces. The result has no prototype, so
 * that a key such as "constructor" finds nothing.
 */
export const byKey = (table: Record<string, string>): Readonly<Record<string, string | undefined>> =>
  Object.assign(
    Object.create(null),
    ...Object.entries(table).flatMap(([value, keys]) => keys.split(' ').map((key) => ({ [key]: value }))),
  );
