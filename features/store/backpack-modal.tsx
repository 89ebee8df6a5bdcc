// The user's items, to equip, take off or use up.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import type { InventoryItem } from '@/shared/wire/store';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { ItemCard } from './backpack/item-card';
import { itemsOf } from './backpack/own-items';
import { SvipStrip } from './backpack/svip-strip';
import { type BackpackTab, PLACES, TABS, type WardrobeTab } from './backpack/tabs';
import { VoucherList } from './backpack/voucher-list';
import { inventoryQuery, wear } from './inventory';
import { Previews } from './parts/previews';
import { SheetFrame } from './parts/sheet-frame';
import { Shelf } from './parts/shelf';
import { type Preview, previewOfOwn } from './previews';
import { useRentalTime } from './rental-time';

interface BackpackProps {
  onClose: () => void;
  onOpenStore?: () => void;
}

/** Mounted only while open, so that each opening starts fresh. */
export const BackpackModal = ({ visible, ...props }: BackpackProps & { visible: boolean }) =>
  visible ? <Backpack {...props} /> : null;

function Backpack({ onClose, onOpenStore }: BackpackProps) {
  const { t } = useTranslation('store');
  const [tab, setTab] = useState<BackpackTab>('frames');
  return (
    <SheetFrame
      onClose={onClose}
      icon="briefcase"
      title={t('myBackpack')}
      subtitle={t('equipOwnedFramesBubblesRides')}
      testID="backpack-sheet"
    >
      <View style={styles.tabs}>
        <ScrollableTabs look="gold" tabs={TABS} activeKey={tab} onSelect={setTab} />
      </View>
      {tab === 'vouchers' ? (
        <VoucherList />
      ) : (
        <Wardrobe
          key={tab}
          tab={tab}
          onVisitStore={() => {
            onClose();
            onOpenStore?.();
          }}
        />
      )}
    </SheetFrame>
  );
}

function Wardrobe({ tab, onVisitStore }: { tab: WardrobeTab; onVisitStore: () => void }) {
  const { t } = useTranslation('store');
  const [preview, setPreview] = useState<Preview | null>(null);
  const inventory = useQuery(inventoryQuery);
  const { user } = useOwnRecord();
  const ownedItemIds = useInventoryStore((s) => s.ownedItemIds);
  const activeProfileTheme = useInventoryStore((s) => s.activeProfileTheme);
  const { busy, run } = useOneAtATime();
  const now = useRentalTime();
  const items = itemsOf(inventory.data, tab, {
    ownedItemIds,
    activeProfileTheme,
    profileTheme: user?.profileTheme,
  });

  const equipOrTakeOff = async ({ assetKey, isEquipped, locked, lockedReason }: InventoryItem) => {
    if (locked && !isEquipped)
      return AppAlert.alert('Locked', lockedReason || "You can't equip this item right now.");
    try {
      await wear(PLACES[tab][0], isEquipped ? null : assetKey);
    } catch (error) {
      showOutcome(error, "Can't equip", 'Could not equip this item.');
    }
  };

  return (
    <>
      <Shelf
        items={items}
        keyOf={({ id }) => id}
        query={inventory}
        extraData={busy}
        header={<SvipStrip />}
        empty={
          <EmptyState
            icon="🎁"
            title={t('noItemsInThisCategoryYet')}
            description={t('visitTheStoreOrCompleteQuests')}
            actionLabel={t('visitStore')}
            onAction={onVisitStore}
          />
        }
        render={(item, width) => (
          <ItemCard
            item={item}
            tab={tab}
            width={width}
            now={now}
            busy={busy}
            onPreview={() => setPreview(previewOfOwn(item, tab, now))}
            onToggle={() => void run(() => equipOrTakeOff(item))}
          />
        )}
      />
      <Previews preview={preview} onClose={() => setPreview(null)} />
    </>
  );
}

const styles = StyleSheet.create({ tabs: { paddingHorizontal: 14 } });
