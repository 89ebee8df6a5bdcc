import { type ReactNode, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { EdgeTouches } from '@/ui/edge-touches';
import { across, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { hues } from '@/ui/theme';

interface DragTrackProps {
  /** How far the track is filled, from 0 to 1. */
  fraction: number;
  colors: readonly string[];
  isDragging: boolean;
  /** Scale of the thumb while it is dragged. */
  thumbScale: number;
  isEnabled: boolean;
  /** Gets the position from 0 to 1; null while the width isn't known. */
  onDrag: (fraction: number | null) => void;
  onRelease: () => void;
  /** Called when the system takes over the touch. */
  onCancel: () => void;
  children?: ReactNode;
}

/** A slider track. Once touched, it follows the finger even beyond its edges. */
export function DragTrack(props: DragTrackProps) {
  const { fraction, colors, isDragging, thumbScale, isEnabled, onDrag, onRelease, onCancel } = props;
  const [width, setWidth] = useState(0);
  const start = useRef({ x: 0, pageX: 0 });
  const claims = () => isEnabled;

  const dragTo = (x: number) => onDrag(width > 0 ? Math.min(1, Math.max(0, x / width)) : null);
  const begin = ({ nativeEvent }: GestureResponderEvent) => {
    start.current = { x: nativeEvent.locationX, pageX: nativeEvent.pageX };
    dragTo(nativeEvent.locationX);
    // Keeps the touch. Otherwise, a list around the track would take it over and scroll.
    return true;
  };
  const move = ({ nativeEvent }: GestureResponderEvent) =>
    dragTo(start.current.x + nativeEvent.pageX - start.current.pageX);

  const percent = `${fraction * 100}%` as const;
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={claims}
      onMoveShouldSetResponder={claims}
      onResponderTerminationRequest={() => false}
      onResponderGrant={begin}
      onResponderMove={move}
      onResponderRelease={onRelease}
      onResponderTerminate={onCancel}
      style={[styles.area, leftToRight]}
    >
      <EdgeTouches />
      <View style={styles.track}>
        <View style={[styles.fill, gradient(across(colors)), { width: percent }]} />
      </View>
      <View
        style={[
          styles.thumb,
          { left: percent, borderColor: colors.at(-1) },
          isDragging && { transform: [{ scale: thumbScale }] },
        ]}
      />
    </View>
  );
}

const THUMB = 16;

const styles = StyleSheet.create({
  // Touches are measured relative to this area, so its children must not receive any. It runs from left to
  // right in every language.
  area: { height: 30, justifyContent: 'center' },
  track: {
    height: 5,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
    pointerEvents: 'none',
  },
  fill: { height: '100%', borderRadius: 3 },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderRadius: THUMB / 2,
    borderWidth: 3,
    backgroundColor: hues.white,
    boxShadow: '0px 1px 6px rgba(0, 0, 0, 0.5)',
    pointerEvents: 'none',
  },
});
