import { Image, type ImageSource } from 'expo-image';
import { useWindowDimensions, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { RIBBON_OVERLAP, Ribbon } from './ribbon';

/** The picture takes at most this share of the window's height, which leaves room for the tasks on small phones. */
const MAX_SHARE_OF_WINDOW = 0.26;

interface QuestHeroProps {
  picture: ImageSource | number;
  ribbon: string;
  look: 'gold' | 'violet';
  maxHeight: number;
  aspectRatio?: number;
  transition?: number;
  /** Makes the picture a button with this label. */
  action?: { label: string; onPress: () => void } | null;
}

/** The picture above the tasks, with a ribbon at its lower edge. */
export function QuestHero({
  picture,
  ribbon,
  look,
  maxHeight,
  aspectRatio,
  transition,
  action,
}: QuestHeroProps) {
  const { width, height: windowHeight } = useWindowDimensions();
  const natural = aspectRatio ? width / aspectRatio : maxHeight;
  const height = Math.round(Math.min(natural, maxHeight, windowHeight * MAX_SHARE_OF_WINDOW));
  const image = (
    <Image source={picture} contentFit="cover" transition={transition} style={{ width: '100%', height }} />
  );
  return (
    <View>
      {action ? (
        <Pressable accessibilityLabel={action.label} onPress={action.onPress}>
          {image}
        </Pressable>
      ) : (
        image
      )}
      <View style={{ marginTop: -RIBBON_OVERLAP - 6, pointerEvents: 'none' }}>
        <Ribbon title={ribbon} look={look} />
      </View>
    </View>
  );
}
