/*
 * Renders a caller's actions as rows of a sheet and adds a cancel row at the end. The caller
 * decides what is on the list and owns the open state; the sheet is `visible` for as long as it is
 * mounted. Labels serve as React keys, so two rows must not share one.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { whenIdle } from '@/lib/when-idle';
import { Pressable } from '@/ui/pressable';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

export interface Choice {
  icon: string;
  label: string;
  /**
   * Changes the colour of the label and nothing else; an action that needs a confirmation has to
   * ask for it itself.
   */
  isDangerous?: boolean;
  onPress: () => void;
}

interface ChoiceSheetProps {
  title: string;
  /** `false` entries are skipped. */
  choices: (Choice | false)[];
  onClose: () => void;
}

/** A list of actions. The sheet closes before the action runs, because an open one keeps the keyboard closed. */
export function ChoiceSheet({ title, choices, onClose }: ChoiceSheetProps) {
  const { t } = useTranslation('common');
  // Goes through the same row code with an action that does nothing, as the row itself closes the
  // sheet. The empty icon also selects the centred, quiet style.
  const cancel = { icon: '', label: t('cancel'), onPress: () => {} };
  return (
    <RoomSheet visible title={title} showCloseButton={false} onClose={onClose}>
      {[...choices.filter((one) => one !== false), cancel].map(
        ({ icon, label, isDangerous, onPress }: Choice) => (
          <Pressable
            key={label}
            accessibilityRole="menuitem"
            accessibilityLabel={label.trim()}
            onPress={() => {
              onClose();
              // The row still holds `onPress` after the sheet is gone, so the action can open the
              // next sheet.
              whenIdle(onPress);
            }}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            {!!icon && <Text style={styles.icon}>{icon}</Text>}
            <Text style={[styles.label, !icon && styles.cancel, isDangerous && styles.danger]}>{label}</Text>
          </Pressable>
        ),
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 20,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border.subtle,
  },
  pressed: { backgroundColor: colors.surface.faint },
  icon: { width: 26, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  label: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.text.bright },
  cancel: { textAlign: 'center', color: colors.text.quiet },
  danger: { color: colors.status.danger },
});
