import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedProps, useSharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import type { CanvasAction, DrawPoint, DrawTool } from '@/shared/wire/drawing';
import { EdgeTouches } from '@/ui/edge-touches';
import { PAPER, regionPath } from './fill-region';
import { createMarks, type Mark } from './marks';
import type { MergedStroke } from './merge-strokes';
import { strokePath } from './stroke-path';

export type CanvasTool = DrawTool | 'fill';

/** Used until the canvas has been measured. */
const INITIAL_SIZE = { width: 340, height: 255 };
/** Points closer together than this are skipped. The distance is squared. */
const MIN_DISTANCE_SQUARED = 2.25;

interface DrawingCanvasProps {
  actions: readonly CanvasAction[];
  /** Whether the user may draw now. */
  isArtist: boolean;
  selectedTool: CanvasTool;
  selectedColor: string;
  selectedSize: number;
  onAddPoint: (point: DrawPoint, color: string, size: number, tool: DrawTool) => void;
  onEndStroke: () => void;
  onFill: (x: number, y: number, color: string) => void;
}

/** The stroke that is being drawn. */
interface Pen {
  isDown: boolean;
  x: number;
  y: number;
  path: string;
}

const LIFTED: Pen = { isDown: false, x: 0, y: 0, path: '' };
const LivePath = Animated.createAnimatedComponent(Path);

/** Returns a share from 0 to 1, so that a finger beyond the edge draws along it. */
function shareOf(value: number, whole: number): number {
  'worklet';
  return Math.min(1, Math.max(0, value / whole));
}

/** The canvas that all players see. */
export const DrawingCanvas = memo(function DrawingCanvas({
  actions,
  isArtist,
  selectedTool,
  selectedColor,
  selectedSize,
  onAddPoint,
  onEndStroke,
  onFill,
}: DrawingCanvasProps) {
  const [{ width, height }, setSize] = useState(INITIAL_SIZE);
  const [marksOf] = useState(createMarks);
  const pen = useSharedValue(LIFTED);
  const tool = selectedTool === 'eraser' ? 'eraser' : 'brush';

  // Removes the line under the finger only once the finished stroke has been drawn below it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs after each change of the canvas
  useEffect(() => {
    scheduleOnUI(() => {
      'worklet';
      if (!pen.get().isDown) pen.set(LIFTED);
    });
  }, [actions, pen]);

  const add = (x: number, y: number) => onAddPoint({ x, y }, selectedColor, selectedSize, tool);
  const fill = (x: number, y: number) => onFill(x, y, selectedColor);

  const draw = Gesture.Pan()
    .maxPointers(1)
    .minDistance(0)
    .enabled(isArtist && selectedTool !== 'fill')
    .onBegin(({ x, y }) => {
      'worklet';
      pen.set({ isDown: true, x, y, path: `M${x} ${y}L${x + 0.1} ${y + 0.1}` });
      scheduleOnRN(add, shareOf(x, width), shareOf(y, height));
    })
    .onUpdate(({ x, y }) => {
      'worklet';
      const last = pen.get();
      if (!last.isDown || (x - last.x) ** 2 + (y - last.y) ** 2 < MIN_DISTANCE_SQUARED) return;
      const curve = `Q${last.x} ${last.y} ${(last.x + x) / 2} ${(last.y + y) / 2}`;
      pen.set({ isDown: true, x, y, path: last.path + curve });
      scheduleOnRN(add, shareOf(x, width), shareOf(y, height));
    })
    .onFinalize(() => {
      'worklet';
      const last = pen.get();
      if (!last.isDown) return;
      pen.set({ ...last, isDown: false });
      scheduleOnRN(onEndStroke);
    });
  const tap = Gesture.Tap()
    .enabled(isArtist && selectedTool === 'fill')
    .onEnd(({ x, y }, isTap) => {
      'worklet';
      if (isTap) scheduleOnRN(fill, shareOf(x, width), shareOf(y, height));
    });
  const livePath = useAnimatedProps(() => ({ d: pen.get().path }));

  return (
    <GestureDetector gesture={Gesture.Race(draw, tap)}>
      <View
        accessible
        accessibilityLabel={isArtist ? 'Canvas: draw here' : 'Drawing'}
        collapsable={false}
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.width > 0 && layout.height > 0) setSize({ width: layout.width, height: layout.height });
        }}
        style={[styles.paper, isArtist && styles.mine]}
      >
        {isArtist && <EdgeTouches />}
        <Svg width={width} height={height} style={styles.sheet}>
          {marksOf(actions).map((mark) => (
            <MarkView key={mark.key} mark={mark} width={width} height={height} />
          ))}
        </Svg>
        {isArtist && (
          // A layer of its own, so that the strokes below aren't drawn again with each movement.
          <Svg width={width} height={height} style={styles.sheet}>
            <LivePath
              animatedProps={livePath}
              fill="none"
              stroke={tool === 'eraser' ? PAPER : selectedColor}
              strokeWidth={selectedSize}
              strokeLinecap="round"
              strokeLinejoin="round"
            />
          </Svg>
        )}
      </View>
    </GestureDetector>
  );
});

interface MarkViewProps {
  mark: Mark;
  width: number;
  height: number;
}

const lengthOf = (mark: Mark) => ('stroke' in mark ? mark.stroke.points.length : mark.region.length);

/** Fills keep their area, and lines only grow at their end, so comparing lengths is enough. */
const MarkView = memo(
  function MarkView({ mark, width, height }: MarkViewProps) {
    return 'stroke' in mark ? (
      <Line stroke={mark.stroke} width={width} height={height} />
    ) : (
      // The stroke makes the area slightly wider, so that no paper shows along the lines around it.
      <Path
        d={regionPath(mark.region, width, height)}
        fill={mark.color}
        fillRule="evenodd"
        stroke={mark.color}
        strokeWidth={1.2}
      />
    );
  },
  (last, next) =>
    last.width === next.width && last.height === next.height && lengthOf(last.mark) === lengthOf(next.mark),
);

const Line = ({ stroke, width, height }: { stroke: MergedStroke; width: number; height: number }) => (
  <Path
    d={strokePath(stroke.points, width, height)}
    fill="none"
    stroke={stroke.tool === 'eraser' ? PAPER : stroke.color}
    strokeWidth={stroke.size}
    strokeLinecap="round"
    strokeLinejoin="round"
  />
);

const styles = StyleSheet.create({
  paper: { flex: 1, borderRadius: 14, overflow: 'hidden', backgroundColor: PAPER, userSelect: 'none' },
  mine: { cursor: 'crosshair' as 'pointer' },
  sheet: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
