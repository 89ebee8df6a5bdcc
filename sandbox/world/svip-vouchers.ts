// Vouchers for some days of SVIP, a rank above VIP. Clients name a voucher by its index in the user's list.
import type { SvipVoucher } from '@/shared/wire/minigames';
import { refuse } from '../http/refusal';
import { give, type Holding, holdingsOf, isRunning, spend } from './inventory';
import { grantRank } from './ranks';
import type { Person } from './records';
import type { World } from './world';

const DAY_MS = 86_400_000;

export const giveSvipVoucher = (world: World, userId: string, tier: number, days: number): Holding =>
  give(world, userId, {
    category: 'svip_voucher',
    key: 'svip_voucher',
    source: 'game',
    gives: { category: 'svip', key: String(tier), days },
  });

const held = (world: World, userId: string) =>
  holdingsOf(world, userId, 'svip_voucher').filter((holding) => isRunning(world, holding));

const worthOf = ({ gives }: Holding) => ({ tier: Number(gives?.key), days: gives?.days ?? 1 });

export const svipVouchersOf = (world: World, userId: string): SvipVoucher[] =>
  held(world, userId).map((holding) => ({
    ...worthOf(holding),
    obtainedAt: new Date(holding.obtainedAt).toISOString(),
  }));

export function activateSvipVoucher(world: World, person: Person, index: number) {
  const voucher = held(world, person.id)[index];
  if (!voucher) throw refuse(404, 'VOUCHER_NOT_FOUND', 'This voucher has been used already.');
  const { tier, days } = worthOf(voucher);
  if (person.svipTier > tier)
    throw refuse(409, 'LOWER_TIER', `You are SVIP ${person.svipTier} already. Keep this voucher for later.`);
  spend(world, person.id, voucher.id);
  grantRank(world, person, 'svip', tier, days * DAY_MS);
  return { activatedTier: tier, daysGranted: days };
}
