// Agencies: applications, the targets of their hosts, and a list of all.

import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatDay, formatNumber } from '@/lib/formatters';
import type { AdminAgency, AgencyFoundingRequest } from '@/shared/wire/admin-content';
import { Avatar } from '@/ui/identity/avatar';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { ADMIN_KEYS } from '../keys';
import { Pill, Row } from '../rows';
import { Section, sayingWhy } from '../section';
import { askFirst, useAction } from '../use-action';
import {
  disbandAgency,
  listAdminAgencies,
  listAgencyRequests,
  listAgencyTargetSettlements,
  reviewAgencyRequest,
  runAgencyTargetSettlement,
} from './api';
import { PagedRows } from './paged-rows';
import { PersonLink } from './person-link';
import { outcomeOf } from './settlement';

const MAX_ROWS = 50;

const founderOf = ({ displayName, username, userId }: AgencyFoundingRequest) =>
  displayName || username || userId;

export function AgencyRequestsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({
    queryKey: ADMIN_KEYS.agencyRequests,
    queryFn: () => listAgencyRequests('pending'),
  });
  const requests = list.data ?? [];
  const review = useAction(reviewAgencyRequest, {
    changes: [ADMIN_KEYS.agencyRequests, ADMIN_KEYS.agencies],
    failure: ['Review failed', 'Could not review this request.'],
  });
  const approve = (request: AgencyFoundingRequest) =>
    askFirst(
      'Approve Agency Creation',
      `Approve agency "${request.name}" for ${founderOf(request)}? They will be appointed as an official Agency Leader.`,
      t('approve'),
      () => review.run(request.id, true),
      'default',
    );
  const deny = (request: AgencyFoundingRequest) =>
    askFirst(
      'Deny Agency Request',
      `Deny the request of ${founderOf(request)} for "${request.name}"?`,
      t('deny'),
      () => review.run(request.id, false),
    );
  return (
    <Section
      icon="mail-open"
      color={colors.accent.gold}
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
            `By ${founderOf(request)}`,
            request.description,
            request.contact && `Contact: ${request.contact}`,
            formatDay(request.createdAt),
          ]}
          actions={
            <>
              <Pill label={t('approve')} tone="good" busy={review.busy} onPress={() => approve(request)} />
              <Pill label={t('deny')} tone="danger" busy={review.busy} onPress={() => deny(request)} />
            </>
          }
        />
      ))}
    </Section>
  );
}

export function AgencyTargetsSection() {
  const list = useQuery({
    queryKey: ADMIN_KEYS.agencyTargets,
    queryFn: () => listAgencyTargetSettlements(),
  });
  const { monthKey, rows = [] } = list.data ?? {};
  const settle = useAction(runAgencyTargetSettlement, {
    changes: [ADMIN_KEYS.agencyTargets, ADMIN_KEYS.agencies],
    failure: ['Settlement failed', 'Please try again.'],
    onDone: ({ settled, paid }) =>
      AppAlert.alert(
        'Settlement',
        settled === undefined ? undefined : `Settled ${settled} host-months, ${paid} paid.`,
      ),
  });
  return (
    <Section
      icon="trending-up"
      color="#5eead4"
      title={`Agency targets ${monthKey ? `· ${monthKey}` : ''}`}
      tools={
        <Text style={styles.note}>
          Super Coin gifts received by agency hosts this month. Month-end bonuses are paid automatically after
          the month ends; the button re-runs any month still open (safe to repeat).
        </Text>
      }
    >
      <Loaded of={list} {...sayingWhy(list)}>
        {rows.slice(0, MAX_ROWS).map((row) => (
          <PersonLink
            key={row.id}
            userId={row.hostId}
            person={row.host}
            fact={`${formatNumber(row.giftValueSc)} SC · base ${formatNumber(row.baseSdPaid)} SD${outcomeOf(row)}`}
          />
        ))}
        {rows.length === 0 && <Text style={styles.empty}>No agency gifts this month yet</Text>}
      </Loaded>
      <Pill label="Settle completed months now" tone="good" busy={settle.busy} onPress={settle.run} />
    </Section>
  );
}

export function AgenciesSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ADMIN_KEYS.agencies, queryFn: listAdminAgencies });
  const agencies = list.data ?? [];
  const disband = useAction(disbandAgency, {
    changes: [ADMIN_KEYS.agencies],
    failure: ['Disband failed', 'Please try again.'],
  });
  const askToDisband = ({ _id, name, memberCount }: AdminAgency) =>
    askFirst(
      `Disband ${name}?`,
      `${formatNumber(memberCount)} members lose their agency. This can't be undone.`,
      'Disband Forever',
      () => disband.run(_id),
    );
  return (
    <Section
      icon="business"
      color="#7fb2ff"
      title={t('agencyOversight')}
      load={list}
      empty={agencies.length === 0 && t('noAgenciesRegistered')}
    >
      <PagedRows rows={agencies}>
        {(agency) => (
          <Row
            key={agency._id}
            title={agency.name}
            facts={[`${agency.memberCount} members · ${formatNumber(agency.sdContribution ?? 0)} SD earned`]}
            actions={
              <Pill
                label={t('disband')}
                tone="danger"
                busy={disband.busy}
                onPress={() => askToDisband(agency)}
              />
            }
          />
        )}
      </PagedRows>
    </Section>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the avatar frame, which is larger than the picture.
  picture: { marginHorizontal: 7 },
  note: { color: hues.lilac[800], fontSize: 11.5, lineHeight: 16 },
  empty: { paddingVertical: 14, color: hues.lilac[800], fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
