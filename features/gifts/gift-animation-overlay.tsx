import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GiftAnimation } from '@/features/effects/effects.store';
import { useEvent } from '@/lib/use-event';
import { CUSTOMIZATION_VIDEO_MAX_MS } from './flight/customization-gift-video';
import { DrawnGift } from './flight/drawn-gift';
import { canPlayGift, GiftMedia } from './flight/gift-media';

export {
  CUSTOMIZATION_VIDEO_MAX_MS,
  CustomizationGiftVideo,
  customizationVideoUrl,
} from './flight/customization-gift-video';

const DRAWN_GIFT_MS = 3000;
const DEFAULT_VIDEO_MS = 4000;
const VIDEO_TAIL_MS = 1500;

interface GiftAnimationOverlayProps {
  gift: GiftAnimation;
  /** Called exactly once per gift, however it ends. */
  onAnimationEnd?: () => void;
  /** Free space at the bottom during customized gifts, for the parent's own bar. */
  bottomInset?: number;
}

/** After this time the next gift may start, even if the player has neither ended nor failed. */
function maxDurationOf({ videoUri, category, durationMs }: GiftAnimation): number {
  if (!videoUri) return DRAWN_GIFT_MS;
  if (category === 'customization') return CUSTOMIZATION_VIDEO_MAX_MS;
  return (durationMs ?? DEFAULT_VIDEO_MS) + VIDEO_TAIL_MS;
}

function GiftFlight({ gift, onAnimationEnd, bottomInset = 0 }: GiftAnimationOverlayProps) {
  const [isOver, setIsOver] = useState(false);
  const hasEnded = useRef(false);

  const end = useEvent(() => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    setIsOver(true);
    onAnimationEnd?.();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the time counts from the first moment
  useEffect(() => {
    const timer = setTimeout(() => end(), maxDurationOf(gift));
    return () => {
      clearTimeout(timer);
      end();
    };
  }, []);

  if (isOver) return null;
  const bottom = gift.category === 'customization' ? bottomInset : 0;
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay, { bottom }]} pointerEvents="none">
      {gift.videoUri ? (
        <GiftMedia gift={gift} uri={gift.videoUri} onEnd={end} />
      ) : (
        <DrawnGift name={gift.giftName} iconUrl={gift.iconUrl} coinsSpent={gift.coinsSpent} />
      )}
    </View>
  );
}

/** Plays the animation of a gift on top of its parent. Touches pass through. */
export function GiftAnimationOverlay({ gift, ...props }: GiftAnimationOverlayProps) {
  // Without a player for the file's format, show the default animation.
  const shown = canPlayGift(gift) ? gift : { ...gift, videoUri: null };
  return <GiftFlight key={gift.id} {...props} gift={shown} />;
}

const styles = StyleSheet.create({
  overlay: { zIndex: 1000, alignItems: 'center', justifyContent: 'center' },
});
