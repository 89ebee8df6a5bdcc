/** React Native takes header fields as a third argument, which browsers ignore. */
export function createSocket(url: string, headers: Record<string, string> | undefined): WebSocket {
  const Socket = WebSocket as unknown as new (
    url: string,
    protocols?: string[],
    options?: object,
  ) => WebSocket;
  return headers ? new Socket(url, undefined, { headers }) : new Socket(url);
}

/** Removes the handlers before closing the socket. */
export function closeQuietly(socket: WebSocket, code: number, reason: string): void {
  socket.onopen = null;
  socket.onmessage = null;
  socket.onerror = null;
  socket.onclose = null;
  try {
    socket.close(code, reason);
  } catch {
    // The socket is closed already.
  }
}
