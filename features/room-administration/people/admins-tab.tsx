import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { RoomSnapshot } from '@/shared/wire/room';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { useAdminLimit } from '../parts/admin-limit';
import { changeAdmin } from './change-admin';
import { Nothing } from './nothing';
import { PersonRow, RowButton } from './person-row';
import { useDirectory } from './use-directory';

interface AdminsTabProps {
  room: RoomSnapshot;
  myUserId: string | null;
  canManage: boolean;
  onAppoint: () => void;
  onUpdated: () => void;
}

export function AdminsTab({ room, myUserId, canManage, onAppoint, onUpdated }: AdminsTabProps) {
  const { t } = useTranslation('rooms');
  const { owner, admins, isLoading } = useDirectory(room);
  const adminLimit = useAdminLimit(room);
  const remove = async (userId: string) => {
    if (await changeAdmin(room, userId, false)) onUpdated();
  };
  return (
    <View style={styles.tab}>
      <View style={styles.head}>
        <Text style={styles.line}>{t('hostCanAppointAdmins', { count: adminLimit })}</Text>
        {canManage && <RowButton label="Appoint Admin" onPress={onAppoint} />}
      </View>
      <PersonRow
        isGolden
        person={owner ?? { userId: room.ownerId, username: '', displayName: 'Room Owner', avatarUrl: null }}
        detail={`👑 ${t('supremeOwner')}`}
      />
      {isLoading && <SkeletonList count={4} />}
      {!isLoading && admins.length === 0 && <Nothing icon="shield" text={t('noAppointedAdminsYet')} />}
      {admins.map((person) => (
        <PersonRow key={person.userId} person={person} detail={`👑 ${t('admin')}`}>
          {canManage && person.userId !== myUserId && (
            <RowButton isDanger label={t('remove')} onPress={() => void remove(person.userId)} />
          )}
        </PersonRow>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flex: 1, fontSize: 13, lineHeight: 19, color: '#b9aedb' },
});
