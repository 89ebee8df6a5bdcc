/*
 * Composes the store: balances on top, then the tabs, and below them the shelf of cosmetics, the
 * rings or the custom ID shop. The component holds the selection, the rental terms, the typed
 * digits and the open overlays; the parts get them as props and report presses back. The selected
 * item and ring are worked out at each render from the loaded lists and the last tap. Item
 * actions, ring gifts and the ID shop report through one shared notice.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { listCpRings } from '@/features/social/api';
import { TopUpModal } from '@/features/wallet/top-up-modal';
import type { CpRing } from '@/shared/wire/social';
import type { StoreItem } from '@/shared/wire/store';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { listStoreCatalog } from '../api';
import { GiftRingRecipientModal } from '../gift-ring-recipient-modal';
import { Notice, useNotice } from '../parts/notice';
import { Previews } from '../parts/previews';
import { Price } from '../parts/price';
import { RoundButton, SheetFrame } from '../parts/sheet-frame';
import { Shelf } from '../parts/shelf';
import { type Preview, previewOf, previewOfRing } from '../previews';
import { STORE_KEYS } from '../refresh';
import { ringIdOf, sortRings } from '../rings/rings';
import { shelfOf } from '../shelves';
import { Balances } from './balances';
import { IdShop } from './id-shop';
import { ActionBar, ItemBar } from './item-bar';
import { StoreItemCard } from './item-card';
import { RingShelf } from './ring-shelf';
import { type StoreTab, TABS } from './tabs';
import type { Terms } from './terms';
import { useItemActions } from './use-item-actions';
import { useOwnThings } from './use-own-things';

export interface StoreSheetProps {
  onClose: () => void;
  onOpenBackpack?: () => void;
  /** By default, the coin shop opens over the store. */
  onOpenRecharge?: () => void;
  initialCategory?: StoreTab;
  /** Asset key of the cosmetic that is selected at first. */
  initialItem?: string;
}

/**
 * One shared array for the time before data arrives: its identity stays the same between renders,
 * and as never[] it fits both items and rings.
 */
const NOTHING: readonly never[] = [];

