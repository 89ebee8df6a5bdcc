import { router } from 'expo-router';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import { queryClient } from '@/lib/query-client';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { leaveGroupChat } from './api';
import { groupKey } from './chat-keys';
import { removeInboxChat } from './inbox-pages';

const leave = (groupId: string) =>
  perform(() => leaveGroupChat(groupId), {
    changes: CHAT_LIST_KEYS,
    failure: ['Error', 'Failed to leave group'],
    onDone: () => {
      removeInboxChat(queryClient, groupKey(groupId));
      router.replace('/(tabs)/messages');
    },
  });

export const askToLeaveGroup = (groupId: string): void =>
  AppAlert.alert('Leave Group', 'Are you sure you want to leave this group chat?', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Leave', style: 'destructive', onPress: () => void leave(groupId) },
  ]);
