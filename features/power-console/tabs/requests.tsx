// Two tabs: the user's own requests for bans, and other users' requests for new agencies.

import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { askFirst } from '@/features/admin/use-action';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { textOf } from '@/lib/api/json';
import { formatDay, formatMoment } from '@/lib/formatters';
import type { RegionalFoundingRequest } from '@/shared/wire/power-console';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { reviewRegionalAgencyRequest } from '../api';
import { Banner, ConsoleList, type TabProps } from '../parts/console-list';
import { Portrait } from '../parts/person';
import { agenciesQuery, CONSOLE_KEY, escalationsQuery } from '../queries';
import { requestedLength } from '../region';

/**
 * The lookup is exact, so only these two lowercase words have a colour of their own.
 */
const COLORS: Record<string, string> = { approved: hues.emerald[400], rejected: hues.red[400] };

/**
 * A badge for the state of a request, used by both tabs. A status that is undefined counts as
 * "pending".
 */
function Status({ status = 'pending' }: { status?: string }) {
  // Any status without an entry, "pending" included, becomes amber. The background is the same
  // colour with "24" appended as the alpha byte: hex 24 is 36 of 255, about 14% opaque. That works
  // only for colours written as # and six digits.
  const color = COLORS[status] ?? hues.amber[400];
  return (
    <Text style={[styles.status, { color, backgroundColor: `${color}24` }]}>
      {textOf(status).toUpperCase()}
    </Text>
  );
}

/**
 * Takes no country, because the query depends on nothing that is chosen in the console. The cards
 * have no buttons; they only report what became of each request. The fallbacks use `||`, so an
 * empty name is skipped just like a missing one: the target shows as the display name, then the
 * id, then "User".
 */
export const EscalationsTab = () => (
  <ConsoleList
    rows={useQuery(escalationsQuery())}
    keyOf={({ id, _id }, index) => id ?? _id ?? String(index)}
    header={
      <Banner
        icon="information-circle"
        color={hues.amber[400]}
        text="My Escalated Ban Requests — Sent to Platform Admin / Owner for review (Read-Only)"
      />
    }
    empty={{
      icon: 'mail-open-outline',
      title: 'Zero Ban Requests',
      text: 'When your 5 direct bans are exhausted, ban requests sent to the Owner appear here',
    }}
    draw={({ targetUser, targetUserId, status, reason, ...request }) => (
      <>
        <View style={styles.row}>
          <Text numberOfLines={1} style={styles.title}>
            {`Target: ${targetUser?.displayName || targetUserId || 'User'}`}
          </Text>
          <Status status={status} />
        </View>
        <View>
          <Text style={styles.text}>{`Reason: ${reason || 'None specified'}`}</Text>
          <Text style={styles.text}>{`Requested Duration: ${requestedLength(request)}`}</Text>
        </View>
        {!!request.reviewNotes && (
          <View style={styles.notes}>
            <Text style={styles.notesTitle}>Owner Review Notes:</Text>
            <Text style={styles.text}>{request.reviewNotes}</Text>
          </View>
        )}
        <Text
          style={styles.fact}
        >{`Submitted: ${request.createdAt ? formatMoment(request.createdAt) : 'Recent'}`}</Text>
      </>
    )}
  />
);

/**
 * Lists the applications and lets the user decide on them. A press on a card goes to approve or
 * reject, which ask for confirmation, and only the confirmed question calls run. Neither of them
 * edits the list: the status on a card is what the query last returned.
 */
