import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { leaveCurrentRoomForGame } from '@/features/matching/leave-room-for-game';
import { useOpenTable } from '@/features/matching/use-open-table';
import { openRoom } from '@/features/room-session/open-room';
import { tapFirmly } from '@/lib/platform/haptics';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { glass } from '../looks/palette';

async function joinTable(gameType: string, roomId: string, matchId: string) {
  const enter = async () => {
    // Rooms know the drawing game by its short name.
    const autoGame = gameType === 'guess-my-drawing' ? 'draw' : gameType;
    void openRoom(roomId, { autoGame, matchId, autoJoinSeat: 1 });
  };
  // Nobody gives up their seat and voice to come to the room that they are in.
  if (useRoomStore.getState().activeRoomId === roomId) await enter();
  else await leaveCurrentRoomForGame(enter);
}

interface OpenTableBannerProps {
  gameType: string;
  onClose?: () => void;
}

/** Somebody waits at a table of this game, in some room. */
export function OpenTableBanner({ gameType, onClose }: OpenTableBannerProps) {
  const { t } = useTranslation('games');
  const table = useOpenTable(gameType);
  if (!table) return null;
  const { roomId, matchId, hostName, roomName } = table;
  const join = () => {
    tapFirmly();
    onClose?.();
    void joinTable(gameType, roomId, matchId);
  };
  return (
    <Pressable
      accessibilityRole="button"
      onPress={join}
      style={({ pressed }) => [styles.banner, pressed && glass.pressed]}
    >
      <LinearGradient
        colors={['rgba(34, 197, 94, 0.5)', 'rgba(16, 84, 60, 0.8)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.body}
      >
        <Icon name="flash" size={22} color="#FFE066" />
        <View style={styles.words}>
          <Text numberOfLines={1} style={glass.label}>
            {t('matchmaking.openTableWaiting')}
          </Text>
          <Text
            numberOfLines={1}
            style={styles.place}
          >{`${hostName ?? ''} • ${roomName || 'Voice Room'}`}</Text>
        </View>
        <Text numberOfLines={1} style={styles.join}>
          {t('matchmaking.joinNow')}
        </Text>
        <Icon name="arrow-forward" size={16} color="#FFFFFF" />
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(134, 239, 172, 0.55)',
    overflow: 'hidden',
    boxShadow: '0px 4px 14px rgba(34, 197, 94, 0.28)',
  },
  body: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14, paddingVertical: 10 },
  words: { flex: 1, minWidth: 0 },
  place: { fontSize: 12, lineHeight: 17, color: '#D6FBE3' },
  join: { ...glass.label, fontSize: 13 },
});
