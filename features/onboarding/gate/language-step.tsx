import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { mapDeviceLocaleToLanguage } from '@/lib/i18n/languages';
import { deviceLanguage } from '@/lib/platform/locale';
import { queryClient } from '@/lib/query-client';
import { LanguagePicker } from '../language-picker';
import { onboardingQuery } from '../use-has-onboarded';
import { ErrorLine, StepHeader } from './step-parts';
import type { Onboarding } from './use-onboarding';

/** Starts with the language that the server knows, or else with that of the phone. */
export function useLanguageChoice(userId: string) {
  return useState(() => {
    const known = queryClient.getQueryData(onboardingQuery(userId).queryKey);
    return known?.language || mapDeviceLocaleToLanguage(deviceLanguage());
  });
}

interface LanguageStepProps {
  onboarding: Onboarding;
  language: string;
  onChange: (code: string) => void;
}

export function LanguageStep({ onboarding, language, onChange }: LanguageStepProps) {
  const { t } = useTranslation('auth');
  return (
    <>
      <StepHeader
        icon="language"
        badge={t('language')}
        title={t('chooseYourLanguage')}
        subtitle={t('selectYourPreferredLanguageForThe')}
      />
      <ErrorLine text={onboarding.error} />
      <LanguagePicker
        selectedLanguage={language || 'en'}
        onSelectLanguage={onChange}
        onConfirm={onboarding.submitLanguage}
        confirmLabel={t('continue')}
        isDownloading={onboarding.isBusy}
      />
    </>
  );
}
