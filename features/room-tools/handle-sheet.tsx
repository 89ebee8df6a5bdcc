/*
 * Lays out a modal sheet at the bottom of the screen, with a header and a body for the caller's
 * content. The sheet is visible for as long as it is mounted, so the caller closes it by no longer
 * rendering it once onClose is called. The bottom inset is applied once, as padding of the sheet,
 * and handed to the content through a provider.
 */
import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { SheetInsetProvider, useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

interface HandleSheetProps {
  title: string;
  subtitle: string;
  icon?: IconName;
  /** If set, the round button goes back instead of closing the sheet. */
  onBack?: () => void;
  /**
   * Given to the modal as well as to the round button. If onBack is set, it takes over the button
   * only, and the modal's own way of closing still ends here.
   */
  onClose: () => void;
  /**
   * Also decides the layout of the body: with a height, the body fills what the header leaves;
   * without one, the sheet is as tall as its content, up to maxHeight.
   */
  height?: DimensionValue;
  maxHeight?: DimensionValue;
  backdropColor?: string;
  children: ReactNode;
}

/** A tall sheet with a handle, for tools that stay open for a while. */
export function HandleSheet(props: HandleSheetProps) {
  const { title, subtitle, icon, onBack, onClose, height, maxHeight, backdropColor, children } = props;
  // The same number goes to the padding and to the provider. If the two differed, the content
  // would reckon with an inset that isn't there.
  const bottom = useBottomInset(12);
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      backdropColor={backdropColor}
      contentStyle={styles.atBottom}
    >
      <View style={[styles.sheet, night, { height, maxHeight, paddingBottom: bottom }]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          {icon && (
            <View style={[styles.badge, golden]}>
              <Icon name={icon} size={22} color={colors.onGold} />
            </View>
          )}
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <Text numberOfLines={1} style={styles.subtitle}>
              {subtitle}
            </Text>
          </View>
          <Pressable
            accessibilityLabel={onBack ? 'Back' : 'Close'}
            hitSlop={8}
            onPress={onBack ?? onClose}
            style={styles.button}
          >
            <Icon name={onBack ? 'chevron-back' : 'close'} size={20} color="#e2d9f3" />
          </Pressable>
        </View>
        <View style={height === undefined ? styles.shrinking : styles.filling}>
          <SheetInsetProvider value={{ appliedBottomInset: bottom }}>{children}</SheetInsetProvider>
        </View>
      </View>
    </AppModal>
  );
}

/**
 * Both gradients are built once, when the module loads, because they depend on no props.
 */
const night = gradient(down(['#2a1458', '#180c33', '#120826']));
const golden = gradient(diagonal([hues.gold[400], hues.gold[800], '#f07a00']));

/**
 * The sheet has no bottom border, as it ends at the bottom of its container, and it clips its
 * content to the rounded top corners. Of the two body styles, "filling" takes all the space that
 * is left, while "shrinking" keeps the height of the content and gives way only when maxHeight is
 * reached. React Native doesn't shrink views by default, so without it long content would run out
 * of the sheet.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(192, 132, 252, 0.35)',
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 10,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, paddingTop: 10 },
  badge: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    boxShadow: '0px 3px 14px rgba(255, 160, 0, 0.35)',
  },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 29, color: hues.white },
  subtitle: { fontSize: 12, lineHeight: 17, color: '#b3a8cf' },
  button: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  shrinking: { flexShrink: 1 },
  filling: { flex: 1 },
});
