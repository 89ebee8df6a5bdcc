// The wallet's full history, with a tab for each currency.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { getWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { retryFailedLoads } from '@/lib/query-client';
import type { WalletActivity } from '@/shared/wire/wallet';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { ErrorState } from '@/ui/primitives/error-state';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { EntryRow } from './history/entry-row';
import { formatEntryType } from './history/entry-texts';

/**
 * What a tab needs to show its currency. The list is the same for all tabs, and only `change`
 * decides which entries a tab contains.
 */
interface TabRules {
  label: string;
  icon: string;
  /**
   * The signed amount of this currency in an entry: positive for a gain, negative for a loss. 0
   * means that the entry doesn't belong to the tab.
   */
  change: (entry: WalletActivity) => number;
}

/**
 * `satisfies` checks each tab against the rules but keeps the exact keys, which `Tab` is made of.
 * Annotating the type instead would widen the keys to string. The order here is the order on the
 * screen.
 */
const TABS = {
  coins: {
    label: 'Coins',
    icon: 'gold',
    // `goldCoinsDelta` counts only if `coinsDelta` is missing. An entry with just a
    // `goldCoinsDelta` of 50 gives 50, and one with neither gives 0 and is left out.
    change: (entry) => entry.coinsDelta ?? entry.goldCoinsDelta ?? 0,
  },
  superCoins: {
    label: 'S-Coins',
    icon: 'superCoins',
    // A missing delta counts as 0, so an entry that doesn't touch this currency drops out of the
    // tab.
    change: (entry) => entry.superCoinsDelta ?? 0,
  },
  diamonds: {
    label: 'Diamonds',
    icon: 'diamonds',
    change: (entry) => entry.diamondsDelta ?? 0,
  },
  superDiamonds: {
    label: 'S-Diamonds',
    icon: 'superDiamonds',
    change: (entry) => entry.superDiamondsDelta ?? 0,
  },
} satisfies Record<string, TabRules>;

/**
 * Follows from TABS, so a new entry there adds a tab without a change here.
 */
type Tab = keyof typeof TABS;

interface WalletHistoryModalProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * The content is mounted only while visible. Each opening therefore begins with the coins tab and
 * checks the wallet for news.
 */
export const WalletHistoryModal = ({ visible, onClose }: WalletHistoryModalProps) =>
  visible ? <Ledger onClose={onClose} /> : null;

/**
 * Filters one loaded list by tab. Switching tabs needs no request, because the entries of all
 * currencies arrive together with the wallet.
 */
function Ledger({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('wallet');
  const bottom = useBottomInset(spacing.xl);
  const [tab, setTab] = useState<Tab>('coins');
  // With a `staleTime` of 0, a cached wallet shows at once and is loaded again in the background
  // on opening. An empty list looks at `data` before `error`, so a failed refresh doesn't replace
  // a history that is already known. The error state appears only if nothing was ever loaded, and
  // the skeleton only while waiting.
  const { data, error } = useQuery({ queryKey: WALLET_QUERY_KEY, queryFn: getWallet, staleTime: 0 });
  // Both belong to the selected tab, so the filter, the amounts and the icon change together.
  const { icon, change } = TABS[tab];
  // One entry can appear under several tabs. With a `diamondsDelta` of -200 and a `coinsDelta` of
  // 100, it is listed as a loss under diamonds and as a gain under coins. Before the wallet has
  // loaded, the list is empty.
  const entries = listOf(data?.recentActivity).filter((entry) => change(entry) !== 0);
  return (
    <AppModal
      visible
      animationType="slide"
      onClose={onClose}
      ignoresBackdropTaps
      backdropColor="rgba(0, 0, 0, 0.85)"
      safeTop
      contentStyle={styles.atBottom}
    >
      <View style={[styles.sheet, glow]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          <Icon name="receipt" size={21} color={colors.accent.gold} />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('walletHistory')}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <Tabs
          isUneven
          tabs={(Object.keys(TABS) as Tab[]).map((key) => ({
            key,
            label: TABS[key].label,
            icon: <CurrencyIcon type={TABS[key].icon} size={16} />,
          }))}
          activeKey={tab}
          onSelect={setTab}
          look="violet"
          style={styles.tabs}
        />
        <FlatList
          data={entries}
          keyExtractor={(entry, index) => entry._id ?? String(index)}
          contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
          renderItem={({ item }) => {
            // Can't be 0 here, as the filter has removed such entries. What isn't positive is
            // therefore a loss. Only gains need a sign added, and the icon gets the size of the
            // change without its sign.
            const amount = change(item);
            return (
              <EntryRow
                title={formatEntryType(item.type, item.note)}
                createdAt={item.createdAt}
                hour="2-digit"
              >
                <View style={styles.change}>
                  <Text style={[styles.amount, amount > 0 ? styles.gain : styles.loss]}>
                    {`${amount > 0 ? '+' : ''}${formatNumber(amount)}`}
                  </Text>
                  <CurrencyIcon type={icon} amount={Math.abs(amount)} size={16} />
                </View>
              </EntryRow>
            );
          }}
          ListEmptyComponent={
            data ? (
              <View style={styles.empty}>
                <Icon name="receipt" size={46} color="rgba(255, 255, 255, 0.25)" />
                <Text style={styles.emptyText}>{`No ${tab} transactions recorded yet.`}</Text>
              </View>
            ) : error ? (
              <ErrorState onRetry={retryFailedLoads} style={styles.empty} />
            ) : (
              <SkeletonList hasAction={false} />
            )
          }
        />
      </View>
    </AppModal>
  );
}

/**
 * Constant, so it is built once and not on each render.
 */
const glow = gradient(down(['#331566', '#150a2c']));

/**
 * `flexGrow` in `list` stretches the content to the full height of the list. Without it, `empty`
 * would have no space to centre itself in.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '92%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: colors.border.gold,
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16 },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 30,
    color: colors.text.bright,
  },
  tabs: { marginHorizontal: 12, marginBottom: 10 },
  list: { paddingHorizontal: 18, flexGrow: 1 },
  change: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  amount: { fontSize: 15, lineHeight: 21, fontWeight: '800' },
  gain: { color: '#4EFA8B' },
  loss: { color: '#FF5C5C' },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  emptyText: { fontSize: 14, color: hues.lilac[700] },
});
