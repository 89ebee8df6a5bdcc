import { useRef } from 'react';
import { PanResponder } from 'react-native';

interface Swipe {
  /** From here on the touch is no press any more. */
  dragReach: number;
  onBegin?: () => void;
  /** How far the finger has gone to the side since it came down; 0 when the touch was taken away. */
  onEnd: (distance: number) => void;
}

/** Sideways swipes over something that can be pressed. */
export function useSwipe({ dragReach, onBegin, onEnd }: Swipe) {
  // The responder counts anew from the moment it takes the touch over.
  const before = useRef(0);
  return PanResponder.create({
    onMoveShouldSetPanResponder(_, { dx, dy }) {
      before.current = dx;
      return Math.abs(dx) > dragReach && Math.abs(dx) > Math.abs(dy);
    },
    onPanResponderGrant: onBegin,
    onPanResponderRelease: (_, { dx }) => onEnd(before.current + dx),
    onPanResponderTerminate: () => onEnd(0),
  }).panHandlers;
}
