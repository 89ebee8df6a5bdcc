// Bans that officials ask for. Accepting one carries it out.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatDay, formatMoment } from '@/lib/formatters';
import { textOf } from '@/lib/json';
import { shortId } from '@/lib/short-id';
import type { ConsolePerson, OfficialBanRequest } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { flagOf } from '../country';
import { Choice } from '../fields';
import { Pill } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { listOfficialBanRequests, reviewOfficialBanRequest } from './api';
import { PagedRows } from './paged-rows';

const FOR_GOOD_DAYS = 999;
const FILTERS = [
  ['pending', 'Pending'],
  ['approved', 'Approved'],
  ['rejected', 'Rejected'],
  [undefined, 'All'],
] as const;
const COLORS: Record<string, string> = { pending: '#ffb020', approved: '#3ddc84' };

/** "3 days", "1 hour", "90 mins"; nothing for a ban without an end. */
function lengthOf({ durationDays, durationMinutes }: OfficialBanRequest): string | null {
  if (durationDays >= FOR_GOOD_DAYS) return null;
  const minutes = durationMinutes ?? Math.round(durationDays * 1_440);
  const [size, unit] = [[1_440, 'day'] as const, [60, 'hour'] as const].find(
    ([size]) => minutes % size === 0,
  ) ?? [1, 'min'];
  return `${minutes / size} ${unit}${minutes === size ? '' : 's'}`;
}

const nameIn = (person?: ConsolePerson) => person?.displayName || person?.username;

export function OfficialRequestsSection() {
  const [status, setStatus] = useState<string | undefined>('pending');
  const list = useQuery({
    queryKey: ['admin-official-requests', status],
    queryFn: () => listOfficialBanRequests(status),
  });
  const requests = list.data ?? [];
  const review = useAction(reviewOfficialBanRequest, {
    changes: [['admin-official-requests']],
    failure: ['Error', 'Failed to process request'],
    onDone: (_, _id, action) =>
      action === 'approve'
        ? AppAlert.alert(
            'Ban Approved & Applied',
            'Target user has been banned and disconnected from active sessions.',
          )
        : AppAlert.alert('Request Rejected', 'The ban request was rejected with no action taken.'),
  });
  const accept = (request: OfficialBanRequest) =>
    askFirst(
      'Confirm Ban',
      `Are you sure you want to approve this request and ban ${nameIn(request.targetUser) || 'this user'} for ${lengthOf(request) ?? 'good'}?`,
      'Accept & Ban',
      () => review.run(request._id, 'approve'),
    );
  const reject = ({ _id }: OfficialBanRequest) =>
    askFirst(
      'Reject Request',
      'Are you sure you want to reject this ban request?',
      'Reject',
      () => review.run(_id, 'reject'),
      'default',
    );

  return (
    <Section
      icon="ban"
      color="#ff7b7b"
      title="Official Ban Requests"
      load={list}
      tools={
        <>
          <Text style={styles.fact}>
            Review ban requests submitted by officials (helpers, organizers, supervisors, managers). Approving
            instantly applies the ban.
          </Text>
          <View accessibilityRole="radiogroup" style={styles.choices}>
            {FILTERS.map(([key, label]) => (
              <Choice key={label} text={label} isChosen={key === status} onPress={() => setStatus(key)} />
            ))}
          </View>
        </>
      }
    >
      {requests.length === 0 && (
        <View style={styles.none}>
          <Icon name="shield-checkmark" size={36} color="#5d5380" />
          <Text style={styles.noneText}>No ban requests found</Text>
        </View>
      )}
      <PagedRows rows={requests}>
        {(request) => (
          <RequestCard
            key={request._id}
            request={request}
            isBusy={review.busy}
            onAccept={() => accept(request)}
            onReject={() => reject(request)}
          />
        )}
      </PagedRows>
    </Section>
  );
}

interface RequestCardProps {
  request: OfficialBanRequest;
  isBusy: boolean;
  onAccept: () => void;
  onReject: () => void;
}

