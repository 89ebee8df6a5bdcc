import { File } from 'expo-file-system';

/** The content of a file from a picker or recorder. */
export const readFileAsBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** The body for an upload. The phone reads the file in parts, as a video would take too much memory. */
export const fileBody = async (uri: string): Promise<XMLHttpRequestBodyInit> => ({ uri }) as never;

/** Deletes a file that the application has created. Never throws. */
export function discardFile(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // The phone clears the cache itself.
  }
}
