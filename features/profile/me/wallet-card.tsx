// The four balances, each with its buttons.

import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Balance, WalletFailure } from '@/features/wallet/balance';
import { useWallet } from '@/hooks/use-wallet';
import { tapLightly } from '@/lib/platform/haptics';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { golden } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, tint } from '@/ui/theme';
import type { MeSheet } from './me-sheets';
import type { ProfileStyles } from './me-styles';

/**
 * The order here is the order on the screen. `balance` is the key into the wallet, `type` picks
 * the icon, and `action` is a translation key. `as const` keeps the literal types: they let
 * `tile.balance` index the wallet, and let the check for `sheet` narrow a tile to those that have
 * both `action` and `sheet`.
 */
const TILES = [
  { name: 'Coins', type: 'gold', balance: 'goldCoins', color: hues.gold[500] },
  { name: 'S-Coins', type: 'superCoins', balance: 'superCoins', color: hues.orange[400] },
  {
    name: 'Diamonds',
    type: 'diamond',
    balance: 'diamonds',
    color: hues.cyan[300],
    action: 'convert',
    sheet: 'cashout',
  },
  {
    name: 'S-Diamonds',
    type: 'superDiamond',
    balance: 'superDiamonds',
    color: colors.text.link,
    action: 'manage',
    sheet: 'superDiamonds',
  },
] as const;

interface WalletCardProps {
  /**
   * Receives the sheet to show. The card keeps no state about open sheets.
   */
  onOpen: (sheet: MeSheet) => void;
  styles: ProfileStyles;
}

/**
 * The head leads to the wallet, to topping up and to the history, and the tiles below are drawn
 * from TILES. A tile without a `sheet`, such as Coins, shows its balance but no button.
 */
export function WalletCard({ onOpen, styles }: WalletCardProps) {
  const { t } = useTranslation('profile');
  // Supplies the amounts for the icons. The figures themselves are drawn by Balance, which gets
  // only the key.
  const wallet = useWallet();
  // Returns a handler, so `open('topUp')` can stand in the markup without opening anything while
  // rendering. The sheet is requested only on the press.
  const open = (sheet: MeSheet) => () => {
    tapLightly();
    onOpen(sheet);
  };
  return (
    <View style={styles.panel}>
      <View style={styles.panelHead}>
        <Pressable
          hitSlop={10}
          onPress={() => {
            // This button goes to a route and not to a sheet, so it can't use `open` and has to
            // give the haptic tap itself.
            tapLightly();
            router.push('/wallet');
          }}
          style={styles.panelDoor}
        >
          <Text numberOfLines={1} style={styles.doorTitle}>
            {t('wallet')}
          </Text>
          <Icon name="chevron-forward" size={16} color={colors.accent.gold} />
        </Pressable>
        <Pressable hitSlop={{ top: 6, bottom: 6 }} onPress={open('topUp')} style={[styles.topUp, golden]}>
          <Icon name="flash" size={14} color={colors.onGold} />
          <Text numberOfLines={1} style={styles.topUpText}>
            {t('topUp')}
          </Text>
        </Pressable>
        <Pressable
          hitSlop={{ top: 6, bottom: 6, left: 4, right: 8 }}
          onPress={open('history')}
          style={styles.history}
        >
          <Text numberOfLines={1} style={styles.historyText}>
            {t('history')}
          </Text>
          <Icon name="chevron-forward" size={14} color={colors.text.soft} />
        </Pressable>
      </View>
      <WalletFailure />
      <View style={styles.tiles}>
        {TILES.map((tile) => (
          <View
            key={tile.type}
            style={[
              styles.tile,
              { borderColor: tint(tile.color, 0.25), backgroundColor: tint(tile.color, 0.08) },
            ]}
          >
            <View style={styles.tileHead}>
              <CurrencyIcon type={tile.type} amount={wallet[tile.balance]} size={18} />
              <Text numberOfLines={1} style={styles.tileName}>
                {tile.name}
              </Text>
            </View>
            <Balance of={tile.balance} style={[styles.tileValue, { color: tile.color }]} />
            {'sheet' in tile && (
              <Pressable
                hitSlop={10}
                onPress={open(tile.sheet)}
                style={[
                  styles.tileAction,
                  { borderColor: tint(tile.color, 0.53), backgroundColor: tint(tile.color, 0.13) },
                ]}
              >
                <Text numberOfLines={1} style={[styles.tileActionText, { color: tile.color }]}>
                  {t(tile.action)}
                </Text>
              </Pressable>
            )}
          </View>
        ))}
      </View>
    </View>
  );
}
