/*
 * Lays out the user's hand and turns touches on it into plays. One pair of gestures covers the
 * whole hand; the cards themselves ignore pointers, and the card that is meant is computed from
 * the x position. The gestures write `hovered`, `isDragging` and `dragOffset`, and each card's
 * animated style reads them, so a sliding finger moves cards without a React render. A play goes
 * back to the React thread as an index, which `play` turns into a card.
 */
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, PointerType } from 'react-native-gesture-handler';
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
import { EdgeTouches } from '@/ui/edge-touches';
import { leftToRight } from '@/ui/identity/left-to-right';
import type { Place } from '../stage/viru-stage';
import { faceName } from './faces';
import { CARDS_TOP, cardUnder, fanOf, PICK_UP_PX, placeInFan } from './fan';
import { ViruCard } from './viru-card';

const QUICK = { duration: 90 };
const SHAKE = [-8, 8, -5, 5, 0];
/** In browsers, keys also count as taps, always on the first card. The card with the focus handles them itself. */
const KEY = PointerType.KEY;

interface ViruHandFanProps {
  hand: Card[];
  /** By position in the hand. */
  playable: boolean[];
  cardWidth: number;
  /** Distance from one card to the next. */
  overlap: number;
  screenWidth: number;
  height: number;
  enabled: boolean;
  shakingCardId?: string | null;
  /** For a dragged card, `releasedAt` is where it was dropped, in window coordinates. */
  onPlay: (card: Card, releasedAt?: Place) => void;
}

/**
 * The user's own cards. A tap plays a card. A finger that slides along the hand raises the card under it, and plays
 * that one when it lifts. A card that is pushed up follows the finger to where it is dropped.
 */
export function ViruHandFan(props: ViruHandFanProps) {
  const { hand, playable, cardWidth, overlap, screenWidth, height, enabled, shakingCardId, onPlay } = props;
  const count = hand.length;
  const fan = useMemo(
    () => fanOf(count, cardWidth, overlap, screenWidth),
    [count, cardWidth, overlap, screenWidth],
  );
  // Gestures run on the UI thread, which reads these values.
  const currentFan = useSharedValue(fan);
  const canPlay = useSharedValue(enabled);
  const hovered = useSharedValue(-1);
  const isDragging = useSharedValue(false);
  const dragOffset = useSharedValue<Place>({ x: 0, y: 0 });
  useEffect(() => {
    currentFan.set(fan);
    canPlay.set(enabled);
    if (!enabled) hovered.set(-1);
  }, [fan, enabled, currentFan, canPlay, hovered]);

  // `playable` isn't checked here, so onPlay also gets cards that can't be played and has to
  // decide about them. An index outside the hand plays nothing.
  const play = useEvent((index: number, releasedAt?: Place) => {
    const card = hand[index];
    if (card) onPlay(card, releasedAt);
  });

  const gesture = useMemo(() => {
    const tap = Gesture.Tap()
      .maxDuration(350)
      .onEnd((event, isTap) => {
        const index = cardUnder(currentFan.get(), event.x);
        if (isTap && event.pointerType !== KEY && canPlay.get() && index >= 0) scheduleOnRN(play, index);
      });
    const pan = Gesture.Pan()
      .minDistance(6)
      .maxPointers(1)
      .onBegin((event) => {
        // Runs at touch down, before the finger has moved 6 px, so a card rises at once under a
        // mere tap too.
        if (canPlay.get()) hovered.set(cardUnder(currentFan.get(), event.x));
      })
      .onUpdate((event) => {
        if (!canPlay.get()) return;
        // Taken from the shared value, because the gesture isn't rebuilt when the props change and
        // would keep the sizes of an earlier render. With startX 100, step 40, width 80 and card
        // 2, the centre is at 220, so a finger at 250 gives an x offset of 30.
        const { startX, overlap: step, cardWidth: width } = currentFan.get();
        if (!isDragging.get()) {
          // y counts from the top of the hand, so -35 picks the card up and -34 doesn't. From then
          // on `hovered` stays fixed: moving sideways or back down no longer selects another card.
          if (event.y < -PICK_UP_PX && hovered.get() >= 0) isDragging.set(true);
          else hovered.set(cardUnder(currentFan.get(), event.x));
        }
        // The finger's distance from where the card's centre is at rest.
        if (isDragging.get())
          dragOffset.set({
            x: event.x - (startX + hovered.get() * step + width / 2),
            y: event.y - CARDS_TOP - width * 0.74,
          });
      })
      .onEnd((event, isDone) => {
        const index = hovered.get();
        if (!isDone || !canPlay.get() || index < 0) return;
        if (isDragging.get()) scheduleOnRN(play, index, { x: event.absoluteX, y: event.absoluteY });
        else scheduleOnRN(play, index);
      })
      .onFinalize(() => {
        // Runs after onEnd, which still needs both values, and also when the gesture fails or is
        // cancelled, so that no card stays raised.
        hovered.set(-1);
        isDragging.set(false);
      });
    // Whichever activates first cancels the other. A finger that rests longer than 350 ms without
    // moving 6 px plays nothing.
    return Gesture.Race(pan, tap);
  }, [currentFan, canPlay, hovered, isDragging, dragOffset]);

  return (
    <GestureDetector gesture={gesture}>
      <View style={[styles.hand, leftToRight, { height }]}>
        {enabled && <EdgeTouches />}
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
            {...{ hovered, isDragging, dragOffset }}
            onPlay={play}
          />
        ))}
      </View>
    </GestureDetector>
  );
}

/**
 * The place comes in as separate numbers, so that memo compares them by value; an object from
 * placeInFan would be new on each render.
 */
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
  dragOffset: SharedValue<Place>;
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
  dragOffset,
  onPlay,
}: FanCardProps) {
  const shake = useSharedValue(0);
  useEffect(() => {
    if (isShaking) shake.set(withSequence(...SHAKE.map((x) => withTiming(x, { duration: 50 }))));
  }, [isShaking, shake]);

  const motion = useAnimatedStyle(() => {
    const isHovered = hovered.get() === index;
    if (isHovered && isDragging.get()) {
      const { x, y } = dragOffset.get();
      return {
        zIndex: 200,
        transform: [{ translateX: x }, { translateY: y }, { rotate: '0deg' }, { scale: 1.12 }],
      };
    }
    // At rest, a card lies above its left neighbour, so its visible part is the strip that
    // cardUnder assigns to it. The shift stands before the rotation, so a tilted card rises
    // straight up and not along its own axis.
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
