// A dialog for the forms and reports of the staff's consoles.

import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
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
  /** Replaces `action` while the form is being sent. Without it, a spinner does. */
  busyAction?: string;
  onAction?: () => unknown;
  /** True while the form is being sent. Nothing can be pressed then. */
  busy?: boolean;
  disabled?: boolean;
  /** Whether a tap beside the card closes it. */
  closesOutside?: boolean;
  /** For children that scroll by themselves, such as a list. */
  hasList?: boolean;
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
  busyAction,
  onAction,
  busy = false,
  disabled = false,
  closesOutside = false,
  hasList = false,
  onClose,
  children,
}: DialogProps) {
  const { t } = useTranslation('common');
  return (
    <CenterModal
      visible
      maxWidth={maxWidth}
      dismissible={!busy}
      ignoresBackdropTaps={!closesOutside}
      onClose={onClose}
      contentStyle={styles.card}
    >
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
        <CloseButton disabled={busy} onPress={onClose} />
      </View>
      {hasList ? (
        children
      ) : (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={styles.scroll}
          contentContainerStyle={styles.body}
        >
          {children}
        </ScrollView>
      )}
      {action && (
        <View style={styles.footer}>
          <Pressable disabled={busy} onPress={onClose} style={styles.button}>
            <Text style={styles.buttonText}>{t('cancel')}</Text>
          </Pressable>
          <Pressable
            accessibilityLabel={action}
            accessibilityState={{ busy }}
            disabled={busy || disabled}
            onPress={() => void onAction?.()}
            style={[styles.button, styles.main, { backgroundColor: color }]}
          >
            {busy && !busyAction ? (
              <ActivityIndicator size="small" color="#160a28" />
            ) : (
              <Text style={[styles.buttonText, styles.mainText]}>{busy ? busyAction : action}</Text>
            )}
          </Pressable>
        </View>
      )}
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'stretch',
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
});
