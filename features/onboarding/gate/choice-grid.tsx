import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

const COLUMNS = 4;
const ROW_HEIGHT = 48;

interface ChoiceGridProps {
  choices: number[];
  selected: number;
  labelOf: (value: number) => string;
  onSelect: (value: number) => void;
}

/** A grid with four options per row. It opens at the selected one. */
export function ChoiceGrid({ choices, selected, labelOf, onSelect }: ChoiceGridProps) {
  const scroller = useRef<ScrollView>(null);
  const [firstRow] = useState(() => Math.floor(choices.indexOf(selected) / COLUMNS));
  useEffect(() => {
    scroller.current?.scrollTo({ y: Math.max(0, firstRow - 2) * ROW_HEIGHT, animated: false });
  }, [firstRow]);

  return (
    <ScrollView ref={scroller} showsVerticalScrollIndicator={false} contentContainerStyle={styles.grid}>
      {choices.map((value) => {
        const isSelected = value === selected;
        return (
          <View key={value} style={styles.place}>
            <Pressable
              accessibilityState={{ selected: isSelected }}
              onPress={() => onSelect(value)}
              style={[styles.cell, isSelected && styles.selectedCell]}
            >
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
                {labelOf(value)}
              </Text>
            </Pressable>
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8, paddingBottom: 8 },
  place: { width: `${100 / COLUMNS}%`, height: ROW_HEIGHT, padding: 4 },
  cell: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  selectedCell: { backgroundColor: colors.accent.gold, boxShadow: '0 0 14px rgba(255, 200, 77, 0.45)' },
  label: { fontFamily: fonts.displaySemiBold, fontSize: 16, lineHeight: 23, color: '#f1ecff' },
  selectedLabel: { fontFamily: fonts.displayBold, color: '#241046' },
});
