/*
 * Shows the team of a room: the owner in a golden row, then the appointed admins, with buttons to
 * appoint or remove one for users who may manage them. The room snapshot decides who is an admin,
 * while `useRoomTeam` supplies the people to draw, so an admin row appears only for a person found
 * in both. A removal goes through `changeAdmin`, and the parent hears of it through `onUpdated`
 * only if it succeeded.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { Loaded } from '@/ui/primitives/loaded';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useAdminLimit } from '../parts/admin-limit';
import { changeAdmin } from './change-admin';
import { Nothing } from './nothing';
import { PersonRow, RowButton } from './person-row';
import { useRoomTeam } from './use-directory';

interface AdminsTabProps {
  room: RoomSnapshot;
  myUserId: string | null;
  canManage: boolean;
  onAppoint: () => void;
  onUpdated: () => void;
}

export function AdminsTab({ room, myUserId, canManage, onAppoint, onUpdated }: AdminsTabProps) {
  const { t } = useTranslation('rooms');
  const { load, owner } = useRoomTeam(room);
  const { ownerId } = room;
  // The owner already has the golden row, so their id is dropped here to avoid a second one:
  // admins ['a', 'b'] with owner 'a' leave ['b']. A room without `admins` gives an empty list,
  // which shows the placeholder without waiting for `load`.
  const admins = room.admins?.filter((id) => id !== ownerId) ?? [];
  const adminLimit = useAdminLimit(room);
  const remove = async (userId: string) => {
    tapLightly();
    // A refused or failed change resolves to false, and the parent is then not told.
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
        person={owner ?? { userId: ownerId, username: '', displayName: 'Room Owner', avatarUrl: null }}
        detail={`👑 ${t('supremeOwner')}`}
      />
      {admins.length === 0 ? (
        <Nothing icon="shield" text={t('noAppointedAdminsYet')} />
      ) : (
        <Loaded of={load} waiting={<SkeletonList count={4} />}>
          {(people) =>
            people
              .filter(({ userId }) => admins.includes(userId))
              .map((person) => (
                <PersonRow key={person.userId} person={person} detail={`👑 ${t('admin')}`}>
                  {canManage && person.userId !== myUserId && (
                    <RowButton isDanger label={t('remove')} onPress={() => void remove(person.userId)} />
                  )}
                </PersonRow>
              ))
          }
        </Loaded>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flex: 1, fontSize: 13, lineHeight: 19, color: hues.lilac[600] },
});
