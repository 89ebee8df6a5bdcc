import { StyleSheet, View } from 'react-native';
import { Text } from '../../text';
import { colors, hues, ZefaTokens } from '../../theme';

export interface HelpStat {
  label: string;
  value: string;
  color?: string;
  borderColor?: string;
}

/** Four tiles share the width of a phone, so longer values get a smaller font. */
function sizeFor({ length }: string) {
  const fontSize = length <= 6 ? 18 : length <= 9 ? 14 : length <= 16 ? 11.5 : 10.5;
  return { fontSize, lineHeight: Math.ceil(fontSize * 1.2) };
}

export const StatsRow = ({ stats }: { stats: readonly HelpStat[] }) => (
  <View style={styles.row}>
    {stats.map(({ label, value, color = hues.amber[400], borderColor = color }) => (
      <View key={label} style={[styles.tile, { borderColor }]}>
        <View style={styles.valuePlace}>
          <Text numberOfLines={3} style={[styles.value, { color }, sizeFor(value)]}>
            {value}
          </Text>
        </View>
        <Text numberOfLines={2} style={styles.label}>
          {label}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 3,
    paddingVertical: 9,
    borderRadius: 14,
    borderWidth: 1,
    backgroundColor: colors.surface.sunken,
  },
  valuePlace: { minHeight: 30, justifyContent: 'center' },
  value: { fontWeight: '800', textAlign: 'center' },
  label: {
    fontSize: 10.5,
    lineHeight: 13,
    fontWeight: '600',
    textAlign: 'center',
    color: ZefaTokens.colors.textSecondary,
  },
});
