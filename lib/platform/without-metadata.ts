import { File } from 'expo-file-system';
import { findMetadata } from '../file-metadata';

/**
 * Removes metadata, such as the place where it was made, from a video, picture or song. Returns the address of the
 * file to send. On a phone this changes the file itself, so pass only copies, never a file of the user's gallery.
 */
export async function withoutMetadata(uri: string): Promise<string> {
  const file = new File(uri).open();
  try {
    const read = (at: number, count: number) => {
      file.offset = at;
      return file.readBytes(count);
    };
    for (const [at, bytes] of await findMetadata(file.size ?? 0, read)) {
      file.offset = at;
      file.writeBytes(bytes);
    }
  } finally {
    file.close();
  }
  return uri;
}
