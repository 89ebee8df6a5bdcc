import { useId } from 'react';
import { type ModalProps, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useBackLayer } from './back-layers';
import { SHEET_BACKDROP } from './modal-rules';
import { ModalWindow } from './modal-window';
import { SheetInsetProvider, useBottomInset, useTopInset } from './safe-insets';

// `onRequestClose` must get an event, but back presses don't have one. It gets this empty one instead.
const NO_EVENT = {} as NativeSyntheticEvent<unknown>;

export interface SafeModalProps extends ModalProps {
  visible: boolean;
  /** Keeps the content above the phone's bottom bar. */
  safeBottom?: boolean;
  /** Keeps the content below the status bar. */
  safeTop?: boolean;
  /** Only buttons in the content can close the modal, not the back button. */
  mustNotDismiss?: boolean;
  /** For owners that register a back layer of their own. */
  disableBackLayer?: boolean;
  id?: string;
}

/** A modal whose content avoids the system's bars, while its backdrop covers the whole screen. */
export function SafeModal({
  visible,
  onRequestClose,
  safeBottom = true,
  safeTop = false,
  mustNotDismiss = false,
  disableBackLayer = false,
  id,
  children,
  ...modalProps
}: SafeModalProps) {
  const ownId = useId();
  const bottomInset = useBottomInset();
  const topInset = useTopInset();
  const bottom = safeBottom ? bottomInset : 0;
  const top = safeTop ? topInset : 0;
  const close = () => {
    if (!mustNotDismiss) onRequestClose?.(NO_EVENT);
  };
  const layerId = id ?? modalProps.testID ?? ownId;
  useBackLayer({
    id: layerId,
    onDismiss: close,
    mustNotDismiss,
    active: visible && !disableBackLayer,
  });

  return (
    <ModalWindow {...modalProps} layerId={layerId} visible={visible} onRequestClose={close}>
      <View style={styles.fill}>
        {top > 0 && <View style={[styles.strip, { top: 0, height: top }]} />}
        <View style={[StyleSheet.absoluteFill, { paddingTop: top, paddingBottom: bottom }]}>
          <SheetInsetProvider value={{ appliedBottomInset: bottom }}>{children}</SheetInsetProvider>
        </View>
        {bottom > 0 && <View style={[styles.strip, { bottom: 0, height: bottom }]} />}
      </View>
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  strip: { position: 'absolute', left: 0, right: 0, backgroundColor: SHEET_BACKDROP, pointerEvents: 'none' },
});
