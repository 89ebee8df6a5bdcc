/*
 * Draws the flights and pops of a stage as animated layers that take no touches. The stage adds an
 * entry, the matching component plays its animation once, and on completion reports the id back.
 * The stage then removes the entry, which unmounts the component. For a played card, that report
 * also lets the pile show the new card and the waiting states follow.
 */
import { Image } from 'expo-image';
import { memo, useEffect, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { VIRU_CARD_IMAGES } from '../cards/faces';
import { CARD_RATIO, ViruCard } from '../cards/viru-card';
import type { CardFlight, DrawnPop, ViruStage } from '../stage/viru-stage';

/**
 * Keep this well below the stage's MAX_LANDING_MS of 900. That timer starts before the places are
 * measured, and when it runs out, the pile changes even if the card is still in the air.
 */
const FLIGHT_MS = 420;
const POP_MS = 1_300;
/**
 * The proportions of the 52 by 70 backs in the opponents' hands. A drawn card is 40 wide and
 * therefore about 54 high.
 */
const BACK_RATIO = 70 / 52;
const DRAWN_WIDTH = 40;

interface FlightsProps {
  stage: ViruStage;
  /** Width of a played card. */
  cardWidth: number;
}

/**
 * Everything that flies. It renders by itself, so that the table below doesn't render again when a card takes
 * off or lands.
 */
export function Flights({ stage, cardWidth }: FlightsProps) {
  // A change of the table's state also notifies this component, but entries that stay keep their
  // objects, so the memoized cards and pops don't render again.
  const { flights, pops } = useSyncExternalStore(stage.subscribe, stage.getView);
  return (
    <>
      {flights.map((flight) => (
        <FlyingCard key={flight.id} fly={flight} width={cardWidth} onDone={stage.landed} />
      ))}
      {pops.map((pop) => (
        <DrawPop key={pop.id} pop={pop} onDone={stage.popped} />
      ))}
    </>
  );
}

interface FlyingCardProps {
  fly: CardFlight;
  /** Width of a played card. */
  width: number;
  onDone: (id: string) => void;
}

/** One flying card, from a hand to a pile or the other way round. */
const FlyingCard = memo(function FlyingCard({ fly, width: playedWidth, onDone }: FlyingCardProps) {
  const { id, from, to, delay, card } = fly;
  const width = card ? playedWidth : DRAWN_WIDTH;
  const height = width * (card ? CARD_RATIO : BACK_RATIO);
  const progress = useSharedValue(0);
  // The dependencies stay the same during a flight, since `stage.landed` is one function per
  // stage. A new function here would start the animation again.
  useEffect(() => {
    // The callback runs on the UI thread, so the stage has to be called through `scheduleOnRN`. A
    // cancelled animation reports nothing.
    const motion = withTiming(1, { duration: FLIGHT_MS, easing: Easing.out(Easing.cubic) }, (isComplete) => {
      if (isComplete) scheduleOnRN(onDone, id);
    });
    progress.set(withDelay(delay, motion));
  }, [progress, delay, id, onDone]);
  const motion = useAnimatedStyle(() => {
    const t = progress.get();
    const x = from.x + (to.x - from.x) * t - width / 2;
    // The places are centres, hence the subtraction of half the size. The sine lifts the path into
    // an arc, 36 above the straight line at its middle and 0 at both ends.
    const y = from.y + (to.y - from.y) * t - Math.sin(Math.PI * t) * 36 - height / 2;
    // Until its delay is over, a card is hidden. Otherwise the sixth drawn card would lie on the
    // pile for 550 ms.
    return {
      opacity: t === 0 ? 0 : 1,
      transform: [
        { translateX: x },
        { translateY: y },
        { rotate: `${(1 - t) * -18}deg` },
        { scale: 0.85 + 0.15 * t },
      ],
    };
  });
  return (
    <Animated.View style={[styles.flight, { width, height }, motion]}>
      {card ? (
        <ViruCard color={card.color} value={card.value} width={width} />
      ) : (
        <Image source={VIRU_CARD_IMAGES.back} contentFit="fill" style={styles.back} />
      )}
    </Animated.View>
  );
});

/** Shows how many cards a player has drawn. */
const DrawPop = memo(function DrawPop({
  pop: { id, x, y, text },
  onDone,
}: {
  pop: DrawnPop;
  onDone: (id: string) => void;
}) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(
      withTiming(1, { duration: POP_MS, easing: Easing.out(Easing.quad) }, (isComplete) => {
        if (isComplete) scheduleOnRN(onDone, id);
      }),
    );
  }, [progress, id, onDone]);
  const motion = useAnimatedStyle(() => {
    const t = progress.get();
    // The text stays opaque until 0.75 and then fades evenly to 0. It grows from 0.6 to 1.2 by
    // 0.15, and settles at 1 when the progress reaches 0.65.
    return {
      opacity: t < 0.75 ? 1 : (1 - t) * 4,
      transform: [
        { translateY: -40 * t },
        { scale: t < 0.15 ? 0.6 + (t / 0.15) * 0.6 : 1.2 - Math.min(0.2, (t - 0.15) * 0.4) },
      ],
    };
  });
  return (
    // A view, because Android ignores `pointerEvents` on texts.
    <Animated.View style={[styles.pop, { left: x - 40, top: y - 30 }, motion]}>
      <Text allowFontScaling={false} style={styles.popText}>
        {text}
      </Text>
    </Animated.View>
  );
});

/**
 * Flights start at the top left corner because their transform contains the whole position. A pop
 * is placed by `left` instead, where 40 is half its width.
 */
const styles = StyleSheet.create({
  flight: { position: 'absolute', left: 0, top: 0, zIndex: 800, pointerEvents: 'none' },
  back: { flex: 1, borderRadius: 5, boxShadow: '0px 4px 8px rgba(0, 0, 0, 0.45)' },
  pop: { position: 'absolute', zIndex: 810, width: 80, pointerEvents: 'none' },
  popText: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 34,
    lineHeight: 44,
    textAlign: 'center',
    color: hues.yellow[300],
    textShadowColor: 'rgba(0, 0, 0, 0.8)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 5,
  },
});
