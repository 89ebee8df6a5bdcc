/*
 * Renders a vertical column of five buttons, from level 5 down to level 1, for choosing a rocket
 * tier. The parent owns the selection: it passes an index from 0, and a press reports an index
 * from 0 back through `onSelect`. Only the labels, pictures and the comparison with `unlocked` use
 * levels from 1.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface LevelRailProps {
  /** Index of a tier, from 0. */
  selected: number;
  /** How many tiers were launched today. */
  unlocked: number;
  onSelect: (index: number) => void;
}

/** The rocket's five tiers, the highest on top. The screen calls them levels. */
export const LevelRail = memo(function LevelRail({ selected, unlocked, onSelect }: LevelRailProps) {
  // Later styles win, so the selected pill is amber even if its level was launched. With
  // `unlocked` 2, levels 1 and 2 get the launched colour.
  return (
    <View style={styles.rail}>
      {[5, 4, 3, 2, 1].map((level) => {
        // `selected` 2 marks level 3, and pressing level 3 reports 2 again.
        const isSelected = level === selected + 1;
        return (
          <Pressable
            key={level}
            accessibilityLabel={`Lv.${level}`}
            accessibilityState={{ selected: isSelected }}
            onPress={() => onSelect(level - 1)}
            style={[styles.level, isSelected && styles.larger]}
          >
            <View style={[styles.ring, isSelected && styles.selectedRing]}>
              <AssetImage
                uri={`rocket/icons/rocket_level${level}_small`}
                width={22}
                height={22}
                animated={false}
              />
            </View>
            <View
              style={[styles.pill, level <= unlocked && styles.launched, isSelected && styles.selectedPill]}
            >
              <Text style={[styles.text, isSelected && styles.selectedText]}>{`Lv.${level}`}</Text>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
});

/**
 * The ring has a transparent border when it isn't selected, so its content doesn't shift when the
 * border gets a colour. The larger scale is a transform and leaves the layout of the other levels
 * alone.
 */
const styles = StyleSheet.create({
  rail: { width: 56, height: 242, justifyContent: 'space-between' },
  level: { alignItems: 'center' },
  larger: { transform: [{ scale: 1.05 }] },
  ring: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  selectedRing: {
    borderColor: hues.amber[500],
    backgroundColor: 'rgba(245, 158, 11, 0.22)',
    boxShadow: '0px 0px 10px rgba(245, 158, 11, 0.6)',
  },
  pill: {
    minWidth: 38,
    alignItems: 'center',
    marginTop: -3,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: '#3a2562',
  },
  launched: { backgroundColor: hues.purple[600] },
  selectedPill: { backgroundColor: hues.amber[500] },
  text: { fontSize: 10.5, lineHeight: 15, fontWeight: '800', color: hues.lilac[100] },
  selectedText: { color: hues.brown[800] },
});
