// Keeps a WebSocket open: sends heartbeats, reconnects with growing pauses, and renews an expired token.
import { parseMessage } from '../api/json';
import { onAppStateChange } from '../platform/app-state';
import { getNetworkStatus, onNetworkChange } from '../platform/network';
import { computeBackoffDelay } from './backoff';
import { closeQuietly, createSocket, takeAbandoned } from './web-socket';

export { computeBackoffDelay } from './backoff';

export type SocketStatus = 'closed' | 'connecting' | 'open' | 'reconnecting';

export interface SocketReconnectorOptions {
  /** If this is a function, it is called before every attempt. "" means that there is no address at the moment. */
  url: string | (() => Promise<string>);
  enabled?: boolean;
  /** At most one socket per key is open: a new one closes the other. */
  targetKey?: string;
  /** For the handshake; browsers cannot send them. */
  headers?: Record<string, string>;
  heartbeatIntervalMs?: number;
  /** The connection counts as lost after this time without a message. */
  heartbeatTimeoutMs?: number;
  onOpen?: (socket: WebSocket) => void;
  /** Gets every message except heartbeat responses; as text if it isn't JSON. */
  onMessage?: (message: unknown, raw: string) => void;
  onClose?: (code: number, reason: string) => void;
  onError?: (event: Event) => void;
  onStatusChange?: (status: SocketStatus) => void;
  /** Gets the refused address. Resolves with true if there is a new token to connect with. */
  onTokenExpired?: (address: string) => Promise<boolean>;
  onSendHeartbeat?: (socket: WebSocket) => void;
}

const HEARTBEAT_INTERVAL_MS = 15_000;
const HEARTBEAT_TIMEOUT_MS = 30_000;
const WATCHDOG_MS = 10_000;
/** Without this limit, a browser waits four minutes for a handshake, and a phone for ever. */
const HANDSHAKE_MS = 12_000;
/** How long a new socket is safe from the user's "Retry". */
const PATIENCE_MS = 8_000;
/** How long a socket that was closed too early may still disturb the next one. */
const ABANDONED_MS = 20_000;
/** How long a socket may be silent after the phone has changed between Wi-Fi and mobile data. */
const NETWORK_CHANGE_MS = 6_000;

const NORMAL_CLOSURE = 1000;
const CONNECTION_LOST = 1006;
const TOKEN_EXPIRED = 4401;
const JOINED_ELSEWHERE = 4409;
/** A shorter connection counts as dropped: an overloaded server accepts sockets and closes them again. */
const STEADY_MS = 10_000;
/** After these codes the server doesn't want an automatic reconnect. */
const STOP_CODES = [NORMAL_CLOSURE, 4403, 4404, JOINED_ELSEWHERE];
/** If the server refuses a renewed token, too, the next renewal waits for this many refusals. */
const REFUSALS_PER_REFRESH = 10;

/** The live socket of each target: "me", or "room:" and the room's id. */
export const singleFlightRegistry = new Map<string, WebSocket>();

export class SocketReconnectorController {
  status: SocketStatus = 'closed';
  socket: WebSocket | null = null;
  private address = '';
  private attempt = 0;
  /** When the current attempt began. */
  private beganAt = 0;
  private openedAt = 0;
  /** How many connections in a row were dropped soon after they opened. */
  private drops = 0;
  private reconnectTimer: ReturnType<typeof setTimeout> | null = null;
  private heartbeatTimer: ReturnType<typeof setInterval> | null = null;
  private readonly watchdogTimer: ReturnType<typeof setInterval>;
  private lastTrafficAt = Date.now();
  private lastBeatAt = 0;
  private wasUnmetered: boolean | undefined;
  private isDisposed = false;
  private isRefreshingToken = false;
  /** Refused tokens since the last message. Opening doesn't reset it: a refused socket may open first. */
  private refusals = 0;
  private refusalsBeforeRefresh = 0;
  /** The server has sent a stop code. Only `reconnectNow` connects again. */
  private isHalted = false;
  private connectSeq = 0;
  private readonly removeListeners: () => void;

