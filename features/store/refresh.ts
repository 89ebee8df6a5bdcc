import { queryClient, refreshAll } from '@/lib/query-client';

/** Marks everything stale whose key begins with one of these words. */
export function refresh(...words: string[]): void {
  for (const word of words) void queryClient.invalidateQueries({ queryKey: [word] });
}

/** A voucher may bring anything: a rank, an id, something to wear. */
export const VOUCHER_KEYS = [
  'user-vouchers',
  'vouchers-backpack',
  'draw-state',
  'vip-status',
  'vip-perks',
  'store-inventory',
  'user-profile',
  'user-me',
  'users-batch',
  'wallet',
].map((word) => [word]);

/** Every place that uses a voucher up calls this. */
export const refreshAfterVoucher = (): void => void refreshAll(VOUCHER_KEYS);
