// The membership screen, for both tracks: Royal Patent and SVIP.
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { goBackOrParent } from '@/lib/navigation';
import { useEvent } from '@/lib/use-event';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { useScreenFocus } from '@/ui/use-active';
import { CenterHeader } from './center/header';
import { type Notice, NoticeCard } from './center/notice-card';
import { PrivilegesPage } from './center/privileges-page';
import { type CenterSheet, CenterSheets } from './center/sheets';
import { TierUpSheet } from './center/tier-up-sheet';
import { useStanding } from './center/use-standing';
import { RoyalCourtTab } from './court/royal-court-tab';
import { MembershipPurchaseModal } from './purchase/membership-purchase-modal';
import { usePurchase } from './purchase/use-purchase';

export { getTierUpSeenStorageKey, getTierUpStorageKey } from './center/tier-up';
export { ARISTOCRACY_RANK_NAMES } from './perks';

/**
 * What the route passes in. `track` is a plain string, so the type doesn't rule out other values:
 * here they are treated like "aristocracy".
 */
interface AristocracyLayoutProps {
  /** "svip", or "aristocracy" for the Royal Patent. */
  track: string;
  onBack?: () => void;
}

/**
 * Defined outside the component, so that the default `onBack` is the same function in every
 * render.
 */
const leave = () => goBackOrParent('/(tabs)');

/**
 * Holds the state that the page, the sheets and the purchase modal share. `useStanding` yields the
 * status and the selected tier, `usePurchase` gets both and yields the offer, and the page reports
 * back through callbacks that open a sheet, a notice or the purchase. `memo` skips renders caused
 * by the parent while the props are the same.
 */
export const AristocracyLayout = memo(function AristocracyLayout({
  track,
  onBack = leave,
}: AristocracyLayoutProps) {
  const { t } = useTranslation('vip');
  // The page is padded by this plus 40, but by no less than 64: an inset of 34 gives 74, one of 10
  // gives 64.
  const bottom = useBottomInset(24);
  const isSvip = track === 'svip';
  // Also the key of the ScrollView, so that a change of tab mounts a new one, scrolled to the top.
  // SVIP has no tabs and shows the privileges whatever the value.
  const [tab, setTab] = useState<'privileges' | 'royalCourt'>('privileges');
  // A single value, so two sheets can't be open at once. While it is set, the tier-up and notice
  // cards are held back, not lost.
  const [sheet, setSheet] = useState<CenterSheet | null>(null);
  // Holds one notice: a new one replaces an older one that is still waiting.
  const [notice, setNotice] = useState<Notice | null>(null);
  const { user } = useOwnRecord();
  // The tier-up parts are taken out first, because the rest is spread into PrivilegesPage as
  // props.
  const { tierUp, closeTierUp, ...standing } = useStanding(track);
  const { status, selectedTier } = standing;
  // Must follow `useStanding`, whose results it needs. Its notices go to the same place as those
  // of the page.
  const { offer, ...purchase } = usePurchase({ track, selectedTier, status, onNotice: setNotice });
  // Cards wait until the user has closed the coin shop, or has come back from another screen.
  const isInFront = useScreenFocus() && !sheet;
  // The wrapper calls `open` without arguments, whatever a button passes to its handler.
  const openPurchase = useEvent(() => purchase.open());
  const unlock = useEvent((tier: number) => {
    // Selected before the purchase opens, because `usePurchase` is given the selected tier, not
    // the tier of the tapped perk.
    standing.selectTier(tier);
    purchase.open();
  });

  return (
    <ScreenContainer safeTop={false} safeBottom={false}>
      <CenterHeader
        title={t(isSvip ? 'nobleSvip' : 'aristocracy')}
        onBack={onBack}
        onHelp={() => setSheet({ name: 'help' })}
        onTopUp={openPurchase}
      />
      {!isSvip && (
        <Tabs
          tabs={[
            { key: 'privileges', label: t('privileges') },
            { key: 'royalCourt', label: t('royalCourt') },
          ]}
          activeKey={tab}
          onSelect={setTab}
          style={styles.tabs}
        />
      )}
      <ScrollView
        key={tab}
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={[styles.page, { paddingBottom: Math.max(bottom + 40, 64) }]}
      >
        {!isSvip && tab === 'royalCourt' ? (
          <RoyalCourtTab onGetPatent={openPurchase} />
        ) : (
          <Loaded of={status}>
            {(data) => (
              <PrivilegesPage
                {...standing}
                data={data}
                offer={offer}
                track={track}
                user={user}
                onOpenPurchase={openPurchase}
                onUnlock={unlock}
                onOpen={setSheet}
                onNotice={setNotice}
              />
            )}
          </Loaded>
        )}
      </ScrollView>

      <CenterSheets sheet={sheet} track={track} user={user} onClose={() => setSheet(null)} />
      {purchase.isOpen && (
        <MembershipPurchaseModal
          visible
          track={track}
          targetTier={offer.badgeTier}
          price={offer.price}
          balance={purchase.balance}
          unavailableReason={offer.reason ? t(offer.reason) : undefined}
          busy={purchase.busy}
          error={purchase.error}
          onClose={purchase.close}
          onConfirm={purchase.buy}
          onTopUp={(shortfall) => {
            // The purchase is closed before the coin shop is set, so that the shop doesn't come up
            // behind or above it.
            purchase.close();
            // A shortfall of 0 becomes undefined, so the shop is told of no missing amount; 300 is
            // passed on as it is.
            setSheet({ name: 'topUp', shortfall: shortfall || undefined });
          }}
        />
      )}
      {/* One card at a time: an earlier notice is shown after the celebration. */}
      {isInFront && tierUp && <TierUpSheet {...tierUp} track={track} onClose={closeTierUp} />}
      {isInFront && notice && !tierUp && <NoticeCard notice={notice} onClose={() => setNotice(null)} />}
    </ScreenContainer>
  );
});

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 16, marginBottom: 6 },
  scroll: { flex: 1 },
  page: { gap: 22, paddingHorizontal: 16, paddingTop: 12 },
});