export function StoreSheet({
  onClose,
  onOpenBackpack,
  onOpenRecharge,
  initialCategory = 'frame',
  initialItem,
}: StoreSheetProps) {
  const { t } = useTranslation('store');
  const [tab, setTab] = useState<StoreTab>(initialCategory);
  // Kept when the tab changes. Only its ID is used later, so after a refetch the selected item has
  // the catalogue's current data, not that of the tap.
  const [tapped, setTapped] = useState<StoreItem | null>(null);
  const [tappedRing, setTappedRing] = useState<CpRing | null>(null);
  // Shared by the item bar and the ID shop, so the days and currency chosen in one also apply in
  // the other.
  const [terms, setTerms] = useState<Terms>({ days: 7, currency: 'gold' });
  // Kept here and not in IdShop, which is unmounted when the tab changes and would lose the input.
  const [digits, setDigits] = useState('');
  const { notice, showNotice, closeNotice } = useNotice();
  const [preview, setPreview] = useState<Preview | null>(null);
  const [isGiving, setGiving] = useState(false);
  const [isRecharging, setRecharging] = useState(false);

  const catalogue = useQuery({ queryKey: STORE_KEYS.items, queryFn: () => listStoreCatalog() });
  // The rings are requested only while their tab is open, whereas the catalogue is requested at
  // once.
  const ringList = useQuery({ queryKey: ['cp-rings'], queryFn: listCpRings, enabled: tab === 'rings' });
  const { isOwned, ownKeyOf, ownershipQueriesOf } = useOwnThings();
  const { busy, act } = useItemActions(showNotice);

  const isCosmeticsTab = tab !== 'rings' && tab !== 'custom_id';
  const shelf = isCosmeticsTab ? shelfOf(catalogue.data ?? NOTHING, tab) : NOTHING;
  const isWanted = ({ assetKey }: StoreItem) => assetKey === initialItem;
  // The initial item comes first.
  const items = [...shelf.filter(isWanted), ...shelf.filter((one) => !isWanted(one))];
  // If the initial item isn't for sale, nothing is selected: the user could buy another item by mistake.
  const isMissing = !!initialItem && tab === initialCategory && !shelf.some(isWanted);
  // The tapped item wins if this tab has it. Otherwise the first item is selected, unless the
  // initial one is missing. After a tap on a frame and a change to another tab, the frame isn't
  // found there, so that tab's first item is selected. Back on the frames, the tapped one is
  // selected again. On an empty shelf the result is undefined and the bar stays away.
  const item = items.find(({ id }) => id === tapped?.id) ?? (isMissing ? undefined : items[0]);
  const rings = sortRings(ringList.data ?? NOTHING);
  // Yields an element of the current array, not tappedRing itself, because RingShelf compares by
  // identity. After a refetch the tapped ring is found again by its ID. If it has gone, the first
  // ring takes its place, and an empty list gives undefined, which hides the gift bar.
  const ring = rings.find((one) => tappedRing && ringIdOf(one) === ringIdOf(tappedRing)) ?? rings[0];

  // Returns a handler instead of acting at once, so the result can be passed as onPress. The sheet
  // is told to close before the next step is called.
  const leaveFor = (next?: () => void) => () => {
    onClose();
    next?.();
  };
  // The preview is worked out once, with the days chosen at the moment of the tap; a later change
  // of terms doesn't build it anew.
  const selectItem = (chosen: StoreItem) => {
    setTapped(chosen);
    setPreview(previewOf(chosen, terms.days));
  };
  const selectRing = (chosen: CpRing) => {
    setTappedRing(chosen);
    setPreview(previewOfRing(chosen));
  };
  // Selects the ring before the dialog opens, because the dialog receives the ring derived from
  // tappedRing. Without this, a press on another card's gift button would offer the ring that was
  // selected before.
  const gift = (chosen: CpRing) => {
    setTappedRing(chosen);
    setGiving(true);
  };

  return (
    <SheetFrame
      onClose={onClose}
      icon="storefront"
      title={t('cosmeticsStore')}
      testID="store-sheet"
      headerRight={
        onOpenBackpack && (
          <RoundButton icon="briefcase" label={t('Backpack').trim()} onPress={leaveFor(onOpenBackpack)} />
        )
      }
    >
      <Balances onRecharge={onOpenRecharge ? leaveFor(onOpenRecharge) : () => setRecharging(true)} />
      <View style={styles.tabs}>
        <ScrollableTabs
          tabs={TABS.map(([key, labelKey, fallback]) => ({
            key,
            // Removes the invisible character with which some texts begin.
            label: labelKey ? t(labelKey, fallback).replace(/^(?:\s|\ufe0f)+/, '') : fallback,
          }))}
          activeKey={tab}
          onSelect={setTab}
        />
      </View>
      {isCosmeticsTab && (
        <Shelf
          key={tab}
          items={items}
          keyOf={({ id }) => id}
          query={catalogue}
          extraData={[item, isOwned]}
          empty={<EmptyState icon="🛍️" title={t('noItems')} />}
          render={(one, width) => (
            <StoreItemCard
              item={one}
              width={width}
              isSelected={one.id === item?.id}
              isOwned={isOwned(one)}
              onPress={selectItem}
            />
          )}
        />
      )}
      {isCosmeticsTab && item && (
        <ItemBar
          item={item}
          isOwned={isOwned(item)}
          ownershipQueries={ownershipQueriesOf(item.category)}
          busy={busy}
          terms={terms}
          onChangeTerms={setTerms}
          onPress={() => act(item, ownKeyOf(item), terms)}
        />
      )}
      {tab === 'rings' && (
        <RingShelf rings={rings} query={ringList} selected={ring} onPress={selectRing} onGift={gift} />
      )}
      {tab === 'rings' && ring && (
        <ActionBar label="💍 Gift Ring" tone="rose" onPress={() => gift(ring)}>
          <View style={styles.ring}>
            <Text numberOfLines={1} style={styles.ringName}>
              {ring.name}
            </Text>
            <Price type="superCoins" amount={ring.coinCost ?? 0} unit="SC" />
          </View>
        </ActionBar>
      )}
      {tab === 'custom_id' && (
        <IdShop
          digits={digits}
          onChangeDigits={setDigits}
          terms={terms}
          onChangeTerms={setTerms}
          showNotice={showNotice}
        />
      )}

      {notice && <Notice notice={notice} onClose={closeNotice} />}
      <Previews preview={preview} onClose={() => setPreview(null)} />
      {isGiving && (
        <GiftRingRecipientModal
          visible
          ring={ring}
          onClose={() => setGiving(false)}
          onSuccess={({ name }, recipient) =>
            showNotice({
              type: 'success',
              title: 'Ring Gifted! 💍',
              message: `Successfully gifted ${name} to ${recipient}! It is now showcased under Intimacy.`,
            })
          }
        />
      )}
      <TopUpModal visible={isRecharging} onClose={() => setRecharging(false)} />
    </SheetFrame>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: 14 },
  ring: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  ringName: { flexShrink: 1, fontSize: 15, fontWeight: '700', color: hues.white },
});
