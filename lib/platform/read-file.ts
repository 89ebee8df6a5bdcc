import { File } from 'expo-file-system';

/** The bytes of a file that a picker or recorder gave. */
export const readFileAsBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** In bytes; 0 when there is no such file. */
export const fileSizeOf = async (uri: string): Promise<number> => new File(uri).size ?? 0;

/** Removes a file that this application made. Never fails. */
export function discardFile(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // The phone clears its cache by itself.
  }
}
