/** React Native takes header fields as a third argument, which browsers ignore. */
export function createSocket(url: string, headers: Record<string, string> | undefined): WebSocket {
  const Socket = WebSocket as unknown as new (
    url: string,
    protocols?: string[],
    options?: object,
  ) => WebSocket;
  return headers ? new Socket(url, undefined, { headers }) : new Socket(url);
}

/** When a socket was last closed before it had opened. */
let abandonedAt = Number.NEGATIVE_INFINITY;

/**
 * Removes the handlers before closing the socket. Android ignores `close` until a socket has opened (react-native issue 35554).
 * Without the second call, it would then stay open, and the server would take the user for present.
 */
export function closeQuietly(socket: WebSocket, code: number, reason: string): void {
  if (socket.readyState === WebSocket.CONNECTING) abandonedAt = performance.now();
  socket.onopen = () => socket.close(code, reason);
  socket.onmessage = null;
  socket.onerror = null;
  socket.onclose = null;
  try {
    socket.close(code, reason);
  } catch {
    // The socket is closed already.
  }
}

/** Whether an abandoned socket may have reached the server within the last `ms`. True only once for each. */
export function takeAbandoned(ms: number): boolean {
  const isRecent = performance.now() - abandonedAt < ms;
  abandonedAt = Number.NEGATIVE_INFINITY;
  return isRecent;
}
