import { useEffect, useRef, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import { SocketReconnectorController, type SocketReconnectorOptions, type SocketStatus } from './reconnector';

/** One live connection for as long as the component is mounted; another `enabled` or `targetKey` begins a new one. */
export function useSocketReconnector(options: SocketReconnectorOptions) {
  const [status, setStatus] = useState<SocketStatus>('closed');
  const socketRef = useRef<WebSocket | null>(null);
  const controllerRef = useRef<SocketReconnectorController | null>(null);
  const { targetKey } = options;
  const enabled = options.enabled !== false;

  const withOwnCallbacks = useEvent(
    (): SocketReconnectorOptions => ({
      ...options,
      onStatusChange: (next) => {
        setStatus(next);
        options.onStatusChange?.(next);
      },
      onOpen: (socket) => {
        socketRef.current = socket;
        options.onOpen?.(socket);
      },
    }),
  );

  useEffect(() => {
    // Both decide which connection this is, not only how it behaves.
    void [enabled, targetKey];
    const controller = new SocketReconnectorController(withOwnCallbacks());
    controllerRef.current = controller;
    return () => {
      controller.dispose();
      controllerRef.current = null;
      socketRef.current = null;
    };
  }, [enabled, targetKey]);

  // The connection outlives many renders and must call the newest callbacks.
  useEffect(() => controllerRef.current?.updateOptions(withOwnCallbacks()));

  return {
    status,
    socketRef,
    send: (message: unknown): boolean => controllerRef.current?.send(message) ?? false,
    reconnectNow: (): void => controllerRef.current?.reconnectNow(),
  };
}
