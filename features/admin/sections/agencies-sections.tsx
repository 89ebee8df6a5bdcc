// Agencies: who wants to found one, what their hosts reach, and which there are.

import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';
import {
  disbandAgency,
  listAdminAgencies,
  listAgencyRequests,
  listAgencyTargetSettlements,
  reviewAgencyRequest,
  runAgencyTargetSettlement,
} from './api';
import { PagedRows } from './paged-rows';
import { outcomeOf } from './settlement';

const MOST_ROWS = 50;

export function AgencyRequestsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({
    queryKey: ['admin-agency-requests'],
    queryFn: () => listAgencyRequests('pending'),
  });
  const requests = list.data ?? [];
  const review = useAction(reviewAgencyRequest, {
    changes: [['admin-agency-requests'], ['admin-agencies']],
    failure: ['Review failed', 'Could not review this request.'],
  });
  return (
    <Section
      icon="mail-open"
      color="#ffc84d"
      title="Agency applications"
      load={list}
      empty={requests.length === 0 && 'No pending agency applications'}
    >
      {requests.map((request) => (
        <Row
          key={request.id}
          before={
            <View style={styles.picture}>
              <Avatar
                uri={request.avatarUrl}
                frame={request.avatarFrame}
                userId={request.userId}
                label={request.name}
                size={44}
                animated={false}
              />
            </View>
          }
          title={request.name}
          facts={[
            `By ${request.displayName || request.username || request.userId}`,
            request.description,
            request.contact && `Contact: ${request.contact}`,
            new Date(request.createdAt).toLocaleDateString(),
          ]}
          actions={
            <>
              <Pill
                label={t('approve')}
                tone="good"
                busy={review.busy}
                onPress={() => review.run(request.id, true)}
              />
              <Pill
                label={t('deny')}
                tone="danger"
                busy={review.busy}
                onPress={() => review.run(request.id, false)}
              />
            </>
          }
        />
      ))}
    </Section>
  );
}

export function AgencyTargetsSection() {
  const list = useQuery({
    queryKey: ['admin-agency-targets'],
    queryFn: () => listAgencyTargetSettlements(),
  });
  const { monthKey, rows = [] } = list.data ?? {};
  const settle = useAction(runAgencyTargetSettlement, {
    changes: [['admin-agency-targets'], ['admin-agencies']],
    failure: ['Settlement failed', 'Please try again.'],
    onDone: ({ settled, paid }) =>
      AppAlert.alert('Settlement', `Settled ${settled} host-months, ${paid} paid.`),
  });
  return (
    <Section
      icon="trending-up"
      color="#5eead4"
      title={`Agency targets ${monthKey ? `· ${monthKey}` : ''}`}
      load={list}
      tools={
        <Text style={styles.note}>
          Super Coin gifts received by agency hosts this month. Month-end bonuses are paid automatically after
          the month ends; the button re-runs any month still open (safe to repeat).
        </Text>
      }
    >
      {rows.slice(0, MOST_ROWS).map((row) => (
        <View key={row.id} style={styles.host}>
          <Text numberOfLines={1} selectable style={styles.id}>
            {row.hostId}
          </Text>
          <Text style={styles.figures}>
            {`${formatNumber(row.giftValueSc)} SC · base ${formatNumber(row.baseSdPaid)} SD${outcomeOf(row)}`}
          </Text>
        </View>
      ))}
      {rows.length === 0 && <Text style={styles.empty}>No agency gifts this month yet</Text>}
      <Pill label="Settle completed months now" tone="good" busy={settle.busy} onPress={settle.run} />
    </Section>
  );
}

export function AgenciesSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ['admin-agencies'], queryFn: listAdminAgencies });
  const agencies = list.data ?? [];
  const disband = useAction(disbandAgency, { changes: [['admin-agencies']] });
  return (
    <Section
      icon="business"
      color="#7fb2ff"
      title={t('agencyOversight')}
      load={list}
      empty={agencies.length === 0 && t('noAgenciesRegistered')}
    >
      <PagedRows rows={agencies}>
        {({ _id, name, memberCount, sdContribution = 0 }) => (
          <Row
            key={_id}
            title={name}
            facts={[`${memberCount} members · ${formatNumber(sdContribution)} SD earned`]}
            actions={
              <Pill label={t('disband')} tone="danger" busy={disband.busy} onPress={() => disband.run(_id)} />
            }
          />
        )}
      </PagedRows>
    </Section>
  );
}

const styles = StyleSheet.create({
  // Frames reach beyond their pictures.
  picture: { marginHorizontal: 7 },
  note: { color: '#9a90b5', fontSize: 11.5, lineHeight: 16 },
  host: {
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.06)',
  },
  id: { color: '#ffffff', fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
  figures: { color: '#aaa0c4', fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
  empty: { paddingVertical: 14, color: '#9a90b5', fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
