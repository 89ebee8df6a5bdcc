import { useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Pressable } from './pressable';

const DOUBLE_TAP_MS = 350;

interface BackdropProps {
  accessibilityLabel: string;
  onPress: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The area beside a dialog. A press closes it, except the second tap of the double tap that opened it. */
export function Backdrop({ accessibilityLabel, onPress, style }: BackdropProps) {
  const openedAt = useRef(0);
  useEffect(() => {
    openedAt.current = Date.now();
  }, []);
  return (
    <Pressable
      isPlain
      // On phones, screen readers start with the dialog itself, and close it with the back gesture.
      importantForAccessibility="no"
      accessibilityLabel={accessibilityLabel}
      onPress={() => {
        if (Date.now() - openedAt.current >= DOUBLE_TAP_MS) onPress?.();
      }}
      style={[StyleSheet.absoluteFill, style]}
    />
  );
}
