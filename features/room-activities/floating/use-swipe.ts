import { useRef } from 'react';
import { PanResponder } from 'react-native';

interface Swipe {
  /** From this distance on, the touch no longer counts as a press. */
  dragReach: number;
  onBegin?: () => void;
  /** Gets the horizontal distance since the touch began, or 0 if the touch was cancelled. */
  onEnd: (distance: number) => void;
}

/** Handles horizontal swipes over something that can also be pressed. */
export function useSwipe({ dragReach, onBegin, onEnd }: Swipe) {
  // The responder only measures from the moment when it takes over the touch, so add the distance before.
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
