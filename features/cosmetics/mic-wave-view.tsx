// Light that radiates from somebody who speaks. Its animations are declared once and run outside of the JavaScript
// thread, so they stay smooth in a busy room.
import { totalMemory } from 'expo-device';
import { memo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';
import { useActive } from '@/ui/use-active';
import { getEffectiveRingCount, shouldMountMicWaveCanvas } from './mic-wave/budget';
import { MicWaveParticles } from './mic-wave/particles';
import { MIC_WAVE_REGISTRY, type MicWaveStyle, normalizeMicWaveStyleKey } from './mic-wave-styles';

export * from './mic-wave/budget';
export { MIC_WAVE_REGISTRY, normalizeMicWaveStyleKey } from './mic-wave-styles';

/** Slow in browsers, so it is only called for waves that would have particles. */
const isLowMemoryDevice = () => !!totalMemory && totalMemory < 3 * 1024 ** 3;

interface MicWaveViewProps {
  styleKey?: string | null;
  /** Diameter of the avatar from which the rings start. */
  size: number;
  isSpeaking: boolean;
  /** How many people are speaking now, including this one. */
  activeSpeakersCount?: number;
}

/** Renders nothing if the user is silent, if too many people are speaking, or while the screen isn't visible. */
export const MicWaveView = memo(function MicWaveView({
  styleKey,
  size,
  isSpeaking,
  activeSpeakersCount,
}: MicWaveViewProps) {
  const isAppActive = true; // `VisibleWave` checks it.
  if (!shouldMountMicWaveCanvas(isSpeaking, isAppActive, activeSpeakersCount)) return null;
  return <VisibleWave waveStyle={MIC_WAVE_REGISTRY[normalizeMicWaveStyleKey(styleKey)]!} size={size} />;
});

function VisibleWave(props: WaveProps) {
  return useActive({ allowWithSheet: true }) ? <Wave {...props} /> : null;
}

interface WaveProps {
  waveStyle: MicWaveStyle;
  size: number;
}

function Wave({ waveStyle, size }: WaveProps) {
  const { variant, primaryColor, secondaryColor, glowColor, cycleMs, hasParticles } = waveStyle;
  const isStill = useReducedMotion();
  const blur = clamp(size * 0.08, 1.8, 6);
  const stroke = clamp(size * 0.038, 1.8, 3.2);
  const thinStroke = clamp(size * 0.026, 1.2, 2.4);
  const rings = getEffectiveRingCount(waveStyle.ringsCount);

  if (isStill) {
    const boxShadow = `0px 0px ${blur * 2.4}px ${blur * 0.6}px ${glowColor}`;
    return <View style={[styles.still, { borderColor: primaryColor, borderWidth: stroke, boxShadow }]} />;
  }
  return (
    <Animated.View style={[styles.wave, appearing]}>
      {variant === 'dual' && (
        <Ring
          index={AURA}
          size={size}
          cycleMs={cycleMs}
          color={secondaryColor}
          stroke={0}
          glow={blur * 1.4}
        />
      )}
      {rings >= 3 && (
        <Ring index={2} size={size} cycleMs={cycleMs} color={secondaryColor} stroke={thinStroke} />
      )}
      {rings >= 2 && (
        <Ring index={1} size={size} cycleMs={cycleMs} color={secondaryColor} stroke={thinStroke + 0.4} />
      )}
      <Ring index={0} size={size} cycleMs={cycleMs} color={primaryColor} stroke={stroke} glow={blur} />
      {hasParticles && !isLowMemoryDevice() && <MicWaveParticles waveStyle={waveStyle} size={size} />}
    </Animated.View>
  );
}

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));

/** A ring that stays in place, and fades together with the second one. */
const AURA = 3;

/**
 * The radius at which each ring starts and ends, relative to the avatar's size, how bright it gets, and how much of a
 * cycle it is ahead. The first three start just inside the avatar's edge.
 */
const RINGS = [
  { start: 0.46, end: 0.78, brightness: 0.88, ahead: 0 },
  { start: 0.46, end: 0.84, brightness: 0.68, ahead: 0.33 },
  { start: 0.46, end: 0.9, brightness: 0.48, ahead: 0.66 },
  { start: 0.621, end: 0.621, brightness: 0.68, ahead: 0.33 },
].map(({ start, end, brightness, ahead }) => {
  const at = (t: number) => ({
    opacity: brightness * Math.sin(Math.PI * t),
    transform: [{ scale: (start + (end - start) * t) / end }],
  });
  const keyframes = css.keyframes({
    '0%': at(0),
    '25%': at(0.25),
    '50%': at(0.5),
    '75%': at(0.75),
    '100%': at(1),
  });
  return { end, ahead, keyframes };
});

interface RingProps extends Pick<MicWaveStyle, 'cycleMs'> {
  index: number;
  size: number;
  color: string;
  stroke: number;
  /** How far the ring's light reaches, to both sides. */
  glow?: number;
}

function Ring({ index, size, cycleMs, color, stroke, glow = 0 }: RingProps) {
  const { end, ahead, keyframes } = RINGS[index]!;
  const light = `0px 0px ${glow * 2}px ${glow / 2}px ${color}`;
  const box: ViewStyle = {
    inset: size * (0.5 - end),
    borderRadius: size * end,
    borderWidth: stroke,
    borderColor: color,
    boxShadow: glow > 0 ? `${light}, inset ${light}` : undefined,
  };
  return (
    <Animated.View
      style={[
        styles.ring,
        box,
        {
          animationName: keyframes,
          animationDuration: cycleMs,
          animationDelay: -ahead * cycleMs,
          animationIterationCount: 'infinite',
          animationTimingFunction: 'linear',
        },
      ]}
    />
  );
}

const appearing = {
  animationName: css.keyframes({ from: { opacity: 0 }, to: { opacity: 1 } }),
  animationDuration: 120,
  animationTimingFunction: 'ease-out',
} as const;

const styles = StyleSheet.create({
  wave: { position: 'absolute', inset: 0, zIndex: 1, pointerEvents: 'none' },
  ring: { position: 'absolute' },
  still: { position: 'absolute', inset: -3, borderRadius: 999, pointerEvents: 'none' },
});
