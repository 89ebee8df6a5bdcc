import { router } from 'expo-router';
import { getActiveView } from '@/lib/active-view';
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
      // The user may have gone on to another screen meanwhile, perhaps to a room.
      if (getActiveView() === groupKey(groupId)) router.dismissTo('/(tabs)/messages');
    },
  });

export const askToLeaveGroup = (groupId: string): void =>
  AppAlert.alert('Leave Group', 'Are you sure you want to leave this group chat?', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Leave', style: 'destructive', onPress: () => void leave(groupId) },
  ]);
