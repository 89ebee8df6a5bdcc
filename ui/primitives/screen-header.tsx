/*
 * Lays out one row with the way back and the titles on the left and the actions on the right. Each
 * part appears only if its property is given. The caller passes the top padding with the safe area
 * already included, so the header doesn't read any insets itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { Text } from '../text';
import { colors, fonts, spacing, typography } from '../theme';
import { useReadScreen } from '../use-read-first';
import { BackButton } from './back-button';

export interface ScreenHeaderProps {
  /**
   * Stays on one line; a long title is set in a smaller font to fit.
   */
  title?: string;
  subtitle?: string;
  onBack?: () => void;
  /**
   * Placed before the help button, which stays at the outer edge.
   */
  headerRight?: ReactNode;
  onHelpPress?: () => void;
  /**
   * An empty label is replaced by the default too, so that the icon never goes without a name.
   */
  helpAccessibilityLabel?: string;
}

/** Back button, title and help button on top of a screen. */
export function ScreenHeader({
  title,
  subtitle,
  onBack,
  headerRight,
  onHelpPress,
  helpAccessibilityLabel,
  paddingTop = 0,
}: ScreenHeaderProps & { paddingTop?: number }) {
  // The hook learns whether there is a way back, and its ref is attached to the title. Without a
  // title, the ref stays empty.
  const heading = useReadScreen(!!onBack);
  // The larger value wins instead of the sum: an inset of 30 is used as it is if it exceeds the
  // small spacing, while a padding of 0 still leaves that spacing.
  return (
    <View style={[styles.header, { paddingTop: Math.max(paddingTop, spacing.sm) }]}>
      <View style={styles.left}>
        {onBack && <BackButton label="Go back" onPress={onBack} />}
        <View style={styles.titles}>
          {title ? (
            <Text
              ref={heading}
              accessibilityRole="header"
              numberOfLines={1}
              adjustsFontSizeToFit
              style={styles.title}
            >
              {title}
            </Text>
          ) : null}
          {subtitle ? (
            <Text numberOfLines={1} style={styles.subtitle}>
              {subtitle}
            </Text>
          ) : null}
        </View>
      </View>
      <View style={styles.right}>
        {headerRight}
        {onHelpPress && (
          <Pressable
            accessibilityLabel={helpAccessibilityLabel || 'Help and information'}
            hitSlop={12}
            onPress={onHelpPress}
            pressedOpacity={0.7}
            style={styles.help}
          >
            <Icon name="information-circle-outline" size={22} color={colors.accent.gold} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * The left side takes all the width that the right side leaves, and `titles` does the same beside
 * the back button, so a long title can't push the actions off the screen.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.sm,
  },
  left: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  titles: { flex: 1 },
  title: {
    ...typography.title,
    fontFamily: fonts.displayExtraBold,
    fontWeight: '800',
    lineHeight: 28,
    color: colors.text.bright,
  },
  subtitle: { ...typography.caption, color: colors.text.muted, marginTop: 2 },
  right: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  help: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colors.surface.gold,
  },
});
