import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { withoutPerm } from '@/shared/equip-slots';
import type { StoreCategory, StoreItem } from '@/shared/wire/store';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { Text } from '@/ui/text';

type TileSize = [category: string, width: number, height: number];

const TILES: Record<Exclude<StoreCategory, 'chat_bubble_skin'>, TileSize> = {
  frame: ['frame', 58, 58],
  entrance_animation: ['ride', 72, 52],
  room_theme: ['theme', 64, 64],
  profile_theme: ['theme', 64, 64],
  mic_theme: ['wave', 48, 48],
};

/** A still picture of an item on sale. Shelves show too many of them for animations. */
export function CosmeticPicture({ item }: { item: StoreItem }) {
  const { category, assetKey, asset, name } = item;
  if (category === 'chat_bubble_skin') return <BubbleSample skin={item.bubbleStyleId || assetKey} />;
  const [tile, width, height] = TILES[category];
  return (
    <StaticFirstTile
      itemKey={category === 'mic_theme' ? withoutPerm(assetKey) : asset?.id || assetKey}
      category={tile}
      name={name}
      fallbackUrl={item.posterUrl || item.previewUrl}
      width={width}
      height={height}
      style={tile === 'theme' ? frameOfTheme : bare}
    />
  );
}

export function BubbleSample({ skin }: { skin: string }) {
  const { t } = useTranslation('store');
  return (
    <View style={{ transform: [{ scale: 0.72 }] }}>
      <ChatBubble bubble={skin} animated={false}>
        {(textStyle) => <Text style={textStyle}>{t('hello')}</Text>}
      </ChatBubble>
    </View>
  );
}

export const frameOfTheme = {
  borderRadius: 10,
  borderWidth: 1,
  borderColor: 'rgba(255, 214, 120, 0.55)',
  boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.5)',
} as const;
export const bare = { backgroundColor: 'transparent', borderRadius: 0 } as const;
