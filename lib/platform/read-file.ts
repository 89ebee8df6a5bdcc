import { Directory, File, Paths } from 'expo-file-system';

/** The content of a file from a picker or recorder. */
export const readFileAsBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** The body for an upload. The phone reads the file in parts, as a video would take too much memory. */
export const fileBody = async (uri: string): Promise<XMLHttpRequestBodyInit> => ({ uri }) as never;

/** Where pickers, the recorder and the converter of pictures leave their files in the cache. */
const LEFTOVERS = ['ImagePicker', 'ImageManipulator', 'VideoThumbnails', 'Audio'];

let hasDiscarded = false;

/**
 * Deletes what earlier runs have left. Android itself does so only when the phone is nearly full. Further calls do nothing,
 * because this run may still be sending its own files.
 */
export function discardLeftovers(): void {
  if (hasDiscarded) return;
  hasDiscarded = true;
  for (const name of LEFTOVERS) {
    const folder = new Directory(Paths.cache, name);
    if (folder.exists) folder.delete();
  }
  // The converter of videos has no folder of its own.
  for (const item of Paths.cache.list()) if (item.name.endsWith('.mp4')) item.delete();
}

/** Deletes a file that the application has created. Never throws. */
export function discardFile(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // The phone clears the cache itself.
  }
}
