/*
 * Draws one song of the queue with buttons to move, play, pause and remove it. Moving and removing
 * go straight to the store, while play and pause are left to the parent through `onToggle`. The
 * row finds out by its index whether it is the current one. Its selectors return booleans, so a
 * change of song redraws only the rows whose answer changes.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { type LocalMusicTrack, useLocalMusicStore } from '../local-music.store';
import { songDetails } from './song-texts';

interface QueueRowProps {
  song: LocalMusicTrack;
  /**
   * The position in the store's own `tracks`, counted from 0. It is compared with `currentIndex`
   * and passed to `moveTrack`, so an index from a filtered or sorted list would hit another song.
   */
  index: number;
  isLast: boolean;
  /**
   * Should be the same function on each render of the parent, or `memo` can't skip any row.
   */
  onToggle: (index: number) => void;
}

export const QueueRow = memo(function QueueRow({ song, index, isLast, onToggle }: QueueRowProps) {
  const isCurrent = useLocalMusicStore((s) => s.currentIndex === index);
  // A paused current song keeps its highlighted frame, but shows its number and a play button.
  const isPlaying = useLocalMusicStore((s) => s.currentIndex === index && s.isPlaying);
  // Moves swap in a neighbour's index, and the arrows are disabled at the ends, so index 0 never
  // asks for -1. Removing goes by id and doesn't depend on the position.
  const { moveTrack, removeTrack } = useLocalMusicStore.getState();
  // For 247,000 ms and 4,194,304 bytes this is "4:07 · 4.0 MB". It is empty if neither value is
  // known, and the line is then left out.
  const details = songDetails(song);
  return (
    <View style={[styles.row, isCurrent && styles.current]}>
      <View style={[styles.badge, isPlaying && styles.playing]}>
        {isPlaying ? (
          <Icon name="volume-high" size={14} color={colors.onGold} />
        ) : (
          <Text style={styles.number}>{index + 1}</Text>
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {song.title}
        </Text>
        {details !== '' && (
          <Text numberOfLines={1} style={styles.details}>
            {details}
          </Text>
        )}
      </View>
      <View>
        <RowButton
          icon="chevron-up"
          label="Move up"
          isDisabled={index === 0}
          isSmall
          onPress={() => moveTrack(index, index - 1)}
        />
        <RowButton
          icon="chevron-down"
          label="Move down"
          isDisabled={isLast}
          isSmall
          onPress={() => moveTrack(index, index + 1)}
        />
      </View>
      <RowButton
        icon={isPlaying ? 'pause' : 'play'}
        label={`${isPlaying ? 'Pause' : 'Play'} ${song.title}`}
        color={hues.amber[300]}
        onPress={() => onToggle(index)}
      />
      <RowButton
        icon="trash-outline"
        label={`Remove ${song.title}`}
        color={hues.red[300]}
        onPress={() => removeTrack(song.id)}
      />
    </View>
  );
});

interface RowButtonProps {
  icon: 'chevron-up' | 'chevron-down' | 'play' | 'pause' | 'trash-outline';
  label: string;
  color?: string;
  isDisabled?: boolean;
  /**
   * Makes the button 30 by 26 instead of 34 by 34, with a slightly smaller icon and no background.
   */
  isSmall?: boolean;
  onPress: () => void;
}

/**
 * An undefined `hitSlop` leaves the touch area of the larger buttons to `Pressable` itself.
 */
const RowButton = ({ icon, label, color = '#d6cdea', isDisabled, isSmall, onPress }: RowButtonProps) => (
  <Pressable
    accessibilityLabel={label}
    disabled={isDisabled}
    // Small buttons lie next to each other, so their touch areas must not extend beyond them.
    hitSlop={isSmall ? 0 : undefined}
    onPress={onPress}
    style={isSmall ? styles.small : styles.button}
  >
    <Icon name={icon} size={isSmall ? 17 : 18} color={color} />
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 62,
    paddingHorizontal: 10,
    marginBottom: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  current: { borderColor: 'rgba(251, 191, 36, 0.5)', backgroundColor: 'rgba(251, 191, 36, 0.1)' },
  badge: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  playing: { backgroundColor: hues.amber[400] },
  number: { fontSize: 12, fontWeight: '700', color: '#d6cdea' },
  texts: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  details: { fontSize: 11, lineHeight: 15, color: '#9d92bd' },
  button: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  small: { width: 30, height: 26, alignItems: 'center', justifyContent: 'center' },
});
