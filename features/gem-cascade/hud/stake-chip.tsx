/*
 * Draws one round stake button, which reports its own value when it is pressed. The parent owns
 * the choice and passes in the state of the chip, so nothing is stored here. Because of `memo`, a
 * chip renders again just when a prop changes, which needs an `onPress` that is stable between
 * renders.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { ChipArt, type ChipColors } from '@/features/minigames/round-decor';
import { formatShort } from '@/lib/format-compact';
import { Pressable } from '@/ui/pressable';
import { hues } from '@/ui/theme';

/**
 * Keyed by stake. A value without an entry gets the colours of 100, so that entry must stay.
 */
const COLORS: Record<number, ChipColors> = {
  100: [hues.sky[400], '#0369a1'],
  500: [hues.green[400], '#14532d'],
  1000: [hues.purple[400], '#581c87'],
  5000: [hues.orange[400], '#7c2d12'],
  10000: [hues.red[400], '#7f1d1d'],
  50000: [hues.yellow[300], '#713f12'],
};

interface StakeChipProps {
  value: number;
  diameter: number;
  isChosen: boolean;
  /**
   * Only dims the chip. Presses are blocked by `disabled` alone.
   */
  isAffordable: boolean;
  disabled: boolean;
  onPress: (value: number) => void;
}

export const StakeChip = memo(
  ({ value, diameter, isChosen, isAffordable, disabled, onPress }: StakeChipProps) => {
    // Half the diameter as radius makes a circle, so the highlight of a chosen chip is round too.
    const round = { width: diameter, height: diameter, borderRadius: diameter / 2 };
    return (
      <Pressable
        isPlain
        accessibilityLabel={`${value} Gold`}
        accessibilityState={{ selected: isChosen, disabled }}
        disabled={disabled}
        onPress={() => onPress(value)}
        style={[round, isChosen && styles.chosen, !isAffordable && { opacity: 0.35 }]}
      >
        <ChipArt size={diameter} colors={COLORS[value] ?? COLORS[100]!} label={formatShort(value)} />
      </Pressable>
    );
  },
);

const styles = StyleSheet.create({
  chosen: {
    transform: [{ scale: 1.14 }],
    boxShadow: '0px 0px 0px 2px #ffffff, 0px 0px 18px 3px rgba(250, 204, 21, 0.95)',
  },
});
