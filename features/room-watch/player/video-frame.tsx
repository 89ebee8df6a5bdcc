import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { env } from '@/config/env';
import { sharedTicker } from '@/lib/app-activity';
import { EmbeddedPage, type EmbeddedPageHandle } from '@/lib/platform/embedded-page';
import { useEvent } from '@/lib/use-event';
import {
  command,
  type FrameError,
  type FrameState,
  frameAddress,
  GREETING,
  readFrameMessage,
} from './frame-messages';

export interface VideoFrameHandle {
  /** In seconds. Rejects if the page hasn't reported a position yet. */
  getCurrentTime: () => Promise<number>;
  seekTo: (seconds: number) => void;
}

interface VideoFrameProps {
  videoId: string;
  play: boolean;
  isMuted: boolean;
  onReady: () => void;
  onState: (state: FrameState) => void;
  onError: (error: FrameError) => void;
  ref?: Ref<VideoFrameHandle>;
}

/** An embedded page that plays one video. The controls on the page only affect this phone. */
export function VideoFrame({ videoId, play, isMuted, onReady, onState, onError, ref }: VideoFrameProps) {
  const address = frameAddress(env.videoFrameUrl, videoId);
  const page = useRef<EmbeddedPageHandle>(null);
  const lastReported = useRef<{ time?: number; state?: FrameState }>({});
  const [isReady, setReady] = useState(false);
  const post = (func: string, ...args: unknown[]) => page.current?.post(command(func, ...args));

  const greet = useEvent(() => {
    for (const message of GREETING) page.current?.post(message);
  });
  // Repeats the first messages until the page responds, as its script may start after the page has loaded.
  useEffect(() => (isReady ? undefined : sharedTicker.subscribe(greet)), [isReady]);

  const reportInvalidId = useEvent(() => onError('invalid_param'));
  useEffect(() => {
    if (!address) reportInvalidId();
  }, [address]);

  const hear = (text: string) => {
    const message = readFrameMessage(text);
    if (!message) return;
    if (message.time !== undefined) lastReported.current.time = message.time;
    if (message.error) return onError(message.error);
    if (!isReady) {
      setReady(true);
      onReady();
    }
    if (message.state && message.state !== lastReported.current.state) {
      lastReported.current.state = message.state;
      onState(message.state);
    }
  };

  useEffect(() => {
    if (isReady) page.current?.post(command(play ? 'playVideo' : 'pauseVideo'));
  }, [isReady, play]);
  useEffect(() => {
    if (!isReady) return;
    page.current?.post(command('setVolume', isMuted ? 0 : 100));
    page.current?.post(command(isMuted ? 'mute' : 'unMute'));
  }, [isReady, isMuted]);

  useImperativeHandle(ref, () => ({
    async getCurrentTime() {
      const { time } = lastReported.current;
      if (time === undefined) throw new Error('The video has told no time yet.');
      return time;
    },
    seekTo(seconds) {
      lastReported.current.time = seconds;
      post('seekTo', seconds, true);
    },
  }));

  return (
    address && (
      <EmbeddedPage
        ref={page}
        isFramed
        address={address}
        // The player links to other pages, such as the video's channel. There is no way back from them to the room.
        mayLoad={() => false}
        onLoad={greet}
        onMessage={hear}
      />
    )
  );
}
