// Bans that officials have requested. Approving a request carries it out.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { lengthOf } from '@/features/moderation/durations';
import { AppAlert } from '@/lib/alert';
import { textOf } from '@/lib/api/json';
import { formatDay, formatMoment } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import type { OfficialBanRequest } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { flagOf } from '../country';
import { ADMIN_KEYS } from '../keys';
import { nameOf } from '../person';
import { Pill } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { listOfficialBanRequests, reviewOfficialBanRequest } from './api';
import { PagedRows } from './paged-rows';
import { WhoToWhom } from './who-to-whom';

/**
 * The `key` goes unchanged into the query key and the request, while `label` is only for display.
 * The empty key belongs to "All", so choosing that tab requests the list with an empty status.
 */
const FILTERS = [
  { key: 'pending', label: 'Pending' },
  { key: 'approved', label: 'Approved' },
  { key: 'rejected', label: 'Rejected' },
  { key: '', label: 'All' },
] as const;
/**
 * Text and border colours by request status. The values have to be six-digit hex because the card
 * appends two alpha digits to them: '#ffb020' becomes '#ffb02024' behind the status label. A
 * rejected request has no entry here and gets the card's fallback red.
 */
const COLORS: Record<string, string> = { pending: '#ffb020', approved: colors.status.success };

/** "Ravi and their phone". Banning the phone affects everybody who uses it. */
const whoIsBanned = ({ targetUser, deviceBan }: OfficialBanRequest) =>
  `${nameOf(targetUser) || 'this user'}${deviceBan ? ' and their phone' : ''}`;

/**
 * Holds the chosen filter, the list for it and one shared review action. The cards keep no state
 * of their own: they call back with accept or reject, both of which ask for confirmation before
 * anything is sent.
 */
export function OfficialRequestsSection() {
  // Starts on the requests that still wait for a decision. The value is also the `key` of the
  // paged rows, so changing it remounts them and returns to the first page.
  const [status, setStatus] = useState('pending');
  // The status is part of the query key, so each filter has its own cached list and a change of
  // tab reads or loads the matching one.
  const list = useQuery({
    queryKey: ADMIN_KEYS.officialRequests(status),
    queryFn: () => listOfficialBanRequests(status),
  });
  // Undefined until the first answer arrives, hence the empty list, which lets the code below use
  // `length` and page through rows without a check.
  const requests = list.data ?? [];
  // One action serves the whole list. Its `busy` flag goes to every card, so a running review
  // marks the buttons of all pending cards and not just those of the tapped one. The key under
  // `changes` is built without a status because a decision moves a request from one filter to
  // another.
  const review = useAction(reviewOfficialBanRequest, {
    changes: [ADMIN_KEYS.officialRequests()],
    failure: ['Error', 'Failed to process request'],
    // The arguments after the result are those given to `review.run`, so the third one tells which
    // message fits.
    onDone: (_, _id, action) =>
      action === 'approve'
        ? AppAlert.alert(
            'Ban Approved & Applied',
            'Target user has been banned and disconnected from active sessions.',
          )
        : AppAlert.alert('Request Rejected', 'The ban request was rejected with no action taken.'),
  });
  // The question names the person, adds the phone if the request includes a device ban, and states
  // the length. `lengthOf` may give nothing, and the text then says "permanent". The review is
  // sent from the callback, not when the button is tapped.
  const accept = (request: OfficialBanRequest) =>
    askFirst(
      'Confirm Ban',
      `Are you sure you want to approve this request and ban ${whoIsBanned(request)} for ${lengthOf(request) ?? 'permanent'}?`,
      'Accept & Ban',
      () => review.run(request._id, 'approve'),
    );
  // Uses the same review action with 'reject'. Unlike `accept`, it passes 'default' as a last
  // argument to `askFirst`.
  const reject = (request: OfficialBanRequest) =>
    askFirst(
      'Reject Request',
      `${whoIsBanned(request)}\n\nAre you sure you want to reject this ban request?`,
      'Reject',
      () => review.run(request._id, 'reject'),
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
          <Tabs look="violet" tabs={FILTERS} activeKey={status} onSelect={setStatus} />
        </>
      }
    >
      {requests.length === 0 && (
        <View style={styles.none}>
          <Icon name="shield-checkmark" size={36} color="#5d5380" />
          <Text style={styles.noneText}>No ban requests found</Text>
        </View>
      )}
      <PagedRows key={status} rows={requests}>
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

/**
 * Draws one request from its props. A pending request shows the two buttons; a decided one shows a
 * tinted border and, if it has a review time, a line with the verdict.
 */
function RequestCard({ request, isBusy, onAccept, onReject }: RequestCardProps) {
  const { status, createdAt, requester, requesterId, targetUser, targetUserId, reason } = request;
  const { reviewedAt, reviewNote } = request;
  // Covers 'rejected' and any status that `COLORS` doesn't list.
  const color = COLORS[status] ?? '#ff6b6b';
  const isPending = status === 'pending';
  // The target may be missing from the request. The empty object then leaves `country` undefined
  // and the card shows no country line instead of throwing.
  const { country } = targetUser ?? {};
  // Computed for pending requests too, but only shown once the status is no longer pending.
  // Everything except 'approved' reads as rejected, so a further status would need its own case
  // here.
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
      <WhoToWhom
        who={{
          heading: 'Requested By',
          id: requester?.displayId || shortId(requesterId),
          person: requester,
          otherwise: 'Official',
          fact: requester?.officialTier && `⭐ ${requester.officialTier.toUpperCase()}`,
        }}
        whom={{
          heading: 'Target User',
          id: targetUser?.displayId || shortId(targetUserId),
          person: targetUser,
          otherwise: 'Target User',
          fact: country && `${flagOf(country)} ${country}`.trim(),
        }}
      />
      <View style={styles.reason}>
        <Text style={styles.heading}>Reason:</Text>
        <Text selectable style={styles.reasonText}>
          {reason}
        </Text>
        <Text style={styles.fact}>{`Requested Duration: ${lengthOf(request) ?? 'Permanent'}`}</Text>
        {request.deviceBan && <Text style={styles.device}>Device Ban (Hardware)</Text>}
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

/**
 * `overflow: 'hidden'` on `status` clips the tinted background to the rounded corners. `button`
 * has `flex: 1` so that both buttons share the width of the row equally.
 */
const styles = StyleSheet.create({
  none: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  noneText: { color: hues.lilac[800], fontSize: 13, lineHeight: 18 },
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
  heading: { color: colors.text.faint, fontSize: 11, lineHeight: 15, fontWeight: '700' },
  device: { color: '#ff8f8f', fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  reason: { gap: 1, padding: 9, borderRadius: 10, backgroundColor: 'rgba(8, 4, 20, 0.4)' },
  reasonText: { color: hues.white, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
