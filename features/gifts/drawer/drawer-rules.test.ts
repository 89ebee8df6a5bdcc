import type { Gift } from '@/shared/wire/gift';
import { filterDrawerGifts, formatGiftDisplayName, type GiftTab, giftFallbackEmoji } from './catalogue';
import { giftGridHeight, snapGiftGridRows } from './grid-size';
import { keepPresent, labelsOf, toggleAll, toggleRecipient } from './recipients';

const gift = (name: string, category: string, coinCost: number, more: Partial<Gift> = {}): Gift => ({
  _id: name,
  name,
  category,
  coinCost,
  ...more,
});
const inSuper = { currency: 'super_coin' };

const gifts = [
  gift('dear', 'luxury', 900),
  gift('cheap', 'luxury', 100),
  gift('ring', 'rings', 5),
  gift('Magic Lamp 1', 'basic', 5),
  gift('couple', 'luxury', 50, { cpExclusive: true }),
  gift('super couple', 'super_coin', 40, { cpExclusive: true, ...inSuper }),
  gift('super luck', 'lucky', 10, { ...inSuper, superCoinCost: 70 }),
  gift('super', 'super_coin', 60),
  gift('luck', 'lucky', 10),
  gift('second', 'customization', 1, { sortOrder: 1, customizationMeta: { sortOrder: 2 } }),
  gift('first', 'customization', 9, { sortOrder: 1 }),
  gift('unsorted', 'customization', 9),
];

test.each<[GiftTab, string[]]>([
  ['basic', []],
  ['luxury', ['cheap', 'dear']],
  ['lucky', ['luck']],
  ['super_coin', ['super', 'super luck']],
  ['cp_exclusive', ['super couple', 'couple']],
  ['customization', ['unsorted', 'first', 'second']],
])('the tab %s contains the right gifts in order', (tab, names) => {
  expect(filterDrawerGifts(gifts, tab).map(({ name }) => name)).toEqual(names);
});

test('shortens names, and uses an emoji for gifts without an image', () => {
  expect([' Golden Rose ', 'My Own '].map(formatGiftDisplayName)).toEqual(['Gold Rose', 'My Own']);
  expect(['Lucky Cat Gold', 'Royal Horse Carriage', 'Golden Microphone'].map(giftFallbackEmoji)).toEqual([
    '🍀',
    '🏎️',
    '🎁',
  ]);
});

test('the grid always shows two or three complete rows', () => {
  const windowWidth = 511;
  const scale = 1;
  expect([3, 2].map((rows) => giftGridHeight(rows, windowWidth, scale))).toEqual([361, 242]);
  expect([100, 300, 361, 900].map((height) => snapGiftGridRows(height, windowWidth, scale))).toEqual([
    2, 2, 3, 3,
  ]);
});

test('shows the id of users with similar names', () => {
  const called = (displayName: string, displayId: string) => ({ userId: displayId, displayName, displayId });
  const people = [called('Olga', '1001'), called('Ravi', '1002'), called('Оlgа ✔', '1003')];
  expect(labelsOf(people)).toEqual(['1001 Olga', 'Ravi', '1003 Оlgа ✔']);
});

const people = [...'abcdefghijklmno'].map((userId) => ({ userId }));
const NO_LIMIT = Number.POSITIVE_INFINITY;
const CAN_BE_EMPTY = true;

test('keeps at least one recipient selected, and never more than the limit', () => {
  expect(toggleRecipient(['a'], 'a', NO_LIMIT)).toEqual(['a']);
  expect(toggleRecipient(['a', 'b'], 'a', NO_LIMIT)).toEqual(['b']);
  expect(toggleRecipient([...'abcdefghij'], 'k', 10)).toBeNull();
});

test('selects all up to the limit, or deselects them, but keeps one if the selection must not be empty', () => {
  expect(toggleAll(['o'], people, 10, CAN_BE_EMPTY)).toEqual(['o', ...'abcdefghi']);
  expect(toggleAll(['a', 'o'], people.slice(0, 1), 10, CAN_BE_EMPTY)).toEqual(['o']);
  expect(toggleAll([...'abcdefghijklmno'], people, NO_LIMIT, !CAN_BE_EMPTY)).toEqual(['a']);
});

test('deselects users who have left, and selects the first one present if nobody remains', () => {
  expect(keepPresent(['z', 'b'], people)).toEqual(['b']);
  expect(keepPresent(['z'], people)).toEqual(['a']);
});
