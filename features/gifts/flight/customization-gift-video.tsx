import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useEvent } from '@/lib/use-event';

/** The longest that a customized gift may fill the screen, in milliseconds. */
export const CUSTOMIZATION_VIDEO_MAX_MS = 60_000;

/** The CDN also serves such videos unencrypted, at the address without "v2". */
export const customizationVideoUrl = (address: string | null | undefined): string | null =>
  address ? address.replace(/^(https?:\/\/[^/]+\/)v2\//, '$1') : null;

interface CustomizationGiftVideoProps {
  uri: string;
  muted?: boolean;
  onEnd?: () => void;
}

/** The user's own video, over the whole place. */
export function CustomizationGiftVideo({ uri, muted = false, onEnd }: CustomizationGiftVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = false;
    created.muted = muted;
    // The voices of a room go on beside it.
    created.audioMixingMode = 'mixWithOthers';
  });
  const end = useEvent(() => onEnd?.());

  useEffect(() => {
    const subscriptions = [
      player.addListener('playToEnd', () => end()),
      player.addListener('statusChange', ({ status }) => {
        if (status === 'error') end();
      }),
    ];
    // Not before: in a browser only a video that stands on the page can be played.
    player.play();
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  useEffect(() => {
    player.muted = muted;
  }, [player, muted]);

  return (
    <VideoView
      player={player}
      // A surface of its own would tear a hole through the theme's video behind it.
      surfaceType="textureView"
      nativeControls={false}
      contentFit="cover"
      pointerEvents="none"
      // A browser's video keeps its own size unless it is told.
      style={{ ...StyleSheet.absoluteFill, width: '100%', height: '100%' }}
    />
  );
}
