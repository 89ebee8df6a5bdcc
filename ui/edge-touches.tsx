import { StyleSheet, View } from 'react-native';

/**
 * Keeps Android's back gesture away from the parent, so that a finger can draw or drag from the edge of the screen. See
 * `scripts/native/kotlin/Setup.kt`.
 */
export const EdgeTouches = () => <View nativeID="edge-touches" collapsable={false} style={styles.area} />;

const styles = StyleSheet.create({ area: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
