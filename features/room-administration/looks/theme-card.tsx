import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { ThemeImage } from '@/features/rooms';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, motion } from '@/ui/theme';
import { isLockedTheme, isVideoTheme, isVipTheme, plainColorOf, type RoomThemeItem } from './theme-state';

interface ThemeCardItemProps {
  item: RoomThemeItem;
  isSelected: boolean;
  isHostOrAdmin: boolean;
  onPress: (item: RoomThemeItem) => void;
}

const FADE_MS = 200;

export const ThemeCardItem = memo(function ThemeCardItem(props: ThemeCardItemProps) {
  const { item, isSelected, isHostOrAdmin, onPress } = props;
  const isStill = useReducedMotion();
  const scale = useSharedValue(1);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const springTo = (value: number) => {
    if (!isStill) scale.set(withSpring(value, motion.spring.snappy));
  };
  const isLocked = isLockedTheme(item);
  return (
    <Animated.View style={[styles.place, scaled, isLocked && !isHostOrAdmin && styles.dim]}>
      <Pressable
        accessibilityRole="radio"
        accessibilityLabel={item.name}
        aria-checked={isSelected}
        onPressIn={() => springTo(0.95)}
        onPressOut={() => springTo(1)}
        onPress={() => onPress(item)}
        style={[styles.card, isSelected && styles.current]}
      >
        {item.backgroundUrl ? (
          <ThemeImage uri={item.backgroundUrl} transition={FADE_MS} style={StyleSheet.absoluteFill} />
        ) : (
          <View style={[styles.plain, { backgroundColor: plainColorOf(item) }]}>
            <Text style={styles.sparkles}>✨</Text>
          </View>
        )}
        {isLocked && <Lock item={item} />}
        <View style={styles.chips}>
          {item.ownership.state === 'trial' && <Text style={styles.chip}>⏳ 3d</Text>}
          {isVideoTheme(item) && (
            <View style={[styles.chip, styles.live]}>
              <Icon name="videocam" size={12} color={hues.white} />
              <Text style={styles.liveText}>Live</Text>
            </View>
          )}
          {isVipTheme(item) && <Text style={[styles.chip, styles.vip]}>👑 VIP</Text>}
        </View>
        {isSelected && <Text style={styles.check}>✓</Text>}
        <Text numberOfLines={1} style={[styles.name, isSelected && styles.currentName]}>
          {item.name}
        </Text>
      </Pressable>
    </Animated.View>
  );
});

function Lock({ item: { gate, price } }: { item: RoomThemeItem }) {
  const { t } = useTranslation('rooms');
  return (
    <View style={styles.lock}>
      <Icon name="lock-closed" size={26} color={colors.accent.gold} />
      {gate?.requiresRocket ? (
        <Text style={styles.lockText}>{t('tier5Rocket')}</Text>
      ) : gate?.requiresNewbieTasks ? (
        <Text style={styles.lockText}>Newbie Quests</Text>
      ) : price ? (
        <View style={styles.price}>
          <CurrencyIcon type="gold" size={15} />
          <Text style={styles.lockText}>{formatNumber(price.coins30d)}</Text>
        </View>
      ) : (
        <Text style={styles.lockText}>{t('common:locked')}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: '48%', aspectRatio: 0.82 },
  dim: { opacity: 0.7 },
  card: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: 18,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: '#180b2f',
  },
  current: {
    borderColor: colors.accent.gold,
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.5)',
  },
  plain: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  sparkles: { fontSize: 34, lineHeight: 46 },
  lock: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingBottom: 26,
    backgroundColor: 'rgba(8, 3, 20, 0.52)',
  },
  lockText: { fontSize: 13, lineHeight: 19, fontWeight: '800', textAlign: 'center', color: hues.white },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  chips: { position: 'absolute', top: 8, start: 8, end: 38, flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  chip: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 11,
    fontSize: 11,
    lineHeight: 22,
    fontWeight: '800',
    color: hues.white,
    backgroundColor: 'rgba(10, 4, 24, 0.72)',
  },
  live: { height: 22, flexDirection: 'row', alignItems: 'center', gap: 4, backgroundColor: '#c0265f' },
  liveText: { fontSize: 11, lineHeight: 16, fontWeight: '800', color: hues.white },
  vip: { color: hues.gold[300] },
  check: {
    position: 'absolute',
    top: 8,
    end: 8,
    width: 24,
    overflow: 'hidden',
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 24,
    fontWeight: '900',
    textAlign: 'center',
    color: hues.brown[800],
    backgroundColor: colors.accent.gold,
  },
  name: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    paddingHorizontal: 10,
    paddingVertical: 7,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '700',
    color: hues.white,
    backgroundColor: 'rgba(10, 4, 24, 0.72)',
  },
  currentName: { color: colors.accent.gold },
});
