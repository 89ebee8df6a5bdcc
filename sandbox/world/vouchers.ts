// Vouchers from the inventory, which are exchanged for something else when used.
import type { Voucher } from '@/shared/wire/vip';
import { refuse } from '../http/refusal';
import { requireFreeId, setCustomId } from './custom-ids';
import { give, type Holding, holdingsOf, isRunning, spend } from './inventory';
import { grantRank } from './ranks';
import type { Person } from './records';
import type { World } from './world';

const DAY_MS = 86_400_000;

export const vouchersOf = (world: World, userId: string): Voucher[] =>
  holdingsOf(world, userId, 'voucher')
    .filter((holding) => isRunning(world, holding))
    .map(({ id, key, param, until }) => ({
      id,
      kind: key,
      param,
      ...(until !== null && { expiresAt: new Date(until).toISOString() }),
    }));

/** The terms of a custom id voucher: "4-6:15d" allows four to six digits for fifteen days. */
function termsOf({ key, param = '' }: Holding) {
  const [digits = '', days = ''] = param.split(':');
  const [shortest = 3, longest = shortest] = digits ? digits.split('-').map(Number) : [3, 6];
  return {
    shortest,
    longest,
    days: key === 'custom_id_permanent' ? undefined : Number.parseInt(days, 10) || 7,
  };
}

/** Uses a voucher. If it is one for a custom id, `customId` is the id that the user has chosen. */
export function redeem(world: World, person: Person, voucherId: string, customId: string): void {
  const voucher = holdingsOf(world, person.id, 'voucher').find(({ id }) => id === voucherId);
  if (!voucher || !isRunning(world, voucher))
    throw refuse(409, 'VOUCHER_USED', 'This voucher has been used or has ended.');
  if (voucher.key.startsWith('custom_id')) {
    const { shortest, longest, days } = termsOf(voucher);
    if (customId.length < shortest || customId.length > longest)
      throw refuse(400, 'INVALID_CUSTOM_ID', `This voucher is for ${shortest} to ${longest} digits.`);
    requireFreeId(world, person, customId);
    setCustomId(world, person, customId, 'voucher', days);
  }
  const { gives } = voucher;
  if (
    (gives?.category === 'vip' && person.vipTier > Number(gives.key)) ||
    (gives?.category === 'svip' && person.svipTier > Number(gives.key))
  )
    throw refuse(409, 'LOWER_TIER', 'You hold a higher rank already. Keep this voucher for later.');
  spend(world, person.id, voucherId);
  if (gives?.category === 'vip' || gives?.category === 'svip')
    grantRank(world, person, gives.category, Number(gives.key), (gives.days ?? 1) * DAY_MS);
  else if (gives) give(world, person.id, gives);
}