function RequestCard({ request, isBusy, onAccept, onReject }: RequestCardProps) {
  const { status, createdAt, requester, requesterId, targetUser, targetUserId, reason } = request;
  const { reviewedAt, reviewNote } = request;
  const color = COLORS[status] ?? '#ff6b6b';
  const isPending = status === 'pending';
  const { country } = targetUser ?? {};
  const verdict = status === 'approved' ? '✓ Approved & Banned' : '✕ Rejected';
  return (
    <View style={[styles.card, !isPending && { borderColor: `${color}66` }]}>
      <View style={styles.top}>
        <Text style={[styles.status, { color, backgroundColor: `${color}24` }]}>
          {textOf(status).toUpperCase()}
        </Text>
        <Text style={styles.fact}>
          {formatMoment(createdAt, {
            month: 'short',
            day: 'numeric',
            hour: '2-digit',
            minute: '2-digit',
          })}
        </Text>
      </View>
      <View style={styles.people}>
        <Side
          heading="Requested By"
          person={requester}
          id={requesterId}
          name={nameIn(requester) || 'Official'}
          fact={requester?.officialTier && `⭐ ${requester.officialTier.toUpperCase()}`}
        />
        <Icon name="arrow-forward" size={16} color="#7c7399" style={styles.arrow} />
        <Side
          heading="Target User"
          person={targetUser}
          id={targetUserId}
          label={nameIn(targetUser) || 'User'}
          name={nameIn(targetUser) || 'Target User'}
          fact={country && `${flagOf(country)} ${country}`.trim()}
        />
      </View>
      <View style={styles.reason}>
        <Text style={styles.heading}>Reason:</Text>
        <Text selectable style={styles.reasonText}>
          {reason}
        </Text>
        <Text style={styles.fact}>{`Requested Duration: ${lengthOf(request) ?? 'Permanent'}`}</Text>
      </View>
      {isPending && (
        <View style={styles.buttons}>
          <Pill label="Accept & Ban" tone="danger" busy={isBusy} onPress={onAccept} style={styles.button} />
          <Pill label="Reject" busy={isBusy} onPress={onReject} style={styles.button} />
        </View>
      )}
      {!isPending && !!reviewedAt && (
        <Text style={[styles.fact, { color }]}>
          {`${verdict} on ${formatDay(reviewedAt)}${reviewNote ? ` · Note: ${reviewNote}` : ''}`}
        </Text>
      )}
    </View>
  );
}

interface SideProps {
  heading: string;
  person?: ConsolePerson;
  id: string;
  name: string;
  /** Of the picture, where it is not the name. */
  label?: string;
  fact?: string | null;
}

const Side = ({ heading, person, id, name, label = name, fact }: SideProps) => (
  <View style={styles.side}>
    <Text style={styles.heading}>{heading}</Text>
    <View style={styles.person}>
      <Avatar
        uri={person?.avatarUrl}
        frame={person?.avatarFrame}
        userId={person?.userId}
        label={label}
        size={36}
        animated={false}
      />
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={1} style={styles.fact}>
          {`ID: ${person?.displayId || shortId(id)}`}
        </Text>
        {!!fact && (
          <Text numberOfLines={1} style={styles.fact}>
            {fact}
          </Text>
        )}
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  none: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  noneText: { color: '#9a90b5', fontSize: 13, lineHeight: 18 },
  card: {
    gap: 9,
    padding: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  status: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 19,
    fontWeight: '900',
  },
  people: { flexDirection: 'row', gap: 6 },
  arrow: { alignSelf: 'center' },
  side: { flex: 1, gap: 5 },
  heading: { color: '#8f82ad', fontSize: 11, lineHeight: 15, fontWeight: '700' },
  // Frames reach beyond their pictures.
  person: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingStart: 5 },
  words: { flex: 1 },
  name: { color: '#ffffff', fontSize: 13, lineHeight: 18, fontWeight: '800' },
  fact: { color: '#aaa0c4', fontSize: 11.5, lineHeight: 16 },
  reason: { gap: 1, padding: 9, borderRadius: 10, backgroundColor: 'rgba(8, 4, 20, 0.4)' },
  reasonText: { color: '#ffffff', fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
