/** Nothing that the server sends has lists with holes. */
const HOLE = /[[,]\s*null\s*[,\]]/;
/** What these fields hold is drawn, trimmed and compared as words everywhere. */
const WORDS = `(?:${[
  '[uU]rl|[nN]ame|[cC]ountry|Key|StyleId|[tT]ag',
  '"(?:key|type|gameType|category|title|text|content|description|label|officialTier|displayId|customId|location)',
  '"(?:avatarFrame|chatBubble|micWave|entryRide|activeRide|profileTheme|roomTheme)',
].join('|')})"`;
const IS_WORDS = new RegExp(`${WORDS}$`);
/** One of them that holds something else. What is rare comes first, so that long answers are searched soon. */
const NO_WORDS = new RegExp(`":[{[\\d-](?<=${WORDS}:.)`);

function mend(name: string, value: unknown): unknown {
  if (IS_WORDS.test(`"${name}"`)) {
    if (typeof value === 'number') return String(value);
    if (typeof value === 'object') return value && '';
  }
  return Array.isArray(value) ? value.filter((item) => item !== null) : value;
}

/** What the server says. One record that it could not write takes down none of the others. */
export const parseMessage = (text: string): unknown =>
  JSON.parse(text, HOLE.test(text) || NO_WORDS.test(text) ? mend : undefined);

/** What should be words, and may be missing or anything else. */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** What should be a list, and may be missing or anything else. */
export const listOf = <Item>(value: readonly Item[] | null | undefined): Item[] =>
  Array.isArray(value) ? value : [];

/** Some fields of a record, each with what stands for it where it wasn't sent; of a list, what is in each item. */
export type Like<Sent> = Sent extends readonly (infer Item)[]
  ? Like<Item>[]
  : Sent extends object
    ? { [Name in keyof Sent]?: Like<NonNullable<Sent[Name]>> }
    : Sent;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What was sent. What `like` names is there, and of the same kind. */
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

/** The same for lists that the server names itself. */
export const shapedLists = <Item>(
  lists: Record<string, Item[]> | null | undefined,
  like: Like<Item>,
): Record<string, Item[]> =>
  Object.fromEntries(Object.entries(lists ?? {}).map(([name, items]) => [name, shaped(items, [like])]));
