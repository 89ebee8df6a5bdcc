import { StyleSheet, View, type ViewProps } from 'react-native';

// Uses a CSS animation, so that the first screen doesn't have to load an animation library.
const styles = StyleSheet.create({
  dance: {
    animationKeyframes: { from: { transform: [{ scaleY: 0.4 }] }, to: { transform: [{ scaleY: 1 }] } },
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as object,
});

export const DancingBar = ({ ms, style }: { ms: number; style: ViewProps['style'] }) => (
  <View style={[style, styles.dance, { animationDuration: `${ms}ms` } as object]} />
);
