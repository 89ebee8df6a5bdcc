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
  /** In seconds; fails while the page has told none. */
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

/** The page that plays one video. Its own controls act on this phone alone. */
export function VideoFrame({ videoId, play, isMuted, onReady, onState, onError, ref }: VideoFrameProps) {
  const address = frameAddress(env.videoFrameUrl, videoId);
  const page = useRef<EmbeddedPageHandle>(null);
  const heard = useRef<{ time?: number; state?: FrameState }>({});
  const [isReady, setReady] = useState(false);
  const post = (func: string, ...args: unknown[]) => page.current?.post(command(func, ...args));

  const greet = useEvent(() => {
    for (const words of GREETING) page.current?.post(words);
  });
  // The page may have loaded before its script listens.
  useEffect(() => (isReady ? undefined : sharedTicker.subscribe(greet)), [isReady]);

  const refuse = useEvent(() => onError('invalid_param'));
  useEffect(() => {
    if (!address) refuse();
  }, [address]);

  const hear = (text: string) => {
    const news = readFrameMessage(text);
    if (!news) return;
    if (news.time !== undefined) heard.current.time = news.time;
    if (news.error) return onError(news.error);
    if (!isReady) {
      setReady(true);
      onReady();
    }
    if (news.state && news.state !== heard.current.state) {
      heard.current.state = news.state;
      onState(news.state);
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
      const { time } = heard.current;
      if (time === undefined) throw new Error('The video has told no time yet.');
      return time;
    },
    seekTo(seconds) {
      heard.current.time = seconds;
      post('seekTo', seconds, true);
    },
  }));

  return (
    address && (
      <EmbeddedPage
        ref={page}
        isFramed
        address={address}
        // The title of a video leads to its own page, from which nobody finds back to the room.
        mayLoad={(target) => !target.includes('/watch?')}
        onLoad={greet}
        onMessage={hear}
      />
    )
  );
}
