import { useId } from 'react';
import { type ModalProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { backLayerRegistry, useBackLayer } from './back-layers';
import { Backdrop } from './backdrop';
import { isMustNotDismiss, SHEET_BACKDROP } from './modal-rules';
import { ModalWindow } from './modal-window';
import { SafeModal } from './safe-modal';

export { SafeModal } from './safe-modal';

export interface AppModalProps extends ModalProps {
  visible: boolean;
  onClose?: () => void;
  /** Handles the back button if it should not close the modal. */
  onBack?: () => void;
  /** Whether the backdrop and the back button close the modal. */
  dismissible?: boolean;
  /** Another name for `dismissible`, which takes precedence. */
  dismissOnBackdropPress?: boolean;
  /** Taps beside the content do nothing, but the back button still closes the modal. For forms. */
  ignoresBackdropTaps?: boolean;
  /** The purpose of the modal. Some kinds can never be dismissed. */
  mustNotDismissType?: string | null;
  backdropColor?: string;
  backdropStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Positions the content, for example in the centre or at the bottom. */
  contentStyle?: StyleProp<ViewStyle>;
  safeBottom?: boolean;
  safeTop?: boolean;
  id?: string;
  isOpaque?: boolean;
  ignoresKeyboard?: boolean;
}

/** The general modal: content above a dimmed backdrop. Pressing the backdrop closes it. */
export function AppModal({
  visible,
  onClose,
  onBack,
  children,
  dismissible,
  dismissOnBackdropPress = true,
  ignoresBackdropTaps = false,
  mustNotDismissType,
  backdropColor,
  backdropStyle,
  containerStyle,
  contentStyle,
  animationType = 'fade',
  statusBarTranslucent = true,
  accessibilityLabel = 'Close modal',
  safeBottom = false,
  safeTop = false,
  id,
  ...modalProps
}: AppModalProps) {
  const ownId = useId();
  const canDismiss = (dismissible ?? dismissOnBackdropPress) && !isMustNotDismiss(mustNotDismissType);
  const close = () => onClose?.();
  const back = onBack ?? close;
  const layerId = id ?? modalProps.testID ?? ownId;
  useBackLayer({
    id: layerId,
    onDismiss: close,
    onBack: back,
    mustNotDismiss: !canDismiss,
    active: visible,
  });
  if (!visible) return null;

  const windowProps: ModalProps & { visible: boolean } = {
    visible,
    transparent: true,
    animationType,
    statusBarTranslucent,
    onRequestClose() {
      if (!backLayerRegistry.handleBackIn(layerId) && canDismiss) back();
    },
    ...modalProps,
  };
  const backdrop = [{ backgroundColor: backdropColor || SHEET_BACKDROP }, backdropStyle];
  const content = (
    <View style={[styles.fill, containerStyle]}>
      {canDismiss && !ignoresBackdropTaps ? (
        <Backdrop accessibilityLabel={accessibilityLabel} onPress={close} style={backdrop} />
      ) : (
        <View style={[StyleSheet.absoluteFill, backdrop]} />
      )}
      <View style={[styles.content, contentStyle]}>{children}</View>
    </View>
  );

  if (!safeBottom && !safeTop)
    return (
      <ModalWindow {...windowProps} layerId={layerId}>
        {content}
      </ModalWindow>
    );
  return (
    <SafeModal {...windowProps} id={layerId} safeBottom={safeBottom} safeTop={safeTop} disableBackLayer>
      {content}
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Taps beside the children must reach the backdrop.
  content: { flex: 1, pointerEvents: 'box-none' },
});
