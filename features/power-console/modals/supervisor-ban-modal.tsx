// Bans a user of the region or, after the daily limit, requests the ban from the platform's owner.

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog } from '@/features/admin/dialog';
import { Field } from '@/features/admin/fields';
import { PERMANENT_BAN_DAYS } from '@/features/moderation/durations';
import { MODERATION_KEYS } from '@/features/moderation/keys';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { DAILY_BANS } from '@/shared/staff-rights';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { escalateRegionalBanRequest, executeRegionalBan } from '../api';
import { CONSOLE_KEY } from '../queries';
import { Choice, Target, type TargetModalProps } from './form-parts';
import { styles as shared } from './styles';

/**
 * Red marks the harsher options (direct ban, device ban, permanent) and blue the request and the
 * account ban.
 */
const RED = hues.red[400];
const BLUE = hues.blue[400];

/**
 * `days` is both the value sent and the mark of the chosen button. The permanent entry uses the
 * shared constant, because the form compares with it to pick the ban type and the button's colour.
 */
const DURATIONS = [
  { label: '1 Day', days: 1 },
  { label: '3 Days', days: 3 },
  { label: '7 Days', days: 7 },
  { label: 'Permanent', days: PERMANENT_BAN_DAYS },
];

interface SupervisorBanModalProps extends TargetModalProps {
  /**
   * A missing quota counts as 0, so the form then opens as a request.
   */
  remainingDailyQuota?: number;
}

/**
 * One form serves two actions. `escalates` decides which API function runs and sets the title,
 * colour, button and closing message, while reason, duration and scope are used by both.
 */