  constructor(private options: SocketReconnectorOptions) {
    this.removeListeners = this.setupListeners();
    if (!this.isDisabled()) void this.connect();
    this.watchdogTimer = setInterval(() => this.revive(), WATCHDOG_MS);
  }

  async connect(): Promise<void> {
    if (this.isDisposed || this.isDisabled()) return;
    const seq = ++this.connectSeq;
    const isCurrent = () => seq === this.connectSeq && !this.isDisposed && !this.isDisabled();
    this.supersedeOthers();

    let url: string;
    try {
      url = typeof this.options.url === 'string' ? this.options.url : await this.options.url();
    } catch {
      if (isCurrent()) this.reconnectLater();
      return;
    }
    if (url && isCurrent()) this.open(url);
  }

  /** Sends text as it is, anything else as JSON. False if the socket isn't open: the message is then lost. */
  send(message: unknown): boolean {
    if (this.socket?.readyState !== WebSocket.OPEN) return false;
    try {
      this.socket.send(typeof message === 'string' ? message : JSON.stringify(message));
      return true;
    } catch {
      return false;
    }
  }

  reconnectNow(): void {
    this.isHalted = false;
    this.clearTimers();
    this.attempt = 0;
    void this.connect();
  }

  /**
   * The user has pressed "Retry". On a slow line, a handshake takes seconds: whoever pressed again and again would
   * never get through.
   */
  retry(): void {
    if (!this.isLive() || performance.now() - this.beganAt >= PATIENCE_MS) this.reconnectNow();
  }

  updateOptions(options: Partial<SocketReconnectorOptions>): void {
    const wasDisabled = this.isDisabled();
    this.options = { ...this.options, ...options };
    if (this.isDisposed || wasDisabled === this.isDisabled()) return;
    if (wasDisabled) this.reconnectNow();
    else {
      this.clearTimers();
      this.closeCurrentSocket(NORMAL_CLOSURE, 'Disabled');
      this.updateStatus('closed');
    }
  }

  /** Closes without a reconnect, because the handlers are removed first. */
  closeCurrentSocket(code = NORMAL_CLOSURE, reason = 'Normal Closure'): void {
    const { socket } = this;
    if (!socket) return;
    this.socket = null;
    this.unregister(socket);
    closeQuietly(socket, code, reason);
  }

  dispose(reason = 'Left room', code = NORMAL_CLOSURE): void {
    this.isDisposed = true;
    clearInterval(this.watchdogTimer);
    this.clearTimers();
    this.removeListeners();
    this.closeCurrentSocket(code, reason);
    this.updateStatus('closed');
  }

  private isDisabled(): boolean {
    return this.options.enabled === false;
  }

  private isLive(): boolean {
    const state = this.socket?.readyState;
    return state === WebSocket.OPEN || state === WebSocket.CONNECTING;
  }

  private updateStatus(status: SocketStatus): void {
    if (status === this.status) return;
    this.status = status;
    this.options.onStatusChange?.(status);
  }

  private clearTimers(): void {
    if (this.reconnectTimer) clearTimeout(this.reconnectTimer);
    this.reconnectTimer = null;
    this.stopHeartbeat();
  }

  private stopHeartbeat(): void {
    if (this.heartbeatTimer) clearInterval(this.heartbeatTimer);
    this.heartbeatTimer = null;
  }

  private setupListeners(): () => void {
    // The first report may already be about the next network.
    getNetworkStatus().then(
      ({ isUnmetered }) => {
        this.wasUnmetered ??= isUnmetered;
      },
      () => {},
    );
    const removals = [
      onAppStateChange((state) => {
        if (state !== 'active' || this.isDisposed || this.isDisabled()) return;
        if (!this.isLive()) return this.reconnectNow();
        const { heartbeatIntervalMs = HEARTBEAT_INTERVAL_MS } = this.options;
        const isOpen = this.socket?.readyState === WebSocket.OPEN;
        if (!isOpen || Date.now() - this.lastTrafficAt <= heartbeatIntervalMs) return;
        try {
          this.sendHeartbeat();
        } catch {
          this.reconnectNow();
        }
      }),
      onNetworkChange(({ isConnected, isInternetReachable, isUnmetered }) => {
        const hasChanged = this.wasUnmetered !== undefined && this.wasUnmetered !== isUnmetered;
        this.wasUnmetered = isUnmetered;
        if (this.isDisposed || this.isDisabled()) return;
        // Otherwise the socket would take messages for another half minute, and lose them.
        if (!isConnected && this.status === 'open') this.giveUp('No network');
        if (!isConnected) return;
        // Android reports a new network before it knows whether the internet can be reached through it.
        if (hasChanged && this.socket?.readyState === WebSocket.OPEN) this.checkSoon(this.socket);
        else if (isInternetReachable !== false && !this.isLive()) this.reconnectNow();
      }),
    ];
    return () => {
      for (const remove of removals) remove();
    };
  }

