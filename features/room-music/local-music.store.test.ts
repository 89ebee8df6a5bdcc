/*
 * Tests the music library through its public store: which song stays current after a change, how
 * duplicates are recognised, and what is restored from storage or from the backup file. The file
 * functions are mocked, while the store and its reading and writing code are real. Each test
 * starts with the songs a, b and c, set directly in the store.
 */
import { storage } from '@/lib/mmkv';
import { musicFiles } from '@/lib/platform/media-library';
import {
  hydrateLocalMusicFromFile,
  LOCAL_MUSIC_STORAGE_KEY,
  type LocalMusicTrack,
  useLocalMusicStore,
} from './local-music.store';

// Jest moves this above the imports. It has to be in place by then, because the store reads the
// backup file as soon as it is loaded; the `null` given here counts as an empty list.
jest.mock('@/lib/platform/media-library', () => ({
  musicFiles: {
    readQueue: jest.fn(async () => null),
    writeQueue: jest.fn(async () => {}),
    exists: jest.fn(),
    removeCopy: jest.fn(),
  },
}));

/**
 * The title equals the id and there is no size, so two songs made with different ids don't count
 * as duplicates unless `more` makes them so.
 */
const song = (id: string, more: Partial<LocalMusicTrack> = {}): LocalMusicTrack => ({
  id,
  title: id,
  uri: `file:///${id}.mp3`,
  addedAt: 1,
  ...more,
});
const library = () => useLocalMusicStore.getState();
const songIds = () => library().tracks.map(({ id }) => id);

// `setState` merges, so the store's actions survive the reset.
beforeEach(() =>
  useLocalMusicStore.setState({
    tracks: [song('a'), song('b'), song('c')],
    currentIndex: 0,
    isPlaying: true,
    isRepeat: false,
    positionMs: 5000,
  }),
);

// The actions are functions because the table is built before any test runs. With three songs,
// skipping from index 2 gives (2 + 1 + 3) % 3 = 0, and going back from 0 gives (0 - 1 + 3) % 3 =
// 2.
test.each<[when: string, currentIndex: number, act: () => void, currentId: string, positionMs: number]>([
  ['the last song is removed while it plays', 2, () => library().removeTrack('c'), 'b', 0],
  ['an earlier song is removed', 2, () => library().removeTrack('a'), 'c', 5000],
  ['the current song moves', 0, () => library().moveTrack(0, 2), 'a', 5000],
  ['a later song moves before the current one', 1, () => library().moveTrack(2, 0), 'b', 5000],
  ['a song is moved beyond the end of the list', 1, () => library().moveTrack(1, 3), 'b', 5000],
  ['the user skips the last song', 2, () => library().playNext(), 'a', 0],
  ['the user goes back from the first song', 0, () => library().playPrevious(), 'c', 0],
])('selects the right song and position when %s', (_, currentIndex, act, currentId, positionMs) => {
  useLocalMusicStore.setState({ currentIndex });
  act();
  // Compares the id and not the index, as the index may rightly change while the same song plays
  // on.
  expect(library().tracks[library().currentIndex]?.id).toBe(currentId);
  expect(library()).toMatchObject({ positionMs, isPlaying: true });
});

test('stops playing when no songs are left, and deletes their copies', () => {
  for (const id of songIds()) library().removeTrack(id);
  expect(library()).toMatchObject({ tracks: [], currentIndex: 0, isPlaying: false });
  expect(musicFiles.removeCopy).toHaveBeenCalledWith('file:///c.mp3');
});

test('recognises a song that is already there by its id, or by its title and size', () => {
  // 'a' fails by its id and 'new' by its key `b:0`, whereas 'live' has the key `b:9` and is added.
  library().addTracks([song('a'), song('new', { title: 'b' }), song('live', { title: 'b', size: 9 })]);
  expect(songIds()).toEqual(['a', 'b', 'c', 'live']);
  expect(JSON.parse(storage.getString(LOCAL_MUSIC_STORAGE_KEY) ?? '')).toHaveLength(4);
});

test('restores lost songs from the file if their own files still exist', async () => {
  // 'b' is already known and 'gone' has no file, which leaves 'd' to be appended.
  jest.mocked(musicFiles.readQueue).mockResolvedValue(JSON.stringify([song('b'), song('d'), song('gone')]));
  jest.mocked(musicFiles.exists).mockImplementation(async (uri) => !uri.includes('gone'));
  await hydrateLocalMusicFromFile();
  expect(songIds()).toEqual(['a', 'b', 'c', 'd']);
});

test('treats an unreadable library as empty', () => {
  // The first text parses but is not a list; the second makes `JSON.parse` throw.
  for (const text of ['{"id":1}', 'not json']) {
    storage.set(LOCAL_MUSIC_STORAGE_KEY, text);
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    library().loadTracks();
    // Checked without waiting, before the backup file can add anything.
    expect(songIds()).toEqual([]);
  }
});

test('drops invalid entries and the addresses of expired server copies', () => {
  // An address expires at exactly 20 hours, so 20 is too old and 19 is still fresh. The old song
  // itself stays.
  const hoursAgo = (hours: number) => ({ remoteUrl: 'x', remoteUrlAt: Date.now() - hours * 3_600_000 });
  storage.set(
    LOCAL_MUSIC_STORAGE_KEY,
    JSON.stringify([null, song('old', hoursAgo(20)), song('fresh', hoursAgo(19))]),
  );
  library().loadTracks();
  expect(library().tracks.map(({ remoteUrl }) => remoteUrl)).toEqual([undefined, 'x']);
});
