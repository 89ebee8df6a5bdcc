// The messages between the embedded video page and the application.

export type FrameState = 'unstarted' | 'ended' | 'playing' | 'paused' | 'buffering' | 'video cued';
export type FrameError = 'invalid_param' | 'HTML5_error' | 'video_not_found' | 'not_embeddable';

const STATES: Record<number, FrameState> = {
  [-1]: 'unstarted',
  0: 'ended',
  1: 'playing',
  2: 'paused',
  3: 'buffering',
  5: 'video cued',
};
const ERRORS: Record<number, FrameError> = {
  2: 'invalid_param',
  5: 'HTML5_error',
  100: 'video_not_found',
  101: 'not_embeddable',
  150: 'not_embeddable',
};

/** Must be sent first: the page reports nothing before it has received them. */
export const GREETING = [
  JSON.stringify({ event: 'listening', id: 1, channel: 'widget' }),
  ...['onStateChange', 'onError'].map((name) => command('addEventListener', name)),
];

export function command(func: string, ...args: unknown[]): string {
  return JSON.stringify({ event: 'command', func, args, id: 1, channel: 'widget' });
}

export interface FrameNews {
  state?: FrameState;
  error?: FrameError;
  /** Position in the video, in seconds. */
  time?: number;
}

/** Null if the message isn't from a video page. */
export function readFrameMessage(text: string): FrameNews | null {
  let message: { event?: unknown; info?: unknown } | null;
  try {
    message = JSON.parse(text);
  } catch {
    return null;
  }
  const info = message?.info;
  switch (message?.event) {
    case 'onReady':
      return {};
    case 'onStateChange':
      return { state: STATES[Number(info)] };
    case 'onError':
      return { error: ERRORS[Number(info)] };
    case 'initialDelivery':
    case 'infoDelivery': {
      const { currentTime, playerState } = (info ?? {}) as { currentTime?: unknown; playerState?: unknown };
      return {
        time: typeof currentTime === 'number' ? currentTime : undefined,
        state: typeof playerState === 'number' ? STATES[playerState] : undefined,
      };
    }
    default:
      return null;
  }
}

const VIDEO_ID = /^[A-Za-z0-9_-]{11}$/;

/** Null for an invalid id, so that nothing else can get into the URL. */
export function frameAddress(base: string, videoId: string): string | null {
  if (!VIDEO_ID.test(videoId)) return null;
  const options = 'enablejsapi=1&controls=1&modestbranding=1&rel=0&fs=1&playsinline=1';
  return `${base}/${videoId}?${options}`;
}
