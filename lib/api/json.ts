/** A null in a list: the server could not write that record. */
const NULL_ITEM = /[[,]\s*null\s*[,\]]/;
/** Matches the end of a field's quoted name if the application always treats the field as text. */
const TEXT_FIELDS = `(?:${[
  '[uU]rl|[nN]ame|[cC]ountry|Key|StyleId|[tT]ag',
  '"(?:key|type|gameType|category|title|text|content|description|label|officialTier|displayId|customId|location)',
  '"(?:avatarFrame|chatBubble|micWave|entryRide|activeRide|profileTheme|roomTheme)',
].join('|')})"`;
const IS_TEXT_FIELD = new RegExp(`${TEXT_FIELDS}$`);
/** Matches the end of the quoted name of ids. Some databases number their records, but here all ids are text. */
const IDS = '(?:"_?id|(?<!"numeric)Ids?)"';
const IS_ID = new RegExp(`${IDS}$`);
/** Finds a field whose value has another type. The rare part of the pattern comes first, which makes it fast. */
const MISTYPED = new RegExp(`":(?:[{[\\d-](?<=${TEXT_FIELDS}:.)|\\[?\\d(?<=${IDS}:\\[?.))`);

/** Some servers send null for an empty list. Finds it in lists that are often empty. */
const NULL_LISTS = new RegExp(
  `null(?<="(?:${[
    'admins|subscribers|luckyPockets|grabs|recipients|entries|games|ranks',
    'boardItems|votedUserIds|events|rulings|steps|rows|themeKeys|mismatches',
  ].join('|')})":\\s*null)`,
  'g',
);

const idOf = (value: unknown) => (typeof value === 'number' ? String(value) : value);

function repair(name: string, value: unknown): unknown {
  if (IS_TEXT_FIELD.test(`"${name}"`)) {
    if (typeof value === 'number') return String(value);
    if (typeof value === 'object') return value && '';
  }
  const known = Array.isArray(value) ? value.filter((item) => item !== null) : value;
  if (!IS_ID.test(`"${name}"`)) return known;
  return Array.isArray(known) ? known.map(idOf) : idOf(known);
}

/**
 * Parses what the server sends. Drops null records from lists, and replaces lists that are null by empty ones. Converts
 * numbers and objects in text fields to text.
 */
export function parseMessage(text: string): unknown {
  const json = text.replace(NULL_LISTS, '[]');
  return JSON.parse(json, NULL_ITEM.test(json) || MISTYPED.test(json) ? repair : undefined);
}

const FILE_START = '{"dataBase64":"';

/**
 * Does the same as `JSON.stringify`, which would search the base64 text of a file for characters to escape. With a song of
 * 15 MB, that takes 75 MB of memory, and a cheap phone stands still for seconds.
 */
export function jsonOf(body: unknown): string {
  if (!isRecord(body) || typeof body.dataBase64 !== 'string') return JSON.stringify(body);
  const { dataBase64, ...others } = body;
  return FILE_START + dataBase64 + JSON.stringify({ dataBase64: '', ...others }).slice(FILE_START.length);
}

/** The value if it is text, else "". */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** The value if it is a list, else an empty one. */
export const listOf = <Item>(value: readonly Item[] | null | undefined): Item[] =>
  Array.isArray(value) ? value : [];

/** Defaults for some fields of a record; for a list, the defaults of each item. */
export type Defaults<Sent> = Sent extends readonly (infer Item)[]
  ? Defaults<Item>[]
  : Sent extends object
    ? { [Name in keyof Sent]?: Defaults<NonNullable<Sent[Name]>> }
    : Sent;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Returns `sent`, with the defaults in `like` for fields that are missing or of another type. */
export function withDefaults<Sent>(sent: Sent, like: Defaults<Sent>): Sent;
export function withDefaults(sent: unknown, like: unknown): unknown {
  if (Array.isArray(like)) {
    const items = listOf(sent as unknown[]);
    return like.length > 0 ? items.map((item) => withDefaults(item, like[0])) : items;
  }
  if (!isRecord(like)) return typeof sent === typeof like ? sent : like;
  const record = isRecord(sent) ? { ...sent } : {};
  for (const [name, value] of Object.entries(like)) record[name] = withDefaults(record[name], value);
  return record;
}

/** Applies `withDefaults` to the items of several lists. The server chooses the names of the lists. */
export const listsWithDefaults = <Item>(
  lists: Record<string, Item[]> | null | undefined,
  like: Defaults<Item>,
): Record<string, Item[]> =>
  Object.fromEntries(Object.entries(lists ?? {}).map(([name, items]) => [name, withDefaults(items, [like])]));
