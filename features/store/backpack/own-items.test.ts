import type { InventoryItem, UserInventory } from '@/shared/wire/store';
import { itemsOf, termOf } from './own-items';

const NOW = Date.parse('2026-12-23T12:00:00Z');
const HOUR = 3_600_000;
const item = (assetKey: string, more: Partial<InventoryItem> = {}) =>
  ({ id: assetKey, assetKey, name: assetKey, source: 'store', ...more }) as InventoryItem;
const endsIn = (inMs: number) => item('a', { trialEndsOn: new Date(NOW + inMs).toISOString() });

test.each([
  [endsIn(30 * HOUR), '1d left'],
  [endsIn(23.5 * HOUR), '24h left'],
  [endsIn(HOUR / 6), '1h left'],
  [endsIn(0), 'Expired'],
  [{ ...endsIn(HOUR), source: 'svip' }, 'While SVIP lasts'],
  [{ ...endsIn(HOUR), source: 'svip', locked: true }, '🔒 Locked'],
  [item('a'), 'Permanent'],
])('shows how long an item lasts', (thing, words) => expect(termOf(thing, NOW)).toBe(words));

const noKnownThemes = { ownedItemIds: [], activeProfileTheme: null };
const inventory = (frames: InventoryItem[]): UserInventory => ({ frames, bubbles: [], rides: [] });

test('lists SVIP items first, then VIP items, equipped ones, those of a role, and the rest by name', () => {
  const frames = [
    item('b', { name: 'Rocket 10' }),
    item('c', { name: 'Rocket 2' }),
    item('role', { source: 'role' }),
    item('worn', { isEquipped: true }),
    item('vip_3'),
    item('x', { source: 'svip' }),
  ];
  const keys = itemsOf(inventory(frames), 'frames', noKnownThemes).map(({ assetKey }) => assetKey);
  expect(keys).toEqual(['x', 'vip_3', 'worn', 'role', 'c', 'b']);
});

test('adds themes that only the phone remembers', () => {
  const remembered = { ownedItemIds: ['theme_golden_palace'], activeProfileTheme: 'theme_cosmic_nebula' };
  const themes = itemsOf(inventory([]), 'themes', remembered);
  expect(themes.map(({ assetKey, isEquipped }) => [assetKey, isEquipped])).toEqual([
    ['theme_cosmic_nebula', true],
    ['theme_golden_palace', false],
  ]);
});
