// The workplace of a country's staff: its people, officials, spenders and rooms, and what waits for a decision.
import { router } from 'expo-router';
import { Component, type ErrorInfo, type ReactNode, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/json';
import { showOutcome } from '@/lib/server-error';
import type { AgencyApplication, Citizen, RegionalOfficial } from '@/shared/wire/power-console';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { assignRegionalRole, reviewRegionalAgencyRequest } from './api';
import { GrantTrialModal } from './modals/grant-trial-modal';
import { RoleAssignmentModal } from './modals/role-assignment-modal';
import { SupervisorBanModal } from './modals/supervisor-ban-modal';
import { UserDossierModal } from './modals/user-dossier-modal';
import { Countries, Header, KeyFigures, TabBar } from './parts/frame';
import { RecruitedMembersModal } from './recruited-members-modal';
import { bansLeft, citizenFrom, regionName } from './region';
import { CitizensTab } from './tabs/citizens';
import { PatrolTab } from './tabs/patrol';
import { AgenciesTab, EscalationsTab } from './tabs/requests';
import { StaffTab } from './tabs/staff';
import { WhalesTab } from './tabs/whales';
import { useConsole } from './use-console';

export function PowerConsoleScreen() {
  const top = useTopInset();
  const desk = useConsole();
  const deciding = useOneAtATime();
  const [dossierOf, setDossierOf] = useState<string | null>(null);
  const [recruitsOf, setRecruitsOf] = useState<string | null>(null);
  const [banTarget, setBanTarget] = useState<Citizen | null>(null);
  const [roleTarget, setRoleTarget] = useState<Citizen | null>(null);
  const [trialTarget, setTrialTarget] = useState<Citizen | null>(null);
  const { meta, stats, failure, tab, refreshing } = desk;

  if (desk.isStarting) return <Waiting text="Initializing Power Console..." />;
  if (failure && !meta)
    return (
      <Stop
        icon="alert-circle"
        title={failure.isRefusal ? 'Access Denied' : 'Unable to Load'}
        text={failure.text}
      >
        {!failure.isRefusal && <StopButton text="Retry" onPress={() => void desk.refresh()} />}
        <StopButton text="Go Back" onPress={() => router.back()} />
      </Stop>
    );
  if (!meta) return <Waiting />;

  const region = regionName(meta);
  const lists = { refreshing, onRefresh: () => void desk.refresh() };

  /** One decision at a time, and its outcome told. */
  const decide = (request: () => Promise<unknown>, done: string, otherwise: string, renew: () => unknown) =>
    deciding.run(async () => {
      try {
        await request();
      } catch (error) {
        return showOutcome(error, 'Error', otherwise);
      }
      AppAlert.alert('Success', done);
      void renew();
    });

  const revoke = ({ _id, displayName, username }: RegionalOfficial) => {
    const name = displayName || username || 'this official';
    const message = `Are you sure you want to revoke official tier from ${name}? They will become a regular citizen.`;
    const run = () =>
      decide(
        () => assignRegionalRole(_id, null),
        'Official role revoked',
        'Failed to revoke role',
        () => desk.renew(_id),
      );
    AppAlert.alert('Revoke Official Role', message, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Revoke', style: 'destructive', onPress: () => void run() },
    ]);
  };

  const review = ({ id, name, displayName, username }: AgencyApplication, isApproved: boolean) => {
    const run = () =>
      decide(
        () => reviewRegionalAgencyRequest(id, isApproved),
        isApproved ? 'Agency approved and created!' : 'Agency request rejected.',
        'Failed to review agency request',
        desk.reload,
      );
    const [title, message, text] = isApproved
      ? [
          'Approve Agency Creation',
          `Approve agency "${name}" for ${displayName || username}? They will be appointed as an official Agency Leader.`,
          'Approve',
        ]
      : ['Reject Agency Request', `Reject agency request for "${name}"?`, 'Reject'];
    AppAlert.alert(title, message, [
      { text: 'Cancel', style: 'cancel' },
      { text, style: isApproved ? 'default' : 'destructive', onPress: () => void run() },
    ]);
  };

  return (
    <View style={styles.screen}>
      <Header meta={meta} top={top} />
      <Countries meta={meta} country={desk.country} onChoose={desk.chooseCountry} />
      <KeyFigures stats={stats} />
      <TabBar tab={tab} onOpen={desk.setTab} />
      {tab === 'citizens' && (
        <CitizensTab
          {...lists}
          citizens={desk.citizens.value}
          isLoading={desk.citizens.isLoading}
          search={desk.text}
          sort={desk.sort}
          actions={{
            dossier: setDossierOf,
            recruits: setRecruitsOf,
            role: setRoleTarget,
            trial: setTrialTarget,
            ban: setBanTarget,
          }}
          onSearch={desk.setText}
          onSort={desk.setSort}
          onSubmit={() => void desk.searchNow()}
          onMore={desk.loadMore}
        />
      )}
      {tab === 'staff' && (
        <StaffTab
          {...lists}
          staff={desk.staff.value}
          isLoading={desk.staff.isLoading}
          region={region}
          onDossier={setDossierOf}
          onRecruits={setRecruitsOf}
          onTier={(official) => {
            const createdAt = official.joinedAt ?? official.createdAt ?? new Date().toISOString();
            setRoleTarget(
              citizenFrom(official._id, { ...official, country: meta.country || 'IN', createdAt }),
            );
          }}
          onRevoke={revoke}
        />
      )}
      {tab === 'whales' && (
        <WhalesTab {...lists} whales={listOf(stats?.whales)} region={region} onDossier={setDossierOf} />
      )}
      {tab === 'patrol' && <PatrolTab {...lists} rooms={desk.rooms.value} isLoading={desk.rooms.isLoading} />}
      {tab === 'escalations' && (
        <EscalationsTab {...lists} requests={desk.escalations.value} isLoading={desk.escalations.isLoading} />
      )}
      {tab === 'agencies' && (
        <AgenciesTab
          {...lists}
          applications={desk.agencies.value}
          isLoading={desk.agencies.isLoading}
          region={region}
          onReview={review}
        />
      )}

      <UserDossierModal
        visible={dossierOf !== null}
        userId={dossierOf}
        onClose={() => setDossierOf(null)}
        onGrantTrial={setTrialTarget}
      />
      <RecruitedMembersModal
        visible={recruitsOf !== null}
        userId={recruitsOf}
        onClose={() => setRecruitsOf(null)}
        endpointPrefix="power-console"
      />
      <SupervisorBanModal
        visible={banTarget !== null}
        targetUser={banTarget}
        remainingDailyQuota={bansLeft(meta)}
        onClose={() => setBanTarget(null)}
        onSuccess={() => banTarget && desk.renew(banTarget._id)}
      />
      <RoleAssignmentModal
        visible={roleTarget !== null}
        targetUser={roleTarget}
        onClose={() => setRoleTarget(null)}
        onSuccess={() => roleTarget && desk.renew(roleTarget._id)}
      />
      <GrantTrialModal
        visible={trialTarget !== null}
        targetUser={trialTarget}
        onClose={() => setTrialTarget(null)}
        onSuccess={() => trialTarget && desk.renew(trialTarget._id)}
      />
    </View>
  );
}

