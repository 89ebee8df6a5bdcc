import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { fs, s } from '../scale';
import { Text } from '../text';
import { colors, typography } from '../theme';
import { PrimaryButton } from './primary-button';

interface ErrorStateProps {
  message?: string;
  /** Without it there is no button. */
  onRetry?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Takes the place of what could not be loaded. */
export function ErrorState({ message, onRetry, style }: ErrorStateProps) {
  const { t } = useTranslation('common');
  return (
    <View style={[styles.block, style]}>
      <View style={styles.disc}>
        <Text style={styles.emoji}>⚠️</Text>
      </View>
      <Text style={styles.title}>{t('unableToLoad')}</Text>
      <Text style={styles.message}>{message ?? t('checkConnectionAndTryAgain')}</Text>
      {onRetry && (
        <PrimaryButton variant="secondary" label={t('tryAgain')} onPress={onRetry} style={styles.retry} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: s(32),
    paddingHorizontal: s(24),
  },
  disc: {
    width: s(68),
    height: s(68),
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: s(16),
    borderRadius: s(68) / 2,
    borderWidth: 1,
    borderColor: 'rgba(255, 77, 77, 0.28)',
    backgroundColor: 'rgba(255, 77, 77, 0.1)',
  },
  emoji: { fontSize: fs(30) },
  title: {
    ...typography.title,
    fontSize: fs(18, undefined, 16),
    color: colors.status.danger,
    textAlign: 'center',
    marginBottom: s(4),
  },
  message: {
    ...typography.body,
    fontSize: fs(14, undefined, 13),
    lineHeight: Math.max(s(20), 19),
    color: colors.text.secondary,
    textAlign: 'center',
    maxWidth: 280,
  },
  retry: { marginTop: s(20), minWidth: s(160) },
});
