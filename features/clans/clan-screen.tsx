// The user's own family, or a list of families to join.
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { CLAN_GUIDE } from '@/features/agencies/guides';
import { goBackOrParent } from '@/lib/navigation';
import { retryFailedLoads } from '@/lib/query-client';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { FamilyBrowser } from './browser/family-browser';
import { FoundingFlow } from './founding/founding-flow';
import { FamilyHub } from './hub/family-hub';
import { useFamily } from './hub/use-family';

export function ClanScreen() {
  const { t } = useTranslation('clans');
  // `view.kind` decides which part of the page is drawn, so a change of kind swaps the spinner,
  // the hub and the browser without any navigation.
  const { view, role, members, list, viewerId } = useFamily();
  const [isGuideOpen, setGuideOpen] = useState(false);
  // Lives here and not in the browser, which unmounts as soon as the user has a family. The check
  // below sets it during rendering: React then renders again at once, and the condition is false
  // by that time, so it can't loop.
  const [isFounding, setFounding] = useState(false);
  // Another family may accept the user while the form is open.
  if (isFounding && view.kind === 'hub') setFounding(false);
  // The `key` gives each family a fresh `FamilyHub`, so state held inside it doesn't carry over
  // from one family to the next. A guest who wants to found a family has no `viewerId`, and goes
  // to the login page instead of the form.
  return (
    <ScreenContainer
      title={t('clanFamilyGuilds')}
      onBack={() => goBackOrParent('/(tabs)/friends')}
      onHelpPress={() => setGuideOpen(true)}
      helpAccessibilityLabel="Family system guide"
    >
      {(view.kind === 'loading' || view.kind === 'failed') && (
        <Loaded of={{ data: undefined, isError: view.kind === 'failed', refetch: retryFailedLoads }} />
      )}
      {view.kind === 'hub' && (
        <FamilyHub key={view.id} {...view} members={members} role={role} list={list} viewerId={viewerId} />
      )}
      {view.kind === 'browser' && (
        <FamilyBrowser
          list={list}
          onStartFounding={() => (viewerId ? setFounding(true) : router.push('/login'))}
        />
      )}
      {/* Stays mounted when the new family's page replaces the browser, because the celebration covers that page. */}
      <FoundingFlow
        isOpen={isFounding}
        onClose={() => setFounding(false)}
        ownTag={view.kind === 'hub' ? view.family.tag : undefined}
      />
      <InfoHelpModal {...CLAN_GUIDE} visible={isGuideOpen} onClose={() => setGuideOpen(false)} />
    </ScreenContainer>
  );
}
