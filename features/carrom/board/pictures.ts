/*
 * Holds the pictures of the board and the slider and loads them as one set. The hook is a small
 * state machine: its effect works only in `loading`, which ends in `ready` or `failed`, and
 * `retry` leads back to `loading`.
 */
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';

export const PICTURES = {
  board: require('@/assets/games/carrom/table.webp'),
  striker: require('@/assets/games/carrom/sprites/cue_ball.png'),
  white: require('@/assets/games/carrom/sprites/color_ball_w.png'),
  black: require('@/assets/games/carrom/sprites/color_ball_b.png'),
  queen: require('@/assets/games/carrom/sprites/red_ball.png'),
  net: require('@/assets/games/carrom/sprites/net.png'),
  powder: require('@/assets/games/carrom/sprites/powder.png'),
  wallPowder: require('@/assets/games/carrom/sprites/powder_wall.png'),
  sparks: require('@/assets/games/carrom/sprites/sparks.png'),
  aim: require('@/assets/games/carrom/sprites/aim.png'),
  pull: require('@/assets/games/carrom/sprites/pull.png'),
  slider: require('@/assets/games/carrom/sprites/slider.png'),
  sliderHeld: require('@/assets/games/carrom/sprites/slider_focus.png'),
  sliderOff: require('@/assets/games/carrom/sprites/slider_disable.png'),
};

const ATTEMPTS = 4;
const AGAIN_MS = 1_500;

/**
 * Outlives the component, so a later mount starts as `ready` without a loading phase.
 */
let isLoaded = false;

const load = async (): Promise<void> => {
  // One failed picture fails the whole attempt, and the next attempt asks for all of them again.
  await Promise.all(Object.values(PICTURES).map((picture) => Image.loadAsync(picture)));
  isLoaded = true;
};

/** Loads the images of the board. After four failures it stops until `retry` is called. */
export function useCarromPictures() {
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>(isLoaded ? 'ready' : 'loading');
  const [hasFailedBefore, setHasFailedBefore] = useState(false);
  useEffect(() => {
    if (state !== 'loading') return;
    let timer: ReturnType<typeof setTimeout>;
    let isMounted = true;
    // `left` includes the current attempt. From 4 there are up to three pauses of 1.5 seconds
    // before the state becomes `failed`.
    const attempt = (left: number) =>
      load().then(
        () => isMounted && setState('ready'),
        () => {
          if (!isMounted) return;
          setHasFailedBefore(true);
          if (left > 1) timer = setTimeout(() => attempt(left - 1), AGAIN_MS);
          else setState('failed');
        },
      );
    void attempt(ATTEMPTS);
    return () => {
      // A running load can't be stopped, so its result is ignored here. It can still set
      // `isLoaded` for the next mount.
      isMounted = false;
      clearTimeout(timer);
    };
  }, [state]);
  const isReady = state === 'ready';
  return {
    isReady,
    hasFailed: state === 'failed',
    /** A failed image view stays empty. Use this as `key`, so that the views mount again. */
    key: isReady && hasFailedBefore ? 'again' : 'first',
    // The change of state starts the effect again with all four attempts. During `loading` the
    // state stays the same, so a call does nothing.
    retry: () => setState('loading'),
  };
}
