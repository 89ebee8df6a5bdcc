/*
 * Shows a room's settings, admins, subscribers, bans and moderation log in one sheet with tabs.
 * The room's values pass through a record form: the cards show the form's values and write edits
 * back to it, and the save button sends them all together. The PIN and the super seat bypass the
 * form and are changed directly by their own cards. Saving closes the sheet before the server
 * answers, so the edits are kept in a map outside the component until they are accepted, and are
 * put back into the form when the sheet is mounted again.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SUPER_SEAT_INDEX, useSeatLayouts } from '@/features/rooms';
import { useRecordForm } from '@/hooks/use-record-form';
import { AppAlert } from '@/lib/alert';
import { askToDiscard } from '@/lib/ask-to-discard';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';
import { isSame } from '@/store/room/same';
import { useRoomStore } from '@/store/room.store';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScrollableTabs, type Tab } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { AppointAdminModal } from './appoint-admin-modal';
import { useAdminLimit } from './parts/admin-limit';
import { AdminsTab } from './people/admins-tab';
import { BannedTab } from './people/banned-tab';
import { RoomModerationLogPanel } from './people/moderation-log-panel';
import { SubscribersTab } from './people/subscribers-tab';
import { Card, CardInput } from './settings/card';
import { LogoCard } from './settings/logo-card';
import { PinCard } from './settings/pin-card';
import { saveRoom } from './settings/save-room';
import { SeatCapacityCard, SuperSeatCard } from './settings/seat-cards';
import { TagsCards } from './settings/tags-cards';

interface RoomSettingsModalProps {
  visible: boolean;
  room: RoomSnapshot;
  /**
   * Decides most of the settings tab: the logo, texts, PIN and tags are shown to the owner alone,
   * and a save by anybody else sends just the seat count.
   */
  isOwner: boolean;
  isRoomAdmin: boolean;
  isOfficial: boolean;
  /** The user is the owner, or an administrator of the application. */
  canManage: boolean;
  /**
   * Adds the log and the right to unban for a user who has no `canManage`.
   */
  isModerator: boolean;
  currentUserId: string | null;
  inRoomUsers: UserIdentity[];
  onClose: () => void;
  /**
   * Called after a successful save, and handed to the tabs and cards that change the room
   * themselves.
   */
  onUpdated: () => void;
}

interface Unsaved {
  /**
   * The edited values by field name. The names must be those of `record` in the component, because
   * `restore` looks them up there.
   */
  changes: object;
  /** The room's values when the changes were made. A field that has changed since keeps its newer value. */
  original: Record<string, unknown>;
}

/** Changes that the server has not accepted yet, by user and room. They reappear when the sheet reopens. */
const unsaved = new Map<string, Unsaved>();

/**
 * `logs` is a valid key for everybody, but its tab and its panel both depend on `canModerate`.
 */
type TabKey = 'settings' | 'admins' | 'subscribers' | 'banned' | 'logs';

