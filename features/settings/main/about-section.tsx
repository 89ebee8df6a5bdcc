/*
 * Lists the legal and help entries of the settings. The licences open in a dialog within the app,
 * and the other rows open pages of the website.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { env } from '@/config/env';
import { openWebPage } from '@/lib/platform/web-page';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { LICENCES } from './licences';
import { NavigationRow, Section, WebPageRow } from './section';

export function AboutSection() {
  const { t } = useTranslation('settings');
  // The dialog is mounted just while this is true, so it starts afresh when it is opened again.
  const [showsLicences, setShowsLicences] = useState(false);
  // Returns a handler, so `open('/terms')` can be called during rendering without opening
  // anything. The path is appended as it is and has to bring its own leading slash.
  const open = (path: string) => () => openWebPage(env.webBaseUrl + path);
  return (
    <Section title={t('aboutAndLegal')}>
      <NavigationRow
        icon="cube-outline"
        tint="#7FB2FF"
        label={t('openSourceLicences')}
        onPress={() => setShowsLicences(true)}
      />
      <WebPageRow
        icon="shield-checkmark-outline"
        tint="#6EE7A8"
        label={t('privacy')}
        onPress={open('/privacy')}
      />
      <WebPageRow icon="document-text-outline" tint="#C4A5FF" label={t('terms')} onPress={open('/terms')} />
      <WebPageRow icon="heart-outline" tint="#FF8CCB" label={t('childSafety')} onPress={open('/safety')} />
      <WebPageRow
        icon="information-circle-outline"
        tint="#5EEAD4"
        label="Account Deletion Info"
        onPress={open('/delete-account')}
      />
      {showsLicences && <InfoHelpModal visible onClose={() => setShowsLicences(false)} {...LICENCES} />}
    </Section>
  );
}
