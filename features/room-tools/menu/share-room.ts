import { setStringAsync } from 'expo-clipboard';
import { Share } from 'react-native';
import { BOOTSTRAP_KEY } from '@/features/start-up/bootstrap';
import { useInAppToastStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { buildRoomShareMessage } from '@/lib/share-links';
import type { BootstrapRecord } from '@/shared/wire/account';

/** Offers the room to the phone's other applications; where there is no such offer, the link is copied. */
export async function shareRoom(roomId: string, roomName: string, copied: string): Promise<void> {
  const inviteCode = queryClient.getQueryData<BootstrapRecord>(BOOTSTRAP_KEY)?.user?.inviteCode;
  const message = buildRoomShareMessage(roomId, roomName, inviteCode);
  try {
    await Share.share(message);
  } catch {
    if (await setStringAsync(message.url).catch(() => false))
      useInAppToastStore.getState().showToast({ type: 'general', title: copied, body: message.url });
  }
}
