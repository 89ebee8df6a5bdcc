// Posts about Tavrio on other platforms. Staff check each of them, and enter its number of views.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isWebLink, PlatformLogo } from '@/features/campaigns/shared-post';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { listOf, textOf } from '@/lib/api/json';
import { formatDay, formatNumber } from '@/lib/formatters';
import { openFirstThatWorks } from '@/lib/platform/web-page';
import type { AdminShareSubmission, ShareReview } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Dialog } from '../dialog';
import { Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { Chip, Pill } from '../rows';
import { Section } from '../section';
import { readAmount } from '../typed-number';
import { useAction } from '../use-action';
import { adminListShareSubmissions, adminReviewShareSubmission } from './api';

/**
 * The section requests page 1 only, so this is also the largest number of posts it asks for.
 */
const PAGE_SIZE = 20;
/**
 * The key of the chosen tab is used both as the requested status and as part of the query key.
 */
const FILTERS = [
  { key: '', label: 'All' },
  { key: 'pending', label: 'Pending' },
  { key: 'approved', label: 'Approved' },
  { key: 'rejected', label: 'Rejected' },
] as const;
/**
 * Values need the form #RRGGBB, because the card appends "20" as the opacity for the background:
 * #9CA3AF becomes #9CA3AF20, about 13 % opaque. A status without an entry gets that grey.
 */
const COLORS: Record<string, string> = {
  pending: hues.amber[500],
  approved: hues.emerald[400],
  rejected: hues.red[500],
};

/**
 * "approve" also covers correcting the views of a post that is already approved.
 */
type Mode = 'approve' | 'reject';
/**
 * Buttons offered for each status, with the mode in which they open the dialog. A rejected post
 * can only be approved again, and a status that isn't listed gets no buttons.
 */
const ACTIONS: Record<string, [label: string, mode: Mode][]> = {
  pending: [
    ['Approve', 'approve'],
    ['Reject', 'reject'],
  ],
  approved: [
    ['Update Views', 'approve'],
    ['Reject Post', 'reject'],
  ],
  rejected: [['Re-Approve', 'approve']],
};

/** Anybody can submit these URLs, so only web pages are opened. */
function open(url: string): void {
  const attempt = isWebLink(url) ? openFirstThatWorks([url]) : Promise.reject(new Error(url));
  attempt.catch(() => AppAlert.alert('Error', 'Could not open link'));
}

export function ShareSubmissionsSection() {
  const [status, setStatus] = useState('');
  // Keeps the submission as it was when the button was pressed; a reload of the list doesn't
  // change what the open dialog shows.
  const [review, setReview] = useState<{ submission: AdminShareSubmission; mode: Mode } | null>(null);
  // Starts with the key that ReviewDialog names as changed. React Query matches keys by their
  // beginning, so that one key covers the lists of all tabs.
  const list = useQuery({
    queryKey: [...ADMIN_KEYS.shareSubmissions, status, 1],
    queryFn: () => adminListShareSubmissions({ status, page: 1, pageSize: PAGE_SIZE }),
  });
  const submissions = listOf(list.data?.submissions);
  // The dialog is mounted only while a review is open, so its fields start from the chosen
  // submission each time and no text carries over from the last one.
  return (
    <Section
      icon="share-social"
      color="#d3a6ff"
      title="Share & Win Submissions"
      load={list}
      empty={submissions.length === 0 && 'No submissions found'}
      action={<Pill icon="refresh" label="Refresh" busy={list.isFetching} onPress={list.refetch} />}
      tools={<Tabs look="violet" tabs={FILTERS} activeKey={status} onSelect={setStatus} />}
    >
      {submissions.map((submission) => (
        <SubmissionCard
          key={submission.id}
          submission={submission}
          onReview={(mode) => setReview({ submission, mode })}
        />
      ))}
      {review && <ReviewDialog {...review} onClose={() => setReview(null)} />}
    </Section>
  );
}

interface SubmissionCardProps {
  submission: AdminShareSubmission;
  onReview: (mode: Mode) => void;
}

function SubmissionCard({ submission, onReview }: SubmissionCardProps) {
  // The default lets a submission without a user be shown: its name is then the last six
  // characters of the userId. Otherwise the display name comes first, then the user name.
  const { userId, user = {}, status, platform, url, views, createdAt, rejectReason } = submission;
  const color = COLORS[status] ?? '#9CA3AF';
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {user.displayName || user.username || userId.slice(-6)}
          {user.username ? <Text style={styles.fact}>{`  @${user.username}`}</Text> : null}
        </Text>
        {user.banned && <Chip text="BANNED" tone="danger" />}
        <Text style={[styles.status, { color, backgroundColor: `${color}20` }]}>
          {textOf(status).toUpperCase()}
        </Text>
      </View>
      <Pressable
        accessibilityRole="link"
        accessibilityLabel={url}
        onPress={() => open(url)}
        style={[styles.line, styles.link]}
      >
        <PlatformLogo platform={platform} size={22} />
        <Text style={styles.platform}>{textOf(platform).toUpperCase()}</Text>
        <Text numberOfLines={1} style={styles.url}>
          {url}
        </Text>
        <Icon name="open-outline" size={15} color="#8fbcff" />
      </Pressable>
      <Text style={styles.fact}>{`Views: ${formatNumber(views)} · Submitted: ${formatDay(createdAt)}`}</Text>
      {!!rejectReason && <Text style={styles.reason}>{`Reason: ${rejectReason}`}</Text>}
      <View style={styles.line}>
        {ACTIONS[status]?.map(([label, mode]) => (
          <Pill
            key={label}
            label={label}
            tone={mode === 'approve' ? 'good' : 'danger'}
            onPress={() => onReview(mode)}
            style={styles.button}
          />
        ))}
      </View>
    </View>
  );
}