  /** Connects again if nothing else will: an attempt that found no address starts no timer. */
  private revive(): void {
    if (this.isDisabled() || this.isHalted || this.reconnectTimer) return;
    if (!this.socket || this.socket.readyState === WebSocket.CLOSED) void this.connect();
  }

  private supersedeOthers(): void {
    const { targetKey } = this.options;
    const other = targetKey && singleFlightRegistry.get(targetKey);
    if (!other || other === this.socket) return;
    singleFlightRegistry.delete(targetKey);
    closeQuietly(other, NORMAL_CLOSURE, 'Superseded');
  }

  private unregister(socket: WebSocket): void {
    for (const [key, registered] of singleFlightRegistry) {
      if (registered === socket) singleFlightRegistry.delete(key);
    }
  }

  private open(url: string): void {
    this.clearTimers();
    this.closeCurrentSocket(NORMAL_CLOSURE, 'Opening new socket');
    this.updateStatus(this.attempt > 0 ? 'reconnecting' : 'connecting');

    const { headers, targetKey } = this.options;
    let socket: WebSocket;
    try {
      socket = createSocket(url, headers);
    } catch {
      this.reconnectLater();
      return;
    }
    this.socket = socket;
    this.address = url;
    this.beganAt = performance.now();
    if (targetKey) singleFlightRegistry.set(targetKey, socket);
    this.lastTrafficAt = Date.now();
    // Heartbeats replace this timer when the socket opens.
    this.heartbeatTimer = setInterval(() => this.giveUp('No handshake'), HANDSHAKE_MS);

    const isCurrent = () => !this.isDisposed && this.socket === socket;
    socket.onopen = () => isCurrent() && this.opened(socket);
    socket.onmessage = ({ data }) => isCurrent() && this.received(String(data));
    socket.onerror = (event) => {
      if (!isCurrent()) return;
      this.options.onError?.(event);
      try {
        socket.close();
      } catch {
        // The socket is closed already.
      }
    };
    socket.onclose = ({ code, reason }) => {
      this.unregister(socket);
      if (!isCurrent()) return;
      this.stopHeartbeat();
      if (!this.isDisabled()) this.closed(code ?? NORMAL_CLOSURE, reason ?? '');
    };
  }

  private opened(socket: WebSocket): void {
    this.attempt = 0;
    this.openedAt = Date.now();
    this.isRefreshingToken = false;
    this.lastTrafficAt = Date.now();
    this.lastBeatAt = Date.now();
    this.startHeartbeat(socket);
    this.updateStatus('open');
    this.options.onOpen?.(socket);
  }

  private startHeartbeat(socket: WebSocket): void {
    this.stopHeartbeat();
    const { heartbeatIntervalMs = HEARTBEAT_INTERVAL_MS } = this.options;
    this.heartbeatTimer = setInterval(() => this.beat(socket), heartbeatIntervalMs);
  }

  /** The socket still uses the old network. A Wi-Fi that is too weak can stay for long, without delivering anything. */
  private checkSoon(socket: WebSocket): void {
    const askedAt = Date.now();
    try {
      this.sendHeartbeat();
    } catch {
      // Then there will be no answer either.
    }
    this.stopHeartbeat();
    this.heartbeatTimer = setInterval(() => {
      if (this.lastTrafficAt < askedAt) this.giveUp('Another network');
      else this.startHeartbeat(socket);
    }, NETWORK_CHANGE_MS);
  }

