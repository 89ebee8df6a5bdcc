import { Image } from 'expo-image';
import { useEffect, useRef, useState } from 'react';
import { PanResponder, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { openRoom } from '@/features/room-session/open-room';
import { useInAppToastStore } from '@/lib/alert';
import { TapShield } from '@/lib/platform/tap-shield';
import { useEvent } from '@/lib/use-event';
import { type BroadcastItem, useRoomStore } from '@/store/room.store';
import { leftToRight } from '@/ui/identity/left-to-right';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { getGlobalGiftBroadcastStyles } from './broadcast/broadcast-styles';
import { broadcastTitle } from './broadcast/broadcast-texts';

const SHOWN_MS = 3_000;
/** Height of a notice at the top of the screen. */
const NOTICE_HEIGHT = 70;

/** Shows announcements from all rooms to users who are in a room. */
export function GlobalGiftBroadcast() {
  const item = useRoomStore((s) => s.activeBroadcast);
  // The key gives each item a new banner with fresh state.
  return item && <Banner key={item.id} item={item} />;
}

// The artworks of the banner, with a plate for the text. `textStart` is where the text begins, as a share of the width.
// `plate` is the plate's height, as a share of the height.
const POCKET = {
  aspect: 637 / 205,
  textStart: 0.34,
  plate: 0.54,
  picture: require('@/assets/banners/lucky_pocket_banner.png'),
};
const GIFT = {
  aspect: 141 / 41,
  textStart: 0.31,
  plate: 0.54,
  picture: require('@/assets/banners/broadcast_gift_banner.png'),
};
const ROCKET = { aspect: 142 / 39, textStart: 0.2, plate: 0.85, picture: null };

const artworks: Record<string, typeof POCKET | typeof ROCKET> = {
  rocket: ROCKET,
  lucky_bag: POCKET,
  lucky_pocket: POCKET,
};

function Banner({ item }: { item: BroadcastItem }) {
  const { scale, width: windowWidth } = useScale();
  const { top } = useSafeAreaInsets();
  const styles = getGlobalGiftBroadcastStyles(scale);
  const artwork = artworks[item.type] ?? GIFT;
  const width = Math.min(windowWidth - 16, Math.round(420 * scale));
  const height = Math.round(width / artwork.aspect);
  const isRocket = artwork === ROCKET;

  const { moving, swiping, leave } = useShowing(item, -height - 30, windowWidth + 80);

  const join = () => {
    const { roomId } = item;
    if (!roomId) return;
    // Only the banner leaves here. The user stays in the current room until the other one lets them in.
    leave('right');
    if (useRoomStore.getState().activeRoomId !== String(roomId)) void openRoom(String(roomId));
  };

  return (
    <View style={[styles.place, leftToRight, { top: (top || 24) + 4 }]}>
      <Animated.View {...swiping} accessibilityLiveRegion="polite" style={[{ width, height }, moving]}>
        {isRocket ? (
          <ZefaAnimation
            assetId={`rocket/svga/rocket_banner_level${item.tier || 1}.svga`}
            autoPlay
            loop
            style={styles.artwork}
          />
        ) : (
          <Image source={artwork.picture} contentFit="contain" style={styles.artwork} />
        )}
        {/* The first taps were meant for the room's buttons, which it covers. */}
        <TapShield
          style={[
            styles.row,
            isRocket && styles.rocketRow,
            { left: Math.round(width * artwork.textStart), height: Math.round(height * artwork.plate) },
          ]}
        >
          <View style={styles.texts}>
            <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.65} style={styles.title}>
              {broadcastTitle(item)}
            </Text>
            {Boolean(item.roomTitle) && (
              <Text numberOfLines={1} style={styles.subtitle}>{`in ${item.roomTitle}`}</Text>
            )}
          </View>
          {Boolean(item.roomId) && (
            <Pressable hitSlop={10} onPress={join} style={styles.join}>
              <Text style={styles.joinText}>JOIN »</Text>
            </Pressable>
          )}
        </TapShield>
      </Animated.View>
    </View>
  );
}

/** Slides the banner in from `hiddenY` and out again after a while. Then the store shows the next item. */
function useShowing(item: BroadcastItem, hiddenY: number, outsideX: number) {
  const x = useSharedValue(0);
  const y = useSharedValue(hiddenY);
  const opacity = useSharedValue(0);
  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: x.get() }, { translateY: y.get() }],
  }));

  const isLeaving = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const finish = () => {
    const { activeBroadcast, dismissActiveBroadcast } = useRoomStore.getState();
    if (activeBroadcast?.id === item.id) dismissActiveBroadcast();
  };
  const leave = (direction: 'up' | 'right') => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    clearTimeout(timer.current);
    const atEnd = (isFinished?: boolean) => {
      'worklet';
      if (isFinished) scheduleOnRN(finish);
    };
    if (direction === 'right') {
      x.set(withTiming(outsideX, { duration: 180 }, atEnd));
    } else {
      opacity.set(withTiming(0, { duration: 220 }));
      y.set(withTiming(hiddenY, { duration: 250, easing: Easing.in(Easing.quad) }, atEnd));
    }
  };

  const leaveUpwards = useEvent(() => leave('up'));
  const hasNotice = useInAppToastStore((s) => s.currentToast !== null);
  useEffect(() => {
    if (isLeaving.current) return;
    y.set(withTiming(hasNotice ? NOTICE_HEIGHT : 0, { duration: 280, easing: Easing.out(Easing.quad) }));
  }, [hasNotice, y]);

  useEffect(() => {
    opacity.set(withTiming(1, { duration: 280 }));
    timer.current = setTimeout(() => leaveUpwards(), SHOWN_MS);
    return () => {
      clearTimeout(timer.current);
      for (const value of [x, y, opacity]) cancelAnimation(value);
    };
  }, [x, y, opacity]);

  const [swiping] = useState(() => {
    const release = (_: unknown, { dx, vx }: { dx: number; vx: number }) => {
      if (isLeaving.current) return;
      if (dx > 40 || vx > 0.3) leave('right');
      else x.set(withTiming(0, { duration: 150 }));
    };
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dx > 12 && Math.abs(dy) < 15,
      onPanResponderMove: (_, { dx }) => {
        if (!isLeaving.current) x.set(Math.max(0, dx));
      },
      onPanResponderRelease: release,
      onPanResponderTerminate: release,
    }).panHandlers;
  });

  return { moving, swiping, leave };
}
