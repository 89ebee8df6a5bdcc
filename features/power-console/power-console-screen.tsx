// The console for a country's staff: users, officials, top spenders, rooms and requests.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { Component, type ErrorInfo, type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { failureText, isOutcomeUnknown } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView, useKeyboardState } from '@/lib/platform/keyboard';
import { queryClient } from '@/lib/query-client';
import type { Citizen } from '@/shared/wire/power-console';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { GrantTrialModal } from './modals/grant-trial-modal';
import { RoleAssignmentModal } from './modals/role-assignment-modal';
import { SupervisorBanModal } from './modals/supervisor-ban-modal';
import { UserDossierModal } from './modals/user-dossier-modal';
import type { Openers } from './parts/console-list';
import { type ConsoleTab, Countries, Header, KeyFigures, TabBar } from './parts/frame';
import { CONSOLE_KEY, regionQuery } from './queries';
import { RecruitedMembersModal } from './recruited-members-modal';
import { bansLeft, regionName } from './region';
import { type CitizenFilter, CitizensTab } from './tabs/citizens';
import { PatrolTab } from './tabs/patrol';
import { AgenciesTab, EscalationsTab } from './tabs/requests';
import { StaffTab } from './tabs/staff';
import { WhalesTab } from './tabs/whales';

/**
 * The region query decides what is drawn: a stop screen, a spinner or the console. The modals are
 * mounted here rather than in the tabs, which open them through the setters in open. All hooks
 * have to stay above the early returns, so that each render calls them in the same order.
 */
export function PowerConsoleScreen() {
  const top = useTopInset();
  const isTyping = useKeyboardState((state) => state.isVisible);
  // Stays undefined until the user picks a country. The first query then goes out without one, and
  // the answer tells which country it is for.
  const [country, chooseCountry] = useState<string>();
  const [tab, setTab] = useState<ConsoleTab>('citizens');
  // Held here because the citizens tab unmounts when another tab opens. Its search text and sort
  // order would otherwise be lost on the way back.
  const [filter, setFilter] = useState<CitizenFilter>({ text: '', sort: 'recharge' });
  // In this and the four states below, null means that the modal is closed. They are independent,
  // so granting a trial from the dossier sets trialTarget and leaves the dossier open beneath.
  const [dossierOf, setDossierOf] = useState<string | null>(null);
  const [recruitsOf, setRecruitsOf] = useState<string | null>(null);
  const [banTarget, setBanTarget] = useState<Citizen | null>(null);
  const [roleTarget, setRoleTarget] = useState<Citizen | null>(null);
  const [trialTarget, setTrialTarget] = useState<Citizen | null>(null);
  const { data, error, isLoadingError, refetch } = useQuery(regionQuery(country));
  // Keeps the previous country's data on screen while another one loads, or if loading it fails.
  const [meta, setMeta] = useState(data);
  // Setting state during render makes React render again at once, before the children. The
  // comparison ends the loop, and the check for data keeps meta when a failed load leaves data
  // undefined.
  if (data && data !== meta) setMeta(data);
  // Once a country has been shown, a failure for another one does not reach the stop screen below,
  // so this alert is what reports it. As an effect, it runs when the failure changes and not on
  // every render.
  useEffect(() => {
    if (isLoadingError)
      AppAlert.alert(
        isOutcomeUnknown(error) ? 'Unable to Load' : 'Permission Error',
        failureText(error, 'Unable to access Power Console'),
      );
  }, [isLoadingError, error]);

  if (!meta && error) {
    // A refusal offers only the way back. Retry appears just for failures whose outcome is
    // unknown.
    const isRefusal = !isOutcomeUnknown(error);
    return (
      <Stop
        icon="alert-circle"
        title={isRefusal ? 'Access Denied' : 'Unable to Load'}
        text={failureText(error, 'Unable to access Power Console')}
      >
        {!isRefusal && <StopButton text="Retry" onPress={refetch} />}
        <StopButton text="Go Back" onPress={leave} />
      </Stop>
    );
  }
  if (!meta) return <Waiting />;

  // Follows the choice at once, while meta may still describe the previous country. Tabs and key
  // figures therefore start loading the new country without waiting for the region query.
  const selected = country ?? meta.country;
  // The entry in the list of allowed countries supplies the new name and flag before the new
  // region data arrives. Without a match, header and tabs use what meta says.
  const chosen = listOf(meta.allowedCountries).find(({ code }) => code === selected);
  const region = chosen?.name ?? regionName(meta);
  // The first two setters take a user id, the other three a whole citizen record, which their
  // modals receive as targetUser.
  const open: Openers = {
    dossier: setDossierOf,
    recruits: setRecruitsOf,
    role: setRoleTarget,
    trial: setTrialTarget,
    ban: setBanTarget,
  };
  const tabProps = { country: selected, region, open };
  return (
    <KeyboardAvoidingView style={styles.screen}>
      <Header
        meta={chosen ? { ...meta, countryName: chosen.name, flagEmoji: chosen.flagEmoji } : meta}
        top={top}
        onBack={leave}
      />
      <Countries meta={meta} country={selected} onChoose={chooseCountry} />
      {/* On small phones, the search field below them would lie under the keyboard. */}
      {!isTyping && <KeyFigures country={selected} />}
      <TabBar tab={tab} onOpen={setTab} />
      {tab === 'citizens' && <CitizensTab {...tabProps} filter={filter} onFilter={setFilter} />}
      {tab === 'staff' && <StaffTab {...tabProps} />}
      {tab === 'whales' && <WhalesTab {...tabProps} />}
      {tab === 'patrol' && <PatrolTab {...tabProps} />}
      {tab === 'escalations' && <EscalationsTab />}
      {tab === 'agencies' && <AgenciesTab {...tabProps} />}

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
      />
      <RoleAssignmentModal
        visible={roleTarget !== null}
        targetUser={roleTarget}
        onClose={() => setRoleTarget(null)}
      />
      <GrantTrialModal
        visible={trialTarget !== null}
        targetUser={trialTarget}
        onClose={() => setTrialTarget(null)}
      />
    </KeyboardAvoidingView>
  );
}

