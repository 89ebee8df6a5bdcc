/*
 * Stacks a header and a body, scrolling or not, on a themed or plain background. The safe-area
 * insets and the caller's extra padding are added up first; the top sum then goes to the header if
 * there is one and to the body otherwise, while the bottom sum goes to the body.
 */
import type { ReactNode } from 'react';
import { type ScrollViewProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { AppBackground } from '../app-background';
import { useBottomInset, useTopInset } from '../safe-insets';
import { colors } from '../theme';
import { ScreenHeader, type ScreenHeaderProps } from './screen-header';

interface ScreenContainerProps extends ScreenHeaderProps {
  children?: ReactNode;
  scroll?: boolean;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Replaces the standard header. */
  header?: ReactNode;
  safeTop?: boolean;
  safeBottom?: boolean;
  extraTopPadding?: number;
  extraBottomPadding?: number;
  /** Uses the application's violet background instead of `backgroundColor`. */
  themed?: boolean;
  /**
   * Has no effect unless `themed` is false.
   */
  backgroundColor?: string;
  /**
   * Its two style properties are merged with the container's own instead of replacing them, and
   * they win where both set a value.
   */
  scrollViewProps?: ScrollViewProps;
}

/** The frame of a full screen: background, safe areas, header and body. */
export function ScreenContainer({
  children,
  scroll = false,
  style,
  contentContainerStyle,
  header,
  safeTop = true,
  safeBottom = true,
  extraTopPadding = 0,
  extraBottomPadding = 0,
  themed = true,
  backgroundColor = colors.background.base,
  scrollViewProps,
  ...headerProps
}: ScreenContainerProps) {
  const topInset = useTopInset();
  const bottomInset = useBottomInset();
  // With an inset of 30 and an extra 5, this is 35. Without the safe area, only the 5 are left.
  const paddingTop = (safeTop ? topInset : 0) + extraTopPadding;
  const paddingBottom = (safeBottom ? bottomInset : 0) + extraBottomPadding;

  const { title, onBack, onHelpPress, headerRight } = headerProps;
  // The subtitle is left out on purpose of this check: alone it doesn't bring up a header.
  const hasStandardHeader = Boolean(title || onBack || onHelpPress || headerRight);
  // The top padding must be applied in one place only, or the inset would appear twice, above the
  // header and again below it. The caller's style follows and can override both paddings.
  const body = [{ paddingBottom }, !header && !hasStandardHeader && { paddingTop }, contentContainerStyle];

  const content = (
    <>
      {header ? (
        <View style={[styles.ownHeader, { paddingTop }]}>{header}</View>
      ) : (
        hasStandardHeader && <ScreenHeader {...headerProps} paddingTop={paddingTop} />
      )}
      {scroll ? (
        <KeyboardAwareScrollView
          showsVerticalScrollIndicator={false}
          {...scrollViewProps}
          style={[styles.fill, scrollViewProps?.style]}
          contentContainerStyle={[body, scrollViewProps?.contentContainerStyle]}
        >
          {children}
        </KeyboardAwareScrollView>
      ) : (
        <View style={[styles.fill, body]}>{children}</View>
      )}
    </>
  );

  if (themed) return <AppBackground style={style}>{content}</AppBackground>;
  return <View style={[styles.fill, { backgroundColor }, style]}>{content}</View>;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  ownHeader: { width: '100%' },
});
