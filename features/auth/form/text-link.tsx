/*
 * Provides the small gold links below a form, with the row, the dot and the lead text that go with
 * them. TextLink is the base, and ResendLink builds on it by turning the remaining seconds into
 * both a title and a disabled state.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { useCountdown } from '@/hooks/use-countdown';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { sized } from './auth-size';

interface TextLinkProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /** "link" leads to another screen, "button" acts on this one. */
  role?: 'link' | 'button';
}

/**
 * The text style doesn't depend on `disabled`. ResendLink makes the waiting visible through its
 * title instead.
 */
export const TextLink = ({ title, onPress, disabled = false, role = 'link' }: TextLinkProps) => (
  <Pressable
    accessibilityRole={role}
    disabled={disabled}
    hitSlop={8}
    onPress={onPress}
    style={styles.linkArea}
  >
    <Text style={styles.link}>{title}</Text>
  </Pressable>
);

/** Puts links side by side at the end of a form. */
export const LinkRow = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

export const Dot = () => <Text style={styles.dot}>•</Text>;

/** Plain text before a link. */
export const LinkLead = ({ children }: { children: string }) => <Text style={styles.lead}>{children}</Text>;

interface ResendLinkProps {
  /**
   * Follows the hook's return type, although only `seconds` is read here.
   */
  countdown: ReturnType<typeof useCountdown>;
  busy: boolean;
  onPress: () => void;
}

/** Requests a new code. Disabled until the countdown is over. */
export function ResendLink({ countdown: { seconds }, busy, onPress }: ResendLinkProps) {
  // With 12 seconds left, the title shows the 12 and presses do nothing. At 0 the plain title
  // returns, and only a running action still blocks the link.
  const { t } = useTranslation('auth');
  return (
    <TextLink
      role="button"
      title={seconds > 0 ? t('resendCodeCountdown', { seconds }) : t('resendCode')}
      disabled={seconds > 0 || busy}
      onPress={onPress}
    />
  );
}

/**
 * Digits of equal width keep the link from shifting sideways as the countdown changes. Links may
 * shrink, so a long title wraps within its row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignItems: 'center',
    columnGap: 10,
    marginTop: sized(10, 14),
  },
  linkArea: { flexShrink: 1 },
  link: {
    paddingVertical: 6,
    fontSize: 13,
    fontWeight: '600',
    color: colors.accent.gold,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  dot: { color: ZefaTokens.colors.textMuted },
  lead: { fontSize: 13, color: ZefaTokens.colors.textSecondary },
});
