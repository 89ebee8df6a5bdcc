/*
 * Draws a wrapping row of checkboxes in the shape of chips and keeps no selection itself: the
 * parent passes `chosen` and updates it after `onToggle`.
 */
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface ChipsProps {
  tags: readonly string[];
  chosen: readonly string[];
  /**
   * Is told whether the tag is chosen, so the text can differ between the two states.
   */
  labelOf: (tag: string, isChosen: boolean) => string;
  /**
   * Called for chosen and unchosen tags alike. Adding, removing and any limit on the number are up
   * to the parent.
   */
  onToggle: (tag: string) => void;
}

/** Choices for a room: its tags or its region. */
export const Chips = ({ tags, chosen, labelOf, onToggle }: ChipsProps) => (
  <View style={styles.chips}>
    {tags.map((tag) => {
      const isChosen = chosen.includes(tag);
      return (
        <Pressable
          key={tag}
          accessibilityRole="checkbox"
          aria-checked={isChosen}
          onPress={() => {
            tapLightly();
            onToggle(tag);
          }}
          style={[styles.chip, isChosen && styles.chosen]}
        >
          <Text style={[styles.text, isChosen && styles.chosenText]}>{labelOf(tag, isChosen)}</Text>
        </Pressable>
      );
    })}
  </View>
);

/**
 * The radius of 19 is half the minimum height of 38, which makes the ends round.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 201, 60, 0.16)' },
  text: { fontSize: 13.5, lineHeight: 19, fontWeight: '600', color: hues.lilac[300] },
  chosenText: { color: colors.accent.gold },
});
