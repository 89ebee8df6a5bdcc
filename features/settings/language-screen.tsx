import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { LanguagePicker } from '@/features/onboarding/language-picker';
import { updateMyProfile } from '@/features/users/api';
import { AppAlert } from '@/lib/alert';
import { chooseLanguage, useLanguageStore } from '@/lib/i18n/language.store';
import { goBackOrParent } from '@/lib/navigation';
import { ScreenContainer } from '@/ui/primitives/screen-container';

/** Changes the language on the phone at once, and then saves it to the account. */
export function LanguageSettingsScreen() {
  const { t } = useTranslation('settings');
  const language = useLanguageStore((s) => s.language);
  const [isDownloading, setIsDownloading] = useState(false);

  /** The latest save. If the new language changes the direction of the layout, the restart waits for this save. */
  const saving = useRef<Promise<void> | null>(null);

  const save = async (code: string) => {
    setIsDownloading(true);
    try {
      await chooseLanguage(code, async () => {
        // Another language may have been chosen while this one was loading. The account must keep the latest.
        if (useLanguageStore.getState().language === code) await updateMyProfile({ language: code });
      });
    } catch {
      // Whatever the error is, it has the same effect for the user.
      AppAlert.alert(
        'Language',
        "Your language was changed on this phone but couldn't be saved to your account. It may switch back the next time you sign in.",
      );
    } finally {
      setIsDownloading(false);
    }
  };
  const change = (code: string) => {
    if (code !== language) saving.current = save(code);
    return saving.current;
  };

  return (
    <ScreenContainer title={t('language')} onBack={() => goBackOrParent('/settings')} safeBottom={false}>
      <LanguagePicker
        selectedLanguage={language}
        onSelectLanguage={change}
        onConfirm={(code) => {
          const saved = change(code);
          goBackOrParent('/settings');
          return saved;
        }}
        confirmLabel={t('save')}
        isDownloading={isDownloading}
      />
    </ScreenContainer>
  );
}