/** The settings and lists of a room. Everybody can read them, and the people in charge can change them. */
export function RoomSettingsModal(props: RoomSettingsModalProps) {
  const { visible, room, isOwner, canManage, isModerator, currentUserId, onClose, onUpdated } = props;
  const { t } = useTranslation('rooms');
  const [tab, setTab] = useState<TabKey>('settings');
  const [isAppointing, setAppointing] = useState(false);
  // Reported by the logo card. While it is true, the save button shows that it is loading, and
  // closing asks first even if no field has changed.
  const [isUploading, setUploading] = useState(false);
  // Covers the seat count, the super seat and the save button. It is separate from `canManage`,
  // which the lists of admins and subscribers use.
  const canEditLayout = isOwner || props.isRoomAdmin || props.isOfficial;
  const canModerate = canManage || isModerator;
  const { defaultLayout } = useSeatLayouts();
  const adminLimit = useAdminLimit(room);
  // The room in the shape of the form. Missing texts become empty strings and missing tags an
  // empty list, so the inputs have a value to show. A seat count of 0 or none becomes the default
  // layout.
  const record = {
    roomName: room.roomName,
    description: room.description ?? '',
    welcomeMessage: room.welcomeMessage ?? '',
    maxSeats: room.maxSeats || defaultLayout,
    photoUrl: room.photoUrl,
    tags: room.tags ?? [],
  };
  // `record` is built anew on each render, so unedited fields follow the room while edited ones
  // keep what the user typed.
  const form = useRecordForm(room._id, record);
  const { values } = form;
  // Contains the user as well as the room, so that another account on the same device does not get
  // these edits.
  const unsavedKey = `${currentUserId} ${room._id}`;

  // The user has lost the admin role while the sheet is open.
  const isDismissed = useRoomStore((state) => state.shouldCloseAdminSheet);
  // The flag is lowered before closing. If it stayed up, the effect below would close the sheet
  // again as soon as it was next opened.
  const leave = useEvent(() => {
    useRoomStore.getState().setShouldCloseAdminSheet(false);
    onClose();
  });
  useEffect(() => {
    if (visible && isDismissed) leave();
  }, [visible, isDismissed]);

  // Puts back those edits whose field still has the value it had when they were saved. If "Lounge"
  // was changed to "Mehfil" and the room is still called "Lounge", the form gets "Mehfil"; if the
  // room has been renamed meanwhile, the new name stays. The entry is then deleted whole: what was
  // restored now lives in the form, and the rest is given up.
  const restore = useEvent(() => {
    const { changes, original } = unsaved.get(unsavedKey) ?? { changes: {}, original: {} };
    for (const [name, value] of Object.entries(changes)) {
      const field = name as keyof typeof record;
      if (isSame(original[field], record[field])) form.set(field, value);
    }
    unsaved.delete(unsavedKey);
  });
  // Runs once for each mount. A change of `visible` alone does not bring stored edits back.
  useEffect(() => restore(), []);

  // Closes first and sends afterwards. It calls `onClose` directly, because the sheet's own close
  // handler would see the unsaved changes and ask whether to discard them.
  const save = async () => {
    tapFirmly();
    onClose();
    // Stored before sending: `saveRoom` reports an error before it resolves, and the user may reopen the sheet at once.
    const sent = { changes: form.changes, original: record };
    unsaved.set(unsavedKey, sent);
    // The texts are trimmed only here, so the user can type spaces freely. A logo of null is
    // passed as undefined.
    const allSettings = {
      roomName: values.roomName.trim(),
      description: values.description.trim(),
      welcomeMessage: values.welcomeMessage.trim(),
      maxSeats: values.maxSeats,
      photoUrl: values.photoUrl ?? undefined,
      tags: values.tags,
    };
    // Anybody but the owner sends the seat count alone. Without a room name, `saveRoom` also
    // leaves the name, logo and tags in the store as they are. On failure this returns early,
    // which keeps the stored edits for the next opening.
    if (!(await saveRoom(room, isOwner ? allSettings : { maxSeats: values.maxSeats }))) return;
    // Compares the object itself, not its contents. If the user has reopened the sheet and saved
    // again while this request was under way, the map holds the newer entry, which must stay until
    // its own request succeeds.
    if (unsaved.get(unsavedKey) === sent) unsaved.delete(unsavedKey);
    onUpdated();
  };
  // Asks first when the new size would take away an occupied seat. Indexes start at 0, so 5 seats
  // keep 0 to 4, and a user on seat 6 leads to the question. The super seat does not count,
  // because its index is not part of the capacity.
  const askToSave = () => {
    const removesSomebody = room.seatsArray.some(
      ({ seatIndex, userId }) => userId && seatIndex >= values.maxSeats && seatIndex !== SUPER_SEAT_INDEX,
    );
    if (!removesSomebody) return void save();
    AppAlert.alert(t('smallerStageTitle'), t('smallerStageBody'), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:save'), onPress: () => void save() },
    ]);
  };

  const tabs: Tab<TabKey>[] = [
    // Without the emoji at the start of the text, because the tab has an icon.
    { key: 'settings', icon: 'settings', label: t('Settings').replace(/^\P{L}+/u, '') },
    { key: 'admins', icon: 'shield', label: `Admins (${room.admins?.length ?? 0}/${adminLimit})` },
    { key: 'subscribers', icon: 'star', label: `Subs (${room.subscribers?.length ?? 0})` },
    { key: 'banned', icon: 'ban', label: t('banned') },
  ];
  // The panel below checks `canModerate` again, since `tab` can still be `logs` after the user has
  // lost that right.
  if (canModerate) tabs.push({ key: 'logs', icon: 'list', label: 'Logs' });
  const selectTab = (key: TabKey) => {
    tapLightly();
    setTab(key);
  };
  // The key on the scroll view mounts it afresh for each tab, so a tab does not inherit the scroll
  // position of the last one. The save button is disabled for an owner whose room name is blank,
  // and "   " counts as blank because it is trimmed. Others are not held up by the name, which
  // they do not send.
  return (
    <RoomSheet
      visible={visible}
      onClose={() =>
        isUploading || Object.keys(form.changes).length > 0 ? askToDiscard(onClose) : onClose()
      }
      title={t('roomManagement')}
      subtitle={t('settingsSubtitle')}
      height="85%"
    >
      <ScrollableTabs tabs={tabs} activeKey={tab} onSelect={selectTab} look="gold" style={styles.tabs} />
      {tab === 'subscribers' ? (
        <SubscribersTab room={room} myUserId={currentUserId} canManage={canManage} onUpdated={onUpdated} />
      ) : (
        <ScrollView
          key={tab}
          bounces={false}
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          style={styles.body}
          contentContainerStyle={styles.content}
        >
          {tab === 'settings' && (
            <>
              {!canEditLayout && (
                <Text style={styles.notice}>{`🔒 ${t('roomSettingsAndLayoutCanOnly')}`}</Text>
              )}
              {!isOwner && props.isOfficial && (
                <Text style={styles.notice}>
                  Staff access: you can manage this room. Your changes are logged.
                </Text>
              )}
              {isOwner && (
                <>
                  <LogoCard
                    roomId={room._id}
                    photoUrl={values.photoUrl}
                    onBusy={setUploading}
                    onChange={(photoUrl) => form.set('photoUrl', photoUrl)}
                  />
                  <Card title={t('roomName')}>
                    <CardInput
                      accessibilityLabel={t('roomName')}
                      placeholder="Enter room name..."
                      value={values.roomName}
                      onChangeText={(text) => form.set('roomName', text)}
                    />
                  </Card>
                  <Card
                    title={t('descriptionWelcomeAnnouncement')}
                    note="Setting a room notice completes the Newbie Quest (+12,000 Coins)."
                  >
                    <CardInput
                      accessibilityLabel={t('descriptionWelcomeAnnouncement')}
                      placeholder="What's this room about? Write a welcome notice..."
                      multiline
                      value={values.description}
                      onChangeText={(text) => form.set('description', text)}
                    />
                  </Card>
                  <Card
                    title="Welcome Message / Rules"
                    note="Setting a welcome message or rules completes the Newbie Quest (+8,000 Coins)."
                  >
                    <CardInput
                      accessibilityLabel="Welcome Message / Rules"
                      placeholder="Enter welcome message or room rules for visitors..."
                      multiline
                      maxLength={200}
                      value={values.welcomeMessage}
                      onChangeText={(text) => form.set('welcomeMessage', text)}
                    />
                  </Card>
                </>
              )}
              <SeatCapacityCard
                count={values.maxSeats}
                canEdit={canEditLayout}
                onChange={(count) => form.set('maxSeats', count)}
              />
              {canEditLayout && <SuperSeatCard room={room} onUpdated={onUpdated} />}
              {isOwner && (
                <>
                  <PinCard room={room} />
                  <TagsCards tags={values.tags} onChange={(tags) => form.set('tags', tags)} />
                </>
              )}
            </>
          )}
          {tab === 'admins' && (
            <AdminsTab
              room={room}
              myUserId={currentUserId}
              canManage={canManage}
              onAppoint={() => setAppointing(true)}
              onUpdated={onUpdated}
            />
          )}
          {tab === 'banned' && <BannedTab roomId={room._id} canUnban={canModerate} onUpdated={onUpdated} />}
          {tab === 'logs' && canModerate && <RoomModerationLogPanel roomId={room._id} />}
        </ScrollView>
      )}
      {tab === 'settings' && canEditLayout && (
        <View style={styles.bar}>
          <PrimaryButton
            label={isOwner ? 'Save Room Settings' : 'Save Seat Capacity'}
            // Saving closes the sheet, and a logo that arrives later would be lost.
            loading={isUploading}
            disabled={isOwner && !values.roomName.trim()}
            onPress={askToSave}
          />
        </View>
      )}
      {isAppointing && (
        <AppointAdminModal
          visible
          room={room}
          inRoomUsers={props.inRoomUsers}
          onAdminAppointed={onUpdated}
          onClose={() => setAppointing(false)}
        />
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 16, marginVertical: 10 },
  body: { flex: 1 },
  content: { gap: 12, paddingHorizontal: 16, paddingBottom: 20 },
  notice: {
    padding: 12,
    borderRadius: 14,
    fontSize: 13,
    lineHeight: 19,
    color: hues.gold[200],
    backgroundColor: 'rgba(255, 201, 60, 0.12)',
  },
  bar: { paddingHorizontal: 16, paddingTop: 10 },
});
