/*
 * Renders one song of the phone as a row with a checkbox that can be ticked for adding. The row
 * holds no state: its owner passes in whether the song is selected, already in the library or too
 * large, and gets the song back through `onToggle`. The last two flags disable the press and
 * replace both the duration and the checkbox, so the user sees why the song can't be chosen.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DeviceSong } from '@/lib/platform/media-library';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { clockText } from '../sheet/song-texts';
import { titleOf } from './add-songs';

/**
 * Fixed row height. The 42-high icon box and the two single-line texts (20 + 17 = 37) fit into it;
 * anything taller would spill over.
 */
export const SONG_ROW_HEIGHT = 64;

interface SongRowProps {
  song: DeviceSong;
  selected: boolean;
  inLibrary: boolean;
  tooLarge: boolean;
  onToggle: (song: DeviceSong) => void;
}

/**
 * `memo` skips rows whose props are unchanged, which only helps while the owner passes the same
 * `song` object and the same `onToggle` function between renders.
 */
export const SongRow = memo(function SongRow(props: SongRowProps) {
  const { song, selected, inLibrary, tooLarge, onToggle } = props;
  const isDisabled = inLibrary || tooLarge;
  const line = () => {
    // Being in the library comes first, here and in `mark`, so that text and icon agree for a song
    // with both flags.
    if (inLibrary) return 'In library';
    if (tooLarge) return "Over 300 MB, can't be added";
    // Rounds to whole seconds before converting to milliseconds: 200.6 becomes 201, then 201000. A
    // missing or zero duration gives "Audio".
    return song.duration ? clockText(Math.round(song.duration) * 1000) : 'Audio';
  };
  const mark = () => {
    if (inLibrary) return <Icon name="checkmark-done" size={20} color={hues.green[400]} />;
    if (tooLarge) return <Icon name="alert-circle" size={20} color={hues.amber[400]} />;
    return (
      <View style={[styles.box, selected && styles.ticked]}>
        {selected && <Icon name="checkmark" size={15} color={hues.white} />}
      </View>
    );
  };
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={titleOf(song)}
      accessibilityState={{ checked: selected, disabled: isDisabled }}
      disabled={isDisabled}
      onPress={() => onToggle(song)}
      style={[styles.row, selected && styles.selected]}
    >
      <View style={styles.note}>
        <Icon name="musical-note" size={20} color={hues.purple[400]} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {titleOf(song)}
        </Text>
        <Text numberOfLines={1} style={styles.line}>
          {line()}
        </Text>
      </View>
      {mark()}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: SONG_ROW_HEIGHT,
    paddingHorizontal: 16,
  },
  selected: { backgroundColor: 'rgba(168, 85, 247, 0.18)' },
  note: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(168, 85, 247, 0.2)',
  },
  texts: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  line: { fontSize: 12, lineHeight: 17, color: '#9d92bd' },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 2,
    borderColor: '#7c6ba0',
  },
  ticked: { borderColor: hues.purple[500], backgroundColor: hues.purple[500] },
});
