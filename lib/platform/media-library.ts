// The songs on this phone, and the copies that the application keeps of them.
import { Directory, File, Paths } from 'expo-file-system';
import { getAssetsAsync, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library/legacy';
import { withoutNotes } from './without-notes';

export interface DeviceSong {
  id: string;
  filename: string;
  uri: string;
  /** In seconds; 0 or absent when unknown. */
  duration?: number;
}

export interface SongPage {
  songs: DeviceSong[];
  /** Where the next page begins; null after the last one. */
  next: string | null;
}

/** "needsPermission" while the user can still be asked. */
export type MusicAccess = 'ready' | 'needsPermission' | 'denied';

const folder = () => new Directory(Paths.document, 'music');
const queueFile = () => new File(folder(), 'library.json');

/** The library writes the path as it is, but players and files read an address: "#1 hit.mp3" would end at its sign. */
const addressOf = (uri: string) =>
  uri.split('/').map(encodeURIComponent).join('/').replace('file%3A', 'file:');

type Answer = Awaited<ReturnType<typeof getPermissionsAsync>>;

const accessOf = ({ granted, canAskAgain, status }: Answer): MusicAccess => {
  if (granted) return 'ready';
  return !canAskAgain && status === 'denied' ? 'denied' : 'needsPermission';
};

export const musicFiles = {
  /** Without asking. */
  access: async (): Promise<MusicAccess> => accessOf(await getPermissionsAsync(false, ['audio'])),
  ask: async (): Promise<MusicAccess> => accessOf(await requestPermissionsAsync(false, ['audio'])),

  /** Newest first. */
  async page(after: string | null, count: number): Promise<SongPage> {
    const { assets, hasNextPage, endCursor } = await getAssetsAsync({
      mediaType: 'audio',
      sortBy: 'creationTime',
      first: count,
      ...(after && { after }),
    });
    return {
      songs: assets.map((song) => ({ ...song, uri: addressOf(song.uri) })),
      next: hasNextPage ? endCursor : null,
    };
  },

  /** In bytes; 0 when there is no such file. */
  async size(uri: string): Promise<number> {
    const file = new File(uri);
    return file.exists ? (file.size ?? 0) : 0;
  },
  exists: async (uri: string): Promise<boolean> => new File(uri).exists,
  async readBase64(uri: string): Promise<string> {
    // A recording tells where it was made. The user's own file stays as it is.
    const isCopy = uri.startsWith(folder().uri);
    return new File(isCopy ? await withoutNotes(uri) : uri).base64();
  },

  /** Makes the folder for copies. */
  async prepareFolder(): Promise<void> {
    folder().create({ intermediates: true, idempotent: true });
  },
  /** Gives the address of the copy. */
  async copy(uri: string, name: string): Promise<string> {
    const copy = new File(folder(), name);
    await new File(uri).copy(copy);
    return copy.uri;
  },
  /** What players open for the address that a song was kept under. */
  playable: (uri: string): string => uri,

  /** A second copy of the list of songs, beside the songs themselves; null when there is none. */
  readQueue: async (): Promise<string | null> => (queueFile().exists ? queueFile().text() : null),
  async writeQueue(text: string): Promise<void> {
    folder().create({ intermediates: true, idempotent: true });
    queueFile().write(text);
  },
};
