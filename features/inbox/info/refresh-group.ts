import { CHAT_QUERY_KEYS } from '@/features/chat/query-keys';
import { refreshAll } from '@/lib/query-client';

/** After a change to a group, its people or its looks. */
export function refreshGroup(groupId: string): void {
  void refreshAll([['group-details', groupId], CHAT_QUERY_KEYS.groups, ['inbox-pages']]);
}
