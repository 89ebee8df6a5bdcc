import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';

interface Props {
  text: string | null;
  /** Red for errors, blue for information. */
  kind?: 'error' | 'notice';
}

/** An error or notice in a form. */
export function MessageLine({ text, kind = 'error' }: Props) {
  if (!text) return null;
  const { icon, iconColor, box, words } = looks[kind];
  return (
    <View accessibilityRole="alert" accessibilityLiveRegion="polite" style={[styles.line, box]}>
      <Icon name={icon} size={18} color={iconColor} />
      <Text style={[styles.text, words]}>{text}</Text>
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
  },
  // Without `minWidth: 0`, a long word such as a path would extend beyond the box.
  text: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 18 },
});

const looks = {
  error: {
    icon: 'alert-circle',
    iconColor: '#FF8A8A',
    box: { borderColor: 'rgba(255, 77, 77, 0.35)', backgroundColor: 'rgba(255, 77, 77, 0.12)' },
    words: { color: '#FFC9C9' },
  },
  notice: {
    icon: 'information-circle',
    iconColor: '#8FB8FF',
    box: { borderColor: 'rgba(96, 150, 255, 0.4)', backgroundColor: 'rgba(76, 130, 255, 0.14)' },
    words: { color: '#D3E2FF' },
  },
} as const;
