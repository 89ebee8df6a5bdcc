import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { share } from '@/lib/share';
import { buildRoomShareMessage } from '@/lib/share-links';
import type { BootstrapRecord } from '@/shared/wire/account';

/** `copied` is the message for phones that can't share and copy the text instead. */
export async function shareRoom(roomId: string, roomName: string, copied: string): Promise<void> {
  const inviteCode = queryClient.getQueryData<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.user?.inviteCode;
  await share(buildRoomShareMessage(roomId, roomName, inviteCode), copied);
}
