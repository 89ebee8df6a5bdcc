import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { CloseButton } from '@/ui/primitives/close-button';
import { Spoken } from '@/ui/spoken';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { BOARDS, type Board, type BoardId, GUEST_BOARDS } from '../boards/boards';

interface BoardBarProps {
  boards: readonly BoardId[];
  chosen: BoardId;
  onChoose: (board: BoardId) => void;
  onClose: () => void;
}

/** The tabs for the leaderboards of a category. */
export function BoardBar({ boards, chosen, onChoose, onClose }: BoardBarProps) {
  const { t } = useTranslation('common');
  const nameOf = (id: BoardId) => t(...{ ...BOARDS, ...GUEST_BOARDS }[id].chip);
  return (
    <View style={styles.bar}>
      <Spoken isTitle text={nameOf(chosen)} />
      <CloseButton onPress={onClose} />
      <ScrollView
        horizontal
        accessibilityRole="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        {boards.map((id) => {
          const { color } = { ...BOARDS, ...GUEST_BOARDS }[id];
          const isChosen = id === chosen;
          return (
            <Pressable
              key={id}
              accessibilityRole="tab"
              accessibilityState={{ selected: isChosen }}
              onPress={() => {
                tapLightly();
                onChoose(id);
              }}
              style={[
                styles.chip,
                isChosen && { backgroundColor: color, borderColor: 'rgba(255, 255, 255, 0.35)' },
              ]}
            >
              <Text style={[styles.chipText, isChosen && styles.chosenText]}>{nameOf(id)}</Text>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

interface PeriodPillsProps {
  periods: NonNullable<Board['periods']>;
  chosen: string;
  onChoose: (period: string) => void;
}

export const PeriodPills = ({ periods: { pills }, chosen, onChoose }: PeriodPillsProps) => (
  <View style={styles.pills}>
    {pills.map(([value, label]) => (
      <Pressable
        key={value}
        accessibilityRole="button"
        accessibilityState={{ selected: value === chosen }}
        onPress={() => {
          tapLightly();
          onChoose(value);
        }}
        style={[styles.pill, value === chosen && styles.chosenPill]}
      >
        <Text numberOfLines={1} style={[styles.pillText, value === chosen && styles.ink]}>
          {label}
        </Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingTop: 14, paddingBottom: 10, paddingStart: 14 },
  chips: { gap: 8, paddingHorizontal: 10 },
  chip: {
    justifyContent: 'center',
    height: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  chipText: { color: '#cbbfe6', fontSize: 13.5, fontWeight: '700' },
  chosenText: { color: hues.white, fontWeight: '800' },
  pills: {
    flexDirection: 'row',
    marginHorizontal: 14,
    marginBottom: 4,
    padding: 3,
    borderRadius: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  pill: { flex: 1, height: 30, alignItems: 'center', justifyContent: 'center', borderRadius: 15 },
  chosenPill: { backgroundColor: colors.accent.gold },
  pillText: { color: hues.lilac[500], fontSize: 12.5, fontWeight: '700' },
  ink: { color: hues.brown[900], fontWeight: '800' },
});
