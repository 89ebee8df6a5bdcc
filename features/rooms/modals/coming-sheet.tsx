/*
 * Draws a placeholder sheet for a part of the room that has no content yet: an icon in a glowing
 * gold disc, the fixed words "Opening soon" and one line from the caller. It holds no state. The
 * sheet is visible for as long as it is mounted, and closing it goes through the store.
 */
import { StyleSheet, View } from 'react-native';
import { closeRoomSheet, type SheetKey } from '@/features/rooms/room-modals.store';
import { Icon, type IconName } from '@/ui/icon';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

interface ComingSheetProps {
  /**
   * Must be the key under which this sheet was opened, because closing passes it on to the store.
   */
  sheet: SheetKey;
  title: string;
  icon: IconName;
  line: string;
}

/** Says honestly that this corner of the room is still being furnished. */
export function ComingSheet({ sheet, title, icon, line }: ComingSheetProps) {
  return (
    <RoomSheet visible title={title} onClose={() => closeRoomSheet(sheet)}>
      <View style={styles.body}>
        <View style={styles.disc}>
          <Icon name={icon} size={40} color={colors.accent.gold} />
        </View>
        <Text style={styles.title}>Opening soon</Text>
        <Text style={styles.line}>{line}</Text>
      </View>
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', paddingVertical: 36, paddingHorizontal: 32, gap: 6 },
  disc: {
    width: 92,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 10,
    borderRadius: 46,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
    boxShadow: '0px 0px 32px rgba(255, 200, 77, 0.22)',
  },
  title: { fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 30, color: '#fff' },
  line: { fontSize: 14, lineHeight: 20, color: colors.text.secondary, textAlign: 'center' },
});
