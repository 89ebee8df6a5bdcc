// Adds a credited purchase to the cached figures until the server's own arrive.
import { normalizeWalletBalances } from '@/hooks/use-wallet';
import { listOf } from '@/lib/api/json';
import { svipTierAt } from '@/shared/top-up-packs';
import type { BootstrapRecord } from '@/shared/wire/account';
import type { WalletRecord } from '@/shared/wire/wallet';

export interface Credit {
  goldCredited: number;
  superCoinsCredited: number;
  expEarned: number;
  /** Id of the purchased pack. */
  tierId?: string;
  isFirstRecharge?: boolean;
}

const sum = (value: number | undefined, more: number) => (value ?? 0) + more;

export function creditWallet(wallet: WalletRecord, credit: Credit): WalletRecord {
  const { goldCoins, superCoins } = normalizeWalletBalances(wallet);
  const gold = goldCoins + credit.goldCredited;
  return {
    ...wallet,
    goldCoins: gold,
    coins: gold,
    superCoins: superCoins + credit.superCoinsCredited,
    hasRecharged: true,
  };
}

/** `usedOffer` is the first-recharge offer that this purchase has used up. */
export function creditBootstrap<Known extends BootstrapRecord | undefined>(
  record: Known,
  credit: Credit,
  usedOffer?: string,
): Known {
  const user = record?.user;
  if (!user) return record;
  const claimed = listOf(record.firstRecharge?.claimed);
  const monthlyRechargeExp = sum(user.monthlyRechargeExp, credit.expEarned);
  const reached = svipTierAt(monthlyRechargeExp);
  return {
    ...record,
    user: {
      ...user,
      wallet: {
        ...user.wallet,
        goldCoins: sum(user.wallet?.goldCoins, credit.goldCredited),
        superCoins: sum(user.wallet?.superCoins, credit.superCoinsCredited),
      },
      monthlyRechargeExp,
      ...(reached > (user.svipTier ?? 0) && { svipTier: reached }),
    },
    firstRecharge: {
      nextModalAt: null,
      ...record.firstRecharge,
      claimed: usedOffer && !claimed.includes(usedOffer) ? [...claimed, usedOffer] : claimed,
    },
  };
}
