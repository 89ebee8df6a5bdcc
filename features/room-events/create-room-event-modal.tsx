// Creates an event in the user's room. It starts at once or within a week.
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { RoomEvent } from '@/shared/wire/room-event';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { EventForm } from './create/event-form';
import { NoRoom } from './create/no-room';
import { useNewEvent } from './create/use-new-event';

export { computeScheduledEventTime } from './create/schedule';

interface CreateRoomEventModalProps {
  visible: boolean;
  onClose: () => void;
  onCreated: (event: RoomEvent) => void;
  /** The event takes place in the first one. */
  ownedRooms: { id: string; roomName: string }[];
}

export function CreateRoomEventModal({ visible, onClose, onCreated, ownedRooms }: CreateRoomEventModalProps) {
  const { t } = useTranslation('events');
  const bottom = useBottomInset(16);
  const [room] = ownedRooms;
  const form = useNewEvent({ visible, roomId: room?.id, onCreated, onClose });
  return (
    <AppModal
      visible={visible}
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.72)"
      contentStyle={styles.atBottom}
    >
      <LinearGradient colors={['#2b1353', '#150829']} style={styles.sheet}>
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {t('createEvent')}
            </Text>
            {room && (
              <Text numberOfLines={1} style={styles.room}>
                {room.roomName}
              </Text>
            )}
          </View>
          <CloseButton onPress={onClose} />
        </View>
        {form.error && (
          <View accessibilityLiveRegion="polite" style={styles.error}>
            <Icon name="alert" size={16} color="#fecaca" />
            <Text style={styles.errorText}>{form.error}</Text>
          </View>
        )}
        {room ? <EventForm {...form} /> : <NoRoom onClose={onClose} />}
        {room && (
          <View style={[styles.footer, { paddingBottom: bottom }]}>
            <ZefaGoldButton
              title={t('createEvent')}
              size="lg"
              loading={form.busy}
              disabled={form.times.refusal !== null}
              onPress={form.submit}
            />
          </View>
        )}
      </LinearGradient>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '94%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.35)',
    overflow: 'hidden',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, paddingBottom: 10 },
  titles: { flex: 1, alignItems: 'flex-start' },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 27 },
  room: { color: hues.gold[500], fontSize: 13, fontWeight: '600' },
  error: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(248, 113, 113, 0.5)',
    backgroundColor: 'rgba(185, 28, 28, 0.35)',
  },
  errorText: { flex: 1, color: '#fee2e2', fontSize: 13, fontWeight: '600' },
  footer: {
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 255, 255, 0.08)',
  },
});
