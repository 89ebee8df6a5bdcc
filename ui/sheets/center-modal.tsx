import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Backdrop } from '../backdrop';
import { isMustNotDismiss, SHEET_BACKDROP } from '../modal-rules';
import { SafeModal } from '../safe-modal';
import { spacing } from '../theme';

interface CenterModalProps {
  visible: boolean;
  onClose: () => void;
  children?: ReactNode;
  maxWidth?: number;
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  backdropColor?: string;
  /** Whether the backdrop and the back button close the dialog. */
  dismissOnBackdropPress?: boolean;
  /** Taps beside the content do nothing, but the back button still closes the dialog. For forms. */
  ignoresBackdropTaps?: boolean;
  /** Another name for `dismissOnBackdropPress`. Takes precedence over it. */
  dismissible?: boolean;
  /** The purpose of the dialog. Some kinds can never be dismissed. */
  mustNotDismissType?: string | null;
  safeTop?: boolean;
  safeBottom?: boolean;
  animationType?: 'fade' | 'slide';
  /** The label of the backdrop, which closes the dialog. */
  accessibilityLabel?: string;
}

/** A dialog card in the middle of the dimmed screen. */
export function CenterModal({
  visible,
  onClose,
  children,
  maxWidth = 380,
  containerStyle,
  contentStyle,
  backdropColor,
  dismissOnBackdropPress = true,
  ignoresBackdropTaps = false,
  dismissible,
  mustNotDismissType,
  safeTop = true,
  safeBottom = true,
  animationType = 'fade',
  accessibilityLabel = 'Close dialog',
}: CenterModalProps) {
  const { height } = useWindowDimensions();
  if (!visible) return null;
  const canDismiss = (dismissible ?? dismissOnBackdropPress) && !isMustNotDismiss(mustNotDismissType);
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType={animationType}
      safeTop={safeTop}
      safeBottom={safeBottom}
      mustNotDismiss={!canDismiss}
      onRequestClose={onClose}
    >
      <View style={[styles.screen, { backgroundColor: backdropColor || SHEET_BACKDROP }]}>
        <View style={[styles.place, containerStyle]}>
          {canDismiss && !ignoresBackdropTaps && (
            <Backdrop accessibilityLabel={accessibilityLabel} onPress={onClose} />
          )}
          <View style={[styles.card, { maxWidth, maxHeight: Math.round(height * 0.92) }, contentStyle]}>
            {children}
          </View>
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.lg,
  },
  card: { width: '100%', flexShrink: 1, alignItems: 'center' },
});
