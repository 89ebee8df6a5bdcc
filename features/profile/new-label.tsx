/*
 * Decides by the age of an account whether its owner is new, and draws the label for it.
 */
import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from '@/ui/text';
import { ZefaTokens } from '@/ui/theme';

/**
 * 30 days of 86,400,000 ms, so 2,592,000,000 ms.
 */
const NEW_FOR_MS = 30 * 86_400_000;

/**
 * A missing date isn't new, nor is an unreadable one, as comparing NaN gives false.
 */
export function isNewUser(createdAt?: string | number | Date | null, now = Date.now()): boolean {
  return !!createdAt && now - new Date(createdAt).getTime() < NEW_FOR_MS;
}

/** Marks new users beside their names. */
export function NewLabel({ style }: { style?: StyleProp<TextStyle> }) {
  const { t } = useTranslation('common');
  return <Text style={[styles.label, style]}>{t('new')}</Text>;
}

const styles = StyleSheet.create({
  label: { fontSize: 12, fontWeight: '600', color: ZefaTokens.colors.purpleGlow, includeFontPadding: false },
});
