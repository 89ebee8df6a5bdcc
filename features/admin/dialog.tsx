// A dialog for the console's forms and reports.

import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import { Backdrop } from '@/ui/backdrop';
import { Icon, type IconName } from '@/ui/icon';
import { SHEET_BACKDROP } from '@/ui/modal-rules';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface DialogProps {
  title: string;
  subtitle?: string;
  icon: IconName;
  color: string;
  maxWidth?: number;
  /** Label of the button that sends the form. Without it there are no buttons. */
  action?: string;
  onAction?: () => unknown;
  /** True while the form is being sent. Nothing can be pressed then. */
  busy?: boolean;
  disabled?: boolean;
  /** Whether a tap beside the card closes it. */
  closesOutside?: boolean;
  onClose: () => void;
  children: ReactNode;
}

export function Dialog({
  title,
  subtitle,
  icon,
  color,
  maxWidth = 440,
  action,
  onAction,
  busy = false,
  disabled = false,
  closesOutside = false,
  onClose,
  children,
}: DialogProps) {
  const { t } = useTranslation('common');
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeTop
      mustNotDismiss={busy}
      onRequestClose={onClose}
    >
      {/* Modals don't shrink for the keyboard by themselves. */}
      <KeyboardAvoidingView behavior="padding" style={styles.place}>
        {closesOutside && <Backdrop accessibilityLabel="Close dialog" onPress={onClose} />}
        <View style={[styles.card, { maxWidth }]}>
          <View style={[styles.header, { backgroundColor: `${color}1f` }]}>
            <Icon name={icon} size={21} color={color} />
            <View style={styles.words}>
              <Text accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
              {subtitle && (
                <Text numberOfLines={1} style={styles.subtitle}>
                  {subtitle}
                </Text>
              )}
            </View>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Close"
              accessibilityState={{ disabled: busy }}
              disabled={busy}
              hitSlop={8}
              onPress={onClose}
              style={[styles.close, busy && styles.dimmed]}
            >
              <Icon name="close" size={18} color={hues.lilac[200]} />
            </Pressable>
          </View>
          <ScrollView
            keyboardShouldPersistTaps="handled"
            style={styles.scroll}
            contentContainerStyle={styles.body}
          >
            {children}
          </ScrollView>
          {action && (
            <View style={styles.footer}>
              <Pressable
                accessibilityRole="button"
                accessibilityState={{ disabled: busy }}
                disabled={busy}
                onPress={onClose}
                style={({ pressed }) => [styles.button, (busy || pressed) && styles.dimmed]}
              >
                <Text style={styles.buttonText}>{t('cancel')}</Text>
              </Pressable>
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={action}
                accessibilityState={{ disabled: busy || disabled, busy }}
                disabled={busy || disabled}
                onPress={() => void onAction?.()}
                style={({ pressed }) => [
                  styles.button,
                  styles.main,
                  { backgroundColor: color },
                  (busy || disabled || pressed) && styles.dimmed,
                ]}
              >
                {busy ? (
                  <ActivityIndicator size="small" color="#160a28" />
                ) : (
                  <Text style={[styles.buttonText, styles.mainText]}>{action}</Text>
                )}
              </Pressable>
            </View>
          )}
        </View>
      </KeyboardAvoidingView>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 14,
    backgroundColor: SHEET_BACKDROP,
  },
  card: {
    width: '100%',
    flexShrink: 1,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    overflow: 'hidden',
    backgroundColor: '#1a1430',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 13,
    borderBottomWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
  },
  words: { flex: 1 },
  title: { color: hues.white, fontSize: 16.5, lineHeight: 23, fontWeight: '800' },
  subtitle: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  close: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  body: { gap: 12, padding: 13 },
  footer: {
    flexDirection: 'row',
    gap: 9,
    padding: 13,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
  },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 46,
    paddingHorizontal: 8,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.09)',
  },
  main: { flex: 1.7 },
  buttonText: { color: hues.white, fontSize: 14, lineHeight: 19, fontWeight: '800', textAlign: 'center' },
  mainText: { color: '#160a28' },
  dimmed: { opacity: 0.45 },
});
