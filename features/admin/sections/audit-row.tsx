import { StyleSheet, View } from 'react-native';
import { textOf } from '@/lib/api/json';
import { formatDay, formatTime } from '@/lib/formatters';
import type { AuditEntry, ConsolePerson } from '@/shared/wire/admin-content';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { WhoToWhom } from './who-to-whom';

/** Colours for actions whose names contain the word. The first match counts. */
const COLORS = [
  ['ban', '#ff7b7b'],
  ['kick', '#ff9f5a'],
  ['mute', '#ffc46b'],
  ['gift', '#d3a6ff'],
] as const;
const OTHER_COLOR = '#7fb2ff';

const colorOf = (action: string) =>
  COLORS.find(([part]) => action.toLowerCase().includes(part))?.[1] ?? OTHER_COLOR;

const timeOf = (createdAt: string) =>
  `${formatTime(createdAt)} ${formatDay(createdAt, { month: 'short', day: 'numeric' })}`;

/** Empty for what the server has done by itself: that has no actor. */
const idOf = (userId: string, person?: ConsolePerson) => person?.customId || textOf(userId).slice(0, 8);

/** One entry of the audit log. */
export function AuditRow({ entry }: { entry: AuditEntry }) {
  const { action, createdAt, actor, actorId, actorRole, target, targetId, details } = entry;
  const color = colorOf(action);
  return (
    <View style={styles.row}>
      <View style={styles.top}>
        <Text style={[styles.action, { color, backgroundColor: `${color}24` }]}>{action}</Text>
        <Text style={styles.fact}>{timeOf(createdAt)}</Text>
      </View>
      <WhoToWhom
        who={{
          heading: 'Actor',
          id: idOf(actorId, actor),
          person: actor,
          otherwise: actorRole ? `Staff (${actorRole})` : 'Official',
        }}
        whom={
          targetId
            ? { heading: 'Target', id: idOf(targetId, target), person: target, otherwise: 'Target User' }
            : null
        }
      />
      {details && (
        <Text selectable style={styles.details}>
          {typeof details === 'object' ? JSON.stringify(details) : details}
        </Text>
      )}
    </View>
  );
}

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
  fact: { color: hues.lilac[700], fontSize: 11, lineHeight: 15, fontVariant: ['tabular-nums'] },
  details: { color: hues.lilac[800], fontSize: 11, lineHeight: 15 },
});
