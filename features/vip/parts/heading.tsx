/*
 * Draws a section title beside a gold bar, with an optional second line.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

/**
 * An empty `line` is left out like a missing one. The `!!` turns it into false, so that no bare
 * string ends up directly inside a `View`.
 */
export const Heading = ({ title, line }: { title: string; line?: string }) => (
  <View style={styles.box}>
    <View style={styles.mark} />
    <View style={styles.texts}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {!!line && <Text style={styles.line}>{line}</Text>}
    </View>
  </View>
);

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 10, marginBottom: 12 },
  mark: {
    width: 4,
    borderRadius: 2,
    backgroundColor: colors.accent.gold,
    boxShadow: '0px 0px 8px rgba(255, 200, 77, 0.7)',
  },
  texts: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25, color: hues.white },
  line: { fontSize: 12, lineHeight: 17, color: '#bfaed8' },
});
