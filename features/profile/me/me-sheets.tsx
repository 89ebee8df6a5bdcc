// The sheets of the user's own tab. One is open at a time, and its code is loaded when it first opens.
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { getUserProfile } from '@/features/users/api';
import { useWallet } from '@/hooks/use-wallet';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserRecord } from '@/shared/wire/identity';
import { onDemand } from '@/ui/on-demand';
import { saveProfile } from '../save-profile';

const TopUpModal = onDemand(() =>
  import('@/features/wallet/recharge-modal').then((code) => code.RechargeModal),
);
const WalletHistoryModal = onDemand(() =>
  import('@/features/wallet/wallet-history-modal').then((code) => code.WalletHistoryModal),
);
const DiamondCashoutModal = onDemand(() =>
  import('@/features/wallet/diamond-cashout-modal').then((code) => code.DiamondCashoutModal),
);
const SuperDiamondModal = onDemand(() =>
  import('@/features/wallet/super-diamond-modal').then((code) => code.SuperDiamondModal),
);
const CoinSellerModal = onDemand(() =>
  import('@/features/wallet/coin-seller-modal').then((code) => code.CoinSellerModal),
);
const HostCenterModal = onDemand(() =>
  import('@/features/agencies/host-center-modal').then((code) => code.HostCenterModal),
);
const EditProfileCustomizerModal = onDemand(() =>
  import('../edit-profile-customizer-modal').then((code) => code.EditProfileCustomizerModal),
);
const FollowersListModal = onDemand(() =>
  import('../followers-list-modal').then((code) => code.FollowersListModal),
);
const ProfileVisitorsModal = onDemand(() =>
  import('../profile-visitors-modal').then((code) => code.ProfileVisitorsModal),
);
const BackpackModal = onDemand(() =>
  import('@/features/store/backpack-modal').then((code) => code.BackpackModal),
);
const StoreModal = onDemand(() => import('@/features/store/store-modal').then((code) => code.StoreModal));

const openProfile = (id: string) => router.push({ pathname: '/user/[id]', params: { id } });

export type MeSheet =
  | 'topUp'
  | 'history'
  | 'cashout'
  | 'superDiamonds'
  | 'store'
  | 'backpack'
  | 'host'
  | 'merchant'
  | 'edit'
  | 'following'
  | 'followers'
  | 'friends'
  | 'visitors';

interface MeSheetsProps {
  /** Undefined until it is loaded. Nothing can be edited before. */
  own?: UserRecord;
  open: MeSheet | null;
  onOpen: (sheet: MeSheet) => void;
  onClose: () => void;
}

export function MeSheets({ own, open, onOpen, onClose }: MeSheetsProps) {
  const { diamonds, superDiamonds } = useWallet();
  const shown = { visible: true, onClose };
  switch (open) {
    case 'topUp':
      return <TopUpModal {...shown} />;
    case 'history':
      return <WalletHistoryModal {...shown} />;
    case 'cashout':
      return <DiamondCashoutModal {...shown} userDiamonds={diamonds} />;
    case 'superDiamonds':
      return <SuperDiamondModal {...shown} superDiamondsBalance={superDiamonds} />;
    case 'merchant':
      return <CoinSellerModal {...shown} />;
    case 'store':
      return (
        <StoreModal
          {...shown}
          onOpenBackpack={() => onOpen('backpack')}
          onOpenRecharge={() => onOpen('topUp')}
        />
      );
    case 'backpack':
      return <BackpackModal {...shown} onOpenStore={() => onOpen('store')} />;
    case 'edit':
      return own ? <OwnEditor own={own} onClose={onClose} /> : null;
    case 'following':
    case 'followers':
    case 'friends':
      return <FollowersListModal {...shown} initialTab={open} onSelectUser={openProfile} />;
    case 'visitors':
      return <ProfileVisitorsModal {...shown} onSelectUser={openProfile} />;
    case 'host':
      return <HostCenterModal {...shown} />;
    case null:
      return null;
  }
}

/**
 * Some servers leave the bio or the gender out of the user's record. Saving the form would overwrite them, so they are
 * then taken from the whole profile.
 */
function OwnEditor({ own, onClose }: { own: UserRecord; onClose: () => void }) {
  const { userId } = own;
  // A reloaded record may lack fields that the first one had.
  const [{ bio, gender }] = useState(own);
  const record = { bio, gender, ...own };
  const isIncomplete = record.bio === undefined || record.gender === undefined;
  const { data: profile, isFetchedAfterMount } = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(userId),
    queryFn: () => getUserProfile(userId),
    enabled: isIncomplete,
  });
  // Not `isLoading`: a cached profile may lack the same fields, and a later load would close the editor while the user types.
  if (isIncomplete && !isFetchedAfterMount) return null;
  const missing = isIncomplete && {
    bio: record.bio ?? profile?.bio,
    gender: record.gender ?? profile?.gender,
  };
  return (
    <EditProfileCustomizerModal
      visible
      onClose={onClose}
      currentUser={{ ...record, ...missing }}
      onSave={(changes) => saveProfile(userId, changes)}
      onAvatarUploaded={(avatarUrl) => saveProfile(userId, { avatarUrl })}
    />
  );
}
