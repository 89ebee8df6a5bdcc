import { Image } from 'expo-image';
import { router, usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Dimensions, StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { GAME_ICONS } from '@/features/room-activities/game-icons';
import { useServerTime } from '@/hooks/use-server-time';
import { repeatUntilAnswered } from '@/lib/api/deeds';
import { remember, storage } from '@/lib/mmkv';
import { tapLightly } from '@/lib/platform/haptics';
import { announce } from '@/lib/platform/screen-reader';
import { shortClock } from '@/lib/time/duration';
import { Icon } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { getRootBottomInset, getRootTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { hues, radii } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { type Place, useDraggable } from '@/ui/use-draggable';
import { cancelActiveMatching } from './api';
import { useGameMatchStore } from './game-match.store';
import { type ActiveMatching, useMatchingStore } from './matching.store';

const WIDTH = 90;
const HEIGHT = 34;
const MARGIN = 12;
const KEYS = { x: 'matching_chip_x2', y: 'matching_chip_y2' };
const SPRING = { damping: 15, stiffness: 120, mass: 1 };
const GOLD = hues.gold[600];
const PINK = '#ff6fb5';
/** Games with a small picture of their own. */
const PICTURED = ['pool', 'viru', 'carrom', 'ludo'];

const rightIn = (width: number) => width - WIDTH - MARGIN;

/** Moves the chip to the nearer side, away from the status and navigation bars. */
function settle({ x, y }: Place): Place {
  const { width, height } = Dimensions.get('window');
  return {
    x: x + WIDTH / 2 < width / 2 ? MARGIN : rightIn(width),
    y: Math.max(getRootTopInset() + 16, Math.min(height - getRootBottomInset() - HEIGHT - 60, y)),
  };
}

function keep({ x, y }: Place): void {
  remember(KEYS.x, String(x));
  remember(KEYS.y, String(y));
}

function rememberedPlace(): Place {
  const read = (key: string, otherwise: number) => {
    const value = Number.parseFloat(storage.getString(key) ?? '');
    return Number.isFinite(value) ? value : otherwise;
  };
  const { width, height } = Dimensions.get('window');
  return {
    x: read(KEYS.x, rightIn(width)),
    y: read(KEYS.y, Math.max(getRootTopInset() + 80, height / 2 - 20)),
  };
}

/** Floats above all screens during a search. */
export function MatchingChip() {
  const active = useMatchingStore((s) => s.active);
  const path = usePathname();
  // These screens show the search themselves.
  const isShownByScreen =
    path === '/blind-date-space' || (active?.kind === 'blind_date' && path === '/blind-date');
  return active && !isShownByScreen && <Chip active={active} path={path} />;
}

function Chip({ active, path }: { active: ActiveMatching; path: string }) {
  const { t } = useTranslation('games');
  const [start] = useState(rememberedPlace);
  const { x, y, panHandlers, press } = useDraggable({ start, settle, keep, spring: SPRING });
  const placed = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }] }));

  const isDate = active.kind === 'blind_date';
  const name = isDate
    ? t('blindDateMatchingActive')
    : t('gameMatchingActive', { game: active.game || 'game' });
  // Screen readers would otherwise miss the chip, which appears far from the closed dialog.
  useEffect(() => announce(name), [name]);
  const color = isDate ? PINK : GOLD;
  const open = () => {
    tapLightly();
    if (isDate) {
      if (path !== '/blind-date') router.push('/blind-date');
    } else if (path !== '/games') router.push('/(tabs)/games');
  };
  const cancel = () => {
    tapLightly();
    void repeatUntilAnswered('search', cancelActiveMatching);
    useMatchingStore.getState().clearActiveMatching();
    useGameMatchStore.getState().setCancelled('user_cancelled');
  };

  return (
    <Animated.View {...panHandlers} style={[styles.place, leftToRight, placed]}>
      <Waves color={color} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={name}
        {...press(open)}
        style={[styles.chip, { borderColor: color, boxShadow: `0px 2px 14px ${color}88` }]}
      >
        <Sign active={active} color={color} />
        <MatchingTimerText joinedAt={active.joinedAt} isBlindDate={isDate} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('cancelMatching')}
        hitSlop={8}
        {...press(cancel)}
        style={styles.close}
      >
        <Icon name="close" size={11} color={hues.white} />
      </Pressable>
    </Animated.View>
  );
}

function Sign({ active: { kind, game }, color }: { active: ActiveMatching; color: string }) {
  if (kind === 'blind_date') return <Icon name="sparkles" size={16} color={color} />;
  const key = (game || 'ludo').toLowerCase();
  if (!PICTURED.includes(key)) return <Icon name="game-controller" size={16} color={color} />;
  return <Image source={GAME_ICONS[key]} style={styles.picture} />;
}

/** Waves around the chip during the search. */
function Waves({ color }: { color: string }) {
  const isActive = useActive({ allowWithSheet: true, requireFocus: false });
  const wave = useSharedValue(0);
  useEffect(() => {
    if (!isActive) return;
    wave.set(0);
    wave.set(withRepeat(withTiming(1, { duration: 1_700, easing: Easing.out(Easing.quad) }), -1));
    return () => {
      cancelAnimation(wave);
      wave.set(1);
    };
  }, [isActive, wave]);
  const spreading = useAnimatedStyle(() => ({
    opacity: 0.65 * (1 - wave.get()),
    transform: [{ scaleX: 1 + 0.22 * wave.get() }, { scaleY: 1 + 0.6 * wave.get() }],
  }));
  return <Animated.View style={[styles.wave, { borderColor: color }, spreading]} />;
}

/** A component of its own, so that the chip doesn't render every second. */
export function MatchingTimerText({ joinedAt, isBlindDate }: { joinedAt: number; isBlindDate: boolean }) {
  const { t } = useTranslation('games');
  const now = useServerTime();
  const time = shortClock(Math.max(0, Math.floor((now - joinedAt) / 1000)));
  return (
    <Text
      accessibilityLabel={t('matchingDuration', { time })}
      numberOfLines={1}
      maxFontSizeMultiplier={1}
      style={[styles.time, { color: isBlindDate ? PINK : GOLD }]}
    >
      {time}
    </Text>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: WIDTH,
    height: HEIGHT,
    zIndex: 99998,
    userSelect: 'none',
  },
  wave: {
    ...StyleSheet.absoluteFill,
    borderRadius: radii.pill,
    borderWidth: 1.5,
    pointerEvents: 'none',
  },
  chip: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingLeft: 8,
    paddingRight: 26,
    borderRadius: radii.pill,
    borderWidth: 1.5,
    backgroundColor: 'rgba(18, 6, 38, 0.92)',
  },
  picture: { width: 16, height: 16, pointerEvents: 'none' },
  time: { flex: 1, fontSize: 12, fontWeight: '800', fontVariant: ['tabular-nums'], textAlign: 'center' },
  close: {
    position: 'absolute',
    right: 7,
    top: 8,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
});
