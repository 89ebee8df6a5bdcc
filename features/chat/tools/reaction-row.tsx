/*
 * Lays out the allowed emojis in one row, each as a button that passes its own emoji to `onReact`;
 * the row doesn't know the message, so the caller has to connect the two.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { ALLOWED_REACTION_EMOJIS } from './reactions';

/** The emojis for reactions. */
export const ReactionRow = ({ onReact }: { onReact: (emoji: string) => void }) => (
  <View style={styles.row}>
    {ALLOWED_REACTION_EMOJIS.map((emoji) => (
      <Pressable
        key={emoji}
        accessibilityLabel={emoji}
        hitSlop={6}
        pressedScale={1.25}
        onPress={() => onReact(emoji)}
      >
        <Text style={styles.emoji}>{emoji}</Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  emoji: { fontSize: 24, lineHeight: 33 },
});
