// One's own family, or the families that one could join.
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { CLAN_GUIDE } from '@/features/agencies/guides';
import { goBackOrParent } from '@/lib/navigation';
import { retryFailedLoads } from '@/lib/query-client';
import { ErrorState } from '@/ui/primitives/error-state';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { FamilyBrowser } from './browser/family-browser';
import { FoundingFlow } from './founding/founding-flow';
import { FamilyHub } from './hub/family-hub';
import { useFamily } from './hub/use-family';
import { Waiting } from './parts/notices';

export function ClanScreen() {
  const { t } = useTranslation('clans');
  const { view, role, list, viewerId } = useFamily();
  const [hasGuide, setGuide] = useState(false);
  const [isFounding, setFounding] = useState(false);
  return (
    <ScreenContainer
      title={t('clanFamilyGuilds')}
      onBack={() => goBackOrParent('/(tabs)/friends')}
      onHelpPress={() => setGuide(true)}
      helpAccessibilityLabel="Family system guide"
    >
      {view.kind === 'loading' && <Waiting />}
      {view.kind === 'failed' && <ErrorState onRetry={retryFailedLoads} />}
      {view.kind === 'hub' && (
        <FamilyHub key={view.id} {...view} role={role} list={list} viewerId={viewerId} />
      )}
      {view.kind === 'browser' && (
        <FamilyBrowser list={list} onFound={() => (viewerId ? setFounding(true) : router.push('/login'))} />
      )}
      {/* Outlives the browser: the celebration stands before the new family. */}
      <FoundingFlow
        isOpen={isFounding}
        onClose={() => setFounding(false)}
        ownTag={view.kind === 'hub' ? view.family.tag : undefined}
      />
      <InfoHelpModal {...CLAN_GUIDE} visible={hasGuide} onClose={() => setGuide(false)} />
    </ScreenContainer>
  );
}
