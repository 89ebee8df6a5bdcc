// The portal for hosts and agencies: a sheet over the current screen, with content for the user's role.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getProgression } from '@/features/levels/api';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, AGENCY_STANDING, getAgencyPublicCard, joinAgency } from './api';
import { AgencyApplicationsTab } from './applications/agency-applications-tab';
import { AgencyMembersTab } from './figures/agency-members-tab';
import { useAgencyDashboard } from './figures/use-dashboard';
import { AgencyRequestModal } from './founding/agency-request-modal';
import { AGENCY_HOST_GUIDE } from './guides';
import { JoinPage } from './portal/join-page';
import { MetricsPage, NoAgencyNotice } from './portal/metrics-page';
import { type PortalTab, roleOf, tabsOf } from './portal/roles';
import { AgencyRanking, useAgencyRanking } from './ranking/agency-ranking';
import { LeaderSheetPanel } from './roster/leader-sheet-panel';
import { TargetSheetPanel } from './targets/target-sheet-panel';
import { useMyAgencyApplication } from './use-my-agency-application';

interface HostCenterModalProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * Closing unmounts the whole portal. Each opening therefore starts with a fresh tab, with the
 * guide and the founding form closed, and with nothing typed in that form. It is also why the
 * modal inside can be `visible` at all times.
 */
export const HostCenterModal = ({ visible, ...props }: HostCenterModalProps) =>
  visible ? <HostCenter {...props} /> : null;

/**
 * Control runs one way: the user's record gives the agency, the agency with its dashboard and
 * ranking row gives the role, the role gives the list of tabs, and the selected tab gives the
 * page.
 */
