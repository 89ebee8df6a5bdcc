import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { toggleBottleModeApi } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { seatUserId } from '@/shared/seat-user-id';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { hues } from '@/ui/theme';
import { useNoiseCancellationStore } from '../noise-cancellation.store';
import { useIsVoiceChangerOn, useVoiceChangerStore, VOICE_PRESETS } from '../voice-changer.store';
import { outputLabelKey } from './outputs';
import { soundboardRefusal } from './soundboard-gate';
import { ToolTile } from './tool-tile';

export type SubSheet = 'soundboard' | 'voiceChanger' | 'noiseCancellation';

interface MorePageProps {
  roomId: string;
  isOwnerOrAdmin: boolean;
  isHost: boolean;
  currentOutput: string;
  onOpenPage: (page: 'effects' | 'devices') => void;
  onOpenSheet: (sheet: SubSheet) => void;
  onClose: () => void;
}

/** Checks the current state of the room when the tile is pressed. */
function refusalNow(isOwnerOrAdmin: boolean): string | null {
  const { room, isSeated } = useRoomStore.getState();
  const { userId } = useAuthStore.getState();
  const mySeat = userId ? room?.seatsArray?.find((seat) => seatUserId(seat) === userId) : undefined;
  return soundboardRefusal({
    mode: room?.soundboardMode,
    isOwnerOrAdmin,
    isSeated,
    isSeatMuted: Boolean(mySeat?.isMuted),
    isChatBanned: Boolean(room?.chatBanned),
  });
}

export function MorePage(props: MorePageProps) {
  const { roomId, isOwnerOrAdmin, isHost, currentOutput, onOpenPage, onOpenSheet, onClose } = props;
  const { t } = useTranslation(['rooms', 'soundboard', 'bottle']);
  const isBottleOn = useRoomStore((s) => Boolean(s.bottleState?.active));
  const isChangerOn = useIsVoiceChangerOn(roomId);
  const preset = useVoiceChangerStore((s) => VOICE_PRESETS[s.selectedPreset] ?? VOICE_PRESETS.custom);
  const isSuper = useNoiseCancellationStore((s) => s.isSuperEnabled);

  const toggleBottle = () => {
    onClose();
    toggleBottleModeApi(roomId, !isBottleOn).catch(() => {});
  };
  const openSoundboard = () => {
    const reason = refusalNow(isOwnerOrAdmin);
    if (reason) AppAlert.alert(t('soundboardTile'), t(`soundboard:${reason}`));
    else onOpenSheet('soundboard');
  };

  return (
    <View style={styles.tiles}>
      {isOwnerOrAdmin && (
        <ToolTile
          label={t('bottle:mode_title')}
          subLabel={isBottleOn ? t('bottle:toggle_off') : t('bottle:toggle_on')}
          icon="flask"
          colors={[hues.green[300], hues.green[600], '#14532d']}
          badge={t(isHost ? 'ownerBadge' : 'adminBadge')}
          badgeTone={isHost ? 'host' : 'admin'}
          onPress={toggleBottle}
        />
      )}
      <ToolTile
        label={t('effectsAndSoundSection')}
        subLabel={t('effectsAndSoundSub')}
        icon="sparkles"
        colors={[hues.yellow[300], hues.amber[500], hues.amber[700]]}
        onPress={() => onOpenPage('effects')}
      />
      <ToolTile
        label={t('audioDeviceTitle')}
        subLabel={t(outputLabelKey(currentOutput))}
        icon="headset"
        colors={['#93c5fd', hues.blue[500], '#1e40af']}
        onPress={() => onOpenPage('devices')}
      />
      <ToolTile
        label={t('soundboardTile')}
        subLabel={t('soundboardSub')}
        icon="musical-notes"
        colors={['#f9a8d4', hues.pink[500], '#9d174d']}
        onPress={openSoundboard}
      />
      <ToolTile
        label={t('voiceChangerTitle')}
        subLabel={isChangerOn ? t(preset.labelKey, preset.defaultLabel) : t('voiceChangerOff')}
        icon="mic"
        colors={[hues.violet[300], hues.violet[500], hues.violet[800]]}
        badge={isChangerOn ? 'ON' : undefined}
        onPress={() => onOpenSheet('voiceChanger')}
      />
      <ToolTile
        label={t('noiseCancellationTitle')}
        subLabel={t(isSuper ? 'noiseCancellationSuper' : 'noiseCancellationStandard')}
        icon="shield-checkmark"
        colors={['#6ee7b7', hues.emerald[500], '#065f46']}
        badge={isSuper ? 'SUPER' : undefined}
        onPress={() => onOpenSheet('noiseCancellation')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 } });
