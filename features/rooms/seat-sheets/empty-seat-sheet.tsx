import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { openRoomSheet } from '../room-modals.store';
import { SUPER_SEAT_INDEX } from '../seats/seat-indices';

interface SeatActionModalProps {
  visible: boolean;
  seatIndex: number;
  isLocked: boolean;
  isMuted: boolean;
  canTakeSeat: boolean;
  /** The user already has another seat. */
  isAlreadySeated?: boolean;
  onTakeSeat: () => unknown;
  onToggleLock: () => unknown;
  onToggleMute: () => unknown;
  onClose: () => void;
}

/** Actions on an empty seat, for those who manage the room. */
export function SeatActionModal(props: SeatActionModalProps) {
  const { visible, seatIndex, isLocked, isMuted, canTakeSeat, isAlreadySeated = false, onClose } = props;
  const { t } = useTranslation('rooms');
  // Closes the sheet before the action begins.
  const afterClosing = (action: () => unknown) => () => {
    tapLightly();
    onClose();
    action();
  };
  return (
    <RoomSheet
      visible={visible}
      title={t('seatManagement')}
      subtitle={seatIndex === SUPER_SEAT_INDEX ? t('superSeat') : t('seatNumber', { number: seatIndex + 1 })}
      onClose={onClose}
      contentStyle={styles.rows}
    >
      {canTakeSeat && (
        <ActionRow
          tone="gold"
          icon={isAlreadySeated ? '🔄' : '🪑'}
          title={isAlreadySeated ? t('switchToThisSeat') : t('takeThisSeat')}
          description={isAlreadySeated ? t('switchToThisSeatDesc') : t('takeThisSeatDesc')}
          onPress={afterClosing(props.onTakeSeat)}
        />
      )}
      <ActionRow
        tone={isLocked ? 'red' : 'violet'}
        icon={isLocked ? '🔓' : '🔒'}
        title={isLocked ? t('unlockMicSeat') : t('lockMicSeat')}
        description={isLocked ? t('unlockMicSeatDesc') : t('lockMicSeatDesc')}
        onPress={afterClosing(props.onToggleLock)}
      />
      <ActionRow
        tone={isMuted ? 'red' : 'violet'}
        icon={isMuted ? '🔊' : '🔇'}
        title={isMuted ? t('unmuteMicSeat') : t('muteMicSeat')}
        description={isMuted ? t('unmuteMicSeatDesc') : t('muteMicSeatDesc')}
        onPress={afterClosing(props.onToggleMute)}
      />
      <ActionRow
        tone="violet"
        icon="👥"
        title={t('inviteMemberToSeat')}
        description={t('inviteAnAudienceMemberToMic')}
        onPress={afterClosing(() => openRoomSheet('members'))}
      />
    </RoomSheet>
  );
}

const TONES = {
  gold: { disc: 'rgba(255, 200, 77, 0.24)', border: 'rgba(255, 200, 77, 0.5)', title: colors.accent.gold },
  red: { disc: 'rgba(239, 68, 68, 0.24)', border: 'rgba(255, 255, 255, 0.09)', title: hues.white },
  violet: { disc: 'rgba(139, 92, 246, 0.24)', border: 'rgba(255, 255, 255, 0.09)', title: hues.white },
};

interface ActionRowProps {
  tone: keyof typeof TONES;
  icon: string;
  title: string;
  description: string;
  onPress: () => void;
}

function ActionRow({ tone, icon, title, description, onPress }: ActionRowProps) {
  const look = TONES[tone];
  return (
    <Pressable
      accessibilityLabel={title}
      accessibilityHint={description}
      onPress={onPress}
      style={[styles.row, { borderColor: look.border }, tone === 'gold' && goldenGround]}
    >
      <View style={[styles.disc, { backgroundColor: look.disc }]}>
        <Text style={styles.icon}>{icon}</Text>
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: look.title }]}>
          {title}
        </Text>
        <Text numberOfLines={2} style={styles.description}>
          {description}
        </Text>
      </View>
    </Pressable>
  );
}

const goldenGround = gradient('linear-gradient(to right, rgba(255, 200, 77, 0.2), rgba(255, 200, 77, 0.04))');

const styles = StyleSheet.create({
  rows: { padding: 16, gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 68,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  disc: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  icon: { fontSize: 21, lineHeight: 27 },
  texts: { flex: 1 },
  title: { fontSize: 15, fontWeight: '700' },
  description: { fontSize: 12, lineHeight: 17, color: hues.lilac[700], marginTop: 2 },
});
