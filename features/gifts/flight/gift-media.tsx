/*
 * Plays a gift's animation file with the player that suits it: one for customized videos, one for
 * the vector formats and one for everything else. The check for playability uses the same format
 * detection as the choice of player, so the two must change together. Completion and failure both
 * lead to `onEnd`.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { type GiftAnimation, useEffectsPrefs } from '@/features/effects/effects.store';
import { useRoomStore } from '@/store/room.store';
import { hasPlayer } from '@/ui/media/has-player';
import { VapView } from '@/ui/media/vap-view';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { CustomizationGiftVideo } from './customization-gift-video';

interface GiftMediaProps {
  gift: GiftAnimation;
  uri: string;
  onEnd: () => void;
}

/** Detects formats other than video by the format's name or the file extension. */
function vectorFormatOf({ animationFormat, animationAssetUrl, videoUri }: GiftAnimation) {
  // One sign is enough: a gift with the format `video` whose address ends in `.pag` counts as
  // `pag`. Without any sign the result is undefined, which callers treat as `vap`.
  return (['svga', 'pag'] as const).find(
    (format) =>
      animationFormat === format ||
      [videoUri, animationAssetUrl].some((address) => address?.endsWith(`.${format}`)),
  );
}

export const canPlayGift = (gift: GiftAnimation): boolean =>
  gift.category === 'customization' || hasPlayer(vectorFormatOf(gift) ?? 'vap');

function Player({ gift, uri, onEnd }: GiftMediaProps) {
  const hasSounds = useEffectsPrefs((prefs) => prefs.giftSounds);
  const isSpeakerMuted = useRoomStore((room) => room.isSpeakerMuted);
  // Both sources are subscribed to, so a change also reaches a gift that is already playing.
  const muted = !hasSounds || isSpeakerMuted;
  const format = vectorFormatOf(gift);
  // An error ends the gift at once, instead of leaving an empty overlay until its time is up.
  const playerProps = { style: StyleSheet.absoluteFill, muted, onComplete: onEnd, onError: onEnd };

  // The category goes before the format, as in `canPlayGift`.
  if (gift.category === 'customization')
    return <CustomizationGiftVideo uri={uri} muted={muted} onEnd={onEnd} />;
  if (format)
    return <ZefaAnimation {...playerProps} src={uri} assetId={gift.animationAssetUrl} format={format} />;
  return <VapView {...playerProps} src={uri} opaque={gift.animationFormat === 'video'} />;
}

/** Plays the animation file of a gift. */
export function GiftMedia(props: GiftMediaProps) {
  const opacity = useSharedValue(0);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // The fade starts on mounting, whether or not the file has loaded.
  useEffect(() => opacity.set(withTiming(1, { duration: 150, easing: Easing.out(Easing.quad) })), [opacity]);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, fade]} pointerEvents="none">
      <Player {...props} />
    </Animated.View>
  );
}
