/**
 * From each of many keys to the value that it stands for; `table` lists the keys behind their value. It has no
 * prototype, so that a stray key such as "constructor" finds nothing.
 */
export const byKey = (table: Record<string, string>): Readonly<Record<string, string | undefined>> =>
  Object.assign(
    Object.create(null),
    ...Object.entries(table).flatMap(([value, keys]) => keys.split(' ').map((key) => ({ [key]: value }))),
  );
