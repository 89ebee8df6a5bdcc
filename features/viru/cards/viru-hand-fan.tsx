import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  FadeInUp,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useEvent } from '@/lib/use-event';
import type { ViruCard as Card } from '@/shared/wire/party-games';
import { leftToRight } from '@/ui/identity/left-to-right';
import type { Place } from '../stage/viru-stage';
import { faceName } from './faces';
import { CARDS_TOP, cardUnder, fanOf, PICK_UP_PX, placeInFan } from './fan';
import { ViruCard } from './viru-card';

const QUICK = { duration: 90 };
const SHAKE = [-8, 8, -5, 5, 0];

interface ViruHandFanProps {
  hand: Card[];
  /** By position in the hand. */
  playable: boolean[];
  cardWidth: number;
  overlap: number;
  screenWidth: number;
  height: number;
  enabled: boolean;
  shakingCardId?: string | null;
  /** For a dragged card, `releasedAt` is where it was dropped, in window coordinates. */
  onPlay: (card: Card, releasedAt?: Place) => void;
}

/**
 * The user's own cards. A tap plays a card. Sliding along the hand raises one card after the other, and a
 * card that is pushed up follows the finger.
 */
export function ViruHandFan(props: ViruHandFanProps) {
  const { hand, playable, cardWidth, overlap, screenWidth, height, enabled, shakingCardId, onPlay } = props;
  const count = hand.length;
  const fan = useMemo(
    () => fanOf(count, cardWidth, overlap, screenWidth),
    [count, cardWidth, overlap, screenWidth],
  );
  // Gestures run on the UI thread, which reads these values.
  const laid = useSharedValue(fan);
  const isOpen = useSharedValue(enabled);
  const hovered = useSharedValue(-1);
  const isDragging = useSharedValue(false);
  const drag = useSharedValue<Place>({ x: 0, y: 0 });
  useEffect(() => {
    laid.set(fan);
    isOpen.set(enabled);
    if (!enabled) hovered.set(-1);
  }, [fan, enabled, laid, isOpen, hovered]);

  const play = useEvent((index: number, releasedAt?: Place) => {
    const card = hand[index];
    if (card) onPlay(card, releasedAt);
  });

  const gesture = useMemo(() => {
    const tap = Gesture.Tap()
      .maxDuration(350)
      .onEnd((event, isTap) => {
        const index = cardUnder(laid.get(), event.x);
        if (isTap && isOpen.get() && index >= 0) scheduleOnRN(play, index);
      });
    const pan = Gesture.Pan()
      .minDistance(6)
      .maxPointers(1)
      .onBegin((event) => {
        if (isOpen.get()) hovered.set(cardUnder(laid.get(), event.x));
      })
      .onUpdate((event) => {
        if (!isOpen.get()) return;
        const { startX, overlap: step, cardWidth: width } = laid.get();
        if (!isDragging.get()) {
          if (event.y < -PICK_UP_PX && hovered.get() >= 0) isDragging.set(true);
          else hovered.set(cardUnder(laid.get(), event.x));
        }
        if (isDragging.get())
          drag.set({
            x: event.x - (startX + hovered.get() * step + width / 2),
            y: event.y - CARDS_TOP - width * 0.74,
          });
      })
      .onEnd((event, isDone) => {
        const index = hovered.get();
        if (!isDone || !isOpen.get() || index < 0) return;
        if (isDragging.get()) scheduleOnRN(play, index, { x: event.absoluteX, y: event.absoluteY });
        else scheduleOnRN(play, index);
      })
      .onFinalize(() => {
        hovered.set(-1);
        isDragging.set(false);
      });
    return Gesture.Race(pan, tap);
  }, [laid, isOpen, hovered, isDragging, drag]);

  return (
    <GestureDetector gesture={gesture}>
      <View style={[styles.hand, leftToRight, { height }]}>
        {hand.map((card, index) => (
          <FanCard
            key={card.id}
            color={card.color}
            value={card.value}
            index={index}
            {...placeInFan(fan, index)}
            width={cardWidth}
            isPlayable={!!playable[index]}
            isDimmed={enabled && !playable[index]}
            isShaking={card.id === shakingCardId}
            {...{ hovered, isDragging, drag }}
            onPlay={play}
          />
        ))}
      </View>
    </GestureDetector>
  );
}

interface FanCardProps extends ReturnType<typeof placeInFan> {
  color: string;
  value: string;
  index: number;
  width: number;
  isPlayable: boolean;
  isDimmed: boolean;
  isShaking: boolean;
  hovered: SharedValue<number>;
  isDragging: SharedValue<boolean>;
  drag: SharedValue<Place>;
  onPlay: (index: number) => void;
}

const FanCard = memo(function FanCard({
  color,
  value,
  index,
  left,
  top,
  rotation,
  width,
  isPlayable,
  isDimmed,
  isShaking,
  hovered,
  isDragging,
  drag,
  onPlay,
}: FanCardProps) {
  const shake = useSharedValue(0);
  useEffect(() => {
    if (isShaking) shake.set(withSequence(...SHAKE.map((x) => withTiming(x, { duration: 50 }))));
  }, [isShaking, shake]);

  const motion = useAnimatedStyle(() => {
    const isHovered = hovered.get() === index;
    if (isHovered && isDragging.get()) {
      const { x, y } = drag.get();
      return {
        zIndex: 200,
        transform: [{ translateX: x }, { translateY: y }, { rotate: '0deg' }, { scale: 1.12 }],
      };
    }
    return {
      zIndex: isHovered ? 99 : index + 1,
      transform: [
        { translateX: shake.get() },
        { translateY: withTiming(isHovered ? -28 : isPlayable ? -18 : 0, QUICK) },
        { rotate: `${rotation}deg` },
        { scale: withTiming(isHovered ? 1.16 : 1, QUICK) },
      ],
    };
  });
  return (
    <Animated.View
      accessible
      accessibilityRole="button"
      accessibilityLabel={faceName({ color, value })}
      aria-disabled={!isPlayable}
      accessibilityActions={ACTIVATE}
      onAccessibilityAction={() => onPlay(index)}
      style={[styles.card, { left, top }, motion]}
    >
      <Animated.View entering={FadeInUp.duration(200)}>
        <ViruCard color={color} value={value} width={width} glow={isPlayable} dimmed={isDimmed} />
      </Animated.View>
    </Animated.View>
  );
});

const ACTIVATE = [{ name: 'activate' }];

const styles = StyleSheet.create({
  hand: { width: '100%' },
  card: { position: 'absolute', pointerEvents: 'none' },
});
