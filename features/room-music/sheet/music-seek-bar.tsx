/*
 * Shows how far the current song has played and lets the user drag to another position. While a
 * drag lasts, its position is kept here and hides the player's progress; only letting go asks the
 * store to seek.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useLocalMusicStore } from '../local-music.store';
import { DragTrack } from './drag-track';
import { clockText } from './song-texts';

interface MusicSeekBarProps {
  /** Used until the player knows the song's length. */
  fallbackDurationMs?: number;
  enabled: boolean;
}

export function MusicSeekBar({ fallbackDurationMs = 0, enabled }: MusicSeekBarProps) {
  const positionMs = useLocalMusicStore((s) => s.positionMs);
  // The store holds 0 while the length is unknown, so `||` is needed here; `??` would keep the 0.
  const durationMs = useLocalMusicStore((s) => s.durationMs) || fallbackDurationMs;
  const [dragMs, setDragMs] = useState<number | null>(null);
  // A drag wins, even at 0. Otherwise the position is capped: 201000 of 200000 shows as 200000.
  const shownMs = dragMs ?? (durationMs > 0 ? Math.min(positionMs, durationMs) : positionMs);
  // Seeks once per drag, then follows the player again. Letting go at a quarter of 200000 requests
  // 50000. A cancelled touch clears `dragMs` without seeking.
  const release = () => {
    if (dragMs !== null) useLocalMusicStore.getState().requestSeek(dragMs);
    setDragMs(null);
  };
  return (
    <View
      accessible
      accessibilityLabel={`Song position ${clockText(shownMs)} of ${clockText(durationMs)}`}
      style={!enabled && styles.off}
    >
      <DragTrack
        fraction={durationMs > 0 ? Math.min(1, shownMs / durationMs) : 0}
        colors={[hues.purple[500], hues.pink[500]]}
        isDragging={dragMs !== null}
        thumbScale={1.25}
        isEnabled={enabled && durationMs > 0}
        onDrag={(fraction) => setDragMs(Math.round((fraction ?? 0) * durationMs))}
        onRelease={release}
        onCancel={() => setDragMs(null)}
      />
      <View style={[styles.times, leftToRight]}>
        <Text style={styles.time}>{clockText(shownMs)}</Text>
        <Text style={styles.time}>{durationMs > 0 ? clockText(durationMs) : '--:--'}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  off: { opacity: 0.55 },
  times: { flexDirection: 'row', justifyContent: 'space-between' },
  time: { fontSize: 11, lineHeight: 15, fontVariant: ['tabular-nums'], color: '#b3a8cf' },
});
