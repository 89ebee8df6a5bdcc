import { File, type FileHandle, FileMode } from 'expo-file-system';
import { type Change, findMetadata } from '../file-metadata';

function changesFor(file: FileHandle): Promise<Change[]> {
  const read = (at: number, count: number) => {
    file.offset = at;
    return file.readBytes(count);
  };
  return findMetadata(file.size ?? 0, read);
}

export async function hasMetadata(uri: string): Promise<boolean> {
  const file = new File(uri).open(FileMode.ReadOnly);
  try {
    return (await changesFor(file)).length > 0;
  } finally {
    file.close();
  }
}

/**
 * Removes metadata, such as the place where it was made, from a video, picture or song. Returns the address of the
 * file to send. On a phone this changes the file itself, so pass only copies, never a file of the user's gallery.
 */
export async function withoutMetadata(uri: string): Promise<string> {
  const file = new File(uri).open();
  try {
    for (const [at, bytes] of await changesFor(file)) {
      file.offset = at;
      file.writeBytes(bytes);
    }
  } finally {
    file.close();
  }
  return uri;
}
