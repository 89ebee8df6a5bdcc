import { CHAT_QUERY_KEYS } from '@/features/chat/query-keys';
import { queryClient } from '@/lib/query-client';

/** After a change to a group, its people or its looks. */
export function refreshGroup(groupId: string): void {
  for (const queryKey of [['group-details', groupId], CHAT_QUERY_KEYS.groups, ['inbox-pages']])
    void queryClient.invalidateQueries({ queryKey });
}
