import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import type { NativePlayerProps } from '../native-views/types';

export interface Playback {
  stop: () => void;
  setMuted?: (muted: boolean) => void;
  /** Pauses the animation while it is out of sight. Called only for those that loop. */
  setSeen?: (isSeen: boolean) => void;
}

export interface PlayerEvents {
  onStart: () => void;
  onComplete: () => void;
  onError: (error: unknown) => void;
}

interface PlayerCanvasProps extends NativePlayerProps {
  muted?: boolean;
  /** Starts the animation. Called again when the file or `loop` changes. */
  play: (canvas: HTMLCanvasElement, events: PlayerEvents) => Playback;
}

/** Each play gets a new canvas: one whose drawing context was released can't be used again. */
function addCanvas(host: HTMLElement): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.setAttribute('aria-hidden', 'true');
  Object.assign(canvas.style, { width: '100%', height: '100%' });
  host.append(canvas);
  return canvas;
}

/** Plays an animation on a canvas, in the browser and on the phone's effect page. */
export function PlayerCanvas({ style, pointerEvents = 'none', ...props }: PlayerCanvasProps) {
  const { src, loop = false } = props;
  return (
    <View style={style} pointerEvents={pointerEvents}>
      <Playing key={`${src} ${loop}`} {...props} />
    </View>
  );
}

function Playing({ loop, muted = false, still, play, ...events }: PlayerCanvasProps) {
  const host = useRef<HTMLDivElement>(null);
  const playback = useRef<Playback>(null);
  const [state, setState] = useState<'loading' | 'seen' | 'failed'>('loading');

  const onStart = useEffectEvent(() => {
    setState('seen');
    events.onStart?.({});
  });
  const onComplete = useEffectEvent(() => events.onComplete?.({}));
  const onError = useEffectEvent((error: unknown) => {
    playback.current?.stop();
    playback.current = null;
    setState('failed');
    events.onError?.({ nativeEvent: { message: error instanceof Error ? error.message : String(error) } });
  });
  const start = useEffectEvent((canvas: HTMLCanvasElement) =>
    play(canvas, {
      onStart: () => onStart(),
      onComplete: () => onComplete(),
      onError: (error) => onError(error),
    }),
  );

  useEffect(() => {
    if (!host.current) return;
    const canvas = addCanvas(host.current);
    playback.current = start(canvas);
    return () => {
      playback.current?.stop();
      canvas.remove();
    };
  }, []);

  useEffect(() => playback.current?.setMuted?.(muted), [muted]);

  // Hidden screens stay in the page. An animation that ends must play on there, because others wait for its end.
  useEffect(() => {
    if (!loop || !host.current) return;
    const observer = new IntersectionObserver((changes) =>
      playback.current?.setSeen?.(changes.at(-1)!.isIntersecting),
    );
    observer.observe(host.current);
    return () => observer.disconnect();
  }, [loop]);

  return (
    <>
      {/* Looping frames show the still picture while loading. Other effects must not flash it first. */}
      {(state === 'failed' || (loop && state === 'loading')) && still}
      {state !== 'failed' && <div ref={host} style={{ position: 'absolute', inset: 0 }} />}
    </>
  );
}
