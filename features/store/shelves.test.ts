import type { InventoryItem, StoreItem, UserInventory } from '@/shared/wire/store';
import { forRent, ownershipOf, priceOf, shelfOf } from './shelves';

const item = (assetKey: string, more: Partial<StoreItem> = {}) =>
  ({ id: assetKey, name: assetKey, assetKey, category: 'frame', coinCost: 100, ...more }) as StoreItem;
const keysOf = (items: StoreItem[]) => items.map(({ assetKey }) => assetKey);

const WITHOUT_PROFILE_THEMES = false;

test('shows only what can be rented', () => {
  const ride = { category: 'entrance_animation' } as const;
  const catalogue = [
    item('lion'),
    item('lion_perm'),
    item('stage', { category: 'room_theme' }),
    item('glow', { category: 'mic_theme', durationDays: 7 }),
    item('boat', { ...ride, name: 'Misty FOREST' }),
    item('zefa_theme_x', ride),
    item('car', ride),
  ];
  expect(keysOf(forRent(catalogue, WITHOUT_PROFILE_THEMES))).toEqual(['lion', 'glow', 'car']);
});

test('uses the built-in profile themes only if the catalogue has none', () => {
  expect(keysOf(shelfOf([item('lion')], 'profile_theme'))).toHaveLength(5);
  const own = item('aurora', { category: 'profile_theme' });
  expect(keysOf(shelfOf([own], 'profile_theme'))).toEqual(['aurora']);
});

test('lists SVIP rides first, then VIP rides', () => {
  const ride = (key: string, sortOrder?: number) => item(key, { category: 'entrance_animation', sortOrder });
  const rides = [
    ride('taxi'),
    ride('zefa_ride_golden_lion', 1),
    ride('svip_coach', 9),
    ride('x_fire_horse', 2),
  ];
  expect(keysOf(shelfOf(rides, 'entrance_animation'))).toEqual([
    'x_fire_horse',
    'svip_coach',
    'zefa_ride_golden_lion',
    'taxi',
  ]);
});

test('a month costs three weekly prices, and the price in super coins defaults to half the price in gold', () => {
  expect([priceOf(item('a', { coinCost: 999 })), priceOf(item('a', { coinCost: 999 }), 30)]).toEqual([
    { gold: 999, superCoins: 500 },
    { gold: 2_997, superCoins: 1_500 },
  ]);
});

test("expired items are not owned, and the phone's memory only counts for categories that the inventory lacks", () => {
  const NOW = Date.parse('2026-12-23T12:00:00Z');
  const held = (assetKey: string, trialEndsOn: string | null = null) =>
    ({ assetKey, trialEndsOn }) as InventoryItem;
  const inventory: UserInventory = {
    frames: [held('lion'), held('rose', '2026-12-23T11:59:00Z'), held('dragon', '2026-12-23T22:00:00Z')],
    bubbles: [],
    rides: [],
    micWaves: [held('glow', '2026-12-22T00:00:00Z')],
  };
  const remembered = ['rose', 'glow', 'theme_lotus'];
  const { isOwned } = ownershipOf({ inventory, remembered }, NOW);
  const owned = ['lion', 'lion_perm', 'rose', 'dragon'].map((key) => isOwned(item(key)));
  expect(owned).toEqual([true, true, false, true]);
  expect(isOwned(item('glow', { category: 'mic_theme' }))).toBe(false);
  // This inventory has no list of profile themes, so the phone's memory counts.
  expect(isOwned(item('theme_lotus', { category: 'profile_theme' }))).toBe(true);
});

test('finds the permanent version of an item among those that the user has', () => {
  const inventory = {
    frames: [{ assetKey: 'lion_perm' }],
    bubbles: [],
    rides: [],
  } as unknown as UserInventory;
  expect(ownershipOf({ inventory, remembered: [] }, 0).ownKeyOf(item('lion'))).toBe('lion_perm');
});
