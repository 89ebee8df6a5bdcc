import { useEffect, useRef } from 'react';
import { env } from '@/config/env';
import { catchUpChats } from '@/features/chat/catch-up';
import { getActiveView } from '@/lib/active-view';
import { queryClient } from '@/lib/query-client';
import { useAuthStore } from '@/store/auth.store';
import { useMyConnection } from './connection/use-my-connection';
import { dispatchUserEvent } from './events/dispatch';

/** Keeps the signed-in user connected while the calling screen is mounted. Called once, by the layout of the tabs. */
export function useChatSocketSync() {
  const accessToken = useAuthStore((s) => s.accessToken);
  const connection = useMyConnection({
    wsBaseUrl: env.wsBaseUrl,
    accessToken,
    onEvent: dispatchUserEvent,
    enabled: Boolean(accessToken),
  });

  // The server does not repeat what it sent while nobody listened.
  const wasOpen = useRef(false);
  const isOpen = connection.status === 'open';
  useEffect(() => {
    if (!isOpen) return;
    if (wasOpen.current) void catchUpChats(queryClient, getActiveView());
    wasOpen.current = true;
  }, [isOpen]);

  return connection;
}
