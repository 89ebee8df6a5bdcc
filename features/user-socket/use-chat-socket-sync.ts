import { useEffect, useRef } from 'react';
import { env } from '@/config/env';
import { catchUpChats, catchUpOpenChat } from '@/features/chat/catch-up';
import { invalidateWallet } from '@/hooks/use-wallet';
import { onAppForeground } from '@/lib/app-activity';
import { emitConnected, emitReconnected } from '@/lib/event-buses';
import { queryClient, refreshAll, retryInterruptedLoads } from '@/lib/query-client';
import { CHAT_LIST_KEYS, CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { runWithJitter } from '@/lib/time/run-with-jitter';
import { whenIdle } from '@/lib/when-idle';
import { useAuthStore } from '@/store/auth.store';
import { useMyConnection } from './connection/use-my-connection';
import { dispatchUserEvent } from './events/dispatch';

/** After an outage all clients reconnect, and must not repeat their failed loads at the same time. */
const MAX_RETRY_DELAY_MS = 15_000;

/** Connects the user socket while the caller is mounted. Use it only once in the application. */
export function useChatSocketSync() {
  const accessToken = useAuthStore((s) => s.accessToken);
  const wasOpen = useRef(false);
  // Messages that arrived in the open chat while the screen was locked are read now.
  useEffect(() => onAppForeground(() => void catchUpOpenChat(queryClient)), []);

  return useMyConnection({
    wsBaseUrl: env.wsBaseUrl,
    accessToken,
    onEvent: dispatchUserEvent,
    // The server doesn't resend missed events, so reload. On start, the first screen has priority.
    onOpen: () => {
      emitConnected();
      if (wasOpen.current) {
        void catchUpChats(queryClient);
        void refreshAll([CHAT_QUERY_KEYS.notifications]);
        emitReconnected();
        runWithJitter('failed loads', MAX_RETRY_DELAY_MS, () => {
          void retryInterruptedLoads();
          // The user may have won a match or got a gift meanwhile.
          invalidateWallet();
        });
      } else {
        void catchUpOpenChat(queryClient);
        whenIdle(() => void refreshAll(CHAT_LIST_KEYS));
        // The application may have started during an outage.
        runWithJitter('failed first loads', MAX_RETRY_DELAY_MS, () => void retryInterruptedLoads());
      }
      wasOpen.current = true;
    },
    enabled: Boolean(accessToken),
  });
}
