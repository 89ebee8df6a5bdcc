// The user that was found: identity, bans and mutes, possible actions, and history.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { askFirst } from '@/features/admin/use-action';
import { getModerationHistory } from '@/features/rooms/api';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { failureText } from '@/lib/api/server-error';
import { formatMoment } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import {
  actionsOn,
  DAILY_BANS,
  type StaffAction,
  type StaffRights,
  SUPERVISORS,
} from '@/shared/staff-rights';
import type { ModerationUser, OfficialBanQuota } from '@/shared/wire/room-administration';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { HISTORY_KEY } from '../keys';
import { type Sanction, SanctionDialog, type SanctionForm } from './sanction-dialog';
import { useDeeds } from './use-deeds';

/**
 * One form for each sanction, so a reason or duration entered for a ban does not turn up in the
 * dialog for a mute or a request.
 */
export type SanctionForms = Record<Sanction, SanctionForm>;

/**
 * The forms belong to the parent. The card reads them and hands changes up, so the input does not
 * depend on a dialog staying open.
 */
interface UserCardProps {
  user: ModerationUser;
  rights: StaffRights;
  /**
   * When absent, only the banner is left out. The buttons follow from `rights` and the user's
   * state, not from this value.
   */
  quota?: OfficialBanQuota;
  forms: SanctionForms;
  /**
   * Gets the complete record with one entry replaced, not just the changed form, so the parent can
   * store it as it is.
   */
  onForms: (forms: SanctionForms) => void;
}

/**
 * `actionsOn` picks the buttons from the rights and the user's current ban and mute. A press goes
 * through `press`, which runs a deed, asks first or opens a dialog; the dialog then runs the deed
 * with the same name as its sanction. The names in `StaffAction`, `Sanction` and the result of
 * `useDeeds` must therefore stay equal. A request counts as secondary when it is not the first
 * button, so the order that `actionsOn` returns matters here.
 */
export function UserCard({ user, rights, quota, forms, onForms }: UserCardProps) {
  // Some translations begin with a space, hence `trim` below.
  const { t } = useTranslation('moderation');
  // Null means that no dialog is open. Otherwise the value selects both the form and the deed of
  // the dialog, so the two cannot get out of step.
  const [sanction, setSanction] = useState<Sanction | null>(null);
  // Closes the dialog only if it still belongs to the finished deed. If a ban completes after the
  // official has closed its dialog and opened the one for a mute, `open` is "mute" and `done` is
  // "ban", so the mute dialog stays. The updater form reads the current state instead of the one
  // from the render in which the deed began.
  const deeds = useDeeds(user.userId, (done) => setSanction((open) => (open === done ? null : open)));
  const { userId, displayName, username, displayId, banStatus, mutedUntil } = user;
  // `||` makes an empty display name fall back to the username, too.
  const name = displayName || username;
  // A missing `banStatus` counts as not banned. The result decides the chip and, through
  // `actionsOn`, which buttons appear.
  const isBanned = !!banStatus?.isBanned;
  // Taken from the end time of the mute, since there is no separate flag for it here.
  const isMuted = useIsInFuture(mutedUntil);
  // Unmuting runs at once. Unbanning and kicking take no input but have wider effects, so they ask
  // first and get `run` as the callback. What remains is "ban", "mute" or "request", which need a
  // duration and a reason; the checks above narrow the type, so `setSanction` accepts the rest. A
  // new action without input needs its own branch, or it would land in the dialog.
  const press = (action: StaffAction) => {
    if (action === 'unmute') void deeds.unmute.run();
    else if (action === 'unban')
      askFirst(
        `Unban ${name}?`,
        'They may sign in again. Bans of their devices end, too.',
        t('unbanUser'),
        deeds.unban.run,
        'default',
      );
    else if (action === 'kick')
      askFirst(
        `Kick ${name}?`,
        'They leave the room at once, and stay out of it for a while.',
        t('kickFromRoom'),
        deeds.kick.run,
      );
    else setSanction(action);
  };
  // The deed's `busy` flag reaches both the button and the open dialog, so both show the same
  // running call.
  return (
    <View style={styles.card}>
      <View style={styles.identity}>
        <Avatar uri={user.avatarUrl} label={name} avatarFrame={user.avatarFrame} size={54} animated={false} />
        <View style={styles.words}>
          <View style={styles.nameRow}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {user.isAnonymous && <Text style={styles.anonymous}>{`🕵️ ${t('AnonymousMode').trim()}`}</Text>}
          </View>
          <Text numberOfLines={1} style={styles.fact}>
            {`${username ? `@${username} · ` : ''}ID: ${displayId || shortId(userId)}`}
          </Text>
          <Text selectable numberOfLines={1} style={styles.fact}>{`UUID: ${userId}`}</Text>
        </View>
      </View>
      <View style={styles.chips}>
        {isBanned ? (
          <Text
            style={[styles.chip, styles.bannedChip]}
          >{`🚫 Banned (${banStatus?.banType || 'temporary'})`}</Text>
        ) : (
          <Text style={[styles.chip, styles.cleanChip]}>{`✓ ${t('cleanStanding')}`}</Text>
        )}
        {isMuted && <Text style={[styles.chip, styles.mutedChip]}>{`🔇 ${t('Muted').trim()}`}</Text>}
      </View>
      {quota && <QuotaBanner quota={quota} rights={rights} />}
      <Text accessibilityRole="header" style={styles.heading}>
        {t('actions')}
      </Text>
      <View style={styles.buttons}>
        {actionsOn(rights, { isBanned, isMuted }).map((action, index) => (
          <ActionButton
            key={action}
            action={action}
            isSecondary={action === 'request' && index > 0}
            isBusy={deeds[action].busy}
            onPress={() => press(action)}
          />
        ))}
      </View>
      <History userId={userId} />
      {sanction && (
        <SanctionDialog
          sanction={sanction}
          form={forms[sanction]}
          isBusy={deeds[sanction].busy}
          onChange={(form) => onForms({ ...forms, [sanction]: form })}
          onConfirm={deeds[sanction].run}
          onClose={() => setSanction(null)}
        />
      )}
    </View>
  );
}

