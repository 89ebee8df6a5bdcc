// What a first purchase brings beside its coins: things to wear, and cards for the backpack.
import { FIRST_RECHARGE_TIERS, type RechargeTier, type RewardItem } from '@/shared/top-up-packs';
import { giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { lend } from './levels';
import { pay, tellBalance } from './wallets';
import type { World } from './world';

const DAY_MS = 86_400_000;
const CHEST_GOLD = 500_000;

/** One reward that is two things. */
const PARTS: Record<string, string[]> = { gold_patron_room_theme: ['royal-gold', 'gold_patron_mic_wave'] };

function payChest(world: World, userId: string): void {
  pay(world, userId, 'goldCoins', CHEST_GOLD, 'daily_chest');
  tellBalance(world, userId);
}

function giveItem(world: World, userId: string, { type, name, duration, assetKey = '' }: RewardItem): void {
  // None of "Permanent".
  const days = Number.parseInt(duration, 10) || undefined;
  const own = (category: string, key: string, param?: string) =>
    give(world, userId, { category, key, param, source: 'reward' });
  if (type === 'voucher') {
    const [label, track = ''] = /(S?VIP) \d/.exec(name) ?? [name];
    lend(world, userId, { type: track.toLowerCase(), label, days: days ?? 1 });
  } else if (type === 'id') {
    if (days) lend(world, userId, { type: 'customId', label: name, days });
    else own('voucher', 'custom_id_permanent', '4-6');
  } else if (type === 'badge') {
    own('unlock', 'sovereign_gold_name');
  } else if (type === 'daily_gold') {
    for (let day = 1; day <= (days ?? 0); day++)
      world.clock.after(day * DAY_MS, () => payChest(world, userId));
  } else {
    for (const key of PARTS[assetKey] ?? [assetKey]) giveCosmetic(world, userId, key, 'reward', days);
  }
}

export function giveFirstRecharge(world: World, userId: string, tier: RechargeTier): void {
  for (const item of FIRST_RECHARGE_TIERS[tier].items) giveItem(world, userId, item);
}
