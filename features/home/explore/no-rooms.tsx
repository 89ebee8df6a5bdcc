import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Skeleton, SkeletonText } from '@/ui/primitives/skeleton';
import { colors } from '@/ui/theme';

/** Placeholders for four cards. */
export const CardSkeletons = ({ isSmall }: { isSmall: boolean }) => (
  <View accessible accessibilityLabel="Loading" style={styles.skeletons}>
    {[0, 1, 2, 3].map((row) => (
      <View key={row} style={styles.card}>
        <Skeleton width={isSmall ? 72 : 82} height={isSmall ? 72 : 82} borderRadius={14} />
        <View style={styles.bars}>
          <SkeletonText width="60%" height={16} />
          <SkeletonText width="40%" height={12} />
          <SkeletonText width="85%" height={12} />
        </View>
      </View>
    ))}
  </View>
);

export function NothingFollowed({ onExplore }: { onExplore: () => void }) {
  const { t } = useTranslation('common');
  return (
    <EmptyState
      icon="🎙️"
      title={t('noSubscribedRoomsYet')}
      description={t('noSubscribedDesc')}
      actionLabel={t('discoverRooms')}
      onAction={onExplore}
    />
  );
}

interface NoRoomsHereProps {
  ownRoomId?: string;
  onOpenRoom: (roomId: string) => void;
}

export function NoRoomsHere({ ownRoomId, onOpenRoom }: NoRoomsHereProps) {
  const { t } = useTranslation('common');
  return (
    <EmptyState
      title="No live rooms in this region"
      description={
        ownRoomId ? 'Open your room and invite friends to join!' : 'Be the first to start a party room!'
      }
      actionLabel={ownRoomId ? t('enterRoom') : t('createVoiceRoom')}
      onAction={() => (ownRoomId ? onOpenRoom(ownRoomId) : router.push('/room-create'))}
    />
  );
}

const styles = StyleSheet.create({
  skeletons: { gap: 10 },
  card: {
    flexDirection: 'row',
    gap: 10,
    padding: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.mist,
    backgroundColor: colors.surface.mist,
  },
  bars: { flex: 1, justifyContent: 'space-evenly' },
});
