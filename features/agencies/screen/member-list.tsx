/*
 * Lists an agency's members with their level, their gifts and, where known, what they earned this
 * month. All of it is derived from the dashboard, with earnings matched to members by id. The list
 * changes nothing itself: taps go to the callbacks, and a missing callback also removes its
 * button. A removed member therefore disappears only when the parent passes a new dashboard.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGrowingList } from '@/hooks/use-growing-list';
import { formatNumber } from '@/lib/formatters';
import type { AgencyDashboard, AgencyMember } from '@/shared/wire/agency';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { earnedByMember } from '../figures/earners';
import { GOLD, GREEN, RED } from '../targets/colors';

interface MemberListProps {
  dashboard: AgencyDashboard;
  /**
   * Disables every remove button while one removal is under way.
   */
  isRemoving: boolean;
  /** Both callbacks are only set for the leader. */
  onRemove?: (member: AgencyMember) => void;
  onInvite?: () => void;
}

export function MemberList({ dashboard, isRemoving, onRemove, onInvite }: MemberListProps) {
  const { t } = useTranslation('agencies');
  const { agency, members } = dashboard;
  // A lookup by member id, built once per render, so the rows needn't each search the dashboard.
  const earned = earnedByMember(dashboard);
  // Only these rows are drawn. The heading counts `members` instead, so its number doesn't depend
  // on how many rows are shown so far.
  const shown = useGrowingList(members);
  return (
    <View style={styles.list}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {`${t('members')} (${members.length})`}
        </Text>
        {onInvite && (
          <Pressable onPress={onInvite} style={styles.invite}>
            <Icon name="person-add" size={16} color={hues.white} />
            <Text style={styles.inviteText}>{t('inviteMember')}</Text>
          </Pressable>
        )}
      </View>
      {shown.map((member) => {
        // An empty display name falls back to the username, just like a missing one.
        const name = member.displayName || member.username;
        // Both sides are turned into strings, so ids of different types still match: 7 and "7"
        // count as the same member.
        const isLeader = String(member._id) === String(agency.leaderId);
        // The keys of the lookup are strings, hence the conversion. Undefined means that nothing
        // is known about this member, and the line is left out. Zero is a known amount and appears
        // as "0 SD", which is why the check below compares with undefined instead of testing for
        // truth.
        const sd = earned.get(String(member._id));
        // A missing `blueLevel` is shown as level 1, while a level of 0 stays 0. The leader's own
        // row gets a badge instead of the remove button, so leaders can't remove themselves here.
        return (
          <View key={member._id} style={[styles.row, isLeader && styles.leaderRow]}>
            <Avatar
              size={44}
              uri={member.avatarUrl}
              label={name}
              userId={member._id}
              avatarFrame={member.avatarFrame}
            />
            <View style={styles.grow}>
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.detail}>
                {`Blue Lv.${member.blueLevel ?? 1} · ${formatNumber(member.totalGiftedValue)} gifted`}
              </Text>
              {sd !== undefined && (
                <View style={styles.month}>
                  <Text style={styles.earned}>Month:</Text>
                  <CurrencyIcon type="superDiamond" amount={sd} size={12} />
                  <Text numberOfLines={1} style={styles.earned}>{`${formatNumber(sd)} SD`}</Text>
                </View>
              )}
            </View>
            {isLeader && <Text style={styles.leader}>{t('leader')}</Text>}
            {onRemove && !isLeader && (
              <Pressable
                accessibilityLabel={`${t('remove')} ${name}`}
                disabled={isRemoving}
                hitSlop={6}
                onPress={() => onRemove(member)}
              >
                <Text style={styles.remove}>{t('remove')}</Text>
              </Pressable>
            )}
          </View>
        );
      })}
    </View>
  );
}

/**
 * `paddingStart` and `paddingEnd` swap sides in right-to-left languages, as the row itself does.
 * `leader` and `remove` are texts with rounded corners: iOS only clips a text's background to its
 * radius with `overflow: 'hidden'`. Their height comes from `lineHeight`, as they have no vertical
 * padding.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25 },
  invite: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 99,
    backgroundColor: hues.violet[500],
  },
  inviteText: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    // Leaves room for avatar frames, which extend beyond the pictures.
    gap: 19,
    paddingVertical: 12,
    paddingStart: 19,
    paddingEnd: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  leaderRow: { borderColor: 'rgba(255, 215, 0, 0.35)', backgroundColor: 'rgba(255, 215, 0, 0.07)' },
  grow: { flex: 1, minWidth: 0 },
  name: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  detail: { color: hues.lilac[500], fontSize: 12, lineHeight: 17 },
  month: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  earned: { color: GREEN, fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  leader: {
    paddingHorizontal: 10,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.brown[800],
    backgroundColor: GOLD,
    fontSize: 11.5,
    lineHeight: 21,
    fontWeight: '900',
  },
  remove: {
    paddingHorizontal: 11,
    borderRadius: 99,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255, 107, 107, 0.55)',
    color: RED,
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '800',
  },
});
