/*
 * Draws a short text with a thin line on either side.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { ZefaTokens } from '@/ui/theme';
import { sized } from './auth-size';

/** Separates the form from the other ways to sign in. */
export const OrDivider = ({ children }: { children: string }) => (
  <View style={styles.divider}>
    <View style={styles.rule} />
    <Text style={styles.text}>{children}</Text>
    <View style={styles.rule} />
  </View>
);

/**
 * Both rules grow equally into the width that the text leaves, so the text stays in the middle
 * whatever its length.
 */
const styles = StyleSheet.create({
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: sized(12, 18), marginBottom: 2 },
  rule: { flex: 1, height: 1, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  text: { fontSize: 12, color: ZefaTokens.colors.textMuted },
});
