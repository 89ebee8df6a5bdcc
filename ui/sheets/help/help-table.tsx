import { StyleSheet, View } from 'react-native';
import { Text } from '../../text';
import { colors, tint, ZefaTokens } from '../../theme';

export interface HelpTableRow {
  cells: readonly (string | number)[];
  highlight?: boolean;
  /** Shown in a ring before the first cell. */
  glyph?: string;
  glyphTint?: string;
}

export interface HelpTableData {
  headers: readonly string[];
  rows: readonly HelpTableRow[];
  footerNote?: string;
}

export const HelpTable = ({ table: { headers, rows, footerNote } }: { table: HelpTableData }) => (
  <View style={styles.table}>
    <View style={[styles.row, styles.headers]}>
      {headers.map((header, column) => (
        <Text
          key={header}
          numberOfLines={1}
          style={[styles.cell, styles.header, column === 0 ? styles.first : styles.other]}
        >
          {header}
        </Text>
      ))}
    </View>
    {rows.map((row, place) => (
      <Row key={place} row={row} isShaded={place % 2 === 1} />
    ))}
    {footerNote ? <Text style={styles.note}>{footerNote}</Text> : null}
  </View>
);

function Row({ row, isShaded }: { row: HelpTableRow; isShaded: boolean }) {
  const { cells, highlight, glyph, glyphTint = ZefaTokens.colors.gold } = row;
  const [first, ...others] = cells.map(String);
  return (
    <View style={[styles.row, isShaded && styles.shaded, highlight && styles.highlight]}>
      <View style={[styles.first, styles.name]}>
        {glyph ? (
          <View style={[styles.ring, { borderColor: glyphTint }]}>
            <Text style={styles.glyph}>{glyph}</Text>
          </View>
        ) : null}
        <Text numberOfLines={1} style={[styles.cell, styles.nameText]}>
          {first}
        </Text>
      </View>
      {others.map((cell, column) => (
        <Text key={column} numberOfLines={1} style={[styles.cell, styles.other, styles.value]}>
          {cell}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  table: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderSubtle,
    backgroundColor: colors.surface.faint,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12, paddingVertical: 8 },
  headers: { backgroundColor: tint(colors.accent.purple, 0.15) },
  shaded: { backgroundColor: colors.surface.faint },
  highlight: { backgroundColor: tint(colors.accent.purple, 0.3) },
  cell: { fontSize: 13, color: colors.text.bright },
  header: {
    fontSize: 11,
    fontWeight: '700',
    letterSpacing: 0.4,
    textTransform: 'uppercase',
    color: ZefaTokens.colors.textSecondary,
  },
  first: { flex: 2 },
  other: { flex: 1, textAlign: 'center' },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  nameText: { flexShrink: 1 },
  value: { fontWeight: '700', color: ZefaTokens.colors.goldLight },
  ring: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1.5,
    backgroundColor: colors.surface.sunken,
  },
  glyph: { fontSize: 12 },
  note: { padding: 12, paddingTop: 8, fontSize: 11, lineHeight: 16, color: ZefaTokens.colors.textMuted },
});
