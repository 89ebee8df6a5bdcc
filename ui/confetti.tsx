import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import confetti from './celebration-confetti';
import { LottieView } from './media/lottie-view';

/** One burst of confetti, by default above the whole parent. Respects the setting for reduced motion. */
export const Confetti = ({ style = styles.over }: { style?: StyleProp<ViewStyle> }) =>
  useReducedMotion() ? null : <LottieView source={confetti} style={style} />;

const styles = StyleSheet.create({ over: { position: 'absolute', inset: 0, pointerEvents: 'none' } });
