// The card for the family's forms: a title, fields that scroll above the keyboard, and two buttons.

import type { ReactElement, ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import type { IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

/**
 * What a form must supply to fill the card. While busy is set, the golden button shows its loading
 * state, but this flag does not touch the cancel and close buttons, so a form can still be left.
 * The icon may be a name or a finished element, and goes to the golden button as it is.
 */
interface FormCardProps {
  title: string;
  subtitle: string;
  action: string;
  icon?: IconName | ReactElement;
  busy?: boolean;
  onAction: () => void;
  onClose: () => void;
  children: ReactNode;
}

/**
 * Title, subtitle, onClose and children are taken out here, and whatever remains goes on to
 * FormButtons. The close button in the head and the cancel button below share one onClose. The
 * buttons stand outside the ScrollView, so a long form can't scroll them away. Taps are "handled"
 * so that a button among the fields reacts at the first tap while the keyboard is open, instead of
 * only closing the keyboard.
 */
export const FormCard = ({ title, subtitle, onClose, children, ...buttons }: FormCardProps) => (
  <PremiumCard variant="purple" accentHighlight style={styles.card}>
    <View style={styles.head}>
      <Text allowFontScaling={false} style={styles.shield}>
        🛡️
      </Text>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <CloseButton onPress={onClose} />
    </View>
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.body}
    >
      <Text style={styles.subtitle}>{subtitle}</Text>
      {children}
    </ScrollView>
    <FormButtons {...buttons} onClose={onClose} />
  </PremiumCard>
);

/**
 * These two flags are not part of FormCardProps, so a form that needs them renders FormButtons
 * itself instead of going through FormCard.
 */
interface FormButtonsProps extends Omit<FormCardProps, 'title' | 'subtitle' | 'children'> {
  /** The action is not possible now. */
  disabled?: boolean;
  /** The running action can no longer be cancelled. */
  isCancelDisabled?: boolean;
}

/** A button to cancel, and a golden one for the action. */
export function FormButtons({
  icon,
  action,
  busy,
  disabled,
  isCancelDisabled,
  onAction,
  onClose,
}: FormButtonsProps) {
  const { t } = useTranslation('common');
  return (
    <View style={styles.buttons}>
      <Pressable disabled={isCancelDisabled} onPress={onClose} style={styles.cancel}>
        <Text numberOfLines={1} style={styles.cancelText}>
          {t('cancel')}
        </Text>
      </Pressable>
      <ZefaGoldButton
        icon={icon}
        title={action}
        disabled={disabled}
        loading={busy}
        onPress={onAction}
        style={styles.action}
      />
    </View>
  );
}

/**
 * The order around the spread matters. Colours and accessibility label come before it, so a caller
 * can replace them. The style comes after it, so a style given by a caller has no effect. A
 * multiline field starts at a height of 72 instead of 46, with its text at the top.
 */
export const FormField = ({ label, ...props }: TextInputProps & { label: string }) => (
  <View style={styles.field}>
    <Text style={styles.label}>{label}</Text>
    <TextInput
      accessibilityLabel={label}
      placeholderTextColor={colors.text.faint}
      selectionColor={colors.accent.gold}
      {...props}
      style={[styles.input, props.multiline && styles.tall]}
    />
  </View>
);

/**
 * The scroll area may shrink, which leaves room for the head and the buttons when the card is
 * short of height. In the button row, spare width is split 1 to 2: of 90 spare points, cancel gets
 * 30 and the action 60.
 */
const styles = StyleSheet.create({
  card: { width: '100%', padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  shield: { fontSize: 25, lineHeight: 33, textShadowColor: 'rgba(255, 200, 77, 0.9)', textShadowRadius: 12 },
  title: { flex: 1, color: hues.gold[300], fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 28 },
  scroll: { flexShrink: 1, marginTop: 4 },
  body: { paddingBottom: 6 },
  subtitle: { marginBottom: 14, color: hues.lilac[600], fontSize: 12.5, lineHeight: 18 },
  field: { marginBottom: 12 },
  label: { marginBottom: 5, color: '#cdbdf2', fontSize: 12, lineHeight: 17, fontWeight: '700' },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.28)',
    backgroundColor: 'rgba(10, 4, 32, 0.55)',
    color: hues.white,
    fontSize: 15,
  },
  tall: { minHeight: 72, textAlignVertical: 'top' },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 12 },
  // Both buttons are at least as wide as their text, and share the remaining width.
  cancel: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 46,
    paddingHorizontal: 10,
    borderRadius: 23,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  cancelText: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  action: { flexGrow: 2, flexShrink: 1 },
});
