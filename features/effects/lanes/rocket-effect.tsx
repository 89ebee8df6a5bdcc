/*
 * Shows the launch of a rocket, either as an animation or, if that can't be played, as a countdown
 * in seconds. One flag, `hasMedia`, makes this choice and also decides how long the effect may
 * last and when the launch sound is due. The animation can end the effect itself, while the
 * countdown never calls `onEnd` and relies on the timer.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEvent } from '@/lib/use-event';
import { useStageHasFailed } from '@/modules/effect-stage/stage-player';
import { useRoomStore } from '@/store/room.store';
import { AssetImage } from '@/ui/media/asset-image';
import { hasPlayer } from '@/ui/media/has-player';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { type RocketDetail, useEffectsPrefs } from '../effects.store';
import type { EffectProps } from './effect-props';
import { useEndTimeout } from './use-end-timeout';
import { playSound, useSound } from './use-sound';

/**
 * Used when the item has no duration. The countdown then starts at 13.
 */
const DEFAULT_LAUNCH_MS = 13_000;
/** Height of the room's toolbar below the animation. */
const BOTTOM_BAR = 52;

/**
 * `from` is in whole seconds. `onTick` receives the new count after each second, so the starting
 * number itself isn't reported.
 */
interface CountdownProps {
  rocket?: RocketDetail;
  from: number;
  onTick: (count: number) => void;
}

/** Replaces a launch animation that hasn't loaded in time or can't be played here. */
function Countdown({ rocket, from, onTick }: CountdownProps) {
  const { fs } = useScale();
  const [count, setCount] = useState(from);
  // The parent passes a new function on each render. Depending on it directly would restart the
  // interval every time.
  const tick = useEvent(onTick);
  useEffect(() => {
    // Counts in a local variable, because the interval's callback would keep seeing the `count` of
    // the render that created it.
    let left = from;
    const timer = setInterval(() => {
      // Stays at 0 if the interval runs on after the last second.
      left = Math.max(0, left - 1);
      setCount(left);
      tick(left);
    }, 1000);
    return () => clearInterval(timer);
  }, [from]);
  return (
    <View style={[StyleSheet.absoluteFill, styles.veil]}>
      {rocket?.icon && <AssetImage uri={rocket.icon.url} width={140} height={140} />}
      <Text style={[styles.title, { fontSize: fs(22) }]}>{rocket?.tierName || 'Rocket'} launching</Text>
      <Text style={[styles.count, { fontSize: fs(96) }]}>{count}</Text>
    </View>
  );
}

/** The launch of the room's rocket. */
export function RocketEffect({ item, uri, onEnd }: EffectProps) {
  // Ends the animation above the toolbar: with an inset of 34, it stops 86 above the screen's
  // edge.
  const bottom = BOTTOM_BAR + useBottomInset();
  const hasSounds = useEffectsPrefs((prefs) => prefs.giftSounds);
  const isSpeakerMuted = useRoomStore((room) => room.isSpeakerMuted);
  const muted = isSpeakerMuted || !hasSounds;
  const launchSound = useSound('sounds/rocket_launch');
  const tickSound = useSound('sounds/ting');
  const duration = item.durationMs ?? DEFAULT_LAUNCH_MS;
  const format = item.asset?.format ?? 'video';
  const hasNoStage = useStageHasFailed();
  // All three must hold: a file, a working stage and a player for the format. If the stage fails
  // during playback, this turns false and the countdown takes over.
  const hasMedia = uri !== null && !hasNoStage && hasPlayer(format);
  // An animation gets 5 extra seconds to report its end, 18 in total by default. If `hasMedia`
  // changes, the limit does too, and the timer starts over.
  useEndTimeout(onEnd, hasMedia ? duration + 5000 : duration);

  // Checks `muted` at the moment of playing. As a dependency of the effect below, it would start
  // the launch sound again on unmuting.
  const play = useEvent((sound: typeof launchSound) => {
    if (!muted) playSound(sound);
  });
  // Only for the animation. In a countdown, the launch sound belongs to zero.
  useEffect(() => {
    if (hasMedia) play(launchSound);
  }, [hasMedia, launchSound]);

  return (
    <View style={[StyleSheet.absoluteFill, styles.sky, { bottom }]} pointerEvents="none">
      {hasMedia ? (
        <ZefaAnimation
          src={uri}
          asset={item.asset}
          format={format}
          muted={muted}
          onComplete={onEnd}
          onError={onEnd}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Countdown
          rocket={item.rocket}
          from={Math.ceil(duration / 1000)}
          onTick={(count) => {
            // Zero gets the launch sound, the counts before it a tick.
            if (!muted) playSound(count === 0 ? launchSound : tickSound);
          }}
        />
      )}
    </View>
  );
}

/**
 * Digits of equal width keep the large number from shifting sideways as it changes.
 */
const styles = StyleSheet.create({
  sky: { overflow: 'hidden' },
  veil: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    backgroundColor: 'rgba(5, 2, 11, 0.55)',
  },
  title: { color: colors.text.primary, fontFamily: fonts.displayBold },
  count: {
    color: colors.accent.gold,
    fontFamily: fonts.displayExtraBold,
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(255, 179, 0, 0.6)',
    textShadowRadius: 24,
  },
});