function HostCenter({ onClose }: Omit<HostCenterModalProps, 'visible'>) {
  const { t } = useTranslation('agencies');
  const bottom = useBottomInset(16);
  const userId = useAuthStore((s) => s.userId);
  const { user } = useOwnRecord();
  const { data: progression } = useQuery({
    queryKey: APP_QUERY_KEYS.user.progression,
    queryFn: getProgression,
  });
  // Made a string so that it can be compared with the ids of the ranking. Null means no agency,
  // and also that the record has not loaded yet; in both cases the dashboard query stays disabled.
  const agencyId = user?.agencyId ? String(user.agencyId) : null;
  const { data: dashboard } = useAgencyDashboard(agencyId);
  const { request, isPendingFor, noteApplied } = useMyAgencyApplication();
  // `each` keeps applications apart by agency: pressing the same agency again while its request is
  // open sends nothing, while another agency's request goes out beside it.
  const joining = useDeed(joinAgency, {
    // Users may apply to the next agency while the lists still load after the last application.
    each: (idOrCode) => idOrCode,
    changes: [...AGENCY_STANDING, AGENCY_KEYS.ranking()],
    // Users can join with a code as well as an id, so the id in the answer is preferred. If 'RAAG'
    // is entered and the answer names 'a1', it is 'a1' that is noted.
    async onDone(answer, idOrCode) {
      const id = answer?.agencyId ?? idOrCode;
      // Noted before the card is awaited, so the agency already counts as applied to while the
      // card loads.
      noteApplied(id);
      // Invited users are members at once, and see the portal for hosts.
      const card = await getAgencyPublicCard(id).catch(() => undefined);
      // A card that cannot be loaded counts as not being a member, so the user is still told that
      // the application was sent.
      if (!card?.isMember) AppAlert.alert(t('applicationSent'), t('agencyAppliedBody'));
    },
    // A clear refusal is not noted, which leaves the agency open for another try. Without an
    // answer there is no id, so what the user entered has to do.
    failure: (error, idOrCode) => {
      // The response was lost, but the application may have arrived. The agency's card will show whether it has.
      if (isOutcomeUnknown(error)) noteApplied(idOrCode);
      showOutcome(error, t('genericError'), 'Please try again.');
    },
  });
  const [isGuideOpen, setGuideOpen] = useState(false);
  const [isFounding, setFounding] = useState(false);

  const { data: agencies } = useAgencyRanking();
  // Undefined while the ranking loads, and also when the agency is not in it, so each use below
  // needs a fallback.
  const ownRow = agencyId ? agencies?.find(({ _id }) => String(_id) === agencyId) : undefined;
  // Two sources, because either can be missing. A leader whose agency is not in the ranking is
  // still recognised through the dashboard.
  const role = roleOf({ userId, user, sources: [dashboard?.agency, ownRow] });
  const isSigned = role !== 'unsigned';
  const [tab, setTab] = useTab(isSigned);

  // A run without a result becomes false, so that the join page receives a plain yes or no.
  const join = async (idOrCode: string) => (await joining.run(idOrCode)) ?? false;
  // The ranking asks before it joins, while the join page calls `join` directly. The tests press
  // the second button, so keep the order.
  const askToJoin = (id: string, name: string) =>
    AppAlert.alert(`Join ${name}?`, t('joiningConverts'), [
      { text: 'Not now', style: 'cancel' },
      { text: 'Join', onPress: () => void join(id) },
    ]);

  const page = () => {
    switch (tab) {
      case 'metrics':
        // Without an agency this tab is still reachable, because `useTab` leaves users here when
        // their membership ends. `??` passes over null and undefined but keeps a real 0, so a
        // total of 0 diamonds is shown as 0.
        return agencyId ? (
          <MetricsPage
            agencyId={agencyId}
            userId={userId}
            performerLevel={progression?.pinkLevel ?? 1}
            lifetimeDiamonds={user?.totalReceivedValue ?? progression?.pinkLevelProgress ?? 0}
          />
        ) : (
          <NoAgencyNotice onJoin={() => setTab('join')} />
        );
      case 'members':
        // Leaving for another screen from here closes the portal, which would otherwise stay on
        // top of it.
        return agencyId && <AgencyMembersTab agencyId={agencyId} myUserId={userId} onNavigate={onClose} />;
      case 'salaries':
        // Also works without an agency: id and name may then be missing.
        return (
          <TargetSheetPanel
            visible
            isSignedAgency={isSigned}
            agencyId={agencyId}
            agencyName={ownRow?.name}
            hideLeaderRoster
          />
        );
      // The role is checked again because the tab is remembered. Somebody who stops being leader
      // but stays a member keeps this tab selected, since `useTab` watches only the membership.
      // The page is then empty instead of showing the leader's tools.
      case 'sheet':
        return (
          role === 'leader' &&
          agencyId && <LeaderSheetPanel agencyId={agencyId} agencyName={ownRow?.name ?? null} />
        );
      // The dashboard's country comes first. For a leader in IN with an agency in NP and no
      // ranking row, the result is NP; the user's own country would give IN.
      case 'applications':
        return (
          role === 'leader' &&
          agencyId && (
            <AgencyApplicationsTab
              agencyId={agencyId}
              // The ranking only has agencies of the leader's own country, and theirs may be in another one.
              agencyCountry={dashboard?.agency.country ?? ownRow?.country ?? user?.country ?? 'IN'}
              onNavigate={onClose}
            />
          )
        );
      case 'join':
        return (
          <JoinPage
            request={request}
            isJoining={joining.busy}
            onJoin={join}
            onCreateAgency={() => setFounding(true)}
          />
        );
      case 'ranking':
        // Members get no `onJoin`, so the ranking has nothing to call for a new application.
        return (
          <>
            <View style={styles.card}>
              <Text accessibilityRole="header" style={styles.cardTitle}>
                {`🏆 ${t('TopPerformingAgencies')}`}
              </Text>
              <Text style={styles.note}>{t('agenciesRankedByTotalMemberGifting')}</Text>
            </View>
            <AgencyRanking
              myAgencyId={agencyId}
              onJoin={isSigned ? undefined : askToJoin}
              isApplied={isPendingFor}
            />
          </>
        );
    }
  };

  // The scroll view has the tab as its key, so a change of tab builds it anew and starts at the
  // top. The founding form sits outside it and keeps its text while the user switches tabs.
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      safeTop
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={styles.sheet}>
          <View style={styles.header}>
            <View style={styles.badge}>
              <Icon name="mic" size={24} color={hues.brown[800]} />
            </View>
            <View style={styles.grow}>
              <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
                {t('hostAgencyPortal')}
              </Text>
              <Text numberOfLines={2} style={styles.subtitle}>
                {t('earnDiamondsMonthlyMilestoneCoinSalaries')}
              </Text>
            </View>
            <InfoIconButton
              variant="ghost"
              accessibilityLabel="Agency host guide"
              onPress={() => setGuideOpen(true)}
            />
            <CloseButton onPress={onClose} />
          </View>
          <ScrollableTabs
            tabs={tabsOf(role).map((one) => ({ ...one, label: t(one.label) }))}
            activeKey={tab}
            onSelect={setTab}
            style={styles.tabs}
          />
          <ScrollView
            key={tab}
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[styles.body, { paddingBottom: bottom }]}
          >
            {page()}
          </ScrollView>
          <AgencyRequestModal visible={isFounding} onClose={() => setFounding(false)} />
          {isGuideOpen && (
            <InfoHelpModal visible {...AGENCY_HOST_GUIDE} onClose={() => setGuideOpen(false)} />
          )}
        </View>
      </View>
    </SafeModal>
  );
}

