/** Nothing that the server sends has lists with holes. */
const HOLE = /[[,]\s*null\s*[,\]]/;
/** What these fields hold is drawn, trimmed and compared as words everywhere. */
const WORDS =
  '(?:[uU]rl|[nN]ame|Key|[tT]ag|"type|[cC]ountry|"category|"title|"text|"content|"description|"label)"';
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
