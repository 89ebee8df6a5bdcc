import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { removeGroupMember, setGroupAdmin } from '@/features/chat/api';
import { groupQueryKeys } from '@/features/chat/lists';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import type { GroupDetails, GroupMember } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { OptionsCard } from './options-card';
import { canManage, isAdmin, isManager, isOwner, memberId } from './roles';

interface MemberListProps {
  group: GroupDetails;
  me: string;
  onAdd: () => void;
  onChanged?: () => void;
}

const nameOf = ({ displayName, username }: GroupMember) => displayName || username;

export function MemberList({ group, me, onAdd, onChanged }: MemberListProps) {
  const { t } = useTranslation('chat');
  const [chosen, setChosen] = useState<GroupMember | null>(null);
  const deedOptions = (otherwise: string) => ({
    each: (_groupId: string, userId: string) => userId,
    changes: groupQueryKeys(group._id),
    failure: ['Error', otherwise] as [string, string],
    onDone: () => {
      setChosen((now) => (now === chosen ? null : now));
      onChanged?.();
    },
  });
  const removal = useDeed(removeGroupMember, deedOptions('Could not remove member.'));
  const appointment = useDeed(setGroupAdmin, deedOptions('Could not update admin role.'));
  const askToRemove = () =>
    AppAlert.alert(
      'Remove Member',
      `Are you sure you want to remove ${chosen ? nameOf(chosen) : ''} from this group?`,
      [
        { text: 'Cancel', style: 'cancel' },
        {
          text: 'Remove',
          style: 'destructive',
          onPress: () => chosen && void removal.run(group._id, memberId(chosen)),
        },
      ],
    );
  const chosenIsAdmin = !!chosen && isAdmin(group, memberId(chosen));

  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.heading}>
          {`${t('members')} (${group.members.length})`}
        </Text>
        {isManager(group, me) && (
          <Pressable onPress={onAdd} style={styles.add}>
            <Icon name="person-add" size={15} color={colors.accent.gold} />
            <Text style={styles.addText}>{t('add')}</Text>
          </Pressable>
        )}
      </View>
      {group.members.map((member) => (
        <MemberRow
          key={memberId(member)}
          group={group}
          member={member}
          isMe={memberId(member) === me}
          onPress={canManage(group, me, memberId(member)) ? () => setChosen(member) : undefined}
        />
      ))}
      {chosen && (
        <OptionsCard
          title={nameOf(chosen)}
          onClose={() => setChosen(null)}
          options={[
            ...(isOwner(group, me)
              ? [
                  {
                    label: chosenIsAdmin ? 'Dismiss as Admin' : 'Make Group Admin',
                    onPress: () => void appointment.run(group._id, memberId(chosen), !chosenIsAdmin),
                  },
                ]
              : []),
            { label: 'Remove from Group', color: colors.status.danger, onPress: askToRemove },
          ]}
        />
      )}
    </View>
  );
}

interface MemberRowProps {
  group: GroupDetails;
  member: GroupMember;
  isMe: boolean;
  onPress?: () => void;
}

function MemberRow({ group, member, isMe, onPress }: MemberRowProps) {
  const { username, displayId, avatarUrl, avatarFrame } = member;
  const id = memberId(member);
  const role = isOwner(group, id) ? 'Owner' : isAdmin(group, id) ? 'Admin' : null;
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : 'none'}
      disabled={!onPress}
      onPress={onPress}
      style={styles.row}
    >
      <Avatar size={40} uri={avatarUrl} avatarFrame={avatarFrame} label={nameOf(member)} animated={false} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {`${nameOf(member)}${isMe ? ' (You)' : ''}`}
          </Text>
          {role && <Text style={[styles.role, role === 'Owner' && styles.owner]}>{role}</Text>}
        </View>
        <Text numberOfLines={1} style={styles.detail}>
          {`@${username}${displayId ? ` • ID: ${displayId}` : ''}`}
        </Text>
      </View>
      {onPress && <Icon name="ellipsis-vertical" size={18} color={colors.text.quiet} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { gap: 2, marginTop: 6 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 40 },
  heading: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24, color: colors.text.bright },
  add: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: colors.surface.gold,
  },
  addText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.accent.gold },
  // Leaves room for avatar frames, which are larger than the pictures.
  row: { minHeight: 62, flexDirection: 'row', alignItems: 'center', gap: 18 },
  texts: { flex: 1, gap: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.text.bright },
  role: {
    paddingHorizontal: 8,
    borderRadius: 9,
    fontSize: 11,
    lineHeight: 18,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.accent.purple,
  },
  owner: { color: colors.onGold, backgroundColor: colors.accent.gold },
  detail: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
});
