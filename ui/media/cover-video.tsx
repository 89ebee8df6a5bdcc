import { VideoView, type VideoViewProps } from 'expo-video';
import { StyleSheet } from 'react-native';

/** Shows the video of a player. It covers its container. */
export const CoverVideo = (props: Pick<VideoViewProps, 'player' | 'pointerEvents'>) => (
  <VideoView
    {...props}
    // Drawn like other views, so that it can fade, and lie between them.
    surfaceType="textureView"
    contentFit="cover"
    nativeControls={false}
    // Without a size, browsers use the video's own.
    style={{ ...StyleSheet.absoluteFill, width: '100%', height: '100%' }}
  />
);
