/*
 * Lists the applications to join the family and lets the viewer approve or decline them. The query
 * comes from the parent; Loaded hands over its list, which becomes either a notice or one card for
 * each application. A card decides nothing itself: it reports a boolean to the tab, which runs the
 * matching request and shows the outcome. That one boolean travels the whole way, from the button
 * through the request to the message.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { formatDay } from '@/lib/formatters';
import type { IncomingApplication } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { approveClanApplication, rejectClanApplication } from '../api';
import { EmptyNotice } from '../parts/empty-notice';
import { FAMILY_KEYS } from '../refresh';
import { nameOf } from './roles';

/**
 * Names for the boolean that the buttons, the request and the messages share, so that the two
 * calls at the end of the card can be read without looking up what true means.
 */
const APPROVE = true;
const DECLINE = false;

export function ApplicationsTab({ applications }: { applications: UseQueryResult<IncomingApplication[]> }) {
  const { t } = useTranslation('clans');

  // One deed serves the whole list, so its busy flag disables the decision buttons on each card
  // while a single decision is running. The arguments of run choose the request here and are
  // handed on to both callbacks below.
  const { busy, run } = useDeed(
    (id: string, isApproval: boolean) => (isApproval ? approveClanApplication : rejectClanApplication)(id),
    {
      changes: FAMILY_KEYS,
      // The arguments of run follow the error. The id is not needed, but must keep its place so
      // that isApproval is the third. After a failed approval the text is "Could not approve
      // application."
      failure: (error, _, isApproval) =>
        showOutcome(error, t('common:error'), `Could not ${isApproval ? 'approve' : 'decline'} application.`),
      // Here the result of the request comes first, then the same id and decision.
      onDone: (_, _id, isApproval) =>
        isApproval
          ? AppAlert.alert(t('approve'), t('applicationApprovedDesc'))
          : AppAlert.alert(t('reject'), t('applicationDeclinedDesc')),
    },
  );

  // The count and the refresh button belong to the filled list; with no applications only the
  // notice is shown.
  return (
    <Loaded of={applications}>
      {(list) =>
        list.length === 0 ? (
          <EmptyNotice
            icon="mail-open-outline"
            title={t('noPendingApplications')}
            text={t('newApplicationsWillShowHere')}
          />
        ) : (
          <>
            <View style={styles.head}>
              <Text style={styles.title}>{`${t('pendingApplications')} (${list.length})`}</Text>
              <Pressable accessibilityLabel="Refresh" hitSlop={8} onPress={() => void applications.refetch()}>
                <Icon name="refresh" size={20} color={colors.accent.gold} />
              </Pressable>
            </View>
            {list.map((one) => (
              <ApplicationCard
                key={one.id}
                application={one}
                isBusy={busy}
                onDecide={(isApproval) => void run(one.id, isApproval)}
              />
            ))}
          </>
        )
      }
    </Loaded>
  );
}

interface ApplicationCardProps {
  application: IncomingApplication;
  isBusy: boolean;
  onDecide: (isApproval: boolean) => void;
}

/**
 * One applicant with two decisions. The name is empty if the applicant has neither a display name
 * nor a username; the card then shows "Unknown", and the avatar gets "U". A level that is null or
 * undefined counts as 1, while a level of 0 is kept.
 */
function ApplicationCard({ application, isBusy, onDecide }: ApplicationCardProps) {
  const { t } = useTranslation('clans');
  const { userId, createdAt, applicant } = application;
  const name = nameOf(applicant);
  const date = formatDay(createdAt, { month: 'short', day: 'numeric' });
  // Text, colours and reported decision all follow from the same flag, so a button can't say one
  // thing and do another. It is a plain function that returns elements, not a component, so it
  // must stay free of hooks.
  const button = (isApproval: boolean) => {
    const text = t(isApproval ? 'approve' : 'reject');
    return (
      <Pressable
        accessibilityLabel={`${text}: ${name}`}
        disabled={isBusy}
        onPress={() => onDecide(isApproval)}
        style={[styles.button, isApproval ? styles.approve : styles.decline]}
      >
        <Text numberOfLines={1} style={[styles.buttonText, !isApproval && styles.red]}>
          {text}
        </Text>
      </Pressable>
    );
  };
  // Only the upper row opens the profile. The decision buttons lie beside that Pressable, not
  // inside it, so deciding does not navigate, and the profile can still be opened while a decision
  // is running.
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityLabel={name || 'Unknown'}
        onPress={() => router.push({ pathname: '/user/[id]', params: { id: userId } })}
        style={styles.person}
      >
        <Avatar
          uri={applicant.avatarUrl}
          frame={applicant.avatarFrame ?? null}
          label={name || 'U'}
          size={44}
          animated={false}
        />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {name || 'Unknown'}
          </Text>
          <View style={styles.badges}>
            <LevelBadge variant="gifter" level={applicant.blueLevel ?? 1} size="xs" animated={false} />
            <LevelBadge variant="performer" level={applicant.pinkLevel ?? 1} size="xs" animated={false} />
          </View>
        </View>
        <Text style={styles.date}>{date}</Text>
      </Pressable>
      <View style={styles.buttons}>
        {button(DECLINE)}
        {button(APPROVE)}
      </View>
    </View>
  );
}

/**
 * Both buttons have flex 1 and therefore equal widths: a row of 310 with a gap of 10 gives 150 to
 * each, whatever the length of their texts.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 34 },
  title: { color: hues.white, fontSize: 15.5, lineHeight: 22, fontWeight: '800' },
  card: {
    gap: 12,
    padding: 13,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.18)',
    backgroundColor: 'rgba(88, 52, 160, 0.22)',
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: 18, paddingStart: 6 },
  texts: { flex: 1, gap: 4, alignItems: 'flex-start' },
  name: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  badges: { flexDirection: 'row', gap: 5 },
  date: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 10,
  },
  decline: { borderWidth: 1, borderColor: 'rgba(239, 68, 68, 0.6)' },
  approve: gradient(diagonal([hues.emerald[500], hues.emerald[600]])),
  buttonText: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  red: { color: hues.red[400] },
});
