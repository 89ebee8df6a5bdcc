// Highlights winning gems: the others darken, and the winners glow, are joined by lines, and burst.
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { css, cubicBezier } from 'react-native-reanimated';
import { type CascadeCluster, GRID_COLS } from '@/shared/gem-cascade';
import { gradient } from '@/ui/identity/gradient';
import { GemPicture } from './gem';
import { colorsOf } from './symbol-colors';

const GROW_MS = 320;

interface Segment {
  from: number;
  isDown: boolean;
}

/** The lines between neighbouring gems, in the order of their cells. */
function segmentsOf({ cells }: CascadeCluster): Segment[] {
  const inside = new Set(cells);
  return [...cells]
    .sort((a, b) => a - b)
    .flatMap((from) => [
      ...(from % GRID_COLS < GRID_COLS - 1 && inside.has(from + 1) ? [{ from, isDown: false }] : []),
      ...(inside.has(from + GRID_COLS) ? [{ from, isDown: true }] : []),
    ]);
}

interface ClusterLightsProps {
  clusters: readonly CascadeCluster[];
  /** The symbols on the board, to draw their images. */
  gems: readonly number[];
  bursting: readonly number[];
  size: number;
}

export const ClusterLights = memo(({ clusters, gems, bursting, size }: ClusterLightsProps) => {
  if (clusters.length === 0 && bursting.length === 0) return null;
  const place = (cell: number) => ({
    left: (cell % GRID_COLS) * size,
    top: Math.floor(cell / GRID_COLS) * size,
    width: size,
    height: size,
  });
  const burstingCells = new Set(bursting);
  const lit = clusters.flatMap(({ cells }) => cells).filter((cell) => !burstingCells.has(cell));
  return (
    <View style={[StyleSheet.absoluteFill, styles.untouchable]}>
      {clusters.length > 0 && <Animated.View style={[StyleSheet.absoluteFill, styles.dark]} />}
      {lit.map((cell) => (
        <Animated.View
          key={cell}
          style={[styles.cell, place(cell), styles.lit, halo(colorsOf(gems[cell]!).glow)]}
        >
          <GemPicture symbol={gems[cell]!} size={size} />
        </Animated.View>
      ))}
      {clusters.map((cluster) => {
        const segments = segmentsOf(cluster);
        const { highlight, glow } = colorsOf(cluster.symbol);
        return segments.map(({ from, isDown }, i) => (
          <Animated.View
            key={`${from}${isDown}`}
            style={[
              styles.line,
              {
                left: ((from % GRID_COLS) + 0.5) * size - 2,
                top: (Math.floor(from / GRID_COLS) + 0.5) * size - 2,
                width: isDown ? 4 : size + 4,
                height: isDown ? size + 4 : 4,
                borderColor: highlight,
                boxShadow: `0px 0px 9px 3px ${glow}`,
                transformOrigin: isDown ? 'top' : 'left',
                animationName: isDown ? growDown : growAcross,
                animationDuration: `${GROW_MS / segments.length + 40}ms`,
                animationDelay: `${(i * GROW_MS) / segments.length}ms`,
              },
            ]}
          />
        ));
      })}
      {bursting.map((cell) => (
        <Animated.View key={`burst-${cell}`} style={[styles.cell, place(cell), styles.burst]}>
          <GemPicture symbol={gems[cell]!} size={size} isBurst />
        </Animated.View>
      ))}
    </View>
  );
});

const halo = (glow: string) =>
  gradient(`radial-gradient(circle, ${glow} 30%, rgba(255, 255, 255, 0.16) 52%, rgba(255, 255, 255, 0) 70%)`);

const growAcross = { from: { transform: [{ scaleX: 0 }] }, to: { transform: [{ scaleX: 1 }] } };
const growDown = { from: { transform: [{ scaleY: 0 }] }, to: { transform: [{ scaleY: 1 }] } };

const styles = css.create({
  untouchable: { pointerEvents: 'none' },
  dark: {
    backgroundColor: 'rgba(9, 7, 26, 0.6)',
    animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
    animationDuration: '180ms',
  },
  cell: { position: 'absolute' },
  lit: {
    animationName: {
      from: { transform: [{ scale: 1 }] },
      '50%': { transform: [{ scale: 1.16 }] },
      to: { transform: [{ scale: 1.05 }] },
    },
    animationDuration: `${GROW_MS}ms`,
    animationFillMode: 'forwards',
  },
  line: {
    position: 'absolute',
    borderRadius: 2,
    borderWidth: 1,
    backgroundColor: '#ffffff',
    animationTimingFunction: 'linear',
    animationFillMode: 'both',
  },
  burst: {
    animationName: {
      from: { opacity: 1, transform: [{ scale: 0.55 }, { rotate: '0deg' }] },
      '55%': { opacity: 1, transform: [{ scale: 1.45 }, { rotate: '12deg' }] },
      to: { opacity: 0, transform: [{ scale: 1.9 }, { rotate: '20deg' }] },
    },
    animationDuration: '230ms',
    animationTimingFunction: cubicBezier(0.2, 0.8, 0.4, 1),
    animationFillMode: 'forwards',
  },
});
