/*
 * Draws the given text as a red banner of at most two lines, or nothing while the text is null,
 * undefined or empty.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text';

/** What went wrong at the table, over the game and without taking its touches. */
export const GameNotice = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <Text accessibilityLiveRegion="assertive" numberOfLines={2} style={styles.notice}>
      {text}
    </Text>
  ) : null;

/**
 * Touches pass through to the game because of pointerEvents, and the high zIndex keeps the banner
 * above its siblings.
 */
const styles = StyleSheet.create({
  notice: {
    position: 'absolute',
    top: 52,
    left: 16,
    right: 16,
    zIndex: 950,
    pointerEvents: 'none',
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#8E1230',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: '#FFFFFF',
    textAlign: 'center',
  },
});
