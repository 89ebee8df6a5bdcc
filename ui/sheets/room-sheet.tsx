import type { ReactNode } from 'react';
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppModal } from '../app-modal';
import { SHEET_BOTTOM_GAP } from '../modal-rules';
import { CloseButton } from '../primitives/close-button';
import { SheetInsetProvider, useSafeAreaInsetsInModal, useSheetInset } from '../safe-insets';
import { Text } from '../text';
import { colors } from '../theme';

interface RoomSheetProps {
  visible: boolean;
  onClose: () => void;
  /** Handles the back button if it should not close the sheet. */
  onBack?: () => void;
  title?: ReactNode;
  subtitle?: ReactNode;
  /** More controls, shown before the close button. */
  headerRight?: ReactNode;
  showCloseButton?: boolean;
  height?: DimensionValue;
  minHeight?: DimensionValue;
  maxHeight?: DimensionValue;
  children?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Whether the backdrop and the back button close the sheet; its close button always does. */
  dismissOnBackdropPress?: boolean;
  /** Taps beside the content do nothing, but the back button still closes the sheet. For forms. */
  ignoresBackdropTaps?: boolean;
  backdropColor?: string;
  animationType?: 'slide' | 'fade';
  testID?: string;
}

/** A sheet at the bottom, with a header. */
export function RoomSheet({
  visible,
  onClose,
  onBack,
  title,
  subtitle,
  headerRight,
  showCloseButton = true,
  height,
  minHeight,
  maxHeight,
  children,
  contentStyle,
  style,
  containerStyle,
  dismissOnBackdropPress = true,
  ignoresBackdropTaps,
  backdropColor,
  animationType = 'slide',
  testID,
}: RoomSheetProps) {
  const { appliedBottomInset } = useSheetInset();
  const insets = useSafeAreaInsetsInModal();
  if (!visible) return null;
  const bottom = (appliedBottomInset > 0 ? 0 : insets.bottom) + SHEET_BOTTOM_GAP;
  const fillsHeight = height !== undefined || minHeight !== undefined;
  return (
    <AppModal
      visible
      onClose={onClose}
      onBack={onBack}
      animationType={animationType}
      dismissOnBackdropPress={dismissOnBackdropPress}
      ignoresBackdropTaps={ignoresBackdropTaps}
      backdropColor={backdropColor}
      containerStyle={containerStyle}
      contentStyle={styles.atBottom}
    >
      <View
        testID={testID}
        style={[styles.sheet, { height, minHeight, maxHeight, paddingBottom: bottom }, style]}
      >
        {(!!title || showCloseButton || !!headerRight) && (
          <View style={styles.header}>
            <View style={styles.titles}>
              {typeof title === 'string' ? (
                <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                  {title}
                </Text>
              ) : (
                title
              )}
              {typeof subtitle === 'string'
                ? !!subtitle && (
                    <Text numberOfLines={1} style={styles.subtitle}>
                      {subtitle}
                    </Text>
                  )
                : subtitle}
            </View>
            <View style={styles.controls}>
              {headerRight}
              {showCloseButton && <CloseButton onPress={onClose} />}
            </View>
          </View>
        )}
        <View style={[fillsHeight ? styles.filling : styles.shrinking, contentStyle]}>
          <SheetInsetProvider value={{ appliedBottomInset: bottom }}>{children}</SheetInsetProvider>
        </View>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    flexShrink: 1,
    backgroundColor: colors.surface.sheet,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: colors.border.violet,
    overflow: 'hidden',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingTop: 16,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.subtle,
  },
  titles: { flex: 1, marginEnd: 8 },
  title: { fontSize: 17, fontWeight: '700', color: colors.text.bright, letterSpacing: -0.2 },
  subtitle: { fontSize: 12, color: colors.text.secondary, marginTop: 2 },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  filling: { flex: 1 },
  shrinking: { flexShrink: 1 },
});
