/*
 * Shows the current song of the local music store above a violet background, with a line about the
 * state of playback. The card only reads the store. Its three selectors pick the song, the playing
 * flag and the buffering flag, so a change of the playback position alone doesn't redraw it.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { useLocalMusicStore } from '../local-music.store';
import { songDetails } from './song-texts';

export function NowPlayingCard() {
  // Undefined while the list is empty, which is why the title has a fallback text and the details
  // are left out.
  const song = useLocalMusicStore((s) => s.tracks[s.currentIndex]);
  const isPlaying = useLocalMusicStore((s) => s.isPlaying);
  const isBuffering = useLocalMusicStore((s) => s.isBuffering);
  const label = () => {
    // Buffering comes first because it can be true together with playing. The label then says that
    // the song is loading, while the disc, which depends on `isPlaying` alone, is already golden.
    if (isBuffering) return 'Loading song...';
    if (isPlaying) return 'Now playing';
    return song ? 'Ready to play' : 'Nothing playing';
  };
  return (
    <View style={[styles.card, violet]}>
      <View style={[styles.disc, isPlaying ? [golden, styles.glow] : styles.dark]}>
        <Icon
          name={isPlaying ? 'musical-notes' : 'disc'}
          size={30}
          color={isPlaying ? colors.onGold : hues.violet[400]}
        />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.label, isPlaying && styles.live]}>
          {label()}
        </Text>
        <Text numberOfLines={2} style={styles.title}>
          {song?.title ?? 'Add songs to start the room music'}
        </Text>
        {song && (
          <Text numberOfLines={1} style={styles.details}>
            {songDetails(song) || 'Audio'}
          </Text>
        )}
      </View>
    </View>
  );
}

/**
 * Both gradients are built once when the module loads, not on each render. The card may use them
 * although they stand below it, since it renders only after the module has run.
 */
const violet = gradient(diagonal(['rgba(168, 85, 247, 0.4)', 'rgba(76, 29, 149, 0.3)']));
const golden = gradient(diagonal([hues.gold[400], hues.gold[800], '#f07a00']));

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.3)',
  },
  disc: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', borderRadius: 32 },
  glow: { boxShadow: '0px 0px 22px rgba(255, 179, 0, 0.5)' },
  dark: { backgroundColor: '#1a0d36', borderWidth: 1, borderColor: 'rgba(167, 139, 250, 0.35)' },
  texts: { flex: 1 },
  label: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.violet[300] },
  live: { color: hues.amber[300] },
  title: { fontFamily: fonts.displaySemiBold, fontSize: 17, lineHeight: 24, color: hues.white },
  details: { fontSize: 12, lineHeight: 17, color: '#b3a8cf' },
});