/** New hosts see the figures first. Users who lose their agency while looking at them see a notice there. */
function useTab(isSigned: boolean) {
  // Read on the first render only. If the user's record arrives later, the block below moves a
  // member from 'join' to the figures.
  const [tab, setTab] = useState<PortalTab>(isSigned ? 'metrics' : 'join');
  const [wasSigned, setWasSigned] = useState(isSigned);
  // State is set while rendering, so React renders again before the outdated tab is shown.
  // Remembering the new value first makes the condition false next time; without that it would
  // loop.
  if (wasSigned !== isSigned) {
    setWasSigned(isSigned);
    // Joining leads to 'metrics' from any tab. After losing the agency, 'metrics' stays and shows
    // the notice, while 'members', for example, turns into 'join'.
    setTab(isSigned || tab === 'metrics' ? 'metrics' : 'join');
  }
  return [tab, setTab] as const;
}

/**
 * The sheet takes 94% of the height and sits at the bottom, which leaves a dark strip above.
 * `overflow: 'hidden'` cuts the header's gradient to the rounded corners, and `minWidth: 0` in
 * `grow` lets a long title shrink instead of pushing the buttons out.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  sheet: {
    height: '94%',
    overflow: 'hidden',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.4)',
    ...gradient('linear-gradient(to bottom, #23103f, #12071f)'),
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: 16,
    paddingBottom: 12,
    ...gradient(
      'radial-gradient(circle at 12% 20%, rgba(255, 200, 77, 0.3), transparent 45%)',
      'linear-gradient(to right, #5b21b6, #2e1065)',
    ),
  },
  badge: {
    width: 46,
    height: 46,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    ...gradient('linear-gradient(150deg, #ffe27a, #ffb300)'),
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.5)',
  },
  grow: { flex: 1, minWidth: 0 },
  title: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 26 },
  subtitle: { color: '#dcc9ff', fontSize: 12, lineHeight: 16 },
  tabs: { marginHorizontal: 12, marginVertical: 10 },
  body: { gap: 12, paddingHorizontal: 14, paddingTop: 2 },
  card: {
    gap: 3,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.28)',
    backgroundColor: 'rgba(255, 215, 0, 0.08)',
  },
  cardTitle: { color: hues.gold[200], fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23 },
  note: { color: hues.lilac[500], fontSize: 12.5, lineHeight: 18 },
});
