// Light that radiates from somebody who speaks. Its animations are declared once and run outside of the JavaScript
// thread, so they stay smooth in a busy room.
import { totalMemory } from 'expo-device';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';
import { useActive } from '@/ui/use-active';
import { getEffectiveRingCount, shouldMountMicWaveCanvas } from './mic-wave/budget';
import { MicWaveParticles } from './mic-wave/particles';
import { MIC_WAVE_REGISTRY, type MicWaveStyle, normalizeMicWaveStyleKey } from './mic-wave-styles';

export * from './mic-wave/budget';
export { MIC_WAVE_REGISTRY, normalizeMicWaveStyleKey } from './mic-wave-styles';

/** At most this many speakers have particles. The others only have rings. */
const MAX_PARTICLE_WAVES = 4;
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
  const hasPlace = useParticlePlace(hasParticles && !isStill && !isLowMemoryDevice());
  const blur = clamp(size * 0.08, 1.8, 6);
  const stroke = clamp(size * 0.038, 1.8, 3.2);
  const thinStroke = clamp(size * 0.026, 1.2, 2.4);
  const rings = getEffectiveRingCount(waveStyle.ringsCount);
  const light = { boxShadow: `0px 0px ${blur * 2.4}px ${blur * 0.6}px ${glowColor}` };

  if (isStill)
    return <View style={[styles.still, { borderColor: primaryColor, borderWidth: stroke }, light]} />;
  return (
    <Animated.View style={[styles.wave, appearing]}>
      <Animated.View style={[styles.breath, light, breathing, { animationDuration: cycleMs }]} />
      {variant === 'dual' && (
        <View
          style={[
            styles.aura,
            { borderColor: secondaryColor, boxShadow: `0px 0px ${blur * 2}px ${secondaryColor}` },
          ]}
        />
      )}
      {rings >= 3 && (
        <Ring index={2} size={size} cycleMs={cycleMs} color={secondaryColor} stroke={thinStroke} />
      )}
      {rings >= 2 && (
        <Ring index={1} size={size} cycleMs={cycleMs} color={secondaryColor} stroke={thinStroke + 0.4} />
      )}
      <Ring index={0} size={size} cycleMs={cycleMs} color={primaryColor} stroke={stroke} />
      {hasPlace && <MicWaveParticles waveStyle={waveStyle} size={size} />}
    </Animated.View>
  );
}

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));

/** Where the rings start, relative to the avatar's size: just inside its edge. */
const START = 0.46;

/** How far each ring travels, how bright it gets, and how much of a cycle it is ahead. */
const RINGS = [
  { travel: 0.32, brightness: 0.88, ahead: 0 },
  { travel: 0.38, brightness: 0.68, ahead: 0.33 },
  { travel: 0.44, brightness: 0.48, ahead: 0.66 },
].map(({ travel, brightness, ahead }) => {
  const end = START + travel;
  const at = (t: number) => ({
    opacity: brightness * Math.sin(Math.PI * t),
    transform: [{ scale: (START + travel * t) / end }],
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
}

function Ring({ index, size, cycleMs, color, stroke }: RingProps) {
  const { end, ahead, keyframes } = RINGS[index]!;
  const box: ViewStyle = {
    inset: size * (0.5 - end),
    borderRadius: size * end,
    borderWidth: stroke,
    borderColor: color,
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

let takenPlaces = 0;

function useParticlePlace(wanted: boolean): boolean {
  const [hasPlace, setHasPlace] = useState(false);
  useEffect(() => {
    if (!wanted || takenPlaces >= MAX_PARTICLE_WAVES) return;
    takenPlaces += 1;
    setHasPlace(true);
    return () => {
      takenPlaces -= 1;
      setHasPlace(false);
    };
  }, [wanted]);
  return hasPlace;
}

const appearing = {
  animationName: css.keyframes({ from: { opacity: 0 }, to: { opacity: 1 } }),
  animationDuration: 120,
  animationTimingFunction: 'ease-out',
} as const;

const breathing = {
  animationName: css.keyframes({
    from: { opacity: 0.35, transform: [{ scale: 0.97 }] },
    to: { opacity: 1, transform: [{ scale: 1.05 }] },
  }),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

const styles = StyleSheet.create({
  wave: { position: 'absolute', inset: 0, zIndex: 1, pointerEvents: 'none' },
  breath: { position: 'absolute', inset: 1, borderRadius: 999 },
  ring: { position: 'absolute' },
  aura: { position: 'absolute', inset: '-12%', borderRadius: 999, borderWidth: 1, opacity: 0.45 },
  still: { position: 'absolute', inset: -3, borderRadius: 999, pointerEvents: 'none' },
});
