import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text';

const FLASH = '⚡';

/** Outlines the yellow flash emoji, which is hard to see on a golden button. */
export const WithFlash = ({ text }: { text: string }) => {
  const [words, rest] = text.split(FLASH);
  return rest === undefined ? (
    text
  ) : (
    <>
      {words}
      <Text style={styles.flash}>{FLASH}</Text>
      {rest}
    </>
  );
};

const styles = StyleSheet.create({
  flash: {
    textShadowColor: '#5a2000',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 3,
  },
});
