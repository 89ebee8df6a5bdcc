/*
 * Shows an agency to its members: a header with picture and figures, a row of tabs and the body of
 * the chosen tab. Leaders also get their own tabs, the buttons to invite and remove, and a camera
 * button on the picture. Failed removals and invitations are reported through `onError`, and the
 * parent passes the text back as `error` for the red line. Success clears that line and shows an
 * alert. Changing the picture stands apart and never touches the line.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import { failureText, isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { type PickedPicture, pickPictures, toJpeg } from '@/lib/platform/pictures';
import type { AgencyDashboard, AgencyMember } from '@/shared/wire/agency';
import { Icon, type IconName } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, recruitToAgency, updateAgencyAvatar } from '../api';
import { AgencyApplicationsTab } from '../applications/agency-applications-tab';
import { useRemoval } from '../figures/use-removal';
import { AgencyFace } from '../parts/agency-face';
import { AgencyRanking } from '../ranking/agency-ranking';
import { LeaderSheetPanel } from '../roster/leader-sheet-panel';
import { GOLD, RED } from '../targets/colors';
import { TargetSheetPanel } from '../targets/target-sheet-panel';
import { InviteModal } from './invite-modal';
import { MemberList } from './member-list';

/**
 * The order here is the order on the screen, and `label` is a translation key. `as const`
 * preserves the literal keys for `TabKey`, while `satisfies` still checks every entry, including
 * the icon's name.
 */
const TABS = [
  { key: 'members', label: 'tabMembers', icon: 'people', leadersOnly: false },
  { key: 'targets', label: 'tabTargets', icon: 'ribbon', leadersOnly: false },
  { key: 'sheet', label: 'tabSheet', icon: 'stats-chart', leadersOnly: true },
  { key: 'applications', label: 'tabApplications', icon: 'document-text', leadersOnly: true },
  { key: 'ranking', label: 'tabRanking', icon: 'trophy', leadersOnly: false },
] as const satisfies readonly { key: string; label: string; icon: IconName; leadersOnly: boolean }[];
/**
 * `bodies` is a record over this type, so a new tab doesn't compile until it has a body.
 */
type TabKey = (typeof TABS)[number]['key'];

interface SignedViewProps {
  agencyId: string;
  dashboard: AgencyDashboard;
  isLeader: boolean;
  /**
   * Only used for the applications, and only if the agency itself has no country.
   */
  country: string;
  error: string | null;
  /**
   * Null clears the line.
   */
  onError: (error: string | null) => void;
}

export function SignedView(props: SignedViewProps) {
  const { agencyId, dashboard, isLeader, country, error, onError } = props;
  const { agency } = dashboard;
  const { t } = useTranslation('agencies');
  const { t: common } = useTranslation('common');
  const [tab, setTab] = useState<TabKey>('members');
  /** Set while the search for new members is open. */
  const [search, setSearch] = useState<{ refusal?: string } | null>(null);
  const removal = useRemoval(agencyId, {
    failure(failure) {
      // After a lost response, a red line would stay even if the member is gone.
      const isUnknown = isOutcomeUnknown(failure);
      // A definite failure is written to the red line. With an unknown outcome the line is
      // cleared, and the message is shown separately.
      onError(isUnknown ? null : failureText(failure, 'Could not remove member'));
      if (isUnknown) showOutcome(failure, 'Could not remove member');
    },
    // Clears what an earlier attempt left behind, so that an old failure doesn't stand next to the
    // success.
    onDone() {
      onError(null);
      AppAlert.alert(t('memberRemovedTitle'), t('memberRemovedBody'));
    },
  });
  // Has its own busy state, separate from `removal`, so removing a member doesn't disable the
  // search results.
  const invitation = useOneAtATime();

  // Only asks. The request starts when the destructive button is tapped, and its result arrives in
  // the callbacks given to `useRemoval`.
  const remove = (member: AgencyMember) => {
    const name = member.displayName || member.username;
    AppAlert.alert(t('confirmRemoveMemberTitle'), t('confirmRemoveMemberBody', { name }), [
      { text: common('cancel'), style: 'cancel' },
      { text: t('remove'), style: 'destructive', onPress: () => void removal.run(member._id) },
    ]);
  };
  // A refusal keeps the search open so that someone else can be tapped. Success closes it.
  const invite = (userId: string) =>
    invitation.run(async () => {
      try {
        await recruitToAgency(agencyId, userId);
      } catch (failure) {
        const refusal = failureText(failure, 'Could not send invite');
        // The refusal goes to two places: the dialog, which covers the page, and the page, where
        // it can still be read after the dialog is closed.
        onError(refusal);
        // Reads the state as it is now. If the search was closed during the request, `open` is
        // null and stays null, so a late refusal doesn't open it again. The `return` skips the
        // success steps below.
        return setSearch((open) => open && { refusal });
      }
      onError(null);
      setSearch(null);
      AppAlert.alert('Invite sent', "They'll join once they accept the invite.");
    });

  // Functions rather than elements, so only the chosen tab is built. Switching unmounts the old
  // body, and its local state goes with it: the leader's search and filter start afresh on return.
  const bodies: Record<TabKey, () => ReactNode> = {
    members: () => (
      <MemberList
        dashboard={dashboard}
        isRemoving={removal.busy}
        onRemove={isLeader ? remove : undefined}
        onInvite={isLeader ? () => setSearch({}) : undefined}
      />
    ),
    targets: () => (
      <TargetSheetPanel
        visible
        isSignedAgency
        agencyId={agencyId}
        agencyName={agency.name}
        hideLeaderRoster
      />
    ),
    // The tab is already hidden from other members, but `tab` keeps its value if the leader loses
    // the role while it is open. The body is then empty.
    sheet: () => isLeader && <LeaderSheetPanel agencyId={agencyId} agencyName={agency.name} />,
    applications: () =>
      isLeader && <AgencyApplicationsTab agencyId={agencyId} agencyCountry={agency.country || country} />,
    ranking: () => <AgencyRanking />,
  };
  // Only the chosen tab passes its icon by name. The others bring a finished golden icon.
  return (
    <>
      <View style={styles.header}>
        <View>
          <View style={styles.ring}>
            <AgencyFace agency={agency} size={76} />
          </View>
          {isLeader && <PictureButton agencyId={agencyId} />}
        </View>
        <Text accessibilityRole="header" style={styles.name}>
          {agency.name}
        </Text>
        {agency.description ? <Text style={styles.description}>{agency.description}</Text> : null}
        <View style={styles.stats}>
          <Stat label={t('members')} value={String(dashboard.memberCount)} />
          <View style={styles.divider} />
          <Stat label={t('contribution')} value={formatNumber(dashboard.totalContribution)} />
        </View>
      </View>
      {error && <Text style={styles.error}>{error}</Text>}
      <ScrollableTabs
        look="gold"
        tabs={TABS.filter(({ leadersOnly }) => isLeader || !leadersOnly).map((one) => ({
          ...one,
          label: t(one.label),
          icon: one.key === tab ? one.icon : <Icon name={one.icon} size={16} color={GOLD} />,
        }))}
        activeKey={tab}
        onSelect={setTab}
      />
      {bodies[tab]()}
      {search && (
        <InviteModal
          error={search.refusal}
          isInviting={invitation.busy}
          onInvite={(userId) => void invite(userId)}
          onClose={() => setSearch(null)}
        />
      )}
    </>
  );
}

