import { View } from 'react-native';
import { formatKnown } from '@/lib/amounts';
import { formatCompact } from '@/lib/format-compact';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { tabStyles } from './styles';

interface TabHeaderProps {
  goldCoins?: number;
  onOpenCasualRanks: () => void;
  onOpenLuckyRanks: () => void;
}

export function TabHeader({ goldCoins, onOpenCasualRanks, onOpenLuckyRanks }: TabHeaderProps) {
  const { scale, s } = useScale();
  const styles = tabStyles(scale);
  const paddingTop = useTopInset() + s(12);
  return (
    <View style={[styles.header, { paddingTop }]}>
      <View style={styles.titles}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          GAME ARENA
        </Text>
        <Text numberOfLines={2} style={styles.subtitle}>
          Multiplayer Table Games & Leaderboards
        </Text>
      </View>
      <View style={styles.gold}>
        <CurrencyIcon type="gold" amount={goldCoins} size={15} />
        <Text maxFontSizeMultiplier={1.25} style={styles.goldText}>
          {formatKnown(goldCoins, formatCompact)}
        </Text>
      </View>
      <RoundButton
        icon="trophy"
        label="Leaderboard Casual"
        colors={[hues.gold[500], '#D9801C']}
        onPress={onOpenCasualRanks}
      />
      <RoundButton
        icon="flame"
        label="Leaderboard Lucky"
        colors={['#FF8A4D', '#D4214E']}
        onPress={onOpenLuckyRanks}
      />
    </View>
  );
}

interface RoundButtonProps {
  icon: IconName;
  label: string;
  colors: readonly string[];
  onPress: () => void;
}

function RoundButton({ icon, label, colors, onPress }: RoundButtonProps) {
  const { scale, s, hitSlopFor } = useScale();
  const styles = tabStyles(scale);
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(36)}
      onPress={onPress}
      style={[styles.round, gradient(diagonal(colors))]}
    >
      <Icon name={icon} size={s(21)} />
    </Pressable>
  );
}
