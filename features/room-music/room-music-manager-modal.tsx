// Manages the phone's songs, and plays them in the room.

import { useEffect, useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { HandleSheet } from '@/features/room-tools/handle-sheet';
import { PhoneLimit } from '@/features/room-tools/phone-limit';
import type { RoomMusic } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { useLocalMusicStore } from './local-music.store';
import { DeviceSongPickerModal } from './picker/device-song-picker-modal';
import { alertSyncError, announceSong, remindToSit } from './playback/announce';
import { MusicSeekBar } from './sheet/music-seek-bar';
import { MusicVolumeSlider } from './sheet/music-volume-slider';
import { NowPlayingCard } from './sheet/now-playing-card';
import { QueueRow } from './sheet/queue-row';
import { librarySummary } from './sheet/song-texts';
import { cancelInFlightPreload } from './upload';

interface RoomMusicManagerModalProps {
  visible: boolean;
  roomId: string;
  currentMusic?: RoomMusic | null;
  /** Whether the user may control the room's music. */
  isHostOrAdmin: boolean;
  onClose: () => void;
  /**
   * Called after the room has accepted an announcement, not after a failed one.
   */
  onSynced?: () => unknown;
}

/**
 * Reads the store at the moment of the call, without subscribing. Handlers thus see a change that
 * was made just before, which values from the last render would miss.
 */
const library = () => useLocalMusicStore.getState();

/**
 * Names the songs that other members are playing, or gives null if there are none. Two playing
 * tracks "One" and "Two" give "One, Two playing by other room members"; a track without a title
 * appears as "Room Track". If `myUserId` is null, no track is left out as the user's own.
 */
function othersPlaying(music: RoomMusic | null | undefined, myUserId: string | null): string | null {
  const titles = Object.values(music?.tracks ?? {})
    .filter((track) => track?.isPlaying && String(track.playedByUserId) !== myUserId)
    .map((track) => track?.title || 'Room Track');
  return titles.length > 0 ? `${titles.join(', ')} playing by other room members` : null;
}

/**
 * Mounts the manager only while it is visible. Closing it drops its store subscriptions and its
 * state, so the song picker is closed when the sheet opens again.
 */
export function RoomMusicManagerModal(props: RoomMusicManagerModalProps) {
  return props.visible ? <OpenManager {...props} /> : null;
}

/**
 * Changes the local player first and tells the room afterwards. The store holds the queue and the
 * playback state; `currentMusic` only serves the notice about other members. Users who are neither
 * host nor admin don't see the seek bar or the volume slider, and their changes stay on this phone
 * because `announce` returns early.
 */
function OpenManager(props: RoomMusicManagerModalProps) {
  const { roomId, currentMusic, isHostOrAdmin, onClose, onSynced } = props;
  const tracks = useLocalMusicStore((s) => s.tracks);
  // Undefined when the queue is empty, which also hides the seek bar.
  const song = useLocalMusicStore((s) => s.tracks[s.currentIndex]);
  const isPlaying = useLocalMusicStore((s) => s.isPlaying);
  const isBuffering = useLocalMusicStore((s) => s.isBuffering);
  const myUserId = useAuthStore((s) => s.userId);
  const [isPickerOpen, setPickerOpen] = useState(false);
  const others = othersPlaying(currentMusic, myUserId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed queue may have another next song
  useEffect(cancelInFlightPreload, [tracks]);

  /** Tells the room about the current song. */
  const announce = async (shouldPlay: boolean) => {
    if (!isHostOrAdmin || !roomId) return;
    // Read now rather than taken from `song`, because `toggleRow` and `step` change the index just
    // before they call this, and the component hasn't rendered again yet.
    const current = library().tracks[library().currentIndex];
    try {
      // With an empty queue the room is told that nothing plays, even if `shouldPlay` is true.
      await announceSong(roomId, current, shouldPlay && Boolean(current));
      onSynced?.();
      if (shouldPlay && current) remindToSit();
    } catch (error) {
      console.warn(`[RoomMusic] Failed to sync music ${shouldPlay ? 'state' : 'stop'}:`, error);
      // A failed stop is only logged, and the phone stays paused. A failed start also stops the
      // local player, so that the phone doesn't play on as if the room knew, and the user sees an
      // alert.
      if (!shouldPlay) return;
      library().setIsPlaying(false);
      alertSyncError(error, 'Failed to start room playback.');
    }
  };
  const togglePlay = () => {
    // Taken from the store before it is changed; the same value then goes to the player and to the
    // room.
    const shouldPlay = !library().isPlaying;
    library().setIsPlaying(shouldPlay);
    void announce(shouldPlay);
  };
  // A tap on the row that is playing pauses it. A tap on any other row, or on the current one
  // while it is paused, selects that row and announces it as playing.
  const toggleRow = (index: number) => {
    if (library().currentIndex === index && library().isPlaying) return togglePlay();
    library().setCurrentIndex(index);
    void announce(true);
  };
  // Makes a press handler from a store action. `go` must run first, because `announce` reads the
  // current song from the store: going from song 2 to song 3 would otherwise announce song 2.
  const step = (go: () => void) => () => {
    go();
    void announce(true);
  };

  return (
    <>
      <HandleSheet
        title="Room Music"
        subtitle={librarySummary(tracks)}
        icon="musical-notes"
        height="88%"
        backdropColor="rgba(0, 0, 0, 0.7)"
        onClose={onClose}
      >
        <FlatList
          data={tracks}
          keyExtractor={({ id }) => id}
          contentContainerStyle={styles.body}
          renderItem={({ item, index }) => (
            <QueueRow song={item} index={index} isLast={index === tracks.length - 1} onToggle={toggleRow} />
          )}
          ListHeaderComponent={
            <View style={styles.controls}>
              <PhoneLimit of="music" />
              <NowPlayingCard />
              {others && (
                <View style={styles.others}>
                  <Icon name="headset" size={18} color="#93c5fd" />
                  <Text numberOfLines={2} style={styles.othersText}>
                    {others}
                  </Text>
                </View>
              )}
              {isHostOrAdmin && song && (
                <MusicSeekBar fallbackDurationMs={song.durationMs} enabled={isPlaying && !isBuffering} />
              )}
              <Transport
                hasSongs={tracks.length > 0}
                onPrevious={step(library().playPrevious)}
                onToggle={togglePlay}
                onNext={step(library().playNext)}
              />
              {isHostOrAdmin && <MusicVolumeSlider />}
              <Pressable onPress={() => setPickerOpen(true)} style={[styles.add, violet]}>
                <Icon name="add-circle" size={21} color={hues.white} />
                <Text numberOfLines={1} style={styles.addText}>
                  Add songs from your phone
                </Text>
              </Pressable>
            </View>
          }
          ListEmptyComponent={
            <EmptyState
              icon="🎧"
              title="Your queue is empty"
              description="Add songs from your phone and they stay here, ready for every room you host."
            />
          }
        />
      </HandleSheet>
      {isPickerOpen && (
        <DeviceSongPickerModal
          visible
          existingTitles={tracks.map(({ title }) => title)}
          onAdd={library().addTracks}
          onClose={() => setPickerOpen(false)}
        />
      )}
    </>
  );
}

/**
 * The handlers come from the manager, since previous, play and next must also reach the room.
 * Repeat is missing here because it only changes the store.
 */
interface TransportProps {
  hasSongs: boolean;
  onPrevious: () => void;
  onToggle: () => void;
  onNext: () => void;
}

/**
 * Reads the playback flags from the store itself, so the props carry only the handlers and whether
 * there are songs. With an empty queue every button except repeat is disabled.
 */
function Transport({ hasSongs, onPrevious, onToggle, onNext }: TransportProps) {
  const isPlaying = useLocalMusicStore((s) => s.isPlaying);
  const isBuffering = useLocalMusicStore((s) => s.isBuffering);
  const isRepeat = useLocalMusicStore((s) => s.isRepeat);
  // Builds the previous and next buttons, which differ only in icon, label and handler.
  const side = (icon: IconName, label: string, onPress: () => void) => (
    <Pressable accessibilityLabel={label} disabled={!hasSongs} onPress={onPress} style={styles.side}>
      <Icon name={icon} size={24} color={hues.white} />
    </Pressable>
  );
  // `leftToRight` keeps the order of the buttons in languages that are written from right to left.
  return (
    <View style={[styles.transport, leftToRight]}>
      <Pressable
        accessibilityLabel="Repeat"
        accessibilityState={{ selected: isRepeat }}
        onPress={library().toggleRepeat}
        style={[styles.side, isRepeat && styles.repeating]}
      >
        <Icon name="repeat" size={21} color={isRepeat ? hues.amber[300] : '#b3a8cf'} />
      </Pressable>
      {side('play-skip-back', 'Previous song', onPrevious)}
      <Pressable
        accessibilityLabel={isPlaying ? 'Pause' : 'Play'}
        disabled={!hasSongs}
        onPress={onToggle}
        style={[styles.play, golden]}
      >
        {isBuffering ? (
          <ActivityIndicator color={colors.onGold} />
        ) : (
          <Icon name={isPlaying ? 'pause' : 'play'} size={30} color={colors.onGold} />
        )}
      </Pressable>
      {side('play-skip-forward', 'Next song', onNext)}
      {/* Balances the button on the other side, so that the play button stays in the middle. */}
      <View style={styles.balance} />
    </View>
  );
}

/**
 * Both gradients are built once when the module loads, and every render shares them.
 */
const golden = gradient(diagonal([hues.gold[400], hues.gold[800], '#f07a00']));
const violet = gradient(diagonal([hues.purple[500], hues.violet[700]]));

/**
 * `side` and `balance` must keep the same width. Each side of the play button then takes 46 + 46 =
 * 92, which centres it.
 */
const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingHorizontal: 16, paddingBottom: 8 },
  controls: { gap: 14, paddingBottom: 16 },
  others: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(59, 130, 246, 0.16)',
  },
  othersText: { flex: 1, fontSize: 13, lineHeight: 18, color: '#dbeafe' },
  transport: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  side: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center', borderRadius: 23 },
  repeating: { backgroundColor: 'rgba(251, 191, 36, 0.18)' },
  play: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    boxShadow: '0px 4px 20px rgba(255, 160, 0, 0.45)',
  },
  balance: { width: 46 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 48,
    borderRadius: 999,
    boxShadow: '0px 4px 16px rgba(139, 92, 246, 0.35)',
  },
  addText: { fontSize: 15, fontWeight: '700', color: hues.white },
});
