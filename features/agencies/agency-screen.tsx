// The screen about agencies. Members see their own agency, other users what they could earn in one.
import { router, useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Agency } from '@/shared/wire/agency';
import { useAuthStore } from '@/store/auth.store';
import { ErrorState } from '@/ui/primitives/error-state';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { useBottomInset } from '@/ui/safe-insets';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { askToJoinAgency } from './ask-to-join';
import { useAgencyDashboard } from './figures/use-dashboard';
import { AGENCY_HOST_GUIDE } from './guides';
import { useAgencyRanking } from './ranking/agency-ranking';
import { JoinView } from './screen/join-view';
import { SignedView } from './screen/signed-view';
import { GOLD } from './targets/colors';

/**
 * One shared array, so that its identity stays the same between renders. A new `[]` each time
 * would rerun the effect in useInvitation, which depends on it.
 */
const NONE: Agency[] = [];

/**
 * Loads the user's own record first, because the agency ID in it decides between the two views.
 * The dashboard query hangs on that ID. The ranking is used here only to find the name of an
 * inviting agency.
 */
export function AgencyScreen() {
  const { t } = useTranslation('agencies');
  const bottom = useBottomInset(32);
  const userId = useAuthStore((s) => s.userId);
  const { user, isPending, hasAnswered } = useOwnRecord();
  const agencyId = user?.agencyId ? String(user.agencyId) : null;
  const dashboard = useAgencyDashboard(agencyId);
  const ranking = useAgencyRanking();
  const agencies = ranking.data ?? NONE;
  /** Why the leader's last removal or invitation failed. */
  const [error, setError] = useState<string | null>(null);
  const [isGuideOpen, setGuideOpen] = useState(false);
  // Waits until the user is known to have no agency and the ranking has finished loading. If the
  // ranking failed, the question is still asked, just without a name.
  useInvitation(!!user && !agencyId && !ranking.isLoading, agencies);

  // The order matters: without an answer the agency ID is missing too, so checking it first would
  // show a member the view for joining after a failed request.
  const content = () => {
    if (isPending) return <ActivityIndicator color={GOLD} style={styles.spinner} />;
    if (!hasAnswered)
      return <ErrorState onRetry={() => void refreshAll([APP_QUERY_KEYS.user.records(userId)])} />;
    // The error is held by this screen and not by the signed view, so it outlives a switch between
    // the two.
    if (!agencyId) return <JoinView error={error} />;
    // Checked before isError, because a failed refresh keeps the earlier data. The member then
    // continues to see those figures instead of an error page.
    if (dashboard.data)
      return (
        <SignedView
          agencyId={agencyId}
          dashboard={dashboard.data}
          isLeader={String(dashboard.data.agency.leaderId) === userId}
          country={user?.country || 'IN'}
          error={error}
          onError={setError}
        />
      );
    if (dashboard.isError) return <ErrorState onRetry={() => void dashboard.refetch()} />;
    return <ActivityIndicator color={GOLD} style={styles.spinner} />;
  };
  return (
    <ScreenContainer
      title={t('agencyPortal')}
      onBack={() => goBackOrParent('/(tabs)/profile')}
      onHelpPress={() => setGuideOpen(true)}
      helpAccessibilityLabel="Agency system guide"
      safeBottom={false}
    >
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: bottom }]}
      >
        {content()}
      </KeyboardAwareScrollView>
      {isGuideOpen && <InfoHelpModal visible {...AGENCY_HOST_GUIDE} onClose={() => setGuideOpen(false)} />}
    </ScreenContainer>
  );
}

/** If an invitation was opened as a link, asks the user once whether to join that agency. */
function useInvitation(canAsk: boolean, agencies: readonly Agency[]): void {
  const { agencyId } = useLocalSearchParams<{ agencyId?: string }>();
  const navigation = useNavigation();
  // A ref, since remembering the ID must not cause another render.
  const askedAbout = useRef<string | null>(null);
  useEffect(() => {
    // Compares IDs and not a flag, so a link to a different agency is asked about even if this
    // screen stayed open.
    if (!canAsk || !agencyId || askedAbout.current === agencyId) return;
    // Set before asking: the effect runs again whenever the ranking delivers a new array, and
    // would otherwise open a second question.
    askedAbout.current = agencyId;
    const name = agencies.find(({ _id }) => String(_id) === agencyId)?.name;
    // The focus is passed as a function, so that it can be read at the time it is needed and not
    // only now. The last callback removes the ID from the route, after which the effect returns
    // early.
    void askToJoinAgency(
      agencyId,
      name,
      () => navigation.isFocused(),
      () => router.setParams({ agencyId: undefined }),
    );
  }, [canAsk, agencyId, agencies, navigation]);
}

const styles = StyleSheet.create({
  body: { gap: 14, paddingHorizontal: 16, paddingTop: 6 },
  spinner: { marginVertical: 60 },
});
