import { BOOTSTRAP_KEY } from '@/features/start-up/bootstrap';
import { queryClient } from '@/lib/query-client';
import { share } from '@/lib/share';
import { buildRoomShareMessage } from '@/lib/share-links';
import type { BootstrapRecord } from '@/shared/wire/account';

/** `copied` is the message for phones that can't share and copy the text instead. */
export async function shareRoom(roomId: string, roomName: string, copied: string): Promise<void> {
  const inviteCode = queryClient.getQueryData<BootstrapRecord>(BOOTSTRAP_KEY)?.user?.inviteCode;
  await share(buildRoomShareMessage(roomId, roomName, inviteCode), copied);
}
