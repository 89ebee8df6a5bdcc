import { useEffect, useRef } from 'react';
import { env } from '@/config/env';
import { catchUpChats, catchUpOpenChat } from '@/features/chat/catch-up';
import { onAppForeground } from '@/lib/app-activity';
import { emitReconnected } from '@/lib/event-buses';
import { queryClient, refreshAll } from '@/lib/query-client';
import { CHAT_LIST_KEYS, CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';
import { useAuthStore } from '@/store/auth.store';
import { useMyConnection } from './connection/use-my-connection';
import { dispatchUserEvent } from './events/dispatch';

/** Keeps the signed-in user connected while the caller is mounted: one place in the application. */
export function useChatSocketSync() {
  const accessToken = useAuthStore((s) => s.accessToken);
  const wasOpen = useRef(false);
  // What came to an open chat behind a locked screen is read now.
  useEffect(() => onAppForeground(() => void catchUpOpenChat(queryClient)), []);

  return useMyConnection({
    wsBaseUrl: env.wsBaseUrl,
    accessToken,
    onEvent: dispatchUserEvent,
    // The server does not repeat what it sent while nobody listened. At the start that is little: the first screen goes first.
    onOpen: () => {
      if (wasOpen.current) {
        void catchUpChats(queryClient);
        void refreshAll([CHAT_QUERY_KEYS.notifications]);
        emitReconnected();
      } else {
        void catchUpOpenChat(queryClient);
        whenIdle(() => void refreshAll(CHAT_LIST_KEYS));
      }
      wasOpen.current = true;
    },
    enabled: Boolean(accessToken),
  });
}