const Waiting = ({ text }: { text?: string }) => (
  <View style={[styles.screen, styles.centred]}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
    {text && <Text style={styles.text}>{text}</Text>}
  </View>
);

interface StopProps {
  icon: IconName;
  title: string;
  text: string;
  children: ReactNode;
}

const Stop = ({ icon, title, text, children }: StopProps) => (
  <View style={[styles.screen, styles.centred]}>
    <Icon name={icon} size={52} color={colors.status.danger} />
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    <Text style={styles.text}>{text}</Text>
    {children}
  </View>
);

const StopButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <Text style={styles.buttonText}>{text}</Text>
  </Pressable>
);

interface BoundaryProps {
  router: Pick<typeof router, 'back'>;
  children: ReactNode;
}

interface BoundaryState {
  hasError: boolean;
  error: Error | null;
}

const INTACT: BoundaryState = { hasError: false, error: null };

/** A console that breaks must not take the application down with it. */
export class PowerConsoleScreenErrorBoundary extends Component<BoundaryProps, BoundaryState> {
  state = INTACT;

  static getDerivedStateFromError(error: Error): BoundaryState {
    return { hasError: true, error };
  }

  componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    console.error('[PowerConsoleScreen] Caught render crash:', error, componentStack);
  }

  reset = () => this.setState(INTACT);

  render() {
    const { hasError, error } = this.state;
    if (!hasError) return this.props.children;
    return (
      <Stop
        icon="warning"
        title="Power Console Encountered an Issue"
        text={error?.message || 'An unexpected error occurred in the Regional Super Admin Panel.'}
      >
        <StopButton text="Retry" onPress={this.reset} />
        <StopButton text="Go Back" onPress={() => this.props.router.back()} />
      </Stop>
    );
  }
}

export const PowerConsoleScreenWrapper = () => (
  <PowerConsoleScreenErrorBoundary router={router}>
    <PowerConsoleScreen />
  </PowerConsoleScreenErrorBoundary>
);

const styles = StyleSheet.create({
  screen: { flex: 1, ...gradient(down(['#1d1430', '#0e0a1a 35%', '#08060f'])) },
  centred: { alignItems: 'center', justifyContent: 'center', gap: 12, padding: 30 },
  title: {
    color: colors.status.danger,
    fontSize: 20,
    lineHeight: 27,
    fontWeight: '800',
    textAlign: 'center',
  },
  text: { maxWidth: 320, color: '#b3a8cc', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  button: {
    minWidth: 170,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: '#f59e0b',
  },
  buttonText: { color: '#241300', fontSize: 14.5, lineHeight: 20, fontWeight: '900' },
  pressed: { opacity: 0.8 },
});
