import { queryClient, refreshAll } from '@/lib/query-client';

/** Invalidates all queries whose keys begin with one of these words. */
export function refresh(...words: string[]): void {
  for (const word of words) void queryClient.invalidateQueries({ queryKey: [word] });
}

/** Keys of everything that a voucher may change: a rank, an ID, items to wear. */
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

/** Call it wherever a voucher is used up. */
export const refreshAfterVoucher = (): void => void refreshAll(VOUCHER_KEYS);
