// Bans, mutes and releases a user in the whole application. Not used yet.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { tempBanUser, tempMuteUser, unbanUser, unmuteUser } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { AppAlert, type DialogButton } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { formatMoment } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import { protectionOf } from '@/shared/staff-rights';
import type { ModerationUser } from '@/shared/wire/room-administration';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { OfficialBadge } from '@/ui/identity/official-badge';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues, spacing } from '@/ui/theme';
import { BAN_DURATION_OPTIONS, MUTE_DURATION_OPTIONS } from './durations';
import { MODERATION_KEYS } from './keys';

export { BAN_DURATION_OPTIONS, MUTE_DURATION_OPTIONS } from './durations';

/**
 * The first entry is the initial reason of the ban form, so reordering the list changes the
 * default. The texts serve as list keys in `Chips` and must differ from each other.
 */
const BAN_REASON_PRESETS = [
  'Violating Community Guidelines',
  'Harassment & Abusive Behavior',
  'Spamming / Unauthorized Ads',
  'Inappropriate Profile/Room Content',
  'Underage Account',
];
/**
 * The first entry is the initial reason for a mute, as with the bans above.
 */
const MUTE_REASON_PRESETS = [
  'Disruptive Voice Behavior',
  'Playing Loud / Noise Audio',
  'Vulgar Language in Chat/Stage',
  'Spamming Room Chat',
];

/**
 * `onClose` is called when the sheet is dismissed and again as the last step of a successful
 * action. Without `user` nothing is shown, even if `visible` is true. A missing `currentUserRole`
 * counts as an official who is not an admin.
 */
interface ModerationActionModalProps {
  visible: boolean;
  user?: ModerationUser | null;
  currentUserRole?: { isAdmin?: boolean } | null;
  onClose: () => void;
  /** Gets a short description of the action. */
  onSuccess?: (summary: string) => void;
}

/**
 * Holds the input and runs the deeds, while `Sheet` draws the form and prepares them. The state
 * sits here because `Sheet` is unmounted whenever the modal is hidden, and would lose it.
 */
export function ModerationActionModal({ visible, user, ...props }: ModerationActionModalProps) {
  // Keeps the input while the component is mounted, even for another user.
  const [mode, setMode] = useState<Mode>('ban');
  // One form for each mode. A ban set to "Permanent" therefore never reaches the mute form, whose
  // durations lack that row. Both initial labels must exist in their lists of durations, since the
  // handlers look up the row by its label.
  const [forms, setForms] = useState<Record<Mode, Form>>({
    ban: { label: '1 Hour', reason: BAN_REASON_PRESETS[0]! },
    mute: { label: '1 Hour', reason: MUTE_REASON_PRESETS[0]! },
  });
  // A single `useDeed` serves all four actions, with the prepared deed as the argument of `run`.
  // So `busy` covers whichever action is running and disables every action button of the sheet,
  // and the callbacks below can read their texts from the deed.
  const { busy, run } = useDeed((deed: Deed) => deed.run(), {
    changes: MODERATION_KEYS,
    // A function instead of a fixed title and text, because the fallback differs from deed to
    // deed.
    failure: (error, { fallback }) => showOutcome(error, 'Error', fallback),
    // The parent hears of the result before it is told to close, so `onSuccess` runs while the
    // modal is still open. After a ban of one hour it gets "User banned (1 Hour)". A failure skips
    // all of this, so the sheet stays open with its input.
    onDone(_, { done, summary }) {
      AppAlert.alert('Success', done);
      props.onSuccess?.(summary);
      props.onClose();
    },
  });
  // Must stay below the hooks: React requires the same hooks in every render. Past this line
  // `user` is certain to be set, which `Sheet` relies on.
  if (!visible || !user) return null;
  return (
    <Sheet
      user={user}
      mode={mode}
      onMode={setMode}
      form={forms[mode]}
      onForm={(form) => setForms({ ...forms, [mode]: form })}
      isBusy={busy}
      onDo={run}
      {...props}
    />
  );
}

/**
 * Also the key of the record of forms and of the tabs, so a new mode needs an entry in each.
 */
type Mode = 'ban' | 'mute';

interface Form {
  /** The label of the selected duration. */
  label: string;
  /**
   * Holds a preset or the official's own text; nothing records which of the two it is.
   */
  reason: string;
}

/**
 * An action prepared as data: what to ask, what to call and what to say afterwards. `ask` uses the
 * first part, and `useDeed` in the parent uses the rest once the official agrees.
 */
