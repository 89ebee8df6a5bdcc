import { Directory, File, Paths } from 'expo-file-system';

/** One flat folder of downloaded files. */
export interface FileFolder {
  /** Settles once the folder can be read. */
  ready: Promise<void>;
  isReady(): boolean;
  /** Makes the folder when it is missing, clears away interrupted downloads, and gives the names of its files. */
  open(): string[];
  /** The size of a file in bytes; 0 when there is none. */
  size(name: string): number;
  /** The address by which players and image views read a file. */
  uri(name: string): string;
  /** The first bytes of a file. */
  start(name: string, length: number): Promise<Uint8Array>;
  remove(name: string): void;
  /**
   * Fetches an address into a file, replacing it. Fails on anything but a success status. An answer of `atMost`
   * bytes or fewer is no file: it is thrown away, and the result is false.
   */
  download(address: string, name: string, atMost: number): Promise<boolean>;
}

const PARTIAL = '.part';

/** "document" files stay until they are removed; the phone may clear "cache" files away. */
export function openFolder(name: string, place: 'document' | 'cache' = 'document'): FileFolder {
  const folder = new Directory(place === 'document' ? Paths.document : Paths.cache, name);
  /** To make one takes a cheap phone a millisecond, and a start asks for hundreds. */
  const files = new Map<string, File>();
  const file = (fileName: string) => {
    const found = files.get(fileName) ?? new File(folder, fileName);
    // An interrupted download becomes another file.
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
      const [partial, whole] = [true, false].map((is) => names.filter((n) => n.endsWith(PARTIAL) === is));
      partial?.forEach(remove);
      return whole ?? [];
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
    async download(address, fileName, atMost) {
      const partial = fileName + PARTIAL;
      try {
        await File.downloadFileAsync(address, file(partial), { idempotent: true });
        if (sizeOf(file(partial)) <= atMost) return false;
        remove(fileName);
        await file(partial).move(file(fileName));
        return true;
      } finally {
        remove(partial);
      }
    },
  };
}
