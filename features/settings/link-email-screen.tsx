/*
 * Shows the form that links an email address to the account, in two stages. It starts with the
 * address, the password and a button that requests a code. Once a code has been sent, that button
 * gives way to a resend link, a field for the code and the confirm button. `useLinkEmail` owns the
 * values, the requests and the waiting time, and this screen passes them on to the fields and
 * buttons.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { digitsOnly } from '@/lib/digits';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Pressable } from '@/ui/pressable';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { LabelledField } from './link-email/labelled-field';
import { useLinkEmail } from './link-email/use-link-email';

/**
 * `keyboardShouldPersistTaps="handled"` lets a tap on a button count while the keyboard is open;
 * otherwise the first tap would just close the keyboard. What is typed as the code goes through
 * `digitsOnly` before it is stored, because the hook itself checks no more than its length.
 */
export function LinkEmailScreen() {
  const { t } = useTranslation('settings');
  const form = useLinkEmail();
  // `secondsLeft` does three jobs. Above 0 it locks the address field, disables the resend link
  // and appears in its text, so 12 gives the waiting text with 12 in it. At 0 the field and the
  // link open again. `canSend` guards the first button, while the resend link has its own
  // condition.
  const { secondsLeft, isSending, canSend } = form;
  return (
    <ScreenContainer title={t('linkEmail')} onBack={() => goBackOrParent('/settings')}>
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.body}
      >
        <Text style={styles.description}>{t('linkEmailDescription')}</Text>
        <LabelledField
          label={t('enterEmail')}
          icon="mail-outline"
          placeholder="asha@example.com"
          value={form.email}
          onChangeText={form.setEmail}
          editable={secondsLeft === 0}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
        />
        <LabelledField
          label={t('enterPassword')}
          icon="lock-closed-outline"
          placeholder="••••••••"
          value={form.password}
          onChangeText={form.setPassword}
          secureTextEntry
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="current-password"
        />
        {!form.isCodeSent ? (
          <ZefaGoldButton
            title={t('sendCode')}
            loading={isSending}
            disabled={!canSend}
            onPress={form.sendCode}
          />
        ) : (
          <>
            <Pressable
              accessibilityState={{ busy: isSending }}
              disabled={secondsLeft > 0 || isSending}
              hitSlop={8}
              onPress={form.sendCode}
              style={styles.resend}
            >
              {isSending ? (
                <ActivityIndicator size="small" color={colors.accent.gold} />
              ) : (
                <Text style={styles.resendText}>
                  {secondsLeft > 0 ? t('resendCodeIn', { seconds: secondsLeft }) : t('resendCode')}
                </Text>
              )}
            </Pressable>
            <LabelledField
              label={t('enterOtpCode')}
              icon="key-outline"
              placeholder="123456"
              value={form.code}
              onChangeText={(text) => form.setCode(digitsOnly(text))}
              keyboardType="number-pad"
              autoComplete="one-time-code"
              autoFocus
            />
            <ZefaGoldButton
              title={t('confirmAndLinkEmail')}
              loading={form.isLinking}
              disabled={!form.canLink}
              onPress={form.link}
            />
          </>
        )}
      </KeyboardAwareScrollView>
    </ScreenContainer>
  );
}

/**
 * `minHeight` keeps the resend line from collapsing when the spinner replaces its text.
 * `tabular-nums` gives the digits equal width, so the centred text doesn't jitter from 29 to 28.
 */
const styles = StyleSheet.create({
  body: { gap: 16, paddingHorizontal: 20, paddingTop: 8, paddingBottom: 24 },
  description: { fontSize: 14, lineHeight: 20, color: ZefaTokens.colors.textSecondary },
  resend: { alignSelf: 'center', minHeight: 28, justifyContent: 'center' },
  resendText: { fontSize: 14, fontWeight: '600', color: colors.accent.gold, fontVariant: ['tabular-nums'] },
});
