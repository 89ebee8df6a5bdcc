import type { ComponentProps } from 'react';
import { type GestureResponderEvent, Pressable as NativePressable, StyleSheet } from 'react-native';
import { useSecondTaps } from './second-taps';

interface PressableProps extends ComponentProps<typeof NativePressable> {
  /** Keeps its look while pressed or disabled, as a backdrop does. */
  isPlain?: boolean;
  /** While pressed. */
  pressedOpacity?: number;
  /** Size while pressed. With 0.96 it shrinks a little. */
  pressedScale?: number;
  disabledOpacity?: number;
  /** For buttons that then offer the opposite, like "Follow": the second tap of a double tap would undo the first one. */
  isToggle?: boolean;
}

const NO_VALUE = { text: '' };
const MIN_SIZE = 44;
/** With more, a button would take the touches meant for its neighbours. */
const MAX_REACH = 8;

const reachOf = (size: unknown) =>
  typeof size === 'number' && size < MIN_SIZE ? Math.min(MAX_REACH, Math.ceil((MIN_SIZE - size) / 2)) : 0;

/**
 * Anything that users press. It is a button for screen readers unless it has another role, and dims while it is pressed or
 * disabled. If its size is fixed and below 44 points, it also reacts to touches close to it.
 *
 * With a function as `style`, the caller draws the states.
 *
 * If it contains other buttons, set `accessibilityRole={undefined}`: browsers don't allow nested ones.
 */
export function Pressable({
  style,
  isPlain,
  pressedOpacity = 0.75,
  pressedScale,
  disabledOpacity = 0.5,
  hitSlop,
  disabled,
  accessibilityValue,
  isToggle,
  ...props
}: PressableProps) {
  const isSecondTap = useSecondTaps(isToggle);
  const press = (event: GestureResponderEvent) => {
    if (!isSecondTap(event)) props.onPress?.(event);
  };
  const hasOwnLook = isPlain || typeof style === 'function';
  const { width, height, minHeight } = (typeof style !== 'function' && StyleSheet.flatten(style)) || {};
  const beside = reachOf(width);
  const above = reachOf(height ?? minHeight);
  return (
    <NativePressable
      accessibilityRole={'onPress' in props && props.accessible !== false ? 'button' : undefined}
      {...props}
      onPress={props.onPress && press}
      // Without any text here, Android would go on reading "busy" or a former label instead of the button's content.
      accessibilityValue={accessibilityValue ?? (props.accessibilityLabel ? undefined : NO_VALUE)}
      // After `true`, Android needs a `false`. Otherwise touches beside the button's content still go to what lies behind.
      disabled={disabled ?? (props.accessibilityState?.disabled ? undefined : false)}
      hitSlop={hitSlop ?? { top: above, bottom: above, left: beside, right: beside }}
      style={
        hasOwnLook
          ? style
          : ({ pressed }) => [
              pressed && { opacity: pressedOpacity },
              pressed && pressedScale !== undefined && { transform: [{ scale: pressedScale }] },
              // A row without an action is no disabled button.
              disabled && props.onPress && { opacity: disabledOpacity },
              // The caller's style comes last: its opacity must win, or a faint control would become brighter.
              style,
            ]
      }
    />
  );
}
