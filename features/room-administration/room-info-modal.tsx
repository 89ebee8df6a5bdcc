import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { shareRoom } from '@/features/room-tools/share-room';
import { toggleFollow } from '@/features/rooms';
import { getRoomInfo } from '@/features/rooms/api';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { ApiError } from '@/lib/api/client';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomInfo } from '@/shared/wire/room-administration';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { FamilyCard, NoticeCard, OwnerCard } from './info/about-cards';
import { LevelCard } from './info/level-card';
import { RoomCard } from './info/room-card';

interface RoomInfoSheetModalProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
  onOpenOwnerProfile?: (userId: string) => void;
  /** Whether the user may edit this information. */
  canEdit: boolean;
}

/** Some servers wrap the record in `data`. */
function recordIn(answer: RoomInfo | { data?: RoomInfo } | null): RoomInfo {
  const info = answer && 'data' in answer ? answer.data : (answer as RoomInfo | null);
  if (!info?.roomId) throw new ApiError('', 200, 'INVALID_JSON');
  return info;
}

/** Information about the room for everybody. */
export function RoomInfoSheetModal(props: RoomInfoSheetModalProps) {
  const { visible, roomId, onClose, onOpenOwnerProfile, canEdit } = props;
  const { t } = useTranslation('rooms');
  const load = useQuery({
    queryKey: ['room-info', roomId],
    queryFn: async () => recordIn(await getRoomInfo(roomId)),
    enabled: visible,
    staleTime: 0,
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  const { data: info } = load;
  const [toggledTo, setToggledTo] = useState<boolean>();
  const isFollowed = toggledTo ?? info?.isFollowed ?? false;

  const handleToggleFollow = async () => {
    tapLightly();
    const now = await toggleFollow(roomId, isFollowed);
    if (now !== undefined) setToggledTo(now);
  };
  const openEditor = () => {
    onClose();
    openRoomSheet('roomEditor');
  };
  const handleShare = () => {
    if (!info) return;
    tapLightly();
    void shareRoom(roomId, info.roomName, t('copied'));
  };
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      title={t('roomInformation')}
      subtitle={t('roomInfoSubtitle')}
      height="85%"
      headerRight={
        <>
          {canEdit && <HeaderButton icon="create" label={t('editRoomInfo')} onPress={openEditor} />}
          <HeaderButton icon="share-social" label="Share room" onPress={handleShare} />
        </>
      }
    >
      <Loaded of={load}>
        {(info) => (
          <ScrollView contentContainerStyle={styles.body}>
            <RoomCard info={info} />
            <Pressable
              isToggle
              accessibilityLabel={isFollowed ? 'Following room' : 'Follow room'}
              onPress={() => void handleToggleFollow()}
              style={[
                styles.follow,
                isFollowed ? styles.followed : gradient(diagonal([hues.pink[500], hues.violet[500]])),
              ]}
            >
              <Icon name={isFollowed ? 'checkmark-circle' : 'heart'} size={18} />
              <Text style={styles.followText}>{t(isFollowed ? 'following' : 'followRoom')}</Text>
            </Pressable>
            <LevelCard info={info} roomId={roomId} />
            {info.clan && <FamilyCard clan={info.clan} />}
            {info.owner?.userId && <OwnerCard owner={info.owner} onOpen={onOpenOwnerProfile} />}
            <NoticeCard text={info.description} />
          </ScrollView>
        )}
      </Loaded>
    </RoomSheet>
  );
}

interface HeaderButtonProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

const HeaderButton = ({ icon, label, onPress }: HeaderButtonProps) => (
  <Pressable accessibilityLabel={label} hitSlop={4} onPress={onPress} style={styles.tool}>
    <Icon name={icon} size={18} color={colors.accent.gold} />
  </Pressable>
);

const styles = StyleSheet.create({
  tool: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  body: { gap: 12, padding: 14 },
  follow: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
  },
  followed: { backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  followText: { fontSize: 15.5, lineHeight: 22, fontWeight: '800', color: hues.white },
});
