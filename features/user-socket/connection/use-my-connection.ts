import { apiFetch } from '@/lib/api/client';
import { apiPath } from '@/lib/api/path';
import { getFreshAccessToken, renewSocketToken } from '@/lib/api/session-refresh';
import { APP_BUILD, APP_VERSION } from '@/lib/app-version';
import { useSocketReconnector } from '@/lib/socket/use-socket-reconnector';
import type { EventEnvelope } from '@/shared/wire/event';

/** Close code: the server refuses this user. */
const REFUSED = 4403;

interface Connection {
  wsBaseUrl: string;
  accessToken: string | null;
  onEvent: (event: EventEnvelope) => void;
  /** Called after every connect, also after a reconnect. */
  onOpen?: () => void;
  enabled?: boolean;
}

/** Connects the user socket, which delivers all events for the signed-in user. */
export const useMyConnection = ({ wsBaseUrl, accessToken, onEvent, onOpen, enabled }: Connection) =>
  useSocketReconnector({
    url: async () => {
      const token = (await getFreshAccessToken()) ?? accessToken;
      return token
        ? `${wsBaseUrl}${apiPath`/ws/me?token=${token}&version=${APP_VERSION}&build=${APP_BUILD}`}`
        : '';
    },
    enabled: enabled !== false && Boolean(accessToken),
    targetKey: 'me',
    headers: { 'X-App-Version': APP_VERSION, 'X-App-Build': APP_BUILD },
    heartbeatIntervalMs: 15_000,
    heartbeatTimeoutMs: 30_000,
    onOpen,
    // Any request gets the reason for the refusal. If the user was banned, this response signs them out.
    onClose: (code) => {
      if (code === REFUSED) apiFetch('/me/onboarding').catch(() => {});
    },
    onMessage: (message) => {
      if (typeof message === 'object' && message !== null) onEvent(message as EventEnvelope);
    },
    onTokenExpired: renewSocketToken,
  });