interface ReviewDialogProps {
  submission: AdminShareSubmission;
  mode: Mode;
  onClose: () => void;
}

/**
 * Handles approval, correction of views and rejection with one form. The mode decides which field
 * is shown and what is sent, while the status only affects the title.
 */
function ReviewDialog({ submission, mode, ...props }: ReviewDialogProps) {
  // Used by the close button and by a finished save. The save may end after staff have closed the
  // dialog, when there is nothing left to close.
  const close = useCloseIfMounted(props.onClose);
  const { id, url, status } = submission;
  const isApproval = mode === 'approve';
  // A post that was rejected before starts with its earlier reason.
  const [reason, setReason] = useState(submission.rejectReason ?? '');
  const [typed, setTyped] = useState(String(submission.views || 0));
  // -1 marks a text that can't be read as a number, and disables "Confirm". Zero stays valid,
  // because ?? replaces only null and undefined.
  const views = readAmount(typed) ?? -1;
  const save = useAction((review: ShareReview) => adminReviewShareSubmission(id, review), {
    changes: [ADMIN_KEYS.shareSubmissions],
    failure: ['Error', 'Failed to update submission'],
    onDone() {
      close();
      AppAlert.alert('Success', 'Submission updated successfully');
    },
  });
  // An approval returns first, so a reason left over from an earlier rejection isn't sent with it.
  // A rejection needs more than spaces as its reason; otherwise the dialog stays open. It sends
  // the views too: their field is hidden then, so a stored 1200 goes back as 1200.
  const confirm = () => {
    const rejectReason = reason.trim();
    if (isApproval) return save.run({ id, status: 'approved', views });
    if (!rejectReason) return AppAlert.alert('Required', 'Please provide a rejection reason');
    return save.run({ id, status: 'rejected', rejectReason, views });
  };
  // Approving an approved post is titled "Update Post Views"; approving a pending or rejected one,
  // "Approve Submission".
  return (
    <Dialog
      title={
        !isApproval ? 'Reject Submission' : status === 'approved' ? 'Update Post Views' : 'Approve Submission'
      }
      icon="share-social"
      color={isApproval ? hues.emerald[400] : '#ff6b6b'}
      action="Confirm"
      busyAction="Saving..."
      busy={save.busy}
      disabled={views < 0}
      onAction={confirm}
      onClose={close}
    >
      <Text numberOfLines={2} style={styles.fact}>
        {url}
      </Text>
      {isApproval ? (
        <Field
          label="Recorded Views"
          value={typed}
          placeholder="e.g. 15000"
          keyboardType="numeric"
          hint={views < 0 ? 'This is no number' : `${formatNumber(views)} views`}
          onChangeText={setTyped}
        />
      ) : (
        <Field
          label="Rejection Reason"
          value={reason}
          placeholder="e.g. Does not mention Tavrio or link is broken"
          multiline
          onChangeText={setReason}
        />
      )}
    </Dialog>
  );
}

/**
 * The weight in fact is set because the user name is nested in the bold name and would inherit
 * 800. The hidden overflow in status lets the rounded corners clip the background of the text on
 * iOS. Buttons share the width of their line equally.
 */
const styles = StyleSheet.create({
  card: { gap: 7, padding: 10, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  status: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 19,
    fontWeight: '900',
  },
  link: { minHeight: 36 },
  platform: { color: hues.lilac[200], fontSize: 11, lineHeight: 16, fontWeight: '800' },
  url: { flex: 1, color: '#8fbcff', fontSize: 12.5, lineHeight: 17 },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16, fontWeight: '400' },
  reason: { color: '#ff9d9d', fontSize: 12, lineHeight: 17 },
  button: { flex: 1 },
});
