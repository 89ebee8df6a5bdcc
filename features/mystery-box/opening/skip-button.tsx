/*
 * Draws a small pill that reports a tap through `onPress` and leaves the skipping itself to its
 * parent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface SkipButtonProps {
  onPress: () => void;
  /**
   * Shown when left out; only an explicit false hides it.
   */
  visible?: boolean;
}

export function SkipButton({ onPress, visible = true }: SkipButtonProps) {
  const { t } = useTranslation('games');
  // Must stay below the hook: React needs the same hooks in each render, even when `visible`
  // changes.
  if (!visible) return null;
  return (
    <Pressable accessibilityLabel="Skip Animation" hitSlop={8} onPress={onPress} style={styles.pill}>
      <Text style={styles.text}>{t('Skip')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.25)',
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
  },
  text: { fontSize: 12, fontWeight: '800', color: hues.white },
});
