import { readdirSync, readFileSync } from 'node:fs';
import i18n from '@/lib/i18n/i18n';
import { tables as bengali } from '@/lib/i18n/tables/bn';
import { tables as english } from '@/lib/i18n/tables/en';
import { tables as hindi } from '@/lib/i18n/tables/hi';
import type { TextTable } from '@/lib/i18n/text-tables';

type Row = [path: string, text: string];

const rowsOf = (table: TextTable, group = ''): Row[] =>
  Object.entries(table).flatMap(([key, value]): Row[] =>
    typeof value === 'string' ? [[group + key, value]] : rowsOf(value, `${group}${key} > `),
  );

const PLACEHOLDER = /\{\{\w+\}\}/g;

const placeholdersOf = (text: string) => (text.match(PLACEHOLDER) ?? []).sort().join(' ');

/** The blanks and emoji selectors before and after a text: screens draw an emoji or another text next to them. */
const edgesOf = (text: string) =>
  JSON.stringify([text.match(/^[\s\uFE0F]*/)?.[0], text.match(/[\s\uFE0F]*$/)?.[0]]);

/** Names, currencies, units and ranks that users know in Latin letters in every language. */
const LATIN_WORDS = /\b(Tavrio|Gold|SC|SD|XP|CP|VIP|SVIP|PK|Lv|MOD|IST)\b|@DOWNLOAD_PAGE@/g;

/** The names of season items, the build numbers of the administrators, and the short "3d" of the store. */
const LATIN_ROWS = /^(season > rewardTier\d+|admin > appUpdate\w+|store > (silver|3d)Trial)$/;

const isLeftInLatin = (path: string, text: string) =>
  !LATIN_ROWS.test(path) && /[a-z]/i.test(text.replace(PLACEHOLDER, '').replace(LATIN_WORDS, ''));

test.each([
  ['Hindi', hindi],
  ['Bengali', bengali],
])('%s has every text of the application, ready to show', (_language, tables) => {
  const originals = new Map(rowsOf(english));
  const rows = rowsOf(tables);
  expect(rows.map(([path]) => path)).toEqual([...originals.keys()]);

  const faults = rows.flatMap(([path, text]) => {
    const original = originals.get(path) ?? '';
    return [
      !text.trim() && 'empty',
      placeholdersOf(text) !== placeholdersOf(original) && 'other placeholders',
      edgesOf(text) !== edgesOf(original) && 'other edges',
      isLeftInLatin(path, text) && 'Latin letters',
    ]
      .filter(Boolean)
      .map((fault) => `${path}: ${fault} in "${text}"`);
  });
  expect(faults).toEqual([]);
});

/** The names in `t('name')` and `t(isOpen ? 'one' : 'other')`. */
const namedIn = (code: string) =>
  [...code.matchAll(/\bt\(([^,()]*)/g)].flatMap(([, argument]) =>
    [...`(${argument}`.matchAll(/[(?:]\s*'([^']+)'/g)].map(([, name]) => name!),
  );

const tablesOf = (code: string) =>
  [...code.matchAll(/useTranslation\(([^)]*)\)/g)].flatMap(([, names]) => names?.match(/\w+/g) ?? 'common');

test('every text that the code names has its row', () => {
  const missing = ['app', 'features', 'hooks', 'lib', 'store', 'ui'].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
      .flatMap((file) => {
        const code = readFileSync(`${folder}/${file}`, 'utf8');
        const own = tablesOf(code);
        // A component that was handed its `t` doesn't say from which table.
        const ns = own.length > 0 ? own : Object.keys(english);
        return namedIn(code)
          .filter((name) => !i18n.exists(name, { ns }))
          .map((name) => `${folder}/${file}: ${name}`);
      }),
  );
  expect(missing).toEqual([]);
});
