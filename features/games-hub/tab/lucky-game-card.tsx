import { Image } from 'expo-image';
import { View } from 'react-native';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { tint } from '@/ui/theme';
import type { LuckyCard } from './lists';
import { tabStyles } from './styles';

interface LuckyGameCardProps {
  card: LuckyCard;
  width: number;
  onPress: () => void;
}

export function LuckyGameCard({ card, width, onPress }: LuckyGameCardProps) {
  const styles = tabStyles(useScale().scale);
  const [light, depth] = card.colors;
  const background = gradient(
    `radial-gradient(circle at 50% 34%, ${light}, ${light}00 66%)`,
    down([depth, '#0E0626']),
  );
  return (
    <Pressable
      accessibilityLabel={card.title}
      onPress={onPress}
      pressedOpacity={0.85}
      pressedScale={0.98}
      style={[styles.lucky, { width, borderColor: tint(light, 0.53) }, background]}
    >
      <Image source={card.icon} contentFit="contain" style={styles.luckyIcon} />
      <Text numberOfLines={1} style={styles.luckyTitle}>
        {card.title}
      </Text>
      <View style={styles.luckyBadge}>
        <Text maxFontSizeMultiplier={1.1} style={styles.luckyBadgeText}>
          {card.badge}
        </Text>
      </View>
    </Pressable>
  );
}
