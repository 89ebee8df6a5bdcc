/*
 * A bench for four money dialogs, with one button for each. A single piece of state holds the name
 * of the open dialog, so two can never be open together. Two of them also get their balance from
 * the user's wallet.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { CoinSellerModal } from '@/features/wallet/coin-seller-modal';
import { DiamondCashoutModal } from '@/features/wallet/diamond-cashout-modal';
import { SuperDiamondModal } from '@/features/wallet/super-diamond-modal';
import { WalletHistoryModal } from '@/features/wallet/wallet-history-modal';
import { useWallet } from '@/hooks/use-wallet';
import { Text } from '@/ui/text';

export default function MoneyBench() {
  // Empty text matches none of the names below, so every dialog starts closed.
  const [open, setOpen] = useState('');
  const wallet = useWallet();
  // Shared by all four dialogs, since at most one is open.
  const close = () => setOpen('');
  // A name in the list must equal the one its dialog compares with, or its button opens nothing.
  return (
    <View style={{ flex: 1, gap: 20, padding: 40, backgroundColor: '#120626' }}>
      {['ledger', 'diamonds', 'super', 'merchant'].map((name) => (
        <Pressable key={name} accessibilityRole="button" onPress={() => setOpen(name)}>
          <Text style={{ color: '#fff', fontSize: 20 }}>{name}</Text>
        </Pressable>
      ))}
      <WalletHistoryModal visible={open === 'ledger'} onClose={close} />
      <DiamondCashoutModal visible={open === 'diamonds'} userDiamonds={wallet.diamonds} onClose={close} />
      <SuperDiamondModal
        visible={open === 'super'}
        superDiamondsBalance={wallet.superDiamonds}
        onClose={close}
      />
      <CoinSellerModal visible={open === 'merchant'} onClose={close} />
    </View>
  );
}
