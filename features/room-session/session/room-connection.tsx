import { useEffect, useState } from 'react';
import { AppAlert } from '@/lib/alert';
import { renewSocketToken } from '@/lib/api/session-refresh';
import { APP_BUILD, APP_VERSION } from '@/lib/app-version';
import { t } from '@/lib/i18n/i18n';
import { onAppStateChange } from '@/lib/platform/app-state';
import { provideRoomServices } from '@/lib/room-services';
import { useSocketReconnector } from '@/lib/socket/use-socket-reconnector';
import { useEvent } from '@/lib/use-event';
import { useRoomStore } from '@/store/room.store';
import { runSideEffects } from '../side-effects/run';
import { createServices } from '../side-effects/scene';
import { evict } from '../ways/evict';
import { roomAddress } from './room-address';
import { RoomSession } from './room-session';
import { connectRoomSocket, flushOutbox, sendRoomMessage } from './sender';

const TOKEN_EXPIRED = 4401;
const REFUSED = 4403;
const ROOM_GONE = 4404;
const JOINED_ELSEWHERE = 4409;

const BACKGROUND_PING_MS = 12_000;
/** The states of the microphone and of the room's sound are sent again this often. */
const PRESENCE_MS = 20_000;
/** If the socket is not open after this time, the user is told that the connection is slow. */
const SLOW_MS = 8000;

const services = createServices(evict);

interface Visit {
  roomId: string;
  roomSessionId: string;
  userId: string;
}

function createSession({ roomId, roomSessionId, userId }: Visit): RoomSession {
  const session: RoomSession = new RoomSession(roomId, roomSessionId, (event, before) =>
    runSideEffects({
      event,
      before,
      roomId,
      myUserId: userId,
      isCurrent: () => session.isCurrent(),
      services,
    }),
  );
  return session;
}

/** The socket for one visit to a room. */
export function RoomConnection(visit: Visit) {
  const { roomId, roomSessionId, userId } = visit;
  const [session] = useState(() => createSession(visit));
  // Whether the token was renewed after the last message. If the server refuses the new one, too, the user has to leave.
  const [token] = useState(() => ({ isRenewed: false }));
  // If the web page was reloaded inside a room, this is a reconnection, too.
  const [arrival] = useState(() => ({ isReturning: useRoomStore.getState().wsStatus === 'reconnecting' }));

  const connection = useSocketReconnector({
    url: () => roomAddress(roomId, arrival.isReturning),
    targetKey: `room:${roomId}`,
    headers: { 'X-App-Version': APP_VERSION, 'X-App-Build': APP_BUILD },
    onStatusChange: (status) => {
      if (session.isCurrent()) useRoomStore.getState().setWsStatus(status);
    },
    onOpen: () => {
      if (!session.isCurrent()) return;
      useRoomStore.getState().setVoiceError(null);
      flushOutbox();
      session.connected();
    },
    onMessage: (frame) => {
      token.isRenewed = false;
      // Not set in `onOpen`, because a socket may open only to be refused.
      arrival.isReturning = true;
      session.receive(frame);
    },
    onClose: (code, reason) => {
      // A server may refuse parameters that it doesn't know. On Android, the reason then names the status.
      if (/\b4(?:00|22)\b/.test(reason)) arrival.isReturning = false;
      if (!session.isCurrent()) return;
      if (code === JOINED_ELSEWHERE) {
        AppAlert.alert(t('rooms:roomSwitchedTitle'), t('rooms:roomSwitchedBody'));
        evict();
      } else if (code === REFUSED || code === ROOM_GONE) {
        const fallback = t(code === ROOM_GONE ? 'rooms:roomWasDeleted' : 'rooms:roomAccessDenied');
        AppAlert.alert(t('rooms:roomUnavailableTitle'), reason || fallback);
        evict();
      } else if (code === TOKEN_EXPIRED && token.isRenewed) {
        AppAlert.alert(t('rooms:connectionErrorTitle'), t('rooms:connectionErrorBody'));
        evict();
      }
    },
    onTokenExpired: async (address) => {
      if (!session.isCurrent()) return false;
      const isRefreshed = await renewSocketToken(address);
      // Set only now: a reconnection during the renewal still uses the old token.
      token.isRenewed = true;
      if (!isRefreshed && session.isCurrent()) useRoomStore.getState().leaveRoom();
      return isRefreshed;
    },
  });

  const send = useEvent(connection.send);
  const retry = useEvent(connection.retry);

  useEffect(() => {
    const disconnectSocket = connectRoomSocket({ roomSessionId, roomId, write: (message) => send(message) });
    provideRoomServices({ requestResync: () => session.refresh() });
    return () => {
      disconnectSocket();
      session.end();
    };
  }, [session, roomSessionId, roomId]);

  useEffect(() => {
    let timer: ReturnType<typeof setInterval> | undefined;
    const remove = onAppStateChange((state) => {
      clearInterval(timer);
      if (state !== 'active') {
        send({ type: 'APP_BACKGROUND', background: true });
        timer = setInterval(() => send({ type: 'PING' }), BACKGROUND_PING_MS);
        return;
      }
      send({ type: 'APP_RESUME' });
      void session.resync();
    });
    return () => {
      clearInterval(timer);
      remove();
    };
  }, [session]);

  const isOpen = useRoomStore((s) => s.wsStatus === 'open');
  // The server ignores the microphone until it has given the seat.
  const hasSeat = useRoomStore((s) => s.isSeated && s.activeSeatTransition === null);
  const isMuted = useRoomStore((s) => s.isMicMuted);

  useEffect(() => {
    if (!isOpen || !hasSeat) return;
    return repeatedly(() => sendRoomMessage({ type: 'MIC_STATE', userId, isMuted }));
  }, [isOpen, hasSeat, isMuted, userId]);

  useEffect(() => {
    if (!isOpen) return;
    return repeatedly(() => {
      sendRoomMessage({ type: 'SPEAKER_STATE', isMuted: useRoomStore.getState().isSpeakerMuted });
    });
  }, [isOpen]);

  useEffect(() => {
    const timer = setTimeout(() => {
      const { wsStatus, setVoiceError } = useRoomStore.getState();
      if (wsStatus !== 'open') setVoiceError('Connection slow. Tap to retry.');
    }, SLOW_MS);
    return () => clearTimeout(timer);
  }, []);

  const reconnectCount = useRoomStore((s) => s.reconnectCount);
  const [firstCount] = useState(reconnectCount);
  useEffect(() => {
    if (reconnectCount > firstCount) retry();
  }, [reconnectCount, firstCount]);

  return null;
}

/** Runs the action now, and then at regular intervals. */
function repeatedly(action: () => void): () => void {
  action();
  const timer = setInterval(action, PRESENCE_MS);
  return () => clearInterval(timer);
}