interface Deed {
  /** Title and message of the question that comes first. */
  title: string;
  message: string;
  button: Pick<DialogButton, 'text' | 'style'>;
  /**
   * Closes over the user, duration and reason of the render in which the question was built. What
   * is sent is thus exactly what the question named.
   */
  run: () => Promise<unknown>;
  /** The message after a success. */
  done: string;
  /** What `onSuccess` gets. */
  summary: string;
  /** The message after a failure for which the server gives no reason. */
  fallback: string;
}

/**
 * Leaves out what the parent deals with itself: visibility, a possibly missing user, and the
 * report of success.
 */
interface SheetProps extends Omit<ModerationActionModalProps, 'visible' | 'user' | 'onSuccess'> {
  user: ModerationUser;
  mode: Mode;
  onMode: (mode: Mode) => void;
  form: Form;
  onForm: (form: Form) => void;
  isBusy: boolean;
  onDo: (deed: Deed) => unknown;
}

/**
 * A press on a button calls one of the four handlers, which builds a `Deed` and passes it to
 * `ask`. Only the confirm button of that question hands the deed to `onDo`, so no handler contacts
 * the server directly. If `protectionOf` finds the user protected, an explanation takes the place
 * of tabs, durations, reasons and the apply button.
 */
function Sheet(props: SheetProps) {
  const { user, mode, onMode, form, onForm, isBusy, onDo, currentUserRole, onClose } = props;
  // Some translations begin with a space, hence `trim` below.
  const { t } = useTranslation('common');
  const bottom = useBottomInset();
  const { userId, banStatus, mutedUntil, isAdmin, isGlobalModerator, officialTier, country } = user;
  // Falls back on empty names, too, so the questions and messages always have something to call
  // the user.
  const name = user.displayName || user.username || 'User';
  const isMuted = useIsInFuture(mutedUntil);
  // Called even for a user without a ban, since a hook must not depend on a condition.
  const isBanRunning = useIsInFuture(banStatus?.bannedUntil);
  // The flag alone is not enough: a ban whose end has passed no longer counts. With `isBanned`
  // true and an end yesterday this is false; with no end at all it is true, as for a permanent
  // ban.
  const isBanned = !!banStatus?.isBanned && (!banStatus.bannedUntil || isBanRunning);
  // Compares the official's role with the target's. An admin is protected even from another admin,
  // and a global moderator from an official who is not an admin. The result also selects the
  // explanation shown.
  const protection = protectionOf({ isAdmin: currentUserRole?.isAdmin }, { isAdmin, isGlobalModerator });

  // The cancel button comes first and the confirm button second, an order the tests depend on.
  // `void` drops the promise, because the dialog does not wait for the deed.
  const ask = (deed: Deed) =>
    AppAlert.alert(deed.title, deed.message, [
      { text: t('cancel'), style: 'cancel' },
      { ...deed.button, onPress: () => void onDo(deed) },
    ]);

  const handleApplyBan = () => {
    // The `!` holds because the label starts as "1 Hour" and changes only through chips made from
    // this same list.
    const { label, days } = BAN_DURATION_OPTIONS.find((row) => row.label === form.label)!;
    ask({
      title: 'Confirm Ban',
      message: `Are you sure you want to ban ${name} for ${label}?\n\nReason: ${form.reason}`,
      button: { text: 'Ban User', style: 'destructive' },
      // The length is sent in days alone, so short bans are fractions: "6 Hours" is 360 / 1,440 =
      // 0.25, while "Permanent" is 5,256,000 / 1,440 = 3,650.
      run: () => tempBanUser(userId, days, form.reason),
      done: `User ${name} has been banned for ${label}.`,
      summary: `User banned (${label})`,
      fallback: 'Failed to ban user.',
    });
  };
  const handleApplyMute = () => {
    // Looks in the list for mutes, which ends at "1 Year". The label comes from the mute form, so
    // it cannot be the "Permanent" of a ban.
    const { label, minutes } = MUTE_DURATION_OPTIONS.find((row) => row.label === form.label)!;
    ask({
      title: 'Confirm Mute',
      message: `Are you sure you want to mute ${name} app-wide for ${label}?\n\nReason: ${form.reason}`,
      button: { text: 'Mute User', style: 'destructive' },
      // Mutes are sent in minutes, not in days as bans are: "1 Day" goes out as 1,440.
      run: () => tempMuteUser(userId, minutes, form.reason),
      done: `User ${name} has been muted for ${label}.`,
      summary: `User muted (${label})`,
      fallback: 'Failed to mute user.',
    });
  };
  // Uses nothing from the form, so the selected tab and any typed reason have no effect on it. The
  // button has no destructive style, since this lifts a restriction.
  const handleUnban = () =>
    ask({
      title: 'Confirm Unban',
      message: `Remove ban restrictions for ${name}?`,
      button: { text: 'Unban' },
      run: () => unbanUser(userId),
      done: `${name} has been unbanned.`,
      summary: 'User unbanned',
      fallback: 'Failed to unban user.',
    });
  const handleUnmute = () =>
    ask({
      title: 'Confirm Unmute',
      message: `Restore voice and chat access for ${name}?`,
      button: { text: 'Unmute' },
      run: () => unmuteUser(userId),
      done: `${name} has been unmuted.`,
      summary: 'User unmuted',
      fallback: 'Failed to unmute user.',
    });

  // Options, presets, colour and the handler of the apply button all follow from this one flag, so
  // they switch together with the tab.
  const isBan = mode === 'ban';
  const options = isBan ? BAN_DURATION_OPTIONS : MUTE_DURATION_OPTIONS;
  const presets = isBan ? BAN_REASON_PRESETS : MUTE_REASON_PRESETS;
  const color = isBan ? hues.red[500] : hues.amber[500];
  // Preset chips and the text field share `form.reason`. Choosing a preset fills the field, and
  // editing that text unchecks the chip, because it no longer matches. `keyboardShouldPersistTaps`
  // lets a tap on a chip or button count at once while the keyboard is open; without it the first
  // tap would only close the keyboard. The bottom inset is added to the padding so that the last
  // button can scroll clear of the screen's edge.
  return (
    <RoomSheet visible onClose={onClose} title={`🛡️ ${t('moderationCenter')}`} maxHeight="90%">
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: spacing.xl + bottom }]}
      >
        <View style={styles.person}>
          <Avatar uri={user.avatarUrl} label={name} avatarFrame={user.avatarFrame} size={50} />
          <View style={styles.words}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {(isAdmin || isGlobalModerator) && (
              <View style={styles.badge}>
                <OfficialBadge tier={officialTier || 'manager'} country={country} size="small" />
              </View>
            )}
            <Text style={styles.note}>{`ID: ${shortId(userId)}`}</Text>
          </View>
        </View>
        {isBanned && (
          <ActiveSanction
            title={`🚫 ${t('accountCurrentlyBanned')}`}
            text={
              banStatus?.banType === 'permanent'
                ? 'Permanently Banned'
                : `Banned until: ${banStatus?.bannedUntil ? formatMoment(banStatus.bannedUntil) : 'Temporary'}`
            }
            reason={banStatus?.reason}
            color={hues.red[500]}
            button={`🔓 ${t('Unban').trim()}`}
            buttonColor={hues.green[600]}
            isBusy={isBusy}
            onPress={handleUnban}
          />
        )}
        {isMuted && (
          <ActiveSanction
            title={`🔇 ${t('AppwideMuteActive').trim()}`}
            text={`Muted until: ${formatMoment(mutedUntil!)}`}
            color={hues.amber[500]}
            button={`🔊 ${t('Unmute').trim()}`}
            buttonColor={hues.blue[600]}
            isBusy={isBusy}
            onPress={handleUnmute}
          />
        )}
        {protection ? (
          <View style={[styles.sanction, styles.protected]}>
            <Icon name="shield-checkmark" size={26} color={hues.gold[500]} />
            <View style={styles.words}>
              <Text style={styles.protectedTitle}>{t('protectedAccount')}</Text>
              <Text style={styles.note}>
                {protection === 'admin'
                  ? 'Platform administrators hold platform immunity and cannot be moderated.'
                  : 'Officials cannot moderate other Officials. Only Platform Admins may moderate official accounts.'}
              </Text>
            </View>
          </View>
        ) : (
          <>
            <Tabs
              tabs={[
                { key: 'ban', label: `🚫 ${t('banUser')}` },
                { key: 'mute', label: `🔇 ${t('AppwideMute').trim()}` },
              ]}
              activeKey={mode}
              onSelect={onMode}
            />
            <Text style={styles.heading}>
              {isBan ? t('selectBanDuration') : t('selectMuteDurationAppwideAcrossAll')}
            </Text>
            <Chips
              texts={options.map(({ label }) => label)}
              chosen={form.label}
              color={color}
              onChoose={(label) => onForm({ ...form, label })}
            />
            <Text style={styles.heading}>{isBan ? t('reasonForBan') : t('reasonForMute')}</Text>
            <Chips
              texts={presets}
              chosen={form.reason}
              color={color}
              onChoose={(reason) => onForm({ ...form, reason })}
            />
            <TextInput
              accessibilityLabel="Or enter custom reason..."
              placeholder="Or enter custom reason..."
              placeholderTextColor="#7c7399"
              maxLength={120}
              value={form.reason}
              onChangeText={(reason) => onForm({ ...form, reason })}
              style={styles.field}
            />
            <Pressable
              disabled={isBusy}
              onPress={isBan ? handleApplyBan : handleApplyMute}
              style={[styles.apply, { backgroundColor: color }]}
            >
              {isBusy ? (
                <ActivityIndicator size="small" color={hues.white} />
              ) : (
                <Text style={[styles.applyText, !isBan && styles.dark]}>
                  {isBan ? t('applyBanRestrictions') : t('applyAppwideMute')}
                </Text>
              )}
            </Pressable>
          </>
        )}
      </ScrollView>
    </RoomSheet>
  );
}

