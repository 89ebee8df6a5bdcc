/*
 * Tells the user that loading failed, either as a single line or as a full block, and offers a
 * retry if the caller passes one. Both forms take their default texts from the `common`
 * translations. The component keeps no state: the caller replaces it once a retry succeeds.
 */
import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { Text } from '../text';
import { colors, radii, tint } from '../theme';
import { PrimaryButton } from './primary-button';
import { StateBlock } from './state-block';

export interface ErrorStateProps {
  /**
   * Only a missing message gets the default text; an empty one is kept, because `??` doesn't
   * replace it.
   */
  message?: string;
  /** Without it, there is no retry button. */
  onRetry?: () => void;
  /** Only one line, for part of a card or a row of numbers. */
  isSmall?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Shown instead of content that could not be loaded. */
export function ErrorState({ message, onRetry, isSmall, style }: ErrorStateProps) {
  const { t } = useTranslation('common');
  // Here the whole line is the button. Without `onRetry`, the role is explicitly undefined, which
  // overrides the button role that `Pressable` would otherwise choose. The disabled line isn't
  // dimmed either, since `Pressable` dims only what has an action.
  if (isSmall)
    return (
      <Pressable
        accessibilityRole={onRetry && 'button'}
        disabled={!onRetry}
        onPress={onRetry}
        style={[styles.line, style]}
      >
        <Icon name="warning" size={16} color={colors.status.danger} />
        <Text style={styles.text}>{message ?? t('unableToLoad')}</Text>
        {onRetry && <Text style={[styles.text, styles.again]}>{t('tryAgain')}</Text>}
      </Pressable>
    );
  return (
    <StateBlock
      tone="failed"
      icon="⚠️"
      title={t('unableToLoad')}
      text={message ?? t('checkConnectionAndTryAgain')}
      style={style}
    >
      {onRetry && <PrimaryButton variant="secondary" label={t('tryAgain')} onPress={onRetry} />}
    </StateBlock>
  );
}

const styles = StyleSheet.create({
  line: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: radii.md,
    backgroundColor: tint(colors.status.danger, 0.12),
  },
  text: { flexShrink: 1, fontSize: 13.5, lineHeight: 19, color: colors.text.primary },
  again: { flexShrink: 0, fontWeight: '800', color: colors.accent.gold },
});
