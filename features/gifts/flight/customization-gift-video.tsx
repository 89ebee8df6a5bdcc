import { useVideoPlayer } from 'expo-video';
import { useEffect } from 'react';
import { useAppActive } from '@/lib/app-activity';
import { useEvent } from '@/lib/use-event';
import { CoverVideo } from '@/ui/media/cover-video';

/** Maximum duration of a customized gift, in milliseconds. */
export const CUSTOMIZATION_VIDEO_MAX_MS = 60_000;

/** Without "v2" in the address, the CDN serves the video unencrypted. */
export const customizationVideoUrl = (address: string | null | undefined): string | null =>
  address ? address.replace(/^(https?:\/\/[^/]+\/)v2\//, '$1') : null;

interface CustomizationGiftVideoProps {
  uri: string;
  muted?: boolean;
  onEnd?: () => void;
}

/** Plays the user's own video in full size. */
export function CustomizationGiftVideo({ uri, muted = false, onEnd }: CustomizationGiftVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = false;
    created.muted = muted;
    // Keep the room's voices audible.
    created.audioMixingMode = 'mixWithOthers';
  });
  const end = useEvent(() => onEnd?.());
  const isAppActive = useAppActive();

  useEffect(() => {
    const subscriptions = [
      player.addListener('playToEnd', () => end()),
      player.addListener('statusChange', ({ status }) => {
        if (status === 'error') end();
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  // Browsers can only play a video that is on the page. Phones pause it in the background, and don't continue by
  // themselves: its last picture would cover the room.
  useEffect(() => {
    if (isAppActive) player.play();
  }, [player, isAppActive]);

  useEffect(() => {
    player.muted = muted;
  }, [player, muted]);

  return <CoverVideo player={player} pointerEvents="none" />;
}
