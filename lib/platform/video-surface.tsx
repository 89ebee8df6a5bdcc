import { VideoView, type VideoViewProps } from 'expo-video';

export { useVideoPlayer, type VideoPlayer } from 'expo-video';

/** Where a player shows its film. It may move from one surface to another. */
export const VideoSurface = (props: VideoViewProps) => (
  // Drawn with the other views, so that it scrolls and fades with them.
  <VideoView surfaceType="textureView" {...props} />
);
