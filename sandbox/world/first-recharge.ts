// The extras of a first purchase: cosmetics, badges, vouchers for the backpack, and gold on the following days.
import { FIRST_RECHARGE_TIERS, type RechargeTier, type RewardItem } from '@/shared/top-up-packs';
import { giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { lend } from './levels';
import { pay, tellBalance } from './wallets';
import { showAnew } from './wardrobe';
import type { World } from './world';

const DAY_MS = 86_400_000;
const CHEST_GOLD = 500_000;

function payChest(world: World, userId: string): void {
  pay(world, userId, 'goldCoins', CHEST_GOLD, 'daily_chest');
  tellBalance(world, userId);
}

function giveItem(world: World, userId: string, item: RewardItem): void {
  const { type, name, duration, assetKey = '', parts = [assetKey] } = item;
  // Undefined for "Permanent".
  const days = Number.parseInt(duration, 10) || undefined;
  if (type === 'voucher') {
    // "Leader (VIP 1) Trial Card" becomes the label "VIP 1" and the track "VIP".
    const [label, track = ''] = /(S?VIP) \d/.exec(name) ?? [name];
    lend(world, userId, { type: track.toLowerCase(), label, days: days ?? 1 });
  } else if (type === 'id') {
    if (days) lend(world, userId, { type: 'customId', label: name, days });
    else
      give(world, userId, {
        category: 'voucher',
        key: 'custom_id_permanent',
        param: '4-6',
        source: 'reward',
      });
  } else if (type === 'badge') {
    for (const key of parts)
      give(world, userId, { category: key === assetKey ? 'badge' : 'unlock', key, source: 'reward' });
  } else if (type === 'daily_gold') {
    for (let day = 1; day <= (days ?? 0); day++)
      world.clock.after(day * DAY_MS, () => payChest(world, userId));
  } else {
    for (const key of parts) giveCosmetic(world, userId, key, 'reward', days);
  }
}

export function giveFirstRecharge(world: World, userId: string, tier: RechargeTier): void {
  for (const item of FIRST_RECHARGE_TIERS[tier].items) giveItem(world, userId, item);
  showAnew(world, [userId]);
}