export function SupervisorBanModal({
  visible,
  targetUser,
  remainingDailyQuota: left = 0,
  onClose,
}: SupervisorBanModalProps) {
  // The form keeps its values when it closes, except for the choice between ban and request.
  const [days, setDays] = useState(1);
  // The two API functions take this flag under different names: `isDeviceBan` for a ban and
  // `deviceBan` for a request.
  const [isDeviceBan, setDeviceBan] = useState(false);
  const [reason, setReason] = useState('');
  const [escalates, setEscalates] = useState(false);
  // Starts with a request if no bans are left today, and else with a ban.
  const shownQuota = visible ? left : null;
  // Null means hidden, which is also the starting value, so the first visible render always
  // differs and makes the decision. Closing sets it back to null, and the next opening decides
  // anew even if the quota is unchanged. A quota that changes while the form is open, say from 1
  // to 0, also triggers a new decision.
  const [decidedFor, setDecidedFor] = useState<number | null>(null);
  if (decidedFor !== shownQuota) {
    // Stored first so that the render which follows finds both values equal and doesn't loop.
    setDecidedFor(shownQuota);
    // Closing decides nothing. On opening, 2 gives a ban and 0 a request. With 0 the row for
    // switching between them is hidden as well, so the form stays a request.
    if (shownQuota !== null) setEscalates(shownQuota <= 0);
  }
  const isDirect = !escalates;
  // The id and the trimmed reason arrive as arguments; the rest is read from the form's state.
  // With 7 days a ban is sent as 'temporary' with 7, and with the permanent entry as 'permanent'
  // with the constant as its day count. A request has no ban type, so there the day count alone
  // tells a permanent one.
  const { busy, run } = useDeed(
    (id: string, why: string) =>
      isDirect
        ? executeRegionalBan(id, {
            banType: days === PERMANENT_BAN_DAYS ? 'permanent' : 'temporary',
            reason: why,
            durationDays: days,
            isDeviceBan,
          })
        : escalateRegionalBanRequest(id, { reason: why, durationDays: days, deviceBan: isDeviceBan }),
    {
      // The moderation console may be open below this one, with the same user.
      changes: [CONSOLE_KEY, ...MODERATION_KEYS],
      failure: ['Moderation Error', 'Failed to execute ban action'],
      onDone(reply) {
        // The empty object lets the fields be read when there is no reply.
        const { message, remainingToday } = reply ?? {};
        // Compared with undefined because 0 is worth telling: after the last ban the alert reads
        // "Ban executed. (0 bans remaining today)".
        const rest = remainingToday === undefined ? '' : ` (${remainingToday} bans remaining today)`;
        if (isDirect) AppAlert.alert('Success', `${message || 'Ban executed'}.${rest}`);
        else AppAlert.alert('Request Submitted', message || 'Ban request escalated');
        onClose();
      },
    },
  );
  // Comes after the hooks, which must run while the form is hidden too. That is also how the typed
  // values survive closing.
  if (!visible || !targetUser) return null;

  const handleAction = () => {
    // A reason of spaces only becomes empty and is refused. The form stays open with its values.
    const why = reason.trim();
    if (why) void run(targetUser._id, why);
    else AppAlert.alert('Reason Required', 'Please provide a clear reason for moderation.');
  };

  const color = isDirect ? RED : BLUE;
  // Keeps the count from going negative if more bans are left than the daily number: two more
  // would give -2, shown as 0.
  const used = Math.max(0, DAILY_BANS - left);
  return (
    <Dialog
      title={isDirect ? 'Regional Supervisor Ban' : 'Escalate Ban to Owner'}
      icon="shield"
      color={color}
      action={isDirect ? 'Confirm Direct Ban' : 'Submit Request to Owner'}
      busy={busy}
      onAction={handleAction}
      onClose={onClose}
    >
      <Target user={targetUser} />
      <View style={[styles.quota, left <= 0 && styles.noQuota]}>
        <Icon name="flash" size={16} color={left > 0 ? hues.amber[400] : hues.red[400]} />
        <Text style={[styles.quotaText, left <= 0 && styles.noQuotaText]}>
          {left > 0
            ? `Daily Direct Quota: ${used}/${DAILY_BANS} Used (${left} left today)`
            : 'Daily quota (5/5) reached. Submitting will escalate to Platform Owner.'}
        </Text>
      </View>
      {left > 0 && (
        <View style={shared.row}>
          <Choice
            text="⚡ Direct Ban (Immediate)"
            color={RED}
            isChosen={isDirect}
            onPress={() => setEscalates(false)}
          />
          <Choice
            text="👑 Escalate to Owner"
            color={BLUE}
            isChosen={escalates}
            onPress={() => setEscalates(true)}
          />
        </View>
      )}
      <Text style={shared.label}>Target Scope</Text>
      <View style={shared.row}>
        <Choice text="Account Ban" color={BLUE} isChosen={!isDeviceBan} onPress={() => setDeviceBan(false)} />
        <Choice
          text="Device Ban (Hardware)"
          color={RED}
          isChosen={isDeviceBan}
          onPress={() => setDeviceBan(true)}
        />
      </View>
      <Text style={shared.label}>Duration</Text>
      <View style={shared.row}>
        {DURATIONS.map((row) => (
          <Choice
            key={row.label}
            text={row.label}
            color={row.days === PERMANENT_BAN_DAYS ? RED : hues.amber[500]}
            isChosen={row.days === days}
            onPress={() => setDays(row.days)}
          />
        ))}
      </View>
      {isDirect && isDeviceBan && (
        <Text style={styles.warning}>A device ban has no end, whichever duration is chosen.</Text>
      )}
      <Field
        label="Reason & Violation Details"
        placeholder="E.g., Severe abusive language, spamming regional rooms, fraud..."
        value={reason}
        onChangeText={setReason}
        multiline
      />
    </Dialog>
  );
}

/**
 * The `noQuota` styles replace only the colours of the amber notice, so they come after the base
 * styles in the array.
 */
const styles = StyleSheet.create({
  quota: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 11,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(245, 158, 11, 0.14)',
  },
  quotaText: { flex: 1, color: hues.amber[300], fontSize: 12, lineHeight: 17, fontWeight: '700' },
  noQuota: { backgroundColor: 'rgba(220, 38, 38, 0.18)' },
  noQuotaText: { color: hues.red[300] },
  warning: { color: hues.red[300], fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
