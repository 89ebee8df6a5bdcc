/*
 * Turns a progress of any type into a safe fraction, then draws it as the width of a coloured view
 * inside a track.
 */
import { StyleSheet, View } from 'react-native';
import { s } from '../scale';
import { colors } from '../theme';

const HEIGHT = 6;

interface ProgressBarProps {
  /** For screen readers: what the progress is about. */
  label: string;
  /** From 0 to 1; anything that converts to a number. */
  progress: unknown;
  color?: string;
  trackColor?: string;
  height?: number;
}

/** A thin bar filled to a fraction. */
export function ProgressBar({
  label,
  progress,
  color,
  trackColor = colors.background.base,
  height = HEIGHT,
}: ProgressBarProps) {
  // What isn't a number becomes 0, then the range is enforced: '0.5' gives 0.5, 1.5 gives 1, -0.2
  // and NaN give 0.
  const fraction = Math.min(1, Math.max(0, Number(progress) || 0));
  const scaled = s(height);
  // A height that is zero, negative or not finite falls back to the unscaled 6.
  const thickness = scaled > 0 && Number.isFinite(scaled) ? scaled : HEIGHT;
  const rounded = { height: thickness, borderRadius: thickness / 2 };
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      accessibilityValue={{ min: 0, max: 100, now: Math.round(fraction * 100) }}
      style={[styles.track, rounded, { backgroundColor: trackColor }]}
    >
      <View style={[rounded, { width: `${Number((fraction * 100).toFixed(2))}%`, backgroundColor: color }]} />
    </View>
  );
}

/**
 * Hiding the overflow keeps the fill within the track's rounded ends.
 */
const styles = StyleSheet.create({ track: { width: '100%', overflow: 'hidden' } });
