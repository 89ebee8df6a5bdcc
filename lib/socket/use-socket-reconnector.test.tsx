/*
 * Runs the hook against a minimal fake WebSocket that records its instances in `sockets`. The
 * single test renders one room, swaps the callbacks, changes the room and unmounts, and checks
 * callbacks, status and close reasons on the way.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { SocketReconnectorOptions } from './reconnector';
import { useSocketReconnector } from './use-socket-reconnector';

interface Opened {
  url: string;
  closedWith?: unknown[];
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
}
const sockets: Opened[] = [];

beforeEach(() => {
  sockets.length = 0;
  globalThis.WebSocket = class {
    static OPEN = 1;
    /**
     * Counts as open from the start, but the status only changes when the test calls `onopen` by
     * hand.
     */
    readyState = 1;
    constructor(readonly url: string) {
      sockets.push(this as unknown as Opened);
    }
    close(...reason: unknown[]) {
      (this as unknown as Opened).closedWith = reason;
    }
  } as unknown as typeof WebSocket;
});

test('opens a new connection for another target, and always calls the newest callbacks', async () => {
  const heard: string[] = [];
  const optionsOf = (room: string, name: string): SocketReconnectorOptions => ({
    url: `ws://${room}`,
    targetKey: `room:${room}`,
    onMessage: () => heard.push(name),
  });
  const hook = await renderHook((options: SocketReconnectorOptions) => useSocketReconnector(options), {
    initialProps: optionsOf('1', 'first'),
  });
  await act(async () => sockets[0]!.onopen?.());
  expect(hook.result.current.status).toBe('open');
  expect(hook.result.current.socketRef.current).toBe(sockets[0]);

  await hook.rerender(optionsOf('1', 'second'));
  // Arrives on the first socket, so the new callback must work without a reconnect.
  sockets[0]!.onmessage?.({ data: '{}' });
  expect(heard).toEqual(['second']);

  await hook.rerender(optionsOf('2', 'third'));
  expect(sockets.map(({ url, closedWith }) => [url, closedWith])).toEqual([
    ['ws://1', [1000, 'Left room']],
    ['ws://2', undefined],
  ]);
  // The second socket's `onopen` was never called, so the status must not carry over from the
  // first room.
  expect(hook.result.current.status).toBe('connecting');

  await hook.unmount();
  expect(sockets[1]!.closedWith).toEqual([1000, 'Left room']);
});
