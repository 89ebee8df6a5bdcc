// Announces in every room that a rocket has reached the last tier. A button leads to that room.

import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { formatCompactNumber } from '@/lib/formatters';
import { TapShield } from '@/lib/platform/tap-shield';
import { useEvent } from '@/lib/use-event';
import { FALLBACK_TIERS } from '@/shared/room-rocket';
import type { AppTakeover } from '@/store/room.store';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { springOf } from '@/ui/spring';
import { Text } from '@/ui/text';
import { hues, radii } from '@/ui/theme';

/** The fuel of the last tier, because only its launches are announced everywhere. */
const TARGET = formatCompactNumber(FALLBACK_TIERS.at(-1)?.targetCoins);
/**
 * Added to the style's top of 48, this puts the banner's upper edge at -152, so a card up to 152
 * high is fully above its parent.
 */
const HIDDEN = -200;
/**
 * Counted from the arrival of the payload, so it includes the slide in.
 */
const SHOWN_MS = 7_000;
/**
 * Applies to the exit alone, as the entrance is a spring. Without a tap, onDismiss is therefore
 * called about 7,300 ms after the payload arrives.
 */
const SLIDE_MS = 300;

interface GlobalAppTakeoverBannerProps {
  /**
   * The effect below compares it by identity, so a new object restarts the entrance and the timer
   * even if its contents are equal.
   */
  payload?: AppTakeover | null;
  onJoinRoom: (roomId: string) => void;
  /**
   * Called once the banner has slid out. The parent should then clear the payload, because the
   * banner does not unmount itself and would stay rendered out of view.
   */
  onDismiss: () => void;
}

export function GlobalAppTakeoverBanner({ payload, onJoinRoom, onDismiss }: GlobalAppTakeoverBannerProps) {
  const { t } = useTranslation('rooms');
  const offset = useSharedValue(HIDDEN);
  const tellDismissed = useEvent(onDismiss);
  // The timer, the join button and the close button all leave through here. The parent is told
  // only after the slide ends, since clearing the payload earlier would make the banner vanish
  // halfway. The completion callback runs on the UI runtime, so it needs scheduleOnRN to reach a
  // normal JavaScript function.
  const dismiss = useEvent(() => {
    offset.set(
      withTiming(HIDDEN, { duration: SLIDE_MS }, (isComplete) => {
        'worklet';
        // The animation is incomplete if a newer announcement has replaced this one.
        if (isComplete) scheduleOnRN(tellDismissed);
      }),
    );
  });
  useEffect(() => {
    if (!payload) return;
    // Starts each announcement from above, even when the previous one is still resting at 0;
    // without this the spring would have no distance to travel.
    offset.set(HIDDEN);
    offset.set(withSpring(0, springOf(6)));
    const timer = setTimeout(dismiss, SHOWN_MS);
    // Stops the old timer when the payload changes or the banner unmounts. Otherwise an
    // announcement that arrives 5 seconds after another would be dismissed after only 2 seconds.
    return () => clearTimeout(timer);
  }, [payload, offset]);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  // Must stay below the hooks, which have to run in the same order on every render. A payload
  // without a room id draws nothing, yet the effect has already started its timer, so it is still
  // dismissed.
  if (!payload?.roomId) return null;
  const { topGifterName, roomName, roomId } = payload;
  return (
    <Animated.View accessibilityRole="alert" style={[styles.place, slide]}>
      <LinearGradient
        colors={['#5b1fa8', '#2a0a52', '#07020f']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.card}
      >
        <View style={styles.circle}>
          <AssetImage uri="rocket/icons/rocket_level5" width={38} height={38} animated={false} />
        </View>
        <View style={styles.text}>
          <Text numberOfLines={1} style={styles.headline}>{`👑 ${t('tier5MegaRocketLaunch')}`}</Text>
          <Text numberOfLines={1} style={styles.line}>
            <Text style={styles.bold}>{topGifterName}</Text>
            {` triggered ${TARGET} coins target in `}
            <Text style={styles.bold}>{roomName}</Text>!
          </Text>
        </View>
        {/* The first taps were meant for the room's buttons, which it covers. */}
        <TapShield key={roomId}>
          <Pressable
            onPress={() => {
              // Joining does not wait for the slide out, which runs alongside it.
              onJoinRoom(roomId);
              dismiss();
            }}
            style={styles.join}
          >
            <Text style={styles.joinText}>{t('join1')}</Text>
          </Pressable>
        </TapShield>
        <Pressable accessibilityLabel="Close" hitSlop={10} onPress={dismiss}>
          <Text style={styles.close}>×</Text>
        </Pressable>
      </LinearGradient>
    </Animated.View>
  );
}

/**
 * The banner is positioned absolutely with a high zIndex, so it floats over its siblings without
 * moving them.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', top: 48, start: 12, end: 12, zIndex: 2000 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    padding: 8,
    borderRadius: radii.xl,
    borderWidth: 1.5,
    borderColor: hues.gold[600],
    boxShadow: '0px 0px 26px rgba(255, 211, 78, 0.55)',
  },
  circle: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 2,
    borderColor: hues.gold[600],
    backgroundColor: 'rgba(255, 211, 78, 0.16)',
  },
  text: { flex: 1, gap: 2 },
  headline: { fontSize: 11, fontWeight: '900', letterSpacing: -0.2, color: hues.gold[400] },
  line: { fontSize: 11.5, lineHeight: 16, letterSpacing: -0.2, color: hues.lilac[100] },
  bold: { fontWeight: '800', color: hues.white },
  join: { paddingHorizontal: 9, paddingVertical: 8, borderRadius: 16, backgroundColor: hues.gold[600] },
  joinText: { fontSize: 12.5, fontWeight: '900', color: hues.brown[800] },
  close: { fontSize: 22, lineHeight: 26, color: hues.lilac[300] },
});
