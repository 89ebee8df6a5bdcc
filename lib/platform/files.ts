import { Directory, File, Paths } from 'expo-file-system';

/** One flat folder of downloaded files. */
export interface FileFolder {
  /** Resolves when the folder can be read. */
  ready: Promise<void>;
  isReady(): boolean;
  /** Creates the folder if needed, deletes interrupted downloads, and returns the names of its files. */
  open(): string[];
  /** The size of a file in bytes; 0 if it doesn't exist. */
  size(name: string): number;
  /** The address of a file for players and image views. */
  uri(name: string): string;
  /** The first bytes of a file. */
  start(name: string, length: number): Promise<Uint8Array>;
  remove(name: string): void;
  /**
   * Downloads an address into a file and replaces an older one. Rejects unless the status is a success.
   * Returns false and keeps nothing unless the response has more than `moreThan` bytes.
   */
  download(address: string, name: string, moreThan: number): Promise<boolean>;
}

const PARTIAL = '.part';
/** In bytes. With less, Android soon deletes caches and warns the user. */
const LITTLE_SPACE = 1e9;

/** Whether the phone has room for files that may never be needed. */
export const hasSpareSpace = (): boolean => Paths.availableDiskSpace > LITTLE_SPACE;

/**
 * Downloads an address into a file and replaces an older one. Without a listener for the progress, Expo would copy the
 * response on the thread that starts all requests, and they would wait until the download has finished.
 */
export const downloadFile = (address: string, file: File): Promise<File> =>
  File.downloadFileAsync(address, file, { idempotent: true, onProgress() {} });

/** "document" files are kept until they are removed. The phone may delete "cache" files. */
export function openFolder(name: string, place: 'document' | 'cache' = 'document'): FileFolder {
  const folder = new Directory(place === 'document' ? Paths.document : Paths.cache, name);
  /** Creating a `File` takes a cheap phone a millisecond, and hundreds are needed at startup. */
  const files = new Map<string, File>();
  const file = (fileName: string) => {
    const found = files.get(fileName) ?? new File(folder, fileName);
    // Objects for partial files aren't kept, as those are renamed after the download.
    if (!fileName.endsWith(PARTIAL)) files.set(fileName, found);
    return found;
  };
  const sizeOf = ({ exists, size }: File) => (exists ? (size ?? 0) : 0);
  const remove = (fileName: string) => {
    const found = file(fileName);
    if (found.exists) found.delete();
  };

  return {
    ready: Promise.resolve(),
    isReady: () => true,
    open() {
      folder.create({ intermediates: true, idempotent: true });
      const names = folder.list().flatMap((item) => (item instanceof File ? [item.name] : []));
      const isPartial = (fileName: string) => fileName.endsWith(PARTIAL);
      names.filter(isPartial).forEach(remove);
      return names.filter((fileName) => !isPartial(fileName));
    },
    size: (fileName) => sizeOf(file(fileName)),
    uri: (fileName) => file(fileName).uri,
    async start(fileName, length) {
      const handle = file(fileName).open();
      try {
        return handle.readBytes(length);
      } finally {
        handle.close();
      }
    },
    remove,
    async download(address, fileName, moreThan) {
      const partial = fileName + PARTIAL;
      try {
        await downloadFile(address, file(partial));
        if (sizeOf(file(partial)) <= moreThan) return false;
        remove(fileName);
        await file(partial).move(file(fileName));
        return true;
      } finally {
        remove(partial);
      }
    },
  };
}