/**
 * The order of the checks matters: an official who must request bans gets the first text even when
 * the tier is among the supervisors. With the tier "manager" that text begins with "Official
 * MANAGER"; without a tier it says "STAFF".
 */
function bannerOf({ mustRequest }: StaffRights, { tier, remainingToday }: OfficialBanQuota): string {
  if (mustRequest) return `Official ${tier?.toUpperCase() || 'STAFF'} · Ban requests are reviewed by Admins`;
  // The check for `tier` comes first because it may be missing, and `includes` needs a real one.
  // With two bans left, the text starts with "Daily Direct Bans: 2/", followed by the value of
  // `DAILY_BANS`.
  if (tier && SUPERVISORS.includes(tier))
    return `Daily Direct Bans: ${remainingToday}/${DAILY_BANS} remaining today · Exceeding bans must be requested`;
  // Reached by those who may ban directly and have no tier, or one outside `SUPERVISORS`.
  return 'Platform Admin · Unlimited direct moderation';
}

function QuotaBanner({ rights, quota }: { rights: StaffRights; quota: OfficialBanQuota }) {
  // Amber marks that bans need approval. The flag is the same one that `bannerOf` tests first, so
  // colour and text agree.
  const isAmber = rights.mustRequest;
  return (
    <View style={[styles.banner, isAmber && styles.amberBanner]}>
      <Icon
        name={isAmber ? 'information-circle' : 'shield'}
        size={16}
        color={isAmber ? hues.amber[400] : hues.blue[400]}
      />
      <Text style={[styles.bannerText, isAmber && styles.amberText]}>{bannerOf(rights, quota)}</Text>
    </View>
  );
}

/**
 * The `Record` type makes the compiler demand an entry for every action. `key` is the translation
 * key and `text` the default for it; "request" has no key and shows its English text in every
 * language. The colours get two more hex digits appended in `ActionButton`, so they have to be in
 * the form #rrggbb.
 */
const ACTIONS: Record<StaffAction, { key?: string; text: string; icon: IconName; color: string }> = {
  ban: { key: 'banUser', text: 'Ban User', icon: 'ban', color: hues.red[500] },
  unban: { key: 'unbanUser', text: 'Unban User', icon: 'lock-open', color: hues.green[500] },
  request: { text: 'Request Ban', icon: 'shield', color: hues.amber[500] },
  mute: { key: 'muteUser', text: 'Mute User', icon: 'mic-off', color: hues.yellow[500] },
  unmute: { key: 'unmuteUser', text: 'Unmute User', icon: 'mic', color: hues.blue[500] },
  kick: { key: 'kickFromRoom', text: 'Kick From Room', icon: 'exit-outline', color: hues.orange[500] },
};

interface ActionButtonProps {
  action: StaffAction;
  /** Less prominent, because the official can also ban directly. */
  isSecondary: boolean;
  /**
   * Disables the button and puts a spinner in place of icon and text. The accessibility label
   * stays, so a screen reader can still name the button.
   */
  isBusy: boolean;
  onPress: () => void;
}