/**
 * Takes text that is already formatted. A long value shrinks to fit on its one line.
 */
const Stat = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.stat}>
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.statValue}>
      {value}
    </Text>
    <Text style={styles.statLabel}>{label}</Text>
  </View>
);

/** The square that the user has cropped, or the middle of the picture if the phone can't crop. */
function squareOf(picture: PickedPicture) {
  // The shorter side sets both measures: 1200 × 900 becomes 900 × 900, and a picture that is
  // already square keeps its size.
  const side = Math.min(picture.width, picture.height);
  return toJpeg(picture, { width: side, height: side, quality: 0.8 });
}

/** The golden camera button on the agency's picture. */
function PictureButton({ agencyId }: { agencyId: string }) {
  const { t } = useTranslation('agencies');
  // A count instead of a flag, because the button stays active during an upload. With two under
  // way, the first to finish lowers it from 2 to 1, and the spinner stays until the second is
  // done.
  const [uploads, setUploads] = useState(0);
  const change = async () => {
    // Declared outside the `try`, which covers only picking and converting. A failed upload
    // therefore gets its own message instead of the one about picking.
    let image: string;
    try {
      const [picture] = await pickPictures({ frame: [1, 1] });
      // Nothing was picked, so it ends without a message.
      if (!picture) return;
      image = (await squareOf(picture)).dataUri;
    } catch {
      return AppAlert.alert('Error', 'Could not pick image.');
    }
    // Raised only now, so the spinner stands for the upload and not for the time spent choosing.
    setUploads((count) => count + 1);
    await perform(() => updateAgencyAvatar(agencyId, image), {
      changes: [AGENCY_KEYS.dashboard(agencyId)],
      failure: ['Error', 'Failed to update avatar'],
      onDone: () => AppAlert.alert(t('avatarUpdatedTitle'), t('avatarUpdatedBody')),
    });
    // Has to balance the increase above after every upload, or the spinner would never stop.
    setUploads((count) => count - 1);
  };
  return (
    <Pressable
      accessibilityLabel="Change agency picture"
      hitSlop={8}
      onPress={() => void change()}
      style={styles.camera}
    >
      {uploads > 0 ? (
        <ActivityIndicator size="small" color={hues.brown[800]} />
      ) : (
        <Icon name="camera" size={16} color={hues.brown[800]} />
      )}
    </Pressable>
  );
}

/**
 * `camera` is positioned against the view that wraps the ring, slightly over its edge. `end` moves
 * it to the other side in right-to-left languages.
 */
const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    gap: 4,
    padding: 18,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.32)',
    ...gradient(
      'radial-gradient(circle at 50% 0%, rgba(255, 200, 77, 0.3), transparent 55%)',
      'linear-gradient(165deg, #47197f, #190a36)',
    ),
    boxShadow: '0px 10px 26px rgba(0, 0, 0, 0.4)',
  },
  ring: {
    padding: 4,
    marginBottom: 6,
    borderRadius: 99,
    borderWidth: 2.5,
    borderColor: GOLD,
    boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.45)',
  },
  camera: {
    position: 'absolute',
    end: -3,
    bottom: 4,
    zIndex: 20,
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 2,
    borderColor: '#2a1150',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffc933',
  },
  name: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 32,
    textAlign: 'center',
  },
  description: { color: '#d4c6f7', fontSize: 13.5, lineHeight: 19, textAlign: 'center' },
  stats: { alignSelf: 'stretch', flexDirection: 'row', marginTop: 12 },
  stat: { flex: 1, minWidth: 0, alignItems: 'center' },
  statValue: { color: GOLD, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28 },
  statLabel: { color: '#c9bcec', fontSize: 12, lineHeight: 17, fontWeight: '600' },
  divider: { width: 1, backgroundColor: 'rgba(255, 255, 255, 0.15)' },
  error: { color: RED, fontSize: 13.5, lineHeight: 19, fontWeight: '700', textAlign: 'center' },
});
