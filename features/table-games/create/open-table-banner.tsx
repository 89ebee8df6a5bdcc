import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { goToTable } from '@/features/matching/go-to-table';
import { useOpenTable } from '@/features/matching/use-open-table';
import { tapFirmly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { PricePill } from '../lobby/seat-parts';
import { glass } from '../looks/palette';

interface OpenTableBannerProps {
  gameType: string;
  onClose?: () => void;
}

/** Invites the user to a table of this game that is waiting for players, whichever room it is in. */
export function OpenTableBanner({ gameType, onClose }: OpenTableBannerProps) {
  const { t } = useTranslation('games');
  const table = useOpenTable(gameType);
  if (!table) return null;
  const { hostName, roomName, buyIn } = table;
  const join = () => {
    tapFirmly();
    onClose?.();
    // Rooms use "draw" as the name of the drawing game.
    const game = gameType === 'guess-my-drawing' ? 'draw' : gameType;
    void goToTable({ ...table, gameType: game });
  };
  return (
    <Pressable onPress={join} style={styles.banner}>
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
        <View style={styles.way}>
          {buyIn !== undefined && <PricePill entry={buyIn} />}
          <View style={styles.go}>
            <Text numberOfLines={1} style={styles.join}>
              {t('matchmaking.joinNow')}
            </Text>
            <Icon name="arrow-forward" size={16} color={hues.white} />
          </View>
        </View>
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
  way: { alignItems: 'flex-end', gap: 3 },
  go: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  join: { ...glass.label, fontSize: 13 },
});
