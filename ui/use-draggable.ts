import { useEffect, useRef, useState } from 'react';
import { PanResponder, useWindowDimensions } from 'react-native';
import { useSharedValue, type WithSpringConfig, withSpring } from 'react-native-reanimated';

export interface Place {
  x: number;
  y: number;
}

const TAP_REACH = 4;

/**
 * Lets the user drag something that floats above the screens. `settle` returns where it comes to rest, also when the window
 * changes its size: otherwise it could lie outside of a split screen.
 */
export function useDraggable(start: Place, settle: (dropped: Place) => Place, spring: WithSpringConfig) {
  const x = useSharedValue(start.x);
  const y = useSharedValue(start.y);
  // Needed in browsers, where a press ends with a click even after a drag.
  const wasDragged = useRef(false);
  const [{ panHandlers, release }] = useState(() => {
    let rest = start;
    const release = (_: unknown, { dx, dy }: { dx: number; dy: number }) => {
      rest = settle({ x: rest.x + dx, y: rest.y + dy });
      x.set(withSpring(rest.x, spring));
      y.set(withSpring(rest.y, spring));
    };
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > TAP_REACH || Math.abs(dy) > TAP_REACH,
      onPanResponderGrant: () => {
        wasDragged.current = true;
      },
      onPanResponderMove: (_, { dx, dy }) => {
        x.set(rest.x + dx);
        y.set(rest.y + dy);
      },
      onPanResponderRelease: release,
      onPanResponderTerminate: release,
    });
    return { panHandlers, release };
  });
  const { width, height } = useWindowDimensions();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new size of the window must run it
  useEffect(() => release(null, { dx: 0, dy: 0 }), [width, height, release]);
  /** For a control inside the draggable element: a drag that ends on it does not press it. */
  const press = (action: () => unknown) => ({
    onPressIn: () => {
      wasDragged.current = false;
    },
    onPress: () => {
      if (!wasDragged.current) action();
    },
  });
  return { x, y, panHandlers, press };
}
