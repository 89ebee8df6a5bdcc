import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import type { GiftDrawerStyles } from './drawer-styles';

interface LuckyBarProps {
  onPress: () => void;
  onHeight: (height: number) => void;
  styles: GiftDrawerStyles;
}

/** Shown above the lucky gifts, with a button that opens the odds. */
export function LuckyBar({ onPress, onHeight, styles }: LuckyBarProps) {
  const { t } = useTranslation('common');
  return (
    <View style={styles.odds} onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
      <View style={styles.oddsTexts}>
        <Text numberOfLines={1} style={styles.oddsTitle}>
          {t('luckyGiftsTitle')}
        </Text>
        <Text numberOfLines={1} style={styles.oddsLine}>
          {t('luckyGiftsSub')}
        </Text>
      </View>
      <Pressable
        accessibilityLabel={t('viewLuckyOddsRules')}
        hitSlop={hitSlopFor(28)}
        onPress={onPress}
        style={styles.oddsButton}
      >
        <Text numberOfLines={1} style={styles.oddsButtonText}>
          {t('oddsAndRules')}
        </Text>
      </Pressable>
    </View>
  );
}
