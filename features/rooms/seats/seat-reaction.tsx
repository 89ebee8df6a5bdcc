import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { coinSideLabel, parseLuckyNumberKey } from '@/shared/lucky-number';
import { AssetImage } from '@/ui/media/asset-image';
import { CoinSideMark, LuckyNumberBadge } from '../lucky-badges';
import { reactionMotion } from './reaction-motion';
import type { RoomSeatStyles } from './room-seat-styles';

interface SeatReactionProps {
  /** Also pass it as the component's key, so that every reaction starts afresh. */
  reaction: string;
  /** Diameter of the seat's disc. */
  size: number;
  styles: RoomSeatStyles;
}

/** The reaction that the occupant has just sent, shown above the avatar. */
export function SeatReaction({ reaction, size, styles }: SeatReactionProps) {
  const scale = useSharedValue(1);
  const degrees = useSharedValue(0);
  useEffect(() => {
    const motion = reactionMotion(reaction);
    scale.set(motion.scale);
    if (motion.degrees) degrees.set(motion.degrees);
  }, [reaction, scale, degrees]);
  const moving = useAnimatedStyle(() => ({
    transform: [{ rotate: `${degrees.get()}deg` }, { scale: scale.get() }],
  }));

  const diameter = Math.round(size * 1.17);
  const offset = (size - diameter) / 2;
  const number = parseLuckyNumberKey(reaction);
  const side = coinSideLabel(reaction);
  const circle = { width: diameter, height: diameter, borderRadius: diameter / 2 };
  return (
    <Animated.View style={[styles.reaction, { left: offset, top: offset }, moving]}>
      {number !== null ? (
        <LuckyNumberBadge value={number} size={diameter} />
      ) : (
        <View style={[styles.reactionPicture, circle]}>
          <AssetImage uri={reaction} width={diameter} height={diameter} />
        </View>
      )}
      {side && <CoinSideMark label={side} size={diameter} />}
    </Animated.View>
  );
}
