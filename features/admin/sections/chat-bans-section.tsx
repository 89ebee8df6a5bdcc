// Users who may not write in the chat of one room or of all rooms.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { formatMoment } from '@/lib/formatters';
import type { AdminChatBan } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { SearchField } from '@/ui/primitives/search-field';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Dialog } from '../dialog';
import { Choice, Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { whoIs } from '../person';
import { PersonField, useAccountId } from '../person-field';
import { Fact, Pill } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { createAdminChatBan, listAdminChatBans, revokeAdminChatBan } from './api';
import { PagedRows } from './paged-rows';
import { withText } from './with-text';

const LISTS = [ADMIN_KEYS.chatBans()];
const SCOPES = [
  { key: 'all', label: 'All Bans' },
  { key: 'global', label: 'Global Bans' },
  { key: 'room', label: 'Room Bans' },
] as const;

export function ChatBansSection() {
  const [scope, setScope] = useState<(typeof SCOPES)[number]['key']>('all');
  const [filter, setFilter] = useState('');
  const [isBanning, setBanning] = useState(false);
  const list = useQuery({
    queryKey: ADMIN_KEYS.chatBans(scope),
    queryFn: () => listAdminChatBans({ scope }),
  });
  const shown = withText(list.data?.bans, filter, (ban) => [
    ban.userId,
    ban.user?.displayName,
    ban.user?.username,
    ban.user?.displayId,
    ban.roomId,
    ban.roomName,
    ban.bannedBy,
    ban.reason,
  ]);
  const revoke = useAction(revokeAdminChatBan, {
    changes: LISTS,
    failure: ['Revocation Failed', 'Could not revoke chat ban'],
    onDone: () => AppAlert.alert('Success', 'Chat ban revoked.'),
  });
  const askRevoke = ({ userId, user, roomId }: AdminChatBan) =>
    askFirst('Revoke Chat Ban', `${whoIs(userId, user)}\n\nLift this chat ban now?`, 'Revoke', () =>
      revoke.run(userId, roomId),
    );

  return (
    <>
      <Section
        icon="chatbubbles"
        color="#ff9f5a"
        title="Chat Bans"
        count={list.data && shown.length}
        load={list}
        action={<Pill label="Add Chat Ban" tone="danger" onPress={() => setBanning(true)} />}
        tools={
          <>
            <Text style={styles.note}>
              Chat bans block room chat typing and image sending. Login, voice seats, gifts, and room entry
              remain fully accessible.
            </Text>
            <Tabs look="violet" tabs={SCOPES} activeKey={scope} onSelect={setScope} />
            <SearchField
              value={filter}
              placeholder="Filter by user ID, room ID, reason..."
              onChangeText={setFilter}
            />
          </>
        }
      >
        {shown.length === 0 && (
          <View style={styles.none}>
            <Icon name="checkmark-circle" size={36} color={colors.status.success} />
            <Text style={styles.note}>No active chat bans found</Text>
          </View>
        )}
        <PagedRows key={`${scope} ${filter}`} rows={shown}>
          {(ban) => <BanRow key={ban.id} ban={ban} isBusy={revoke.busy} onRevoke={() => askRevoke(ban)} />}
        </PagedRows>
      </Section>
      {isBanning && <ApplyChatBanModal onClose={() => setBanning(false)} />}
    </>
  );
}

function BanRow({ ban, isBusy, onRevoke }: { ban: AdminChatBan; isBusy: boolean; onRevoke: () => void }) {
  const { userId, user, scope, roomId, roomName, reason, expiresAt, bannedBy, bannedByName } = ban;
  const isGlobal = scope === 'global';
  const badge = isGlobal ? 'GLOBAL' : roomId ? `ROOM: ${roomName ?? roomId.slice(-6)}` : 'SPECIFIC';
  return (
    <View style={styles.row}>
      <View style={styles.top}>
        <Text style={[styles.badge, isGlobal ? styles.global : styles.room]}>{badge}</Text>
        <Pill label="Revoke" tone="danger" busy={isBusy} onPress={onRevoke} />
      </View>
      <Text selectable style={styles.user}>
        {whoIs(userId, user)}
      </Text>
      {!!reason && <Fact text={`Reason: ${reason}`} />}
      <Text style={styles.note}>
        {'Expires: '}
        <Text style={expiresAt ? styles.ends : styles.forGood}>
          {expiresAt ? formatMoment(expiresAt) : 'Permanent'}
        </Text>
        {` · Banned by: ${bannedByName || bannedBy?.slice(-6) || 'Staff'}`}
      </Text>
    </View>
  );
}

/** In minutes. A permanent ban lasts ten years. */
export const ADMIN_CHAT_BAN_DURATION_OPTIONS = [
  ['10 Mins', 10],
  ['1 Hour', 60],
  ['24 Hours', 1_440],
  ['7 Days', 10_080],
  ['30 Days', 43_200],
  ['Permanent', 5_256_000],
] as const;

function ApplyChatBanModal(props: { onClose: () => void }) {
  const close = useCloseIfMounted(props.onClose);
  const [user, setUser] = useState('');
  const [isEverywhere, setEverywhere] = useState(true);
  const [room, setRoom] = useState('');
  const [durationMinutes, setDuration] = useState<number>(60);
  const [reason, setReason] = useState('');
  const userId = useAccountId(user);
  const roomId = isEverywhere ? undefined : room.trim();
  const ban = useAction(createAdminChatBan, {
    changes: LISTS,
    failure: ['Chat Ban Failed', 'Could not apply chat ban'],
    onDone() {
      AppAlert.alert('Success', 'Chat ban applied successfully.');
      close();
    },
  });
  return (
    <Dialog
      title="Apply Chat Ban"
      icon="chatbubbles"
      color="#ff6b6b"
      maxWidth={420}
      closesOutside
      action="Apply Chat Ban"
      busyAction="Applying..."
      busy={ban.busy}
      disabled={!userId || roomId === ''}
      onAction={() => ban.run(userId, { durationMinutes, reason: reason.trim() || undefined, roomId })}
      onClose={close}
    >
      <PersonField
        label="Target User ID *"
        placeholder="User ID or Custom ID"
        value={user}
        onChangeText={setUser}
      />
      <Text style={styles.label}>Scope</Text>
      <View accessibilityRole="radiogroup" style={styles.choices}>
        <Choice text="Global (All Rooms)" isChosen={isEverywhere} onPress={() => setEverywhere(true)} />
        <Choice text="Specific Room" isChosen={!isEverywhere} onPress={() => setEverywhere(false)} />
      </View>
      {!isEverywhere && (
        <Field
          label="Room ID *"
          value={room}
          placeholder="Enter Room ID"
          autoCapitalize="none"
          autoCorrect={false}
          onChangeText={setRoom}
        />
      )}
      <Text style={styles.label}>Duration</Text>
      <View accessibilityRole="radiogroup" style={styles.choices}>
        {ADMIN_CHAT_BAN_DURATION_OPTIONS.map(([label, minutes]) => (
          <Choice
            key={label}
            text={label}
            isChosen={minutes === durationMinutes}
            onPress={() => setDuration(minutes)}
          />
        ))}
      </View>
      <Field
        label="Reason (optional)"
        value={reason}
        placeholder="e.g. Inappropriate language in room chat"
        onChangeText={setReason}
      />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  note: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  none: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  row: { gap: 3, padding: 10, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  badge: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '800',
  },
  global: { backgroundColor: 'rgba(192, 132, 252, 0.2)', color: '#d3a6ff' },
  room: { backgroundColor: 'rgba(76, 141, 255, 0.2)', color: '#8fbcff' },
  user: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  ends: { color: '#ffc46b', fontWeight: '700' },
  forGood: { color: '#ff8f8f', fontWeight: '700' },
  label: { color: '#e4dafa', fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
