import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/ui/icon';

/** The one line in which a form says what went wrong. */
export function MessageLine({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <View accessibilityRole="alert" accessibilityLiveRegion="polite" style={styles.line}>
      <Icon name="alert-circle" size={18} color="#FF8A8A" />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    gap: 8,
    marginBottom: 12,
    paddingVertical: 9,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 77, 77, 0.35)',
    backgroundColor: 'rgba(255, 77, 77, 0.12)',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, color: '#FFC9C9' },
});
