import { useTranslation } from 'react-i18next';
import type { StyleProp, ViewStyle } from 'react-native';
import { PrimaryButton } from './primary-button';
import { StateBlock } from './state-block';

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
