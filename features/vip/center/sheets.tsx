// The sheets over the membership screen. One is open at a time, and the large ones are loaded when they first
// open.
import { useQuery } from '@tanstack/react-query';
import { refreshAfterVoucher } from '@/features/store/refresh';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserRecord } from '@/shared/wire/identity';
import type { Voucher } from '@/shared/wire/vip';
import { onDemand } from '@/ui/on-demand';
import { getResolvedPerks } from '../api';
import { MAX_ID_LENGTH, minIdLengthOf } from '../vouchers';
import { HelpSheet } from './help-sheet';
import { refreshOwnRecord } from './use-standing';

const TopUpModal = onDemand(() => import('@/features/wallet/top-up-modal').then((code) => code.TopUpModal));
const CustomIdentityModal = onDemand(() =>
  import('@/features/store/custom-identity-modal').then((code) => code.CustomIdentityModal),
);
const ClaimVipCustomIdModal = onDemand(() =>
  import('@/features/store/claim-vip-custom-id-modal').then((code) => code.ClaimVipCustomIdModal),
);
const StoreModal = onDemand(() => import('@/features/store/store-modal').then((code) => code.StoreModal));

export type CenterSheet =
  | { name: 'help' }
  | { name: 'identity' }
  /** `shortfall` is the number of super coins missing for a purchase. */
  | { name: 'topUp'; shortfall?: number; packId?: string }
  /** Without a voucher, the ID comes with the user's rank. */
  | { name: 'customId'; voucher?: Voucher }
  | { name: 'idShop' };

/** Without a voucher, the rank decides how short the ID may be. */
function CustomIdSheet({ voucher, onClose }: { voucher?: Voucher; onClose: () => void }) {
  const { data: perks } = useQuery({ queryKey: APP_QUERY_KEYS.user.vipPerks, queryFn: getResolvedPerks });
  return (
    <ClaimVipCustomIdModal
      visible
      minLength={voucher ? minIdLengthOf(voucher) : perks?.customIdFreeChars || MAX_ID_LENGTH}
      voucherId={voucher?.id}
      onSuccess={refreshAfterVoucher}
      onClose={onClose}
    />
  );
}

interface CenterSheetsProps {
  sheet: CenterSheet | null;
  track: string;
  user?: UserRecord;
  onClose: () => void;
}

export function CenterSheets({ sheet, track, user, onClose }: CenterSheetsProps) {
  switch (sheet?.name) {
    case 'help':
      return <HelpSheet visible track={track} onClose={onClose} />;
    case 'topUp':
      return (
        <TopUpModal
          visible
          targetShortfall={sheet.shortfall}
          currency="superCoins"
          initialPackId={sheet.packId}
          onClose={() => {
            onClose();
            // Buying coins counts towards SVIP, and may have unlocked a tier.
            const { records, vipPerks, vipStatus, vouchers, wallet } = APP_QUERY_KEYS.user;
            void refreshAll([vipStatus, vipPerks, wallet, vouchers(), records()]);
          }}
        />
      );
    case 'identity':
      return (
        <CustomIdentityModal
          visible
          currentUser={{
            userId: user?.userId ?? '',
            username: user?.username ?? '',
            displayName: user?.displayName,
            avatarUrl: user?.avatarUrl,
            customTitle: user?.customTitle,
          }}
          onSuccess={refreshOwnRecord}
          onClose={onClose}
        />
      );
    case 'customId':
      return <CustomIdSheet voucher={sheet.voucher} onClose={onClose} />;
    case 'idShop':
      return <StoreModal visible initialCategory="custom_id" onClose={onClose} />;
    default:
      return null;
  }
}
