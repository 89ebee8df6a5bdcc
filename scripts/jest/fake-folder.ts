// Replaces the phone's folder of downloaded files by one in memory. Downloads stay open until the test ends them.
import type { FileFolder } from '@/lib/platform/files';

export interface Download {
  address: string;
  name: string;
  /** Ends the download with a file of this size or content, or fails it with this error. */
  end: (content: number | Uint8Array | Error) => Promise<void>;
}

export const bytes = (length: number, start = ''): Uint8Array => {
  const content = new Uint8Array(length);
  content.set(new TextEncoder().encode(start));
  return content;
};

export function createFakeFolder() {
  const files = new Map<string, Uint8Array>();
  const downloads: Download[] = [];
  const folder: FileFolder = {
    ready: Promise.resolve(),
    isReady: () => true,
    open: () => [...files.keys()],
    size: (name) => files.get(name)?.length ?? 0,
    uri: (name) => `file:///effects/${name}`,
    start: async (name, length) => (files.get(name) ?? bytes(0)).subarray(0, length),
    remove: (name) => void files.delete(name),
    download: (address, name, moreThan) =>
      new Promise((resolve, reject) => {
        downloads.push({
          address,
          name,
          async end(content) {
            if (content instanceof Error) reject(content);
            else {
              const file = typeof content === 'number' ? bytes(content) : content;
              if (file.length > moreThan) files.set(name, file);
              resolve(file.length > moreThan);
            }
            // Lets the code that waits for the download go on.
            for (let i = 0; i < 20; i++) await Promise.resolve();
          },
        });
      }),
  };
  return { folder, files, downloads };
}
