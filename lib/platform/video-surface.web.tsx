// In browsers, the element that shows a video also plays it. So each surface has to start the video again.
import { type VideoPlayer, VideoView, type VideoViewProps } from 'expo-video';
import { useLayoutEffect, useRef } from 'react';

export { useVideoPlayer, type VideoPlayer } from 'expo-video';

/** The position, in seconds, that each player's video had reached when its last surface was removed. */
const lastPositions = new WeakMap<VideoPlayer, number>();

type Surface = VideoView & { nativeRef: { current: HTMLVideoElement | null } };
type BrowserPlayer = VideoPlayer & { unmountVideoView?: (video: HTMLVideoElement) => void };

export function VideoSurface(props: VideoViewProps) {
  const player = props.player as BrowserPlayer;
  const view = useRef<Surface>(null);
  useLayoutEffect(() => {
    const video = view.current?.nativeRef.current;
    if (!video) return;
    const play = video.play.bind(video);
    // Pausing before the first frame is no error.
    video.play = () => play().catch(() => {});
    const from = lastPositions.get(player);
    if (from) video.currentTime = from;
    return () => {
      lastPositions.set(player, video.currentTime);
      // If the player kept this element or its event handlers, the next surface would copy its muted and paused state.
      player.unmountVideoView?.(video);
      for (const event of [
        'onplay',
        'onpause',
        'onvolumechange',
        'onseeking',
        'onseeked',
        'onratechange',
      ] as const)
        video[event] = null;
      video.pause();
    };
  }, [player]);
  return <VideoView ref={view} {...props} />;
}