  private beat(socket: WebSocket): void {
    if (socket.readyState !== WebSocket.OPEN) return;
    const { heartbeatTimeoutMs = HEARTBEAT_TIMEOUT_MS } = this.options;
    const now = Date.now();
    // Timers stop in the background, so the silence may be our own. Then send another heartbeat first.
    const hasSlept = now - this.lastBeatAt > heartbeatTimeoutMs;
    this.lastBeatAt = now;
    if (!hasSlept && now - this.lastTrafficAt > heartbeatTimeoutMs) {
      this.giveUp('No heartbeat');
      return;
    }
    try {
      this.sendHeartbeat();
    } catch {
      // The next heartbeats will notice that the socket is silent.
    }
  }

  /**
   * Doesn't wait for the close event. On a dead connection the event may take a minute, and it may report our own close
   * code, 1000, which stops reconnecting.
   */
  private giveUp(reason: string): void {
    this.stopHeartbeat();
    this.closeCurrentSocket();
    this.closed(CONNECTION_LOST, reason);
  }

  private sendHeartbeat(): void {
    const { socket } = this;
    if (!socket) return;
    if (this.options.onSendHeartbeat) this.options.onSendHeartbeat(socket);
    else socket.send('{"type":"PING"}');
  }

  private received(raw: string): void {
    this.lastTrafficAt = Date.now();
    this.refusals = 0;
    this.refusalsBeforeRefresh = 0;
    let message: unknown;
    try {
      message = parseMessage(raw);
    } catch {
      // A message that isn't JSON is passed on as text.
    }
    if ((message as { type?: unknown } | null | undefined)?.type === 'PONG') return;
    try {
      this.options.onMessage?.(message ?? raw, raw);
    } catch (error) {
      console.error('[SocketReconnector] onmessage error:', error);
    }
  }

  private closed(closeCode: number, reason: string): void {
    // "Elsewhere" may be this phone: a socket for the previous room can open late.
    const isOwnDoing = closeCode === JOINED_ELSEWHERE && takeAbandoned(ABANDONED_MS);
    const code = isOwnDoing ? CONNECTION_LOST : closeCode;
    this.options.onClose?.(code, reason);
    if (STOP_CODES.includes(code)) {
      this.isHalted = true;
      this.updateStatus('closed');
    } else if (code === TOKEN_EXPIRED) void this.refreshToken();
    else {
      if (this.openedAt) this.drops = Date.now() - this.openedAt < STEADY_MS ? this.drops + 1 : 0;
      this.openedAt = 0;
      // The user's own network may cause two drops. Longer pauses begin with the third.
      this.attempt = Math.max(this.attempt, this.drops - 2);
      this.reconnectLater();
    }
  }

  private async refreshToken(): Promise<void> {
    const { onTokenExpired } = this.options;
    const isWorthTrying = this.refusals >= this.refusalsBeforeRefresh;
    // `attempt` is reset each time the socket opens, but the pauses must grow all the same.
    this.attempt = Math.max(this.attempt, this.refusals);
    this.refusals += 1;

    let isRefreshed = false;
    if (onTokenExpired && isWorthTrying && !this.isRefreshingToken) {
      this.isRefreshingToken = true;
      isRefreshed = await onTokenExpired(this.address).catch(() => false);
      this.isRefreshingToken = false;
      if (isRefreshed) this.refusalsBeforeRefresh = this.refusals + REFUSALS_PER_REFRESH;
    }
    if (this.isDisposed || this.isDisabled()) this.updateStatus('closed');
    // A return to the foreground may have brought a new socket meanwhile.
    else if (this.isLive()) return;
    else if (!isRefreshed) this.reconnectLater();
    else {
      this.attempt = 0;
      void this.connect();
    }
  }

  private reconnectLater(): void {
    this.updateStatus('reconnecting');
    const delay = computeBackoffDelay(this.attempt);
    this.attempt += 1;
    this.clearTimers();
    this.reconnectTimer = setTimeout(() => {
      this.reconnectTimer = null;
      void this.connect();
    }, delay);
  }
}
