import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { updateRoomSettings } from '@/features/rooms/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { useRecordForm } from '@/hooks/use-record-form';
import { AppAlert } from '@/lib/alert';
import { askToDiscard } from '@/lib/ask-to-discard';
import { tapFirmly } from '@/lib/platform/haptics';
import { shortId } from '@/lib/short-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { ZefaGoldButton } from '@/ui/gold-button';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { IdChip } from './info/id-chip';
import { Chips } from './parts/chips';
import { patchHeldRoom } from './parts/held-room';
import { Card, CardInput } from './settings/card';
import { LogoCard } from './settings/logo-card';

interface RoomInfoModalProps {
  visible: boolean;
  room: RoomSnapshot;
  isOwner: boolean;
  isModerator: boolean;
  onClose: () => void;
  onUpdated: () => void;
}

const REGIONS: Record<string, string> = {
  India: '🇮🇳 India',
  Malaysia: '🇲🇾 Malaysia',
  Pakistan: '🇵🇰 Pakistan',
  Singapore: '🇸🇬 Singapore',
  UAE: '🇦🇪 UAE',
  USA: '🇺🇸 USA',
  Global: '🌍 Global',
};

const TAGS = [
  'Shayari',
  'Jyotish',
  'Astrology',
  'Chai Pe Charcha',
  'Bollywood',
  'Antakshari',
  'Cricket',
  'Gaming',
  'Bhajan',
  'Desi Comedy',
  'Dating',
  'Ghazal',
  'Yaari Dosti',
  'Party',
  'Birthday Party',
];

/** The editor of the room's name, description and the like. Only the owner and moderators can change them. */
export function RoomInfoModal({
  visible,
  room,
  isOwner,
  isModerator,
  onUpdated,
  ...props
}: RoomInfoModalProps) {
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('rooms');
  const canEdit = isOwner || isModerator;
  const [isUploading, setUploading] = useState(false);
  const { values, changes, set } = useRecordForm(room._id, {
    roomName: room.roomName,
    description: room.description ?? '',
    location: room.location || 'India',
    tags: room.tags ?? [],
    photoUrl: room.photoUrl,
  });

  const roomName = values.roomName.trim();
  const { busy, run } = useDeed(
    () =>
      updateRoomSettings(room._id, {
        roomName,
        description: values.description.trim(),
        location: values.location,
        tags: values.tags,
        photoUrl: values.photoUrl ?? undefined,
      }),
    {
      changes: [],
      failure: ['Save Failed', 'Could not save room details.'],
      onDone: () => {
        const shown = { roomName, photoUrl: values.photoUrl };
        const state = useRoomStore.getState();
        if (state.activeRoomId === room._id) state.updateActiveRoom(shown);
        patchHeldRoom(room._id, shown);
        onUpdated();
        close();
      },
    },
  );
  const save = () => {
    if (!roomName) return AppAlert.alert('Room Name Required', 'Please enter a name for the room.');
    tapFirmly();
    void run();
  };
  const toggle = (tag: string) =>
    set(
      'tags',
      values.tags.includes(tag) ? values.tags.filter((other) => other !== tag) : [...values.tags, tag],
    );

  const dim = !canEdit && styles.dim;
  return (
    <RoomSheet
      visible={visible}
      onClose={() => (isUploading || Object.keys(changes).length > 0 ? askToDiscard(close) : close())}
      title={t('roomInformation')}
      subtitle={t('roomInfoSubtitle')}
      height="85%"
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        {!canEdit && <Text style={styles.notice}>{t('RoomDetailsCanOnlyBe')}</Text>}
        <LogoCard
          title={t('roomLogoImage')}
          hint={
            canEdit
              ? 'Tap image to select and crop a high-res room cover'
              : 'Only the room owner can update the room logo'
          }
          roomId={room._id}
          photoUrl={values.photoUrl}
          disabled={!canEdit}
          onBusy={setUploading}
          onChange={(photoUrl) => set('photoUrl', photoUrl)}
        />
        <Card title={t('roomId')} right={<IdChip id={room.displayId || shortId(room._id)} />} />
        <Card title={t('roomName')}>
          <CardInput
            accessibilityLabel={t('roomName')}
            placeholder="Enter room name..."
            editable={canEdit}
            value={values.roomName}
            onChangeText={(text) => set('roomName', text)}
            style={dim}
          />
        </Card>
        <Card title={t('descriptionWelcomeAnnouncement1')}>
          <CardInput
            accessibilityLabel={t('descriptionWelcomeAnnouncement1')}
            placeholder="Welcome announcement for guests..."
            multiline
            numberOfLines={3}
            editable={canEdit}
            value={values.description}
            onChangeText={(text) => set('description', text)}
            style={dim}
          />
        </Card>
        <Card title={t('roomRegionLocation')}>
          <View style={[dim, !canEdit && styles.untouchable]}>
            <Chips
              tags={Object.keys(REGIONS)}
              chosen={[values.location]}
              labelOf={(region) => REGIONS[region] ?? region}
              onToggle={(region) => set('location', region)}
            />
          </View>
        </Card>
        <Card title={t('roomTags')}>
          <View style={[dim, !canEdit && styles.untouchable]}>
            <Chips tags={TAGS} chosen={values.tags} labelOf={(tag) => `#${tag}`} onToggle={toggle} />
          </View>
        </Card>
      </ScrollView>
      {canEdit && (
        <View style={styles.foot}>
          <ZefaGoldButton
            title={isUploading ? 'Uploading Logo...' : busy ? 'Saving Details...' : t('saveRoomDetails')}
            disabled={isUploading || busy}
            onPress={save}
          />
        </View>
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12, padding: 14 },
  notice: {
    padding: 12,
    borderRadius: 14,
    fontSize: 13,
    lineHeight: 19,
    color: '#cfe4ff',
    backgroundColor: 'rgba(80, 140, 255, 0.14)',
  },
  dim: { opacity: 0.55 },
  untouchable: { pointerEvents: 'none' },
  foot: { paddingHorizontal: 14, paddingVertical: 10 },
});
