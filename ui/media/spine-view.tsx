import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PictureCanvas } from './picture-canvas';
import { parseSpineAtlas } from './spine-atlas';
import { animationOf, attachmentsAt, durationOf, type SpineSkeleton } from './spine-skeleton';

interface SpineViewProps {
  atlasText: string;
  skeletonJson: SpineSkeleton;
  imageUri: string;
  animationName?: string;
  loop?: boolean;
  /** Passing a new function restarts the animation. */
  onComplete?: () => void;
  style?: StyleProp<ViewStyle>;
}

const DEFAULT_SIZE = 120;

export function SpineView(props: SpineViewProps) {
  const { atlasText, skeletonJson, imageUri, animationName, loop = true, onComplete, style } = props;
  const { regions } = parseSpineAtlas(atlasText);
  const animation = animationOf(skeletonJson, animationName);
  const duration = durationOf(animation);
  const [seconds, setSeconds] = useState(0);

  useEffect(() => {
    const startedAt = performance.now();
    let request = 0;
    const next = () => {
      const elapsed = (performance.now() - startedAt) / 1000;
      if (!loop && elapsed >= duration) {
        setSeconds(duration);
        onComplete?.();
        return;
      }
      setSeconds(elapsed % duration);
      request = requestAnimationFrame(next);
    };
    request = requestAnimationFrame(next);
    return () => cancelAnimationFrame(request);
  }, [duration, loop, onComplete]);

  const width = skeletonJson.skeleton?.width || DEFAULT_SIZE;
  const height = skeletonJson.skeleton?.height || DEFAULT_SIZE;
  const names = attachmentsAt(skeletonJson, animation, seconds).join('\n');
  // The names change rarely. As one text, they can be compared: while it is the same, the canvas is not drawn again.
  const pieces = () =>
    names.split('\n').flatMap((name) => {
      const region = regions[name];
      return region
        ? [{ from: region, to: { x: 0, y: 0, width: region.origWidth, height: region.origHeight } }]
        : [];
    });

  return (
    <View style={[{ alignItems: 'center', justifyContent: 'center' }, style]}>
      <PictureCanvas uri={imageUri} width={width} height={height} pieces={pieces} />
    </View>
  );
}
