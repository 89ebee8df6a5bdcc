// Details of a group, opened from its chat in the older inbox.
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { askToLeaveGroup } from '@/features/chat/leave-group';
import type { GroupDetails } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors } from '@/ui/theme';
import { AddGroupMembersModal } from './info/add-group-members-modal';
import { FamilyNotice } from './info/family-notice';
import { GroupCard, type GroupDraft } from './info/group-card';
import { InfoRow } from './info/info-row';
import { MemberList } from './info/member-list';
import { isManager, memberId } from './info/roles';

const MAX_MEMBERS = 50;

interface GroupDetailsSheetProps {
  group: GroupDetails & { maxMembers?: number };
  onReport: () => void;
  onClose: () => void;
}

export function GroupDetailsSheet({ group, onReport, onClose }: GroupDetailsSheetProps) {
  const { t } = useTranslation('chat');
  const me = useAuthStore((state) => state.userId) ?? '';
  const [isAdding, setAdding] = useState(false);
  const [draft, setDraft] = useState<GroupDraft | null>(null);
  const { _id, members, maxMembers = MAX_MEMBERS, clanId } = group;
  return (
    <RoomSheet
      visible
      onClose={onClose}
      title={t('groupDetails')}
      subtitle={`Members (${members.length || 1} / ${maxMembers})`}
      maxHeight="85%"
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <GroupCard
          title={group.name}
          group={group}
          canEdit={isManager(group, me)}
          draft={draft}
          onDraft={setDraft}
        />
        <MemberList group={group} me={me} onAdd={() => setAdding(true)} />
        {clanId ? (
          <FamilyNotice />
        ) : (
          <InfoRow
            icon="exit-outline"
            title={t('LeaveGroup').trim()}
            label="Leave Group"
            color={colors.status.danger}
            onPress={() => {
              onClose();
              askToLeaveGroup(_id);
            }}
          />
        )}
        <InfoRow
          icon="flag"
          title={t('ReportGroup').trim()}
          label="Report Group"
          color={colors.status.danger}
          onPress={onReport}
        />
      </ScrollView>
      {isAdding && (
        <AddGroupMembersModal
          groupId={_id}
          existingMemberIds={members.map(memberId)}
          onClose={() => setAdding(false)}
        />
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10, paddingHorizontal: 16, paddingBottom: 16 },
});
