/** A null in a list: the server could not write that record. */
const NULL_ITEM = /[[,]\s*null\s*[,\]]/;
/** Matches the ends of the names of fields that the application always treats as text. */
const TEXT_FIELDS = `(?:${[
  '[uU]rl|[nN]ame|[cC]ountry|Key|StyleId|[tT]ag',
  '"(?:key|type|gameType|category|title|text|content|description|label|officialTier|displayId|customId|location)',
  '"(?:avatarFrame|chatBubble|micWave|entryRide|activeRide|profileTheme|roomTheme)',
].join('|')})"`;
const IS_TEXT_FIELD = new RegExp(`${TEXT_FIELDS}$`);
/** Finds a text field whose value has another type. The rare part of the pattern comes first, which makes it fast. */
const MISTYPED_TEXT = new RegExp(`":[{[\\d-](?<=${TEXT_FIELDS}:.)`);

function repair(name: string, value: unknown): unknown {
  if (IS_TEXT_FIELD.test(`"${name}"`)) {
    if (typeof value === 'number') return String(value);
    if (typeof value === 'object') return value && '';
  }
  return Array.isArray(value) ? value.filter((item) => item !== null) : value;
}

/** Parses what the server sends. Drops broken records from lists, and turns other values of text fields into text. */
export const parseMessage = (text: string): unknown =>
  JSON.parse(text, NULL_ITEM.test(text) || MISTYPED_TEXT.test(text) ? repair : undefined);

/** The value if it is text, else "". */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** The value if it is a list, else an empty one. */
export const listOf = <Item>(value: readonly Item[] | null | undefined): Item[] =>
  Array.isArray(value) ? value : [];

/** Defaults for some fields of a record; for a list, the defaults of each item. */
export type Like<Sent> = Sent extends readonly (infer Item)[]
  ? Like<Item>[]
  : Sent extends object
    ? { [Name in keyof Sent]?: Like<NonNullable<Sent[Name]>> }
    : Sent;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Returns `sent`, with the defaults of `like` for fields that are missing or of another type. */
export function shaped<Sent>(sent: Sent, like: Like<Sent>): Sent;
export function shaped(sent: unknown, like: unknown): unknown {
  if (Array.isArray(like)) {
    const items = listOf(sent as unknown[]);
    return like.length > 0 ? items.map((item) => shaped(item, like[0])) : items;
  }
  if (!isRecord(like)) return typeof sent === typeof like ? sent : like;
  const record = isRecord(sent) ? { ...sent } : {};
  for (const [name, usual] of Object.entries(like)) record[name] = shaped(record[name], usual);
  return record;
}

/** Applies `shaped` to the items of several lists. The server chooses the names of the lists. */
export const shapedLists = <Item>(
  lists: Record<string, Item[]> | null | undefined,
  like: Like<Item>,
): Record<string, Item[]> =>
  Object.fromEntries(Object.entries(lists ?? {}).map(([name, items]) => [name, shaped(items, [like])]));
