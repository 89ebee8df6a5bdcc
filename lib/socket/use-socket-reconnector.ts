import { useEffect, useRef, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import { SocketReconnectorController, type SocketReconnectorOptions, type SocketStatus } from './reconnector';

/** Keeps one connection while the component is mounted. Another `enabled` or `targetKey` starts a new one. */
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
    // The effect depends on these two: each combination is a connection of its own.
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
    retry: (): void => controllerRef.current?.retry(),
  };
}
