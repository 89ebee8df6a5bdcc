import { StyleSheet, View } from 'react-native';
import type { AuditEntry, ConsolePerson } from '@/shared/wire/admin-content';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';

/** By what an action's name contains; the first that fits. */
const COLORS = [
  ['ban', '#ff7b7b'],
  ['kick', '#ff9f5a'],
  ['mute', '#ffc46b'],
  ['gift', '#d3a6ff'],
  ['', '#7fb2ff'],
] as const;

const colorOf = (action: string) =>
  COLORS.find(([part]) => action.toLowerCase().includes(part))?.[1] ?? '#7fb2ff';

function timeOf(createdAt: string): string {
  const date = new Date(createdAt);
  const time = date.toLocaleTimeString(undefined, { hour: '2-digit', minute: '2-digit' });
  return `${time} ${date.toLocaleDateString(undefined, { month: 'short', day: 'numeric' })}`;
}

/** One thing that somebody of the staff has done. */
export function AuditRow({ entry }: { entry: AuditEntry }) {
  const { action, createdAt, actor, actorId, actorRole, target, targetId, details } = entry;
  const color = colorOf(action);
  const actorName = actor?.displayName || actor?.username;
  const targetName = target?.displayName || target?.username;
  return (
    <View style={styles.row}>
      <View style={styles.top}>
        <Text style={[styles.action, { color, backgroundColor: `${color}24` }]}>{action}</Text>
        <Text style={styles.fact}>{timeOf(createdAt)}</Text>
      </View>
      <View style={styles.people}>
        <Side
          person={actor}
          id={actorId}
          label={actorName || actorRole || 'Admin'}
          name={actorName || (actorRole ? `Staff (${actorRole})` : 'Official')}
        />
        {targetId && (
          <Side
            person={target}
            id={targetId}
            label={targetName || targetId}
            name={targetName || 'Target User'}
          />
        )}
      </View>
      {details && (
        <Text numberOfLines={2} style={styles.details}>
          {typeof details === 'object' ? JSON.stringify(details) : details}
        </Text>
      )}
    </View>
  );
}

interface SideProps {
  person?: ConsolePerson;
  id: string;
  /** Of the picture. */
  label: string;
  name: string;
}

const Side = ({ person, id, label, name }: SideProps) => (
  <View style={styles.side}>
    <Avatar
      uri={person?.avatarUrl}
      frame={person?.avatarFrame}
      userId={person?.userId}
      label={label}
      size={26}
      animated={false}
    />
    <View style={styles.words}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text numberOfLines={1} style={styles.fact}>
        {`ID: ${person?.customId || id.slice(0, 8)}`}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { gap: 7, padding: 10, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  action: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '800',
  },
  people: { flexDirection: 'row', gap: 10 },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 11, paddingStart: 4 },
  words: { flex: 1 },
  name: { color: '#ffffff', fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
  fact: { color: '#aaa0c4', fontSize: 11, lineHeight: 15, fontVariant: ['tabular-nums'] },
  details: { color: '#9a90b5', fontSize: 11, lineHeight: 15 },
});
