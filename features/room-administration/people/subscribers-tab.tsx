import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { toggleFollow } from '@/features/rooms';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { useAdminLimit } from '../parts/admin-limit';
import { changeAdmin } from './change-admin';
import { Nothing } from './nothing';
import { PersonRow, RowButton } from './person-row';
import { useDirectory } from './use-directory';

interface SubscribersTabProps {
  room: RoomSnapshot;
  myUserId: string | null;
  canManage: boolean;
  onUpdated: () => void;
}

export function SubscribersTab({ room, myUserId, canManage, onUpdated }: SubscribersTabProps) {
  const { t } = useTranslation('rooms');
  const { subscribers, isLoading } = useDirectory(room);
  const { busy, run } = useOneAtATime();
  const { admins = [], subscribers: ids = [] } = room;
  const isSubscribed = myUserId !== null && ids.includes(myUserId);
  const hasFreeSlot = admins.length < useAdminLimit(room);

  const toggle = () =>
    run(async () => {
      tapLightly();
      if ((await toggleFollow(room._id)) !== undefined) onUpdated();
    });
  const appoint = async (userId: string) => {
    if (await changeAdmin(room, userId, true)) onUpdated();
  };
  return (
    <View style={styles.tab}>
      <PrimaryButton
        label={isSubscribed ? '✓ Subscribed to Room' : '+ Subscribe / Follow Room'}
        variant={isSubscribed ? 'secondary' : 'primary'}
        loading={busy}
        onPress={() => void toggle()}
      />
      <Text style={styles.line}>{t('subscribingPinsThisRoomToYour')}</Text>
      {isLoading && <SkeletonList count={4} />}
      {!isLoading && subscribers.length === 0 && (
        <Nothing icon="people" text={t('noSubscribersYetBeTheFirst')} />
      )}
      {subscribers.map((person) => (
        <PersonRow key={person.userId} person={person}>
          {canManage && hasFreeSlot && !admins.includes(person.userId) && (
            <RowButton label={`+ ${t('admin')}`} onPress={() => void appoint(person.userId)} />
          )}
        </PersonRow>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 8 },
  line: { fontSize: 13, lineHeight: 19, color: '#b9aedb' },
});
