import { useEffect, useRef, useState } from 'react';
import { Dimensions, PanResponder, useWindowDimensions } from 'react-native';
import { useSharedValue, type WithSpringConfig, withSpring } from 'react-native-reanimated';

export interface Place {
  x: number;
  y: number;
  /** Width of the window in which the place was chosen. If missing, the current one is assumed. */
  width?: number;
}

const TAP_REACH = 4;

interface Draggable {
  start: Place;
  /** Returns where it comes to rest in the current window. */
  settle: (place: Place) => Place;
  /** Keeps the place to which the user has dragged it. */
  keep: (place: Place) => void;
  spring: WithSpringConfig;
}

/**
 * Lets the user drag something that floats above the screens. In a smaller window, such as a split screen, it moves inside, and
 * later returns to the place that the user has chosen.
 */
export function useDraggable({ start, settle, keep, spring }: Draggable) {
  const x = useSharedValue(start.x);
  const y = useSharedValue(start.y);
  // Needed in browsers, where a press ends with a click even after a drag.
  const wasDragged = useRef(false);
  const [{ panHandlers, fitInto }] = useState(() => {
    let rest = start;
    let chosen = { width: Dimensions.get('window').width, ...start };
    const moveTo = (place: Place) => {
      rest = settle(place);
      x.set(withSpring(rest.x, spring));
      y.set(withSpring(rest.y, spring));
    };
    const release = (_: unknown, { dx, dy }: { dx: number; dy: number }) => {
      moveTo({ x: rest.x + dx, y: rest.y + dy });
      chosen = { ...rest, width: Dimensions.get('window').width };
      keep(chosen);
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
    /** In a wider window, it stays on its side. */
    const fitInto = (width: number) => moveTo({ x: (chosen.x * width) / chosen.width, y: chosen.y });
    return { panHandlers, fitInto };
  });
  const { width, height } = useWindowDimensions();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new height must run it, too
  useEffect(() => fitInto(width), [width, height, fitInto]);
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