interface ActiveSanctionProps {
  title: string;
  text: string;
  /**
   * Only the ban passes one. Null, undefined or an empty text leaves the line out.
   */
  reason?: string | null;
  /**
   * Must have the form #rrggbb, because the alpha is appended as two hex digits: "88" (about 53%)
   * for the border and "1f" (about 12%) for the fill.
   */
  color: string;
  button: string;
  buttonColor: string;
  isBusy: boolean;
  onPress: () => void;
}

/** An active ban or mute, with a button to end it. */
const ActiveSanction = ({
  title,
  text,
  reason,
  color,
  button,
  buttonColor,
  isBusy,
  onPress,
}: ActiveSanctionProps) => (
  <View style={[styles.sanction, { borderColor: `${color}88`, backgroundColor: `${color}1f` }]}>
    <View style={styles.words}>
      <Text style={styles.sanctionTitle}>{title}</Text>
      <Text style={styles.note}>{text}</Text>
      {reason && <Text style={styles.note}>{`Reason: ${reason}`}</Text>}
    </View>
    <Pressable disabled={isBusy} onPress={onPress} style={[styles.lift, { backgroundColor: buttonColor }]}>
      <Text style={styles.liftText}>{button}</Text>
    </Pressable>
  </View>
);

/**
 * Serves both durations and reasons, so it knows nothing but texts. The choice is found by
 * comparing texts, and each text is also the list key, so duplicates would clash.
 */
