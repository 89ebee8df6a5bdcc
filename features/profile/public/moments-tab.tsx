import { Image } from 'expo-image';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { formatRelative } from '@/lib/formatters';
import type { Moment } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface MomentsTabProps {
  moments: Moment[];
  isLoading: boolean;
  name: string;
  onPhoto: (address: string) => void;
}

/** What somebody has shared. A moment opens with its comments. */
export function MomentsTab({ moments, isLoading, name, onPhoto }: MomentsTabProps) {
  const { t } = useTranslation('profile');
  if (isLoading) return <ActivityIndicator color={colors.accent.gold} style={styles.loading} />;
  if (moments.length === 0) {
    return (
      <StateBlock
        icon={<Icon name="sparkles" size={30} color={colors.accent.gold} />}
        title={t('noMomentsSharedYet')}
        text={`Public posts and moments shared by ${name} will appear here.`}
      />
    );
  }
  return moments.map((moment) => <MomentCard key={moment._id} moment={moment} onPhoto={onPhoto} />);
}

function MomentCard({ moment, onPhoto }: { moment: Moment; onPhoto: (address: string) => void }) {
  const { _id, text, imageUrls = [], videoPosterUrl, createdAt } = moment;
  const open = () => router.push({ pathname: '/moments/[id]', params: { id: _id } });
  return (
    <Pressable accessibilityRole="button" onPress={open} style={styles.card}>
      {!!text && <Text style={styles.text}>{text}</Text>}
      <View style={styles.photos}>
        {imageUrls.map((address) => (
          <Pressable
            key={address}
            accessibilityRole="imagebutton"
            accessibilityLabel="View photo"
            onPress={() => onPhoto(address)}
            style={[styles.photo, imageUrls.length > 1 && styles.small]}
          >
            <Image source={address} contentFit="cover" transition={200} style={StyleSheet.absoluteFill} />
          </Pressable>
        ))}
        {!!videoPosterUrl && (
          <View style={styles.photo}>
            <Image source={videoPosterUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
            <Icon name="play-circle" size={54} />
          </View>
        )}
      </View>
      <View style={styles.foot}>
        <Count icon="heart" count={moment.likeCount ?? moment.likesCount} />
        <Count icon="chatbubble-ellipses" count={moment.commentCount ?? moment.commentsCount} />
        <Text style={styles.time}>
          {formatRelative(Math.max(0, (Date.now() - new Date(createdAt).getTime()) / 1000))}
        </Text>
      </View>
    </Pressable>
  );
}

const Count = ({ icon, count = 0 }: { icon: 'heart' | 'chatbubble-ellipses'; count?: number }) => (
  <View style={styles.count}>
    <Icon name={icon} size={15} color="#f472b6" />
    <Text style={styles.countText}>{count}</Text>
  </View>
);

const styles = StyleSheet.create({
  loading: { marginVertical: 40 },
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.24)',
    backgroundColor: 'rgba(58, 26, 108, 0.45)',
  },
  text: { fontSize: 15, lineHeight: 22, color: '#f3eefc' },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  photo: {
    width: '100%',
    aspectRatio: 1.2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
    overflow: 'hidden',
  },
  small: { width: '48.5%', aspectRatio: 1 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  countText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: '#ddd0f8' },
  time: { flex: 1, fontSize: 12, lineHeight: 17, textAlign: 'right', color: '#a99cc7' },
});
