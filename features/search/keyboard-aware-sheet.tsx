import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView as PlainAvoidingView,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';

interface KeyboardAwareSheetProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  keyboardVerticalOffset?: number;
  /** Uses React Native's own container, which shrinks instead of following the keyboard. */
  useFallback?: boolean;
}

/** Keeps a sheet above the keyboard. */
export function KeyboardAwareSheet({
  children,
  style,
  contentContainerStyle,
  keyboardVerticalOffset = 0,
  useFallback = false,
}: KeyboardAwareSheetProps) {
  const shared = { style: [styles.sheet, style], children };
  return useFallback ? (
    <PlainAvoidingView
      behavior="height"
      contentContainerStyle={contentContainerStyle}
      keyboardVerticalOffset={keyboardVerticalOffset}
      {...shared}
    />
  ) : (
    <KeyboardAvoidingView above={keyboardVerticalOffset} {...shared} />
  );
}

const styles = StyleSheet.create({ sheet: { width: '100%' } });
