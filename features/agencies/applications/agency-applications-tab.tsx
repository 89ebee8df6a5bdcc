// For the leader: applications from users who want to become hosts of the agency.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGrowingList } from '@/hooks/use-growing-list';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { isOutcomeUnknown, showOutcome, wasDoneBefore } from '@/lib/api/server-error';
import { formatDay } from '@/lib/formatters';
import { queryClient, refreshAll } from '@/lib/query-client';
import type { AgencyApplication } from '@/shared/wire/agency';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, listAgencyApplications, reviewAgencyApplication } from '../api';
import { GOLD, RED } from '../targets/colors';
import { applicantOf } from './applicant';

/**
 * How long a loaded list counts as fresh. Within these ten seconds, mounting the tab again shows
 * the cached list without a new request.
 */
const FRESH_MS = 10_000;

interface AgencyApplicationsTabProps {
  agencyId: string;
  agencyCountry?: string | null;
  /** Called before a profile opens, so that a sheet can close itself. */
  onNavigate?: () => void;
}

/**
 * Loads the applications of one agency and shows a card for each pending one. A card asks the
 * leader to confirm and then calls review, which sends the decision, takes the application out of
 * the cached list and reloads what depends on it.
 */
export const AgencyApplicationsTab = memo(function AgencyApplicationsTab({
  agencyId,
  agencyCountry,
  onNavigate,
}: AgencyApplicationsTabProps) {
  const { t } = useTranslation('agencies');
  // One lock for the whole list: while a decision is being sent, the buttons of every card are
  // disabled.
  const { busy, run } = useOneAtATime();
  // The query, the direct change of the cache and the refresh must use the same key. Otherwise an
  // answered application would remain on screen.
  const queryKey = AGENCY_KEYS.applications(agencyId);
  const applications = useQuery({
    queryKey,
    // Hands over the query's context, from which the API function takes the abort signal.
    queryFn: (query) => listAgencyApplications(agencyId, query),
    staleTime: FRESH_MS,
  });

  // A new member also appears in the dashboard and in the target sheet, so these are reloaded
  // along with the list.
  const changes = [queryKey, AGENCY_KEYS.dashboard(agencyId), AGENCY_KEYS.targetSheet(agencyId)];
  const review = (applicationId: string, approve: boolean) =>
    run(async () => {
      // Covers only the request, so that an error in the steps after it isn't reported as a failed
      // review.
      try {
        await reviewAgencyApplication(agencyId, applicationId, approve);
      } catch (error) {
        showOutcome(error, t('errorTitle'), t('reviewError'));
        // After a lost response, the application may have been answered.
        if (isOutcomeUnknown(error) || wasDoneBefore(error)) void refreshAll(changes);
        // Leaves the application in the list. After a definite failure the leader can press again,
        // and otherwise the refresh started above settles whether it is still pending.
        return;
      }
      // Remove it at once: on a slow network, it could be answered again before the list has reloaded.
      queryClient.setQueryData<AgencyApplication[]>(queryKey, (all) =>
        all?.filter(({ _id }) => _id !== applicationId),
      );
      // Not awaited, so the message below appears without waiting for the reload.
      void refreshAll(changes);
      if (approve) AppAlert.alert(t('applicationApprovedTitle'), t('applicationApprovedBody'));
      else AppAlert.alert(t('applicationRejectedTitle'), t('applicationRejectedBody'));
    });
  // The status is checked here too, so an entry that has already been decided gets no buttons,
  // even if the server includes it. Before the first load this is an empty list.
  const pending = listOf(applications.data).filter(({ status }) => status === 'pending');
  // Cards are drawn from `shown`, but the number in the header and the empty state use `pending`,
  // so they stay correct while only part of the list is drawn. This hook must stay above the early
  // return below, since React needs the same hooks in each render.
  const shown = useGrowingList(pending);
  // Tests the data and not the query's state: once a list has been loaded, a failed refresh
  // doesn't replace it.
  if (!applications.data) return <Loaded of={applications} />;
  return (
    <View style={styles.tab}>
      <View style={styles.row}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('pendingApplications')}
        </Text>
        <Text style={styles.count}>{pending.length}</Text>
      </View>
      {shown.map((application) => (
        <ApplicantCard
          key={application._id}
          application={application}
          agencyCountry={agencyCountry}
          isBusy={busy}
          onReview={(approve) => void review(application._id, approve)}
          onNavigate={onNavigate}
        />
      ))}
      {pending.length === 0 && (
        <View style={styles.empty}>
          <View style={styles.emptyDisc}>
            <Icon name="mail-open-outline" size={32} color={GOLD} />
          </View>
          <Text style={styles.emptyText}>{t('noPendingApplications')}</Text>
        </View>
      )}
    </View>
  );
});

