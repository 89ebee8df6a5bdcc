// The screen of a coin seller: stock, statistics and transfers.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getMerchantDashboard, MERCHANT_KEYS } from './merchant/api';
import { DashboardTab } from './merchant/dashboard-tab';
import { HistoryTab } from './merchant/history-tab';
import { TransferDialogs, TransferTab } from './merchant/transfer-tab';
import { useTransfer } from './merchant/use-transfer';

/**
 * Maps each tab to its translation key in `common`. The order of the entries is the order of the
 * buttons. A new entry adds a button by itself, but its content needs a branch of its own in
 * `Desk`.
 */
const TABS = { dashboard: 'dashboard', transfer: 'p2pTransfer', history: 'history' } as const;
export type MerchantTab = keyof typeof TABS;

/**
 * For 15 seconds the dashboard figures count as fresh, so mounting the screen again does not by
 * itself request them. The refresh action calls `refetch`, which ignores this time.
 */
const FRESH_MS = 15_000;
const MIN_BOTTOM = 16;

interface CoinSellerModalProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * Closing unmounts `Desk`, so each opening starts on the dashboard tab with new local state. The
 * figures live in the query cache and can outlast it.
 */
export const CoinSellerModal = ({ visible, onClose }: CoinSellerModalProps) =>
  visible ? <Desk onClose={onClose} /> : null;

/**
 * Holds the query and the transfer above the tabs. The tab contents unmount on a switch, so state
 * that must survive the switch belongs here.
 */
function Desk({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('common');
  const bottom = useBottomInset(MIN_BOTTOM);
  const [tab, setTab] = useState<MerchantTab>('dashboard');
  // Runs whichever tab is open, because the low stock warning and the transfer need its data too.
  // `Loaded` wraps just the dashboard tab, so the other tabs do not wait for it.
  const dashboard = useQuery({
    queryKey: MERCHANT_KEYS.dashboard,
    queryFn: getMerchantDashboard,
    staleTime: FRESH_MS,
  });
  // The remaining stock is undefined until the first figures arrive, and stays so if that request
  // fails. The result is spread into both `TransferTab` and `TransferDialogs`, so they work on the
  // same transfer. The dialogs stand outside the tab conditions and stay mounted when the tab
  // changes.
  const transfer = useTransfer(dashboard.data?.remaining);
  return (
    <AppModal
      visible
      animationType="slide"
      onClose={onClose}
      ignoresBackdropTaps
      contentStyle={styles.atBottom}
    >
      <View style={[styles.sheet, glow, { paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Text style={styles.pill}>{`🪙 ${t('merchant')}`}</Text>
          <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
            {t('merchantDashboard')}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <Tabs
          tabs={(Object.keys(TABS) as MerchantTab[]).map((key) => ({ key, label: t(TABS[key]) }))}
          activeKey={tab}
          onSelect={(key) => {
            tapLightly();
            // The link to the full history sets the same state from within the dashboard tab,
            // without the haptic tap.
            setTab(key);
          }}
          style={styles.tabs}
        />
        {dashboard.data?.isLowBalance && (
          <View style={styles.warning}>
            <Icon name="warning" size={16} color={hues.amber[200]} />
            <Text style={styles.warningText}>
              Remaining stock is low. Please contact Admin for stock credit.
            </Text>
          </View>
        )}
        {tab === 'dashboard' && (
          <Loaded of={dashboard}>
            {(figures) => (
              <DashboardTab
                dashboard={figures}
                onRefresh={() => void dashboard.refetch()}
                onViewAll={() => setTab('history')}
              />
            )}
          </Loaded>
        )}
        {tab === 'transfer' && <TransferTab {...transfer} />}
        {tab === 'history' && <HistoryTab />}
        <TransferDialogs {...transfer} />
      </View>
    </AppModal>
  );
}

const glow = gradient(down(['#3d2a0e', '#1d1030', '#10061f']));

/**
 * The sheet has a fixed height of 90%, not a maximum, so it keeps its size when the user changes
 * tabs. `overflow: 'hidden'` clips the background to the rounded corners.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '90%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.55)',
    overflow: 'hidden',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16 },
  pill: {
    paddingHorizontal: 9,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '800',
    color: colors.accent.gold,
    backgroundColor: colors.onGold,
  },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 19,
    lineHeight: 28,
    color: colors.text.bright,
  },
  tabs: { marginHorizontal: 16, marginBottom: 10 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    marginBottom: 10,
    padding: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(245, 158, 11, 0.25)',
  },
  warningText: { flex: 1, fontSize: 12.5, lineHeight: 18, color: hues.amber[200] },
});
