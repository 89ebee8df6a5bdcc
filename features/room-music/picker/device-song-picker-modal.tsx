/*
 * Lets the user pick songs from the phone and hands them over as library entries. What is shown
 * depends on the access state: a spinner, one of two permission screens, or the searchable list.
 * Taps gather songs in a selection, and the button at the bottom turns that selection into
 * entries, passes them to `onAdd` and closes the picker. Until then the library is untouched.
 */
import { useState } from 'react';
import { ActivityIndicator, FlatList, Linking, StyleSheet, View } from 'react-native';
import { HandleSheet } from '@/features/room-tools/handle-sheet';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { type DeviceSong, musicFiles } from '@/lib/platform/media-library';
import { contains } from '@/lib/search-text';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { LocalMusicTrack } from '../local-music.store';
import { MAX_DEVICE_SONG_BYTES, takeSongs, titleOf } from './add-songs';
import { SONG_ROW_HEIGHT, SongRow } from './song-row';
import { useDeviceSongs } from './use-device-songs';

interface DeviceSongPickerModalProps {
  /**
   * Setting this to false unmounts the picker's content.
   */
  visible: boolean;
  /** Titles of the songs that are already in the library. */
  existingTitles: readonly string[];
  onClose: () => void;
  /**
   * Receives the finished entries in one call, before the picker closes. It isn't called if
   * preparing them fails.
   */
  onAdd: (songs: LocalMusicTrack[]) => void;
}

/**
 * Makes titles comparable: " My Song " and "my song" count as the same.
 */
const plain = (title: string) => title.trim().toLowerCase();

/**
 * The state lives in `OpenPicker`, which exists only while visible, so the picker opens with an
 * empty search and no selection each time.
 */
export function DeviceSongPickerModal(props: DeviceSongPickerModalProps) {
  return props.visible ? <OpenPicker {...props} /> : null;
}

function OpenPicker({ existingTitles, onAdd, ...props }: DeviceSongPickerModalProps) {
  const close = useCloseIfMounted(props.onClose);
  const { access, songs, isLoading, requestAccess } = useDeviceSongs();
  const [query, setQuery] = useState('');
  // Chosen songs by id. Whole songs are kept, so a selection survives a search that hides its row.
  const [selection, setSelection] = useState<Readonly<Record<string, DeviceSong>>>({});
  // Ids of songs that proved too large when tapped. Nothing is removed from it while the picker is
  // open.
  const [tooLarge, setTooLarge] = useState<ReadonlySet<string>>(new Set());
  const [isAdding, setAdding] = useState(false);
  // Rebuilt on each render as a set, so a row can look up its title without going through the
  // whole library.
  const titles = new Set(existingTitles.map(plain));
  // A query of spaces alone becomes empty and shows the full list.
  const wanted = query.trim();
  const shown = wanted ? songs.filter(({ filename }) => contains(filename, wanted)) : songs;
  const chosen = Object.values(selection);

  // Copies the selection without this id. It works on the newest state, so it is correct even
  // after the wait in `toggle`, and does no harm if the id is already gone.
  const unselect = (id: string) => setSelection(({ [id]: _, ...others }) => others);
  // Selects the song at once, so that the row reacts without delay, and takes it back if the size
  // turns out to be above the limit.
  const toggle = async (song: DeviceSong) => {
    if (selection[song.id]) return unselect(song.id);
    setSelection((held) => ({ ...held, [song.id]: song }));
    // Exactly 300 * 1,048,576 = 314,572,800 bytes still passes. If the size can't be read it
    // counts as 0, and the song stays selected.
    if ((await musicFiles.size(song.uri).catch(() => 0)) <= MAX_DEVICE_SONG_BYTES) return;
    // A new set is needed, because React skips the update if it gets the same object back.
    setTooLarge((held) => new Set(held).add(song.id));
    unselect(song.id);
  };
  // Prepares the songs one after another, which can take a while, hence the busy flag. If that
  // fails, the picker stays open with its selection, so the user can try again.
  const add = async () => {
    if (chosen.length === 0 || isAdding) return;
    setAdding(true);
    try {
      onAdd(await takeSongs(chosen));
      close();
    } catch (error) {
      // The fallback text covers thrown values without a message and empty messages.
      AppAlert.alert("Couldn't add songs", (error as Error)?.message || 'Failed to add the selected songs.');
    }
    // Reached after success and failure alike; otherwise the button would stay blocked after an
    // error.
    setAdding(false);
  };

  // Counts the songs found so far and ignores the search. While loading, 120 songs read as "120+
  // songs found".
  const count = `${songs.length}${isLoading ? '+' : ''} songs found`;
  // `getItemLayout` lets the list jump to a row without measuring: row 10 starts at 10 times
  // `SONG_ROW_HEIGHT`. This holds only while the rows have exactly that height, with no header or
  // gaps between them.
  return (
    <HandleSheet
      title="Add songs from your phone"
      subtitle={access === 'ready' ? count : "Pick songs to add to this room's library"}
      height="84%"
      onClose={close}
    >
      {access === 'checking' && <ActivityIndicator color={hues.purple[400]} style={styles.waiting} />}
      {access === 'needsPermission' && (
        <Permission
          title="Allow access to your music"
          line="Tavrio only reads the list of songs so you can pick which ones to add. Nothing is uploaded until you play a song in the room."
          action="Allow access"
          onPress={requestAccess}
        />
      )}
      {access === 'denied' && (
        <Permission
          title="Music access is off"
          line="Turn on Music and audio for Tavrio in Settings to see the songs on your phone."
          action="Open Settings"
          onPress={() => void Linking.openSettings().catch(() => {})}
        />
      )}
      {access === 'ready' && (
        <>
          <SearchField
            value={query}
            onChangeText={setQuery}
            placeholder="Search songs"
            style={styles.search}
          />
          <FlatList
            data={shown}
            keyExtractor={({ id }) => id}
            getItemLayout={(_, index) => ({
              length: SONG_ROW_HEIGHT,
              offset: SONG_ROW_HEIGHT * index,
              index,
            })}
            initialNumToRender={12}
            maxToRenderPerBatch={10}
            windowSize={7}
            keyboardShouldPersistTaps="handled"
            style={styles.list}
            renderItem={({ item }) => (
              <SongRow
                song={item}
                selected={item.id in selection}
                inLibrary={titles.has(plain(titleOf(item)))}
                tooLarge={tooLarge.has(item.id)}
                onToggle={toggle}
              />
            )}
            ListFooterComponent={
              isLoading ? <ActivityIndicator color={hues.purple[400]} style={styles.more} /> : null
            }
            ListEmptyComponent={
              isLoading ? null : (
                <Text style={styles.none}>
                  {wanted ? 'No songs match your search.' : 'No songs found on this phone.'}
                </Text>
              )
            }
          />
          <Pressable
            accessibilityState={{ disabled: chosen.length === 0, busy: isAdding }}
            disabled={chosen.length === 0 || isAdding}
            onPress={add}
            style={[styles.add, chosen.length === 0 ? styles.idle : violet]}
          >
            {isAdding ? (
              <ActivityIndicator color={hues.white} />
            ) : (
              <Text style={styles.addText}>
                {chosen.length === 0
                  ? 'Select songs to add'
                  : `Add ${chosen.length} ${chosen.length === 1 ? 'song' : 'songs'}`}
              </Text>
            )}
          </Pressable>
        </>
      )}
    </HandleSheet>
  );
}