export function AgenciesTab({ country, region }: Omit<TabProps, 'open'>) {
  // One deed serves both decisions, and the second argument of run tells them apart. `each` picks
  // the application's id out of the arguments, so isBusy(id) concerns one application and the
  // others stay usable.
  const { isBusy, run } = useDeed(reviewRegionalAgencyRequest, {
    each: (id) => id,
    changes: [CONSOLE_KEY],
    failure: ['Error', 'Failed to review agency request'],
    // After the answer, which isn't needed here, come the arguments that run was given. run(id,
    // false) therefore ends in the text about a rejection.
    onDone: (_, _id, isApproved) =>
      AppAlert.alert('Success', isApproved ? 'Agency approved and created!' : 'Agency request rejected.'),
  });
  // The question names the applicant by display name, then username, then a neutral phrase. run
  // stands inside a callback, so opening the question sends nothing yet.
  const approve = ({ id, name, displayName, username }: RegionalFoundingRequest) =>
    askFirst(
      'Approve Agency Creation',
      `Approve agency "${name}" for ${displayName || username || 'this citizen'}? They will be appointed as an official Agency Leader.`,
      'Approve',
      () => run(id, true),
      'default',
    );
  const reject = ({ id, name }: RegionalFoundingRequest) =>
    askFirst('Reject Agency Request', `Reject agency request for "${name}"?`, 'Reject', () => run(id, false));
  return (
    <ConsoleList
      rows={useQuery(agenciesQuery(country))}
      keyOf={({ id }) => id}
      header={
        <Banner
          icon="business"
          color={hues.amber[400]}
          text={`Agency creation applications submitted by users in ${region}. Approving promotes the applicant to official Agency Leader.`}
        />
      }
      empty={{
        icon: 'business',
        title: 'No Agency Applications',
        text: 'When users in your country apply to register an agency, their applications appear here',
      }}
      draw={(application) => {
        // Contact and description are optional. The `!!` in front of them matters: an empty string
        // would otherwise be left as a direct child of a View, and React Native accepts text only
        // inside a Text.
        const { id, name, avatarUrl, status, displayName, username, contact, description, createdAt } =
          application;
        // The two buttons exist only while the status is exactly "pending"; a decided application
        // shows a line of text in their place. Both get the same isBusy(id), so during a rejection
        // the approval can't be pressed either.
        return (
          <>
            <View style={styles.row}>
              <Portrait uri={avatarUrl} isSquare />
              <Text numberOfLines={1} style={styles.title}>
                {name}
              </Text>
              <Status status={status} />
            </View>
            <View>
              <Text style={styles.text}>
                {`Applicant: ${displayName || 'Citizen'}${username ? ` (@${username})` : ''}`}
              </Text>
              {!!contact && <Text style={styles.text}>{`📞 Contact: ${contact}`}</Text>}
              {!!description && <Text style={styles.quote}>{`"${description}"`}</Text>}
            </View>
            <View style={styles.row}>
              <Text style={[styles.fact, styles.grow]}>
                {`Submitted: ${createdAt ? formatDay(createdAt) : 'Recent'}`}
              </Text>
              {status === 'pending' ? (
                <>
                  <Decision
                    text="Reject"
                    color={hues.red[600]}
                    isBusy={isBusy(id)}
                    onPress={() => reject(application)}
                  />
                  <Decision
                    text="Approve"
                    color={hues.green[600]}
                    isBusy={isBusy(id)}
                    onPress={() => approve(application)}
                  />
                </>
              ) : (
                <Text style={styles.text}>{status === 'approved' ? '✅ Approved' : '❌ Rejected'}</Text>
              )}
            </View>
          </>
        );
      }}
    />
  );
}

interface DecisionProps {
  text: string;
  color: string;
  /**
   * Blocks the press while a decision on this application is under way, so a second tap can't open
   * another question.
   */
  isBusy: boolean;
  onPress: () => void;
}

/**
 * The colour comes after the shared style in the array because later entries win. It stays a prop,
 * as it is the only visual difference between the two buttons.
 */
const Decision = ({ text, color, isBusy, onPress }: DecisionProps) => (
  <Pressable disabled={isBusy} onPress={onPress} style={[styles.decision, { backgroundColor: color }]}>
    <Text style={styles.decisionText}>{text}</Text>
  </Pressable>
);

/**
 * `title` and `grow` take up the free width of their rows. This keeps the badge and the decision
 * buttons at the right edge, and a long agency name is cut instead of pushing the badge out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  grow: { flex: 1 },
  title: { flex: 1, color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  status: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 19,
    fontWeight: '900',
  },
  text: { color: hues.lilac[200], fontSize: 12.5, lineHeight: 18 },
  quote: { color: hues.lilac[700], fontSize: 12.5, lineHeight: 18, fontStyle: 'italic' },
  fact: { color: colors.text.faint, fontSize: 11.5, lineHeight: 16 },
  notes: { padding: 9, borderRadius: 10, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  notesTitle: { color: hues.amber[300], fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  decision: { minHeight: 38, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 11 },
  decisionText: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
});
