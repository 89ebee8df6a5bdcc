import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import confetti from './celebration-confetti';
import { LottieView } from './media/lottie-view';

/** One burst over all that it lies in, or where its style puts it; none for who asked the phone for less motion. */
export const Confetti = ({ style = styles.over }: { style?: StyleProp<ViewStyle> }) =>
  useReducedMotion() ? null : <LottieView source={confetti} style={style} />;

const styles = StyleSheet.create({ over: { position: 'absolute', inset: 0, pointerEvents: 'none' } });
