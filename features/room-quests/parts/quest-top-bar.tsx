import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface QuestTopBarProps {
  onBack: () => void;
  rulesLabel: string;
  onOpenRules: () => void;
  /** The progress pill in the middle. */
  children: ReactNode;
}

export const QuestTopBar = ({ onBack, rulesLabel, onOpenRules, children }: QuestTopBarProps) => (
  <View style={styles.bar}>
    <Pressable accessibilityLabel="Back" hitSlop={12} onPress={onBack} style={styles.back}>
      <Icon name="chevron-back" size={22} />
    </Pressable>
    <View style={styles.middle}>{children}</View>
    <InfoIconButton accessibilityLabel={rulesLabel} onPress={onOpenRules} />
  </View>
);

const TONES = {
  plain: { borderColor: 'rgba(251, 191, 36, 0.75)' },
  faded: { borderColor: 'rgba(251, 191, 36, 0.35)' },
  ready: { borderColor: hues.green[400], boxShadow: '0px 0px 14px rgba(74, 222, 128, 0.55)' },
} as const;

interface QuestPillProps {
  mark: string;
  text: string;
  tone?: keyof typeof TONES;
  disabled?: boolean;
  /** Without it, the pill is only text. */
  onPress?: () => void;
}

/** Padding, border, icon and gap, in points. */
const AROUND_TEXT = 42;
/** Average width of a letter, as a share of the font size. */
const LETTER_WIDTH = 0.53;

/** Shrinks the text to fit, because the numbers at its end must not be cut off. */
const fittingSize = (text: string, width: number, fontScale: number) =>
  Math.min(12, Math.max(9, width / (text.length * LETTER_WIDTH)) / fontScale);

/** Shows the user's progress in one line. */
export function QuestPill({ mark, text, tone = 'plain', disabled, onPress }: QuestPillProps) {
  const { width, fontScale } = useWindowDimensions();
  // The rest is for the buttons beside it.
  const maxWidth = width - 110;
  const fontSize = fittingSize(text, maxWidth - AROUND_TEXT, fontScale);
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : 'text'}
      accessibilityLabel={text}
      disabled={disabled || !onPress}
      hitSlop={6}
      onPress={onPress}
      style={[styles.pill, TONES[tone], { maxWidth }]}
    >
      <Text style={styles.mark}>{mark}</Text>
      <Text numberOfLines={1} style={[styles.text, { fontSize }]}>
        {text}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12, paddingVertical: 8 },
  back: { width: 32, height: 36, alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, alignItems: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 34,
    paddingHorizontal: 10,
    borderRadius: 17,
    borderWidth: 1.5,
    backgroundColor: 'rgba(20, 8, 44, 0.72)',
  },
  mark: { fontSize: 14, lineHeight: 20 },
  text: { flexShrink: 1, lineHeight: 17, fontWeight: '700', letterSpacing: -0.2, color: hues.amber[200] },
});
