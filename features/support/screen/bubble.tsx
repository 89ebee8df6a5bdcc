import { StyleSheet, View } from 'react-native';
import type { SupportMessage } from '@/shared/wire/support';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

export const Bubble = ({ role, content }: SupportMessage) => {
  const isOwn = role === 'user';
  return (
    <View style={[styles.bubble, isOwn ? styles.own : styles.assistant]}>
      <Text style={[styles.text, isOwn && styles.ownText]}>{content}</Text>
    </View>
  );
};

const styles = StyleSheet.create({
  bubble: { maxWidth: '85%', paddingVertical: 10, paddingHorizontal: 14, borderRadius: 18 },
  own: { alignSelf: 'flex-end', borderBottomEndRadius: 5, backgroundColor: colors.accent.gold },
  assistant: {
    alignSelf: 'flex-start',
    borderBottomStartRadius: 5,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.24)',
    backgroundColor: 'rgba(74, 36, 138, 0.6)',
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.text.primary },
  ownText: { color: '#1d0b36' },
});
