// The songs on this phone, and the application's copies of them.

import { Directory, File, Paths } from 'expo-file-system';
import { getAssetsAsync, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library/legacy';
import { randomText } from '../random-text';
import { askInTurn } from './ask-in-turn';
import { discardFile } from './read-file';
import { hasMetadata, withoutMetadata } from './without-metadata';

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

/** "needsPermission": the user can still be asked. */
export type MusicAccess = 'ready' | 'needsPermission' | 'denied';

const folder = () => new Directory(Paths.document, 'music');
const queueFile = () => new File(folder(), 'library.json');

/** The library gives paths, but players and files need encoded addresses, or "#1 hit.mp3" ends at the "#". */
const addressOf = (uri: string) =>
  uri.split('/').map(encodeURIComponent).join('/').replace('file%3A', 'file:');

type Answer = Awaited<ReturnType<typeof getPermissionsAsync>>;

const accessOf = ({ granted, canAskAgain, status }: Answer): MusicAccess => {
  if (granted) return 'ready';
  return !canAskAgain && status === 'denied' ? 'denied' : 'needsPermission';
};

export const musicFiles = {
  /** Doesn't ask the user. */
  access: async (): Promise<MusicAccess> => accessOf(await getPermissionsAsync(false, ['audio'])),
  ask: async (): Promise<MusicAccess> =>
    accessOf(await askInTurn(() => requestPermissionsAsync(false, ['audio']))),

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

  /** In bytes; 0 if the file doesn't exist. */
  async size(uri: string): Promise<number> {
    const file = new File(uri);
    return file.exists ? (file.size ?? 0) : 0;
  },
  exists: async (uri: string): Promise<boolean> => new File(uri).exists,
  async readBase64(uri: string): Promise<string> {
    // Recordings may contain the place where they were made. Removing it changes the file, so only copies are cleaned.
    if (uri.startsWith(folder().uri)) return new File(await withoutMetadata(uri)).base64();
    // A full phone has no room for a copy, and most songs need none.
    if (!(await hasMetadata(uri))) return new File(uri).base64();
    const copy = new File(Paths.cache, `song_${randomText(8)}`);
    try {
      await new File(uri).copy(copy);
      return await new File(await withoutMetadata(copy.uri)).base64();
    } finally {
      discardFile(copy.uri);
    }
  },

  /** Makes the folder for copies. */
  async prepareFolder(): Promise<void> {
    folder().create({ intermediates: true, idempotent: true });
  },
  /** Returns the address of the copy. */
  async copy(uri: string, name: string): Promise<string> {
    const copy = new File(folder(), name);
    await new File(uri).copy(copy);
    return copy.uri;
  },
  /** Deletes a copy. Files of the user stay. */
  removeCopy(uri: string): void {
    if (uri.startsWith(folder().uri)) discardFile(uri);
  },
  /** The address that players need for a stored song. */
  playable: (uri: string): string => uri,

  /** A backup of the list of songs, stored beside them; null if there is none. */
  readQueue: async (): Promise<string | null> => (queueFile().exists ? queueFile().text() : null),
  async writeQueue(text: string): Promise<void> {
    folder().create({ intermediates: true, idempotent: true });
    queueFile().write(text);
  },
};
