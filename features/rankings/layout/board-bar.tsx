import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { CloseButton } from '@/ui/primitives/close-button';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Spoken } from '@/ui/spoken';
import { BOARDS, type BoardId, GUEST_BOARDS, hasDarkInk } from '../boards/boards';

interface BoardBarProps {
  boards: readonly BoardId[];
  chosen: BoardId;
  onChoose: (board: BoardId) => void;
  onClose: () => void;
}

/** The tabs for the leaderboards of a category. */
export function BoardBar({ boards, chosen, onChoose, onClose }: BoardBarProps) {
  const { t } = useTranslation('common');
  const boardOf = { ...BOARDS, ...GUEST_BOARDS };
  const nameOf = (id: BoardId) => t(...boardOf[id].chip);
  return (
    <View style={styles.bar}>
      <Spoken isTitle text={nameOf(chosen)} />
      <CloseButton onPress={onClose} />
      <ScrollableTabs
        look={hasDarkInk(boardOf[chosen].color) ? 'gold' : 'violet'}
        tabs={boards.map((id) => ({ key: id, label: nameOf(id), color: boardOf[id].color }))}
        activeKey={chosen}
        onSelect={onChoose}
        style={styles.tabs}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingTop: 14, paddingBottom: 10, paddingStart: 14 },
  tabs: { flex: 1, marginHorizontal: 10 },
});