interface ApplicantCardProps {
  application: AgencyApplication;
  agencyCountry?: string | null;
  /**
   * Shared by all cards, not specific to this application.
   */
  isBusy: boolean;
  onReview: (approve: boolean) => void;
  onNavigate?: () => void;
}

/**
 * Shows one applicant and asks before passing on a decision. Who the person is and whether they
 * come from another country is worked out by applicantOf, so the texts, the warning and the
 * approval check rest on the same result. The card never sends anything itself.
 */
function ApplicantCard({ application, agencyCountry, isBusy, onReview, onNavigate }: ApplicantCardProps) {
  const { t } = useTranslation('agencies');
  const { t: common } = useTranslation('common');
  const person = applicantOf(application, agencyCountry);
  const { name, userId, country, isFromElsewhere, blueLevel, pinkLevel } = person;
  // Without a user ID there is no profile to open, and the press does nothing. The sheet then
  // stays open too, because onNavigate is called only after this check.
  const openProfile = () => {
    if (!userId) return;
    // Called before the push, so that a surrounding sheet is told to close before the profile
    // appears.
    onNavigate?.();
    router.push({ pathname: '/user/[id]', params: { id: userId } });
  };
  // `as const` keeps 'cancel' a literal type. As a plain string it wouldn't fit the styles a
  // button accepts.
  const cancel = { text: common('cancel'), style: 'cancel' } as const;
  // Possible for any applicant, including those from another country, since it is the only way to
  // clear such an application from the list.
  const reject = () =>
    AppAlert.alert(t('confirmRejectTitle'), t('confirmRejectBody', { name }), [
      cancel,
      { text: t('reject'), style: 'destructive', onPress: () => onReview(false) },
    ]);
  const approve = () => {
    // The button is grey in this case but can still be pressed, so that the leader gets the reason
    // instead of a dead button. The return keeps the confirmation from opening.
    if (isFromElsewhere) return AppAlert.alert(t('applyErrorTitle'), t('crossRegionCannotApprove'));
    AppAlert.alert(t('confirmApproveTitle'), t('confirmApproveBody', { name }), [
      cancel,
      { text: t('approve'), onPress: () => onReview(true) },
    ]);
  };
  // The levels are compared with null, so level 0 still gets a badge. Handle, ID and date are left
  // out when empty as well as when missing. A foreign applicant is marked twice, with the country
  // in the details and with the consequence in the banner.
  return (
    <View style={styles.card}>
      <Pressable accessibilityLabel={name} onPress={openProfile} style={styles.row}>
        <Avatar
          size={48}
          uri={person.avatarUrl}
          label={name}
          avatarFrame={person.avatarFrame}
          userId={userId}
        />
        <View style={styles.grow}>
          <View style={styles.names}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {person.shownId && <Text style={styles.id}>{`ID: ${person.shownId}`}</Text>}
          </View>
          {person.handle && (
            <Text numberOfLines={1} style={styles.detail}>
              {`@${person.handle}`}
            </Text>
          )}
          {(blueLevel != null || pinkLevel != null) && (
            <View style={styles.levels}>
              {blueLevel != null && (
                <LevelBadge variant="blue" level={blueLevel} size="xs" animated={false} />
              )}
              {pinkLevel != null && (
                <LevelBadge variant="pink" level={pinkLevel} size="xs" animated={false} />
              )}
            </View>
          )}
        </View>
        <Icon name="chevron-forward" size={18} color="#a797cf" />
      </Pressable>
      <View style={styles.meta}>
        <Text style={styles.country}>{`${person.flag} ${country}`}</Text>
        {application.createdAt && (
          <Text style={styles.detail}>{t('appliedOn', { date: formatDay(application.createdAt) })}</Text>
        )}
        {isFromElsewhere && (
          <View style={styles.elsewhere}>
            <Icon name="warning" size={13} color={RED} />
            <Text style={styles.elsewhereText}>{t('crossRegionApplicant', { country })}</Text>
          </View>
        )}
      </View>
      {isFromElsewhere && (
        <View style={styles.banner}>
          <Icon name="information-circle" size={17} color={RED} />
          <Text style={[styles.elsewhereText, styles.grow]}>{t('crossRegionCannotApprove')}</Text>
        </View>
      )}
      <View style={styles.actions}>
        <Action icon="close" label={t('reject')} isBusy={isBusy} onPress={reject} />
        <Action
          icon="checkmark"
          label={t('approve')}
          isBusy={isBusy}
          tone={isFromElsewhere ? 'grey' : 'gold'}
          onPress={approve}
        />
      </View>
    </View>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  /**
   * Without a tone the button keeps the red outline of the base style, as the reject button does.
   */
  tone?: 'gold' | 'grey';
  isBusy: boolean;
  onPress: () => void;
}

/**
 * The tone affects only the colours. What a press does, and whether a grey button refuses, is up
 * to the caller.
 */
function Action({ icon, label, tone, isBusy, onPress }: ActionProps) {
  // Gold takes dark brown text and grey takes light grey text, so that both contrast with their
  // filled backgrounds. Without a tone, the text matches the red border.
  const color = tone ? (tone === 'gold' ? hues.brown[800] : '#d1d5db') : RED;
  // Only isBusy disables the button. The tone styles come after the base style because later
  // entries win: gold replaces the red border and adds a fill.
  return (
    <Pressable
      disabled={isBusy}
      onPress={onPress}
      style={[styles.action, tone === 'gold' && styles.gold, tone === 'grey' && styles.grey]}
    >
      <Icon name={icon} size={16} color={color} />
      <Text style={[styles.actionText, { color }]}>{label}</Text>
    </Pressable>
  );
}

/**
 * `minWidth: 0` and `flexShrink` let a long name be cut off within its row instead of pushing the
 * ID and the arrow out of the card. The rounded labels are text elements with a background and
 * need `overflow: 'hidden'`, as iOS would otherwise draw square corners. `marginStart: 'auto'`
 * pushes the warning to the end of its row, in right-to-left layouts too.
 */
const styles = StyleSheet.create({
  tab: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1, minWidth: 0 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25 },
  count: {
    minWidth: 30,
    paddingHorizontal: 9,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.brown[800],
    backgroundColor: GOLD,
    fontSize: 13,
    lineHeight: 24,
    fontWeight: '900',
    textAlign: 'center',
  },
  card: {
    gap: 11,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.22)',
    backgroundColor: 'rgba(255, 255, 255, 0.055)',
  },
  names: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { flexShrink: 1, color: hues.white, fontSize: 15.5, lineHeight: 22, fontWeight: '800' },
  id: {
    paddingHorizontal: 7,
    borderRadius: 7,
    overflow: 'hidden',
    color: hues.slate[300],
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
    fontSize: 10.5,
    lineHeight: 17,
    fontWeight: '700',
  },
  detail: { color: '#a797cf', fontSize: 12, lineHeight: 17 },
  levels: { flexDirection: 'row', gap: 4, marginTop: 4 },
  meta: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 9,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 255, 255, 0.09)',
  },
  country: { color: hues.white, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  elsewhere: { flexDirection: 'row', alignItems: 'center', gap: 4, marginStart: 'auto' },
  elsewhereText: { color: '#ffb4b4', fontSize: 12, lineHeight: 17, fontWeight: '700' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 107, 107, 0.13)',
  },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: 18,
    borderRadius: 20,
    borderWidth: 1.2,
    borderColor: 'rgba(255, 107, 107, 0.6)',
  },
  gold: { borderColor: GOLD, backgroundColor: '#ffc933' },
  grey: { borderColor: hues.slate[600], backgroundColor: hues.slate[700] },
  actionText: { fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  empty: { alignItems: 'center', gap: 12, paddingVertical: 36 },
  emptyDisc: { padding: 18, borderRadius: 40, backgroundColor: 'rgba(255, 215, 0, 0.1)' },
  emptyText: { color: hues.lilac[500], fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
