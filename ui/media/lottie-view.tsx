import LottieNative from 'lottie-react-native';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface LottieViewProps {
  /** The URL of a Lottie file, or its content. */
  source: string | object;
  loop?: boolean;
  autoPlay?: boolean;
  onStart?: () => void;
  onComplete?: () => void;
  onError?: (error: unknown) => void;
  style?: StyleProp<ViewStyle>;
  pointerEvents?: 'none' | 'auto';
}

/** The player opens local files by their path. It would request a "file://" URL from the network. */
const placeOf = (address: string) =>
  address.startsWith('file://') ? decodeURI(address.slice('file://'.length)) : address;

const FILL = { width: '100%', height: '100%' } as const;

/** Plays a Lottie animation. */
export function LottieView({
  source,
  loop = false,
  autoPlay = true,
  onStart,
  onComplete,
  onError,
  style,
  pointerEvents = 'none',
}: LottieViewProps) {
  return (
    <View style={style} pointerEvents={pointerEvents}>
      <LottieNative
        source={typeof source === 'string' ? { uri: placeOf(source) } : (source as never)}
        loop={loop}
        autoPlay={autoPlay}
        onAnimationLoaded={onStart}
        onAnimationFinish={(wasCancelled) => {
          if (!wasCancelled) onComplete?.();
        }}
        onAnimationFailure={onError}
        style={FILL}
      />
    </View>
  );
}
