import { File } from 'expo-file-system';
import { changesAgainstNotes } from '../file-notes';

/**
 * Removes metadata such as the place from a video or picture, and gives the file to send. On a phone it
 * changes the file itself, so pass only copies, never a file of the user's gallery.
 */
export async function withoutNotes(uri: string): Promise<string> {
  const file = new File(uri).open();
  try {
    const read = (at: number, count: number) => {
      file.offset = at;
      return file.readBytes(count);
    };
    for (const [at, bytes] of await changesAgainstNotes(file.size ?? 0, read)) {
      file.offset = at;
      file.writeBytes(bytes);
    }
  } finally {
    file.close();
  }
  return uri;
}