function ActionButton({ action, isSecondary, isBusy, onPress }: ActionButtonProps) {
  const { t } = useTranslation('moderation');
  const { key, text, icon, color } = ACTIONS[action];
  // The suffixes are the alpha channel in hex. A normal button has a border of "cc" (204 of 255,
  // 80%) and a fill of "33" (20%); a secondary one has "66" (40%) and "14" (about 8%).
  return (
    <Pressable
      accessibilityLabel={key ? t(key, text) : text}
      disabled={isBusy}
      onPress={onPress}
      style={[
        styles.button,
        {
          borderColor: `${color}${isSecondary ? '66' : 'cc'}`,
          backgroundColor: `${color}${isSecondary ? '14' : '33'}`,
        },
      ]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          <Icon name={icon} size={17} color={color} />
          <Text numberOfLines={2} style={styles.buttonText}>
            {key ? t(key, text) : text}
          </Text>
        </>
      )}
    </Pressable>
  );
}

/**
 * Loads on its own, so identity and buttons are usable while the history is still on its way or
 * has failed.
 */
function History({ userId }: { userId: string }) {
  const { t } = useTranslation('moderation');
  // The user's ID is part of the key, so each user has a separate cache entry. React Query matches
  // keys by prefix, so `HISTORY_KEY` alone, as listed in `MODERATION_KEYS`, covers the histories
  // of all users.
  const history = useQuery({
    queryKey: [...HISTORY_KEY, userId],
    // An answer of null or undefined becomes an empty list. React Query does not accept undefined
    // as data, and the rendering below reads `entries.length`.
    queryFn: async () => (await getModerationHistory(userId)) ?? [],
  });
  // Entries carry no ID, so the list key joins the time with the index; two entries of the same
  // moment still get different keys.
  return (
    <>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('moderationWarningHistory')}
      </Text>
      <Loaded of={history} isSmall message={failureText(history.error)}>
        {(entries) =>
          entries.length === 0 ? (
            <Text style={styles.fact}>{t('noWarningsOrActionsOnRecord')}</Text>
          ) : (
            entries.map(({ reason, createdAt, date }, index) => (
              <View key={`${createdAt ?? date}:${index}`} style={styles.entry}>
                <Icon name="alert-circle" size={17} color={hues.red[500]} />
                <View style={styles.words}>
                  <Text style={styles.reason}>{reason || 'Rule violation'}</Text>
                  <Text style={styles.fact}>{formatMoment(createdAt ?? date ?? Date.now())}</Text>
                </View>
              </View>
            ))
          )
        }
      </Loaded>
    </>
  );
}

/**
 * Styles for a variant, such as `amberBanner`, hold just the differences and must come after their
 * base in the style array. A `button` has a basis of 46%: two fit in a row with the gap, a third
 * wraps, and a lone last one grows to the full width. On a row 300 wide, two need 138 + 9 + 138 =
 * 285. The chips need `overflow: 'hidden'` because iOS does not otherwise round the background of
 * a text.
 */
const styles = StyleSheet.create({
  card: {
    gap: 11,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: '#171228',
  },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, gap: 1 },
  nameRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 7 },
  name: { flexShrink: 1, color: hues.white, fontSize: 17, lineHeight: 24, fontWeight: '800' },
  anonymous: {
    paddingHorizontal: 8,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: 'rgba(168, 85, 247, 0.3)',
    color: '#e4c9ff',
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '700',
  },
  fact: { color: hues.lilac[800], fontSize: 12, lineHeight: 17 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  chip: {
    paddingHorizontal: 10,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 23,
    fontWeight: '800',
  },
  bannedChip: { backgroundColor: 'rgba(239, 68, 68, 0.22)', color: '#ff9c9c' },
  cleanChip: { backgroundColor: 'rgba(34, 197, 94, 0.18)', color: '#7df0ae' },
  mutedChip: { backgroundColor: 'rgba(234, 179, 8, 0.2)', color: hues.yellow[300] },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 11,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(59, 130, 246, 0.14)',
  },
  amberBanner: { backgroundColor: 'rgba(245, 158, 11, 0.14)' },
  bannerText: { flex: 1, color: '#a9c9ff', fontSize: 12, lineHeight: 17, fontWeight: '600' },
  amberText: { color: hues.amber[300] },
  heading: { marginTop: 3, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 9 },
  button: {
    flexGrow: 1,
    flexBasis: '46%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    minHeight: 46,
    paddingHorizontal: 10,
    borderRadius: 13,
    borderWidth: 1.5,
  },
  buttonText: { flexShrink: 1, color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  entry: {
    flexDirection: 'row',
    gap: 9,
    padding: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  reason: { color: '#f2ecff', fontSize: 13, lineHeight: 18, fontWeight: '600' },
});
