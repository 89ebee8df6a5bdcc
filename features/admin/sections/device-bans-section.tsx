// Banned phones. No account can sign in on them.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { formatMoment } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import type { BannedDevice } from '@/shared/wire/admin-content';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Dialog } from '../dialog';
import { Choice, Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { PersonField, useAccountId } from '../person-field';
import { Chip, Fact, Pill } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { banDevice, listBannedDevices, unbanDevice } from './api';
import { PagedRows } from './paged-rows';
import { withText } from './with-text';

/**
 * Banning and unbanning both count as a change to the user lists as well as to the list of bans.
 */
const LISTS = [ADMIN_KEYS.bannedDevices, ADMIN_KEYS.users()];
/**
 * Only the start of a push token is displayed, but the filter searches all of it.
 */
const TOKEN_LETTERS = 32;

const accountOf = ({ username, email, userId }: BannedDevice) =>
  username
    ? `@${username}${email ? ` (${email})` : ''}`
    : userId
      ? `User: ${shortId(userId)}`
      : 'Hardware Ban';

export function DeviceBansSection() {
  const [filter, setFilter] = useState('');
  // The modal is mounted only while this is true, so its target, identifier and reason start
  // afresh each time.
  const [isBanning, setBanning] = useState(false);
  const list = useQuery({ queryKey: ADMIN_KEYS.bannedDevices, queryFn: listBannedDevices });
  // The count, the rows and the empty text all follow this filtered list, so a filter without
  // matches shows the same text as having no bans. `PagedRows` is keyed by the filter, so new
  // filter text mounts it again and its paging starts over.
  const shown = withText(list.data?.bannedDevices, filter, (ban) => [
    ban.deviceId,
    ban.pushToken,
    ban.username,
    ban.email,
    ban.userId,
    ban.reason,
  ]);
  // Shared by all rows, so every Unban button is busy while one ban is being lifted.
  const unban = useAction(unbanDevice, {
    changes: LISTS,
    failure: ['Unban Failed', 'Could not unban device'],
    onDone: () => AppAlert.alert('Success', 'Device has been unbanned.'),
  });
  // Describes the ban with the same words as its row, so the administrator can compare them. The
  // request needs only the id of the ban, not of the device or account.
  const askUnban = (ban: BannedDevice) =>
    askFirst(
      'Unban Device',
      `${accountOf(ban)}\n\nAre you sure you want to lift this device ban?`,
      'Unban',
      () => unban.run(ban._id),
    );

  return (
    <>
      <Section
        icon="phone-portrait"
        color="#ff7b7b"
        title="Device Bans"
        count={list.data && shown.length}
        load={list}
        empty={shown.length === 0 && 'No banned devices found.'}
        action={<Pill label="Ban Device" tone="danger" onPress={() => setBanning(true)} />}
        tools={
          <>
            <Text style={styles.note}>
              Permanent device bans lock out devices completely. No account can log in or register from a
              banned device.
            </Text>
            <SearchField
              value={filter}
              placeholder="Filter by deviceId, token, email, or user..."
              onChangeText={setFilter}
            />
          </>
        }
      >
        <PagedRows key={filter} rows={shown}>
          {(ban) => (
            <View key={ban._id} style={styles.row}>
              <View style={styles.top}>
                <Chip text="BANNED" tone="danger" />
                <Text numberOfLines={1} style={styles.account}>
                  {accountOf(ban)}
                </Text>
                <Pill label="Unban" tone="good" busy={unban.busy} onPress={() => askUnban(ban)} />
              </View>
              {!!ban.deviceId && (
                <Text selectable style={styles.code}>
                  {`Device ID: ${ban.deviceId}`}
                </Text>
              )}
              {!!ban.pushToken && (
                <Text style={styles.code}>{`Push Token: ${ban.pushToken.slice(0, TOKEN_LETTERS)}...`}</Text>
              )}
              <Fact text={`Reason: ${ban.reason}`} />
              <Fact text={formatMoment(ban.createdAt)} />
              {!!ban.until && <Fact text={`Ends ${formatMoment(ban.until)}`} />}
            </View>
          )}
        </PagedRows>
      </Section>
      {isBanning && <BanDeviceModal onClose={() => setBanning(false)} />}
    </>
  );
}

/**
 * Keeps the wording of each kind of target next to the function that builds its part of the
 * request. The modal spreads the result of `body` into the request, so exactly one of `userId`,
 * `deviceId` and `pushToken` is sent. The choices and the `Target` type are derived from these
 * keys, so a new entry appears in the modal by itself.
 */
const TARGETS = {
  user: {
    choice: 'User / Email / ID',
    label: 'User ID or Email',
    placeholder: 'e.g. 665f1c2ab4d0e8f7a9c31b52 or user@example.com',
    // Gets the account id if the typed text led to one, and otherwise the trimmed text.
    body: (userId: string) => ({ userId }),
  },
  device: {
    choice: 'Device ID',
    label: 'Raw Device Identifier',
    placeholder: 'e.g. android_12345678',
    body: (deviceId: string) => ({ deviceId }),
  },
  push: {
    choice: 'Push Token',
    label: 'Expo Push Token',
    placeholder: 'e.g. ExponentPushToken[...]',
    body: (pushToken: string) => ({ pushToken }),
  },
};
type Target = keyof typeof TARGETS;

function BanDeviceModal(props: { onClose: () => void }) {
  const close = useCloseIfMounted(props.onClose);
  const [target, setTarget] = useState<Target>('user');
  // Shared by the three targets, so switching between them keeps what was typed and sends it as
  // the other kind of identifier.
  const [text, setText] = useState('');
  // Can be edited or cleared. If only spaces are left, the request carries a fallback text, so a
  // ban is never sent without a reason.
  const [reason, setReason] = useState('Banned by administrator (permanent device ban)');
  // Hooks must run on every render, so for a device or push token the lookup gets empty text
  // instead of being skipped.
  const accountId = useAccountId(target === 'user' ? text : '');
  // The account found takes precedence over the typed text. For a device, " android_1 " becomes
  // "android_1". If this is empty, the dialog's action is disabled, so a ban without a target
  // can't be applied.
  const identifier = accountId || text.trim();
  const { label, placeholder, body } = TARGETS[target];
  // Going from a user to another target swaps the component, so React mounts a new field. The text
  // survives because it is held in this modal.
  const IdentifierField = target === 'user' ? PersonField : Field;
  const ban = useAction(banDevice, {
    changes: LISTS,
    failure: ['Ban Failed', 'Could not apply device ban'],
    onDone() {
      close();
      AppAlert.alert('Success', 'Device ban has been permanently applied.');
    },
  });
  return (
    <Dialog
      title="Permanent Device Ban"
      icon="phone-portrait"
      color="#ff6b6b"
      closesOutside
      action="Apply Device Ban"
      busyAction="Banning..."
      busy={ban.busy}
      disabled={!identifier}
      onAction={() =>
        ban.run({ reason: reason.trim() || 'Permanently banned by administrator', ...body(identifier) })
      }
      onClose={close}
    >
      <Text style={styles.note}>
        Permanently blocks this device hardware from ever logging in or registering with ANY account on
        Tavrio.
      </Text>
      <View accessibilityRole="radiogroup" style={styles.choices}>
        {(Object.keys(TARGETS) as Target[]).map((key) => (
          <Choice
            key={key}
            text={TARGETS[key].choice}
            isChosen={key === target}
            onPress={() => setTarget(key)}
          />
        ))}
      </View>
      <IdentifierField
        label={label}
        value={text}
        placeholder={placeholder}
        autoCapitalize="none"
        autoCorrect={false}
        onChangeText={setText}
      />
      <Field
        label="Ban Reason"
        value={reason}
        placeholder="Reason for audit log"
        multiline
        onChangeText={setReason}
      />
    </Dialog>
  );
}

/**
 * `account` takes the width left between the chip and the button, and a long name is cut to one
 * line instead of pushing the button out.
 */
const styles = StyleSheet.create({
  note: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  row: { gap: 3, padding: 10, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  account: { flex: 1, color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  code: { color: '#d4c9ea', fontFamily: 'monospace', fontSize: 11, lineHeight: 16 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
