import { File } from 'expo-file-system';
import { changesAgainstNotes } from '../file-notes';

/**
 * Others must not learn where a film or a picture was taken. Gives the file to send. On a phone this is the same one:
 * only for copies, never for what lies in the user's gallery.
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
