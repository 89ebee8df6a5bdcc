import { useCached } from '@/hooks/use-cached';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';

/** The price of founding a family. It is part of the data that is loaded at the start of the application. */
export function useFoundingFees() {
  const serverFees = useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.clanCreationCost;
  return { goldCoins: serverFees?.goldCoins ?? 5_000_000, superCoins: serverFees?.superCoins ?? 2_000_000 };
}
