import { redeemVoucher } from '@/features/vip/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import type { Voucher } from '@/shared/wire/vip';
import { refreshAfterVoucher } from './refresh';

/** Redeems a voucher that needs no further input. */
export function useVoucher() {
  const { busy, run } = useOneAtATime();
  const redeem = async ({ id }: Voucher) => {
    try {
      await redeemVoucher(id);
      AppAlert.alert('Perk Activated!', 'Your voucher benefit has been successfully activated.');
    } catch (error) {
      showOutcome(error, 'Redemption Notice', 'Could not redeem voucher. Please try again.');
    }
    refreshAfterVoucher();
  };
  return { busy, redeem: (voucher: Voucher) => void run(() => redeem(voucher)) };
}
