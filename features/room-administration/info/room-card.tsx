import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { shortId } from '@/lib/short-id';
import type { RoomInfo } from '@/shared/wire/room-administration';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { IdChip } from './id-chip';

/** The room's picture, name and id, and how many people are there. */
export function RoomCard({ info }: { info: RoomInfo }) {
  const { t } = useTranslation('rooms');
  const { photoUrl, roomName, seatedCount, maxSeats, subscriberCount } = info;
  return (
    <View style={styles.card}>
      <View style={styles.cover}>
        {photoUrl ? (
          <Image source={photoUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name="radio" size={30} color="#5b3fa0" />
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {roomName}
        </Text>
        <IdChip id={info.displayId || shortId(info.roomId)} />
        <View style={styles.figures}>
          {seatedCount != null && (
            <Figure icon="mic" text={`${seatedCount}/${maxSeats} ${t('onMic')}`} color={hues.sky[300]} />
          )}
          {subscriberCount != null && (
            <Figure icon="heart" text={`${subscriberCount} ${t('fans')}`} color={hues.pink[400]} />
          )}
        </View>
      </View>
    </View>
  );
}

const Figure = ({ icon, text, color }: { icon: IconName; text: string; color: string }) => (
  <View style={styles.figure}>
    <Icon name={icon} size={14} color={color} />
    <Text style={styles.figureText}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 14,
    padding: 14,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  cover: {
    width: 64,
    height: 64,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: '#dcd0ff',
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 5 },
  name: { maxWidth: '100%', fontSize: 17, lineHeight: 24, fontWeight: '800', color: hues.white },
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 3 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  figureText: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[300] },
});
