import { StyleSheet, View } from 'react-native';
import type { BubbleStyle } from '@/ui/identity/bubble-styles';
import { BubbleSkin } from '@/ui/identity/chat-bubble';

const WIDTH = 92;
const HEIGHT = 46;

/** Chat bubbles have no picture, so this draws the skin in small, with a line for the text. */
export const BubbleThumb = ({ skin, side }: { skin: BubbleStyle; side: number }) => (
  <View style={[styles.bubble, { transform: [{ scale: (side * 0.92) / WIDTH }] }]}>
    <BubbleSkin def={skin} animated={false} />
    <View style={[styles.words, { backgroundColor: skin.text }]} />
  </View>
);

const styles = StyleSheet.create({
  bubble: { position: 'absolute', width: WIDTH, height: HEIGHT, justifyContent: 'flex-end', padding: 11 },
  words: { width: '62%', height: 6, borderRadius: 3, opacity: 0.85 },
});