interface ChipsProps {
  texts: string[];
  /**
   * May match none of the texts, as with a reason the official typed. Then no chip is checked.
   */
  chosen: string;
  color: string;
  onChoose: (text: string) => void;
}

const Chips = ({ texts, chosen, color, onChoose }: ChipsProps) => (
  <View style={styles.chips}>
    {texts.map((text) => {
      // Matches the last duration for bans; no preset reason has this text. The style for the
      // chosen chip comes later in the array, so a selected "Permanent" takes the colours of the
      // selection.
      const isForGood = text === 'Permanent';
      return (
        <Pressable
          key={text}
          accessibilityRole="radio"
          accessibilityState={{ checked: text === chosen }}
          onPress={() => onChoose(text)}
          style={[
            styles.chip,
            isForGood && styles.forGood,
            text === chosen && { backgroundColor: color, borderColor: color },
          ]}
        >
          <Text
            style={[styles.chipText, isForGood && styles.forGoodText, text === chosen && styles.chosenText]}
          >
            {text}
          </Text>
        </Pressable>
      );
    })}
  </View>
);

/**
 * `sanction` sets a border width but no colour, so each use adds its own: `ActiveSanction` from
 * its `color`, the protected notice from `protected`. `dark` overrides the white of `applyText`
 * for the amber mute button and must follow it in the array. `words` takes the remaining width,
 * which keeps the lift button at its natural size beside long texts.
 */
const styles = StyleSheet.create({
  content: { gap: 12, padding: 16 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, gap: 2 },
  name: { color: hues.white, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  badge: { alignItems: 'flex-start' },
  note: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  sanction: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    padding: 12,
    borderRadius: 14,
    borderWidth: 1,
  },
  sanctionTitle: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  lift: { minHeight: 40, justifyContent: 'center', paddingHorizontal: 13, borderRadius: 12 },
  liftText: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  protected: { borderColor: 'rgba(255, 200, 77, 0.5)', backgroundColor: 'rgba(255, 200, 77, 0.1)' },
  protectedTitle: { color: hues.gold[500], fontSize: 14, lineHeight: 20, fontWeight: '800' },
  heading: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '700' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 11,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chipText: { color: hues.lilac[200], fontSize: 12.5, lineHeight: 17, fontWeight: '600' },
  chosenText: { color: hues.white, fontWeight: '800' },
  forGood: { borderColor: hues.red[500] },
  forGoodText: { color: '#ff9ec4' },
  field: {
    minHeight: 46,
    paddingHorizontal: 13,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
    color: hues.white,
    fontSize: 14,
  },
  apply: { minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 15 },
  applyText: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  dark: { color: hues.brown[900] },
});
