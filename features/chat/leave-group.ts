import { router } from 'expo-router';
import { AppAlert } from '@/lib/alert';
import { queryClient, refreshAll } from '@/lib/query-client';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { showOutcome } from '@/lib/server-error';
import { leaveGroupChat } from './api';
import { groupKey } from './chat-keys';
import { removeInboxChat } from './inbox-pages';

async function leave(groupId: string): Promise<void> {
  try {
    await leaveGroupChat(groupId);
  } catch (error) {
    return showOutcome(error, 'Error', 'Failed to leave group');
  }
  removeInboxChat(queryClient, groupKey(groupId));
  void refreshAll(CHAT_LIST_KEYS);
  router.replace('/(tabs)/messages');
}

export const askToLeaveGroup = (groupId: string): void =>
  AppAlert.alert('Leave Group', 'Are you sure you want to leave this group chat?', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Leave', style: 'destructive', onPress: () => void leave(groupId) },
  ]);
