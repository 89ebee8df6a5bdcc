import type { ComponentProps } from 'react';
import { Pressable as NativePressable, StyleSheet } from 'react-native';

interface PressableProps extends ComponentProps<typeof NativePressable> {
  /** Keeps its look while pressed or disabled, as a backdrop does. */
  isPlain?: boolean;
}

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
export function Pressable({ style, isPlain, hitSlop, disabled, ...props }: PressableProps) {
  const hasOwnLook = isPlain || typeof style === 'function';
  const { width, height, minHeight } = (typeof style !== 'function' && StyleSheet.flatten(style)) || {};
  const beside = reachOf(width);
  const above = reachOf(height ?? minHeight);
  return (
    <NativePressable
      accessibilityRole={'onPress' in props && props.accessible !== false ? 'button' : undefined}
      {...props}
      disabled={disabled}
      hitSlop={hitSlop ?? { top: above, bottom: above, left: beside, right: beside }}
      style={
        hasOwnLook
          ? style
          : ({ pressed }) => [
              pressed && styles.pressed,
              // A row without an action is no disabled button.
              disabled && props.onPress && styles.disabled,
              // The caller's style comes last: its opacity must win, or a faint control would become brighter.
              style,
            ]
      }
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.75 }, disabled: { opacity: 0.5 } });
