import { StyleSheet, View } from 'react-native';
import { groupAmounts } from '@/lib/amounts';
import { Icon } from '../../icon';
import { Text } from '../../text';
import { colors, tint, ZefaTokens } from '../../theme';

export const NotesBox = ({ notes }: { notes: readonly string[] }) => (
  <View style={styles.box}>
    <Text style={styles.heading}>Good to know</Text>
    {notes.map((note) => (
      <View key={note} style={styles.note}>
        <Icon name="shield-checkmark" size={15} color={ZefaTokens.colors.success} style={styles.mark} />
        <Text style={styles.text}>{groupAmounts(note)}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  box: {
    gap: 8,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tint(colors.status.success, 0.25),
    backgroundColor: tint(colors.status.success, 0.08),
  },
  heading: {
    fontSize: 11.5,
    fontWeight: '800',
    letterSpacing: 0.6,
    textTransform: 'uppercase',
    color: colors.status.successText,
  },
  note: { flexDirection: 'row', gap: 8 },
  mark: { marginTop: 2 },
  text: { flex: 1, fontSize: 12, lineHeight: 18, color: ZefaTokens.colors.textSecondary },
});
