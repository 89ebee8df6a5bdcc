// A user's activity: today, details, and the last days.

import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { failureText } from '@/lib/api/server-error';
import type { AdminUser, AdminUserActivity } from '@/shared/wire/admin';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { getAdminUserActivity } from '../api';
import { Dialog } from '../dialog';
import { appVersionLabel, nameOf, shortIdOf } from '../person';
import { formatActivityMinutes as minutes, formatIstDateTime as time } from './activity-text';

interface UserActivityModalProps {
  user: AdminUser;
  onClose: () => void;
}

/**
 * Only shows data: the dialog gets no `action`, and closing is the one thing that reaches the
 * parent. `Report` is drawn through a function that receives the loaded report, so it never has to
 * deal with a query that has no data yet.
 */
export function UserActivityModal({ user, onClose }: UserActivityModalProps) {
  // The id is part of the key, so the reports of two users are cached apart and one is never shown
  // under the other's name.
  const activity = useQuery({
    queryKey: ['admin-user-activity', user._id],
    queryFn: () => getAdminUserActivity(user._id),
  });
  return (
    <Dialog
      title="User Activity"
      subtitle={`${nameOf(user)} · ID: ${shortIdOf(user)}`}
      icon="pulse"
      color={hues.violet[400]}
      closesOutside
      onClose={onClose}
    >
      <Loaded of={activity} isSmall message={failureText(activity.error, 'Could not load activity')}>
        {(report) => <Report report={report} />}
      </Loaded>
    </Dialog>
  );
}

/**
 * Written for a report with gaps. Missing minutes and message counts show as 0, while missing
 * dates and follower counts show as a dash.
 */
function Report({ report }: { report: AdminUserActivity }) {
  // The defaults stand in for fields that were left out. `today` and `periodTotals` have none,
  // hence the `?.` wherever they are read.
  const { online, user = {}, today, periodTotals, daily = [] } = report;
  // One entry per line of the details card. The label doubles as the React key, so it must not
  // occur twice. The colour is optional, and only the status of a user who is online sets it.
  // Follower counts fall back to a dash rather than 0, so that an unknown number is not read as
  // none. The email uses `||`, so an empty text gives the dash as well.
  const details: [label: string, value: string, color?: string][] = [
    ['Status', online ? 'Online now' : 'Offline', online ? hues.green[400] : undefined],
    ['Last login', time(user.lastLoginAt)],
    ['Last activity', time(user.updatedAt)],
    ['Joined', time(user.createdAt)],
    ['Levels', `Blue ${user.blueLevel ?? 0} · Pink ${user.pinkLevel ?? 0}`],
    ['VIP / SVIP', `${user.vipTier ?? 0} / ${user.svipTier ?? 0}`],
    ['Followers / Following', `${report.followers ?? '—'} / ${report.following ?? '—'}`],
    ['App version', appVersionLabel(user).text],
    ['Version seen', time(user.appVersionSeenAt)],
    ['Email', user.email || '—'],
  ];
  // Totals of 125 and 40 minutes read "rooms 2h 5m · mic 40m"; without totals both are "0m".
  const spent = `rooms ${minutes(periodTotals?.roomMinutes)} · mic ${minutes(periodTotals?.micMinutes)}`;
  // The last card's title uses the period named by the report, or else the number of days
  // received: five entries without `periodDays` give "LAST 5 DAYS". With no days, a note takes the
  // place of the lines. `day.date` is the key, so a date may occur only once.
  return (
    <>
      <Card title={`TODAY (IST) · ${today?.date ?? '—'}`}>
        <Line label="Time in rooms" value={minutes(today?.roomMinutes)} />
        <Line label="On mic" value={minutes(today?.micMinutes)} />
        <Line label="Hosting" value={minutes(today?.hostMinutes)} />
        <Line
          label="Chat messages · paid gifts · table games"
          value={`${today?.chatMessages ?? 0} · ${today?.paidGifts ?? 0} · ${today?.tableGames ?? 0}`}
        />
      </Card>
      <Card title="DETAILS">
        {details.map(([label, value, color]) => (
          <Line key={label} label={label} value={value} color={color} />
        ))}
      </Card>
      <Card title={`LAST ${report.periodDays ?? daily.length} DAYS · ${spent}`}>
        {daily.length === 0 && <Text style={styles.note}>No room activity recorded.</Text>}
        {daily.map((day) => (
          <Line
            key={day.date}
            label={day.date}
            value={`room ${minutes(day.roomMinutes)} · mic ${minutes(day.micMinutes)} · host ${minutes(day.hostMinutes)}`}
          />
        ))}
        <Text style={styles.note}>
          Minutes are counted while the user is inside a room; time elsewhere in the app is not tracked.
        </Text>
      </Card>
    </>
  );
}

const Card = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.card}>
    <Text style={styles.caption}>{title}</Text>
    {children}
  </View>
);

/**
 * The value can be selected, for example to copy an email address. Without a colour the style list
 * ends in `false`, which React Native ignores, so the white of `styles.value` stays; a given
 * colour comes later in the list and wins.
 */
const Line = ({ label, value, color }: { label: string; value: string; color?: string }) => (
  <View style={styles.line}>
    <Text style={styles.label}>{label}</Text>
    <Text selectable style={[styles.value, color !== undefined && { color }]}>
      {value}
    </Text>
  </View>
);

/**
 * Both sides of a line may shrink, so a long label or value wraps instead of pushing the other out
 * of the card. `tabular-nums` gives all digits the same width, which keeps the figures steady from
 * line to line.
 */
const styles = StyleSheet.create({
  card: { gap: 5, padding: 11, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  caption: { color: '#c9b8f5', fontSize: 11, lineHeight: 16, fontWeight: '800', letterSpacing: 0.4 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  label: { flexShrink: 1, color: hues.lilac[700], fontSize: 12.5, lineHeight: 18 },
  value: {
    flexShrink: 1,
    color: hues.white,
    fontSize: 12.5,
    lineHeight: 18,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
  },
  note: { color: colors.text.faint, fontSize: 11.5, lineHeight: 16 },
});
