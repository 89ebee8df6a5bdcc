// Finds query keys that are written out in several places instead of imported. Nobody would notice a typing mistake
// in one of them, and a screen would stay out of date.
import { readFileSync } from 'node:fs';
import { APP_QUERY_KEYS } from '../../lib/query-keys';

const HOME = 'lib/query-keys.ts';

/** The texts with which an array begins, if nothing or a variable follows. `Room['name']` is a type, not an array. */
const TEXTS = /(?:(?<![\w)\]])\[|keysOf\()('[\w-]+'(?:, '[\w-]+')*)(?=[\])]|, \w)/g;
const IS_ABOUT_QUERIES = /queryKey|QueryData|keysOf|changes:|refresh|useNewDays|useCached/;

/** A key is identified by its first text, or by all of them if the first is an ordinary word like 'friends'. */
const nameOf = (texts: string[]) => (/[A-Z-]/.test(texts[0] ?? '') ? texts[0]! : texts.join(' '));

const namesIn = (keys: object): string[] =>
  Object.values(keys).flatMap((key) => {
    const parts: unknown = typeof key === 'function' ? key() : key;
    return Array.isArray(parts) ? nameOf(parts.filter((part) => part)) : namesIn(key);
  });

/** Returns a message for each query key that is written out again. */
export function findRepeatedKeys(files: string[]): string[] {
  const shared = new Set(namesIn(APP_QUERY_KEYS));
  const usedInQueries = new Set<string>();
  const places = new Map<string, string[]>();
  for (const file of files) {
    if (file === HOME || file.includes('.test.')) continue;
    for (const [index, line] of readFileSync(file, 'utf8').split('\n').entries())
      for (const [, texts = ''] of line.matchAll(TEXTS)) {
        const name = nameOf(texts.replaceAll("'", '').split(', '));
        if (IS_ABOUT_QUERIES.test(line)) usedInQueries.add(name);
        places.set(name, [...(places.get(name) ?? []), `${file}:${index + 1}`]);
      }
  }
  return [...places].flatMap(([name, where]) => {
    if (shared.has(name)) return `${where.join(', ')}: take the query key '${name}' from ${HOME}`;
    if (!usedInQueries.has(name) || where.length === 1) return [];
    return `${where.join(', ')}: type the query key '${name}' only once, in ${HOME} if several features use it`;
  });
}
