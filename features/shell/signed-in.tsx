import { useEffect } from 'react';
import { useChatStore } from '@/features/chat/chat.store';
import { useChatSocketSync } from '@/features/user-socket/use-chat-socket-sync';
import { useRoomStore } from '@/store/room.store';
import { CpLevelUpModal } from './overlays/cp-level-up-modal';

/** What lives from sign-in to sign-out, on whichever screen the user came in: the own socket and the local chats. */
export function SignedIn() {
  useChatSocketSync();
  useEffect(() => {
    useChatStore.getState().hydrate();
  }, []);
  const levelUp = useRoomStore((s) => s.activeCpLevelUp);
  const setLevelUp = useRoomStore((s) => s.setActiveCpLevelUp);
  if (!levelUp) return null;
  return (
    <CpLevelUpModal visible level={levelUp.level} occasion={levelUp} onDismiss={() => setLevelUp(null)} />
  );
}
