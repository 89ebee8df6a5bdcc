import type { DotLottieReact } from '@lottiefiles/dotlottie-react';
import { type ComponentProps, lazy, Suspense, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useEvent } from '@/lib/use-event';
import { openMedia } from '@/modules/tavrio-torv/open-media';
import type { LottieViewProps } from './lottie-view';

type Player = Parameters<NonNullable<ComponentProps<typeof DotLottieReact>['dotLottieRefCallback']>>[0];

// Loaded separately, because it is large and the first screens don't need it.
const LottiePlayer = lazy(async () => {
  const { DotLottieReact, setWasmUrl } = await import('@lottiefiles/dotlottie-react');
  // By default, the library loads its engine from a third party's server.
  setWasmUrl('/dotlottie-player.wasm');
  return { default: DotLottieReact };
});

const contentOf = async (source: LottieViewProps['source']) =>
  typeof source === 'string' ? new TextDecoder().decode(await openMedia(source)) : JSON.stringify(source);

/** Plays a Lottie animation. */
export function LottieView(props: LottieViewProps) {
  const { source, loop = false, autoPlay = true, style, pointerEvents = 'none' } = props;
  const [data, setData] = useState<string>();
  const [player, setPlayer] = useState<Player>(null);
  const onStart = useEvent(() => props.onStart?.());
  const onComplete = useEvent(() => props.onComplete?.());
  const onError = useEvent((error: unknown) => props.onError?.(error));

  useEffect(() => {
    let isCurrent = true;
    contentOf(source).then(
      (content) => isCurrent && setData(content),
      (error) => isCurrent && onError(error),
    );
    return () => {
      isCurrent = false;
    };
  }, [source]);

  useEffect(() => {
    player?.addEventListener('load', () => onStart());
    player?.addEventListener('complete', () => onComplete());
    player?.addEventListener('loadError', ({ error }) => onError(error));
  }, [player]);

  return (
    <View style={style} pointerEvents={pointerEvents}>
      {data && (
        <Suspense>
          <LottiePlayer data={data} loop={loop} autoplay={autoPlay} dotLottieRefCallback={setPlayer} />
        </Suspense>
      )}
    </View>
  );
}
