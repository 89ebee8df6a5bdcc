import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { withoutPerm } from '@/shared/equip-slots';
import type { StoreItem } from '@/shared/wire/store';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { Text } from '@/ui/text';

const TILE_CATEGORIES: Record<string, string> = {
  frame: 'frame',
  entrance_animation: 'ride',
  room_theme: 'theme',
  profile_theme: 'theme',
  mic_theme: 'wave',
};

/** Width and height, relative to the stage's height. */
const SHAPES: Record<string, [number, number]> = {
  entrance_animation: [1.2, 0.92],
  room_theme: [0.7, 0.92],
  profile_theme: [1.36, 0.8],
  mic_theme: [0.84, 0.84],
};

type Shown = Pick<
  StoreItem,
  'name' | 'assetKey' | 'asset' | 'category' | 'previewUrl' | 'posterUrl' | 'bubbleStyleId'
>;

interface CosmeticPictureProps {
  item: Shown;
  /** Height of the stage. */
  height: number;
}

/** A still picture of an item on sale. Shelves show too many of them for animations. */
export function CosmeticPicture({ item, height }: CosmeticPictureProps) {
  const { category, assetKey, asset, name } = item;
  if (category === 'chat_bubble_skin') return <BubbleSample skin={item.bubbleStyleId || assetKey} />;
  const [width, tall] = SHAPES[category] ?? [0.92, 0.92];
  const isTheme = category.endsWith('_theme') && category !== 'mic_theme';
  return (
    <StaticFirstTile
      itemKey={category === 'mic_theme' ? withoutPerm(assetKey) : asset?.id || assetKey}
      category={TILE_CATEGORIES[category] ?? 'frame'}
      name={name}
      fallbackUrl={item.posterUrl || item.previewUrl}
      width={height * width}
      height={height * tall}
      style={isTheme ? frameOfTheme : bare}
    />
  );
}

export function BubbleSample({ skin, scale = 0.9 }: { skin: string; scale?: number }) {
  const { t } = useTranslation('store');
  return (
    <View style={{ transform: [{ scale }] }}>
      <ChatBubble bubble={skin} animated={false}>
        {(textStyle) => <Text style={textStyle}>{t('hello')}</Text>}
      </ChatBubble>
    </View>
  );
}

const frameOfTheme = {
  borderRadius: 10,
  borderWidth: 1,
  borderColor: 'rgba(255, 214, 120, 0.55)',
  boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.5)',
} as const;
const bare = { backgroundColor: 'transparent', borderRadius: 0 } as const;
