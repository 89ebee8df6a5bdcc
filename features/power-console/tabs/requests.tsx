// What waits for a decision: the caller's own ban requests, and agencies that somebody wants to found.

import { Pressable, StyleSheet, View } from 'react-native';
import { formatDay, formatMoment } from '@/lib/formatters';
import { textOf } from '@/lib/json';
import type { AgencyApplication, BanEscalation } from '@/shared/wire/power-console';
import { Text } from '@/ui/text';
import { Banner, ConsoleList } from '../parts/console-list';
import { Portrait } from '../parts/person';
import { FOR_GOOD } from '../region';
import type { TabListProps } from './citizens';

const COLORS: Record<string, string> = { approved: '#34d399', rejected: '#f87171' };

function Status({ status = 'pending' }: { status?: string }) {
  const color = COLORS[status] ?? '#fbbf24';
  return (
    <Text style={[styles.status, { color, backgroundColor: `${color}24` }]}>
      {textOf(status).toUpperCase()}
    </Text>
  );
}

export const EscalationsTab = ({ requests, ...list }: TabListProps & { requests: BanEscalation[] }) => (
  <ConsoleList
    {...list}
    rows={requests}
    keyOf={({ id, _id }, index) => id ?? _id ?? String(index)}
    header={
      <Banner
        icon="information-circle"
        color="#fbbf24"
        text="My Escalated Ban Requests — Sent to Platform Admin / Owner for review (Read-Only)"
      />
    }
    empty={{
      icon: 'mail-open-outline',
      title: 'Zero Ban Requests',
      text: 'When your 5 direct bans are exhausted, ban requests sent to the Owner appear here',
    }}
    draw={({ targetUser, targetUserId, status, reason, durationDays, reviewNotes, createdAt }) => (
      <>
        <View style={styles.row}>
          <Text numberOfLines={1} style={styles.title}>
            {`Target: ${targetUser?.displayName || targetUserId || 'User'}`}
          </Text>
          <Status status={status} />
        </View>
        <View>
          <Text style={styles.text}>{`Reason: ${reason || 'None specified'}`}</Text>
          <Text style={styles.text}>
            {`Requested Duration: ${durationDays === FOR_GOOD ? 'Permanent' : `${durationDays ?? 1} Days`}`}
          </Text>
        </View>
        {!!reviewNotes && (
          <View style={styles.notes}>
            <Text style={styles.notesTitle}>Owner Review Notes:</Text>
            <Text style={styles.text}>{reviewNotes}</Text>
          </View>
        )}
        <Text style={styles.fact}>{`Submitted: ${createdAt ? formatMoment(createdAt) : 'Recent'}`}</Text>
      </>
    )}
  />
);

interface AgenciesTabProps extends TabListProps {
  applications: AgencyApplication[];
  region: string;
  onReview: (application: AgencyApplication, isApproved: boolean) => void;
}

export const AgenciesTab = ({ applications, region, onReview, ...list }: AgenciesTabProps) => (
  <ConsoleList
    {...list}
    rows={applications}
    keyOf={({ id }) => id}
    header={
      <Banner
        icon="business"
        color="#fbbf24"
        text={`Agency creation applications submitted by users in ${region}. Approving promotes the applicant to official Agency Leader.`}
      />
    }
    empty={{
      icon: 'business',
      title: 'No Agency Applications',
      text: 'When users in your country apply to register an agency, their applications appear here',
    }}
    draw={(application) => {
      const { name, avatarUrl, status, displayName, username, contact, description, createdAt } = application;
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
            <Text style={styles.text}>{`Applicant: ${displayName || 'Citizen'} (@${username})`}</Text>
            {!!contact && <Text style={styles.text}>{`📞 Contact: ${contact}`}</Text>}
            {!!description && <Text style={styles.quote}>{`"${description}"`}</Text>}
          </View>
          <View style={styles.row}>
            <Text style={[styles.fact, styles.grow]}>
              {`Submitted: ${createdAt ? formatDay(createdAt) : 'Recent'}`}
            </Text>
            {status === 'pending' ? (
              <>
                <Decision text="Reject" color="#dc2626" onPress={() => onReview(application, false)} />
                <Decision text="Approve" color="#16a34a" onPress={() => onReview(application, true)} />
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

const Decision = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.decision, { backgroundColor: color }, pressed && styles.pressed]}
  >
    <Text style={styles.decisionText}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  grow: { flex: 1 },
  title: { flex: 1, color: '#ffffff', fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  status: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 19,
    fontWeight: '900',
  },
  text: { color: '#d9cff2', fontSize: 12.5, lineHeight: 18 },
  quote: { color: '#a99fc4', fontSize: 12.5, lineHeight: 18, fontStyle: 'italic' },
  fact: { color: '#8f82ad', fontSize: 11.5, lineHeight: 16 },
  notes: { padding: 9, borderRadius: 10, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  notesTitle: { color: '#fcd34d', fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  decision: { minHeight: 38, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 11 },
  decisionText: { color: '#ffffff', fontSize: 13, lineHeight: 18, fontWeight: '800' },
  pressed: { opacity: 0.8 },
});
