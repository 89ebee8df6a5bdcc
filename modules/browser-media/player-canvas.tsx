import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { NativePlayerProps } from '../native-views/types';

export interface Playback {
  stop: () => void;
  setMuted?: (muted: boolean) => void;
}

export interface PlayerEvents {
  onStart: () => void;
  onComplete: () => void;
  onError: (error: unknown) => void;
}

interface PlayerCanvasProps extends NativePlayerProps {
  muted?: boolean;
  /** Starts the animation on the canvas; called anew for another file and for another value of `loop`. */
  play: (canvas: HTMLCanvasElement, events: PlayerEvents) => Playback;
}

/** Each play gets a canvas of its own: one that was given up cannot be drawn on again. */
function addCanvas(host: HTMLElement): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.setAttribute('aria-hidden', 'true');
  Object.assign(canvas.style, { width: '100%', height: '100%' });
  host.append(canvas);
  return canvas;
}

/** The place where a browser draws what the phone has a native view for. */
export function PlayerCanvas(props: PlayerCanvasProps) {
  const { src, loop = false, muted = false, style, pointerEvents = 'none' } = props;
  const host = useRef<HTMLDivElement>(null);
  const playback = useRef<Playback>(null);

  const onStart = useEffectEvent(() => props.onStart?.({}));
  const onComplete = useEffectEvent(() => props.onComplete?.({}));
  const onError = useEffectEvent((error: unknown) =>
    props.onError?.({ nativeEvent: { message: error instanceof Error ? error.message : String(error) } }),
  );
  const start = useEffectEvent((canvas: HTMLCanvasElement) =>
    props.play(canvas, {
      onStart: () => onStart(),
      onComplete: () => onComplete(),
      onError: (error) => onError(error),
    }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: another file, or another way to play it, starts afresh
  useEffect(() => {
    if (!host.current) return;
    const canvas = addCanvas(host.current);
    const current = start(canvas);
    playback.current = current;
    return () => {
      playback.current = null;
      current.stop();
      canvas.remove();
    };
  }, [src, loop]);

  useEffect(() => playback.current?.setMuted?.(muted), [muted]);

  return (
    <View style={style} pointerEvents={pointerEvents}>
      <div ref={host} style={{ position: 'absolute', inset: 0 }} />
    </View>
  );
}
