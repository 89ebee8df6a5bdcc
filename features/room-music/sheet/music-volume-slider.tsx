/*
 * Shows and changes the volume of the local music store as a whole number from 0 to 100. Dragging,
 * the mute button and the screen reader actions all write to the store, and the new value comes
 * back through the subscription to redraw the icon, the track and the number. The component itself
 * keeps only whether a drag is going on and the level to return to after muting, so a remount
 * forgets that level.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sliderActions } from '@/lib/slider-actions';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useLocalMusicStore } from '../local-music.store';
import { DragTrack } from './drag-track';

/** The volume after unmuting, unless the mute button has stored another one. */
const DEFAULT_VOLUME = 70;
const STEP = 10;

const iconOf = (volume: number) => {
  // Zero has to be tested first, as it is also below 35. The default of 70 already counts as high,
  // 69 is still medium.
  if (volume === 0) return 'volume-mute';
  if (volume < 35) return 'volume-low';
  return volume < 70 ? 'volume-medium' : 'volume-high';
};

export function MusicVolumeSlider() {
  const volume = useLocalMusicStore((s) => s.volume);
  const [isDragging, setDragging] = useState(false);
  const beforeMute = useRef(DEFAULT_VOLUME);
  const { setVolume } = useLocalMusicStore.getState();

  // A null fraction marks the drag as running but leaves the volume alone. Otherwise 0.456 is
  // stored as 46.
  const drag = (fraction: number | null) => {
    setDragging(true);
    if (fraction !== null) setVolume(Math.round(fraction * 100));
  };
  const stop = () => setDragging(false);
  const change = (by: number) => {
    // Both ends are clamped, so 95 plus 10 gives 100. The returned text uses `next`, because
    // `volume` keeps the old value until the next render.
    const next = Math.min(100, Math.max(0, volume + by));
    setVolume(next);
    return `${next}%`;
  };
  const toggleMute = () => {
    // Zero is never remembered, or unmuting could leave the music silent. Muting at 65 stores 65,
    // and the next press brings it back.
    if (volume > 0) beforeMute.current = volume;
    setVolume(volume > 0 ? 0 : beforeMute.current);
  };
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityLabel={volume === 0 ? 'Unmute music' : 'Mute music'}
        hitSlop={8}
        onPress={toggleMute}
        style={styles.mute}
      >
        <Icon name={iconOf(volume)} size={20} color={volume === 0 ? '#7c7396' : hues.amber[300]} />
      </Pressable>
      <View
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel={`Music volume ${volume} percent`}
        {...sliderActions({ increment: () => change(STEP), decrement: () => change(-STEP) })}
        style={styles.track}
      >
        <DragTrack
          fraction={volume / 100}
          colors={[hues.amber[400], hues.amber[500]]}
          isDragging={isDragging}
          thumbScale={1.2}
          isEnabled
          onDrag={drag}
          onRelease={stop}
          onCancel={stop}
        />
      </View>
      <View style={styles.pill}>
        <Text style={styles.value}>{`${volume}%`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  mute: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  track: { flex: 1 },
  pill: {
    minWidth: 48,
    alignItems: 'center',
    paddingVertical: 3,
    borderRadius: 999,
    backgroundColor: 'rgba(251, 191, 36, 0.16)',
  },
  value: {
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: hues.amber[300],
  },
});
