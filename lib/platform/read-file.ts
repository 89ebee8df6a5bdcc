import { File } from 'expo-file-system';

/** The bytes of a file that a picker or recorder gave. */
export const readFileAsBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** What a request takes for a file. The phone reads it piece by piece: a film in memory would lie there five times over. */
export const fileBody = async (uri: string): Promise<XMLHttpRequestBodyInit> => ({ uri }) as never;

/** Removes a file that this application made. Never fails. */
export function discardFile(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // The phone clears its cache by itself.
  }
}
