// A gallery for developers: all cosmetics as cards and previews, and the user's wardrobe.

import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type CosmeticPreviewItem, CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { FramePreview } from '@/features/cosmetics/frame-preview';
import { GOLD_NAME_THEMES, GoldNameText } from '@/features/cosmetics/gold-name';
import { PriorityPreviewLauncher } from '@/features/cosmetics/priority-preview-launcher';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { type PreviewedTheme, ThemePreviewModal } from '@/features/cosmetics/theme-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import { refreshAssetManifest, useAssetRef } from '@/lib/assets';
import { formatNumber } from '@/lib/formatters';
import { equipSlotForCategory } from '@/shared/equip-slots';
import { resolveRideAnim, resolveRideIcon, STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { InventoryItem, StoreItem } from '@/shared/wire/store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { listStoreCatalog } from './api';
import { BackpackModal } from './backpack-modal';
import { CustomIdentityModal } from './custom-identity-modal';
import { inventoryQuery, wear } from './inventory';
import { STORE_KEYS } from './refresh';
import { StoreModal } from './store-modal';

type Item = StoreItem | InventoryItem;

const CATEGORIES: Record<string, [label: string, poster: string, preview: string]> = {
  frame: ['Frames', 'frame', 'frame'],
  chat_bubble_skin: ['Bubbles', 'bubble', 'bubble'],
  entrance_animation: ['Rides', 'ride', 'ride'],
  mic_theme: ['Mic waves', 'wave', 'mic_wave'],
  profile_theme: ['Profile themes', 'theme', 'profileTheme'],
  room_theme: ['Room themes', 'theme', 'background'],
};

const TABS = [
  { key: 'own', label: 'Mine' },
  ...Object.entries(CATEGORIES).map(([key, [label]]) => ({ key, label })),
  { key: 'rides', label: 'All rides' },
  { key: 'other', label: 'Other previews' },
];

const SHEETS = ['Open store', 'Open backpack', 'Open identity'];

const OTHERS: CosmeticPreviewItem[] = [
  { type: 'coins', title: 'Daily gold' },
  { type: 'animatedAvatar', title: 'Moving picture', isLocked: true },
  { type: 'customTitle', title: 'Title', isLocked: true, unlockLabel: 'VIP 1' },
  { type: 'nameColor', title: 'Coloured name' },
  { type: 'customFrame', title: 'Frame with a name', track: 'svip' },
  { type: 'emoji', title: 'Emoji', assetUrl: 'emojis/love/heart' },
  { type: 'badge', title: 'Level', assetUrl: 'level_pink_30' },
  { type: 'badge', title: 'Rank', assetUrl: 'svip_7' },
  { type: 'title', title: 'Gift Sovereign' },
  { type: 'ring', title: 'Missing', assetUrl: 'cp_couple/rings_animated/none' },
];

function previewOf(item: Item): CosmeticPreviewItem {
  const type = CATEGORIES[item.category]?.[2] ?? item.category;
  const isRide = type === 'ride';
  return {
    type,
    title: item.name,
    assetUrl:
      (isRide && resolveRideAnim(item.assetKey)) || item.asset?.id || item.previewUrl || item.assetKey,
    iconUrl: isRide ? resolveRideIcon(item.asset?.id ?? item.assetKey) : null,
  };
}

interface CardProps {
  item: Item;
  onPreview: () => void;
}

function Card({ item, onPreview }: CardProps) {
  const [, category = ''] = CATEGORIES[item.category] ?? [];
  const slot = equipSlotForCategory(item.category);
  return (
    <View style={styles.card}>
      <StaticFirstTile
        itemKey={item.asset?.id ?? item.assetKey}
        category={category}
        name={item.name}
        fallbackUrl={item.previewUrl}
        size={88}
        onPress={onPreview}
      />
      <Text numberOfLines={1} style={styles.name}>
        {item.name}
      </Text>
      {'coinCost' in item ? (
        <View style={styles.price}>
          <CurrencyIcon type="gold" size={12} />
          <Text style={styles.note}>{formatNumber(item.coinCost)}</Text>
        </View>
      ) : (
        <Pressable
          isPlain
          disabled={item.locked}
          onPress={() => slot && wear(slot, item.isEquipped ? null : item.assetKey)}
        >
          <Text style={[styles.note, item.isEquipped && styles.worn]}>
            {item.locked ? item.lockedReason : item.isEquipped ? 'Take off' : 'Wear'}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

function Launcher() {
  const asset = useAssetRef('rides/animations/ride_royal_elephant');
  return (
    <PriorityPreviewLauncher
      asset={asset}
      fallbackPoster={asset?.posterUrl ?? undefined}
      style={styles.launcher}
    >
      {(uri) => <ZefaAnimation asset={asset} src={uri} loop style={StyleSheet.absoluteFill} />}
    </PriorityPreviewLauncher>
  );
}

export default function WardrobeGallery() {
  const router = useRouter();
  const { user } = useOwnRecord();
  const [tab, setTab] = useState('own');
  const [sheet, setSheet] = useState<string | null>(null);
  const [preview, setPreview] = useState<CosmeticPreviewItem | null>(null);
  const [theme, setTheme] = useState<PreviewedTheme | null>(null);
  const { data: catalogue = [] } = useQuery({
    queryKey: STORE_KEYS.items,
    queryFn: () => listStoreCatalog(),
  });
  const { data: inventory } = useQuery(inventoryQuery);
  useEffect(() => {
    refreshAssetManifest();
  }, []);

  const own = inventory ? Object.values(inventory).flat() : [];
  const items: Item[] = tab === 'own' ? own : catalogue.filter(({ category }) => category === tab);
  const open = (item: Item) => {
    const isTheme = item.category.endsWith('_theme') && item.category !== 'mic_theme';
    if (isTheme) setTheme({ uri: item.previewUrl, key: item.assetKey, name: item.name });
    else setPreview(previewOf(item));
  };
  return (
    <ScreenContainer
      scroll
      title="Wardrobe"
      subtitle={`${catalogue.length} things in the store, ${own.length} of them mine`}
      onBack={() => router.replace('/')}
      contentContainerStyle={styles.page}
    >
      <View style={styles.grid}>
        {SHEETS.map((name) => (
          <Pressable key={name} onPress={() => setSheet(name)} style={styles.chip}>
            <Text style={styles.name}>{name}</Text>
          </Pressable>
        ))}
      </View>
      <ScrollableTabs tabs={TABS} activeKey={tab} onSelect={setTab} />
      <View style={styles.grid}>
        {items.map((item) => (
          <Card key={item.id} item={item} onPreview={() => open(item)} />
        ))}
        {tab === 'rides' &&
          Object.keys(STORE_RIDE_ICON_MAP).map((key) => (
            <View key={key} style={styles.card}>
              <StaticFirstTile
                itemKey={key}
                category="ride"
                name={key}
                size={88}
                onPress={() => setPreview({ type: 'ride', title: key, assetUrl: resolveRideAnim(key) })}
              />
              <Text numberOfLines={1} style={styles.note}>
                {key}
              </Text>
            </View>
          ))}
        {tab === 'frame' &&
          catalogue
            .filter(({ category }) => category === 'frame')
            .map(({ assetKey }) => (
              <View key={assetKey} style={styles.face}>
                <FramePreview frameKey={assetKey} avatarUri={user?.avatarUrl} size={48} />
              </View>
            ))}
        {tab === 'other' &&
          OTHERS.map((item) => (
            <Pressable key={item.title} onPress={() => setPreview(item)} style={styles.chip}>
              <Text style={styles.name}>{item.title}</Text>
            </Pressable>
          ))}
      </View>
      {tab === 'other' && <Launcher />}
      {tab === 'other' &&
        Object.values(GOLD_NAME_THEMES).map(({ key }) => (
          <View key={key}>
            <GoldNameText name="Asha Kapoor" goldNameKey={key} style={styles.name} showCrest />
            <GoldNameText name="Asha Kapoor" goldNameKey={key} variant="svg" showCrest />
          </View>
        ))}
      <CosmeticPreviewModal
        visible={preview !== null}
        item={preview}
        avatarUrl={user?.avatarUrl}
        displayName={user?.displayName}
        onClose={() => setPreview(null)}
      />
      <ThemePreviewModal theme={theme} days={7} onClose={() => setTheme(null)} />
      <CustomIdentityModal
        visible={sheet === 'Open identity'}
        onClose={() => setSheet(null)}
        currentUser={user ?? {}}
      />
      <BackpackModal
        visible={sheet === 'Open backpack'}
        onClose={() => setSheet(null)}
        onOpenStore={() => setSheet('Open store')}
      />
      <StoreModal
        visible={sheet === 'Open store'}
        onClose={() => setSheet(null)}
        onOpenBackpack={() => setSheet('Open backpack')}
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: spacing.md, gap: spacing.md },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  card: { width: '30%', alignItems: 'center', gap: 4 },
  face: { padding: 22 },
  name: { ...typography.caption, color: colors.text.primary },
  note: { ...typography.caption, color: colors.text.muted, textAlign: 'center' },
  worn: { color: colors.accent.gold },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  chip: {
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
  launcher: { width: '100%', height: 260 },
});