interface PermissionProps {
  title: string;
  line: string;
  action: string;
  onPress: () => void;
}

/**
 * Serves both permission states. The caller decides whether the button asks for access or opens
 * the settings, as the system settings are the way out after a refusal.
 */
const Permission = ({ title, line, action, onPress }: PermissionProps) => (
  <View style={styles.permission}>
    <View style={[styles.disc, violet]}>
      <Icon name="musical-notes" size={40} color={hues.white} />
    </View>
    <Text style={styles.permissionTitle}>{title}</Text>
    <Text style={styles.permissionLine}>{line}</Text>
    <Pressable onPress={onPress} style={[styles.allow, golden]}>
      <Text style={styles.allowText}>{action}</Text>
    </Pressable>
  </View>
);

/**
 * Defined below the components that use it, which works because they read it only when they
 * render, after the module has finished loading.
 */
const violet = gradient(diagonal([hues.purple[500], hues.violet[700]]));
const golden = gradient(diagonal([hues.gold[400], hues.gold[800], '#f07a00']));

/**
 * Sizes here are fixed and don't follow the app's scale. The disc's radius of 46 is half its
 * width, which makes it a circle; 999 merely exceeds half of a button's height, so the ends are
 * fully round. `idle` takes the place of the violet gradient while nothing is selected.
 */
const styles = StyleSheet.create({
  waiting: { flex: 1 },
  permission: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 28, gap: 8 },
  disc: {
    width: 92,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
    borderRadius: 46,
    boxShadow: '0px 0px 34px rgba(168, 85, 247, 0.5)',
  },
  permissionTitle: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 30,
    color: hues.white,
    textAlign: 'center',
  },
  permissionLine: { maxWidth: 320, fontSize: 14, lineHeight: 20, color: '#b3a8cf', textAlign: 'center' },
  allow: { marginTop: 16, paddingHorizontal: 32, paddingVertical: 13, borderRadius: 999 },
  allowText: { fontSize: 16, fontWeight: '800', color: colors.onGold },
  search: { marginHorizontal: 16, marginBottom: 8 },
  list: { flex: 1 },
  more: { paddingVertical: 16 },
  none: { padding: 40, fontSize: 14, lineHeight: 20, color: '#b3a8cf', textAlign: 'center' },
  add: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 16,
    marginTop: 10,
    borderRadius: 999,
  },
  idle: { backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  addText: { fontSize: 16, fontWeight: '800', color: hues.white },
});
