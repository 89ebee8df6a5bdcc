// Pages can't list the songs on a computer: the user picks them in the browser's file dialog.
import { openFolder } from './files';
import type { DeviceSong, MusicAccess, musicFiles as PhoneFiles, SongPage } from './media-library';
import { discardFile, readFileAsBase64 } from './read-file';
import { withoutMetadata } from './without-metadata';

export type { DeviceSong, MusicAccess, SongPage } from './media-library';

const COPY_PREFIX = 'music/';
const copies = openFolder('music');

let songs: DeviceSong[] = [];
const sizes = new Map<string, number>();

const chooseFiles = () =>
  new Promise<File[]>((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'audio/*';
    input.multiple = true;
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });

const durationOf = (uri: string) =>
  new Promise<number>((resolve) => {
    const audio = new Audio();
    audio.preload = 'metadata';
    audio.onloadedmetadata = () => resolve(Number.isFinite(audio.duration) ? audio.duration : 0);
    audio.onerror = () => resolve(0);
    audio.src = uri;
  });

async function toSong(file: File, index: number): Promise<DeviceSong> {
  const uri = URL.createObjectURL(file);
  sizes.set(uri, file.size);
  return { id: String(songs.length + index + 1), filename: file.name, uri, duration: await durationOf(uri) };
}

/** The name of a stored copy. Null for a file that the user has picked, which has an object URL. */
const copyNameOf = (uri: string) => (uri.startsWith(COPY_PREFIX) ? uri.slice(COPY_PREFIX.length) : null);

const playable = (uri: string): string => {
  const name = copyNameOf(uri);
  return name === null ? uri : copies.uri(name);
};

export const musicFiles: typeof PhoneFiles = {
  access: async () => 'needsPermission',
  async ask(): Promise<MusicAccess> {
    const chosen = await Promise.all((await chooseFiles()).map(toSong));
    songs = [...chosen, ...songs];
    return songs.length > 0 ? 'ready' : 'needsPermission';
  },
  async page(after, count): Promise<SongPage> {
    const from = Number(after ?? 0);
    const end = from + count;
    return { songs: songs.slice(from, end), next: end < songs.length ? String(end) : null };
  },
  async size(uri) {
    const name = copyNameOf(uri);
    return name === null ? (sizes.get(uri) ?? 0) : copies.size(name);
  },
  async exists(uri) {
    return (await musicFiles.size(uri)) > 0;
  },
  async readBase64(uri) {
    const song = playable(uri);
    const sent = await withoutMetadata(song);
    const content = await readFileAsBase64(sent);
    if (sent !== song) discardFile(sent);
    return content;
  },
  prepareFolder: () => copies.ready,
  async copy(uri, name) {
    await copies.download(uri, name, 0);
    return COPY_PREFIX + name;
  },
  removeCopy(uri) {
    const name = copyNameOf(uri);
    if (name !== null) copies.remove(name);
  },
  playable,
  // The list is already in the key-value store.
  readQueue: async () => null,
  writeQueue: async () => {},
};
