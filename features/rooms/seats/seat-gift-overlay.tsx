import { useEffect, useRef } from 'react';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import type { SeatGift } from '@/store/room.store';
import { AssetImage } from '@/ui/media/asset-image';
import { useScale } from '@/ui/scale';
import { SETTLING } from '@/ui/spring';
import { Text } from '@/ui/text';
import { createRoomSeatStyles } from './room-seat-styles';

const STAY_MS = 2300;
/** Also runs with reduced motion, which would skip to the end: nobody would see the gift. */
const fadeInAndOut = (appearMs: number) =>
  withSequence(
    ReduceMotion.Never,
    withTiming(1, { duration: appearMs }),
    withDelay(STAY_MS, withTiming(0, { duration: 400 })),
  );

/** The gift that the occupant has just received, and its quantity. */
export function SeatGiftOverlay({ seatGift, size }: { seatGift: SeatGift; size: number }) {
  const { scale: windowScale } = useScale();
  const styles = createRoomSeatStyles(windowScale);
  const scale = useSharedValue(0.2);
  const rise = useSharedValue(12);
  const opacity = useSharedValue(0);
  const countScale = useSharedValue(1);
  const shown = useRef({ id: '', quantity: 0 });
  const { id, quantity, iconUrl } = seatGift;

  useEffect(() => {
    const before = shown.current;
    shown.current = { id, quantity };
    if (id !== before.id) {
      scale.set(0.2);
      rise.set(12);
      opacity.set(0);
      scale.set(
        withSequence(
          withSpring(1.35, { ...SETTLING, damping: 10, stiffness: 180 }),
          withSpring(1, { ...SETTLING, damping: 14, stiffness: 140 }),
        ),
      );
      const restingY = Math.max(-10, Math.min(-4, Math.round(-6 * windowScale)));
      rise.set(withTiming(restingY, { duration: 550, easing: Easing.out(Easing.cubic) }));
      opacity.set(fadeInAndOut(160));
    } else if (quantity > before.quantity) {
      countScale.set(
        withSequence(
          withTiming(1.35, { duration: 80 }),
          withSpring(1, { ...SETTLING, damping: 10, stiffness: 220 }),
        ),
      );
      opacity.set(fadeInAndOut(80));
    }
  }, [id, quantity, windowScale, scale, rise, opacity, countScale]);

  const landing = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: rise.get() }, { scale: scale.get() }],
  }));
  const bumping = useAnimatedStyle(() => ({ transform: [{ scale: countScale.get() }] }));

  const side = Math.max(42, Math.min(60, size * 0.72));
  const offset = (size - side) / 2;
  return (
    <Animated.View style={[styles.gift, { left: offset, top: offset, width: side, height: side }, landing]}>
      <AssetImage uri={iconUrl} width={side} height={side} />
      {quantity > 1 && (
        <Animated.View style={[styles.giftCount, bumping]}>
          <Text style={styles.giftCountText}>x{quantity}</Text>
        </Animated.View>
      )}
    </Animated.View>
  );
}
