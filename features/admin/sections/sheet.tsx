/*
 * Draws a panel at the bottom of a transparent modal, with a header row above the caller's
 * content. It has no open state of its own: the modal is always `visible`, so a parent opens the
 * sheet by rendering it and closes it by no longer rendering it. The system's close request, a
 * press on the backdrop and the close button all end in the same `onClose`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Backdrop } from '@/ui/backdrop';
import { SHEET_BACKDROP } from '@/ui/modal-rules';
import { CloseButton } from '@/ui/primitives/close-button';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * Share of the window height that the panel may take. In a window 800 high, it stops growing at
 * 680.
 */
const HIGHEST = 0.85;

interface SheetProps {
  title: string;
  /** Shown instead of the close button. */
  end?: ReactNode;
  /**
   * Must make the parent stop rendering the sheet, since nothing in here hides it.
   */
  onClose: () => void;
  children: ReactNode;
}

/** A sheet that slides up over the section to which it belongs. */
export function Sheet({ title, end, onClose, children }: SheetProps) {
  // Read through the hook, so that the height limit follows a rotated or resized window.
  const { height } = useWindowDimensions();
  return (
    <SafeModal
      visible
      safeTop
      transparent
      statusBarTranslucent
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.place}>
        <Backdrop accessibilityLabel="Close sheet" onPress={onClose} />
        <View style={[styles.sheet, { maxHeight: height * HIGHEST }]}>
          <View style={styles.header}>
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
            {end ?? <CloseButton onPress={onClose} />}
          </View>
          {children}
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'flex-end', backgroundColor: SHEET_BACKDROP },
  sheet: {
    flexShrink: 1,
    gap: 10,
    paddingTop: 12,
    paddingHorizontal: 14,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: '#1a1430',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, color: hues.white, fontSize: 16.5, lineHeight: 23, fontWeight: '800' },
});
