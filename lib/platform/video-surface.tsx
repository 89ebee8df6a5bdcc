import { VideoView, type VideoViewProps } from 'expo-video';

export { useVideoPlayer, type VideoPlayer } from 'expo-video';

/** Shows the video of a player, which may move from one surface to another. */
export const VideoSurface = (props: VideoViewProps) => (
  // Drawn like other views, so that it scrolls and fades with them.
  <VideoView surfaceType="textureView" {...props} />
);