const leave = () => goBackOrParent('/(tabs)');

/**
 * Covers just the first load. Later changes of country keep the old content in place.
 */
const Waiting = () => (
  <View style={[styles.screen, styles.centred]}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
    <Text style={styles.text}>Initializing Power Console...</Text>
  </View>
);

interface StopProps {
  icon: IconName;
  title: string;
  text: string;
  children: ReactNode;
}

/**
 * Shared by failed loads and by the error boundary. The caller passes the fitting buttons as
 * children.
 */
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

/**
 * Calls onPress without arguments, so the press event does not reach refetch as its options. The
 * return type unknown admits functions that return a promise, and void discards it.
 */
const StopButton = ({ text, onPress }: { text: string; onPress: () => unknown }) => (
  <Pressable onPress={() => void onPress()} style={styles.button}>
    <Text style={styles.buttonText}>{text}</Text>
  </Pressable>
);

interface BoundaryProps {
  /**
   * Only back is used, so any object with that one method will do.
   */
  router: Pick<typeof router, 'back'>;
  children: ReactNode;
}

interface BoundaryState {
  hasError: boolean;
  error: Error | null;
}

const INTACT: BoundaryState = { hasError: false, error: null };

/** A crash in the console must not affect the rest of the application. */
export class PowerConsoleScreenErrorBoundary extends Component<BoundaryProps, BoundaryState> {
  state = INTACT;

  /**
   * React calls this while rendering, so it must stay free of side effects. The state it returns
   * makes the next render show the stop screen. Logging belongs in componentDidCatch, which runs
   * after the commit.
   */
  static getDerivedStateFromError(error: Error): BoundaryState {
    return { hasError: true, error };
  }

  componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    console.error('[PowerConsoleScreen] Caught render crash:', error, componentStack);
  }

  /**
   * An arrow function, because it is handed to a button and needs its own this. The queries are
   * removed and not merely invalidated: invalidated data would be drawn again during the refetch
   * and could repeat the crash.
   */
  reset = () => {
    // The crash may have been caused by cached data.
    queryClient.removeQueries({ queryKey: CONSOLE_KEY });
    this.setState(INTACT);
  };

  render() {
    const { hasError, error } = this.state;
    // After a crash the children are unmounted, so Retry starts the screen from its initial state,
    // with no country chosen and the citizens tab open.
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

/**
 * The boundary has to be outside the screen, since it catches errors only from components below
 * it. Errors in event handlers or promises do not reach it.
 */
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
    backgroundColor: hues.amber[500],
  },
  buttonText: { color: '#241300', fontSize: 14.5, lineHeight: 20, fontWeight: '900' },
});
